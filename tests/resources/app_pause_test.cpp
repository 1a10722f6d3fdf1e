/*
 * Sends the app to the background and back and compares the requests the scripted server receives
 * with the edits left waiting in the stores. Each test leaves its edits first, scripts replies
 * where it needs them, and then calls Leave(), which pauses, resumes and returns the called
 * endpoints in order. Reach() then waits for a reply to take effect where that matters.
 */
#include "data/april/af2025_data.h"
#include "data/cards/my_card.h"
#include "data/mission/my_mini.h"
#include "data/social/friend_info.h"
#include "data/training/user_training_data.h"
#include "resources/held_edits.h"
#include "tests/core/scripted_transport.h"
#include "tests/net/api_test.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class AppPauseTest : public ApiTest {
 protected:
  AppPauseTest() {
    store.my_card->AddCard(*Json::Parse(R"({"cards":[
        {"row_id":4,"card_id":1,"exp":0,"level":1,"max_level":20,"limit_break_count":0,"commu_bonus_rates":[],
         "lock":false,"favorite":false,"get_time":"2024-04-01 00:00:00"}]})"));
  }

  // What the server hears when the app goes to the background.
  std::vector<std::string> Leave() {
    // Drops calls from setup or an earlier Leave(), so that index 0 is the first request of this
    // pause.
    server.calls.clear();
    world.Pause(true);
    world.Pause(false);
    Step(0.1, 2);
    std::vector<std::string> heard;
    // Keeps what follows the last slash; an address without one stays whole, as npos + 1 wraps to
    // 0.
    for (const HttpCall& call : server.calls) heard.push_back(call.address.substr(call.address.rfind('/') + 1));
    return heard;
  }

  ScriptedTransport server;
};

TEST_F(AppPauseTest, SendsAllChangesAtOnce) {
  AllowError("error set server time");
  store.my_card->UpdateFavoriteLock(4, true, false);
  store.my_card->changed_card_rowids = {-1, 4, 9};  // an empty place, and a card that has been sold
  store.my_mini->changed_card_rowids = {7};
  store.FriendInfo->RemoveFollow("keeper");
  // Leave() steps only 0.2 s, so a delay of 1 keeps this reply on its way while the test changes
  // the card again.
  server.On("trainingPartyUpdate",
            {.body = R"({"status":0,"training_parties":[],"user_scenario_card_id":-1,"home_card_id":4,"lend_card_id":-1,
      "card_flags":[{"row_id":4,"favorite":true,"lock":false}]})",
             .delay = 1});
  server.On("disasterPartyUpdate", {.body = R"({"status":0})"});
  server.On("followUpdate", {.body = R"({"status":0})"});

  EXPECT_THAT(Leave(), ElementsAre("trainingPartyUpdate", "disasterPartyUpdate", "followUpdate"));
  EXPECT_THAT(server.calls[0].body, testing::HasSubstr(R"("card_flags":[{"row_id":4,"favorite":true,"lock":false}])"));
  // The reply still carries lock false for row 4. The newer local lock must survive it, and the
  // row must stay marked as changed for the next sending.
  store.my_card->UpdateFavoriteLock(4, true, true);
  ASSERT_TRUE(Reach([this] { return store.user_training_data->home_card_id == 4; }));
  EXPECT_TRUE(store.my_card->GetCardInfo(4)->lock_) << "it was locked after it had been sent";
  EXPECT_THAT(store.my_card->changed_card_rowids, ElementsAre(4));

  // Row 4 is still marked as changed, yet nothing is sent while this flag is set.
  store.user_training_data->is_home_partner_selecting = true;
  EXPECT_THAT(Leave(), ElementsAre());
}

struct HoldingScreen : Component {
  int asked = 0;
  HeldEdits heldEdits{*this, [this] { ++asked; }};
};

TEST_F(AppPauseTest, AsksOpenScreensForWhatTheyHoldBack) {
  const auto& shown = Object::Create("Shown").Add<HoldingScreen>();
  Object& hidden = Object::Create("Hidden");
  // Deactivated before the component is added, so this screen is at no time active and must not be
  // asked.
  hidden.SetActive(false);
  const auto& prototype = hidden.Add<HoldingScreen>();
  Leave();
  EXPECT_EQ(shown.asked, 1);
  EXPECT_EQ(prototype.asked, 0);
}

TEST_F(AppPauseTest, SendsWhatWasDoneInABlog) {
  AllowError("error set server time");
  store.AF2025Data = std::make_shared<AF2025::Data>();
  AF2025::TopInfo& blogs = store.AF2025Data->TopInfo;
  blogs.TmpBlogs[2].TmpLikeBlogCommentIds = {3, 5};
  EXPECT_THAT(Leave(), ElementsAre()) << "no blog is open";
  blogs.TmpBlogId = 2;
  server.On("aF2025Blog", {.body = R"({"status":0})"});
  EXPECT_THAT(Leave(), ElementsAre("aF2025Blog"));
  EXPECT_THAT(Util::LoadList<int>("af2025_like_comment_ids"), ElementsAre(3, 5)) << "whether the reply arrives or not";
  ASSERT_TRUE(Reach([&] { return !blogs.TmpData().IsHaveTmpData(); }));
}

}  // namespace
