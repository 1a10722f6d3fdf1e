/*
 * Reads, writes and compares records of numbers, grouped by moment. In memory each moment holds
 * all numbers it shows; in the file a number stands only where it begins, with the last moment of
 * its run. ReadMoments and ToText convert between the two. RecordedMoment narrows down differences
 * over repeated comparisons and then adds its moment to the file, while DifferencesOf compares two
 * finished files. Comparisons go through Without and Has, which let clocks differ a little.
 */
#include "tools/walk/number_record.h"

#include <fmt/ranges.h>

#include <regex>

#include "core/files.h"
#include "core/text.h"

namespace Walks {

namespace {

using Moments = std::vector<std::pair<std::string, Numbers>>;

// A line indented by two spaces is a number of the moment above it, so a file must begin with a
// moment's name. A file that can't be read gives no moments.
Moments ReadMoments(const std::string& path) {
  static const std::regex numberLine(R"(  (.+?)(?: \(to (\S+)\))?)");
  Moments moments;
  std::map<std::string, std::string> staying;  // by number: the last moment that shows it
  const std::string text = Files::Read(path).value_or("");
  for (const std::string_view part : Strings::Split(text, "\n")) {
    const std::string line(part);
    if (std::smatch found; std::regex_match(line, found, numberLine)) {
      moments.back().second.insert(found[1]);
      if (found[2].matched) staying[found[1]] = found[2];
    } else if (!line.empty()) {
      moments.emplace_back(line, Numbers());
      // Numbers still staying are copied into the new moment before those that end here are
      // dropped, so the moment named in "(to bought)" has the number too.
      for (const auto& [number, last] : staying) moments.back().second.insert(number);
      std::erase_if(staying, [&](const auto& one) { return one.second == line; });
    }
  }
  return moments;
}

std::string ToText(const Moments& moments) {
  std::string text;
  for (auto at = moments.begin(); at != moments.end(); ++at) {
    text += at->first + "\n";
    for (const std::string& number : at->second) {
      const auto lacksIt = [&](const auto& moment) { return !moment.second.contains(number); };
      if (at != moments.begin() && !lacksIt(*std::prev(at))) continue;  // it is written there
      // The run ends just before the first moment that lacks the number. If the number returns
      // later, it is written again there as a new run.
      const auto last = std::prev(std::find_if(at, moments.end(), lacksIt));
      text += "  " + number + (last == at ? "" : fmt::format(" (to {})", last->first)) + "\n";
    }
  }
  return text;
}

Numbers At(const Moments& moments, const std::string& name) {
  const auto found = std::ranges::find(moments, name, &Moments::value_type::first);
  return found == moments.end() ? Numbers() : found->second;
}

// Whether two texts differ only in clocks, which go on while the machine computes: by some seconds, or by a minute if
// they show none.
bool AreAlike(const std::string& one, const std::string& other) {
  static const std::regex time(R"(\d+(:\d\d)+)"), countsSeconds(R"(:\d\d:|^([MT][Pp]|Meter)/Time |^Next/Left )");
  // The clock in "Cook/Time 5:00:00" counts seconds, so 4:59:40 is alike: 18000 and 17980 differ
  // by 20, within 30. A clock without seconds may differ by 1 in its last unit.
  const int most = std::regex_search(one, countsSeconds) ? 30 : 1;
  const auto lastUnits = [](const std::string& text) {
    std::vector<int> counts;
    for (std::sregex_iterator at(text.begin(), text.end(), time), end; at != end; ++at) {
      const std::string digits = at->str();
      int& count = counts.emplace_back();
      for (const std::string_view part : Strings::Split(digits, ":")) count = count * 60 + Strings::ToInt(part).value();
    }
    return counts;
  };
  return std::regex_replace(one, time, ":") == std::regex_replace(other, time, ":") &&
         std::ranges::equal(lastUnits(one), lastUnits(other), [&](int a, int b) { return std::abs(a - b) <= most; });
}

bool Has(const Numbers& numbers, const std::string& wanted) {
  if (numbers.contains(wanted)) return true;
  const std::string name = wanted.substr(0, wanted.find(' '));
  // Only wanted texts with a colon get the tolerant comparison, and the name is compared first,
  // which spares most numbers the regular expressions.
  return wanted.contains(':') && std::ranges::any_of(numbers, [&](const std::string& one) {
           return one.starts_with(name) && AreAlike(one, wanted);
         });
}

Numbers Without(Numbers numbers, const Numbers& others) {
  std::erase_if(numbers, [&](const std::string& number) { return Has(others, number); });
  return numbers;
}

}  // namespace

// Members are initialised in the order of their declaration: name_ must precede expected_, which
// looks it up, and expected_ must precede missing_, which starts as its copy.
RecordedMoment::RecordedMoment(std::string name, const std::string& recorded, std::string shown)
    : name_(std::move(name)),
      path_(std::move(shown)),
      isRecorded_(Files::Exists(recorded)),
      expected_(At(ReadMoments(recorded), name_)),
      missing_(expected_) {}

bool RecordedMoment::Compare(const Numbers& now) {
  missing_ = Without(missing_, now);
  const Numbers others = Without(now, expected_);
  // Keeps what both this and the earlier comparisons found. With A, B before and B, C now, the
  // inner call leaves C and the outer one B. The first comparison has nothing to narrow down and
  // keeps everything.
  unexpected_ = unexpected_ ? Without(others, Without(others, *unexpected_)) : others;
  return missing_.empty() && unexpected_->empty();
}

// Compare must have run before, since unexpected_ has no value until then. Numbers that were found
// are written as the record spells them, so a clock that is slightly off doesn't alter it. The
// whole file is rewritten, because a new moment can lengthen the runs of earlier ones.
void RecordedMoment::Write() const {
  Moments moments = ReadMoments(path_);
  Numbers all = Without(expected_, missing_);
  all.insert(unexpected_->begin(), unexpected_->end());
  moments.emplace_back(name_, all);
  (void)Files::Write(path_, ToText(moments));
}

std::vector<std::string> DifferencesOf(const std::string& recorded, const std::string& shown) {
  const Moments now = ReadMoments(shown);
  std::vector<std::string> differences;
  Numbers told;
  for (const auto& [name, numbers] : ReadMoments(recorded)) {
    // A number that stays missing over several moments is reported only at the first, because
    // `told` removes it from later ones.
    const Numbers before = Without(Without(numbers, At(now, name)), told), after = Without(At(now, name), numbers);
    if (before.empty() && (name != endOfWalk || after.empty())) continue;
    differences.push_back(fmt::format("{}: {} → {}", name, fmt::join(before, ", "), fmt::join(after, ", ")));
    told.insert(before.begin(), before.end());
  }
  return differences;
}

}  // namespace Walks
