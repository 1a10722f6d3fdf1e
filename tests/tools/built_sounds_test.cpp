// Measures the music and the effects as the build has made them.
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "engine/sound/sound_file.h"

namespace {

struct Sound {
  std::string name;
  int rate, channels;
  std::vector<float> samples;

  size_t Frames() const { return samples.size() / size_t(channels); }
  float Left(size_t frame) const { return samples[frame % Frames() * size_t(channels)]; }  // it repeats
};

// Those of the content network whose package has a wanted name.
std::vector<Sound> BuiltSounds(bool (*isWanted)(std::string_view name)) {
  namespace fs = std::filesystem;
  const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path() / "content/network/Files/Android";
  std::vector<Sound> sounds;
  for (const fs::path& file : fs::directory_iterator(folder)) {
    if (!isWanted(file.filename().string())) continue;
    const Package package = Package::Open(Lzma::Unpack(Files::Read(file).value()).value()).value();
    for (const PackageEntry& entry : package.Entries()) {
      if (entry.kind != "sound") continue;
      SoundFile sound(entry.data.data);
      sounds.push_back({std::string(entry.name), sound.rate, sound.channels, sound.Read(sound.frames)});
    }
  }
  return sounds;
}

// The RMS level in decibels below full scale.
double Level(std::span<const float> samples) {
  double sum = 0;
  for (const float sample : samples) sum += sample * sample;
  return 10 * std::log10(sum / double(samples.size()));
}

// The highest and the lowest level of any fifth of a second.
std::ranges::minmax_result<double> LevelRange(const Sound& sound) {
  const std::span<const float> all = sound.samples;
  const size_t length = std::min(size_t(sound.rate / 5 * sound.channels), all.size());
  std::vector<double> levels;
  for (size_t at = 0; at + length <= all.size(); at += length) levels.push_back(Level(all.subspan(at, length)));
  return std::ranges::minmax(levels);
}

// How far the wave leaves its direction behind a frame.
float Bend(const Sound& sound, size_t frame) {
  return std::abs(sound.Left(frame + 1) - 2 * sound.Left(frame) + sound.Left(frame - 1));
}

// Whether it also bends as sharply elsewhere. Most music soon does, so few pieces are searched to their end.
bool RepeatsWithoutAClick(const Sound& sound) {
  const float atTheSeam = Bend(sound, sound.Frames() - 1);
  for (size_t frame = 1; frame + 1 < sound.Frames(); ++frame)
    if (Bend(sound, frame) >= atTheSeam) return true;
  return false;
}

TEST(BuiltSounds, MusicIsEvenlyLoudAndLoopsWithoutAClickOrAGap) {
  const auto pieces = BuiltSounds([](std::string_view name) { return name.contains("_bgm"); });
  ASSERT_FALSE(pieces.empty());
  for (const Sound& piece : pieces) {
    const std::vector<float>& samples = piece.samples;
    EXPECT_NEAR(Level(samples), -16, 3) << piece.name;
    EXPECT_GT(LevelRange(piece).min, -45) << piece.name << " has a gap";
    EXPECT_TRUE(RepeatsWithoutAClick(piece)) << piece.name << " clicks where it repeats";
  }
}

TEST(BuiltSounds, EffectsAreNeitherFaintNorBlaringAndEndInSilence) {
  const auto effects = BuiltSounds([](std::string_view name) { return name.ends_with("_se"); });
  ASSERT_FALSE(effects.empty());
  for (const Sound& effect : effects) {
    EXPECT_NEAR(LevelRange(effect).max, -20.5, 11.5) << effect.name;
    EXPECT_NEAR(effect.samples.back(), 0, 0.002) << effect.name;
  }
}

}  // namespace
