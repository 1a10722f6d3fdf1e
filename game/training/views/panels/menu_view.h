// MenuView: the menu of a run, and its windows: settings, party and items. They read the run when they open, and are
// made then. One curtain lies behind them all; a tap on it closes the one on top.
#pragma once

#include "framework/windows/passing_window.h"
#include "training/rules/run_settings.h"
#include "training/views/marks.h"

class Z8Window;

namespace Ikusei {

class IkuseiDataManager;

enum class SettingTab : int32_t { System = 1, Auto, Skip, Disaster };

// Explains automatic play, the first time that it is asked for.
class IkuseiAutoWarningWindow : public PassingWindow {
 public:
  void OnStart() override;
};

class MenuView : public Component {
 public:
  Event<> onAskInterruption, onInterruption, onDiscontinue;
  Event<int> onClickItemUse;  // the item's key
  // The window closes itself after either. Until then it may try out volumes and the transparency.
  Event<SettingInfo, IkuseiSettingInfo> onClickFixedSetting;
  Event<> onClickCloseSetting;
  Event<float> onChangeTransparency;

  void Initialize(IkuseiDataManager& run);
  void OpenMainWindow();
  void CloseAllWindow();

  // Without the main window.
  void OpenSettingWindowDirect(SettingTab tab) { OpenSettingWindow(tab, true); }
  void OfferAllSkips();  // in the settings that are open
  void OpenAutoWarningWindow();
  void ShowPartyWindowDirect() { ShowPartyWindow(true); }
  void OpenItemWindowDirect();

  // The main window has no button for these two; it comes back when they close.
  void OpenCharaInfoWindow();
  void ShowSocreWindow(int score1, int score2);

  Object& GetTransform() { return object; }
  static void Describe(Description& d);

 private:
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

  void Cover(bool direct, Callback<> close);    // another window takes the main one's place
  Callback<> CoverWithSpare(Component& spare);  // returns what the spare window calls when it closes
  void Return();                                // to where that was opened from

  Ref<Z8Window> window;
  Ref<Object> curtain;
  Ref<class SettingWindow> settingWindow;
  Ref<class PartyWindow> partyWindow;
  Ref<class ItemWindow> itemWindow;
  Ref<Component> spareWindow;

  IkuseiDataManager* data = nullptr;
  Callback<> onCurtain;
  bool isDirect = false;
};

}  // namespace Ikusei
