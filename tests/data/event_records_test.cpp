/*
 * Asks the records of campaigns, events, the duo battle, the story rally and the April games about
 * replies and sheet rows that the tests make up. Records that stand alone are built straight from
 * JSON or with TableOf. Where one record consults others, the test fills the store's tables with
 * Fill and calls Announce, which replaces the store's event info and so changes what the box and
 * bonus records answer. Periods are judged against one fixed moment, noon on April 1, 2024, so a
 * date in a reply is over, running or still to come by its distance from that noon.
 */
#include "data/april/af2020_to_2022_tables.h"
#include "data/april/af2023_tables.h"
#include "data/april/af2025_tables.h"
#include "data/april/af2026_data.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "data/events/story_rally/rally_info.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/rewards.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/shops/passes.h"
#include "data/stories/scenario_select_info.h"
#include "tests/data/data_test.h"

namespace {

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class EventRecordsTest : public DataTest {
 protected:
  // Days are counted from now.
  Json Event(int id, int begins, int ends, EventType type = EventType::normnal) const {
    // An offset of 0 gives exactly now, which is how the tests reach the edges of a period; -1
    // gives 2024-03-31 12:00:00.
    const auto day = [&](int days) { return now.AddDays(days).ToText("yyyy-MM-dd HH:mm:ss"); };
    // The single spot is ten times the id, so event 7 has spot 70, the one that the tests pass to
    // IsResinEvent.
    return Json::Object({{"event_id", id},
                         {"event_type", type},
                         {"event_prepare_end_time", day(begins)},
                         {"event_end_time", day(ends)},
                         {"event_spots", std::vector{id * 10}},
                         {"rewards", Json::ItemList()}});
  }
  // Assigns through the reference, so the store keeps the same EventInfo object and its other
  // records see the new list.
  void Announce(Json::ItemList list) { events = EventInfo(Json::Object({{"events", std::move(list)}})); }

  // Members of the base class are set up first, so now has its value when the clock takes it.
  const FixedServerNow clock{now};
  EventInfo& events = *store.event_info;
};

// ---- campaigns

TEST_F(EventRecordsTest, SomeQuestionsAboutCampaignsIgnoreTheirPeriod) {
  // Both campaigns of type 7 and the one of type 11 ended on March 1. Of the three of type 17, the
  // first starts tomorrow, the second ends at exactly now and the third has no dates.
  const CampaignInfo campaigns(Parse(R"({"campaigns":[
      {"campaign_type":7,"value1":12,"end_time":"2024/3/1"},{"campaign_type":7,"value1":3,"value2":9,"end_time":"2024/3/1"},
      {"campaign_type":11,"value1":2,"value2":40,"end_time":"2024/3/1"},
      {"id":1,"campaign_type":17,"start_time":"2024/4/2"},{"id":2,"campaign_type":17,"end_time":"2024/4/1 12:00"},{"id":3,"campaign_type":17}]})"));
  // This question heeds the period and finds nothing, while CheckCampaign and the chapter
  // questions below still find the campaigns that are over.
  EXPECT_FALSE(campaigns.IsStoryCampaignOpen());
  EXPECT_TRUE(campaigns.CheckCampaign(CampaignType::OpenMainStory));
  EXPECT_EQ(campaigns.GetOpenMainStoryFirstChapterId(), 3);
  EXPECT_EQ(campaigns.GetOpenMainStoryLastChapterId(), 12);
  // A campaign with value1 3 and value2 9 lends chapters 3 to 9, both ends included; the one with
  // value1 12 and no value2 lends 12 alone. So 10 lies in the gap between the lowest and the
  // highest chapter and isn't lent.
  for (const auto& [chapter, isLent] : {std::pair(2, false), {3, true}, {9, true}, {10, false}, {12, true}})
    EXPECT_EQ(campaigns.IsCampaignMainStoryChapterId(chapter), isLent) << chapter;
  EXPECT_TRUE(campaigns.IsCampaignEventStoryChapterIdAndType(40, 1));
  EXPECT_FALSE(campaigns.IsOpenCampaignEventStoryChapterIdAndType(40, 1));
  // A campaign that ends at this very moment still counts as open, so 2 is found before 3, which
  // has no end.
  EXPECT_EQ(campaigns.GetCampaign(CampaignType::VoiceCampaign).second.id, 2);
}

TEST_F(EventRecordsTest, TheFirstCampaignTitleYieldsOnlyToAnEarlierOneThatIsNotOver) {
  const auto title = [](Json id, const char* start, const char* end) {
    return Json::Object({{"campaign_page_title_id", id},
                         {"start_time", start},
                         {"end_time", end},
                         {"campaign_pages", Json::ItemList()}});
  };
  const auto active = [&](Json second) {
    // The first title was over on March 9, and its id is sent as text while the second's is a
    // number.
    const Json titles(Json::ItemList{title("1", "2024/3/5", "2024/3/9"), second});
    return int(Campaign::CampaignPageInfo(Json::Object({{"campaign_page_titles", titles}}))
                   .GetActiveCampaignList()
                   .CampaignId);
  };
  // Both start on March 5, and an equal start isn't an earlier one, so the first title stays
  // although only the second is still running.
  EXPECT_EQ(active(title(2, "2024/3/5", "2024/5/1")), 1);
  EXPECT_EQ(active(title(2, "2024/3/1", "2024/5/1")), 2);
  EXPECT_EQ(active(title(2, "2024/3/1", "2024/3/3")), 1);
  // The text "1" and the number 1 are the same id, and a repeated title id is refused.
  EXPECT_THROW(active(title(1, "2024/3/1", "2024/3/3")), JsonError);
}

TEST_F(EventRecordsTest, CollectedTotalsMayBeHuge) {
  // Both counts exceed 4294967295, the most that 32 unsigned bits hold, and they differ by one, so
  // a value that is cut or rounded on the way would show.
  const auto table =
      TableOf<CollectItemCpRewardTable>({{"10", "1", "3", "5000000000", "7"}, {"11", "1", "3", "5000000001", "8"}});
  EXPECT_EQ(table.GetRewardInfo(CampaignId(3)).id, 11);
  // The step whose count equals the total is still among those returned: 5000000000 finds both
  // rows, and one item more leaves only row 11.
  EXPECT_EQ(table.GetNextItemAfterInfo(CampaignId(3), 5'000'000'000).size(), 2u);
  EXPECT_EQ(table.GetNextItemAfterInfo(CampaignId(3), 5'000'000'001).size(), 1u);
  const CollectItemCpData reached(
      Parse(R"({"collect_item_cp_info":{"cp_id":"3","reward":{"reward_group_id":8,"need_item_count":5000000001}}})"));
  EXPECT_EQ(reached.GetFirstGetReward().rewardItemCount, 5'000'000'001);
}

// ---- events

TEST_F(EventRecordsTest, EventsBeginAndEndStrictlyAfterTheirDates) {
  // With nothing announced, the event counts as ended.
  EXPECT_TRUE(events.IsEndEvent());
  // The event begins at exactly now, which is not yet begun.
  Announce({Event(7, 0, 5)});
  EXPECT_FALSE(events.IsEvent());
  EXPECT_FALSE(events.IsEventPreparation(EventId(7))) << "it stands behind no other";
  // The first event 7 ends at exactly now: it is not yet ended, but no longer held either. The
  // last entry repeats id 7 with a later end, and yet the list of ids holds 8 alone.
  Announce({Event(7, -1, 0), Event(8, 1, 5), Event(7, -1, 9)});
  EXPECT_FALSE(events.IsEndEvent());
  EXPECT_FALSE(events.IsEventHoldOrPreparation());
  EXPECT_TRUE(events.IsEventPreparation(EventId(8)));
  EXPECT_THAT(events.GetEventIds(), ElementsAre(EventId(8)));
  // Spot 70 belongs to event 7 and counts only while that event is on, as the next announcement
  // shows.
  EXPECT_FALSE(events.IsResinEvent(ResinId(70)));
  Announce({Event(7, -1, 1)});
  EXPECT_TRUE(events.IsResinEvent(ResinId(70)));
  // Neither reply has the dates that Event fills in. Reading them throws instead of leaving an
  // event with gaps.
  EXPECT_THROW(EventInfo(Parse(R"({"event":{"rewards":[]}})")), JsonError);
  EXPECT_THROW(EventInfo(Parse(R"({"events":[{"event_id":1}]})")), JsonError);
}

TEST_F(EventRecordsTest, ThoseBeforeAndAfterTheCurrentEventLeaveItAlone) {
  // The piece's id ends in the event's, so it tells which of the events has filled the store's
  // single box record.
  const auto box = [&](int id, int begins, int ends) {
    return Event(id, begins, ends, EventType::boxGacha)
        .Set("box_count", 1)
        .Set("box_piece_id", 12000 + id)
        .Set("box_required_piece_count", 5)
        .Set("box_close_date", "2027-01-14 03:59:59")
        .Set("box_current_id", 1)
        .Set("box_gacha_id", 1);
  };
  // Event 8 is a box event too and is read after 7. If it were let into the store's box record,
  // the piece would be 12008 and the player would see a box that opens in five days.
  Announce({box(7, -1, 3), box(8, 5, 9), Event(6, -9, -5)});
  EXPECT_EQ(store.event_boxgacha_info->piece_id, ItemID(12007));
  EXPECT_FALSE(events.IsEndEvent());
  EXPECT_TRUE(events.IsResinEvent(ResinId(70)));
}

TEST_F(EventRecordsTest, AReprintStandsInForTheChosenEvent) {
  // Event 7 names reprint 3, whose row leads to event 55. The music's name and the point item 900
  // then come from 55 and not from 7.
  Fill(store.multipleReplayDataTable, {{"3", "1", "55", ""}});
  Fill(store.eventDataTable, {{"55", "1", "18", "", "", "900"}});
  Fill(store.multipleReplayEffectiveTable, {{"3", "1", "21", "1", "0", "", "", "15"}});
  Announce({Event(7, -1, 1, EventType::multipleReplayEvent).Set("multiple_replay_id", 3).Set("devereru_duo_level", 6)});
  EXPECT_EQ(events.GetReplayEventBgmName(), "event_bgm_55");
  EXPECT_EQ(events.GetEventPointID(), ItemID(900));
  // The server's type says only that this is a reprint; what kind of event it is comes from the
  // event that it repeats.
  EXPECT_TRUE(events.IsDevereruEvent());
  EXPECT_EQ(store.EventDevereruEventInfo->devereru_duo_level, 6);
  // The row is found by the reprint's id 3. The card has 15, and 15 again for its one limit break,
  // so 30.
  EXPECT_EQ(store.eventEffective->GetCardBonus(21, 1, false), 30);
}

TEST_F(EventRecordsTest, BonusesGrowWithLimitBreaksAndPasses) {
  // The last two cells are the bonus without and with a pass. Character 31 has two rows, and card
  // 22 belongs to event 8, which begins only tomorrow.
  Fill(store.eventEffectiveTable, {{"7", "1", "21", "1", "0", "", "", "20", "25"},
                                   {"7", "1", "31", "2", "1", "", "", "1", "2"},
                                   {"7", "1", "31", "2", "11", "", "", "3", "4"},
                                   {"8", "1", "22", "1", "0", "", "", "9"}});
  // Taken before the events are announced, so the answers below also show that the record follows
  // later announcements.
  const EventEffective& bonus = *store.eventEffective;
  Announce({Event(7, -1, 1), Event(8, 1, 5)});
  // Two limit breaks add the bonus twice: 20 × (2 + 1) = 60. With the last argument true they are
  // left out, and 20 remains.
  EXPECT_EQ(bonus.GetCardBonusEventStarted(21, 2, false), 60);
  EXPECT_EQ(bonus.GetCardBonusEventStarted(21, 2, true), 20);
  // The plain question covers events in preparation as well; the other two tell the running event
  // from the coming one.
  EXPECT_TRUE(bonus.IsCardEvent(22));
  EXPECT_FALSE(bonus.IsCardEventStarted(22));
  EXPECT_TRUE(bonus.IsCardEventPreparation(22));

  // Both products raise the card from 20 to 25, but only product 3 raises the character, from 3 to
  // 4.
  for (const auto& [product, character] : {std::pair("2", 3), {"3", 4}}) {
    Fill(store.mana_shop_table, {{"1", "1", "1", "", "0", "0", "0", "", "", "", "", "", "", "", "", product}});
    // The pass names only shop item 1; what it is good for comes from the row of that item in
    // mana_shop_table, so the two are set together.
    store.valid_passes_info =
        ValidPassesInfo(Parse(R"({"valid_passes":[{"shop_item_id":1,"expiration_date":"2025/1/1"}]})"));
    EXPECT_EQ(bonus.GetCardBonus(21, 0, false), 25);
    EXPECT_EQ(bonus.GetEffectiveBonus(31), character);
  }
  // The event ends at exactly now, and its bonuses end with it.
  Announce({Event(7, -1, 0)});
  EXPECT_FALSE(bonus.IsCardEvent(21));
  EXPECT_EQ(bonus.GetEffectiveBonus(31), 0);
}

// Of several rows a character's is the one of effect type 11, a card's the first. Only the pass for all raises both.
TEST(EventBonusesTest, FollowTypeAndPass) {
  using enum EventEffectiveType;
  using enum ManaShopProductType;
  // The row of effect type 1 stands first for 31, so taking the first match would give 1 or 2
  // where 3 or 4 is right.
  const EventBonuses bonuses{{.key_id = 31, .type = mini, .value = 1, .pas_value = 2, .effect_type = 1},
                             {.key_id = 31, .type = mini, .value = 3, .pas_value = 4, .effect_type = 11},
                             {.key_id = 32, .type = card, .value = 5, .pas_value = 6, .effect_type = 11},
                             {.key_id = 33, .type = mini, .value = 7, .pas_value = 8, .effect_type = 1}};
  for (const auto& [pass, ofCard, ofCharacter] : {std::tuple(None, 5, 3),
                                                  {EventPassYakusaiRateAndPtTokkou, 6, 3},
                                                  {EventPassAll, 6, 4},
                                                  {EventPassYakusaiBonus, 5, 3}}) {
    EXPECT_EQ(BonusOf(bonuses, 32, card, pass), ofCard);
    // Key 31 is listed as a character only, so a card with the same number gets nothing.
    EXPECT_EQ(BonusOf(bonuses, 31, card, pass), 0);
    EXPECT_EQ(CharacterBonusOf(bonuses, MissionCharaId(31), false, pass), ofCharacter);
    // Its single row has effect type 1, and without a row of type 11 a character has no bonus.
    EXPECT_EQ(CharacterBonusOf(bonuses, MissionCharaId(33), false, pass), 0);
  }
  EXPECT_EQ(CharacterBonusOf(bonuses, MissionCharaId(32), false, None), 0) << "only its card is listed";
  EXPECT_EQ(CharacterBonusOf(bonuses, MissionCharaId(32), true, None), 5) << "a reprint doesn't tell them apart";
}

TEST_F(EventRecordsTest, LaterReprintsWithholdHiddenRewardsButNoStory) {
  // The first two steps are marked as hidden in their last cell; the third offers the same reward
  // 90 without the mark.
  const auto table = TableOf<MultipleReplayPointRewardTable>({{"3", "1", "", "100", "90", "", "1"},
                                                              {"3", "1", "", "200", "", "51", "1"},
                                                              {"3", "1", "", "300", "90", "", ""}});
  const auto rewards = TableOf<RewardGroupTable>({{"1", "1", "90", "1", "101", "", "", "", "", "3", "", "", "", ""}});
  const auto& steps = table.GetRewardInfos(MultipleReplayEventId(3));
  // The limit lies between 4 and 5: the same hidden step is still given at 4 and withheld at 5.
  EXPECT_FALSE(steps.IsWithheld(0, 4, rewards));
  EXPECT_TRUE(steps.IsWithheld(0, 5, rewards));
  EXPECT_FALSE(steps.IsWithheld(1, 5, rewards)) << "a step with a story alone";
  EXPECT_FALSE(steps.IsWithheld(2, 5, rewards));
}

TEST_F(EventRecordsTest, ADisabledRowDoesNotSpoilItsRun) {
  // Disabled rows may be cut short after their flag, so the flag has to be looked at before the
  // other cells. Such a row stands here after the steps of 3 and again after the only step of 4,
  // and neither run loses a step.
  const auto table = TableOf<MultipleReplayPointRewardTable>({{"3", "1", "", "100", "", "51"},
                                                              {"3", "1", "", "200", "9", ""},
                                                              {"3", "0"},
                                                              {"4", "1", "", "300", "9", ""},
                                                              {"4", "0"}});
  EXPECT_THAT(table.GetRewardInfos(MultipleReplayEventId(3)).reward_point, ElementsAre(100, 200));
  EXPECT_EQ(table.GetRewardInfos(MultipleReplayEventId(3)).scenario_count, 1);
  EXPECT_THAT(table.GetRewardInfos(MultipleReplayEventId(4)).reward_point, ElementsAre(300));

  const auto card = [](const char* event, const char* stage) {
    return std::vector<std::string>{event, "1", stage, "1", "5", "75", ""};
  };
  // Stage 0 is left out and neighbours with the same stage become one, so 0, 1, 1, 2, 1 gives 1,
  // 2, 1. A stage that returns later is listed again.
  EXPECT_THAT(
      TableOf<EventBingoCardTable>({card("1", "0"), card("1", "1"), card("1", "1"), card("1", "2"), card("1", "1")})
          .GetBingoStageIdList(EventId(1)),
      ElementsAre(1, 2, 1));
  // The rows of one event have to stand together: event 1 goes on after event 2 has begun, and the
  // table is refused.
  EXPECT_THROW(TableOf<EventBingoCardTable>({card("1", "1"), card("2", "1"), card("1", "2")}), BadCell);
}

TEST_F(EventRecordsTest, ABoxRemembersWhatWasDrawn) {
  Json event = Event(7, -1, 1, EventType::boxGacha);
  for (const auto& [name, value] :
       Json::Parse(
           R"({"box_count":5,"box_current_id":2,"box_gacha_id":42,"box_piece_id":9,"box_required_piece_count":10,
      "box_close_date":"2024/5/1","box_acquired_rewards":{"42":[{"reward_group_id":6,"count":3}]}})")
           ->Members())
    event.Set(name, value);
  Announce({event});
  EventBoxGachaInfo& box = *store.event_boxgacha_info;
  // Acquired rewards are filed under the gacha's id, not the box's, so box 2 is first translated
  // to 42.
  EXPECT_EQ(box.GetAcquiredReward(box.GachaIdByBoxId(2), RewardGroupId(6)).count, 3);
  // A null box_id leaves box 2 as the current one, while a reply that names no acquired rewards
  // empties their list.
  box.UpdateEventBoxGahcaRollAPI(
      Parse(R"({"box_id":null,"current_rewards":[{"reward_group_id":6,"special_flag":true}]})"));
  EXPECT_EQ(box.current_box_id, 2);
  EXPECT_THAT(box.GetAcquiredRewardList(), IsEmpty());
  // "42" and "042" are the same number, so the second would silently replace the first; the reply
  // is refused instead.
  EXPECT_THROW(box.UpdateEventBoxGahcaRollAPI(Parse(R"({"acquired_rewards":{"42":[],"042":[]}})")), JsonError);
}

TEST_F(EventRecordsTest, BingoRollsAddLinesAndKeepTheSpecialReward) {
  const auto reply = [](const char* special, const char* lines) {
    // Doubled braces come out of fmt::format as single ones. Only the two plain {} are filled,
    // with special and lines.
    return Parse(fmt::format(
        R"({{"bingo_stage":2,"bingo_card_id":5,"cleared_card_count":9,"not_selected_num_count":1,"remaining_panel_choose_count":1,
        "bingo_card_data":[{{"panel_id":1,"panel_num":null,"selected_flag":true}}],"acquired_special_reward_id":{},"acquired_line_rewards":{},
        "played_bingo_card_history":[{{"bingo_stage":1,"bingo_card_id":3}},{{"bingo_stage":2,"bingo_card_id":4}}]}})",
        special, lines));
  };
  EventBingoInfo bingo;
  bingo.UpdateBingoInfoAPI(reply("null", "[]"), true);
  // The reply says 9, but an update with true as its last argument doesn't take the count over.
  EXPECT_EQ(bingo.GetCurrentInfo().cleared_card_count, 0);
  EXPECT_THAT(bingo.GetClearCardList(2), ElementsAre(4));
  bingo.UpdateBingoRollAPI(reply("70", R"({"1":11})"));
  bingo.UpdateBingoRollAPI(reply("71", R"({"2":12})"));
  EXPECT_EQ(bingo.GetCurrentInfo().acquired_special_reward_id, RewardGroupId(70));
  EXPECT_EQ(bingo.GetCurrentInfo().acquired_line_rewards.size(), 2u);
  EXPECT_THAT(bingo.GetClearCardList(2), ElementsAre(4, 5));
  EXPECT_THROW(bingo.UpdateBingoInfoAPI(reply("null", "[]"), false), JsonError) << "it lacks the open stages";
}

TEST_F(EventRecordsTest, TheAnniversaryBringsItsPresents) {
  // The field that isn't null decides the year, and a present whose item is null is dropped, which
  // leaves one of two.
  const auto bonus = AnniversaryLoginBonusInfo::CreateInfo(Parse(R"({"general_anniv_logbo":null,"fifth_anniv_logbo":
      {"login_day":6,"start_time":"2024/3/1","end_time":"2024/5/1","box_presents":[{"item":{"type":1,"id":2,"count":3}},{"item":null}]}})"));
  EXPECT_EQ(bonus->year, 5);
  EXPECT_EQ(bonus->rewardGroupList.size(), 1u);
}

// ---- the duo battle

TEST_F(EventRecordsTest, DuoLevelsFollowExperience) {
  // Level 2 is listed twice. The row that asks for 50 has no say: 99 is still level 1, and the way
  // from level 2 to 3 is 250 - 100 = 150.
  const auto levels = TableOf<DevereruDuoLevelTable>(
      {{"1", "0", "0", "1"}, {"2", "0", "100", "4"}, {"2", "0", "50", "1"}, {"3", "0", "250", "4"}});
  for (const auto& [exp, level] : {std::pair(0, 1), {99, 1}, {100, 2}, {5000, 3}})
    EXPECT_EQ(levels.GetLevelInfo(exp)->level, level) << exp;
  EXPECT_EQ(levels.GetNextExpDifference(*levels.GetInfo(2)), 150);
  // The highest level has no next one, so nothing is missing.
  EXPECT_EQ(levels.GetNextExpDifference(*levels.GetInfo(3)), 0);
  // Group 4 stands in the rows of levels 2 and 3, and the lower of them is the answer.
  EXPECT_EQ(levels.GetDuoDialogueGroupIdNeedMinLevel(4), 2);

  const auto line = [](const char* no, const char* text) {
    return std::vector<std::string>{"7", "1", "2", "3", no, "5", text};
  };
  const auto lines =
      TableOf<DevereruDuoDialogueTable>({line("2", "b"), line("1", "a"), line("2", "b"), line("2", "c")});
  // Lines are put in order of their number. The repeated "b" is dropped, but "c" stays although it
  // has the same number 2, because its text differs.
  EXPECT_THAT(ColumnOf(lines.GetDialogueData(EventId(7), 1, lines.GetDialogueSetId(EventId(7), 1), 3),
                       &DevereruDuoDialogueTable::Info::text),
              ElementsAre("a", "b", "c"));
}

// ---- the story rally

TEST_F(EventRecordsTest, RallySheetsAreLenientOrStrict) {
  // Both messages are logged while the tables below are read, so they must be allowed before that.
  AllowError("変換できませんでした。x");
  AllowError("food_idsが未指定のためスキップします。id: 2");
  const auto peeks = TableOf<EventStoryRallyPeekTable>({{"1", "2", "", "7", "8"}, {"x", "0", "1", "9", ""}});
  // An empty flag disables the row just as a 0 does.
  EXPECT_EQ(peeks.GetInfo(1, 2), nullptr);
  // The unreadable id "x" is logged and read as 0, and the row is kept under that id.
  EXPECT_EQ(peeks.GetInfo(0, 0)->peek_story_id, 9);
  using Voices = EventStoryRallyCookingVoiceTable;
  const auto voices = TableOf<Voices>(
      {{"3", "1", "4", "3##5", "1", "", ""}, {"2", "1", "4", "", "1", "", ""}, {"1", "1", "4", "x", "1", "", ""}});
  // Row 2 has no food ids and is skipped with the second message. The others come by id, although
  // the sheet has 3 before 1.
  EXPECT_THAT(ColumnOf(voices.GetInfos(4, 0, Voices::CookingVoiceType::Serving), &Voices::Info::id), ElementsAre(1, 3));

  const auto group = [](const char* selections) {
    return TableOf<EventStoryRallyGroupTable>({{"1", "1", "7", "", "", "", selections, "-1", "1", " a ## b", ""}});
  };
  // The group is found by either of its selections 4 and 5. The script names lose their blanks,
  // and the empty part between the two # is dropped.
  EXPECT_THAT(group("4#5").GetInfoByEffectiveSelectId(7, 5)->miniGameScriptNames, ElementsAre("a", "b"));
  // Unlike the food ids above, missing selections stop the whole table.
  EXPECT_THROW(group(""), BadCell);
  const auto reactions = TableOf<EventStoryRallyDuoReactionPositionTable>({{"11", "12", "-4"}, {"11", "1", "1"}});
  // The sheet has y before x, so 12 and -4 become (-4, 12). Of two rows for a character the first
  // counts.
  EXPECT_EQ(reactions.GetOffset(MissionCharaId(11)), Vec2(-4, 12));
}

TEST_F(EventRecordsTest, RallyScenariosOpenAfterTheEvent) {
  Fill(store.eventStoryRallyGlobalTable, {{"1", "1", "7", "1", "", "10", "", ""}});
  const auto scenario = [](const char* id, const char* start) {
    return std::vector<std::string>{id, "1", "7", "1", "02", "", "", "", start};
  };
  const auto table = TableOf<EventStoryRallyScenarioTable>(
      {scenario("10", "2030/1/1"), scenario("11", ""), scenario("12", "2030/1/1")});
  const auto opened = [&] {
    return RowsWhere(std::vector{10, 11, 12, 13}, [&](int id) { return table.IsOpened(id); });
  };
  // No event is announced, so it counts as over. 11 has no start and is open, 12 waits for 2030,
  // and 10 is open in spite of the same date because the global row names it. 13 has no row.
  EXPECT_THAT(opened(), ElementsAre(10, 11));
  Announce({Event(7, -1, 1)});
  // While the event runs, a missing start no longer opens 11.
  EXPECT_THAT(opened(), ElementsAre(10));
  store.scenario_select_info = HomeData::ScenarioSelectInfo(Parse(
      R"({"scenario_status":{"event_story_rally_scenario":{"unlocked_ids":[11,12],"unread_ids":[],"unlocked_ids_former_turns":[12]}}})"));
  // 11 is unlocked as well, but not in a former turn, and so stays closed.
  EXPECT_THAT(opened(), ElementsAre(10, 12)) << "read in a former turn";
  // The category "02" is read as the number 2, and closed scenarios are listed, too.
  EXPECT_EQ(table.GetTravelInfoListByCategory(EventId(7), 2).size(), 3u);
  // An id without a row gives an empty text and -1 instead of an error.
  EXPECT_THAT(table.GetStoryDetail(13), Pair("", -1));
}

TEST_F(EventRecordsTest, RallyRepliesMaySendTextsAndNulls) {
  const EventStoryRallyInfo rally(
      Parse(R"({"prologue_get_flag":"True","open_food_ids":[3,null],"unlocked_course_info":[null,{"course_id":"4"}],
      "reward_info":[null,{"story_group_id":2,"first_story_group_reward":null,"first_course_reward":[null,{"course_id":4,"get_flag":true}]}]})"));
  // The text "True" is a flag and "4" a number. A null among the foods is read as food 0, while a
  // null course or reward is passed over.
  EXPECT_TRUE(rally.IsProloguePlayed && rally.IsFoodOpen(0) && rally.IsCourseUnlocked(4));
  EXPECT_FALSE(rally.GetRewardInfo(2)->FirstStoryGroupReward);
  EXPECT_TRUE(rally.GetRewardInfo(2)->GetFirstCourseReward(4)->IsReceived);
  // A text may stand for a flag, but a number may not.
  EXPECT_THROW(EventStoryRallyInfo(Parse(R"({"prologue_get_flag":1})")), JsonError);

  using Book = StoryRallySageBookInfo;
  // The plays of a story group come as one object, a list or an empty list. They are laid out in
  // one row in the order of their groups: one for 3, two for 4 and none for 5.
  const Book book(Parse(
      R"({"play_info":{"3":{"course_id":1,"count":2},"5":[],"4":[{"course_id":2,"count":1},{"course_id":3,"count":"1"}]},
      "cooking_info":{"sum_count":1,"food_info":[{"food_id":1,"count":1,"selected_comments":[7]}]}})"));
  EXPECT_THAT(ColumnOf(book.play_info, &Book::CoursePlayInfo::story_group_id), ElementsAre(3, 4, 4));
  // The bare number 7 isn't kept as a comment.
  EXPECT_TRUE(book.cooking_info.food_info.at(0).selected_comments.empty());
  EXPECT_THROW(Book(Parse(R"({"cooking_info":{}})")), JsonError);
}

// ---- April games

TEST_F(EventRecordsTest, AprilConstantsGoByPlaceOrById) {
  Z8MasterData::Sheet rows;
  // Every row holds its own index as its value, so an answer tells the row it was read from: 14 to
  // 17 for the rank points.
  for (int i = 0; i < 22; ++i) rows.push_back({"", std::to_string(i)});
  const auto running = TableOf<AF2021Global>(rows);
  EXPECT_EQ(running.GetOccurrenceProb().front(), 7);
  EXPECT_THAT(running.GetRankPoint(), ElementsAre(14, 15, 16, 17));
  EXPECT_THAT((std::array{running.GetHeartPoint(), running.GetScoreIncrease(), running.GetStaminaSpeed()}),
              ElementsAre(18, 19, 21));

  const auto merging = TableOf<AF2026GlobalTable>(
      {{"5", "", "", ""}, {"5", "", "", "30"}, {"5", "", "", "40"}, {"4", "", "", "90"}, {"1", "", "", "7"}});
  // The first row of id 5 is empty and passed over, so the range begins at 30, and the later 40 is
  // ignored. It ends one below the 90 of id 4, at 89.
  EXPECT_THAT(merging.GetScoreRangeByRank(AF2026::AF2026Util::RankType::S), Pair(30, 89));
  EXPECT_EQ(merging.PublishStart, DateTime::Min);
  EXPECT_THROW(TableOf<AF2025GlobalTable>({{"1", "", "", "5"}, {"note"}}), BadCell);
}

TEST_F(EventRecordsTest, AprilResultsAreGradedByTime) {
  using namespace Aprilfool2023;
  // Limits are written as minutes, seconds and hundredths, so 1:02:50 is 62500 milliseconds. The
  // rows are out of order on purpose of the lookup, which goes by time.
  const auto grades =
      TableOf<Af2023ResultTable>({{"1", "3", "0:03:00", "1"}, {"1", "1", "1:02:50", "1"}, {"1", "2", "0:06:00", "1"}});
  // A time gets the grade of the highest limit that it reaches: 62500 is A, and one millisecond
  // less falls back to S. 2000 is below even the lowest limit of 3000 and is SS, while 0 means no
  // result.
  for (const auto& [time, grade] :
       {std::pair(62500, Grade::A), {62499, Grade::S}, {6000, Grade::S}, {2000, Grade::SS}, {0, Grade::None}})
    EXPECT_EQ(grades.GetStageRankInfo(Stage::Easy, time).Grade, grade) << time;
  // Asked with 2 and false, the table answers with the text of the row that has 4, and the # in it
  // becomes a line break.
  EXPECT_EQ(TableOf<AF2022ResultMessage>({{"5", "2", "won"}, {"5", "4", "a#b"}}).GetMessage(CharaId(5), 2, false),
            "a\nb");
  // The row from 3 to 5 gives a pair for 3 and 4 but none for 5, and the row with 0 in its third
  // cell gives nothing.
  EXPECT_THAT(TableOf<AF2020ItemMotionTable>({{"3", "5", "100", "2"}, {"1", "9", "0", "4"}}).GetList(),
              ElementsAre(Pair(3, 2), Pair(4, 2)));
}

}  // namespace
