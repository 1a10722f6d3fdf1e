/*
 * Empties the player's records while screens may still show them, manages windows below the
 * store's own object, and leads the player to the fight against a disaster. Replaced records move
 * from former_tables to older_tables before they are let go. The way to the fight is written into
 * story_to_read, from which GetMissionStartInfo and GetActualPlace read it later.
 */
#include "data/data_manager.h"

#include "core/json.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "data/stories/story_to_read_info.h"
#include "data/tasks/irai_info.h"
#include "engine/templates/templates.h"
#include "framework/windows/slide_win_controller.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/storage/user_data.h"

namespace Manager {

static const KnownComponent<DataManager> knownDataManager;

// The store must exist already. Code that may run without one asks DataManager::Instance() and
// tests the result, as the handler below does.
DataManager& Store() { return *DataManager::Instance(); }

static const Util::OnUserDataWipe forget(Util::UserData::Account, [] {
  if (const auto& store = DataManager::Instance()) store->ForgetPlayer();
});

void DataManager::ForgetPlayer() {
  // Swaps only the PlayerRecords part of the store for an empty one; the master tables stay. The
  // first ReleaseFormerTables after this moves the old records to older_tables, and the second
  // lets go of them.
  former_tables.push_back(std::make_shared<PlayerRecords>(std::exchange<PlayerRecords>(*this, {})));
  end_loadMasterData = false;  // forces a new load, because replies have changed some tables
}

void DataManager::ClearOverlayPopUp() {
  // Notices are recognized by the names of their objects alone, so an object whose name lacks
  // "TaskNotice" is closed here.
  for (Object* popup : object.Children())
    if (!popup->Name().contains("TaskNotice")) Destroy(*popup);
  irai_info->ResetShowingTaskNotice();
}

// The tables that were replaced last are kept a little longer, because the ending scene may still show them.
void DataManager::ReleaseFormerTables() { older_tables = std::exchange(former_tables, {}); }

// ---- windows that lie above every scene

SlideWinController& DataManager::InitSlideController(const std::vector<std::string>& slideNames, Callback<> callback,
                                                     bool closeButtonActive, bool isPageActive, CommonSE clickSlideSe,
                                                     CommonSE closeButtonSe,
                                                     const SliderWinCloseButtonUISetting* closeButtonUISetting) {
  SlideWinController& window = Instantiate<SlideWinController>(&object);
  // The setting is copied into the optional, so the caller's object needs to last only for this
  // call.
  window.Init(slideNames, std::move(callback), closeButtonActive, isPageActive, clickSlideSe, closeButtonSe,
              closeButtonUISetting ? std::optional(*closeButtonUISetting) : std::nullopt);
  return window;
}

// ---- the fight against a disaster

YakusaiStartPlace DataManager::GetActualPlace() const {
  const std::string& scene = SceneManager::Instance()->actualScene;
  if (scene == "Ikusei") return YakusaiStartPlace::ikusei;
  // In a battle the answer is the place from which that battle was started, so a fight begun from
  // here still leads back there.
  if (scene == "Mission") return story_to_read->miss_info.returnPlace;
  if (scene == "Cooking") return YakusaiStartPlace::event_top;
  // Only the scene "Home" has screens to tell apart. Any other scene leaves this empty and so
  // counts as home.
  const std::string screen = scene == "Home" ? Features::HomeScreenName() : "";
  if (screen == "Event") return YakusaiStartPlace::event_top;
  return screen == "Mission" ? YakusaiStartPlace::mission_select : YakusaiStartPlace::home;
}

void DataManager::GoToYakusaiEvent() {
  const HomeData::YakusaiInfo& disaster = mission_select_info->GetSingleYakusai();
  if (!disaster.Exist()) return;
  // This must come before story_to_read is replaced, because in the scene "Mission" the place is
  // read from the old miss_info.
  const YakusaiStartPlace place = GetActualPlace();
  story_to_read = {.story_type = StoryType::MissionStory,
                   .miss_info = {.mission_type = MissionStartType::yakusai,
                                 .yakusai_token = disaster.token,
                                 .disaster_id = disaster.id,
                                 .returnPlace = place}};
  if (place == YakusaiStartPlace::mission_select) homeScreenDisplayInfo->SetScreenMission();
  SceneManager::Instance()->LoadScene("HintTalk");
}

MissionStartInfo DataManager::GetMissionStartInfo() const { return story_to_read->miss_info; }

// ---- marks and texts

void DataManager::SetNewSageBookFlag(const Json& json) {
  // The present value is the default, so a reply that doesn't mention the flag leaves it as it
  // was.
  new_sage_book_flag = json.Bool("new_sage_book_flag", new_sage_book_flag);
}

// The rank is the index, so the names must keep the order of the enum: 0 gives "C", 4 gives "S+"
// and 8 gives "X". As a size_t a negative rank would become huge, so the one comparison covers
// both ends, and a rank out of range gives "".
std::string_view DataManager::GetKyaraRankStr(MissionCharaRank rank) {
  constexpr std::string_view names[] = {"C", "B", "A", "S", "S+", "SS", "SS+", "SSS", "X"};
  return size_t(rank) < std::size(names) ? names[size_t(rank)] : "";
}

}  // namespace Manager
