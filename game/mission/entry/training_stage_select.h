// TrainingStageSelectController: where the player chooses the stage of a mission against another player's party. One of
// the stages may be the chance stage, on which each victory brings an item. It is marked, and shows the time left.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class ChipGroup;
class Image;
class MpMeter;
class Text;
class Z8Window;

class StageController : public Component {  // a row of the list
 public:
  void Show(Manager::MissionStageId id, int mpCost);
  void MarkChance(Manager::MissionStageId id);  // id: the chance stage, or 0; marks the row if it shows that one
  static void Describe(Description& d);

 private:
  void OnStageButton() { StartTask(Pick()); }
  Task<> Pick();
  Task<> CountDown();  // the time that is left for a stage which is open on some days only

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
  void AddTutorialPass();  // the guide asks the player to choose the first stage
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
