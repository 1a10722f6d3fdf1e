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
  void SetIphoneXPosition();  // only when Util::IsIphoneX()

  // For developers of screens: logs all entries that are ignored, because they have no rectangle or repeat one. Returns
  // whether there are any.
  bool CheckIsKeyDuplicateOrNull_Inspector() const;

  static void Describe(Description& d);

 private:
  // Returns whether this entry is valid: of several entries for one rectangle, only the first is. Logs the fault of any
  // other entry and, if tellsWhichDoes is set, which one counts instead.
  bool Counts(size_t entry, bool tellsWhichDoes) const;

  std::vector<RecTransformVector2Pair> _iphoneXUIPositions;
};
