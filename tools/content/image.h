// Pictures as the builder handles them.
#pragma once

#include "core/formats/bytes.h"

struct Image {
  uint32_t width = 0, height = 0;
  std::vector<uint32_t> pixels;  // as core/formats/package.h has them
  float pixelsPerUnit = 1;
  uint32_t left = 0, bottom = 0, right = 0, top = 0;
  bool repeats = false;  // needs a texture of its own
};

// An SVG may say in its outermost element: data-border="left top right bottom" and data-tile="yes".
OrError<Image> DrawSvg(std::string_view svg);
OrError<Image> ReadPng(std::string_view png);
