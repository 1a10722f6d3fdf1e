/*
 * Switches between the main menu window and the windows opened from it, all over one curtain. A
 * window is created at its first opening and then kept; Cover closes the main window and notes in
 * onCurtain what a tap on the curtain does, and in isDirect whether Return leads to the run or
 * back to the menu. Initialize has to come first, because the windows read the run through `data`.
 */
#include "training/views/panels/menu_view.h"

#include "framework/windows/z8_window.h"
#include "training/debug/ikusei_debug_window.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/windows/item_window.h"
#include "training/views/windows/party_window.h"
#include "training/views/windows/run_dialogs.h"
#include "training/views/windows/setting_window.h"
#include "util/servers/environment.h"

namespace Ikusei {

void IkuseiAutoWarningWindow::OnStart() { window->Open(); }

void MenuView::Initialize(IkuseiDataManager& run) {
  data = &run;
  if (Util::IsDebug()) Instantiate<IkuseiDebugWindow>(&window->object);
}

void MenuView::OpenMainWindow() {
  curtain->SetActive(true);
  onCurtain = {*this, [this] { CloseAllWindow(); }};
  window->Open();
}

// The other windows are null until they are first opened, hence the checks. isDirect is left as it
// is, because Return reads it after this call.
void MenuView::CloseAllWindow() {
  curtain->SetActive(false);
  onCurtain = {};
  window->Close();
  if (settingWindow) settingWindow->Close();
  if (partyWindow) partyWindow->Close();
  if (itemWindow) itemWindow->Close();
}

void MenuView::Cover(bool direct, Callback<> close) {
  isDirect = direct;
  window->Close();
  curtain->SetActive(true);
  onCurtain = std::move(close);
}

void MenuView::Return() {
  CloseAllWindow();
  if (!isDirect) OpenMainWindow();
}

// ---- leaving the run

void MenuView::OnClickInterruption() {
  // An empty callback goes to Cover below, so a tap on the curtain does nothing here and the
  // player has to answer the question.
  onAskInterruption.Raise();
  AskInterruption({*this, [this] { OpenMainWindow(); }}, {*this, [this] { onInterruption.Raise(); }});
  Cover(false, {});
}

void MenuView::OnClickDiscontinue() {
  AskDiscontinue({*this, [this] { OpenMainWindow(); }}, {*this, [this] { onDiscontinue.Raise(); }});
  Cover(false, {*this, [this] { Return(); }});  // the request may fail, and the player then stays here
}

// ---- the windows

void MenuView::OpenSettingWindow(SettingTab tab, bool direct) {
  // The callbacks are set once, for all later openings. They therefore can't capture `direct`;
  // Return reads isDirect, which Cover renews each time.
  if (!settingWindow) {
    settingWindow = &Instantiate<SettingWindow>(&object);
    settingWindow->Initialize({*this,
                               [this](const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo) {
                                 onClickFixedSetting.Raise(info, ikuseiInfo);
                                 Return();
                               }},
                              {*this,
                               [this] {
                                 onClickCloseSetting.Raise();
                                 Return();
                               }},
                              [this] { return data->GetLowestParamType(); },
                              {*this, [this](float value) { onChangeTransparency.Raise(value); }});
  }
  Cover(direct, {*this, [this] { Return(); }});
  settingWindow->Open(RunSettings::Setting(), data->settings.IkuseiSetting(), tab);
}

void MenuView::OfferAllSkips() { settingWindow->OfferAllSkips(); }

void MenuView::OpenAutoWarningWindow() {
  OpenSettingWindow(SettingTab::Auto, true);
  Instantiate<IkuseiAutoWarningWindow>(&object);
}

void MenuView::ShowPartyWindow(bool direct) {
  if (!partyWindow) {
    partyWindow = &Instantiate<PartyWindow>(&object);
    // Added only on creation: with another listener at each opening, one close would call Return
    // several times.
    partyWindow->onClose.Add(*this, [this] { Return(); });
  }
  Cover(direct, {*this, [this] { Return(); }});
  partyWindow->Open(*data);
}

void MenuView::OpenItemWindowDirect() {
  if (!itemWindow) {
    itemWindow = &Instantiate<ItemWindow>(&object);
    itemWindow->onClose.Add(*this, [this] { Return(); });
    itemWindow->onUse.Add(*this, [this](int slot) {
      // Doesn't go through Return, so the main window stays closed and the run can go on with the
      // item.
      CloseAllWindow();
      onClickItemUse.Raise(slot);
    });
  }
  // The curtain passes the tap to the window's own Back instead of closing it from here; Return
  // follows when the window raises onClose.
  Cover(true, {*this, [this] { itemWindow->Back(); }});
  itemWindow->Open(*data);
}

void MenuView::Describe(Description& d) {
  using T = MenuView;
  d.Members<&T::window, &T::curtain, &T::OnClickSetting, &T::OnClickParty, &T::OnClickInterruption,
            &T::OnClickDiscontinue, &T::OnClickCurtain, &T::CloseAllWindow>();
}
static const KnownComponent<MenuView> knownMenuView;

}  // namespace Ikusei
