/*
 * Works out what a reading of the book brings and how it bears on the awakening. ExecRead() may
 * fail in bad health, discloses one term normally, and in the best condition goes to ReadDeeply(),
 * which either makes the form certain or discloses two terms. Terms are kept per form: first the
 * parameters, then the wanted and unwanted characteristics. The certain form is one saved id, and
 * the scores, the hint and the final report all consult it. The notices are returned in the order
 * in which the presenter has to play them.
 */
#include "training/modes/prophecy/prophecy_data_manager.h"

#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/rules/scores.h"
#include "training/saves/save_archive.h"
#include "training/views/ikusei_texts.h"

namespace Ikusei::Prophecy {

using IkuseiUtil::DiagramOrder;
using Manager::Rarity;

static std::span<const KakuseiTerms::Characteristic> CharacteristicTerms(MissionCharaId id) {
  return Store().mission_character_characteristic_terms_table->GetInfoList(id);
}

void ProphecyDataManager::Fields(SaveArchive& a) {
  a(61, own->disclosureParamDic);
  a(62, own->disclosureRequestCharacteristicDic);
  a(63, own->disclosureRefusalCharacteristicDic);
  a(64, own->characteristicCheatId);
  // AddDisclosure() looks up the last saved parameter in DiagramOrder to find the next one, so a
  // value that isn't in it must not get past loading.
  for (const auto& [id, params] : own->disclosureParamDic)
    for (const ParamType param : params)
      if (!Contains(DiagramOrder, param)) throw BadSave("a disclosed parameter doesn't exist");
}

// ---- reading

Notices ProphecyDataManager::ExecRead(MissionCharaId id) {
  using enum ConditionType;
  // Counted before the outcome is known, so a failed reading counts as a use too.
  AddActionNum(KeyActionType::Special);
  const bool isUnwell = Condition() == Cold || Condition() == Injury;
  // The chance is only drawn when the character is unwell. A failure leaves early: it gives
  // stamina instead of taking it and sends no Hide notice, so the presenter ends that case itself.
  if (isUnwell && RandomManager::Judge(constant[failedPercent]))
    return {{NoticeType::SpecialCommand, ProphecyNoticeType::Failed}, AddStamina(constant[recoveryStaminaAtFailed])};

  Notices notices;
  if (Condition() == VeryGood) {
    notices = ReadDeeply(id);
  } else {
    const NoticeInfo found = AddDisclosure(id);
    // With nothing left to disclose, the reading still succeeds and reports 0. The result stands
    // before the disclosure, because the presenter shows the outcome before it writes the entry.
    notices = {{NoticeType::SpecialCommand, ProphecyNoticeType::Success, int(found.type != NoticeType::None)}, found};
  }
  // Has to follow the disclosures, as it makes the presenter close the book.
  notices.emplace_back(NoticeType::SpecialCommand, ProphecyNoticeType::Hide);
  notices.push_back(AddStamina(-constant[consumeStamina]));
  return notices;
}

Notices ProphecyDataManager::ReadDeeply(MissionCharaId id) {
  if (MayBecomeCertain(id)) {
    // There is one certain form at a time: a new one replaces the old. The reading then discloses
    // nothing.
    own->characteristicCheatId = id;
    return {{NoticeType::SpecialCommand, ProphecyNoticeType::BigSuccessAndCheat, id}};
  }
  // The first call is complete before the second starts, so the second builds on what the first
  // disclosed. The sum below is 0, 1 or 2.
  const NoticeInfo first = AddDisclosure(id), second = AddDisclosure(id);
  const int found = int(first.type != NoticeType::None) + int(second.type != NoticeType::None);
  return {{NoticeType::SpecialCommand, ProphecyNoticeType::BigSuccess, found}, first, second};
}

// Parameters are disclosed first, in the order of the diagram from a random one on.
NoticeInfo ProphecyDataManager::AddDisclosure(MissionCharaId id) {
  const std::vector<ParamType> known = GetDisclosureParamList(id);
  // Once the whole diagram is known, further readings turn to the characteristics.
  if (known.size() >= DiagramOrder.size()) return DiscloseCharacteristic(id);
  ParamType next = ParamTypeList[0];
  if (known.empty()) {
    next = ParamType(RandomManager::RollDice(int(ParamTypeList.size())) + 1);
  } else {
    const auto last = std::ranges::find(DiagramOrder, known.back()) - DiagramOrder.begin();
    // Each step goes one place on and wraps at the end: with five entries, the last at index 4
    // leads to (4 + 1) % 5 = 0. So a random start still covers the diagram without repeating an
    // entry, and only the latest one need be looked at.
    next = DiagramOrder[size_t(last + 1) % DiagramOrder.size()];
  }
  own->disclosureParamDic[id].push_back(next);
  return {NoticeType::SpecialCommand, ProphecyNoticeType::DisclosureParam, next, id};
}

// Collects the terms not yet disclosed, wanted and unwanted together, and draws one. The flag kept
// with each candidate decides which list it is stored in.
NoticeInfo ProphecyDataManager::DiscloseCharacteristic(MissionCharaId id) {
  const auto dicOf = [this](bool isWanted) -> CharacteristicDic& {
    return isWanted ? own->disclosureRequestCharacteristicDic : own->disclosureRefusalCharacteristicDic;
  };
  std::vector<std::pair<CharacteristicId, bool>> candidates;
  for (const auto& term : CharacteristicTerms(id)) {
    const bool isWanted = KakuseiTerms::IsWanted(term);
    if (!Contains(dicOf(isWanted).Get(id), term.characteristic_id))
      candidates.emplace_back(term.characteristic_id, isWanted);
  }
  // The empty notice tells the callers that nothing was disclosed; they test its type.
  if (candidates.empty()) return {};
  const auto [characteristic, isWanted] = RandomManager::OneOf(candidates);
  dicOf(isWanted)[id].push_back(characteristic);
  return {NoticeType::SpecialCommand, ProphecyNoticeType::DisclosureCharacteristic, int(isWanted), characteristic, id};
}

// ---- the disclosed terms

int ProphecyDataManager::GetDisclosureNum(MissionCharaId id) {
  return int(GetDisclosureParamList(id).size() + GetDisclosureRequestCharacteristic(id).size() +
             GetDisclosureRefusalCharacteristic(id).size());
}

std::vector<MissionCharaId> ProphecyDataManager::GetMissionIdList() {
  std::vector<MissionCharaId> ids;
  for (const auto& form : Store().mission_character_table->GetCardDatabyCharaId(MainCharacterCharaId))
    ids.push_back(form.id);
  // The negated number puts the best known form first, and the id settles ties. Forms 1, 2 and 3
  // with 3, 5 and 5 disclosed terms come out as 2, 3, 1.
  std::ranges::sort(ids, {}, [this](MissionCharaId id) { return std::pair(-GetDisclosureNum(id), id); });
  return ids;
}

// ---- the certain form

// 99 means that the form is certain, so no other form may show as much.
int ProphecyDataManager::GetCheatPercent() {
  const MissionCharaId certain = CharacteristicCheatId();
  if (certain == MissionCharaId::none) return 0;
  const KakuseiTerms terms{Store().mission_character_terms_table->GetInfo(certain), {}};
  // A parameter without a rating counts as met, through value_or(100).
  const auto met = std::ranges::count_if(
      ParamTypeList, [&](ParamType param) { return terms.Rating(param, GetCurrentParam(param)).value_or(100) == 100; });
  // A form with an equal score is already a rival.
  const bool hasRival = std::ranges::any_of(GetMissionIdList(), [&](MissionCharaId id) {
    return id != certain && CalcKakuseiScore(id) >= CalcKakuseiScore(certain);
  });
  // Each met parameter gives 20: three make 60. None gives 1, since 0 is kept for having no
  // certain form. Five would give 100, which is cut to 99, or to 80 if there is a rival.
  return std::clamp(int(met) * 20, 1, hasRival ? 80 : 99);
}

int ProphecyDataManager::GetCharacteristicScore(CharacteristicId id) const {
  // The constants for the ranks must lie one after another from the SSR one on, in the order that
  // PlaceOf() counts.
  return constant[characteristicScoreSSR + PlaceOf(Store().characteristic_table->GetInfo(id).rank)];
}

// Asks for enough disclosed terms for the form's rarity, and for held characteristics worth at
// least as much as the wanted ones. Held ones count whether or not the form wants them: if it
// wants 30 and 20, any set worth 50 will do.
bool ProphecyDataManager::MayBecomeCertain(MissionCharaId id) {
  const Rarity rarity = Store().mission_character_table->GetInfo(id).rarity;
  if (id == CharacteristicCheatId() || GetDisclosureNum(id) < NecessaryTermsNum(constant, rarity)) return false;
  int held = 0, wanted = 0;
  // Inside this loop `own` is a characteristic and hides the member that holds the mode's state.
  for (const CharacteristicId own : GetPossessCharacteristicIdList()) held += GetCharacteristicScore(own);
  for (const auto& term : CharacteristicTerms(id))
    if (KakuseiTerms::IsWanted(term)) wanted += GetCharacteristicScore(term.characteristic_id);
  return held >= wanted;
}

float ProphecyDataManager::CalcKakuseiScore(MissionCharaId id) {
  if (id != CharacteristicCheatId()) return IkuseiDataManager::CalcKakuseiScore(id);
  // Both parts of the score are worked out as usual; only the way they are combined differs for
  // the certain form.
  return CheatScore(CalcKakuseiParamScore(id), CalcKakuseiCharacteristicScore(id));
}

// A certain form gets no hint about a characteristic.
CharacteristicId ProphecyDataManager::GetKakuseiHintCharacteristicId(MissionCharaId id) {
  return id == CharacteristicCheatId() ? CharacteristicId::none : IkuseiDataManager::GetKakuseiHintCharacteristicId(id);
}

Manager::IkuseiData::SpecialCommandInfo ProphecyDataManager::GetSpecialCommandInfo() {
  return {.tokusei_cheat_char_id = int(CharacteristicCheatId())};
}

}  // namespace Ikusei::Prophecy
