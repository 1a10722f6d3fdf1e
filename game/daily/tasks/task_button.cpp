/*
 * Decides for each type of task whether it has a go button, whether that button works yet, and
 * which screen it opens. TaskAction looks the type up in the table `ways`, asks the entry's isOpen
 * and then calls its go with the task's value. ButtonStatus, OpenedBy and ExplainLock serve the
 * row that shows the button. Table and ButtonStatus are separate lists, so a new type of task has
 * to be considered in both. Some ways first write to the shared display info and then change the
 * tab.
 */
#include "daily/tasks/task_button.h"

#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "data/social/welcome_info.h"
#include "data/stories/event_story_tables.h"
#include "resources/debug_error_util.h"
#include "resources/dialogs.h"
#include "resources/error_manager.h"
#include "shell/destinations.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using namespace TutorialUtil;
using enum IraiType;

namespace Home::TaskButton {

namespace {

using GoTo::Display;
using HouseScreen = Display::MagicalHouseScreenStatus;

// The ways below write here before they call GoTo::Tab; keep that order, so that the values are
// set when the tab changes.
Display& Next() { return *Store().homeScreenDisplayInfo; }
void Report(std::string_view text) { DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::MasterData, text); }
void Train(KuniType country, int spot = 0) { ChangeScreenUtil::GoIkuseiWithSetScreen(country, ResinId(spot), true); }

void ToTrainingGround(int) {
  if (!NeedKobetsuTutorial(KobetsuType::Mission)) Next().SetMissionTopVoice(true);
  GoTo::Tab("Mission");
}

// While the tutorial for this part of the party screen is due, the plain Party tab opens instead
// of the view for growing cards.
void ToCardGrowth(int) {
  if (!NeedKobetsuTutorial(KobetsuType::PartySelectorCard)) return GoTo::Party(Display::PartyShowStatus::CardGrow);
  Next().ResetInfo();
  GoTo::Tab("Party");
}

void ToRooms(int) {
  if (Store().mahousha_info->tutorial_status == MagicalHouseTutorial::Finish) return GoTo::HouseMap();
  GoTo::House(HouseScreen::MagicalHouseTop);
}

// Does nothing if there is no beginner's info or if the recommended event has no chapters;
// otherwise it opens the first chapter.
void ToRecommendedStory(int) {
  const DataManager& store = Store();
  const auto& beginner = store.welcome_info->beginnerWelcomeInfo;
  if (!beginner) return;
  const auto stories = store.event_scenario_table->GetScenarioChapterList(EventId(beginner->recommended_chapter_id));
  if (!stories.empty()) GoTo::Stories(Display::StoryScreenName::EventStory, stories.front().id);
}

// Before the trial in the tutorial, the general Mission tab opens instead. A true result of
// CheckLimitStageEndWin stops here, with the campaign id and the tab unchanged.
void ToLimitedStage(int campaignId) {
  if (IsLessForgingTutorialState(BeforeTrial)) return GoTo::Tab("Mission");
  if (ErrorManager::Instance()->CheckLimitStageEndWin(campaignId)) return;
  Next().SetLimitedCampaignId(campaignId);
  GoTo::Tab("MissionLimitedStage");
}

// One destination for a group of task types. An entry that gives no isOpen counts as open.
struct Way {
  std::vector<IraiType> types;
  void (*go)(int value);
  bool (*isOpen)() = [] { return true; };
};

// The first entry that lists a type wins, so a type should stand in one entry only. For ikusei,
// value 3 trains at spot 3 with no country given, while value 0 falls back to the central country.
const Way ways[] = {
    {{ikusei}, [](int spot) { spot >= 1 ? Train(KuniType::none, spot) : Train(KuniType::central); }},
    {{mini_chara_get, chara, sr_tokusei_white, sr_tokusei_red, sr_tokusei_green, sr_tokusei_blue, sr_tokusei_purple,
      MiniCharaIkuseiRearity},
     [](int) { Train(KuniType::none); }},
    {{ikusei_country}, [](int country) { Train(KuniType(country)); }},
    {{MissionCharacterScore, MissionCharacterPowerRank}, [](int) { Train(KuniType::central); }},
    {{training_play, training_win, sage_class}, ToTrainingGround, CanMission},
    {{yakusai, reprint_event_yakusai}, ChangeScreenYakusai},
    {{story}, [](int) { GoTo::Tab("Story"); }},
    {{card, card_kyoka}, ToCardGrowth, KnowsTraining},
    {{mini_chara, MissionCharacterGrow}, [](int) { GoTo::Party(Display::PartyShowStatus::MiniCharaSeichou); }},
    {{friend_follow}, [](int) { GoTo::Friends(); }},
    {{point_gacha}, [](int) { GoTo::Draw(GachaId(2)); }},
    {{transfer, DedoId}, [](int) { GoTo::Tab("Menu"); }},
    {{mission_play, ForgingTraningLimitStagePlay, ForgingTraningLimitStageWin, ForgingDisasterPlay,
      IraiType::LeagueRank, ForgingScorePlay, ForgingItemPlay, ForgineMissionCharacterPlay, ForgingCharacterPlay,
      ForgingSkill, ForgingSkillMainOnly, ForgingSkillLeaderOnly, ForgingAttackPoint, ForgingAttackPointSky,
      ForgingAttackPointLand, ForgingAttackPointMarine, ForgingCharacterTotalAttackPoint,
      ForgingCharacterSingleAttackPoint},
     [](int) { GoTo::Tab("Mission"); },
     CanMission},
    {{affection_level_35, cooking, cooking_food, LoveOver},
     [](int) { GoTo::House(HouseScreen::Cooking); },
     CanMahousha},
    {{ItemSynthesis}, [](int) { GoTo::House(HouseScreen::IndoorTraining); }, CanMahousha},
    {{UnderstandCount}, ToRooms, CanMahousha},
    {{read_recommend_story}, ToRecommendedStory},
    {{duo_level}, [](int) { GoTo::Tab("Event"); }},
    {{StoryReaded}, [](int) { GoTo::Stories(Display::StoryScreenName::StorySelect, 0); }},
    {{VoiceCampaignPlay}, [](int) { Report("依頼画面からVoiceCampaignボイス再生は実装していません"); }},
    {{ForgingLimitedStagePlay, ForgingLimitedStageWin}, ToLimitedStage, CanMission},
};

}  // namespace

// Only the first value reaches the way; the second is ignored. A type that no entry lists is
// reported in an error window.
void TaskAction(IraiType type, int one, int) {
  const auto way =
      std::ranges::find_if(ways, [type](const Way& way) { return std::ranges::count(way.types, type) > 0; });
  if (way == std::end(ways))
    return Report(fmt::format("依頼タイプの設定がありません。テーブルを確認してください {0}", int(type)));
  // A way that isn't open is skipped without a message; telling the player why is the task of
  // ExplainLock.
  if (way->isOpen()) way->go(one);
}

// Checks CanMission itself, because it can also be called without the table. Its entry there
// therefore needs no isOpen.
void ChangeScreenYakusai(int idValue) {
  if (CanMission()) GoTo::Disasters(idValue);
}

Status ButtonStatus(IraiType type) {
  const auto isOneOf = [type](std::initializer_list<IraiType> types) { return std::ranges::count(types, type) > 0; };
  // The empty status means no button at all, which differs from {true, false}, a button that
  // exists but is locked.
  if (isOneOf({none, login, yakusai, user_rank, irai_all_clear, syougou, reprint_event_yakusai, parent_task}))
    return {};
  // The tour of Home recommends these tasks, and ends right after.
  if (isOneOf({training_play, read_recommend_story, duo_level})) return {true, TutorialValue() >= flag_home2};
  if (isOneOf({affection_level_35, cooking, cooking_food, UnderstandCount, LoveOver, ItemSynthesis}))
    return {true, TutorialEnd() && CanMahousha()};
  if (type == card) return {true, TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::CardSeichou)};
  // What remains is enabled at once, for example story with {true, true}; only card_kyoka still
  // waits for KnowsTraining.
  return {true, type != card_kyoka || KnowsTraining()};
}

// Tests for one exact step of the tutorial, so it turns false as soon as the value moves on,
// whereas the tasks enabled from flag_home2 stay enabled.
bool IsOnTour() { return TutorialValue() == flag_home2; }

// Shared by OpenedBy and ExplainLock, so that the short text in the row and the window give the
// same reason.
static bool IsOfCards(IraiType type) { return type == card || type == card_kyoka; }

std::string OpenedBy(IraiType type) { return IsOfCards(type) ? "次の育成でひらく" : "魔法舎がひらいたら"; }

void ExplainLock(IraiType type) {
  IsOfCards(type) ? ReleaseConditionWin::OpenCardGrowConfirmWin() : ReleaseConditionWin::OpenMagicalHouseConfirmWin();
}

}  // namespace Home::TaskButton
