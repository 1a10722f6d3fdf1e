/*
 * Checks when the sage's notes, voices and episodes count as open, owned or read, by sending
 * requests and looking at the replies or the saved state. The tests arrange what the player has
 * understood or holds, then ask again after the change to see its effect.
 */
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "tests/server/server_test.h"

using namespace Manager;

static bool Lists(const Json& ids, int id) { return Server::FromJson<std::set<int>>(ids).contains(id); }

class SageServerTest : public ServerTest {
 protected:
  void Understand(int chara, int count) {
    Ask("debug/changeUnderstandingCount", fmt::format(R"({{"char_id":{},"count":{}}})", chara, count));
  }
  int Tickets() { return State<Server::Items>().Count(ItemID(21)); }
};

TEST_F(SageServerTest, ASharedNoteOpensOnlyWhenAllItsCharactersAreUnderstood) {
  constexpr int note = 110;  // by character 2, about character 1
  const std::string body = fmt::format(R"({{"text_id":{}}})", note);
  // With only character 1 understood the note stays shut, which shows that one of the two is not
  // enough.
  Understand(1, 1);
  EXPECT_NE(StatusOf("game/openSageBookText", body), 0);
  Understand(2, 1);
  EXPECT_TRUE(Lists(Ask("game/sageBookInfo")["can_open_text_ids"], note));
  const Json opened = Ask("game/openSageBookText", body);
  EXPECT_TRUE(Lists(opened["opened_text_ids"], note));
  // An opened note moves from one list to the other, so it must not be offered again.
  EXPECT_FALSE(Lists(opened["can_open_text_ids"], note));
}

TEST_F(SageServerTest, OnlyVoicesThatAreSoldSinglyAreUnlockedAndOnlyOwnedOnesStarred) {
  Arrange([](Server::Call& call) { call.State<Server::Items>().counts[ItemID(21)] = 5; });
  const std::string star = R"({"voices_to_add":[108],"voices_to_delete":[]})";
  EXPECT_NE(StatusOf("game/phonographFavorites", star), 0);
  Ask("game/phonographUnlockVoice", R"({"voice_id":108})");
  // Voice 108 is refused here because the line above has just bought it. It cost 2 of the 5
  // tickets, and the three refusals must leave the other 3 alone.
  for (const int refused : {105, 110, 108})  // in a pack, a reward, owned
    EXPECT_NE(StatusOf("game/phonographUnlockVoice", fmt::format(R"({{"voice_id":{}}})", refused)), 0) << refused;
  EXPECT_EQ(Tickets(), 3);
  Ask("game/phonographFavorites", star);
  EXPECT_TRUE(State<Server::Collections>().phonographVoices.at(108));
  // This is midnight, so the sale must compare the hour and not only the date.
  server->SetNow(DateTime(2021, 11, 16));
  EXPECT_NE(StatusOf("game/phonographUnlockVoice", R"({"voice_id":109})"), 0) << "it comes out later that day";
}

TEST_F(SageServerTest, AnEpisodeThatARunHasShownCountsAsRead) {
  const auto read = [&] { return Ask("game/sageReportInfo")["scenario_info"]["char"].Int("read_count"); };
  // Only the difference is checked, so the test doesn't depend on what the prepared player has
  // read.
  const int before = read();
  Arrange([](Server::Call& call) { Server::UnlockStory(call, StoryType::Ikusei, 6001); });
  EXPECT_EQ(read(), before + 1);
}
