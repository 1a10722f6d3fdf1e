/*
 * Plays draws through the server's requests and checks the replies, the status codes and what the
 * player holds afterwards. Ask and Roll return a reply, while StatusOf returns the status, also of
 * requests that should be refused. Arrange goes past the requests to set or inspect state
 * directly, and Pass and SetNow move the clock. Steps within a test build on each other, so a
 * refused request is expected to leave stones, items and cards as they were. Prices and pools are
 * those of the sample content.
 */
#include "tests/server/server_test.h"

#include <gmock/gmock.h>

#include "core/files.h"
#include "data/cards/character_card_table.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/gacha/lot.h"
#include "server/gacha/offers.h"
#include "server/gacha/sheets.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

using namespace Server;
using testing::Contains;
using testing::Not;

namespace {

// Of the sample content: a button's id is ten times its draw's, plus its place.
constexpr int single = 11, ten = 12, dailyPaid = 13, step = 1021, keepOne = 1051, unowned = 1081;

class DrawsOnServerTest : public ServerTest {
 protected:
  static std::string Id(int button) { return fmt::format(R"({{"id":{}}})", button); }
  Json Roll(int button) { return Ask("game/gachaRoll", Id(button)); }
  int Held(int item) { return State<Items>().Count(ItemID(item)); }
  // Sets the count and doesn't add to it, so what the player had of the item before doesn't
  // matter.
  void Hold(int item, int count) {
    Arrange([=](Call& call) { call.State<Items>().counts[ItemID(item)] = count; });
  }
  size_t CardCount() { return State<Cards>().owned.size(); }
  // A draw that the home reply leaves out gives an empty list, which the tests read as closed.
  std::vector<int> Buttons(int gacha) {
    const Json gachas = Home()["gachas"];
    std::vector<int> ids;
    if (gachas.Has(std::to_string(gacha)))
      for (const Json& button : gachas[std::to_string(gacha)].Items()) ids.push_back(button.Int("id"));
    return ids;
  }
};

// ---- rates

// Each build compares the chances with the draws' pages (tools/rehearsal/odds.cpp).
TEST_F(DrawsOnServerTest, AHundredThousandCardsComeAsOftenAsTheirChancesSay) {
  constexpr int count = 100'000;
  using enum GachaButtonTypeId;
  for (const auto& [gacha, guarantee, least] : {std::tuple(1, none, Rarity::n),
                                                {101, none, Rarity::n},
                                                {101, sr_all, Rarity::sr},
                                                {102, ssr_all, Rarity::ssr},
                                                {2, none, Rarity::n},
                                                {2, r_all, Rarity::r}})
    Arrange([&](Call& call) {
      // The guarantee is passed to Draw separately, so the draw's first button serves for each of
      // its rows.
      const Lot lot(call, call.Master<GachaButtonTable>().GetList(GachaId(gacha)).front());
      std::map<CardId, int> drawn;
      for (const CardId card : lot.Draw(count, guarantee, call.chance)) ++drawn[card];
      const std::map<CardId, double> chances = lot.Chances(least);
      // Must run before the loop below, whose drawn[card] adds a zero for each card that didn't
      // come. That zero lets the loop compare such cards too.
      for (const auto& [card, times] : drawn) EXPECT_TRUE(chances.contains(card)) << int(card);
      // The margin is 4.5 standard deviations of a binomial count. A card with a chance of 0.01 is
      // expected 1000 times, give or take 4.5 * sqrt(990), about 142.
      for (const auto& [card, chance] : chances)
        EXPECT_NEAR(drawn[card], count * chance, 4.5 * std::sqrt(count * chance * (1 - chance)))
            << "draw " << gacha << ", guarantee " << int(guarantee) << ", card " << int(card);
    });
}

TEST_F(DrawsOnServerTest, NoGuaranteeIsMissed) {
  using enum GachaButtonTypeId;
  // A guarantee, the rarity it promises, and how many of ten cards must have at least that rarity.
  const std::tuple<GachaButtonTypeId, Rarity, int> promises[] = {
      {r_one, Rarity::r, 1},    {r_all, Rarity::r, 10},    {ten_gachsr_onea, Rarity::sr, 1},
      {sr_all, Rarity::sr, 10}, {ssr_one, Rarity::ssr, 1}, {ssr_all, Rarity::ssr, 10}};
  Arrange([&](Call& call) {
    for (const auto& [guarantee, least, atLeast] : promises) {
      // Promises of an R are tried on the second button of draw 2, the higher ones on that of draw
      // 1.
      const Lot lot(call, *call.Master<GachaButtonTable>().FindButton(GachaButtonId(least == Rarity::r ? 22 : ten)));
      const auto isGood = [&](CardId id) { return call.Master<CharacterCardTable>(id).rarity >= least; };
      for (int i = 0; i < 2000; ++i)
        ASSERT_GE(std::ranges::count_if(lot.Draw(10, guarantee, call.chance), isGood), atLeast);
    }
  });
}

// ---- paying

TEST_F(DrawsOnServerTest, FreeStonesGoFirstAndAPriorityItemReplacesThem) {
  Hold(2, 30);
  Hold(3, 25);
  const size_t before = CardCount();
  // The ten costs 50: all 30 free stones go, then 20 of the 25 paid ones. The 5 left can't pay for
  // another.
  EXPECT_EQ(Roll(ten)["items"].Write(), R"({"2":0,"3":5})");
  EXPECT_EQ(CardCount(), before + 10);
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(ten)), Failed);

  Hold(24, 1);
  EXPECT_EQ(StatusOf("game/gachaRoll", R"({"id":12,"priority_cost_item_id":24})"), Failed)
      << "only the single takes it";
  // The refused ten must not have taken the item, or there would be none left for the single.
  EXPECT_EQ(Ask("game/gachaRoll", R"({"id":11,"priority_cost_item_id":24})")["items"].Write(), R"({"24":0})");
  EXPECT_EQ(CardCount(), before + 11);
}

TEST_F(DrawsOnServerTest, TheDailyButtonTakesPaidStonesAndReturnsAtFour) {
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(dailyPaid)), Failed);
  Hold(3, 10);
  Roll(dailyPaid);
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(dailyPaid)), Failed);
  // The two passes add up to 15.9 and 16.1 hours, on either side of four o'clock for a clock that
  // starts at noon: 3:54, then 4:06.
  Pass(TimeSpan::FromHours(15.9));
  EXPECT_THAT(Buttons(1), Not(Contains(dailyPaid)));
  Pass(TimeSpan::FromHours(0.2));
  EXPECT_THAT(Buttons(1), Contains(dailyPaid));
}

TEST_F(DrawsOnServerTest, StepsAdvanceWithTheirBonusAndFortuneUntilTheyEnd) {
  // The free stones left after each step: the second costs 40 and the third 50.
  for (const int left : {975, 935, 885}) {
    // Taken before the roll, so that the growth of the box can be compared with the presents the
    // reply's fortune names.
    const size_t presents = State<PresentBox>().presents.size();
    const Json reply = Roll(step);
    EXPECT_EQ(Held(2), left);
    EXPECT_EQ(reply.Int("gacha_reward_count"), 10);
    EXPECT_EQ(State<PresentBox>().presents.size(),
              presents + reply["lottery_reward"]["lottery_box_presents"].Items().size());
  }
  // Three steps with a bonus of 10 each.
  EXPECT_EQ(Held(601), 30);
  EXPECT_THAT(Buttons(102), testing::IsEmpty());
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(step)), Failed);
}

TEST_F(DrawsOnServerTest, CardsBeyondTheLimitWaitInThePresentBoxAndBlockDraws) {
  // The server allows 100 cards more than maxCards, so this leaves room for exactly seven.
  Arrange([](Call& call) { call.State<Params>().maxCards = int(call.State<Cards>().owned.size()) - 100 + 7; });
  const Json cards = Roll(ten)["result"]["cards"];
  // Only cards that went to the player have a row id. The reply still lists all ten, and the other
  // three wait in the box.
  EXPECT_EQ(std::ranges::count_if(cards.Items(), [](const Json& card) { return card.Has("row_id"); }), 7);
  EXPECT_EQ(cards.Items().size(), 10u);
  // A draw may overflow the limit, as the ten just did, but none may start once the limit is
  // reached.
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(single)), 20022);
}

TEST_F(DrawsOnServerTest, ClosedDrawsAreRefused) {
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(1111)), DrawIsClosed) << "a title that wasn't opened";
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(1091)), DrawIsClosed) << "it isn't the player's birthday";
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(100001)), Failed) << "the tutorial's is free";
  Pass(TimeSpan::FromDays(28));
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(100011)), DrawIsClosed) << "the beginners' 28 days are over";
}

TEST_F(DrawsOnServerTest, ABirthdayHasOneFreeDraw) {
  constexpr int birthday = 1091;
  // A birthday on the last day of the year makes its draw reach into the next year, so a count
  // that starts anew each January would give it twice.
  Arrange([](Call& call) { call.State<Profile>().birth_month = 12, call.State<Profile>().birth_day = 31; });
  // Leaves the clock at the time asked about, so the Roll that follows a check happens at that
  // time.
  const auto isOpenAt = [&](DateTime time) {
    server->SetNow(time);
    return !Buttons(109).empty();
  };
  EXPECT_TRUE(isOpenAt(DateTime(2027, 12, 31, 2)));
  EXPECT_TRUE(isOpenAt(DateTime(2028, 1, 1, 23)));
  Roll(birthday);
  // The draw on January 1 counts for the birthday of the day before, and the next one opens in
  // December.
  EXPECT_FALSE(isOpenAt(DateTime(2028, 1, 1, 23, 30)));
  EXPECT_TRUE(isOpenAt(DateTime(2028, 12, 31, 2)));
  Roll(birthday);
  EXPECT_FALSE(isOpenAt(DateTime(2028, 12, 31, 5))) << "the next day of the game";
  EXPECT_FALSE(isOpenAt(DateTime(2029, 1, 1, 12)));
}

// ---- special kinds

TEST_F(DrawsOnServerTest, TheUnownedDrawGivesTheLastMissingCard) {
  Hold(3, 50);
  CardId missing{};
  Arrange([&](Call& call) {
    // A copy of the pool, so taking the last card off doesn't change the draw itself. All the
    // others are given to the player, which leaves one possible result.
    std::vector<CardId> owned = call.Master<GachaPools>().GetInfo(GachaId(unowned / 10)).cards;
    missing = owned.back(), owned.pop_back();
    for (const CardId card : owned) AddCard(call, card);
  });
  EXPECT_EQ(Roll(unowned)["result"]["cards"].Items().at(0).Int("card_id"), int(missing));
}

TEST_F(DrawsOnServerTest, CardsThatDontRepeatAreOnlyPromisedWhileThereAreEnough) {
  using enum GachaButtonTypeId;
  constexpr int rareDraw = keepOne;  // only SRs and SSRs
  Arrange([](Call& call) {
    // The flag is set on a copy of the button, so the master data keeps its own.
    GachaButtonTable::Info button = *call.Master<GachaButtonTable>().FindButton(GachaButtonId(rareDraw));
    button.only_unowned_gacha_flag = true;
    std::map<Rarity, int> left = {{Rarity::sr, 4}, {Rarity::ssr, 1}};
    // Passes over the first four SRs and the first SSR, and gives the player the rest: the count
    // is compared before it is lowered, so 4, 3, 2 and 1 skip a card and 0 adds one.
    for (const CardId card : call.Master<GachaPools>(button.gacha_id).cards)
      if (left[call.Master<CharacterCardTable>(card).rarity]-- <= 0) AddCard(call, card);

    const Lot lot(call, button);
    // Five unowned cards are left, so each draw has to use them all. The lot gives nobody the
    // cards it draws, which is why the same five serve a hundred times.
    for (int i = 0; i < 100; ++i) EXPECT_EQ(lot.Draw(5, ssr_one, call.chance).size(), 5u);
    EXPECT_FALSE(lot.CanGive(6, none));
    // Two SSRs can't be promised, as only one is left.
    EXPECT_FALSE(lot.CanGive(2, ssr_all));
    EXPECT_THROW(lot.Draw(6, none, call.chance), Refusal);
  });
}

TEST_F(DrawsOnServerTest, CandidatesArePaidOnceAndOneIsKeptOnce) {
  Hold(23, 2);
  EXPECT_EQ(StatusOf("game/gachaRoll", Id(keepOne)), Failed);
  const Json candidates = Ask("game/selectGachaRoll", Id(keepOne))["card_ids"];
  // Until one is kept, asking again repeats the same candidates and takes no second item: 2
  // becomes 1, not 0.
  EXPECT_EQ(Ask("game/selectGachaRoll", Id(keepOne))["card_ids"].Write(), candidates.Write());
  EXPECT_EQ(Held(23), 1);

  const size_t before = CardCount();
  const auto keep = [&](size_t index) {
    return fmt::format(R"({{"card_id":{}}})", candidates.Items().at(index).Int());
  };
  EXPECT_EQ(StatusOf("game/selectGachaReflect", R"({"card_id":1})"), Failed);
  Ask("game/selectGachaReflect", keep(4));
  // Repeating the same choice succeeds without a second card, so a client may send it again when a
  // reply got lost. Another choice is refused.
  Ask("game/selectGachaReflect", keep(4));
  EXPECT_EQ(StatusOf("game/selectGachaReflect", keep(0)), Failed);
  EXPECT_EQ(CardCount(), before + 1);
}

TEST_F(DrawsOnServerTest, TitlesAreOpenedOnceForTheirPriceOrWithinTheAllowance) {
  const auto titles = [](int gacha, std::string_view ids) {
    return fmt::format(R"({{"selection_gacha_title_id":{},"target_gacha_title_ids":[{}]}})", gacha, ids);
  };
  Hold(602, 7);
  // A title named twice, and one that draw 106 doesn't offer.
  for (const char* wrong : {"111,111", "114"}) EXPECT_EQ(StatusOf("game/gachaOpen", titles(106, wrong)), Failed);
  EXPECT_EQ(StatusOf("game/gachaOpen", titles(107, "114")), Failed);
  EXPECT_TRUE(Ask("game/gachaOpen", titles(106, "111,113"))["gachas"].Has("113"));
  // The two titles cost 4 of the 7 together, and the refused requests before them took nothing.
  EXPECT_EQ(Held(602), 3);

  Ask("game/gachaOpenWithoutItem", titles(107, "115"));
  // Title 115 has used up the allowance of draw 107.
  EXPECT_EQ(StatusOf("game/gachaOpenWithoutItem", titles(107, "114")), Failed);
}

TEST_F(DrawsOnServerTest, PickUpsAreChosenAnewAtEachStep) {
  const auto choose = [&](int atStep, std::string_view ids) {
    return StatusOf("game/gachaSelectPickUp",
                    fmt::format(R"({{"gacha_title_id":104,"step":{},"select_card_ids":[{}]}})", atStep, ids));
  };
  for (const int atStep : {1, 2, 1}) {
    EXPECT_EQ(StatusOf("game/gachaRoll", Id(1041)), Failed);
    for (const char* wrong : {"", "1", "43,44"}) EXPECT_EQ(choose(atStep, wrong), Failed);
    // 3 - atStep is the other of the two steps, for which no choice is taken now.
    EXPECT_EQ(choose(3 - atStep, "43"), Failed);
    EXPECT_EQ(choose(atStep, "43"), Ok);
    // Uses up the choice, so the next turn of the loop begins with a refused roll again.
    Roll(1041);
  }
  EXPECT_EQ(State<Draws>().total.at(GachaButtonId(1041)), 1) << "a round of more steps goes on at the second";
}

TEST_F(DrawsOnServerTest, PickUpsAreChosenAnewWhenTheDrawAsksForOthers) {
  constexpr CardId withdrawn{8};
  // One card too few, then enough cards but one that is no longer offered. Both are written
  // straight into the state, as choices left from before the draw changed.
  for (const std::vector<CardId>& chosen : {std::vector{CardId(43)}, {CardId(43), withdrawn}}) {
    Arrange([&](Call& call) { call.State<Draws>().pickUps[GachaId(103)] = chosen; });
    EXPECT_EQ(StatusOf("game/gachaRoll", Id(1031)), Failed);
  }
  EXPECT_EQ(StatusOf("game/gachaSelectPickUp", R"({"gacha_title_id":103,"select_card_ids":[43,44]})"), Ok);
  Roll(1031);
}

TEST_F(DrawsOnServerTest, OnlyTheLastTutorialDrawIsOwnedAndOnlyOnce) {
  Arrange([](Call& call) { call.State<Tutorials>().forced = 0; });
  const auto roll = [&](bool asksAgain) {
    std::vector<int> ids;
    const Json reply = Ask("game/tutorialGachaRoll", fmt::format(R"({{"save_data_flag":{}}})", asksAgain));
    for (const Json& card : reply["result"]["cards"].Items()) ids.push_back(card.Int("card_id"));
    return ids;
  };
  const size_t before = CardCount();
  const std::vector<int> first = roll(false), last = roll(false);
  EXPECT_NE(first, last);
  // With the flag set, the last result is shown again and no new one is drawn.
  EXPECT_EQ(roll(true), last);
  EXPECT_EQ(CardCount(), before);

  Ask("game/tutorialGachaReflect");
  Ask("game/tutorialGachaReflect");
  std::vector<int> gained;
  const Cards cards = State<Cards>();
  // New cards are added at the end, so those past the old count are the ones gained. The named
  // copy keeps the list alive while the span points into it.
  for (const Card& card : std::span(cards.owned).subspan(before)) gained.push_back(int(card.card_id));
  EXPECT_EQ(gained, last);
  EXPECT_EQ(State<Tutorials>().forced, 30);
  EXPECT_EQ(StatusOf("game/tutorialGachaRoll", R"({"save_data_flag":false})"), Failed);
}

// The guide forms the first party of the rarest cards, whoever they show.
TEST_F(DrawsOnServerTest, TheRarestFiveOfATutorialDrawShowDifferentCharacters) {
  // Static, because the inner lambda captures nothing and EXPECT_EQ binds a reference to it.
  static constexpr size_t partySize = 5;
  Arrange([](Call& call) { call.State<Tutorials>().forced = 0; });
  for (int attempt = 0; attempt < 20; ++attempt) {
    Ask("game/tutorialGachaRoll", R"({"save_data_flag":false})");
    Arrange([](Call& call) {
      std::vector<CardId> cards = call.State<Draws>().tutorialCards;
      const auto& table = call.Master<CharacterCardTable>();
      // Rarest first, and the higher id first among equals, so which five count doesn't depend on
      // the order of the draw.
      std::ranges::sort(cards, std::greater(), [&](CardId id) { return std::tuple(table.GetInfo(id).rarity, id); });
      std::set<CharaId> cast;
      for (const CardId id : cards | std::views::take(partySize)) cast.insert(table.GetInfo(id).chara_id);
      EXPECT_EQ(cast.size(), partySize);
    });
  }
}

}  // namespace
