/*
 * Works out the state of the April game from the title reply's af_params, asked anew at each call,
 * and from the data records of 2024 to 2026. The year picks a row with that game's texts, sound
 * and storage key. A visit of the title calls RenewSeasonData, which creates or drops the records;
 * LoadSeasonTables then fills their tables if they are still empty. The master data's load finds
 * those tables through functions registered during static initialization.
 */
#include "data/april/af_util.h"

#include "data/account/title_info.h"
#include "data/april/af2024_data.h"
#include "data/april/af2025_data.h"
#include "data/april/af2025_tables.h"
#include "data/april/af2026_data.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/catalogue.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "framework/windows/dialog.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "util/storage/settings.h"

using Manager::ServerNow, Manager::Store;
using Manager::GameData::AF2026Data;

namespace AfUtil {

// ---- which game

namespace {

struct Year {
  std::string_view playedKey;
  std::string_view endText;
  Manager::CommonSE endSound;
};

constexpr std::string_view withCoins =
    "ミニゲームの配信は終了しました\n\n※プレイ中のデータがある場合、\n"
    "対戦データおよび賭けていたコインは\n削除されます";
using enum Manager::CommonSE;
using namespace Util::PPKeys;
// GetAfYear is the index here, so the rows run by year without a gap. The keys name what devices
// have already stored: a changed key would forget that the game was played.
constexpr Year years[] = {
    {AF2020_PLAYED, withCoins, af2022_cancel_se},
    {AF2021_PLAYED, withCoins, af2022_cancel_se},
    {AF2022_PLAYED, withCoins, af2022_cancel_se},
    {AF2023_PLAYED, withCoins, af2023_cancel_se},
    {AF2024_PLAYED, withCoins, af2024_cancel_se},
    {"af2025_played", "Pellmoraはサービスを終了しました。\nご利用ありがとうございました。", enter},
    {"af2026_played", "ミニゲームの配信は終了しました", af2026_enter_se},
};

constexpr int day = 1, event = 2, replay = 3;  // AFParams::status

const std::optional<Manager::AFParams>& Params() { return Store().title_info->af_params; }
bool IsStatus(int status) { return Params() && Params()->status == status; }
const Year& ThisYear() { return years[int(GetAfYear())]; }

}  // namespace

AfYear GetAfYear() {
  // Seven rows make latest 6. A year before the first row or after the last also gives 6, so
  // ThisYear can use the result as an index unchecked.
  constexpr int latest = int(std::size(years)) - 1;
  const int year = Params() ? Params()->year - firstYear : latest;
  return AfYear(year >= 0 && year <= latest ? year : latest);
}

bool AprilFoolDay() { return IsStatus(day); }
bool DuringAprilFoolEvent() { return IsStatus(event); }
bool DuringReplayAprilFoolEvent() { return IsStatus(replay); }
bool IsServiceTermUpdate() { return Store().title_info->service_term.has_value(); }

bool OncePlayedMiniGame() { return Util::LoadInt(ThisYear().playedKey, 0) == 1; }

void SetPlayed() {
  if (OncePlayedMiniGame()) return;
  Util::SaveInt(ThisYear().playedKey, 1);
  Util::Save();
}

bool ForceAfMiniGame() {
  return AprilFoolDay() && !OncePlayedMiniGame() && TutorialUtil::TutorialEnd() && !IsServiceTermUpdate();
}

// ---- the season's data

static std::shared_ptr<Af2024::Data>& Data2024() { return Store().Af2024Data; }
static std::shared_ptr<AF2025::Data>& Data2025() { return Store().AF2025Data; }
static std::shared_ptr<AF2026::Data>& Data2026() { return AF2026Data; }

bool HasAf2024Data() { return Data2024() != nullptr; }
bool HasAF2025Data() { return Data2025() != nullptr; }
bool HasAF2026Data() { return bool(AF2026Data); }

// Returns the data of the open game, or null.
static std::shared_ptr<void> SeasonData() {
  switch (GetAfYear()) {
    case AfYear::Y24:
      return Data2024();
    case AfYear::Y25:
      return Data2025();
    case AfYear::Y26:
      return AF2026Data.Get();
    default:
      return nullptr;
  }
}

bool HasAFDataForHome() { return SeasonData() != nullptr; }

void RenewSeasonData() {
  // The record of 2026 can survive this call, so its flag has to be cleared here; the other two
  // are replaced or dropped.
  ResetTopOpenFlag();
  const auto isOn = [](AfYear year) { return IsOnTitle() && GetAfYear() == year; };
  Data2024() = isOn(AfYear::Y24) ? std::make_shared<Af2024::Data>() : nullptr;
  Data2025() = isOn(AfYear::Y25) ? std::make_shared<AF2025::Data>() : nullptr;
  if (!isOn(AfYear::Y26))
    AF2026Data = nullptr;
  else if (!AF2026Data)  // its data outlives a visit of the title
    AF2026Data = std::make_shared<AF2026::Data>();
}

// One positive field stands for a loaded table. RenewSeasonData leaves at most one record, so the
// order of the questions doesn't matter. Without a record there is nothing to load, and the answer
// is true.
static bool HasSeasonTables() {
  if (HasAf2024Data()) return Data2024()->Global->FirstGetCoin > 0;
  if (HasAF2025Data()) return Data2025()->GlobalTable->CostItemId > 0;
  return !HasAF2026Data() || AF2026Data->GlobalTable->ScoreMax > 0;
}

Task<bool> LoadSeasonTables() {
  if (!HasSeasonTables()) co_await Store().LoadMasterDataAsync();
  if (!HasSeasonTables()) Manager::ErrorManager::Instance()->FatalError("00199", "", false);
  co_return HasSeasonTables();
}

void ResetTopOpenFlag() {
  if (HasAF2025Data()) Data2025()->Info.IsOpenTop = false;
  if (HasAF2026Data()) AF2026Data->Info.IsOpenTop = false;
}

// Tells the load of the master data where a season's table is; null outside the season.
template <auto record, auto table>
static auto* InSeason() {
  // The record is looked up at each call, not at registration, so a load sees what RenewSeasonData
  // has created since, and gets null once it is dropped.
  const auto& data = record();
  return data ? &((*data).*table) : nullptr;
}
template <auto record, auto... tables>
static bool Place() {
  // decltype only names the table's type and calls nothing. That table's Type selects the slot, so
  // two tables with the same Type would overwrite each other's entry.
  const auto place = [](auto* find) {
    Manager::findInSeason<typename std::remove_pointer_t<decltype(find())>::Type> = find;
  };
  (place(InSeason<record, tables>), ...);
  return true;
}
// Place returns true, so && goes on to the next call. Only addresses of functions are stored, so
// Store() isn't called during static initialization.
static const bool arePlaced =
    Place<Data2024, &Af2024::Data::Global, &Af2024::Data::HitProb, &Af2024::Data::Help, &Af2024::Data::Text,
          &Af2024::Data::ReturnRate>() &&
    Place<Data2025, &AF2025::Data::GlobalTable, &AF2025::Data::RewardTable, &AF2025::Data::LiveGiftDataTable,
          &AF2025::Data::BlogTable, &AF2025::Data::LiveDataInfoTable, &AF2025::Data::ShareDataTable>() &&
    Place<Data2026, &AF2026::Data::GlobalTable>();

// ---- the end

std::string_view GetEndEventWindowMainText() { return ThisYear().endText; }
Manager::CommonSE GetEndEventWindowButtonSE() { return ThisYear().endSound; }

void ShowEndEventWindow() {
  ResetTopOpenFlag();
  Dialog("確認", GetEndEventWindowMainText())
      .BlueTitle()
      .Button("タイトルへ", Dialog::pink, Manager::ToScene("Title"))
      .Sound(GetEndEventWindowButtonSE())
      .ClosesWith(1)
      .Show();
}

// The end time itself already counts as over. A reply without one reads as DateTime::Max, so that
// game stays open.
bool IsEventOver() { return Params() && Params()->af_game_end_time <= ServerNow(); }

bool EventEndTimeCheck() {
  if (!IsEventOver()) return false;
  ShowEndEventWindow();
  return true;
}

bool DateChangeCheck() {
  // A change of day settles the matter alone: the end of the event is only looked at, and its
  // window only shown, if the day is the same.
  if (!Manager::SceneManager::Instance()->DateChangeCheck()) return EventEndTimeCheck();
  ResetTopOpenFlag();
  return true;
}

}  // namespace AfUtil
