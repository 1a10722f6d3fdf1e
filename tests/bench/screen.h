// What the benches of whole screens share.
#pragma once

#include <filesystem>

#include "core/log.h"
#include "engine/world.h"

// An empty device in a folder of its own, for as long as this lives. The log is silent meanwhile, except for errors.
class BenchDevice {
 public:
  BenchDevice();
  ~BenchDevice();

  const std::filesystem::path folder;

 private:
  const Log::Listener quiet_;
};

// A world on such a device, with a screen of 720 x 1280. It draws only while it is measured.
class BenchScreen : BenchDevice {
 public:
  BenchScreen();

  // Prints "NAME n=OBJECTS frame ms X cpu ms C bare ms Y bare cpu ms D times X/Y": the median frame and what all
  // threads together spend on it, then the same for `bare-screen`, whose frames are drawn in turns with these and so
  // meet the same load. With BENCH_PICTURES=FOLDER the last frame is kept there.
  void Measure(std::string_view name, int frames = 60, const std::function<void()>& beforeFrame = [] {});

  World world;
};
