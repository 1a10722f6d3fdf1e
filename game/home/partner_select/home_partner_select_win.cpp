/*
 * Runs the partner window from opening to closing. Init records what the server knows, fills the
 * tabs and restores the last one; taps then edit the store directly. SendChoices compares the
 * store with that record and posts only what differs. Close sends the choices and hands EndClose
 * to the opener, so the window stays until the new partner is shown. Names of loaded files gather
 * in unloadFileNameList, and UnloadFile frees those no longer in use.
 */
#include "home/partner_select/home_partner_select_win.h"

#include "cards/training/list/simple_card_list_view.h"
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "home/partner/illustration_view.h"
#include "home/partner_select/choice_lists.h"
#include "home/partner_select/collection_bar.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "net/profile_api.h"
#include "resources/resource_manager.h"
#include "shell/backgrounds/preview_mode.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

void HomePartnerSelectWin::Init(Callback<Callback<>> onClose) {
  closeCallback = std::move(onClose);
  // Taken before the tabs are filled, because SetBgmData and ShowMode may write to the store.
  serverSetting = Home::HomeChoices::Of(Store());
  if (const auto shown = Home::CurrentPartner(Store()).illustration)
    unloadFileNameList.insert({shown->still, shown->effect});
  preview->panel = panel;
  preview->begins.Add(*this, [this](bool isShown) { ShowPreview(isShown); });
  preview->ended.Add(*this, [this] {
    // Stopped first, so that a load still under way can't put a picture back after Clear.
    previewLoad.Stop();
    previewPicture->Clear();
  });

  SetCardData();
  SetSpecialIllustData();
  SetBackgroundData();
  SetBgmData();
  const size_t lastTab = size_t(Util::LoadInt(Util::PPKeys::HomeSettingTab, 0));
  // A negative number becomes huge as size_t and fails the range check. SetBgmData must have run,
  // since it decides whether the music tab is active.
  ClickTab(lastTab < tabButtons.size() && tabButtons[lastTab]->object.IsActiveSelf() ? int(lastTab) : 0);
  ShowMode();
  window->Open();
  Store().user_training_data->is_home_partner_selecting = true;
}

void HomePartnerSelectWin::ClickTab(int tabId) {
  selectTabId = TabType(tabId);
  SelectTab(tabButtons, tabId);
  ShowOnly(tabPanels, tabId);
  // Leaving the music tab ends a sample; selectTabId must already hold the new tab.
  if (selectTabId != TabType::BGM && bgmList->IsTrialOn()) bgmList->PlayChosen();
  Util::SaveInt(Util::PPKeys::HomeSettingTab, tabId);
  Util::Save();
}

// ---- the preview

void HomePartnerSelectWin::OnPreviewButton() { preview->Toggle(); }

void HomePartnerSelectWin::ShowPreview(bool isShown) {
  HomeSceneController::Instance()->FadeMainUi(isShown ? 0 : 1, 0.25f);
  // On the way out only the interface fades back here; the ended handler clears the picture.
  if (!isShown) return;
  Home::Illustration picture;
  if (selectTabId == TabType::Background)
    picture.still = Home::BackgroundName(Store(), Store().main_info->background_id);
  else
    picture = Home::SpecialIllustration(Store(), Home::DisplayedSpecialIllust(Store()));
  unloadFileNameList.insert({picture.still, picture.effect});
  previewLoad = StartTask(previewPicture->Show(picture));
}

// ---- closing

void HomePartnerSelectWin::Close() {
  // The curtain doubles as the flag for a closing under way, so a second call does nothing.
  if (closingCurtain->IsActiveSelf()) return;
  closingCurtain->SetActive(true);
  HomeSceneController::Instance()->FadeMainUi(1, 0.25f);
  SendChoices();
  if (bgmList->IsTrialOn()) bgmList->PlayChosen();
  closeCallback({*this, [this] { EndClose(); }});
}

void HomePartnerSelectWin::SendChoices() {
  // The record is replaced at once, without waiting for a reply, so a repeated call sends nothing
  // new. A background changed from 3 to 5 and back to 3 between two calls isn't sent either.
  const Home::HomeChoices now = Home::HomeChoices::Of(Store()), known = std::exchange(serverSetting, now);
  ApiManager& api = *ApiManager::Instance();
  if (now.ChangesProfile(known)) api.Post(ProfileUpdateApi(*Store().main_info));
  if (now.ChangesPartner(known)) api.Post(TrainingPartyUpdateApi(known.cardRow, known.status));
}

void HomePartnerSelectWin::OnDestroy() {
  // Done here rather than in Close, so that the flag is also cleared when the window is destroyed
  // without closing. The store may be gone by then.
  if (const auto& store = DataManager::Instance()) store->user_training_data->is_home_partner_selecting = false;
}

void HomePartnerSelectWin::EndClose() {
  UnloadFile();
  HomeSceneController::Instance()->SetUpGameScreenReturnFromHomePartnerSelectWin();
  CloseAndDestroy(*window, object);
}

void HomePartnerSelectWin::UnloadFile() {
  const PlayerMainInfo& player = *Store().main_info;
  const Home::Illustration shown = Home::CurrentPartner(Store()).illustration.value_or(Home::Illustration());
  // With backgrounds A, B and C viewed and C chosen, C is erased from the set, and A and B are
  // unloaded.
  for (const std::string& inUse : {shown.still, shown.effect, Home::BackgroundName(Store(), player.background_id),
                                   Store().bgm_table->GetInfo(player.bgm_id, false).file_name})
    unloadFileNameList.erase(inUse);
  for (const std::string& name : unloadFileNameList) ResourceManager::Instance()->UnloadResource(name);
}

void HomePartnerSelectWin::Describe(Description& d) {
  using T = HomePartnerSelectWin;
  d.Members<&T::window, &T::panel, &T::popupParent, &T::closingCurtain, &T::cardPanel, &T::specialPanel,
            &T::specialShadow, &T::tabButtons, &T::modeButtons, &T::tabPanels, &T::cardList, &T::specialList,
            &T::backgroundList, &T::bgmList, &T::backgroundBar, &T::bgmBar, &T::special_illust_name,
            &T::background_illust_name, &T::preview, &T::previewPicture>();
  d.Members<&T::ClickTab, &T::ClickCharacterRadiobutton, &T::OnPreviewButton, &T::Close>();
}
