/*
 * Runs small effects and controls for a set time and checks where things are, what is shown and
 * what has gone. Most tests build their objects from plates or from a template written in the
 * test, step the clock and compare numbers. A few also render a picture. Ref is used where an
 * object should disappear, since it turns false once its object is destroyed.
 */
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/particles/particles.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/choice_mass.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/effects/end_show.h"
#include "framework/effects/particle_fader.h"
#include "framework/effects/particle_seed_setter.h"
#include "framework/effects/z8_tap_effect_controller.h"
#include "framework/windows/error_log.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"

namespace {

class EffectsTest : public TouchTest {};

TEST_F(EffectsTest, ATapBurstsAndATrailFollowsTheFinger) {
  auto& effect = Instantiate<Z8TapEffectController>();
  const auto count = [&] { return effect.object.Children().size(); };
  Pointer::Press({360, 640});
  Step(0.05, 3);
  // A touch adds two children: the trail, which comes first, and the burst. The point {360, 640}
  // is the middle of the screen and so the world's origin.
  EXPECT_EQ(count(), 2);
  Object& trail = *effect.object.Children()[0];
  EXPECT_EQ(trail.WorldPosition(), (Vec3{0, 0, 0}));
  Render(world, 720, 1280, "tap effect");
  for (int i = 0; i < 16; ++i) Drag({12, 8 * std::sin(i / 3.0f)});
  // 16 drags of 12 pixels make 192; at 1280 pixels for 10 units, or 128 for each, that is 1.5.
  EXPECT_NEAR(trail.WorldPosition().x, 1.5, 1e-5);
  Render(world, 720, 1280, "tap effect, trail");
  Release();
  Step(0.1, 8);
  EXPECT_EQ(count(), 1) << "the burst is over";
  Pointer::Press({360, 640});
  Step(0.1, 4);
  // The old trail is still fading when the second touch adds its own trail and burst. It goes
  // between 0.4 and 0.6 s later.
  EXPECT_EQ(count(), 3);
  Step(0.1, 2);
  EXPECT_EQ(count(), 2) << "the trail of the touch before is gone";
}

TEST_F(EffectsTest, AFlipBookShowsItsFirstPictureLonger) {
  const TemplateFile file("book.ui", R"(
template Book
  Page image @c 0,20 200x80 -> ParaParaAnimation.render -> ParaParaAnimation.rect
    + ParaParaAnimation imgs[]=button_blue imgs[]=button_pink imgs[]=button_white y_max=60
)");
  Object& page = *Instantiate(TemplateNamed("Book"), &canvas).Find("Page");
  EXPECT_THAT(log, testing::IsEmpty());
  std::string shown;
  for (int second = 0; second < 6; ++second) {
    shown += page.Get<Image>()->GetSprite()->name + " ";
    Step(0.1, 10);
  }
  // One name for each second: the first picture stays for two, the others for one, so the round of
  // three starts again after four.
  EXPECT_EQ(shown, "button_blue button_blue button_pink button_white button_blue button_blue ");
  const auto highest = [&] {
    float y = 0;
    // Looks at the height after every step, over 1.6 s, long enough to catch the top of the
    // movement.
    for (int i = 0; i < 16; ++i) Step(0.1), y = std::max(y, page.AnchoredPosition().y);
    return y;
  };
  // y_max is a position, not a distance: the page starts at 20 and rises to 60, not to 80.
  EXPECT_EQ(highest(), 60);
  Step(0.1, 5);
  // Switched off in mid-movement, the page must go back to 20. Otherwise the next round would
  // start from wherever it stopped.
  page.SetActive(false);
  EXPECT_EQ(page.AnchoredPosition().y, 20);
  page.SetActive(true);
  EXPECT_EQ(highest(), 60);
}

TEST_F(EffectsTest, APieceIsCopiedIntoTheSlotThatItIsDroppedOn) {
  Object& piece = AddPlate("piece", nullptr, {0, 0}, {100, 100});
  piece.Add<ChoiceMass>();
  Object& slot = AddPlate("slot", nullptr, {0, 400}, {200, 200});
  slot.Add<DropMass>();
  Step();
  const auto copies = [this] {
    std::vector<Object*> found;
    for (Object* child : canvas.Children())
      if (child->Name() == "piece(Clone)") found.push_back(child);
    return found;
  };
  // Drags in two halves and checks before the release that a copy is under way. The piece itself
  // doesn't move, so each drop can start from the same place.
  const auto drop = [&](Vec2 way) {
    Press(piece);
    Drag(way / 2);
    Drag(way / 2);
    EXPECT_FALSE(copies().empty());
    Release();
    Step();
  };
  drop({200, 0});
  EXPECT_TRUE(copies().empty());
  // The slot reaches from -100 to 100 across and from 300 to 500 up, so {30, 370} is inside and
  // {200, 0} was not. The copy then moves to the slot's exact middle.
  drop({30, 370});
  ASSERT_EQ(copies().size(), 1);
  const Ref<Object> first = copies()[0];
  EXPECT_EQ(first->WorldPosition(), slot.WorldPosition());
  EXPECT_EQ(piece.AnchoredPosition(), Vec2());
  // A slot holds one copy: the new one takes the place of the first, which is destroyed.
  drop({-30, 370});
  EXPECT_FALSE(first);
  EXPECT_EQ(copies().size(), 1);
}

TEST_F(EffectsTest, AFaderFeedsTheTimeToItsMaterial) {
  Object& plate = AddPlate("plate", nullptr, {0, 0}, {100, 100});
  plate.Get<Plate>()->SetMaterial(std::make_shared<Material>("magic_circle"));
  Step();
  auto& fader = plate.Add<ParticleFader>();
  const auto age = [&] {
    const Material& material = *plate.Get<Plate>()->GetMaterial();
    // The shader gets two times, and their difference is the age of the effect: 0.5 after five
    // steps of 0.1 s. After Reset and switching the plate off and on it is 0 without another step.
    return material.Get<float>("_GameTime") - material.Get<float>("_StartTime");
  };
  Step(0.1, 5);
  EXPECT_FLOAT_EQ(age(), 0.5f);
  fader.Reset();
  plate.SetActive(false);
  plate.SetActive(true);
  EXPECT_EQ(age(), 0);
}

TEST_F(EffectsTest, TwoEffectsFlyAlike) {
  const TemplateFile file("sparks.ui", R"(
template Sparks
  + Particles loop=1
  + ParticleSeedSetter
  Main group
    + Particles loop=1 -> ParticleSeedSetter.MainPar
)");
  Object& sparks = Instantiate(TemplateNamed("Sparks"), &canvas);
  // With the same seed both systems throw their sparks alike. Setting it must not leave them
  // stopped, so the next line checks that they play.
  EXPECT_EQ(sparks.Get<Particles>()->SeedInUse(), sparks.Find("Main")->Get<Particles>()->SeedInUse());
  EXPECT_TRUE(sparks.Get<Particles>()->IsPlaying());
}

TEST_F(EffectsTest, TabsAndDevelopersLines) {
  const TemplateFile file("tabs.ui", R"(
template Tabs
  Back image @fill colour=#6f8fa8
  Row  group @t 0,-60 640x72
    + HorizontalLayout spacing=8 align=centre
    One   btn.tab "季節"
    Two   btn.tab "道具"
    Three btn.tab "記録"
)");
  auto& data = Object::Create("Data").Add<Manager::DataManager>();
  // Each entry gets a material of its own, so that comparing pointers tells them apart: [1] for
  // the chosen tab, [0] for the rest.
  for (auto& material : data.Tab_materials) material = std::make_shared<Material>();
  Object& tabs = Instantiate(TemplateNamed("Tabs"), &canvas);
  tabs.Fill();
  const auto all = tabs.GetAllInChildren<Z8TabButton>();
  for (Z8TabButton* tab : all) tab->SetTab(tab == all[1]);
  EXPECT_EQ(all[0]->object.GetInChildren<Text>()->GetMaterial(), data.Tab_materials[0]);
  EXPECT_EQ(all[1]->object.GetInChildren<Text>()->GetMaterial(), data.Tab_materials[1]);
  EXPECT_EQ(all[1]->object.Size(), (Vec2{168, 72})) << "a picture that stretches keeps its size";

  const Ref<ErrorLog> line = Instantiate<ErrorLog>(&canvas);
  line->SetWindow("game/home 200 (182 ms)", 1);
  Step(0.1, 5);
  Render(world, 720, 1280, "tabs, developers' line");
  Step(0.1, 20);
  // The line removes itself: still there for the picture after 0.5 s, gone after 2.5 s.
  EXPECT_FALSE(line);
}

TEST_F(EffectsTest, AnEndedShowMovesNothingAnyMore) {
  Object &show = Object::Create("Show"), &part = Object::Create("Part", &show), &other = Object::Create("Other");
  int calls = 0;
  const auto count = [&] { ++calls; };
  MoveTo(part, {10, 0}, 1).OnComplete(count);
  // Belongs to the show, though it moves an object outside it, so it ends with the show and
  // neither moves "other" in x nor calls count. The move of the child ends too. The last move
  // belongs to "other" itself and goes on, which gives one call and the position (0, 10, 0).
  Sequence(show).Append(MoveTo(other, {10, 0}, 0.5)).Call(count);
  MoveYTo(other, 10, 1).OnComplete(count);
  EndShow(show);
  Step(0.1, 20);
  EXPECT_FALSE(show.IsActive());
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(other.LocalPosition(), Vec3(0, 10, 0));
}

}  // namespace
