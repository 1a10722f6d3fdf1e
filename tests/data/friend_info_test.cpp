/*
 * Checks the list of followed players against a scripted server. AddFollow and RemoveFollow change
 * the list at once and gather what is to be sent; UpdateFriendApi sends the difference, and the
 * reply may take some or all of it back. When a new day has begun, pending changes go out before
 * the player is told. The remaining tests cover the suggestions, the order by last login and the
 * training partners, whose list is fetched again after a while.
 */
#include "data/social/friend_info.h"

#include "daily/friend_set.h"
#include "data/game_data.h"
#include "data/master/global_info.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "engine/standstill.h"
#include "resources/scene_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/net/api_test.h"

namespace {

using namespace Manager;
using namespace Manager::HomeData;
using testing::ElementsAre;
using testing::HasSubstr;

class FriendInfoTest : public ApiTest {
 protected:
  FriendInfoTest() {
    AllowError("error set server time");
    // A small limit, so that the two players below and a few more fill the list.
    store.global_info.Edit().MAX_followee = 4;
    friends = FriendInfo(Players({"a", "b"}));
    // Set after the assignment above, which replaces the whole record.
    friends.SetRefreshCountChange(Unowned{[this] { ++changes; }});
  }

  static Json Players(std::initializer_list<const char*> ids) {
    Json list;
    for (const char* id : ids)
      list.Add(Json::Parse(R"({"player_name":"","rank":1,"comment":"","lend_card_id":1,"lend_card_exp":0,
          "lend_card_limit_break":0,"last_login_day":4,"title_id":0})")
                   ->Set("friend_id", id));
    return list;
  }
  void Answer(const char* path, const Json& players) {
    server.On(path, {.body = Json::Object({{"status", 0}, {"result", players}}).Write()});
  }
  std::vector<std::string> Followed() const { return ColumnOf(friends.GetFollow(), &FriendInfo::Info::uniqueId); }

  ScriptedTransport server;
  FriendInfo& friends = *store.FriendInfo;
  int changes = 0;
};

TEST_F(FriendInfoTest, ChangesThatCancelOutAreNotSent) {
  friends.AddFollow({.uniqueId = "c"});
  friends.AddFollow({.uniqueId = "c"});
  friends.RemoveFollow("c");
  friends.RemoveFollow("a");
  friends.RemoveFollow("a");
  EXPECT_FALSE(friends.CheckIsMyFollow("a"));
  friends.AddFollow({.uniqueId = "a"});
  // Following c twice and removing a twice count once each: c added, c removed, a removed and a
  // added again make 4.
  EXPECT_EQ(changes, 4);
  EXPECT_EQ(friends.GetCurrentFollowNum(), 2);

  bool isDone = false;
  // The sums are zero, so the callback runs within the call, with no request to wait for.
  friends.UpdateFriendApi(Unowned{[&] { isDone = true; }}, false);
  EXPECT_TRUE(isDone);
}

TEST_F(FriendInfoTest, FollowsCountAtOnceUntilTheServerRefuses) {
  friends.RemoveFollow("a");
  // Without a, the list has one player, and c, d and e bring it to the limit of 4. The next one is
  // refused with an error window.
  for (const char* id : {"c", "d", "e"}) EXPECT_TRUE(friends.AddFollow({.uniqueId = id}));
  EXPECT_FALSE(friends.AddFollow({.uniqueId = "f"}));
  EXPECT_EQ(world.Overlay().GetAllInChildren<ErrorWindow>().size(), 1u);

  // The two replies are used in turn, the first for a partial refusal and the second for a refusal
  // of the whole request.
  server.On("followUpdate", {.body = R"({"status":0,"failed_users":["d"],"account_deleted_users":["b","z"]})"});
  server.On("followUpdate", {.body = R"({"status":20013})"});
  friends.UpdateFriendApi({}, false);
  // The reply hasn't come yet, so the list still shows the player's own changes.
  EXPECT_THAT(Followed(), ElementsAre("b", "c", "d", "e"));
  ASSERT_TRUE(Reach([&] { return Followed().size() < 4; }));
  // d failed and b's account is gone. z was never followed and changes nothing.
  EXPECT_THAT(Followed(), ElementsAre("c", "e"));
  EXPECT_THAT(server.calls.at(0).body, HasSubstr(R"("follow":["c","d","e"],"remove":["a"])"));

  friends.RemoveFollow("c");
  friends.AddFollow({.uniqueId = "f"});
  friends.UpdateFriendApi({}, false);
  EXPECT_THAT(Followed(), ElementsAre("e", "f"));
  // The whole request is undone: c returns to its old place in front and f disappears.
  ASSERT_TRUE(Reach([&] { return Followed().front() == "c"; })) << "it refuses all of them";
  EXPECT_THAT(Followed(), ElementsAre("c", "e"));
  EXPECT_TRUE(friends.GetFollow().front().is_follow);
}

TEST_F(FriendInfoTest, FollowsOfTheNightAreSentBeforeTheTitle) {
  const auto wakeUp = [this](int day) { store.SetServerTime(DateTime(2024, 5, day, 12)); };
  wakeUp(5);
  GameData::BeginDay();
  server.On("followUpdate", {.body = R"({"status":0})"});

  wakeUp(6);
  // The day has changed since BeginDay, but the follow must not be lost, so it is sent all the
  // same.
  friends.AddFollow({.uniqueId = "c"});
  friends.UpdateFriendApi({}, false);
  ASSERT_TRUE(Reach([&] { return server.calls.size() == 1; }));
  EXPECT_THAT(server.calls[0].body, HasSubstr(R"("follow":["c"],"remove":[])"));
  EXPECT_TRUE(OpenDialog()) << "and the player is told";
  OpenDialog()->CloseWindow(0);
  // The next part may begin only when nothing from the first dialog is still holding the game.
  ASSERT_TRUE(Reach([] { return !Standstill::Any(); }));

  GameData::BeginDay();
  wakeUp(7);
  friends.RemoveFollow("a");
  // Here it is a search that notices the new day, and the removal that is still waiting is sent
  // because of it.
  friends.GetSearchByName("だれか", {});
  ASSERT_TRUE(Reach([&] { return server.calls.size() == 2; }));
  EXPECT_THAT(server.calls[1].body, HasSubstr(R"("follow":[],"remove":["a"])"));
  EXPECT_TRUE(OpenDialog());
}

TEST_F(FriendInfoTest, SuggestionsAreFetchedOnceAndFollowTheirState) {
  Answer("userSuggest", Players({"a", "c"}));
  std::vector<bool> follows;
  const FriendInfo::Receiver show =
      Unowned{[&](const FriendInfo::Players& players) { follows = ColumnOf(players, &FriendInfo::Info::is_follow); }};
  friends.GetSuggestUserCache(show);
  ASSERT_TRUE(Reach([&] { return !follows.empty(); }));
  // The reply itself doesn't say who is followed; a is marked because it is in the list already.
  EXPECT_THAT(follows, ElementsAre(true, false));
  friends.AddFollow(friends.GetSingleFollow("c"));
  friends.GetSuggestUserCache(show);
  // There is no waiting here: the kept suggestions are handed over within the call, with c's mark
  // brought up to date.
  EXPECT_THAT(follows, ElementsAre(true, true));
  // The four days of last_login_day become the text for three days or more.
  EXPECT_EQ(friends.GetSingleFollow("c").date, "3日以上前");
}

TEST_F(FriendInfoTest, WhoPlayedLastStandsFirst) {
  // The older login is given first, so a list left as it was would fail.
  const FriendInfo::Players sorted =
      Home::Sorted({{.uniqueId = "long ago", .date = "3日以上前"}, {.uniqueId = "today", .date = "1日以内"}},
                   Home::FollowSort::LastLogin);
  EXPECT_EQ(sorted.front().uniqueId, "today");
}

TEST_F(FriendInfoTest, PartnersAreFreshForFiveMinutes) {
  Answer("trainingFriendList", Players({"c"}));
  const DateTime start(2024, 4, 1, 12);
  // At exactly five minutes the list is already stale. 61 would look like 1 if only the minutes of
  // the difference were compared, without the hours.
  for (const auto& [minutes, isFresh] : {std::pair(4, true), {5, false}, {61, false}}) {
    TrainingFriendInfo& partners = *store.training_friend_info;
    const FixedServerNow then(start);
    partners.SetInfo(Json::Object({{"result", Players({"a"})}}));
    // Takes over from the clock above, under which the list was stored, so the two moments lie the
    // given minutes apart.
    const FixedServerNow later(start.AddSeconds(60 * minutes));
    std::string got;
    partners.GetAllInfo(Unowned{[&](const FriendInfo::Players& players) { got = players.at(0).uniqueId; }});
    ASSERT_TRUE(Reach([&] { return !got.empty(); }));
    EXPECT_EQ(got, isFresh ? "a" : "c") << minutes;
    // Empties the record so that the next round doesn't start with this round's partners.
    partners = {};
  }
}

}  // namespace
