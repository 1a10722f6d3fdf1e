// The background and music tabs of the partner window.
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/owned_ids.h"
#include "data/player/player_main_info.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "home/partner_select/choice_lists.h"
#include "home/partner_select/home_partner_select_win.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using Home::ContentOrderType;
using Home::ContentSortType;

static const KnownComponent<CollectionBar> known;

template <class Id>
static std::vector<Id> As(const std::vector<int>& ids) {
  std::vector<Id> typed;
  for (const int id : ids) typed.push_back(Id(id));
  return typed;
}

// ---- the bar above each list

constexpr std::string_view filterNames[] = {"全て", "獲得済み", "未獲得"};

void CollectionBar::Init(Collection given) {
  collection = std::move(given);
  filter = ContentSortType(std::clamp(Util::LoadInt(collection.filterKey, 0), 0, 2));
  order = ContentOrderType(std::clamp(Util::LoadInt(collection.orderKey, 0), 0, 1));
  UpdateCount();
}

void CollectionBar::OnSortButton() {
  filter = ContentSortType((size_t(filter) + 1) % std::size(filterNames));
  UpdateCount();
}

void CollectionBar::OnOrderTypeButton() {
  order = ContentOrderType(1 - int(order));
  UpdateCount();
}

void CollectionBar::UpdateCount() {
  Util::SaveInt(collection.filterKey, int(filter));
  Util::SaveInt(collection.orderKey, int(order));
  Util::Save();
  const Home::CollectionView view = Home::ViewCollection(collection.source, filter, order);
  filterText->SetText(std::string(filterNames[size_t(filter)]));
  orderIcon->SetSprite(sortOrderTypeSprite[size_t(order)]);
  countText->SetText(fmt::format("{0}/{1}", view.counted, view.total));
  zeroMessage->SetActive(view.counted == 0);
  collection.show(view.listed);
}

void CollectionBar::Describe(Description& d) {
  using T = CollectionBar;
  d.Members<&T::countText, &T::filterText, &T::orderIcon, &T::zeroMessage, &T::sortOrderTypeSprite, &T::OnSortButton,
            &T::OnOrderTypeButton>();
}

// ---- backgrounds

void HomePartnerSelectWin::SetBackgroundData() {
  std::vector<Home::Collectible> source;
  for (const BackgroundId id : Store().background_table->GetList()) {
    const BackgroundTable::Info& row = Store().background_table->GetInfo(id);
    source.push_back({int(id), row.sort_no, Store().background_info->HasBackground(id), row.display_status});
  }
  backgroundList->Init({},
                       {[this](BackgroundId id) { BackgroundClick(id); },
                        [this](BackgroundId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); }});
  backgroundBar->Init(
      {Util::PPKeys::BackgroundSortType, Util::PPKeys::BackgroundSortOrderType, std::move(source),
       [this](const std::vector<int>& ids) { backgroundList->RefreshInfoList(As<BackgroundId>(ids)); }});
  BackgroundClick(Store().main_info->background_id);
}

void HomePartnerSelectWin::BackgroundClick(BackgroundId id) {
  if (id == backgroundList->Selected()) return;
  backgroundList->Select(id);
  Store().main_info->background_id = id;
  background_illust_name->SetText(Store().background_table->GetInfo(id).background_name);
  const std::string picture = Home::BackgroundName(Store(), id);
  unloadFileNameList.insert(picture);
  HomeSceneController::Instance()->SetBackGround(picture);
}

// ---- music

// Everybody owns the usual music once it is released.
static bool IsBgmDataStale() {
  const BgmTable& table = *Store().bgm_table;
  return Store().bgm_info->GetList().empty() && !table.GetIdList_All().empty() &&
         Store().GetAcutalServerTime() >= table.GetInfo(BgmId::defaultHomeBgm, false).start_time;
}

static void PlayHomeBgm() { AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, true); }

void HomePartnerSelectWin::SetBgmData() {
  const BgmTable& table = *Store().bgm_table;
  tabButtons[size_t(TabType::BGM)]->object.SetActive(!IsBgmDataStale() && !table.GetIdList_HomeSetting().empty());
  if (IsBgmDataStale())
    return Dialog::Alert("確認", "データが更新されました\nホームへ戻ります", ToScene("Home")).Show();

  BgmId& current = Store().main_info->bgm_id;
  if (current == BgmId{}) current = BgmId::defaultHomeBgm;
  unloadFileNameList.insert(table.GetInfo(current, false).file_name);
  std::vector<Home::Collectible> source;
  for (const BgmId id : table.GetIdList_HomeSetting())
    source.push_back({int(id), table.GetInfo(id, true).sort_no, Store().bgm_info->HasBgm(id)});
  bgmList->Select(current);
  bgmList->Init({}, {[this](BgmId id) { BgmNameClick(id); },
                     [this](BgmId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); },
                     [this](BgmId id) { BgmPlayClick(id); }});
  bgmBar->Init({Util::PPKeys::BgmSortType, Util::PPKeys::BgmSortOrderType, std::move(source),
                [this](const std::vector<int>& ids) { bgmList->RefreshInfoList(As<BgmId>(ids)); }});
}

void HomePartnerSelectWin::BgmNameClick(BgmId id) {
  if (id == bgmList->Selected()) return;
  bgmList->Select(id);
  unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
  Store().main_info->bgm_id = id;
  IsTrialOn() ? StopDemoPlayHomeBgm() : PlayHomeBgm();
}

void HomePartnerSelectWin::BgmPlayClick(BgmId id) {
  if (id == bgmList->PlayingTrialBgmId()) return StopDemoPlayHomeBgm();
  bgmList->SetPlayBgmId(id);
  unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
  AudioManager& audio = *AudioManager::Instance();
  const auto play = [this, id] {  // the trial may be called off while the last one fades
    if (bgmList->PlayingTrialBgmId() == id) AudioManager::Instance()->PlayBgmDemo(id, 9, 0.5f);
  };
  audio.IsPlayingDemo() ? audio.StopBgmDemo(AudioManager::bgm_fade_time, {*this, play}) : play();
}

bool HomePartnerSelectWin::IsTrialOn() const { return bgmList->PlayingTrialBgmId() != BgmId{}; }

void HomePartnerSelectWin::StopDemoPlayHomeBgm() {
  bgmList->AllPlayOff();
  AudioManager::Instance()->StopBgmDemo(AudioManager::bgm_fade_time, &PlayHomeBgm);
}
