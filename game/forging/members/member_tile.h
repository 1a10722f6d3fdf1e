// MemberTile: a character's place in a party of the training ground. ShowTeam lists a whole party.
#pragma once

#include "data/forging/evaluation.h"
#include "engine/component.h"

class Image;
class Text;
class Z8Button;

namespace party {
class CharacterFace;
}

namespace Forging {

class MemberTile : public Component {  // its template has the style "formation.tile"
 public:
  void Show(int row, const Environment& environment);  // row: the id of one of the player's own characters in MyMini
  void Show(const Fighter& fighter, int power);
  Z8Button& Button() const;

 private:
  party::CharacterFace& Face() const;
};

class TeamRow : public Component {  // the members who fight in one position
 public:
  void Show(MissionCharaPosition position, const Team& team, const ForgingEvaluationPoints::Powers& powers);
  static void Describe(Description& d);

 private:
  Ref<Image> back, mark;
  Ref<Text> label;
  std::vector<Ref<MemberTile>> tiles;
};

// A row for each position in which the team has anybody.
void ShowTeam(Object& parent, const Team& team, const ForgingEvaluationPoints::Powers& powers);

}  // namespace Forging
