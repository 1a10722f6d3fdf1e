// Painter: paints the batches of one view.
#pragma once

#include "engine/draw/batch_list.h"

void PaintHazes(const BatchList& batches);  // what some shaders need, before the target is begun
// Into the window if there is no target. `above` will be painted over this.
void Paint(const BatchList& batches, RenderTexture* target, Vec2 size, const BatchList* above = nullptr);
void RehearsePainting(const BatchList& batches);  // reads what Paint would, so that its faults show

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
