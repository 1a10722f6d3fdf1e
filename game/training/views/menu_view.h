// MenuView: the menu of a run, and its windows: settings, party and items. They read the run when they open.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_settings.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

enum class SettingTab : int32_t { System = 1, Auto, Skip, Disaster };

class MenuView : public Component {
 public:
  Event<> onAskInterruption, onInterruption, onDiscontinue;
  Event<int> onClickItemUse;  // the item's key; the window closes itself
  // The window closes itself after either. Until then it may try out volumes and the transparency.
  Event<SettingInfo, IkuseiSettingInfo> onClickFixedSetting;
  Event<> onClickCloseSetting;
  Event<float> onChangeTransparency;

  void Initialize(IkuseiDataManager&) {}
  void OpenMainWindow() {}
  void CloseAllWindow() {}
  // Without the main window.
  void OpenSettingWindowDirect(SettingTab) {}
  void OpenAutoWarningWindow() {}
  void ShowPartyWindowDirect() {}
  void OpenItemWindowDirect() {}
  Object& GetTransform() { return object; }
};

}  // namespace Ikusei
