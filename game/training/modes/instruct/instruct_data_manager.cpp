/*
 * Grades five parameters against the chosen form, and spends ink on writing or erasing
 * characteristics. The sum of the grades feeds two things: it brings ink when it reaches certain
 * levels, and it sets the book's rank, which picks the weights for drawing what is written. Grades
 * and rank are computed anew at each call; the form, the ink, the erased characteristics and the
 * levels already rewarded are saved. Until a form is chosen, the grades are None and no ink comes.
 */
#include "training/modes/instruct/instruct_data_manager.h"

#include "data/cards/card_abilities.h"
#include "data/cards/my_card.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "training/rules/rules.h"
#include "training/rules/scores.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"
#include "util/debug.h"

namespace Ikusei::Instruct {

void InstructDataManager::Fields(SaveArchive& a) {
  a(184, own->targetMissionCharaId);
  a(185, own->inkCount);
  a(186, own->deleteCharacteristicIdList);
  a(187, own->isInkGetList);
  // CheckGetInk indexes this list without a check, so a save with any other length is refused.
  if (own->isInkGetList.size() != inks) throw BadSave("the book's ink is damaged");
  const MissionCharaId target = own->targetMissionCharaId;
  if (target != MissionCharaId::none && !Store().mission_character_table->AllRows().contains(target))
    throw BadSave("the book's form doesn't exist");
}

// ---- the form

std::vector<MissionCharaId> InstructDataManager::GetMissionIdList() {
  std::vector<MissionCharaId> ids;
  for (const auto& form : Store().mission_character_table->GetCardDatabyCharaId(MainCharacterCharaId))
    ids.push_back(form.id);
  return ids;
}

void InstructDataManager::SetTargetMissionChara(MissionCharaId id) {
  // The first choice stands; a later one is logged and changes nothing.
  if (TargetMissionCharaId() == MissionCharaId::none)
    own->targetMissionCharaId = id;
  else
    Debug::LogErrorFormat("すでに覚醒後のキャラを設定しています。\nMissionCharaId:{}", int(TargetMissionCharaId()));
}

// ---- grades

InstructDataManager::Grades InstructDataManager::GetHyoukaList() {
  using enum InstructHyouka;
  Grades grades{};
  if (TargetMissionCharaId() == MissionCharaId::none) return grades;
  const auto& ranges = Store().mission_character_terms_table->GetInfo(TargetMissionCharaId());
  for (size_t i = 0; i < grades.size(); ++i) {
    const int value = GetCurrentParam(ParamTypeList[i]), least = ranges.p_min.at(i), most = ranges.p_max.at(i);
    const int shortfall = least - value;
    // The order of the tests matters, as each relies on the ones before it having failed. With a
    // range of 100 to 200 and adjust values 3, 2 and 1 of 10, 30 and 60: 201 gets grade 6, 200
    // gets 5, 100 gets 4 (shortfall 0), 80 gets 3 (shortfall 20) and 30 gets 1 (shortfall 70).
    grades[i] = ranges.IsOpen(i)                                ? Open
                : value > most                                  ? Hyouka_6
                : value > least                                 ? Hyouka_5
                : shortfall < constant[Need_Param_AdjustValue3] ? Hyouka_4
                : shortfall < constant[Need_Param_AdjustValue2] ? Hyouka_3
                : shortfall < constant[Need_Param_AdjustValue1] ? Hyouka_2
                                                                : Hyouka_1;
  }
  return grades;
}

std::pair<int, int> InstructDataManager::GetHyoukaValue(const Grades& grades) {
  constexpr int worthOfTooMuch = 4;
  int total = 0, overCount = 0;
  // Grades 5, 6, Open, 3 and 4 add up to 5 + 4 + 4 + 3 + 4 = 20, with an overCount of 2. Open
  // comes after Hyouka_6 in the enum, so one comparison catches both.
  for (const InstructHyouka grade : grades) {
    // A parameter for which any value is accepted isn't worth more.
    const bool isOver = grade >= InstructHyouka::Hyouka_6;
    total += isOver ? worthOfTooMuch : int(grade);
    overCount += isOver;
  }
  return {total, overCount};
}

int InstructDataManager::GetHyoukaRank() {
  const Grades grades = GetHyoukaList();
  const auto [total, overCount] = GetHyoukaValue(grades);
  // Five such parameters sum to just 20, so this case is decided by their number and not by the
  // sum.
  if (overCount == int(grades.size())) return 5;
  // The rank climbs while the next least sum is met. With 10, 15 and 20 as the sums, a total of 17
  // passes two of them and stops at rank 3.
  int rank = 1;
  while (rank < 4 && total >= constant[Rank2_Value + rank - 1]) ++rank;
  return rank;
}

// ---- ink

NoticeInfo InstructDataManager::CheckGetInk() {
  if (TargetMissionCharaId() == MissionCharaId::none) return {};
  const int total = GetHyoukaValue(GetHyoukaList()).first;
  int gained = 0;
  for (size_t i = 0; i < inks; ++i) {
    // A total may pass several levels at once and bring one ink for each. With levels 8, 12, 16
    // and 20, a total of 13 brings two; falling back and reaching 13 again brings none, because
    // the flags stay set.
    if (total < constant[Ink_Get_Rating1 + int(i)] || own->isInkGetList[i]) continue;
    own->isInkGetList[i] = true;
    ++gained;
  }
  own->inkCount += gained;
  return gained == 0 ? NoticeInfo() : NoticeInfo(fmt::format("インク +{}", gained));
}

Notices InstructDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  CheckDeleteCharacteristicList();
  return {CheckGetInk()};
}

// Ink for the turn's gains is given before the common rule ends the turn.
StageResult InstructDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (stage != ComebackTimingType::OnEndTurn) return common();
  // The grades are read before the common rule runs, and the notice goes to the front to match. It
  // is inserted even when empty.
  const NoticeInfo ink = CheckGetInk();
  StageResult result = common();
  result.notices.insert(result.notices.begin(), ink);
  return result;
}

// ---- characteristics

void InstructDataManager::CheckDeleteCharacteristicList() {
  // Whatever is held again, however it was gained, no longer counts as erased.
  std::erase_if(own->deleteCharacteristicIdList, [this](CharacteristicId id) { return HasCharacteristic(id); });
}

std::vector<CharacteristicId> InstructDataManager::CharacteristicTerms(bool areWanted) {
  std::vector<CharacteristicId> ids;
  if (TargetMissionCharaId() == MissionCharaId::none) return ids;
  for (const auto& term : Store().mission_character_characteristic_terms_table->GetInfoList(TargetMissionCharaId()))
    if (KakuseiTerms::IsWanted(term) == areWanted) ids.push_back(term.characteristic_id);
  return ids;
}

std::vector<InstructDataManager::Necessary> InstructDataManager::GetNecessaryCharacteristicList() {
  std::vector<Necessary> list;
  for (const CharacteristicId id : CharacteristicTerms(true))
    list.push_back({id, HasCharacteristic(id), Contains(own->deleteCharacteristicIdList, id)});
  return list;
}

std::vector<CharacteristicId> InstructDataManager::GetUnNecessaryCharacteristicList() {
  std::vector<CharacteristicId> ids = CharacteristicTerms(false);
  std::erase_if(ids, [this](CharacteristicId id) { return !HasCharacteristic(id); });
  return ids;
}

std::vector<CharacteristicId> InstructDataManager::GetOtherPossessCharacteristicList() {
  std::vector<CharacteristicId> ids = GetPossessCharacteristicIdList();
  // The terms are captured when the lambda is made, so the table is read once for each flag and
  // not for each characteristic.
  for (const bool areWanted : {true, false})
    std::erase_if(ids, [terms = CharacteristicTerms(areWanted)](CharacteristicId id) { return Contains(terms, id); });
  return ids;
}

// Characteristics of events can only be gained from a card that the player has.
static bool CanBeHad(CharacteristicId id) {
  if (Store().characteristic_table->GetInfo(id).type != CharacteristicType::Event) return true;
  // The card's present level counts: a characteristic that it would give only at a higher level
  // doesn't qualify.
  return std::ranges::any_of(Store().my_card->GetAll(), [id](const auto& card) {
    return std::ranges::any_of(Manager::CharacteristicsAt(card->card_id, card->level),
                               [id](const auto& given) { return given.id == id; });
  });
}

// Characteristics already in the run stay candidates.
std::vector<CharacteristicId> InstructDataManager::WriteCandidates() {
  std::vector<CharacteristicId> ids = CharacteristicTerms(true);
  std::erase_if(ids, [](CharacteristicId id) { return !CanBeHad(id); });
  return ids;
}

bool InstructDataManager::CanWriteCharacteristic() {
  return InkCount() > 0 && Stamina() >= WriteCost() && !WriteCandidates().empty();
}

// Unlike writing, erasing costs ink but no stamina.
bool InstructDataManager::CanDeleteCharacteristic() {
  return InkCount() > 0 && !GetPossessCharacteristicIdList().empty();
}

std::array<int, 4> InstructDataManager::GetCharacteristicRankWeights() {
  std::array<int, 4> weights{};
  // Each rank has four weights in a row. Rank 3 starts at 11 + 2 * 4 = 19 and takes 19 to 22; rank
  // 5 ends at 30, just before the bonuses at 31.
  const int first = Rank1_N_RL + (GetHyoukaRank() - 1) * int(weights.size());
  for (size_t i = 0; i < weights.size(); ++i) weights[i] = constant[first + int(i)];
  // These are references into the array, so the additions below change the weights that are
  // returned.
  auto& [n, r, sr, ssr] = weights;
  if (Condition() == ConditionType::VeryGood) {
    ssr += constant[Add_SSR_RL_1];
    sr += constant[Add_SR_RL_1];
  } else if (Condition() == ConditionType::Good) {
    ssr += constant[Add_SSR_RL_2];
    sr += constant[Add_SR_RL_2];
    r += constant[Add_R_RL_2];
  }
  return weights;
}

// Draws a rank by its weight, then a characteristic of that rank; if no such rank has any, draws among all.
CharacteristicId InstructDataManager::GetRandomCharacteristicId() {
  const std::vector<CharacteristicId> candidates = WriteCandidates();
  if (candidates.empty()) return CharacteristicId::none;
  std::array<std::vector<CharacteristicId>, 4> ofRank;
  // A characteristic whose rank is outside 1 to 4 enters no group, but can still be drawn from the
  // whole list.
  for (const CharacteristicId id : candidates)
    if (const int rank = Store().characteristic_table->GetInfo(id).rank; rank >= 1 && rank <= 4)
      ofRank[size_t(rank - 1)].push_back(id);
  std::array<int, 4> weights = GetCharacteristicRankWeights();
  // A rank without candidates must not win. Weights of 50, 30, 15 and 5 without any SSR become 50,
  // 30, 15 and 0, so the others share its chance.
  for (size_t i = 0; i < weights.size(); ++i)
    if (ofRank[i].empty()) weights[i] = 0;
  const auto rank = RandomManager::Lottery(weights);
  return RandomManager::OneOf(rank ? ofRank[*rank] : candidates);
}

Notices InstructDataManager::WriteSpecialCommand() {
  AddActionNum(KeyActionType::Special);
  own->inkCount = std::max(InkCount() - 1, 0);
  const CharacteristicId id = GetRandomCharacteristicId();
  if (id == CharacteristicId::none) return {};
  // Once written, it is no longer marked as erased in the list of wanted characteristics.
  std::erase(own->deleteCharacteristicIdList, id);
  const NoticeInfo gain = AddCharacteristic(id, false);
  return {{NoticeType::SpecialCommand, InstructBookNoticeType::Write, id}, gain, AddStamina(-WriteCost())};
}

Notices InstructDataManager::DeleteSpecialCommand(CharacteristicId id) {
  AddActionNum(KeyActionType::Special);
  own->inkCount = std::max(InkCount() - 1, 0);
  // Remembered once at most, so that the book can show a wanted characteristic as erased.
  if (!Contains(own->deleteCharacteristicIdList, id)) own->deleteCharacteristicIdList.push_back(id);
  return {{NoticeType::SpecialCommand, InstructBookNoticeType::Delete, id}, DeleteCharacteristic(id)};
}

}  // namespace Ikusei::Instruct
