/*
 * Plays short generated sounds through the audio manager and checks which sources sound, how loud
 * they are and when callbacks run. Music alternates between two sources, so that one piece can
 * fade out while the next fades in; effects and voices get sources of their own that vanish after
 * use. Playing() names the clips that sound, Music() gives the volumes of the two music sources,
 * and callbacks leave their marks in notes. Fades and endings are judged after a counted number of
 * steps, so changing a step count changes what a test proves.
 */
#include "resources/audio_manager.h"

#include "core/formats/package.h"
#include "data/april/af2025_data.h"
#include "data/data_manager.h"
#include "data/items/bgm_table.h"
#include "data/player/player_main_info.h"
#include "framework/windows/error_window.h"
#include "home/shop/voices/special_voice_audio_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "tests/data/sheets.h"
#include "tests/engine/sound/sounds.h"
#include "tests/util/player_test.h"
#include "util/storage/settings.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AudioManagerTest : public PlayerTest {
 protected:
  // The store and the audio manager already exist here, as members with initializers. The resource
  // manager and the sound files are added before Initialize(), so that each can be found from then
  // on.
  AudioManagerTest() {
    Object::Create("Resources").Add<ResourceManager>();
    KeepSounds();
    audio.Initialize();
  }

  // The volumes of the two music sources.
  std::pair<float, float> Music() const {
    // Relies on the music sources coming first among the children; those for effects and voices
    // follow them.
    const auto sources = audio.object.GetAllInChildren<AudioSource>();
    return {sources[0]->Volume(), sources[1]->Volume()};
  }
  // Names come in the order of the sources, not in the order in which the sounds were started.
  std::string Playing() const {
    std::string all;
    for (const AudioSource* source : audio.object.GetAllInChildren<AudioSource>())
      if (source->IsPlaying()) all += source->Clip()->name + " ";
    return all;
  }
  Callback<> Note(std::string text) {
    return Unowned{[this, text] { notes.push_back(text); }};
  }

  // Files of the cache, each with the asset of its name; "nothing" holds no sound.
  void KeepSounds() {
    // Lengths matter to the tests: music of 20 s outlasts the fades and previews, and effects of 1
    // s end within a few steps.
    const Bytes music = Encode({.seconds = 20, .rate = 8000}), effect = Encode({.seconds = 1, .rate = 8000});
    for (const std::string_view name :
         {"home_bgm", "sea_bgm", "harbour_bgm", "later_bgm", "door_se", "rain_se", "hello"})
      Keep(name, "sound", name.ends_with("_bgm") ? music : effect);
    Keep("nothing", "text", "silence");
  }
  static void Keep(std::string_view name, std::string_view kind, std::string_view data) {
    EXPECT_TRUE(Files::Write(Util::CACHE_PATH() + std::string(name), WritePackage({{kind, name, {data}}})));
  }

  DataManager& store = Object::Create("Store").Add<DataManager>();
  AudioManager& audio = Object::Create("Audio").Add<AudioManager>();
  std::vector<std::string> notes;
};

TEST_F(AudioManagerTest, OnePieceOfMusicFadesIntoTheNext) {
  const auto note = [&](const AudioSource& source) {
    notes.push_back(source.Clip() ? source.Clip()->name : "silence");
  };
  audio.PlayBgm(CommonBGM::home, Unowned{note});
  Step(0.1, 4);
  EXPECT_EQ(Playing(), "home_bgm ");
  EXPECT_GT(Music().first, 0);
  EXPECT_LT(Music().first, 1);
  EXPECT_TRUE(audio.IsBgmFading());
  Step(0.1, 5);
  EXPECT_EQ(Music(), std::pair(1.f, 0.f));
  EXPECT_THAT(notes, ElementsAre("home_bgm"));
  EXPECT_FALSE(audio.IsBgmFading());

  // Asking for the piece that already plays starts no fade and doesn't call back: notes has
  // "home_bgm" only once further down.
  audio.PlayBgm("home_bgm", Unowned{note});
  Step();
  EXPECT_FALSE(audio.IsBgmFading()) << "it plays on";

  audio.PlayBgm("sea_bgm", Unowned{note}, 0.5f);
  Step(0.1, 3);
  EXPECT_EQ(Playing(), "home_bgm sea_bgm ");
  Step(0.1, 4);
  EXPECT_EQ(Playing(), "sea_bgm ");
  // The new piece took the second source, and the first has faded to 0.
  EXPECT_EQ(Music(), std::pair(0.f, 1.f));
  EXPECT_THAT(notes, ElementsAre("home_bgm", "sea_bgm"));
  // 25 s is more than the 20 s of the file, so it must have started over.
  Step(1, 25);
  EXPECT_EQ(Playing(), "sea_bgm ") << "it loops at its end";

  audio.StopBgm(0.3f, Note("silence"));
  // The name stays until the fade-out is over, and only then becomes empty.
  EXPECT_EQ(audio.CurrentBgmName(), "sea_bgm");
  Step(0.1, 5);
  EXPECT_EQ(audio.CurrentBgmName(), "");
  EXPECT_EQ(notes.back(), "silence");

  audio.PlayBgm("nothing");
  EXPECT_THAT(log, ElementsAre("BGM null"));
}

TEST_F(AudioManagerTest, APieceThatIsAskedForDuringAFadeGoesOnWhereItIs) {
  const auto onlyHomePlaysSince = [&](double seconds) {
    Step(0.1, 10);
    EXPECT_EQ(Playing(), "home_bgm ");
    EXPECT_EQ(Music(), std::pair(1.f, 0.f));
    // The position proves that the piece wasn't restarted. Each call steps 1 s: 0.3 + 1 = 1.3,
    // then 2.3, and with 0.4 s of the other piece in between 3.7.
    EXPECT_NEAR(audio.object.Get<AudioSource>()->Time(), seconds, 0.01);
  };
  audio.PlayBgm("home_bgm");
  Step(0.1, 3);
  audio.PlayBgm("home_bgm");
  onlyHomePlaysSince(1.3);

  audio.StopBgm(0.5f);  // and within that frame:
  audio.PlayBgm("home_bgm");
  onlyHomePlaysSince(2.3);

  audio.PlayBgm("sea_bgm");
  Step(0.1, 4);
  audio.PlayBgm("home_bgm");
  onlyHomePlaysSince(3.7);
}

TEST_F(AudioManagerTest, AThirdPieceCutsOffTheSofterOfTwoAndFadesIn) {
  audio.PlayBgm("home_bgm", {}, 0.1f);
  Step(0.1, 3);
  audio.PlayBgm("sea_bgm");
  Step(0.1, 6);
  // Home had its full volume after 0.1 s, but has been fading for 0.6 s and is now the softer. Its
  // source is taken over at volume 0, while the sea plays on in the other.
  audio.PlayBgm("harbour_bgm");
  EXPECT_EQ(Playing(), "harbour_bgm sea_bgm ");
  EXPECT_EQ(Music().first, 0);
}

TEST_F(AudioManagerTest, AnEffectThatIsStartedTwiceAtOnceSoundsOnce) {
  for (const char* name : {"door_se", "rain_se", "door_se"}) audio.PlaySe(name);
  Step(0.1);
  // One step later the same effect is accepted again and sounds beside the first, which is still
  // playing.
  audio.PlaySe("door_se");
  EXPECT_EQ(Playing(), "door_se rain_se door_se ");
}

TEST_F(AudioManagerTest, MusicOfTheTableAndOfThePlayersHome) {
  Fill(store.bgm_table, {{"3", "1", "Harbour", "pic", "harbour_bgm", "1", "", "", "", "1"},
                         {"4", "1", "Later", "pic", "later_bgm", "2"}});
  audio.PlayBgm(BgmId(9));
  audio.PlayBgmDemo(BgmId(4), 9, 0.5f);
  EXPECT_EQ(Playing(), "");
  EXPECT_THAT(log, ElementsAre("BGM null")) << "players can't choose it";
  audio.PlayBgm(BgmId(4), {}, 0.1f);
  EXPECT_EQ(Playing(), "later_bgm ");
  Step(0.1, 3);
  store.main_info->bgm_id = BgmId(3);
  audio.PlayHomeBgm({}, 0.1f, true);
  Step(0.1, 3);
  EXPECT_EQ(Playing(), "harbour_bgm ");
  // Without a chosen piece the player's home falls back to "home_bgm".
  store.main_info->bgm_id = BgmId::none;
  audio.PlayHomeBgm({}, 0.1f, false);
  Step(0.1, 3);
  EXPECT_EQ(Playing(), "home_bgm ");
}

TEST_F(AudioManagerTest, APreviewRepeatsTheStartOfAPiece) {
  Fill(store.bgm_table, {{"3", "1", "Harbour", "pic", "harbour_bgm", "1", "", "", "", "1"}});
  audio.PlayBgmDemo(BgmId(3), 2, 0.5f);
  std::string course;  // when it is heard, each tenth of a second
  for (int i = 0; i < 40; ++i) {
    Step();
    const auto [first, second] = Music();
    // A sum below 0.01 counts as silence, written as a dot; otherwise the digit tells which source
    // is the louder.
    course += first + second < 0.01f ? '.' : first > second ? '1' : '2';
  }
  // 31 tenths on the first source, 5 of silence, then the repeat on the second: one round takes
  // 3.6 s.
  EXPECT_EQ(course, "1111111111111111111111111111111.....2222");
  EXPECT_TRUE(audio.IsPlayingDemo());
  audio.StopBgmDemo(0.2f, Note("over"));
  Step(0.1, 30);
  EXPECT_EQ(Playing(), "");
  EXPECT_FALSE(audio.IsPlayingDemo());
  EXPECT_THAT(notes, ElementsAre("over"));

  audio.PlayBgmDemo(BgmId(3), 2, 0.5f);
  Step(0.1, 5);
  audio.PlayBgm("home_bgm");  // of the next scene: nobody has stopped the preview
  // These 6 s are longer than one round of the preview, so a repeat that was still pending would
  // show up here.
  Step(0.1, 60);
  EXPECT_EQ(Playing(), "home_bgm ");
  EXPECT_FALSE(audio.IsBgmFading());

  audio.PlayBgmDemo(BgmId(3), 2, 0.5f);
  Step(0.1, 5);
  notes.clear();
  // The music is asked for before the 0.7 s of this fade are over, so its callback must not run
  // any more.
  audio.StopBgmDemo(0.7f, Note("the music from before"));
  audio.PlayBgm("home_bgm");
  Step(0.1, 20);
  EXPECT_EQ(Playing(), "home_bgm ");
  EXPECT_THAT(notes, ElementsAre()) << "the newest request wins";
}

TEST_F(AudioManagerTest, EffectsAndVoicesEndByThemselves) {
  Ref<AudioSource> effect, loop, voice;
  // The inner lambda holds on to the Ref that was passed in, not to the parameter, so it can still
  // write there after this function has returned.
  const auto keep = [](Ref<AudioSource>& to) { return [&](AudioSource& source) { to = source; }; };
  audio.PlaySe("door_se", Unowned{keep(effect)});
  audio.PlayLoopSe("rain_se", Unowned{keep(loop)});
  audio.PlayVoice("hello", Unowned{keep(voice)}, Note("end"), Note("error"));
  audio.PlaySe(CommonSE::none);
  EXPECT_EQ(Playing(), "door_se rain_se hello ");
  // The voice falls silent at once, but its source and the "end" callback only follow later, with
  // the steps below.
  audio.StopVoice();
  EXPECT_EQ(Playing(), "door_se rain_se ");
  // The effect lasts 1 s, but its source is still there after 1.3 s and gone after 1.4 s.
  Step(0.1, 13);
  EXPECT_TRUE(effect);
  EXPECT_THAT(notes, IsEmpty());
  Step();
  EXPECT_FALSE(effect);
  EXPECT_FALSE(voice);
  EXPECT_THAT(notes, ElementsAre("end"));
  EXPECT_EQ(Playing(), "rain_se ");
  audio.StopSe(loop, false);
  Step(0.1, 2);
  EXPECT_TRUE(loop);
  Step();
  EXPECT_FALSE(loop);

  EXPECT_THAT(log, IsEmpty());
  audio.PlaySe("nothing");
  audio.PlayLoopSe("nothing", {});
  // A voice without a sound calls the error callback instead of the one for its end.
  audio.PlayVoice("nothing", {}, Note("end"), Note("error"));
  EXPECT_THAT(log, ElementsAre("SE null", "Voice null"));
  EXPECT_EQ(notes.back(), "error");
}

TEST_F(AudioManagerTest, ATrialPausesBetweenItsFilesAndFadesOutAfterNineSeconds) {
  auto& trial = Object::Create("Trial").Add<SpecialVoiceAudioManager>();
  const auto secondsOf = [&](std::vector<std::string> files) {
    const Work playing = trial.StartTask(trial.PlayVoice(std::move(files)));
    int steps = 0;
    // The limit of 200 steps, or 20 s, ends the loop even if the task never does.
    for (; playing.IsRunning() && steps < 200; ++steps) Step(0.1, 1);
    EXPECT_EQ(Playing(), "");
    return steps * 0.1;
  };
  EXPECT_NEAR(secondsOf({"hello", "hello"}), 4.7, 0.3) << "each file has a short tail, and a pause follows it";
  // The middle file would take 20 s by itself, so about 10 s in all is possible only if it is cut
  // short.
  EXPECT_NEAR(secondsOf({"hello", "sea_bgm", "hello"}), 10, 0.4) << "the long file is cut, and the last never plays";
}

TEST_F(AudioManagerTest, AnotherOutputEndsTheAprilGameOrStartsTheMusicAnew) {
  Object::Create("Errors").Add<ErrorManager>();
  audio.PlayBgm("sea_bgm");
  // Silences the music, so that its return can only be the work of the output change.
  audio.AudioStoryInit();
  EXPECT_EQ(Playing(), "");
  world.mixer->outputChanged.Raise();
  Step(0.1, 4);  // its file is read anew
  EXPECT_EQ(Playing(), "sea_bgm ");
  store.AF2025Data = std::make_shared<AF2025::Data>();
  // With the April game open, the same event closes it and shows the error window.
  store.AF2025Data->Info.IsOpenTop = true;
  world.mixer->outputChanged.Raise();
  EXPECT_FALSE(store.AF2025Data->Info.IsOpenTop);
  EXPECT_TRUE(world.Find<ErrorWindow>());
}

TEST_F(AudioManagerTest, VolumesFollowTheLoudnessUpToAKnee) {
  AllowError("VolumeRateは0~1で指定してください");
  struct Case {
    float rate;
    int knee;
    float decibels;
  };
  // Up to the knee the figures fit 20 * log10(2 * rate): 0.15 gives 20 * log10(0.3) = -10.458.
  // Above it the decibels rise in a straight line to 0 at rate 1: 0.575 lies halfway between 0.15
  // and 1 and gives half, -5.229. Rate 0 is set to -80. The rate -1 is reported and gives what 0.5
  // would: -10.458 * 0.5 / 0.85 = -6.152.
  for (const auto& [rate, knee, decibels] : {Case{0, 15, -80},
                                             {0.15f, 15, -10.458f},
                                             {0.075f, 15, -16.478f},
                                             {0.575f, 15, -5.229f},
                                             {1, 15, 0},
                                             {0.3f, 30, -4.437f},
                                             {0.5f, 50, 0},
                                             {0.8f, 50, 0},
                                             {1.5f, 50, 0},
                                             {-1, 15, -6.152f}})
    EXPECT_NEAR(AudioManager::VolumeRateToDb(rate, knee), decibels, 0.001) << rate << " " << knee;
  // One message for each of the two rates outside 0 to 1, which are 1.5 and -1.
  EXPECT_EQ(log.size(), 2);
}

TEST_F(AudioManagerTest, ThePlayerHasTwoSetsOfVolumes) {
  // The cast cuts off the fraction, so the -10.458 of rate 0.15 reads as -10.
  const auto decibels = [&] {
    std::vector<int> all;
    for (const MixGroup group : {MixGroup::BGM, MixGroup::SE, MixGroup::Voice})
      all.push_back(int(world.mixer->Decibels(group)));
    return all;
  };
  EXPECT_THAT(decibels(), ElementsAre(-10, -4, 0));
  // Setting the Story volumes also puts them into effect at once, as the mixer shows without a
  // switch.
  audio.SetVolume(0, 1, 0.05f, VolumeType::Story);
  EXPECT_THAT(decibels(), ElementsAre(-80, 0, -20));
  audio.SwitchVolume(VolumeType::General);
  EXPECT_THAT(decibels(), ElementsAre(-10, -4, 0));
  // Changes only what the mixer plays. The stored General volume is still 0.15 at the end, and
  // switching to Story replaces the custom value.
  audio.SetBGMVolumeCustom(0.05f, 50);
  EXPECT_THAT(decibels(), ElementsAre(-20, -4, 0));
  audio.SwitchVolume(VolumeType::Story);
  EXPECT_THAT(decibels(), ElementsAre(-80, 0, -20));
  EXPECT_EQ(audio.CurrentType(), VolumeType::Story);
  EXPECT_EQ(AudioManager::GetVolume_BGM(VolumeType::General), 0.15f);
}

}  // namespace
