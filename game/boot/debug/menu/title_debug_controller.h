// Title::TitleDebugController: the developers' menu on the title, which exists only while Util::IsDebug. Folded, as it
// is at first, it is one small button.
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
  void RefreshLabels();  // the server, the user id and the anniversary switch
  static void Describe(Description& d);

 private:
  void UIHideSet(bool isHide);
  void OpenWindow(std::string name);  // a child of `windows`
  void PostCheat(std::string name);   // one of those that title_debug_controller.cpp lists

  void ClickCopyUserIdButton();
  void ClickConnectChangeButton();
  void ClickFPSView();
  void ClickIngameDebugButton();
  void ClickFileVerReturn();
  void ClickAnnivSkipButton();
  void ClickMahoushaGreeting();
  void ClickBackgroundTimeMachineCheck();
  void OnClick_NewDebugObj();
  void OnClickDebugAllHideButton();  // switches all developers' tools off until the next start

  void OnClickAnnivDebug(int day);
  void ToStoryRallyScene();
  void ToStoryRallyMiniGameDebugScene();

  Ref<Object> debug_ui_open_button, debug_ui_hide_button, debug_ui_hide_object, windows;
  Ref<InputField> speed_mode;
  Ref<Text> connect_server_text, user_id_text, annivSkipText;
  Ref<TimeMachineController> time_machine_controller;
  Ref<Object> console;
};

}  // namespace Title
