// Painter: draws the visuals that are seen through one view, with as few calls as it can.
#pragma once

#include "engine/draw/draw_list.h"

class Painter {
 public:
  Painter(const DrawList& list, std::span<const DrawList::Run> runs, const Affine& view);

  struct Batch {               // neighbouring quads that are painted alike
    const DrawList::Run* run;  // the first, for all
    int first, end;
  };
  const std::vector<Batch>& Batches() const { return batches_; }
  void Paint(RenderTexture* target, Vec2 size) const;  // into the window if there is no target

 private:
  const DrawList& list_;
  const Affine view_;
  std::vector<Batch> batches_;
};

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
