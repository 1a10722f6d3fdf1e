#include "engine/draw/hiding.h"

#include "engine/draw/outline.h"
#include "engine/draw/painting_costs.h"
#include "engine/draw/view_space.h"

using namespace PaintingCosts;

// ---- with the scissors

void PaintAround(Rect plate, Rect bounds, const Affine& view, Stencil& stencil, const std::function<void()>& paint) {
  if (ShareOf(Common(plate, bounds)) < std::min(leastCutOut, ShareOf(bounds))) return paint();
  const Vec2 low = plate.Min(), high = plate.Max();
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
  if (!isSeen) stencil.Within(fromView * Affine::Onto({}), paint);  // its textures stay on the card
}

// ---- with the depth test

// Everything is painted around the largest plate, so it isn't among them, nor is what lies under such a one.
std::vector<Hider> HidersOf(const BatchList& batches) {
  std::vector<Hider> hiders;
  for (const Batch& batch : batches.batches) {
    if (Common(batch.plateAbove, batch.bounds) == batch.bounds) continue;
    for (const Occluder& one : batch.occluders)
      if (one.layersBelow > leastBelow && (AreaOf(one.plate) == 0 || one.plate != batches.largestPlate))
        hiders.push_back({batch, one, batches.view});
    if (!batch.through) continue;
    for (const Batch& part : batch.through->batches)
      for (const Occluder& one : part.occluders) hiders.push_back({batch, one, batch.through->view});
  }
  return hiders;
}

static float SavedBy(const std::vector<Hider>& hiders) {
  float saved = 0;
  for (const auto& [batch, occluder, view] : hiders) {
    float hidden = 0;
    for (const Quad& part : occluder.parts) hidden += ShareOf(part, view);
    saved += std::min(hidden, ShareOf(batch.bounds)) * (occluder.layersBelow * hiddenLayer - depth);
  }
  return saved;
}

static bool ShareScissors(const Batch& a, const Batch& b) {
  return &a == &b || (!a.through && !b.through && a.run->clip == b.run->clip);
}

static void Hide(const std::vector<Hider>& hiders, Occlusion& occlusion, Stencil stencil, int shift) {
  for (size_t i = 0; i < hiders.size(); ++i) {
    const auto& [batch, occluder, view] = hiders[i];
    for (const Quad& part : occluder.parts) occlusion.Add(part, view, occluder.quad + batch.shift + shift);
    if (i + 1 < hiders.size() && ShareScissors(batch, hiders[i + 1].batch)) continue;
    stencil.Confine(*batch.run);
    const auto paint = [&] { occlusion.Paint(); };
    batch.through ? stencil.Within(PlaceOf(*batch.run->visual), paint) : paint();
  }
}

std::unique_ptr<Occlusion> HideCovered(const BatchList& batches, const BatchList* above, RenderTexture* target,
                                       Vec2 size) {
  constexpr int inFront = 1 << 20;  // of all quads of the lower list
  const std::vector<Hider> hiders = HidersOf(batches), hidersAbove = above ? HidersOf(*above) : std::vector<Hider>();
  if (SavedBy(hiders) + SavedBy(hidersAbove) <= depthBuffer) return nullptr;
  auto occlusion = std::make_unique<Occlusion>(target);
  Hide(hiders, *occlusion, {batches.list, batches.view, target, size}, 0);
  if (above) Hide(hidersAbove, *occlusion, {above->list, above->view, target, size}, inFront);
  return occlusion;
}
