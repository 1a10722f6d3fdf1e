#include "tools/walk/review.h"

#include "core/text.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/world.h"
#include "tools/walk/sight.h"

namespace Walks {

namespace {

using Flaw = std::optional<std::string>;

float Excess(const Rect& inner, const Rect& outer, float Vec2::* axis) {
  return std::max(outer.Min().*axis - inner.Min().*axis, inner.Max().*axis - outer.Max().*axis);
}

Rect WholeScreen() { return {0, 0, Screen::Size().x, Screen::Size().y}; }

// Curtains, pages and backgrounds: they cover others, and pass the screen's edges, on purpose.
bool IsLarge(const Object& object) {
  const Rect rect = ScreenRectOf(object);
  return rect.width * rect.height > Screen::Size().x * Screen::Size().y / 4;
}

Flaw OfText(const Text& text, bool isClipped) {
  if (!text.IsRichText() && text.GetText().contains("</")) return "shows its tags";
  const Rect box = text.object.LocalRect();
  if (!text.Overflows() && text.LineCount() > 0 && text.PreferredSize().y > box.height + text.FontSize() / 2)
    return "is cut";
  float beside = 0, beyond = 0;
  for (const Glyph& glyph : text.Glyphs()) {
    const std::string_view letter = std::string_view(text.GetText()).substr(size_t(glyph.byte));
    if (letter.starts_with("　") || Strings::Trim(letter.substr(0, 1)).empty()) continue;  // it hangs over the edge
    if (box.width > 0) beside = std::max(beside, Excess(glyph.place, box, &Vec2::x));
    if (box.height > 0) beyond = std::max(beyond, Excess(glyph.place, box, &Vec2::y));
  }
  // A letter's place has some air around it, and punctuation may hang over the edge.
  const float slack = text.FontSize() / 2;
  if (std::max(beside, beyond) <= slack || (isClipped && !text.Wraps())) return {};
  return fmt::format("leaves its box by {:.0f}", std::max(beside, beyond));
}

// Whether the visual paints over all these places in the world.
bool Hides(const Visual& visual, const std::vector<Vec2>& places) {
  const DrawList& list = World::Current().renderer->list;
  std::vector<Rect> opaque;
  for (const DrawList::Run& run : list.Of(visual))
    for (const Quad& quad : list.QuadsOf(run))
      if (!run.Material() && IsOpaque(quad, run.texture.Get())) {
        const Vec2 from = quad[0].position, size = quad[2].position - from;
        opaque.push_back({from.x, from.y, size.x, size.y});
      }
  return std::ranges::all_of(places, [&](Vec2 place) {
    return std::ranges::any_of(opaque, [&](const Rect& one) { return one.Contains(place); });
  });
}

// Only by what stands beside the text or what is around it: a window may lie over others.
Flaw OfHiddenText(const Text& text, std::span<const DrawOrder::Item> above) {
  std::vector<Vec2> letters;
  for (const Glyph& glyph : text.Glyphs())
    letters.push_back((text.object.ToWorld() * Vec3{glyph.place.Centre().x, glyph.place.Centre().y, 0}).Flat());
  for (const DrawOrder::Item& item : above) {
    const Object& cover = item.visual->object;
    const bool isBeside = cover.Parent() && text.object.IsAtOrBelow(*cover.Parent());
    if (!letters.empty() && isBeside && item.isShown && !IsLarge(cover) && Hides(*item.visual, letters))
      return "is hidden by " + cover.Path();
  }
  return {};
}

Flaw OfImage(const Image& image, const std::set<std::string>& standIns) {
  const Asset<Sprite>& sprite = image.OverrideSprite() ? image.OverrideSprite() : image.GetSprite();
  if (sprite) return standIns.contains(sprite->name) ? Flaw("is the stand-in " + sprite->name) : Flaw();
  constexpr float thickestLine = 8;
  const Vec2 size = image.object.Size();
  const bool isWhiteBox =
      image.GetColour() == Colour{} && !image.GetMaterial() && std::min(size.x, size.y) > thickestLine;
  return isWhiteBox ? Flaw("has no picture") : Flaw();
}

// A panel that has slid out takes its controls along.
bool IsInAPanelOff(const Object& control) {
  for (const Object* panel = control.Parent(); panel; panel = panel->Parent())
    if (!ScreenRectOf(*panel).Overlaps(WholeScreen())) return true;
  return false;
}

Flaw OfControl(const Object& control, bool isClipped) {
  if (IsLarge(control)) return {};
  const Rect rect = ScreenRectOf(control);
  const bool isOff =
      Excess(rect, WholeScreen(), &Vec2::x) > rect.width / 4 || Excess(rect, WholeScreen(), &Vec2::y) > rect.height / 4;
  if (isOff && !isClipped) return IsInAPanelOff(control) ? Flaw() : Flaw("lies off the screen");
  const Object* above = nullptr;
  for (Object* hit : Pointer::WidgetsAt(rect.Centre())) {
    const Object* handler = Pointer::FindHandler(Hook::PointerClick, hit);
    if (hit->IsAtOrBelow(control)) return above ? Flaw("lies under " + above->Path()) : Flaw();
    if (IsLarge(*hit)) break;
    if (!above) above = handler;
  }
  return {};
}

// A page or curtain that takes a tap anywhere, below what was hit there.
const Object* WaitingBelow(const std::vector<Object*>& hits) {
  for (Object* hit : hits)
    if (const Object* handler = Pointer::FindHandler(Hook::PointerClick, hit))
      return IsLarge(*handler) && handler->InGroups().interactable ? handler : nullptr;
  return nullptr;
}

// The largest part of the screen that holds the object, and not the other.
const Object& BranchOf(const Object& object, const Object& other) {
  const Object* branch = &object;
  while (branch->Parent() && !other.IsAtOrBelow(*branch->Parent())) branch = branch->Parent();
  return *branch;
}

bool HasControls(const Object& branch) {
  const auto takesClicks = [](const Component* one) { return one->IsRunning() && one->Type().Has(Hook::PointerClick); };
  return std::ranges::any_of(branch.GetAllInChildren<Component>(false), takesClicks);
}

// A window with buttons of its own may keep the taps beside them.
Flaw OfCover(Object& object) {
  const std::vector<Object*> hits = Pointer::WidgetsAt(ScreenRectOf(object).Centre());
  if (hits.empty() || hits[0] != &object || ControlAt(ScreenRectOf(object).Centre())) return {};
  const Object* const waiting = WaitingBelow(hits);
  if (!waiting || HasControls(BranchOf(object, *waiting))) return {};
  return "swallows taps for " + waiting->Path();
}

}  // namespace

std::vector<std::string> ReviewScreen(const std::set<std::string>& standIns) {
  std::vector<std::string> flaws;
  const auto note = [&](const Object& object, const Flaw& flaw) {
    if (flaw) flaws.push_back(fmt::format("{} {}", object.Path(), *flaw));
  };
  const std::span<const DrawOrder::Item> found = World::Current().renderer->list.Order().Found();
  const std::vector items(found.begin(), found.end());
  for (size_t i = 0; i < items.size(); ++i) {
    const DrawOrder::Item& item = items[i];
    const Visual& visual = *item.visual;
    Object& object = visual.object;
    if (!item.isShown || visual.Alpha() * object.InGroups().alpha == 0) continue;
    if (visual.TakesTaps() && Pointer::FindHandler(Hook::PointerClick, &object) == &object)
      note(object, OfControl(object, item.clip));
    if (!ScreenRectOf(object).Overlaps(WholeScreen())) continue;
    if (visual.TakesTaps()) note(object, OfCover(object));
    if (const auto* text = dynamic_cast<const Text*>(&visual)) {
      note(object, OfText(*text, item.clip));
      note(object, OfHiddenText(*text, std::span(items).subspan(i + 1)));
    }
    if (const auto* image = dynamic_cast<const Image*>(&visual)) note(object, OfImage(*image, standIns));
  }
  return flaws;
}

}  // namespace Walks
