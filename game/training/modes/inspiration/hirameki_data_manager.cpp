/*
 * Keeps a score from 0 to 120, raises it after actions and certain episodes, and trades it for
 * characteristics drawn from the partners. The overridden actions run the common rule first and
 * then append the notice of the points. They also keep the type of the last successful
 * interaction, which decides the amount when the same one follows. An inspiration judges its
 * result from the score, clears the score, takes the stamina and then draws.
 */
#include "training/modes/inspiration/hirameki_data_manager.h"

#include <set>

#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei {

void HiramekiDataManager::Fields(SaveArchive& a) {
  a(77, own->hiramekiPoint);
  a(78, own->lastExecCommuType);
  // A value outside the range is pulled back into it: 150 becomes 120.
  own->hiramekiPoint = std::clamp(own->hiramekiPoint, 0, MaxHiramekiPoint);
}

// ---- gathering

NoticeInfo HiramekiDataManager::PlusHiramekiPoint(int plusValue) {
  const int before = HiramekiPoint();
  own->hiramekiPoint = std::clamp(before + plusValue, 0, MaxHiramekiPoint);
  // The notice tells the change after the limit, not the amount asked for: 115 plus 10 gives 120
  // and "＋5％". At 120 already, the text is empty.
  const int change = HiramekiPoint() - before;
  return NoticeInfo(change == 0 ? "" : fmt::format("ひらめき {}{}％", change > 0 ? "＋" : "－", std::abs(change)));
}

Notices HiramekiDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The exchange stores the new type and hands back the old one in a single step, so the
  // comparison is with the action before.
  const bool isRepeated = std::exchange(own->lastExecCommuType, type) == type;
  notices.push_back(PlusHiramekiPoint(isRepeated ? constant[getPointAtContinuityCommu] : constant[getPointAtCommu]));
  return notices;
}

Notices HiramekiDataManager::WithPointsOfOtherAction(Notices notices) {
  // Any action that comes through here breaks the row, so the next success counts as a first one.
  own->lastExecCommuType = ParamType::None;
  if (HiramekiPoint() < MaxHiramekiPoint) notices.push_back(PlusHiramekiPoint(constant[getPointAtOtherThanCommu]));
  return notices;
}

Notices HiramekiDataManager::FailedCommu(ParamType type) {
  return WithPointsOfOtherAction(IkuseiDataManager::FailedCommu(type));
}

Notices HiramekiDataManager::ExecCommuForceRest() {
  return WithPointsOfOtherAction(IkuseiDataManager::ExecCommuForceRest());
}

Notices HiramekiDataManager::ExecRest() { return WithPointsOfOtherAction(IkuseiDataManager::ExecRest()); }

NoticeInfo HiramekiDataManager::GetHiramekiPointAtEpisode() {
  if (!RandomManager::Judge(constant[pointGetProbFromEpisode])) return {};
  // Limits of 5 and 15 give a span of 10. Equal or reversed limits give 1, so the dice still have
  // a face.
  const int least = constant[lowestPointFromEpisode], span = std::max(constant[highestPointFormEpisode] - least, 1);
  return PlusHiramekiPoint(least + RandomManager::RollDice(span));
}

std::optional<NoticeInfo> HiramekiDataManager::ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) {
  // Without a title cut-in there is no value at all; with one, an episode that changes no points
  // still returns an empty notice.
  if (!IsShowEpisodeTitleCutIn(id)) return {};
  const NoticeInfo points = GetHiramekiPointAtEpisode();
  return points.text1.empty() ? NoticeInfo() : points;
}

// ---- spending

HiramekiResult HiramekiDataManager::GetHiramekiResult() {
  if (Partners().empty()) return HiramekiResult::Failed;
  // The set counts a characteristic shared by several partners once, since a great success needs
  // two different ones to draw.
  std::set<CharacteristicId> distinct;
  for (const auto& [rank, ids] : GetPartnerCharacterCharacteristicRankDic()) distinct.insert(ids.begin(), ids.end());
  const bool isGreat = HiramekiPoint() >= GreatSuccessBorder && distinct.size() >= 2;
  return isGreat ? HiramekiResult::GreatSuccess : HiramekiResult::Success;
}

Notices HiramekiDataManager::ExecHirameki() {
  AddActionNum(KeyActionType::Special);
  // The result depends on the points, so it is judged before they are cleared.
  const HiramekiResult result = GetHiramekiResult();
  own->hiramekiPoint = 0;
  const int staminaBefore = Stamina();
  SetStamina(staminaBefore - constant[consumeStamina]);
  Notices notices = DrawCharacteristics(result);
  notices.emplace_back(NoticeType::Stamina, staminaBefore, Stamina());
  return notices;
}

static CharacteristicRankDic Without(const CharacteristicRankDic& ranks, CharacteristicId drawn) {
  CharacteristicRankDic others;
  // A rank that loses its last id gets no entry, so the next draw doesn't meet an empty rank.
  for (const auto& [rank, ids] : ranks)
    for (const CharacteristicId id : ids)
      if (id != drawn) others[rank].push_back(id);
  return others;
}

// Includes the notice that announces them.
Notices HiramekiDataManager::DrawCharacteristics(HiramekiResult result) {
  if (result == HiramekiResult::Failed) return {NoticeInfo(NoticeType::SpecialCommand, HiramekiNoticeType::Failed)};
  CharacteristicRankDic ranks = GetPartnerCharacterCharacteristicRankDic();
  if (ranks.empty()) return {};
  const bool isGreat = result == HiramekiResult::GreatSuccess;
  Notices notices{
      NoticeInfo(NoticeType::SpecialCommand, isGreat ? HiramekiNoticeType::GreatSuccess : HiramekiNoticeType::Success)};
  for (int left = isGreat ? 2 : 1; left > 0; --left) {
    const CharacteristicId id = LotteryCharacteristicRankDic(ranks);
    notices.push_back(AddCharacteristic(id, false));
    ranks = Without(ranks, id);
  }
  return notices;
}

}  // namespace Ikusei
