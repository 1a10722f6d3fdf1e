/*
 * Builds a list of boxes, one for each way to get an ingredient, and takes the player to the place
 * whose box is tapped. The window reads the ingredient's places and calls one of the box's Init
 * methods for each, which saves an id and a kind and shows them through ShowKind. A tap later
 * depends on these saved values alone: onTapBox picks the route by the kind, and the route writes
 * the next screen into the shared HomeScreenDisplayInfo before it loads the Home scene, which is
 * why a box must be initialised before it can be tapped.
 */
#include "cooking/kitchen/get_stuff_window.h"

#include "cooking/common/pictures.h"
#include "data/events/event_info.h"
#include "data/forging/stage_progress.h"
#include "data/forging/stage_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/resin_tables.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"

using namespace Manager;

namespace Cooking {

using Box = GetStuffBoxController;
using HomeDisplay = HomeScreenDisplayInfo;

static HomeDisplay& Next() { return *Store().homeScreenDisplayInfo; }

void Box::ShowKind(StageType type, const std::string& icon, std::string_view place) {
  // Both tables are indexed by the value of StageType, from Ikusei at 0 to LimitedStage at 3, so a
  // new or moved enum value needs the same change in both.
  constexpr std::string_view titles[] = {"育成", "鍛錬場", "厄災", "鍛錬場"};
  constexpr Colour colours[] = {{0.282f, 0.701f, 0.701f, 1},
                                {0.964f, 0.545f, 0.317f, 1},
                                {0.592f, 0.239f, 0.949f, 1},
                                {0.964f, 0.545f, 0.317f, 1}};
  saveType = type;
  titleText->SetText(std::string(titles[size_t(type)]));
  titleBgImage->SetColour(colours[size_t(type)]);
  stageTitleText->SetText(std::string(place));
  ShowSprite(*iconImage, icon);
}

// The item matters only for a disaster, whose name is stored with the ingredient's places. A
// training spot finds its name in the resin table through saveStageId, so the id has to be saved
// before ShowSpot runs.
void Box::Init(ItemID item, int stageId, StageType type) {
  saveStageId = stageId;
  if (type == StageType::Ikusei) return ShowSpot();
  ShowKind(type, fmt::format(fmt::runtime(Util::cooking_yakusai_icon_prefix), stageId),
           Kitchen().GetIngredientPlaces(item).drop_event_disaster.second);
}

// Only this kind of box sets the event icon, the rank text and the lock; the others leave these
// objects as they were instantiated.
void Box::ShowSpot() {
  const ResinTable::Info& spot = Store().resin_table->GetInfo(ResinId(saveStageId));
  ShowKind(StageType::Ikusei, fmt::format(fmt::runtime(Util::cooking_resin_icon_prefix), saveStageId), spot.name);
  eventIconObj->SetActive(Store().event_info->IsResinEvent(spot.id));
  rankText->SetText(fmt::format("{}で解放", spot.key_rank));
  // With a key_rank of 20 the lock shows at rank 19 and is gone at rank 20. A main_inactive spot
  // doesn't show it at any rank. The lock is only a picture here: onTapBox doesn't check it.
  lockObj->SetActive(Store().main_info->rank < spot.key_rank && spot.type != ResinType::main_inactive);
}

// Shows one box for one or more mission stages, with their names joined in brackets. stageIds
// mustn't be empty for a trial, as the icon is made from the first id.
void Box::InitForging(const std::vector<int>& stageIds, ForgingType type) {
  const bool isPractice = type == ForgingType::Practice;
  saveForgingType = type;
  // 0 stands for several stages, and GoToTrial then selects no particular one.
  saveStageId = stageIds.size() == 1 ? stageIds[0] : 0;
  std::string place = isPractice ? "訓練（" : "力試し（";
  for (size_t i = 0; i < stageIds.size(); ++i) {
    place += Store().mission_stage_table->GetInfo(MissionStageId(stageIds[i])).name;
    if (i + 1 < stageIds.size()) place += "、";
    // Breaks a long list after its second name. Four stages A to D give "A、B、", a new line and
    // "C、D", while three stages stay on one line.
    if (i == 1 && stageIds.size() > 3) place += "\n";
  }
  ShowKind(StageType::Forging,
           isPractice ? std::string(Util::cooking_practice_icon)
                      : fmt::format(fmt::runtime(Util::cooking_training_icon_prefix), stageIds[0]),
           place + "）");
}

// Saves the campaign and not the stage, because GoToLimitedStage needs only the campaign. The
// stage serves for the name alone, so two stages of one campaign have boxes that lead to the same
// screen.
void Box::InitLimitedStage(int campaignId, int stageId) {
  saveStageId = campaignId;
  ShowKind(StageType::LimitedStage, std::string(Util::cooking_eventstage_icon),
           fmt::format("{}（{}）", Store().forgingLimitedCampaignTable->GetInfoByCampaignId(campaignId).EventLeagueName,
                       Store().forgingLimitedStageTable->GetStageInfo(campaignId, stageId).StageName));
}

// ---- going there

void Box::onTapBox() {
  Next().SetMagicalHouseStatus(HomeDisplay::MagicalHouseScreenStatus::MagicalHouseTop);
  switch (saveType) {
    case StageType::Ikusei:
      return ChangeScreenUtil::GoIkuseiWithSetScreen(Store().resin_table->GetInfo(ResinId(saveStageId)).country,
                                                     ResinId(saveStageId), false);
    case StageType::Forging:
      return GoToTrial();
    case StageType::Yakusai:
      return GoToDisaster();
    case StageType::LimitedStage:
      return GoToLimitedStage();
  }
}

// Serves both forging types. Practice stops at the mission screen; a trial goes on to the stage
// selection, once the tutorial state is no longer below AfterPractice.
void Box::GoToTrial() const {
  Next().SetScreenMission();
  if (saveForgingType == ForgingType::Trial && !TutorialUtil::IsLessForgingTutorialState(TutorialUtil::AfterPractice)) {
    Next().SetMissionScreenName(HomeDisplay::MissionScreenName::ChallengeStageSelect, 0, saveStageId);
    // The country and the challenge screen are set only for a known stage, since the country is
    // read from that stage's entry.
    if (saveStageId != 0) {
      Next().SetForgingCountry(int(Store().mission_stage_table->GetInfo(MissionStageId(saveStageId)).kuni));
      Next().SetScreenMissionChallenge();
    }
  }
  SceneManager::Instance()->LoadScene("Home");
}

void Box::GoToDisaster() const {
  const EventInfo& events = *Store().event_info;
  // The box may have been on screen while the event ran out, so the end is checked at the tap. The
  // moment of end_time itself still counts as open.
  if (ServerNow() > events.GetEventTopInfo(events.GetEventId()).end_time)
    return Dialog::Alert("確認", "イベントは終了しました\nホームへ戻ります", ToScene("Home")).Show();
  // With a disaster event at hand the store opens it directly; otherwise the Home scene is loaded
  // with the event screen set.
  if (Store().mission_select_info->HaveYakusaiEvent()) return Store().GoToYakusaiEvent();
  Next().SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

void Box::GoToLimitedStage() const {
  Next().SetScreenMission();
  if (!TutorialUtil::IsLessForgingTutorialState(TutorialUtil::BeforeTrial)) {
    // When this check returns true, the tap ends here and no scene is loaded.
    if (ErrorManager::Instance()->CheckLimitStageEndWinIngredientPlace(saveStageId)) return;
    Next().SetScreenMissionLimitedStage();
    Next().SetLimitedCampaignId(saveStageId);
  }
  SceneManager::Instance()->LoadScene("Home");
}

void Box::Describe(Description& d) {
  using T = Box;
  d.Members<&T::titleBgImage, &T::iconImage, &T::titleText, &T::stageTitleText, &T::rankText, &T::eventIconObj,
            &T::lockObj, &T::onTapBox>();
}

// ---- the list

void GetStuffSelectWindow::Init(ItemID item, Callback<> onClose) {
  using enum Box::StageType;
  // Stored before the window opens, because OnClosing calls it without checking for an empty one.
  closeCallback = std::move(onClose);
  const auto add = [this]() -> Box& { return Instantiate<Box>(content.Get()); };
  const CookingInfo::CookingIngredientPlace& place = Kitchen().GetIngredientPlaces(item);
  // The order of these loops is the order of the boxes: training spots, trials, practice, limited
  // stages and last the disaster.
  for (const int spot : place.drop_spots) add().Init(item, spot, Ikusei);
  for (const int stage : place.drop_forging_trial_countries) add().InitForging({stage}, Box::ForgingType::Trial);
  // Practice stages share a single box, whereas each trial has its own. An empty list must be
  // skipped, or a box without any stage would appear.
  if (!place.drop_forging_practice_countries.empty())
    add().InitForging(place.drop_forging_practice_countries, Box::ForgingType::Practice);
  for (const auto& [campaign, stages] : place.drop_forging_limited_stages)
    for (const int stage : stages) add().InitLimitedStage(campaign, stage);
  // A disaster id of 0 means that the ingredient has none. Its box also needs a running event, as
  // it leads to the event's screens.
  if (Store().event_info->IsEvent() && place.drop_event_disaster.first != 0)
    add().Init(item, place.drop_event_disaster.first, Yakusai);
  window->Open();
}

void GetStuffSelectWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&GetStuffSelectWindow::content>();
}

}  // namespace Cooking
