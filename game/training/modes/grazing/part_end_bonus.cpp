// The rewards for the flocks at the end of a part.
#include "data/mission/characteristic_table.h"
#include "training/modes/grazing/houboku_data_manager.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"

namespace Ikusei::Grazing {

// Maps a flock's size to the number that stays for the next part. Flocks below 10 stay whole,
// larger ones fall to a fixed step: 20 becomes 10, 21 becomes 20, 101 becomes 50.
int NextPartOtomo(int flock) {
  return flock < 10 ? flock : flock <= 20 ? 10 : flock <= 50 ? 20 : flock <= 100 ? 30 : 50;
}

void HoubokuDataManager::InitBonus() {
  isBonusOpen = true;
  // An offer that is already stored keeps its ids and marks, so opening the bonus again doesn't
  // draw another one.
  if (own->selectBonusCharacteristic.empty())
    for (const CharacteristicId id : RandomCharacteristicBonus(CurrentWhiteHyouka())) {
      own->selectBonusCharacteristic.emplace_back(id, true);
      Trace("獲得特性一覧：{}", GetCharacteristicTitle(id));
    }
  // A working copy: points are spent on it, and DecideBonus later adds its difference from the
  // real parameters. It is reset together with the points, so the two agree.
  own->bonusParam = GetCurrentParam();
  points = {.huriwakeBonus = CurrentBlackHyouka()};
}

StageResult HoubokuDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (stage == ComebackTimingType::OnEndPart) DecideBonus();
  return common();
}

void HoubokuDataManager::DecideBonus() {
  // If the bonus was never opened, the offer is drawn here with each entry marked as wanted, and
  // no points are spent.
  if (!isBonusOpen) InitBonus();
  isBonusOpen = false;
  // Emptying the stored offer lets InitBonus draw a new one at the end of the next part.
  const auto offered = std::exchange(own->selectBonusCharacteristic, {});
  for (const auto& [id, isWanted] : offered)
    if (isWanted) AddCharacteristic(id, false);
  const ParamValue gains = own->bonusParam - GetCurrentParam();
  for (const ParamType param : ParamTypeList)
    AddCurrentParam(param, gains.GetVal(param), ParamUpType::Special, false, false);
  // The flocks are reduced last, because both grades are computed from the sheep that leave, which
  // needs the full counts.
  own->whiteSheepCount = NextPartOtomo(SheepType::White);
  own->blackSheepCount = NextPartOtomo(SheepType::Black);
  Trace("whiteSheepCount:{}, blackSheepCount:{}", own->whiteSheepCount, own->blackSheepCount);
}

// ---- the white flock

WhiteSheepHyouka HoubokuDataManager::CurrentWhiteHyouka() {
  const int leaving = own->whiteSheepCount - NextPartOtomo(SheepType::White);
  // Goes down from the best grade until enough sheep leave. Grade 3, for instance, is compared
  // with the constant two places after WhiteSheep_Grade2_Min; grade 0 has no minimum.
  int grade = int(WhiteSheepHyouka::Jukuren);
  while (grade > 0 && leaving < constant[WhiteSheep_Grade2_Min + grade - 1]) --grade;
  return WhiteSheepHyouka(grade);
}

// For each grade, the ranks of characteristics that it offers. Their numbers follow each other in the constants.
std::vector<CharacteristicId> HoubokuDataManager::RandomCharacteristicBonus(WhiteSheepHyouka hyouka) {
  static const std::array<std::vector<int>, 6> ranksOf{{{}, {1, 2}, {1, 2, 3}, {2, 3, 4}, {2, 3, 4}, {2, 3, 4}}};
  // Skips the numbers that belong to lower grades. Grade 3 skips 0 + 2 + 3 = 5 places and then
  // reads three numbers, for ranks 2, 3 and 4.
  int place = CharacteristicN_Grade1;
  for (size_t worse = 0; worse < size_t(hyouka); ++worse) place += int(ranksOf[worse].size());

  auto pool = GetNoHaveCharacteristicDic();
  std::vector<CharacteristicId> offer;
  for (const int rank : ranksOf[size_t(hyouka)]) {
    std::vector<CharacteristicId>& ids = pool[rank];
    // The place advances once for each rank, even when its pool is empty, so the next rank reads
    // its own number. Drawn ids leave the pool, so none is offered twice, and a small pool gives
    // fewer.
    for (int left = constant[place++]; left > 0 && !ids.empty(); --left) {
      const auto drawn = ids.begin() + RandomManager::RollDice(int(ids.size()));
      offer.push_back(*drawn);
      ids.erase(drawn);
    }
  }
  return offer;
}

OrderedMap<int, std::vector<CharacteristicId>> HoubokuDataManager::GetNoHaveCharacteristicDic() {
  using enum CharacteristicType;
  OrderedMap<int, std::vector<CharacteristicId>> byRank;
  for (const CharacteristicType type : {Red, White, Green, Blue, Purple})
    for (const auto& row : Store().characteristic_table->GetInfoByType(type))
      if (!HasCharacteristic(row.id)) byRank[row.rank].push_back(row.id);
  return byRank;
}

void HoubokuDataManager::ChangeSelectBonusCharacteristic(const std::vector<CharacteristicId>& ids) {
  for (auto& [id, isWanted] : own->selectBonusCharacteristic) isWanted = Contains(ids, id);
}

// ---- the black flock

int HoubokuDataManager::CurrentBlackHyouka() {
  // Up to 9 leaving sheep give one point; from 10 on they are divided, rounding down. With a
  // conversion of 4, 15 sheep give 3 points. The lower limit of 1 prevents a division by zero.
  const int leaving = own->blackSheepCount - NextPartOtomo(SheepType::Black);
  return leaving == 0 ? 0 : leaving < 10 ? 1 : leaving / std::max(constant[BlackSheep_Conversion], 1);
}

// The result is what to add to the value. Reset gives a negative amount that undoes the spending;
// otherwise the action's own number is cut to the points left and the room below the maximum. An
// action of 10 with 6 points left and room for 4 gives 4.
int Huriwake::AmountOf(CalcAction action, int value, int current) const {
  if (action == CalcAction::Reset) return current - value;
  return std::min({int(action), UnUsedBonus(), std::max(IkuseiUtil::MaxParamValue() - value, 0)});
}

// A negative amount also returns its points: resetting 312 to 300 adds -12 to both the value and
// usedBonus.
void HoubokuDataManager::BonusCalcParamByAction(ParamType param, CalcAction action) {
  const int amount = points.AmountOf(action, own->bonusParam.GetVal(param), GetCurrentParam(param));
  own->bonusParam.AddVal(param, amount);
  points.usedBonus += amount;
}

bool HoubokuDataManager::CanPlusParamActionButton(ParamType param) {
  return points.UnUsedBonus() >= 1 && own->bonusParam.GetVal(param) < IkuseiUtil::MaxParamValue();
}

bool HoubokuDataManager::CanMinusParamActionButton(ParamType param) {
  return GetCurrentParam(param) < own->bonusParam.GetVal(param);
}

}  // namespace Ikusei::Grazing
