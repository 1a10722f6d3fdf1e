#include <epoxy/gl.h>

#include <filesystem>

#include "engine/video/film_library.h"
#include "engine/video/video_player.h"
#include "engine/world.h"
#include "tests/bench/bench.h"

namespace {

// Each frame brings the next picture of the opening film: into memory, or through the player into its texture.
const Bench film("film", [] {
  constexpr int pictures = 480;
  const std::string path =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network/Scripts/lumivane_op_movie.mp4";
  const auto reader = FilmLibrary::Get().Open(path);
  Bitmap picture(720, 1280);
  const auto decode = [&] {
    reader->Next();
    reader->Copy(picture.Pixels(), picture.Width(), picture.Height());
  };
  Measure("bare-film", 1, decode, pictures);

  World world;
  auto& player = Object::Create("Film").Add<VideoPlayer>();
  player.SetTarget(std::make_shared<RenderTexture>(picture.Width(), picture.Height()));
  player.SetPath(path);
  player.Play();
  const auto play = [&] {
    world.Step(reader->PictureSeconds());
    glFinish();
  };
  Measure("film", 1, play, pictures);
});

}  // namespace
