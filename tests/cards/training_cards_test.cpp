// The model of training cards against the server: filters, slots of a party, and that a preview is what happens.
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/filters/library_shibori_info.h"
#include "data/filters/zukan_shibori.h"
#include "data/house/room_records.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "figures/filters/choices.h"
#include "net/card_api.h"
#include "net/party_api.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "tests/training/training_test.h"

namespace {

using namespace Manager;
using namespace party;
using Server::Call;
using testing::ElementsAre;

// The player begins with the R cards 1 to 8 in rows 1 to 8: row 1 is the scenario card, rows 2 to 5 are party 1.
class TrainingCardsTest : public TrainingTest {
 protected:
  // The party view is set up only after connecting, so the draft starts from the party that the
  // tests expect.
  TrainingCardsTest() {
    Connect();
    data.InitPartyEditView();
  }

  // Creates the card on the server first and then feeds its JSON to the client's store, so both
  // sides know the same row. The row id returned is what the other helpers and the requests take.
  int Give(int cardId, int exp = 0, int limitBreaks = 0) {
    Json added;
    server->Arrange(uid, [&](Call& call) {
      Server::Card& card = Server::AddCard(call, CardId(cardId));
      card.limit_break_count = limitBreaks;
      // The level cap is raised before the experience is added, so that AddCardExp works on a card
      // that already has its limit breaks.
      card.max_level += levelsPerLimitBreak * limitBreaks;
      Server::AddCardExp(call, card, exp);
      added = Server::ToJson(card);
    });
    store.my_card->AddCard(Json::Object({{"cards", Json::ItemList{added}}}));
    return added.Int("row_id");
  }
  // The target has to be set before the view is initialised, because the selection is made for
  // that target.
  void BeginGrowth(int rowId) {
    data.growth.growTargetCardRowId = rowId;
    data.InitPartyGrowItemSelectView();
  }
  // A status other than 0 counts as a refusal, whatever its reason.
  bool IsRefused(IAPI&& api) { return Send(std::move(api)).Int("status") != 0; }
  int Held(int item) { return store.my_item->GetitemCount(ItemID(item)); }
  static std::vector<int> Rows(const MyCard::Cards& cards) {
    std::vector<int> rows;
    for (const auto& card : cards) rows.push_back(card->row_id);
    return rows;
  }

  PartyIkuseiDataManager data;
  // Refers into data, so it has to stay declared after it.
  PartyDraft& draft = data.party;
};

TEST_F(TrainingCardsTest, TheServerChargesAndGivesWhatThePreviewSays) {
  const int target = Give(43), copy = Give(43, 777, 1), stranger = Give(31, 1234);
  BeginGrowth(target);
  data.growth.UpdateSelectKyaraRowId(copy);
  data.growth.UpdateSelectKyaraRowId(stranger);
  data.growth.UpdateSelectGrowItem(ItemID(305), 3);
  // Preview and holdings are read before the request, because the reply changes the store they
  // come from.
  const GrownCardInfo preview = data.growth.Preview();
  const int en = Held(1), powder = Held(305);
  ASSERT_EQ(preview.limitBreakCount, 1);

  const Json reply = Post(TrainingCardPowerUpApi(target, data.growth.GrowCardRowIds(), data.growth.Items(), {}));
  const MyCardInfo& grown = OwnedCard(target);
  EXPECT_EQ(Held(1), en - preview.growCostEn);
  EXPECT_EQ(Held(305), powder - 3);
  // The server alone decides on a great success, so the preview can't include it. The factor 1.5
  // is applied here before cutting to a whole number.
  EXPECT_EQ(grown.exp, int(preview.amountGetExp * (reply.Bool("great_success") ? 1.5 : 1)));
  EXPECT_THAT(grown.limit_break_count, testing::AnyOf(1, 2));  // 120 per cent: one for sure, one by chance
  EXPECT_EQ(grown.max_level, grown.MaxLevel());
  // The material is used up, and looking up its row then yields a card whose row_id is noCard.
  EXPECT_EQ(OwnedCard(copy).row_id, noCard);
}

TEST_F(TrainingCardsTest, ASmallChanceOfALimitBreakSeldomComesTrue) {
  // A fixed seed keeps the number of lucky growths the same on every run.
  server->Seed(1);
  constexpr int growths = 40;
  int lucky = 0;
  for (int i = 0; i < growths; ++i) {
    // Each round needs a fresh pair, since the copy is consumed and the target keeps its limit
    // breaks.
    const int target = Give(43), copy = Give(43, 0, 1);  // 120 per cent
    Post(TrainingCardPowerUpApi(target, {copy}, {}, {}));
    lucky += OwnedCard(target).limit_break_count == 2;
  }
  // A 20 per cent chance gives about 8 second breaks in 40 growths. The bounds only demand more
  // than 0 and fewer than 20, so they catch a chance that never or nearly always comes true.
  EXPECT_THAT(lucky, testing::AllOf(testing::Gt(0), testing::Lt(growths / 2)));
}

TEST_F(TrainingCardsTest, AMaterialIsWorthItsLevelLimitBreaksAndCountry) {
  const GrowthTables tables{*store.character_card_table, *store.card_level_table, *store.item_effect_table,
                            *store.global_info};
  // Works out the gain of a single material for target card 22, without items, directly from the
  // tables and without a request. The values are cut to whole numbers for comparison.
  const auto gain = [&](int id, int level, int limitBreaks) {
    const CardState material{.card_id = CardId(id), .level = level, .max_level = 31, .limit_break_count = limitBreaks};
    const GrowthGain sum = GainOf(tables, CardId(22), {&material, 1}, {});
    return std::array{int(sum.exp), int(sum.costEn), int(sum.limitBreakChance)};
  };
  EXPECT_THAT(gain(5, 1, 0), ElementsAre(100, 200, 0));
  EXPECT_THAT(gain(5, 31, 2), ElementsAre(1200, 1410, 0));
  EXPECT_THAT(gain(1, 1, 0), ElementsAre(150, 255, 20));  // the same character, one rarity lower
  // The same card gives a whole limit break, and its own earlier one adds 20 per cent, which makes
  // 120. Card 1 above gives only the 20.
  EXPECT_THAT(gain(22, 1, 1), ElementsAre(900, 1160, 120));
}

TEST_F(TrainingCardsTest, TakingALimitBreakAwayAsksToClearWhatNoLongerFits) {
  const int top = store.card_level_table->GetExpOfLevel(MasterOf(6).max_level, int(Rarity::r));
  // The target is one point short of its cap, so whatever gives experience fills it unless a limit
  // break raises the cap.
  const int target = Give(6, top - 1);
  BeginGrowth(target);
  // The same call selects row 6 and, when repeated, deselects it. Row 6 holds the same card as the
  // target, so selecting it brings a limit break.
  const auto toggleCopy = [&] { data.growth.UpdateSelectKyaraRowId(6); };
  EXPECT_FALSE(data.growth.CalcCurrentGrowInfoWithResetCheck(toggleCopy));
  data.growth.UpdateSelectGrowItemMax(ItemID(305));
  // The items were chosen up to the cap as raised by the copy. Taking the copy away lowers that
  // cap, so the check now reports that something no longer fits, while adding it had cost nothing.
  EXPECT_TRUE(data.growth.CalcCurrentGrowInfoWithResetCheck(toggleCopy));
  EXPECT_TRUE(data.GetIsUnTouchable(7));  // at the cap another character gains nothing
  EXPECT_FALSE(data.GetIsUnTouchable(6));
}

TEST_F(TrainingCardsTest, ItemsStopAtThePieceThatReachesTheCap) {
  BeginGrowth(Give(6, store.card_level_table->GetExpOfLevel(MasterOf(6).max_level, int(Rarity::r)) - 1));
  // One point is missing, so the first piece reaches the cap and the next two presses must change
  // nothing.
  for (int press = 0; press < 3; ++press) data.growth.UpdateSelectGrowItem(ItemID(305), 1);
  EXPECT_EQ(data.growth.Items().Get(ItemID(305)), 1);
  EXPECT_TRUE(data.growth.Preview().isMaxLevel);
}

TEST_F(TrainingCardsTest, GuardedCardsAreNeitherSoldNorUsedUp) {
  const int locked = Give(9), liked = Give(10), shown = Give(11), lent = Give(12), voiced = Give(13), target = Give(14);
  store.my_card->UpdateFavoriteLock(locked, false, true);
  store.my_card->UpdateFavoriteLock(liked, true, false);
  store.my_card->SetHomeRowId(shown);
  store.my_card->SetForFriend(lent);
  // The flags, the home card and the friend card have so far been set only in the client's store.
  // They have to reach the server before it can refuse these rows.
  Post(TrainingPartyUpdateApi());
  // The phonograph card is set directly on both sides, since no request is made for it here.
  server->Arrange(uid, [&](Call& call) { call.State<Server::Profile>().phonograph_card_row_id = voiced; });
  store.main_info->phonograph_card_row_id = voiced;

  data.InitPartyWakare();
  // Rows 1 and 2 are guarded by their places as scenario card and partner, the others by what was
  // set above. Client and server must agree on each of them.
  for (const int row : {1, 2, locked, liked, shown, lent, voiced}) {
    EXPECT_TRUE(data.GetIsUnTouchable(row)) << row;
    // Row 6 is free to go, so a refusal can come only from the guarded row beside it, and it must
    // reject the request as a whole.
    EXPECT_TRUE(IsRefused(TrainingCardSellApi({6, row}, {}))) << row;
    EXPECT_TRUE(IsRefused(TrainingCardPowerUpApi(target, {6, row}, {}, {}))) << row;
  }
  // The same row twice in one sale is refused, and so is a card used as material for itself.
  EXPECT_TRUE(IsRefused(TrainingCardSellApi({6, 6}, {})));
  EXPECT_TRUE(IsRefused(TrainingCardPowerUpApi(6, {6}, {}, {})));
  EXPECT_FALSE(IsRefused(TrainingCardSellApi({6}, {})));  // none of the refusals took it

  BeginGrowth(target);
  data.growth.UpdateSelectKyaraRowId(7);
  EXPECT_THAT(data.growth.GrowCardRowIds(), ElementsAre(7));
  store.my_card->UpdateFavoriteLock(7, false, true);  // in its details
  // A card locked after it was chosen has to leave the selection when it is checked again, or the
  // request would carry a guarded row.
  data.growth.CheckSelectCard(7);
  EXPECT_THAT(data.growth.GrowCardRowIds(), ElementsAre());
}

TEST_F(TrainingCardsTest, ASalePaysItsPreviewAndKeepsUnsentFlags) {
  const int grown = Give(26, 5000, 2), guest = Give(69);
  const std::vector rows{6, grown, guest};
  // Taken before the sale, because the cards are gone afterwards. Each index is one kind of sugar:
  // 0 is paid out as item 10 and 1 as item 11.
  const Sugar sugar = FarewellSelection::SugarFor(rows);
  const int centralBefore = Held(10), northBefore = Held(11);
  // Compares with more than the plain base values, since the second card has 5000 experience and
  // two limit breaks.
  EXPECT_GT(sugar[1], MasterOf(6).base_sugar + MasterOf(grown).base_sugar * 1.4);
  EXPECT_THAT(FarewellSelection::SugarFor(std::array{guest}), ElementsAre(10, 10, 10, 10, 10));  // has no country
  // This lock is never sent on its own. The reply to the sale must not wipe it from the list of
  // changes still to be reported.
  store.my_card->UpdateFavoriteLock(7, false, true);
  // The reference is bound to the stored field itself, so the check after the sale sees whether
  // the sold card was taken off the character.
  const CardId& worn = store.room_chara_info->dict[CharaId{5}].wearing_card_id = MasterOf(grown).id;
  Post(TrainingCardSellApi(rows, {}));
  EXPECT_EQ(worn, CardId::none);
  EXPECT_GT(sugar[0], 0);
  EXPECT_EQ(Held(10), centralBefore + sugar[0]);
  EXPECT_EQ(Held(11), northBefore + sugar[1]);
  EXPECT_THAT(store.my_card->changed_card_rowids, ElementsAre(7));
}

TEST_F(TrainingCardsTest, SlotsTakeFreeStonesFirst) {
  // Two extensions use up the single item 2 and then one of the four of item 3, leaving 0 and 3.
  // They add 10 places, 5 each. With 3 left, the request for 4 below is refused.
  server->Arrange(uid, [](Call& call) { call.State<Server::Items>().counts = {{ItemID(2), 1}, {ItemID(3), 4}}; });
  const int slots = store.main_info->max_character_cards;
  Post(TrainingCardSlotAddApi(2));
  EXPECT_THAT((std::array{store.main_info->max_character_cards, Held(2), Held(3)}), ElementsAre(slots + 10, 0, 3));
  EXPECT_TRUE(IsRefused(MissionCardSlotAddApi(4)));
}

TEST_F(TrainingCardsTest, APlacedCardChangesPlacesWithTheOneItDisplaces) {
  // Slots count from 0 to 3 in the open party, and slot 4 is the friend card.
  const auto place = [&](int slot, int row) { draft.SetPartyPartnerCard(IkuseiPartyNo::Party1, PartnerNo(slot), row); };
  // The party starts as 2, 3, 4, 5. Row 2 goes from slot 0 to slot 3, and row 5, which it
  // displaces, takes slot 0.
  place(3, 2);
  EXPECT_THAT(draft.OpenParty(), ElementsAre(5, 3, 4, 2));
  // The friend slot was empty, so row 3 leaves an empty place behind, shown as -1. Placing it in
  // slot 0 next sends row 5 to the friend slot.
  place(4, 3);
  EXPECT_THAT(draft.OpenParty(), ElementsAre(5, -1, 4, 2));
  place(0, 3);
  EXPECT_EQ(draft.friendCardInfo.row_id, 5);

  draft.SetPartyPartnerCard(IkuseiPartyNo::Party2, PartnerNo::Partner_1, 4);
  // Row 4 may not be scenario card and partner at once. The former scenario card, row 1, takes its
  // place in party 1, while its place in party 2 is emptied.
  draft.SetScenarioCard(4, true);
  EXPECT_THAT(draft.OpenParty(), ElementsAre(3, -1, 1, 2));
  EXPECT_EQ(draft.partyRowIdListDic[1][0], noCard);

  const PartyDraft::Change change = draft.CheckPartyChange();
  // Party 2 is empty again as at the start, so only party 1 counts as changed.
  ASSERT_EQ(change.parties.size(), 1u);
  Post(TrainingPartyUpdateApi(change.parties, draft.scenarioCardRowId));
  // A successful update makes the sent draft the new state to compare with, so no change is left.
  EXPECT_FALSE(draft.CheckPartyChange().changed);

  draft.SetScenarioCard(draft.friendCardInfo.row_id, false);
  EXPECT_EQ(draft.friendCardInfo.row_id, noCard);
}

TEST_F(TrainingCardsTest, AutomaticFormationTakesTheBestThatMayCome) {
  const int best = Give(56), banned = Give(47);
  store.user_training_data->SetBanKyara({CharaId(5)}, {});
  draft.AutoEditParty({SortBonus::all});
  EXPECT_EQ(draft.OpenParty()[0], best);
  // Row 5 and the new card 47 are kept out by the ban, row 1 because it is the scenario card.
  // Excluding noCard also demands that all four places are filled.
  EXPECT_THAT(draft.OpenParty(), testing::Each(testing::Not(testing::AnyOf(banned, 5, 1, noCard))));
}

TEST_F(TrainingCardsTest, AFreeScenarioSlotTakesNoCardThatOnlyPartners) {
  const int onlyPartners = Give(69);
  EXPECT_NE(PartyDraft::GetFillEmptyScenarioCardRowId(), onlyPartners);
}

TEST(EventBonusTest, TheHighestFillEachKindsCapFirst) {
  // Each entry is a row, its bonus and, for row 5, a flag that puts it in another kind with a cap
  // of its own.
  const std::vector<EventBonus> bonuses{{1, 10}, {2, 30}, {3, 20}, {4, 15}, {5, 60, true}};
  // Under a cap of 60, 30 and 20 leave room for 10, so row 4 with 15 still counts in part and row
  // 1 gets nothing. Row 9 has no bonus and is not held back by the cap.
  for (const int row : {2, 3, 4, 5, 9}) EXPECT_TRUE(CountsUnderCap(bonuses, row, 60)) << row;
  EXPECT_FALSE(CountsUnderCap(bonuses, 1, 60));
  // The unflagged bonuses make 30 + 20 + 15 + 10 = 75, so the flagged 60 isn't part of this total.
  EXPECT_EQ(CappedTotal(bonuses, 90), 75);
  EXPECT_EQ(CappedTotal(bonuses, 60), 60);
  // This compares floats exactly, so adding 10.1 three times must not leave a rounding remainder.
  // Entries with the same row are each counted.
  EXPECT_EQ(CappedTotal(std::vector<EventBonus>(3, {1, 10.1f}), 60), 30.3f);
}

TEST_F(TrainingCardsTest, ChoicesCollapseIntoCountriesAndIntoAll) {
  ShiboriInfo filter;
  // The choice works on the filter's own fields, so each tap changes the filter although cast is
  // const.
  const Filter::CountryChoice cast{filter.kuni_subete, filter.kuni_shibori, filter.chara_shibori};
  for (const int character : {0, 1, 2}) cast.TapKyara(character);
  EXPECT_THAT(Rows(filter.SortInfo(store.my_card->GetAll())), ElementsAre(1, 2, 3));
  // Character 3 completes country 0, so the four single choices are replaced by the flag of the
  // country.
  cast.TapKyara(3);
  EXPECT_TRUE(filter.kuni_shibori[0] && !Filter::AnyChosen(filter.chara_shibori));
  // With the last of the countries 0 to 4 the choice becomes everything, which is the same as no
  // filter.
  for (const int country : {1, 2, 3, 4}) cast.TapKuni(country);
  EXPECT_FALSE(filter.shibori_check());
  cast.TapKyara(5);
  cast.ResetKyara();
  EXPECT_FALSE(filter.shibori_check()) << "an empty choice means all";

  const Filter::CharacteristicChoice traits{filter.tokusei_subete, filter.tokusei_type_subete, filter.tokusei_shibori};
  // Choosing every trait offered for type 1 collapses into the type, as the characters did into a
  // country. Tapping the type then takes away the only choice, and that again means all.
  for (const CharacteristicId id : traits.Offered(1)) traits.TapTokusei(1, id);
  EXPECT_TRUE(filter.tokusei_type_subete[1] && !traits.HasSomeOf(1));
  traits.TapTokuseiType(1);
  EXPECT_FALSE(filter.shibori_check());
}

TEST_F(TrainingCardsTest, ListsAreFilteredAndSorted) {
  const int rare = Give(47), grown = Give(6, 500), guest = Give(69);
  const auto listed = [&](const auto& filter) { return Rows(filter.SortInfo(store.my_card->GetAll())); };
  ShiboriInfo north{.type_sort = SortType::level, .kuni_subete = false, .kuni_shibori = {0, 1, 0, 0, 0, 0}};
  // The new card 47 comes before rows 5 to 8 in both directions, while these rows turn round with
  // the direction.
  EXPECT_THAT(listed(north), ElementsAre(grown, rare, 8, 7, 6, 5));
  north.jun_direction = false;
  EXPECT_THAT(listed(north), ElementsAre(rare, 5, 6, 7, 8, grown));
  EXPECT_THAT(listed(LibraryShiboriInfo{.kuni_subete = false, .kuni_shibori = {0, 0, 0, 0, 0, 1}}), ElementsAre(guest));

  ShiboriInfo word{.skill_subete = false, .free_word_shibori = "本の虫"};
  // The player has 11 cards, so any other size shows that the word has excluded some.
  EXPECT_THAT(listed(word), testing::AllOf(testing::Contains(rare), testing::Not(testing::SizeIs(11))));

  const ZukanShibori album{.type_sort = ZukanSortType::rearity, .kuni_subete = false, .kyara_shibori = {0, 1}};
  // The album lists cards from the tables, not from the player's hand: of these three the player
  // owns only card 2.
  EXPECT_THAT(album.SortInfoIkusei(), ElementsAre(CardId(44), CardId(23), CardId(2)));
}

}  // namespace
