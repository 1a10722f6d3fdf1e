// The painter's shortcuts must show what the long way shows. A shader of its own sends a visual the long way.
#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include "engine/draw/hiding.h"
#include "engine/draw/image.h"
#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/sprite_package.h"
#include "engine/figures/figure_picture.h"
#include "tests/engine/picture.h"

namespace {

constexpr int side = 128;
// Red is the lowest byte and alpha the highest.
constexpr uint32_t greenPixel = 0xff00ff00, bluePixel = 0xffff0000;

// Three sprites side by side: a leaf with a speck beside it, a wall, and a wall with a hole.
Bytes Shapes() {
  std::vector<uint32_t> pixels;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < 3 * side; ++x) {
      // A slanted stripe, centred on x = 20 + y / 2 and widest halfway up: at y = 64 it runs from
      // 23 to 81, and it tapers to nothing towards y = 0 and y = 127. The speck lies apart from
      // it.
      const bool isLeaf = std::abs(x - 20 - y / 2) < 30 - std::abs(y - 64) / 2 || (x == 110 && y == 40);
      const bool isHole = std::abs(x - 320) < 4 && std::abs(y - 64) < 4;
      // The leaf sprite ends at 124 and the wall begins at 128, but blue begins at 126. A sample
      // just outside an edge thus finds clear pixels beside the leaf and blue ones beside the
      // wall.
      pixels.push_back(x < side - 2 ? (isLeaf ? greenPixel : 0) : isHole ? 0 : bluePixel);
    }
  const std::string_view bytes(reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(uint32_t));
  const std::vector<PictureSprite> sprites = {
      {"leaf", 0, 0, side - 4, side}, {"wall", side, 0, side, side}, {"holed", 2 * side, 0, side, side}};
  return WritePackage({{"sprite", "shapes", {WritePicture({3 * side, side, 1, false, {bytes}, sprites})}}});
}

class PainterTest : public WorldTest {
 protected:
  Image& Show(const char* sprite, float size, Object* parent = SceneRoot()) {
    auto& image = Object::Create(sprite, parent).Add<Image>();
    image.object.SetSize({size, size});
    // The package has no "none", and an image of that name shows as a plain rectangle in its
    // colour; the tests use it as a red background.
    image.SetSprite(shapes.Find(sprite));
    return image;
  }

  BatchList Screen() {
    BatchList screen = ChooseBatches(world.renderer->list, world.renderer->list.OfWorld(), Camera::Main().View());
    FindPlates({&screen, 1});
    return screen;
  }

  // Leaves the visual without a material, so it is not for one that has its own. The last Render
  // lets what a test looks at next come from the quick way again.
  void ExpectTheSameTheLongWay(Visual& visual) {
    const Bitmap quick = Render(world, 256, 256);
    visual.SetMaterial(std::make_shared<Material>("veil"));
    const Bitmap slow = Render(world, 256, 256);
    visual.SetMaterial(nullptr);
    Render(world, 256, 256);
    EXPECT_EQ(CountDiffering(quick, slow), 0);
  }

  static int CountDiffering(const Bitmap& one, const Bitmap& other) {
    int differing = 0;
    for (int i = 0; i < one.Width() * one.Height(); ++i) {
      const Colour a = UnpackColour(one.Pixels()[i]), b = UnpackColour(other.Pixels()[i]);
      // Counts a pixel when its channels differ by more than 0.04 in sum, about 10 of 255 levels,
      // which lets rounding pass. Alpha is not compared.
      differing += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > 0.04f;
    }
    return differing;
  }

  SpritePackage shapes{"shapes", Shapes()};
};

TEST_F(PainterTest, ASpriteLosesOnlyItsClearCorners) {
  Image& leaf = Show("leaf", 8);
  for (const float degrees : {0.f, 33.f}) {
    leaf.object.SetLocalRotation({0, 0, degrees});
    ExpectTheSameTheLongWay(leaf);
  }
  // The leaf must really be cut up, or the comparisons above would hold with no shortcut taken.
  EXPECT_GT(world.renderer->list.Of(leaf).front().count, 1);
}

TEST_F(PainterTest, OnlyWhatIsOpaqueEverywhereHidesWhatLiesBelow) {
  Show("none", 10).SetColour({1, 0, 0, 1});
  Object& frame = Object::Create("frame");
  frame.SetSize({10, 10});
  frame.Add<RectMask>();
  Image& wall = Show("wall", 10, &frame);
  ExpectTheSameTheLongWay(wall);
  EXPECT_EQ(Screen().batches.size(), 1u);

  // Each of these lets the red show and is undone before the next: a translucent wall, a hole,
  // bare corners, a strip of half a unit at either side, and a mask of no width that cuts the wall
  // away entirely.
  const std::function<void(bool)> openings[] = {
      [&](bool is) { wall.SetAlpha(is ? 0.9f : 1); },
      [&](bool is) { wall.SetSprite(shapes.Find(is ? "holed" : "wall")); },
      [&](bool is) { wall.object.SetLocalRotation({0, 0, is ? 10.f : 0}); },
      [&](bool is) { frame.SetSize({is ? 9.f : 10, 10}); },
      [&](bool is) { frame.SetSize({is ? 0.f : 10, 10}); },
  };
  for (const auto& open : openings) {
    open(true);
    ExpectTheSameTheLongWay(wall);
    open(false);
  }
}

TEST_F(PainterTest, WhatAPlateHidesIsLeftOutAndNothingBesideIt) {
  Show("none", 10).SetColour({1, 0, 0, 1});
  Object& frame = Object::Create("frame");
  frame.SetSize({5, 9});
  frame.Add<RectMask>();
  Show("leaf", 8, &frame).object.SetLocalRotation({0, 0, 33});
  Image& plate = Show("wall", 6);
  Show("leaf", 3);
  for (const Vec2 place : {Vec2{0, 0}, {1.23f, -0.7f}, {3, 3}}) {
    plate.object.SetLocalPosition(Vec3(place));
    ExpectTheSameTheLongWay(plate);
    // The view is ten units wide and measured from -1 to 1. At (3, 3) the plate reaches from 0 to
    // 6, of which 5 are in view, giving a width of 1; elsewhere its 6 units give 1.2.
    EXPECT_GE(Screen().batches.front().plateAbove.width, 1);
  }
  plate.SetAlpha(0.9f);
  Render(world, 256, 256);
  EXPECT_EQ(Screen().batches.front().plateAbove, Rect());
}

// A figure of turned layers, as a person's: what its trunk covers of its hair fails the depth test.
TEST_F(PainterTest, WhatTurnedPicturesHideIsLeftOutAndNothingBesideIt) {
  Show("none", 10).SetColour({1, 0, 0, 1});
  auto& camera = Object::Create("camera").Add<Camera>();
  // Far from the main view, so that its pictures are seen through the figure alone.
  camera.object.SetWorldPosition({100, 0});
  camera.SetTarget(std::make_shared<RenderTexture>(192, 192));
  for (const auto& [sprite, size, degrees] : {std::tuple{"wall", 5, 10}, {"leaf", 9, 33}, {"holed", 6, 70}})
    Show(sprite, float(size), &camera.object).object.SetLocalRotation({0, 0, float(degrees)});
  Mask& window = Show("holed", 7).object.Add<Mask>();
  auto& figure = Object::Create("figure", &window.object).Add<FigurePicture>();
  figure.object.SetSize({7.5f, 7.5f});
  figure.Show(camera);
  Object& frame = Object::Create("frame");
  frame.SetSize({8, 9});
  frame.Add<RectMask>();
  Show("wall", 8, &frame).object.SetLocalRotation({0, 0, 20});
  Show("leaf", 3);
  Render(world, 256, 256);  // from now on, all pictures are on the card
  for (const bool isMasked : {true, false}) {
    window.SetOn(isMasked);
    const BatchList screen = Screen();
    // Under the mask the figure shows only where the holed sprite lets it, so fewer pictures are
    // sure to cover what lies below.
    EXPECT_GE(HidersOf(screen).size(), isMasked ? 1u : 4u);
    EXPECT_TRUE(HideCovered({&screen, 1}, nullptr, {256, 256}));
    const Bitmap quick = Render(world, 256, 256);
    const auto all = world.Scene().GetAllInChildren<Visual>();
    // Here pictures hide one another, so all of them must go the long way together.
    for (Visual* one : all) one->SetMaterial(std::make_shared<Material>("veil"));
    EXPECT_EQ(CountDiffering(quick, Render(world, 256, 256)), 0);
    for (Visual* one : all) one->SetMaterial(nullptr);
    Render(world, 256, 256);
  }
}

TEST_F(PainterTest, AFilmOnAnOpaqueBackgroundHidesWhatItsMaskLetsItCover) {
  Show("none", 10).SetColour({1, 0, 0, 1});
  auto& camera = Object::Create("camera").Add<Camera>();
  camera.object.SetWorldPosition({100, 0});
  camera.SetTarget(std::make_shared<RenderTexture>(128, 128));
  Show("leaf", 8, &camera.object);
  Object& frame = Object::Create("frame");
  frame.SetSize({6, 9});
  frame.Add<RectMask>();
  auto& film = Object::Create("film", &frame).Add<RawImage>();
  film.object.SetSize({8, 8});
  film.SetTexture(camera.Target());
  for (const float alpha : {1.f, 0.5f}) {
    camera.SetBackground({0, 0.5f, 0, alpha});
    ExpectTheSameTheLongWay(film);
    // The frame lets 6 of the film's 8 units through, 1.2 in a view of ten units from -1 to 1. On
    // a half-clear background the film may hide nothing, so the width is 0.
    EXPECT_NEAR(Screen().batches.front().plateAbove.width, alpha == 1 ? 1.2f : 0, 1e-4f);
  }
}

TEST_F(PainterTest, AShaderThatChangesNothingIsLeftOut) {
  Show("none", 10).SetColour({1, 0, 0, 1});
  Image& wall = Show("wall", 10);
  wall.SetMaterial(std::make_shared<Material>("wipe"));
  for (const float progress : {0.5f, 1.f}) {
    // At 1 the shader leaves the wall as it is: it covers the red like a plain one, and one batch
    // remains. At 0.5 the red must be seen, so both are drawn.
    wall.OwnMaterial().Set("_AlphaValue", progress);
    EXPECT_EQ(Render(world, 64, 64).Get(32, 32), progress == 1 ? Colour(0, 0, 1, 1) : Colour(1, 0, 0, 1));
    EXPECT_EQ(Screen().batches.size(), progress == 1 ? 1u : 2u);
  }
}

TEST_F(PainterTest, AMaterialThatReplacesAnotherIsSeenAtOnce) {
  const auto screen = std::make_shared<RenderTexture>(64, 64);
  world.renderer->ShowIn(screen);
  Image& wall = Show("wall", 10);
  for (const Colour colour : {Colour{1, 0, 0, 1}, Colour{0, 1, 0, 1}, Colour{1, 1, 0, 1}}) {  // each frees the last one
    // A new material may be given the address of one freed earlier, so an address alone does not
    // tell that the colour is still the same.
    const auto material = std::make_shared<Material>("veil");
    material->Set("_Color", colour);
    wall.SetMaterial(material);
    Step();
    EXPECT_EQ(screen->Read().Get(32, 32), colour);
  }
}

TEST_F(PainterTest, APictureThatWasEvictedComesBack) {
  Image& wall = Show("wall", 5);
  // Asks the card itself how wide the picture is. The name is taken once, as eviction shrinks the
  // texture but keeps its name.
  const auto widthOnCard = [name = wall.GetSprite()->texture->NameOnGpu()] {
    int width = 0;
    glBindTexture(GL_TEXTURE_2D, name);
    glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, GL_TEXTURE_WIDTH, &width);
    return width;
  };
  for (const bool isShown : {true, false}) {
    wall.SetOn(isShown);
    for (int second = 0; second < 5; ++second) Step(1), Render(world, 64, 64);
    // With no room granted at all, a picture still on show stays; one that went unseen for the
    // five seconds goes.
    PackedTexture::KeepWithin(0);
    EXPECT_EQ(widthOnCard() > 1, isShown);
  }
  wall.SetOn(true);
  EXPECT_EQ(Render(world, 64, 64).Get(32, 32), (Colour{0, 0, 1, 1}));
}

TEST_F(PainterTest, AFigureLooksTheSameWithoutItsTexture) {
  auto& camera = Object::Create("camera").Add<Camera>();
  camera.object.SetWorldPosition({100, 0});
  camera.SetTarget(std::make_shared<RenderTexture>(128, 128));
  Show("wall", 5, &camera.object).object.SetLocalPosition({5, 0});  // half out of its sight
  Show("leaf", 10, &camera.object);
  auto& figure = Object::Create("figure").Add<FigurePicture>();
  figure.object.SetSize({5, 5});
  figure.Show(camera);
  for (const Colour tint : {Colour{0.5f, 0.5f, 1, 1}, Colour{1, 1, 1, 0.5f}}) {
    figure.SetColour(tint);
    ExpectTheSameTheLongWay(figure);
    // Translucent layers would show through one another if drawn singly, so only an opaque tint
    // lets the figure do without its texture.
    EXPECT_EQ(bool(Screen().batches.front().through), tint.a == 1);
  }
  const float top = figure.Figure().high.y;
  camera.object.SetActive(false);
  EXPECT_EQ(figure.Figure().high.y, top);  // a screen that is still hidden places it by this
}

}  // namespace
