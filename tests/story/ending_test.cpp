/*
 * Plays what follows a story's last line: the report to the server, the reward, a part's end movie
 * and the offer of the next story. Each test first arranges the server's state, goes home and
 * reads one story, often with its script replaced by a single line to get to the end quickly. The
 * outcome is checked on the screen and on the server, by counting requests and presents. Between
 * them the tests cover skipping, automatic reading, a movie that is interrupted or broken, and
 * replays that must not pay.
 */
#include "data/home/home_screen_display_info.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "engine/standstill.h"
#include "engine/video/video_player.h"
#include "resources/resource_manager.h"
#include "resources/story_kinds.h"
#include "server/daily/stamps.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "story/reader/end_movie_player.h"
#include "tests/engine/picture.h"
#include "tests/story/story_test.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using Manager::StoryType;

namespace {

// Main stories are numbered straight through all chapters, while scripts are named by chapter: 4
// is "scenario_main_1-4" and 12 is "scenario_main_5-2".
constexpr int lastOfChapter1 = 4, lastOfPart1 = 12;

class EndingTest : public StoryTest {
 protected:
  // Does without the base class's preparation, because the server's state has to be arranged
  // before ArriveAt goes home.
  void SetUp() override {}

  // The player has read all main stories before this one, and unlocked those after it.
  void ArriveAt(int id) {
    servers.Game().Arrange(uid, [id](Server::Call& call) {
      call.State<Server::Params>().rank = 20;
      // Stops short of the story itself, so that reading it is still a first time and brings its
      // reward.
      for (int before = 1; before < id; ++before)
        call.State<Server::Stories>().read[StoryType::MainStory].insert(before);
      // The stamps for the stories marked above are granted now and their presents thrown away
      // with the rest. In the other order they would still lie in the box and spoil what Presents
      // counts.
      Server::GrantStamps(call);
      call.State<Server::PresentBox>().presents.clear();
    });
    GoHome();
  }
  void ReadMain(int id) { Read(StoryType::MainStory, id, story::KindOf(StoryType::MainStory).ScriptName(id)); }

  void TakeReward() {
    See("初回読了報酬");
    Tap("Windows/Close");
  }

  size_t Presents() {
    size_t count = 0;
    servers.Game().Arrange(uid, [&](Server::Call& call) { count = call.State<Server::PresentBox>().presents.size(); });
    return count;
  }
};

TEST_F(EndingTest, AStarredAndSkippedStoryIsPaidOnceAndStaysAFavourite) {
  ArriveAt(lastOfChapter1);
  // The first round reads the story for the first time and stars it; the second repeats it and
  // only opens the buttons. Both must offer the next story, but only the first shows a reward.
  for (const bool isFirst : {true, false}) {
    ReadMain(lastOfChapter1);
    isFirst ? Menu("Star") : Tap("Controls/Open");
    Tap("Buttons/Skip");
    TapText("OK");
    if (isFirst) TakeReward();
    See("第2章 第1話「一分もどる町」");
    player.Wait(0.3);
    Render(world, 720, 1280, "story_next");
    Tap("Choice/Cancel");
    AwaitScene("Home");
  }
  // Counted over both rounds, so the second reading wasn't reported again.
  EXPECT_EQ(Requests("game/scenarioRead"), 1);
  EXPECT_EQ(Requests("game/scenarioFavorites"), 1);
  EXPECT_EQ(Presents(), 3u) << "for the story, and two for its chapter's stamp";
  EXPECT_TRUE(Store().scenario_favorites_info->IsFavorite(StoryType::MainStory, lastOfChapter1));
}

TEST_F(EndingTest, OnAutoWithAStoredVoiceChoiceTheNextStoryStartsUntouched) {
  ArriveAt(lastOfChapter1);
  // With a choice stored, the reader needn't ask about voices, and nothing stands between this
  // story and the next.
  Util::SaveInt(Util::PPKeys::StoryVoiceData, 1);
  Write("scenario_main_1-4", "おしまい");
  ReadMain(lastOfChapter1);
  Menu("Auto");
  See("ようこそ北の国へ");
  // The stored choice has to carry over to the story that started by itself.
  EXPECT_TRUE(Store().story_to_read->is_voice);
  EXPECT_TRUE(Store().scenario_select_info->MainIsRead(lastOfChapter1));
}

TEST_F(EndingTest, AutomaticReadingStopsForWhatTheReaderOpens) {
  ArriveAt(lastOfChapter1);
  // Fills the favourites to their limit, so that the star below opens a notice instead of adding
  // one.
  for (int id = 1; id <= Manager::HomeData::ScenarioFavoritesInfo::maxFavorites; ++id)
    Store().scenario_favorites_info->SetAddFavorite(StoryType::Kyara, id);
  Write("scenario_main_1-4", "[wait 2]\nはじまり\nおしまい");
  ReadMain(lastOfChapter1);
  Menu("Auto");
  Menu("Star");
  See("お気に入り数が上限に達している");
  // Longer than the script's wait of 2 seconds: if reading went on behind the notice, the first
  // line would be gone by now.
  player.Wait(5);
  TapText("閉じる");
  See("はじまり");
  Store().scenario_favorites_info->ResetSaveDict();

  // The notice has ended automatic reading, so it is turned on again.
  Menu("Auto");
  See("初回読了報酬");
  Tap("Reward/Icon");
  // The reward's details are open. The reward window must still be there after this pause, or
  // TakeReward fails.
  player.Wait(5);
  TapText("閉じる");
  TakeReward();
  See("第2章 第1話「一分もどる町」");
}

TEST_F(EndingTest, APartEndsWithItsMovieAndAnInvitationToShare) {
  ArriveAt(lastOfPart1);
  Write("scenario_main_5-2", "おしまい");
  ReadMain(lastOfPart1);
  Menu("Auto");
  const VideoPlayer& video = *Reader().endMoviePlayerController->object.Get<VideoPlayer>();
  // Two seconds in, so that the picture rendered next shows the movie and not its beginning.
  Await("the movie", [&] { return video.Time() > 2; });
  Render(world, 720, 1280, "story_movie");
  EXPECT_FALSE(Store().storyIsAuto);
  Menu("Skip");
  // The movie halts while the question about skipping is open, and cancelling lets it go on.
  EXPECT_FALSE(video.IsPlaying());
  TapText("キャンセル");
  Await("the movie to go on", [&] { return video.IsPlaying(); });
  Skip();
  TakeReward();
  See("第1部 全話読了");
  // The movie is shown once, so its file doesn't stay in the cache.
  EXPECT_FALSE(Manager::ResourceManager::CheckFile("story_end_1.mp4"));
  TapText("閉じる");
  AwaitScene("Home");
}

TEST_F(EndingTest, NoStoryEndsWhileTheGameStandsStill) {
  ArriveAt(lastOfPart1);
  Write("scenario_main_5-2", "おしまい");
  ReadMain(lastOfPart1);
  Menu("Auto");
  const VideoPlayer& video = *Reader().endMoviePlayerController->object.Get<VideoPlayer>();
  Await("the movie", [&] { return video.IsPlaying(); });
  {
    // The game stands still until the end of this block. The movie may run out meanwhile, but the
    // story is reported, and the reward shown, only after the block.
    const Standstill notice;
    Await("the movie's end", [&] { return !video.IsPlaying(); });
    player.Wait(3);
    EXPECT_EQ(Requests("game/scenarioRead"), 0);
  }
  TakeReward();
}

// A text file is put where the cache keeps the movie. Its failure must count as the movie's end,
// so reward and closing notice still come.
TEST_F(EndingTest, AMovieThatCantBePlayedEnds) {
  AllowError("story_end_1.mp4");
  ArriveAt(lastOfPart1);
  Write("scenario_main_5-2", "おしまい");
  (void)Files::Write(Util::CACHE_PATH() + "story_end_1.mp4", "no movie");
  ReadMain(lastOfPart1);
  Menu("Auto");
  TakeReward();
  See("第1部 全話読了");
}

TEST_F(EndingTest, AReplayedEpisodeBranchesAndGainsNothing) {
  // Unlocked before going home, since the client learns there which episodes it may read.
  servers.Game().Arrange(uid, [](Server::Call& call) { Server::UnlockStory(call, StoryType::Ikusei, 9001); });
  ArriveAt(1);
  // A replay belongs to no run: the gain in the second branch changes nothing, and the test for
  // stamina doesn't hold even for 0 to 100, so the else branch is read.
  Write("iku_epi_9001",
        "? 左\n    左へ\n? 右\n    [gain Happy 10] 右へ\n[if stamina 0..100]\n    疲れた\n[else]\n    元気");
  Read(StoryType::Ikusei, 9001, "iku_epi_9001");
  Tap("Answer2");
  See("右へ");
  Menu("Auto");
  See("元気");
  AwaitScene("Home");
  EXPECT_EQ(Requests("game/scenarioRead"), 0);
}

TEST_F(EndingTest, AStoryFromTheFavouritesOffersNoNext) {
  ArriveAt(lastOfChapter1);
  // The same story gives two results: 2 follows 1 as usual, but when the reader came from the
  // favourites there is no next, which is 0.
  EXPECT_EQ(story::JudgeEnd(StoryType::MainStory, 1).next, 2);
  Store().homeScreenDisplayInfo->SetStoryScreenName(story::StoryKind::Screen::Favorite, 0, false);
  EXPECT_EQ(story::JudgeEnd(StoryType::MainStory, 1).next, 0);
}

TEST_F(EndingTest, AnUnreadableScriptIsNeitherReportedNorPaidAndFetchedAnewTheNextTime) {
  AllowError("can't be read");
  AllowError("00009");
  ArriveAt(lastOfChapter1);
  // The stored script can't be read, and neither can what the server sends in its place, so the
  // story fails with the notice 00009.
  Install("scenario_main_1-4", "neither format");
  servers.Game().AnswerBadly({.path = "content/Scripts/scenario_main_1-4.z8script", .body = "nor this"});
  ReadMain(lastOfChapter1);
  See("00009");
  // Leaves time for a report that would come late, before its absence is checked.
  player.Wait(3);
  EXPECT_EQ(Requests("game/scenarioRead"), 0);
  EXPECT_EQ(Presents(), 0u);

  Tap("Buttons/One");
  Tap("TapArea");
  AwaitScene("Home");
  // The second try works only if neither unreadable script was kept.
  ReadMain(lastOfChapter1);
  Skip();
  TakeReward();
}

}  // namespace
