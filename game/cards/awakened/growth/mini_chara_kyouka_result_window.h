// MiniCharaKyoukaResultWindow: shows what a strengthening has changed. Sections without a change are hidden.
#pragma once

#include "cards/awakened/growth/growth_pages.h"

class Z8Window;

namespace party {

class MiniCharaKyoukaResultWindow : public Component {
 public:
  // `before` and `after` are plans made from the character's record before and after the request. Only the records are
  // compared, not what the plans intend.
  void Init(const Awakened::GrowthPlan& before, const Awakened::GrowthPlan& after);
  void OnOKButton();
  static void Describe(Description& d);

 private:
  bool FillParameters(const Awakened::CharacterInfoBase& before, const Awakened::CharacterInfoBase& after);
  bool FillSkills(const Awakened::CharacterInfoBase& before, const Awakened::CharacterInfoBase& after);
  void FillUnlocks(const Awakened::GrowthPlan& before, const Awakened::GrowthPlan& after);
  void SetWindowSize();

  Ref<Z8Window> z8Window;
  Ref<Object> windowSize, contentArea, parameterObj, skillObj, tokuseiListParent, positionParent;
  Ref<RadarChartViewController> chart;
  std::vector<Ref<GrowUpParameterContent>> parameters;
  std::vector<Ref<Text>> levelTexts;  // indexed by SkillType, as are the marks
  std::vector<Ref<Object>> levelMaxMarks;
};

}  // namespace party
