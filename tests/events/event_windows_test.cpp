// Event screens that no player reaches today.
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/event_info.h"
#include "engine/text/text.h"
#include "events/bingo/bingo_windows.h"
#include "events/duo_battle/duo_level_rewards.h"
#include "events/rankings/ranking_pages.h"
#include "events/vote/vote_windows.h"
#include "popup/windows/event_point_rewards.h"
#include "tests/popup/popup_test.h"

using namespace Manager;

class EventWindowsTest : public PopupTest {};

TEST_F(EventWindowsTest, TheRankingShowsItsPlayersInOrder) {
  Object& canvas = NewCanvas();
  auto& page = Instantiate<Events::RankingPage>(&canvas);
  page.object.SetSize({720, 980});
  std::vector<Events::Player> players;
  // The places come mixed up, and points fall by 1000 a place, from 5000 for the first to 1000 for
  // the fifth.
  for (const int pos : {3, 1, 2, 5, 4})
    players.push_back({.username = fmt::format("{}番目の、とても名前の長い賢者さま", pos),
                       .uniqueId = std::to_string(pos),
                       .chara_id = MissionCharaId(10 * pos),
                       .shougo_id = ShougouId(pos),
                       .point = 6000 - 1000 * pos,
                       .pos = pos,
                       .mission_chara_rank = MissionCharaRank(pos)});
  // The first in the vector, who stands third, is also passed on its own.
  page.Show(players.front(), players);
  See("3位");
  See("...");
  player.Wait(0.5);
  KeepPictures("event_ranking");
  const auto lists = page.object.GetAllInChildren<Events::RankingList>();
  // Place 1 came second in the vector, so the page has to sort.
  EXPECT_EQ(lists.front()->InfoList().front().pos, 1);
  // The player in first place has 5000 points, the same text that is looked for on the reward
  // page, so the ranking goes before that one opens.
  Destroy(page.object);

  auto& rewards = Instantiate<Events::RankingRewardPage>(&canvas);
  rewards.object.SetSize({720, 980});
  rewards.Show(players.front(),
               {{1, 5000, RewardGroupId(13)}, {2, 4000, RewardGroupId(12)}, {4, 3000, RewardGroupId(1)}});
  See("5000");
  player.Wait(0.5);
  KeepPictures("event_ranking_rewards");
}

TEST_F(EventWindowsTest, RewardsOfAnEventAreAnnouncedOneByOneOrTogether) {
  Object& canvas = NewCanvas();
  // Runs as a task, so that the test can tap while it waits. From level 1 to 3 the levels 2 and 3
  // are announced, not the one already held, and the second comes after the OK of the first.
  canvas.Get<Canvas>()->StartTask(DuoBattle::ShowEachDuoLevelReward(canvas, 1, 3));
  See("デュオレベル2の達成報酬を獲得しました。");
  TapText("OK");
  See("デュオレベル3の達成報酬を獲得しました。");
  TapText("OK");
}

// The calendar's vote has four teams; others lie differently.
TEST_F(EventWindowsTest, AVoteMayHaveTwoOrThreeTeams) {
  const std::vector<std::string> names{"ケーキ", "おだんご", "ドーナツ"};
  for (const size_t count : {2, 3}) {
    Json::ItemList teams, results;
    for (int team = 1; team <= int(count); ++team) {
      teams.push_back(Json::Object({{"team_no", team}, {"team_name", names[size_t(team - 1)]}}));
      // Team 2 gets 1200 votes and the others 900, so it leads alone with either number of teams.
      results.push_back(Json::Object({{"team_no", team}, {"vote_count", 900 + 300 * (team == 2)}}));
    }
    // The windows aren't handed the vote, so it is put into the store first, in the form of a
    // reply.
    Store().event_info = EventInfo(Json::Object({{"event", Json::Object({{"event_id", 109},
                                                                         {"event_type", EventType::vote},
                                                                         {"rewards", Json::ItemList()},
                                                                         {"vote_rewards", Json::ItemList()},
                                                                         {"vote_theme", "いちばんのおやつは？"},
                                                                         {"vote_teams", teams},
                                                                         {"vote_interim_result", results}})}}));
    Object& canvas = NewCanvas();
    Instantiate<Events::EventVoteSelectWindow>(&canvas).Open({});
    // The name of the last team: the second name with two teams, the third with three.
    See(names[count - 1]);
    player.Wait(0.6);
    KeepPictures(fmt::format("vote_of_{}", count));
    Tap("Close");
    player.Wait(0.6);
    Instantiate<Events::EventVoteInterimResultWindow>(&canvas).Open({});
    See("いちばんのおやつは？");
    player.See({"Team2/Leads"});
    player.Wait(0.6);
    KeepPictures(fmt::format("vote_of_{}_interim", count));
    // Takes both windows away, so that the next number of teams starts on a canvas of its own.
    Destroy(canvas);
  }
}

// The last draws of a card may finish all its lines at once.
TEST_F(EventWindowsTest, ManyLinesOfABingoFitTheirWindow) {
  // Twelve is what a card five panels wide has: five rows, five columns and two diagonals.
  Object& canvas = NewCanvas();
  Instantiate<Events::BingoGetRewardWindow>(&canvas).Open(EventBingoInfo::notAcquired,
                                                          std::vector(12, RewardGroupId(12)), {});
  See("ライン報酬");
  player.Wait(0.6);
  KeepPictures("bingo_of_12_lines");
}
