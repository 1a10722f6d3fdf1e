// The window that lists the rewards of a character's affection levels.
#pragma once

#include "data/characters/love_tables.h"
#include "framework/windows/passing_window.h"

class Text;

namespace Cooking {

class FamiliarityRewardController : public Component {
 public:
  void Init(int currentLevel, const Manager::LoveRewardTable::Info& reward);
  static void Describe(Description& d);

 private:
  Ref<Text> heart_num_text, reward_title_text;
  Ref<Object> get_stamp, item_parent;
};

class FamiliarityRewardWindow : public PassingWindow {
 public:
  void Init(Manager::CharaId chara);
  static void Describe(Description& d);

 private:
  Ref<Object> contents_rect;
};

}  // namespace Cooking
