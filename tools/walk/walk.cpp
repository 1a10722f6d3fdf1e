/*
 * Plays a script of one command a line on the running game and stops with an exception at the
 * first failure. Play hands each line outside a routine to Do, which splits it into words, looks
 * the command up in commands_ and runs it, mostly through player. Meanwhile Hear receives the log
 * and keeps errors in error_, and ThrowError raises them after a frame or a command. The state
 * that Hear shares with the commands is guarded by mutex_. Describe adds a picture and the texts
 * in sight to a failure.
 */
#include "tools/walk/walk.h"

#include <fmt/ranges.h>
#include <filesystem>
#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "core/files.h"
#include "core/text.h"
#include "resources/scene_manager.h"
#include "tools/walk/inspection.h"
#include "tools/walk/review.h"
#include "tools/walk/sheet.h"

namespace Walks {

// ---- reading

static std::vector<Target> ReadWords(const std::string& line) {
  std::istringstream rest(line);
  std::vector<Target> words;
  // A # starts a comment only at the beginning of a word, so Row#3 stays whole. An empty line, or
  // one with just a comment, gives no words.
  while ((rest >> std::ws).good() && rest.peek() != '#') {
    if (rest.peek() == '{' || rest.peek() == '[') {  // JSON, to the end of the line
      std::getline(rest, words.emplace_back().name);
      break;
    }
    // Has to be asked before the word is read, since std::quoted takes the quotes away.
    const bool isText = rest.peek() == '"';
    rest >> std::quoted(words.emplace_back().name);
    words.back().isText = isText;
  }
  return words;
}

float ToNumber(std::string_view text) {
  const std::optional<float> number = Strings::ToFloat(text);
  return number ? *number : throw std::runtime_error(fmt::format("{} is no number", text));
}

static Vec2 ToPoint(const std::string& text) {
  const size_t comma = text.find(',');
  if (comma == text.npos) throw std::runtime_error(fmt::format("{} is no point, such as 20,-10", text));
  return {ToNumber(text.substr(0, comma)), ToNumber(text.substr(comma + 1))};
}

// No words mean the middle, @20,30 a point on the screen, and top 0,-10 a place 10 units below the
// upper edge. The last word must be a point, so top alone is refused.
static Spot ToSpot(Walk::Words words) {
  if (words.empty()) return {};
  if (words[0].name.starts_with('@')) return {.point = ToPoint(words[0].name.substr(1))};
  const int edge = words[0].name == "top" ? 1 : words[0].name == "bottom" ? -1 : 0;
  return {edge, ToPoint(words.back().name)};
}

// ---- the commands

Walk::Walk(std::string text, std::string results)
    : text_(std::move(text)),
      results_(std::move(results)),
      listener_([this](Log::Level level, std::string_view line) { Hear(level, line); }, true) {
  (void)Files::MakeFolder(std::filesystem::path(results_).parent_path());
  // The folder must exist by now, as opening a file doesn't make one. Text is appended to what an
  // earlier walk left there.
  log_.open(results_ + ".log", std::ios::app);
  // Hear only keeps an error; it is thrown here, so that a long wait ends at the next frame
  // instead of running out of patience.
  player.afterFrame = [this] {
    ThrowError();
    if (afterFrame) afterFrame();
  };
  AddPlayersCommands();
  AddGestures();
}

// The bounds count the words behind the command. Do checks them before it runs anything, so a
// command may use its fewest words without asking, but has to check the size for those beyond.
void Walk::Add(std::string_view command, size_t fewestWords, size_t mostWords, Run run) {
  commands_.emplace(command, Command{fewestWords, mostWords, std::move(run)});
}

void Walk::AddPlayersCommands() {
  Add("see", 1, 2, [this](Words words) { player.See(words[0], words.size() > 1 ? words[1].name : ""); });
  Add("miss", 1, [this](Words words) { player.Miss(words[0]); });
  Add("wait", 1, [this](Words words) { player.Wait(ToNumber(words[0].name)); });
  Add("patience", 1, [this](Words words) { nextPatience_ = ToNumber(words[0].name); });
  Add("type", 1, 4, [this](Words words) {
    words.size() > 1 ? player.TypeInto(words[0], words[1].name, ToSpot(words.subspan(2))) : player.Type(words[0].name);
  });
  Add("read", 1, [this](Words words) { player.ReadUntil(words[0]); });
  Add("follow", 1, 2, [this](Words words) {
    // Holds for this command only: Do sets the patience anew before the next line.
    player.patience *= 3;
    player.FollowUntil(words[0], words.size() > 1 ? int(ToNumber(words[1].name)) : 10);
  });
  Add("dismiss", 1, 2, [this](Words words) {
    player.patience *= 3;
    const std::string last = words.size() > 1 ? words[1].name : "";
    // The second word is either a limit or a name for pictures. With 5 the sixth tap throws; with
    // gift the taps leave pictures gift1, gift2 and so on. Without a limit, value_or compares taps
    // with itself, which never throws.
    const std::optional<int> mostTaps = Strings::ToInt(last);
    int taps = 0;
    player.DismissUntil(words[0], [&] {
      if (++taps > mostTaps.value_or(taps)) throw std::runtime_error(fmt::format("it takes more than {} taps", last));
      if (!last.empty() && !mostTaps) TakePicture(fmt::format("{}{}", last, taps));
    });
    Log::Info("free after {} taps", taps);
  });
  Add("scene", 1, [](Words words) { Manager::SceneManager::Instance()->LoadScene(words[0].name); });
  Add("back", 0, [this](Words) { player.GoBack(); });
  Add("picture", 1, [this](Words words) {
    // The picture comes before the review, so it is there to look at even if the review throws.
    TakePicture(words[0].name);
    Review();
    if (afterPicture) afterPicture(words[0].name);
  });
  Add("inspect", 1, [](Words words) {
    for (const std::string& line : WhatLiesAt(ToPoint(words[0].name))) fmt::print("{}\n", line);
  });
  Add("strip", 3, anyNumber, [this](Words words) {
    // What follows the two numbers is a command of its own, run while the film is taken.
    TakeStrip(words[0].name, ToNumber(words[1].name), ToNumber(words[2].name), words.subspan(3));
  });
  Add("uneven", 1, [this](Words words) { player.unevenness.emplace(int(ToNumber(words[0].name))); });
  Add("quick", 1, [this](Words words) { player.quick = ToNumber(words[0].name); });
  Add("play", 1, [this](Words words) { PlayRoutine(words[0].name); });
  Add("log", 1, [this](Words words) { AwaitLog(words[0].name); });
  Add("allow", 1, [this](Words words) {
    const std::lock_guard lock(mutex_);
    allowed_.push_back(words[0].name);
  });
}

void Walk::AddGestures() {
  Add("tap", 1, 3, [this](Words words) { player.Tap(words[0], ToSpot(words.subspan(1))); });
  Add("mash", 2, [this](Words words) { player.TapUntil(words[0], words[1]); });
  Add("twice", 1, 3, [this](Words words) { player.TapTwice(words[0], ToSpot(words.subspan(1))); });
  const auto add = [this](std::string_view command, auto gesture, auto read) {
    // The command outlives this function, so it holds copies of gesture and read.
    Add(command, 2, 4,
        [=, this](Words words) { (player.*gesture)(words[0], read(words[1].name), ToSpot(words.subspan(2))); });
  };
  add("hold", &Player::Hold, ToNumber);
  add("rub", &Player::Rub, ToNumber);
  add("pinch", &Player::Pinch, ToNumber);
  add("drag", &Player::Drag, ToPoint);
  add("flick", &Player::Flick, ToPoint);
}

// ---- pictures

std::vector<std::string> Walk::Pictures() const {
  std::vector<std::string> names;
  for (const std::string_view line : Strings::Split(text_, "\n"))
    if (const auto words = ReadWords(std::string(line)); words.size() > 1 && words[0].name == "picture")
      names.push_back(words[1].name);
  return names;
}

// Waits a moment for motions to end, since things may cross on their way.
void Walk::Review() {
  // ReviewScreen is asked again until no flaw is left but allowed ones; if the patience runs out
  // first, the last flaws become the error.
  player.patience = 1;
  player.Await([this]() -> OrError<void> {
    std::vector<std::string> flaws = ReviewScreen(standIns);
    std::erase_if(flaws, [this](const std::string& flaw) { return IsAllowed(flaw); });
    if (flaws.empty()) return {};
    return std::unexpected(fmt::format("{}", fmt::join(flaws, "\n")));
  });
}

void Walk::TakePicture(const std::string& name) {
  const auto written = Files::Write(fmt::format("{}.{}.png", results_, name), WritePng(player.Look()));
  if (!written) throw std::runtime_error(written.error());
}

void Walk::TakeStrip(const std::string& name, float perSecond, double seconds, Words command) {
  std::vector<Bitmap> pictures = player.Film(perSecond, seconds, [&] {
    if (!command.empty()) Do(command);
  });
  if (pictures.empty()) return;
  std::vector<Shot> moments;
  for (Bitmap& picture : pictures)
    moments.emplace_back(fmt::format("{:.2f} s", float(moments.size()) / perSecond), std::move(picture));
  // The label above comes from the number of moments so far: at 4 pictures a second the third one
  // reads 0.50 s.
  const std::string path = fmt::format("{}.{}.png", results_, name);
  WriteSheet(path, moments);
  fmt::print("{}\n", path);
}

// ---- playing

constexpr std::string_view echoMark = "---- ";  // before each command in the log
constexpr std::string_view routineStart = "routine ", routineEnd = "end";

void Walk::Play(int firstLine) {
  // Lines before firstLine, which counts from 1, are still gone through: they keep the count right
  // and tell whether the walk starts within a routine.
  line_ = 0;
  bool isInRoutine = false;
  for (const std::string_view line : Strings::Split(text_, "\n")) {
    ++line_;
    // Becomes true at the heading and false at the end line, which needs its own test below so as
    // not to be taken for a command.
    isInRoutine = line.starts_with(routineStart) || (isInRoutine && line != routineEnd);
    if (line_ < firstLine || isInRoutine || line == routineEnd) continue;
    try {
      Do(std::string(line));
    } catch (const std::exception& problem) {
      throw std::runtime_error(Describe(std::string(line), problem.what()));
    }
  }
}

void Walk::PlayRoutine(const std::string& name) {
  const std::string heading = fmt::format("{}{}\n", routineStart, name);
  // A missing heading makes start npos, from where the second search finds nothing either, so one
  // test covers both. The line break in the heading keeps shop from matching shop2.
  const size_t start = text_.find(heading), end = text_.find(fmt::format("\n{}\n", routineEnd), start);
  if (end == text_.npos) throw std::runtime_error(fmt::format("there is no routine {}", name));
  const std::string_view lines(text_.data() + start + heading.size(), text_.data() + end);
  for (const std::string_view line : Strings::Split(lines, "\n")) {
    try {
      Do(std::string(line));
    } catch (const std::exception& problem) {
      // A routine may play another; each level puts its line in front, so the message shows the
      // way down to the command that failed.
      throw std::runtime_error(fmt::format("{}: {}", line, problem.what()));
    }
  }
}

void Walk::Do(const std::string& line) {
  const std::vector<Target> words = ReadWords(line);
  if (words.empty()) return;
  Log::Info("{}{}", echoMark, line);
  // The patience command sets nextPatience_ after this exchange, so its number reaches just the
  // following command, and the one after that has the usual patience again.
  player.patience = std::exchange(nextPatience_, Player::usualPatience);
  Do(words);
  // Catches an error from a command that let no frame pass.
  ThrowError();
}

// TakeStrip comes here directly: its inner command is not echoed and shares the patience of the
// strip.
void Walk::Do(Words words) {
  const auto found = commands_.find(words[0].name);
  if (found == commands_.end()) throw std::runtime_error(fmt::format("there is no command {}", words[0].name));
  const Command& command = found->second;
  words = words.subspan(1);
  if (words.size() < command.fewestWords) throw std::runtime_error("something is missing");
  if (words.size() > command.mostWords)
    throw std::runtime_error(fmt::format("{} is a word too many", words[command.mostWords].name));
  command.run(words);
}

std::string Walk::Describe(const std::string& line, const std::string& problem) {
  std::string text = fmt::format("line {}, {}: {}\n", line_, line, problem);
  // Taking the picture can fail as well, and must not hide the problem that is being described.
  try {
    TakePicture("failed");
    text += fmt::format("See {0}.failed.png and {0}.log. These texts were there:\n{1}These could be touched: {2}\n",
                        results_, TextOnScreen(), fmt::join(TouchableNames(), ", "));
  } catch (const std::exception&) {
    text += "The game was not open.\n";
  }
  return text;
}

// ---- the log

void Walk::AwaitLog(const std::string& text) {
  player.Await([&]() -> OrError<void> {
    const std::lock_guard lock(mutex_);
    if (!told_.contains(text)) return std::unexpected("nobody tells that");
    // Once the text is found, all that was told up to then is forgotten, so waiting for the same
    // text again needs a new message. Until then, messages from before the command count too.
    told_.clear();
    return {};
  });
}

void Walk::Forbid(std::string_view text) {
  const std::lock_guard lock(mutex_);
  forbidden_.emplace_back(text);
}

void Walk::Hear(Log::Level level, std::string_view text) {
  const std::lock_guard lock(mutex_);
  log_ << (level == Log::Level::Error ? "error: " : "") << text << std::endl;
  if (text.starts_with(echoMark)) return;  // a command's own words would answer it
  (told_ += text) += '\n';
  const auto fits = [&](const std::string& part) { return text.contains(part); };
  const bool isError = level == Log::Level::Error || std::ranges::any_of(forbidden_, fits);
  // Only the first error is kept until it is thrown, since later ones often follow from it.
  // Allowed texts are let through even at error level.
  if (isError && error_.empty() && !IsAllowed(text)) error_ = text;
}

bool Walk::IsAllowed(std::string_view text) const {
  return std::ranges::any_of(allowed_, [&](const std::string& part) { return text.contains(part); });
}

void Walk::ThrowError() {
  const std::lock_guard lock(mutex_);
  if (!error_.empty())
    throw std::runtime_error(fmt::format("the log tells of an error, {}", std::exchange(error_, "")));
}

}  // namespace Walks
