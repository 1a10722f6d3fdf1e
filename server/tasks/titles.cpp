#include "server/tasks/titles.h"

#include "server/awakened/characters.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/daily/login_bonuses.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

// As the sheet of titles describes them. The others are rewards of tasks, stamps and events.
constexpr struct {
  int title;
  IraiType type;
  int goal;
} tallied[] = {{2, IraiType::story, 50},  {3, IraiType::yakusai, 10},        {4, IraiType::ikusei, 1},
               {5, IraiType::ikusei, 30}, {6, IraiType::user_rank, 30},      {9, IraiType::friend_follow, 10},
               {10, IraiType::login, 30}, {11, IraiType::UnderstandCount, 2}};
constexpr int cardsTitle = 7, cardKinds = 30, charactersTitle = 8, characterKinds = 20;

// A newcomer's titles wait for the second day.
void GrantEarned(Call& call) {
  TitleTallies& tallies = call.State<TitleTallies>();
  if (tallies.isOff || IsFirstDayOfNewcomer(call)) return;
  const auto grant = [&](int title, bool isEarned) {
    if (isEarned && !call.State<Collections>().titles.contains(title)) call.Grant({RewardType::title, title, 1});
  };
  for (const auto& [title, type, goal] : tallied) grant(title, tallies.counts[type] >= goal);
  grant(cardsTitle, std::ssize(call.State<Cards>().album) >= cardKinds);
  grant(charactersTitle, FormsInAlbum(call) >= characterKinds);
}

const Hook home(When::BeforeHome, [](Call& call) {
  if (call.MayNotify()) GrantEarned(call);
});

// Home grants them before it lists all titles. A log-in leaves them to Home, too.
const Hook otherCalls(
    When::AfterCall,
    [](Call& call) {
      if (call.path != "game/login" && call.path != "game/home") GrantEarned(call);
    },
    Hook::First);

const Hook prepare(When::Prepare, [](Call& call) { call.State<TitleTallies>().isOff = true; }, Hook::First);

}  // namespace

void RaiseTally(Call& call, IraiType type, int64_t to) {
  int& count = call.State<TitleTallies>().counts[type];
  count = int(std::clamp<int64_t>(to, count, INT32_MAX));
}

}  // namespace Server
