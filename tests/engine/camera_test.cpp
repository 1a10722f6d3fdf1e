/*
 * Checks how a camera maps points between world and screen, draws into a texture on demand and
 * shares the screen with others. AddCamera puts a camera into the world of WorldTest, and the
 * expected points follow from the half height it is given.
 */
#include "engine/draw/camera.h"

#include "engine/draw/image.h"
#include "tests/engine/picture.h"

namespace {

class CameraTest : public WorldTest {
 protected:
  Camera& AddCamera(Vec2 at, float halfHeight) {
    auto& camera = Object::Create("camera").Add<Camera>();
    camera.object.SetWorldPosition(Vec3(at));
    camera.SetHalfHeight(halfHeight);
    return camera;
  }
};

TEST_F(CameraTest, LeadsFromTheWorldToTheScreenAndBack) {
  EXPECT_EQ(Camera::Main().WorldToScreen({0, 0}), (Vec2{360, 640}));
  // The picture is 720 x 1280 and reaches 5 units up from its middle, so a unit is 640 / 5 = 128
  // pixels.
  EXPECT_EQ(Camera::Main().WorldToScreen({0, 5}), (Vec2{360, 1280}));
  Object& canvas = Object::Create("canvas");
  canvas.SetLocalScale(1.f / 128);
  Camera& camera = AddCamera({10, 20}, 2.5f);
  camera.object.SetParent(canvas, Object::Keep::WorldPlace);
  EXPECT_EQ(&Camera::Main(), &camera) << "it draws on the screen in place of the one that every world has";
  camera.object.SetLocalRotation({0, 0, 90});
  // Turned by 90 degrees, the camera has its up to the world's left, so 2.5 units left of 10 is
  // its upper edge. The parent's scale of 1 / 128 must not change that.
  const Vec2 upwards = camera.WorldToScreen({7.5f, 20});
  EXPECT_NEAR(upwards.x, 360, 0.01f);
  EXPECT_NEAR(upwards.y, 1280, 0.01f);
  const Vec3 back = camera.ScreenToWorld({360, 1280});
  EXPECT_NEAR(back.x, 7.5f, 1e-4f);
  EXPECT_NEAR(back.y, 20, 1e-4f);
}

TEST_F(CameraTest, DrawsAtOnceWhenTold) {
  Camera& camera = AddCamera({100, 0}, 5);
  camera.SetOn(false);
  camera.SetTarget(std::make_shared<RenderTexture>(10, 10));
  Object& square = Object::Create("square");
  square.SetWorldPosition({100, 0});
  square.SetSize({5, 5});
  square.Add<Image>();
  camera.DrawNow();
  const Bitmap seen = camera.Target()->Read();
  // 10 units fall on 10 pixels: the square covers the middle 5, and the corner stays clear.
  EXPECT_EQ(seen.Get(5, 5), Colour());
  EXPECT_EQ(seen.Get(0, 0), (Colour{0, 0, 0, 0}));
}

// Cameras on the screen draw over each other, the one of higher priority last.
TEST_F(CameraTest, PriorityDecidesWhoDrawsOver) {
  const auto show = [&](Vec2 at, Colour colour, Vec2 size) {
    Object& square = Object::Create("square");
    square.SetWorldPosition(Vec3(at));
    square.SetSize(size);
    square.Add<Image>().SetColour(colour);
  };
  show({0, 0}, {1, 0, 0}, {8, 8});
  show({100, 0}, {0, 1, 0}, {4, 4});
  Camera& over = AddCamera({100, 0}, 5);
  AddCamera({0, 0}, 5);
  over.SetPriority(1);
  const Bitmap both = Render(world, 50, 50);
  // At 5 pixels a unit green covers 15 to 35 and red 5 to 45, so 10, 10 shows red where the upper
  // camera has drawn nothing.
  EXPECT_EQ(both.Get(25, 25), (Colour{0, 1, 0}));
  EXPECT_EQ(both.Get(10, 10), (Colour{1, 0, 0}));
}

}  // namespace
