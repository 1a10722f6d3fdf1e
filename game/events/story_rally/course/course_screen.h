// CourseScreen: the screen of a walk in the story rally: the map, the companion, and the buttons and windows beside
// them.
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
  // Both return the companion.
  EffectiveSelectCharacterController& Wizard() const { return *wizard; }
  Ref<EffectiveSelectCharacterController> Figure() const { return wizard; }

  void ShowGroup(int group);  // shows the country's name, and clouds over the part of the map that isn't known yet
  void HideClouds();          // hides them without an animation, when the course is already known
  void ShowCourse(int course, const Manager::EventStoryRallyInfo& progress);
  // A peek is an optional extra scenario during the walk.
  void ShowPeek(bool isOffered, bool isNew);
  void ShowFirstSquareHint();  // only once per event

  // Waits for a tap on a square; returns none if the player wants to peek instead.
  Task<std::optional<MapInfo>> AwaitTap();
  // Returns the id of the chosen course. The player can't cancel.
  Task<int> ChooseCourse(int group, std::shared_ptr<Manager::EventStoryRallyInfo> progress);
  Task<bool> AskToPeek() const;
  // Lets the player choose between two scenarios: the end of the course (`normal`) and that of the whole country
  // (`trueOne`). Returns the chosen one, or -1 if the player closes the window.
  Task<int> ChooseEpilogue(int course, int normal, int trueOne) const;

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
  std::optional<Answer<std::optional<MapInfo>>> tapped;  // only set while AwaitTap waits
};

bool HasAnyReward(const Manager::EventStoryRallyInfo& progress);  // whether walks give any rewards in this rally

}  // namespace StoryRally
