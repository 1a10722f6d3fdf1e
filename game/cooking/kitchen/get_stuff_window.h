// The window that shows where to get an ingredient. Each place has a box that leads there.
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

  // stageId: a training spot, or the disaster of an event.
  void Init(Manager::ItemID item, int stageId, StageType type);
  void InitForging(const std::vector<int>& stageIds, ForgingType type);  // stageIds: in the table of mission stages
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
  int saveStageId = 0;  // the id of the training spot, disaster, stage or campaign; 0 for several stages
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
