/*
 * Checks how pictures get into item cells and images when some lie in the cache folder already and
 * others come late, fail or don't exist. A test first keeps some packages and scripts the
 * network's answers by name and delay, then asks the loader for a picture and runs frames past
 * those delays. What it looks at is the order of the callbacks, the objects inside the cell, and
 * whether an outdated or unwanted answer still has an effect.
 */
#include "resources/item_sprite_loader.h"

#include "caulis/shell/caulis_util.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "engine/draw/image.h"
#include "framework/lists/present_item.h"
#include "resources/show_sprite.h"
#include "tests/core/scripted_transport.h"
#include "tests/data/sheets.h"
#include "tests/resources/resources_test.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class ItemSpriteLoaderTest : public ResourcesTest {
 protected:
  int calls = 0;
  ScriptedTransport network;
};

TEST_F(ItemSpriteLoaderTest, FillsACellInTheOrderOfTheNamesAndFirstWithoutALatePicture) {
  std::vector<std::string> fills;
  const auto fill = [&](const ItemSpriteLoader::Sprites& sprites, bool areAll) {
    std::string& seen = fills.emplace_back(areAll ? "all" : "some");
    for (const Asset<Sprite>& sprite : sprites) seen += sprite ? " " + sprite->name : " none";
  };
  Keep("near", Sprites({"near"}));
  PresentItem& cell = Instantiate<PresentItem>();
  // The answers are used in this order: the first request for far fails, the next one brings the
  // picture.
  network.On("far", {.status = 500, .delay = 0.5});
  network.On("far", {.body = Lzma::Pack(Sprites({"far"})), .delay = 0.5});
  ItemSpriteLoader::LoadForCell(cell, {"near", "", "far"}, fill);
  EXPECT_THAT(fills, ElementsAre("some near none none"));
  // A cancelled request fills nothing more. Of the three fills at the end, one is from the first
  // call and two are from the second.
  cell.pictureRequest.Cancel();
  // A failed load counts as loaded here too, so this waits until the 500 is used up. That far is
  // still missing shows in the second call, which fills "some" before "all".
  ASSERT_TRUE(Reach([&] { return resources.CheckSpriteIsLoad("far"); }));

  ItemSpriteLoader::LoadForCell(cell, {"near", "", "far"}, fill);
  ASSERT_TRUE(Reach([&] { return fills.size() == 3; }));
  EXPECT_THAT(fills, ElementsAre("some near none none", "some near none none", "all near none far"));
}

TEST_F(ItemSpriteLoaderTest, FillsACellIfItIsStillThere) {
  // All that the first call needs is kept, so its callback has run before the call returns.
  for (const char* name : {"bell", "item_icon-frame_3", "item_icon-frame_count_3"}) Keep(name, Sprites({name}));
  PresentItem& cell = Instantiate<PresentItem>();
  ItemSpriteLoader::LoadAndInitPresentItem(cell, "bell", 3, 12, Unowned{[this](PresentItem&) { ++calls; }});
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(cell.object.Find("Badge/Count")->Get<Text>()->GetText(), "12");

  network.On("late", {.body = Lzma::Pack(Sprites({"late"})), .delay = 0.5});
  ItemSpriteLoader::LoadAndInitPresentItem(cell, "late", 3, 7, Unowned{[this](PresentItem&) { ++calls; }});
  EXPECT_EQ(cell.object.Find("Badge/Count")->Get<Text>()->GetText(), "7") << "its picture may come later";
  // The cell goes while its picture is on the way. The load itself still ends, but the callback
  // must not get a destroyed cell, so calls stays at 1.
  Destroy(cell.object);
  EXPECT_TRUE(Reach([this] { return resources.CheckSpriteIsLoad("late"); }));
  EXPECT_EQ(calls, 1);

  GoTo("Home");
  network.On("cut", {.status = 500, .delay = 0.5});
  PresentItem& closed = Instantiate<PresentItem>();
  ItemSpriteLoader::LoadAndInitPresentItem(closed, "cut", 3, 1);
  Destroy(closed.object);
  // One second, twice the delay of the failing answer, so a dialog would have had time to open.
  Step(0.1, 10);
  EXPECT_EQ(Dialog(), "") << "nobody needs its picture any more";
}

TEST_F(ItemSpriteLoaderTest, ACellOfTheTowerShowsItsAmountBeforeItsPictureAndAnotherOneForAMissingPicture) {
  Fill(store.item_table, {{"5", "1", "", "", "", "0", "3", ""}});
  for (const char* name : {"item_icon_event", "item_icon-frame_3", "item_icon-frame_count_3"})
    Keep(name, Sprites({name}));
  // Item 5 asks for item_icon-5. Its refusal after 0.5 s leads to item_icon_event, and until then
  // the picture is off while the badge shows 12 already.
  network.On("item_icon-5", {.status = 404, .delay = 0.5});
  PresentItem& cell = Instantiate<PresentItem>();
  CaulisEvent::CaulisItemIconUtil::SetRewardIconSprites({RewardType::item, 5, 12}, cell);
  const Object& badge = *cell.object.Find("Badge");
  EXPECT_TRUE(badge.IsActive());
  EXPECT_EQ(badge.Find("Count")->Get<Text>()->GetText(), "12");
  const Image& picture = *cell.object.Find("Picture")->Get<Image>();
  EXPECT_FALSE(picture.IsOn());
  ASSERT_TRUE(Reach([&] { return picture.IsOn(); }));
  EXPECT_EQ(picture.GetSprite()->name, "item_icon_event");
  EXPECT_TRUE(badge.IsActive());
}

TEST_F(ItemSpriteLoaderTest, ARecycledCellOrImageShowsTheNewestRequest) {
  for (const char* name : {"bell", "item_icon-frame_3", "item_icon-frame_count_3"}) Keep(name, Sprites({name}));
  network.On("late", {.body = Lzma::Pack(Sprites({"late"})), .delay = 0.5});
  PresentItem& cell = Instantiate<PresentItem>();
  Image& image = Object::Create("Icon").Add<Image>();
  // The slow name is asked for first and the kept one right after it, so the answer to the older
  // request comes last and must not replace bell.
  for (const std::string_view name : {"late", "bell"}) {
    ItemSpriteLoader::LoadAndInitPresentItem(cell, name, 3, 1);
    ShowSprite(image, name);
    EXPECT_EQ(image.IsOn(), name == "bell") << "it is off while it loads";
  }
  ASSERT_TRUE(Reach([this] { return resources.CheckSpriteIsLoad("late"); }));
  // Some more frames, so that an outdated callback would have run before the pictures are
  // compared.
  Step(0.1, 3);
  EXPECT_EQ(cell.object.Find("Picture")->Get<Image>()->GetSprite()->name, "bell");
  EXPECT_EQ(image.GetSprite()->name, "bell");
}

TEST_F(ItemSpriteLoaderTest, AnImageDoesNotKeepItsFormerPictureWhileARefusedOneIsAskedForAgain) {
  Keep("bell", Sprites({"bell"}));
  network.On("ghost", {.status = 404});
  network.On("ghost", {.status = 404, .delay = 0.5});
  Image& image = Object::Create("Icon").Add<Image>();
  ShowSprite(image, "ghost");
  // After 25 seconds the refused name is asked for anew, which the second network call below
  // proves.
  Step(5, 5);
  ShowSprite(image, "bell");
  EXPECT_TRUE(image.IsOn());
  ShowSprite(image, "ghost");
  EXPECT_EQ(network.calls.size(), 2);
  EXPECT_FALSE(image.IsOn());
}

}  // namespace
