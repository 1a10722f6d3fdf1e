// The main story: whoever plays on gets to each part of it.
#include "data/stories/main_story_tables.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

const Kind mainStories([](Stage& stage) {
  constexpr int sheet = 19, manyRuns = 100'000;
  const auto& stories = stage.Master<StorySelectData::MainScenarioTable>().GetAllInfo();
  const DateTime inAYear = stage.now.AddDays(365);
  Stories::Ids reached;
  stage.Play({sheet, ""}, inAYear, [&](Scene& scene) {
    for (size_t i = 0; i < stories.size(); ++i) {  // some count the experience from when the one before has opened
      AddRankExp(scene.call, manyRuns);
      UnlockEarnedStories(scene.call);
    }
    reached = scene.call.State<Stories>().unlocked[StoryType::MainStory];
  });
  for (const auto& [id, story] : stories)
    if (story.start_time <= inAYear && !reached.contains(id))
      stage.Tell({sheet, std::to_string(id), "key_exp_id"}, "nobody gets to this story, however long they play");
});

}  // namespace

}  // namespace Rehearsal
