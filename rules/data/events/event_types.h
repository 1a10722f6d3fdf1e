// The kinds of events, and the activities that bring their points.
#pragma once

namespace Manager {

// junbi: preparation. normnal: an event with nothing but points. Score, iku and the types from miniKyara to position
// are former ones, which no code treats specially.
enum class EventType : int32_t {
  none,
  junbi,
  normnal,
  score,
  iku,
  vote = 6,
  continuousBattle,
  miniKyara,
  raid,
  rival,
  position,
  boxGacha,
  replayEvent,
  multipleReplayEvent,  // the player chooses one of several former events
  bingo,
  CaulisEvent,
  ReplayCaulisEvent,
  DevereruEvent,
  StoryRallyEvent,
};

// The activity that brings event points, to which the event's top screen leads: training runs (ikusei), the
// training ground (kunren) or battles against disasters (yakusai).
enum class EventContentsId : int32_t { none, ikusei, kunren, yakusai };

}  // namespace Manager
