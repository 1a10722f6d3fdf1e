// MiniCharaKyoukaResultWindow: what one strengthening has changed. It shows only the sections in which something has.
#pragma once

#include "cards/awakened/growth/growth_pages.h"

class Z8Window;

namespace party {

class MiniCharaKyoukaResultWindow : public Component {
 public:
  // Plans made from the record before the request and after it; what they intend doesn't count.
  void Init(const Awakened::GrowthPlan& before, const Awakened::GrowthPlan& after);
  void OnOKButton();
  static void Describe(Description& d);

 private:
  bool FillParameters(const MyMiniInfo& before, const MyMiniInfo& after);
  bool FillSkills(const MyMiniInfo& before, const MyMiniInfo& after);
  void FillUnlocks(const Awakened::GrowthPlan& before, const Awakened::GrowthPlan& after);
  void SetWindowSize();

  Ref<Z8Window> z8Window;
  Ref<Object> windowSize, contentArea, parameterObj, skillObj, tokuseiListParent, positionParent;
  Ref<RadarChartViewController> chart;
  std::vector<Ref<GrowUpParameterContent>> parameters;
  std::vector<Ref<Text>> levelTexts;  // by SkillType, as the next
  std::vector<Ref<Object>> levelMaxMarks;
};

}  // namespace party
