/*
 * Checks that pictures pass unchanged through PNG files and that drawing into a texture shows at
 * the right time. The tests share a bitmap of 3 by 2 pixels, clear but for a red and a half
 * transparent blue one. It goes through WritePng and ReadPng, or into a Texture whose changes by
 * Set are seen only after Apply.
 */
#include "engine/draw/texture.h"

#include "engine/draw/raw_image.h"
#include "tests/engine/picture.h"

namespace {

constexpr Colour halfBlue{0, 0, 1, 128.f / 255};

class TextureTest : public WorldTest {
 protected:
  TextureTest() : bitmap(3, 2) {
    bitmap.Set(0, 0, red);
    bitmap.Set(2, 1, halfBlue);
  }
  Bitmap bitmap;
};

TEST_F(TextureTest, APictureSurvivesItsFile) {
  const auto read = ReadPng(WritePng(bitmap));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Width(), 3);
  EXPECT_EQ(read->Get(0, 0), red);
  EXPECT_EQ(read->Get(2, 1), halfBlue);
  EXPECT_EQ(read->Get(1, 1), clear);
}

// One pixel, as drawing programs write it.
TEST_F(TextureTest, APictureOfSixteenBitsKeepsItsColour) {
  constexpr char file[] =
      "\211\120\116\107\015\012\032\012\000\000\000\015\111\110\104\122\000\000\000\001\000\000\000\001"
      "\020\002\000\000\000\300\347\217\235\000\000\000\017\111\104\101\124\010\327\143\260\261\321\320"
      "\210\212\002\000\004\301\001\175\004\004\101\321\000\000\000\000\111\105\116\104\256\102\140\202";
  // The length is passed because the data contains zero bytes; the 1 taken off is the literal's
  // closing zero.
  const auto read = ReadPng({file, std::size(file) - 1});
  ASSERT_TRUE(read);
  EXPECT_EQ(PackColour(read->Get(0, 0)), 0xff5a283cu);
}

TEST_F(TextureTest, ADamagedFileIsNoPicture) {
  const std::string good = WritePng(bitmap);
  const std::string huge = WritePng(Bitmap(4097, 1)), torn = good.substr(0, good.size() / 2);
  for (const std::string& file : {std::string(), std::string("no picture"), torn, huge}) EXPECT_FALSE(ReadPng(file));
}

TEST_F(TextureTest, CodeDrawsIntoATexture) {
  const auto texture = std::make_shared<Texture>(bitmap);
  texture->SetSmooth(false);
  Object& object = Object::Create("canvas");
  // Each texel covers 5 by 5 pixels, so (7, 2) shows texel (1, 0) and (2, 2) shows texel (0, 0).
  object.SetSize({15, 10});
  object.Add<RawImage>().SetTexture(texture);
  EXPECT_EQ(Render(world, 15, 10).Get(7, 2), (Colour{0, 0, 0}));
  texture->Set(1, 0, green);
  EXPECT_EQ(texture->Get(1, 0), green);
  EXPECT_EQ(texture->Get(2, 1), halfBlue) << "what was there stays";
  EXPECT_EQ(Render(world, 15, 10).Get(7, 2), (Colour{0, 0, 0})) << "not applied yet";
  texture->Apply();
  const Bitmap shown = Render(world, 15, 10);
  EXPECT_EQ(shown.Get(7, 2), green);
  EXPECT_EQ(shown.Get(2, 2), red);
}

TEST_F(TextureTest, BorrowedTexturesComeBack) {
  auto first = BorrowRenderTexture(8, 8);
  // A bare pointer doesn't hold the texture, so setting first to null gives it back.
  const Texture* const known = first.Get();
  EXPECT_NE(BorrowRenderTexture(8, 8).Get(), known);
  first = nullptr;
  const auto again = BorrowRenderTexture(8, 8);
  EXPECT_EQ(again.Get(), known);
}

}  // namespace
