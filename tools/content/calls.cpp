#include "tools/content/calls.h"

#include <fmt/core.h>

#include "core/text.h"

namespace Content {

namespace {

struct Voice {
  std::string_view instrument;  // one for each country
  int pitch;                    // of its lowest note, in steps of the scale above C3
  double pace;                  // seconds a syllable
};

// By character; the first is for everybody else.
constexpr Voice voices[] = {
    {"felt", 7, .11}, {"chime", 11, .11}, {"chime", 12, .13}, {"chime", 8, .1},  {"chime", 6, .12}, {"felt", 11, .11},
    {"felt", 12, .1}, {"felt", 4, .11},   {"felt", 10, .13},  {"felt", 8, .13},  {"drop", 10, .1},  {"drop", 9, .1},
    {"drop", 7, .13}, {"drop", 4, .13},   {"wood", 9, .1},    {"wood", 10, .11}, {"wood", 8, .12},  {"wood", 7, .1},
    {"pipe", 11, .1}, {"pipe", 6, .11},   {"pipe", 7, .13},   {"pipe", 12, .11}, {"chime", 9, .12}, {"felt", 7, .13},
    {"pipe", 2, .13}, {"wood", 11, .09},  {"felt", 5, .11},   {"chime", 13, .11}};

// A pentatonic scale: any text makes a tune.
std::string Note(int step) { return fmt::format("{}{} ", "CDEGA"[step % 5], 3 + step / 5); }

bool IsAmong(std::string_view character, std::string_view characters) { return characters.contains(character); }

std::string Melody(const Voice& voice, std::string_view text) {
  constexpr int range = 5, mostSyllables = 48;
  std::string notes;
  int syllables = 0, height = 2;
  bool isInTag = false;
  for (const std::string_view character : Strings::Characters(text)) {
    if (character == "<" || std::exchange(isInTag, false)) {
      isInTag = character != ">";
    } else if (IsAmong(character, "？?！!")) {
      notes += Note(voice.pitch + range + IsAmong(character, "？?")) + "- - ";
    } else if (IsAmong(character, "。.…")) {
      notes += "- - ";
    } else if (IsAmong(character, "、,っッー〜")) {
      notes += "- ";
    } else if (!IsAmong(character, "ゃゅょャュョぁぃぅぇぉァィゥェォ「」『』（）()　 \n")) {
      if (++syllables > mostSyllables) break;
      height = std::clamp(height + int(Strings::CodeOf(character) * 7 % range) - range / 2, 0, range - 1);
      notes += Note(voice.pitch + height);
    }
  }
  if (syllables == 0) notes = Note(voice.pitch);
  return notes;
}

}  // namespace

std::string VoiceRecipe(int speaker, std::string_view text) {
  const Voice& voice = voices[size_t(speaker) < std::size(voices) ? size_t(speaker) : 0];
  std::string recipe = "voice\n";
  for (std::string_view part : Strings::Split(text, "[")) {
    const size_t end = part.find(']');
    const std::string_view start = end == part.npos ? "0" : part.substr(0, end);
    if (end != part.npos) part.remove_prefix(end + 1);
    if (!part.empty() || text.empty())
      recipe += fmt::format("{} {} {} 0.4 {}\n", voice.instrument, start, voice.pace, Melody(voice, part));
  }
  return recipe;
}

}  // namespace Content
