// ForgingResultDetail: a battle broken down by position and member, for both sides.
#pragma once

#include "data/forging/battle.h"
#include "engine/component.h"

class Image;
class Text;

namespace Forging {

class ForgingCommonHeaderView;

class DetailRow : public Component {
 public:
  void Show(const Fighter& fighter, int power, const BattleDetail::MemberDetail& detail);
  static void Describe(Description& d);

 private:
  Ref<Image> memberIcon;
  Ref<Text> powerText, damageText, normalAttackCountText, memberSkillCountText;
  Ref<Object> leaderSkillMark;
};

class DetailBlock : public Component {  // a position of one side, with its members
 public:
  void Show(const Battle& battle, Side side, const BattleDetail::PositionDetail& detail);
  void OpenSkills();
  static void Describe(Description& d);

 private:
  Team team;
  Stage stage;
  MissionCharaPosition position{};
  Ref<Text> titleText, totalDamageText;
  Ref<Object> rows;
};

class ForgingResultDetail : public Component {
 public:
  void SetData(const Battle& battle);
  static void Describe(Description& d);

 private:
  Ref<ForgingCommonHeaderView> header;
  std::vector<Ref<Object>> blocks, sums;  // all lists are indexed by side
  std::vector<Ref<Text>> totalDamageTexts, verdicts;
};

}  // namespace Forging
