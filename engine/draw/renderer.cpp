/*
 * Draws frames from the draw list and the cameras. Each drawing makes a Round, which chooses
 * batches per camera, first fills the camera textures that those batches show, then paints or
 * merely rehearses. DrawFrame draws the whole screen and afterwards trims texture memory, while
 * DrawNow draws one camera completely. PaintQuads asks MayPaint back during painting, so isLive
 * decides whether pictures that aren't ready are skipped.
 */
#include "engine/draw/renderer.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"
#include "engine/draw/hiding.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/painter.h"
#include "engine/draw/view_space.h"
#include "engine/draw/visual.h"
#include "engine/world.h"

namespace {

// One round of drawing. A camera fills its texture just before that is first shown, and only once in a round.
class Round {
 public:
  Round(const DrawList& list, std::vector<Camera*> cameras, RenderTexture* screen, Vec2 screenSize, bool paints = true)
      : list_(list), waiting_(std::move(cameras)), screen_(screen), screenSize_(screenSize), paints_(paints) {}

  // Stacks the cameras without a target by ascending priority, equal ones in their given order,
  // with the overlay on top. The lowest one supplies the background, made opaque.
  void DrawScreen() {
    std::ranges::stable_sort(waiting_, {}, &Camera::Priority);
    std::vector<BatchList> levels;
    Colour background{0, 0, 0, 1};
    for (const Camera* camera : waiting_) {
      if (camera->Target()) continue;
      if (levels.empty()) background = camera->Background().WithAlpha(1);
      levels.push_back(ChooseBatches(list_, list_.OfWorld(), camera->View(), int(levels.size())));
    }
    // Maps pixels to the range from -1 to 1: with a width of 800, x = 0 becomes -1 and x = 800
    // becomes 1.
    const Affine view{{2 / screenSize_.x, 0}, {0, 2 / screenSize_.y}, {0, 0, 1}, {-1, -1}};
    levels.push_back(ChooseBatches(list_, list_.OfOverlay(), view, int(levels.size())));
    PaintLevels(levels, screen_, screenSize_, background);
  }

  void Draw(Camera& camera) {
    // Erased before anything is painted, so that a camera that sees its own texture, or two that
    // film each other, can't recurse endlessly.
    std::erase(waiting_, &camera);
    BatchList seen = ChooseBatches(list_, camera);
    RenderTexture* const target = camera.Target() ? camera.Target().Get() : screen_;
    PaintLevels({&seen, 1}, target, camera.PixelSize(), camera.Background());
  }

 private:
  void PaintLevels(std::span<BatchList> levels, RenderTexture* target, Vec2 size, Colour background) {
    FindPlates(levels);
    // Filming and hazes switch the framebuffer and the viewport, so both must be finished before
    // Begin sets them for this target.
    for (const BatchList& level : levels) FilmFor(level);
    if (!paints_) return void(std::ranges::for_each(levels, RehearsePainting));
    std::ranges::for_each(levels, PaintHazes);
    Begin(target, size, background);
    Paint(levels, target, size);
  }

  // Draws the waiting cameras whose textures appear in these batches, which may in turn film for
  // others. A camera whose texture is entirely covered keeps waiting, as a later batch may still
  // show it.
  void FilmFor(const BatchList& seen) {
    for (const Batch& batch : seen.batches) {
      if (Covers(batch.plateAbove, batch.bounds)) continue;
      if (batch.through) {
        FilmFor(*batch.through);
        continue;
      }
      const Texture* const shown = batch.run->texture.Get();
      // Without the test for null, a batch without a texture would match a camera without a
      // target.
      const auto films = [&](const Camera* camera) { return shown && camera->Target().Get() == shown; };
      const auto found = std::ranges::find_if(waiting_, films);
      if (found != waiting_.end()) Draw(**found);
    }
  }

  static void Begin(RenderTexture* target, Vec2 size, Colour background) {
    if (target)
      target->DrawInto();
    else
      glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, int(size.x), int(size.y));
    const Colour c = background;
    // Multiplied by alpha to suit the blending in Paint: white with alpha 0.5 clears to 0.5 in all
    // four channels.
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }

  const DrawList& list_;
  std::vector<Camera*> waiting_;
  RenderTexture* screen_;
  Vec2 screenSize_;
  const bool paints_;
};

}  // namespace

Renderer::Renderer(Camera& standIn) : standIn_(standIn) { SetScreen(screen.size, {}); }

// Picks the lowest priority among the cameras without a target; on a tie the first one wins.
Camera& Renderer::MainCamera() {
  Camera* main = nullptr;
  for (Camera* camera : cameras)
    if (!camera->Target() && (!main || camera->Priority() < main->Priority())) main = camera;
  return main ? *main : standIn_;
}

void Renderer::DrawFrame() {
  const bool paints = isShown_ && !paintsNothing;
  PackedTexture::waits = paints && !isLive;
  lacksPictures_ = false;
  list.Update(paints);
  // A copy, because the round sorts and erases its cameras.
  auto all = cameras;
  if (&MainCamera() == &standIn_) all.push_back(&standIn_);
  Round(list, std::move(all), output_.Get(), screen.size, paints).DrawScreen();
  if (!paints) return;
  // Without a window nothing slows the program down, and frames that pile up slow each other down.
  if (output_) glFinish();
  // Must follow the painting, during which PaintQuads notes the textures in use.
  PackedTexture::KeepWithin(PackedTexture::usualBudget);
  ReturnFreedMemory();
}

// Refuses only packed textures that aren't ready, and only while live. Null passes too, since the
// cast then yields null.
bool Renderer::MayPaint(Texture* texture) {
  auto* const packed = isLive ? dynamic_cast<PackedTexture*>(texture) : nullptr;
  const bool may = !packed || packed->IsReady();
  if (!may) lacksPictures_ = true;
  return may;
}

// Call it repeatedly until it returns true. It returns false even when it has just sent the last
// picture: with three missing but unpacked, three calls send them and the fourth succeeds.
bool Renderer::HasPicturesFor(Camera& camera) {
  list.Update(false);
  const BatchList batches = ChooseBatches(list, camera);
  bool hasAll = true, hasSent = false;
  for (const Batch& batch : batches.batches) {
    auto* const packed = dynamic_cast<PackedTexture*>(batch.run->texture.Get());
    if (!packed || packed->IsResident()) continue;
    hasAll = false;
    // Uploads one texture in each frame.
    if (packed->IsUnpacked() && !std::exchange(hasSent, true)) packed->NameOnGpu();
  }
  return hasAll;
}

void Renderer::DrawNow(Camera& camera) {
  const bool wasLive = std::exchange(isLive, false);  // the caller keeps this picture, so it must be complete
  list.Update();
  Round(list, cameras, output_.Get(), screen.size).Draw(camera);
  // Must be restored after the drawing, since MayPaint reads isLive for each call of PaintQuads.
  isLive = wasLive;
}

// ---- the screen

Bitmap Renderer::ReadScreen() {
  // While painting is turned off the screen holds no current picture, so one frame is drawn first.
  // The flag is cleared beforehand because DrawFrame reads it.
  if (std::exchange(paintsNothing, false)) {
    DrawFrame();
    paintsNothing = true;
  }
  if (output_) return output_->Read();
  NeedGpu();
  Bitmap pixels(int(screen.size.x), int(screen.size.y));
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glReadPixels(0, 0, pixels.Width(), pixels.Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.Pixels());
  return pixels;
}

void Renderer::ShowInWindow(Vec2 size, Edges cutOut) {
  isShown_ = true;
  output_ = nullptr;
  SetScreen(size, cutOut);
}

void Renderer::ShowIn(Asset<RenderTexture> texture, Edges cutOut) {
  isShown_ = true;
  output_ = texture;
  SetScreen(texture->Size(), cutOut);
}

void Renderer::SetScreen(Vec2 size, Edges cutOut) {
  screen.size = size;
  screen.cutOut = cutOut;
  Object& overlay = World::Current().Overlay();
  // The overlay is centred at half the size, so it spans 0 to size, the area that DrawScreen's
  // overlay view maps. Listeners are told last, when everything has its new size.
  overlay.SetSize(size);
  overlay.SetLocalPosition(Vec3(size * 0.5f));
  list.RedrawAll();  // letters are drawn for the screen's pixel size
  screen.changed.Raise();
}
