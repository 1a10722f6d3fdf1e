// DataManager: the one store of all that the client knows. Replies of the server fill the player's records, the
// master-data load fills the tables, and screens read both by name:
//
//   const DataManager& store = Store();
//   if (store.main_info->rank < 10) ShowHint(store.item_table->GetInfo(ItemID(7)).name);
//
// player_records.h and master_tables.h list what there is. Include the header of each record or table that you use.
#pragma once

#include <array>

#include "core/date_time.h"
#include "data/master_tables.h"
#include "data/player_records.h"
#include "engine/asset.h"
#include "util/ids.h"
#include "util/singleton_component.h"

class Json;
class Material;
class PresentItem;
class SlideWinController;
struct MiniTutorialStep;
struct SliderWinCloseButtonUISetting;
struct TextTutorialStep;

namespace Home {
enum class ManaShopTabType : int32_t;
}

namespace Manager {

enum class CommonSE : int32_t;
enum class YakusaiStartPlace : int32_t;
struct MissionStartInfo;
struct NoticeIraiInfo;
struct RewardGroup;
struct RewardInfo;
struct RewardSpriteNames;

class DataManager : public SingletonComponent<DataManager>, public PlayerRecords, public MasterTables {
 public:
  void ForgetPlayer();  // empties the player's records. Screens can use the former ones until the next scene is loaded

  // Called at a change of scene: frees the replaced tables and records that no screen can use any more.
  void ReleaseFormerTables();

  // ---- master data
  // Each fills all tables anew. If the data has a fault, the first two open a dialog that leads to the title; the first
  // then doesn't call back, and the second returns false. The third only logs the fault.
  void LoadMasterData(Callback<> _scene_callback);
  Task<bool> LoadMasterDataOrFail();
  Task<> LoadMasterDataAsync();
  bool end_loadMasterData = false;  // whether the master data has been loaded without a fault

  void SaveReadNewsList();  // stores readNewsList on this device

  // ---- the server's clock, which alone counts
  void SetServerTime(std::string_view server_time);
  void SetServerTime(DateTime _server_time);
  DateTime GetAcutalServerTime() const;
  TimeSpan GetTimeDifference(DateTime target) const;  // the time from now until `target`; negative if that has passed

  // ---- rewards: their names and pictures, and icons that show them. An icon's picture may come later
  static RewardInfo ParseRewardInfo(const Json& json);
  std::pair<std::string, std::string> GetRewardInfoNameDesc(const RewardInfo& info) const;
  RewardSpriteNames GetRewardInfoSpriteNames(const RewardInfo& info) const;
  std::string GetItemSpriteFileName(ItemID itemId) const;
  // dayCount: until when the player can get the reward, which the icon shows; DateTime::Min: no limit. A tap on an item
  // opens its description.
  PresentItem& GetSingleRewardItem(const RewardInfo& info, Object* parent, DateTime dayCount);
  // For an item: a tap runs clickAction, and a long press opens the description.
  PresentItem& GetSingleRewardItemLongClick(const RewardInfo& info, Object* parent, Callback<> clickAction);
  // Return an icon for each reward. multiplier: the factor for all counts.
  std::vector<PresentItem*> GetRewardItemList(const RewardGroup& group, Object* parent);
  std::vector<PresentItem*> GetRewardItemListAndCount(const RewardGroup& group, Object* parent, int multiplier);
  PresentItem& GetEventScenarioReward(Object* parent);
  PresentItem& GetLoveStoryReward(Object* parent);
  PresentItem& GetLoveVoiceReward(Object* parent);
  static std::string_view GetCountryName(KuniType kuni);

  // ---- windows that any screen may open. Some lie below the store itself, and so above every scene. Those of features
  // are defined in tutorial/, daily/, cards/ and home/
  //
  // Shows pages that are pictures; the callback runs when the window has closed. closeButtonActive: it can be closed
  // from every page, not only from the last one. isPageActive: shows the number of the page.
  SlideWinController& InitSlideController(const std::vector<std::string>& slideNames, Callback<> callback,
                                          bool closeButtonActive, bool isPageActive, CommonSE clickSlideSe,
                                          CommonSE closeButtonSe,
                                          const SliderWinCloseButtonUISetting* closeButtonUISetting = nullptr);
  // Start a guided tutorial: one whose steps the character kyaraId explains, or one with texts only.
  void InitTutorialController(MissionCharaId kyaraId, const std::vector<MiniTutorialStep>& steps, Object* parent);
  void InitTutorialController(const std::vector<TextTutorialStep>& steps, Object* parent);
  void DestroyTutorialController();  // ends the guided tutorial; starting another one does that, too
  void OpenItemInfo(ItemID itemId);
  // Opens the shop for mana stones. If there are packs on offer it shows those first, unless `ignore` is set.
  void OpenManaIshiShop(Home::ManaShopTabType tabType, bool ignore);
  void ShowTaskNotice(int index, const NoticeIraiInfo& notice);  // index: how many notices are left, with this one
  // Opens the details of an owned card. updateCallback runs as they close; showStory: marks the unlocked stories.
  void ShowCardShosai(int rowId, Callback<> updateCallback, bool showStory);
  // Opens the details of a card that can't be changed there. limitCount: its limit breaks; isDefaultCard: hides its
  // progress and stories; isSelfCard: may show its film or effect; isTitle: on the title screen, where nothing is
  // saved.
  void ShowCardShosai(CardId cardId, int exp, int limitCount, bool isDefaultCard, bool isSelfCard, bool isTitle);
  // Opens the details of an owned awakened character. updateCallback runs when they have closed and all changes are
  // saved; closeCallback runs just before it, while the guide leads to the first mission. parent: may be null.
  void ShowMiniShousai(int rowId, Callback<> updateCallback, Object* parent, Callback<> closeCallback);
  void ShowMiniShousai(MissionCharaId missionCharaId, Object* parent);  // as the album describes the character
  void ClearOverlayPopUp();                                             // closes these windows, except notices of tasks

  // ---- the disaster that the player can fight
  YakusaiStartPlace GetActualPlace() const;  // the place from which the player would go there, and to which they return
  void GoToYakusaiEvent();
  MissionStartInfo GetMissionStartInfo() const;  // how to start the next story or battle

  void SetNewSageBookFlag(const Json& json);  // reads from a reply whether the sage's book has notes to open
  bool GetNewSageBookFlag() const { return new_sage_book_flag; }
  static std::string_view GetKyaraRankStr(MissionCharaRank rank);

  // ---- members of a reply that may be missing or null; one of another kind is an error
  static int GetIntFromJsonData(const Json& data, std::string_view key, int defaultValue);
  static bool GetBoolFromJsonData(const Json& data, std::string_view key);
  static std::string GetStringFromJsonData(const Json& data, std::string_view key);
  static DateTime GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime defaultValue);
  // Whether the member exists and isn't null; data itself may be null.
  static bool NullCheck(const Json& data, std::string_view str);

  std::array<Asset<Material>, 2> Tab_materials;  // the materials of tabs' labels: not chosen, and chosen

 private:
  struct LoadResult {
    bool isUsable = false;  // whether the tables are there that every screen needs
    std::string fault;      // the first fault; empty if there is none
  };
  Task<LoadResult> ReadMasterData();
  void LoadLocalData();

  DateTime server_time = DateTime::Now();  // the server's time in the last reply
  double time_ref = Time::Real();          // the value of Time::Real() when that reply arrived

  // Replaced tables and records whose rows may still be used by screens.
  std::vector<std::shared_ptr<const void>> former_tables, older_tables;
};

DataManager& Store();

}  // namespace Manager
