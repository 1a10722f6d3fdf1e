/*
 * Collects the visuals of all active objects, back to front. At each object the running components
 * report through OnArrange, which changes here_; Visit applies that scope to the object's own
 * items and hands it down to the children.
 */
#include "engine/draw/draw_order.h"

#include "core/log.h"
#include "engine/draw/visual.h"
#include "engine/guard.h"
#include "engine/world.h"

static constexpr EnumName<DrawLayer> layerNames[] = {
    {"Default", DrawLayer::Default}, {"UI", DrawLayer::UI}, {"Effects", DrawLayer::Effects}, {"Top", DrawLayer::Top}};

std::span<const EnumName<DrawLayer>> NamesOf(DrawLayer) { return layerNames; }

static constexpr EnumName<MaskMode> modeNames[] = {
    {"none", MaskMode::None}, {"inside", MaskMode::Inside}, {"outside", MaskMode::Outside}};

std::span<const EnumName<MaskMode>> NamesOf(MaskMode) { return modeNames; }

DrawLayer LayerNamed(std::string_view name) {
  for (const auto& [known, layer] : layerNames)
    if (known == name) return layer;
  Log::Error("no draw layer is called {}", name);
  return DrawLayer::Default;
}

// Scene and kept objects are sorted together, the overlay by itself, so no key can move an item
// across overlayBegin_. Clearing clips_ invalidates the clip pointers of the previous walk's
// items.
void DrawOrder::Walk(World& world) {
  found_.clear();
  clips_.clear();
  spriteMasks_.clear();
  Visit(world.Scene(), {});
  Visit(world.Kept(), {});
  SortFrom(0);
  overlayBegin_ = found_.size();
  Visit(world.Overlay(), {});
  SortFrom(overlayBegin_);
}

void DrawOrder::Visit(const Object& object, const Scope& above) {
  if (!object.IsActive() || object.IsEnding()) return;
  const size_t begin = found_.size();
  here_ = {above.key, above.clipBelow, above.clipBelow};
  for (Component* component : object.Components())
    if (component->IsRunning() && component->Type().Has(Hook::Arrange))
      Guard(&object, [&] { component->OnArrange(*this); });
  // Copied, because visiting the children overwrites here_.
  const Scope here = here_;
  for (Item& own : std::span(found_).subspan(begin)) {
    const DrawKey key = own.visual->GetDrawKey();
    // The default key (Default, 0) counts as unset, so such a visual takes the key of its scope.
    own.key = key == DrawKey() ? here.key : key;
    own.clip = here.clip;
    own.isShown &= here.isShown;
  }
  for (const Object* child : object.children_) Visit(*child, here);
  if (!here.block) return;
  SortFrom(begin);
  // All items get the block's own key, so that they stay together when the surrounding items are sorted.
  for (Item& item : std::span(found_).subspan(begin)) item.key = *here.block;
}

void DrawOrder::SortFrom(size_t begin) {
  const auto items = std::span(found_).subspan(begin);
  // The sort must be stable: equal keys keep their order in the tree.
  if (!std::ranges::is_sorted(items, {}, &Item::key)) std::ranges::stable_sort(items, {}, &Item::key);
}

void DrawOrder::DrawTogether(DrawKey key) {
  // The block stands among its surroundings with this key, while inside it the keys start again
  // from the default.
  here_.block = key == DrawKey() ? here_.key : key;
  here_.key = {};
}

void DrawOrder::ClipBelow(const Visual& picture, bool isShown) {
  here_.isShown = isShown;
  ClipBelow({here_.clipBelow, nullptr, &picture});
}

void DrawOrder::AddSpriteMask(Visual& visual) {
  Add(visual);
  // Visit only combines this flag with the scope's by "and", so it stays false.
  found_.back().isShown = false;
  spriteMasks_.push_back(&visual);
}
