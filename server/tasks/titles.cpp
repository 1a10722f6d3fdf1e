#include "server/tasks/titles.h"

#include "server/awakened/characters.h"
#include "server/base/sheet_rows.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/daily/login_bonuses.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

// The other titles are rewards of tasks, stamps and events.
struct EarnedTitle {
  static constexpr int sheet = 335;
  static EarnedTitle Read(const Row& row) { return {row[0], row[2], row[3]}; }

  int title;
  IraiType type;
  int goal;
};

// Of cards and awakened characters the kinds in the album count, not how often they came.
int64_t Reached(const Call& call, IraiType type) {
  if (type == IraiType::card) return std::ssize(call.State<Cards>().album);
  if (type == IraiType::mini_chara_get) return FormsInAlbum(call);
  return ValueAt(call.State<TitleTallies>().counts, type);
}

// A newcomer's titles wait for the second day.
void GrantEarned(Call& call) {
  if (call.State<TitleTallies>().isOff || IsFirstDayOfNewcomer(call)) return;
  for (const auto& [title, type, goal] : RowsOf<EarnedTitle>(call))
    if (!call.State<Collections>().titles.contains(title) && Reached(call, type) >= goal)
      call.Grant({RewardType::title, title, 1});
}

const Hook home(When::BeforeHome, [](Call& call) {
  if (call.MayNotify()) GrantEarned(call);
});

// Home grants them before it lists all titles. A log-in leaves them to Home, too.
const Hook otherCalls(When::Summary, [](Call& call) {
  if (call.path != "game/login" && call.path != "game/home") GrantEarned(call);
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<TitleTallies>().isOff = true; }, Hook::First);

}  // namespace

void RaiseTally(Call& call, IraiType type, int64_t to) {
  int& count = call.State<TitleTallies>().counts[type];
  count = int(std::clamp<int64_t>(to, count, INT32_MAX));
}

}  // namespace Server
