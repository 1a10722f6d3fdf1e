/*
 * Finds objects in the running world by a walk's names or by the words they show, and tells
 * whether and where a finger could reach them. Searches go through FindAll, which gathers matches
 * from the overlay, the kept objects and the scene; IsSeen and Obstacle then sort out what is out
 * of sight or blocked. Points are in screen pixels and distances for gestures in canvas units,
 * with PixelsPerUnit between them. Other functions go the opposite way, from what is on the screen
 * to names, texts and numbers. They read the world as it is at the call and keep nothing between
 * calls.
 */
#include "tools/walk/sight.h"

#include <fmt/core.h>

#include <regex>

#include "core/text.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "engine/world.h"

namespace Walks {

namespace {

using Objects = std::vector<Object*>;

std::string Plain(const Text& text) {
  std::u16string letters;
  // A letter beyond 0xFFFF would take two UTF-16 units, so a single question mark stands in for
  // it.
  for (const char32_t letter : ReadMarkup(text.GetText(), 1, text.IsRichText()).letters)
    letters += letter < 0x10000 ? char16_t(letter) : u'?';
  return Strings::FromUtf16(letters);
}

// Compares from the end: the last part of the path with the object itself, the rest with its
// ancestors in turn. As any ancestor will do, Menu/Close also finds a Close several levels below
// Menu.
bool HasPath(const Object& object, std::string_view path) {
  const size_t slash = path.rfind('/');
  const std::string_view name = path.substr(slash + 1);  // without a slash: the whole path
  std::string_view own = object.Name();
  if (!own.starts_with(name)) return false;
  own.remove_prefix(name.size());
  // Row thus matches Row, Row(Clone) and Row#3, but not Rows; Row#3 doesn't match Row#30.
  if (!own.empty() && own != "(Clone)" && own[0] != '#') return false;
  if (slash == path.npos) return true;
  for (const Object* above = object.Parent(); above; above = above->Parent())
    if (HasPath(*above, path.substr(0, slash))) return true;
  return false;
}

bool Fits(const Object& object, const Target& target) {
  if (!target.isText) return HasPath(object, target.name);
  const Text* text = object.Get<Text>();
  return text && Plain(*text).contains(target.name);
}

// Walks search in every frame, and most of a scene is hidden: leaving that out is what keeps them fast.
void Collect(const Target& target, Object& at, bool withHidden, Objects& found) {
  if (!withHidden && !at.IsActive()) return;
  if (Fits(at, target)) found.push_back(&at);
  for (Object* child : at.Children()) Collect(target, *child, withHidden, found);
}

Objects FindAll(const Target& target, bool withHidden) {
  World& world = World::Current();
  Objects found;
  // The order counts: FindSeen takes the first match in sight, so one in the overlay comes before
  // one in the scene.
  for (Object* root : {&world.Overlay(), &world.Kept(), &world.Scene()}) Collect(target, *root, withHidden, found);
  return found;
}

// Judges by the object's middle alone and doesn't ask whether something covers it; that is left to
// Obstacle.
bool IsSeen(const Object& object) {
  const Text* text = object.Get<Text>();
  return object.IsActive() && object.InGroups().alpha > 0 && (!text || text->Alpha() > 0) &&
         Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(PointOn(object));
}

OrError<Objects> FindAllSeen(const Target& target) {
  Objects found = FindAll(target, false);
  std::erase_if(found, [](const Object* object) { return !IsSeen(*object); });
  if (found.empty()) return std::unexpected("can't be seen");
  return found;
}

// Why a finger there would not reach it; empty: it would.
std::string Obstacle(Object& object, Vec2 point) {
  const auto handler = [](Object* from) { return Pointer::FindHandler(Hook::PointerClick, from); };
  const std::vector<Object*> hit = Pointer::WidgetsAt(point);
  if (hit.empty()) return "takes no taps";
  // A finger also reaches the object if the widget hit passes its click to the same handler, as
  // with a label and its button. Two objects without a handler must not count as alike, hence the
  // test for null.
  const bool isReached = hit[0]->IsAtOrBelow(object) || (handler(&object) && handler(&object) == handler(hit[0]));
  if (!isReached) return fmt::format("is covered by {}", hit[0]->Path());
  return object.InGroups().interactable ? "" : "is switched off";
}

}  // namespace

bool Exists(const Target& target) { return !FindAll(target, true).empty(); }

OrError<Object*> FindSeen(const Target& target) {
  const OrError<Objects> found = FindAllSeen(target);
  if (!found) return std::unexpected(found.error());
  return found->front();
}

// Climbs from the first widget hit to its parents, so a target matches even if the finger lands on
// a part of it. For a given point neither visibility nor Obstacle is asked.
static OrError<Object*> FindAtPoint(const Target& target, Vec2 point) {
  const std::vector<Object*> hit = Pointer::WidgetsAt(point);
  for (Object* at = hit.empty() ? nullptr : hit[0]; at; at = at->Parent())
    if (Fits(*at, target)) return at;
  return std::unexpected(hit.empty() ? "isn't there" : fmt::format("isn't there, but {}", hit[0]->Path()));
}

OrError<Object*> FindTouchable(const Target& target, const Spot& spot) {
  if (spot.point) return FindAtPoint(target, *spot.point * PixelsPerUnit());
  const OrError<Objects> found = FindAllSeen(target);
  if (!found) return std::unexpected(found.error());
  // Several objects may fit; the first that is free wins. If none is, the error names the obstacle
  // of the last one tried.
  std::string obstacle;
  for (Object* object : *found) {
    obstacle = Obstacle(*object, PointOn(*object, spot));
    if (obstacle.empty()) return object;
  }
  return std::unexpected(obstacle);
}

// The nearest list that scrolls vertically; one that only scrolls sideways is passed over, and the
// search goes on above it.
static const ScrollView* ListAround(const Object& row) {
  for (const Object* above = row.Parent(); above; above = above->Parent())
    if (const ScrollView* const list = above->Get<ScrollView>(); list && list->vertical) return list;
  return nullptr;
}

// Most a finger pulls at once: 0.4 of what is seen of the list.
static Way WayDown(const ScrollView& list, float missing) {
  const Rect window = ScreenRectOf(list.viewport ? *list.viewport : list.object);
  const float most = 0.4f * window.height;
  // With a window 600 pixels high, a miss of 1000 is cut to 240 pixels, which at 2 pixels a unit
  // is a pull of 120 units. The sign stays, so a negative miss pulls downwards.
  return {window.Centre(), {0, std::clamp(missing, -most, most) / PixelsPerUnit()}};
}

// A long list has rows only for what it shows: the one with this number may come further down.
static std::optional<Way> WayToLaterRow(const std::string& name) {
  // For Row#12 this looks for any active Row, whatever its number, and takes the list around it. A
  // name without a number gives no hint of later rows.
  const size_t number = name.find('#');
  if (number == name.npos) return std::nullopt;
  for (const Object* const row : FindAll({name.substr(0, number)}, false))
    if (const ScrollView* const list = ListAround(*row); list && list->VerticalPosition() > 0)
      return WayDown(*list, std::numeric_limits<float>::max());
  return std::nullopt;
}

// Rows scrolled out of the window are still active, so FindAll is used here rather than
// FindAllSeen. The first match that stands in a list decides, even if it needs no pull.
std::optional<Way> WayInList(const Target& target, const Spot& spot) {
  const Objects found = FindAll(target, false);
  for (const Object* const object : found)
    if (const ScrollView* const list = ListAround(*object)) {
      const Rect window = ScreenRectOf(list->viewport ? *list->viewport : list->object);
      // Heights grow upwards. In a window from 100 to 700 a point at -200 misses the centre by
      // 600, more than half the height of 300, so the finger has to pull up. A point at 150 misses
      // by 250 and needs nothing.
      const float missing = window.Centre().y - PointOn(*object, spot).y;
      if (std::abs(missing) < window.height / 2) return std::nullopt;
      return WayDown(*list, missing);
    }
  // Only a name can carry a row's number, so words that aren't found give no way.
  return found.empty() && !target.isText ? WayToLaterRow(target.name) : std::nullopt;
}

Vec2 PointOn(const Object& object, const Spot& spot) {
  if (spot.point) return *spot.point * PixelsPerUnit();
  // On an object 80 units high, edge 1 with an aside of 0,-10 ends 30 units above the middle.
  const Vec2 way = spot.aside + Vec2{0, object.Size().y / 2 * float(spot.edge)};
  return Pointer::ScreenPoint(object) + way * PixelsPerUnit();
}

float PixelsPerUnit() { return Screen::Size().y / Screen::CanvasSize().y; }

// The overlay's coordinates are pixels already; everything else has to go through the main camera.
Vec2 ScreenPointOf(const Object& object, Vec3 inWorld) {
  return object.IsAtOrBelow(World::Current().Overlay()) ? inWorld.Flat() : Camera::Main().WorldToScreen(inWorld);
}

Rect ScreenRectOf(const Object& object) {
  // Starts inside out, so the first corner sets both ends.
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const Vec3 corner : object.WorldCorners()) {
    const Vec2 seen = ScreenPointOf(object, corner);
    low = {std::min(low.x, seen.x), std::min(low.y, seen.y)};
    high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Object* ControlAt(Vec2 point) {
  const std::vector<Object*> hit = Pointer::WidgetsAt(point);
  if (hit.empty()) return nullptr;
  // Clicks come first: something that can be tapped counts as the control even if a list around it
  // takes drags. Only the first widget hit is asked, so nothing beneath it shows through.
  for (const Hook hook : {Hook::PointerClick, Hook::PointerDown, Hook::Drag})
    if (Object* handler = Pointer::FindHandler(hook, hit[0])) return handler;
  return nullptr;
}

std::string_view NameOf(const Object& object) {
  const std::string_view name = object.Name();
  // A mark that isn't found gives npos, the largest value, so the smaller one is the mark that
  // comes first, or else the end of the name.
  return name.substr(0, std::min(name.find("(Clone)"), name.find('#')));
}

// These characters have a meaning in a walk's lines or in paths, so a name with one of them can't
// be written there as a plain word.
static bool IsWord(std::string_view name) { return !name.empty() && name.find_first_of(" /\"#{[") == name.npos; }

std::string TargetFor(const Object& control) {
  const Object* named = &control;
  while (named->Parent() && !IsWord(NameOf(*named))) named = named->Parent();
  const Object* parent = named->Parent();
  // HasPath allows just one (Clone) behind a name. Row(Clone)(Clone), shortened to Row, would not
  // be found again, so such a name stays whole.
  const std::string name(named->Name().ends_with(")(Clone)") ? named->Name() : NameOf(*named));
  return parent && IsWord(parent->Name()) ? parent->Name() + "/" + name : name;
}

std::set<std::string> TouchableNames() {
  const std::span<const DrawOrder::Item> found = World::Current().renderer->list.Order().Found();
  std::set<std::string> names;
  // Goes over a copy of the items, so that looking up controls meanwhile can't disturb the loop.
  for (const DrawOrder::Item& item : std::vector(found.begin(), found.end())) {
    const Object& widget = item.visual->object;
    if (!item.visual->TakesTaps() || !IsSeen(widget)) continue;
    const Object* const control = ControlAt(PointOn(widget));
    // The control found at the middle must hold the widget; otherwise it belongs to something that
    // lies over it.
    if (control && widget.IsAtOrBelow(*control) && control->InGroups().interactable) names.insert(TargetFor(*control));
  }
  return names;
}

std::string TextOf(const Object& object) {
  std::string all;
  for (const Text* text : object.GetAllInChildren<Text>(false))
    if (IsSeen(text->object) && !text->GetText().empty()) all += Plain(*text) + "\n";
  return all;
}

// A row is told by a sibling of the same name without its number, such as Row#1 beside Row#2. A
// list with a single row therefore isn't recognised.
static bool IsInList(const Object& row) {
  const auto isAlike = [&](const Object* other) { return other != &row && NameOf(*other) == NameOf(row); };
  return row.Parent() && std::ranges::any_of(row.Parent()->Children(), isAlike);
}

// The first words of a list's row tell its numbers from those of other rows: "招待状: ".
static std::string TitleOfRow(const Text& number) {
  constexpr size_t shortest = 3;  // more than "Lv" or "×"
  static const std::regex digits(R"([\d,.]+)");
  const Object* row = &number.object;
  while (row && !IsInList(*row)) row = row->Parent();
  if (!row) return "";
  for (const Text* text : row->GetAllInChildren<Text>(false)) {
    const std::string words = std::regex_replace(Plain(*text), digits, "");
    // The size is in bytes, so one Japanese letter, which takes three, is enough. If the first
    // such text is the number's own, it would only repeat itself and gives no title.
    if (words.size() >= shortest) return text == &number ? "" : words.substr(0, words.find('\n')) + ": ";
  }
  return "";
}

std::set<std::string> NumbersInSight() {
  // An ID; a download's size, which each release's libraries change, and its progress; a battle's; a build's version
  // and speed; the days that a new present is kept, which are 60 for a second; what everybody collects meanwhile; the
  // seconds of a game.
  static const std::regex differsEachTime(
      R"(\d{7}|[\dA-Z]{10}|[\da-f]{20}|\dMB|^(Bar|Single|Total)/Percent |^Gauge/(Own|Rival)Damage |/(Version|FrameTime) |)"
      R"(^PresentItem/Left |^Clock/Seconds |^(Held|Total)/Count \d,\d{3},)");
  std::set<std::string> numbers;
  for (const DrawOrder::Item& item : World::Current().renderer->list.Order().Found()) {
    const auto* const text = dynamic_cast<const Text*>(item.visual);
    // IsSeen is content with any alpha above 0. A text that is still partly transparent is left
    // out here.
    const bool isFading = text && text->Alpha() * text->object.InGroups().alpha < 1;
    if (!text || isFading || !item.isShown || !IsSeen(text->object)) continue;
    const std::string words = Strings::Replace(Plain(*text), "\n", " ");
    const Object* const above = text->object.Parent();
    const bool isPassing = text->object.Path().contains("/TaskNotice(");  // one after the other, over whatever is there
    if (isPassing || words.find_first_of("0123456789") == words.npos) continue;
    const std::string number =
        fmt::format("{}/{} {}{}", above ? NameOf(*above) : "", NameOf(text->object), TitleOfRow(*text), words);
    // The pattern is matched against the whole line, so its ^ stands before the parent's name:
    // Bar/Percent 40 is dropped, Price/Count 3,000 stays.
    if (!std::regex_search(number, differsEachTime)) numbers.insert(number);
  }
  return numbers;
}

std::string TextOnScreen() {
  World& world = World::Current();
  return TextOf(world.Scene()) + TextOf(world.Kept()) + TextOf(world.Overlay());
}

}  // namespace Walks
