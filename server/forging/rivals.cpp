// Rivals: parties that the server makes up for other players, about as strong as the player's own.
#include "server/battle/rivals.h"
#include "core/shuffle.h"
#include "data/forging/stage_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/boot/profile.h"
#include "server/forging/ground.h"

namespace Server {

namespace {

using Forging::Fighter;
using Forging::Stage;
using Forging::Team;
namespace Points = Forging::ForgingEvaluationPoints;

// One entry for each rival, from the weakest to the strongest, so the length of this list is also
// the most rivals that are drawn.
constexpr std::array percents{80, 88, 96, 104, 115, 130};  // of the player's power

// All five parameters and the score grow with the level.
void SetLevel(Fighter& fighter, int level, const std::vector<int>& shares) {
  fighter.score = 0;
  for (size_t i = 0; i < shares.size(); ++i) {
    // Integer division drops the rest: level 305 with a share of 85 gives 259.
    fighter.parameters[i] = level * shares[i] / 100;
    fighter.score += fighter.parameters[i];
  }
}

// The lowest level with which it has the power, or the highest that there is.
void TrainTo(const Call& call, Fighter& fighter, const Stage& stage, int power) {
  std::vector<int> shares;
  // Drawn once and kept through the search. With fixed shares no parameter falls as the level
  // rises, which the halving below relies on.
  for (size_t i = 0; i < fighter.parameters.size(); ++i) shares.push_back(call.chance.Int(70, 131));
  int low = 50, high = 2000;
  while (low < high) {
    const int middle = (low + high) / 2;
    SetLevel(fighter, middle, shares);
    const bool isTooWeak = Points::Calculate(fighter, stage.environment, RatingTables(call)) < power;
    isTooWeak ? low = middle + 1 : high = middle;
  }
  // The last level tried may have been one below the result and too weak, so the fighter is set
  // once more.
  SetLevel(fighter, low, shares);
}

Team DrawTeam(const Call& call, const Stage& stage, int power) {
  Team team;
  std::set<CharaId> taken;
  int row = 0;
  for (const MissionCharaPosition position : stage.positions)
    for (Fighter& fighter : team.At(position)) {
      // The parameters get their size here because TrainTo loops over it. Rows count up from 1
      // through the whole team.
      fighter = {.row = ++row, .form = DrawForm(call, position, taken), .parameters = std::vector<int>(5)};
      fighter.leaderSkillLevel = call.chance.Int(1, 6);
      fighter.memberSkillLevel = call.chance.Int(1, 6);
      fighter.characteristics = {CharacteristicId(call.chance.Int(1, 31))};
      // Comes after form, skills and characteristics, since TrainTo rates the fighter as it
      // stands. Each one varies a little: for a power of 1000 the aim lies between 930 and 1070.
      TrainTo(call, fighter, stage, power * call.chance.Int(93, 108) / 100);
      // A passing character with only the parameters, made so that EarnMedals can pick the medal
      // from them.
      Character awakened{.basic_params = fighter.parameters};
      EarnMedals(call, awakened);
      fighter.medal = MedalId(awakened.set_medal_id);
    }
  return team;
}

// The list has a place for each slot, also for the empty ones.
Json CharacterJson(const Fighter& fighter) {
  const bool isThere = fighter.IsThere();
  return Json::Object({{"row_id", fighter.row},
                       {"mission_char_id", isThere ? int(fighter.form) : -1},
                       {"score", fighter.score},
                       {"basic_params", isThere ? fighter.parameters : std::vector<int>(5)},
                       {"forging_leader_skill_lv", fighter.leaderSkillLevel},
                       {"forging_member_skill_lv", fighter.memberSkillLevel},
                       {"acquired_characteristics", fighter.characteristics},
                       {"set_medal_id", fighter.medal}});
}

// The call must be the one for the other player, as the profile comes from its state.
Json RivalJson(const Call& call, int no, const Team& team, int winnerRank) {
  const Profile& profile = call.State<Profile>();
  Json characters;
  for (const Team::Members& members : team.positions)
    for (const Fighter& fighter : members) characters.Add(CharacterJson(fighter));
  return Json::Object({{"no", no},
                       {"user", Json::Object({{"player_name", profile.NameForOthers()},
                                              {"title_id", profile.title_id},
                                              {"practice_winner_rank", winnerRank}})},
                       {"party", team.Rows().Write().Set("party_no", 1)},
                       {"mission_characters", characters}});
}

// Each stage that isn't limited shares one note, so drawing rivals for a limited stage leaves the
// others' note alone. The parameter is deduced, so it takes a const ground too.
auto& OpponentsAt(auto& ground, const Stage& stage) {
  return stage.mode == Forging::Mode::limited ? ground.limitedOpponents : ground.opponents;
}

// A stronger rival brings more points of the campaign's league, and nothing else.
bool HasLeague(const Call& call, const Stage& stage) {
  return call.Master<ForgingLimitedCampaignTable>().GetInfoByCampaignId(stage.campaign_id).EventLeagueId.has_value();
}

}  // namespace

// Compares the rows as text, so members who have swapped places make another party. DrawRivals
// must write the note in the same form.
bool AreListedFor(const Call& call, const Stage& stage, const Team& own) {
  return OpponentsAt(call.State<Ground>(), stage) == own.Rows().Write().Write();
}

std::vector<Json> DrawRivals(Call& call, const Stage& stage, const Team& own) {
  OpponentsAt(call.State<Ground>(), stage) = own.Rows().Write().Write();
  std::vector<Player*> others = call.Others();
  Shuffle(others, call.chance);
  const auto tables = RatingTables(call);
  const int power = Points::Calculate(own, stage.environment, tables).Average();
  std::vector<Json> rivals;
  // With fewer than six other players the list is shorter. A power of 1000 aims at 800, 880, 960,
  // 1040, 1150 and 1300.
  for (size_t i = 0; i < std::min(percents.size(), others.size()); ++i) {
    const Team team = DrawTeam(call, stage, power * percents[i] / 100);
    Json rival = RivalJson(call.For(*others[i]), int(i) + 1, team, int(i) + 1);
    if (stage.mode == Forging::Mode::limited) {
      // Measured on the finished team, since its fighters vary and a rival meant for 96 percent
      // may end up above the player. GainEvent pays its bonus by this flag.
      const bool isStronger = Points::Calculate(team, stage.environment, tables).Average() > power;
      rival.Set("higher_flag", isStronger && HasLeague(call, stage));
      rival.Set("debug_ave_base_pt", Points::Calculate(team, {}, tables).Average());
    }
    rivals.push_back(rival);
  }
  return rivals;
}

}  // namespace Server
