/*
 * Draws one room of the map and passes clicks on it on, together with the room's place. Init picks
 * the pictures and connects the button; after that, Set alone changes the state, from which the
 * highlights and the brightness follow. The map also reads Light to colour its stairs.
 */
#include "caulis/dungeon/map/room_content.h"

#include "data/caulis/disaster_tables.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "framework/controls/z8_button.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<RoomContent> knownRoomContent;

Asset<Sprite> RoomIcon(CaulisRoomType type, int disasterRank) {
  // The rank is checked first, so a boss room gets the boss icon whatever its type.
  if (disasterRank == bossRank) return FindAsset<Sprite>("dungeon_room_boss");
  if (IsSkillRoom(type)) return FindAsset<Sprite>(fmt::format("dungeon_skill_{}", int(SkillOf(type))));
  return FindAsset<Sprite>(fmt::format("dungeon_room_{}", int(type)));
}

static std::string_view TileOf(CaulisRoomType type) {
  if (type == CaulisRoomType::battle) return "dungeon_tile_battle";
  return type == CaulisRoomType::start ? "dungeon_tile_start" : "dungeon_tile";
}

void RoomContent::Init(const MapRow& room, const Action& onClick, const Action& onLongClick) {
  place = {room.phase_id, room.space_no};
  object.SetName(fmt::format("Room{}-{}", place.phase, place.room));
  iconImage->SetSprite(RoomIcon(room.quest_type, room.selected_disaster_rank));
  baseIcon->SetSprite(FindAsset<Sprite>(TileOf(room.quest_type)));
  // The action is copied into the handler, so the caller's function object needn't outlive Init.
  button->OnClick.Add(*this, [this, onClick] { onClick(place); });
  button->OnLongClick.Add(*this, [this, onLongClick] { onLongClick(place); });
  effect_selectable->SetActive(false);
  effect_selected->SetActive(false);
}

void RoomContent::Set(State next) {
  // Callers can set whole groups of rooms without checking them, because finished and disabled
  // rooms ignore it. Repeating a state does nothing either, so the pop below isn't replayed.
  if (state == next || state == State::done || state == State::disable) return;
  state = next;
  effect_selectable->SetActive(state == State::selectable);
  effect_selected->SetActive(state == State::selected || state == State::decided);
  const float light = Light();
  for (Image* image : {baseIcon.Get(), iconImage.Get()}) image->SetColour({light, light, light, 1});
  if (state == State::selected) {
    object.SetLocalScale(0.9f);
    ScaleTo(object, 1, 0.2).SetEase(Ease::OutBack);
  }
}

float RoomContent::Light() const { return state == State::disable ? 0.38f : state == State::done ? 0.62f : 1.f; }

void RoomContent::Describe(Description& d) {
  using T = RoomContent;
  d.Members<&T::button, &T::baseIcon, &T::iconImage, &T::effect_selectable, &T::effect_selected>();
}

}  // namespace CaulisEvent
