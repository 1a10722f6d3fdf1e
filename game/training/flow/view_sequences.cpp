// The cut-ins and results in which views and models move together.
#include "data/mission/my_mini.h"
#include "resources/resource_manager.h"
#include "training/episodes/layered2d_character_view.h"
#include "training/flow/ikusei_view_manager.h"
#include "training/flow/stage_views.h"
#include "training/results/cut_in_view.h"
#include "training/results/scenario_result_view.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/mode_views.h"

namespace Ikusei {
// The first third of a second comes before the cut-in, and the constants count from its
// appearance. The waits are their differences: skipping opens at 1.5 s, auto mode skips 2 - 1.5 =
// 0.5 s later, and 3.23 - 2 = 1.23 s remain otherwise. Keep the constants in rising order, or a
// wait turns negative.
Task<> IkuseiViewManager::PlaySkill(SkillCutInInfo info, bool isAuto, Skippable skip) {
  constexpr double total = 3.23, enabledAuto = 2, enabledSkip = 1.5;
  co_await Seconds(1. / 3);
  data->log.AddLogSystemMessageOneBox(info.skillName + "\n" + info.skillDescription);
  cutIn->skillCutInView->AnimateSkillCutIn(info);
  layered2dCharacter->ShowSkillCutIn(info.partner);
  co_await Seconds(enabledSkip);
  skip.EnableSkip();
  co_await Seconds(enabledAuto - enabledSkip);
  if (isAuto) skip.Skip();
  co_await Seconds(total - enabledAuto);
}

Task<> IkuseiViewManager::PlayCommuResult(CommuResultType result, Skippable skip) {
  const bool hasFailed = result == CommuResultType::Failed;
  const Ref<Layered2dCharacterView> characters = layered2dCharacter;
  characters->HideMainCharacter();
  co_await Seconds(1);
  characters->PlayVoiceMainCharacter(data->voices.GetCommuResultSerif(result));
  characters->ShowCommuResultCutIn(data->GetResultCutInMotion(result));
  // A failure delays its cut-in by a third of a second and shortens the next wait by as much, so
  // skipping opens two seconds after the start either way: 1 + 1/3 + 2/3 or 1 + 1.
  if (hasFailed) co_await Seconds(1. / 3);
  cutIn->ShowCommuResult(result);
  co_await Seconds(hasFailed ? 2. / 3 : 1);
  skip.EnableSkip();
  co_await Seconds(hasFailed ? CommuFailedCutIn::duration - 0.9 : 5. / 3);
  characters->HideCommuResultCutIn();
  co_await Seconds(hasFailed ? 0.5 : 5. / 6);
}

static Task<> WaitForSkillEnd(Skippable skip) {
  skip.EnableSkip();
  co_await Seconds(0.9);
}

Task<> IkuseiViewManager::PresentResult(ScenarioResultView::FinalInfo info) {
  miniChara->Show(info.mini_chara_card_id());
  // Medal 0 means that there is no effect to load. Any other is awaited here, before the result is
  // shown.
  if (const int medal = int(info.charaInfo->set_medal_id); medal != 0)
    co_await Manager::ResourceManager::Instance()->GetObjectAsync(fmt::format("medal_effect_{}", medal));

  ScenarioResultView& result = *scenarioResult;
  // The handlers are in place before Show, so no press can come too early for them.
  result.onOK.Add(*this, [this, motion = MotionInfo{"exp_normal01", "idle_pose01", ""}] {
    StartTask(layered2dCharacter->AnimateKakusei(motion));
    StartTask(scenarioResult->AnimateKakusei());
    StartTask(miniChara->AnimateKakusei());
  });
  result.onClear.Add(*this, [this] { background->SetOrderInLayer(-100); });
  result.Show(miniChara->MiniCharaTexture(), info, data->GetDropItemShownScenarioResult());
}

Task<> IkuseiViewManager::ShowSkillCutIn(SkillCutInInfo info, bool isAuto) {
  const Skippable skip, skipEnd;
  // The same skip goes to Play and into the sequence, which decides when skipping becomes
  // possible.
  const bool isSkipped = co_await skip.Play(PlaySkill(info, isAuto, skip));
  layered2dCharacter->HideSkillCutIn(info.partner);
  // Without a skip the skill view stays up to 0.9 s longer than the partner, under a second skip
  // that is open at once.
  if (!isSkipped) co_await skipEnd.Play(WaitForSkillEnd(skipEnd));
  cutIn->skillCutInView->HideSkillCutIn();
}

Task<bool> IkuseiViewManager::ShowCommuResultCutIn(CommuResultType result) {
  const Skippable skip;
  const bool isSkipped = co_await skip.Play(PlayCommuResult(result, skip));
  cutIn->SkipResultCutIn();
  // A skipped sequence may not have reached its own hiding of the cut-in, so that is made up for
  // here.
  if (isSkipped) {
    layered2dCharacter->HideCommuResultCutIn();
    co_await UnscaledSeconds(0.25);
  }
  // Brings back the character that PlayCommuResult hid, on both paths.
  ShowMainCharacter();
  co_return isSkipped;
}

Task<> IkuseiViewManager::ShowCommuResultCutIn(CommuResultType result, Ref<ModePlate> plate) {
  ClearBottomArea();
  plate->ShowCutInPlate();
  // The plate is cut short only together with the result.
  if (co_await ShowCommuResultCutIn(result)) plate->SkipCutInPlate();
}

void IkuseiViewManager::ShowScenarioResult(const Manager::IkuseiData::PartResultInfo::FinalInfo& info) {
  // PresentResult takes info by value, so the task keeps its own FinalInfo after this call
  // returns.
  StartTask(PresentResult(info));
}

}  // namespace Ikusei
