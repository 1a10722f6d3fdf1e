/*
 * Turns a text into a recipe for an instrument that babbles it. VoiceRecipe cuts the text at its
 * marks in square brackets, and Melody makes each part a row of notes and rests. Nothing is
 * random, so the same speaker and text give the same tune.
 */
#include "tools/content/calls.h"

#include <fmt/core.h>

#include "core/text.h"

namespace Content {

namespace {

struct Voice {
  std::string_view instrument;  // one for each country: blown ones, which fall silent between two syllables
  int pitch;                    // of its lowest note, in steps of the scale above C3
  double pace;                  // seconds a syllable
};

// By character; the first is for everybody else.
constexpr Voice voices[] = {{"recorder", 7, .11},  {"ocarina", 11, .11},  {"ocarina", 12, .13}, {"ocarina", 8, .1},
                            {"ocarina", 6, .12},   {"recorder", 11, .11}, {"recorder", 12, .1}, {"recorder", 4, .11},
                            {"recorder", 10, .13}, {"recorder", 8, .13},  {"reed", 10, .1},     {"reed", 9, .1},
                            {"reed", 7, .13},      {"reed", 4, .13},      {"trumpet", 9, .1},   {"trumpet", 10, .11},
                            {"trumpet", 8, .12},   {"trumpet", 7, .1},    {"pipe", 11, .1},     {"pipe", 6, .11},
                            {"pipe", 7, .13},      {"pipe", 12, .11},     {"ocarina", 9, .12},  {"recorder", 7, .13},
                            {"pipe", 2, .13},      {"trumpet", 11, .09},  {"recorder", 5, .11}, {"ocarina", 13, .11}};

// A pentatonic scale: any text makes a tune.
std::string Note(int step) { return fmt::format("{}{} ", "CDEGA"[step % 5], 3 + step / 5); }

bool IsAmong(std::string_view character, std::string_view characters) { return characters.contains(character); }

std::string Melody(const Voice& voice, std::string_view text) {
  constexpr int range = 5, mostSyllables = 48;
  constexpr std::string_view shut = ". ", rest = ". . ";  // a syllable takes two steps: the mouth opens and shuts
  std::string notes;
  int syllables = 0, height = 2;
  bool isInTag = false;
  for (const std::string_view character : Strings::Characters(text)) {
    // Exchange clears the flag and the next line sets it again, until ">" ends the tag. That
    // character is silent itself.
    if (character == "<" || std::exchange(isInTag, false)) {
      isInTag = character != ">";
    } else if (IsAmong(character, "？?！!")) {
      // A held note above all syllables, and one step higher for a question: with pitch 7, "!"
      // gives E5 and "?" G5.
      notes += fmt::format("{}- - {}{}", Note(voice.pitch + range + IsAmong(character, "？?")), shut, rest);
    } else if (IsAmong(character, "。.…")) {
      notes += fmt::format("{0}{0}", rest);
    } else if (IsAmong(character, "、,っッー〜")) {
      notes += rest;
    } else if (!IsAmong(character, "ゃゅょャュョぁぃぅぇぉァィゥェォ「」『』（）()　 \n")) {
      // Whatever follows the 48th syllable is dropped once another one comes, punctuation
      // included.
      if (++syllables > mostSyllables) break;
      // The code moves the tune by -2 to 2 steps from the last note, within the voice's five. A
      // code of 12354 gives 86478 % 5 = 3, so one step up.
      height = std::clamp(height + int(Strings::CodeOf(character) * 7 % range) - range / 2, 0, range - 1);
      notes += Note(voice.pitch + height) + std::string(shut);
    }
  }
  // A part without syllables gets a single note in place of its rests.
  if (syllables == 0) notes = Note(voice.pitch);
  return notes;
}

}  // namespace

std::string VoiceRecipe(int speaker, std::string_view text) {
  // As a size_t, a negative speaker is huge, so one comparison catches both ends.
  const Voice& voice = voices[size_t(speaker) < std::size(voices) ? size_t(speaker) : 0];
  std::string recipe = "voice\n";
  // "A[2]B" splits into "A", which starts at 0, and "2]B", which starts at 2.
  for (std::string_view part : Strings::Split(text, "[")) {
    const size_t end = part.find(']');
    const std::string_view start = end == part.npos ? "0" : part.substr(0, end);
    if (end != part.npos) part.remove_prefix(end + 1);
    // An empty part, as before a mark at the very start, gets no line. The pace is halved because
    // a syllable takes two steps.
    if (!part.empty() || text.empty())
      recipe += fmt::format("{} {} {} 0.4 {}\n", voice.instrument, start, voice.pace / 2, Melody(voice, part));
  }
  return recipe;
}

}  // namespace Content
