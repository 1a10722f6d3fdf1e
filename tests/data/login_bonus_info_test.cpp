/*
 * Checks how the bonuses in a login reply are turned into what the player is shown: their order,
 * rewards, day counts and stories. Replies are parsed straight into a LoginBonusInfo, which looks
 * up reward groups in the store filled by the fixture. Read stories are kept in the saved
 * settings, and making a new object from a reply also tidies that list.
 */
#include "data/home/login_bonus_info.h"
#include "tests/data/data_test.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class LoginBonusTest : public DataTest {
 protected:
  LoginBonusTest() {
    // Group 1 gives three of item 101 and group 2 one of item 102. Other group ids in the replies
    // have no row on purpose.
    Fill(store.reward_group_table,
         {{"", "1", "1", "1", "101", "", "", "", "", "3", ""}, {"", "1", "2", "1", "102", "", "", "", "", "1", ""}});
  }
  // Follows the chain the screen would take, from the first type to the next, until None ends it.
  static std::vector<LoginBonusType> Shown(const LoginBonusInfo& bonus) {
    std::vector<LoginBonusType> types;
    for (LoginBonusType type = bonus.GetShowLoginBonusType(0); type != LoginBonusType::None;
         type = bonus.GetNextLoginBonusType(type))
      types.push_back(type);
    return types;
  }
};

TEST_F(LoginBonusTest, IsPresentedInItsOwnOrder) {
  using enum LoginBonusType;
  LoginBonusInfo bonus(Parse(R"({"special":{"reward_group_id":1},"voice":{"a":1},
      "daily":{"new_login_day":4,"reward_group_ids":[1,0,99]},
      "comeback":{"login_day":9,"reward_group_ids":[1,2]}})"));
  EXPECT_THAT(Shown(bonus), ElementsAre(Comeback, Dairy, Voice, Special));
  // HasBonus answers true once for an object, and asking uses the answer up.
  EXPECT_TRUE(bonus.HasBonus());
  EXPECT_FALSE(bonus.HasBonus());
  EXPECT_EQ(bonus.GetNormalLoginBonus().second[0].id, 101);
  // The ids 0 and 99 have no group but keep their places, so the position still matches the day.
  EXPECT_EQ(bonus.GetNormalLoginBonus().second.size(), 3u);
  // Day 9 is past the two rewards, so both are flagged as received.
  EXPECT_THAT(bonus.GetComeBackLoginBonus().get_reward_flags, ElementsAre(1, 1));
  EXPECT_EQ(bonus.GetSpecialLoginBonus().second.id, 101);
  EXPECT_THAT(Shown(LoginBonusInfo(nullptr)), IsEmpty());
}

TEST_F(LoginBonusTest, APassWithoutRewardsStaysEmpty) {
  const LoginBonusInfo bonus(Parse(R"({"limited_pass":[{"reward_group_id":1,"mana_shop_name":"月の<br>パス"},
      {"reward_group_id":99,"mana_shop_name":"星のパス"},{"reward_group_id":0,"mana_shop_name":"空のパス"}]})"));
  // A pass whose group is 0 or unknown stays in the list as an empty entry without its name.
  std::vector<std::string> names;
  for (const auto& pass : bonus.GetPassDailyLoginBonusInfo()) names.push_back(pass.product_name);
  EXPECT_THAT(names, ElementsAre("月の\nパス", "", ""));
}

TEST_F(LoginBonusTest, EventsCountTheirDays) {
  const auto event = [](int type, int days, int day, const char* more = "") {
    return fmt::format(
        R"({{"type":{},"login_bonus_id":3,"max_day":{},"event_login_day":{},"reward_group_ids":[1,2,1]{}}})", type,
        days, day, more);
  };
  const LoginBonusInfo bonus(Parse(fmt::format(
      R"({{"event":[{},{},{},{}]}})", event(5, 7, 9), event(16, 3, 1, R"(,"present_box_rarities":{"2":"4"})"),
      event(16, 3, 2, R"(,"present_box_rarities":[])"), event(5, 0, 3, R"(,"start_day":"2024/3/30")"))));
  EXPECT_THAT(Shown(bonus), ElementsAre(LoginBonusType::Event, LoginBonusType::Select));
  ASSERT_EQ(bonus.GetEventlLoginBonusCount(), 2);
  // Day 9 of a bonus of 7 days starts over and is day 2. Its days are filled up to 7 although the
  // reply names three groups.
  EXPECT_EQ(bonus.GetEventlLoginBonus()[0].event_login_day, 2);
  EXPECT_EQ(bonus.GetEventlLoginBonus()[0].day_name[6], "7日目");
  EXPECT_EQ(bonus.GetEventlLoginBonus()[0].event_login_reward_info.size(), 7u);
  // Two events of type 16 were sent, for days 1 and 2, and the later one is kept.
  EXPECT_EQ(bonus.GetSelectLoginBonus().event_login_day, 2);
  const LoginBonusInfo dated(Parse(fmt::format(R"({{"event":[{}]}})", event(5, 3, 1, R"(,"start_day":"2024/3/30")"))));
  // With a start day the names are dates and run on across the end of the month.
  EXPECT_THAT(dated.GetEventlLoginBonus()[0].day_name, ElementsAre("3/30", "3/31", "4/1"));
}

TEST_F(LoginBonusTest, StoriesAreOfferedUntilTheyAreRead) {
  Util::SaveList(Util::PPKeys::LOGIN_STORIES_READ, std::vector{1, 2, 3});
  LoginBonusInfo bonus(nullptr);
  // A null reply leaves the saved list alone.
  EXPECT_THAT(Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ), ElementsAre(1, 2, 3));
  bonus = LoginBonusInfo(Parse(R"({"login_story_ids":[4,2,3,4,0]})"));
  // Story 1 is no longer offered, so its mark is dropped. The repeated 4 counts once and the 0 not
  // at all.
  EXPECT_THAT(Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ), ElementsAre(2, 3));
  EXPECT_THAT(bonus.HasUnreadLoginStories(), ElementsAre(4));
  bonus.SetLoginStoryReadS(4);
  EXPECT_THAT(bonus.HasUnreadLoginStories(), IsEmpty());
  // A real reply that offers no stories clears the marks, unlike the null above.
  bonus = LoginBonusInfo(Parse(R"({"daily":{"new_login_day":4,"reward_group_ids":[0,0,0]}})"));
  EXPECT_THAT(Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ), IsEmpty());
}

}  // namespace
