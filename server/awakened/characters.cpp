#include "server/awakened/characters.h"

#include "server/endpoint.h"

namespace Server {

Character* Characters::Find(int row) {
  const auto found = std::ranges::find(owned, row, &Character::row_id);
  return found == owned.end() ? nullptr : &*found;
}

Character& Characters::Owned(int row) {
  Character* character = Find(row);
  return character ? *character : throw Refusal{fmt::format("the player has no character in row {}", row)};
}

void Characters::Remove(int row) { owned.erase(owned.begin() + (&Owned(row) - owned.data())); }

Character& AddCharacter(const Call& call, Character character) {
  Characters& characters = call.State<Characters>();
  character.row_id = ++characters.lastRow;
  character.get_time = call.now;
  return characters.owned.emplace_back(std::move(character));
}

static const Hook home(When::Home, [](Call& call) {
  call.Reply("user/mission_characters", ToJson(call.State<Characters>().owned));
});

}  // namespace Server
