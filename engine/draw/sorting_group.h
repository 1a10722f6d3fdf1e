// SortingGroup: its object and all below are drawn together, as one: their own layers and orders count only among them.
#pragma once

#include "engine/draw/sorted.h"

class SortingGroup : public Sorted {
 public:
  void OnArrange(DrawOrder& order) override { order.DrawTogether(GetDrawKey()); }
};
