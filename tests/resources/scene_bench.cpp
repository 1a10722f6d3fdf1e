#include <unistd.h>

#include "core/files.h"
#include "engine/draw/renderer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/bench/bench.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"

namespace {

// A canvas full of lists: 1,000 objects, half of them texts and buttons.
constexpr const char* screen = R"(
scene Bench
  Screen   canvas
    List*10  scroll             @c 0,0 600x600
      Content
        Row*8  image badge      @w 0x120
          Name   rich.m "灯台守の娘と青い汽船"  @l 120,20 300x40
          Price  rich.num "1,200"            @r -200,0 120x40
          Icon   image badge                 @l 10,0 100x100
          Buy    btn.pink "買う"              @r -100,0
          Note   text.s "のこり 3 こ"          @l 120,-24 300x30
          Line   line                        @b 0,0
          Frame  image input_field           @fill
          New    image badge                 @tl 0,0 40x40
          Dim    image badge                 @fill active=0
)";

// Curtain down, the other scene, curtain up: the work alone, without the time that the curtain takes to move. The
// screen is tiny, because filling pixels is the graphics card's affair.
const Bench scene("scene", [] {
  const std::string folder = "/tmp/scene-bench-" + std::to_string(getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(72, 128));
  const TemplateFile file("bench.ui", screen);
  Instantiate(TemplateNamed("OverScene"));
  Manager::ResourceManager::Instance()->Initialize();
  Manager::SceneManager& scenes = *Manager::SceneManager::Instance();
  Measure("scene", 1'000, [&] {
    scenes.LoadScene("Bench");
    while (scenes.State() == Manager::SceneManager::Fasing::Closing) world.Step(0.31);
    bool isSeen = false;
    scenes.FadeCurtainOut(Unowned{[&] { isSeen = true; }});
    while (!isSeen) world.Step(0.31);
  });
  (void)Files::Delete(folder);
});

}  // namespace
