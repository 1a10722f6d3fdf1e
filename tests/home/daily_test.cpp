// The rules behind the screens of every day.
#include <gmock/gmock.h>

#include "daily/account_link/dedo_id_page.h"
#include "home/daily/login_bonus/day_track.h"
#include "tests/home/browser_tab.h"

using namespace Dedo::DedoID::Link;
using namespace Home;
using testing::ElementsAre;

namespace {

// Flags are by day, from day 1. By fixed date, today is current_event_day 3: day 2 has no flag and
// is Missed. By logins, today is event_login_day 2 and nothing is missed. Day 3's flag is set, yet
// the day is Today in one case and ToCome in the other, so the flag alone doesn't make it
// Received.
TEST(DayTrack, OnlyDatesCanBeMissed) {
  using enum TrackDay;
  Manager::EventLoginBonusInfo bonus{.event_login_day = 2, .current_event_day = 3, .get_reward_flags = {1, 0, 1, 0}};
  const auto statesAs = [&](EventLoginType type) {
    bonus.login_bonus_type = int(type);
    return std::vector{StateOfDay(bonus, 1), StateOfDay(bonus, 2), StateOfDay(bonus, 3), StateOfDay(bonus, 4)};
  };
  EXPECT_THAT(statesAs(EventLoginType::EventFixedDate), ElementsAre(Received, Missed, Today, ToCome));
  EXPECT_THAT(statesAs(EventLoginType::Event), ElementsAre(Received, Today, ToCome, ToCome));
}

// The names are in the order of trying. On login day 3, type 0 knows only the bonus's own picture,
// type 1 goes back day by day to 1, and type 2 jumps from day 3 straight to day 1. max_day 5 plays
// no part.
TEST(DayTrack, ABackgroundFallsBackAsItsTypeSays) {
  const auto candidates = [](int type) {
    return BackgroundCandidates({.login_bonus_id = 7, .max_day = 5, .event_login_day = 3, .image_type = type});
  };
  EXPECT_THAT(candidates(0), ElementsAre("login_event_bg_7"));
  EXPECT_THAT(candidates(1), ElementsAre("login_event_bg_7_3", "login_event_bg_7_2", "login_event_bg_7_1"));
  EXPECT_THAT(candidates(2), ElementsAre("login_event_bg_7_3", "login_event_bg_7_1"));
}

class AccountPageTest : public testing::Test, protected BrowserTab {
 protected:
  // The BrowserTab base is built first and has made itself the device by now, so Show finds it.
  AccountPageTest() {
    DedoIdWebView::Show("https://page", Unowned{[this](LinkResult result) { results.push_back(result); }});
  }

  std::vector<LinkResult> results;
};

TEST_F(AccountPageTest, AResultArrivesOnce) {
  // The space in "u 1" checks that the value survives the escaping in the link and comes back
  // unchanged.
  Reply(R"({"method":"VELKID_ACCOUNT_HANDOVER_SUCCESS","uid":"u 1","did":"d","individual_tutorials":[51,61]})");
  ASSERT_EQ(results.size(), 1u);
  EXPECT_EQ(results[0].Type, LinkResultType::HandoverSuccess);
  EXPECT_EQ(results[0].UserId, "u 1");
  EXPECT_THAT(results[0].individual_tutorials, ElementsAre(51, 61));
}

TEST_F(AccountPageTest, WhatIsNoResultLeavesTheTabOpenUntilItIsCancelled) {
  // Broken JSON, a foreign method, and a success without its user: none may reach the callback or
  // use up the one result that the cancelling still brings.
  for (const char* json : {"{", R"({"method":"HELLO"})", R"({"method":"VELKID_ACCOUNT_HANDOVER_SUCCESS"})"})
    Reply(json);
  EXPECT_TRUE(results.empty());
  DismissBrowserTab();
  ASSERT_EQ(results.size(), 1u);
  EXPECT_EQ(results[0].Type, LinkResultType::Canceled);
}

TEST_F(AccountPageTest, TheProofInItsAddressIsNotLogged) {
  std::string log;
  // The listener is declared after `log`, so it goes first and never writes to a dead string.
  const Log::Listener listener([&](Log::Level, std::string_view text) { log += text; });
  DedoIdWebView::Show("https://page?type=link#proof", {});
  EXPECT_THAT(log, testing::AllOf(testing::HasSubstr("type=link"), testing::Not(testing::HasSubstr("proof"))));
}

// The "&" and "=" in the user id must come out as %26 and %3D; otherwise "type=link" would stand
// in the address as a parameter of its own beside type=handover.
TEST(AccountPage, AUserIdCannotAddToTheAddress) {
  setenv("DEDO_ID_HOST_STG", "staging.example", 1);
  EXPECT_THAT(DedoIdWebView::AddressOf(DomainEnvironment::Staging, PageType::Handover, "a&type=link", "device=x"),
              testing::MatchesRegex(R"(https://staging.example/account/connect\?gameid=game&userid=a%26type%3Dlink)"
                                    R"(&type=handover&os_code=[0-9]+&device=x)"));
}

}  // namespace
