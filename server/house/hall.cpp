// The hall of the magical house: its tutorial, and the glowing spots that give pocket money.
#include "server/boot/profile.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/house/house.h"
#include "server/items/rewards.h"

namespace Server {

// Keeps the hall's glowing marks for half a day at a time. Asking for the hall draws new marks
// once the stored renewal time has come; tapping one pays it out and removes it. Gauge resets won
// here go into the GaugeResets state that the rooms spend, and the rooms use the same period end
// for their strokes.
DateTime HousePeriodEnd(DateTime now) {
  // With a day that begins at 04:00, this is 16:00. At 10:00 the period ends at 16:00; at 16:00
  // sharp or at 02:00 it ends at the next 04:00, so the end is later than now.
  const DateTime afternoon = DayOf(now) + TimeSpan::FromHours(12);
  return now < afternoon ? afternoon : DayOf(now).AddDays(1);
}

namespace {

constexpr int markCount = 3;

// Without an item_id, the mark holds gauge resets, and item_count says how many.
struct Mark {  // ToJson gives what clients read
  int no = 0;
  bool understanding_reset_flag = false;
  std::optional<ItemID> item_id;
  int item_count = 0;
  MemberList<&Mark::no, &Mark::understanding_reset_flag, &Mark::item_id, &Mark::item_count> members;
};

struct Hall {
  static constexpr auto savedAs = "house_hall";
  std::vector<Mark> marks;
  DateTime renewal;
  MemberList<&Hall::marks, &Hall::renewal> members;
};

Mark DrawMark(Call& call, int no) {
  const int lot = call.chance.Int(0, 10);
  // Resets on marks that are still untapped count too, so that they all fit when tapped. With 98
  // in hand and one on a mark, no more are drawn.
  const auto resets = std::ranges::count(call.State<Hall>().marks, true, &Mark::understanding_reset_flag);
  const bool canHoldMore = call.State<GaugeResets>().count + resets < GaugeResets::most;
  if (lot < 2 && canHoldMore) return {.no = no, .understanding_reset_flag = true, .item_count = 1};
  // A lot of 0 or 1 also ends here when no further reset fits, so sugar becomes likelier then.
  if (lot < 4) return {.no = no, .item_id = ItemIds::SugarOf(KuniType(call.chance.Int(1, 6))), .item_count = 2};
  return {.no = no, .item_id = en, .item_count = 100 * call.chance.Int(1, 6)};
}

void Renew(Call& call) {
  Hall& hall = call.State<Hall>();
  // This drops the old marks before the draw, so resets on them no longer count against the limit.
  // Each new mark is added before the next is drawn, and so does count.
  hall = {.renewal = HousePeriodEnd(call.now)};
  for (int no = 1; no <= markCount; ++no) hall.marks.push_back(DrawMark(call, no));
}

void ReplyMarks(Call& call) {
  call.Reply("item_marks", ToJson(call.State<Hall>().marks));
  call.Reply("understanding_reset_count", call.State<GaugeResets>().count);
}

// The steps after the first stroke, 10 and 20, each lead to the next when they are reported.
const Endpoint info("game/mahoShaInfo", By::Player, [](Call& call) {
  constexpr int stride = 10;
  Tutorials& tutorials = call.State<Tutorials>();
  const int played = call.body.Int("current_tutorial_status", 0);
  // Only a report of the stored step moves it on, so a repeated one does nothing: 10 turns 10 into
  // 20, and a second 10 no longer matches. An absent status reads as 0 and is ignored.
  if (played > 0 && played == tutorials.house) tutorials.house = std::min(played + stride, Tutorials::houseFinished);
  // Marks are renewed only when the hall is asked for; a tap doesn't look at the time.
  if (call.now >= call.State<Hall>().renewal) Renew(call);
  ReplyMarks(call);
  call.Reply("item_next_reset_time", ToJson(call.State<Hall>().renewal));
  call.Reply("tutorial_status", tutorials.house);
  call.Reply("practice_ground_tutorial_status", tutorials.indoorTraining);
  call.Reply("cooking_tutorial_status", tutorials.cooking);
  call.Reply("cooking_status", call.State<Kitchen>().dish.status);
});

const Endpoint tap("game/tapItemMark", By::Player, [](Call& call) {
  std::vector<Mark>& marks = call.State<Hall>().marks;
  const auto mark = std::ranges::find(marks, call.body.Int("mark_no"), &Mark::no);
  Require(mark != marks.end(), "no such mark");
  int& resets = call.State<GaugeResets>().count;
  if (mark->item_id)
    call.Grant(*mark->item_id, mark->item_count);
  else
    resets = std::min(resets + mark->item_count, GaugeResets::most);
  // The mark is erased last, since the lines above still read it. A second tap on the same number
  // then finds no mark and is refused.
  marks.erase(mark);
  ReplyMarks(call);
});

const Endpoint renew("debug/resetItemMark", By::Player, [](Call& call) {
  Renew(call);
  ReplyMarks(call);
});

const Endpoint fillResets("debug/maximizeUnderstandingReset", By::Player,
                          [](Call& call) { call.State<GaugeResets>().count = GaugeResets::most; });

const Endpoint finishHouse("debug/finishMahoShaTutorial", By::Player,
                           [](Call& call) { call.State<Tutorials>().house = Tutorials::houseFinished; });

// The indoor training has the same final step as the house's tutorial.
const Endpoint finishGround("debug/finishPracticeGroundTutorial", By::Player,
                            [](Call& call) { call.State<Tutorials>().indoorTraining = Tutorials::houseFinished; });

}  // namespace
}  // namespace Server
