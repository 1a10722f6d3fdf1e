// Records of the numbers that the player sees during a walk, and of what they own at its end. tests/walks/numbers holds
// a file for each walk: below a picture's name stand the numbers that the picture before didn't show, each with the
// last picture that still shows it: "Price/Count 3,000 (to bought)".
#pragma once

#include <set>

namespace Walks {

using Numbers = std::set<std::string>;  // "Price/Count 3,000"

constexpr const char* endOfWalk = "(end)";  // the moment that holds what the player owns

// One moment of a walk, beside what the record says of it.
class RecordedMoment {
 public:
  // Two files: the record of the walk, and what it has shown so far this time.
  RecordedMoment(std::string name, const std::string& recorded, std::string shown);

  // Returns false if recorded numbers are missing, or others are there. The walk may then go on for a moment and
  // compare again, since numbers can come or go a little later.
  bool Compare(const Numbers& now);
  bool IsRecorded() const { return isRecorded_; }  // whether the walk has a record
  void Write() const;                              // adds what the last comparison found to `shown`

 private:
  const std::string name_, path_;
  const bool isRecorded_;
  const Numbers expected_;
  Numbers missing_;
  std::optional<Numbers> unexpected_;  // numbers without a record, which all comparisons have found
};

// A line for each moment that lacks a number: "filled: Cook/Time 5:00:00 → Cook/Time 0:30:00". Those that are merely
// new count at the end alone: at a picture they may have been coming when the walk was recorded.
std::vector<std::string> DifferencesOf(const std::string& recorded, const std::string& shown);

}  // namespace Walks
