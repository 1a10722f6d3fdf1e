#include "tools/walk/walk.h"

#include <filesystem>

#include "engine/description.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "tests/engine/picture.h"

using testing::HasSubstr;

namespace Garden {

// A garden gate. Who rings the bell waits, and is then greeted by their name.
struct Gate : Component {
  void Ring() { StartTask(Answer()); }
  void Fail() { Log::Error("the bell fell down"); }
  Task<> Answer() {
    co_await Seconds(5);
    greeting->SetText("ようこそ、" + name->GetText());
    notice->SetActive(true);
  }
  static void Describe(Description& d) {
    using T = Gate;
    d.Members<&T::name, &T::notice, &T::greeting>();
    d.Members<&T::Ring, &T::Fail>();
  }
  Ref<InputField> name;
  Ref<Object> notice;
  Ref<Text> greeting;
};
const KnownComponent<Gate> known;

const TemplateFile file("gate.ui", R"(
template Gate
  + Garden::Gate
  + Canvas
  Lamp      image icon_check     @t 0,-20 80x80
  Name      input ""            @c 0,200 400x60   -> name
  Bell      btn.blue "鳴らす"     @c 0,0            !click=Ring
  Hammer    btn.white "叩く"      @c 0,-100         !click=Fail
  Notice    image.tap window_s  @fill active=0    -> notice
    Greeting  text ""           @c 0,100          -> greeting
    Close     btn.pink "とじる"   @c 0,0
)");

class WalkTest : public WorldTest {
 protected:
  WalkTest() { world.renderer->ShowIn(std::make_shared<RenderTexture>(360, 640)); }
  ~WalkTest() override { std::filesystem::remove_all(folder_); }

  // What went wrong; empty: nothing.
  std::string Play(const std::string& text) {
    Walks::Walk walk(text, folder_ / "gate");
    try {
      walk.Play();
    } catch (const std::exception& problem) {
      return problem.what();
    }
    return "";
  }

  const std::filesystem::path folder_ = testing::TempDir() + "garden" + std::to_string(getpid());
  Object& gate_ = Instantiate(*FindTemplate("Gate"));
};

TEST_F(WalkTest, DoesWhatPlayersDo) {
  EXPECT_EQ(Play(R"(
# Somebody comes by.
type Gate/Name "灯台守"
tap "鳴らす"
see Greeting "ようこそ、灯台守"
picture greeting
)"),
            "");
  EXPECT_GT(std::filesystem::file_size(folder_ / "gate.greeting.png"), 1000);
}

TEST_F(WalkTest, TellsWhatStoppedIt) {
  AllowError("the bell fell down");
  const std::pair<const char*, const char*> cases[] = {
      {"wait 1\nsee Moon", "line 2, see Moon: isn't there"},
      {"see Notice", "can't be seen"},
      {"see Bell \"叩く\"", "says 鳴らす"},
      {"tap Lamp", "takes no taps"},
      {"type Bell x", "takes no text"},
      {"tap Hammer", "the bell fell down"},
      {"allow bell\ntap Hammer\nsee", "line 3, see: something is missing"},
      {"fly Bell", "no command fly"},
      {"tap Bell\nwait 6\ntap Hammer", "is covered by Gate(Clone)/Notice"},
  };
  for (const auto& [text, problem] : cases) EXPECT_THAT(Play(text), HasSubstr(problem));
}

}  // namespace Garden
