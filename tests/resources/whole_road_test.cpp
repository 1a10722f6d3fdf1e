// The whole way of what the game shows: built content, served, listed, fetched, unpacked, opened and used.
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/widgets/canvas.h"
#include "net/account_api.h"
#include "tests/engine/picture.h"
#include "tests/net/api_test.h"
#include "tests/server/stand_in_transport.h"

namespace {

class WholeRoadTest : public ApiTest {
 protected:
  // Found from the running program through Linux's /proc, so the working directory doesn't matter,
  // but the built content must lie beside the executable. It is declared before the server, and
  // the server before the transport, because each is handed to the next.
  const std::filesystem::path content =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
  Server::StandIn server{":memory:", content};
  StandInTransport transport{server};
};

TEST_F(WholeRoadTest, LeadsToASpriteAndASound) {
  // The earliest possible date, so that the check after the download's preparation tells whether a
  // usable token has come since.
  resources.SetDevS3Token(DateTime::Min);
  bool isAtTitle = false;
  api.Post(Manager::TitleAPI(), Unowned{[&] { isAtTitle = true; }});
  ASSERT_TRUE(Reach([&] { return isAtTitle; }));
  EXPECT_GT(PrepareDownload(), 50);
  EXPECT_FALSE(resources.NeedsDevS3Token());

  auto& image = Object::Create("Icon", &Object::Create("Canvas").Add<Canvas>().object).Add<Image>();
  auto& source = Object::Create("Sound").Add<AudioSource>();
  resources.GetSprite("item_icon-3", Unowned{[&](Asset<Sprite> sprite) { image.SetSprite(sprite); }});
  resources.GetObject("item_get_se", Unowned{[&](Asset<AudioClip> clip) {
                        source.SetClip(clip);
                        source.Play();
                      }});
  ASSERT_TRUE(Reach([&] { return image.GetSprite() && source.Clip(); }));
  Step(0.05);
  // Loudness above zero shows that the clip was really decoded and is playing, which its mere
  // presence wouldn't.
  EXPECT_GT(source.Loudness(), 0);
  image.SetNativeSize();
  Render(world);
}

}  // namespace
