// Where an ingredient can be had: a box for each place, which leads there.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class GetStuffBoxController : public Component {
 public:
  enum class StageType : int32_t { Ikusei, Forging, Yakusai, LimitedStage };
  enum class ForgingType : int32_t { Trial, Practice };

  void Init(Manager::ItemID item, int stageId, StageType type);  // a training spot, or the event's disaster
  void InitForging(const std::vector<int>& stageIds, ForgingType type);
  void InitLimitedStage(int campaignId, int stageId);
  void onTapBox();
  static void Describe(Description& d);

 private:
  void ShowSpot();
  void ShowKind(StageType type, const std::string& icon, std::string_view place);
  void GoToTrial() const;
  void GoToDisaster() const;
  void GoToLimitedStage() const;

  Ref<Image> titleBgImage, iconImage;
  Ref<Text> titleText, stageTitleText, rankText;
  Ref<Object> eventIconObj, lockObj;
  int saveStageId = 0;  // the spot, disaster, stage (0 for several) or campaign
  StageType saveType{};
  ForgingType saveForgingType{};
};

class GetStuffSelectWindow : public PassingWindow {
 public:
  void Init(Manager::ItemID item, Callback<> onClose);
  static void Describe(Description& d);

 private:
  void OnClosing() override { closeCallback(); }
  Ref<Object> content;
  Callback<> closeCallback;
};

}  // namespace Cooking
