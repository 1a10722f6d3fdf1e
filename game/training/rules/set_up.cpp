// The start of a run: its new state, and the master data that each scene reads.
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/characters/character_info_table.h"
#include "data/mission/characteristic_table.h"
#include "data/training/resin_tables.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "training/rules/card_traits.h"
#include "training/rules/rules.h"
#include "training/rules/run_setup.h"
#include "util/names.h"

namespace Ikusei {

using Manager::CardGrownType, Manager::IkuseiData::IkuSkillId;

// A null card ends the set-up with an exception here, so the code that reads the RunSetup can
// count on card data for the main character and for each partner.
static RunSetup::Card ToCard(const std::shared_ptr<Manager::MyCardInfo>& card) {
  if (!card) throw std::runtime_error("the party lacks a card");
  return {card->card_id, card->level, card->commu_bonus_rates};
}

// Empty slots are left out and the rest keep their order, so the list has no gaps: a party of row
// 5, an empty slot and row 8 gives two cards, at positions 0 and 1.
PartyCards OwnPartyCards(int partyId) {
  PartyCards cards;
  for (const int rowId : Store().my_card_parties->GetCardInfo(partyId).cards_row_ids)
    if (rowId != Util::party_null_card) cards.push_back(Store().my_card->GetCardInfo(rowId));
  return cards;
}

// The player's own cards come first, then either the tutorial party's cards or the one support
// card, never both. The order matters: SetUpNewRun turns a card's position in this list into its
// partner slot.
PartyCards PartnersOf(const Manager::UserTrainingData& run) {
  PartyCards cards = OwnPartyCards(run.party_id);
  if (run.party_id == tutorialSpotPartyId) {
    const auto& party = (*Store().tutorial_spot_party_info)[run.tutorial_goal_id];
    // A slot of the tutorial party without a card is skipped rather than passed on as null, which
    // ToCard would reject.
    for (int slot = 0; slot < party.Length(); ++slot)
      if (auto card = party[slot]) cards.push_back(std::move(card));
  } else if (run.support_card) {
    cards.push_back(run.support_card);
  }
  return cards;
}

// Copies the player's present choices into one value. A new run takes all of it; a resumed run
// uses just the partners' bonus rates, because its cards and levels come from the save.
RunSetup RunSetup::FromStore() {
  const Manager::UserTrainingData& training = *Store().user_training_data;
  std::vector<Card> partners;
  std::ranges::transform(PartnersOf(training), std::back_inserter(partners), ToCard);
  return {.resin_id = training.resin_id,
          .scenario_card = ToCard(Store().my_card->GetCardInfo(training.scenario_card_row_id)),
          .partners = std::move(partners),
          .part_id = training.part_id,
          .scenario_card_params = training.scenario_card_params,
          .commu_level = training.commu_level,
          .use_items = training.use_items};
}

// What a card has gained with its level, the earliest first.
static auto Growth(CardId card, int level, CardGrownType type) {
  // The rows are a copy, so filtering and sorting them doesn't touch the master table. The sort is
  // stable: rows with the same level keep the order of the table, which matters to SkillLevels,
  // where a later row overwrites an earlier one.
  auto rows = Store().card_grown_list_table->GetInfo(card, level);
  std::erase_if(rows, [type](const auto& row) { return row.type != type; });
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row.level; });
  return rows;
}

ParamType AttributeOf(CardId card) { return ParamType(Store().character_card_table->GetInfo(card).attribute); }

// The gifts that belong to the card itself come first, followed by those gained with its level.
// Nothing is merged: a characteristic found in both sources stays in the list twice, each time
// with its own value.
std::vector<GivenCharacteristic> GiftsOf(CardId card, int level) {
  auto gifts = Store().card_give_characteristic_table->GetInfo(card);
  for (const auto& row : Growth(card, level, CardGrownType::commu_characteristic))
    gifts.push_back({card, CharacteristicId(row.type_id), row.value});
  // Done last, so that it covers the gifts from both sources.
  std::erase_if(gifts, [](const auto& gift) { return !Store().characteristic_table->HasBegun(gift.tokusei_id); });
  return gifts;
}

// Each skill of the card starts at level 1. Growth rows then set the level instead of adding to
// it, and as they come in rising order the last one wins: with a row of value 2 at card level 10
// and one of value 3 at level 30, the skill ends at 3, not at 6.
static OrderedMap<IkuSkillId, int> SkillLevels(CardId card, int level) {
  OrderedMap<IkuSkillId, int> levels;
  for (const IkuSkillId id : Store().character_card_table->GetInfo(card).skill_id)
    if (!levels.Add(id, 1)) throw std::runtime_error(fmt::format("card {} has skill {} twice", int(card), int(id)));
  for (const auto& row : Growth(card, level, CardGrownType::skill)) levels[IkuSkillId(row.type_id)] = int(row.value);
  return levels;
}

// The log gets a function instead of a number, because no run exists yet at this point and the
// turn changes later. The lambda captures this, so it is tied to the address of this manager.
IkuseiDataManager::IkuseiDataManager() : log([this] { return GetCurrentTurnSerialNumber(); }) {}

// The state must be filled first: ReadMasterData finds its rows by the card, the spot and the
// partners that are stored there.
void IkuseiDataManager::StartRun(const RunSetup& setup) {
  SetUpNewRun(setup);
  ReadMasterData(setup);
}

// The save replaces SetUpNewRun, and the master data is then read again for it. The partners in
// setup must have the same order as when the run began, since their bonuses are assigned by
// position.
void IkuseiDataManager::ResumeRun(const IkuseiSaveData& saveData, const RunSetup& setup) {
  LoadComeback(saveData);
  ReadMasterData(setup);
}

// The number of partners is checked before anything is written, as each one needs an entry of
// PartnerTypeList for its slot.
void IkuseiDataManager::SetUpNewRun(const RunSetup& setup) {
  if (setup.partners.size() > IkuseiUtil::PartnerTypeList.size()) throw std::runtime_error("too many partners");
  state.resinId = setup.resin_id;
  state.mainCharacterCardId = setup.scenario_card.card_id;
  state.mainCharacterCardLeve = setup.scenario_card.level;
  state.currentPartNo = 1;
  // A run needs at least one part; at() throws if the list is empty.
  state.currentPartID = setup.part_id.at(0);
  SetTurnNo(1);
  SetStamina(MaxStamina);
  SetCondition(ConditionType::Normal);
  state.currentParam = ParamValue::Of(setup.scenario_card_params);

  const ParamValue levels = ParamValue::Of(setup.commu_level);
  // This loop has to run before the partners are added: AddPartner puts its slot into the join
  // tables that are created here, one for each commu.
  for (const ParamType commu : ParamTypeList) {
    state.partnerCharacterCommuJoinInfoDic.Add(commu, {});
    state.commuLevelDic.Add(commu, levels.GetVal(commu));
    state.commuExpDic.Add(commu, 0);
    // Gives each source from Commu to Special an empty history. The loop counts through the
    // enumeration, so a source placed outside these two ends would get no entry.
    for (int source = int(ParamUpType::Commu); source <= int(ParamUpType::Special); ++source)
      state.paramHistoryDic[commu].Add(ParamUpType(source), {});
  }
  // Slots are filled from the front without gaps, and those beyond the last partner get no entry
  // in the dictionaries.
  for (size_t i = 0; i < setup.partners.size(); ++i)
    AddPartner(IkuseiUtil::PartnerTypeList[i], setup.partners[i].card_id, setup.partners[i].level);
  // Ids of 0 or less stand for no item. The keys start at 1 and follow the number of items already
  // added, so the ids 7, 0, 9 give key 1 for item 7 and key 2 for item 9.
  for (const ItemID item : setup.use_items)
    if (int(item) > 0) state.itemInfoDic.Add(int(state.itemInfoDic.size()) + 1, ItemInfo::New(item));
  for (int action = int(KeyActionType::CommuPassion); action <= int(KeyActionType::Walk); ++action)
    state.actionNumDic.Add(KeyActionType(action), 0);
}

// Enters one partner under the same slot in all dictionaries. Its skills are numbered on from
// those of earlier partners: if the first has two skills, they get the keys 0 and 1 and the next
// partner starts at 2. The sets that track drawn and active skills hold these keys, so a skill
// must keep its number for the whole run.
void IkuseiDataManager::AddPartner(PartnerType slot, CardId card, int level) {
  state.partnerCharacterCardIDDic.Add(slot, card);
  state.partnerCharacterCardLevelDic.Add(slot, level);
  state.partnerCharacterConditionDic.Add(slot, PartnerConditionType::Normal);
  for (auto& [commu, joins] : state.partnerCharacterCommuJoinInfoDic) joins.Add(slot, {});
  for (const auto& [id, skillLevel] : SkillLevels(card, level)) {
    SkillInfo skill{.possessionPartnerCharacter = slot};
    skill.LookUp(id, skillLevel);
    state.skillInfoDic.Add(int(state.skillInfoDic.size()), std::move(skill));
  }
}

// An event spot without a country counts as home for everybody, and so does the garden. A spot of
// another type without a country matches only a character whose home is none as well.
static bool IsAtHome(const Manager::ResinTable::Info& spot, Manager::KuniType home) {
  const bool isOfNoCountry = spot.type == Manager::ResinType::event_ && spot.country == Manager::KuniType::none;
  return isOfNoCountry || spot.country == home || spot.type == Manager::ResinType::magical_house_garden;
}

// Fills the members that are looked up rather than set by the rules, for new and resumed runs
// alike. The order counts: the card gives the character, and the character's country is needed to
// compare it with the spot's.
void IkuseiDataManager::ReadMasterData(const RunSetup& setup) {
  constants = *Store().iku_constant;
  Trace("MainCharacterCardId:{}", int(state.mainCharacterCardId));
  MainCharacterCharaId = Store().character_card_table->GetInfo(state.mainCharacterCardId).chara_id;
  const auto& character = Store().chara_info_table->GetCharaInfo(MainCharacterCharaId);
  MainCharacterName = character.chara_name;

  const auto& spot = Store().resin_table->GetInfo(state.resinId);
  InjuryRecoverCoeff = spot.heal_iku_hurt;
  StaminaRecoverNum = spot.heal_iku_stamina;
  isMatchCharacterAndSpotCountry = IsAtHome(spot, character.kuni);
  // Each type of commu may have one row for a spot. Add returns false for a second one, and the
  // run stops here instead of going on with whichever row came first.
  for (const CommuRow& row : Store().iku_commu_table->GetList(state.resinId))
    if (!commuTableInfoDic.Add(row.type, row))
      throw std::runtime_error(fmt::format("spot {} has two commus for {}", int(state.resinId), NameOf(row.type)));

  ReadPartnerCards(setup);
  ReadEpisodes();
  Trace("ResinId : {} MainCharacterCardId : {}", int(state.resinId), int(state.mainCharacterCardId));
  SetUpMode();
}

// The bonuses are those of the player's present cards; everything else is as it was when the run began.
void IkuseiDataManager::ReadPartnerCards(const RunSetup& setup) {
  for (const auto& [slot, cardId] : state.partnerCharacterCardIDDic) {
    const auto& card = Store().character_card_table->GetInfo(cardId);
    Trace("partner:{}, (CardId)partnerCharacterCardIDDic[partner]:{}", NameOf(slot), int(cardId));
    Trace("chara id : {}\nisAdult : {}", int(card.chara_id), card.adult_flag);
    partners.Add(slot, {GetCharacterName(card.chara_id), card.chara_id, card.adult_flag});

    givenCharacteristics.Add(slot, GiftsOf(cardId, state.partnerCharacterCardLevelDic.Get(slot)));
  }
  // PartnerType counts from 1, so position 0 belongs to slot 1. This must agree with the order of
  // PartnerTypeList, by which SetUpNewRun assigned the slots.
  for (size_t i = 0; i < setup.partners.size(); ++i)
    partnerCharacterCommuBonusDic.Add(PartnerType(i + 1), ParamValue::Of(setup.partners[i].commu_bonus_rates));
}

void IkuseiDataManager::ReadEpisodes() {
  const auto& scenario = Store().iku_scenario_table->GetList(state.mainCharacterCardId);
  // For a card without a scenario the table gives a row whose id is none, so this has to be tested
  // before the row's probabilities and episodes are used.
  if (scenario.id == CardId::none)
    throw std::runtime_error(fmt::format("card {} has no training scenario", int(state.mainCharacterCardId)));
  charaSubEpiProb = scenario.sub_epi_prob;
  spotSubEpiProb = scenario.spot_sub_epi_prob;

  // The rates of all partners for the same episode are added up: two partners with a rate of 10
  // each raise its weight by 20.
  OrderedMap<IkuEpiId, int> partnersWeights;
  for (const auto& [slot, card] : state.partnerCharacterCardIDDic)
    for (const auto& row : Store().card_sub_epi_table->GetInfo(card)) partnersWeights[row.epi_id] += row.lottery_rate;
  // Raises the rate in a copy of the table's row, so the master data stays as it is and a second
  // run doesn't add the weights again. It relies on Get giving 0 for an id without extra weight.
  const auto rowsOf = [](const std::vector<IkuEpiId>& ids, const OrderedMap<IkuEpiId, int>& moreWeight) {
    std::vector<EpisodeRow> rows;
    for (const IkuEpiId id : ids)
      rows.emplace_back(Store().iku_epi_table->GetInfo(id)).lottery_rate += moreWeight.Get(id);
    return rows;
  };
  const auto& spot = Store().resin_table->GetInfo(state.resinId);
  // Partners influence sub episodes only; the main ones get an empty map. A partner's episode that
  // is in neither sub list has no effect, because weights are looked up by the ids of the lists.
  resinMainEpi = rowsOf(spot.resin_main_epi(), {});
  scenarioMainEpi = rowsOf(scenario.main_epi_array, {});
  resinSubEpi = rowsOf(spot.resin_sub_epi, partnersWeights);
  scenarioSubEpi = rowsOf(scenario.sub_epi_array, partnersWeights);
}

}  // namespace Ikusei
