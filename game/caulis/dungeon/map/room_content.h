// RoomContent: a room on the map of a run.
#pragma once

#include "caulis/dungeon/rules/dungeon_map.h"
#include "engine/component.h"

class Image;
class Sprite;
class Z8Button;

namespace CaulisEvent {

Asset<Sprite> RoomIcon(Manager::CaulisRoomType type, int disasterRank = 0);

class RoomContent : public Component {
 public:
  // Once done or disabled, a room doesn't change any more.
  enum class State { normal, selectable, selected, decided, done, disable };
  using Action = std::function<void(DungeonPlace)>;

  void Init(const MapRow& room, const Action& onClick, const Action& onLongClick);
  void Set(State state);
  State GetState() const { return state; }
  float Light() const;  // brightness, from 0 to 1
  DungeonPlace Place() const { return place; }
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> baseIcon, iconImage;
  Ref<Object> effect_selectable, effect_selected;
  DungeonPlace place;
  State state = State::normal;
};

}  // namespace CaulisEvent
