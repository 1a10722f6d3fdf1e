/*
 * Fixes the outcome of each interaction by its turn, and derives later turns from the player's
 * choices. RecordCommu and RecordRest store turns 1, 7 and 8 only, the keys that the map starts
 * with; other turns leave no record. HasRestedIn and GetParamsOfTurn1 use at(), so they may ask
 * for these turns only.
 */
#include "training/tutorial/forced/tutorial_course.h"

#include "core/random.h"
#include "data/training/ikusei_util.h"

namespace Ikusei {

CommuResultType TutorialCourse::RecordCommu(int turn, ParamType type) {
  CommuResultType result = CommuResultType::Success;
  // Turn 8 fails only if the player interacted in turn 7.
  if (turn == failureTurn && !HasRestedIn(firstFreeTurn)) result = CommuResultType::Failed;
  if (turn == greatSuccessTurn) result = CommuResultType::GreatSuccess;
  if (commuTurnResults.contains(turn)) commuTurnResults[turn] = {turn, result, type};
  return result;
}

void TutorialCourse::RecordRest(int turn) {
  if (commuTurnResults.contains(turn)) commuTurnResults[turn] = {.turn = turn, .isRest = true};
}

bool TutorialCourse::PartnersGive(int turn) { return turn == partnerGiftTurn || IsFreeTurn(turn) || turn >= lastTurn; }

// A rest in turn 7 is praised in turn 8; a first rest in turn 8 is praised in turn 9.
bool TutorialCourse::IsPraiseTurn(int turn) const {
  if (HasRestedIn(firstFreeTurn)) return turn == failureTurn;
  return HasRestedIn(failureTurn) && turn == episodeTurn;
}

bool TutorialCourse::IsForcedRestTurn(int turn) const {
  return turn == episodeTurn && !HasRestedIn(firstFreeTurn) && !HasRestedIn(failureTurn);
}

TutorialCourse::Buttons TutorialCourse::EnabledButtons(int turn) const {
  if (turn == restTurn) return {.rest = true};
  if (turn == sageBookTurn) return {.see = true};
  if (IsForcedRestTurn(turn)) return {.rest = true, .back = true};
  if (IsFreeTurn(turn)) return {.see = true, .commu = true, .rest = true, .back = true};
  // Only interactions in the other turns up to 10, and nothing at all in turn 11.
  return {.commu = turn >= 1 && turn < lastTurn};
}

std::pair<ParamType, ParamType> TutorialCourse::GetParamsOfTurn1() const {
  using enum ParamType;
  // Indexed by the parameter's value, so the order must follow ParamType.
  constexpr ParamType paired[] = {None, Pride, Relax, Cool, Happy, Passion};
  const ParamType chosen = commuTurnResults.at(1).param;
  return {chosen, IkuseiUtil::IsParam(chosen) ? paired[size_t(chosen)] : None};
}

static ParamType DrawOneWith(ParamValue params, int value) {
  std::vector<ParamType> equals;
  for (const ParamType param : IkuseiUtil::ParamTypeList)
    if (params.GetVal(param) == value) equals.push_back(param);
  // Relies on Int leaving out its upper bound.
  return equals[size_t(Random::Shared().Int(0, int(equals.size())))];
}

TutorialCourse::Extremes TutorialCourse::ExtremesOf(ParamValue params) {
  const auto [least, most] = std::ranges::minmax(params.ToList());
  // Without a difference, top and bottom would be drawn from the same parameters.
  if (least == most) return {.areAllEqual = true};
  return {.top = DrawOneWith(params, most), .bottom = DrawOneWith(params, least)};
}

}  // namespace Ikusei
