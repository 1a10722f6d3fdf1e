/*
 * Turns the text of a recipe, or a recording, into Ogg Vorbis bytes. A recipe is read line by line
 * into one Recipe, which gathers either instrument lines with their own start times or a score
 * made of parts, and the sampler plays these in stereo. The sound is then looped or trimmed,
 * joined into one channel if it is a voice, levelled for its role and encoded. The readers return
 * a fault as text, and an empty text means that the line was understood.
 */
#include "tools/content/sounds/recipe.h"

#include <fmt/core.h>

#include <sstream>

#include "core/text.h"
#include "engine/sound/sound_file.h"
#include "tools/content/sounds/score.h"
#include "tools/content/speech/speech.h"

namespace Content {

namespace {

struct Recipe {
  double length = 0, echo = 0;
  bool isVoice = false;
  std::vector<Line> lines;
  Score score;
};

std::string ReadLine(const Instrument& instrument, std::istringstream& words, std::vector<Line>& lines) {
  constexpr double longest = 600;
  double time = 0, step = 0, loudness = 0;
  if (!(words >> time >> step >> loudness) || time < 0 || step < 0) return "start, step and loudness are needed";
  Phrase phrase(instrument);
  for (std::string word; words >> word; time += step) {
    if (time > longest) return "longer than ten minutes";
    std::vector<int> keys;
    for (const std::string_view note : Strings::Split(word, "+")) {
      const std::optional<int> key = KeyOf(note);
      if (!key && word != "-" && word != ".") return fmt::format("no note {}", note);
      if (key) keys.push_back(*key);
    }
    phrase.Add(time, word, std::move(keys));
  }
  // Time now stands one step after the last word, and there the last note ends: three words from 0
  // with a step of 0.25 end at 0.75.
  lines.push_back({&instrument, loudness, phrase.Notes(time)});
  return {};
}

std::string Read(const std::string& line, Recipe& recipe) {
  std::istringstream words(line);
  std::string first;
  if (!(words >> first) || first.starts_with('#')) return {};
  const std::string rest = line.substr(line.find(first) + first.size());
  if (first == "tempo") return recipe.score.SetTempo(rest);
  if (first == "play") return recipe.score.Play(rest);
  if (first[0] == '[') return recipe.score.BeginPart(std::string_view(line).substr(line.find('[') + 1));
  if (first == "voice") return recipe.isVoice = true, "";
  if (first == "echo") return words >> recipe.echo ? "" : "a share is needed";
  if (first == "length") return words >> recipe.length && recipe.length > 0 ? "" : "a length in seconds is needed";
  const Instrument* const instrument = FindInstrument(first);
  if (!instrument) return "no instrument " + first;
  return recipe.score.HasParts() ? recipe.score.AddLine(*instrument, rest) : ReadLine(*instrument, words, recipe.lines);
}

// Makes a voice mono: it comes from the middle, so one channel is enough.
void Join(Samples& sound) {
  for (size_t i = 0; i < sound.Frames(); ++i) sound.values[i] = (sound.values[2 * i] + sound.values[2 * i + 1]) / 2;
  // Frames() still divides by two here, so the channel count may change only after this.
  sound.values.resize(sound.Frames());
  sound.channels = 1;
}

// What rings on after the end sounds under the beginning.
void Loop(Samples& sound, double seconds) {
  const size_t length = size_t(seconds * sound.rate) * size_t(sound.channels);
  sound.values.resize(std::max(sound.values.size(), length));
  // A long tail wraps round more than once. The length is a whole number of frames, so left stays
  // on left and right on right.
  for (size_t i = length; i < sound.values.size(); ++i) sound.values[i % length] += sound.values[i];
  sound.values.resize(length);
}

// Ends when nothing can be heard any more.
void Trim(Samples& sound) {
  const auto [low, high] = std::ranges::minmax(sound.values);
  const float audible = std::max(-low, high) * .003f;
  const auto isAudible = [&](float value) { return std::abs(value) > audible; };
  const auto last = std::find_if(sound.values.rbegin(), sound.values.rend(), isAudible);
  const auto fade = size_t(.02 * sound.rate) * size_t(sound.channels);
  // The end of the last audible value is rounded up to a stereo pair: 1001 values become 1002, and
  // at 44100 Hz 882 frames of fade follow. Of a silent sound only the fade is left.
  sound.values.resize((size_t(last.base() - sound.values.begin()) + 1) / 2 * 2 + fade);
  for (size_t i = 0; i < fade; ++i) sound.values[sound.values.size() - 1 - i] *= float(i) / float(fade);
}

}  // namespace

OrError<Bytes> PlayRecipe(std::string_view text, SoundRole role) {
  if (text.starts_with(speechHeading)) return SpeakRecipe(text);
  Recipe recipe;
  int number = 0;
  for (const std::string_view line : Strings::Split(text, "\n")) {
    ++number;
    // A # inside a word, with no space before it, stays in the line.
    if (const std::string fault = Read(std::string(line.substr(0, line.find(" #"))), recipe); !fault.empty())
      return std::unexpected(fmt::format("line {}: {}", number, fault));
  }
  const bool hasParts = recipe.score.HasParts();
  if (hasParts && recipe.score.Seconds() == 0) return std::unexpected("no line plays its parts, such as: play A B A");
  Samples sound = Play(hasParts ? recipe.score.Lines() : recipe.lines, recipe.echo);
  const double length = hasParts ? recipe.score.Seconds() : recipe.length;
  length > 0 ? Loop(sound, length) : Trim(sound);
  // Trim counts in stereo pairs, so it has to come before this. The level comes last, since
  // looping and joining both change how loud the sound is.
  if (recipe.isVoice) Join(sound);
  BringToLevel(sound, role);
  return ToVorbis(sound);
}

// What the reader or the encoder throws becomes an error for the caller.
OrError<Bytes> PlayRecording(std::string_view file, SoundRole role) try {
  SoundFile recording(file);
  Samples sound{recording.rate, recording.channels, recording.Read(recording.frames)};
  if (sound.values.empty()) return std::unexpected("nothing can be heard of it");
  BringToLevel(sound, role);
  return ToVorbis(sound);
} catch (const std::exception& fault) {
  return std::unexpected(fault.what());
}

}  // namespace Content
