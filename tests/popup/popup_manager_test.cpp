/*
 * Checks how the popup manager sorts the members of several replies into one list per popup type,
 * read back as text in order of arrival, without showing a window.
 */
#include "popup/popup_manager.h"

#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;

class PopupManagerTest : public WorldTest {
 protected:
  void Reply(const char* json) { manager.SetPopup(Json::Parse(json).value(), false); }
  std::vector<std::string> Kept(Manager::PopupManager::PopupType type) const {
    std::vector<std::string> kept;
    for (const Json& entry : manager.GetData(type)) kept.push_back(entry.Write());
    return kept;
  }

  Manager::PopupManager& manager = Object::Create("Popups").Add<Manager::PopupManager>();
};

TEST_F(PopupManagerTest, KeepsWhatEachReplyTells) {
  using enum Manager::PopupManager::PopupType;
  Reply(R"({"spot":[3],"!title":null,"user":null})");
  Reply(R"({"spot":[5,7],"user":{"sage_league":{"last_league_rank":2},"exchange_item_info":[{"before_item_id":4}]}})");
  // Adds nothing to any list, as its sage_league is empty and stands outside user. Spot has one
  // entry per reply, so [3] and [5,7] stay apart, and a null such as that of !title leaves no
  // entry.
  Reply(R"({"sage_league":{},"user":{}})");
  EXPECT_THAT(Kept(Spot), ElementsAre("[3]", "[5,7]"));
  EXPECT_THAT(Kept(SageLeague), ElementsAre(R"({"last_league_rank":2})"));
  EXPECT_THAT(Kept(ExchangeItem), ElementsAre(R"([{"before_item_id":4}])"));
  for (const auto none : {Title, PracticeWinner, WelcomeCpVeteranReward}) EXPECT_THAT(Kept(none), ElementsAre());
}

}  // namespace
