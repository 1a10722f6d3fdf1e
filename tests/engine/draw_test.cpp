/*
 * Draws small worlds into bitmaps and compares single pixels, for order, masks, cameras, sprites,
 * materials and shapes. In DrawTest, Add puts a coloured image on the canvas, Shoot renders the
 * world and At reads the last picture, so a change shows in At only after another Shoot. Tests
 * that need finer detail render 400 x 400 pixels and rescale the canvas to match.
 */
#include "engine/draw/image.h"
#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sorting_group.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"

namespace {

constexpr float half = 128.f / 255;

// Pictures of 100 x 100 pixels; the canvas has one unit a pixel, from the middle.
class DrawTest : public WorldTest {
 protected:
  // The place is given by its lower left corner and size, the object by its centre: {-40, -10, 20,
  // 20} is centred on -30, 0. Without a parent the image hangs on the canvas.
  Image& Add(Colour colour, Rect place, Object* parent = nullptr) {
    Object& object = Object::Create("image", parent ? parent : &canvas);
    object.SetLocalPosition(Vec3(place.Centre()));
    object.SetSize(place.Size());
    auto& image = object.Add<Image>();
    image.SetColour(colour);
    return image;
  }
  void Shoot() { picture_ = Render(world, 100, 100); }
  // Counts from the middle, as the canvas does: At(0, 0) is pixel 50, 50.
  Colour At(int x, int y) const { return picture_.Get(x + 50, y + 50); }

  // Members are made before this body runs, so the canvas exists though it is declared below. The
  // camera shows 10 units on 100 pixels, which makes 0.1 one pixel.
  DrawTest() { canvas.SetLocalScale(0.1f); }
  Object& canvas = Object::Create("canvas");
  Bitmap picture_;
};

TEST_F(DrawTest, LaterObjectsLieInFrontUnlessTheirOrderSaysOtherwise) {
  Object& first = Object::Create("first", &canvas);
  Object& second = Object::Create("second", &canvas);
  Image& below = Add(red, {-20, -20, 40, 40}, &first);
  Add(green, {-10, -10, 20, 20}, &first);
  Image& above = Add(blue, {-20, -20, 20, 40}, &second);
  const auto expect = [&](Colour left, Colour right, const char* what) {
    Shoot();
    EXPECT_EQ(At(-5, 0), left) << what;
    EXPECT_EQ(At(5, 0), right) << what;
  };
  // All three images cover -5, 0, where the later branch wins; 5, 0 has only red and green, where
  // the later sibling wins.
  expect(blue, green, "tree");
  // Order counts across branches: red now beats blue too, though blue's parent comes later.
  below.SetOrder(1);
  expect(red, red, "own order");
  // The layer weighs more than the order: blue with order 0 covers red with order 1.
  above.SetLayer(DrawLayer::UI);
  expect(blue, red, "own layer");
}

// A visual that only changes keeps its place in the list, one that comes or goes shifts the others.
TEST_F(DrawTest, ShowsWhatChangesFromFrameToFrame) {
  Image& left = Add(red, {-40, -10, 20, 20});
  Image& right = Add(green, {20, -10, 20, 20});
  const auto expect = [&](Colour atLeft, Colour atMiddle, Colour atRight, const char* what) {
    Shoot();
    EXPECT_EQ(At(-30, 0), atLeft) << what;
    EXPECT_EQ(At(0, 0), atMiddle) << what;
    EXPECT_EQ(At(30, 0), atRight) << what;
  };
  expect(red, black, green, "first");
  right.object.SetLocalPosition({0, 0});
  expect(red, green, black, "moved");
  left.SetColour(blue);
  expect(blue, green, black, "coloured");
  // 80 wide around 0 reaches from -40 to 40 and covers the left image as well, being later in the
  // tree.
  right.object.SetSize({80, 20});
  expect(green, green, green, "resized");
  right.object.SetActive(false);
  expect(blue, black, black, "hidden");
  Add(white, {20, -10, 20, 20});
  right.object.SetActive(true);
  // Shown again, the image returns to its place in the tree, between the left one and the white
  // one, and not to the end.
  expect(green, green, white, "shown again, behind what came later");
  Destroy(left.object);
  right.object.SetGroup(Object::Group{.alpha = 0});
  expect(black, black, white, "destroyed and faded");
}

// More quads than there was room for.
struct Bars : Visual {
  int count = 1;
  void Grow() {
    ++count;
    // The count alone tells the visual nothing; Redraw is what asks for a new mesh.
    Redraw();
  }
  void Draw(Mesh& mesh) override {
    // Bars 5 wide at every 10 units, so that a missing or misplaced quad shows as a gap or a
    // filled gap.
    for (int i = 0; i < count; ++i) mesh.AddRect({i * 10.f, 0, 5, 10});
  }
};

// Overrides both hooks without calling those of its base, so drawing must not depend on them being
// passed on.
struct BarsWithHooks : Bars {
  void OnEnable() override {}
  void OnDisable() override {}
};

TEST_F(DrawTest, AVisualNeedNotPassItsHooksOn) {
  Add(red, {-40, -40, 10, 10});
  auto& bars = Object::Create("bars", &canvas).Add<BarsWithHooks>();
  // Hiding and showing again matters here: being shown once would not prove that the visual also
  // leaves the list and comes back.
  for (const bool isShown : {true, false, true}) {
    bars.object.SetActive(isShown);
    Shoot();
    EXPECT_EQ(At(2, 5), isShown ? white : black);
  }
}

TEST_F(DrawTest, AVisualMayGrow) {
  auto& bars = Object::Create("bars", &canvas).Add<Bars>();
  Add(red, {-40, -40, 10, 10});
  // Grow runs after each round, so the loop's count and that of the bars stay equal. The red image
  // comes later in the tree and must survive each time the quads before it become more.
  for (int count = 1; count < 5; ++count, bars.Grow()) {
    Shoot();
    for (int i = 0; i < 5; ++i) EXPECT_EQ(At(i * 10 + 2, 5), i < count ? white : black) << i << " of " << count;
    EXPECT_EQ(At(-35, -35), red);
  }
}

// Opaque on its right half only.
Asset<Sprite> HalfSprite() {
  // Pixels that are not set stay clear, and a picture mask hides what lies there.
  Bitmap bitmap(40, 40);
  for (int y = 0; y < 40; ++y)
    for (int x = 20; x < 40; ++x) bitmap.Set(x, y, white);
  return std::make_shared<Sprite>("half", std::make_shared<Texture>(std::move(bitmap)));
}

// A mask of 40 x 40 in the middle, and below it a blue area that would fill the picture.
TEST_F(DrawTest, MasksHideWhatLiesOutsideThem) {
  // One way to mask: prepare turns the plain 40 x 40 object into the mask, then the points in seen
  // must be blue and those in hidden black. Points count from the middle of the picture.
  struct Case {
    const char* name;
    std::function<void(Object& mask)> prepare;
    std::vector<std::pair<int, int>> seen, hidden;
  };
  const auto picture = [](Object& mask) -> Mask& {
    mask.Add<Image>().SetSprite(HalfSprite());
    return mask.Add<Mask>();
  };
  // Plain, the mask reaches from -20 to 20 both ways. In "padded", 10 moves the left edge in to
  // -10 and the last number, -10, moves the upper edge out to 30, so 18, 28 shows and -15, 0 does
  // not.
  const Case cases[] = {
      {"rectangle", [](Object& mask) { mask.Add<RectMask>(); }, {{0, 0}, {18, 18}}, {{22, 0}, {0, -22}}},
      {"padded", [](Object& mask) { mask.Add<RectMask>().SetPadding({10, 0, 0, -10}); }, {{18, 28}}, {{-15, 0}}},
      {"on its side",
       [](Object& mask) {
         mask.SetSize({40, 20});
         // 40 x 20 on its side reaches 20 up but only 10 sideways, so 0, 18 is inside and 18, 0 is
         // not.
         mask.SetLocalRotation({0, 0, 90});
         mask.Add<RectMask>();
       },
       {{0, 18}},
       {{18, 0}}},
      {"turned",
       [](Object& mask) {
         // The corners of the turned square lie 28 from the middle along the axes, its sides only
         // 20. So 25, 0 is inside, while 18, 18, which is 25 away on the diagonal, is outside.
         mask.SetLocalRotation({0, 0, 45});
         mask.Add<RectMask>();
       },
       {{25, 0}, {0, -25}},
       {{18, 18}}},
      {"picture", [&](Object& mask) { picture(mask).SetShowsPicture(false); }, {{10, 0}}, {{-10, 0}, {22, 0}}},
      {"picture in a turned rectangle",
       [&](Object& mask) {
         mask.Parent()->SetSize({40, 40});
         mask.Parent()->SetLocalRotation({0, 0, 45});
         // Turns the picture upright again inside the turned rectangle, so both limits count: 18,
         // 18 is in the opaque half of the picture but beyond the rectangle's side, and -10, 0 is
         // within the rectangle but on the clear half.
         mask.SetLocalRotation({0, 0, -45});
         mask.Parent()->Add<RectMask>();
         picture(mask).SetShowsPicture(false);
       },
       {{10, 0}, {10, 10}},
       {{-10, 0}, {18, 18}}},
  };
  for (const Case& one : cases) {
    Object& around = Object::Create("around", &canvas);
    Object& mask = Object::Create("mask", &around);
    mask.SetSize({40, 40});
    one.prepare(mask);
    Add(blue, {-100, -100, 200, 200}, &mask);
    Add(red, {-50, -50, 10, 10}, &around);
    picture_ = Render(world, 100, 100, std::string("mask, ") + one.name);
    for (const auto& [x, y] : one.seen) EXPECT_EQ(At(x, y), blue) << one.name << x << "," << y;
    for (const auto& [x, y] : one.hidden) EXPECT_EQ(At(x, y), black) << one.name << x << "," << y;
    // Each case fills the same area, so the last one has to go before the next is drawn.
    Destroy(around);
  }
}

TEST_F(DrawTest, SpriteMasksLimitOnlyWhatAsksForIt) {
  Object& object = Object::Create("mask");
  object.SetLocalScale(12.8f);  // a pixel of the sprite is a canvas unit
  object.Add<SpriteMask>().SetSprite(HalfSprite());
  // The opaque half of the mask covers x from 0 to 20 and y from -20 to 20. Red lies above it and
  // asks for no mask, so it shows anyway; at y 5 green shows only over that half, and at y -5 blue
  // only beside it.
  Add(red, {-50, 20, 100, 10});
  Add(green, {-50, 0, 100, 10}).SetMaskMode(MaskMode::Inside);
  Add(blue, {-50, -10, 100, 10}).SetMaskMode(MaskMode::Outside);
  Shoot();
  EXPECT_EQ(At(10, 25), red);
  EXPECT_EQ(At(10, 5), green);
  EXPECT_EQ(At(-10, 5), black);
  EXPECT_EQ(At(10, -5), black);
  EXPECT_EQ(At(-10, -5), blue);
}

// A camera films a raw image that shows what another camera films: all in one frame, though the last comes first.
TEST_F(DrawTest, CamerasFilmWhatOtherCamerasFilm) {
  const auto film = [&](Vec2 at, int priority) {
    auto& camera = Object::Create("camera").Add<Camera>();
    camera.object.SetWorldPosition(Vec3(at));
    camera.SetPriority(priority);
    camera.SetTarget(std::make_shared<RenderTexture>(50, 50));
    return camera.Target();
  };
  const auto show = [&](Asset<RenderTexture> texture, Vec2 at) {
    Object& object = Object::Create("raw");
    object.SetWorldPosition(Vec3(at));
    object.SetSize({5, 5});
    object.Add<RawImage>().SetTexture(texture);
  };
  // The screen shows the film of the camera at 100, which films the raw image with the film of the
  // camera at 200. Going by priority alone, the first camera would film a texture that is not
  // painted yet.
  show(film({100, 0}, 1), {0, 0});
  show(film({200, 0}, 2), {100, 0});
  Object& figure = Object::Create("figure");
  // Fills the upper half of the last film. Each raw image shows 10 filmed units on 5, so on the
  // screen the last film spans 25 pixels: the figure reaches from 0 to 12, which leaves 0, 20
  // outside.
  figure.SetWorldPosition({200, 2.5f});
  figure.SetSize({10, 5});
  figure.Add<Image>().SetColour({1, 0, 0, half});
  Shoot();
  // Blending the film by its alpha again at each raw image would make the red darker than half.
  EXPECT_EQ(At(0, 5), (Colour{half, 0, 0, 1})) << "half the background shines through, once";
  EXPECT_EQ(At(0, -5), black);
  EXPECT_EQ(At(0, 20), black);
}

// A rounded box of 48 x 48 with a border of 16, its left half darker.
Asset<Sprite> BoxSprite() {
  Bitmap bitmap(48, 48);
  for (int y = 0; y < 48; ++y)
    for (int x = 0; x < 48; ++x) {
      // How far the pixel lies outside the middle 16 x 16 square; pixels within it get a distance
      // of 0, and those at the corners a round one.
      const Vec2 beyond{std::abs(x - 23.5f) - 8, std::abs(y - 23.5f) - 8};
      const float distance = Vec2{std::max(beyond.x, 0.f), std::max(beyond.y, 0.f)}.Length();
      const Colour colour = distance > 12 ? Colour{0.85f, 0.65f, 0.2f}
                            : x < 24      ? Colour{0.3f, 0.5f, 0.8f}
                                          : Colour{0.4f, 0.65f, 0.95f};
      // The box ends at a distance of 16, and its alpha falls from 1 to 0 over the last pixel:
      // 15.5 gives 0.5. Beyond 12 it is the golden rim, about 4 wide.
      bitmap.Set(x, y, colour.WithAlpha(std::clamp(16 - distance, 0.f, 1.f)));
    }
  auto sprite = std::make_shared<Sprite>("box", std::make_shared<Texture>(std::move(bitmap)));
  // The round corners lie within these 16 pixels, which leaves the middle 16 to be stretched.
  sprite->border = {16, 16, 16, 16};
  return sprite;
}

TEST_F(DrawTest, ImagesKeepTheirBordersAndFillUp) {
  canvas.SetLocalScale(10.f / 400);
  const auto box = BoxSprite();
  const auto add = [&](Rect place, Fill fill, float amount) -> Image& {
    Image& image = Add(white, place);
    image.SetSprite(box);
    image.SetFill(fill);
    image.SetFillAmount(amount);
    return image;
  };
  add({-190, 100, 180, 80}, Fill::Whole, 1);
  add({10, 100, 180, 20}, Fill::Whole, 1);
  add({10, 130, 180, 50}, Fill::Right, 0.7f);
  add({-190, 10, 180, 80}, Fill::Left, 0.95f);
  add({10, 10, 80, 80}, Fill::Up, 0.5f);
  add({100, 10, 80, 80}, Fill::Down, 0.25f);
  int i = 0;
  // Amounts outside 0 to 1 count as the nearest end: -0.5 shows nothing and 1.5 the whole picture.
  for (const float amount : {-0.5f, 0.1f, 0.3f, 0.5f, 0.8f, 1.5f}) {
    add({-190 + i * 60.f, -70, 50, 50}, Fill::Circle, amount);
    add({-190 + i * 60.f, -130, 50, 50}, Fill::Quarter, amount);
    ++i;
  }
  add({-190, -190, 180, 50}, Fill::Whole, 1).SetKeepsAspect(true);
  picture_ = Render(world, 400, 400);
  const auto at = [&](int x, int y) { return picture_.Get(x + 200, y + 200); };
  // The box starts at -190: 2 pixels in is still rim, 6 pixels in is already blue. The checks
  // below look 2 and 6 pixels above its lower edge for the same colours.
  const Colour gold = at(-188, 140), blueOfBox = at(-184, 140);
  EXPECT_EQ(at(-100, 102), gold) << "the border is as wide on all sides, however far the box is stretched";
  EXPECT_EQ(at(-150, 106), blueOfBox);
  // Pairs of points on both sides of where each fill ends. Right: 10 + 0.7 * 180 = 136. Left: -10
  // - 0.95 * 180 = -181. Up: 10 + 0.5 * 80 = 50. Down: 90 - 0.25 * 80 = 70.
  const std::tuple<int, int, bool> filled[] = {{134, 155, true}, {138, 155, false}, {-182, 50, false},
                                               {-178, 50, true}, {30, 48, true},    {30, 52, false},
                                               {120, 72, true},  {120, 68, false}};
  for (const auto& [x, y, is] : filled) EXPECT_EQ(at(x, y) != black, is) << x << "," << y;
  for (int one = 0; one < 6; ++one) {  // clockwise: the right upper and the left lower quarter of each circle
    // This point lies 56 degrees clockwise from the top, or 0.16 of the circle, so 0.1 does not
    // reach it and 0.3 does. The next lies at 0.59, which 0.5 misses and 0.8 reaches.
    EXPECT_EQ(at(-190 + one * 60 + 40, -35) != black, one > 1) << one;
    EXPECT_EQ(at(-190 + one * 60 + 15, -60) != black, one > 3) << one;
  }
}

TEST_F(DrawTest, SmallPicturesShowWhatLiesBetweenTheirPixels) {
  constexpr int size = 60, shrunk = size / 6;
  Bitmap stripes(size, size, white);
  // The size is a multiple of 6, so i % 6 depends on the column alone and the stripes stand
  // upright.
  for (int i = 0; i < size * size; ++i)
    if (i % 6 == 2 || i % 6 == 3) stripes.Set(i % size, i / size, black);  // a third, in the middle of each pixel
  const auto sprite = std::make_shared<Sprite>("stripes", std::make_shared<Texture>(std::move(stripes)));
  Add(white, {-200, 20, 400, 180}).SetSprite(sprite);  // a large neighbour, which is painted in the same go
  Add(white, {-5, -5, shrunk, shrunk}).SetSprite(sprite);
  Shoot();
  // Six columns fall on one pixel, four of them white. Taking a single column for each pixel would
  // give white or black instead of 2 / 3.
  for (const int x : {-4, 0, 3}) EXPECT_NEAR(At(x, 0).r, 2 / 3.f, 0.2f);
}

TEST_F(DrawTest, MaterialsPaintWithTheirValues) {
  canvas.SetLocalScale(10.f / 400);
  const auto box = BoxSprite();
  // A grey ground under the lower row only, so that each shader is seen on black and on grey.
  Add({0.2f, 0.3f, 0.3f}, {-200, -200, 400, 200});
  int i = 0;
  const auto add = [&](std::string_view shader) -> Visual& {
    // Six images to a row, 65 apart, and the second row 130 lower: index 7 is the second image of
    // the lower row.
    Image& image = Add(white, {-190 + i % 6 * 65.f, 60 - i / 6 * 130.f, 60, 60});
    image.SetSprite(box);
    image.SetMaterial(FindAsset<Material>(shader));
    ++i;
    return image;
  };
  for (int row = 0; row < 2; ++row) {
    add("standard");
    add("additive");
    add("greyscale");
    // The images share the found material, so each blur needs one of its own to keep its reach.
    for (const float reach : {0.f, 4.f, 16.f}) add("blur").OwnMaterial().Set("_Blur", reach);
  }
  picture_ = Render(world, 400, 400);
  // 4 pixels left of each image's centre, within the darker half of the box. Indices 0 to 2 are
  // standard, additive and greyscale, 3 to 5 the blurs of 0, 4 and 16, and 6 to 11 the same on
  // grey.
  const auto middle = [&](int index) { return picture_.Get(36 + index % 6 * 65, 290 - index / 6 * 130); };
  EXPECT_EQ(middle(1), middle(0)) << "added to black";
  EXPECT_GT(middle(7).g, middle(6).g + 0.25f) << "added to grey";
  EXPECT_EQ(middle(2).r, middle(2).b);
  EXPECT_EQ(middle(3), middle(0)) << "not blurred yet";
  // Both points are in the upper left corner of an image, which the round box leaves clear: first
  // that of the blur of 0, then that of the blur of 16.
  EXPECT_LT(picture_.Get(206, 319).r, 0.01f);
  EXPECT_GT(picture_.Get(336, 319).r, 0.2f) << "the border's colour reaches the corner";
}

TEST_F(DrawTest, ShapesHaveSmoothEdges) {
  canvas.SetLocalScale(10.f / 400);
  Add({0.95f, 0.91f, 0.82f}, {-200, -200, 400, 400});
  auto& polygon = Object::Create("polygon", &canvas).Add<PolygonMesh>();
  // The first point is the centre; the ring follows clockwise from the top, one corner drawn in to
  // 90. Its sixth point repeats the first, which closes it.
  std::vector<Vec2> points{{0, 0}};
  for (int i = 0; i <= 5; ++i) {
    const float angle = float(i) * 2 * std::numbers::pi_v<float> / 5, reach = i % 5 == 1 ? 90 : 150;
    points.push_back(Vec2{std::sin(angle), std::cos(angle)} * reach);
  }
  polygon.SetPoints(points);
  polygon.SetColour({0.215f, 0.721f, 1, 0.717f});
  for (size_t i = 1; i < points.size(); ++i) {
    auto& line = Object::Create("line", &canvas).Add<LineRenderer>();
    line.SetEnds({0, 0}, points[i] * 1.1f);
    line.SetWidths(1, float(i));
    line.SetColour({0.18f, 0.2f, 0.29f});
  }
  picture_ = Render(world, 400, 400);
  // The polygon's blue over the ground: 1 * 0.717 + 0.82 * 0.283 = 0.95.
  EXPECT_NEAR(picture_.Get(200, 150).b, 0.95f, 0.05f);
  int between = 0;  // neither inside nor outside, along one edge
  // The row crosses the upper left edge near x = 90. Red is 0.95 on the ground and 0.215 * 0.717 +
  // 0.95 * 0.283 = 0.42 inside, so values between 0.45 and 0.9 occur only on a smoothed edge.
  for (int x = 70; x < 130; ++x) between += picture_.Get(x, 270).r > 0.45f && picture_.Get(x, 270).r < 0.9f;
  EXPECT_GT(between, 0);
}

TEST_F(DrawTest, ALineThatWasSmallAtFirstIsSharpOnceItIsLarge) {
  auto& line = Object::Create("line", &canvas).Add<LineRenderer>();
  line.SetEnds({-40, 0.5f}, {40, 0.5f});
  line.SetWidths(3, 3);
  // Here a pixel is 5 canvas units and the line is thinner than a pixel. An edge softened for this
  // size and kept would smear over several pixels at the next scale.
  canvas.SetLocalScale(0.02f);
  Shoot();
  canvas.SetLocalScale(0.1f);
  Shoot();
  EXPECT_EQ(At(0, 0), white);
  EXPECT_EQ(At(0, 3), At(0, 20)) << "as beside it";
}

TEST_F(DrawTest, ASortingGroupIsDrawnAsOneAndMovesAsOne) {
  Object& figure = Object::Create("figure", &canvas);
  auto& group = figure.Add<SortingGroup>();
  Add(red, {-20, -20, 20, 40}, &figure).SetOrder(50);
  Add(green, {-20, -20, 40, 40}, &figure).SetOrder(-50);
  Image& other = Add(blue, {-20, 0, 40, 20});
  other.SetOrder(10);
  // The group's order is measured against blue's 10: 9 and -1 lie behind it, 11 in front. The
  // children's 50 and -50 count only among themselves, or red would cover blue and green would
  // fall behind it whatever the group says.
  for (const auto& [order, top] : {std::pair(9, blue), {11, red}, {-1, blue}}) {
    group.SetOrder(order);
    Shoot();
    EXPECT_EQ(At(-10, 10), top) << order;
    EXPECT_EQ(At(-10, -10), red) << order;
    EXPECT_EQ(At(10, -10), green) << order;
  }
}

}  // namespace
