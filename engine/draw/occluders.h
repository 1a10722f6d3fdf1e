// Occluders: opaque quads that hide so many pixels behind them that it pays not to paint those.
#pragma once

#include "engine/draw/draw_list.h"

struct Occluder {
  int quad;                 // its index in the draw list
  std::vector<Quad> parts;  // its opaque parts, in the world
  float layersBelow = 0;    // roughly how many layers of pictures it hides
  Rect plate;               // its area in the view if it is a large upright rectangle, opaque all over; else empty
  std::optional<uint32_t> colour;  // the plate's colour, if it has only one
};

// The area inside all masks of the run; empty if one of them isn't an upright rectangle with hard edges.
Rect Uncut(const DrawList::Run& run, const Affine& view);

// Finds the occluders of one view. It is given all layers of the view, back to front.
class OccluderFinder {
 public:
  // hasOthersBelow: other views are painted below this one, so even its lowest visuals hide something.
  OccluderFinder(const DrawList& list, const Affine& view, bool hasOthersBelow);

  void AddCover();  // an opaque picture over the whole view: it hides all layers so far
  // cost: that of painting the layer, as a multiple of what a picture costs.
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
  std::vector<Layer> layers_;  // all layers so far, except small ones
};
