// How the cast speaks. In content/cast/, voices.csv says who has which voice, and readings.csv how words are read that
// the dictionary doesn't know.
#pragma once

#include <filesystem>
#include <map>

#include "tools/content/packing/package.h"

namespace Content {

class Voices {
 public:
  explicit Voices(const std::filesystem::path& sources);

  // Returns the voice asset `name`: a line of a speaker from voices.csv, or of several who say it together ("1+2"). Its
  // mood is that of the expression, or else of the face that the speaker makes at that moment, by the sheets of
  // motions. A long text says when each of its parts begins: "[0]こんばんは。[2.5]今日は寒いですね。"
  OrError<Source> Speak(const std::string& name, std::string_view speakers, std::string_view text,
                        std::string_view expression = "") const;

  // What is said of a text: no tags and no player's name, and each word as it is read.
  std::string Spoken(std::string_view text) const;

 private:
  std::string MoodAt(const std::string& name, double start) const;
  std::string RecipeOf(std::string_view start, std::string_view mood, const std::string& speaker,
                       std::string_view text) const;

  std::map<std::string, std::string, std::less<>> timbres_;      // by speaker, as speech recipes want them
  std::map<std::string, std::string, std::greater<>> readings_;  // by what is written: of two, the longer comes first
  std::map<std::string, std::map<double, std::string>> faces_;   // of each voice, by their start
};

}  // namespace Content
