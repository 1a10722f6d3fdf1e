/*
 * Lays out a run's rooms and stairs once in Init and then keeps them in step with the run's save.
 * Each room holds its own state; choosing, confirming or finishing a way changes those states and
 * then recolours the stairs, whose colours are derived from the rooms at both ends. Ways are
 * worked out afresh from the save and not stored. OnUpdate derives the background's scroll and the
 * progress bar from where the map and the figure are at the moment.
 */
#include "caulis/dungeon/map/dungeon_map_controller.h"

#include <cmath>
#include <numbers>

#include "caulis/dungeon/rooms/sounds.h"
#include "core/contains.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/widgets/scroll_view.h"
#include "figures/mini/raw_image_viewer.h"
#include "figures/mini/z8_mini_kyara.h"
#include "util/debug.h"

using namespace Manager;

namespace CaulisEvent {

using Map = DungeonMapController;
using State = RoomContent::State;

static const KnownComponent<Map> knownMap;

// Leaves room for the party's panels below the first room, and for the header above the last one.
static constexpr float spaceX = 66, middleColumn = 5, bottomSpace = 480, topSpace = 330;

// Keeps a pointer to `played`, which must therefore outlive the map. It appends to the lists
// without clearing them, so it has to run just once.
void Map::Init(const DungeonRun& played, const RoomContent::Action& onClick, const RoomContent::Action& onLongClick) {
  run = &played;
  const auto& map = run->save.mapInfos;
  const int last = LastPhase(map);
  float y = bottomSpace;
  for (int phase = 1; phase <= last; ++phase) {
    heights.push_back(y);
    // The step is narrower after each full group of phases. If movablePhases were 3, a longer map
    // would have the heights 480, 594, 708 and 802.
    y += phase % movablePhases == 0 && phase != last ? 94 : 114;
  }
  mapContentParent->SetSize({mapContentParent->Size().x, heights.back() + topSpace});

  for (const MapRow& room : map) {
    const std::string_view size = IsMiddleSize(map, {room.phase_id, room.space_no}) ? "CaulisRoomM" : "CaulisRoomS";
    auto& cell = *Instantiate(TemplateNamed(size), roomsParent.Get()).Get<RoomContent>();
    cell.Init(room, onClick, onLongClick);
    cell.object.SetAnchoredPosition(PositionOf(cell.Place()));
    rooms.push_back(cell);
  }
  BuildStairs();
  // Finished rooms are marked before UpdatePhaseState, which disables other rooms up to the
  // party's phase. Both states are final, so in the reverse order cleared rooms would stay
  // disabled.
  SetDone({1, int(middleColumn)});
  for (size_t i = 0; i < run->save.clearedPhaseId.size(); ++i)
    SetDone({run->save.clearedPhaseId[i], run->save.clearedRoomId[i]});
  mapChara->SetAnchoredPosition(PositionOf(run->save.Position()));
  UpdateMapChara();
  UpdatePhaseState();
}

Vec2 Map::PositionOf(DungeonPlace place) const {
  // Column 5 lies at x = 0, so room 7 is at 132 and room 4 at -66. Phases count from 1.
  return {(float(place.room) - middleColumn) * spaceX, heights.at(size_t(place.phase - 1))};
}

RoomContent* Map::RoomAt(DungeonPlace place) const {
  const auto room = std::ranges::find_if(rooms, [&](const auto& cell) { return cell->Place() == place; });
  return room == rooms.end() ? nullptr : room->Get();
}

// Stairs lead from each room to the rooms of the next phase that are one column to its left or right.
void Map::BuildStairs() {
  for (const auto& lower : rooms)
    for (const int side : {-1, 1}) {
      const DungeonPlace from = lower->Place(), to{from.phase + 1, from.room + side};
      RoomContent* const upper = RoomAt(to);
      // Also stops at the last phase, before PositionOf would ask for a height that doesn't exist.
      if (!upper) continue;
      const Vec2 foot = PositionOf(from), way = PositionOf(to) - foot;
      Object& flight = Instantiate(TemplateNamed("CaulisStairs"), stairsParent.Get());
      // The flight is centred between both rooms and turned from the vertical, hence atan2(x, y).
      // A way of (66, 114) gives a length of about 132 and a turn of about -30 degrees.
      flight.SetAnchoredPosition(foot + way / 2);
      flight.SetSizeDelta({flight.SizeDelta().x, std::hypot(way.x, way.y)});
      flight.SetLocalRotation({0, 0, -std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>});
      stairs.push_back({*flight.Get<Image>(), lower, *upper});
    }
}

void Map::ShowStairs() {
  constexpr Colour chosen{1, 0.84f, 0.42f};
  const auto isChosen = [](const RoomContent& room) {
    return room.GetState() == State::selected || room.GetState() == State::decided;
  };
  for (const auto& [picture, lower, upper] : stairs) {
    const bool isNext = lower->Place() == run->save.Position();
    // A flight from the party's own room takes the upper room's light alone. Once the lower room
    // is done, its 0.62 would otherwise dim a way that can still be chosen.
    const float light = isNext ? upper->Light() : std::min(lower->Light(), upper->Light());
    const bool isOnWay = isChosen(*upper) && (isNext || isChosen(*lower));
    picture->SetColour(isOnWay ? chosen : Colour{light, light, light});
  }
}

// ---- the ways

void Map::UpdatePhaseState() {
  const DungeonPlace party = run->save.Position();
  const auto& map = run->save.mapInfos;
  for (const auto& room : rooms) {
    const DungeonPlace place = room->Place();
    // Up to the party's phase, just the party's own room is spared; above it, rooms out of reach
    // are disabled. Reachable rooms more than movablePhases ahead keep their state.
    if (place.phase <= party.phase ? place != party : !CanReach(map, party, place))
      room->Set(State::disable);
    else if (place.phase > party.phase && place.phase <= party.phase + movablePhases)
      room->Set(GetRoomAndPath(map, party, place).empty() ? State::normal : State::selectable);
  }
  ShowStairs();
  // Index of the farthest phase within reach. From phase 2, if movablePhases were 3, it would be
  // 4, which is phase 5. The line is hidden as soon as the last phase is within reach.
  const size_t farthest = std::min(size_t(party.phase - 1 + movablePhases), heights.size() - 1);
  selectLine->SetAnchoredPosition({0, heights[farthest] + 56});
  selectLine->SetActive(party.phase + movablePhases < int(heights.size()));
}

void Map::Mark(const std::vector<DungeonPlace>& way, State state) {
  for (const DungeonPlace place : way)
    if (RoomContent* room = RoomAt(place)) room->Set(state);
  ShowStairs();
}

void Map::SelectRoom(DungeonPlace target) {
  PlaySe(DungeonSeType::RootSelect);
  const auto way = GetRoomAndPath(run->save.mapInfos, run->save.Position(), target);
  if (way.empty()) return Debug::LogWarning("選択したルームへの道はない");
  // The old way is released only after a new one is found, so a failed choice leaves it marked.
  // Rooms on both ways pass through selectable and so pop again.
  for (const auto& room : rooms)
    if (room->GetState() == State::selected) room->Set(State::selectable);
  Mark(way, State::selected);
}

void Map::ShowDecision(DungeonPlace target) {
  PlaySe(DungeonSeType::RootDecision);
  const auto way = GetRoomAndPath(run->save.mapInfos, run->save.Position(), target);
  // Disabling is final, so rooms beside the confirmed way can't be chosen later. Phases above the
  // target are left to UpdatePhaseState.
  for (const auto& room : rooms)
    if (room->Place().phase <= target.phase && !Contains(way, room->Place())) room->Set(State::disable);
  Mark(way, State::decided);
  selectLine->SetActive(false);
}

bool Map::IsSelecting(DungeonPlace place) const {
  const RoomContent* room = RoomAt(place);
  return room && room->GetState() == State::selected;
}

void Map::SetDone(DungeonPlace place) { Mark({place}, State::done); }

// ---- the figure

void Map::UpdateMapChara() {
  const auto alive = run->AliveCharaNoList();
  // The current figure stays while its member lives, even if an earlier member revives. The
  // initial -1 matches no member, so the first call builds a figure; with nobody alive, member 0
  // is shown.
  if (Contains(alive, showingMapCharaIndex)) return;
  showingMapCharaIndex = alive.empty() ? 0 : alive.front();
  const RunMember& member = run->setting.party.at(size_t(showingMapCharaIndex));
  mapCharaId = member.charaId;
  miniCharaRawImageViewer->DestoryMiniChara();
  miniCharaRawImageViewer->InstantiateMiniChara(member.form, *figureParent,
                                                MiniCharaRawImageViewer::mapMiniCharaCanvasSortOrder);
  miniCharaRawImageViewer->SetScale(0.8f);
}

Task<> Map::MoveMiniChara(DungeonPlace place) {
  for (int step = 0; step < 3; ++step) PlaySeAfter(DungeonSeType::MapMove, step * walkSeWait);
  if (auto& figure = miniCharaRawImageViewer->miniChara) figure->PlayAnimation(MiniKyaraAnimation::walk);
  co_await MoveAnchoredTo(*mapChara, PositionOf(place), moveDuration).SetEase(Ease::Linear);
  // The figure is looked up again, since it may have been replaced during the walk.
  if (auto& figure = miniCharaRawImageViewer->miniChara) figure->StopAnimation(MiniKyaraAnimation::walk);
}

void Map::OnUpdate() {
  if (heights.empty()) return;
  ShowProgress();
  const float beyondScreen = shaft->Size().y - object.Size().y;
  // Scrolls more slowly than the rooms, to look farther away.
  shaft->SetAnchoredPosition({0, -scrollRect->VerticalPosition() * beyondScreen});
}

void Map::ShowProgress() {
  const float way = heights.back() - heights.front();
  // Uses the figure's animated position, so the bar grows during the walk. Between 480 and 1480, a
  // figure at 730 gives 0.25. The map needs at least two phases, as the distance is the divisor.
  const float share = std::clamp((mapChara->AnchoredPosition().y - heights.front()) / way, 0.f, 1.f);
  progressFill->SetFillAmount(share);
  progressHead->SetAnchoredPosition({0, share * progress->Size().y});
}

Task<> Map::ShowNowPhasePos(double wait) {
  co_await Seconds(wait);
  const float room = mapContentParent->Size().y - scrollRect->object.Size().y;
  // Phase 1 gives 0. With content 2400 high, a view of 1400 and the phase at 880, the result is
  // 400 / 1000 = 0.4. The minimum of 1 avoids a division by zero when the content just fits the
  // view.
  const float position = (heights.at(size_t(run->save.actualPhaseid - 1)) - bottomSpace) / std::max(1.f, room);
  co_await TweenTo(*scrollRect, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition,
                   std::clamp(position, 0.f, 1.f), showMapNowPosduration)
      .SetEase(Ease::InOutSine);
}

void Map::Describe(Description& d) {
  d.Members<&Map::scrollRect, &Map::shaft, &Map::mapContentParent, &Map::stairsParent, &Map::roomsParent,
            &Map::mapChara, &Map::figureParent, &Map::selectLine, &Map::touchBlock, &Map::progress, &Map::progressHead,
            &Map::progressFill, &Map::miniCharaRawImageViewer, &Map::moveDuration, &Map::walkSeWait,
            &Map::showMapNowPosduration>();
}

}  // namespace CaulisEvent
