// The built figures of the cast, as the game loads them. Their sheets are kept in build/pictures/cast_*.png.
#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/sorting_group.h"
#include "engine/figures/layered_model.h"
#include "engine/figures/model_parameter.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/canvas.h"
#include "resources/cache/asset_package.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_position.h"
#include "tests/engine/picture.h"
#include "tests/resources/resources_test.h"
#include "tools/content/csv_table.h"

namespace {

// Leads from the built-in folder to its neighbour network. A missing file ends the test here, at
// value().
Bytes Built(const std::string& path) { return Files::Read(Files::BuiltIn("../network/" + path)).value(); }
Bytes BuiltPackage(const std::string& name) { return Lzma::Unpack(Built("Files/Android/" + name)).value(); }

// Puts built figures into an empty world, plays their clips and compares the values that these
// set. The sheets are for the eye; the checks don't depend on them.
class CastTest : public WorldTest {
 protected:
  Object& Make(const std::string& name, Vec2 at) {
    // The entry is empty on the first call, and the package is opened just then. Further figures
    // of the same name are copies from the same package.
    auto& assets = packages[name];
    if (assets.empty()) assets = Manager::OpenAssetPackage(name, BuiltPackage(name), Manager::AssetKinds::All).value();
    Object& figure = Instantiate(*assets.front().As<Object>());
    figure.SetLocalPosition(Vec3(at));
    return figure;
  }

  // Shows so much of the world's height, with 0, 0 at the upper left corner.
  void Show(const std::string& name, float height) {
    Camera& camera = Camera::Main();
    // The picture is 1.6 times as wide as high, so half its width is .8 of the height. With 2.75
    // the camera stands at 2.2, -1.375 and sees 4.4 by 2.75.
    camera.SetHalfHeight(height / 2);
    camera.SetBackground({.8f, .84f, .9f, 1});
    camera.object.SetLocalPosition({height * .8f, -height / 2, camera.object.LocalPosition().z});
    Render(world, 1920, 1200, name);
  }

  // Of a character's model, layer 0 holds the motions and layer 1 the expressions.
  std::vector<std::string> States(Object& figure, size_t layer) {
    std::vector<std::string> names;
    for (const auto& state : figure.Get<Animator>()->Machine()->layers[layer].states) names.push_back(state.name);
    return names;
  }

  // The parameters that the figure's clips have set.
  static std::vector<float> Parameters(Object& figure) {
    std::vector<float> values;
    for (const auto& parameter : figure.Get<LayeredModel>()->Parameters()) values.push_back(parameter->value);
    return values;
  }

  // Keeps the assets loaded for as long as the test's figures are in use.
  std::map<std::string, std::vector<AnyAsset>> packages;
  const Content::CsvTable cast = Content::CsvTable::Read("content/cast/cast.csv");
};

TEST_F(CastTest, EveryCharacterHasAModelAndEachExpressionLooksDifferent) {
  std::vector<Object*> models;
  for (size_t i = 0; i < cast.rows.size(); ++i) {
    Object& model = Make(cast.rows[i][1] + "_main", {});
    // Taking away the figure's own height brings the heads of tall and short characters to the
    // same line. Rows hold seven: index 8 stands at x .95, with its line at -1.01.
    const float head = model.Find("Figure")->LocalPosition().y;
    model.SetLocalPosition({.33f + float(i % 7) * .62f, -.33f - head - float(i / 7) * .68f});
    // Neighbours overlap, so each figure needs an order of its own to be drawn as a whole.
    model.Find("Figure")->Get<SortingGroup>()->SetOrder(int(i));
    models.push_back(&model);
  }
  // An insertion that fails means that an earlier expression gave exactly the same values.
  std::set<std::vector<float>> faces;
  for (const std::string& expression : States(*models[0], 1)) {
    // The idle motion is started again with each expression, so the bodies are at the same moment
    // and a difference can come from the face alone.
    for (Object* model : models)
      model->Get<Animator>()->Play(expression, 1), model->Get<Animator>()->Play("idle_basic");
    Step(0.05);
    EXPECT_TRUE(faces.insert(Parameters(*models[0])).second) << expression;
    if (!std::getenv("TEST_QUICK")) Show("cast_models_" + expression, 2.75f);
  }
}

TEST_F(CastTest, EachMotionOfAModelLooksDifferent) {
  std::set<std::vector<float>> poses;
  int index = 0;
  // This model just supplies the names and stands at x -9, left of the picture.
  for (const std::string& motion : States(Make("miori_main", {-9, 0}), 0)) {
    // Rows hold eight. From the ninth motion on teo_mage shows them, so it must have the same
    // motions: index 8 stands at .4, -3.05.
    Object& model =
        Make(index < 8 ? "miori_main" : "teo_mage", {.4f + float(index % 8) * .72f, -1.15f - float(index / 8) * 1.9f});
    Animator& animator = *model.Get<Animator>();
    // Starts at .4 of the motion and stops there; the step then applies the pose. A motion's
    // beginning could look like another's.
    animator.Play(motion, 0, .4);
    animator.SetSpeed(0);
    Step(0.05);
    EXPECT_TRUE(poses.insert(Parameters(model)).second) << motion;
    ++index;
  }
  Show("cast_motions", 3.7f);
}

TEST_F(CastTest, MiniCharactersHoldThePosesThatCallersFreeze) {
  std::vector<Object*> minis;
  // The ids go 4, 14, 24 and so on up to 204, in three rows of seven.
  for (int i = 0; i < 21; ++i)
    minis.push_back(
        &Make(fmt::format("mission_chara_{}", i * 10 + 4), {8 + float(i % 7) * 15, -20 - float(i / 7) * 22}));
  // The share is the part of the clip that has passed. With speed 0 the step applies that pose
  // without moving on.
  const auto freeze = [&](const std::string& state, double share) {
    for (Object* mini : minis) mini->Get<Animator>()->Play(state, 0, share), mini->Get<Animator>()->SetSpeed(0);
    Step();
  };
  const auto part = [&](const char* path) -> Object& {
    return *minis[0]->Find(std::string("root/CenterBody/") + path);
  };
  // At this moment of idle the eyes are closed, which callers that freeze it rely on.
  freeze("idle", .3);
  EXPECT_TRUE(part("Head/Shut").IsActive());
  // At these three moments of the attack the far arm must be raised beyond 95 degrees and the eyes
  // open.
  for (const double share : {.27, .62, .82}) {
    freeze("attack", share);
    EXPECT_GT(part("FarArm").LocalRotation().z, 95) << share;
    EXPECT_FALSE(part("Head/Shut").IsActive());
  }
  for (const std::string& state : States(*minis[0], 0)) {
    freeze(state, .55);
    if (!std::getenv("TEST_QUICK")) Show("cast_minis_" + state, 68);
  }
}

TEST_F(CastTest, MiniCharactersBlinkOneByOne) {
  // The part Shut is active while the eyes are closed, so it tells a blink.
  std::vector<Object*> eyes;
  for (int i = 0; i < 6; ++i)
    eyes.push_back(Make(fmt::format("mission_chara_{}", i * 10 + 4), {}).Find("root/CenterBody/Head/Shut"));
  int most = 0;
  for (double time = 0; time < 4; time += 0.05) {
    Step(0.05);
    most = std::max(most, int(std::ranges::count_if(eyes, [](Object* one) { return one->IsActive(); })));
  }
  // 0 would mean that nobody blinked in the four seconds, and 2 that some blinked together.
  EXPECT_EQ(most, 1);
}

TEST_F(CastTest, CreaturesPlayEachOfTheirClips) {
  for (int i = 0; i < 8; ++i) {
    // Indices 0 to 4 are beast_1_idle to beast_5_idle, and 5 to 7 are mission_yakusai_1_1 to 3_3.
    const std::string name =
        i < 5 ? fmt::format("beast_{}_idle", i + 1) : fmt::format("mission_yakusai_{0}_{0}", i - 4);
    ClipPlayer& player = *Make(name, {14 + float(i % 4) * 26, -28 - float(i / 4) * 34}).Get<ClipPlayer>();
    // Figure i plays its clip i, so the eighth must have at least eight clips, or at() throws.
    player.Play(player.Clips().at(size_t(i)).clip->name);
  }
  Step(0.1, 3);
  Show("cast_creatures", 70);
}

TEST_F(CastTest, SheetsNameOnlyMotionsAndExpressionsThatModelsHave) {
  Object& model = Make("miori_main", {});
  // Motions and expressions are thrown together, because a cell's name doesn't tell which of the
  // two it means.
  std::vector<std::string> known = States(model, 0);
  std::ranges::move(States(model, 1), std::back_inserter(known));
  std::set<std::string> named;
  for (const auto& file : std::filesystem::directory_iterator("content/sheets"))
    if (file.path().extension() == ".csv")
      for (const Content::Cells& row : Content::CsvTable::Read(file).rows)
        for (const std::string& cell : row)
          for (const std::string_view name : Strings::Split(cell, "#"))
            if (name.starts_with("ac_") || name.starts_with("exp_") || name.starts_with("idle_")) named.emplace(name);
  // An empty set would pass here, hence the next check.
  EXPECT_THAT(named, testing::Each(testing::AnyOfArray(known)));
  EXPECT_FALSE(named.empty());
}

TEST(BuiltContent, TheFirstDownloadIsSmall) {
  const auto files = ReadAssetList(Deflate::Unpack(Built("Tables/Z8FileAssetList.z8dedo")).value()).value();
  float megabytes = 0;
  // Files with another action type add nothing to the sum.
  for (const AssetInfo& file : files) megabytes += file.actionType == ActionType::Normal ? file.size : 0;
  EXPECT_LT(megabytes, 30);
}

class CastAtHomeTest : public ResourcesTest {};

TEST_F(CastAtHomeTest, TheFaceLiesWhereHomeTakesTapsOnTheHead) {
  namespace Place = Layered2dPositionController;
  Object& stage = Object::Create("Stage");
  stage.Add<Canvas>();
  Camera::Main().SetBackground({.8f, .84f, .9f, 1});
  // Each id must belong to the model beside it, as the place and the tap area are looked up by id.
  for (const auto& [id, name] :
       {std::pair(1, "miori_main"), {5, "ketra_main"}, {20, "nadia_gala"}, {21, "ollie_main"}}) {
    // The package must be there before the resources are asked for it; loading then takes some
    // frames, for which Reach waits.
    Keep(name, BuiltPackage(name));
    resources.GetObject(name, {});
    ASSERT_TRUE(Reach([&] { return resources.CheckObjectIsLoad(name); }));
    const Manager::CharaId chara{id};
    auto& model = *Manager::CharaModelManager::Instance()->GenerateCharaModel(
        name, stage, {0, Place::GetKyaraYPos(chara, false, "Home")}, Manager::CharaModelScene::home);
    model.Fade(1, 0);
    // One and a half seconds let the model settle into its idle pose before it is measured.
    Step(0.1, 15);
    const Bitmap picture = Render(world, 720, 1280, fmt::format("cast_home_{}", id));
    const Object& mouth = *model.Model().Find("Figure/Waist/Head/Skull/Features/Mouth");
    // World units are turned back into those of the stage, in which the tap area is given.
    const float y = mouth.WorldPosition().y / Manager::CharaModelManager::Instance()->WorldFactor();
    const Place::TapArea head = Place::GetHeadTapData(chara, false);
    // The mouth may lie at most half the area's height from its middle.
    EXPECT_NEAR(y, head.y, head.height / 2) << name;
    // The picture's middle is 360, 640. The spot lies 40 pixels beside it at the mouth's height,
    // where a misplaced face would let the blue through.
    const Colour cheek = picture.Get(360 + 40, 640 + int(y));
    EXPECT_GT(cheek.r, cheek.b) << "skin, not the blue background: " << name;
    // Otherwise the next model would stand on the same stage together with this one.
    Destroy(model.object);
  }
}

}  // namespace
