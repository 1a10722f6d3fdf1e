// "call walk/awakenedCharacters {"count": 16}" gives a player so many awakened characters.
// The first is fully grown, the second is an SSR with two medals and much to unlock.
#include "data/characters/character_info_table.h"
#include "data/mission/awakening_tables.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"

namespace Server {

namespace {

// Everything is derived from the number, so the same number gives the same character each time.
Character SampleNumber(int number) {
  constexpr int formsEach = 10, characteristicCount = 30;
  // The form is 1 to 10. Number 1 gives 1 + 7 % 10 = 8 and number 3 gives 1 + 21 % 10 = 2.
  const int form = number == 2 ? formsEach : 1 + number * 7 % formsEach;
  // Each main character has a block of ten ids, so number 1 with form 8 gets id 8. Numbers beyond
  // mainCharaCount start again at the first block.
  Character character{.mission_char_id = MissionCharaId((number - 1) % mainCharaCount * formsEach + form)};
  for (int i = 0; i < std::ssize(character.basic_params); ++i) {
    // Values range from 240 to 899. The first one of number 1 is 200 + 320 + 53 = 573.
    character.basic_params[i] = 200 + 40 * form + (number * 53 + i * 137) % 300;
    character.basic_params_max[i] = character.basic_params[i] + 120;
    character.score += character.basic_params[i];
    // Gives two to six characteristics, but at most one for each parameter. Steps of 7 within 30
    // ids don't repeat in so few rounds.
    if (i <= number % 5 + 1)
      character.acquired_characteristics.push_back(CharacteristicId(1 + (number * 11 + i * 7) % characteristicCount));
  }
  return character;
}

void GrowFully(const Call& call, Character& character) {
  // With the limits lowered to the current values, no parameter has room left to grow.
  character.basic_params_max = character.basic_params;
  character.basic_params_max_up.assign(character.basic_params.size(), 99);
  character.skill_lv_max = 1;
  character.acquired_positions.assign(3, true);
  // The characteristics from SampleNumber go first, so the list has just those that the table
  // names for this character.
  character.acquired_characteristics.clear();
  for (const auto& lesson : call.Master<MissionCharacterCharacteristicTable>().GetInfoList(character.mission_char_id))
    character.acquired_characteristics.push_back(lesson.tokusei_id);
}

const Endpoint give("walk/awakenedCharacters", By::Walk, [](Call& call) {
  for (int number = 1; number <= call.Count("count"); ++number) {
    Character character = SampleNumber(number);
    if (number == 1) GrowFully(call, character);
    if (number == 2) {
      character.acquired_medal_ids = {1, 4};
      character.set_medal_id = 1;
    }
    NoteInAlbum(call, AddCharacter(call, character));
  }
});

}  // namespace

}  // namespace Server
