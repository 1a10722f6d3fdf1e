// DataManager: the one store of all that the client knows. Replies of the server fill the player's records, the
// master-data load fills the tables, and screens read both by name:
//
//   const auto& store = DataManager::Instance();
//   if (store->main_info->rank < 10) ShowHint(store->item_table->GetInfo(ItemID(7)).name);
//
// A new record or table is one line here and a file of its feature; who uses it includes that file.
#pragma once

#include <array>

#include "core/date_time.h"
#include "data/ids.h"
#include "data/record.h"
#include "engine/asset.h"
#include "framework/singleton_component.h"

class Json;
class Material;

namespace AF2025 {
struct Data;
}
namespace GachaData {
struct SelectGachaInfo;
}
namespace Z8MasterData {
class MasterData;
}

namespace Manager {

namespace HomeData {
class FriendInfo;
struct TrainingFriendInfo;
}  // namespace HomeData

class DataManager : public SingletonComponent<DataManager> {
 public:
  // ---- the player
  Record<struct PlayerMainInfo> main_info;
  Record<struct MahoushaInfo> mahousha_info;

  // ---- what they have
  Record<class UserCharacterCardAlbum> user_card_album;

  // ---- home, events and draws
  Record<HomeData::FriendInfo> FriendInfo;
  Record<HomeData::TrainingFriendInfo> training_friend_info;
  Record<struct HomeScreenDisplayInfo> homeScreenDisplayInfo;
  Record<class TitleInfo> title_info;
  Record<struct HomeNewsImageInfo> home_news_image_info;
  std::shared_ptr<class AnniversaryLoginBonusInfo> anniv_logbo_info;  // around an anniversary
  Record<struct EventInfo> event_info;
  Record<GachaData::SelectGachaInfo> select_gacha_info;
  std::shared_ptr<AF2025::Data> AF2025Data;  // while that game is on

  // ---- what the server has switched on
  bool maho_sha_open_flag = true;  // the magical house
  bool third_anniv_gacha_release_flag = false;

  // ---- master data
  Table<class BgmTable> bgm_table;
  Table<class EventTable> eventTable;
  Table<class ForgingLimitedCampaignTable> forgingLimitedCampaignTable;
  Table<class GlobalInfo> global_info;
  Table<class HelpWindowTable> help_window_table;
  Table<class MultipleReplayDataTable> multipleReplayDataTable;
  Table<class MultipleReplayHelpTable> multipleReplayHelpTable;
  Table<class RankTable> rank_table;
  Table<class ShouguoTable> shougou_table;
  Table<class TimeManageTable> time_manage_table;
  Table<class WebViewTable> web_view_table;

  // Each fills all tables anew. A fault in the data ends the first with a dialog that leads to the title, instead of
  // the callback; the second only logs it.
  void LoadMasterData(std::function<void()> _scene_callback);
  Task<> LoadMasterDataAsync();
  bool end_loadMasterData = false;

  // ---- what the player has read, kept on this device
  void SaveReadNewsList();
  std::vector<int> readNewsList, readLoginStoryIds;

  // ---- the server's clock, which alone counts
  void SetServerTime(std::string_view server_time);
  void SetServerTime(DateTime _server_time);
  DateTime GetAcutalServerTime() const;
  TimeSpan GetTimeDifference(DateTime target) const;  // from now on; negative for what is over

  // ---- the limited campaign of the training ground that the player is in
  int ForgingLimitedCampaignId = 0;
  void CleanForgingLimitedStageInfo() { ForgingLimitedCampaignId = 0; }

  void ClearOverlayPopUp();  // closes the windows that lie below the store itself; notices of tasks stay

  // ---- lists inside a cell or setting, "3#5#8"
  static std::vector<int> DivideCSVData(std::string_view text);      // throws std::invalid_argument for a wrong part
  static std::vector<int> DivideCSVDataSafe(std::string_view text);  // such a part counts as 0
  static std::vector<std::string> DivideCSVDataString(std::string_view text);

  // ---- members of a reply that may be missing or null; one of another kind is an error
  static int GetIntFromJsonData(const Json& data, std::string_view key, int defaultValue);
  static bool GetBoolFromJsonData(const Json& data, std::string_view key);
  static std::string GetStringFromJsonData(const Json& data, std::string_view key);
  static DateTime GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime defaultValue);

  std::array<Asset<Material>, 2> Tab_materials;  // of tabs' labels: not chosen, chosen

 private:
  struct LoadResult {
    bool isUsable = false;  // what no screen can do without is there
    std::string fault;      // the first
  };
  Task<LoadResult> ReadMasterData();
  LoadResult FillTables(const Z8MasterData::MasterData& data);
  Task<> LoadOrFail(std::function<void()> callback);
  void LoadLocalData();

  DateTime server_time = DateTime::Now();  // when the last reply came
  double time_ref = Time::Real();          // at that moment

  std::vector<std::shared_ptr<const void>> former_tables;  // screens may still use their rows
};

}  // namespace Manager
