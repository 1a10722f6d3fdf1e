#include "data/forging/parties.h"
#include "util/storage/files.h"

using Manager::ForgingLimitPartyInfos;

TEST(LimitedParties, ThoseOfACampaignThatIsOverStayOnTheDevice) {
  Util::SetDataPath(testing::TempDir() + "limited-parties-" + std::to_string(getpid()));
  constexpr int campaign = 7, stage = 1;
  ForgingLimitPartyInfos parties;
  parties.SetCampaigns({campaign});
  parties.SetPartyInfo(campaign, stage, {.party_no = 1, .name = "朝の組"});
  parties.SetCampaigns({});  // while the player forms the next one
  parties.SetPartyInfo(campaign, stage, {.party_no = 2, .name = "夜の組"});
  parties.SetCampaigns({campaign});
  EXPECT_EQ(parties.GetPartyInfo(campaign, stage, 1).name, "朝の組");
  EXPECT_EQ(parties.GetPartyInfo(campaign, stage, 2).name, "パーティ2");
  Util::DeleteDirectory(Util::DataPath());
  Util::SetDataPath("");
}
