/*
 * Builds Fighters from the player's own records or from JSON, and arranges them in Teams.
 * Team::Rows and Team::Of are counterparts: one reduces a team to its row ids, the other fills a
 * team again through a callback that finds the fighter for a row. Rival::Read joins both steps, as
 * it first reads all characters of the reply and then places them by the party's row ids.
 * Malformed input ends in a JsonError, not in a partly filled object.
 */
#include "data/forging/fighter.h"

#include "core/json.h"
#include "data/mission/character_info_base.h"
#include "data/reply.h"

namespace Forging {

using namespace Manager;
using Awakened::NineSlots;

Fighter Fighter::Of(const CharacterInfoBase& character) {
  // An empty record gives a default Fighter, for which IsThere is false.
  if (character.card_id == MissionCharaId::none) return {};
  return {.row = character.row_id,
          .form = character.card_id,
          .parameters = character.commu_bonus,
          .score = character.score,
          .leaderSkillLevel = character.forging_leader_skill_lv,
          .memberSkillLevel = character.forging_member_skill_lv,
          .characteristics = character.tokusei,
          .medal = character.set_medal_id};
}

Fighter Fighter::Read(const Json& missionCharacter) {
  std::vector<int> parameters = Reply::ToList(missionCharacter["basic_params"]);
  // Too many values are an error, but a shorter list is filled up with zeros at its end. The
  // values keep their places, which matters because a parameter's number is its place in the list.
  if (parameters.size() > Awakened::parameterCount) throw JsonError("\"basic_params\" has too many values");
  parameters.resize(Awakened::parameterCount);
  const Json& medal = missionCharacter["set_medal_id"];
  return {.row = missionCharacter.Int("row_id"),
          .form = MissionCharaId(missionCharacter.Int("mission_char_id")),
          .parameters = parameters,
          .score = missionCharacter.Int("score"),
          .leaderSkillLevel = missionCharacter.Int("forging_leader_skill_lv"),
          .memberSkillLevel = missionCharacter.Int("forging_member_skill_lv"),
          .characteristics = Reply::ToList<CharacteristicId>(missionCharacter["acquired_characteristics"]),
          .medal = medal.IsNull() ? MedalId::none : MedalId(medal.Int())};
}

const Fighter* Team::Find(int row) const {
  for (const Members& members : positions)
    for (const Fighter& fighter : members)
      if (fighter.IsThere() && fighter.row == row) return &fighter;
  return nullptr;
}

NineSlots Team::Rows() const {
  // Slots without a fighter keep the default of NineSlots.
  NineSlots slots;
  for (size_t position = 0; position < positions.size(); ++position)
    for (size_t slot = 0; slot < positions[position].size(); ++slot)
      if (const Fighter& fighter = positions[position][slot]; fighter.IsThere())
        slots.rows[position][slot] = fighter.row;
  return slots;
}

Team Team::Of(const NineSlots& rows, const std::function<Fighter(int)>& fighterOf) {
  Team team;
  for (size_t position = 0; position < team.positions.size(); ++position)
    for (size_t slot = 0; slot < team.positions[position].size(); ++slot)
      if (const int row = rows.rows[position][slot]; row != Awakened::noRow)
        team.positions[position][slot] = fighterOf(row);
  return team;
}

// In the reply, the party holds row ids, and "mission_characters" the characters with these rows.
Rival Rival::Read(const Json& rival) {
  // The members must be read before the team is built, since the callback below searches them and
  // copies the match into its slot.
  const std::vector<Fighter> members = Reply::ToList(rival["mission_characters"].Items(), Fighter::Read);
  const Json& user = rival["user"];
  Rival read{.no = rival.Int("no"),
             .player_name = user.String("player_name"),
             .title_id = ShougouId(user.Int("title_id")),
             .practice_winner_rank = user.Int("practice_winner_rank", 0),
             .higher_flag = rival.Has("higher_flag") && Strings::ToBool(rival["higher_flag"].ToText()).value_or(false),
             .team = Team::Of(NineSlots::Read(rival["party"]), [&](int row) {
               const auto member = std::ranges::find(members, row, &Fighter::row);
               // A party that names a row without a character is rejected, since an empty slot
               // would make the rival look weaker than it is.
               if (member == members.end()) throw JsonError(fmt::format("no mission character has row {}", row));
               return *member;
             })};
  // The field stays unset if the reply lacks it, so that a missing rating differs from a rating of
  // 0.
  if (rival.Has("debug_ave_base_pt")) read.debug_ave_base_pt = rival.Int("debug_ave_base_pt");
  return read;
}

}  // namespace Forging
