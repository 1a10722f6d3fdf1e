#include "engine/draw/batch_list.h"

#include <ranges>

#include "engine/draw/camera.h"
#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/painting_costs.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shader.h"
#include "engine/draw/view_space.h"
#include "engine/world.h"

using Run = DrawList::Run;

const RectMask* SoftMaskOf(const Run& run) {
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    if (clip->rect && clip->rect->softness != Vec2{}) return clip->rect;
  return nullptr;
}

static bool IsAlike(const Run& a, const Run& b) {
  return a.texture == b.texture && a.Material() == b.Material() && a.clip == b.clip && a.maskMode == b.maskMode &&
         !(a.Material() && a.Material()->GetShader().UsesPlace());
}

static Rect BoundsOf(const Run& run, const Affine& view) {
  const Affine place = view * Affine::Onto({run.low.x, run.low.y, run.high.x - run.low.x, run.high.y - run.low.y});
  const Vec2 from = place.origin.Flat(), x = place.xAxis.Flat(), y = place.yAxis.Flat();
  const Vec2 low = from + Vec2{std::min(x.x, 0.f) + std::min(y.x, 0.f), std::min(x.y, 0.f) + std::min(y.y, 0.f)};
  return Common(wholeView, {low.x, low.y, std::abs(x.x) + std::abs(y.x), std::abs(x.y) + std::abs(y.y)});
}

// ---- what hides everything below it

// Returns whether a square between (0, 0) and (1, 1) that `place` puts into the world covers all pixels of the view.
static bool Fills(const Affine& place, const Affine& view) {
  constexpr float edge = 1 - 1e-4f;  // a pixel is covered if its middle is
  // Leaves out the origin, because a transform with size 0 maps everything to it.
  constexpr Rect square{1e-9f, 1e-9f, 1, 1};
  const Affine fromView = (view * place).Inverse();
  for (const Vec2 corner : {Vec2{-edge, -edge}, {-edge, edge}, {edge, edge}, {edge, -edge}})
    if (!square.Contains((fromView * Vec3(corner)).Flat())) return false;
  return true;
}

static bool IsCover(const DrawList& list, const Run& run, const Affine& view) {
  if (run.count != 1 || run.Material() || run.maskMode != MaskMode::None || SoftMaskOf(run)) return false;
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    if (!clip->rect || !Fills(clip->rect->Place(), view)) return false;
  const Quad& quad = list.FirstQuadOf(run);
  return Fills(PlaceOf(quad), view) && IsOpaque(quad, run.texture.Get());
}

// ---- what a camera sees, in place of its texture

static bool IsPlain(const Batch& batch) {
  const Run& run = *batch.run;
  return !run.Material() && !run.clip && run.maskMode == MaskMode::None && !batch.through;
}

// Returns the camera that fills this texture, if it does so on a clear background.
static const Camera* CameraOf(const Texture* film) {
  const auto fills = [&](const Camera* camera) { return camera->Target().Get() == film; };
  const auto& cameras = World::Current().renderer->cameras;
  const auto found = std::ranges::find_if(cameras, fills);
  return found != cameras.end() && (*found)->Background().a == 0 ? *found : nullptr;
}

static std::unique_ptr<BatchList> Through(const DrawList& list, const Run& run, const Affine& view) {
  const auto* const picture = dynamic_cast<const RawImage*>(run.visual);
  const Camera* const camera = picture && run.texture ? CameraOf(run.texture.Get()) : nullptr;
  if (!camera || picture->Uv() != Rect{0, 0, 1, 1} || run.Material() || SoftMaskOf(run)) return nullptr;
  if (list.FirstQuadOf(run)[0].colour >> 24 != 0xff) return nullptr;
  const Affine place = view * PlaceOf(*run.visual);
  if (place.xAxis.y != 0 || place.yAxis.x != 0) return nullptr;  // a turned picture can't be cut out with the scissors
  auto through = std::make_unique<BatchList>(ChooseBatches(list, *camera, true));
  if (through->batches.empty() || !std::ranges::all_of(through->batches, IsPlain)) return nullptr;
  through->view = place * Affine::Onto({0.5f, 0.5f, 0.5f, 0.5f}) * camera->View();
  return through;
}

// ---- one run after the other

namespace {

// More quads than a view ever has; the depth buffer has room for eight such levels.
constexpr int quadsOfLevel = 1 << 18;

class Chooser {
 public:
  Chooser(const DrawList& list, const Affine& view, int level, bool isThrough)
      : chosen_{list, view},
        finder_(list, view, isThrough || level > 0),
        isThrough_(isThrough),
        shift_(level * quadsOfLevel) {
    const Affine seen = view.Inverse();
    const Vec2 reach{std::abs(seen.xAxis.x) + std::abs(seen.yAxis.x), std::abs(seen.xAxis.y) + std::abs(seen.yAxis.y)};
    low_ = seen.origin.Flat() - reach;
    high_ = seen.origin.Flat() + reach;
  }

  void Add(const Run& run) {
    if (run.high.x <= low_.x || run.high.y <= low_.y || run.low.x >= high_.x || run.low.y >= high_.y) return;
    const Rect bounds = BoundsOf(run, chosen_.view);
    if (!run.isShown)
      goesOn_ = false;
    else if (ShareOf(bounds) > 0.99f && IsCover(chosen_.list, run, chosen_.view))
      AddCover(run, bounds);
    else if (goesOn_ && IsAlike(*Last().run, run) && run.first <= Last().end + PaintingCosts::shortGap)
      Extend(run, bounds);
    else if (auto through = isThrough_ ? nullptr : Through(chosen_.list, run, chosen_.view))
      AddThrough(run, bounds, std::move(through));
    else
      Begin(run, bounds);
  }

  BatchList Finish() { return std::move(chosen_); }

 private:
  Batch& Last() { return chosen_.batches.back(); }

  Batch& Append(const Run& run, Rect bounds) {
    return chosen_.batches.emplace_back(
        Batch{.run = &run, .first = run.first, .end = run.first + run.count, .bounds = bounds, .shift = shift_});
  }

  void AddCover(const Run& run, Rect bounds) {
    chosen_.batches.clear();
    finder_.AddCover();
    Append(run, bounds).isCover = true;
    goesOn_ = false;
  }

  void Begin(const Run& run, Rect bounds) {
    finder_.Add(run, bounds, Append(run, bounds).occluders);
    goesOn_ = true;
  }

  void Extend(const Run& run, Rect bounds) {
    Last().end = run.first + run.count;
    Last().bounds = Around(Last().bounds, bounds);
    finder_.Add(run, bounds, Last().occluders);
  }

  void AddThrough(const Run& run, Rect bounds, std::unique_ptr<BatchList> through) {
    const int first = through->batches.front().first, count = through->batches.back().end - first;
    Batch& batch = Append(run, bounds);
    batch.through = std::move(through);
    batch.shift += run.first - first;
    shift_ += count;
    finder_.AddLayer(bounds);
    goesOn_ = false;
  }

  BatchList chosen_;
  OccluderFinder finder_;
  Vec2 low_, high_;      // the view's corners in the world
  bool goesOn_ = false;  // whether the last batch can take more quads
  // Such a list doesn't paint further cameras in place of their textures, as one could even show itself.
  const bool isThrough_;
  int shift_;
};

}  // namespace

static BatchList Choose(std::span<const Run> runs, Chooser chooser) {
  for (const Run& run : runs) chooser.Add(run);
  return chooser.Finish();
}

BatchList ChooseBatches(const DrawList& list, std::span<const Run> runs, const Affine& view, int level) {
  return Choose(runs, {list, view, level, false});
}

BatchList ChooseBatches(const DrawList& list, const Camera& camera, bool isThrough) {
  const bool seesOverlay = camera.Target() && camera.object.IsAtOrBelow(World::Current().Overlay());
  return Choose(seesOverlay ? list.OfOverlay() : list.OfWorld(), {list, camera.View(), 0, isThrough});
}
