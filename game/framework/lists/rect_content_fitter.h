// RectContentFitter: stacks the sections of a window that are shown, and fits their parent to them.
#pragma once

#include "engine/component.h"

class RectContentFitter : public Component {
 public:
  void CaulisEventPositionUpdate();  // call it after sections were shown or hidden
  static void Describe(Description& d);

 private:
  Ref<Object> _parent;
  std::vector<Ref<Object>> _children;
  Ref<Object> _henseiFilter;  // stays at the top
  float _YPadding = 0, _YSpacing = 0;
};
