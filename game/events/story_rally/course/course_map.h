// CourseMap: the map of a walk in the story rally. It consists of sets of squares, from the bottom up. The player plays
// one square of each set.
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
  void Add(const Map& sets);  // adds sets before the course is chosen, when the player can't scroll yet
  // trueEpilogue: the scenario that ends the whole country, not just this course; -1: not unlocked yet.
  void AddCourse(const Map& sets, int trueEpilogue);
  void AddPassed(const Map& sets);   // for a resumed walk: adds sets and marks the first square of each as played
  void Pass(const MapInfo& played);  // marks the square as played and goes on to the next set
  void Focus();                      // scrolls to the current set

  const MapOrderInfo& Current() const { return sets.at(current).info; }
  bool IsPassed() const { return current >= sets.size(); }
  bool IsAtLast() const { return current + 1 >= sets.size(); }
  MapIcon* FirstIcon() const;  // the first square of the current set; null after the last set

  Event<MapInfo> tapped;
  void OnStart() override { Focus(); }
  static void Describe(Description& d);

 private:
  struct Line {
    Ref<Image> image;
    int from = 0, to = 0;  // the positions of the squares that the line connects
  };
  struct Set {
    MapOrderInfo info;
    std::vector<Ref<MapIcon>> icons;
    std::vector<Line> lines;  // the lines to the next set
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
