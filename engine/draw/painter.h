// Painter: paints the batches of one view.
#pragma once

#include "engine/draw/batch_list.h"

void PaintHazes(const BatchList& batches);  // paints the blurred pictures that some shaders read; call it before Paint
// Paints into `target`, or into the window if it is null. size: that of the target or window, in pixels.
void Paint(std::span<const BatchList> levels, RenderTexture* target, Vec2 size);
// Reads all data that Paint reads, without painting, so that tests find its faults.
void RehearsePainting(const BatchList& batches);

void PaintQuads(Texture* texture, int first, int end);  // paints quads of the bound buffer, with the current shader
