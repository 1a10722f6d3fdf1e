// IphoneXPositionUIManager: moves a screen's rectangles to where they belong on a tall screen.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

struct RecTransformVector2Pair {
  Ref<Object> rec;
  Vec2 pos;  // from its anchors
  static void Describe(Description& d);
};

class IphoneXPositionUIManager : public Component {
 public:
  void SetIphoneXPosition();  // only when Util::IsIphoneX()

  // For those who make screens: logs all entries that can't count, and returns whether there are any.
  bool CheckIsKeyDuplicateOrNull_Inspector() const;

  static void Describe(Description& d);

 private:
  bool Counts(size_t entry, bool tellsWhichDoes) const;  // of a rectangle's entries only the first does

  std::vector<RecTransformVector2Pair> _iphoneXUIPositions;
};
