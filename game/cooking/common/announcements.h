// Windows that announce what the player has gained by cooking or by a character's affection. They are shown one after
// another:
//
//   auto& window = Instantiate<CookingItemGetWindow>(parent);
//   window.GetRecipeInit(dish, tool, exp, 0);
//   co_await window.Show();
#pragma once

#include "data/characters/love_tables.h"
#include "data/cooking/cooking_info.h"
#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class FaceRow;

class AnnouncementWindow : public PassingWindow {
 public:
  // Ends when the window has closed; returns true if the player wants to read the announced story at once.
  Task<bool> Show();
  // Shows an announcement of the server's, which repeats it after each log-in until the player has closed it. notice:
  // the name by which the server knows it.
  Task<> ShowOnce(std::string notice);
  static void Describe(Description& d);

 protected:
  void OnClosed() override { answer.Give(reads); }
  bool reads = false;

 private:
  Answer<bool> answer;
};

// Announces a recipe that a cookware's new level unlocks, or the reward, story or voice of an affection level.
class CookingItemGetWindow : public AnnouncementWindow {
 public:
  // level: the cookware's level to name; 0: the level that belongs to afterExp.
  void GetRecipeInit(FoodId food, Cooktool tool, int afterExp, int level);
  void GetItemInit(const Manager::LoveRewardTable::Info& reward);
  void OnReadButton();
  static void Describe(Description& d);

 private:
  Ref<Text> titleText, descriptionText, cooktoolLevelText, recipeNameText;
  Ref<Image> foodIcon, cooktoolGaugeImg, cooktoolIcon;
  Ref<Object> itemParent, recipeObj, closeButton, storyButtonsObj, readButtonMask;
};

// Announces a newly introduced affection level to players who already had the points for it.
class ReleaseLoveLevelAnnounceWindow : public AnnouncementWindow {
 public:
  void Init(const Manager::CookingInfo::MaxUpInfo::AffectionInfo& info);
  static void Describe(Description& d);

 private:
  Ref<FaceRow> faces;
  Ref<Object> itemParent;
  Ref<Text> levelText, descriptionText;
};

Task<> AnnounceLoveLevels(Manager::CookingInfo::MaxUpInfo info, Ref<Object> parent);

// Shows the icon of an affection level's reward in the parent, and returns the reward's name.
std::string ShowGift(const Manager::LoveRewardTable::Info& reward, Object& parent);

}  // namespace Cooking
