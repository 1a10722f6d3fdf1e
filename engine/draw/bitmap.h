// Bitmap: a picture in memory. Its rows go upwards; colours are multiplied by their alpha, as the graphics card wants.
#pragma once

#include <expected>

#include "core/geometry.h"

class Bitmap {
 public:
  Bitmap() = default;
  Bitmap(int width, int height, Colour fill = {0, 0, 0, 0});

  int Width() const { return width_; }
  int Height() const { return height_; }
  bool IsEmpty() const { return pixels_.empty(); }

  Colour Get(int x, int y) const;  // returns the colour without the multiplication by alpha; clear outside the picture
  void Set(int x, int y, Colour colour);

  uint32_t* Pixels() { return pixels_.data(); }  // red in the lowest byte
  const uint32_t* Pixels() const { return pixels_.data(); }

 private:
  bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < width_ && y < height_; }

  int width_ = 0, height_ = 0;
  std::vector<uint32_t> pixels_;
};

uint32_t PackColour(Colour colour);
Colour UnpackColour(uint32_t packed);

std::expected<Bitmap, std::string> ReadPng(std::string_view file);
std::string WritePng(const Bitmap& bitmap);
