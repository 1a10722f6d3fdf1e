// The partners: their love, the interactions that they join, and their colds.
#include <numeric>

#include "training/rules/rules.h"

namespace Ikusei {

using IkuseiUtil::PartnerTypeList;

// The characters whose adult form has an icon of its own in the log.
constexpr std::pair<CharaId, int> adultIcons[] = {{CharaId(5), 28}, {CharaId(6), 29}};

// Guards the array of love values, whose index is the slot's number less one.
static bool IsSlot(PartnerType type) { return type >= PartnerType::Partner1 && type <= PartnerType::Partner5; }

std::vector<PartnerType> IkuseiDataManager::GetPartnerTypeList() {
  std::vector<PartnerType> slots;
  for (const auto& [slot, card] : State().partnerCharacterCardIDDic) slots.push_back(slot);
  return slots;
}

std::vector<CardId> IkuseiDataManager::GetPartnerCharacterCardIDList() {
  std::vector<CardId> cards;
  for (const auto& [slot, card] : State().partnerCharacterCardIDDic) cards.push_back(card);
  return cards;
}

// The icon is normally the character's own id; an adult with id 5 gets 28 instead.
// GetCharacterIdByLogIconIndex must undo this, so both read adultIcons.
int IkuseiDataManager::GetLogIconIndexByPartner(PartnerType partner) const {
  const Partner& who = partners.Get(partner);
  for (const auto& [chara, icon] : adultIcons)
    if (who.isAdult && who.charaId == chara) return icon;
  return int(who.charaId);
}

// Turns 28 back into character 5, and passes on an index that isn't in the table as the id itself.
// Whether the partner was an adult is lost.
CharaId IkuseiDataManager::GetCharacterIdByLogIconIndex(int index) {
  for (const auto& [chara, icon] : adultIcons)
    if (index == icon) return chara;
  return CharaId(index);
}

// ---- love

int IkuseiDataManager::GetPartnerCharacterLoveValue(PartnerType type) {
  return IsSlot(type) ? State().partnerCharacterLoveValues[size_t(type) - 1] : 0;
}

// Ignores a type that isn't a partner's slot, and keeps the value between 0 and the maximum. Later
// readers such as PartnerCharacterLoveCoeff depend on that range.
void IkuseiDataManager::SetPartnerCharacterLoveValue(PartnerType type, int val) {
  if (!IsSlot(type)) return;
  storage().partnerCharacterLoveValues[size_t(type) - 1] = std::clamp(val, 0, partnerCharacterMaxLoveValue);
}

// Goes through the setter for its limits: a gain beyond the maximum is lost, and a loss stops at
// 0.
void IkuseiDataManager::AddPartnerCharacterLoveValue(PartnerType type, int val) {
  SetPartnerCharacterLoveValue(type, GetPartnerCharacterLoveValue(type) + val);
}

// Follows the fixed list of slots, not the cards that are present, so an empty slot appears with
// its stored value too.
OrderedMap<PartnerType, int> IkuseiDataManager::GetPartnerCharacterLoveDic() {
  OrderedMap<PartnerType, int> loves;
  for (const PartnerType slot : PartnerTypeList) loves.Add(slot, GetPartnerCharacterLoveValue(slot));
  return loves;
}

int IkuseiDataManager::GetPartnerCharacterLoveTotalValue() {
  const auto& loves = State().partnerCharacterLoveValues;
  return std::reduce(loves.begin(), loves.end());
}

// The lower bound belongs to the higher step: 29 still gives the first coefficient, 30 the second,
// 50 the third and 70 the fourth. A value outside the range gives 0, which also wipes out the
// product in JoinProb.
float IkuseiDataManager::PartnerCharacterLoveCoeff(int loveValue) const {
  if (loveValue < 0 || loveValue > partnerCharacterMaxLoveValue) return 0;
  if (loveValue < 30) return constants.Partner_FavorabilityEffect_1;
  if (loveValue < 50) return constants.Partner_FavorabilityEffect_2;
  return loveValue < 70 ? constants.Partner_FavorabilityEffect_3 : constants.Partner_FavorabilityEffect_4;
}

// If a skill's owner has joined, its bonus applies to all who have joined.
std::vector<PartnerType> IkuseiDataManager::AddPartnerCharacterLoveValueAtCommu(ParamType type) {
  const std::vector<PartnerType> joined = GetJoinedPartners(type);
  // The amount is worked out anew for each partner. With a support_love of 5 and one effect worth
  // 3 whose owner has joined, two joined partners get 8 each.
  for (const PartnerType partner : joined) {
    int amount = GetCommuTableInfo(type).support_love;
    ApplyHappenEffects(IkuEffectType::CommuLove, [&](const SkillEffect& effect, PartnerType owner) {
      // The result tells ApplyHappenEffects whether the effect was used; an owner who stayed away
      // contributes nothing.
      if (!Joins(owner, type)) return false;
      amount += effect.value1;
      return true;
    });
    AddPartnerCharacterLoveValue(partner, amount);
  }
  return joined;
}

// ---- joining

const JoinInfoDic& IkuseiDataManager::GetPartnerCharacterCommuJoinInfoDic(ParamType type) {
  return State().partnerCharacterCommuJoinInfoDic.Get(type);
}

PartnerCommuJoinInfo IkuseiDataManager::GetPartnerCharacterCommuJoinInfo(ParamType commu, PartnerType partner) {
  return GetPartnerCharacterCommuJoinInfoDic(commu).Get(partner);
}

std::vector<PartnerType> IkuseiDataManager::GetJoinedPartners(ParamType commu) {
  std::vector<PartnerType> joined;
  for (const auto& [partner, join] : GetPartnerCharacterCommuJoinInfoDic(commu))
    if (join.isJoin) joined.push_back(partner);
  return joined;
}

IkuseiDataManager::PartnerShowInfo IkuseiDataManager::GetPartnerShowInfo(ParamType param) {
  PartnerShowInfo shown;
  for (const auto& [partner, join] : GetPartnerCharacterCommuJoinInfoDic(param))
    shown.Add(partner, {join, GetPartnerCharacterCondition(partner)});
  return shown;
}

// A cold and the mode's own rule are alike here: either one keeps the partner out of the
// interactions.
bool IkuseiDataManager::IsForceOutCommu(PartnerType partner) {
  return HasPartnerCold(partner) || IsForceOutCommuSpecialCommandData(partner);
}

// The result contains a roll, so two calls for the same partner can differ. It may lie outside 0
// to 100; ChangePartnerJoinProb cuts it.
int IkuseiDataManager::JoinProb(ParamType commu, PartnerType partner) {
  const int bonus = GetPartnerCharacterCommuBonus(commu, partner);
  const auto roll = float(RandomManager::RollDice(101));
  const float love =
      ChangePartnerLoveCoeffAtCommuJoin(PartnerCharacterLoveCoeff(GetPartnerCharacterLoveValue(partner)));
  // The bonus selects the pair of rates: 9 still takes the small ones, 10 the large ones.
  const bool isSmall = bonus < 10;
  const float rateRandom = isSmall ? constants.Small_JoinCommuRate_Random : constants.Large_JoinCommuRate_Random;
  const float rateBonus = isSmall ? constants.Small_JoinCommuRate_Bonus : constants.Large_JoinCommuRate_Bonus;
  // With a love coefficient of 1.5, a rateBonus of 5, a bonus of 10, a rateRandom of 0.5 and a
  // roll of 10, this is 1.5 * (5 + 10 + 5) = 30. Love scales the random part too, but not the
  // skills' points, which are added afterwards.
  int prob = FloorToInt(love * (rateBonus + (float(bonus) + rateRandom * roll)));
  ApplyHappenEffects(IkuEffectType::JoinChance, [&](const SkillEffect& effect, PartnerType) {
    // For this effect, value1 names the interaction that it applies to, and value2 holds the
    // points.
    if (effect.value1 != int(commu)) return false;
    prob += effect.value2;
    return true;
  });
  return prob;
}

// Each pair of interaction and partner is drawn separately, so a partner can join several
// interactions in the same turn, or none.
void IkuseiDataManager::LotteryPartnerCharacterJoin() {
  const bool allJoin = IkuseiDebug::Current().AllPartnerJoin;
  for (const ParamType commu : ParamTypeList)
    for (const PartnerType partner : GetPartnerTypeList()) {
      // Runs even when the debug switch replaces its result, so the roll and the skills' effects
      // still take place.
      const int prob = JoinProb(commu, partner);
      ChangePartnerJoinProb(partner, commu, allJoin ? 100 : prob, allJoin);
    }
}

// Stores the chance and draws at once whether the partner joins, so each call replaces the earlier
// outcome, even with an unchanged chance. Despite its name, ignoreCold also sets aside the mode's
// own exclusion, since IsForceOutCommu covers both.
void IkuseiDataManager::ChangePartnerJoinProb(PartnerType partner, ParamType param, int joinProb, bool ignoreCold) {
  joinProb = !ignoreCold && IsForceOutCommu(partner) ? 0 : std::clamp(joinProb, 0, 100);
  storage().partnerCharacterCommuJoinInfoDic[param][partner] = {joinProb, RandomManager::Judge(joinProb)};
}

// Overwrites the chance along with the outcome, in all interactions. The partner stays in the maps
// with a default entry, so a later loop still meets the key.
void IkuseiDataManager::RemovePartnerJoin(PartnerType partner) {
  for (const ParamType commu : ParamTypeList) storage().partnerCharacterCommuJoinInfoDic[commu][partner] = {};
}

int IkuseiDataManager::GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner) {
  return partnerCharacterCommuBonusDic.Get(partner).GetVal(commu);
}

// Adds up the bonuses of the partners who have joined, so it depends on the latest draw and gives
// 0 when nobody joins.
int IkuseiDataManager::GetCommuBonus(ParamType type) {
  int total = 0;
  for (const PartnerType partner : GetJoinedPartners(type)) {
    const int bonus = GetPartnerCharacterCommuBonus(type, partner);
    Trace("commuBonus {} {}", NameOf(partner), bonus);
    total += bonus;
  }
  Trace("totalBonus {}", total);
  return total;
}

// ---- colds

PartnerConditionType IkuseiDataManager::GetPartnerCharacterCondition(PartnerType partner) {
  return State().partnerCharacterConditionDic.Get(partner);
}

void IkuseiDataManager::SetPartnerCharacterCondition(PartnerType partner, PartnerConditionType condition) {
  // Must run before the new condition is stored, while HasPartnerCold still tells the old one. A
  // second Cold therefore doesn't move the turn from which RecoverPartnerColds judges the wait.
  if (condition == PartnerConditionType::Cold && !HasPartnerCold(partner))
    storage().partnerGetColdTurnDic[partner] = GetCurrentTurnSerialNumber();
  storage().partnerCharacterConditionDic[partner] = condition;
}

std::vector<bool> IkuseiDataManager::HasPartnerColdList() {
  std::vector<bool> colds;
  for (const PartnerType partner : GetPartnerTypeList()) colds.push_back(HasPartnerCold(partner));
  return colds;
}

// Walks the stored conditions, not the cards: a partner without an entry there is not listed.
std::vector<PartnerType> IkuseiDataManager::GetHealthPartnerCharacterList() {
  std::vector<PartnerType> healthy;
  for (const auto& [partner, condition] : State().partnerCharacterConditionDic)
    if (condition != PartnerConditionType::Cold) healthy.push_back(partner);
  return healthy;
}

OrderedMap<PartnerConditionType, int> IkuseiDataManager::GetPartnerCharacterConditionCount() {
  // Both keys are entered beforehand, so a caller finds a 0 for a condition that no partner has.
  OrderedMap<PartnerConditionType, int> counts{{PartnerConditionType::Normal, 0}, {PartnerConditionType::Cold, 0}};
  for (const auto& [partner, condition] : State().partnerCharacterConditionDic) ++counts[condition];
  return counts;
}

// Any healthy partner may catch the cold, even without joining.
NoticeInfo IkuseiDataManager::LotteryPartnercharacterCatchColdAtCommu() {
  constexpr int infectionProb = 30;
  // The draw is made only while the trained character has a cold. Each way out without an
  // infection returns an empty notice.
  if (Condition() != ConditionType::Cold || !RandomManager::Judge(infectionProb)) return {};
  const std::vector<PartnerType> healthy = GetHealthPartnerCharacterList();
  if (healthy.empty()) return {};
  const PartnerType partner = RandomManager::OneOf(healthy);
  SetPartnerCharacterCondition(partner, PartnerConditionType::Cold);
  return {NoticeType::PartnerCondition, partner, PartnerConditionType::Cold};
}

// A cold caught in the previous turn doesn't heal yet.
Notices IkuseiDataManager::RecoverPartnerColds() {
  constexpr int healProb = 70;
  const std::vector<int>& serials = State().elapsedTurnSerialNoList;
  // With fewer than three turns on the list nothing can heal; this also keeps the index of the
  // previous turn valid.
  if (serials.size() < 3) return {};
  Notices notices;
  for (const PartnerType partner : GetPartnerTypeList()) {
    // The list ends with the current turn, so the last but one entry is the previous turn. With
    // the serial numbers 14, 16 and 17, a cold from 16 has to wait, while one from 14 may heal.
    // Subtracting 1 from the current number would fail where a part ends early and numbers are
    // skipped.
    if (!HasPartnerCold(partner) || State().partnerGetColdTurnDic.Get(partner) == serials[serials.size() - 2]) continue;
    // Each partner has a draw of their own; whoever loses it keeps the cold and can try again at
    // the next call.
    if (!RandomManager::Judge(healProb)) continue;
    SetPartnerCharacterCondition(partner, PartnerConditionType::Normal);
    notices.emplace_back(NoticeType::PartnerCondition, partner, PartnerConditionType::Normal);
  }
  return notices;
}

}  // namespace Ikusei
