// DungeonMapController: the map of a run, which scrolls, with the party's figure on its way up.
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

  Task<> ShowNowPhasePos(double wait);     // scrolls there
  void UpdatePhaseState();                 // which rooms can be chosen, and which are out of reach
  void SelectRoom(DungeonPlace target);    // marks the way there
  void ShowDecision(DungeonPlace target);  // and lights it up
  bool IsSelecting(DungeonPlace place) const;
  Task<> MoveMiniChara(DungeonPlace place);
  void SetDone(DungeonPlace place);
  void UpdateMapChara();  // the first who can still walk
  void OnUpdate() override;
  void SetActiveMapBlock(bool isActive) { touchBlock->SetActive(isActive); }
  Object& MapChara() const { return *mapChara; }  // to place effects there
  Manager::CharaId mapCharaId{};

  static void Describe(Description& d);

 private:
  RoomContent* RoomAt(DungeonPlace place) const;  // or null
  Vec2 PositionOf(DungeonPlace place) const;
  void BuildStairs();
  void ShowStairs();    // as light as the rooms that they join
  void ShowProgress();  // beside the map: how far up the party is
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
  std::vector<float> heights;  // by phase
  int showingMapCharaIndex = -1;
};

}  // namespace CaulisEvent
