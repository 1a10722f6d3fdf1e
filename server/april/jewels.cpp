// The April game of 2026: jewels that merge in a pot. The client plays by itself and reports each game; a score earns
// the titles of its rank and of all lower ones.
#include "data/april/af2026_tables.h"
#include "server/april/season.h"
#include "server/endpoint.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

using AF2026::AF2026Util::RankType;

struct AprilJewels {
  static constexpr auto savedAs = "april_jewels";
  int highScore = 0, sticks = 0;
  CharaId chara{};  // of the last game; none before the first
  MemberList<&AprilJewels::highScore, &AprilJewels::sticks, &AprilJewels::chara> members;
};

const Manager::AF2026GlobalTable& Constants(const Call& call) { return call.Master<Manager::AF2026GlobalTable>(); }

// The game's result screen announces the titles. If the game is killed before, Home's popup does.
void GrantTitles(Call& call, RankType reached) {
  for (const RankType rank : {RankType::A, RankType::S, RankType::SS}) {
    const int title = Constants(call).GetSyougouIdByRank(rank);
    if (rank > reached || call.State<Collections>().titles.contains(title)) continue;
    call.Grant({.type = RewardType::title, .id = title, .count = 1});
  }
  MoveNotices(call, "!title", "title_ids");
}

const Endpoint info("game/aF2026Info", By::Player, [](Call& call) {
  RequireAprilGame(call, 2026);
  const AprilJewels& jewels = call.State<AprilJewels>();
  call.Reply("high_score", jewels.highScore);
  call.Reply("total_stick_count", jewels.sticks);
  if (jewels.chara != CharaId{}) call.Reply("previous_char_id", int(jewels.chara));
});

const Endpoint result("game/aF2026Result", By::Player, [](Call& call) {
  constexpr int most = 1'000'000;
  RequireAprilGame(call, 2026);
  AprilJewels& jewels = call.State<AprilJewels>();
  const int score = AtMost(Constants(call).ScoreMax, call.Body<int>("score"), "score");
  const int sticks = InRange(call, "stick_count", 0, most);
  InRange(call, "skill_count", 0, most);
  jewels.chara = CastMember(call);
  jewels.sticks = std::min(jewels.sticks + sticks, Constants(call).StickMaxCount);
  call.Reply("high_score_flag", score > jewels.highScore);
  jewels.highScore = std::max(jewels.highScore, score);
  GrantTitles(call, AF2026::CalcRank(Constants(call), score, true));
});

const Hook home(When::Home, [](Call& call) { OfferAtHome(call, 2026); }, Hook::Last);

}  // namespace

}  // namespace Server
