// CourseScreen: the map with its companion, its windows, and what the player can do there beside walking.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/answer.h"
#include "engine/component.h"
#include "events/story_rally/course/companion.h"
#include "events/story_rally/course/course_map.h"

class CanvasGroup;
class Image;
class Text;
class Z8Button;

namespace StoryRally {

class CourseScreen : public Component {
 public:
  CourseMap& Map() const { return *map; }
  EffectiveSelectCharacterController& Wizard() const { return *wizard; }
  Ref<EffectiveSelectCharacterController> Figure() const { return wizard; }

  void ShowGroup(int group);  // its name, and clouds over what is ahead
  void HideClouds();          // at once: the course is known already
  void ShowCourse(int course, const Manager::EventStoryRallyInfo& progress);
  void ShowPeek(bool isOffered, bool isNew);
  void ShowFirstSquareHint();  // once for each event

  Task<std::optional<MapInfo>> AwaitTap();  // none: the player wants to peek
  Task<int> ChooseCourse(int group, std::shared_ptr<Manager::EventStoryRallyInfo> progress);
  Task<bool> AskToPeek() const;
  Task<int> ChooseEpilogue(int course, int normal, int trueOne) const;  // -1: neither

  void OnStart() override;
  static void Describe(Description& d);

 private:
  void OnPeek();
  void OnMenu();
  void OnReward();

  Ref<CourseMap> map;
  Ref<EffectiveSelectCharacterController> wizard;
  Ref<Image> countryImage;
  Ref<Text> ribbonText;
  Ref<CanvasGroup> clouds;
  Ref<Object> rewardButton, peekSparkle, peekUnread, windowParent;
  Ref<Z8Button> peekButton;
  std::optional<Answer<std::optional<MapInfo>>> tapped;  // while a tap is awaited
};

bool HasAnyReward(const Manager::EventStoryRallyInfo& progress);

}  // namespace StoryRally
