// TrainingStageSelectController: where the player chooses the stage of a mission against another player's party. One of
// the stages may offer a chance: it is marked, and counts down.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class ChipGroup;
class Image;
class MpMeter;
class Text;
class Z8Window;

class StageController : public Component {  // a row
 public:
  void Show(Manager::MissionStageId id, int mpCost);
  void MarkChance(Manager::MissionStageId id);  // whether it is this stage that offers one; 0: none does
  static void Describe(Description& d);

 private:
  void OnStageButton() { StartTask(Pick()); }
  Task<> Pick();
  Task<> CountDown();  // of a stage that is open on some days only

  Manager::MissionStageId stageId{};
  Ref<Text> stageName, time, cost;
  Ref<Image> landscape, stageImage;
  Ref<Object> limit, chance;
};

class TrainingStageSelectController : public Component {
 public:
  void InitTrainingStageSelect();
  static void Describe(Description& d);

 private:
  static constexpr int mainTab = 0, specialTab = 1;
  void ClickTab(int tab);
  void ShowChance(Manager::MissionStageId id);
  void MarkChance();
  Task<> CalcChanceStageTime();
  void Close();

  void GreetOnce();
  void AddTutorialPass();  // the guide chooses the first stage
  Task<> ShowTutorialSlide();

  Ref<Z8Window> window;
  Ref<MpMeter> mpMeter;
  Ref<ChipGroup> tabs;
  Ref<Object> list, none;
  std::vector<Ref<StageController>> rows;
  Ref<Text> chanceStageTimeText;
  Manager::MissionStageId chanceStageId{};
  Work counting;
  int shownTab = -1;
};
