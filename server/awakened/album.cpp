// The album of awakened forms, and what trading a character away pays.
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"

namespace Server {

namespace {

struct Album {
  static constexpr auto savedAs = "character_album";
  struct Result {  // ToJson gives what clients read
    std::vector<int> params;
    int score = 0;
    std::vector<CharacteristicId> characteristics;
    std::vector<bool> acquired_positions;
    DateTime updated_time;
  };
  struct Entry {  // so it does here
    int kakusei_count = 0;
    DateTime created_time;
  };
  std::map<MissionCharaId, Entry> entries;
  std::map<MissionCharaId, std::vector<Result>> best;  // three, the best first
};

const Hook home(When::Home, [](Call& call) {
  call.Reply("user/mission_characters_highscores", ToJson(call.State<Album>().best));
  call.Reply("user/mission_characters_album", ToJson(call.State<Album>().entries));
});

}  // namespace

void NoteInAlbum(const Call& call, const Character& character) {
  constexpr size_t kept = 3;
  Album& album = call.State<Album>();
  Album::Entry& entry = album.entries[character.mission_char_id];
  if (entry.kakusei_count++ == 0) entry.created_time = call.now;

  auto& best = album.best[character.mission_char_id];
  best.insert(std::ranges::upper_bound(best, character.score, std::greater(), &Album::Result::score),
              {character.basic_params, character.score, character.acquired_characteristics,
               character.acquired_positions, call.now});
  if (best.size() > kept) best.pop_back();
}

Json BestResultsReply(const Call& call, MissionCharaId form) { return ToJson(call.State<Album>().best[form]); }

void PayForTrade(Call& call, const Character& character) {
  const auto& barter = call.Master<MissionCharacterBarterTable>();
  const auto& form = call.Master<MissionCharacterTable>(character.mission_char_id);
  call.Grant(barter.GetRarityReward(form.rarity));
  for (const CharacteristicId id : character.acquired_characteristics) {
    const auto& characteristic = call.Master<CharacteristicTable>().GetInfo(id);
    call.Grant(barter.GetTokuseiReward(characteristic.rank, int(characteristic.type)));
  }
  const std::array positions{form.position1, form.position2, form.position3};
  for (size_t slot = 0; slot < positions.size(); ++slot)
    if (character.acquired_positions.at(slot)) call.Grant(barter.GetPositionReward(int(slot) + 1, positions[slot]));
  call.Grant(barter.GetParameterReward(character.basic_params));
  for (const int level : {character.disaster_leader_skill_lv, character.forging_leader_skill_lv})
    if (level > 1) call.Grant(barter.GetLeaderSkillReward(level));
  for (const int level : {character.disaster_member_skill_lv, character.forging_member_skill_lv})
    if (level > 1) call.Grant(barter.GetMemberSkillReward(level));
  for (const int medal : character.acquired_medal_ids) call.Grant(barter.GetMedalReward(MedalId(medal)));
}

}  // namespace Server
