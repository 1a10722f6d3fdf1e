// Measures the music and the effects as the build has made them.
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <numeric>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "core/parallel.h"
#include "engine/sound/sound_file.h"

namespace {

struct Sound {
  std::string name;
  int rate, channels;
  std::vector<float> samples;

  size_t Frames() const { return samples.size() / size_t(channels); }
  float Left(size_t frame) const { return samples[frame % Frames() * size_t(channels)]; }  // it repeats
};

// Checks those of the content network whose package has a wanted name, side by side.
void CheckSounds(bool (*isWanted)(std::string_view name), const std::function<void(const Sound&)>& check) {
  namespace fs = std::filesystem;
  const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path() / "content/network/Files/Android";
  std::vector<fs::path> files;
  for (const fs::path& file : fs::directory_iterator(folder))
    if (isWanted(file.filename().string())) files.push_back(file);
  ASSERT_FALSE(files.empty());
  ParallelFor(int(files.size()), [&](int i) {
    const Package package = Package::Open(Lzma::Unpack(Files::Read(files[size_t(i)]).value()).value()).value();
    for (const PackageEntry& entry : package.Entries()) {
      if (entry.kind != "sound") continue;
      SoundFile sound(entry.data.data);
      check({std::string(entry.name), sound.rate, sound.channels, sound.Read(sound.frames)});
    }
  });
}

// The mean square of each fifth of a second.
std::vector<double> Powers(const Sound& sound) {
  const size_t length = std::min(size_t(sound.rate / 5 * sound.channels), sound.samples.size());
  std::vector<double> powers;
  const float *sample = sound.samples.data(), *const end = sample + sound.samples.size();
  while (size_t(end - sample) >= length) {
    double sum = 0;
    for (const float* const next = sample + length; sample != next; ++sample) sum += *sample * *sample;
    powers.push_back(sum / double(length));
  }
  return powers;
}

double Decibels(double power) { return 10 * std::log10(power); }  // below full scale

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
  const auto isMusic = [](std::string_view name) { return name.contains("_bgm"); };
  CheckSounds(isMusic, [](const Sound& piece) {
    const std::vector<double> powers = Powers(piece);
    EXPECT_NEAR(Decibels(std::reduce(powers.begin(), powers.end()) / double(powers.size())), -16, 3) << piece.name;
    EXPECT_GT(Decibels(std::ranges::min(powers)), -45) << piece.name << " has a gap";
    EXPECT_TRUE(RepeatsWithoutAClick(piece)) << piece.name << " clicks where it repeats";
  });
}

TEST(BuiltSounds, EffectsAreNeitherFaintNorBlaringAndEndInSilence) {
  const auto isEffect = [](std::string_view name) { return name.ends_with("_se"); };
  CheckSounds(isEffect, [](const Sound& effect) {
    EXPECT_NEAR(Decibels(std::ranges::max(Powers(effect))), -20.5, 11.5) << effect.name;
    EXPECT_NEAR(effect.samples.back(), 0, 0.002) << effect.name;
  });
}

}  // namespace
