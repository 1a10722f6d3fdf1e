// ExploreScenery: who explores a slot, walking through the tower while they are away.
#pragma once

#include "engine/motion/tween.h"

class Image;
class Z8MiniKyara;

namespace Explore {

class ExploreScenery : public Component {
 public:
  void Show(int slotId, bool isWalking, bool isBoosted);  // makes the explorers unless they are there
  void Clear();
  static void Describe(Description& d);

 private:
  Task<> Create(int slotId);
  Task<> CreateBeast();
  void Animate();
  void MoveBackground();

  Ref<Object> normalSlotObj, beastSlotObj;  // what a party of three needs, and what the beast needs
  std::vector<Ref<Object>> kakusei_group;   // places of the three
  Ref<Object> maju_parent, maju_base, beast_minichara;
  std::vector<Ref<Image>> backgrounds;  // two that follow each other
  std::vector<Ref<Z8MiniKyara>> mini_charas;
  Ref<Z8MiniKyara> beast_chara;
  Sequence beast_seq, backgroundSeq;
  Work creating;
  bool isWalking = false, isBoosted = false;
};

}  // namespace Explore
