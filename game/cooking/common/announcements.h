// What cooking and love bring: windows that are shown one after another.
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
  Task<bool> Show();                    // until it is closed; whether the player wants to read the story at once
  Task<> ShowOnce(std::string notice);  // the server tells of it again until it has been closed
  static void Describe(Description& d);

 protected:
  void OnClosed() override { answer.Give(reads); }
  bool reads = false;

 private:
  Answer<bool> answer;
};

// A recipe that cookware releases; or a reward, story or voice that love does.
class CookingItemGetWindow : public AnnouncementWindow {
 public:
  void GetRecipeInit(FoodId food, Cooktool tool, int afterExp, int level);  // level 0: that of the experience
  void GetItemInit(const Manager::LoveRewardTable::Info& reward);
  void OnReadButton();
  static void Describe(Description& d);

 private:
  Ref<Text> titleText, descriptionText, cooktoolLevelText, recipeNameText;
  Ref<Image> foodIcon, cooktoolGaugeImg, cooktoolIcon;
  Ref<Object> itemParent, recipeObj, closeButton, storyButtonsObj, readButtonMask;
};

// A level of love that has opened to those who had the points.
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

// What a level of love gives. Shows its icon in the parent, and returns its name.
std::string ShowGift(const Manager::LoveRewardTable::Info& reward, Object& parent);

}  // namespace Cooking
