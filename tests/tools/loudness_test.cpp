#include "tools/content/sounds/loudness.h"

#include <cmath>
#include <numbers>

using Content::SoundRole;

namespace {

// A tone with so many samples to a wave, which lasts for a second.
Content::Samples Tone(int channels, int wave, double seconds, double phase = 0) {
  Content::Samples tone{44100, channels, std::vector<float>(size_t(44100 * channels))};
  for (size_t i = 0; i < size_t(seconds * 44100) * size_t(channels); ++i)
    tone.values[i] = 0.3f * float(std::sin(2 * std::numbers::pi * (double(i / size_t(channels)) / wave + phase)));
  return tone;
}

double Highest(const Content::Samples& sound) {
  const auto [low, high] = std::ranges::minmax(sound.values);
  return 20 * std::log10(std::max(-low, high));
}

// A tone of 1 kHz on both speakers is as many LUFS loud as it is dB high.
TEST(Loudness, EachRoleHasALevelWhetherASoundIsShortOrLongMonoOrStereo) {
  for (const int channels : {1, 2})
    for (const auto& [role, seconds, height] :
         {std::tuple(SoundRole::Music, 1., -13.), {SoundRole::Tap, 1., -17.}, {SoundRole::Tap, .1, -17 + 6.}}) {
      Content::Samples tone = Tone(channels, 44, seconds);
      BringToLevel(tone, role);
      EXPECT_NEAR(Highest(tone), height, 0.3) << channels << " channels, " << seconds << " s";
    }
}

TEST(Loudness, PeaksBetweenTheSamplesStayWithinWhatCanBePlayed) {
  Content::Samples tone = Tone(2, 4, 0.03, 0.125);  // 3 dB higher than any of its samples
  BringToLevel(tone, SoundRole::Moment);
  EXPECT_LT(Highest(tone), -3.9);
  EXPECT_GT(Highest(tone), -6.5);
}

TEST(Loudness, MusicIsNoSofterWhereItBeginsAgainThanWhereItEnds) {
  Content::Samples tone = Tone(1, 50, 1, 0.25);
  for (size_t i = 220; i < 660; ++i) tone.values[i] *= 6;  // a beat that has to be turned down
  BringToLevel(tone, SoundRole::Music);
  EXPECT_NEAR(tone.values.back() / tone.values.front(), 1, 0.05);
}

TEST(Loudness, SilenceStaysSilent) {
  Content::Samples silence{44100, 1, std::vector<float>(44100)};
  BringToLevel(silence, SoundRole::Voice);
  EXPECT_EQ(std::ranges::max(silence.values), 0);
}

}  // namespace
