// Pictures of small scenes, for tests and for people: each is also kept as build/pictures/NAME.png.
#pragma once

#include <filesystem>
#include <fstream>

#include "engine/draw/renderer.h"
#include "tests/engine/world_test.h"

constexpr Colour black{0, 0, 0}, white{}, red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, clear{0, 0, 0, 0};

inline void KeepPicture(const Bitmap& picture, const std::string& name) {
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);
  std::ofstream(folder / (name + ".png"), std::ios::binary) << WritePng(picture);
}

// Runs a frame of no length and returns what the player sees. Without a name the picture has that of the test.
inline Bitmap Render(World& world, int width = 720, int height = 1280, std::string name = {}) {
  const auto& test = *testing::UnitTest::GetInstance()->current_test_info();
  if (name.empty()) name = std::string(test.test_suite_name()) + "." + test.name();
  const auto screen = std::make_shared<RenderTexture>(width, height);
  world.renderer->ShowIn(screen);
  world.renderer->paintsNothing = false;
  world.Step(0);
  world.renderer->paintsNothing = true;  // the test goes on without drawing what nobody sees
  const Bitmap picture = screen->Read();
  KeepPicture(picture, name);
  return picture;
}
