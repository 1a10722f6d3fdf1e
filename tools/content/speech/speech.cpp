/*
 * Turns a recipe into one Vorbis file. PartsOf() splits it into parts; SpeakParts() analyses and
 * speaks each, adds it to a common track at its time, then resamples, levels and encodes the
 * whole. Once() keeps the results for whole recipes and for analysed texts, errors included, so a
 * failure isn't tried again. The first part that fails ends the recipe.
 */
#include "tools/content/speech/speech.h"

#include <speex/speex_resampler.h>

#include <sstream>

#include "core/text.h"
#include "tools/content/sounds/loudness.h"
#include "tools/content/speech/once.h"

namespace Content {

// Vorbis distorts loud vowels at the rate that speech is made at, by up to 3 dB; at this one it doesn't.
static Samples AtFullRate(const Samples& sound) {
  constexpr int rate = 32000, quality = 4;  // of 10: noise stays 80 dB below the voice
  // Multiplies before it divides, to stay exact in whole numbers: 24000 samples at 24000 Hz become
  // 32000.
  Samples full{rate, 1, std::vector<float>(sound.values.size() * rate / size_t(sound.rate))};
  const std::unique_ptr<SpeexResamplerState, decltype(&speex_resampler_destroy)> resampler(
      speex_resampler_init(1, uint32_t(sound.rate), rate, quality, nullptr), &speex_resampler_destroy);
  // Leaves out the silence that the resampler's filter would put first, which would delay the
  // speech.
  speex_resampler_skip_zeros(resampler.get());
  auto from = uint32_t(sound.values.size()), to = uint32_t(full.values.size());
  speex_resampler_process_float(resampler.get(), 0, sound.values.data(), &from, full.values.data(), &to);
  return full;
}

std::vector<SpeechPart> PartsOf(std::string_view recipe) {
  std::vector<SpeechPart> parts;
  if (!recipe.starts_with(speechHeading)) return parts;
  std::istringstream lines{std::string(recipe.substr(speechHeading.size()))};
  // Ends when no further start and mood can be read. The text is the rest of the line, so it may
  // contain spaces.
  for (SpeechPart part; lines >> part.start >> part.mood;) {
    Timbre& timbre = part.timbre;
    lines >> timbre.man >> timbre.height >> timbre.throat >> timbre.pace >> timbre.liveliness >> timbre.breath;
    std::getline(lines >> std::ws, part.text);
    parts.push_back(part);
  }
  return parts;
}

static OrError<Bytes> SpeakParts(const std::string& recipe) {
  constexpr double breath = .15;  // between two parts
  Samples all;
  // Outlives each part, so that "+" can begin where the part before began.
  size_t begin = 0;
  for (const SpeechPart& part : PartsOf(recipe)) {
    const OrError<Utterance> utterance = Once<&Analyse>(part.text);
    if (!utterance) return std::unexpected(utterance.error());
    const OrError<Samples> sound = Speak(*utterance, part.mood, part.timbre);
    if (!sound) return std::unexpected(sound.error());

    // Otherwise a part never begins before the last one has ended.
    if (part.start != "+") {
      // At 24000 Hz, a first part with "0.4" begins at sample 9600. "-" isn't a number and counts
      // as 0, so after 2 seconds of sound it begins at 2.15.
      const double earliest = all.values.empty() ? 0 : all.Seconds() + breath;
      begin = size_t(std::max(earliest, double(Strings::ToFloat(part.start).value_or(0))) * sound->rate);
    }
    all.rate = sound->rate, all.channels = sound->channels;
    // Never shrinks: a short part said together with a longer one mustn't cut it off.
    all.values.resize(std::max(all.values.size(), begin + sound->values.size()));
    for (size_t i = 0; i < sound->values.size(); ++i) all.values[begin + i] += sound->values[i];
  }
  if (all.values.empty()) return std::unexpected("there is nothing to say");
  // Comes after the mixing, so that the level is that of all parts together.
  Samples full = AtFullRate(all);
  BringToLevel(full, SoundRole::Voice);
  return ToVorbis(full);
}

OrError<Bytes> SpeakRecipe(std::string_view recipe) { return Once<&SpeakParts>(std::string(recipe)); }

}  // namespace Content
