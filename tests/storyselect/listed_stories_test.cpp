// Every story that the library lists can be earned by playing, and then be read. The content's builder checks that
// each has its script.
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/story_to_read_info.h"
#include "data/training/episode_tables.h"
#include "data/voices/phonograph.h"
#include "server/awakened/characters.h"
#include "server/cards/cards.h"
#include "server/cooking/kitchen.h"
#include "server/items/rewards.h"
#include "tests/data/data_test.h"
#include "tests/server/server_test.h"
#include "tests/training/sample_runs.h"

namespace {

using namespace Manager;
using namespace Manager::StorySelectData;

// The Earn methods give the player what the stories ask for and note each story in listed. The
// test then unlocks and reads them through the server's requests, in the order in which they were
// noted.
class ListedStoriesTest : public ServerTest {
 protected:
  // Takes the rows of any table that have an id; the type must be told, as ids alone don't
  // identify a story.
  void List(StoryType type, const auto& rows) {
    for (const auto& row : rows) listed.emplace_back(type, row.id);
  }

  void EarnMainStories(Server::Call& call) {
    List(StoryType::MainStory, std::views::values(call.Master<MainScenarioTable>().GetAllInfo()));
    call.Grant({RewardType::exp, 0, 50'000});
  }

  // Covers the stories that hang on cards, love and the album. Every released card is added and
  // raised with ten million experience.
  void EarnCharacterStories(Server::Call& call) {
    const std::vector<CardId> released = ReleasedCards(call);
    for (const CardId card : released) AddCardExp(call, AddCard(call, card), 10'000'000);
    for (const auto& chapter : call.Master<CharaScenarioChapterTable>().GetScenarioChapterList()) {
      // A story whose card isn't released can't be earned, so it isn't listed either.
      for (const auto& story : call.Master<CharaScenarioTable>().GetScenarioChapterList(chapter.chara_id))
        if (Contains(released, story.cardId)) listed.emplace_back(StoryType::Kyara, story.id);
      const auto& loveStories = call.Master<LoveScenarioTable>().GetScenarioChapterList(chapter.chara_id);
      if (!loveStories.empty()) GainLove(call, chapter.chara_id, 2000);
      List(StoryType::Love, loveStories);
      for (const auto& manga : call.Master<MissionCharacterMangaTable>().GetScenarioChapterList(chapter.chara_id)) {
        listed.emplace_back(StoryType::Manga, int(manga.mission_chara_id));
        // A manga opens by meeting its character key_value times: a value of 3 takes three notes
        // in the album.
        for (int i = 0; i < manga.key_value; ++i) NoteInAlbum(call, {.mission_char_id = manga.mission_chara_id});
      }
    }
  }

  void EarnKeys(Server::Call& call) {
    // Item 16 is the key for event stories. No more are granted later in the test.
    call.Grant(ItemID(16), 99);
    for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList()) {
      List(StoryType::Event, call.Master<EventScenarioTable>().GetScenarioChapterList(chapter.id));
      // Login stories are found by the chapter's event_scenario_chapter_id, while the event
      // stories above go by its id.
      List(StoryType::LoginStory,
           call.Master<LoginStoryTable>().GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id));
    }
  }

  std::vector<std::pair<StoryType, int>> listed;
};

TEST_F(ListedStoriesTest, RankCardsAwakeningsAndKeysOpenThemAll) {
  server->SetNow({2098, 1, 1, 12});  // when everything that is planned has begun
  // All this happens in one call, before the first story is read.
  Arrange([&](Server::Call& call) {
    EarnMainStories(call);
    EarnCharacterStories(call);
    EarnKeys(call);
  });
  // Guards against empty tables, with which the loop below would pass without reading anything.
  ASSERT_GT(listed.size(), 200);
  for (const auto& [type, id] : listed) {
    // Experience grows along the main stories: with 50,000 at the start, the tenth is read after
    // 53,000 have been granted.
    if (type == StoryType::MainStory) Arrange([](Server::Call& call) { call.Grant({RewardType::exp, 0, 300}); });
    if (type == StoryType::Event || type == StoryType::LoginStory)
      Ask("game/scenarioUnlock", fmt::format(R"({{"type":{},"scenario_id":{}}})", int(type), id));
    // The unlock request calls the story scenario_id, but this one calls it id. Stories of the
    // other types come here without an unlock request, so what the Earn methods gave must be
    // enough.
    const std::string story = fmt::format(R"({{"type":{},"id":{}}})", int(type), id);
    EXPECT_EQ(StatusOf("game/scenarioRead", story), 0) << story;
  }
}

// The reward tab lists only what is owned; the others offer each locked voice for tickets.
TEST_F(ListedStoriesTest, EachVoiceThatThePhonographOffersIsForSale) {
  constexpr int rewardTab = 3;
  Arrange([](Server::Call& call) {
    // A voice outside tab 3 that isn't sold in a pack fails with a ticket_count of 0.
    for (const auto& [id, voice] : call.Master<PhonographVoiceTable>().GetDict())
      EXPECT_TRUE(voice.tab == rewardTab || voice.sell_type == PhonographVoiceTable::soldInPack ||
                  voice.ticket_count > 0)
          << voice.name;
  });
}

// ---- episodes, which runs unlock

using Episode = IkuseiData::IkuEpiTable::Info;

// Listed gathers the episodes that the tables offer, and RunFor plays whole runs that are set up
// to favour one of them and notes all that occurred.
class ListedEpisodesTest : public DataTest {
 protected:
  ListedEpisodesTest() {
    store.SetServerTime({2027, 1, 6});
    Ikusei::LoadSampleTables(store);
  }

  // Joins the episodes of the sage wizard, of each main character in four types, and of the
  // events. One that comes twice does no harm, since it has been met by then.
  std::vector<Episode> Listed() const {
    using enum Ikusei::EpisodeType;
    std::vector<Episode> episodes = store.iku_epi_table->GetSageWizardInfoList();
    const auto add = [&](const std::vector<Episode>& more) { std::ranges::copy(more, std::back_inserter(episodes)); };
    for (int chara = 1; chara <= mainCharaCount; ++chara)
      for (const auto type : {SpotMain, SpotSub, CharaSub, Card})
        add(store.iku_epi_table->GetInfoListByType(CharaId(chara), type, false));
    // Chapters without an event are left out, as none is no event to look up.
    for (const auto& chapter : store.event_scenario_chapter_table->GetScenarioChapterList())
      if (chapter.id != EventId::none) add(store.iku_epi_table->GetInfoListByEventId(chapter.id));
    return episodes;
  }

  // A run with the episode's character, at a spot that has the episode if there is one.
  void RunFor(const Episode& episode, int seed) {
    constexpr int firstSsr = 42;
    Ikusei::RunSetup setup = Ikusei::SampleSetup(seed);
    // The scenario card decides whose run it is: character 1 gets card 43.
    if (episode.chara_id != CharaId{}) setup.scenario_card.card_id = CardId(firstSsr + int(episode.chara_id));
    for (const auto& [id, spot] : store.resin_table->GetAllResinData())
      if (Contains(spot.resin_main_epi(), episode.id) || Contains(spot.resin_sub_epi, episode.id)) setup.resin_id = id;
    // This comes after the search because an episode's own key spot outweighs any spot that lists
    // it.
    if (episode.key_resin != ResinId::none) setup.resin_id = episode.key_resin;
    // The part follows from the spot, so the spot must be settled first: spot 3 gives part 301.
    setup.part_id = {Ikusei::IkuPartId(100 * int(setup.resin_id) + 1)};

    Ikusei::IkuseiDataManager data;
    data.StartRun(setup);
    Ikusei::RunSimulator simulator(data, seed);
    simulator.findScript = Ikusei::SampleScript;
    simulator.Play({});
    // The counts don't matter, just that the episode occurred.
    for (const auto& [id, count] : data.State().occurrenceEpiIdDic) met.insert(id);
  }

  // Kept over all the runs, so a run for one episode can spare later ones their search.
  std::set<IkuseiData::IkuEpiId> met;
};

TEST_F(ListedEpisodesTest, EachIsMetInSomeRun) {
  const std::vector<Episode> episodes = Listed();
  ASSERT_GT(episodes.size(), 100);
  for (const Episode& episode : episodes) {
    // Chance decides what a run meets, so up to a hundred seeds are tried, and none if an earlier
    // run has met the episode.
    for (int seed = 0; seed < 100 && !met.contains(episode.id); ++seed) RunFor(episode, seed);
    EXPECT_TRUE(met.contains(episode.id)) << int(episode.id) << " " << episode.title;
  }
}

}  // namespace
