/*
 * Runs one long coroutine from the start of the scene: first the requests, then single sprites, a
 * sprite sheet and a list of sprites. Each step awaits the one before it, so the log shows how far
 * the run came. A failed request ends the run, whereas a sprite that is missing is logged and
 * skipped. The pictures share one image, where each replaces the last.
 */
#include "boot/debug/async_test.h"

#include "core/log.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "net/account_api.h"
#include "net/home_api.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;
using enum ApiManager::APIResult;

static const KnownComponent<AsyncTest> knownAsyncTest;

// The pause that leaves each picture on screen long enough to be seen.
constexpr double showSeconds = 1;

Task<> AsyncTest::Test() {
  // The requests and the curtain below have to wait until the game's basic parts are initialised.
  co_await Until(Util::IsInitialized);
  SceneManager::Instance()->FadeCurtainOut();
  if (!co_await TestRequests()) co_return;
  co_await TestSprites();
  co_await TestAtlas();
  co_await TestMultipleLoads();
}

// The result can be dropped because API has already logged a failure.
Task<> AsyncTest::Example() { (void)co_await API(TitleAPI(), true); }

// The record is taken by value, so the coroutine keeps its own copy for the log line after the
// wait. Results other than Failure are passed on without a log entry.
Task<ApiManager::APIResult> AsyncTest::API(ApiRecord record, bool beforeTitle) {
  const auto result = co_await ApiManager::Instance()->PostAsync(record, beforeTitle);
  if (result == Failure) Log::Info("{} API Failure", record->ApiName());
  co_return result;
}

Task<bool> AsyncTest::TestRequests() {
  // Sent on its own because it alone goes out before the title's data is there; the records below
  // are sent with beforeTitle false.
  if (co_await API(TitleAPI(), true) == Failure) co_return false;
  const std::vector<ApiRecord> records{S3SecretAPI(), CheckAppVersionAPI(), LogInApi(), HomeApi()};
  // Stops at the first failure: if CheckAppVersionAPI fails, neither the log-in nor the home
  // request is sent.
  for (const ApiRecord& record : records)
    if (co_await API(record, false) == Failure) co_return false;
  co_return true;
}

Task<> AsyncTest::TestSprites() {
  Log::Info("Start ResourceManager Async Sprite Test");
  co_await Seconds(showSeconds);
  for (const std::string& name : testResource) {
    Show(co_await ResourceManager::Instance()->GetSpriteAsync(name));
    co_await Seconds(showSeconds);
  }
}

Task<> AsyncTest::TestAtlas() {
  Log::Info("Start ResourceManager Async SpriteAtlas Test");
  // The sheet must be loaded before the loop, because GetSpriteDirect isn't awaited and returns
  // its sprite at once.
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("minitalk_icon_sheet", true);
  for (const std::string& name : testSpriteAtlasResource) {
    Show(ResourceManager::Instance()->GetSpriteDirect(name));
    co_await Seconds(showSeconds);
  }
}

Task<> AsyncTest::TestMultipleLoads() {
  Log::Info("Start Multiple Async Load Test");
  ResourceManager& resources = *ResourceManager::Instance();
  // One callback serves both requests below. It is tied to this component, whose image it changes.
  const ResourceManager::SpriteCallback show{*this, [this](Asset<Sprite> sprite) { Show(sprite); }};
  // Waits for the whole list, then asks for two sprites by callback, a second apart, so that the
  // first can be seen.
  co_await resources.LoadSpritesbyListAsync(testmultiSpriteResource, true);
  resources.GetSprite("item_icon-10", show);
  co_await Seconds(showSeconds);
  resources.GetSprite("item_icon_lovevoice", show);
}

void AsyncTest::Show(const Asset<Sprite>& sprite) {
  // Leaves the previous picture in place.
  if (!sprite) return Log::Error("sprite is null");
  image->SetSprite(sprite);
  // Comes after SetSprite, since the size is taken from the sprite just set.
  image->SetNativeSize();
}

void AsyncTest::Describe(Description& d) {
  using T = AsyncTest;
  d.Members<&T::testResource, &T::testSpriteAtlasResource, &T::testmultiSpriteResource, &T::image>();
}
