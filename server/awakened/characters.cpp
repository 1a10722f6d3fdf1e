/*
 * Numbers, stores and removes a player's awakened characters, and sends them all at Home.
 * AddCharacter passes a new one through Register before storing it; callers that use Register
 * alone get a numbered character that isn't in the list. Lessons and the event bonus are set at
 * registration and renewed at Home, so older characters keep up. Medals aren't part of this:
 * EarnMedals has to be called separately.
 */
#include "server/awakened/characters.h"

#include "data/mission/awakening_tables.h"
#include "data/mission/character_rules.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_skill_tables.h"
#include "server/endpoint.h"
#include "server/events/events.h"

namespace Server {

// The header declares this instantiation extern, so one source file has to provide it.
template const SavedState savedState<Characters>;

// Owned returns a reference into the vector, and its distance from data() is the index to erase.
// The others keep their row numbers, but references to later elements no longer hold.
void Characters::Remove(int row) { owned.erase(owned.begin() + (&Owned(row) - owned.data())); }

// The first five medals are those of the parameters.
void EarnMedals(const Call& call, Character& character) {
  // The id moves along with the parameters, so the third value is compared with medal 3. It
  // advances even when no medal is earned.
  for (int id = 1; const int value : character.basic_params) {
    const auto& medal = call.Master<MedalTable>().GetInfo(MedalId(id));
    if (medal.key_type == 1 && medal.code == id && value >= medal.value) character.acquired_medal_ids.push_back(id);
    ++id;
  }
  // Puts on the first medal of the list, replacing the one worn. A second call for the same
  // character would append the same ids again.
  if (!character.acquired_medal_ids.empty()) character.set_medal_id = character.acquired_medal_ids.front();
}

// The record is a copy: what the shared rules change in it doesn't reach the character.
CharacterInfoBase RecordOf(const Character& character) {
  CharacterInfoBase record;
  record.row_id = character.row_id;
  record.card_id = character.mission_char_id;
  record.commu_bonus = character.basic_params;
  record.commu_limit = character.basic_params_max;
  record.commu_limit_up = character.basic_params_max_up;
  record.tokusei = character.acquired_characteristics;
  record.to_unlock_tokusei = {character.characteristics_grow_status.begin(),
                              character.characteristics_grow_status.end()};
  record.acquired_positions = character.acquired_positions;
  record.position_grow_status = character.position_grow_status;
  for (const auto type : Awakened::skillTypes) LevelOf(record, type) = LevelOf(character, type);
  record.skill_lv_max = character.skill_lv_max;
  record.score = character.score;
  record.set_medal_id = MedalId(character.set_medal_id);
  for (const int medal : character.acquired_medal_ids) record.acquired_medal_ids.push_back(MedalId(medal));
  return record;
}

static void OfferLessons(const Call& call, Character& character) {
  // try_emplace leaves points already spent on a characteristic alone and starts a new one at 0.
  for (const auto& lesson : call.Master<MissionCharacterCharacteristicTable>().GetInfoList(character.mission_char_id))
    if (call.Master<CharacteristicTable>().HasBegun(lesson.tokusei_id))
      character.characteristics_grow_status.try_emplace(lesson.tokusei_id);
}

void Register(Call& call, Character& character) {
  // lastRow never goes down here, so a removed character's number isn't given again: after 8 comes
  // 9, even if 8 is gone.
  character.row_id = ++call.State<Characters>().lastRow;
  character.get_time = call.now;
  RenewBonus(call, character);
  OfferLessons(call, character);
}

Character& AddCharacter(Call& call, Character character) {
  Register(call, character);
  return call.State<Characters>().owned.emplace_back(std::move(character));
}

static const Hook home(When::Home, [](Call& call) {
  auto& owned = call.State<Characters>().owned;
  // Has to run before the reply below, which sends the characters as they are then.
  for (Character& character : owned) {
    OfferLessons(call, character);  // some were saved before lessons, or before a new one
    RenewBonus(call, character);
  }
  call.Reply("user/mission_characters", ToJson(owned));
});

}  // namespace Server
