// The awakened characters that a player owns. Each is the result of a training run, and fights in missions, on the
// training ground and in events.
#pragma once

#include "server/base/call.h"
#include "server/base/owned_rows.h"

namespace Manager {
struct CharacterInfoBase;
}

namespace Server {

struct Character {  // ToJson gives what clients read
  int row_id = -1;
  MissionCharaId mission_char_id{};
  std::vector<int> basic_params{100, 100, 100, 100, 100};  // the five parameters: passion to pride
  std::vector<int> basic_params_max{200, 200, 200, 200, 200};
  std::vector<int> basic_params_max_up{0, 0, 0, 0, 0};  // how many items have raised each limit
  std::vector<CharacteristicId> acquired_characteristics;
  // The characteristics that it can still learn, each with the growth points spent on it.
  std::map<CharacteristicId, int> characteristics_grow_status;
  std::vector<bool> acquired_positions{true, false, false};  // by the order of its form's positions
  std::vector<int> position_grow_status{0, 0};  // the growth points spent on the second and the third position
  int disaster_leader_skill_lv = 1, disaster_member_skill_lv = 1;
  int forging_leader_skill_lv = 1, forging_member_skill_lv = 1;
  int skill_lv_max = 5;
  int score = 500;
  float special_bonus = 0;       // in per cent, in the following event
  EventId effective_event_id{};  // none without a bonus
  std::vector<int> acquired_medal_ids;
  int set_medal_id = 0;
  bool lock = false, favorite = false;
  int mission_join_count = 0;
  DateTime get_time;
  MemberList<&Character::row_id, &Character::mission_char_id, &Character::basic_params, &Character::basic_params_max,
             &Character::basic_params_max_up, &Character::acquired_characteristics,
             &Character::characteristics_grow_status, &Character::acquired_positions, &Character::position_grow_status,
             &Character::disaster_leader_skill_lv, &Character::disaster_member_skill_lv,
             &Character::forging_leader_skill_lv, &Character::forging_member_skill_lv, &Character::skill_lv_max,
             &Character::score, &Character::special_bonus, &Character::effective_event_id,
             &Character::acquired_medal_ids, &Character::set_medal_id, &Character::lock, &Character::favorite,
             &Character::mission_join_count, &Character::get_time>
      members;
};

struct Characters {
  static constexpr auto savedAs = "characters";
  std::vector<Character> owned;  // rows are numbered from 1, the oldest first
  int lastRow = 0;
  MemberList<&Characters::owned, &Characters::lastRow> members;

  auto* Find(this auto& self, int row) { return FindRow(self.owned, row); }
  auto& Owned(this auto& self, int row) { return RequireRow(self.owned, row, "character"); }
  void Remove(int row);  // refuses a row that isn't the player's
};
extern template const SavedState savedState<Characters>;

void EarnMedals(const Call& call, Character& character);  // gives the medals that its parameters earn

CharacterInfoBase RecordOf(const Character& character);  // for the rules that the client shares
bool IsInDisasterParty(const Call& call, int row);
std::vector<int> DisasterPartyRows(const Call& call, int partyNo);  // ten rows; refuses a party that isn't full
bool HasFullDisasterParty(const Call& call);

// Gives a new character its row, the time, the event's bonus and the characteristics that it can learn, but doesn't add
// it to the player's characters yet.
void Register(Call& call, Character& character);
// Registers the character and adds it, even beyond the limit. The reference is valid until another is added.
Character& AddCharacter(Call& call, Character character);

void NoteInAlbum(Call& call, const Character& character);  // notes that the character has been awakened
void ClearAlbum(Call& call);
int AwakeningsOf(const Call& call, MissionCharaId form);
int FormsInAlbum(const Call& call);
Json BestResultsReply(const Call& call, MissionCharaId form);  // "mission_character_highscore"
void PayForTrade(Call& call, const Character& character);      // grants what parting with it brings

}  // namespace Server
