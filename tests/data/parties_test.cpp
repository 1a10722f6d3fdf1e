/*
 * Checks the lookups in training and disaster parties, above all what comes back when a place or
 * number isn't held: a party named error, the first party or -1, depending on the method.
 */
#include "data/cards/my_card_parties.h"
#include "data/mission/my_mini_parties.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST_F(DataTest, TrainingPartiesAreFoundByPlaceAndByNumber) {
  // Asking for Party5 below logs this error, so it has to be allowed beforehand.
  AllowError("Error:02002 4");
  store.my_card_parties = MyCardParties(Parse(
      R"({"training_parties":[{"name":"朝","party_no":0,"cards":[1,2,3,4]},{"name":"夜","party_no":4,"cards":[5,-1,-1,-1]}]})"));
  const MyCardParties& parties = *store.my_card_parties;
  // GetInfo counts places, so the second entry is Party2; GetCardInfo looks for party_no, so the
  // same entry is 4. The unknown 9 gives the first party.
  EXPECT_EQ(parties.GetInfo(party::IkuseiPartyNo::Party2).name, "夜");
  EXPECT_EQ(parties.GetCardInfo(4).name, "夜");
  EXPECT_EQ(parties.GetCardInfo(9).name, "朝");
  EXPECT_EQ(parties.GetInfo(party::IkuseiPartyNo::TutorialSpot).cards_row_ids, MyCardParties::NullPartners());
  EXPECT_EQ(parties.GetInfo(party::IkuseiPartyNo::Party5).name, "error");
  EXPECT_THAT(log, Contains(testing::HasSubstr("02002")));
  EXPECT_EQ(MyCardParties().GetCardInfo(1).party_num, -1);
}

TEST_F(DataTest, DisasterPartiesAreChangedInPlace) {
  const Json reply = Parse(
      R"({"disaster_parties":[{"party_no":1,"leader_char_id":11,"sky":[1,2,3],"land":[4,5,6],"marine":[7,8,9]}]})");
  MyMiniParties& parties = *store.my_mini_parties;
  EXPECT_EQ(parties.GetPartyRowId(1, 5), -1) << "before any reply";
  parties.UpdateInfo(reply);
  EXPECT_EQ(parties.GetPartyInfo(1).name, "パーティ名");
  // Place 0 is the leader, followed by sky, land and marine with three each, so place 5 is the
  // second of land.
  EXPECT_THAT(parties.GetPartyRowIds(1), ElementsAre(11, 1, 2, 3, 4, 5, 6, 7, 8, 9));
  EXPECT_EQ(parties.GetPartyRowId(1, 5), 5);
  EXPECT_EQ(parties.GetPartyRowId(2, 5), 11) << "the leader of the first";
  parties.ResetPartyTutorial();
  EXPECT_EQ(parties.GetPartyRowId(1, 0), -1);
  // A reply without parties leaves the list as it is.
  parties.UpdateInfo(Parse("{}"));
  EXPECT_EQ(parties.GetAll().size(), 1u);
  EXPECT_THROW(DisasterParty{reply}, JsonError) << "there a name is needed";
}

}  // namespace
