/*
 * Builds the map of a walk set by set and keeps track of how far the player has come. New sets go
 * to the end of `sets`, and adding one also draws the lines from the set before it. `current` is
 * the index of the set to be played next: sets before it are passed, and squares after it can't be
 * tapped yet. A tap is only reported through `tapped`; the map moves on when Pass is called.
 */
#include "events/story_rally/course/course_map.h"

#include <numbers>

#include "data/data_manager.h"
#include "data/stories/scenario_select_info.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/z8_button.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<CourseMap> knownCourseMap;

constexpr float setHeight = 210, columnWidth = 205, firstSet = 390;

// Position 2 is the middle column. Position 1 in the third set (index 2) lies at x = 205 * (1 - 2)
// = -205 and y = 390 + 210 * 2 = 810.
static Vec2 PlaceOf(size_t set, int position) {
  return {columnWidth * float(position - 2), firstSet + setHeight * float(set)};
}

// ---- a square

void MapIcon::Init(const MapInfo& square, SquareType look, bool isRead) {
  this->square = square;
  this->isRead = isRead;
  picture->SetSprite(FindAsset<Sprite>(fmt::format("rally_square_{}", int(look) + 1)));
  SetState(State::Future);
}

void MapIcon::SetState(State state, bool wasPlayed) {
  futureCover->SetActive(state == State::Future);
  pastCover->SetActive(state == State::Past);
  checkMark->SetActive(wasPlayed);
  nextMark->SetActive(state == State::Next);
  unReadMark->SetActive(state != State::Past && !isRead);
  button->SetOn(state == State::Next);
}

void MapIcon::Describe(Description& d) {
  using T = MapIcon;
  d.Members<&T::button, &T::picture, &T::futureCover, &T::pastCover, &T::checkMark, &T::nextMark, &T::unReadMark>();
}

// ---- the map

// Whether the player has read the scenario. The course's last square also counts as unread until the player has read
// the country's own epilogue.
static bool IsRead(int scenario, int trueEpilogue) {
  const auto& stories = *Store().scenario_select_info;
  // A square with scenario -1 counts as read, so it gets no unread mark.
  return scenario == -1 || (stories.StoryRallyScnarioIsUnlocked(scenario) &&
                            (trueEpilogue == -1 || stories.StoryRallyScnarioIsUnlocked(trueEpilogue)));
}

void CourseMap::AddSet(const MapOrderInfo& info, bool isEpilogue, int trueEpilogue) {
  Set set{.info = info};
  for (const MapInfo& square : info.infos) {
    auto& icon = Instantiate<MapIcon>(iconParent.Get());
    icon.object.SetName(fmt::format("Square{}-{}", sets.size() + 1, square.iconPosition));
    icon.object.SetAnchoredPosition(PlaceOf(sets.size(), square.iconPosition));
    icon.Init(square, isEpilogue ? SquareType::Epilogue : square.playType, IsRead(square.scenarioId, trueEpilogue));
    // Captures a copy of the square, because `info` belongs to the caller and the tap comes later.
    icon.button->OnClick.Add(*this, [this, square] { tapped.Raise(square); });
    set.icons.push_back(icon);
  }
  sets.push_back(std::move(set));
  // Connect looks up both sets in the list, so it has to run after the push. Its index is that of
  // the lower set, which owns the lines.
  if (sets.size() > 1) Connect(sets.size() - 2);
}

void CourseMap::Connect(size_t index) {
  for (const MapInfo& from : sets[index].info.infos)
    for (const MapInfo& to : sets[index + 1].info.infos) {
      // Each line is centred between its squares, as long as their distance, and turned to fit.
      // From position 1 in the first set, (-205, 390), to position 2 in the second, (0, 600), the
      // centre is (-102.5, 495), the length about 293 and the angle about 46 degrees.
      const Vec2 start = PlaceOf(index, from.iconPosition), end = PlaceOf(index + 1, to.iconPosition);
      const Vec2 way{end.x - start.x, end.y - start.y};
      Object& line = Instantiate(TemplateNamed("StoryRally::MapLine"), lineParent.Get());
      line.SetAnchoredPosition({(start.x + end.x) / 2, (start.y + end.y) / 2});
      line.SetSize({std::hypot(way.x, way.y), line.Size().y});
      line.SetLocalRotation({0, 0, float(std::atan2(way.y, way.x) * 180 / std::numbers::pi)});
      sets[index].lines.push_back({line.Get<Image>(), from.iconPosition, to.iconPosition});
    }
}

void CourseMap::Add(const Map& added) {
  for (const MapOrderInfo& set : added) AddSet(set);
  ShowStates();
  Focus();
}

void CourseMap::AddCourse(const Map& added, int trueEpilogue) {
  scrollRect->vertical = true;
  // Written as i + 1 < size, because size - 1 would wrap around for an empty map.
  for (size_t i = 0; i + 1 < added.size(); ++i) AddSet(added[i]);
  if (!added.empty()) AddSet(added.back(), true, trueEpilogue);
  ShowStates();
  Focus();
}

void CourseMap::AddPassed(const Map& added) {
  for (const MapOrderInfo& set : added) {
    AddSet(set);
    // Relies on all earlier sets being passed, so that `current` is the index of the set just
    // added. Each set needs at least one square. Scrolling and the states of later sets are left
    // to Add or AddCourse.
    MarkPassed(current++, set.infos.front().iconPosition);
  }
}

void CourseMap::Pass(const MapInfo& played) {
  MarkPassed(current++, played.iconPosition);
  ShowStates();
  Focus();
}

// Marks the played square, and hides all lines to and from other squares of its set.
void CourseMap::MarkPassed(size_t index, int position) {
  constexpr Colour taken{0.98f, 0.72f, 0.25f, 1};
  for (const auto& icon : sets[index].icons)
    icon->SetState(MapIcon::State::Past, icon->square.iconPosition == position);
  for (const Line& line : sets[index].lines) line.image->object.SetActive(line.from == position);
  if (index == 0) return;
  for (const Line& line : sets[index - 1].lines)
    if (line.to != position)
      line.image->object.SetActive(false);
    else
      line.image->SetColour(taken);
}

void CourseMap::ShowStates() {
  // Starts at `current`, because SetState without its second argument would take the check marks
  // off the played squares.
  for (size_t i = current; i < sets.size(); ++i)
    for (const auto& icon : sets[i].icons) icon->SetState(i == current ? MapIcon::State::Next : MapIcon::State::Future);
}

MapIcon* CourseMap::FirstIcon() const { return IsPassed() ? nullptr : sets[current].icons.front().Get(); }

// Scrolls so that the current set appears where the first one was. Scroll position 0 is the lower end of the map.
void CourseMap::Focus() {
  Object& content = *scrollRect->content;
  const size_t last = std::max<size_t>(sets.size(), 1) - 1;
  // With five sets, `last` is 4 and the content is 4 * 210 = 840 higher than the view. At current
  // = 2 the position is 2 / 4 = 0.5, which scrolls by 420, exactly two sets.
  content.SetSize({content.Size().x, scrollRect->object.Size().y + setHeight * float(last)});
  LayoutNow();
  // After the last set, `current` equals the number of sets, so min keeps the position at 1. With
  // no set or just one there is nothing to scroll, and the division would be by zero.
  scrollRect->SetVerticalPosition(last == 0 ? 0 : float(std::min(current, last)) / float(last));
}

void CourseMap::Describe(Description& d) {
  using T = CourseMap;
  d.Members<&T::scrollRect, &T::lineParent, &T::iconParent>();
}

}  // namespace StoryRally
