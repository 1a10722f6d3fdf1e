// VisitationStageSelectController: the disaster that the player has met, with the time that it stays.
#pragma once

#include "data/mission/yakusai_info.h"
#include "engine/component.h"

class DisasterStand;
class Image;
class Text;
class Z8Window;

class VisitationStageController : public Component {
 public:
  // Must run before the stage can be tapped: it stores the disaster and starts the countdown.
  void InitEventVisitationStage(const Manager::HomeData::YakusaiInfo& info);
  static void Describe(Description& d);

 private:
  Task<> ShowEventLimitTime();
  void OnVisitationStage();

  // A copy of its own, read by the countdown and by the tap.
  Manager::HomeData::YakusaiInfo info;
  Ref<DisasterStand> stand;
  Ref<Text> stageNameText, classText, levelText, timeText, hpText;
  Ref<Object> nowBattleObj;
  Ref<Image> positionImage, hpBar;
};

class VisitationStageSelectController : public Component {
 public:
  void InitVisitationStageSelect();
  static void Describe(Description& d);

 private:
  void TapBanner();
  void Close();

  Ref<Z8Window> window;
  // Filled only if a disaster is there and its time isn't over.
  Ref<VisitationStageController> disaster;
  Ref<Image> bannerImg;
  // Shown exactly when the disaster is hidden.
  Ref<Object> none;
};
