// The background and music tabs of the partner window.
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/owned_ids.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "home/partner_select/choice_lists.h"
#include "home/partner_select/collection_bar.h"
#include "home/partner_select/home_partner_select_win.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

// ---- backgrounds

void HomePartnerSelectWin::SetBackgroundData() {
  // The list gets its functions first and no entries, because the bar's Init calls show at once
  // and fills it.
  backgroundList->Init({},
                       {[this](BackgroundId id) { BackgroundClick(id); },
                        [this](BackgroundId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); }});
  backgroundBar->Init(
      {Util::PPKeys::BackgroundSortType, Util::PPKeys::BackgroundSortOrderType, Home::BackgroundCollection(),
       [this](const std::vector<int>& ids) { backgroundList->RefreshInfoList(Home::As<BackgroundId>(ids)); }});
  // Selected() is still BackgroundId{}, so any other stored id passes the check for a repeated tap
  // and sets up the frame, the name and the picture.
  BackgroundClick(Store().main_info->background_id);
}

void HomePartnerSelectWin::BackgroundClick(BackgroundId id) {
  if (id == backgroundList->Selected()) return;
  backgroundList->Select(id);
  // Only the store changes here; SendChoices finds the difference later.
  Store().main_info->background_id = id;
  background_illust_name->SetText(Store().background_table->GetInfo(id).background_name);
  const std::string picture = Home::BackgroundName(Store(), id);
  unloadFileNameList.insert(picture);
  HomeSceneController::Instance()->SetBackGround(picture);
}

// ---- music

// Whether the music list must be requested again: every player owns the default music, so it can't be empty.
static bool IsBgmDataStale() {
  const BgmTable& table = *Store().bgm_table;
  // The table is checked before the default's row is looked up. Until that row's start time, an
  // empty list is not stale.
  return Store().bgm_info->GetList().empty() && !table.GetIdList_All().empty() &&
         ServerNow() >= table.GetInfo(BgmId::defaultHomeBgm, false).start_time;
}

static void PlayHomeBgm() { AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, true); }

void HomePartnerSelectWin::SetBgmData() {
  const BgmTable& table = *Store().bgm_table;
  // Init checks this button afterwards, and opens the first tab instead of a hidden one.
  tabButtons[size_t(TabType::BGM)]->object.SetActive(!IsBgmDataStale() && !table.GetIdList_HomeSetting().empty());
  // Returns before the list has entries or functions; its tab is hidden by now.
  if (IsBgmDataStale())
    return Dialog::Alert("確認", "データが更新されました\nホームへ戻ります", ToScene("Home")).Show();

  // A reference, so the default is written to the store. Init took serverSetting earlier, so the
  // default counts as a change and is sent even without a tap.
  BgmId& current = Store().main_info->bgm_id;
  if (current == BgmId{}) current = BgmId::defaultHomeBgm;
  unloadFileNameList.insert(table.GetInfo(current, false).file_name);
  bgmList->playChosen = &PlayHomeBgm;
  // Selected before the bar fills the list, so that ContentSetInfo turns on the right frame.
  bgmList->Select(current);
  bgmList->Init({}, {[this](BgmId id) { BgmNameClick(id); },
                     [this](BgmId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); },
                     [this](BgmId id) { BgmPlayClick(id); }});
  bgmBar->Init({Util::PPKeys::BgmSortType, Util::PPKeys::BgmSortOrderType, Home::MusicCollection(),
                [this](const std::vector<int>& ids) { bgmList->RefreshInfoList(Home::As<BgmId>(ids)); }});
}

void HomePartnerSelectWin::BgmNameClick(BgmId id) {
  if (id == bgmList->Selected()) return;
  bgmList->Select(id);
  unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
  // Stored before PlayChosen, since PlayHomeBgm is given no id.
  Store().main_info->bgm_id = id;
  bgmList->PlayChosen();
}

void HomePartnerSelectWin::BgmPlayClick(BgmId id) {
  // A sample leaves the selection and the store alone, so UnloadFile drops its file unless that
  // piece is also the chosen one.
  unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
  bgmList->ToggleTrial(id);
}
