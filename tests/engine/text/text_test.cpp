#include "engine/text/text.h"

#include "engine/draw/image.h"
#include "engine/text/glyph_atlas.h"
#include "engine/text/letter_animator.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;

constexpr Colour ink{0.18f, 0.21f, 0.29f}, paper{0.98f, 0.96f, 0.92f};

class TextTest : public WorldTest {
 protected:
  TextTest() {
    canvas.SetSize({720, 1280});
    canvas.SetLocalScale(10.f / 1280);
  }

  Text& Label(std::string text, Rect place, float size = 24, Align align = Align::Centre) {
    Object& object = Object::Create("label", &canvas);
    object.SetSize(place.Size());
    object.SetLocalPosition(Vec3(place.Centre()));
    Text& label = object.Add<Text>();
    label.SetText(std::move(text));
    label.SetFontSize(size);
    label.SetAlign(align);
    label.SetColour(ink);
    return label;
  }

  void Paper() {
    Object& object = Object::Create("paper", &canvas);
    object.SetSize({720, 1280});
    object.Add<Image>().SetColour(paper);
  }

  Object& canvas = Object::Create("canvas");
};

// A text whose quads can be looked at.
struct Probe : Text {
  const std::vector<Quad>& Quads() {
    mesh.Clear();
    Draw(mesh);
    return mesh.Quads();
  }
  Mesh mesh;
};

std::vector<uint32_t> ColoursOf(const std::vector<Quad>& quads) {
  std::vector<uint32_t> colours;
  for (const Quad& quad : quads) colours.push_back(quad[0].colour);
  return colours;
}

TEST_F(TextTest, TagsReplaceTheColourAndLettersAppearOneByOne) {
  auto& text = canvas.Add<Probe>();
  text.SetText("ab<color=red>c</color> d");
  text.SetColour({0, 0, 1, 0.5f});
  const uint32_t blue = PackColour({0, 0, 1, 0.5f}), red = PackColour({1, 0, 0, 0.5f});
  EXPECT_THAT(ColoursOf(text.Quads()), ElementsAre(blue, blue, red, blue));
  EXPECT_EQ(text.LetterCount(), 5);
  const Vec2 first = text.Quads()[0][0].position;
  text.SetVisibleLetters(1);
  EXPECT_EQ(text.Quads().size(), 1);
  EXPECT_EQ(text.Quads()[0][0].position, first);
  text.SetText("");
  EXPECT_TRUE(text.Quads().empty());
}

TEST_F(TextTest, CopiesTakeOverHowItLooks) {
  Text& text = Label("夜", {0, 0, 100, 50}, 30, Align::Left);
  text.object.Add<Outline>().SetWidth(4);
  const Text& copy = Instantiate(text);
  EXPECT_EQ(copy.GetText(), "夜");
  EXPECT_EQ(copy.FontSize(), 30);
  EXPECT_EQ(copy.Glyphs()[0].place, text.Glyphs()[0].place);
  EXPECT_EQ(copy.object.Get<Outline>()->Width(), 4);
}

struct Lift : TextMeshEffect {
  void ModifyLetters(std::span<Quad> letters) override {
    count = letters.size();
    for (Vertex& corner : letters[0]) corner.position.y += 100;
  }
  size_t count = 0;
};

TEST_F(TextTest, EffectsChangeLettersAndWhatLiesBehindThemFollows) {
  auto& text = canvas.Add<Probe>();
  text.SetText("夜 b");
  const float bottom = text.Quads()[0][0].position.y;
  auto& lift = canvas.Add<Lift>();
  auto& outline = canvas.Add<Outline>();
  outline.SetColour({1, 0, 0, 0.5f});
  canvas.Add<Shadow>().SetColour({0, 0, 0, 0.5f});
  const auto& quads = text.Quads();
  EXPECT_EQ(lift.count, 3);  // the blank too
  const uint32_t red = PackColour({1, 0, 0, 0.5f}), black = PackColour({0, 0, 0, 0.5f}), white = PackColour({});
  EXPECT_THAT(ColoursOf(quads), ElementsAre(black, black, red, red, white, white));
  EXPECT_FLOAT_EQ(quads[4][0].position.y, bottom + 100);
  EXPECT_NEAR(quads[2][0].position.y, bottom + 100 - outline.Width(), 1);
  EXPECT_LT(quads[3][0].position.y, bottom + 50);
  outline.SetOn(false);
  EXPECT_EQ(text.Quads().size(), 4);
}

TEST_F(TextTest, SingleLettersOfAClearTextCanBeShownAndMoved) {
  auto& text = canvas.Add<Probe>();
  text.SetText("12");
  text.SetColour({0, 0, 1, 0});
  const Quad before = text.Quads()[1];
  auto& letters = canvas.Add<LetterAnimator>();
  letters.SetAlpha(1, 1);
  letters.SetOffset(1, {0, 30});
  letters.SetOffset(7, {0, 30});  // there is none
  EXPECT_THAT(ColoursOf(text.Quads()), ElementsAre(PackColour({0, 0, 1, 0}), PackColour({0, 0, 1, 1})));
  EXPECT_EQ(text.Quads()[1][2].position, (before[2].position + Vec2{0, 30}));
  letters.Reset();
  EXPECT_EQ(letters.Alpha(1), 0);
  EXPECT_EQ(text.Quads()[1][2].position, before[2].position);
}

TEST_F(TextTest, LettersStayWhereTheyWereDrawnWhenTheAtlasIsFull) {
  const GlyphShape shape = Label("夜", {}).Glyphs()[0].shape;
  const GlyphInk first = FindGlyph({shape.face, shape.id, 256});
  Asset<Texture> last;
  for (uint32_t glyph = 100; glyph < 700; ++glyph)
    if (const GlyphInk ink = FindGlyph({shape.face, glyph, 256}); ink.page) last = ink.page;
  EXPECT_NE(last, first.page);
  const GlyphInk again = FindGlyph({shape.face, shape.id, 256});
  EXPECT_NE(again.page, first.page);
  EXPECT_EQ(again.place, first.place);
  EXPECT_EQ(first.page.Shared().use_count(), 1);  // only who shows it still has it
}

TEST_F(TextTest, ShowsAPageOfJapaneseText) {
  Paper();
  float y = 600;
  for (const float size : {14.f, 18.f, 22.f, 28.f, 40.f, 64.f}) {
    Label("船長の<color=#ff1568>港町</color>、12,345 Lv.99", {-330, y -= size * 1.5f, 660, size * 1.5f}, size, Align::Left);
  }
  Label(
      "　灯台守の娘は、年に一度だけ港へやってくる〈青い汽船〉の灯りを、丘の上から数えて待っていた。\n"
      "　けれど今年の船は、<color=#ff1568>いつもより</color>ずっと静かに、ずっと早く着いた――。<br>"
      "「ねえ、船長さん。ちょっとだけ、乗せてもらっていいですか……？」\n<size=18>Welcome to the <b>Harbour House</b>♪</size>",
      {-300, -200, 600, 400}, 24, Align::TopLeft);

  Text& title = Label("灯台と青い船", {-330, -400, 660, 120}, 72);
  title.SetFont(FindAsset<Font>("title"));
  title.SetColour({1, 1, 1});
  title.object.Add<Outline>().SetColour({0.55f, 0.42f, 0.75f});
  title.object.Get<Outline>()->SetWidth(5);
  title.object.Add<Shadow>().SetDistance({3, -5});

  Text& button = Label("はじめる", {-330, -520, 300, 80}, 32);
  button.SetFont(FindAsset<Font>("bold"));
  button.SetColour({1, 1, 1});
  button.object.Add<Outline>().SetColour({0.95f, 0.45f, 0.55f});
  Text& small = Label("影のある文字", {30, -520, 300, 80}, 28);
  small.object.Add<Shadow>().SetColour({0.2f, 0.2f, 0.4f, 0.35f});
  Render(world);
}

}  // namespace
