/*
 * Feeds room replies to the records and checks which news they still hold for the player. The
 * first test lets a reply about one character follow the full list, with another update after it.
 * The second follows the unseen rewards through their text file, which is read at construction and
 * kept in step with each addition and removal.
 */
#include "data/house/room_records.h"

#include "core/json.h"
#include "util/storage/files.h"

using namespace Manager;

static Json Parsed(std::string_view text) { return Json::Parse(text).value(); }

TEST(RoomRecords, AnUnannouncedReleaseOutlivesTheNextReply) {
  RoomCharaInfo rooms(Parsed(
      R"({"room_char_info":[{"char_id":1,"understanding_degree":3},{"char_id":2,"facial_expression_ids":[1]}]})"));
  rooms.UpdateRoomCharaInfo(
      Parsed(R"({"room_char_info":{"char_id":2,"facial_expression_ids":[1,2],"understanding_degree":1}})"));
  rooms.UpdateCharaInfo(Parsed(R"({"room_char_info":{"char_id":2,"facial_expression_ids":[1,2],"costume_ids":[9]}})"));
  // Face 2 came with the first update; the second one repeats it and must still leave it waiting.
  EXPECT_EQ(rooms.item_difference_dic.Get(RoomRewardType::face), std::vector{2});
  EXPECT_TRUE(rooms.item_difference_dic.Get(RoomRewardType::costume).empty());
  EXPECT_EQ(rooms.GetInfo(CharaId(1)).understanding_degree, 0);
}

TEST(RoomRecords, UnseenRewardsAreKeptInAFileUntilTheyAreSeen) {
  Util::SetDataPath(testing::TempDir() + "room-rewards-" + std::to_string(getpid()));
  const std::string file = Util::DataPath() + "/room_new_reward.sh";
  Util::SaveText(file, "5#2,3,#7,\ndamaged\n");
  RoomNewRewardInfo unseen(Parsed(R"({"new_room_reward_info":[{"char_id":5,"costume_ids":[2]}]})"));
  // A line reads as character, costumes, faces. The damaged line is dropped, and costume 2 of the
  // reply is already there, so it isn't doubled.
  EXPECT_EQ(Util::LoadText(file), "5#2,3,#7,\n");
  const auto reward = [](RoomRewardType type, int value) {
    return RoomRewardTable::Info{.chara_id = CharaId(5), .reward_type = type, .reward_value = value};
  };
  unseen.Add({reward(RoomRewardType::face, 2), reward(RoomRewardType::costume, 2)});
  EXPECT_EQ(Util::LoadText(file), "5#2,3,#7,2,\n");
  unseen.RemoveDictInfo(reward(RoomRewardType::face, 2));
  EXPECT_EQ(Util::LoadText(file), "5#2,3,#7,\n");
  for (const int costume : {2, 3}) unseen.RemoveDictInfo(reward(RoomRewardType::costume, costume));
  unseen.RemoveDictInfo(reward(RoomRewardType::face, 7));
  EXPECT_EQ(Util::LoadText(file), "");
  Util::DeleteDirectory(Util::DataPath());
}
