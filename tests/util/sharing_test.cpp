#include "resources/sharing.h"

#include <thread>

#include "core/pending.h"
#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/common/share_result.h"
#include "tests/util/player_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class SharingTest : public PlayerTest, DeviceServices {
 protected:
  SharingTest() { UseDevice(this); }
  ~SharingTest() override { UseDevice(nullptr); }

  void Share(const std::string& text, const std::string& link, const std::string& picture) override {
    shared.push_back(fmt::format("{}|{}|{}", text, link, picture.empty() ? "" : picture.substr(folder.size())));
  }
  void SendEvent(std::string_view name, const EventValues& values) override {
    events.push_back(std::string(name));
    for (const auto& [key, value] : values) events.push_back(key + "=" + value);
  }
  bool Vibrate(int64_t milliseconds, int amplitude) override {
    events.push_back(fmt::format("{} ms, {}", milliseconds, amplitude));
    return false;
  }

  void AwaitPicture() {  // another thread writes it
    while (Pending::Any()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      Step(0);
    }
  }
  Bitmap Picture() const { return ReadPng(Files::Read(folder + "/share.png").value()).value(); }
  static Asset<Sprite> MakeSprite() {
    Bitmap sheet(8, 4);
    sheet.Set(3, 1, {1, 0, 0});
    auto sprite = std::make_shared<Sprite>("steamer", std::make_shared<Texture>(std::move(sheet)));
    sprite->part = {2, 1, 4, 2};
    return sprite;
  }

  std::vector<std::string> shared, events;
};

const std::string store = "http://127.0.0.1:8700/content/HTML/store/";

TEST_F(SharingTest, SharesTheSpriteAlone) {
  Util::ShareToSocialMedia("hello", "", MakeSprite());
  AwaitPicture();
  EXPECT_THAT(shared, ElementsAre("hello\n|" + store + "|/share.png"));
  EXPECT_EQ(Picture().Width(), 4);
  EXPECT_EQ(Picture().Get(1, 0), (Colour{1, 0, 0}));
}

TEST_F(SharingTest, WithoutAPictureNoFileIsWritten) {
  Util::ShareToSocialMedia("hello", "http://a/", Asset<Sprite>());
  StartGlobalTask(Util::ShareToSocialMedia("by name", "http://a/", ""));
  EXPECT_THAT(shared, ElementsAre("hello\n|http://a/|", "by name\n|http://a/|"));
  EXPECT_THAT(Files::List(folder), IsEmpty());
}

TEST_F(SharingTest, SharesWhatACameraSees) {
  auto& camera = Object::Create("Camera").Add<Camera>();
  camera.SetBackground({0, 0, 1});
  bool isDone = false;
  StartGlobalTask(Util::ShareToSocialMediaWithScreenShot("hello", 64, 32, camera, Unowned{[&] { isDone = true; }}));
  Step(0.1, 7);
  EXPECT_FALSE(isDone);
  Step(0.1, 3);
  AwaitPicture();
  EXPECT_TRUE(isDone);
  EXPECT_THAT(shared, ElementsAre("hello\n|" + store + "|/share.png"));
  EXPECT_EQ(Picture().Width(), 64);
  EXPECT_EQ(Picture().Get(5, 5), (Colour{0, 0, 1}));
  EXPECT_FALSE(camera.Target());
}

// Also where few frames are painted, as in walks.
TEST_F(SharingTest, SharesACardWithoutItsButtons) {
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  world.renderer->paintsNothing = true;
  const auto addPlate = [](std::string_view name, Object& parent, Vec2 size, Colour colour) -> Object& {
    Object& plate = Object::Create(name, &parent);
    plate.SetSize(size);
    plate.Add<Image>().SetColour(colour);
    return plate;
  };
  Object& card = addPlate("Card", Object::Create("Canvas").Add<Canvas>().object, {300, 200}, {0, 0, 1});
  const Object& buttons = addPlate("Buttons", card, {100, 50}, {1, 0, 0});
  StartGlobalTask(ShareResult(card.Add<CanvasGroup>(), 0.5, "hello"));
  Step(0.1, 7);
  AwaitPicture();
  EXPECT_EQ(Picture().Width(), 300);
  EXPECT_EQ(Picture().Height(), 200);
  EXPECT_EQ(Picture().Get(150, 100), (Colour{0, 0, 1}));
  EXPECT_TRUE(buttons.IsActive());
}

TEST_F(SharingTest, AFullDeviceIsNoReasonToWait) {
  AllowError("SNS Share Failed");
  ASSERT_TRUE(Files::MakeFolder(folder + "/share.png/in the way"));
  Util::ShareToSocialMedia("hello", "", MakeSprite());
  AwaitPicture();
  EXPECT_THAT(shared, IsEmpty());
  EXPECT_THAT(log, ElementsAre(HasSubstr("SNS Share Failed")));

  bool isDone = false;
  auto& camera = Object::Create("Camera").Add<Camera>();
  StartGlobalTask(Util::ShareToSocialMediaWithScreenShot("hello", 64, 32, camera, Unowned{[&] { isDone = true; }}));
  Step(0.1, 10);
  AwaitPicture();
  EXPECT_TRUE(isDone);
  EXPECT_THAT(shared, IsEmpty());
}

TEST_F(SharingTest, TellsTheServicesWhatHappens) {
  Util::SendAttributionEvent(Util::AttributionEventName::manashop_open);
  Util::SendAttributionDedoIdPurchaseEvent(0, 12, 480);
  EXPECT_THAT(events, ElementsAre("manashop_open", "dedo_id_0_12", "af_currency=JPY", "af_revenue=480", "af_quantity=1",
                                  "af_content_type=0"));
  events.clear();
  EXPECT_FALSE(Dedo::Haptic::HapticEngine::Vibrate(1.5f, 0.25f, 0));
  Dedo::Haptic::HapticEngine::Vibrate(-1, 0.5f, 0);
  EXPECT_THAT(events, ElementsAre("250 ms, 255", "500 ms, 0"));

  UseDevice(nullptr);
  Util::SendAttributionEvent("story", {{"name", "scenario_main_1-1"}});
  EXPECT_THAT(Files::Read(folder + "/device.log").value(), HasSubstr("event story name=scenario_main_1-1\n"));
}

}  // namespace
