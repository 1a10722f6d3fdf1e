// Painter: paints the batches of one view.
#pragma once

#include "engine/draw/batch_list.h"

void PaintHazes(const BatchList& batches);  // paints the blurred pictures that some shaders read; call it before Paint
void Paint(std::span<const BatchList> levels, RenderTexture* target, Vec2 size);  // into the window if there is none
void RehearsePainting(const BatchList& batches);  // reads all that Paint reads, so that tests meet its faults

void PaintQuads(Texture* texture, int first, int end);  // of the bound buffer, with the shader in use
