// IphoneXPositionUIManager: moves a screen's rectangles to where they belong on a tall screen.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

struct RecTransformVector2Pair {
  Ref<Object> rec;
  Vec2 pos;  // the position on a tall screen, measured from the anchors
  static void Describe(Description& d);
};

class IphoneXPositionUIManager : public Component {
 public:
  void SetIphoneXPosition();  // doesn't check the screen: call it only if Util::IsIphoneX()

  // For developers of screens: logs all entries that are ignored, because they have no rectangle or repeat one. Returns
  // whether there are any.
  bool CheckIsKeyDuplicateOrNull_Inspector() const;

  static void Describe(Description& d);

 private:
  // Returns whether this entry is valid. It isn't if it has no rectangle, or if an earlier entry has the same one. The
  // log then says so and, if tellsWhichDoes is set, names the earlier entry, whose position is used.
  bool Counts(size_t entry, bool tellsWhichDoes) const;

  std::vector<RecTransformVector2Pair> _iphoneXUIPositions;
};
