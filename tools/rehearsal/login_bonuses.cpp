// Log-in bonuses of each month: the gifts that a board shows come on their days.
#include "server/endpoint.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

constexpr int monthlyBonuses = 333;

using Dates = std::set<std::pair<int, DateTime>>;  // of each bonus, by its id

// Somebody who has come on each day so far finds the next gift tomorrow.
void NoteGifts(const Json& board, DateTime today, Dates& shown, Dates& given) {
  constexpr int loop = 5;  // it ends with its last day, wherever that is
  const int id = board.Int("login_bonus_id"), reached = board.Int("current_event_day");
  given.emplace(id, today);
  if (board.Int("type") == loop || board.Int("event_login_day") < reached) return;
  for (int ahead = 1; ahead <= board.Int("max_day") - reached; ++ahead) shown.emplace(id, today.AddDays(ahead));
}

// As "game/home" does, without the reply's other members: they would take more time than all else that is rehearsed.
Json ComeHome(Scene& scene) {
  const Json body = Json::Object({{"finish_ikusei_tutorial_flag", true}});
  Call home = scene.Begin("game/home", body);
  home.State<PresentBox>().presents.clear();
  TurnDay(home);
  RunHooks(When::BeforeHome, home);
  PutNotices(home);
  return home.reply;
}

const Kind loginBonuses([](Stage& stage) {
  constexpr int days = 366;
  Dates shown, given;
  DateTime today = DayOf(stage.now);
  for (int day = 0; day < days; ++day) {
    today = DayOf(stage.now).AddDays(day);
    const bool isRight = stage.Live({monthlyBonuses, ""}, today.AddSeconds(60), [&](Scene& scene) {
      scene.deed = today.ToText("'on' M/d");
      if (day == 0) scene.Ask("walk/startLoginBonuses");
      const Json home = ComeHome(scene);
      if (!home.Has("login_bonus") || !home["login_bonus"].Has("event")) return;
      for (const Json& board : home["login_bonus"]["event"].Items()) NoteGifts(board, today, shown, given);
    });
    if (!isRight) return;
  }
  std::set<int> told;
  for (const auto& [id, date] : shown)
    if (date <= today && !given.contains({id, date}) && told.insert(id).second)
      stage.Tell({monthlyBonuses, std::to_string(id), "first_day"},
                 fmt::format("its board shows a gift for {}, which doesn't come", date.ToText("M/d")));
});

}  // namespace

}  // namespace Rehearsal
