/*
 * Checks both directions of the home call: which progress values the request carries at each
 * tutorial step, and what a reply changes in the store. Replies start from PreparedHome() with
 * single members replaced and go straight into SetResponse(), so no request is sent. One test
 * feeds two replies in a row to see what a null leaves alone. The last test follows the notes of
 * seen popups, which reach the settings file before a request reports them.
 */
#include "net/home_api.h"

#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/social/welcome_info.h"
#include "data/stories/stamp_rally.h"
#include "net/seen_replies.h"
#include "tests/data/data_test.h"
#include "tests/server/prepared_home.h"
#include "util/storage/settings.h"
#include "util/storage/settings_file.h"

namespace {

using namespace Manager;
using namespace TutorialUtil;

class HomeApiTest : public DataTest {
 protected:
  // The statuses outlive the fixture, so a value such as the 50 in the first test would otherwise
  // leak into the next one.
  ~HomeApiTest() override {
    ServerIkuseiTutorialStatus = ServerMissionTutorialStatus = ServerForgingTutorialStatus = 0;
  }
};

TEST_F(HomeApiTest, TellsHowFarThePlayerIs) {
  const auto flags = [](int step) {
    SetForceTutorialValue(step);
    std::string text;
    // Null members add nothing to the text, which is why the list [21,51] appears only in the last
    // expectation.
    for (const auto& [name, value] : Json::Parse(HomeApi().GetDataToSend())->Members())
      text += value.IsNull() ? "" : value.Write() + " ";
    return text;
  };
  EXPECT_EQ(flags(flag_ikusei), "false false false false ");
  EXPECT_EQ(flags(flag_home2), "false false true false ");
  EXPECT_EQ(flags(tutorial_end_value), "true false true false ");
  // This status and the end of Ikusei together turn the second and fourth flags true; the first
  // and third already were at tutorial_end_value.
  ServerForgingTutorialStatus = 50;
  EndKobetsuTutorial(KobetsuType::Ikusei);
  EXPECT_EQ(flags(tutorial_end_value), "true true true true ");
  EndKobetsuTutorial(KobetsuType::Story);
  EndKobetsuTutorial(KobetsuType::Present);
  EXPECT_EQ(flags(tutorial_end_value), "true true true true [21,51] ");
}

TEST_F(HomeApiTest, FillsTheStore) {
  AllowError("ForceTutorial Error");
  store.maho_sha_open_flag = false;
  const Json home = PreparedHome();
  const auto withForgingStatus = [&](int status) {
    return Json(home).Set("user", Json(home["user"]).Set("forging_tutorial_status", status));
  };
  // 69 and 70 lie on either side of the border: with 69 the popup setting stays 0, with 70 it
  // becomes 1. The null leaves the false set above in place.
  HomeApi().SetResponse(withForgingStatus(69).Set("maho_sha_open_flag", nullptr));
  EXPECT_EQ(store.main_info->tp, home["user"]["params"].Int("stamina_tp"));
  EXPECT_EQ(store.my_item->GetitemCount(ItemID(1)), 100'000);
  EXPECT_EQ(store.my_card->GetCardInfo(store.my_card_parties->GetAll()[0].cards_row_ids[0])->row_id, 2);
  EXPECT_TRUE(TutorialEnd()) << "the server says so";
  EXPECT_EQ(Util::LoadInt(Util::PPKeys::ShowChallengeReleasePopup, 0), 0);
  EXPECT_FALSE(store.maho_sha_open_flag) << "the reply doesn't speak of it";
  HomeApi().SetResponse(withForgingStatus(70));
  EXPECT_EQ(Util::LoadInt(Util::PPKeys::ShowChallengeReleasePopup, 0), 1);
  EXPECT_TRUE(store.maho_sha_open_flag);
  EXPECT_THROW(HomeApi().SetResponse(Json::Object()), JsonError);
}

TEST_F(HomeApiTest, KeepsWhatTheReplyDoesNotSpeakOf) {
  SetForceTutorialValue(tutorial_end_value);
  const Json home = PreparedHome();
  // Lays the given members over the prepared user, so each call names only what differs.
  const auto reply = [&](std::string_view members) {
    Json user = home["user"];
    for (const auto& [name, value] : Json::Parse(members)->Members()) user.Set(name, value);
    HomeApi().SetResponse(Json(home).Set("user", user));
  };
  reply(
      R"({"caulis_epilogue_ids":[4],"welcome_task_present_flag":true,"new_stamp_ids":[5],"stamp_rally_present_flag":true,
          "welcome_reward":[{"type":1,"achieve_num":1,"reward_group_id":5}]})");
  // The nulls must not wipe what the first reply brought, and the second welcome reward joins the
  // first, which makes two.
  reply(R"({"caulis_epilogue_ids":null,"welcome_task_present_flag":null,"stamp_rally_present_flag":null,
            "welcome_reward":[{"type":1,"achieve_num":2,"reward_group_id":5}]})");
  EXPECT_EQ(store.caulis_epilogue_ids, std::vector{4});
  EXPECT_EQ(store.welcome_reward_info->welcomeRewardList.size(), 2u) << "Home has yet to tell of both";
  EXPECT_TRUE(store.welcomeTaskPresentFlag);
  EXPECT_TRUE(store.stamp_rally_info->NewStampIdContain(5));
  EXPECT_FALSE(store.stamp_rally_present_info->stamp_rally_present_flag) << "this record is replaced whole";
  EXPECT_TRUE(Util::HasKey(Util::PPKeys::STAMP_REWARDS_TO_TELL)) << "but Home tells";
}

TEST_F(HomeApiTest, WhatWasSeenIsSavedAtOnceUntilARequestHasToldIt) {
  SeenReplies::ofHome = {"k1"};
  SeenReplies::NoteNotice("login_bonus");
  // Opening the file a second time reads what is on disk, as a start after a kill would. A note
  // held only in memory would be missing here.
  SettingsFile afterKill("settings.json");
  ASSERT_TRUE(afterKill.Find("seen_reply"));
  EXPECT_EQ(afterKill.Find("seen_reply")->String(), "k1/login_bonus");
  const std::string told = SeenReplies::Lately();
  // k2 is noted after the snapshot was taken, so ForgetTold() drops k1/login_bonus and has to
  // leave k2.
  SeenReplies::Note("k2");
  SeenReplies::ForgetTold(told);
  EXPECT_EQ(SeenReplies::Lately(), "k2") << "it was seen while the reply was on its way";
}

}  // namespace
