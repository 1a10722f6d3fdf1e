// The scene "HintTalk" lies between the choice of a battle and the formation of its party. What happens there depends
// on the store's story_to_read->miss_info; each kind of battle registers its first screen in a file of its own:
//
//   static const HintTalkStart disaster(MissionStartType::yakusai, [](Object& parent) { ... });
#pragma once

#include "data/stories/story_to_read_info.h"

class Object;

class HintTalkStart {
 public:
  using Open = void (*)(Object& parent);  // creates the first screen in `parent`
  HintTalkStart(Manager::MissionStartType type, Open open);

  static Open Find(Manager::MissionStartType type);  // null for a kind that nobody has registered
};
