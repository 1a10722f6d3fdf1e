/*
 * Shares text, a link and an optional picture through the device's own menu, and holds the
 * picture, event and vibration helpers around that. Each share with a picture ends in one of the
 * two Share tasks: a loading screen goes up, the picture is written as a PNG to one fixed path,
 * and the device gets that path. Sprites pass through WritePicture, which cuts their part out of
 * the texture; ready bitmaps are encoded as they are. PNG work runs on another thread, whereas
 * taking the pictures and calling the device happen outside it.
 */
#include "resources/sharing.h"

#include "core/files.h"
#include "engine/description.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/world.h"
#include "resources/assets/on_thread.h"
#include "resources/resource_manager.h"
#include "util/debug.h"
#include "util/servers/build_settings.h"
#include "util/storage/files.h"

namespace Util {

// An empty url means the link from the build settings, so callers needn't know it.
static std::string LinkOr(std::string_view url) { return url.empty() ? BuildSetting("SHARE_URL") : std::string(url); }

// Each share overwrites this file, so the player can't begin another one meanwhile.
static std::string PicturePath() { return DataPath() + "/share.png"; }

static Task<> Share(std::string text, std::string link, Bitmap picture, Callback<> callback = {}) {
  // Lives until the coroutine returns, so the loading screen covers both the write and the call to
  // the device.
  const Manager::LoadingScreen untilShared;
  // Captures by reference, which holds because the picture lies in the coroutine's frame and the
  // write is awaited before the frame ends.
  const auto write = [&] { return Files::Write(PicturePath(), WritePng(picture)); };
  if (const auto written = co_await Manager::OnThread(write))
    Device().Share(text + "\n", link, PicturePath());
  else
    Debug::LogErrorFormat("SNS Share Failed: {}", written.error());
  // Runs after a failed write too, so a caller that waits for it isn't left hanging.
  if (callback) callback();
}

static Task<> Share(std::string text, std::string link, Asset<Sprite> sprite) {
  const Manager::LoadingScreen untilShared;
  if (const auto written = co_await WritePicture(sprite, PicturePath()); !written)
    co_return Debug::LogErrorFormat("SNS Share Failed: {}", written.error());
  Device().Share(text + "\n", link, PicturePath());
}

void ShareToSocialMedia(std::string_view text, std::string_view url, const Asset<Sprite>& sprite) {
  // Nothing has to be written without a picture, so the device is called at once, with an empty
  // path and no loading screen.
  if (!sprite) return Device().Share(fmt::format("{}\n", text), std::string(url), "");
  StartGlobalTask(Share(std::string(text), LinkOr(url), sprite));
}

void ShareToSocialMedia(std::string_view text, std::string_view url, Bitmap picture) {
  StartGlobalTask(Share(std::string(text), LinkOr(url), std::move(picture)));
}

Task<> ShareToSocialMedia(std::string text, std::string url, std::string fileName) {
  Asset<Sprite> sprite;
  if (!fileName.empty())
    sprite = co_await Manager::WithLoadingScreen(Manager::ResourceManager::Instance()->GetSpriteAsync(fileName));
  // An empty name is a wish for a share without picture; a name that yields no sprite is a
  // failure, and then nothing is shared.
  if (sprite || fileName.empty())
    ShareToSocialMedia(text, url, sprite);
  else
    Debug::LogErrorFormat("Share Image Load Failed: {}", fileName);
}

static Asset<RenderTexture> Photograph(Camera& camera, int width, int height) {
  // The camera draws into the borrowed texture just once. Its former target is put back straight
  // after, or the camera would go on drawing into the film.
  const Asset<RenderTexture> film = BorrowRenderTexture(width, height), before = camera.Target();
  camera.SetTarget(film);
  camera.DrawNow();
  camera.SetTarget(before);
  return film;
}

static FrameWait HasPicturesFor(const Ref<Camera>& camera) {
  return Until([camera, pending = std::make_shared<Pending>()] {
    // A camera that is gone ends the wait, as its pictures would never arrive.
    return !camera || World::Current().renderer->HasPicturesFor(*camera);
  });
}

Task<> ShareToSocialMediaWithScreenShot(std::string text, int width, int height, Ref<Camera> targetCamera,
                                        Callback<> callback, std::string url) {
  // The waits run in this order, and one that gives false skips those after it.
  if (co_await Seconds(0.8).Quietly() && co_await HasPicturesFor(targetCamera).Quietly())
    co_await EndOfFrame().Quietly();
  const Asset<RenderTexture> film = Photograph(*targetCamera, width, height);
  // Drawing and reading the picture take a frame's time each, so they are done in two frames.
  co_await NextFrame().Quietly();
  StartGlobalTask(Share(std::move(text), LinkOr(url), film->Read(), std::move(callback)));
}

Bitmap Cut(const Bitmap& picture, const Rect& part) {
  // The part is clamped to the picture. If it runs from x = -2 to 6 in a picture 10 wide, left is
  // 0 and the copy is 6 wide.
  const int left = std::max(int(part.x), 0), bottom = std::max(int(part.y), 0);
  Bitmap copy(std::min(int(part.Max().x), picture.Width()) - left,
              std::min(int(part.Max().y), picture.Height()) - bottom);
  // Pixels lie row after row. With a picture 10 wide, left 3 and bottom 2, the first row is copied
  // from index 23 on, the next from 33.
  for (int y = 0; y < copy.Height(); ++y)
    std::copy_n(picture.Pixels() + (bottom + y) * picture.Width() + left, copy.Width(),
                copy.Pixels() + y * copy.Width());
  return copy;
}

Bitmap CreateReadableTexture2DSameSizeAsSprite(const Sprite& sprite) {
  return Cut(sprite.texture->Read(), sprite.part);
}

Task<OrError<void>> WritePicture(Asset<Sprite> sprite, std::string path) {
  // A packed texture is unpacked on the worker thread; another kind is read here, before the work
  // is handed over. The sprite and path are parameters by value, so they stay in the coroutine's
  // frame while the worker refers to them.
  const auto* const packed = dynamic_cast<const PackedTexture*>(sprite->texture.Get());
  const Bitmap texture = packed ? Bitmap() : sprite->texture->Read();
  co_return co_await Manager::OnThread(
      [&] { return Files::Write(path, WritePng(Cut(packed ? packed->Copy() : texture, sprite->part))); });
}

void SendAttributionEvent(std::string_view eventName, const DeviceServices::EventValues& eventValues) {
  Device().SendEvent(eventName, eventValues);
}

// Both ids go into the event's name: shop id 12 with 0 gives "dedo_id_12_0".
void SendAttributionDedoIdPurchaseEvent(int shopId, int velkid_manaShopId, int price) {
  SendAttributionEvent(fmt::format("dedo_id_{}_{}", shopId, velkid_manaShopId),
                       {{"af_currency", "JPY"},
                        {"af_revenue", std::to_string(price)},
                        {"af_quantity", "1"},
                        {"af_content_type", std::to_string(shopId)}});
}

}  // namespace Util

bool Dedo::Haptic::HapticEngine::Vibrate(float intensity, float duration, float) {
  // The device takes whole milliseconds and a strength from 0 to 255, and fractions are cut off:
  // 0.25 seconds become 250, intensity 0.5 becomes 127.
  return Device().Vibrate(int64_t(duration * 1000), int(std::clamp(intensity * 255, 0.f, 255.f)));
}

// ---- ShareImage

static const KnownComponent<ShareImage> knownShareImage;

void ShareImage::Describe(Description& d) { d.Members<&ShareImage::Share>(); }

void ShareImage::Share() {
  // The lambda must not capture anything: it is destroyed at the end of this statement, while its
  // coroutine still runs.
  StartRoutine([]() -> Task<> {
    co_await EndOfFrame();
    Util::ShareToSocialMedia("スコア〇〇点を獲得したよ！ #るみばね", "", Screen::Capture());
  }());
}
