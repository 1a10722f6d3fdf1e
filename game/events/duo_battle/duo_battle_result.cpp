/*
 * Plays the result screen after the server has accepted a battle. The stage lines are filled first
 * and yield the experience gained, from which the steps of the gauge are computed. The gauge then
 * rises until it is done or the player taps. Either way it ends at the new level, and comparing
 * that with the former level decides whether reward windows open.
 */
#include "events/duo_battle/duo_battle_result.h"

#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/home/home_screen_display_info.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/devereru_util.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "events/duo_battle/duo_level_gauge.h"
#include "events/duo_battle/duo_level_rewards.h"
#include "figures/mini/z8_mini_kyara.h"
#include "popup/popup_manager.h"
#include "popup/windows/event_point_rewards.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/touch_screen.h"
#include "util/text.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoBattleResultController> knownDuoBattleResultController;
static const KnownComponent<DuoBattleStageLine> knownLine;

using Result = DuoBattleResultController;

// ---- the stages

void DuoBattleStageLine::Show(const StageRules& rules, MiniGameResult result, int exp) {
  using enum MiniGameResult;
  // The rate counts in tenths: 15 gives (15 - 10) * 10 = 50, shown as ＋50%. A failure shows no
  // percentage.
  const int percent = (RateOf(rules, result) - 10) * 10;
  resultText->SetText(result == Failure ? "<color=#08A8FE>失敗</color>"
                                        : fmt::format("<color=#F65BB1>{} (＋{}%)</color>",
                                                      result == GreatSuccess ? "大成功" : "成功", percent));
  expText->SetText(fmt::format("{} EXP", IntExtension::ToSeparate(exp)));
}

void DuoBattleStageLine::Describe(Description& d) {
  d.Members<&DuoBattleStageLine::resultText, &DuoBattleStageLine::expText>();
}

// Each line needs a stage and a result at its index. at() throws if either list is shorter, so the
// unchecked access below it stays in range.
int Result::ShowStages(const DuoBattleStageInfo& battle, const DuoBattleResultInfo& result) {
  const int rate = CostRateOf(result);
  int total = 0;
  for (size_t i = 0; i < stageLines.size(); ++i) {
    const StageRules& rules = battle.stages.at(i).rules;
    const int exp = StageExp(rules, result.StageResults.at(i), rate);
    stageLines[i]->Show(rules, result.StageResults[i], exp);
    total += exp;
  }
  costRatio->SetText(std::to_string(rate));
  totalExp->SetText(fmt::format("+{} EXP", IntExtension::ToSeparate(total)));
  return total;
}

// ---- the whole

Task<> Result::Play(DuoBattleStageInfo battle, DuoBattleResultInfo result,
                    Ref<DuoDialogue::DuoDialogueCharacters> characters) {
  const DevereruDuoLevelTable& levels = DuoBattleEventInfo::GetDuoLevelTable();
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  const int gained = ShowStages(battle, result);
  // Must come before Level() is read, which gives the level last shown: here the one before the
  // battle.
  lvGauge->Show(levels, result.BeforeUserExp);
  const int formerLevel = lvGauge->Level();
  // This screen holds its own copies of the records, so it can go on without the save.
  DevereruUtil::DeleteLocalSaveData();

  object.SetActive(true);
  bottomButtonRect->SetActive(false);
  canvasGroup->SetAlpha(0);
  FadeTo(*canvasGroup, 1, 0.5);
  // Listens from the start, so a tap during the next second already cuts the rise of the gauge
  // short.
  Work touch = StartChild(AwaitTouch());
  co_await Seconds(1);
  if (std::ranges::count(result.StageResults, MiniGameResult::Failure) < 2)
    for (const auto& figure : characters->Figures()) figure->Play(MiniKyaraAnimation::win);

  Work rise = StartChild(RaiseGauge(GaugeSteps(levels, result.BeforeUserExp, gained)));
  co_await Until([&] { return !rise.IsRunning() || !touch.IsRunning(); });
  // The rise is still running only if a tap ended the wait. It must stop before the final level is
  // shown, or it would go on changing the gauge.
  if (rise.IsRunning()) {
    rise.Stop();
    ShowLevelNow(formerLevel);
  }
  touch.Stop();
  co_await ShowPopup(formerLevel, result.BeforeUserPoint, result.AfterUserPoint);
  bottomButtonRect->SetActive(true);
}

Task<> Result::RaiseGauge(std::vector<GaugeStep> steps) {
  const DevereruDuoLevelTable& levels = DuoBattleEventInfo::GetDuoLevelTable();
  for (const GaugeStep& step : steps) {
    // The level that this step may lead to. The pointer is null if the table has no such row.
    const auto* next = levels.GetInfo(step.level + 1);
    co_await lvGauge->Rise(step, next && levels.IsMaxLevel(*next));
  }
}

// Takes the total from the stored event data instead of adding up the steps. The sound and the
// effect are left out if the level is the former one.
void Result::ShowLevelNow(int formerLevel) {
  lvGauge->Show(DuoBattleEventInfo::GetDuoLevelTable(), Store().EventDevereruEventInfo->devereru_duo_exp);
  if (lvGauge->Level() == formerLevel) return;
  AudioManager::Instance()->PlaySe("devereru_duolevel_exp_up_se");
  lvGauge->ShowLevelUp();
}

Task<> Result::AwaitTouch() { co_await touchScreenBlocker->AwaitTouch(); }

// Without a new level nothing opens, not even the window for event points. Otherwise the level
// rewards come first.
Task<> Result::ShowPopup(int formerLevel, int formerPoint, int point) {
  if (lvGauge->Level() == formerLevel) co_return;
  PopupManager& popups = *PopupManager::Instance();
  co_await Seconds(0.5);
  popups.PushPopup(PopupManager::PopupType::Task);
  co_await ShowDuoLevelRewards(*windowParent, formerLevel, lvGauge->Level(), point);
  popups.PushPopup(PopupManager::PopupType::Story);
  co_await popups.UntilShown();
  co_await ShowEventPointRewards(*windowParent, formerPoint, point);
  popups.PushPopup();
  co_await popups.UntilShown();
}

// ---- leaving

void Result::OnPressRetry() { SceneManager::Instance()->LoadScene("DuoBattle"); }

void Result::OnPressClose() {
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

void Result::Describe(Description& d) {
  using T = Result;
  d.Members<&T::canvasGroup, &T::costRatio, &T::totalExp, &T::stageLines, &T::lvGauge, &T::bottomButtonRect,
            &T::windowParent, &T::touchScreenBlocker, &T::OnPressRetry, &T::OnPressClose>();
}

}  // namespace DuoBattle
