/*
 * Plays generated tones and checks their timing, loudness and smoothness. Without a device the
 * tests step the world and ask the source itself; with one in memory, Listen steps the world and
 * collects the samples, which Peak and Jump then judge. A test has to give the mixer a device
 * before it calls Listen.
 */
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_device.h"
#include "tests/engine/sound/sounds.h"
#include "tests/engine/world_test.h"

namespace {

class SoundTest : public WorldTest {
 protected:
  // Each call makes a new object, so repeated calls sound together.
  AudioSource& Play(const Tone& tone, bool loops = false) {
    auto& source = Object::Create("source").Add<AudioSource>();
    source.SetClip(MakeClip(tone));
    source.SetLoops(loops);
    source.Play();
    return source;
  }
};

TEST_F(SoundTest, WithoutADeviceAClipTakesItsTimeWhateverTheGamesSpeed) {
  Time::SetScale(0);
  const AudioSource& source = Play({.seconds = 1});
  Step(0.1, 9);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.Time(), 0.9, 1e-6);
  // The tone is a cosine with a peak of 0.5, and the root mean square of a cosine is its peak
  // divided by the root of 2, here about 0.354.
  EXPECT_NEAR(source.Loudness(), 0.5 / std::numbers::sqrt2, 0.01);
  Step();
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(source.Loudness(), 0);
}

TEST_F(SoundTest, ALoopPlaysToItsEndWhenItIsSwitchedOff) {
  AudioSource& source = Play({.seconds = 1}, true);
  // 2.5 s in a loop of 1 s leave the source at 0.5. The four steps after the switch bring it to
  // 0.9, still short of the end.
  Step(0.1, 25);
  EXPECT_NEAR(source.Time(), 0.5, 1e-6);
  source.SetLoops(false);
  Step(0.1, 4);
  EXPECT_TRUE(source.IsPlaying());
  Step();
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, FallsSilentWithItsObjectAndWaitsInTheBackground) {
  AudioSource& source = Play({.seconds = 1});
  Step(0.1, 5);
  world.Pause(true);
  // The 60 s pass while the world is paused and must not move the source on from 0.5.
  world.clock.PassUnseen(60);
  world.Pause(false);
  EXPECT_NEAR(source.Time(), 0.5, 1e-6);
  source.object.SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
  // Starting while the object is hidden must not take effect later, when the object is shown
  // again.
  source.Play();
  source.object.SetActive(true);
  EXPECT_FALSE(source.IsPlaying());
}

// Steps the world and listens: the left channel.
std::vector<float> Listen(World& world, double seconds) {
  // World and device move on by the same frame. The number of frames is rounded, so 0.05 s is 3
  // frames even if the division falls just short.
  constexpr double frame = 1.0 / 60;
  std::vector<float> heard;
  for (int i = 0; i < std::lround(seconds / frame); ++i) {
    world.Step(frame);
    const auto both = world.mixer->Device()->Render(frame);
    for (size_t at = 0; at < both.size(); at += 2) heard.push_back(both[at]);
  }
  return heard;
}

// Needs at least one sample, as it reads through the iterator it finds.
float Peak(const std::vector<float>& heard) {
  return std::abs(*std::ranges::max_element(heard, {}, [](float one) { return std::abs(one); }));
}

// The largest step from sample to sample; 0.0143 in the tone itself.
float Jump(const std::vector<float>& heard) {
  // A cosine is steepest where it crosses zero: 0.5 * 2 pi * 200 / 44,100 is about 0.014 a sample.
  float jump = 0;
  for (size_t i = 1; i < heard.size(); ++i) jump = std::max(jump, std::abs(heard[i] - heard[i - 1]));
  return jump;
}

TEST_F(SoundTest, TheDevicePlaysWithoutGapsOrClicks) {
  world.mixer->Use(SoundDevice::InMemory());
  // The short tone comes round 36 times in 9 s, the long ones twice. Each length holds whole
  // periods of 200 Hz, so a faultless loop has no step at its seam.
  const Tone tones[] = {{.seconds = 0.25},
                        {.seconds = 4, .channels = 2, .rate = 22'050},
                        {.seconds = 4, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS}};
  for (const Tone& tone : tones) {
    AudioSource& source = Play(tone, true);
    Listen(world, 0.05);  // the tone begins with a step
    auto heard = Listen(world, 9);
    EXPECT_NEAR(Peak(heard), 0.5, 0.03) << tone.seconds << " s at " << tone.rate;
    source.Stop();
    const auto end = Listen(world, 0.2);
    EXPECT_EQ(end.back(), 0);
    // The end is joined on so that Jump also sees the moment of stopping, where a hard cut could
    // be a step of up to 0.5.
    heard.insert(heard.end(), end.begin(), end.end());
    EXPECT_LT(Jump(heard), 0.05) << tone.seconds << " s at " << tone.rate;
  }
}

TEST_F(SoundTest, VolumesMultiply) {
  world.mixer->Use(SoundDevice::InMemory());
  AudioSource& source = Play({}, true);
  source.SetVolume(0.5f);
  source.SetGroup(MixGroup::BGM);
  // The tone's 0.5 times the volume of 0.5 gives 0.25; -20 decibels is a factor of 0.1 and gives
  // 0.025.
  for (const auto& [decibels, peak] : {std::pair(0.f, 0.25f), {-20.f, 0.025f}, {Mixer::silence, 0.f}}) {
    world.mixer->SetDecibels(MixGroup::BGM, decibels);
    // Heard and dropped, so that the peak is not taken while the former level may still be fading.
    Listen(world, 0.1);
    EXPECT_NEAR(Peak(Listen(world, 0.1)), peak, 0.001) << decibels;
  }
}

TEST_F(SoundTest, SoundsThatAddUpAreNotClipped) {
  world.mixer->Use(SoundDevice::InMemory());
  for (int i = 0; i < 4; ++i) Play({}, true);
  // Accepts 0.799 to 1.001: loud, but not beyond full level.
  EXPECT_NEAR(Peak(Listen(world, 1)), 0.9, 0.101) << "together they reach 2";
}

TEST_F(SoundTest, GoesOnWhereItWasOnAnotherDevice) {
  const AudioSource& source = Play({.seconds = 1});
  Step(0.1, 4);
  for (int i = 0; i < 2; ++i) {
    world.mixer->Use(SoundDevice::InMemory());
    EXPECT_GT(Peak(Listen(world, 0.1)), 0.4) << i;
  }
  // 0.4 s without a device and twice 0.1 s with a new one each time.
  EXPECT_NEAR(source.Time(), 0.6, 1e-6);
  Listen(world, 0.5);
  EXPECT_EQ(Peak(Listen(world, 0.1)), 0);
}

TEST_F(SoundTest, DamagedSoundsAreLoggedByName) {
  AllowError("sound rain:");
  const Bytes wav = Encode({}), ogg = Encode({.seconds = 5, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS});
  // Nothing, no sound format, a WAV header without samples, and an Ogg file cut off near its
  // start. Clearing the log each round makes sure that each file leaves exactly one entry.
  for (const Bytes& file : {Bytes(), Bytes("no sound at all"), wav.substr(0, 44), ogg.substr(0, 200)}) {
    EXPECT_FALSE(LoadAudioClip("rain", file));
    ASSERT_EQ(log.size(), 1) << file.size();
    EXPECT_THAT(log.back(), testing::StartsWith("sound rain: "));
    log.clear();
  }
  const bool plays(LoadAudioClip("rain", ogg.substr(0, ogg.size() / 2)));  // what is left; libsndfile 1.2.2 refuses it
  EXPECT_EQ(log.size(), plays ? 0 : 1);
}

}  // namespace
