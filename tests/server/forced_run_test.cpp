/*
 * Plays the tutorial's training twice for a player without characters and checks that the second
 * run replaces the result of the first but pays nothing. A run is opened by trainingStart and
 * closed by tutorialTrainingEnd. The usual end of a part is tried first and must be refused, then
 * trainingStop ends that attempt.
 */
#include "server/awakened/characters.h"
#include "server/boot/profile.h"
#include "tests/server/server_test.h"

namespace {

using ForcedRunTest = ServerTest;

TEST_F(ForcedRunTest, OneThatIsPlayedAgainEarnsNothingTwice) {
  Arrange([](Server::Call& call) {
    call.State<Server::Tutorials>().forced = 30;
    call.State<Server::Characters>().owned.clear();
  });
  // Only the first parameter differs between runs, so 100 or 120 tells which one was kept.
  const auto play = [this](int passion) {
    Ask("game/trainingStart", R"({"resin_id":24,"party_no":1,"friend_slot_type":-1,"items":[]})");
    return Ask("game/tutorialTrainingEnd",
               fmt::format(R"({{"param":[{},30,30,30,30],"tokusei":[1],"read_episodes":[]}})", passion));
  };
  constexpr const char* usual = R"({"resin_id":24,"part_id":2401,"param":[30,30,30,30,30],"tokusei":[1],"drop_n":0,
      "drop_r":0,"read_episodes":[],"actions":{},"special_command":{},"kakusei_flag":true})";
  Ask("game/trainingStart", R"({"resin_id":24,"party_no":1,"friend_slot_type":-1,"items":[]})");
  EXPECT_NE(StatusOf("game/trainingPartEnd", usual), 0) << "it would pay each time";
  Ask("game/trainingStop");
  const Json first = play(100);
  EXPECT_GT(first.Int("exp"), 0);
  EXPECT_FALSE(first.Has("!task") || first.Has("!title")) << "their popups would cover the guide";
  const Json second = play(120);
  EXPECT_EQ(second.Int("exp"), 0);
  EXPECT_EQ(second.Int("en_count"), 0);
  ASSERT_EQ(State<Server::Characters>().owned.size(), 1u);
  EXPECT_EQ(State<Server::Characters>().owned[0].basic_params[0], 120);
  Arrange([](Server::Call& call) {
    // Both runs together count as one form and one awakening.
    EXPECT_EQ(Server::FormsInAlbum(call), 1);
    EXPECT_EQ(Server::AwakeningsOf(call, call.State<Server::Characters>().owned[0].mission_char_id), 1);
  });
}

}  // namespace
