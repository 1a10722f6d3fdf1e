// StateMachine: what an Animator runs. Each state plays a clip; conditions lead from one to another.
//
//   animator hero
//     bool RUN                       parameters: bool, int, float or trigger
//     int mood 2                     it starts at 2
//     trigger WIN
//     state idle clip=hero_idle      the first state of a layer is the one that it starts in
//     state run clip=hero_run loop=1 speed=1.5
//     state wait clip=hero_wait loop=1 start=0.2,0.6   it begins between these shares of its length, so that a group
//                                                      of figures doesn't move as one
//     state win clip=hero_win
//     go idle run RUN fade=0.1       from, to, conditions that must all hold, seconds of cross-fade
//     go run idle !RUN
//     go any win WIN mood>1          from any state; also = != <
//     go win idle at=1               not before this share of the state's length has passed
//     layer mouth weight=0           another layer, which covers those above by its weight
//       state closed clip=mouth_closed
#pragma once

#include "core/geometry.h"

struct StateMachine {
  enum class Kind { Trigger, Bool, Int, Float };
  struct Parameter {
    std::string name;
    Kind kind;
    float value = 0;  // the value at the start
  };

  enum class Test { IsSet, IsNotSet, Equals, Differs, IsAbove, IsBelow };
  struct Condition {
    std::string parameter;
    Test test = Test::IsSet;
    float value = 0;
  };

  struct State {
    std::string name;
    std::string clip;  // if empty, the object looks as it did before all clips
    bool loops = false;
    float speed = 1;
    Vec2 start;  // the earliest and the latest share of its length at which it begins
  };

  struct Way {
    std::string from;  // empty: from any state; back to the same one only by a trigger
    std::string to;
    std::vector<Condition> conditions;
    double fade = 0;   // seconds
    double after = 0;  // share of the state's length that must have passed
  };

  struct Layer {
    std::string name;
    float weight = 1;
    std::vector<State> states;  // the first is the one that it starts in
    std::vector<Way> ways;      // transitions; the first whose conditions hold is taken
  };

  std::string name;
  std::vector<Parameter> parameters;
  std::vector<Layer> layers;
};
