// The reward for sharing a part of the main story that has been read whole.
#include "data/stories/main_story_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "util/json_extension.h"

namespace Server {

namespace {

using namespace StorySelectData;

bool HasReadPart(const Call& call, float part) {
  const Stories::Ids& read = ValueAt(call.State<Stories>().read, StoryType::MainStory);
  for (const auto& chapter : call.Master<MainScenarioChapterTable>().GetScenarioPartChapterList(part))
    for (const auto& story : call.Master<MainScenarioTable>().GetScenarioChapterList(chapter.id))
      if (!read.contains(story.id)) return false;
  return true;
}

// A player may share again, but is paid once.
const Endpoint share("game/mainScenarioShareRewardReceive", By::Player, [](Call& call) {
  const float part = JsonExtension::GetFloat(call.body["main_scenario_part_id"]);
  const auto& offer = call.Master<MainScenarioShareRewardTable>().GetInfo_PartID(part);
  Require(offer.id != MainScenarioShareRewardId::none, "no reward for sharing this part");
  Require(HasReadPart(call, part), "the part hasn't been read whole");
  std::vector<float>& shared = call.State<Stories>().sharedParts;
  if (std::ranges::count(shared, part) > 0) return;
  shared.push_back(part);
  SendPresents(call, offer.reward_group_id, fmt::format("第{}部の読了シェア報酬です", part));
});

}  // namespace

}  // namespace Server
