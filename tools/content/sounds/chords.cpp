/*
 * Turns the names of notes and chords into keys. Chord::Read keeps the root and the bass without
 * an octave, and the other tones as distances from the root. Tone and Step fix the octave later,
 * through From, which moves a note to the first place at or above the key that the caller gives;
 * so one chord can be played at any height.
 */
#include "tools/content/sounds/chords.h"

namespace Content {

namespace {

constexpr int octave = 12;

struct Quality {
  std::string_view name;
  std::vector<int> tones;
};
// The name is what follows the root, and must match in full. Tones stay below 12, as Step looks
// for them within one octave; hence the ninth is 2, not 14.
const Quality qualities[] = {
    {"", {0, 4, 7}},        {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}},     {"m7", {0, 3, 7, 10}},
    {"M7", {0, 4, 7, 11}},  {"mM7", {0, 3, 7, 11}}, {"6", {0, 4, 7, 9}},      {"m6", {0, 3, 7, 9}},
    {"dim", {0, 3, 6}},     {"dim7", {0, 3, 6, 9}}, {"m7b5", {0, 3, 6, 10}},  {"aug", {0, 4, 8}},
    {"sus4", {0, 5, 7}},    {"sus2", {0, 2, 7}},    {"7sus4", {0, 5, 7, 10}}, {"9", {0, 2, 4, 10}},
    {"add9", {0, 2, 4, 7}}, {"M9", {0, 2, 4, 11}},  {"m9", {0, 2, 3, 10}},    {"5", {0, 7}}};

// Takes the name of a note without its octave off the text: 0 for C to 11 for B.
std::optional<int> TakeNote(std::string_view& text) {
  // A letter's position is its distance from C, with spaces for the black keys: F is at 5, B at
  // 11. The shift can lead out of that range: "Cb" is -1 and "B#" is 12.
  constexpr std::string_view letters = "C D EF G A B";
  const size_t letter = text.empty() || text[0] == ' ' ? letters.npos : letters.find(text[0]);
  if (letter == letters.npos) return std::nullopt;
  text.remove_prefix(1);
  const int shift = text.starts_with('#') ? 1 : text.starts_with('b') ? -1 : 0;
  if (shift != 0) text.remove_prefix(1);
  return int(letter) + shift;
}

// The lowest of these notes that isn't below a key.
int From(int key, int note) { return key + ((note - key) % octave + octave) % octave; }

}  // namespace

std::optional<int> KeyOf(std::string_view note) {
  const std::optional<int> key = TakeNote(note);
  if (!key || note.size() != 1 || note[0] < '0' || note[0] > '8') return std::nullopt;
  // "A4" is 9 + 12 * 5 = 69.
  return *key + octave * (note[0] - '0' + 1);
}

std::optional<Chord> Chord::Read(std::string_view name) {
  const size_t slash = name.find('/');
  std::string_view bass = slash == name.npos ? name : name.substr(slash + 1);
  name = name.substr(0, slash);
  // TakeNote shortens `name` to the quality, "m7" for "Dm7", so it must run before the search.
  // Without a slash the bass is read from the same name and equals the root.
  const std::optional<int> root = TakeNote(name), lowest = TakeNote(bass);
  const auto quality = std::ranges::find(qualities, name, &Quality::name);
  if (!root || !lowest || quality == std::end(qualities) || (slash != name.npos && !bass.empty())) return std::nullopt;
  Chord chord;
  chord.root_ = *root, chord.bass_ = *lowest, chord.tones_ = quality->tones;
  return chord;
}

int Chord::Tone(int from, int number) const {
  std::vector<int> keys;
  for (const int tone : tones_) keys.push_back(From(from, root_ + tone));
  std::ranges::sort(keys);
  // `number` must not be negative. For "F" from 60 the keys are 60, 65 and 69, and number 4 is 65
  // + 12 = 77. The bass plays no part.
  return keys[size_t(number) % keys.size()] + octave * (number / int(keys.size()));
}

int Chord::Step(int from, int number) const {
  constexpr int majorScale[] = {0, 2, 4, 5, 7, 9, 11};
  const int above = number - 1, degree = above % 7;
  // Steps 1, 8 and so on take the bass, which is E in "C/E"; the others count from the root.
  if (degree == 0) return From(from, bass_) + octave * (above / 7);
  // The third, the fifth and the seventh are the chord's own; the others those of a scale that fits it.
  const auto own = std::ranges::find_if(tones_, [&](int tone) {
    // The half-tones that count as each degree: 3 or 4 is a third, 6 to 8 a fifth.
    constexpr std::pair<int, int> ranges[] = {{0, 0}, {1, 2}, {3, 4}, {5, 5}, {6, 8}, {9, 9}, {10, 11}};
    return tone >= ranges[degree].first && tone <= ranges[degree].second;
  });
  // A chord without a seventh gets the minor one, 10, instead of the scale's 11: step 7 of "C"
  // from 60 is 70.
  const int tone = own != tones_.end() ? *own : degree == 6 ? 10 : majorScale[degree];
  return From(from, root_) + tone + octave * (above / 7);
}

}  // namespace Content
