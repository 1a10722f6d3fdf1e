// Painter: paints the batches of one view.
#pragma once

#include "engine/draw/batch_list.h"

void PaintHazes(const BatchList& batches);  // what some shaders need, before the target is begun
void Paint(std::span<const BatchList> levels, RenderTexture* target, Vec2 size);  // into the window if there is none
void RehearsePainting(const BatchList& batches);  // reads what Paint would, so that its faults show

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
