// The windows of the dining hall, in which the player chooses the guest and the dish.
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
  // Opens the window with this character marked. Returns the guest, or -1 if the player chooses nobody.
  Answer<int> Choose(int chosen);
  static void Describe(Description& d);

 private:
  void Mark(int chara);
  void OnOk();
  void OnClosed() override { answer.Give(answers ? chosen : -1); }

  std::vector<Ref<Object>> countries;
  std::vector<std::pair<int, Ref<Object>>> marks;  // by the characters' ids
  int chosen = 1;
  bool answers = false;  // whether the player has confirmed the choice
  Answer<int> answer;
};

std::string UnlockCondition(int food);  // says how the player can learn the dish; empty if no story teaches it

class StoryRallyDiningHallFoodSelectWindow : public PassingWindow {
 public:
  // Returns the dish, or -1 if the player chooses none. A tap on a locked dish says how to learn it.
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

// Shows one dish, the characters who cook it, and what they say about it.
class StoryRallyDiningHallFoodConfirmWindow : public PassingWindow {
 public:
  // points: the price; if empty, the dish is only shown and can't be ordered.
  Answer<bool> Open(int food, std::optional<int> points);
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
