// DataManager: the one store of all that the client knows. Replies of the server fill the player's records, the
// master-data load fills the tables, and screens read both by name.
//
// A new record or table is one line here, and a file in the folder of its feature.
#pragma once

#include <array>

#include "core/date_time.h"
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

namespace Manager {

namespace HomeData {
class FriendInfo;
struct TrainingFriendInfo;
}  // namespace HomeData

class AnniversaryLoginBonusInfo;
class BgmTable;
class EventTable;
class ForgingLimitedCampaignTable;
class GlobalInfo;
class HelpWindowTable;
class MultipleReplayDataTable;
class MultipleReplayHelpTable;
class RankTable;
class ShouguoTable;
class TitleInfo;
class WebViewTable;
struct EventInfo;
struct HomeNewsImageInfo;
struct HomeScreenDisplayInfo;
struct MahoushaInfo;
struct PlayerMainInfo;

class DataManager : public SingletonComponent<DataManager> {
 public:
  // ---- the player's records
  Record<EventInfo> event_info;
  Record<HomeData::FriendInfo> FriendInfo;
  Record<HomeScreenDisplayInfo> homeScreenDisplayInfo;
  Record<HomeNewsImageInfo> home_news_image_info;
  Record<MahoushaInfo> mahousha_info;
  Record<PlayerMainInfo> main_info;
  Record<GachaData::SelectGachaInfo> select_gacha_info;
  Record<TitleInfo> title_info;
  Record<HomeData::TrainingFriendInfo> training_friend_info;
  Record<UserCharacterCardAlbum> user_card_album;
  std::shared_ptr<AnniversaryLoginBonusInfo> anniv_logbo_info;  // around an anniversary

  std::shared_ptr<AF2025::Data> AF2025Data;  // while that game is on

  // ---- master data
  Table<EventTable> eventTable;
  Table<ForgingLimitedCampaignTable> forgingLimitedCampaignTable;
  Table<GlobalInfo> global_info;
  Table<HelpWindowTable> help_window_table;
  Table<MultipleReplayDataTable> multipleReplayDataTable;
  Table<MultipleReplayHelpTable> multipleReplayHelpTable;
  Table<RankTable> rank_table;
  Table<ShouguoTable> shougou_table;
  Table<WebViewTable> web_view_table;

  bool maho_sha_open_flag = true;  // the server has opened the magical house
  bool third_anniv_gacha_release_flag = false;

  // ---- the limited campaign of the training ground that the player is in
  int ForgingLimitedCampaignId = 0;
  void CleanForgingLimitedStageInfo() { ForgingLimitedCampaignId = 0; }

  void ClearOverlayPopUp();  // closes the windows that lie below the store itself; notices of tasks stay
  std::array<Asset<Material>, 2> Tab_materials;  // of tabs' labels: not chosen, chosen

  // ---- lists inside a cell or setting, "3#5#8"
  static std::vector<int> DivideCSVData(
      std::string_view text);  // throws std::invalid_argument for a part that is no number
  static std::vector<int> DivideCSVDataSafe(std::string_view text);  // such a part counts as 0
  static std::vector<std::string> DivideCSVDataString(std::string_view text);

  // ---- members of a reply that may be missing or null; one of another kind is an error
  static int GetIntFromJsonData(const Json& data, std::string_view key, int defaultValue);
  static bool GetBoolFromJsonData(const Json& data, std::string_view key);
  static std::string GetStringFromJsonData(const Json& data, std::string_view key);
  static DateTime GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime defaultValue);

  // ---- the server's clock, which alone counts
  void SetServerTime(std::string_view server_time);
  void SetServerTime(DateTime _server_time);
  DateTime GetAcutalServerTime() const;
  DateTime server_time = DateTime::Now();  // when the last reply came
  double time_ref = 0;                     // Time::Real() at that moment

  // ---- master data
  Task<> LoadMasterDataAsync();  // fills all tables
  bool end_loadMasterData = false;
};

}  // namespace Manager
