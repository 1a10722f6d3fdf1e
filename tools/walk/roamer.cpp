/*
 * Plays the game by chance, through the text commands of a Walk. Each round of Roam lists the
 * controls that can be touched, checks that the game still reacts, carries out one action and adds
 * the time it took; then come the caller's check and, at times, a fault. Choices lean on curiosity
 * about the paths of controls, and now and then on a stretch of pressing on along the way that the
 * game names. The clock, the count of actions and the state of chance live in the Memory, so a
 * later Roamer can go on from there. A game that seems stuck, or that fetches a file in silence,
 * ends the roaming with an exception.
 */
#include "tools/walk/roamer.h"

#include <cmath>
#include <iomanip>
#include <sstream>

#include "core/text.h"
#include "core/weighted_pick.h"
#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/widgets/input_field.h"
#include "engine/world.h"

namespace Walks {

namespace {

constexpr double longestDeadEnd = 75;  // the tutorial's film takes no taps for a minute

constexpr const char* plainText = "ハル";
constexpr const char* oddTexts[] = {
    "ミオ",        "12345678",
    " ",           "-1",
    "99999999999", "<b>太字</color>",
    "{0}%s\\\"'",  "🌙⭐",
    "#,/../",      "とてもとてもとてもとてもとてもとてもとてもとてもとてもとてもとてもとても長い名前",
};

// Puts quotes around the text and escapes those inside, so that a lone space or a quote can still
// be told apart within a command.
std::string Quoted(std::string_view text) {
  std::ostringstream quoted;
  quoted << std::quoted(text);
  return quoted.str();
}

// Drops each line with a colon as a whole, such as "12:34". The rest is joined without breaks,
// since it only serves as a key for sights already met.
std::string TextWithoutClocks() {
  const std::string all = TextOnScreen();
  std::string text;
  for (const std::string_view line : Strings::Split(all, "\n"))
    if (!line.contains(':')) text += line;
  return text;
}

std::string PictureOn(const Object& control) {  // of a page that is turned, for example
  const Image* const image = control.Get<Image>();
  return image && image->GetSprite() ? image->GetSprite()->name : "";
}

}  // namespace

Roamer::Roamer(Walk& walk, Memory& memory, int seed, Game game)
    : walk_(walk),
      memory_(memory),
      game_(std::move(game)),
      chance_(seed),
      curiosity_(memory.curiosity),
      journal_(JournalOf(walk), std::ios::app),
      lastSignOfLife_(memory.seconds) {
  // A memory with a saved state replaces the seed's. An empty one leaves the seed in force.
  std::ranges::copy(memory.chance, chance_.state.begin());
}

void Roamer::Do(const std::string& line) {
  // Saved after the draws that led to this command, so whoever resumes from the memory draws new
  // numbers rather than the same ones.
  memory_.chance.assign(chance_.state.begin(), chance_.state.end());
  journal_ << line << std::endl;  // before it is done: it may be the last thing that this process does
  walk_.Do(line);
}

void Roamer::Roam(double seconds) {
  // The limit counts the memory's whole time, not this call's: with 3000 seconds in memory,
  // Roam(3600) plays for about 600 more.
  double last = Time::UnscaledNow();
  while (memory_.seconds < seconds && !(game_.isOver && game_.isOver())) {
    const std::vector<Control> controls = Controls();
    WatchForDeadEnd(controls);
    Act(controls);
    memory_.seconds += Time::UnscaledNow() - std::exchange(last, Time::UnscaledNow());
    if (game_.check) game_.check();
    if (game_.fault && IsFaultDue()) Do(game_.fault(chance_));
  }
}

// Most faults lead back to the title, so every other ten minutes are calm enough to finish something.
bool Roamer::IsFaultDue() {
  constexpr int spell = 600, percent = 3;
  // Seconds 0 to 599 allow faults, 600 to 1199 don't, 1200 to 1799 do again. Within such a spell
  // the chance is taken once per action.
  return int(memory_.seconds) / spell % 2 == 0 && Chance(percent);
}

// ---- looking

// Each widget is tried in its middle, and near its corners for one that is partly covered.
std::vector<Roamer::Control> Roamer::Controls() const {
  constexpr Vec2 places[] = {{0.5f, 0.5f}, {0.1f, 0.08f}, {0.9f, 0.92f}, {0.9f, 0.08f}, {0.1f, 0.92f}};
  std::vector<Object*> widgets;
  for (const DrawOrder::Item& item : World::Current().renderer->list.Order().Found())
    if (item.visual->TakesTaps()) widgets.push_back(&item.visual->object);

  std::vector<Control> controls;
  const Vec2 screen = Screen::Size();
  for (Object* widget : widgets) {
    const Rect rect = ScreenRectOf(*widget);
    for (const Vec2 place : places) {
      // Rounded to whole units first, and only then tested, so that the point written into the
      // command is the very one that was found to hit. With 3 pixels to a unit, a middle at pixel
      // 125 becomes unit 42, and pixel 126 is tested.
      const Vec2 point{std::round((rect.x + rect.width * place.x) / PixelsPerUnit()),
                       std::round((rect.y + rect.height * place.y) / PixelsPerUnit())};
      if (!Rect{0, 0, screen.x, screen.y}.Contains(point * PixelsPerUnit())) continue;
      Object* const control = ControlAt(point * PixelsPerUnit());
      // Something else lies on top here, so the next place is tried.
      if (!control || !widget->IsAtOrBelow(*control)) continue;
      const bool isUsable = control->InGroups().interactable && !(game_.isForbidden && game_.isForbidden(*control));
      // Several widgets may belong to one button, which is listed once.
      if (isUsable && std::ranges::count(controls, control, &Control::object) == 0)
        controls.push_back({control, point});
      // The widget's control is known by now. Other places are not tried, even if it is unusable
      // or already listed.
      break;
    }
  }
  return controls;
}

// Controls that change nothing that can be seen are a dead end, too. Digits don't count, since clocks tick anyway.
void Roamer::WatchForDeadEnd(const std::vector<Control>& controls) {
  // Without controls the last sight stays as it was, and the time without a sign of life runs on.
  if (!controls.empty()) {
    std::string sight = TextOnScreen();
    // Done before ids and pictures are added, so digits in those still count.
    std::erase_if(sight, [](char letter) { return letter >= '0' && letter <= '9'; });
    for (const Control& control : controls)
      sight += fmt::format(" {}{}", control.object->Id(), PictureOn(*control.object));
    if (std::exchange(lastSight_, sight) != sight) lastSignOfLife_ = memory_.seconds;
  }
  if (memory_.seconds - lastSignOfLife_ < longestDeadEnd) return;
  throw std::runtime_error(controls.empty() ? "nothing can be touched for over a minute"
                                            : "no touch has changed anything for over a minute");
}

// ---- acting

const Roamer::Control& Roamer::Choose(const std::vector<Control>& controls) {
  // Needs at least one control, which Act makes sure of. The weights keep the order of the
  // controls, so the index picked fits both lists.
  std::vector<std::string> paths;
  for (const Control& control : controls) paths.push_back(control.object->Path());
  const std::vector<float> weights = curiosity_.Weigh(paths);
  const Control* const wayOn = WayOn(controls);
  return wayOn ? *wayOn : controls[PickByWeight(weights, chance_).value_or(0)];
}

// A whole run takes some hundred actions. It presses on for as long as that shows it something new.
const Roamer::Control* Roamer::WayOn(const std::vector<Control>& controls) {
  constexpr int fullResolve = 8;
  std::vector<const Control*> ways;
  for (const Control& control : controls)
    if (game_.leadsOn && game_.leadsOn(*control.object)) ways.push_back(&control);
  // Zero means that no push is under way. One starts in 4 of 100 cases, and only if there is a way
  // on.
  if (resolve_ == 0) {
    if (ways.empty() || !Chance(4)) return nullptr;
    sightsOnTheWay_.clear();
  }
  const bool isNew = sightsOnTheWay_.insert(TextWithoutClocks()).second;
  // A new sight sets this back to 8, and any other round takes one off, so eight rounds without
  // news end the push. It can't fall below zero: a push starts with no sights noted, so its first
  // one is new.
  resolve_ = isNew && !ways.empty() ? fullResolve : resolve_ - 1;
  return ways.empty() ? nullptr : ways[size_t(chance_.Int(0, int(ways.size())))];
}

// The game's own stroke comes first when nothing can be touched. Rare gestures begin after 12
// seconds without change, which leaves them time before the dead end is declared. An empty list
// ends in "back" or a wait, never in a touch.
void Roamer::Act(const std::vector<Control>& controls) {
  constexpr double patience = 12;
  ++memory_.actions;
  const std::string stroke = controls.empty() && game_.stroke ? game_.stroke() : "";
  if (!stroke.empty()) return Do(stroke);
  if (memory_.seconds - lastSignOfLife_ < patience)
    attempts_ = 0;
  else if (TryRareGesture(controls))
    return;
  if (Chance(3))
    Do("back");
  else if (controls.empty() || Chance(6))
    Do(fmt::format("wait {}", controls.empty() ? 0.5f : float(chance_.Int(1, 9)) / 2));
  else
    TouchAndWatch(controls);
}

// While a touch has a file fetched, something has to tell of it: the player would touch it again, or go elsewhere.
void Roamer::TouchAndWatch(const std::vector<Control>& controls) {
  const std::multiset<std::string> before = game_.awaited ? game_.awaited() : std::multiset<std::string>();
  Touch(Choose(controls));
  // Gives a file that is awaited only since the touch, if the same controls are still there in the
  // same order. Any change in that list counts as telling the player.
  const auto findSilent = [&]() -> std::string {
    std::vector<std::string> fetched;
    if (game_.awaited) std::ranges::set_difference(game_.awaited(), before, std::back_inserter(fetched));
    const bool isAsBefore =
        !fetched.empty() && std::ranges::equal(Controls(), controls, {}, &Control::object, &Control::object);
    return isAsBefore ? fetched.front() : "";
  };
  if (findSilent().empty()) return;
  // A second look after this wait gives a notice time to appear.
  Do("wait 1");
  if (const std::string file = findSilent(); !file.empty())
    throw std::runtime_error("a touch has " + file + " fetched, and nothing tells of it");
}

// The only way on may be a double tap or a long stroke, which chance seldom gives. Tries each on each control, once.
bool Roamer::TryRareGesture(const std::vector<Control>& controls) {
  const size_t attempt = attempts_++;
  // With 3 controls, attempts 0 to 2 are double taps, 3 to 5 are rubs, and from 6 on Act goes back
  // to its usual choices. An empty list also returns here, before the division by its size.
  if (attempt >= 2 * controls.size()) return false;
  const Control& control = controls[attempt % controls.size()];
  if (attempt < controls.size())
    Gesture(control, "twice");
  else if (Pointer::FindHandler(Hook::Drag, control.object))
    Gesture(control, "rub", "4");
  // Also true for a control that can't be dragged: its turn is used up without a command.
  return true;
}

// Writes "hold", the target, "1.5 @63,40", or for a tap just the target and "@63,40". The point is
// in units, not pixels.
void Roamer::Gesture(const Control& control, std::string_view command, std::string_view how) {
  Do(fmt::format("{} {} {}{}@{},{}", command, TargetFor(*control.object), how, how.empty() ? "" : " ", control.point.x,
                 control.point.y));
}

void Roamer::Touch(const Control& control) {
  Object& object = *control.object;
  // Noted under the path, the same key that Choose weighs by, and before the gesture, which may
  // take the object away.
  curiosity_.NoteTouch(object.Path());
  const bool takesText = object.Get<InputField>(), isDragged = Pointer::FindHandler(Hook::Drag, &object);
  const bool takesClicks = Pointer::FindHandler(Hook::PointerClick, &object);
  if (takesText) {
    Gesture(control, "type", Quoted(Chance(60) ? plainText : oddTexts[chance_.Int(0, std::size(oddTexts))]));
  } else if (Chance(!isDragged ? 3 : takesClicks ? 25 : 70)) {
    const int far = chance_.Int(-500, 500);
    const std::string way = Chance(50) ? fmt::format("{},0", far) : fmt::format("0,{}", far);
    Gesture(control, Chance(60) ? "drag" : "flick", way);
  } else if (Chance(8)) {
    Gesture(control, "hold", "1.5");
  } else if (Chance(3)) {
    Chance(50) ? Gesture(control, "rub", "1") : Gesture(control, "pinch", Chance(50) ? "2" : "0.5");
  } else {
    Gesture(control, Chance(15) ? "twice" : "tap");
  }
}

}  // namespace Walks
