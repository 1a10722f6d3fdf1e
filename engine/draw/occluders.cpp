/*
 * Picks the quads of a view that are worth using as occluders and estimates how many layers each
 * one hides. For each run, Add measures the layers below, appends the run's own layer and then
 * searches its quads for opaque parts. A large opaque quad also becomes a plate and turns the
 * run's layer into an opaque one, which lowers the estimates for whatever lies above it.
 */
#include "engine/draw/occluders.h"

#include <ranges>

#include "engine/draw/camera.h"
#include "engine/draw/mask.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/painting_costs.h"
#include "engine/draw/renderer.h"
#include "engine/draw/view_space.h"
#include "engine/world.h"

using namespace PaintingCosts;
using Run = DrawList::Run;

Rect Uncut(const Run& run, const Affine& view) {
  // A masked run without clips stays empty, and one soft or missing rectangle in the chain empties
  // the result for good.
  Rect seen = run.maskMode == MaskMode::None ? wholeView : Rect{};
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    seen = Common(seen, clip->rect && clip->rect->softness == Vec2{} ? Upright(view * clip->rect->Place()) : Rect{});
  return seen;
}

static bool IsOnCard(Texture* texture) {
  auto* const packed = dynamic_cast<PackedTexture*>(texture);
  return !packed || packed->IsResident();
}

// Returns whether a camera fills this texture on an opaque background. Whatever is painted over that leaves it opaque.
static bool IsFilmedOnOpaque(const Texture* texture) {
  const auto films = [&](const Camera* camera) {
    return camera->Target().Get() == texture && camera->Background().a == 1;
  };
  return texture && std::ranges::any_of(World::Current().renderer->cameras, films);
}

OccluderFinder::OccluderFinder(const DrawList& list, const Affine& view, bool hasOthersBelow)
    : list_(list), view_(view), layers_{{hasOthersBelow ? wholeView : Rect()}} {}

void OccluderFinder::AddCover() { layers_ = {{wholeView}}; }

// Returns roughly how many layers were painted on these pixels so far, without those that an opaque layer hides
// already.
float OccluderFinder::LayersBelow(Rect bounds) const {
  // Goes from the top layer down; exposed is the share that no opaque layer hides yet. With costs
  // of 1, a full layer above an opaque one over half the bounds above another full one gives 1 +
  // 0.5 + 0.5 = 2.
  float shaded = 0, exposed = 1;
  for (const Layer& one : layers_ | std::views::reverse) {
    const float share = AreaOf(Common(one.area, bounds)) / AreaOf(bounds);
    shaded += one.cost * share * exposed;
    if (one.isOpaque) exposed *= 1 - share;
  }
  return shaded;
}

void OccluderFinder::Add(const Run& run, Rect bounds, std::vector<Occluder>& found) {
  if (ShareOf(bounds) < leastLayer) return;
  // Must come before AddLayer, or the run would count itself.
  const float below = LayersBelow(bounds);
  Texture* const texture = run.texture.Get();
  AddLayer(bounds, texture ? 1 : flatColour);
  const Rect uncut = Uncut(run, view_);
  // Such runs yield no occluders, but their layer still counts for those above.
  if (run.Material() || AreaOf(uncut) == 0 || !IsOnCard(texture)) return;
  const bool isFilm = IsFilmedOnOpaque(texture);
  const auto quads = list_.QuadsOf(run);
  for (size_t i = 0; i < quads.size(); ++i) {
    const Quad& quad = quads[i];
    if (ShareOf(quad, view_) < leastOccluder) continue;
    const bool isOpaqueFilm = isFilm && quad[0].colour >> 24 == 0xff;
    Occluder one{run.first + int(i), isOpaqueFilm ? std::vector{quad} : OpaquePartsOf(quad, texture), below};
    if (one.parts.empty()) continue;
    const Rect area = Common(Upright(view_ * PlaceOf(quad)), uncut);
    if (ShareOf(area) > leastPlate && (isOpaqueFilm || IsOpaque(quad, texture))) {
      one.plate = area;
      one.colour = OnlyColourOf(quad, texture);
      // Replaces the layer added above; if a run has several plates, the last one stays.
      layers_.back() = {area, true, one.colour ? flatColour : 1};
    }
    found.push_back(std::move(one));
  }
}
