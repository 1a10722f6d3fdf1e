#include "tools/content/speech/speech.h"

#include <sstream>

#include "core/text.h"
#include "tools/content/sounds/loudness.h"

namespace Content {

std::vector<SpeechPart> PartsOf(std::string_view recipe) {
  std::vector<SpeechPart> parts;
  if (!recipe.starts_with(speechHeading)) return parts;
  std::istringstream lines{std::string(recipe.substr(speechHeading.size()))};
  for (SpeechPart part; lines >> part.start >> part.mood;) {
    Timbre& timbre = part.timbre;
    lines >> timbre.man >> timbre.height >> timbre.throat >> timbre.pace >> timbre.liveliness >> timbre.breath;
    std::getline(lines >> std::ws, part.text);
    parts.push_back(part);
  }
  return parts;
}

OrError<Bytes> SpeakRecipe(std::string_view recipe) {
  constexpr double breath = .15;  // between two parts
  Samples all;
  for (const SpeechPart& part : PartsOf(recipe)) {
    const OrError<Utterance> utterance = Analyse(part.text);
    if (!utterance) return std::unexpected(utterance.error());
    const OrError<Samples> sound = Speak(*utterance, part.mood, part.timbre);
    if (!sound) return std::unexpected(sound.error());

    // A part never begins before the last one has ended.
    const double earliest = all.values.empty() ? 0 : all.Seconds() + breath;
    const double begin = std::max(earliest, double(Strings::ToFloat(part.start).value_or(0)));
    all.rate = sound->rate, all.channels = sound->channels;
    all.values.resize(size_t(begin * all.rate));
    all.values.insert(all.values.end(), sound->values.begin(), sound->values.end());
  }
  BringToLevel(all, SoundRole::Voice);
  return ToVorbis(all);
}

}  // namespace Content
