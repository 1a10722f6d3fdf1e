// MenuView: the menu of a run, and its windows: settings, party and items. They are created when they open, and show
// the run's state at that time. They share one curtain; a tap on it closes the top window.
#pragma once

#include "framework/windows/passing_window.h"
#include "training/rules/run_settings.h"
#include "training/views/marks.h"

class Z8Window;

namespace Ikusei {

class IkuseiDataManager;

enum class SettingTab : int32_t { System = 1, Auto, Skip, Disaster };

// Explains automatic play when the player first turns it on.
class IkuseiAutoWarningWindow : public PassingWindow {
 public:
  void OnStart() override;
};

class MenuView : public Component {
 public:
  Event<> onAskInterruption, onInterruption, onDiscontinue;
  Event<int> onClickItemUse;  // the item's key
  // The settings window: the player has confirmed or cancelled the changes, and the window closes itself. While it is
  // open, it may try out volumes and the transparency.
  Event<SettingInfo, IkuseiSettingInfo> onClickFixedSetting;
  Event<> onClickCloseSetting;
  Event<float> onChangeTransparency;

  void Initialize(IkuseiDataManager& run);
  void OpenMainWindow();
  void CloseAllWindow();

  // These open a window without the main one.
  void OpenSettingWindowDirect(SettingTab tab) { OpenSettingWindow(tab, true); }
  void OfferAllSkips();  // in the settings, which must be open
  void OpenAutoWarningWindow();
  void ShowPartyWindowDirect() { ShowPartyWindow(true); }
  void OpenItemWindowDirect();

  Object& GetTransform() { return object; }
  static void Describe(Description& d);

 private:
  // direct: the main window isn't open, so closing this one leads back to the run.
  void OpenSettingWindow(SettingTab tab, bool direct);
  void ShowPartyWindow(bool direct);
  void OnClickSetting() { OpenSettingWindow(SettingTab::System, false); }
  void OnClickParty() { ShowPartyWindow(false); }
  void OnClickInterruption();
  void OnClickDiscontinue();
  void OnClickCurtain() {
    const Callback<> close = onCurtain;  // closing may replace it
    close();
  }

  void Cover(bool direct, Callback<> close);  // another window replaces the main one; `close` closes it
  void Return();                              // returns to where the window was opened from

  Ref<Z8Window> window;
  Ref<Object> curtain;
  Ref<class SettingWindow> settingWindow;
  Ref<class PartyWindow> partyWindow;
  Ref<class ItemWindow> itemWindow;

  IkuseiDataManager* data = nullptr;
  Callback<> onCurtain;
  bool isDirect = false;
};

}  // namespace Ikusei
