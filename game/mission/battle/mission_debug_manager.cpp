/*
 * Builds a complete Battle from chosen settings, so that it can be watched like one that was
 * fought. MakeBattle fills the parties and, for a disaster, its state before and after; the
 * effects and the attacks are worked out last, on the filled battle.
 */
#include "mission/battle/mission_debug_manager.h"

#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"

namespace Mission {

std::array<MissionCharaId, places> MissionDebugManager::Usual() {
  std::array<MissionCharaId, places> forms{};
  // Gives the forms 4, 14, 24 and so on, one for each place.
  for (int place = 0; place < places; ++place) forms[size_t(place)] = MissionCharaId(place * 10 + 4);
  return forms;
}

// With the parameters and skill levels of the player's first character.
MissionCharacterInfo MissionDebugManager::Fighter(MissionCharaId form, int place) const {
  constexpr MissionCharaId substitute{11};
  const auto& owned = Awakened::AllOwned();
  Manager::MyMiniInfo card = owned.empty() ? Manager::MyMiniInfo() : *owned.front();
  const std::vector<MissionCharaId> known = Manager::Store().mission_character_table->GetInfoList();
  // A form that the table doesn't list is replaced by 11; the rest of the copied card stays as it
  // was.
  card.card_id = std::ranges::count(known, form) ? form : substitute;
  return MakeFighter(card, place);
}

Battle MissionDebugManager::MakeBattle(Random& random) const {
  Battle battle{.mode = mode, .startTiming = startTiming, .isWin = random.Int(0, 2) == 1, .finalScore = 12345};
  battle.isHighScore = battle.isWin;
  battle.isPositionWin.fill(battle.isWin);
  battle.stage.weather = battle.stage.place = 1;
  // The loop below fills the rival's party in training alone; numbering it here gives its fighters
  // their places in the other modes too.
  NumberPlaces(battle.rival);
  for (int place = 0; place < places; ++place) {
    battle.own[place] = Fighter(members[size_t(place)], place);
    battle.own[place].isActivateSkill = activateSkill[size_t(place)];
    if (mode == ModeType::Training)
      battle.rival[place] = Fighter(place == 0 ? rivalLeader : members[size_t(place)], place);
  }
  if (mode == ModeType::Disaster) AddDisaster(battle);
  ApplyEffectLog(battle, {});
  SetupAttackInfo(battle, {}, {}, random);
  return battle;
}

void MissionDebugManager::AddDisaster(Battle& battle) const {
  constexpr int maxHp = 999, hpOfForm[] = {0, 888, 250, 0};
  battle.disaster.yakusai_model_id = disasterModel;
  battle.disaster.max_hp = maxHp;
  battle.disaster.actual_hp = hpOfForm[size_t(startForm)];
  battle.disaster.name = battle.disaster.name_br = "厄災";
  battle.disaster.can_skip = true;
  // Copied after the fields are set, so that both states share the name and the maximum and differ
  // in HP alone.
  battle.disasterAfter = battle.disaster;
  // At least 100 HP are lost: going from 888 to a form with 250 ends at 250, while keeping the
  // form with 888 ends at 788.
  battle.disasterAfter.actual_hp = std::min(hpOfForm[size_t(endForm)], battle.disaster.actual_hp - 100);
  battle.isWin = endForm == DisasterFormType::Third;
}

}  // namespace Mission
