// The scene "HintTalk" follows when the player has chosen a battle. There they form a party, for most kinds of
// battles after the stage has been presented. Each kind registers its first screen in a file of its own; the store's
// story_to_read->miss_info names the kind:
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
