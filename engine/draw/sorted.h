// The bases of all components that take part in the draw order.
#pragma once

#include "engine/draw/draw_order.h"
#include "engine/object.h"

class Arranged : public Component {
 protected:
  void Rearrange();  // call it after a change that affects OnArrange; changes of the tree are noticed without it
};

// The base of components with a layer and an order: visuals, canvases, sorting groups. To shift a whole block, shift
// every Sorted in it.
class Sorted : public Arranged {
 public:
  DrawKey GetDrawKey() const { return key_; }
  void SetDrawKey(DrawKey key);
  int Order() const { return key_.order; }
  void SetOrder(int order) { SetDrawKey({key_.layer, order}); }
  DrawLayer Layer() const { return key_.layer; }
  void SetLayer(DrawLayer layer) { SetDrawKey({layer, key_.order}); }

  static void Describe(Description& d);

 private:
  DrawKey key_;
};
