#include "data/global_info.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

// Received presents go first.
static void MakeRoom(Call& call, std::vector<Present>& presents) {
  const int most = call.Master<GlobalInfo>().Keep_Present;
  while (most > 0 && int(presents.size()) >= most) {
    auto oldest = std::ranges::find(presents, true, &Present::received);
    if (oldest == presents.end()) oldest = presents.begin();
    call.ReplyAdd("deleted_present_ids", oldest->id);
    presents.erase(oldest);
  }
}

Json SendPresent(Call& call, std::optional<RewardInfo> reward, std::string_view title, std::string_view body) {
  constexpr int daysKept = 60;
  PresentBox& box = call.State<PresentBox>();
  MakeRoom(call, box.presents);
  box.presents.push_back({.id = ++box.lastId,
                          .title = std::string(title),
                          .body = std::string(body),
                          .item = reward,
                          .post_time = call.now,
                          .end_time = call.now.AddDays(daysKept)});
  return ToJson(box.presents.back());
}

Json SendPresents(Call& call, RewardGroupId group, std::string_view title, std::string_view body) {
  Json sent = Json::ItemList();
  for (const RewardInfo& reward : RewardsOf(call, group)) sent.Add(SendPresent(call, reward, title, body));
  return sent;
}

namespace {

const Hook expire(When::BeforeHome, [](Call& call) {
  std::vector<Present>& presents = call.State<PresentBox>().presents;
  const auto isOver = [&](const Present& present) { return present.end_time < call.now; };
  if (std::ranges::any_of(presents, [&](const Present& present) { return isOver(present) && !present.received; }))
    call.Notify("user/present_expire_flag", true);
  std::erase_if(presents, isOver);
});

const Hook home(When::Home,
                [](Call& call) { call.Reply("user/present_box", ToJson(call.State<PresentBox>().presents)); });

}  // namespace

}  // namespace Server
