/*
 * Draws cells on a canvas measured in pixels, renders them in one frame and judges the picture
 * that comes back. The first test puts up three values of a property for each material and demands
 * that neighbouring cells differ. The second reads single pixels where a soft mask and a text
 * gradient must show, and the last checks how an unread value is logged. Cells and their materials
 * have to be complete before Render, which steps the world and returns a copy of the pixels.
 */
#include "engine/draw/image.h"
#include "engine/draw/mask.h"
#include "engine/draw/shader.h"
#include "engine/draw/shapes.h"
#include "engine/text/text_effects.h"
#include "tests/engine/picture.h"

namespace {

// A chequered disc with clear room about it.
Asset<Texture> Disc(Colour light, Colour dark) {
  Bitmap disc(128, 128);
  // Squares are 16 pixels wide: (64, 64) gives 4 + 4, even and dark, while (80, 64) gives 5 + 4,
  // odd and light. The radius of 46 leaves 18 clear pixels to each edge.
  for (int y = 0; y < 128; ++y)
    for (int x = 0; x < 128; ++x)
      if (std::hypot(x - 64, y - 64) < 46) disc.Set(x, y, (x / 16 + y / 16) % 2 ? light : dark);
  return std::make_shared<Texture>(std::move(disc));
}

class ShadersTest : public WorldTest {
 protected:
  static constexpr int width = 1260, height = 920, cell = 100;
  ShadersTest() {
    // The tests render at width by height, so with this scale one canvas unit is one pixel, and
    // the same Rect serves to place a cell and to read it back.
    canvas.SetLocalScale(10.f / height);
    Add<Image>({0, 0, width, height}).SetColour({0.15f, 0.2f, 0.25f});
  }

  // Takes a rectangle measured from the lower left corner of the sheet. The canvas has its origin
  // in the middle, so half the sheet is taken off: the background's centre (630, 460) becomes (0,
  // 0).
  template <class T>
  T& Add(Rect pixels) {
    Object& object = Object::Create("cell", &canvas);
    object.SetSize(pixels.Size());
    object.SetLocalPosition(pixels.Centre() - Vec2{width, height} / 2);
    return object.Add<T>();
  }

  // Returns the common base, so that the caller can set a material without knowing whether a line
  // or an image carries it.
  Visual& AddCell(Rect place, std::string_view shader) {
    if (shader == "dashed_line") {
      auto& line = Add<LineRenderer>(place);
      line.SetEnds({-45, -30}, {45, 30});
      line.SetWidths(4, 4);
      return line;
    }
    auto& image = Add<Image>(place);
    if (shader != "radar_chart") image.SetSprite(disc);
    return image;
  }

  // Packs the colours so that two cells can be compared as plain vectors. The place must lie
  // within the picture.
  static std::vector<uint32_t> Pixels(const Bitmap& picture, Rect place) {
    std::vector<uint32_t> pixels;
    for (int y = 0; y < place.height; ++y)
      for (int x = 0; x < place.width; ++x)
        pixels.push_back(PackColour(picture.Get(int(place.x) + x, int(place.y) + y)));
    return pixels;
  }

  // Made before the constructor's body runs, which already scales it and adds the background to
  // it.
  Object& canvas = Object::Create("canvas");
  const Asset<Sprite> disc = std::make_shared<Sprite>("disc", Disc({1, 0.8f, 0.4f}, {0.7f, 0.25f, 0.3f}));
  const Asset<Texture> other = Disc({0.5f, 0.9f, 1}, {0.1f, 0.3f, 0.8f});
};

TEST_F(ShadersTest, EachShowsItsValue) {
  // A row without values of its own is shown at 0, 0.5 and 1. The middle value must look different
  // from both others, or the test fails.
  struct Case {
    std::string material, name;
    std::array<MaterialValue, 3> values{0.f, 0.5f, 1.f};
  };
  const Case cases[] = {
      {"greyscale", "_Gray"},
      {"fill _FillColor=#40c060", "_Strength", {0.5f, 1, 4}},
      {"veil", "_Color", {Colour{1, 1, 1, 0}, Colour{1, 1, 1, 0.5f}, Colour{0, 0, 0, 0.5f}}},
      {"added_tint", "_Color", {Colour{0, 0, 0}, Colour{0.3f, 0.3f, 0.3f}, Colour{0, 0, 0.8f}}},
      {"flash", "_White"},
      {"brighten", "_Factor", {1.f, 1.25f, 1.5f}},
      {"glow _GlowWidth=0.0765", "_Factor", {0.f, 0.4f, 0.87f}},
      {"aura _IsAssignedColor=1 _AssignedColor=#ff4080 _GlowWidth=0.08", "_MultiplyAuraAlpha"},
      {"blur", "_Blur", {0.f, 4.f, 16.f}},
      {"wipe _MaskTex=wipe_horizontal", "_AlphaValue", {0.3f, 0.6f, 1.f}},
      {"wipe _MaskTex=wipe_vertical INVERT_MASK=1", "_AlphaValue", {0.3f, 0.6f, 1.f}},
      {"wipe _MaskTex=wipe_centre", "_AlphaValue", {0.f, 0.4f, 1.f}},
      {"promotion _isPromotion=1", "_Alpha"},
      {"iris", "_Alpha", {0.f, 0.35f, 0.55f}},
      {"card_fade", "_Alpha", {0.7f, 0.4f, 0.f}},
      {"curtain", "_Alpha"},
      {"lit_text _isSsr=1 _TextAlpha=0.3", "_Thick"},
      {"text_haze", "_isSsr"},
      {"magic_circle _Alpha=0.4 _Alpha2=0.3", "_Factor"},
      {"radar_chart _1=0.5,0.8,0,0 _2=0.9,0.6,0,0 _3=0.6,0.3,0,0 _4=0.3,0.1,0,0 _5=0.2,0.6,0,0 plus_1=0.5,1,0,0 "
       "plus_2=0.9,0.6,0,0 plus_3=0.8,0.1,0,0 plus_4=0.3,0.1,0,0",
       "plus_5",
       {Vec4{0.2f, 0.6f}, Vec4{0.1f, 0.62f}, Vec4{0, 0.65f}}},
      {"dashed_line", "_Kugiri", {0.8f, 0.45f, 0.1f}},
  };
  const auto placeOf = [](size_t row, size_t value) {
    // Four rows share a line: row 5, value 2 lands at x = 315 + 200 = 515 and y = 920 - 150 - 150
    // = 620. Row 20 comes down to y = 20, so rows from 24 on would need a higher sheet.
    return Rect{float(row % 4 * 315 + value * cell), float(height - 150 - row / 4 * 150), cell, cell};
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    const Asset<Material> material = FindAsset<Material>(cases[i].material);
    const std::string shader(material->GetShader().Name());
    if (material->Has("_MainTex2")) material->Set("_MainTex2", other);
    for (size_t value = 0; value < 3; ++value) {
      Visual& visual = AddCell(placeOf(i, value), shader);
      visual.SetMaterial(material);
      // Goes to the visual's own material, since the three cells of a row were given the same one
      // and must show different values.
      visual.OwnMaterial().Set(cases[i].name, cases[i].values[value]);
    }
    auto& label = Add<Text>({placeOf(i, 0).x + 8, placeOf(i, 0).y + cell, 300, 30});
    label.SetFontSize(18);
    label.SetColour({});
    label.SetText(shader + " " + cases[i].name);
  }
  const Bitmap sheet = Render(world, width, height);
  for (size_t i = 0; i < std::size(cases); ++i)
    for (const size_t value : {0, 1})
      EXPECT_TRUE(Pixels(sheet, placeOf(i, value)) != Pixels(sheet, placeOf(i, value + 1))) << cases[i].material;
  // A misspelt property would be reported here, even if its cells happened to differ.
  EXPECT_THAT(log, testing::IsEmpty());
}

TEST_F(ShadersTest, SoftEdgesAndGradients) {
  auto& mask = Add<RectMask>({100, 100, 400, 400});
  mask.softness = {0, 100};
  auto& inside = Add<Image>({0, 0, 600, 600});
  // Keeping the world place leaves the image at 0 to 600, past the mask's 100 to 500 on every
  // side.
  inside.object.SetParent(mask.object, Object::Keep::WorldPlace);
  Add<Image>({600, 100, 100, 400});
  auto& text = Add<Text>({100, 600, 400, 300});
  text.SetFontSize(200);
  text.SetColour({});
  text.SetText("■");
  text.object.Add<UITextGradient>().SetFirstColour({1, 0, 0});

  const Bitmap picture = Render(world, width, height);
  EXPECT_EQ(picture.Get(101, 300).r, 1) << "its sides are hard";
  // At y = 150 the pixel is 50 into a soft edge of 100, so white covers half of the background:
  // 0.15 + 0.85 * 0.5 = 0.575. At y = 490 it is 10 from the upper edge, which gives 0.235.
  EXPECT_NEAR(picture.Get(300, 150).r, Mix(0.15f, 1.f, 0.5f), 0.02);
  EXPECT_NEAR(picture.Get(300, 490).r, Mix(0.15f, 1.f, 0.1f), 0.02);
  EXPECT_EQ(picture.Get(650, 110).r, 1) << "what follows isn't masked";
  // The pen counts from the centre of the text's rectangle, (300, 750); the further 100 and 75
  // lead into the square.
  const Vec2 middle = text.Glyphs()[0].pen + Vec2{300 + 100, 750 + 75};
  // Red has no green in it, so green must fall towards the top, where the first colour rules.
  EXPECT_LT(picture.Get(int(middle.x), int(middle.y) + 40).g + 0.3f, picture.Get(int(middle.x), int(middle.y) - 40).g);
}

TEST_F(ShadersTest, AValueThatNoShaderReadsIsReportedOnce) {
  Material material("flash");
  for (int i = 0; i < 2; ++i) material.Set("_Whiet", 1.f);
  material.Set("_White", 1);
  EXPECT_EQ(material.Get<float>("_White"), 1);
  EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("_Whiet")));
}

}  // namespace
