/*
 * Writes a small package in memory, reads it back and draws from it, then does the same with a
 * truncated copy, which must come out empty with one error logged.
 */
#include "engine/draw/sprite_package.h"

#include "engine/draw/image.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"

using namespace std::string_literals;

namespace {

using SpritePackageTest = WorldTest;

// Two red pixels and two blue ones, four bytes each. The s suffix keeps the zero bytes, at which a
// plain literal would end. The text entry comes first, and All must pass over it.
Bytes TwoSquares() {
  const std::string pixels = "\xff\0\0\xff\xff\0\0\xff\0\0\xff\xff\0\0\xff\xff"s;
  const Bytes picture = WritePicture({4, 1, 2, false, {pixels}, {{"red", 0, 0, 2, 1, 1}, {"blue", 2, 0, 2, 1}}});
  return WritePackage({{"text", "note", {"hello"}}, {"sprite", "red", {picture}}});
}

TEST_F(SpritePackageTest, SpritesOfOnePictureShareItsTexture) {
  SpritePackage package("squares", TwoSquares());
  const auto all = package.All();
  ASSERT_EQ(all.size(), 2u);
  EXPECT_EQ(all[0]->name, "red");
  // With 2 pixels to the unit, 2 x 1 pixels become 1 x 0.5, and the border of 1 pixel becomes 0.5.
  EXPECT_EQ(all[0]->size, Vec2(1, 0.5f));
  EXPECT_EQ(all[0]->border.left, 0.5f);
  EXPECT_EQ(all[0]->texture, package.Find("blue")->texture);
  EXPECT_FALSE(package.Find("green"));

  auto& image = Object::Create("image").Add<Image>();
  image.object.SetSize({4, 4});
  image.SetSprite(package.Find("blue"));
  EXPECT_EQ(Render(world, 72, 128).Get(36, 64), (Colour{0, 0, 1, 1}));
}

TEST_F(SpritePackageTest, ADamagedFileIsAnEmptyPackage) {
  AllowError("package broken:");
  SpritePackage package("broken", TwoSquares().substr(0, 20));
  EXPECT_TRUE(package.All().empty());
  EXPECT_THAT(log, testing::ElementsAre(testing::StartsWith("package broken: ")));
}

}  // namespace
