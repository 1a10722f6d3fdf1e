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
  // isLeader: the member leads its position, and so can use the leader's skill.
  void Show(const Fighter& fighter, bool isLeader);
  static void Describe(Description& d);

 private:
  Ref<Image> icon;
  Ref<Text> memberName, leaderSkillName, memberSkillName;
  Ref<Object> stars;
  Ref<party::SkillPanel> leaderSkill, memberSkill;
};

class SkillDetailWindow : public PassingWindow {
 public:
  // Opens the tab of `first` or, without one, of the first position that the stage uses. Tabs of unused positions are
  // disabled.
  void Init(const Team& team, const Stage& stage, MissionCharaPosition first = MissionCharaPosition::none);
  static void Describe(Description& d);

 private:
  void OnTabButton(int tab);

  Team team;
  int saveTabId = -1;  // the open tab; -1: none yet
  std::vector<Ref<Z8TabButton>> tabButtons;
  Ref<Object> rows, noCharaText;
};

}  // namespace Forging
