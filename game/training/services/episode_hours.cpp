/*
 * Swaps daylight backgrounds in a story for evening or night ones by changing the end of their
 * file names. One pass covers the image list and another the commands, so that the pictures listed
 * and the pictures shown stay the same.
 */
#include "training/services/episode_hours.h"

namespace Ikusei {

// The names of backgrounds end with their hour: day, evening or night.
constexpr std::string_view places = "bg_", day = "_1", laterHours[] = {"_2", "_3"};

static bool NamesAnHour(const story::StoryInfo& story) {
  constexpr std::string_view words[] = {"朝", "昼", "夕", "夜", "晩", "日ざし", "青空", "いい天気"};
  for (const story::CommandInfo& command : story.Commands)
    for (const auto& [name, value] : command.prms)
      if (std::ranges::any_of(words, [&value](std::string_view word) { return value.contains(word); })) return true;
  return false;
}

void FollowHour(story::StoryInfo& story, std::string_view runBackground) {
  const auto hour = std::ranges::find_if(
      laterHours, [runBackground](std::string_view later) { return runBackground.ends_with(later); });
  // A run background that ends with "_1" finds no later hour, so the story stays as it is.
  if (hour == std::end(laterHours) || !runBackground.starts_with(places) || NamesAnHour(story)) return;

  const auto follow = [hour](std::string& file) {
    // With a run background "bg_03_2", "bg_10_1" becomes "bg_10_2".
    if (file.starts_with(places) && file.ends_with(day)) file.replace(file.size() - day.size(), day.size(), *hour);
  };
  std::ranges::for_each(story.ResourceDict[story::ParamResourceType::Image], follow);
  for (story::CommandInfo& command : story.Commands)
    if (std::string* file = command.prms.Find("filename")) follow(*file);
}

}  // namespace Ikusei
