/*
 * Checks when particles come and go, where they lie and how they are drawn among other pictures.
 * Seen opens up the quads a system draws, from which the tests count particles and work out their
 * places. The fixture's Add makes a system on a hidden object; showing it starts the play, after
 * which Step moves it on.
 */
#include "engine/particles/particles.h"

#include "engine/draw/image.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "tests/engine/picture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Seen : Particles {
  std::vector<Quad> Quads() {
    Mesh mesh;
    Draw(mesh);
    return mesh.Quads();
  }
  std::vector<Vec2> Places() {
    std::vector<Vec2> places;
    // Corners 0 and 2 lie opposite each other, so their mean is the centre.
    for (const Quad& quad : Quads()) places.push_back((quad[0].position + quad[2].position) / 2);
    return places;
  }
};

class ParticlesTest : public WorldTest {
 protected:
  // They live for a second and don't play yet.
  Seen& Add(Object* parent = SceneRoot()) {
    Object& object = Object::Create("Particles", parent);
    // Hidden, so that a test can set the fields before the first particle comes.
    object.SetActive(false);
    return object.Add<Seen>();
  }
  // How many there are after each tenth of a second.
  std::vector<size_t> Count(Seen& particles, int frames) {
    particles.object.SetActive(true);
    std::vector<size_t> counts;
    for (int i = 0; i < frames; ++i) {
      Step();
      counts.push_back(particles.Quads().size());
    }
    return counts;
  }
};

TEST_F(ParticlesTest, ComeInBurstsEvenlyAndRoundByRound) {
  struct Case {
    const char* name;
    std::function<void(Particles&)> prepare;
    std::vector<size_t> counts;
  };
  const Case cases[] = {
      {"bursts", [](Particles& one) { one.bursts = {{0, 5}, {0.15f, 2}}; }, {5, 7, 7, 2, 0}},
      {"rate", [](Particles& one) { one.rate = 20; }, {2, 4, 6, 5, 3, 1, 0}},
      {"loop", [](Particles& one) { one.loop = true, one.bursts = {{0, 1}}; }, {1, 1, 1, 1, 1, 1, 1}},
      {"late", [](Particles& one) { one.delay = 0.2f, one.bursts = {{0, 3}}; }, {0, 0, 3, 3, 3, 0}},
      {"limit", [](Particles& one) { one.most = 4, one.rate = 1e9f; }, {4, 4, 4, 4, 4, 4, 0}},
      {"fast", [](Particles& one) { one.simulationSpeed = 2, one.bursts = {{0, 3}}; }, {3, 0, 0}},
  };
  for (const Case& one : cases) {
    Seen& particles = Add();
    particles.life = 0.35f;
    particles.duration = 0.3f;
    one.prepare(particles);
    // In "bursts", five come at 0 and live until 0.35, two at 0.15 until 0.5: 5, 7, 7, 2, 0. In
    // "fast", a frame counts for 0.2 seconds, so the three are gone after the second, at 0.4.
    EXPECT_EQ(Count(particles, int(one.counts.size())), one.counts) << one.name;
    particles.object.SetActive(false);
  }
}

TEST_F(ParticlesTest, TheSameSeedGivesTheSameCourseInFramesOfAnyLength) {
  const auto course = [&](int seed, double frame) {
    Seen& particles = Add();
    particles.seed = seed;
    particles.bursts = {{0, 20}};
    particles.speed = {10, 100};
    particles.speedOverLife = {{0, 1}, {1, 0}};
    particles.gravity = 50;
    particles.object.SetActive(true);
    // Rounded, because 0.6 / 0.1 falls just below 6 in floating point and would be cut to 5
    // frames.
    Step(frame, int(std::lround(0.6 / frame)));
    return particles.Places();
  };
  const auto places = course(7, 0.1), finer = course(7, 0.01), others = course(8, 0.1);
  ASSERT_EQ(places.size(), 20);
  for (size_t i = 0; i < places.size(); ++i) EXPECT_LT((places[i] - finer[i]).Length(), 0.01f);
  EXPECT_NE(places, others);

  Seen& jumped = Add();
  jumped.object.SetActive(true);
  jumped.seed = 7;
  jumped.bursts = {{0, 20}};
  // No frame runs here; the jump alone must bring out all twenty.
  jumped.SimulateTo(0.6);
  EXPECT_EQ(jumped.Places().size(), 20);
}

TEST_F(ParticlesTest, StayWhereTheyCameWhenTheirObjectMoves) {
  Object& canvas = Object::Create("Canvas");
  canvas.SetLocalScale(0.01f);
  Seen& particles = Add(&canvas);
  particles.rateOverDistance = 4;
  particles.staysBehind = true;
  particles.size = 10;
  particles.object.SetActive(true);
  Step();
  particles.object.SetLocalPosition({100, 0});  // a unit of the world
  Step();
  // At scale 0.01 the way of 100 is one unit of the world, so four particles come, at 25, 50, 75
  // and 100. Seen from the object, now at 100, these are -75 to 0; from 300 the first is at -275.
  EXPECT_THAT(particles.Places(), ElementsAre(Vec2{-75, 0}, Vec2{-50, 0}, Vec2{-25, 0}, Vec2{0, 0}));
  particles.object.SetLocalPosition({300, 0});
  EXPECT_NEAR(particles.Places()[0].x, -275, 0.01);
  EXPECT_NEAR(particles.Quads()[0][2].position.y, 5, 0.001) << "as large as in the object's own space";
}

TEST_F(ParticlesTest, AnEffectIsOverWithItsLastParticle) {
  const TemplateFile file("spark.ui", R"(
template Spark 0x0
  + Particles bursts=1 life=0.2 duration=0.1 onStop=hide
  Slow particles bursts=2 life=0.5 duration=0.1
)");
  Object& effect = Instantiate(TemplateNamed("Spark"));
  auto& particles = *effect.Get<Particles>();
  int ends = 0;
  particles.stopped.Add(Unowned{[&] { ++ends; }});
  // After 0.3 seconds the effect's own particle is gone, but the slow ones below it live until
  // 0.5. The nine paused frames don't count, so the end falls in the last two frames, at 0.4 to
  // 0.6.
  Step(0.1, 3);
  particles.Pause();
  Step(0.1, 9);
  EXPECT_TRUE(particles.IsPlaying());
  particles.Play();
  Step();
  EXPECT_TRUE(effect.IsActive());
  Step(0.1, 2);
  EXPECT_FALSE(effect.IsActive());
  EXPECT_EQ(ends, 1);
  effect.SetActive(true);
  EXPECT_TRUE(particles.IsPlaying()) << "plays when it is shown";
  particles.Clear();
  Step();
  // Clear ends the play without raising stopped a second time.
  EXPECT_FALSE(particles.IsPlaying());
  EXPECT_EQ(ends, 1);
}

TEST_F(ParticlesTest, LieBetweenWidgetsByTheirOrder) {
  const auto widget = [&](Colour colour, float width, int order) {
    auto& image = Object::Create("Widget").Add<Image>();
    image.object.SetSize({width, 2});
    image.SetColour(colour);
    image.SetOrder(order);
  };
  constexpr Colour red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};
  Particles& particles = Add();
  particles.bursts = {{0, 1}};
  particles.size = 4;
  particles.SetColour(green);
  particles.SetOrder(5);
  particles.object.SetActive(true);
  widget(red, 8, 4);
  widget(blue, 2, 6);
  Step(0.01);
  const Bitmap picture = Render(world, 100, 100);
  // A unit is 10 pixels here. Pixel 65 is 1.5 units from the middle, past the blue half width of 1
  // but within the green 2; pixel 80 is 3 units out, within the red 4.
  EXPECT_EQ(picture.Get(50, 50), blue);
  EXPECT_EQ(picture.Get(65, 50), green);
  EXPECT_EQ(picture.Get(80, 50), red);
}

TEST_F(ParticlesTest, Looks) {
  const TemplateFile file("looks.ui", R"(
template Looks 720x1280
  + Canvas
  Back  image @fill colour=#f3e6cf
  Dark  image @wb 0x560 colour=#2f3b58
  Shine use:Sparkles 0,330
  Start btn.pink "はじめる" 0,330
  Burst use:GlowBurst 0,-360
  Fall  use:Petals @t 0,40
)");
  Object& looks = Instantiate(TemplateNamed("Looks"));
  looks.SetLocalScale(10.f / 1280);
  Step(1.0 / 60, 400);
  // Played anew and then stepped a little, so that the burst is caught in its course after the
  // long run before it.
  for (Particles* one : looks.Find("Burst")->GetAllInChildren<Particles>()) one->Play();
  Step(1.0 / 60, 16);
  EXPECT_THAT(log, IsEmpty());
  Render(world);
}

}  // namespace
