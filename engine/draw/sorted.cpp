/*
 * Passes changes of the draw order on to the renderer's list.
 */
#include "engine/draw/sorted.h"

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

void Arranged::Rearrange() {
  if (IsRunning()) World::Current().renderer->list.Rearrange();
}

void Sorted::SetDrawKey(DrawKey key) {
  // Setting the same key again, also through SetOrder or SetLayer, costs no rearrangement.
  if (key_ == key) return;
  key_ = key;
  Rearrange();
}

void Sorted::Describe(Description& d) {
  d.Property("order", &Sorted::Order, &Sorted::SetOrder);
  d.Property("layer", &Sorted::Layer, &Sorted::SetLayer);
}
