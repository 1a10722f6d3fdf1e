/*
 * Checks the way from written lines to audible speech, and the filter that shapes the sound. Text
 * goes through Voices, which turns it into a recipe for a speaker and a face; the tests either
 * take that recipe apart or have it rendered to a sound file and measure the result. The last test
 * needs no voices: it feeds a single click to the spectrum filter and compares the answer with a
 * formula.
 */
#include <gmock/gmock.h>

#include <complex>

#include "engine/sound/sound_file.h"
#include "tools/content/speech/spectrum_filter.h"
#include "tools/content/speech/speech.h"
#include "tools/content/voices.h"

namespace {

using namespace Content;
using testing::ElementsAre;

class SpeechTest : public testing::Test {
 protected:
  std::vector<SpeechPart> Parts(const std::string& speaker, const std::string& text, const std::string& face = "") {
    return PartsOf(voices_.Speak("voice", speaker, text, face).value().data);
  }

  const Voices voices_{"content"};
};

TEST_F(SpeechTest, WordsAreReadAsPeopleReadThem) {
  const auto reading = [&](std::string_view text) { return Analyse(voices_.Spoken(text)).value().reading; };
  for (const auto& [text, expected] : std::initializer_list<std::pair<std::string_view, std::string_view>>{
           {"<color=#ff0000>灯り</color>を、", "アカリヲ"},                     // not トモリ
           {"<SelfNickName>さん、\nこちらです。", "ケンジャサン、コチラデス"},  // no name that the voice can't know
           {"来たか、#NN#。", "キタカ、ケンジャ"},
           {"我慢じゃ。我の札じゃ。", "ガマンジャ、ワレノ フダジャ"},  // the longer word counts
           {"編めたよぉ！", "アメタヨー"},
           {"厄災が、魔法舎に来る。", "ヤクサイガ、マホーシャニ クル"}})
    EXPECT_EQ(reading(text), expected) << text;
}

TEST_F(SpeechTest, TheFacePicksTheMoodAndThePuppetHasAVoiceOfItsOwn) {
  const std::vector<SpeechPart> parts = Parts("15", "平気だよ。「こわいピコ！」……「…………」", "exp_angry01");
  // Of the two quotes only the first has words. The one made of dots adds no part, which leaves
  // the speaker's own sentence and one quote.
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_EQ(parts[0].mood, "angry");
  EXPECT_GT(parts[1].timbre.height, parts[0].timbre.height);
  EXPECT_NE(Parts("5", "うむ。")[0].timbre.height, Parts("5_adult", "うむ。")[0].timbre.height);
  EXPECT_FALSE(Parts("13", "…………。")[0].text.empty());  // a hum
  EXPECT_FALSE(voices_.Speak("voice", "99", "はい。"));
  EXPECT_FALSE(voices_.Speak("voice", "1", ""));
}

TEST_F(SpeechTest, PartsBeginAtTheirTimesButNeverTalkAtOnce) {
  const auto seconds = [&](const std::string& text, const char* speakers = "1") {
    const Bytes file = SpeakRecipe(voices_.Speak("voice", speakers, text).value().data).value();
    const SoundFile sound(file);
    return double(sound.frames) / sound.rate;
  };
  const double alone = seconds("今日はいい天気ですね。");
  EXPECT_GT(alone, 1);
  // The short word is over before the second part is due, so that part begins at 3 seconds and the
  // whole lasts 3 + alone.
  EXPECT_NEAR(seconds("[0]はい。[3]今日はいい天気ですね。"), 3 + alone, .1);
  // At 0.1 seconds the first sentence is still being said, so the second one has to wait for its
  // end.
  EXPECT_GT(seconds("[0]今日はいい天気ですね。[0.1]今日はいい天気ですね。"), 2 * alone);
  EXPECT_NEAR(seconds("今日はいい天気ですね。", "1+3"), alone, .5);  // unless they say the same
}

TEST_F(SpeechTest, LoudVowelsStayWithinWhatCanBePlayed) {
  const std::string text = "む……。一分前にもどしても、よいかのう……。";
  const Bytes file = SpeakRecipe(voices_.Speak("voice", "5", text, "exp_trouble01").value().data).value();
  SoundFile sound(file);
  EXPECT_LT(std::ranges::max(sound.Read(sound.frames)), .89f);
}

TEST(SpectrumFilterTest, GivesAClickTheWantedSpectrum) {
  constexpr double warp = .46;
  const Spectrum wanted{-.5, 1.2, -.4, .3, .2};
  std::vector<double> sound(4000);
  sound[0] = 1;
  // With the same spectrum in all four places the filter doesn't change over time, so what follows
  // the click is its impulse response.
  ApplySpectra(std::vector(4, wanted), warp, sound);
  for (const double frequency : {.1, .5, 1.5, 3.}) {
    // The wanted values are cosine weights on a bent frequency axis that stretches the low end: .1
    // radians per sample becomes about .27.
    const double bent = frequency + 2 * std::atan(warp * std::sin(frequency) / (1 - warp * std::cos(frequency)));
    std::complex<double> heard;
    for (size_t i = 0; i < sound.size(); ++i) heard += sound[i] * std::polar(1., -frequency * double(i));
    double loudness = 0;
    for (size_t i = 0; i < wanted.size(); ++i) loudness += wanted[i] * std::cos(double(i) * bent);
    EXPECT_NEAR(std::log(std::abs(heard)), loudness, .001) << frequency;
  }
}

}  // namespace
