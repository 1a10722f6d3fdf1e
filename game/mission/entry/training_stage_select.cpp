/*
 * Lists the mission stages in two tabs and takes the chosen one to the hint scene. ClickTab
 * rebuilds the rows from the store's mission selection; a picked StageController tells the server,
 * empties the rivals and loads HintTalk. Separately, a reply names the chance stage, which
 * ShowChance keeps in chanceStageId, so rows are marked whether they were built before or after
 * it. Once the window is open, either the guide's introduction or the explanation after the first
 * mission may start.
 */
#include "mission/entry/training_stage_select.h"

#include "battle/mp_meter.h"
#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "figures/filters/filter_window.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/mission_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/features.h"
#include "util/storage/settings.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace TutorialUtil;

static const KnownComponent<StageController> knownStage;
static const KnownComponent<TrainingStageSelectController> knownTrainingStageSelectController;

static const HomeData::MissionSelectInfo& Selection() { return *Store().mission_select_info; }
static const MissionStageTableP& Stages() { return *Store().mission_stage_table; }

// ---- a stage

void StageController::Show(MissionStageId id, int mpCost) {
  const MissionStageTableP::Info& info = Stages().GetInfo(id);
  stageId = id;
  object.SetName(fmt::format("Stage{}", int(id)));
  stageName->SetText(info.name);
  cost->SetText(fmt::format("消費MP {}", mpCost));
  limit->SetActive(Stages().IsDayOfWeekSpecialStage(id));
  // CountDown reads stageId, so the id has to be stored before this. For a stage that isn't tied
  // to a day of the week its loop ends before the first pass.
  StartTask(CountDown());
  ShowSprite(*landscape, fmt::format("mission_stage_{}", int(id)));
  ShowSprite(*stageImage, fmt::format("mission_hint_talk_stage_icon_{}", int(id)));
}

Task<> StageController::CountDown() {
  for (; Stages().IsDayOfWeekSpecialStage(stageId); co_await Seconds(1))
    time->SetText(MissionStageTableP::GetTimeText(Stages().GetInfo(stageId)));
}

// An id other than this row's hides the mark, so one pass over the rows both sets the new mark and
// clears the old.
void StageController::MarkChance(MissionStageId id) { chance->SetActive(stageId == id); }

Task<> StageController::Pick() {
  // Nothing in the store changes until the server accepts the pick, so a failure leaves the player
  // on this list with the earlier state.
  if (!co_await PostAndWait(MissionStagePick(stageId))) co_return;
  Store().mission_select_info->SetEnemy({});  // removes the rivals of the last stage
  Store().story_to_read = {.story_type = StoryType::MissionStory,
                           .miss_info = {.mission_type = MissionStartType::rival,
                                         .mission_stage_id = stageId,
                                         .returnPlace = YakusaiStartPlace::mission_select}};
  Store().homeScreenDisplayInfo->SetScreenMission();
  SceneManager::Instance()->LoadScene("HintTalk");
}

void StageController::Describe(Description& d) {
  using T = StageController;
  d.Members<&T::stageName, &T::time, &T::cost, &T::landscape, &T::stageImage, &T::limit, &T::chance,
            &T::OnStageButton>();
}

// ---- the stages

void Features::OpenMissionStages(Object& parent) {
  Instantiate<TrainingStageSelectController>(&parent).InitTrainingStageSelect();
}

void TrainingStageSelectController::InitTrainingStageSelect() {
  GreetOnce();
  mpMeter->Init({});
  chanceStageTimeText->object.SetActive(false);
  tabs->Bind([this](int tab) { return tab == shownTab; }, [this](int tab) { ClickTab(tab); });
  // The stored tab is one higher than the index used here. The special tab is restored only if it
  // has stages to show, else the main tab opens.
  const bool isSpecial = Store().homeScreenDisplayInfo->GetMissionActualTab() == specialTab + 1;
  ClickTab(isSpecial && !Selection().GetSpecialStages().empty() ? specialTab : mainTab);
  Selection().GetRivalChanceStage({*this, [this](MissionStageId id) { ShowChance(id); }});
  window->Open([this] {
    // The introduction goes first if both tutorials are due.
    if (NeedKobetsuTutorial(KobetsuType::PreMission)) return AddTutorialPass();
    if (IsEndOldMissionTutorial() && NeedKobetsuTutorial(KobetsuType::MissionOsaraiWindow))
      StartTask(ShowTutorialSlide());
  });
}

void TrainingStageSelectController::GreetOnce() {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  // The flag is cleared after the voice, so opening the list again stays silent until the flag is
  // set anew. During the Mission tutorial the speaker is fixed, which gives
  // voice_5_kunren_stage_1.
  if (!home.GetMissionTopVoiceFlag()) return;
  constexpr int guide = 5;
  const int speaker = NeedKobetsuTutorial(KobetsuType::Mission) ? guide : Random::Shared().Int(1, mainCharaCount + 1);
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_kunren_stage_1", speaker));
  home.SetMissionTopVoice(false);
}

void TrainingStageSelectController::AddTutorialPass() {
  Object& layer = *object.Parent();
  // The shown tab must have at least one row. The arrow stands 37 below this row's lower edge: a
  // height of 200 gives 200 / 2 + 37 = 137 below its middle.
  const Ref<Object> first = *list->Children().front();
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "まず最初にどの国で\n訓練を行うか選ぶ必要がある。", .mini_pos = {-222, -171}},
       {.serifu = "また、そなたが訪れる国によって、\n訓練後に獲得できるアイテムも異なる。\n"
                  "いろいろな国に訪れてみると良いぞ。"},
       {.serifu = "今回の訓練場は\n『中央の国』にしようかの。\n馴染みのある場所のほうが安心じゃろう。",
        .mini_pos = {-222, -460},  // the balloon doesn't cover the first stage
        .arrow_pos = MiddleOf(*first, layer) - Vec2{0, first->Size().y / 2 + 37},
        .arrow_pos_ref = PosRef::up,
        .copy_highlight_images = {first},
        .restrict_tap_highlight = true}},
      &layer);
}

// Explains after the first mission how missions work, and which features it has unlocked.
Task<> TrainingStageSelectController::ShowTutorialSlide() {
  // The help window reports its closing through a callback; the signal lets this task wait for it.
  const Signal closed;
  Util::OpenHelpWindow(Util::HelpType::Mission, Unowned{[closed] { closed.Give(); }}, false);
  co_await closed;
  // Ended after the help has closed, so leaving the game while it is open brings it back next
  // time, but before the notices are awaited.
  EndKobetsuTutorial(KobetsuType::Mission);
  EndKobetsuTutorial(KobetsuType::MissionOsaraiWindow);
  const auto announce = [](std::string_view text) {
    return Dialog::Notice("確認", text).BlueTitle().OrTapBeside().Ask();
  };
  co_await announce("パーティ機能（覚醒キャラ）が解放されました。");
  if (!CanMahousha() || Util::LoadInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 0) != 0) co_return;
  if (const auto& home = HomeSceneController::Instance()) home->SetEnabledMahoushaButton();
  // Saved before the notice is awaited, so leaving the game during the notice doesn't make it
  // appear again.
  Util::SaveInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 1);
  Util::Save();
  co_await announce("魔法舎機能が解放されました。");
}

void TrainingStageSelectController::ClickTab(int tab) {
  // Set before tabs->Refresh(), because the function bound to the tabs compares against shownTab.
  shownTab = tab;
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  home.SetMissionScreenName(home.GetMissionScreen(), tab + 1, 0);  // the tab to which a battle returns
  tabs->Refresh();
  DestroyChildren(*list);
  const auto stages = tab == mainTab ? Selection().GetMainStages() : Selection().GetSpecialStages();
  rows.clear();
  for (const auto& [id, cost] : stages) {
    auto& row = Instantiate<StageController>(list.Get());
    row.Show(id, cost);
    rows.emplace_back(row);
  }
  // The reply about the chance stage may have come before these rows were built, so they are
  // marked here too.
  MarkChance();
  none->SetActive(stages.empty());
}

// Doesn't rebuild the rows: the guide may have highlighted one by the time that the server's reply arrives.
void TrainingStageSelectController::MarkChance() {
  for (const Ref<StageController>& row : rows)
    if (row) row->MarkChance(chanceStageId);
}

void TrainingStageSelectController::ShowChance(MissionStageId id) {
  chanceStageId = id;
  MarkChance();
  // An id of 0 means that there is no chance stage: the marks are cleared and no countdown starts.
  if (int(id) != 0) counting = StartTask(CalcChanceStageTime());
}

Task<> TrainingStageSelectController::CalcChanceStageTime() {
  const std::string name = Stages().GetInfo(chanceStageId).name;
  chanceStageTimeText->object.SetActive(true);
  // The time left is worked out anew on each pass, not counted down, so late ticks don't add up to
  // an error.
  for (;; co_await Seconds(1)) {
    const TimeSpan left = Store().GetTimeDifference(Selection().RivalChanceEnds());
    if (left <= TimeSpan()) break;
    chanceStageTimeText->SetText(fmt::format("{}は勝てば必ずアイテム獲得！　残り {}", name, TimeText::Countdown(left)));
  }
  chanceStageTimeText->object.SetActive(false);
  // With the id cleared, MarkChance removes the mark from the rows, and ClickTab doesn't set it
  // again once the time is over.
  chanceStageId = {};
  MarkChance();
}

void TrainingStageSelectController::Close() { CloseAndDestroy(*window, object); }

void TrainingStageSelectController::Describe(Description& d) {
  using T = TrainingStageSelectController;
  d.Members<&T::window, &T::mpMeter, &T::tabs, &T::list, &T::none, &T::chanceStageTimeText, &T::Close>();
}
