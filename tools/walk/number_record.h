// Records of the numbers that the player sees during a walk, and of what they own at its end. tests/walks/numbers holds
// a file for each walk. It lists the walk's pictures, and below each the numbers that are new in it. If later pictures
// still show such a number, it names the last of them: "Price/Count 3,000 (to bought)".
#pragma once

#include <set>

namespace Walks {

using Numbers = std::set<std::string>;  // "Price/Count 3,000"

constexpr const char* endOfWalk = "(end)";  // the moment that holds what the player owns

// Compares one moment of a walk, a picture or its end, with the walk's record.
class RecordedMoment {
 public:
  // name: the picture's name, or endOfWalk. recorded: the path of the walk's record. shown: the path of the file that
  // collects what this run of the walk shows.
  RecordedMoment(std::string name, const std::string& recorded, std::string shown);

  // Returns true once each recorded number has been there in some comparison, and no other number in all of them. While
  // it returns false, the walk may go on for a moment and compare again, since numbers can come or go late.
  bool Compare(const Numbers& now);
  bool IsRecorded() const { return isRecorded_; }  // whether the walk has a record
  void Write() const;                              // adds the numbers of this moment to the file `shown`

 private:
  const std::string name_, path_;
  const bool isRecorded_;
  const Numbers expected_;
  Numbers missing_;
  std::optional<Numbers> unexpected_;  // numbers without a record, which all comparisons have found
};

// Returns a line for each moment that lacks recorded numbers, with the numbers that it has instead:
// "filled: Cook/Time 5:00:00 → Cook/Time 0:30:00". Where no number is missing, new ones are reported only at the walk's
// end: a picture may have been recorded just before they appeared.
std::vector<std::string> DifferencesOf(const std::string& recorded, const std::string& shown);

}  // namespace Walks
