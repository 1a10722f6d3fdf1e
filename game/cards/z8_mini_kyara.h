// Z8MiniKyara: a mini character, the small animated figure of a mission character.
#pragma once

#include "engine/component.h"

struct Vec3;

class Z8MiniKyara : public Component {
 public:
  virtual void Init(Vec3 scale, Object& parent, Vec3 position, bool disableParticle);  // shows it there
};

namespace Z8MiniKyaraFactory {

Z8MiniKyara& Create(Object& miniCharaParent);  // makes the object that holds a figure a mini character

}
