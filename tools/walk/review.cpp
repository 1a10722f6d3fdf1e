#include "tools/walk/review.h"

#include "core/text.h"
#include "engine/draw/mask.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/world.h"
#include "framework/windows/window_curtain.h"
#include "framework/windows/z8_window.h"
#include "shell/home_header.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "tools/walk/sight.h"

namespace Walks {

namespace {

using Flaw = std::optional<std::string>;

struct Seen {
  Visual* visual;
  const Clipping* clip;
  Rect rect;                  // on the screen
  std::vector<Rect> letters;  // of a text: those that can be seen, without the air around them
};
using Screenful = std::span<const Seen>;  // back to front

float Excess(const Rect& inner, const Rect& outer, float Vec2::* axis) {
  return std::max(outer.Min().*axis - inner.Min().*axis, inner.Max().*axis - outer.Max().*axis);
}

Rect WholeScreen() { return {0, 0, Screen::Size().x, Screen::Size().y}; }

// Curtains, pages and backgrounds: they cover others, and pass the screen's edges, on purpose.
bool IsLarge(const Object& object) {
  const Rect rect = ScreenRectOf(object);
  return rect.width * rect.height > Screen::Size().x * Screen::Size().y / 4;
}

// ---- texts

bool IsSpace(const Text& text, const Glyph& glyph) {
  const std::string_view letter = std::string_view(text.GetText()).substr(size_t(glyph.byte));
  return letter.starts_with("　") || Strings::Trim(letter.substr(0, 1)).empty();
}

std::vector<Rect> LettersOf(const Text& text, const Clipping* clip) {
  std::vector<Rect> windows, letters;
  for (; clip; clip = clip->outer)
    windows.push_back(ScreenRectOf(clip->rect ? clip->rect->object : clip->picture->object));
  const Affine place = text.object.ToWorld();
  const auto onScreen = [&](Vec2 at) { return ScreenPointOf(text.object, place * Vec3{at.x, at.y, 0}); };
  const std::vector<Glyph>& glyphs = text.Glyphs();
  const size_t shown = std::min(glyphs.size(), size_t(text.VisibleLetters()));  // -1 shows all
  for (const Glyph& glyph : std::span(glyphs).first(shown)) {
    const Vec2 air = glyph.area.Size() * 0.1f;
    const Vec2 low = onScreen(glyph.area.Min() + air), high = onScreen(glyph.area.Max() - air);
    const Rect letter{low.x, low.y, high.x - low.x, high.y - low.y};
    const auto shows = [&](const Rect& window) { return window.Contains(letter.Centre()); };
    if (!IsSpace(text, glyph) && std::ranges::all_of(windows, shows)) letters.push_back(letter);
  }
  return letters;
}

std::vector<Seen> LookAtScreen() {
  std::vector<Seen> seen;
  for (const DrawOrder::Item& item : World::Current().renderer->list.Order().Found()) {
    Visual& visual = *item.visual;
    if (!item.isShown || visual.Alpha() * visual.object.InGroups().alpha == 0) continue;
    const auto* const text = dynamic_cast<const Text*>(&visual);
    seen.push_back(
        {&visual, item.clip, ScreenRectOf(visual.object), text ? LettersOf(*text, item.clip) : std::vector<Rect>()});
  }
  return seen;
}

Flaw OfText(const Text& text, bool isClipped) {
  if (!text.IsRichText() && text.GetText().contains("</")) return "shows its tags";
  const Rect box = text.object.LocalRect();
  if (text.Glyphs().size() < ReadMarkup(text.GetText(), text.FontSize(), text.IsRichText()).letters.size())
    return "is cut";
  float beside = 0, beyond = 0;
  for (const Glyph& glyph : text.Glyphs()) {
    if (IsSpace(text, glyph)) continue;  // it hangs over the edge
    if (box.height > 0 && glyph.area.height > box.height) return "has letters higher than its box";
    if (box.width > 0) beside = std::max(beside, Excess(glyph.area, box, &Vec2::x));
    if (box.height > 0) beyond = std::max(beyond, Excess(glyph.area, box, &Vec2::y));
  }
  // A letter's place has some air around it, and punctuation may hang over the edge.
  const float slack = text.FontSize() / 2;
  if (std::max(beside, beyond) <= slack || (isClipped && !text.Wraps())) return {};
  return fmt::format("leaves its box by {:.0f}", std::max(beside, beyond));
}

// What has slid out is off the screen as a whole.
Flaw OfEdges(const std::vector<Rect>& letters) {
  const Rect screen = WholeScreen();
  const auto isOn = [&](const Rect& letter) { return screen.Contains(letter.Centre()); };
  const bool isCrossed = std::ranges::any_of(letters, isOn) && !std::ranges::all_of(letters, isOn);
  return isCrossed ? Flaw("runs off the screen") : Flaw();
}

bool HoldsAll(const Rect& rect, const std::vector<Rect>& letters) {
  return std::ranges::all_of(letters, [&](const Rect& letter) { return rect.Contains(letter.Centre()); });
}

// Whether the visual paints over all these letters.
bool Hides(const Visual& visual, const std::vector<Rect>& letters) {
  const DrawList& list = World::Current().renderer->list;
  std::vector<Rect> opaque;
  for (const DrawList::Run& run : list.Of(visual))
    for (const Quad& quad : list.QuadsOf(run))
      if (!run.Material() && IsOpaque(quad, run.texture.Get())) {
        const Vec2 from = ScreenPointOf(visual.object, {quad[0].position.x, quad[0].position.y, 0});
        const Vec2 to = ScreenPointOf(visual.object, {quad[2].position.x, quad[2].position.y, 0});
        opaque.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
      }
  return std::ranges::all_of(letters, [&](const Rect& letter) {
    return std::ranges::any_of(opaque, [&](const Rect& one) { return one.Contains(letter.Centre()); });
  });
}

// What stands beside the text or is around it. Any other may belong to a window above or below.
bool IsNear(const Object& picture, const Object& text) {
  return picture.Parent() && text.IsAtOrBelow(*picture.Parent());
}

// A picture with a text of its own says something else instead.
Flaw OfHiddenText(const Seen& text, Screenful above) {
  for (const Seen& item : above) {
    const Object& cover = item.visual->object;
    const bool mayHide = IsNear(cover, text.visual->object) && !IsLarge(cover) && TextOf(cover).empty();
    if (mayHide && Hides(*item.visual, text.letters)) return "is hidden by " + cover.Path();
  }
  return {};
}

// A window or a plate between them belongs to the upper one, and hides the lower one's letters.
Flaw OfCrossedText(const Seen& text, Screenful below) {
  for (size_t i = 0; i < below.size(); ++i) {
    std::vector<Rect> crossed = below[i].letters;
    std::erase_if(crossed, [&](const Rect& letter) {
      return std::ranges::none_of(text.letters, [&](const Rect& one) { return one.Overlaps(letter); });
    });
    const auto isCover = [&](const Seen& item) {
      return dynamic_cast<const Image*>(item.visual) && HoldsAll(item.rect, crossed);
    };
    if (!crossed.empty() && std::ranges::none_of(below.subspan(i + 1), isCover))
      return "overlaps " + below[i].visual->object.Path();
  }
  return {};
}

// Whether several lines come close to the upper and lower edge.
bool FillsUp(const std::vector<Rect>& letters, const Rect& plate) {
  constexpr float air = 4;
  const auto [lowest, highest] = std::ranges::minmax_element(letters, {}, &Rect::y);
  const float height = highest->Max().y - lowest->y;
  return height > 2 * highest->height && Excess({plate.x, lowest->y, 0, height}, plate, &Vec2::y) > -air;
}

// A plate is a picture that can be stretched.
Flaw OfPlate(const Seen& text, Screenful below) {
  const Vec2 middle = (text.letters.front().Centre() + text.letters.back().Centre()) / 2;
  for (const Seen& item : below | std::views::reverse) {
    const auto* const image = dynamic_cast<const Image*>(item.visual);
    if (!image || !item.rect.Contains(middle) || !IsNear(image->object, text.visual->object)) continue;
    const bool isPlate = image->GetSprite() && image->GetSprite()->border != Edges{},
               holdsAll = HoldsAll(item.rect, text.letters);
    if (isPlate && (!holdsAll || FillsUp(text.letters, item.rect)))
      return "is larger than its plate " + image->object.Path();
    if (holdsAll) return {};
  }
  return {};
}

// ---- pictures and controls

bool IsControl(const Seen& item) {
  Object& object = item.visual->object;
  return item.visual->TakesTaps() && Pointer::FindHandler(Hook::PointerClick, &object) == &object;
}

// A button beside a text leaves it some air. One that has letters on it bears the text on purpose.
Flaw OfNeighbours(const Seen& text, Screenful all) {
  constexpr float air = 2;
  for (const Seen& item : all) {
    const Object& control = item.visual->object;
    if (control.Parent() != text.visual->object.Parent() || IsLarge(control) || !IsControl(item)) continue;
    const Rect around{item.rect.x - air, item.rect.y, item.rect.width + 2 * air, item.rect.height};
    const auto touches = [&](const Rect& letter) { return around.Overlaps(letter); };
    const auto liesOn = [&](const Rect& letter) { return item.rect.Contains(letter.Centre()); };
    if (std::ranges::any_of(text.letters, touches) && std::ranges::none_of(text.letters, liesOn))
      return "touches " + control.Path();
  }
  return {};
}

Flaw OfImage(const Image& image, const std::set<std::string>& standIns) {
  if (const Asset<Sprite>& sprite = image.GetSprite())
    return standIns.contains(sprite->name) ? Flaw("is the stand-in " + sprite->name) : Flaw();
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

// What keeps a tap there from the control, though it does nothing itself. What is about as large covers it on purpose.
const Object* ObstacleAt(const Object& control, Vec2 point) {
  const auto area = [](const Object& object) { return ScreenRectOf(object).width * ScreenRectOf(object).height; };
  const Object* topmost = nullptr;
  for (Object* hit : Pointer::WidgetsAt(point)) {
    if (hit->IsAtOrBelow(control)) return topmost;
    const Object* const handler = Pointer::FindHandler(Hook::PointerClick, hit);
    if ((handler && !control.IsAtOrBelow(*handler)) || area(*hit) > 0.9f * area(control)) return nullptr;
    if (!topmost) topmost = hit;
  }
  return nullptr;
}

Flaw OfControl(const Object& control, bool isClipped) {
  if (IsLarge(control)) return {};
  const Rect rect = ScreenRectOf(control);
  const bool isOff =
      Excess(rect, WholeScreen(), &Vec2::x) > rect.width / 4 || Excess(rect, WholeScreen(), &Vec2::y) > rect.height / 4;
  const bool isZoomed = rect.width > control.Size().x * PixelsPerUnit() * 1.2f;  // with the page that holds it
  if (isOff && !isClipped) return isZoomed || IsInAPanelOff(control) ? Flaw() : Flaw("lies off the screen");
  const Object* above = nullptr;
  for (Object* hit : Pointer::WidgetsAt(rect.Centre())) {
    const Object* handler = Pointer::FindHandler(Hook::PointerClick, hit);
    if (hit->IsAtOrBelow(control)) return above ? Flaw("lies under " + above->Path()) : Flaw();
    if (IsLarge(*hit)) break;
    if (!above) above = handler;
  }
  return {};
}

Flaw OfHalves(const Object& control) {
  if (IsLarge(control)) return {};
  const Rect rect = ScreenRectOf(control);
  for (const float part : {0.5f, 0.25f, 0.75f})
    if (const Object* obstacle = ObstacleAt(control, rect.Min() + rect.Size() * Vec2{0.5f, part}))
      return "loses taps to " + obstacle->Path();
  return {};
}

// A page or curtain that takes a tap anywhere, below what was hit there.
const Object* WaitingBelow(const std::vector<Object*>& hits) {
  for (Object* hit : hits)
    if (const Object* handler = Pointer::FindHandler(Hook::PointerClick, hit)) {
      const auto* const button = handler->Get<Z8Button>();
      const bool isShield = button && button->OnClick.IsEmpty();
      return IsLarge(*handler) && handler->InGroups().interactable && !isShield ? handler : nullptr;
    }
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

// A window's curtain waits for taps beside the window only, if that has other controls.
bool HasControlsBeside(const Object& curtain) {
  return std::ranges::any_of(curtain.Parent()->Children(),
                             [&](const Object* one) { return one != &curtain && HasControls(*one); });
}

// A window with buttons of its own may keep the taps beside them.
Flaw OfCover(Object& object) {
  const std::vector<Object*> hits = Pointer::WidgetsAt(ScreenRectOf(object).Centre());
  if (hits.empty() || hits[0] != &object || ControlAt(ScreenRectOf(object).Centre())) return {};
  const Object* const waiting = WaitingBelow(hits);
  if (!waiting || HasControls(BranchOf(object, *waiting))) return {};
  if (waiting->Get<WindowCurtain>() && HasControlsBeside(*waiting)) return {};
  return "swallows taps for " + waiting->Path();
}

// ---- windows

bool IsLive(const Object& control) {
  return control.InGroups().interactable && ControlAt(ScreenRectOf(control).Centre()) == &control;
}

bool IsOnHomesBars(const Object& control) {  // they stay live in front of a tab's own windows
  const auto& home = HomeSceneController::Instance();
  return home && (control.IsAtOrBelow(home->header->object) || control.IsAtOrBelow(home->tabBar->object));
}

bool HasOpenedLater(const Z8Window& window, Screenful earlier) {
  return std::ranges::none_of(earlier,
                              [&](const Seen& item) { return item.visual->object.IsAtOrBelow(window.object); });
}

// The foremost curtain keeps the player from all but its own window, unless something else covers that, too.
Flaw OfCurtain(const Object& control, Screenful behind) {
  const auto isCurtain = [](const Seen& item) { return item.visual->object.Get<WindowCurtain>() != nullptr; };
  const auto inFront = std::ranges::find_if(behind | std::views::reverse, isCurtain).base();
  if (inFront == behind.begin() || IsLarge(control) || !IsLive(control) || IsOnHomesBars(control)) return {};
  const Object& curtain = std::prev(inFront)->visual->object;
  const Object& window = curtain.Children().empty() ? *curtain.Parent() : curtain;
  const auto covers = [&](const Seen& item) {
    return item.visual->TakesTaps() && IsLarge(item.visual->object) && !item.visual->object.IsAtOrBelow(window);
  };
  if (control.IsAtOrBelow(window) || std::any_of(inFront, behind.end(), covers)) return {};
  const auto* const own = control.GetInParents<Z8Window>();
  if (own && HasOpenedLater(*own, {behind.begin(), inFront})) return {};
  return "stays live in front of " + curtain.Path();
}

}  // namespace

std::vector<std::string> ReviewScreen(const std::set<std::string>& standIns) {
  std::vector<std::string> flaws;
  const std::vector<Seen> all = LookAtScreen();
  for (size_t i = 0; i < all.size(); ++i) {
    const Seen& seen = all[i];
    const Visual& visual = *seen.visual;
    Object& object = visual.object;
    const auto note = [&](const Flaw& flaw) {
      if (flaw) flaws.push_back(fmt::format("{} {}", object.Path(), *flaw));
    };
    if (IsControl(seen)) {
      note(OfControl(object, seen.clip));
      note(OfHalves(object));
      note(OfCurtain(object, Screenful(all).first(i)));
    }
    if (!seen.rect.Overlaps(WholeScreen())) continue;
    if (visual.TakesTaps()) note(OfCover(object));
    if (const auto* text = dynamic_cast<const Text*>(&visual)) note(OfText(*text, seen.clip));
    if (const auto* image = dynamic_cast<const Image*>(&visual)) note(OfImage(*image, standIns));
    if (seen.letters.empty()) continue;
    note(OfEdges(seen.letters));
    note(OfHiddenText(seen, Screenful(all).subspan(i + 1)));
    note(OfCrossedText(seen, Screenful(all).first(i)));
    note(OfPlate(seen, Screenful(all).first(i)));
    note(OfNeighbours(seen, all));
  }
  return flaws;
}

}  // namespace Walks
