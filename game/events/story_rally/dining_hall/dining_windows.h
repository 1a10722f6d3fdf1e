// The windows of the dining hall: who comes, and what they get.
#pragma once

#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_info.h"
#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;
class Z8Button;
namespace Cooking {
class FaceRow;
}

namespace StoryRally {

class StoryRallyDiningHallCharacterSelectWindow : public PassingWindow {
 public:
  Answer<int> Choose(int chosen);  // -1: nobody
  static void Describe(Description& d);

 private:
  void Mark(int chara);
  void OnOk();
  void OnClosed() override { answer.Give(answers ? chosen : -1); }

  std::vector<Ref<Object>> countries;
  std::vector<std::pair<int, Ref<Object>>> marks;
  int chosen = 1;
  bool answers = false;
  Answer<int> answer;
};

std::string UnlockCondition(int food);  // how a dish is learnt; empty if no story tells of it

class StoryRallyDiningHallFoodSelectWindow : public PassingWindow {
 public:
  // -1: none. The dishes of what the player hasn't learnt say how to.
  Answer<int> Choose(Manager::EventId event, std::shared_ptr<Manager::EventStoryRallyInfo> info);
  static void Describe(Description& d);

 private:
  Task<> OnDish(int food);
  void OnClosed() override { answer.Give(food); }

  Ref<Object> cells;
  Manager::EventId event{};
  int food = -1;
  Answer<int> answer;
};

// One dish, who cooks it, and what they say about it.
class StoryRallyDiningHallFoodConfirmWindow : public PassingWindow {
 public:
  Answer<bool> Open(int food, std::optional<int> points);  // none: it is only looked at
  static void Describe(Description& d);

 private:
  void OnDecide();
  void OnClosed() override { answer.Give(isDecided); }

  Ref<Text> nameText, currentText, costText;
  Ref<Image> icon;
  std::vector<Ref<Image>> pointIcons;
  Ref<Cooking::FaceRow> cooks;
  Ref<Object> talks, price, closeButton;
  Ref<Z8Button> decideButton;
  bool isDecided = false;
  Answer<bool> answer;
};

}  // namespace StoryRally
