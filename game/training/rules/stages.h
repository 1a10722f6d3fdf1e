// The stages of a run, without any screen. Each function changes the run's state, and returns what to show and which
// stage follows.
// The presenter adds the views; the simulator calls the same functions without any:
//
//   const StageResult result = Stages::OnEndTurn(data);
//   Stages::Save(data, result);  // before anything is shown: a resumed run goes on at result.next
//   ... show result's cut-ins; then, while there are remaining notices: dequeue, ApplyNotice, show, SaveData(next) ...
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

struct StageResult {
  Notices notices;
  std::vector<SkillCutInInfo> cutIns;
  ComebackTimingType next{};
  int remainingTurn = -1;     // for the cut-in of a turn; -1: there is none
  bool opensSubTurn = false;  // the sub-turn has a cut-in, too
  ItemDrop drop;
};

// The episodes of a frame, which are played one after another.
struct FrameEpisodes {
  std::vector<IkuEpiId> episodes;
  ComebackTimingType next{};  // also the stage that the episodes' saves name
};

namespace Stages {

void Save(IkuseiDataManager& data, const StageResult& result);  // also saves the result's notices, as not shown yet

// Changes the run as a notice requires when it is shown. Returns the episode for which the notice stands, if any; its
// saves name the stage OnEndActionSelect.
std::optional<IkuEpiId> ApplyNotice(IkuseiDataManager& data, const NoticeInfo& notice);

// ---- the scene opens

// Call it after Initialize. Makes a new run's first save, and builds the part's turns.
void Open(IkuseiDataManager& data);

struct Comeback {
  ComebackTimingType stage{};  // ShowPartSelect if the server is already in the next part
  bool isInEpisode = false;    // the frame's remaining episodes play first; the current one continues where it stopped
};
// Leaves only those remaining notices that must be shown again. serversParts: the parts with which the run may go on,
// as the server says. hasSpotClosed: the run ends with this part.
Comeback OnComeback(IkuseiDataManager& data, const std::vector<IkuPartId>& serversParts, bool hasSpotClosed);

// ---- in the order of a run

StageResult OnStartScenario(IkuseiDataManager& data);
StageResult OnStartPart(IkuseiDataManager& data);
// If the spot has closed, there is nothing to show: it sets IsShowEndReleaseWindow, and OnEndPart follows.
StageResult OnStartTurn(IkuseiDataManager& data);
// If a mode acts by itself here, the player's action has ended.
StageResult OnStartActionSelect(IkuseiDataManager& data);
void OnTheWayActionSelect(IkuseiDataManager& data);  // for a run that is resumed during the choice

// The player's actions. A rest has two steps, between which the buttons disappear.
StageResult UseItem(IkuseiDataManager& data, int idx);  // afterwards the player still chooses an action
struct CommuResult : StageResult {
  bool isForcedRest = false;
};
CommuResult ExecCommu(IkuseiDataManager& data, ParamType type);
Notices PrepareRest(IkuseiDataManager& data);
StageResult ExecRest(IkuseiDataManager& data, Notices prepared);
// A mode's own action. endsTurn false: it is free, and the player still chooses an action.
StageResult ExecSpecial(IkuseiDataManager& data, bool endsTurn, const std::function<Notices()>& action);
// The two steps of ExecSpecial. An action that triggers no skills or items calls only EndAction.
Notices BeginAction(IkuseiDataManager& data);
StageResult EndAction(IkuseiDataManager& data, Notices notices);

// None in a sub-turn: then call OnEndActionSelectSubTurn.
std::optional<StageResult> OnEndActionSelect(IkuseiDataManager& data);
StageResult OnEndActionSelectSubTurn(IkuseiDataManager& data);

// The next three functions save by themselves.
FrameEpisodes OnStartBeforeFrameEpisode(IkuseiDataManager& data);
void OnEndBeforeFrameEpisode(IkuseiDataManager& data);  // OnStartAfterFrameEpisode follows at once
FrameEpisodes OnStartAfterFrameEpisode(IkuseiDataManager& data);

StageResult OnEndAfterFrameEpisode(IkuseiDataManager& data);
StageResult OnSubTurn(IkuseiDataManager& data);
StageResult OnEndTurn(IkuseiDataManager& data);
StageResult OnEndPart(IkuseiDataManager& data);
StageResult OnEndScenario(IkuseiDataManager& data);  // `next` is only for the save; the part's result is shown first

// ---- between parts

struct PartResult {
  std::vector<Manager::MedalId> beforeTurnMedalIds, currentMedalIds;  // with the last part's result, and with this one
  bool isEndSpot = false;                                             // the spot has closed, so the run can only end
};
PartResult ShowPartResult(IkuseiDataManager& data);
// Writes the pending save, and stores the report for the request that sends it.
void StoreReport(IkuseiDataManager& data);
void ShowPartSelect(IkuseiDataManager& data, const std::vector<IkuPartId>& partIds);  // starts the first of these parts

}  // namespace Stages

}  // namespace Ikusei
