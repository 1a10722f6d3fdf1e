/*
 * Checks what a Text puts on the screen, mostly by way of the quads it draws. Probe exposes these,
 * and effects, sprites and single letters are judged by the colours and corners that result.
 * Further tests look at sharpness on different screens and at the glyph atlas once it is full. The
 * last one renders a whole page as a picture at two screen sizes.
 */
#include "engine/text/text.h"

#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/text/glyph_atlas.h"
#include "engine/text/letter_animator.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/layout.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;

constexpr Colour ink{0.18f, 0.21f, 0.29f};

class TextTest : public WorldTest {
 protected:
  // The canvas object is made by its member initialiser further down, which runs before this body
  // but after WorldTest has set up its world.
  TextTest() { canvas.Add<Canvas>(); }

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

  // Unlike for Label, the first two numbers of the rect are the centre, not the lower left corner:
  // {0, 120, 660, 330} reaches from -330 to 330 across.
  void Box(Rect centred, Colour colour) {
    Object& object = Object::Create("box", &canvas);
    object.SetSize(centred.Size());
    object.SetLocalPosition(Vec3(centred.Min()));
    object.Add<Image>().SetColour(colour);
  }

  Object& canvas = Object::Create("canvas");
};

// A text whose quads can be looked at.
struct Probe : Text {
  // The result refers to the mesh, so the next call overwrites it; keep copies of values to
  // compare.
  const std::vector<Quad>& Quads() {
    mesh.Clear();
    Draw(mesh);
    return mesh.Quads();
  }
  Mesh mesh;
};

// The first corner stands for the whole letter.
std::vector<uint32_t> ColoursOf(const std::vector<Quad>& quads) {
  std::vector<uint32_t> colours;
  for (const Quad& quad : quads) colours.push_back(quad[0].colour);
  return colours;
}

TEST_F(TextTest, TagsReplaceTheColourAndLettersAppearOneByOne) {
  auto& text = canvas.Add<Probe>();
  text.SetText("ab<color=red>c</color> d");
  text.SetColour({0, 0, 1, 0.5f});
  // A colour tag replaces red, green and blue, but the alpha of 0.5 remains that of the text.
  const uint32_t blue = PackColour({0, 0, 1, 0.5f}), red = PackColour({1, 0, 0, 0.5f});
  EXPECT_THAT(ColoursOf(text.Quads()), ElementsAre(blue, blue, red, blue));
  // The blank counts as a letter though it has no quad: five letters, four colours.
  EXPECT_EQ(text.LetterCount(), 5);
  const Vec2 first = text.Quads()[0][0].position;
  text.SetVisibleLetters(1);
  EXPECT_EQ(text.Quads().size(), 1);
  // Letters still hidden keep their room, so the visible one doesn't move as the others appear.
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
  EXPECT_EQ(copy.Glyphs()[0].area, text.Glyphs()[0].area);
  EXPECT_EQ(copy.object.Get<Outline>()->Width(), 4);
}

TEST_F(TextTest, FittersFollowTheTextBeforeItIsDrawn) {
  Text& text = Label("一", {0, 0, 100, 50}, 20);
  text.object.Add<SizeFitter>().SetFitsWidth(true);
  Step();
  EXPECT_FLOAT_EQ(text.object.Size().x, 20);
  text.SetText("一二三\n四");
  // The fitter has not run yet and the width is still 20, one letter a line. After the next step
  // it is 60, so the three letters share a line.
  EXPECT_EQ(text.LineCount(), 4);  // it is still narrow
  EXPECT_FLOAT_EQ(text.PreferredSizeOf("あ あ").x - text.PreferredSizeOf("ああ").x, text.PreferredSizeOf(" ").x);
  Step();
  EXPECT_FLOAT_EQ(text.object.Size().x, 60);
  EXPECT_FLOAT_EQ(text.object.Size().y, text.PreferredSize().y);
  EXPECT_EQ(text.LineCount(), 2);
}

struct Lift : TextMeshEffect {
  // Moves the first letter alone, so that the second one shows where it would have been. It needs
  // at least one letter.
  void ModifyLetters(std::span<Quad> letters) override {
    count = letters.size();
    for (Vertex& corner : letters[0]) corner.position.y += 100;
  }
  size_t count = 0;
};

TEST_F(TextTest, EffectsChangeLettersAndWhatLiesBehindThemFollows) {
  auto& text = canvas.Add<Probe>();
  text.SetText("夜 b");
  // A copy of the number, taken before any effect is added.
  const float bottom = text.Quads()[0][0].position.y;
  auto& lift = canvas.Add<Lift>();
  auto& outline = canvas.Add<Outline>();
  outline.SetColour({1, 0, 0, 0.5f});
  canvas.Add<Shadow>().SetColour({0, 0, 0, 0.5f});
  const auto& quads = text.Quads();
  EXPECT_EQ(lift.count, 3);  // the blank too
  const uint32_t red = PackColour({1, 0, 0, 0.5f}), black = PackColour({0, 0, 0, 0.5f}), white = PackColour({});
  // From back to front: shadow, outline, letters, two quads for each. The shadow is cast by the
  // letters and not by their outline, or there would be four black ones.
  EXPECT_THAT(ColoursOf(quads), ElementsAre(black, black, red, red, white, white));
  // The first letter is quad 4; its outline, quad 2, must have risen with it, while quad 3 belongs
  // to the letter that stayed.
  EXPECT_FLOAT_EQ(quads[4][0].position.y, bottom + 100);
  EXPECT_NEAR(quads[2][0].position.y, bottom + 100 - outline.Width(), 1);
  EXPECT_LT(quads[3][0].position.y, bottom + 50);
  outline.SetOn(false);
  // Without the outline two quads of shadow and two of letters remain.
  EXPECT_EQ(text.Quads().size(), 4);
}

TEST_F(TextTest, SingleLettersOfAClearTextCanBeShownAndMoved) {
  auto& text = canvas.Add<Probe>();
  text.SetText("12");
  text.SetColour({0, 0, 1, 0});
  // At an alpha of 0 no quads are made at all, yet the glyphs are still laid out, which is what
  // the animator builds on.
  EXPECT_TRUE(text.Quads().empty());
  const float top = text.Glyphs()[1].area.Max().y;
  auto& letters = canvas.Add<LetterAnimator>();
  letters.SetAlpha(1, 1);
  letters.SetOffset(1, {0, 30});
  // An index beyond the last letter must be ignored, not crash.
  letters.SetOffset(7, {0, 30});  // there is none
  EXPECT_THAT(ColoursOf(text.Quads()), ElementsAre(PackColour({0, 0, 1, 1})));
  EXPECT_GT(text.Quads()[0][0].position.y, top);
  letters.Reset();
  EXPECT_EQ(letters.Alpha(1), 0);
  EXPECT_TRUE(text.Quads().empty());
}

Asset<Sprite> Coin(std::string_view name) {
  // Other names get an empty asset, which is how the test for a missing sprite gets its error.
  if (name != "coin") return {};
  Bitmap picture(64, 64);
  for (int y = 0; y < 64; ++y)
    for (int x = 0; x < 64; ++x) {
      const float distance = std::hypot(x - 31.5f, y - 31.5f);
      const Colour colour = distance < 22 ? Colour{1, 0.8f, 0.3f} : Colour{0.85f, 0.55f, 0.15f};
      // The rim fades over one pixel: at a distance of 30.5 the alpha is 0.5, from 31 on it is 0.
      picture.Set(x, y, colour.WithAlpha(std::clamp(31 - distance, 0.f, 1.f)));
    }
  return std::make_shared<Sprite>("coin", std::make_shared<Texture>(std::move(picture)));
}

TEST_F(TextTest, SpritesStandAmongTheLetters) {
  AllowError("no Sprite is called gone");
  const AssetSource<Sprite> coins(Coin);
  auto& text = canvas.Add<Probe>();
  text.SetText("<size=50><sprite name=\"coin\"></size><sprite name=\"gone\">3");
  text.SetColour({0, 0, 0, 0.5f});
  // The coin keeps its own colours, so its quad is white with the alpha of the text. The missing
  // sprite has no quad but still counts as one of the three letters.
  EXPECT_THAT(ColoursOf(text.Quads()), ElementsAre(PackColour({1, 1, 1, 0.5f}), PackColour({0, 0, 0, 0.5f})));
  EXPECT_EQ(text.mesh.Parts()[0].texture, FindAsset<Sprite>("coin")->texture);
  EXPECT_EQ(text.Glyphs()[0].area.Size(), (Vec2{50, 50}));
  EXPECT_EQ(text.LetterCount(), 3);
  // Draws once more, so that the log below would show a second message if there were one.
  text.SetVisibleLetters(2);
  text.Quads();
  EXPECT_THAT(log, ElementsAre("no Sprite is called gone"));  // once, not in each frame
}

// How many pixels of its picture a letter shows in a unit.
float Sharpness(Probe& text) {
  // The width in the texture, in pixels, divided by the width of the quad: 48 pixels across 24
  // units give 2.
  const Quad quad = text.Quads()[0];
  const float pixels = (quad[2].uv.x - quad[0].uv.x) * float(text.mesh.Parts()[0].texture->Width());
  return pixels / (quad[2].position.x - quad[0].position.x);
}

TEST_F(TextTest, LettersAreDrawnForThePixelsOfTheScreenWhateverTheirObjectsScale) {
  auto& text = canvas.Add<Probe>();
  text.SetText("夜");
  Object& overlay = world.Overlay();
  auto& note = Object::Create("note", &overlay).Add<Probe>();
  note.SetText("夜");
  Object& dialogs = Object::Create("dialogs", &overlay);
  dialogs.Add<Canvas>();
  auto& dialog = Object::Create("dialog", &dialogs).Add<Probe>();
  dialog.SetText("夜");
  EXPECT_FLOAT_EQ(Sharpness(text), 1);
  // If the object's scale counted, the text would not come out at 2 as the dialog does, whose
  // canvas was not scaled.
  canvas.SetLocalScale(3);
  world.renderer->ShowIn(std::make_shared<RenderTexture>(1440, 2560));
  EXPECT_FLOAT_EQ(Sharpness(text), 2);
  EXPECT_FLOAT_EQ(Sharpness(dialog), 2);
  EXPECT_FLOAT_EQ(Sharpness(note), 1);  // it lies in pixels
}

TEST_F(TextTest, LettersStayWhereTheyWereDrawnWhenTheAtlasIsFull) {
  const GlyphShape shape = Label("夜", {}).Glyphs()[0].shape;
  const GlyphInk first = FindGlyph({shape.face, shape.id, 256});
  Asset<Texture> last;
  // Asks for 600 glyphs at a large size to push the first page out of the atlas. Glyphs without
  // ink have no page and are passed over.
  for (uint32_t glyph = 100; glyph < 700; ++glyph)
    if (const GlyphInk ink = FindGlyph({shape.face, glyph, 256}); ink.page) last = ink.page;
  EXPECT_NE(last, first.page);
  const GlyphInk again = FindGlyph({shape.face, shape.id, 256});
  // Asked for again, the letter is drawn anew on another page, while the old page remains valid
  // for whoever still holds it.
  EXPECT_NE(again.page, first.page);
  EXPECT_EQ(again.area, first.area);
  // The atlas has let go: first is the last owner, so the old texture is freed along with it.
  EXPECT_EQ(first.page.Shared().use_count(), 1);  // only who shows it still has it
}

TEST_F(TextTest, ShowsAPageOfJapaneseText) {
  const AssetSource<Sprite> coins(Coin);
  // The background is 1560 high because 1080x2340 at a width of 720 comes to just that; a lower
  // one would leave the tall picture bare at its ends.
  Box({0, 0, 720, 1560}, {0.93f, 0.9f, 0.86f});
  float top = 610;
  for (const float size : {14.f, 18.f, 22.f, 28.f, 36.f, 48.f}) {
    // Each line moves down by its own height first: the one of size 14 starts at 610 - 22.4 =
    // 587.6.
    top -= size * 1.6f;
    Label("船長の<color=#ff1568>港町</color>、12,345円 Lv.99", {-330, top, 660, size * 1.6f}, size, Align::Left);
  }

  Box({0, 120, 660, 330}, {1, 0.99f, 0.97f});
  Label(
      "　灯台守の娘は、年に一度だけ港へやってくる〈青い汽船〉の灯りを、丘の上から数えて待っていた。\n"
      "　けれど今年の船は、<color=#ff1568>いつもより</color>ずっと静かに、ずっと早く着いた――。<br>"
      "「<indent=1em>ねえ、船長さん。ちょっとだけ、乗せてもらっていいですか……？ 朝まででいいんです」</indent>\n"
      "<size=18>Welcome to the <b>Harbour House</b>♪ <i>Quiet, please.</i></size>",
      {-300, -30, 600, 300}, 24, Align::Left);

  Text& title = Label("灯台と青い船", {-330, -220, 660, 120}, 72);
  title.SetFont(FindAsset<Font>("title"));
  title.SetColour({1, 1, 1});
  title.object.Add<Outline>().SetColour({0.5f, 0.38f, 0.72f});
  title.object.Get<Outline>()->SetWidth(5);
  title.object.Add<Shadow>().SetColour({0.2f, 0.1f, 0.35f, 0.35f});
  title.object.Get<Shadow>()->SetDistance({0, -6});

  // The same area as the button's text, given by its centre: -300 + 135 and -348 + 38.
  Box({-165, -310, 270, 76}, {0.96f, 0.5f, 0.6f});
  Text& button = Label("はじめる", {-300, -348, 270, 76}, 32);
  button.SetFont(FindAsset<Font>("bold"));
  button.SetColour({1, 1, 1});
  button.object.Add<Outline>().SetColour({0.75f, 0.25f, 0.4f});
  Label("やわらかい影", {30, -348, 300, 76}, 30).object.Add<Shadow>().SetColour({0.2f, 0.2f, 0.4f, 0.3f});

  Label("<sprite name=\"coin\"> 1,200 <size=20>所持</size> <size=44><sprite name=\"coin\"></size>",
        {-300, -440, 300, 60}, 28, Align::Left);
  Text& hop = Label("+3,050", {0, -440, 300, 60}, 44);
  hop.SetFont(FindAsset<Font>("title"));
  auto& letters = hop.object.Add<LetterAnimator>();
  // For the six letters the values stay in range: the last has an alpha of 0.4, a green of 0.85
  // and a scale of 0.8.
  for (int i = 0; i < letters.Count(); ++i) {
    letters.SetOffset(i, {0, 14 * std::sin(i * 0.9f)});
    letters.SetColour(i, {1, 0.35f + 0.1f * i, 0.2f, 1 - 0.12f * i});
    letters.SetScale(i, 1.2f - 0.08f * i);
  }
  Label("右下に\nそろえた二行", {30, -560, 300, 100}, 22, Align::BottomRight);
  Label("左上に\nそろえた二行", {-330, -560, 300, 100}, 22, Align::TopLeft);
  Render(world, 1080, 2340, "japanese_text_tall");
  const Bitmap page = Render(world, 720, 1280, "japanese_text");
  EXPECT_EQ(page.Get(360, 6), page.Get(6, 6));  // nothing above the first line
}

}  // namespace
