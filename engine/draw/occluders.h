// Occluders: the opaque quads that hide enough of what lies below them to be worth the trouble.
#pragma once

#include "engine/draw/draw_list.h"

struct Occluder {
  int quad;
  std::vector<Quad> parts;  // of it, in the world: they are opaque
  float layersBelow = 0;
  Rect plate;                      // its area in the view, if it is large, upright and opaque all over
  std::optional<uint32_t> colour;  // of all its texture, in that case
};

// What all masks let through; nothing if one of them is no upright rectangle with hard edges.
Rect Uncut(const DrawList::Run& run, const Affine& view);

// Looks at what is painted of one view, back to front.
class OccluderFinder {
 public:
  // With others painted below it, even its lowest visuals hide something.
  OccluderFinder(const DrawList& list, const Affine& view, bool hasOthersBelow);

  void AddCover();  // hides all until now
  void AddLayer(Rect bounds, float cost = 1) { layers_.push_back({.area = bounds, .cost = cost}); }
  void Add(const DrawList::Run& run, Rect bounds, std::vector<Occluder>& found);

 private:
  struct Layer {
    Rect area;
    bool isOpaque = false;
    float cost = 1;
  };
  float LayersBelow(Rect bounds) const;

  const DrawList& list_;
  const Affine view_;
  std::vector<Layer> layers_;  // what is large
};
