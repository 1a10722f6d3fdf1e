/*
 * Maps the record of a run to the numbered slots of a save and computes the checksums over it. The
 * same Fields functions serve both directions: the archive passed to them either takes the values
 * or replaces them, and IsReading tells which. Reading then checks the keys of skills in force,
 * resets a flag of the notices and keeps the raw bytes for the mode. CountValue adds up the state
 * in four groups, mixes the sums into one 64-bit number and spreads that over eight integers.
 */
#include "training/saves/ikusei_save_data.h"

namespace Ikusei {

// Here and below, the numbers are the places of the values in stored tables. Lines may change
// their order, but a changed number would make existing saves load into the wrong members.
void Fields(SaveArchive& a, NoticeInfo& notice) {
  a(0, notice.type);
  a(1, notice.value1);
  a(2, notice.value2);
  a(3, notice.value3);
  a(4, notice.value4);
  a(5, notice.value5);
  a(6, notice.text1);
  a(7, notice.isNeededComeback);
}

void Fields(SaveArchive& a, SkillCutInInfo& cutIn) {
  a(0, cutIn.skillName);
  a(1, cutIn.charaId);
  a(2, cutIn.partner);
}

void Fields(SaveArchive& a, SkillInfo& skill) {
  a(0, skill.data.id);
  a(1, skill.data.level);
  a(2, skill.activationCount);
  a(3, skill.elapsedTurnCount);
  a(4, skill.possessionPartnerCharacter);
}

void Fields(SaveArchive& a, ItemInfo& item) {
  a(0, item.data.id);
  a(1, item.effects);
  a(2, item.progressTurn);
}

void Fields(SaveArchive& a, ItemEffectInfo& effect) {
  a(0, effect.data.no);
  a(1, effect.state);
}

void Fields(SaveArchive& a, PartnerCommuJoinInfo& join) {
  a(0, join.joinProb);
  a(1, join.isJoin);
}

// Slot 44 was meant for pending cut-ins, and is never used.
void IkuseiSaveData::Fields(SaveArchive& a) {
  a(0, save_timing);
  a(1, state.resinId);
  a(2, state.currentTurnNo);
  a(3, state.currentPartID);
  a(4, state.currentPartNo);
  a(5, state.currentTiming);
  a(6, state.inSubTurn);
  a(7, state.elapsedTurnSerialNoList);
  a(8, state.occurrenceEpiIdDic);
  a(9, state.selectionDic);
  a(10, state.currentEpisodeId);
  a(11, state.currentEpisodeSelectList);
  a(12, state.currentEpisodeCommandIdList);
  a(13, state.currentEpisodeSelectedTextList);
  a(14, state.currentEpisodeIkuGetNoticeList);
  a(15, state.actionNumDic);
  a(16, state.electionEpisode);
  a(17, state.mainCharacterCardId);
  a(18, state.mainCharacterCardLeve);
  a(19, state.currentParam.passionVal);
  a(20, state.currentParam.happyVal);
  a(21, state.currentParam.relaxVal);
  a(22, state.currentParam.coolVal);
  a(23, state.currentParam.prideVal);
  a(24, state.paramHistoryDic);
  a(25, state.stamina);
  a(26, state.condition);
  a(27, state.conditionFixingTurnCount);
  a(28, state.partnerCharacterCardIDDic);
  a(29, state.partnerCharacterCardLevelDic);
  a(30, state.partnerCharacterCommuJoinInfoDic);
  // The values take one slot each from 31 on. There is room for five, 31 to 35, since a sixth
  // would collide with slot 36.
  for (int slot = 31; int& love : state.partnerCharacterLoveValues) a(slot++, love);
  a(36, state.partnerCharacterConditionDic);
  a(37, state.partnerGetColdTurnDic);
  a(38, state.commuLevelDic);
  a(39, state.commuExpDic);
  a(40, state.possessCharacteristicList);
  a(41, state.characteristicScore);
  a(42, state.dropItemList);
  a(43, state.remainingNoticeList);
  a(45, state.skillInfoDic);
  a(46, state.activatableSkillKeySet);
  a(47, state.activatedSkillIdxSet);
  a(48, state.activatingSkillIdxSet);
  a(49, state.displayedSkillCutInIdxSet);
  a(50, state.checkedSkillIdxSet);
  a(51, state.itemInfoDic);
  a(52, state.activatedItemIdxSet);
  // An empty list is left out when writing, so a save without checksums has no slot 53. Reading
  // such a save yields an empty list again.
  if (a.IsReading() || !data_ckeck_list.empty()) a(53, data_ckeck_list);
  a(201, state.tips.showKobetsuTutorialSkillTips);
  a(202, state.tips.showKobetsuTutorialHappeningTips);
  a(203, state.tips.showKobetsuTutorialHappeningTipsTurn);
  a(204, state.tips.showKobetsuTutorialCommuTips);
  a(205, state.tips.showKobetsuTutorialConditionTips);
  a(206, state.tips.showKobetsuTutorialSeeTips);
  a(207, state.tips.showKobetsuTutorialPartResultTips);
  a(212, state.currentMedalIdList);
  a(213, state.mainCharacterGetBadConditionTurn);
  // This slot belongs to a mode, which writes it through `modesFields`. Writing it here as well
  // would put the slot into the table twice.
  if (a.IsReading()) a(214, strong_wish_level);
  a(219, state.oldParamType);
  a(220, state.partnerIndex);
}

// The slots of the mode go into the same table as the common ones, so the two must not share
// numbers.
Bytes IkuseiSaveData::Write(const SaveArchive::Visit& modesFields) {
  return SaveArchive::Write([&](SaveArchive& a) {
    Fields(a);
    if (modesFields) modesFields(a);
  });
}

// The rules access these skills without checking that they exist.
static void CheckSkillKeys(const IkuseiDataStorage& state) {
  // For example, key 7 in one of these sets without an entry 7 in skillInfoDic makes the whole
  // save unreadable, instead of failing later during play.
  for (const auto* keys : {&state.activatableSkillKeySet, &state.activatedSkillIdxSet})
    for (const int key : *keys)
      if (!state.skillInfoDic.contains(key)) throw BadSave("a skill in force isn't among the skills");
}

IkuseiSaveData IkuseiSaveData::GetRootAsIkuseiSaveData(std::string_view buffer) {
  IkuseiSaveData record;
  SaveArchive::Read(buffer, [&](SaveArchive& a) { record.Fields(a); });
  CheckSkillKeys(record.state);
  // The stored flag thus has no effect for the notices of the current episode, while those in
  // remainingNoticeList keep theirs.
  for (NoticeInfo& notice : record.state.currentEpisodeIkuGetNoticeList) notice.isNeededComeback = false;
  record.bytes = buffer;
  return record;
}

// ---- the check vector

namespace {

// Adds up all numbers in containers and pairs, with overflow.
struct Sum {
  uint64_t total = 0;

  template <class... Values>
  void operator()(const Values&... values) {
    (Add(values), ...);
  }

 private:
  template <class T>
  void Add(const T& value) {
    // Pairs are taken apart first, then containers, and what remains is a number. A map {2: {3,
    // 4}} adds 2 + 3 + 4 = 9. Negative numbers wrap, so adding -1 lowers the total by one. The
    // order of elements doesn't matter, so a container may iterate differently after loading and
    // still give the same sum.
    if constexpr (requires { value.second; })
      (*this)(value.first, value.second);
    else if constexpr (requires { value.begin(); })
      for (const auto& element : value) Add(element);
    else
      total += uint64_t(int64_t(value));
  }
};

uint64_t SumA(const IkuseiDataStorage& s) {
  Sum sum;
  sum(s.elapsedTurnSerialNoList, s.occurrenceEpiIdDic, s.stamina, s.condition, s.commuExpDic, s.dropItemList);
  // Only the values of this map count here; SumB adds its keys. The join infos and the partners'
  // conditions are likewise divided among SumB, SumC and SumD.
  for (const auto& [param, sources] : s.paramHistoryDic) sum(sources);
  return sum.total;
}

uint64_t SumB(const IkuseiDataStorage& s) {
  Sum sum;
  sum(s.currentEpisodeSelectList, s.currentEpisodeCommandIdList, s.conditionFixingTurnCount,
      s.partnerCharacterCardIDDic, s.partnerCharacterCardLevelDic, s.possessCharacteristicList, s.characteristicScore,
      s.activatableSkillKeySet, s.activatedSkillIdxSet, s.displayedSkillCutInIdxSet);
  for (const auto& [episode, choices] : s.selectionDic) sum(choices);
  for (const auto& [param, sources] : s.paramHistoryDic) sum(param);
  for (const auto& [commu, joins] : s.partnerCharacterCommuJoinInfoDic)
    for (const auto& [partner, join] : joins) sum(join.joinProb);
  for (const auto& [key, item] : s.itemInfoDic) {
    sum(key, item.data.id, item.progressTurn);
    for (const ItemEffectInfo& effect : item.effects) sum(effect.data.no, effect.state);
  }
  return sum.total;
}

uint64_t SumC(const IkuseiDataStorage& s) {
  Sum sum;
  sum(s.actionNumDic, s.electionEpisode, s.partnerCharacterLoveValues, s.activatedItemIdxSet);
  for (const NoticeInfo& notice : s.currentEpisodeIkuGetNoticeList)
    sum(notice.type, notice.value1, notice.value2, notice.value3, notice.value4);
  for (const auto& [commu, joins] : s.partnerCharacterCommuJoinInfoDic) {
    sum(commu);
    for (const auto& [partner, join] : joins) sum(partner, join.isJoin);
  }
  for (const auto& [partner, condition] : s.partnerCharacterConditionDic) sum(partner);
  // Unlike for the items in SumB, the key of the map isn't counted. Adding it would change the
  // checksums of existing saves.
  for (const auto& [key, skill] : s.skillInfoDic)
    sum(skill.data.id, skill.data.level, skill.possessionPartnerCharacter, skill.activationCount);
  return sum.total;
}

uint64_t SumD(const IkuseiDataStorage& s, int strongWishLevel) {
  Sum position, sum;
  position(s.resinId, s.currentTurnNo, s.currentPartID, s.currentPartNo, s.currentTiming);
  // The position is cut to 32 bits and then extended with its sign: a total of 0x80000000 enters
  // the sum as -2147483648. Small totals stay as they are.
  sum(int32_t(position.total), s.mainCharacterCardId, s.mainCharacterCardLeve, s.currentParam.ToList(), s.commuLevelDic,
      s.mainCharacterGetBadConditionTurn, strongWishLevel);
  for (const auto& [partner, condition] : s.partnerCharacterConditionDic) sum(condition);
  return sum.total;
}

}  // namespace

// The constants are part of the format: with other ones, no stored save would pass. Each sum gets an odd factor, so
// that a change of any single sum changes the mix, and the eight numbers contain the whole mix.
std::vector<int> IkuseiUtil::CountValue(const IkuseiSaveData& record) {
  // Twice the sum is even and the constant is odd, so the result is odd. Multiplying by an odd
  // number can be reversed modulo 2^64, so no information is lost in the products below.
  const auto odd = [](uint64_t sum) { return sum * 2 - 0x9E3779B97F4A7C15; };
  const IkuseiDataStorage& state = record.state;
  const uint64_t a = SumA(state), b = SumB(state), c = SumC(state), d = SumD(state, record.strong_wish_level);
  uint64_t mix = odd(a) * odd(b) * 0xBF58476D1CE4E5B9 - odd(c) * odd(d) * 0x94D049BB133111EB;

  constexpr size_t entries = 8, distance = 3;
  constexpr uint64_t modulus = 257;
  constexpr std::array<int, entries> addends{131, 47, 209, 73, 181, 19, 97, 233};
  std::vector<int> check(entries);
  // Splits the mix into eight digits of base 257, lowest first; 257^8 is just above 2^64, so they
  // suffice. A digit with its addend is at most 256 + 233 = 489, so it fits below the thousands.
  // For a mix of 300, step 0 gives 43 + 131 = 174, which adds 174000 to entry 0 and 174 to entry
  // 3. Step 5 then adds 0 + 19 to entry 0, making it 174019.
  for (size_t step = 0; step < entries; ++step, mix /= modulus) {
    const int digit = int(mix % modulus) + addends[step];
    check[step] += digit * 1000;
    check[(step + distance) % entries] += digit;
  }
  return check;
}

}  // namespace Ikusei
