#include "util/storage/identity.h"

#include "data/data_manager.h"
#include "tests/util/player_test.h"
#include "util/storage/stored_collections.h"
#include "util/storage/user_data.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;
using namespace Util::PPKeys;

class IdentityTest : public PlayerTest {
 protected:
  IdentityTest() {
    Object::Create("Store").Add<Manager::DataManager>();
    Util::SetUid("u1");
    Util::SetDid("d1");
    Util::SaveString(USER_CREATE, "success");
  }
};

TEST_F(IdentityTest, DeviceIdsHaveTheirFormAndStayOutOfTheLog) {
  for (int i = 0; i < 300; ++i) {
    const std::string did = Util::DIDGenerate();
    EXPECT_THAT(did, MatchesRegex("[0-9]+([0-9a-y][0-9]){14}")) << did;
    EXPECT_THAT(did.size(), testing::AllOf(testing::Ge(42u), testing::Le(49u))) << did;
    EXPECT_THAT(log, Not(Contains(HasSubstr(did))));
  }
}

TEST_F(IdentityTest, AnEmptyUserIdDoesNotReplaceTheStoredOne) {
  Util::SetUid("");
  EXPECT_EQ(Util::Uid(), "u1");
  Util::SaveString(UID, "u2");
  EXPECT_EQ(Util::Uid(), "u1");
}

TEST_F(IdentityTest, DeleteUserLeavesNothingOfTheAccount) {
  Util::SaveInt(TUTORIAL, 11);
  Util::SaveInt("ItemSelectSetData_mission_3_2", 7);
  Util::SaveFloat(VOLUME_BGM, 1);
  Util::SaveInt(DEBUG_CURRENT_SERVER, 6);
  Util::SaveText(folder + "/comeback", "a run");
  Util::SaveText(Util::GetMyCardCheckLevelPath(), "1#5");
  Util::DeleteUser();
  EXPECT_TRUE(Util::IsNewUser());
  EXPECT_EQ(Util::Uid(), "");
  EXPECT_FALSE(Util::HasKey(UID));
  EXPECT_TRUE(Util::HasKey(DID));
  EXPECT_EQ(Util::Did(), "");
  EXPECT_FALSE(Util::HasKey(TUTORIAL));
  EXPECT_FALSE(Util::HasKey("ItemSelectSetData_mission_3_2"));
  EXPECT_THAT(Files::List(folder), ElementsAre("settings.json"));

  EXPECT_EQ(Util::LoadFloat(VOLUME_BGM, 0), 1) << "the device's own settings stay";
  Util::DeleteLocalUserData();
  EXPECT_FALSE(Util::HasKey(VOLUME_BGM));
  EXPECT_EQ(Util::LoadInt(DEBUG_CURRENT_SERVER, 0), 6);
}

TEST_F(IdentityTest, ExplorationSettingsGoWithTheirSlots) {
  Util::SaveInt("CaulisExplorationTimeIdSetting_7", 2);
  Util::SaveInt("CaulisExplorationBoostSetting_3", 1);
  Util::DeleteUserData();
  EXPECT_TRUE(Util::HasKey("CaulisExplorationTimeIdSetting_7")) << "no slot is known";
  Util::SaveDict(CaulisExplorationPreviousIDs, OrderedMap<int, std::string>{{3, "a"}, {7, "b"}});
  Util::DeleteUserData();
  EXPECT_FALSE(Util::HasKey("CaulisExplorationTimeIdSetting_7"));
  EXPECT_FALSE(Util::HasKey("CaulisExplorationBoostSetting_3"));
  EXPECT_FALSE(Util::HasKey(CaulisExplorationPreviousIDs));
}

std::vector<std::string> discarded;

TEST_F(IdentityTest, FeaturesDiscardTheirDataInOrder) {
  AllowError("the parties are missing");
  using enum Util::UserData;
  const auto discard = [](const char* name) { return [name] { discarded.push_back(name); }; };
  const Util::OnUserDataWipe effects(VoiceCampaignEffects, discard("effects")), card(CardLevels, discard("card")),
      parties(ForgingParties, discard("parties"));
  const Util::OnUserDataWipe broken(ForgingParties, [] { throw std::runtime_error("the parties are missing"); });

  Util::CacheDelete();
  EXPECT_THAT(std::exchange(discarded, {}), ElementsAre("effects", "parties"));
  EXPECT_FALSE(Util::IsNewUser());
  Util::DeleteUser();
  EXPECT_THAT(std::exchange(discarded, {}), ElementsAre("parties", "card", "effects"));
  EXPECT_THAT(log, Contains("the parties are missing"));
}

}  // namespace
