#include "tools/walk/walk.h"

#include <filesystem>
#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "core/files.h"
#include "core/text.h"

namespace Walks {

// ---- reading

static std::vector<Target> ReadWords(const std::string& line) {
  std::istringstream rest(line);
  std::vector<Target> words;
  while ((rest >> std::ws).good() && rest.peek() != '#') {
    const bool isText = rest.peek() == '"';
    rest >> std::quoted(words.emplace_back().name);
    words.back().isText = isText;
  }
  return words;
}

static float ToNumber(std::string_view text) {
  const std::optional<float> number = Strings::ToFloat(text);
  return number ? *number : throw std::runtime_error(fmt::format("{} is no number", text));
}

static Vec2 ToPoint(const std::string& text) {
  const size_t comma = text.find(',');
  if (comma == text.npos) throw std::runtime_error(fmt::format("{} is no point, such as 20,-10", text));
  return {ToNumber(text.substr(0, comma)), ToNumber(text.substr(comma + 1))};
}

static Spot ToSpot(Walk::Words words) {
  if (words.empty()) return {};
  const int edge = words[0].name == "top" ? 1 : words[0].name == "bottom" ? -1 : 0;
  return {edge, ToPoint(words.back().name)};
}

// ---- the commands

Walk::Walk(std::string text, std::string results)
    : text_(std::move(text)),
      results_(std::move(results)),
      listener_([this](Log::Level level, std::string_view line) { Hear(level, line); }, true) {
  (void)Files::MakeFolder(std::filesystem::path(results_).parent_path());
  log_.open(results_ + ".log", std::ios::app);
  player_.afterFrame = [this] { ThrowError(); };
  AddPlayersCommands();
}

void Walk::Add(std::string_view command, size_t fewestWords, Run run) {
  commands_.emplace(command, Command{fewestWords, std::move(run)});
}

void Walk::AddPlayersCommands() {
  Add("see", 1, [this](Words words) { player_.See(words[0], words.size() > 1 ? words[1].name : ""); });
  Add("miss", 1, [this](Words words) { player_.Miss(words[0]); });
  Add("wait", 1, [this](Words words) { player_.Wait(ToNumber(words[0].name)); });
  Add("tap", 1, [this](Words words) { player_.Tap(words[0], ToSpot(words.subspan(1))); });
  Add("drag", 2, [this](Words words) { player_.Drag(words[0], ToPoint(words[1].name)); });
  Add("type", 1, [this](Words words) {
    words.size() > 1 ? player_.TypeInto(words[0], words[1].name) : player_.Type(words[0].name);
  });
  Add("back", 0, [this](Words) { player_.GoBack(); });
  Add("picture", 1, [this](Words words) { TakePicture(words[0].name); });
  Add("log", 1, [this](Words words) { AwaitLog(words[0].name); });
  Add("allow", 1, [this](Words words) {
    const std::lock_guard lock(mutex_);
    allowed_.push_back(words[0].name);
  });
}

void Walk::TakePicture(const std::string& name) {
  const auto written = Files::Write(fmt::format("{}.{}.png", results_, name), WritePng(player_.Look()));
  if (!written) throw std::runtime_error(written.error());
}

// ---- playing

int Walk::Play(int firstLine) {
  std::istringstream lines(text_);
  std::string line;
  for (line_ = 1; !isStopped_ && std::getline(lines, line); ++line_) {
    if (line_ < firstLine) continue;
    try {
      Do(line);
    } catch (const std::exception& problem) {
      throw std::runtime_error(Describe(line, problem.what()));
    }
  }
  return isStopped_ ? line_ : 0;
}

void Walk::Do(const std::string& line) {
  const std::vector<Target> words = ReadWords(line);
  if (words.empty()) return;
  const auto command = commands_.find(words[0].name);
  if (command == commands_.end()) throw std::runtime_error(fmt::format("there is no command {}", words[0].name));
  if (words.size() <= command->second.fewestWords) throw std::runtime_error("something is missing");
  Log::Info("---- {}", line);
  command->second.run(Words(words).subspan(1));
}

std::string Walk::Describe(const std::string& line, const std::string& problem) {
  std::string text = fmt::format("line {}, {}: {}\n", line_, line, problem);
  try {
    TakePicture("failed");
    text += fmt::format("See {0}.failed.png and {0}.log. These texts were there:\n{1}", results_, TextOnScreen());
  } catch (const std::exception&) {
    text += "The game was not open.\n";
  }
  return text;
}

// ---- the log

void Walk::AwaitLog(const std::string& text) {
  player_.Await([&]() -> OrError<void> {
    const std::lock_guard lock(mutex_);
    if (!told_.contains(text)) return std::unexpected("nobody tells that");
    told_.clear();
    return {};
  });
}

void Walk::Hear(Log::Level level, std::string_view text) {
  const std::lock_guard lock(mutex_);
  (told_ += text) += '\n';
  log_ << (level == Log::Level::Error ? "error: " : "") << text << std::endl;
  const auto fits = [&](const std::string& allowed) { return text.contains(allowed); };
  if (level == Log::Level::Error && error_.empty() && std::ranges::none_of(allowed_, fits)) error_ = text;
}

void Walk::ThrowError() {
  const std::lock_guard lock(mutex_);
  if (!error_.empty())
    throw std::runtime_error(fmt::format("the log tells of an error, {}", std::exchange(error_, "")));
}

}  // namespace Walks
