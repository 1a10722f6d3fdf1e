/*
 * Plays three sample films side by side and checks after some steps that each has its expected
 * length, shows a picture and is heard just when it has music. Each player renders into a texture
 * of its own, which a RawImage puts on its screen.
 */
#include "core/files.h"
#include "engine/draw/raw_image.h"
#include "engine/sound/audio_source.h"
#include "engine/video/video_player.h"
#include "tests/engine/picture.h"

namespace {

using FilmsTest = WorldTest;

TEST_F(FilmsTest, TheSampleFilmsShowPicturesAndPlayTheirMusic) {
  const struct {
    const char* name;
    double length;
    bool hasMusic;
  } films[] = {{"lumivane_op_movie", 60, true}, {"story_end_1", 10, true}, {"card_movie_43", 6, false}};
  std::vector<Ref<VideoPlayer>> players;
  for (const auto& film : films) {
    Object& screen = Object::Create(film.name);
    screen.SetSize({5.6f, 10});
    // With three films x is -5.7, 0 and 5.7: screens 5.6 wide stand 0.1 apart around the middle.
    screen.SetLocalPosition({5.7f * (float(players.size()) - 1), 0});
    VideoPlayer& player = *players.emplace_back(screen.Add<VideoPlayer>());
    player.audio = screen.Add<AudioSource>();
    player.SetTarget(std::make_shared<RenderTexture>(360, 640));
    player.SetPath(Files::BuiltIn(fmt::format("../network/Scripts/{}.mp4", film.name)));
    player.Play();
    screen.Add<RawImage>().SetTexture(player.Target());
  }
  Step(3.5, 2);
  Render(world, 1090, 640);
  for (size_t i = 0; i < players.size(); ++i) {
    SCOPED_TRACE(films[i].name);
    EXPECT_DOUBLE_EQ(players[i]->Length(), films[i].length);
    EXPECT_GT(players[i]->Target()->Read().Get(180, 500).r, 0.1f);
    EXPECT_EQ(players[i]->audio->Loudness() > 0.001f, films[i].hasMusic);
  }
}

}  // namespace
