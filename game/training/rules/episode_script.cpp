/*
 * Drives one episode through its script: a cursor walks the commands, while the state of the run
 * lives in IkuseiDataManager. Step records the command it reaches and settles conditions at once,
 * so the cursor already has its follower when the caller sees the command. Gain and Select write
 * the effects of a command to the run and save it under the episode's timing. Finish comes last,
 * because it erases the record from which a resumed script finds its place.
 */
#include "training/rules/episode_script.h"

#include "training/rules/rules.h"

namespace Ikusei {

using story::ConditionCommandType, story::IkuConditionCommandType, story::IkuGetCommandType,
    story::IkuGoTurnCommandType;

EpisodeScript::EpisodeScript(IkuseiDataManager& data, IkuEpiId id, const story::StoryInfo& story,
                             ComebackTimingType timing, bool startOnTheWay)
    : data(data), id(id), timing(timing), cursor(story) {
  data.SetCurrentEpisodeId(id);
  if (!startOnTheWay) return;
  // With an empty record the lookup is for -1. If no command is found, the cursor is set to the
  // end instead of starting the script again.
  const story::CommandInfo* last = cursor.Find(data.GetCurrentEpisodeLastCommandId());
  cursor.next = last ? last->GetNextCommandId(0) : story::noCommand;
  data.Trace("restart function id : {}", cursor.next);
}

// A command is recorded before it runs, so the last recorded command in a save is the one that saved.
bool EpisodeScript::Step() {
  do {
    // A command that names itself as its follower ends the script, which would otherwise repeat it
    // forever.
    const bool goesOn = cursor.Step() && cursor.next != Current().Id;
    data.AddCurrentEpisodeCommandIdList(goesOn ? Current().Id : story::noCommand);
    if (!goesOn) return false;
    data.Trace("command type : {}   function id : {}   command name : {}", Current().CommandType, Current().Id,
               Current().CommandName);
  } while (!Command());
  ApplyBranch();
  return true;
}

void EpisodeScript::ApplyBranch() {
  if (const auto* choice = Command().As<ConditionCommandType::Param>()) {
    // An answer given as 2 comes back as branch 1; a question without an answer takes the script's
    // own default.
    cursor.Branch(data.GetSelectedBranch(choice->paramName).value_or(choice->unasked));
  } else if (const auto* read = Command().As<IkuConditionCommandType::EpiRead>()) {
    // The test for a read episode ignores the range, hence the zeros.
    BranchIf(data.IsMatch(IkuKeyParamType::epi_read, read->epiId, 0, 0));
  } else if (const auto* status = Command().As<IkuConditionCommandType::Status>()) {
    BranchIf(data.CheckEpisodeStatus(status->paramType, status->paramCode, status->minVal, status->maxVal));
  } else if (Command().As<IkuGoTurnCommandType::Turn>()) {
    data.SetTurnNo(1);  // the script's turn number is ignored
    goesToTurnStart = true;
  }
}

void EpisodeScript::BranchIf(bool holds) {
  data.Trace(
      "IkuCondition 不具合あれば被疑箇所。nextCommand.GetNextCommandId(1):{}, nextCommand.GetNextCommandId(0):{}",
      Current().GetNextCommandId(1), Current().GetNextCommandId(0));
  cursor.Branch(holds ? 1 : 0);
}

// A resumed run continues after this command, so the save must include the skills that it triggers.
EpisodeScript::Gained EpisodeScript::Gain() {
  // On any other command the notice stays blank, but it is still recorded, skills still fire and
  // the run is still saved.
  const auto* gain = Command().As<IkuGetCommandType::Status>();
  Gained gained;
  if (gain) gained.notice = data.AddEpisodeIkuGet(gain->paramType, gain->paramCode, gain->value);
  data.AddCurrentEpisodeIkuGetNoticeList(gained.notice);
  gained.skills = FireSkills();
  data.SaveData(timing);
  return gained;
}

std::optional<StageResult> EpisodeScript::FireSkills() {
  // Skills are activated at every timing; outside the two frames, or at another trigger time,
  // their notices are simply not returned.
  Notices notices = data.ActivateSkill();
  const bool isInFrame =
      timing == ComebackTimingType::OnEndBeforeFrameEpisode || timing == ComebackTimingType::OnEndAfterFrameEpisode;
  if (!isInFrame || data.CurrentTiming() != IkuSkillTriggerTime::after_action_report) return {};
  return StageResult{.notices = std::move(notices), .cutIns = data.CheckSkillCutin(), .next = timing};
}

void EpisodeScript::Select(int selectionId, int selectionNo, const std::string& selectedText) {
  // Recorded before the timing is tested, so later branches can read the answer even when nothing
  // is saved.
  data.AddEpisodeSelection(selectionId, selectionNo);
  if (timing == ComebackTimingType::None) {
    IkuseiUtil::DisplayLogIfDebugOrEditor("エラー\n選択肢を想定していないエピソード", 5);
    return;
  }
  data.log.AddLogSystemMessageOneBox(selectedText);
  data.AddCurrentEpisodeSelectionTextList(selectedText);
  data.SaveData(timing);
}

Notices EpisodeScript::Finish() {
  // The cold is drawn before the save, so the save includes its result. It is returned after the
  // mode's gain, and either notice may be blank.
  const NoticeInfo cold = data.LotteryEpisodeGetCold(id);
  data.SaveData(timing);
  data.ClearCurrentEpisodeData(id);
  // ClearCurrentEpisodeData removes just this episode from the elected ones; a jump to turn 1 must
  // drop the others too.
  if (goesToTurnStart) data.ClearElectionEpisode();
  const std::optional<NoticeInfo> modesGain = data.ExecSpecialCommandProcessOnEpisodeLast(id);
  if (modesGain) data.SaveData(timing);
  return {modesGain.value_or(NoticeInfo()), cold};
}

}  // namespace Ikusei
