/*
 * Checks rewards from the sheet or reply that names them to the icon that shows them. The plain
 * tests fill a few table rows by hand and ask the store for groups, names and sprite names; the
 * order of shop packs is checked in the same way. The last test takes the built master data and
 * pictures instead, puts reward icons into a grid and renders them.
 */
#include "data/items/rewards.h"
#include "data/cards/character_card_table.h"
#include "data/items/bgm_table.h"
#include "data/items/item_tables.h"
#include "data/shops/mana_shop.h"
#include "data/voices/phonograph_tables.h"
#include "engine/input/pointer.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "framework/lists/present_item.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "tests/engine/picture.h"
#include "tests/resources/resources_test.h"

using namespace Manager;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::Pair;

namespace {

class RewardsTest : public DataTest {
 protected:
  // A row has its own number, a switch, its group and a type, and the type decides which later
  // cell holds the reward's id: 101 for the item in row 90, 7 for the partner in row 94. Row 93 is
  // switched off, so its x does no harm.
  RewardsTest() {
    Fill(store.reward_group_table, {{"90", "1", "1", "1", "101", "", "", "", "", "3", "", "", "", ""},
                                    {"91", "1", "2", "9", "", "", "", "", "", "1", "55", "", "", ""},
                                    {"92", "1", "1", "3", "", "", "", "", "", "1", "", "", "", ""},
                                    {"93", "0", "1", "x"},
                                    {"94", "1", "2", "2", "", "7", "", "", "", "1", "", "", "", ""},
                                    {"95", "1", "2", "9", "", "", "", "", "", "1", "56", "", "", ""}});
  }
  const RewardGroup& Group(int id) const { return store.reward_group_table->GetInfo(RewardGroupId(id)); }
};

TEST_F(RewardsTest, AreGroupedAcrossTheSheet) {
  // Rows 90 and 92 belong together although row 91 of group 2 lies between. Row 92 names no id,
  // and its own number 92 is used.
  EXPECT_THAT(Group(1).info,
              ElementsAre(RewardInfo{RewardType::item, 101, 3}, RewardInfo{RewardType::missionKyara, 92, 1}));
  EXPECT_EQ(Group(9).count(), 0);
  const RewardGroupTable& table = *store.reward_group_table;
  const RewardGroup copy = Group(2);
  // A copy is still known as the group it came from, but equal contents alone aren't matched.
  EXPECT_EQ(table.GetRewardGroupId(copy), RewardGroupId(2));
  EXPECT_EQ(table.GetRewardGroupId({.info = copy.info}), RewardGroupId::none) << "equal, but another one";
  EXPECT_EQ(table.GetPhonographReward(PhonographId(55)).id, RewardGroupId(2));
  EXPECT_EQ(table.GetPhonographReward(PhonographId(56)).count(), 0) << "it comes after something else";
  EXPECT_EQ(table.GetRewardsByType(RewardType::partnerKyara).size(), 1u);
}

TEST_F(RewardsTest, AreReadFromReplies) {
  const auto read = [](const char* text) { return DataManager::ParseRewardInfo(Parse(text)); };
  // Experience needs no id, so a missing one reads as 0; an item can't do without it.
  EXPECT_EQ(read(R"({"type":5,"count":100})"), (RewardInfo{RewardType::exp, 0, 100}));
  EXPECT_EQ(read(R"({"type":1,"id":7,"count":3})"), (RewardInfo{RewardType::item, 7, 3}));
  EXPECT_THROW(read(R"({"type":1,"count":3})"), JsonError);
}

TEST_F(RewardsTest, HaveNamesAndPictures) {
  Fill(store.item_table, {{"101", "1", "貝がら", "砂浜の貝", "", "0", "3", ""}});
  Fill(store.character_card_table, {CardRow(7, {{2, "青い汽船"}})});
  Fill(store.bgm_table, {{"3", "1", "港の朝", "bgm_pic", "harbour_bgm", "1", "", "", "", "1"}});
  Fill(store.phonographVoiceTable, {{"5", "1", "1", "1", "1", "", "春のあいさつ", "", "2020/1/1"}});
  EXPECT_EQ((RewardInfo{RewardType::phonograph_voice, 5, 1}).GetName(), "春のあいさつ");
  struct Case {
    RewardType type;
    int id;
    const char *name, *description, *icon, *frame;
  };
  // Only the item gets a frame, numbered by the 3 in its row. The title and special_voice have no
  // rows here and get a general name, the latter with neither description nor picture.
  const Case cases[] = {
      {RewardType::item, 101, "貝がら", "砂浜の貝", "item_icon-101", "item_icon-frame_3"},
      {RewardType::partnerKyara, 7, "青い汽船", "青い汽船", "card_icon_7", ""},
      {RewardType::exp, 0, "経験値", "ユーザーランクの経験値です。", "item_icon_exp", ""},
      {RewardType::bgm, 3, "港の朝", "港の朝", "bgm_pic", ""},
      {RewardType::title, 4, "称号", "称号", "shougou_item_icon", ""},
      {RewardType::special_voice, 4, "プレゼント", "", "", ""},
  };
  for (const Case& one : cases) {
    const RewardInfo reward{one.type, one.id, 1};
    EXPECT_THAT(store.GetRewardInfoNameDesc(reward), Pair(one.name, one.description));
    EXPECT_EQ(store.GetRewardInfoSpriteNames(reward).icon, one.icon);
    EXPECT_EQ(store.GetRewardInfoSpriteNames(reward).frame, one.frame);
  }
}

TEST_F(RewardsTest, ItemsMayShareAPicture) {
  Fill(store.item_table, {{"1", "1", "", "", "", "1", "2", ""},
                          {"2", "1", "", "", "", "1", "4", ""},
                          {"3", "1", "", "", "", "36", "1", ""},
                          {"4", "1", "", "", "", "2", "3", ""}});
  Fill(store.item_effect_table, {{"1", "3", "1", "502"}});
  const auto name = [&](int id) { return store.GetItemSpriteFileName(ItemID(id)); };
  // Items of one kind may differ by the seventh cell: kind 1 with 2 gives picture 5, with 4 none
  // at all.
  EXPECT_EQ(name(1), "item_icon-5");
  EXPECT_EQ(name(2), "");
  EXPECT_EQ(name(3), "item_icon-14003");
  EXPECT_EQ(name(4), "item_icon-7");
  Fill(store.item_icon_override_table,
       {{"", "1", "1", "0", "any_tea"}, {"", "1", "1", "2", "good_tea"}, {"", "", "2", "0", "off"}});
  // The row for kind 1 with 2 beats the one with 0, which fits other values too, though it comes
  // later in the sheet. The row for kind 2 is off, and item 4 now gets a picture by its own
  // number.
  EXPECT_EQ(name(1), "good_tea");
  EXPECT_EQ(name(2), "any_tea");
  EXPECT_EQ(name(4), "item_icon-4");
}

TEST_F(RewardsTest, PacksAreShownByTheirProductsOrder) {
  Fill(store.mana_shop_table, {ProductRow(30, {{21, "5"}}), ProductRow(10, {{21, "5"}}), ProductRow(20, {{21, "9"}})});
  const auto pack = [](int id, const char* end) {
    return fmt::format(R"({{"shop_pack_id":{},"limit":1,"rankup":1,"start_time":"2024/4/1","end_time":"{}"}})", id,
                       end);
  };
  std::vector<ManaShopPackInfo::Info> packs =
      ManaShopPackInfo(
          Parse("[" + pack(10, "2024/5/1") + "," + pack(30, "2024/4/9") + "," + pack(20, "2024/6/1") + "]"))
          .GetInfo();
  // Product 20 comes first with its 9, though its pack ends last. 30 and 10 are level at 5, and
  // 30, which ends sooner, goes ahead. The comparer must settle this itself, as std::ranges::sort
  // keeps no order among equals.
  std::ranges::sort(packs, InfoOrderTimeIdComparer());
  std::vector<int> ids;
  for (const auto& one : packs) ids.push_back(int(one.Id));
  EXPECT_THAT(ids, ElementsAre(20, 30, 10));
}

// ---- icons

const TemplateFile templates("reward_icons.ui", R"(
template RewardIcons
  + Canvas
  Back    image @fill colour=#6f8fa8
  Frame   win.m "もらえるもの" @c 0,0 640x600
    Cells group @t 0,-100 580x440
      + GridLayout cell=128,128 spacing=16,16 columns=4 align=top
)");

// With the master data and the pictures of the built content.
class RewardIconsTest : public ResourcesTest {
 protected:
  RewardIconsTest() {
    // Each file is read before its name is checked, so all must be readable; only those with icon
    // in the name are unpacked and kept, under the same name.
    for (const auto& file : std::filesystem::directory_iterator(content / "Files/Android"))
      if (const Bytes packed = Files::Read(file.path()).value(); file.path().filename().string().contains("icon"))
        Keep(file.path().filename(), Lzma::Unpack(packed).value());
    Keep(store.title_info->master_name, Files::Read(content / "Tables/Z8MasterData").value());
    store.LoadMasterData([] {});
    // The tests read the tables straight away, so the flag that loading has ended is awaited here.
    EXPECT_TRUE(Reach([this] { return store.end_loadMasterData; }));
  }

  // Found from the running program itself through /proc, so the working directory doesn't matter.
  const std::filesystem::path content =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
  DataManager& store = Store();
};

TEST_F(RewardIconsTest, Look) {
  // The grid puts 4 cells in a row: 4 x 128 + 3 x 16 = 560, which fits the group's width of 580.
  Object& cells = *Instantiate(TemplateNamed("RewardIcons")).Find("Frame/Cells");
  for (const int group : {1, 2, 3})
    store.GetRewardItemList(store.reward_group_table->GetInfo(RewardGroupId(group)), &cells);
  const PresentItem& plain = store.GetSingleRewardItem({RewardType::exp, 0, 100}, &cells, DateTime::Min);
  store.GetSingleRewardItem({RewardType::item, 8, 3}, &cells, store.GetAcutalServerTime().AddDays(2));
  Step(0.1, 20);
  Render(world);
  // These checks come after the steps and the drawing, so that trouble with a picture has had time
  // to show as a dialog or in the log.
  EXPECT_FALSE(OpenDialog()) << "a picture is missing";
  EXPECT_THAT(Pointer::WidgetsAt(Pointer::ScreenPoint(plain.object)), Not(Contains(&plain.object)))
      << "it takes no taps";
  EXPECT_THAT(log, Not(Contains(HasSubstr("icon"))));
}

}  // namespace
