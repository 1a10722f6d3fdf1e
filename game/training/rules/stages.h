// The stages of a run, as far as they are rules. Each changes the state and returns what is to be shown, and which
// stage follows. The presenter puts its views around them; the simulator calls the same functions with nothing in
// between:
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
  int remainingTurn = -1;     // for the cut-in of a turn; -1: none
  bool opensSubTurn = false;  // which has a cut-in too
  ItemDrop drop;
};

// The episodes of a frame; they play one after another.
struct FrameEpisodes {
  std::vector<IkuEpiId> episodes;
  ComebackTimingType next{};  // their saves name it too
};

namespace Stages {

void Save(IkuseiDataManager& data, const StageResult& result);  // with its notices, as still to be shown

// What showing a notice does to the run. Returns the episode that the notice stands for, if any; its saves name
// OnEndActionSelect.
std::optional<IkuEpiId> ApplyNotice(IkuseiDataManager& data, const NoticeInfo& notice);

// ---- the scene opens

void Open(IkuseiDataManager& data);  // after Initialize: a new run's first save, and the part's turns

struct Comeback {
  ComebackTimingType stage{};  // ShowPartSelect when the server has moved on to the next part
  bool isInEpisode = false;    // the elected episodes play first; the current one from where it stopped
};
// Afterwards there are remaining notices only if some must be shown again. hasSpotClosed ends the run with this part.
Comeback OnComeback(IkuseiDataManager& data, const std::vector<IkuPartId>& serversParts, bool hasSpotClosed);

// ---- in the order of a run

StageResult OnStartScenario(IkuseiDataManager& data);
StageResult OnStartPart(IkuseiDataManager& data);
// At a spot that has closed there is nothing to show, IsShowEndReleaseWindow is set, and OnEndPart follows.
StageResult OnStartTurn(IkuseiDataManager& data);
StageResult OnStartActionSelect(IkuseiDataManager& data);  // a mode may act by itself: then the action has ended
void OnTheWayActionSelect(IkuseiDataManager& data);        // only for a resumed run

// The player's actions. A rest has two steps: the buttons hide between them.
StageResult UseItem(IkuseiDataManager& data, int idx);  // the player goes on choosing
struct CommuResult : StageResult {
  bool isForcedRest = false;
};
CommuResult ExecCommu(IkuseiDataManager& data, ParamType type);
Notices PrepareRest(IkuseiDataManager& data);
StageResult ExecRest(IkuseiDataManager& data, Notices prepared);
// A mode's own action. One that doesn't end the turn's choice is free: the player goes on choosing.
StageResult ExecSpecial(IkuseiDataManager& data, bool endsTurn, const std::function<Notices()>& action);
// Its steps, for an action that fires no skills or items: BeginAction does that.
Notices BeginAction(IkuseiDataManager& data);
StageResult EndAction(IkuseiDataManager& data, Notices notices);

std::optional<StageResult> OnEndActionSelect(IkuseiDataManager& data);  // nothing in a sub-turn: the next is called
StageResult OnEndActionSelectSubTurn(IkuseiDataManager& data);

// These three save by themselves.
FrameEpisodes OnStartBeforeFrameEpisode(IkuseiDataManager& data);
void OnEndBeforeFrameEpisode(IkuseiDataManager& data);  // the next follows at once
FrameEpisodes OnStartAfterFrameEpisode(IkuseiDataManager& data);

StageResult OnEndAfterFrameEpisode(IkuseiDataManager& data);
StageResult OnSubTurn(IkuseiDataManager& data);
StageResult OnEndTurn(IkuseiDataManager& data);
StageResult OnEndPart(IkuseiDataManager& data);
StageResult OnEndScenario(IkuseiDataManager& data);  // its next names the save; the part's result is shown first

// ---- between parts

struct PartResult {
  std::vector<Manager::MedalId> beforeTurnMedalIds, currentMedalIds;
  bool isEndSpot = false;  // the spot has closed: the run can only end
};
PartResult ShowPartResult(IkuseiDataManager& data);
// Writes the pending save, and puts the report into the store, from where it is posted.
void StoreReport(IkuseiDataManager& data);
void ShowPartSelect(IkuseiDataManager& data, const std::vector<IkuPartId>& partIds);  // enters the first of them

}  // namespace Stages

}  // namespace Ikusei
