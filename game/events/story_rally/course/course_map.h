// CourseMap: the sets of squares, from below upwards, with the way that was taken.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "events/story_rally/walk/rally_map.h"

class Image;
class ScrollView;
class Z8Button;

namespace StoryRally {

class MapIcon : public Component {
 public:
  enum class State { Future, Next, Past };

  void Init(const MapInfo& square, SquareType look, bool isRead);
  void SetState(State state, bool wasPlayed = false);

  MapInfo square;
  Ref<Z8Button> button;
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  Ref<Object> futureCover, pastCover, checkMark, nextMark, unReadMark;
  bool isRead = false;
};

class CourseMap : public Component {
 public:
  void Add(const Map& sets);                          // before the course: the player can't scroll yet
  void AddCourse(const Map& sets, int trueEpilogue);  // -1: there is none yet
  void AddPassed(const Map& sets);                    // of a walk that is taken up again: each by its first square
  void Pass(const MapInfo& played);
  void Focus();  // scrolls to the current set

  const MapOrderInfo& Current() const { return sets.at(current).info; }
  bool IsPassed() const { return current >= sets.size(); }
  bool IsAtLast() const { return current + 1 >= sets.size(); }
  MapIcon* FirstIcon() const;  // of the current set; null behind the last

  Event<MapInfo> tapped;
  void OnStart() override { Focus(); }
  static void Describe(Description& d);

 private:
  struct Line {
    Ref<Image> image;
    int from = 0, to = 0;  // positions
  };
  struct Set {
    MapOrderInfo info;
    std::vector<Ref<MapIcon>> icons;
    std::vector<Line> lines;  // to the next
  };
  void AddSet(const MapOrderInfo& info, bool isEpilogue = false, int trueEpilogue = -1);
  void Connect(size_t index);
  void MarkPassed(size_t index, int position);
  void ShowStates();

  Ref<ScrollView> scrollRect;
  Ref<Object> lineParent, iconParent;
  std::vector<Set> sets;
  size_t current = 0;
};

}  // namespace StoryRally
