// The windows of the story rally's course screen.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/events/story_rally/rally_tables.h"
#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class Text;
class Z8Button;

namespace StoryRally {

class CourseButton : public Component {
 public:
  void Init(const Manager::EventStoryRallyCourseTable::Info& course, const Manager::EventStoryRallyInfo& progress);
  Ref<Z8Button> button;
  static void Describe(Description& d);

 private:
  void SetCourseReward(const Manager::StoryRallyFirstRewardInfo* reward);

  Ref<Text> courseNameText, needNumText;
  Ref<Object> lock, firstClearObject, rewardParent, receivedMark;
};

// Lets the player choose a course and returns its id. A locked course can be unlocked with stamps.
class CourseSelectWindow : public PassingWindow {
 public:
  Task<int> Choose(int group, std::shared_ptr<Manager::EventStoryRallyInfo> progress);
  static void Describe(Description& d);

 private:
  Task<bool> Unlock(Manager::EventStoryRallyCourseTable::Info course);

  Ref<Object> buttonParent;
  std::shared_ptr<Manager::EventStoryRallyInfo> progress;
  Answer<int> tapped;
};

class MenuWindow : public PassingWindow {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void RetireAction() { StartTask(Retire()); }
  Task<> Retire();
  void HelpAction();
};

}  // namespace StoryRally
