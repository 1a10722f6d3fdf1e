// The three pages of the strengthening window. They show and change the window's plan; the window then redraws all of
// them.
#pragma once

#include "cards/awakened/character_views.h"
#include "cards/awakened/growth/growth_plan.h"

namespace party {

// The next goal of a planned parameter.
struct NextTarget {
  std::optional<Manager::MissionCharaRank> rank;  // the next rank; none: the parameter's limit
  int64_t missingPoints = 0;
};
NextTarget NextTargetOf(const Awakened::GrowthPlan::Parameter& parameter, const Manager::GlobalInfo& constants);

class GrowthStepper;
class GrowthUnlockRow;
class GrowUpSkillContent;
class RadarChartViewController;

class GrowthPage : public Component {
 public:
  void Bind(Awakened::GrowthPlan& windowsPlan, Callback<> onChanged);  // onChanged: the page has changed the plan
  virtual void Build() {}                                              // called for each new plan
  virtual void Redraw() = 0;

 protected:
  virtual void BindControls() {}

  Awakened::GrowthPlan* plan = nullptr;
  Callback<> changed;
};

// A parameter beside the chart; its template has the style "awakened.axis".
class GrowUpParameterContent : public Component {
 public:
  // value: the text to show. The rank beside it is that of newValue, in pink if oldValue has another one.
  void Show(std::string value, int oldValue, int newValue, bool isAtLimit);
  void SetSelected(bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<Image> buttonImage;
  Ref<Text> pointText, rankText;
  Ref<Object> maxObject;
};

class KyokaParameterScreenController : public GrowthPage {
 public:
  void Redraw() override;
  void AnimationNowParameter();  // lets the chart grow from its centre
  void OnGraphParameter(int parameter);
  void OnLimitRelease(int count);  // uses items that raise the parameter's limit; a negative count gives them back
  static void Describe(Description& d);

  std::vector<Ref<GrowUpParameterContent>> parameterContents;
  Ref<RadarChartViewController> chart;
  Ref<Object> box;

 private:
  void BindControls() override;
  void DrawSelected(const Awakened::GrowthPlan::Parameter& parameter);
  void DrawItems(const Awakened::GrowthPlan::Parameter& parameter);
  void DrawChart();

  Ref<GrowthStepper> stepper;
  Ref<Image> parameterImage, itemIcon;
  Ref<Object> plusItemButton, minusItemButton;
  Ref<Text> parameterName, singlePointText, needPointText, nextRankText, netPointText, haveCountItem,
      limitReleaseParameter;
  Ref<Object> upperLimitText, pointErrorObject, upperLimitReleaseObject, trainingPointsRect;
  int actualParameterId = 0;
};

class GrowUpSkillScreenController : public GrowthPage {
 public:
  void Redraw() override;
  Object& FirstRow() const;
  static void Describe(Description& d);

  Ref<Text> skillText;

 private:
  void BindControls() override;

  std::vector<Ref<GrowUpSkillContent>> growUpSkills;  // indexed by SkillType
};

class KyokaOtherScreenController : public GrowthPage {
 public:
  void Build() override;
  void Redraw() override;
  Object* UnmaskFirstUngainedRow();  // null if there is none. The next redraw masks the row again
  static void Describe(Description& d);

 private:
  Ref<Object> contentTransform, nothing;
  std::vector<Ref<GrowthUnlockRow>> rows;  // in the order of the plan's unlocks
};

// The plate of a characteristic, or the mark and name of a position; its template has the style "awakened.unlock".
class UnlockIcon : public Component {
 public:
  void Show(const Awakened::GrowthPlan::Unlock& unlock);
  static void Describe(Description& d);

 private:
  Ref<Image> tokuseiImage, positionIconImage;
  Ref<Text> positionNameText;
};

std::string Pink(std::string_view text, bool isPink = true);  // rich text that marks what changes, or is lacking

}  // namespace party
