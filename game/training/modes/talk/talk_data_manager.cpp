/*
 * Keeps two quantities for the talk mode: a shared gauge and the love of each partner. Successful
 * interactions fill the gauge by the number of partners who joined, and ExecTalk empties it in
 * exchange for parameters and love. Love is summed over the partners with the same card attribute,
 * and LoveLevels turns that sum into extra interaction levels. SetUpMode has to run first, because
 * the thresholds and attributes that these sums rest on are filled there. The IfPlus and Changed
 * methods work out the same figures for a talk that hasn't happened yet, without changing any
 * state.
 */
#include "training/modes/talk/talk_data_manager.h"

#include <cmath>

#include "data/training/part_result_info.h"
#include "training/rules/card_traits.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Talk {

// A threshold counts as soon as it is met exactly. The result runs from 0 to the number of
// thresholds.
int LoveLevels::GetCommuLevelUpNum(int loveValue) const {
  return int(std::ranges::count_if(thresholds, [loveValue](int threshold) { return loveValue >= threshold; }));
}

// Rounds halves to the even number.
int LoveLevels::GetCommuGaugePercent(int loveValue) const {
  // The count also serves as the index of the next threshold, which requires the thresholds to be
  // in ascending order.
  const auto reached = size_t(GetCommuLevelUpNum(loveValue));
  // The two early returns keep reached - 1 and reached inside the array.
  if (reached == 0) return 0;
  if (reached == thresholds.size()) return 100;
  // If the neighbours are 20 and 40, a love of 25 gives 5 / 20, so 25 percent. The divisor can't
  // be 0: equal neighbours are both reached together.
  const int from = thresholds[reached - 1], to = thresholds[reached];
  return int(std::nearbyint(float(loveValue - from) / float(to - from) * 100));
}

void TalkDataManager::SetUpMode() {
  // The thresholds are read from consecutive constants, beginning with necessaryLoveValue1.
  for (size_t i = 0; i < levels.thresholds.size(); ++i) levels.thresholds[i] = constant[necessaryLoveValue1 + int(i)];
  mainCardAttribute = AttributeOf(MainCharacterCardId());
  for (const auto& [partner, card] : State().partnerCharacterCardIDDic)
    partnerCardAttributeDic.Add(partner, AttributeOf(card));
}

// Only the gauge is handed over here; the thresholds and attributes are filled by SetUpMode.
void TalkDataManager::Fields(SaveArchive& a) { a(54, own->friendValue); }

// ---- levels

int TalkDataManager::GetPartnerLoveValueTotal(ParamType param) {
  int total = 0;
  for (const auto& [partner, attribute] : partnerCardAttributeDic)
    if (attribute == param) total += GetPartnerCharacterLoveValue(partner);
  return total;
}

// Swaps the partner's present love for the love after a talk. If the total is 150, the partner has
// 95, a talk gives 10 and the maximum is 100, the result is 150 - 95 + 100 = 155.
int TalkDataManager::GetPartnerLoveValueTotalIfPlus(PartnerType partner) {
  const int love = GetPartnerCharacterLoveValue(partner);
  const int after = std::min(love + constant[getLoveValue], partnerCharacterMaxLoveValue);
  return GetPartnerLoveValueTotal(GetPartnerCardAttribute(partner)) - love + after;
}

int TalkDataManager::GetCommuLevel(ParamType param) {
  return IkuseiDataManager::GetCommuLevel(param) + levels.GetCommuLevelUpNum(GetPartnerLoveValueTotal(param));
}

int TalkDataManager::GetChangedCommuLevel(PartnerType partner) {
  // Calls the base class by name, because this class's own GetCommuLevel would add the levels of
  // the present love as well.
  return IkuseiDataManager::GetCommuLevel(GetPartnerCardAttribute(partner)) +
         levels.GetCommuLevelUpNum(GetPartnerLoveValueTotalIfPlus(partner));
}

int TalkDataManager::GetChangedCommuGaugePercent(PartnerType partner) {
  return levels.GetCommuGaugePercent(GetPartnerLoveValueTotalIfPlus(partner));
}

// ---- interactions

Notices TalkDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  const size_t joined = GetJoinedPartners(type).size();
  // One mark for each partner who joined. The cap matters beyond display: CanTalk tests for
  // equality with the maximum, so an overshoot would block the talk.
  own->friendValue = std::min(own->friendValue + int(joined), constant[maxGeugeNum]);
  if (joined == IkuseiUtil::PartnerTypeList.size()) notices.push_back(DrawFullJoinBonus());
  return notices;
}

// Draws only from characteristics that the character doesn't have yet. One that two partners can give is twice as
// likely.
NoticeInfo TalkDataManager::DrawFullJoinBonus() {
  constexpr int leastRank = 3;
  std::vector<CharacteristicId> candidates;
  for (const auto& [rank, ids] : GetPartnerCharacterCharacteristicRankDic())
    if (rank >= leastRank)
      std::ranges::copy_if(ids, std::back_inserter(candidates), [this](auto id) { return !HasCharacteristic(id); });
  // With no characteristic left to give, an empty notice is returned and nothing is drawn.
  return candidates.empty() ? NoticeInfo() : AddCharacteristic(RandomManager::OneOf(candidates), false);
}

// ---- talking

Notices TalkDataManager::ExecTalk(PartnerType partner) {
  // Doesn't check the gauge itself; callers have to make sure that CanTalk holds.
  AddActionNum(KeyActionType::Special);
  own->friendValue = 0;
  Notices notices{{NoticeType::SpecialCommand, 1, partner}, AddStamina(-constant[consumeStamina])};

  // A partner with the main card's attribute raises that parameter twice.
  const ParamValue before = GetCurrentParam();
  // Collects what was asked for, while the notice takes the real change from the values before and
  // after. Both raises thus end up in one notice.
  ParamValue asked;
  for (const ParamType param : {GetPartnerCardAttribute(partner), mainCardAttribute}) {
    AddCurrentParam(param, constant[getParamValue], ParamUpType::Special, true, false);
    asked.AddVal(param, constant[getParamValue]);
  }
  notices.push_back(IkuseiUtil::GetParamUpInfoMultiple(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked)));
  AddPartnerCharacterLoveValue(partner, constant[getLoveValue]);
  return notices;
}

Manager::IkuseiData::SpecialCommandInfo TalkDataManager::GetSpecialCommandInfo() {
  // Each comparison adds 1 when it is true, so this counts the partners at maximum love.
  int fullLove = 0;
  for (const auto& [partner, attribute] : partnerCardAttributeDic)
    fullLove += GetPartnerCharacterLoveValue(partner) >= partnerCharacterMaxLoveValue;
  return {.partner_love_max_count = fullLove};
}

}  // namespace Ikusei::Talk
