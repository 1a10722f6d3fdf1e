/*
 * Plays a generated film and checks that picture, sound and events agree with the time that has
 * passed. MakeFilm writes each picture's number into the picture itself as black and white
 * stripes, and Picture reads it back from the player's target, so a test can tell exactly which
 * picture is shown. The fixture collects the player's events in order. Further tests let the
 * decoder run in real time, or damage the film's file and expect the player to end or fail.
 */
#include "engine/video/video_player.h"

#include <filesystem>
#include <thread>

#include "core/files.h"
#include "core/random.h"
#include "engine/draw/renderer.h"
#include "engine/sound/audio_source.h"
#include "engine/video/film_library.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;

// Six seconds, ten pictures each. Stripes from the bottom up are the bits of a picture's number; its top is red. A tone
// sounds during the latter half of every second.
constexpr int size = 64, bits = 6, stripe = 8;

// The callback draws into one bitmap again and again, and only into its lower 48 rows, so the 16
// red rows at the top stay. Picture 20 is 010100 in binary: the stripes of bits 2 and 4 are white,
// the others black.
std::string MakeFilm() {
  constexpr int pictures = 60, rate = FilmToWrite::soundRate;
  Bitmap picture(size, size, {1, 0, 0});
  FilmToWrite film{size, size, 10, pictures, [&](int index) {
                     for (int bit = 0; bit < bits; ++bit)
                       std::fill_n(picture.Pixels() + bit * stripe * size, stripe * size,
                                   index >> bit & 1 ? 0xffffffff : 0xff000000);
                     return picture.Pixels();
                   }};
  // Each value goes in twice, once for either channel. The sine repeats after 100 samples, as 100
  // * 0.0628 is about one full turn; the remainder keeps its argument small and so precise.
  for (int i = 0; i < 6 * rate; ++i)
    film.sound.insert(film.sound.end(), 2, i % rate < rate / 2 ? 0 : 0.5f * std::sin(float(i % 100) * 0.0628f));
  // The process number keeps test processes that run at the same time from overwriting each
  // other's film.
  const std::string path = testing::TempDir() + "film-" + std::to_string(getpid()) + ".mp4";
  FilmLibrary::Get().Write(path, film);
  return path;
}

class VideoPlayerTest : public WorldTest {
 protected:
  VideoPlayerTest() {
    player->audio = player->object.Add<AudioSource>();
    // The target differs from the film in size and shape, so the picture must be scaled to fill
    // it.
    player->SetTarget(std::make_shared<RenderTexture>(30, 50));
    player->SetPath(path);
    player->prepared.Add(Unowned{[this] { events.push_back("prepared"); }});
    player->started.Add(Unowned{[this] { events.push_back("started"); }});
    player->ended.Add(Unowned{[this] { events.push_back("ended"); }});
    player->failed.Add(Unowned{[this](const std::string&) { events.push_back("failed"); }});
  }
  ~VideoPlayerTest() override { std::filesystem::remove(path); }

  // Samples the middle of each stripe, scaled to the target's height: for bit 2 that is row (16 +
  // 4) * 50 / 64 = 15. Green tells white from black.
  int Picture() const {
    const Bitmap shown = player->Target()->Read();
    int number = 0;
    for (int bit = 0; bit < bits; ++bit)
      number |= (shown.Get(15, (bit * stripe + stripe / 2) * shown.Height() / size).g > 0.5f) << bit;
    return number;
  }

  const std::string path = MakeFilm();
  Ref<VideoPlayer> player = Object::Create("Film").Add<VideoPlayer>();
  std::vector<std::string> events;
};

TEST_F(VideoPlayerTest, PictureAndSoundStayTogetherWhenFramesAreIrregular) {
  player->Play();
  Step();
  EXPECT_GT(player->Target()->Read().Get(15, 45).r, 0.9f) << "upright";
  // The film must keep to the time of the frames as given, not to the scaled game time.
  Time::SetScale(3);
  double time = 0;
  // The steps add up to 5.643 seconds, within the film's six. After 0.3, for example, the time is
  // 0.332: picture 3, in the silent half of the second.
  for (const double frame : {0.016, 0.016, 0.3, 0.001, 0.23, 0.1, 0.5, 2.6, 0.05, 0.33, 1.5}) {
    Step(frame);
    SCOPED_TRACE(time += frame);
    EXPECT_EQ(Picture(), int(time * 10));
    EXPECT_NEAR(player->audio->Time(), time, 0.001);
    EXPECT_EQ(player->audio->Loudness() > 0.2f, std::fmod(time, 1) > 0.5);
  }
  // This passes the end, where the last picture stays.
  Step(1, 2);
  EXPECT_EQ(Picture(), 59);
  EXPECT_THAT(events, ElementsAre("prepared", "started", "ended"));
}

TEST_F(VideoPlayerTest, PausesLoopsAndBeginsAgain) {
  player->Prepare();
  Step(1, 2);
  EXPECT_EQ(Picture(), 0);
  EXPECT_DOUBLE_EQ(player->Length(), 6);

  player->Play();
  // The first step starts the film and the other two move it on to second 2, which is picture 20.
  Step(1, 3);
  player->Pause();
  Step(1, 3);
  EXPECT_EQ(Picture(), 20);
  EXPECT_FALSE(player->audio->IsPlaying());
  player->Play();
  Step(1, 5);
  EXPECT_FALSE(player->IsPlaying());

  player->loop = true;
  player->Play();
  // One step to start and eight seconds of film: six to the end and two into the next round. The
  // new round brings "ended" but no further "started".
  Step(1, 9);
  EXPECT_EQ(Picture(), 20);
  EXPECT_NEAR(player->audio->Time(), 2, 0.001);
  EXPECT_THAT(events, ElementsAre("prepared", "started", "started", "ended", "started", "ended"));

  player->object.SetActive(false);
  EXPECT_FALSE(player->IsPrepared());
}

TEST_F(VideoPlayerTest, InRealTimePicturesComeWithoutAFrameWaitingForThem) {
  world.clock.followsRealTime = true;
  const auto reach = [&](const std::function<bool()>& isTrue) {
    for (int frame = 0; frame < 10'000 && !isTrue(); ++frame, Step(0))
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return isTrue();
  };
  player->Play();
  ASSERT_TRUE(reach([&] { return player->IsPlaying(); }));
  // Puts the film half a picture past a border, so the steps below reach 1.55, 3.05 and 4.55
  // seconds, well inside pictures 15, 30 and 45.
  Step(0.05);
  int late = 0;  // on a busy machine the decoder may overtake a frame, but not each one
  for (const int wanted : {15, 30, 45}) {
    Step(1.5);
    // Counts the pictures that weren't there right after their step. The frames of zero seconds in
    // reach then give the decoder time without moving the film on.
    late += Picture() != wanted;
    EXPECT_TRUE(reach([&] { return Picture() == wanted; }));
  }
  EXPECT_GT(late, 0);
}

TEST_F(VideoPlayerTest, RandomDamageEndsOrFailsButNeverHangs) {
  AllowError(path);
  const Bytes whole = *Files::Read(path);
  // The fixed seed repeats the same sequence of numbers in each run.
  Random random(1);
  for (int i = 0; i < 60; ++i) {
    Bytes damaged = whole;
    const int reach = i % 2 == 0 ? int(whole.find("mdat")) : int(whole.size());  // its index, or anywhere
    for (int byte = 0; byte < 6; ++byte) damaged[size_t(random.Int(0, reach))] = char(random.Int(0, 256));
    ASSERT_TRUE(Files::WriteUnflushed(path, damaged));
    events.clear();
    player->SetPath(path);
    player->Play();
    // Seven seconds are enough for the film's true length; the hour after them is for a film whose
    // damaged data claims a longer one.
    Step(0.7, 10);
    Step(3600);
    EXPECT_THAT(events.back(), testing::AnyOf("ended", "failed")) << i;
  }
}

TEST_F(VideoPlayerTest, MissingOrDamagedFilmsFail) {
  AllowError(path);
  const Bytes whole = *Files::Read(path);
  Bytes garbled = whole;
  // Everything up to and including the letters "mdat" stays intact, so only what follows them is
  // unreadable.
  std::fill(garbled.begin() + garbled.find("mdat") + 4, garbled.end(), '\xff');
  // The missing file comes first, while there is still one to delete; each later round writes its
  // own.
  const std::optional<Bytes> files[] = {std::nullopt, "", "no film", whole.substr(0, whole.size() * 3 / 4), garbled};
  for (const auto& file : files) {
    ASSERT_TRUE(file ? Files::Write(path, *file) : Files::Delete(path));
    events.clear();
    player->Play();
    Step(1, 8);
    EXPECT_THAT(events, ElementsAre("failed"));
  }
}

}  // namespace
