// MissionRewardItemController: a reward with its name and count, and a stamp once the player has it.
#pragma once

#include "engine/component.h"

class Text;

namespace Manager {
struct RewardInfo;
}

class MissionRewardItemController : public Component {
 public:
  void Init(const Manager::RewardInfo& info, bool isStamp);
  static void Describe(Description& d);

 private:
  Ref<Object> stampObj;
  Ref<Text> itemNameText;
};
