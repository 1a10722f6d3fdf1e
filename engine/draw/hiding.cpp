/*
 * Finds out which areas and quads in front hide what lies behind, and decides whether using them
 * pays. FindPlates runs first, since HidersOf reads plateAbove. HideCovered then gathers the
 * hiders of all levels, weighs the saving against the cost, and only then writes them into the
 * depth buffer.
 */
#include "engine/draw/hiding.h"

#include <ranges>

#include "engine/draw/outline.h"
#include "engine/draw/painting_costs.h"
#include "engine/draw/view_space.h"

using namespace PaintingCosts;

// ---- with the scissors

void FindPlates(std::span<BatchList> levels) {
  // The plates in front of the current batch. The loops run from front to back, and a batch adds
  // its own plates only after its choice, so it never hides itself.
  std::vector<Rect> above;
  for (BatchList& level : levels | std::views::reverse)
    for (Batch& batch : level.batches | std::views::reverse) {
      const auto covered = [&](Rect plate) { return AreaOf(Common(plate, batch.bounds)); };
      if (!above.empty()) batch.plateAbove = *std::ranges::max_element(above, {}, covered);
      if (batch.isCover) above.push_back(wholeView);
      for (const Occluder& one : batch.occluders)
        if (AreaOf(one.plate) > 0) above.push_back(one.plate);
    }
}

void PaintAround(Rect plate, Rect bounds, const Affine& view, Stencil& stencil, const std::function<void()>& paint) {
  // The smaller of the two limits counts, so a tiny batch that is wholly covered is still cut out.
  if (ShareOf(Common(plate, bounds)) < std::min(leastCutOut, ShareOf(bounds))) return paint();
  const Vec2 low = plate.Min(), high = plate.Max();
  // Below, above, left and right of the plate, in a view from -1 to 1. The strips don't overlap,
  // so no pixel is blended twice. A plate from (-0.5, -0.5) to (0.5, 0.5) leaves two strips of 2
  // by 0.5 and two of 0.5 by 1.
  const Rect sides[] = {{-1, -1, 2, low.y + 1},
                        {-1, high.y, 2, 1 - high.y},
                        {-1, low.y, low.x + 1, plate.height},
                        {high.x, low.y, 1 - high.x, plate.height}};
  const Affine fromView = view.Inverse();
  bool isSeen = false;
  for (const Rect& side : sides) {
    if (AreaOf(Common(side, bounds)) <= 0) continue;
    isSeen = true;
    stencil.Within(fromView * Affine::Onto(side), paint);
  }
  // Paints nothing, but marks the textures as used, so that they stay on the card.
  if (!isSeen) stencil.Within(fromView * Affine::Onto({}), paint);
}

// ---- with the depth test

std::vector<Hider> HidersOf(const BatchList& batches) {
  // Hiders refer to the batches, occluders and views, so the lists must outlive them.
  std::vector<Hider> hiders;
  const auto add = [&](const Batch& batch, const std::vector<Occluder>& occluders, const Affine& view) {
    for (const Occluder& one : occluders)
      for (const Quad& part : one.parts)
        if (one.layersBelow > leastBelow && !Covers(batch.plateAbove, BoundsOf(part, view)))
          hiders.push_back({batch, one, part, view});
  };
  for (const Batch& batch : batches.batches) {
    add(batch, batch.occluders, batches.view);
    if (!batch.through || AreaOf(Uncut(*batch.run, batches.view)) == 0) continue;
    // Occluders seen through a batch use the inner list's view, but the outer batch's clipping and
    // shift.
    for (const Batch& part : batch.through->batches) add(batch, part.occluders, batch.through->view);
  }
  return hiders;
}

static float SavedBy(const std::vector<Hider>& hiders) {
  float saved = 0;
  // Each hider saves its visible share, at most that of its batch, times the layers below, less
  // the cost of writing it. A single term can be negative.
  for (const auto& [batch, occluder, part, view] : hiders)
    saved += std::min(ShareOf(part, view), ShareOf(batch.bounds)) * (occluder.layersBelow * hiddenLayer - depth);
  return saved;
}

static bool ShareScissors(const Batch& a, const Batch& b) {
  return &a == &b || (!a.through && !b.through && a.run->clip == b.run->clip);
}

static void Hide(const std::vector<Hider>& hiders, Occlusion& occlusion, Stencil stencil) {
  for (size_t i = 0; i < hiders.size(); ++i) {
    const auto& [batch, occluder, part, view] = hiders[i];
    occlusion.Add(part, view, occluder.quad + batch.shift);
    // Neighbours with the same clipping are gathered and painted in one go. The last hider always
    // paints what is left.
    if (i + 1 < hiders.size() && ShareScissors(batch, hiders[i + 1].batch)) continue;
    stencil.Confine(*batch.run);
    const auto paint = [&] { occlusion.Paint(); };
    batch.through ? stencil.Within(PlaceOf(*batch.run->visual), paint) : paint();
  }
}

std::unique_ptr<Occlusion> HideCovered(std::span<const BatchList> levels, RenderTexture* target, Vec2 size) {
  std::vector<std::vector<Hider>> hiders;
  float saved = 0;
  for (const BatchList& level : levels) saved += SavedBy(hiders.emplace_back(HidersOf(level)));
  // All levels share one depth buffer, so its cost is set once against their total saving.
  if (saved <= depthBuffer) return nullptr;
  auto occlusion = std::make_unique<Occlusion>(target);
  for (size_t i = 0; i < levels.size(); ++i)
    Hide(hiders[i], *occlusion, {levels[i].list, levels[i].view, target, size});
  return occlusion;
}
