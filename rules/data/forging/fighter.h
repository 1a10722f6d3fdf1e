// The fighters of the training ground. The player's characters, other players' and the computer's are all Fighters, and
// every opponent is a Rival.
#pragma once

#include "data/mission/nine_slots.h"

class Json;

namespace Manager {
struct CharacterInfoBase;
}

namespace Forging {

using Manager::MissionCharaPosition;

struct Fighter {
  int row = Awakened::noRow;       // the row id among its owner's characters; for the computer's fighters their NpcId
  Manager::MissionCharaId form{};  // none: an empty slot
  std::vector<int> parameters;     // the five parameters
  int score = 0;
  int leaderSkillLevel = 0, memberSkillLevel = 0;
  std::vector<Manager::CharacteristicId> characteristics;
  Manager::MedalId medal{};

  static Fighter Of(const Manager::CharacterInfoBase& character);  // an empty fighter for an empty record
  static Fighter Read(const Json& missionCharacter);
  bool IsThere() const { return form != Manager::MissionCharaId::none; }
};

struct Team {
  using Members = std::array<Fighter, Awakened::slotsPerPosition>;  // the first member is the position's leader
  std::array<Members, 3> positions;

  Members& At(MissionCharaPosition position) { return positions.at(Awakened::IndexOf(position)); }
  const Members& At(MissionCharaPosition position) const { return positions.at(Awakened::IndexOf(position)); }
  const Fighter* Find(int row) const;  // or null
  Awakened::NineSlots Rows() const;

  // Fills each slot with the fighter that fighterOf gives for its row.
  static Team Of(const Awakened::NineSlots& rows, const std::function<Fighter(int)>& fighterOf);
};

struct Rival {
  static constexpr int computer = -1;

  int no = computer;  // identifies it in the request that starts the battle
  std::string player_name;
  Manager::ShougouId title_id{};
  int practice_winner_rank = 0;          // the rival's rank in the practice league; 0 outside practice
  bool higher_flag = false;              // on limited stages: a win over this rival brings a bonus
  std::optional<int> debug_ave_base_pt;  // the server's rating, for developers
  Team team;

  static Rival Read(const Json& rival);  // an item of "rival_list"
  bool IsNpc() const { return no == computer; }
};

}  // namespace Forging
