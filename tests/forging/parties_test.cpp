/*
 * Checks what two stores of named parties keep when only part of them is replaced: practice
 * parties updated from a reply, and limited parties saved on the device.
 */
#include "data/forging/parties.h"
#include "util/storage/files.h"

using Manager::ForgingLimitPartyInfos;

TEST(PracticeParties, AReplyMayNameOnlyTheOneThatHasChanged) {
  const auto party = [](int number, const char* name) {
    const std::vector members{number, -1, -1};
    return Json::Object(
        {{"party_no", number}, {"name", name}, {"sky", members}, {"land", members}, {"marine", members}});
  };
  Forging::UserForgingPracticeParty parties(Json::ItemList{party(1, "朝の組"), party(2, "昼の組")});
  // Parties are matched by number: 1 is renamed, 2 stays, and none is added.
  parties.Update(Json::ItemList{party(1, "夜の組")});
  EXPECT_EQ(parties.GetInfo(1).name, "夜の組");
  EXPECT_EQ(parties.GetInfo(2).name, "昼の組");
  EXPECT_EQ(parties.infos.size(), 2u);
}

TEST(LimitedParties, ThoseOfACampaignThatIsOverStayOnTheDevice) {
  // The process id gives each run a folder of its own.
  Util::SetDataPath(testing::TempDir() + "limited-parties-" + std::to_string(getpid()));
  constexpr int campaign = 7, stage = 1;
  ForgingLimitPartyInfos parties;
  parties.SetCampaigns({campaign});
  parties.SetPartyInfo(campaign, stage, {.party_no = 1, .name = "朝の組"});
  parties.SetCampaigns({});  // while the player forms the next one
  // Campaign 7 isn't set now, so this isn't kept: party 2 later has a default name made from its
  // number, while party 1 comes back.
  parties.SetPartyInfo(campaign, stage, {.party_no = 2, .name = "夜の組"});
  parties.SetCampaigns({campaign});
  EXPECT_EQ(parties.GetPartyInfo(campaign, stage, 1).name, "朝の組");
  EXPECT_EQ(parties.GetPartyInfo(campaign, stage, 2).name, "パーティ2");
  Util::DeleteDirectory(Util::DataPath());
  Util::SetDataPath("");
}
