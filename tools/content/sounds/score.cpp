/*
 * Turns written music into notes with times in seconds. Parts are stored with their chords and
 * with the words of their instrument lines; only when the order of the parts is read are the words
 * turned into keys, chord by chord, and placed after what has been played so far. A Phrase then
 * works out how long each note lasts, and the notes are gathered into lines for the sampler. Tempo
 * and parts therefore have to be read before the line that plays them.
 */
#include "tools/content/sounds/score.h"

#include <fmt/core.h>

#include <cmath>
#include <sstream>

#include "core/text.h"

namespace Content {

namespace {

std::vector<std::string> WordsOf(std::string_view text) {
  std::istringstream stream{std::string(text)};
  return {std::istream_iterator<std::string>(stream), {}};
}

// The keys of a drum kit.
constexpr std::pair<char, int> drums[] = {{'k', 36}, {'s', 38}, {'r', 37}, {'a', 39}, {'h', 42}, {'p', 44},
                                          {'o', 46}, {'c', 49}, {'d', 51}, {'l', 41}, {'t', 45}, {'m', 47},
                                          {'g', 50}, {'b', 54}, {'x', 70}, {'w', 76}, {'v', 77}, {'i', 81},
                                          {'n', 80}, {'y', 40}, {'e', 85}, {'j', 83}};

// A letter is a tone of the chord, a digit a step of its scale.
std::vector<int> KeysOfFigure(const Chord& chord, int from, char sign) {
  // Stays empty for any other sign, which AddLine takes as a fault. Tones are counted from 0,
  // steps from 1.
  std::vector<int> keys;
  if (sign == '*') {
    for (int tone = 0; tone < chord.Size(); ++tone) keys.push_back(chord.Tone(from, tone));
  } else if (sign >= 'a' && sign <= 'l') {
    keys.push_back(chord.Tone(from, sign - 'a'));
  } else if (sign >= '1' && sign <= '9') {
    keys.push_back(chord.Step(from, sign - '0'));
  }
  return keys;
}

std::vector<int> KeysOf(const Instrument& instrument, const Chord& chord, int from, std::string_view word) {
  std::vector<int> keys;
  for (const std::string_view name : Strings::Split(word, "+")) {
    // Single signs are figures only if the line names a key to count from. Longer names such as C5
    // are still fixed notes.
    if (from != 0 && name.size() == 1) {
      std::ranges::copy(KeysOfFigure(chord, from, name[0]), std::back_inserter(keys));
    } else if (instrument.IsKit()) {
      const auto drum = std::ranges::find(drums, name[0], &std::pair<char, int>::first);
      if (drum != std::end(drums) && name.size() == 1) keys.push_back(drum->second);
    } else if (const std::optional<int> key = KeyOf(name)) {
      keys.push_back(*key);
    }
  }
  return keys;
}

// Players stress the beats, and are never quite together.
double AccentAt(double share, double beats) {
  // Half of a bar is beat 2 of 4 and gets 1, but it is 1.5 of 3 and gets .88. The margin allows
  // for rounding, as with thirds.
  const double beat = share * beats;
  if (share == 0) return 1.08;
  return std::abs(beat - std::round(beat)) < .01 ? 1 : .88;
}
double Looseness(size_t seed) {
  constexpr double most = .006;
  // A delay below 6 milliseconds, which depends on the seed alone, so a recipe sounds the same
  // each time. Seed 1 gives 761 of 1000, or about 4.6 milliseconds.
  return most * double(seed * 2654435761u % 1000) / 1000;
}

}  // namespace

void Phrase::Add(double time, std::string_view word, std::vector<int> keys, double accent) {
  // Without a moment of its own, "-" lets the notes before it last. A "." adds one without keys,
  // which ends them.
  if (word != "-") moments_.push_back({time, accent, std::move(keys)});
}

std::vector<Note> Phrase::Notes(double end) const {
  constexpr double ringing = .4;
  std::vector<Note> notes;
  for (size_t i = 0; i < moments_.size(); ++i) {
    const double next = i + 1 < moments_.size() ? moments_[i + 1].time : end;
    for (const int key : moments_[i].keys) {
      // Its old tone would otherwise ring .4 seconds into the new one, and its end would stop the
      // new one too. A C5 at 0 that lasts until .9 is cut to .5 if C5 comes again at .5.
      for (Note& note : notes)  // a string that is struck again
        if (note.key == key) note.seconds = std::min(note.seconds, moments_[i].time - note.start);
      notes.push_back(
          {moments_[i].time, next - moments_[i].time + (instrument_.rings ? ringing : 0), key, moments_[i].accent});
    }
  }
  return notes;
}

std::string Score::SetTempo(std::string_view words) {
  std::istringstream stream{std::string(words)};
  const bool isRead = bool(stream >> tempo_);
  if (!(stream >> beats_)) beats_ = 4;
  return isRead && tempo_ > 0 && beats_ > 0 ? "" : "a tempo is needed";
}

std::string Score::BeginPart(std::string_view words) {
  const size_t end = words.find(']');
  const std::vector<std::string> names = WordsOf(words.substr(0, end));
  if (end == words.npos || names.empty()) return "a part begins with its name in brackets";
  Part part;
  if (names.size() == 3) {
    if (!parts_.contains(names[2])) return "no part " + names[2];
    part = parts_.at(names[2]);
    // The part is a copy, so what is added to either later does not change the other. The mark
    // tells AddLine which lines a new one may replace.
    for (PartLine& line : part.lines) line.isInherited = true;
  }
  std::vector<std::vector<Chord>> bars;
  for (const std::string& bar : WordsOf(words.substr(end + 1))) {
    bars.emplace_back();
    for (const std::string_view name : Strings::Split(bar, ",")) {
      const std::optional<Chord> chord = Chord::Read(name);
      if (!chord) return fmt::format("no chord {}", name);
      bars.back().push_back(*chord);
    }
  }
  // Without chords of its own, a part made from another keeps the chords of that one.
  if (!bars.empty()) part.bars = std::move(bars);
  if (part.bars.empty()) return "a part needs chords";
  current_ = &(parts_[names[0]] = std::move(part));
  return {};
}

std::string Score::AddLine(const Instrument& instrument, std::string_view words) {
  if (!current_) return "no part has begun";
  // Only inherited lines go, so a part can have several lines of its own for one instrument.
  std::erase_if(current_->lines,
                [&](const PartLine& line) { return line.isInherited && line.instrument == &instrument; });
  std::vector<std::string> all = WordsOf(words);
  // An instrument with nothing after it is thus silent in this part, even if the other part had
  // it.
  if (all.empty()) return {};
  // Begins with one empty bar for the first words to go into. A loudness that cannot be read
  // counts as 0 and is refused below.
  PartLine line{&instrument, Strings::ToFloat(all[0]).value_or(0), 0, {{}}};
  if (line.loudness <= 0) return "a loudness is needed";
  all.erase(all.begin());
  if (!all.empty() && all[0].ends_with(':')) {
    line.from = KeyOf(all[0].substr(0, all[0].size() - 1)).value_or(0);
    if (line.from == 0) return "no note " + all[0];
    all.erase(all.begin());
  }
  for (const std::string& word : all) {
    if (word == "|")
      line.bars.emplace_back();
    else if (word != "-" && word != "." &&
             KeysOf(instrument, current_->bars[0][0], line.from, word).size() < Strings::Split(word, "+").size())
      return "no note " + word;
    else
      line.bars.back().push_back(word);
  }
  // PlayLine needs at least one word in each bar to pick from.
  if (std::ranges::any_of(line.bars, &std::vector<std::string>::empty)) return "a bar is empty";
  if (line.bars.size() > current_->bars.size()) return "more bars than the part has chords";
  current_->lines.push_back(std::move(line));
  return {};
}

// Parts that use an instrument at the same loudness share one line, and so one channel of the
// synthesiser. The reference holds only until another line is added.
Line& Score::LineFor(const PartLine& line) {
  const auto known = std::ranges::find_if(lines_, [&](const Line& other) {
    return other.instrument == line.instrument && other.loudness == line.loudness;
  });
  return known != lines_.end() ? *known : lines_.emplace_back(Line{line.instrument, line.loudness, {}});
}

void Score::PlayLine(const Part& part, const PartLine& line) {
  Phrase phrase(*line.instrument);
  for (size_t bar = 0; bar < part.bars.size(); ++bar) {
    const std::vector<std::string>& words = line.bars[bar % line.bars.size()];
    const std::vector<Chord>& chords = part.bars[bar];
    // Figures follow the chords, so they are struck at least once for each: a single "*" over
    // C7,A7 is played twice, the second time halfway through the bar with A7. Fixed notes need no
    // such repeat.
    const size_t count = line.from == 0 ? words.size() : std::max(words.size(), chords.size());
    for (size_t i = 0; i < count; ++i) {
      const double share = double(i) / double(count);
      // Four words over two chords have the shares 0, .25, .5 and .75, and get chords 0, 0, 1 and
      // 1.
      const Chord& chord = chords[size_t(share * double(chords.size()))];
      const double time =
          seconds_ + (double(bar) + share) * BarSeconds() + Looseness(lines_.size() * 977 + bar * 31 + i);
      const std::string& word = words[i * words.size() / count];
      phrase.Add(time, word, KeysOf(*line.instrument, chord, line.from, word), AccentAt(share, beats_));
    }
  }
  std::ranges::copy(phrase.Notes(seconds_ + double(part.bars.size()) * BarSeconds()),
                    std::back_inserter(LineFor(line).notes));
}

std::string Score::Play(std::string_view parts) {
  // All lines of a part start together, and only then does the time move on by its bars. A second
  // "play" goes on where the first one stopped.
  for (const std::string& name : WordsOf(parts)) {
    const auto part = parts_.find(name);
    if (part == parts_.end()) return "no part " + name;
    for (const PartLine& line : part->second.lines) PlayLine(part->second, line);
    seconds_ += double(part->second.bars.size()) * BarSeconds();
  }
  return {};
}

}  // namespace Content
