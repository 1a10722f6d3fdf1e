// The parts of a piece of music, whose form recipe.h describes.
#pragma once

#include <map>

#include "tools/content/sounds/chords.h"
#include "tools/content/sounds/sampler.h"

namespace Content {

// Turns words that follow each other into notes. A word is one or more notes, "-" (the ones before go on) or "."
// (silence). The last word lasts until `end`.
class Phrase {
 public:
  explicit Phrase(const Instrument& instrument) : instrument_(instrument) {}

  void Add(double time, std::string_view word, std::vector<int> keys, double accent = 1);  // keys: the notes of `word`
  std::vector<Note> Notes(double end) const;

 private:
  struct Moment {
    double time, accent;
    std::vector<int> keys;
  };
  const Instrument& instrument_;
  std::vector<Moment> moments_;
};

class Score {
 public:
  // Each function takes one kind of a recipe's lines, without its first word, and returns what is wrong with the line,
  // or an empty text.
  std::string SetTempo(std::string_view words);
  std::string BeginPart(std::string_view words);
  std::string AddLine(const Instrument& instrument, std::string_view words);
  std::string Play(std::string_view parts);

  bool HasParts() const { return !parts_.empty(); }
  double Seconds() const { return seconds_; }
  const std::vector<Line>& Lines() const { return lines_; }

 private:
  struct PartLine {
    const Instrument* instrument;
    double loudness;
    int from;  // the lowest key of a figure; 0 for written notes
    std::vector<std::vector<std::string>> bars;
    bool isInherited = false;
  };
  struct Part {
    std::vector<std::vector<Chord>> bars;
    std::vector<PartLine> lines;
  };
  double BarSeconds() const { return 60 * beats_ / tempo_; }
  void PlayLine(const Part& part, const PartLine& line);
  Line& LineFor(const PartLine& line);

  double tempo_ = 100, beats_ = 4, seconds_ = 0;
  std::map<std::string, Part> parts_;
  Part* current_ = nullptr;
  std::vector<Line> lines_;
};

}  // namespace Content
