/*
 * Checks what an Image shows while the sprite it was asked for is still on its way. The fixture
 * keeps "bell" and "lamp" at hand and lets a scripted transport serve "late" and "later" after a
 * delay, so the name chosen decides whether a picture is there at once. Seen() sums the image up
 * in one word, which is compared between steps of game time.
 */
#include "resources/show_sprite.h"

#include "engine/draw/image.h"
#include "framework/controls/z8_button.h"
#include "tests/core/scripted_transport.h"
#include "tests/resources/resources_test.h"

namespace {

class ShowSpriteTest : public ResourcesTest {
 protected:
  ShowSpriteTest() {
    for (const char* name : {"bell", "lamp"}) Keep(name, Sprites({name}));
    for (const char* name : {"late", "later"}) network.On(name, {.body = Lzma::Pack(Sprites({name})), .delay = 2});
  }
  std::string Seen() const {
    if (image.object.Find("PictureComing")) return "plate";
    return image.IsOn() ? image.GetSprite()->name : "";
  }
  bool IsLoadingScreenUp() const { return resources.object.Find("LoadWindow")->IsActive(); }

  ScriptedTransport network;
  Image& image = Object::Create("Picture").Add<Image>();
};

TEST_F(ShowSpriteTest, OnlyAButtonHasAPlateWhileItsPictureIsLate) {
  ShowSprite(image, "late");
  Step(0.1, 8);
  EXPECT_EQ(Seen(), "");
  EXPECT_FALSE(IsLoadingScreenUp());

  image.object.Add<Z8Button>();
  ShowSprite(image, "bell");
  EXPECT_EQ(Seen(), "bell");
  ShowSprite(image, "later");
  Step(0.1, 3);
  // Three steps of 0.1 are too short for the plate to appear, eight are enough.
  EXPECT_EQ(Seen(), "") << "a plate would flash";
  Step(0.1, 5);
  EXPECT_EQ(Seen(), "plate");
  ASSERT_TRUE(Reach([this] { return Seen() == "later"; }));
  ShowSprite(image, "lamp");
  Step(0.1, 8);
  EXPECT_EQ(Seen(), "lamp");
}

TEST_F(ShowSpriteTest, AnAwaitedPictureReplacesTheFormerOneWhenItIsThere) {
  image.StartTask(ShowAwaitedSprite(image, "bell"));
  EXPECT_EQ(Seen(), "bell");
  image.StartTask(ShowAwaitedSprite(image, "late"));
  Step(0.1);
  EXPECT_EQ(Seen(), "bell");
  EXPECT_TRUE(IsLoadingScreenUp());
  ASSERT_TRUE(Reach([this] { return Seen() == "late"; }));

  image.StartTask(ShowAwaitedSprite(image, "later"));
  ShowSprite(image, "lamp");
  // Waits for the load and not for the image, which must keep "lamp": the later call wins over the
  // awaited one.
  ASSERT_TRUE(Reach([this] { return resources.CheckSpriteIsLoad("later"); }));
  Step(0.1, 3);
  EXPECT_EQ(Seen(), "lamp");
  EXPECT_FALSE(IsLoadingScreenUp());
}

}  // namespace
