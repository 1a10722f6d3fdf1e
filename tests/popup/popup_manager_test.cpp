#include "popup/popup_manager.h"

#include "popup/popup_entries.h"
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
  Reply(R"({"sage_league":{},"user":{}})");
  EXPECT_THAT(Kept(Spot), ElementsAre("[3]", "[5,7]"));
  EXPECT_THAT(Kept(SageLeague), ElementsAre(R"({"last_league_rank":2})"));
  EXPECT_THAT(Kept(ExchangeItem), ElementsAre(R"([{"before_item_id":4}])"));
  for (const auto none : {Title, PracticeWinner, WelcomeCpVeteranReward}) EXPECT_THAT(Kept(none), ElementsAre());
}

TEST_F(PopupManagerTest, WhatTheServerTellsAgainIsKeptOnce) {
  using enum Manager::PopupManager::PopupType;
  constexpr const char* rewards = R"({"user":{"caulis_explore_reward":[{"item_id":4}]}})";
  Reply(R"({"!title":[4],"story":{"main":[5,6],"card":null}})");
  Reply(R"({"!title":[4,8],"story":{"main":[5,6]}})");
  Reply(R"({"!title":[9],"story":{"main":[7]}})");
  for (int exploration = 0; exploration < 2; ++exploration) Reply(rewards);
  EXPECT_THAT(Kept(Title), ElementsAre("[4,8]", "[9]"));
  EXPECT_THAT(Kept(Story), ElementsAre(R"({"main":[5,6]})", R"({"main":[7]})"));
  EXPECT_THAT(Kept(CaulisExploreReward), testing::SizeIs(2));
}

TEST(PopupEntriesTest, OnlyWhatHasComeSinceIsNews) {
  constexpr struct {
    const char *entry, *seen, *news;
  } replies[] = {
      {"[4,8]", "[4]", "[8]"},
      {"[4]", "[8,4]", "null"},
      {R"({"main":[5,6],"event":[9]})", R"({"main":[5]})", R"({"main":[6],"event":[9]})"},
      {R"({"last_league_rank":2,"of":1})", R"({"last_league_rank":2,"of":0})", R"({"last_league_rank":2,"of":1})"},
      {R"({"last_league_rank":2})", R"({"last_league_rank":2})", "null"},
  };
  for (const auto& [entry, seen, news] : replies)
    EXPECT_EQ(PopupEntries::Without(Json::Parse(entry).value(), Json::Parse(seen).value()).Write(), news) << entry;
}

}  // namespace
