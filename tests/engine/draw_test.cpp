#include "engine/draw/image.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"

namespace {

class DrawTest : public WorldTest {
 protected:
  Image& Square(Vec2 at, Vec2 size, Colour colour, Object* parent = nullptr) {
    Object& object = Object::Create("square", parent);
    object.SetLocalPosition(Vec3(at));
    object.SetSize(size);
    auto& image = object.Add<Image>();
    image.SetColour(colour);
    return image;
  }
};

TEST_F(DrawTest, ShowsAWhiteSquare) {
  Square({0, 0}, {2, 2}, {});
  const Bitmap shot = Render(world, 72, 128);
  EXPECT_EQ(shot.Get(36, 64), Colour());
  EXPECT_EQ(shot.Get(5, 5), (Colour{0, 0, 0, 1}));
}

}  // namespace
