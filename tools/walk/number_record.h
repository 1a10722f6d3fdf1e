// The record of the numbers that players read on the walks' way, and of what they own in the end. tests/walks/numbers
// holds a file for each walk: below a picture's name stand those that the one before hasn't shown, each with the last
// picture that still shows it: "Price/Count 3,000 (to bought)".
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

  // False: some are missing, or new. The walk may go on for a while and compare again, as long as it may take until all
  // have come and those that were just going are gone.
  bool Compare(const Numbers& now);
  bool IsRecorded() const { return isRecorded_; }  // the walk is
  void Write() const;                              // what it has come to

 private:
  const std::string name_, path_;
  const bool isRecorded_;
  const Numbers expected_;
  Numbers missing_;
  std::optional<Numbers> unexpected_;  // those that have stayed
};

// A line for each moment that lacks a number: "filled: Cook/Time 5:00:00 → Cook/Time 0:30:00". Those that are merely
// new count at the end alone: at a picture they may have been coming when the walk was recorded.
std::vector<std::string> DifferencesOf(const std::string& recorded, const std::string& shown);

}  // namespace Walks
