/*
 * Runs a training run as a chain of stages: a stage function changes the run's data and usually
 * returns the notices and cut-ins to show, with the stage that follows. Within a stage the timing
 * is set first, then skills and items are triggered for it, and the cut-ins are collected last
 * from the skills that have worked. A turn goes from its start over the player's action, the
 * episodes before and after, and possibly a sub turn, to its end, which leads to the next turn or
 * out of the part. The state is kept in IkuseiDataManager. Saves store the stage to go on with,
 * and OnComeback uses it to resume.
 */
#include "training/rules/stages.h"

#include "data/training/part_result_info.h"
#include "data/training/resin_tables.h"
#include "training/rules/rules.h"

namespace Ikusei::Stages {

using Stage = ComebackTimingType;
using Timing = IkuSkillTriggerTime;

// The timing must be set before the call of ActivateSkill, which picks the skills by it. It stays
// set afterwards, until another stage changes it.
static Notices FireSkillsAndItems(IkuseiDataManager& data, Timing timing) {
  data.SetCurrentTiming(timing);
  Notices notices = data.ActivateSkill();
  Append(notices, data.ActivateItem());
  return notices;
}

// CheckSkillCutin also starts the periods of the skills that have worked, so a stage that triggers
// skills has to finish through here even if it expects no cut-in.
static StageResult WithCutIns(IkuseiDataManager& data, Notices notices, Stage next) {
  return {.notices = std::move(notices), .cutIns = data.CheckSkillCutin(), .next = next};
}

// The notices are an argument, so the skills and items are done before WithCutIns asks which of
// them worked.
static StageResult Fire(IkuseiDataManager& data, Timing timing, Stage next) {
  return WithCutIns(data, FireSkillsAndItems(data, timing), next);
}

static bool HasSpotClosed(IkuseiDataManager& data) { return Store().resin_table->IsEndReleaseResin(data.GetResinId()); }

// Stores the stage that comes next, not the one just finished, so a resumed run doesn't apply the
// same effects twice. The notices are handed over before the save, so that those not yet shown can
// be part of it.
void Save(IkuseiDataManager& data, const StageResult& result) {
  data.SetRemainingNotice(result.notices);
  data.SaveData(result.next);
}

// ---- the developers' forced values

static void AddDebugNotice(Notices& notices) {
  // Carries the four switches in value1 to value4: parameters, characteristics, stamina, love.
  // Nothing is forced yet; that happens when the notice reaches ApplyNotice.
  if (!IkuseiUtil::IsDebugOrEditor()) return;
  const IkuseiDebug& debug = IkuseiDebug::Current();
  notices.emplace_back(NoticeType::DebugParam, int(debug.IsParamDebug), int(debug.IsCharacteristicDebug),
                       int(debug.IsStaminaDebug), int(debug.IsLoveDebug));
}

static void ForceDebugValues(IkuseiDataManager& data, const NoticeInfo& notice) {
  const IkuseiDebug& debug = IkuseiDebug::Current();
  if (notice.value2 == 1 && debug.DebugCharacteristicsList)
    data.DebugForceCurrentCharacteristic(*debug.DebugCharacteristicsList);
  // One index serves both lists, parameters and partner slots, so there must be at least as many
  // slots as parameters. A value that isn't set leaves the run's own value in place.
  for (size_t i = 0; i < ParamTypeList.size(); ++i) {
    if (notice.value1 == 1 && debug.DebugParamValues[i])
      data.DebugForceCurrentParam(ParamTypeList[i], *debug.DebugParamValues[i]);
    if (notice.value4 == 1 && debug.DebugLoveValues[i])
      data.SetPartnerCharacterLoveValue(IkuseiUtil::PartnerTypeList[i], *debug.DebugLoveValues[i]);
  }
  if (notice.value3 == 1 && debug.DebugStaminaValue) data.SetStamina(*debug.DebugStaminaValue);
}

// Carries out what a notice does beyond being shown. It returns the episode that must now be
// played, or nothing.
std::optional<IkuEpiId> ApplyNotice(IkuseiDataManager& data, const NoticeInfo& notice) {
  switch (notice.type) {
    case NoticeType::RestEpisode:
      data.settings.InEpisode = true;
      data.RestEpisodeOccurrenceAction(IkuEpiId(notice.value1));
      return IkuEpiId(notice.value1);
    case NoticeType::CommuForceRestEpisode:  // noted as an elected episode, so that a resumed run plays it to its end
      data.SetElectionEpisode({data.GetIkuKegadeyasumiEpisodeId()});
      return data.GetIkuKegadeyasumiEpisodeId();
    case NoticeType::DebugParam:
      ForceDebugValues(data, notice);
      return {};
    default:
      return {};
  }
}

// ---- the scene opens

void Open(IkuseiDataManager& data) {
  // A new run is saved at once, so that it can be resumed from its very first stage. A resumed run
  // must not be saved here, as that would replace its stage by the first one.
  if (!data.IsComeback) data.SaveData(Stage::OnStartScenario);
  if (IkuseiDebug::Current().SetStartPartNo) data.SetDebugStartPartNo();
  if (IkuseiDebug::Current().SetStartTurnNo) data.SetDebugStartTurnNo();
  // Comes after the forced part and turn numbers, so that the turn data is built for them.
  data.RebuildTurnData();
}

// A rest counts its episode before it plays. For a run that was interrupted in between, the episode is played now, so
// that its gains aren't lost.
static void ElectPendingRestEpisode(IkuseiDataManager& data) {
  // Takes notices from the list until no rest episode is left in it. Those in front of it are
  // counted and applied on the way, and those behind the last one stay in the list.
  while (std::ranges::count(data.State().remainingNoticeList, NoticeType::RestEpisode, &NoticeInfo::type) > 0) {
    const NoticeInfo notice = data.DequeueRemainigNotice();
    data.CountGain(notice);
    ApplyNotice(data, notice);
  }
}

// Finds the stage at which an interrupted run goes on, and whether an episode has to be played
// first. The checks go from the strongest reason to the weakest: a closed spot, a run that hasn't
// begun, a part that must be chosen again, and then a pending episode.
Comeback OnComeback(IkuseiDataManager& data, const std::vector<IkuPartId>& serversParts, bool hasSpotClosed) {
  Stage stage = data.ComebackTiming;
  data.Trace("ComebackTiming : {}", int(stage));
  if (hasSpotClosed) {
    data.Trace("Force End Scenario : OnComeBack");
    data.IsShowEndReleaseWindow = true;
    stage = std::max(stage, Stage::OnEndPart);  // in the enumeration, the stages of the end come after all others
  }
  // Open saved this run before its first stage, so there is no turn, notice or episode to restore.
  if (stage == Stage::OnStartScenario) return {stage};

  data.ReloadDropProb();
  data.RebuildTurnData();
  // If the server doesn't list the saved part, the run can't continue in it and goes to the choice
  // of a part, whatever stage was saved.
  if (stage == Stage::ShowPartSelect || !Contains(serversParts, data.CurrentPartID())) {
    data.Trace("saveData partid : {}", int(data.CurrentPartID()));
    return {Stage::ShowPartSelect};
  }
  // Must come before the test for an episode below, because applying these notices can make one
  // current or elected.
  ElectPendingRestEpisode(data);
  const bool isInEpisode = data.CurrentEpisodeId() != IkuEpiId{} || !data.State().electionEpisode.empty();
  data.settings.InEpisode = isInEpisode;
  // Without an episode to play, the notices that were left over are dropped; with one, they are
  // kept.
  if (!isInEpisode) data.DropMissedNotices();
  return {stage, isInEpisode};
}

// ---- up to the player's choice

StageResult OnStartScenario(IkuseiDataManager& data) {
  data.DebugLog("OnStartScenario");
  return data.AtStage(Stage::OnStartScenario, [&] { return Fire(data, Timing::before_scenario, Stage::OnStartPart); });
}

static StageResult StartPart(IkuseiDataManager& data) {
  // With just the turn forced, it is set again at the start of each part. If the part is forced
  // too, the turn set in Open stands.
  if (IkuseiDebug::Current().SetStartTurnNo && !IkuseiDebug::Current().SetStartPartNo) data.SetDebugStartTurnNo();
  data.ReloadDropProb();
  data.RebuildTurnData();
  // Timing none is triggered like any other timing: skills whose trigger time is none are drawn
  // here.
  return Fire(data, Timing::none, Stage::OnStartTurn);
}

StageResult OnStartPart(IkuseiDataManager& data) {
  data.DebugLog("OnStartPart");
  return data.AtStage(Stage::OnStartPart, [&] { return StartPart(data); });
}

static StageResult StartTurn(IkuseiDataManager& data) {
  data.SetCurrentTiming(Timing::turn_start);
  data.log.RemoveLogElapsedTurn();
  data.RecoverStaminaTurnStart();
  // A closed spot ends the part right away. By then stamina has been recovered, but no skill has
  // been drawn and no notice made for this turn.
  if (HasSpotClosed(data)) {
    data.IsShowEndReleaseWindow = true;
    return {.next = Stage::OnEndPart};
  }

  // The condition is settled before the skills are triggered, so a skill that requires a certain
  // condition is tested against that of the new turn.
  Notices notices = data.RecoverConditionTurnStart();
  Append(notices, data.ChangeConditionTurnStart());
  data.ExecSpecialCommandProcessOnStartTurn();
  Append(notices, FireSkillsAndItems(data, Timing::turn_start));
  data.LotteryPartnerCharacterJoin();
  AddDebugNotice(notices);
  StageResult result = WithCutIns(data, std::move(notices), Stage::OnStartActionSelect);
  result.remainingTurn = data.GetTurnRemainingNum();
  return result;
}

StageResult OnStartTurn(IkuseiDataManager& data) {
  data.DebugLog("OnStartTurn");
  return data.AtStage(Stage::OnStartTurn, [&] { return StartTurn(data); });
}

// The skills of all three timings are triggered before any item.
static StageResult StartActionSelect(IkuseiDataManager& data) {
  // The timings are gone through twice, first for skills and then for items. In turn 1 that is 1,
  // 2, 3 and again 1, 2, 3; in later turns it is 2, 3 and 2, 3. Either way before_action_3 is the
  // timing left for the player's choice.
  Notices notices;
  for (const bool areSkills : {true, false})
    for (const Timing timing : {Timing::before_action_1, Timing::before_action_2, Timing::before_action_3}) {
      if (timing == Timing::before_action_1 && data.CurrentTurnNo() != 1) continue;
      data.SetCurrentTiming(timing);
      Append(notices, areSkills ? data.ActivateSkill() : data.ActivateItem());
    }
  Append(notices, data.ExecSpecialCommandProcessOnStartActionSelect());
  StageResult result = WithCutIns(data, std::move(notices), Stage::OnTheWayActionSelect);
  // Moves the items on after they have been triggered, so in this stage they still work with the
  // progress of the earlier turns.
  data.PlusItemProgressTurn();
  return result;
}

StageResult OnStartActionSelect(IkuseiDataManager& data) {
  data.DebugLog("OnStartActionSelect");
  return data.AtStage(Stage::OnStartActionSelect, [&] { return StartActionSelect(data); });
}

void OnTheWayActionSelect(IkuseiDataManager& data) {
  // A normal turn already has this timing from StartActionSelect; for a sub turn it is set here
  // each time the choice is open.
  if (data.InSubTurn()) data.SetCurrentTiming(Timing::before_action_3);
}

// ---- actions

StageResult UseItem(IkuseiDataManager& data, int idx) {
  // Using an item doesn't end the turn, so the player returns to the choice.
  return {.notices = data.UseItem(idx), .next = Stage::OnTheWayActionSelect};
}

// Opens an action that ends the turn. The notices must be passed on to EndAction, which also
// collects the cut-ins of the skills triggered here and of those that work during the action.
Notices BeginAction(IkuseiDataManager& data) { return FireSkillsAndItems(data, Timing::before_action_report); }

StageResult EndAction(IkuseiDataManager& data, Notices notices) {
  return WithCutIns(data, std::move(notices), Stage::OnEndActionSelect);
}

// An action that leaves the turn open doesn't trigger the skills and items of
// before_action_report; they wait for the action that ends it. The cut-ins are collected in both
// cases.
StageResult ExecSpecial(IkuseiDataManager& data, bool endsTurn, const std::function<Notices()>& action) {
  Notices notices = endsTurn ? BeginAction(data) : Notices();
  Append(notices, action());
  return WithCutIns(data, std::move(notices), endsTurn ? Stage::OnEndActionSelect : Stage::OnTheWayActionSelect);
}

// Replaces each effect by a notice after the first change of stamina; each notice starts at the value with which the
// previous one ended.
static void ApplyStaminaEffects(IkuseiDataManager& data, Notices& notices) {
  std::vector<int> amounts;
  // The test both collects the amount and marks the notice for removal. This must be finished
  // before the search below, since erasing would invalidate the position found.
  std::erase_if(notices, [&](const NoticeInfo& notice) {
    if (notice.type == NoticeType::StaminaEffectType23) amounts.push_back(notice.value1);
    return notice.type == NoticeType::StaminaEffectType23;
  });
  // Example: the first change ends at 60 and the effects are 5 and 10. They follow it as 60 to 65
  // and 65 to 75, if no upper limit cuts them. Without a change of stamina, the first gain goes to
  // the end of the list with its own starting value, and the next ones follow it.
  auto step = std::ranges::find(notices, NoticeType::Stamina, &NoticeInfo::type);
  for (const int amount : amounts) {
    NoticeInfo gain = data.AddStamina(amount);
    if (step != notices.end()) gain.value1 = step++->value2;
    step = notices.insert(step, gain);
  }
}

CommuResult ExecCommu(IkuseiDataManager& data, ParamType type) {
  Notices notices = BeginAction(data);
  // Asked after BeginAction, so it takes into account what the skills and items have just changed.
  const bool isForcedRest = data.IsForceRestExecCommu();
  Notices own = isForcedRest ? data.ExecCommuForceRest() : data.ExecCommu(type);
  if (!isForcedRest) ApplyStaminaEffects(data, own);
  Append(notices, own);
  CommuResult result{EndAction(data, std::move(notices)), isForcedRest};
  // Needs the finished notices and cut-ins, so it comes after EndAction. A forced rest skips it.
  if (!isForcedRest) data.SaveNoticeAtCommuSuccess(result.notices, result.cutIns);
  return result;
}

// The pause and the clearing are added only if skills or items have reported something; otherwise
// the rest begins at once. The result belongs in ExecRest, which adds the notices of the rest and
// ends the action.
Notices PrepareRest(IkuseiDataManager& data) {
  Notices notices = BeginAction(data);
  if (!notices.empty()) Append(notices, {NoticeType::WaitTouch, NoticeType::ClearMessage});
  return notices;
}

StageResult ExecRest(IkuseiDataManager& data, Notices prepared) {
  Append(prepared, data.ExecRest());
  return EndAction(data, std::move(prepared));
}

// ---- after the action

std::optional<StageResult> OnEndActionSelect(IkuseiDataManager& data) {
  data.DebugLog("OnEndActionSelect");
  data.settings.InEpisode = false;
  data.log.AddLogSeparator();
  // A sub turn gets no result here and ends in OnEndActionSelectSubTurn, without a drop or frame
  // episodes. The episode flag and the log above are handled for both kinds of turn.
  if (data.InSubTurn()) return {};
  return data.AtStage(Stage::OnEndActionSelect, [&] {
    Notices notices = FireSkillsAndItems(data, Timing::after_action_report);
    const ItemDrop drop = data.LotteryItemDrop();
    StageResult result = WithCutIns(data, std::move(notices), Stage::OnStartBeforeFrameEpisode);
    result.drop = drop;
    return result;
  });
}

StageResult OnEndActionSelectSubTurn(IkuseiDataManager& data) {
  data.DebugLog("OnEndActionSelectSubTurn");
  StageResult result = Fire(data, Timing::after_action_report, Stage::OnEndTurn);
  // Reset after the skills and items have been triggered, so that they still see the sub turn, and
  // before the turn ends, so that the next one begins as a normal turn.
  data.SetInSubTurn(false);
  return result;
}

// The episodes are drawn before the save, and the save names the stage that ends the frame. A run
// interrupted during the episodes therefore resumes behind the draw instead of drawing again.
static FrameEpisodes StartFrame(IkuseiDataManager& data, IkuEpiFrame frame, Stage next) {
  data.settings.InEpisode = true;
  FrameEpisodes drawn{data.GetCurrentFrameEpisode(frame), next};
  data.SaveData(next);
  return drawn;
}

FrameEpisodes OnStartBeforeFrameEpisode(IkuseiDataManager& data) {
  data.DebugLog("OnStartBeforeFrameEpisode");
  return StartFrame(data, IkuEpiFrame::before, Stage::OnEndBeforeFrameEpisode);
}

void OnEndBeforeFrameEpisode(IkuseiDataManager& data) {
  data.DebugLog("OnEndBeforeFrameEpisode");
  data.settings.InEpisode = false;
  data.SaveData(Stage::OnStartAfterFrameEpisode);
  data.log.AddLogSeparator();
}

FrameEpisodes OnStartAfterFrameEpisode(IkuseiDataManager& data) {
  data.DebugLog("OnStartAfterFrameEpisode");
  return StartFrame(data, IkuEpiFrame::after, Stage::OnEndAfterFrameEpisode);
}

StageResult OnEndAfterFrameEpisode(IkuseiDataManager& data) {
  data.DebugLog("OnEndAfterFrameEpisode");
  data.settings.InEpisode = false;
  StageResult result = Fire(data, Timing::after_atoepi, data.IsThereSubTurn() ? Stage::OnSubTurn : Stage::OnEndTurn);
  data.log.AddLogSeparator();
  return result;
}

StageResult OnSubTurn(IkuseiDataManager& data) {
  data.DebugLog("OnSubTurn");
  // Set before the skills and items are triggered, so that they already see the sub turn.
  data.SetInSubTurn(true);
  StageResult result =
      data.AtStage(Stage::OnSubTurn, [&] { return Fire(data, Timing::before_action_3, Stage::OnTheWayActionSelect); });
  result.opensSubTurn = true;
  return result;
}

static StageResult EndTurn(IkuseiDataManager& data) {
  data.voices.ClearCommuSerifData();
  // Decided before PlusTurn changes the number. A turn number beyond the count also ends the part.
  const bool isLastTurn = data.CurrentTurnNo() >= data.GetTurnCount();
  StageResult result = Fire(data, Timing::turn_finish, isLastTurn ? Stage::OnEndPart : Stage::OnStartTurn);
  // Must follow Fire: the skills of turn_finish still belong to this turn, and the reset clears
  // the record of what has worked, which the cut-ins are taken from.
  data.ResetActivatableSkill();
  // The number isn't raised after the last turn. Since the remaining turns are read below this
  // line, they are those of the turn about to start.
  if (!isLastTurn) data.PlusTurn();
  if (data.GetTurnRemainingNum() == 1) AddDebugNotice(result.notices);
  return result;
}

StageResult OnEndTurn(IkuseiDataManager& data) {
  data.DebugLog("OnEndTurn");
  return data.AtStage(Stage::OnEndTurn, [&] { return EndTurn(data); });
}

// Reached after the last turn, or earlier if the spot has closed. In the second case too, a part
// that isn't the last leads to ShowPartResult, which reports the closing.
StageResult OnEndPart(IkuseiDataManager& data) {
  data.DebugLog("OnEndPart");
  return data.AtStage(Stage::OnEndPart, [&] {
    return Fire(data, Timing::part_finish, data.IsLastPart() ? Stage::OnEndScenario : Stage::ShowPartResult);
  });
}

StageResult OnEndScenario(IkuseiDataManager& data) {
  data.DebugLog("OnEndScenario");
  return Fire(data, Timing::after_scenario, Stage::CallPartResultAPIAndEndFinish);
}

// ---- between parts

PartResult ShowPartResult(IkuseiDataManager& data) {
  data.DebugLog("ShowPartResult");
  // Copied before the update, so that the result holds the medals from before and after and the
  // new ones can be told apart.
  std::vector<MedalId> before = data.CurrentMedalIdList();
  data.UpdateCurrentMedalIdList();
  return {std::move(before), data.CurrentMedalIdList(), data.IsShowEndReleaseWindow || HasSpotClosed(data)};
}

void StoreReport(IkuseiDataManager& data) {
  data.SaveSafetyFile();
  Store().iku_part_result_info = data.GetPartResultInfo();
}

void ShowPartSelect(IkuseiDataManager& data, const std::vector<IkuPartId>& partIds) {
  // Takes the first part of the list; at() throws if there is none.
  data.StartNextPart(partIds.at(0));
}

}  // namespace Ikusei::Stages

namespace Ikusei {

// Runs the stage's step and ignores which stage it is. Many of the stage functions pass their step
// through here, while their log line comes before it.
StageResult IkuseiDataManager::AtStage(ComebackTimingType, const std::function<StageResult()>& common) {
  return common();
}

}  // namespace Ikusei
