#include "tools/walk/number_record.h"

#include <fmt/ranges.h>

#include <regex>

#include "core/files.h"
#include "core/text.h"

namespace Walks {

namespace {

constexpr std::string_view indent = "  ";

using Moments = std::vector<std::pair<std::string, Numbers>>;

Moments ReadMoments(const std::string& path) {
  Moments moments;
  const std::string text = Files::Read(path).value_or("");
  for (const std::string_view line : Strings::Split(text, "\n"))
    if (line.starts_with(indent))
      moments.back().second.emplace(line.substr(indent.size()));
    else
      moments.emplace_back(line, Numbers());
  return moments;
}

Numbers At(const Moments& moments, const std::string& name) {
  const auto found = std::ranges::find(moments, name, &Moments::value_type::first);
  return found == moments.end() ? Numbers() : found->second;
}

// The same but for times that differ by less than a minute: clocks go on while the machine computes.
bool AreAlike(const std::string& one, const std::string& other) {
  static const std::regex time(R"((\d+):(\d\d)(:(\d\d))?)");
  const auto seconds = [](const std::string& text) {
    std::vector<int> all;
    for (std::sregex_iterator at(text.begin(), text.end(), time), end; at != end; ++at) {
      const int first = std::stoi((*at)[1]) * 60 + std::stoi((*at)[2]);
      all.push_back((*at)[3].matched ? first * 60 + std::stoi((*at)[4]) : first);
    }
    return all;
  };
  return std::regex_replace(one, time, ":") == std::regex_replace(other, time, ":") &&
         std::ranges::equal(seconds(one), seconds(other), [](int a, int b) { return std::abs(a - b) < 60; });
}

bool Has(const Numbers& numbers, const std::string& wanted) {
  if (numbers.contains(wanted)) return true;
  const std::string name = wanted.substr(0, wanted.find(' '));
  return wanted.contains(':') && std::ranges::any_of(numbers, [&](const std::string& one) {
           return one.starts_with(name) && AreAlike(one, wanted);
         });
}

Numbers Without(Numbers numbers, const Numbers& others) {
  std::erase_if(numbers, [&](const std::string& number) { return Has(others, number); });
  return numbers;
}

}  // namespace

RecordedMoment::RecordedMoment(std::string name, const std::string& recorded, std::string shown)
    : name_(std::move(name)), path_(std::move(shown)), isRecorded_(Files::Exists(recorded)) {
  const Moments record = ReadMoments(recorded);
  expected_ = missing_ = At(record, name_);
  for (const Moments& all : {record, ReadMoments(path_)})
    for (const auto& [moment, numbers] : all) known_.insert(numbers.begin(), numbers.end());
}

bool RecordedMoment::Compare(const Numbers& now) {
  missing_ = Without(missing_, now);
  unexpected_ = Without(now, unexpected_ ? Without(now, *unexpected_) : known_);
  return missing_.empty() && unexpected_->empty();
}

void RecordedMoment::Write() const {
  Numbers all = Without(expected_, missing_);
  all.insert(unexpected_->begin(), unexpected_->end());
  if (all.empty()) return;
  std::string text = name_ + "\n";
  for (const std::string& number : all) text += fmt::format("{}{}\n", indent, number);
  (void)Files::Append(path_, text);
}

std::vector<std::string> DifferencesOf(const std::string& recorded, const std::string& shown) {
  const Moments record = ReadMoments(recorded), now = ReadMoments(shown);
  std::vector<std::string> differences;
  std::set<std::string> told;
  for (const Moments& all : {record, now})
    for (const auto& [name, numbers] : all) {
      const Numbers before = Without(At(record, name), At(now, name)), after = Without(At(now, name), At(record, name));
      if (!before.empty() && told.insert(name).second)
        differences.push_back(fmt::format("{}: {} → {}", name, fmt::join(before, ", "), fmt::join(after, ", ")));
    }
  return differences;
}

}  // namespace Walks
