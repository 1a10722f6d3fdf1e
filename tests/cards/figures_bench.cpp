/*
 * Measures frames of 1/60 second with two large models, with the same models faded out, with the
 * background alone and with twenty running minis. A bare textured quad of the full screen size
 * comes first as a baseline. The helpers step the current world, so the bench creates that, its
 * render target and the resource manager before calling them. Each result is for the scene as it
 * stands, so the order of building and destroying decides what is measured.
 */
#include <unistd.h>

#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "tests/bench/bench.h"
#include "tests/framework/network_picture.h"
#include "tests/resources/built_content.h"
#include "tools/walk/bare_quads.h"
#include "util/storage/files.h"

namespace {

using namespace Manager;

void MeasureFrames(std::string_view name, int n) {
  Measure(name, n, [] { World::Current().Step(1.0 / 60); });
}

// Takes away one thing at a time with the background kept throughout, so the differences between
// the results give the cost of visible and of hidden models. Everything is destroyed at the end,
// which leaves the canvas empty for the minis.
void MeasureModels(Object& canvas) {
  auto& background = Object::Create("Background", &canvas).Add<Image>();
  background.SetSprite(NetworkPicture("bg_harbour_1"));
  background.SetNativeSize();
  std::vector<CharaModelControllerZ8*> models;
  for (const auto& [name, x] : {std::pair("miori_main", -150.f), {"teo_main", 150.f}}) {
    BuiltContent::Load(name);
    models.push_back(CharaModelManager::Instance()->GenerateCharaModel(name, canvas, {x, 0}, CharaModelScene::story));
    models.back()->Fade(1, 0);
    models.back()->ReadText(std::string(100, 'a'));
  }
  MeasureFrames("models", 2);
  for (CharaModelControllerZ8* model : models) model->Fade(0, 0);
  MeasureFrames("hidden-models", 2);
  for (CharaModelControllerZ8* model : models) Destroy(model->object);
  MeasureFrames("background", 1);
  Destroy(background.object);
}

void MeasureMinis(Object& canvas) {
  constexpr int count = 20;
  for (int i = 0; i < count; ++i) {
    const std::string name = fmt::format("mission_chara_{}", 10 * i + 4);
    BuiltContent::Load(name);
    // Four columns and five rows around the centre: the first is at -255, -600 and the last at
    // 255, 360.
    const Vec2 place{float(i % 4) * 170 - 255, float(i / 4) * 240 - 600};
    ResourceManager::Instance()
        ->InstantiateMiniKyaraDirect(name, &canvas, {12, 12, 12}, place, false)
        ->PlayAnimation(MiniKyaraAnimation::run);
  }
  MeasureFrames("minis", count);
}

const Bench figures("figures", [] {
  // The process id keeps runs at the same time from sharing, and deleting, one folder.
  const std::string folder = "/tmp/figures-bench-" + std::to_string(getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  Instantiate(TemplateNamed("OverScene"));
  ResourceManager::Instance()->Initialize();

  BareQuads bare(NetworkPicture("bg_harbour_1")->texture);
  Measure("bare-screen", 1, [&] { bare.Draw(1, [](int, Quad& quad) { quad = MakeQuad({-360, -640, 720, 1280}); }); });
  Object& canvas = Object::Create("Canvas").Add<Canvas>().object;
  MeasureModels(canvas);
  MeasureMinis(canvas);
  (void)Files::Delete(folder);
});

}  // namespace
