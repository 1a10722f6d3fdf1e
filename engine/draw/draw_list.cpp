/*
 * Keeps the quads of the visuals in painting order, once in their own space and once in the world,
 * and sends the latter to the buffer. Update rebuilds the list if the order is new, and otherwise
 * refreshes just the marked visuals in place, falling back to a rebuild when one outgrows its
 * room. A visual's firstRun_ leads to its runs and its mark, and the runs index both arrays of
 * quads. Rebuild swaps now_ and before_, so that it can copy what needs no new drawing.
 */
#include "engine/draw/draw_list.h"

#include <limits>

#include "engine/draw/packed_texture.h"
#include "engine/draw/shader.h"
#include "engine/draw/visual.h"
#include "engine/guard.h"
#include "engine/world.h"

const Material* DrawList::Run::Material() const {
  const auto* const material = visual->GetMaterial().Get();
  return material && !material->GetShader().IsIdle(*material) ? material : nullptr;
}

bool DrawList::Content::Holds(const Visual& visual) const {
  // firstRun_ may be out of date, so the run must point back to the visual. The marks are counted
  // because now_ has none until its rebuild is complete.
  return visual.firstRun_ >= 0 && visual.firstRun_ < std::ssize(marks) && runs[visual.firstRun_].visual == &visual;
}

void DrawList::Mark(const Visual& visual) {
  for (Content* content : {&now_, &before_})  // while the list is rebuilt, the visual is in one of the two
    if (content->Holds(visual)) content->marks[visual.firstRun_] = isMarked_ = true;
}

const DrawOrder& DrawList::Order() {
  World& world = World::Current();
  if (isOrderStale_ || treeVersion_ != world.treeVersion) {
    order_.Walk(world);
    treeVersion_ = world.treeVersion;
    isOrderStale_ = false;
    isOrderNew_ = true;
  }
  return order_;
}

void DrawList::Update(bool sends) {
  Order();
  cuttable_ = PackedTexture::TakeNew();
  if (!cuttable_.empty()) MarkCuttable();
  // Rebuild heeds the marks too: AppendFormer reads them from before_.
  if (isOrderNew_)
    Rebuild();
  else if (std::exchange(isMarked_, false))
    RefreshMarked();
  mesh_.Clear();  // releases the last texture
  sends ? buffer_.Send(now_.seen) : buffer_.TouchAll();
}

// Returns all runs of the visual whose first run is at this index.
template <class Runs>
static auto RunsAt(Runs& runs, size_t first) {
  size_t end = first + 1;
  while (end < runs.size() && runs[end].visual == runs[first].visual) ++end;
  return std::span(runs).subspan(first, end - first);
}

std::span<const DrawList::Run> DrawList::Of(const Visual& visual) const {
  return now_.Holds(visual) ? RunsAt(now_.runs, visual.firstRun_) : std::span<const Run>();
}

static bool LeavesClearPixelsClear(const Material* material) {
  // Cutting is allowed only where the material would paint nothing on the clear pixels that are
  // cut away.
  return !material || (material->GetShader().StaysInside() && !material->Has("_MainTex"));
}

void DrawList::Draw(Visual& visual) {
  mesh_.Clear();
  // Cleared first, so that it stays set if the drawing makes the shape stale again.
  visual.isShapeStale_ = false;
  visual.drawnRect_ = visual.object.LocalRect();
  Guard(&visual.object, [&] { visual.Draw(mesh_); });
  if (LeavesClearPixelsClear(visual.GetMaterial().Get()))
    if (std::optional<Mesh> cut = CutToOutlines(mesh_)) mesh_ = std::move(*cut);
  if (mesh_.Parts().empty()) mesh_.Use({});  // each visual needs a run, even an empty one, so that it can be marked
}

bool DrawList::MustDraw(const Visual& visual, const Run& former) const {
  // A new place or tint alone needs no drawing, as PutInWorld applies both to the stored local
  // quads.
  return areShapesStale_ || visual.isShapeStale_ || visual.drawnRect_ != visual.object.LocalRect() ||
         IsCuttable(former);
}

bool DrawList::IsCuttable(const Run& run) const {
  return std::ranges::find(cuttable_, run.texture.Get()) != cuttable_.end();
}

// Marks visuals whose sprites can be cut to their outlines by now. Only visuals with a single run are cut.
void DrawList::MarkCuttable() {
  // A mark belongs to the visual's first run, where RefreshMarked expects it.
  for (size_t i = 0; i < now_.runs.size(); ++i)
    if (IsCuttable(now_.runs[i]) && (i == 0 || now_.runs[i - 1].visual != now_.runs[i].visual))
      now_.marks[i] = isMarked_ = true;
}

// ---- visuals that change where they stand

void DrawList::RefreshMarked() {
  for (size_t i = 0; i < now_.marks.size(); ++i) {
    if (!now_.marks[i]) continue;
    // Unset before drawing, so that a mark made meanwhile lasts until the next update.
    now_.marks[i] = false;
    const auto runs = RunsAt(now_.runs, i);
    if (MustDraw(*runs.front().visual, runs.front()) && !DrawInPlace(runs)) return Rebuild();
    for (Run& run : runs) PutInWorld(run);
    // Includes the spare room, which PutInWorld has blanked.
    buffer_.Touch(runs.front().first, runs.back().first + runs.back().room);
  }
}

// Draws the visual again in its former place in the list. Returns false if it needs more room than it has there.
bool DrawList::DrawInPlace(std::span<Run> runs) {
  Visual& visual = *runs.front().visual;
  Draw(visual);
  const auto& parts = mesh_.Parts();
  const auto fits = [](const Run& run, const Mesh::Part& part) { return part.count <= run.room; };
  // Also false if the number of parts differs from that of the runs.
  if (!std::ranges::equal(runs, parts, fits)) {
    // The mark is gone and Draw has just reset this flag; without it, Rebuild would copy the old
    // quads.
    visual.isShapeStale_ = true;
    return false;
  }
  const Quad* from = mesh_.Quads().data();
  for (size_t i = 0; i < parts.size(); ++i) {
    runs[i].texture = parts[i].texture;
    runs[i].count = parts[i].count;
    std::copy_n(from, parts[i].count, now_.local.begin() + runs[i].first);
    from += parts[i].count;
  }
  return true;
}

// ---- all visuals in a new order

static Quad UnitQuad() {
  constexpr uint32_t white = 0xffffffff;
  return {Vertex{{0, 0}, {0, 0}, white}, Vertex{{0, 1}, {0, 1}, white}, Vertex{{1, 1}, {1, 1}, white},
          Vertex{{1, 0}, {1, 0}, white}};
}

void DrawList::Rebuild() {
  isOrderNew_ = false;
  std::swap(now_, before_);
  now_.runs.clear();
  now_.marks.clear();
  now_.local.clear();
  now_.seen.clear();
  // Quad 0 is the unit square and belongs to no visual, so the runs start at 1.
  now_.local.emplace_back();
  now_.seen.push_back(UnitQuad());
  const auto found = order_.Found();
  for (size_t i = 0; i < found.size(); ++i) {
    if (i == order_.OverlayBegin()) overlayBegin_ = now_.runs.size();
    const Visual& visual = *found[i].visual;
    const bool isKnown = before_.Holds(visual) && !MustDraw(visual, before_.runs[visual.firstRun_]);
    isKnown ? AppendFormer(found[i]) : AppendDrawn(found[i]);
  }
  // Without anything in the overlay, the loop never meets its beginning.
  if (order_.OverlayBegin() == found.size()) overlayBegin_ = now_.runs.size();
  areShapesStale_ = false;
  now_.marks.resize(now_.runs.size());
  before_.marks.clear();
  before_.runs.clear();  // releases their textures
  buffer_.TouchAll();
}

static void TakeOver(const DrawOrder::Item& item, DrawList::Run& run) {
  // These can change without a new drawing, so they are read anew, also for copied runs.
  run.clip = item.clip;
  run.isShown = item.isShown;
  run.maskMode = item.visual->GetMaskMode();
}

void DrawList::AppendDrawn(const DrawOrder::Item& item) {
  Visual& visual = *item.visual;
  const bool grows = before_.Holds(visual);  // it was in the list already, so it may grow again: leave it some room
  Draw(visual);
  // Set only after drawing, because before_ is searched with the old index.
  visual.firstRun_ = int(now_.runs.size());
  const Quad* from = mesh_.Quads().data();
  for (const Mesh::Part& part : mesh_.Parts()) {
    // If the visual was here before, a part of 10 quads gets room for 15, a single quad just for
    // 1.
    const int first = int(now_.local.size()), room = part.count + (grows ? part.count / 2 : 0);
    now_.runs.push_back({&visual, part.texture, first, part.count, room});
    TakeOver(item, now_.runs.back());
    now_.local.insert(now_.local.end(), from, from + part.count);
    now_.local.resize(first + room);
    now_.seen.resize(first + room);
    PutInWorld(now_.runs.back());
    from += part.count;
  }
}

void DrawList::AppendFormer(const DrawOrder::Item& item) {
  const int first = std::exchange(item.visual->firstRun_, int(now_.runs.size()));
  const bool isChanged = before_.marks[first];
  for (Run& former : RunsAt(before_.runs, first)) {
    Run& run = now_.runs.emplace_back(std::move(former));
    // run.first still counts in before_ here. With 116 quads after copying and room for 15, it
    // then becomes 101.
    const auto copy = [&](const std::vector<Quad>& from, std::vector<Quad>& to) {
      to.insert(to.end(), from.begin() + run.first, from.begin() + run.first + run.room);
    };
    copy(before_.local, now_.local);
    copy(before_.seen, now_.seen);
    run.first = int(now_.local.size()) - run.room;
    TakeOver(item, run);
    // Otherwise the copied world quads and bounds still hold.
    if (isChanged) PutInWorld(run);
  }
}

// ---- from a visual's own space into the world

static uint32_t Multiply(uint32_t a, uint32_t b) {
  uint32_t product = 0;
  for (int shift = 0; shift < 32; shift += 8) {
    // Divides by 255 with rounding, without a division: 255 * 255 + 128 = 65153, plus 254 is
    // 65407, and shifted by 8 that is 255.
    const uint32_t exact = (a >> shift & 0xff) * (b >> shift & 0xff) + 128;
    product |= (exact + (exact >> 8)) >> 8 << shift;
  }
  return product;
}

// Returns the quad's bounds.
static std::pair<Vec2, Vec2> Transform(const Affine& place, uint32_t tint, const Quad& from, Quad& to) {
  constexpr uint32_t white = 0xffffffff;
  for (size_t i = 0; i < 4; ++i) {
    const Vec2 at = from[i].position;
    to[i].position = place.xAxis.Flat() * at.x + place.yAxis.Flat() * at.y + place.origin.Flat();
    to[i].uv = from[i].uv;
    to[i].colour = tint == white ? from[i].colour : Multiply(from[i].colour, tint);
  }
  const auto [left, right] = std::minmax({to[0].position.x, to[1].position.x, to[2].position.x, to[3].position.x});
  const auto [bottom, top] = std::minmax({to[0].position.y, to[1].position.y, to[2].position.y, to[3].position.y});
  return {{left, bottom}, {right, top}};
}

void DrawList::PutInWorld(Run& run) {
  constexpr float far = std::numeric_limits<float>::infinity();
  if (whenChanged) whenChanged(*run.visual);
  const Object& object = run.visual->object;
  // A visual that draws its own colour is still faded by its groups.
  const Colour own = run.visual->DrawsOwnColour() ? Colour() : run.visual->GetColour();
  const uint32_t tint = PackColour(own.WithAlpha(own.a * object.InGroups().alpha));
  const int seen = tint >> 24 == 0 ? 0 : run.count;  // a transparent visual has no bounds
  const Affine& place = object.ToWorld();
  // An empty box, inside out: the first quad sets it, and if none does, Chooser skips the run.
  run.low = {far, far};
  run.high = {-far, -far};
  for (int i = run.first; i < run.first + seen; ++i) {
    const auto [low, high] = Transform(place, tint, now_.local[i], now_.seen[i]);
    run.low = {std::min(run.low.x, low.x), std::min(run.low.y, low.y)};
    run.high = {std::max(run.high.x, high.x), std::max(run.high.y, high.y)};
  }
  // Blanks the unused room and the quads of transparent visuals, because a batch may run on across
  // short gaps and would paint what is left there.
  std::fill_n(now_.seen.begin() + run.first + seen, run.room - seen, Quad());
}
