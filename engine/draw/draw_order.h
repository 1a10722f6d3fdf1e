// The order in which visuals are drawn: by layer, then by order, then by position in the tree. The last lies in front.
#pragma once

#include <deque>

#include "engine/field_value.h"

class RectMask;
class Visual;
class World;

enum class DrawLayer { Default, UI, Effects, Top };
std::span<const EnumName<DrawLayer>> NamesOf(DrawLayer);
DrawLayer LayerNamed(std::string_view name);  // "Default" for a name that doesn't exist, which is logged

struct DrawKey {
  DrawLayer layer = DrawLayer::Default;
  int order = 0;
  auto operator<=>(const DrawKey&) const = default;
};

// Where a visual is seen: everywhere, or only inside or outside of the sprite masks (see SpriteMask).
enum class MaskMode : uint8_t { None, Inside, Outside };
std::span<const EnumName<MaskMode>> NamesOf(MaskMode);

struct Clipping {  // one mask, of one of two kinds, inside those around it
  const Clipping* outer = nullptr;
  const RectMask* rect = nullptr;
  const Visual* picture = nullptr;
};

// The walk through the tree that finds all visuals, back to front. Components take part in OnArrange.
class DrawOrder {
 public:
  void Add(Visual& visual) { found_.push_back({{}, &visual}); }
  void AddSpriteMask(Visual& visual);
  // How the component's object and all below it are drawn:
  void PlaceAt(DrawKey key) { here_.key = key; }
  void DrawTogether(DrawKey key);  // sorted among themselves, then drawn as one
  void ClipBelow(const RectMask& mask) { ClipBelow({here_.clipBelow, &mask}); }
  void ClipBelow(const Visual& picture, bool isShown);  // isShown: whether the masking picture itself is visible, too

  struct Item {
    DrawKey key;
    Visual* visual;
    const Clipping* clip = nullptr;
    bool isShown = true;  // false: it serves only as a mask
  };
  void Walk(World& world);
  std::span<const Item> Found() const { return found_; }
  size_t OverlayBegin() const { return overlayBegin_; }  // the index in Found() at which World::Overlay begins
  const std::vector<const Visual*>& SpriteMasks() const { return spriteMasks_; }

 private:
  struct Scope {
    DrawKey key;
    const Clipping *clip = nullptr, *clipBelow = nullptr;
    std::optional<DrawKey> block;  // the key of what DrawTogether draws as one
    bool isShown = true;
  };
  void Visit(const Object& object, const Scope& above);
  void SortFrom(size_t begin);
  void ClipBelow(const Clipping& clip) { here_.clipBelow = &clips_.emplace_back(clip); }

  Scope here_;
  std::vector<Item> found_;
  size_t overlayBegin_ = 0;
  std::deque<Clipping> clips_;
  std::vector<const Visual*> spriteMasks_;
};
