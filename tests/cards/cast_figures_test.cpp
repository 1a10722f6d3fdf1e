// The figures of the sample content, driven as the game drives them. Each test leaves a sheet of pictures.
#include "data/mission/mission_character_table.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/figures/layered_model.h"
#include "engine/figures/model_parameter.h"
#include "engine/motion/animator.h"
#include "engine/particles/particles.h"
#include "engine/sound/audio_source.h"
#include "engine/widgets/canvas.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/raw_image_viewer.h"
#include "figures/mini/skill_cut_in_renderer.h"
#include "figures/mini/stage_transition.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_position.h"
#include "tests/engine/picture.h"
#include "tests/framework/network_picture.h"
#include "tests/resources/built_content.h"
#include "tests/resources/game_test.h"
#include "tools/content/sounds/recipe.h"

namespace {

using namespace Manager;
using MiniCharaUtil::ParticleResourceType;

// Pictures side by side, row by row from the top.
class PictureSheet {
 public:
  // The number of columns divides in the destructor, so it must be above zero.
  PictureSheet(std::string name, int columns) : name_(std::move(name)), columns_(columns) {}
  // Writes the sheet when the test's scope ends, also after a failed assertion. Without cells
  // there is no size to go by and no picture is kept.
  ~PictureSheet() {
    if (cells_.empty()) return;
    const int width = cells_[0].Width(), height = cells_[0].Height(), count = int(cells_.size());
    // The first cell sets the size for all, so each must have the same one. Rounding up gives the
    // rows: 21 cells in 7 columns make (21 - 1) / 7 + 1 = 3.
    Bitmap sheet(width * columns_, height * ((count - 1) / columns_ + 1), {0.9f, 0.88f, 0.82f});
    // Pixel rows count from the bottom while cells fill the sheet from the top. With 21 cells of
    // 160 by 180 in 7 columns, cell 8 is in the second row and column, so it starts at x 160 and y
    // 540 - 2 * 180 = 180.
    for (int i = 0; i < count; ++i)
      for (int y = 0; y < height; ++y)
        std::copy_n(
            cells_[i].Pixels() + y * width, width,
            sheet.Pixels() + (sheet.Height() - (i / columns_ + 1) * height + y) * sheet.Width() + i % columns_ * width);
    KeepPicture(sheet, name_);
  }

  // False if it looks like the one before.
  bool Add(Bitmap cell) {
    // Compared before the move below empties the cell. The first cell has nothing before it and
    // counts as different.
    const bool isAlike = !cells_.empty() && std::equal(cell.Pixels(), cell.Pixels() + cell.Width() * cell.Height(),
                                                       cells_.back().Pixels());
    // A cell that looks like the last one is kept too, so that a failure can be seen on the sheet.
    cells_.push_back(std::move(cell));
    return !isAlike;
  }

 private:
  std::string name_;
  int columns_;
  std::vector<Bitmap> cells_;
};

class CastFiguresTest : public GameTest {
 protected:
  // The canvas member already exists here, since members are initialised before the constructor's
  // body runs.
  CastFiguresTest() {
    BuiltContent::LoadTables();
    canvas.Add<Canvas>();
  }

  // What a camera sees about a point of the world.
  Bitmap Film(Vec2 centre, float halfHeight, int width, int height, Colour background = {0.85f, 0.87f, 0.93f}) {
    auto& camera = Object::Create("Camera").Add<Camera>();
    camera.object.SetLocalPosition(centre);
    // The picture's full height shows twice this many units; its width follows from the
    // proportions of the target.
    camera.SetHalfHeight(halfHeight);
    camera.SetBackground(background);
    camera.SetTarget(BorrowRenderTexture(width, height));
    camera.DrawNow();
    Destroy(camera.object);
    return camera.Target()->Read();
  }

  // Loads the content before the manager generates a model from it. The fade takes no time, so the
  // model is at full opacity from the start.
  CharaModelControllerZ8& Model(const std::string& name, Vec2 position, CharaModelScene scene) {
    BuiltContent::Load(name);
    auto& model = *CharaModelManager::Instance()->GenerateCharaModel(name, canvas, position, scene);
    model.Fade(1, 0);
    return model;
  }

  // The figure stands in the scene itself, not on the canvas, at y -100. Tests that film it aim
  // their camera near there.
  Z8MiniKyara& Mini(int id) {
    BuiltContent::Load(fmt::format("mission_chara_{}", id));
    return *resources.InstantiateMiniKyaraDirect(MissionCharaId(id), &world.Scene(), {1, 1, 1}, {0, -100}, false);
  }

  Object& canvas = Object::Create("Canvas");
};

TEST_F(CastFiguresTest, EveryHeadLiesInItsTapArea) {
  using namespace Layered2dPositionController;
  PictureSheet sheet("cast_tap_areas", 7);
  for (int chara = 1; chara <= 21; ++chara) {
    const CharaId id{chara};
    auto& model = Model(MiniCharaUtil::GetCharaPrefixName(id) + "_main",
                        {GetKyaraXPos(id, false, "Home"), GetKyaraYPos(id, false, "Home")}, CharaModelScene::home);
    Step(0.1, 2);
    // The tap area is in the model's units, relative to the model's parent; the world factor turns
    // both its centre and its height into world units.
    const TapArea head = GetHeadTapData(id, false);
    const Vec2 camera = model.Model().Parent()->WorldPosition().Flat();
    const float unit = CharaModelManager::Instance()->WorldFactor();
    // Half the area's height as the camera's half height makes the 180 pixel rows span the tap
    // area exactly. The clear background leaves alpha at 0 wherever the figure doesn't cover it.
    const Bitmap picture = Film(camera + Vec2{head.x, head.y} * unit, head.height / 2 * unit, 160, 180, {0, 0, 0, 0});
    // With y counting from the bottom, the first point is near the top edge of the area and the
    // second just above its lower edge. Both must be covered, and more red than blue tells skin
    // from a cool colour.
    const Colour hair = picture.Get(80, 165), cheek = picture.Get(95, 12);
    EXPECT_TRUE(hair.a == 1 && cheek.a == 1 && cheek.r > cheek.b) << chara;
    sheet.Add(picture);
    Destroy(model.object);
  }
}

TEST_F(CastFiguresTest, AtFullZoomTheFaceIsInThePictureOnBothScreens) {
  using namespace Layered2dPositionController;
  for (const int height : {1280, 1559}) {
    // The picture is dropped: rendering is done for its effect on the world's screen size, which
    // has to be in place before the manager initialises itself again.
    Render(world, 720, height);
    CharaModelManager::Instance()->Initialize();
    PictureSheet sheet(fmt::format("cast_zoomed_{}", height), 4);
    for (const int chara : {1, 5, 8, 21}) {
      const CharaId id{chara};
      auto& model = Model(MiniCharaUtil::GetCharaPrefixName(id) + "_main",
                          {GetKyaraXPos_Resize(id, false), GetKyaraYPos_Resize(id, false)}, CharaModelScene::home);
      model.SetScale(2.2f, 0);
      Step(0.1, 2);
      const Camera& camera = *model.Model().GetInParents<Camera>();
      // The ratio has to be the same for both heights, so a taller picture shows more instead of
      // enlarging the model: 1280 pixels go with a half height of 0.84, 1559 with about 1.02.
      EXPECT_NEAR(camera.PixelSize().y / camera.HalfHeight(), 1280 / 0.84, 3) << "a model is as large on both";
      const Vec2 eyes =
          camera.WorldToScreen(model.Model().Find("Figure/Waist/Head/Skull/Features/Irises")->WorldPosition());
      // The allowed region runs from x 200 to 520 and from y 400 to 200 below the top, which is
      // 1080 on the shorter screen and 1359 on the taller.
      EXPECT_TRUE((Rect{200, 400, 320, float(height) - 600}).Contains(eyes))
          << chara << ": " << eyes.x << " " << eyes.y;
      sheet.Add(Render(world, 720, height));
      Destroy(model.object);
    }
  }
}

TEST_F(CastFiguresTest, TenFiguresRunInAndEachKeepsToItsBandOfOrders) {
  std::vector<Ref<Z8MiniKyara>> team;
  for (int i = 0; i < 10; ++i) {
    Z8MiniKyara& mini = *team.emplace_back(Mini(10 * i + 4));
    // Two rows of five, the second shifted by 4 to the right and 6 down. Figure 7 gets x 2 * 9 -
    // 20 + 4 = 2 and y -106.
    const Vec3 place{float(i % 5 * 9 - 20 + i / 5 * 4), -100 - float(i / 5 * 6)};
    mini.object.SetLocalPosition(place - Vec3{60, 0});
    // Each figure gets a hundred orders to itself, so its parts can be layered without mixing with
    // those of its neighbours.
    mini.SetOrderInLayer(100 * i, "Default");
    mini.PlayAnimation(MiniKyaraAnimation::run);
    MoveTo(mini.object, place, 1).OnComplete([&mini] { mini.StopAnimation(MiniKyaraAnimation::run); });
  }
  // Half a second into a run of one second, so the last figure must still be running. The next 15
  // steps take the time to two seconds, when each has arrived and stopped.
  Step(0.1, 5);
  EXPECT_EQ(team[9]->AfAnimator()->Current().name, Z8MiniKyara::anim_run);
  Step(0.1, 15);
  KeepPicture(Film({0, -95}, 15, 720, 380), "cast_team");
  for (const auto& [key, visual, clip, isShown] : world.renderer->list.Order().Found())
    if (const auto* mini = visual->object.GetInParents<Z8MiniKyara>()) {
      // Rounding down to a hundred gives the band: a part drawn at 342 belongs to the figure at
      // 300. A part that left its band would match another figure's order.
      EXPECT_EQ(key.order / 100 * 100, mini->ActualSortOrder());
      EXPECT_EQ(mini->AfAnimator()->Current().name, Z8MiniKyara::anim_idle);
    }
}

TEST_F(CastFiguresTest, TwoModelsOverlapAndFadeAsWholes) {
  auto& back = Object::Create("Background", &canvas).Add<Image>();
  back.SetSprite(NetworkPicture("bg_harbour_1"));
  back.SetNativeSize();
  auto& behind = Model("teo_main", {110, 0}, CharaModelScene::story);
  auto& front = Model("miori_main", {-110, 0}, CharaModelScene::story);
  behind.PlayExpression("exp_surprise01", 0);
  front.ReadText("おはようございます");
  front.PlayTere("tere_on");
  // No step follows in this test, so the models hold their pose and the pictures differ just by
  // the material or alpha set between them.
  Step(0.17, 3);
  const Bitmap both = Render(world);
  behind.SetMaterial(std::make_shared<Material>());  // with which all of its texture is painted
  const Bitmap whole = Render(world, 720, 1280, "cast_two_models");
  // Each seventh pixel is enough. As 720 isn't a multiple of 7, the columns looked at shift from
  // row to row.
  for (int i = 0; i < 720 * 1280; i += 7)
    ASSERT_NEAR(whole.Get(i % 720, i / 720).g, both.Get(i % 720, i / 720).g, 0.02) << i;
  front.Picture().SetAlpha(0);
  const Bitmap without = Render(world, 720, 1280, "cast_one_model");
  // Proves that the front model covers this point; otherwise the halfway check along x 250 could
  // pass on background alone.
  EXPECT_NE(both.Get(250, 700), without.Get(250, 700));
  EXPECT_EQ(front.object.Size(), canvas.Size());
  front.Picture().SetAlpha(0.5f);
  const Bitmap half = Render(world, 720, 1280, "cast_fading_model");
  // A model faded as one picture gives the mean of the pictures with and without it. If its layers
  // faded one by one, those underneath would show through and the mean would be off.
  for (int y = 300; y < 900; y += 20)
    EXPECT_NEAR(half.Get(250, y).g, (both.Get(250, y).g + without.Get(250, y).g) / 2, 0.02);
}

TEST_F(CastFiguresTest, AMouthFollowsItsVoiceAndClosesWhenThatIsCutOff) {
  auto& model = Model("miori_main", {}, CharaModelScene::home);
  const std::string voice = "test_voice";
  const std::string syllables = "voice\nrecorder 0 0.055 0.4 A4 . C5 . D5 . A4 . G4 . C5 . D5 . A4 . G4 . C5 .";
  const Bytes sound = Content::PlayRecipe(syllables, Content::SoundRole::Voice).value();
  // The voice is stored in the cache under the name that PlayVoice is given below, so it must be
  // written first.
  ASSERT_TRUE(Files::Write(Util::CACHE_PATH() + voice, WritePackage({{"sound", voice, {sound}}})));
  const ModelParameter& mouth = *model.Model().Get<LayeredModel>()->Find("ParamMouthOpenY");
  // Filled by the callback once the voice plays; the end of the test needs it to cut the sound
  // off.
  Ref<AudioSource> source;
  model.PlayVoice(voice, {model, [&](AudioSource& playing) { source = playing; }});
  int opened = 0;
  bool isOpen = false;
  for (int frame = 0; frame < 60; ++frame) {
    Step(1.0 / 60);
    // Counts openings, not open frames: exchange returns the state of the frame before and stores
    // the new one. Values of 0.2, 0.6, 0.8, 0.3, 0.7 count as two.
    opened += !std::exchange(isOpen, mouth.shown > 0.5f) && mouth.shown > 0.5f;
  }
  // The recipe has ten notes, so up to three may run into their neighbours or fall outside this
  // one second.
  EXPECT_GE(opened, 7);

  while (mouth.shown < 0.3f && source->IsPlaying()) Step(1.0 / 60);
  // The loop above tries to stop at a moment when the mouth is open, so that closing it is the
  // work of the cut and not of a pause in the voice.
  Destroy(*source);
  Step(0.01, 2);
  EXPECT_EQ(mouth.shown, 0);
}

TEST_F(CastFiguresTest, EveryEffectThatCodeNamesExistsAndShows) {
  // Relies on the kinds counting up from 0 without gaps and on BattleCharge being the last of
  // them.
  constexpr int kinds = int(ParticleResourceType::BattleCharge) + 1;
  for (const auto& [id, row] : store.mission_character_table->AllRows()) {
    // The id is padded to two digits, so character 9 of miori gives miori_teamskill_09.
    const std::string skill =
        fmt::format("{}_teamskill_{:02}", MiniCharaUtil::GetCharaPrefixName(row.chara_id), int(id));
    EXPECT_TRUE(BuiltContent::Has(skill)) << skill;
    for (int kind = 0; kind < kinds; ++kind) {
      const std::string name = GetParticleResourceName(row.chara_id, ParticleResourceType(kind), id);
      EXPECT_TRUE(!name.empty() && BuiltContent::Has(name)) << int(id) << " " << name;
    }
  }

  PictureSheet sheet("cast_effects", 8);
  Z8MiniKyara& mini = Mini(14);
  mini.SetOrderInLayer(9, "Default");
  // Freezes the figure, so that a change between two pictures comes from the effect.
  mini.SetAnimatorSpeed(0);
  // One round more than there are kinds: the last is for the team skill, which has a name of its
  // own outside the enumeration.
  for (int kind = 0; kind <= kinds; ++kind) {
    const std::string name = kind == kinds
                                 ? "nenne_teamskill_14"
                                 : GetParticleResourceName(CharaId(2), ParticleResourceType(kind), MissionCharaId(14));
    const Asset<Object> source = BuiltContent::Load(name);
    const Ref effect = *MiniCharaUtil::InstantiateParticle(source->Get<Particles>(), mini.object, 0);
    MiniCharaUtil::PlayParticle(effect);
    // Pictures after 0.3 and 1 second. Each must differ from the one before, which for the first
    // of a pair is the last picture of the previous effect.
    for (const int frames : {6, 14}) {
      Step(0.05, frames);
      EXPECT_TRUE(sheet.Add(Film({4, -92}, 17, 240, 240, {0.2f, 0.22f, 0.33f}))) << name;
    }
    Destroy(effect->object);
  }
}

TEST_F(CastFiguresTest, ACutInSweepsFlashesAndStartsAfreshEachTime) {
  for (const char* name : {"miori_teamskill_bg", "miori_battle_magiccircle", "miori_teamskill_09", "mission_chara_9"})
    BuiltContent::Load(name);
  BuiltContent::Download("mission_skillcutin2_se");
  auto& cutIn = Instantiate<MiniCharaSkillCutInRenderer>(&canvas);
  Asset<RenderTexture> film;
  // The coroutine takes its references as parameters, not captures: the lambda is a temporary that
  // dies with this statement, while the parameters live on in the coroutine's frame. Both objects
  // outlive the task.
  StartGlobalTask(
      [](auto& cutIn, auto& film) -> Task<> { film = co_await cutIn.Initialize(MissionCharaId(9)); }(cutIn, film));
  Step(0.1, 3);
  // Stops the test here if the task hasn't finished, since the film is read further down.
  ASSERT_TRUE(film);
  Camera& camera = *cutIn.object.Find("Camera")->Get<Camera>();
  const auto material = [&](std::string_view path) { return cutIn.object.Find(path)->Get<RawImage>()->GetMaterial(); };

  cutIn.PlayAnimation(true);
  Step(1.0 / 30, 28);
  // The length in seconds is 88 / 30, which is why the loop below runs for 88 frames.
  EXPECT_FLOAT_EQ(cutIn.PlayAnimation(true), 2.9333334f) << "the first one is cut short";
  PictureSheet sheet("cast_cut_in", 3);
  for (int frame = 1; frame <= 88; ++frame) {
    Step(1.0 / 30);
    if (frame == 20) EXPECT_NEAR(camera.object.LocalPosition().x, 8.7 - 20, 0.01);
    if (frame == 36) EXPECT_EQ(material("Film/Picture")->Get<float>("_White"), 1);
    // Nine pictures, at frames 9 to 81. The checks stand above this line because frame 20 isn't a
    // multiple of 9 and would be skipped.
    if (frame % 9 != 0) continue;
    camera.DrawNow();
    sheet.Add(film->Read());
  }
  EXPECT_NEAR(camera.object.LocalPosition().x, 0.5, 0.001) << "where the master data leads it, shaken or not";
  EXPECT_EQ(material("Film/Picture/Aura")->Get<float>("_MultiplyAuraAlpha"), 1);

  EXPECT_FLOAT_EQ(cutIn.PlayAnimation(false), 32 / 30.f);
  // Far more than the 32 frames of the short form, so the camera is looked at after its end.
  Step(1.0 / 30, 88);
  EXPECT_EQ(camera.HalfHeight(), 3);
}

TEST_F(CastFiguresTest, ViewersFilmOnlyTheirOwnFigureAndACurtainCoversThem) {
  Object& window = Object::Create("Window", &world.Overlay()).Add<Canvas>().object;
  Object::Create("Paper", &window).Add<Image>().object.Fill();
  std::vector<Ref<MiniCharaRawImageViewer>> viewers;
  for (const int id : {4, 14, 24}) {
    BuiltContent::Download(fmt::format("mission_chara_{}", id));
    viewers.emplace_back(Instantiate<MiniCharaRawImageViewer>(&window))
        ->InstantiateMiniChara(MissionCharaId(id), window, 512);
    // Places the three at x -220, 0 and 220. On a screen 720 wide these are pixels 140, 360 and
    // 580, the points looked at below.
    viewers.back()->RowImageTransform()->SetLocalPosition({float(id - 14) * 22, 0});
  }
  Step(0.1, 3);
  // Greying twice has to be harmless, so the picture is checked after the second call.
  for (int i = 0; i < 2; ++i) viewers[1]->Grayout_On();
  // After this the third place must show bare paper, with no trace of the figure left in its
  // picture.
  viewers[2]->DestoryMiniChara();
  const Bitmap open = Render(world);
  EXPECT_NE(open.Get(140, 670), Colour());
  EXPECT_LT(open.Get(360, 670).r, 0.45f);
  EXPECT_EQ(open.Get(580, 670), Colour());

  auto& transition = Instantiate<MiniCharaStageTransition>(&window);
  transition.object.SetSize({720, 460});
  transition.object.Add<Canvas>().SetOrder(600);
  // A second start while the first is under way must not add a second curtain, hence the single
  // child below.
  for (int i = 0; i < 2; ++i) transition.StartTask(transition.StageTransitionIn());
  Step();
  EXPECT_EQ(transition.object.Children().size(), 1u);
  transition.CompleteTransitionIn();
  Step(0.1, 6);
  EXPECT_LT(Render(world, 720, 1280, "cast_stage_curtain").Get(5, 420).r, 0.3f);
  transition.StartTask(transition.StageTransitionOut());
  // The curtain has to remove its own parts when it has gone, not just hide them.
  Step(0.1, 16);
  EXPECT_THAT(transition.object.Children(), testing::IsEmpty());
}

}  // namespace
