/*
 * Follows assets from a request to its callback, through files kept on the device, scripted
 * downloads and unloading at scene changes. HearSprite() and HearText() make callbacks that write
 * the name or text they get into one shared list, with "none" for a null asset. Heard() empties
 * that list, so each expectation covers only what arrived since the one before. The number of
 * network calls shows whether an answer came from memory, from the device or from a new download.
 */
#include "engine/draw/image.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/cache/asset_package.h"
#include "tests/core/scripted_transport.h"
#include "tests/resources/resources_test.h"

namespace {

using Manager::ResourceManager;
using testing::ElementsAre;

class AssetCacheTest : public ResourcesTest {
 protected:
  ResourceManager::SpriteCallback HearSprite() {
    return Unowned{[this](Asset<Sprite> sprite) { heard.push_back(sprite ? sprite->name : "none"); }};
  }
  ResourceManager::ObjectCallback HearText() {
    return Unowned{[this](Asset<TextAsset> text) { heard.push_back(text ? text->text : "none"); }};
  }
  // The exchange leaves an empty list behind; calling it twice in a row gives nothing the second
  // time.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  std::vector<std::string> heard;
  ScriptedTransport network;
};

TEST_F(AssetCacheTest, LoadsTheSheetOfASpriteOnce) {
  Keep("icons_spr", Sprites({"icons-7", "icons-8"}));
  Keep("item_icon-5", Sprites({"item_icon-5"}));
  resources.GetSprite("icons-7", HearSprite());
  // With the file gone, "icons-8" can only come from the sheet that the request for "icons-7" has
  // already loaded.
  resources.DeleteFile("icons_spr");
  resources.GetSprite("icons-8", HearSprite());
  // This sprite lies in a package of its own name, whereas "icons-7" was found in "icons_spr".
  resources.GetSprite("item_icon-5", HearSprite());
  resources.GetSprite("", HearSprite());
  EXPECT_THAT(Heard(), ElementsAre("icons-7", "icons-8", "item_icon-5", "none"));
  EXPECT_TRUE(network.calls.empty());
}

TEST_F(AssetCacheTest, ThreeWhoAskAtOnceGetOneDownload) {
  network.On("note", {.body = Lzma::Pack(Note("hello")), .delay = 0.5});
  for (int i = 0; i < 3; ++i) resources.GetObject("note", HearText());
  ASSERT_TRUE(Reach([&] { return !heard.empty(); }));
  EXPECT_THAT(Heard(), ElementsAre("hello"));
  // The other two requests are answered later than the first: not within these 0.2 s, but within
  // the 0.2 s after them.
  Step(0.1, 2);
  EXPECT_THAT(Heard(), ElementsAre());
  Step(0.1, 2);
  EXPECT_THAT(Heard(), ElementsAre("hello", "hello"));
  EXPECT_EQ(network.calls.size(), 1);
  // The download was packed with Lzma, but what is kept is the unpacked package.
  EXPECT_EQ(resources.GetBytesDirect("note", false), Note("hello")) << "it is kept";
}

TEST_F(AssetCacheTest, TwoSpritesOfASheetShareItsDownload) {
  network.On("icons_spr", {.body = Lzma::Pack(Sprites({"icons-7", "icons-8"})), .delay = 0.5});
  resources.GetSprite("icons-7", HearSprite());
  resources.GetSprite("icons-8", HearSprite());
  ASSERT_TRUE(Reach([&] { return heard.size() == 2; }));
  EXPECT_EQ(network.calls.size(), 1);
}

// What there isn't is looked for again only after a while, or after the title: a network that refuses all for some
// minutes must not leave the screens empty until the game is closed.
TEST_F(AssetCacheTest, RemembersWhatThereIsNot) {
  AllowError("AssetBundleの読み込みに失敗:ghost");
  // Replies are used up in order, one for each request: a lost connection, then 404, then 403
  // twice, and the package for the fifth. The counts from requests() below therefore tell which
  // reply was met last.
  network.On("ghost", {.status = 0, .networkError = "cut"});
  network.On("ghost", {.status = 404});
  for (int i = 0; i < 2; ++i) network.On("ghost", {.status = 403});
  network.On("ghost", {.body = Lzma::Pack(Note("at last"))});
  network.On("", {.status = 404});  // the title's pictures
  const auto requests = [&] {
    return std::ranges::count_if(network.calls, [](const HttpCall& call) { return call.address.ends_with("ghost"); });
  };
  const auto await = [&] {
    // The lambda captures nothing and takes all it needs as parameters. Those are stored in the
    // coroutine's frame, whereas the lambda object itself is gone at the end of this statement,
    // and captures would go with it.
    StartGlobalTask([](auto& resources, auto hear) -> Task<> { hear(co_await resources.GetObjectAsync("ghost")); }(
                                                       resources, HearText()));
    Step(0.1, 3);
  };
  await();
  Press(0);  // gives up
  // Giving up after a lost connection doesn't mark the file as missing, so the next request goes
  // out and meets the 404.
  EXPECT_FALSE(resources.CheckObjectIsLoad("ghost"));
  resources.GetObject("ghost", HearText());
  Step(0.1, 3);
  // True although there is no asset: a file known to be missing counts as done. The two requests
  // that follow get "none" without touching the network, which leaves the count at 2.
  EXPECT_TRUE(resources.CheckObjectIsLoad("ghost"));
  resources.GetObject("ghost", HearText());
  await();
  EXPECT_EQ(requests(), 2);
  EXPECT_THAT(Heard(), ElementsAre("none", "none", "none", "none"));

  // After 25 s the 404 no longer holds, and the third request goes out to meet the first 403.
  Step(5, 5);
  await();
  EXPECT_EQ(requests(), 3);
  EXPECT_THAT(Heard(), ElementsAre("none"));
  // Unloading clears the loaded state but not the memory of the refusal, so the next request still
  // gets "none" without a download.
  resources.UnloadSceneResources();
  EXPECT_FALSE(resources.CheckObjectIsLoad("ghost"));
  resources.GetObject("ghost", HearText());
  Step(0.1, 3);
  EXPECT_EQ(requests(), 3) << "each scene would wait for all refusals";
  EXPECT_THAT(Heard(), ElementsAre("none"));
  // Going to the title lifts the refusal at once, without the wait; the fourth request meets the
  // second 403.
  GoTo("Title");
  resources.GetObject("ghost", HearText(), true);
  Step(0.1, 3);
  EXPECT_EQ(requests(), 4);
  EXPECT_THAT(Heard(), ElementsAre("none"));
  GoTo("Title");
  for (int i = 0; i < 2; ++i) resources.GetObject("ghost", HearText());
  ASSERT_TRUE(Reach([&] { return heard.size() == 2; }));
  EXPECT_THAT(Heard(), ElementsAre("at last", "none")) << "the second by its name, which the package's asset hasn't";
  EXPECT_EQ(requests(), 5);
}

TEST_F(AssetCacheTest, KeepsWhatIsPermanentWhenTheSceneChanges) {
  Keep("scene_pic", Sprites({"scene_pic"}));
  Keep("lasting_pic", Sprites({"lasting_pic"}));
  resources.GetSprite("scene_pic", {});
  resources.GetSprite("lasting_pic", {}, true);
  // Holding the asset here stands in for a screen that still shows the sprite while the scene's
  // resources are unloaded.
  const Asset<Sprite> shown = resources.GetSpriteDirect("scene_pic");
  resources.UnloadSceneResources();
  EXPECT_FALSE(resources.CheckSpriteIsLoad("scene_pic"));
  EXPECT_TRUE(shown->texture) << "it stays for as long as it is shown";
  EXPECT_TRUE(resources.GetSpriteDirect("lasting_pic"));
  // Naming a permanent resource outright does remove it; only the change of scene passes it over.
  resources.UnloadResource("lasting_pic");
  EXPECT_FALSE(resources.CheckSpriteIsLoad("lasting_pic"));
}

// The first request gets the package's first asset; after that names count. Callbacks leave out what follows an atlas.
TEST_F(AssetCacheTest, TakesPackagesApart) {
  const Bytes file = WritePackage({{"text", "first", {"one"}},
                                   {"atlas", "faces", {Picture({"smile", "frown"})}},
                                   {"atlas", "faces", {Picture({"wink"})}},
                                   {"text", "last", {"two"}}});
  Keep("mixed", file);
  resources.GetObject("mixed", HearText());
  resources.GetObject("mixed", HearText());
  EXPECT_THAT(Heard(), ElementsAre("one", "none"));
  EXPECT_TRUE(resources.GetSpriteDirect("frown"));
  EXPECT_FALSE(resources.CheckObjectIsLoad("last"));

  // Starts again with nothing loaded, so "last" can only come from the awaited load. Unlike the
  // callback request above, that one also takes in what follows the atlases.
  resources.Initialize();
  StartGlobalTask([](auto& resources) -> Task<> { co_await resources.GetObjectAsync("mixed"); }(resources));
  ASSERT_TRUE(Reach([&] { return resources.CheckObjectIsLoad("last"); }));
  EXPECT_TRUE(resources.GetSpriteDirect("frown"));

  // The same bytes under the name of the atlas. Both entries called "faces" must be read: "smile"
  // is in the first and "wink" in the second.
  Keep("faces", file);
  resources.Initialize();
  resources.GetSpriteFromSpriteAtlas("faces", Unowned{[&] { heard.push_back("loaded"); }});
  EXPECT_THAT(Heard(), ElementsAre("loaded"));
  for (const auto* face : {"smile", "wink"}) EXPECT_TRUE(resources.GetSpriteDirect(face));
}

TEST_F(AssetCacheTest, ReplacesADamagedPackage) {
  AllowError("package note:");
  // Nine bytes can't be read as the package. The load then has to go on to the network and
  // overwrite the damaged file, which the last expectation reads back.
  Keep("note", Note("hello").substr(0, 9));
  network.On("note", {.body = Lzma::Pack(Note("whole"))});
  resources.GetObject("note", HearText());
  ASSERT_TRUE(Reach([&] { return !heard.empty(); }));
  EXPECT_THAT(Heard(), ElementsAre("whole"));
  EXPECT_EQ(resources.GetBytesDirect("note", false), Note("whole"));
}

TEST_F(AssetCacheTest, FinishesALoadWhoseScreenHasClosed) {
  network.On("note", {.body = Lzma::Pack(Note("hello")), .delay = 0.5});
  auto& screen = Object::Create("Screen").Add<Text>();
  screen.StartTask([](auto& resources, auto hear) -> Task<> { hear(co_await resources.GetObjectAsync("note")); }(
                                                      resources, HearText()));
  // Destroyed while the reply is still 0.5 s away. The screen's task ends with it, so its callback
  // stays silent, but the shared load goes on and fills the cache.
  Destroy(screen.object);
  ASSERT_TRUE(Reach([&] { return resources.CheckObjectIsLoad("note"); }));
  EXPECT_THAT(Heard(), ElementsAre());
}

TEST_F(AssetCacheTest, MakesMiniCharactersOfTheirTemplates) {
  // The template names the picture "hat", which the package below holds as a sprite of its own
  // next to the template.
  const std::string_view figure = "template mission_chara_101\n  Body image hat 20x20\n";
  Keep("mission_chara_101",
       WritePackage({{"template", "mission_chara_101", {figure}}, {"sprite", "hat", {Picture({"hat"})}}}));
  const auto chara = Manager::MissionCharaId(101);
  Object& stage = Object::Create("Stage");
  AllowError("mission_chara_101 is taken before it was loaded");
  // The direct call doesn't load anything by itself: without an earlier load it logs the message
  // and returns null. The awaited variant below loads first.
  EXPECT_FALSE(resources.InstantiateMiniKyaraDirect(chara, &stage, {2, 2, 2}, {3, 4, 0}, false));
  Ref<Z8MiniKyara> made;
  StartGlobalTask([](auto& resources, auto id, Ref<Object> stage, auto& made) -> Task<> {
    made = co_await resources.InstantiateMiniCharaAsync(id, stage, {2, 2, 2}, {3, 4, 0}, false);
  }(resources, chara, stage, made));
  Step();
  ASSERT_TRUE(made);
  EXPECT_EQ(made->object.Parent(), &stage);
  EXPECT_EQ(made->object.LocalPosition(), Vec3(3, 4, 0));
  EXPECT_TRUE(stage.GetInChildren<Image>()->GetSprite()) << "the picture lies in the same package";

  // A Ref turns false once its object is destroyed, so it shows how long the template lives
  // without keeping it alive.
  const Ref<Object> prototype = resources.GetObjectDirect("mission_chara_101").As<Object>().Get();
  resources.UnloadSceneResources();
  Step();
  EXPECT_TRUE(prototype) << "the figure still needs its clips";
  // With the last figure gone, the template that was already unloaded may go too, within the next
  // two steps.
  Destroy(made->object);
  Step(0.1, 2);
  EXPECT_FALSE(prototype);
}

}  // namespace
