// What a mission's or a disaster's stage rewards: the hints that help to choose a party.
#pragma once

#include "engine/component.h"

class Image;
class Text;

namespace Manager::HomeData {
struct MissionStagePickInfo;
}

// How many marks each parameter gets: two for the best ones, one for others that count at all. magnification: how much
// each parameter counts on the stage.
std::vector<int> ParameterMarks(const std::vector<int>& magnification);

// The marks of one parameter. They can light up one after the other, again and again.
class StageBuffMarkView : public Component {
 public:
  void ShowMark(int showMarkCount);
  void ShowAnim(int showMarkCount);
  static void Describe(Description& d);

 private:
  Task<> Anim(int index);

  std::vector<Ref<Image>> marks;
  float interval = 0.4f;
};

class StageHints : public Component {
 public:
  void Show(const Manager::HomeData::MissionStagePickInfo& stage);
  static void Describe(Description& d);

 private:
  Ref<Text> areaNameText, weatherNameText;
  std::vector<Ref<StageBuffMarkView>> parameterUpMarks;
  std::vector<Ref<Image>> parameterIcon;  // grey if it doesn't count
  Ref<Image> characteristic;
};
