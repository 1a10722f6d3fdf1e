// PackedTexture: the texture of a package's picture. It stays compressed until it is drawn, and gives its room on the
// graphics card back when others need it: templates hold the pictures of every screen that was ever opened.
#pragma once

#include <future>

#include "core/formats/package.h"
#include "engine/draw/outline.h"

class PackedTexture : public Texture {
 public:
  PackedTexture(const Picture& picture, SharedBytes file);  // `file` holds the picture's data
  ~PackedTexture() override;

  // Notes that the texture is used in this frame; does nothing for other kinds of textures.
  static void NoteUse(Texture* texture);
  static constexpr int64_t usualBudget = 192 << 20;
  static void KeepWithin(int64_t bytes);  // after a frame: evicts the least recently used, but none of the last seconds

  bool IsResident() const { return isResident_; }  // whether it is on the graphics card
  bool IsUnpacked();                               // whether it is unpacked; if not, another thread starts to unpack it
  bool IsReady();  // whether it can be painted now; also false when this frame has uploaded enough
  // Begins to unpack a picture that will be needed soon, and shown too briefly to wait for it then.
  static void Prefetch(const Asset<class Sprite>& picture);
  // Whether to wait for outlines that aren't known yet. Otherwise they become known when the texture is first painted,
  // and TakeNew then returns it.
  static inline bool waits = true;
  static std::vector<const Texture*> TakeNew();

  Bitmap Copy() const;  // unpacks a copy; can be called on any thread

  const SpriteOutline* OutlineOf(Rect uv);  // the outline of the sprite with exactly this area, or null
  // The opaque parts of the sprite that contains this area, in pixels.
  std::span<const Rect> OpaquePartsAround(Rect uv);
  bool IsOpaque(Rect uv);                     // false if that isn't known
  std::optional<uint32_t> ColourOf(Rect uv);  // the area's colour, if it is opaque and has only one colour

 private:
  struct Unpacked {
    std::unique_ptr<uint32_t[]> pixels;  // a bitmap would be cleared first, which takes as long as to unpack it
    std::vector<SpriteOutline> outlines;
  };
  Picture Packed() const;
  Unpacked Unpack(bool withOutlines) const;
  void Send(bool isNew) override;
  void Evict();
  const std::vector<SpriteOutline>& Outlines();
  Rect InPixels(Rect uv) const;
  int64_t ByteCount() const { return int64_t(Width()) * Height() * 4; }

  const SharedBytes file_;
  const std::string_view packed_;  // the compressed picture inside file_
  const bool isWebp_;
  std::vector<Rect> parts_;              // the areas of its sprites, in pixels
  std::vector<SpriteOutline> outlines_;  // the outline of each sprite, once the texture has been unpacked
  std::future<Unpacked> unpacking_;
  bool isResident_ = false;
  double lastUse_ = 0;
};

// The mesh without the clear corners of its large sprites; none if it has no such sprite.
std::optional<Mesh> CutToOutlines(const Mesh& mesh);
// Whether the quad is opaque when it is painted with the standard shader, and which parts of it are.
bool IsOpaque(const Quad& quad, Texture* texture);
std::vector<Quad> OpaquePartsOf(const Quad& quad, Texture* texture);
// The quad's only colour in the texture, if it has only one.
std::optional<uint32_t> OnlyColourOf(const Quad& opaque, Texture* texture);
