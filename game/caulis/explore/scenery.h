// ExploreScenery: the picture in a slot: the characters who explore it walk through the tower.
#pragma once

#include "engine/motion/tween.h"

class Image;
class Z8MiniKyara;

namespace Explore {

class ExploreScenery : public Component {
 public:
  void Show(int slotId, bool isWalking, bool isBoosted);  // creates the characters if they aren't there yet
  void Clear();
  static void Describe(Description& d);

 private:
  Task<> Create(int slotId);
  Task<> CreateBeast();
  void Animate();
  void MoveBackground();

  Ref<Object> normalSlotObj, beastSlotObj;  // the scenery for a party of three, and the one for the beast
  std::vector<Ref<Object>> kakusei_group;   // the places of the three characters
  Ref<Object> maju_parent, maju_base, beast_minichara;
  std::vector<Ref<Image>> backgrounds;  // two copies of the background, which scroll one after the other
  std::vector<Ref<Z8MiniKyara>> mini_charas;
  Ref<Z8MiniKyara> beast_chara;
  Sequence beast_seq, backgroundSeq;
  Work creating;
  bool isWalking = false, isBoosted = false;
};

}  // namespace Explore
