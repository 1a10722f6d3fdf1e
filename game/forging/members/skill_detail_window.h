// SkillDetailWindow: what the members of a party can do in the training ground, one position at a time.
#pragma once

#include "data/forging/fighter.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;
class Z8TabButton;

namespace party {
class SkillPanel;
}

namespace Forging {

struct Stage;

class MemberSkills : public Component {
 public:
  void Show(const Fighter& fighter, bool isLeader);  // only who leads the position can use the leader's skill
  static void Describe(Description& d);

 private:
  Ref<Image> icon;
  Ref<Text> memberName, leaderSkillName, memberSkillName;
  Ref<Object> stars;
  Ref<party::SkillPanel> leaderSkill, memberSkill;
};

class SkillDetailWindow : public PassingWindow {
 public:
  // The stage's other positions can't be chosen. Without a first one it opens with the first that the stage uses.
  void Init(const Team& team, const Stage& stage, MissionCharaPosition first = MissionCharaPosition::none);
  static void Describe(Description& d);

 private:
  void OnTabButton(int tab);

  Team team;
  int saveTabId = -1;
  std::vector<Ref<Z8TabButton>> tabButtons;
  Ref<Object> rows, noCharaText;
};

}  // namespace Forging
