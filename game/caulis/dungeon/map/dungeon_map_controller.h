// DungeonMapController: the scrolling map of a run through an ordeal room, on which the party's figure walks upwards.
#pragma once

#include "caulis/dungeon/map/room_content.h"
#include "caulis/dungeon/rules/dungeon_run.h"

class Image;
class MiniCharaRawImageViewer;
class ScrollView;

namespace CaulisEvent {

class DungeonMapController : public Component {
 public:
  void Init(const DungeonRun& run, const RoomContent::Action& onClick, const RoomContent::Action& onLongClick);

  Task<> ShowNowPhasePos(double wait);  // scrolls to the party's position after `wait` seconds
  void UpdatePhaseState();  // marks the rooms that can be chosen now and those that can't be reached any more
  void SelectRoom(DungeonPlace target);    // marks the way to `target`
  void ShowDecision(DungeonPlace target);  // lights up the way once the player has confirmed it
  bool IsSelecting(DungeonPlace place) const;
  Task<> MoveMiniChara(DungeonPlace place);
  void SetDone(DungeonPlace place);
  void UpdateMapChara();  // shows the first member who is still alive as the party's figure
  void OnUpdate() override;
  void SetActiveMapBlock(bool isActive) { touchBlock->SetActive(isActive); }
  Object& MapChara() const { return *mapChara; }  // the party's figure, to place effects on it
  Manager::CharaId mapCharaId{};

  static void Describe(Description& d);

 private:
  RoomContent* RoomAt(DungeonPlace place) const;  // null if there is none
  Vec2 PositionOf(DungeonPlace place) const;
  void BuildStairs();
  void ShowStairs();    // a staircase is as bright as the rooms that it connects
  void ShowProgress();  // the bar beside the map: how far up the party is
  void Mark(const std::vector<DungeonPlace>& way, RoomContent::State state);

  struct Stairs {
    Ref<Image> picture;
    Ref<RoomContent> lower, upper;
  };

  Ref<ScrollView> scrollRect;
  Ref<Object> shaft, mapContentParent, stairsParent, roomsParent, mapChara, figureParent, selectLine, touchBlock,
      progress, progressHead;
  Ref<Image> progressFill;
  Ref<MiniCharaRawImageViewer> miniCharaRawImageViewer;
  double moveDuration = 0.45, walkSeWait = 0.15, showMapNowPosduration = 0.7;

  const DungeonRun* run = nullptr;
  std::vector<Ref<RoomContent>> rooms;
  std::vector<Stairs> stairs;
  std::vector<float> heights;  // the height of each phase (a row of rooms) on the map
  int showingMapCharaIndex = -1;
};

}  // namespace CaulisEvent
