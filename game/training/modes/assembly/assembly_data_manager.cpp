/*
 * Runs the life of a machine: interactions bring parts, ExecPartsAssembly moves them one by one
 * from the stock into assemblingPartsList, and ExecComplate moves that list into
 * assembledPartsList and starts the running turns. When ExecPartsAssembly reports a loss, the
 * lists are still as they were, and the caller has to follow with ExecFailed. The bonuses count
 * assembled parts alone and reach the training rules through RunningBonus, which gives 0 unless
 * the machine is running. The whole state lives in own and passes through Fields when it is saved.
 */
#include "training/modes/assembly/assembly_data_manager.h"

#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Assembly {

using enum PartsType;

// ---- beginning and saving

void AssemblyDataManager::SetUpMode() {
  // A resumed run keeps its stock and its danger zone; the lines below would reset them.
  if (IsComeback) return;
  for (const PartsType parts : partsTypes) own->myPartsNumDic.Add(parts, 0);
  own->accidentZone = constant[accidentZone];
}

// The level of a part becomes an index into the constants and the effect texts, so an unknown
// level must not get past this point.
static void Check(const PlacedParts& placed) {
  for (const auto& [parts, x, y] : placed)
    if (!Contains(partsTypes, parts)) throw BadSave("there is no such machine part");
}

void AssemblyDataManager::Fields(SaveArchive& a) {
  a(124, own->assembledPartsList);
  a(125, own->assemblingPartsList);
  a(126, own->accidentPercent);
  a(127, own->accidentZone);
  a(128, own->myPartsNumDic);
  a(129, own->operationRemainingTurnNum);
  a(130, own->favorableRemainingNum);
  // The checks and limits come after all the fields have gone through the archive, so they act on
  // values that were just read.
  Check(own->assembledPartsList);
  Check(own->assemblingPartsList);
  // The pointer and the danger zone on the terminal are drawn as shares of 100, so both values
  // have to stay from 0 to 100.
  own->accidentPercent = std::clamp(own->accidentPercent, 0, 100);
  own->accidentZone = std::clamp(own->accidentZone, 0, 100);
}

// ---- getting parts

Notices AssemblyDataManager::SuccessedCommu(ParamType type) {
  GainPart();
  // The second part has a lottery of its own, so the two parts can differ in level.
  const bool isSecond = RandomManager::Judge(constant[secondPartRate]);
  if (isSecond) GainPart();
  return SuccessedCommuWith(type, {NoticeInfo(fmt::format("部品を{}個獲得した。", isSecond ? 2 : 1))});
}

void AssemblyDataManager::GainPart() {
  std::vector<int> weights;
  // The weights are in the order of partsTypes, so the drawn index leads straight to the level:
  // index 2 is Lv3. If the lottery draws nothing, the part is of level 1.
  for (const PartsType parts : partsTypes) weights.push_back(constant[lotteryRate1 + IndexOf(parts)]);
  ++own->myPartsNumDic[partsTypes[RandomManager::Lottery(weights).value_or(0)]];
}

// ---- adding parts

PartsAssemblyType AssemblyDataManager::ExecPartsAssembly(PartsType parts, int xTenths, int yTenths) {
  using enum PartsAssemblyType;
  if (MyPartsNum(parts) < 1) throw std::logic_error("no such part is held");
  // The part is used up before the outcome is known, so it is gone after a malfunction or a
  // failure too.
  --own->myPartsNumDic[parts];

  PartsAssemblyType result = Success;
  // A part without risk skips the whole other branch: the rate and the zone stay as they are, and
  // no new luck can be drawn.
  if (own->favorableRemainingNum > 0) {
    --own->favorableRemainingNum;
  } else {
    // Judged by the rate before this part is added. A part that lifts the rate into the zone can't
    // cause a malfunction itself; the next one can.
    if (own->accidentPercent >= own->accidentZone && RandomManager::Judge(constant[unluckProbability]))
      return Malfunction;
    const int least = GetPartsAccidentMin(parts);
    // With a least rise of 5 and a highest of 8, RollDice(4) adds 0 to 3, which gives 5 to 8.
    own->accidentPercent += least + RandomManager::RollDice(GetPartsAccidentMax(parts) - least + 1);
    own->accidentPercent = std::clamp(own->accidentPercent, 0, 100);
    // Comes before CapAccident, so completing a sequence doesn't rescue a machine at 100%. From
    // 95, a rise of 7 is cut to 100 and fails.
    if (own->accidentPercent == 100) return Failed;
    CapAccident(parts);
    if (RandomManager::Judge(constant[luckProbability])) {
      // This part has already borne its risk; the free ones are counted from the next part on.
      own->favorableRemainingNum = constant[luckBonus];
      result = Favorable;
    }
    // The new part is not in the list yet. If firstZone were 5, the sixth part would be the first
    // to extend the zone. A lower accidentZone means a larger zone: 80 less 3 begins at 77.
    if (int(own->assemblingPartsList.size() + own->assembledPartsList.size()) >= constant[firstZone])
      own->accidentZone = std::max(own->accidentZone - constant[getZone1 + IndexOf(parts)], 0);
  }
  own->assemblingPartsList.emplace_back(parts, xTenths, yTenths);
  return result;
}

// After the levels 2-3-4-5 or 5-4-3 in this order, the risk of an accident is limited.
void AssemblyDataManager::CapAccident(PartsType parts) {
  // Runs before the new part is placed, so the list has to end with the levels that precede it.
  // With a cap of 40, a rate of 70 drops to 40, while 30 stays 30.
  if (parts == Lv5 && EndsWith({Lv2, Lv3, Lv4}))
    own->accidentPercent = std::min(own->accidentPercent, constant[accidentAtRise]);
  else if (parts == Lv3 && EndsWith({Lv5, Lv4}))
    own->accidentPercent = std::min(own->accidentPercent, constant[accidentAtFall]);
}

bool AssemblyDataManager::EndsWith(std::initializer_list<PartsType> levels) {
  const PlacedParts& placed = own->assemblingPartsList;
  // The size is compared first, because going back further than the list is long would leave its
  // bounds. Parts of an earlier completion don't count towards a sequence, but parts added without
  // risk do.
  return placed.size() >= levels.size() &&
         std::equal(levels.begin(), levels.end(), placed.end() - ptrdiff_t(levels.size()),
                    [](PartsType level, const auto& part) { return std::get<PartsType>(part) == level; });
}

// ---- the ends of an assembly

void AssemblyDataManager::Scrap() {
  // Leaves assemblingPartsList and favorableRemainingNum alone; the callers clear what else they
  // need to.
  own->assembledPartsList.clear();
  own->accidentPercent = 0;
  own->accidentZone = constant[accidentZone];
}

Notices AssemblyDataManager::ExecFailed(bool isMalfunction) {
  AddActionNum(KeyActionType::Special);
  Scrap();
  own->assemblingPartsList.clear();
  Notices notices;
  // A malfunction gives two announcements, first its own and then the failure, and the presenter
  // relies on the second to close the terminal.
  if (isMalfunction) notices.emplace_back(NoticeType::SpecialCommand, AssemblyNoticeType::MalfunctionCutIn);
  notices.emplace_back(NoticeType::SpecialCommand, AssemblyNoticeType::FailedCutIn);
  notices.push_back(AddStamina(-Cost()));
  return notices;
}

Notices AssemblyDataManager::ExecComplate() {
  constexpr size_t partsForACharacteristic = 6;
  AddActionNum(KeyActionType::Special);
  const PlacedParts completed = std::exchange(own->assemblingPartsList, {});
  // Four parts give 5. AtStage takes one off at the start of each following action selection, so
  // the bonuses hold for four more turns.
  own->operationRemainingTurnNum = int(completed.size()) + 1;  // including this turn
  // Parts of earlier completions stay in the machine and keep adding to the bonuses.
  own->assembledPartsList.insert(own->assembledPartsList.end(), completed.begin(), completed.end());
  Notices notices{{NoticeType::SpecialCommand, AssemblyNoticeType::CompleteCutIn}, AddStamina(-Cost())};
  // Counts the parts of this completion alone, not the whole machine.
  if (completed.size() >= partsForACharacteristic) notices.push_back(AddPartnerCharacteristic(1));
  return notices;
}

// Doesn't touch assemblingPartsList, so it belongs to a moment when no assembly is under way; the
// terminal enables its button just then.
void AssemblyDataManager::ExecDisassembly() {
  Scrap();
  own->favorableRemainingNum = 0;
}

StageResult AssemblyDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // Counted down before the common steps, so they already see the machine stopped when the last
  // turn is over.
  if (stage == ComebackTimingType::OnStartActionSelect && IsOperating()) --own->operationRemainingTurnNum;
  return common();
}

// ---- the running machine

int AssemblyDataManager::GetPartsBonus(PartsType parts) {
  const auto count = int(
      std::ranges::count(own->assembledPartsList, parts, [](const auto& part) { return std::get<PartsType>(part); }));
  // Three parts worth 5 each give 15, but with a limit of 12 the result is 12. It doesn't ask
  // whether the machine runs; RunningBonus does.
  return std::min(constant[bonusMax1 + IndexOf(parts)], count * constant[bonusValue1 + IndexOf(parts)]);
}

void AssemblyDataManager::ChangeGetCharacteristicProbFromSpecialCommand(float& prob) {
  prob += float(RunningBonus(Lv1));
}

int AssemblyDataManager::GetCommuBonus(ParamType type) {
  const int bonus = IkuseiDataManager::GetCommuBonus(type);
  // The machine strengthens an existing bonus but creates none: with 5 from the machine, 10
  // becomes 15 and 0 stays 0.
  return bonus < 1 ? bonus : bonus + RunningBonus(Lv3);
}

int AssemblyDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  // Rounded down in the player's favour: 21 with 25% off is 15.75, so 15 is used.
  return FloorToInt(float(IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type)) *
                    (1 - float(RunningBonus(Lv4)) / 100));
}

void AssemblyDataManager::ChangeCommuEffectBySpecialCommand(ParamValue& c, ParamType) {
  c = c * PlusPercent(RunningBonus(Lv5));
}

std::string AssemblyDataManager::GetPartsEffect(PartsType parts) const {
  constexpr std::string_view effects[] = {
      "稼働期間中、一緒に交流した\nパートナーキャラの\n特性付与率が<color=#ff1568>{}%</color>アップする",
      "稼働期間中、\nエピソード発生率が<color=#ff1568>{}%</color>アップする",
      "稼動期間中、パートナーキャラが\n交流に参加したとき、\nパートナーボーナスが<color=#ff1568>{}％</color>アップする",
      "稼動期間中、交流における\nスタミナの消費量が<color=#ff1568>{}%</color>ダウンする",
      "稼働期間中、交流で獲得する\nパラメータが<color=#ff1568>{}%</color>アップする"};
  // Describes a single part, not the total of the machine. The pattern is picked at run time,
  // hence fmt::runtime, and the texts must stay in the order of the levels.
  return fmt::format(fmt::runtime(effects[IndexOf(parts)]), constant[bonusValue1 + IndexOf(parts)]);
}

std::vector<std::pair<PartsType, std::string>> AssemblyDataManager::GetActivatedEffectTextList() {
  constexpr std::string_view effects[] = {
      "一緒に交流した\nパートナーキャラの\n特性付与率 <color=#ff1568>+{}%</color>",
      "エピソード発生率 <color=#ff1568>+{}%</color>",
      "パートナーキャラが\n交流に参加したとき、\nパートナーボーナス <color=#ff1568>+{}%</color>",
      "交流のスタミナの消費率 <color=#ff1568>-{}%</color>", "交流で獲得するパラメータ <color=#ff1568>+{}%</color>"};
  std::vector<std::pair<PartsType, std::string>> list;
  // Shows the limited totals and leaves out levels that add nothing.
  for (const PartsType parts : partsTypes)
    if (const int bonus = GetPartsBonus(parts); bonus > 0)
      list.emplace_back(parts, fmt::format(fmt::runtime(effects[IndexOf(parts)]), bonus));
  return list;
}

}  // namespace Ikusei::Assembly
