#include "boot/title_menu_manager.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "engine/widgets/input_field.h"
#include "framework/error_window.h"
#include "tests/boot/boot_test.h"
#include "util/identity.h"
#include "util/settings.h"
#include "util/user_data.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TitleMenuTest : public BootTest {
 protected:
  void Open() {
    StartTask(GameInitializer::Begin("Title"));
    Tap("Services/Menu");
  }
  void HaveAccount() {
    Util::SetUid("u1");
    Util::SetDid("device1");
    Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  }
  void Write(const std::string& field, const std::string& text) { See(field).Get<InputField>()->SetText(text); }
  bool Sees(const std::string& path) {
    try {
      See(path);
      return true;
    } catch (const std::runtime_error&) {
      return false;
    }
  }
};

TEST_F(TitleMenuTest, Looks) {
  HaveAccount();
  Open();
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu");
  Tap("Entries/Transfer");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, transfer");
  Tap("Input/Ok");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, transfer refused");
  Tap("Error/Ok");
  Tap("Input/Cancel");
  Tap("Services/Menu");
  Tap("Entries/Cache");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, cache");
  Tap("Ask/Cancel");
  Tap("Services/Menu");
  Tap("Entries/Delete");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, deletion");
  Write("Phrase", "アカウント削除");
  Tap("Agree/Ok");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, deletion confirmed");
  Tap("Last/Cancel");
  Tap("Services/Menu");
  Tap("Entries/Contact");
  Step(0.1, 5);
  Render(world, 720, 1280, "title menu, contact");
}

}  // namespace
