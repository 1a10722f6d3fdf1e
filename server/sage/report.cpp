// The sage's report: figures from all that the player has done.
#include "data/cards/character_card_table.h"
#include "data/mission/mission_character_table.h"
#include "server/boot/profile.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/house/house.h"
#include "server/mission/disasters.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"

namespace Server {

namespace {

struct Attendance {
  static constexpr auto savedAs = "attendance";
  int days = 0;
  MemberList<&Attendance::days> members;
};

const Hook newDay(When::NewDay, [](Call& call) { ++call.State<Attendance>().days; });

Json UserInfo(const Call& call) {
  const Profile& profile = call.State<Profile>();
  return Json::Object({{"user_name", profile.player_name},
                       {"user_login_day", std::max(1, call.State<Attendance>().days)},
                       {"user_rank", call.State<Params>().rank},
                       {"created_time", ToJson(profile.play_start_day)}});
}

Json TrainingInfo(const Call& call) {
  const auto& spots = call.State<Training>().spots;
  const auto most = std::ranges::max_element(spots, {}, [](const auto& spot) { return spot.second.runs; });
  if (most == spots.end() || most->second.runs == 0) return nullptr;
  return Json::Object({{"max_play_count_resin_id", most->first}, {"max_play_count", most->second.runs}});
}

Json DisasterInfo(const Call& call) {
  const Disasters& disasters = call.State<Disasters>();
  if (disasters.won.empty()) return nullptr;
  std::vector<int> wins(4);
  for (const auto& [rank, count] : disasters.won) wins.at(size_t(rank) - 1) = count;
  const auto most = std::ranges::max_element(disasters.wonInEvents, {}, [](const auto& event) { return event.second; });
  const bool hasEvent = most != disasters.wonInEvents.end();
  return Json::Object({{"max_win_count_event_id", hasEvent ? int(most->first) : 0},
                       {"max_win_count", hasEvent ? most->second : 0},
                       {"win_counts", wins}});
}

Json HomeCharacterInfo(const Call& call) {
  const Card* card = call.State<Cards>().Find(call.State<Parties>().home_card_id);
  Require(card, "nobody stands on Home");
  const CharaId chara = call.Master<CharacterCardTable>(card->card_id).chara_id;
  int runs = 0, most = 0;
  MissionCharaId usualForm{};
  for (const auto& [id, form] : call.Master<MissionCharacterTable>().AllRows()) {
    const int count = form.chara_id == chara ? AwakeningsOf(call, id) : 0;
    runs += count;
    if (count > most) std::tie(most, usualForm) = std::pair(count, id);
  }
  return Json::Object({{"character_id", chara},
                       {"training_count", runs},
                       {"mission_char_id", usualForm},
                       {"affection", AffectionOf(call, chara)},
                       {"understanding_count", call.State<Rooms>().UnderstandingOf(chara)}});
}

// Episodes of training runs count as read once they are unlocked, since runs unlock them by showing them.
Json StoryCounts(const Call& call, std::initializer_list<StoryType> types) {
  const Stories& stories = call.State<Stories>();
  int read = 0, unlocked = 0;
  for (const StoryType type : types) {
    read += int(ValueAt(type == StoryType::Ikusei ? stories.unlocked : stories.read, type).size());
    unlocked += int(ValueAt(stories.unlocked, type).size());
  }
  return Json::Object({{"read_count", read}, {"unlocked_count", unlocked}});
}

const Endpoint report("game/sageReportInfo", By::Player, [](Call& call) {
  using enum StoryType;
  call.Reply("user_info", UserInfo(call));
  call.Reply("training_info", TrainingInfo(call));
  call.Reply("disaster_info", DisasterInfo(call));
  call.Reply("home_character_info", HomeCharacterInfo(call));
  call.Reply("scenario_info/main", StoryCounts(call, {MainStory}));
  call.Reply("scenario_info/event", StoryCounts(call, {Event, LoginStory}));
  call.Reply("scenario_info/char", StoryCounts(call, {Kyara, Ikusei, Love}));
});

}  // namespace

}  // namespace Server
