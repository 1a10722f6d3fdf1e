/*
 * Compares the form that the player aimed at with the one that the run produced, and turns the
 * difference into text. TellMissedForm decides whether there is anything to explain, then fills
 * the window before opening it and waits until it closes. Fill scores both forms against the same
 * final parameters and characteristics. Depending on the result, it either says that the
 * conditions weren't the cause, or lists the faults and suggests one characteristic to get next,
 * together with a source for it.
 */
#include "training/sage_book/missed_form.h"

#include "core/contains.h"
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/sage/target_form.h"
#include "data/training/ikusei_util.h"
#include "data/training/resin_tables.h"
#include "training/rules/card_traits.h"
#include "training/rules/wanted.h"
#include "training/sage_book/tabs.h"
#include "training/views/ikusei_texts.h"

namespace SageBookMissionCharacter {

using namespace Ikusei;
using Manager::Store;

// ---- ways to a characteristic

static bool Gives(CardId card, int level, CharacteristicId id) {
  return std::ranges::any_of(GiftsOf(card, level), [id](const auto& gift) { return gift.tokusei_id == id; });
}

// The parameter whose interaction may give the characteristic.
static ParamType CommuThatGives(CharacteristicId id) {
  // Searches the interactions of every spot, not just the one of the run, and stops at the first
  // match in table order. None means that no interaction gives the characteristic.
  for (const auto& [spot, row] : Store().resin_table->GetAllResinData())
    for (const auto& commu : Store().iku_commu_table->GetList(spot))
      for (const auto& gift : Store().iku_commu_characteristic_table->GetInfo(commu.id))
        if (gift.tokusei_id == id) return commu.type;
  return ParamType::None;
}

// Tries the sources from the easiest to the vaguest: a card that the player has, at its present
// level; a parameter's interaction; some card at its highest level; and finally a general hint.
// Cards of the trained character are passed over, since the text proposes them as partners.
std::string WayToCharacteristic(CharacteristicId id, CharaId trained) {
  const auto& cards = *Store().character_card_table;
  for (const auto& card : Store().my_card->GetAll())
    if (const auto& row = cards.GetInfo(card->card_id); row.chara_id != trained && Gives(row.id, card->level, id))
      return fmt::format("{}がパートナーなら、もらえることがあります", row.name);

  if (const ParamType commu = CommuThatGives(id); commu != ParamType::None)
    return fmt::format("{}の交流で大成功すると、もらえることがあります", IkuseiUtil::GetParamName(commu));

  // The maximum level is used here because the advice is to raise the card first. This also finds
  // a card that the player has but whose present level doesn't give the characteristic yet.
  for (const CardId card : cards.GetInfoList())
    if (const auto& row = cards.GetInfo(card); row.chara_id != trained && Gives(card, row.max_level, id))
      return fmt::format("{}を育ててパートナーにすると、もらえることがあります", row.name);
  return "エピソードやアイテムで、もらえることがあります";
}

// ---- what was missing

std::string WhatIsMissing(const KakuseiTerms& terms, ParamValue params, Characteristics held) {
  std::vector<std::string> faults;
  // Two passes, so that all low parameters share one phrase, which comes before the one for the
  // high ones.
  for (const bool isLow : {true, false}) {
    std::vector<std::string> names;
    for (const ParamType type : IkuseiUtil::ParamTypeList) {
      const int value = params.GetVal(type);
      // A parameter without a rating has no condition and counts as met. An unmet one is low if it
      // is under the minimum, and otherwise too high: with a minimum of 300, an unmet 250 is low
      // and an unmet 700 is too high.
      const bool isMet = terms.Rating(type, value).value_or(100) >= 100;
      if (!isMet && (value < terms.ranges.p_min[IndexOf(type)]) == isLow)
        names.emplace_back(IkuseiUtil::GetParamName(type));
    }
    if (!names.empty()) faults.push_back(fmt::format("{}が{}", fmt::join(names, "・"), isLow ? "不足" : "高すぎ"));
  }
  int missing = 0, unwanted = 0;
  for (const auto& term : terms.characteristics) {
    const bool isHeld = Contains(held, term.characteristic_id);
    missing += KakuseiTerms::IsWanted(term) && !isHeld;
    unwanted += !KakuseiTerms::IsWanted(term) && isHeld;
  }
  if (missing > 0) faults.push_back(fmt::format("必要な特性があと{}つ", missing));
  if (unwanted > 0) faults.push_back(fmt::format("不要な特性が{}つ", unwanted));
  return fmt::format("{}", fmt::join(faults, "、"));
}

void MissedFormWindow::Fill(MissionCharaId missed, const Manager::MyMiniInfo& awakened) {
  const KakuseiTerms wanted = TermsOf(missed);
  const ParamValue params = ParamValue::Of(awakened.commu_bonus);
  terms->ViewUpdate(missed, params, awakened.tokusei);
  // If the missed form fits strictly better than the awakened one, listing faults would mislead,
  // so the text names other influences and the advice stays empty. With equal scores the faults
  // are still listed.
  if (wanted.Score(params, awakened.tokusei) > TermsOf(awakened.card_id).Score(params, awakened.tokusei)) {
    missing->SetText("条件は近かったのですが、願いや予言が別の姿へ導きました");
    return advice->SetText("");
  }
  const std::string faults = WhatIsMissing(wanted, params, awakened.tokusei);
  missing->SetText(faults.empty() ? "条件はそろっていました。ほかの姿も同じくらい近かったようです" : faults);

  const CharacteristicId next = MostWanted(wanted, awakened.tokusei);
  // Nothing is missing, so there is no advice, even if the faults above name parameters or
  // unwanted characteristics.
  if (next == CharacteristicId::none) return advice->SetText("");
  const CharaId chara = Store().mission_character_table->GetInfo(missed).chara_id;
  advice->SetText(fmt::format("次は「{}」を。{}", Store().characteristic_table->GetInfo(next).name,
                              WayToCharacteristic(next, chara)));
}

void MissedFormWindow::Describe(Description& d) {
  InstantWindow::Describe(d);
  d.Members<&MissedFormWindow::terms, &MissedFormWindow::missing, &MissedFormWindow::advice>();
}

Task<> TellMissedForm(Ref<Object> parent, std::shared_ptr<Manager::MyMiniInfo> awakened) {
  const MissionCharaId target = SelectedMissionCharaId();
  const auto& forms = *Store().mission_character_table;
  // No target, a target that was reached, or one of another character leaves nothing to explain.
  // The test for none comes first, so that no row is looked up for it.
  if (target == MissionCharaId::none || target == awakened->card_id ||
      forms.GetInfo(target).chara_id != forms.GetInfo(awakened->card_id).chara_id)
    co_return;
  auto& window = Instantiate<MissedFormWindow>(parent.Get());
  window.Fill(target, *awakened);
  co_await window.OpenAsync();
}

}  // namespace SageBookMissionCharacter
