// Title::TitleDebugController: the developers' menu on the title, which exists only if Util::IsDebug(). It starts
// folded into one small button.
#pragma once

#include "engine/component.h"

class InputField;
class Text;

namespace Title {

class TimeMachineController;

class TitleDebugController : public Component {
 public:
  void Initialize();
  void SetCheatInfo();   // applies the typed game speed
  void RefreshLabels();  // the server, the user id, and whether anniversary shows are skipped
  static void Describe(Description& d);

 private:
  void UIHideSet(bool isHide);
  void OpenWindow(std::string name);  // opens the child of `windows` with this name
  void PostCheat(std::string name);   // posts the request that title_debug_controller.cpp lists under this name

  void ClickCopyUserIdButton();
  void ClickConnectChangeButton();
  void ClickFPSView();
  void ClickIngameDebugButton();           // shows or hides the log console
  void ClickFileVerReturn();               // forgets the versions of the downloaded data, so that it is checked again
  void ClickAnnivSkipButton();             // switches anniversary shows off or on
  void ClickMahoushaGreeting();            // switches whether a character always greets the player in the magical house
  void ClickBackgroundTimeMachineCheck();  // switches whether Home's background follows the developers' clock
  void OnClick_NewDebugObj();              // creates or removes the overlay Z8::DebugUI
  void OnClickDebugAllHideButton();        // hides all developers' tools until the next start

  void OnClickAnnivDebug(int day);  // plays the seventh anniversary's show; 0: the final day
  void ToStoryRallyScene();
  void ToStoryRallyMiniGameDebugScene();

  Ref<Object> debug_ui_open_button, debug_ui_hide_button, debug_ui_hide_object, windows;
  Ref<InputField> speed_mode;
  Ref<Text> connect_server_text, user_id_text, annivSkipText;
  Ref<TimeMachineController> time_machine_controller;
  Ref<Object> console;
};

}  // namespace Title
