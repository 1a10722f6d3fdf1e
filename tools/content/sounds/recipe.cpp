#include "tools/content/sounds/recipe.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>
#include <sstream>

#include "tools/content/speech/speech.h"

namespace Content {

namespace {

// Of a phase in turns, from a table: music is many millions of these.
double Sine(double phase) {
  constexpr size_t size = 1 << 14;
  static const std::vector<float> table = [] {
    std::vector<float> sines(size);
    for (size_t i = 0; i < size; ++i) sines[i] = float(std::sin(2 * std::numbers::pi * double(i) / size));
    return sines;
  }();
  return table[size_t(phase * size) % size];
}

// A tone is a sum of sines that die away.
struct Partial {
  double pitch, level, seconds;  // pitch relative to the note
};

struct Instrument {
  std::string_view name;
  double attack;  // seconds until the tone is full
  double glide;   // octaves that the tone rises in a second
  double breath;  // share of noise
  std::vector<Partial> partials;
};

const Instrument instruments[] = {
    {"bell", .002, 0, 0, {{1, 1, .22}, {2.76, .35, .12}, {5.4, .12, .05}}},
    {"box", .002, 0, 0, {{1, 1, .55}, {2, .18, .4}, {4.02, .22, .16}, {7.1, .06, .05}}},
    {"wood", .001, 0, .05, {{1, 1, .045}, {2.4, .3, .02}}},
    {"felt", .006, 0, 0, {{1, 1, .1}, {2, .22, .07}, {3, .05, .04}}},
    {"drop", .004, 1.6, 0, {{1, 1, .07}, {2, .12, .04}}},
    {"soft", .03, 0, 0, {{1, 1, .5}, {2, .25, .3}, {3, .06, .2}}},
    {"low", .05, 0, 0, {{1, 1, 1.1}, {2, .3, .6}}},
    {"rise", .012, 3, 0, {{1, 1, .1}, {2, .2, .06}}},
    {"fall", .004, -3, 0, {{1, 1, .1}, {2, .2, .06}}},
    {"chime", .004, 0, 0, {{1, 1, .075}, {3, .16, .04}}},
    {"pipe", .018, .3, .02, {{1, 1, .06}, {2, .25, .05}}},
    {"harp", .003, 0, 0, {{1, 1, .42}, {2, .4, .22}, {3, .18, .12}, {4, .08, .07}}},
    {"pluck", .001, 0, 0, {{1, 1, .25}, {2, .55, .14}, {3, .45, .09}, {5, .2, .04}}},
    {"flute", .07, 0, .015, {{1, 1, .4}, {2, .2, .3}, {3, .1, .25}}},
    {"reed", .03, 0, 0, {{1, .6, .2}, {1.004, .4, .2}, {2, .4, .18}, {3, .35, .16}, {4, .15, .14}}},
    {"pad", .6, 0, 0, {{1, .7, 1}, {1.005, .6, 1}, {2, .25, .8}}},
    {"bass", .008, 0, 0, {{1, 1, .28}, {2, .45, .18}, {3, .12, .1}}},
    {"drum", .002, -7, .04, {{1, 1, .07}}},
    {"tick", .001, 0, 6, {{1, .08, .015}}},
    {"page", .03, 0, 1, {{1, .15, .07}}}};

// The frequency of "A4", "C#5", "Eb3".
std::optional<double> Frequency(std::string_view note) {
  constexpr std::string_view letters = "C D EF G A B";
  size_t at = 1;
  const size_t letter = note.size() < 2 ? letters.npos : letters.find(note[0]);
  if (letter == letters.npos) return std::nullopt;
  double halfTones = double(letter);
  if (note[at] == '#')
    ++halfTones, ++at;
  else if (note[at] == 'b')
    --halfTones, ++at;
  if (at + 1 != note.size() || note[at] < '0' || note[at] > '8') return std::nullopt;
  constexpr double a4 = 440;
  return a4 * std::exp2((halfTones - 9) / 12 + (note[at] - '4'));
}

class Mix {
 public:
  double rate = 44100;

  void Play(const Instrument& instrument, double start, double frequency, double loudness) {
    constexpr double silent = 6;  // times the time in which a tone falls to a third
    uint32_t noise = 1;
    for (const auto& [pitch, level, seconds] : instrument.partials) {
      if (frequency * pitch > rate / 2) continue;
      const auto first = size_t(start * rate), count = size_t(seconds * silent * rate);
      if (samples_.size() < first + count) samples_.resize(first + count);
      const double rise = std::exp2(instrument.glide / rate), decay = std::exp(-1 / (seconds * rate));
      double phase = 0, step = frequency * pitch / rate, strength = level * loudness;
      for (size_t i = 0; i < count; ++i, step *= rise, strength *= decay) {
        phase += step;
        noise = noise * 1664525 + 1013904223;
        const double wave = Sine(phase) + instrument.breath * (double(noise >> 8) / (1 << 23) - 1);
        samples_[first + i] += wave * std::min(1., double(i) / (instrument.attack * rate)) * strength;
      }
    }
  }

  // The sound of a room: a few echoes that die away.
  void Echo(double share) {
    constexpr double delays[] = {.089, .127, .173, .239}, feedback = .55, tail = 2;
    samples_.resize(samples_.size() + size_t(tail * rate));
    const std::vector<double> dry = samples_;
    for (const double delay : delays) {
      std::vector<double> wet = dry;
      for (size_t gap = size_t(delay * rate), i = gap; i < wet.size(); ++i) {
        const double back = (wet[i - gap] + wet[i - gap + 1]) / 2;
        wet[i] += back * feedback;
        samples_[i] += back * share / std::size(delays);
      }
    }
  }

  // Ends when nothing can be heard any more.
  void Trim() {
    constexpr double audible = 0.002;
    const auto fade = size_t(0.02 * rate);
    const auto isAudible = [](double sample) { return std::abs(sample) > audible; };
    const auto last = std::find_if(samples_.rbegin(), samples_.rend(), isAudible).base();
    samples_.resize(size_t(last - samples_.begin()) + fade);
    for (size_t i = 0; i < fade; ++i) samples_[samples_.size() - 1 - i] *= double(i) / fade;
  }

  // What rings on after the end sounds under the beginning.
  void Loop(double seconds) {
    const auto length = size_t(seconds * rate);
    for (size_t i = length; i < samples_.size(); ++i) samples_[i % length] += samples_[i];
    samples_.resize(length);
  }

  Samples Take() const { return {int(rate), 1, {samples_.begin(), samples_.end()}}; }

 private:
  std::vector<double> samples_;
};

// Plays one line; what is wrong with it, or nothing.
std::string Play(Mix& mix, const std::string& name, std::istringstream& words) {
  const auto instrument = std::ranges::find(instruments, name, &Instrument::name);
  if (instrument == std::end(instruments)) return "no instrument " + name;
  double time = 0, step = 0, loudness = 0;
  constexpr double longest = 600;
  if (!(words >> time >> step >> loudness) || time < 0 || step < 0) return "start, step and loudness are needed";
  for (std::string chord; words >> chord; time += step) {
    if (chord == "-") continue;
    if (time > longest) return "longer than ten minutes";
    std::istringstream notes(chord);
    for (std::string note; std::getline(notes, note, '+');) {
      const std::optional<double> frequency = Frequency(note);
      if (!frequency) return "no note " + note;
      mix.Play(*instrument, time, *frequency, loudness);
    }
  }
  return {};
}

}  // namespace

OrError<Bytes> PlayRecipe(std::string_view recipe, SoundRole role) {
  if (recipe.starts_with(speechHeading)) return SpeakRecipe(recipe);
  Mix mix;
  double length = 0, echo = 0;
  bool isVoice = false;
  std::istringstream lines{std::string(recipe)};
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line.substr(0, line.find(" #")));
    std::string first;
    if (!(words >> first) || first.starts_with('#')) continue;
    std::string fault;
    if (first == "voice")
      isVoice = true, mix.rate = 22050;
    else if (first == "echo")
      fault = words >> echo ? "" : "a share is needed";
    else if (first != "length")
      fault = Play(mix, first, words);
    else if (!(words >> length) || length <= 0)
      fault = "a length in seconds is needed";
    if (!fault.empty()) return std::unexpected(fmt::format("line {}: {}", number, fault));
  }
  if (echo > 0) mix.Echo(echo);
  length > 0 ? mix.Loop(length) : mix.Trim();
  Samples sound = mix.Take();
  BringToLevel(sound, role);
  constexpr double longestPlain = 3;
  return isVoice || sound.Seconds() > longestPlain ? ToVorbis(sound) : ToWav(sound);
}

}  // namespace Content
