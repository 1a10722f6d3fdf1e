/*
 * Checks the ids of player and device, and what each way of deleting takes away or leaves. An
 * account's traces lie in the settings, in files of the player's folder and in memory, and the
 * tests put something in each before they delete. DeleteUser removes the account with its ids,
 * DeleteUserData keeps the ids but clears the rest for another account, DeleteLocalUserData also
 * takes the device's settings, and CacheDelete reaches only the caches.
 */
#include "util/storage/identity.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "tests/util/player_test.h"
#include "util/storage/of_account.h"
#include "util/storage/stored_collections.h"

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
    // The fourteen pairs make 28 characters, so the lengths allowed below, 42 to 49, leave 14 to
    // 21 digits for the front.
    EXPECT_THAT(did, MatchesRegex("[0-9]+([0-9a-y][0-9]){14}")) << did;
    EXPECT_THAT(did.size(), testing::AllOf(testing::Ge(42u), testing::Le(49u))) << did;
    EXPECT_THAT(log, Not(Contains(HasSubstr(did))));
  }
}

TEST_F(IdentityTest, AnEmptyUserIdDoesNotReplaceTheStoredOne) {
  Util::SetUid("");
  EXPECT_EQ(Util::Uid(), "u1");
  // Writes past SetUid straight into the settings. Uid() keeps answering "u1", so it goes by the
  // value held in memory.
  Util::SaveString(UID, "u2");
  EXPECT_EQ(Util::Uid(), "u1");
}

TEST_F(IdentityTest, DeleteUserLeavesNothingOfTheAccount) {
  Util::SaveInt(TUTORIAL, 11);
  // A key put together from numbers, to show that deletion does not stop at keys with a constant.
  Util::SaveInt("ItemSelectSetData_mission_3_2", 7);
  Util::SaveFloat(VOLUME_BGM, 1);
  Util::SaveInt(DEBUG_CURRENT_SERVER, 6);
  Util::SaveText(folder + "/comeback", "a run");
  Util::SaveText(Util::GetMyCardCheckLevelPath(), "1#5");
  Util::DeleteUser();
  EXPECT_TRUE(Util::IsNewUser());
  EXPECT_EQ(Util::Uid(), "");
  EXPECT_FALSE(Util::HasKey(UID));
  // The key of the device id outlasts the deletion, although Did() no longer returns the old id.
  EXPECT_TRUE(Util::HasKey(DID));
  EXPECT_EQ(Util::Did(), "");
  EXPECT_FALSE(Util::HasKey(TUTORIAL));
  EXPECT_FALSE(Util::HasKey("ItemSelectSetData_mission_3_2"));
  EXPECT_THAT(Files::List(folder), ElementsAre("settings.json"));

  EXPECT_EQ(Util::LoadFloat(VOLUME_BGM, 0), 1) << "the device's own settings stay";
  Util::DeleteLocalUserData();
  EXPECT_FALSE(Util::HasKey(VOLUME_BGM));
  // The server a developer chose survives even the deletion that takes the volume.
  EXPECT_EQ(Util::LoadInt(DEBUG_CURRENT_SERVER, 0), 6);
}

// Whatever is added to the store, the settings or the player's folder later is deleted, too, without being listed.
TEST_F(IdentityTest, AnotherAccountFindsNothingOfTheFormerOne) {
  // Starts at 3 and has to return to that 3, not to zero, when the account's data are deleted.
  static Util::OfAccount<int> visits{3};
  Manager::DataManager& store = Manager::Store();
  store.main_info->NickName = "ハル";
  store.readNewsList = {4};
  store.caulis_epilogue_ids = {1};
  visits = 9;
  Util::SaveInt("a setting of tomorrow", 1);
  Util::SaveInt(ENERGY_SAVE_MODE, 1);
  Util::SaveText(folder + "/a_file_of_tomorrow.sh", "1#5");
  // Refers to the object itself, not to the store's pointer. The deletion must put a new object
  // into the store and leave the old one alive and unchanged.
  const Manager::PlayerMainInfo& shown = *store.main_info;

  Util::DeleteUserData();
  // The three are joined to compare them at once: both ids and the finished creation must survive.
  EXPECT_EQ(Util::Uid() + Util::Did() + Util::LoadString(USER_CREATE), "u1d1success") << "they are the new account's";
  EXPECT_EQ(store.main_info->NickName, "");
  EXPECT_TRUE(store.readNewsList.empty() && store.caulis_epilogue_ids.empty());
  EXPECT_EQ(visits, 3);
  EXPECT_FALSE(Util::HasKey("a setting of tomorrow"));
  EXPECT_EQ(Util::LoadInt(ENERGY_SAVE_MODE, 0), 1) << "the player likes it so";
  EXPECT_THAT(Files::List(folder), ElementsAre("settings.json"));
  EXPECT_EQ(shown.NickName, "ハル") << "a screen may still show it";
}

TEST_F(IdentityTest, OneFeaturesFaultKeepsNothingElse) {
  AllowError("the parties are missing");
  using enum Util::UserData;
  int caches = 0, others = 0;
  // The failing handler is registered first, so the others only run if its exception is caught and
  // logged on the spot. CacheDelete calls the Cache handlers alone, giving 1 and 0; DeleteUser
  // calls both kinds, giving 2 and 1.
  const Util::OnUserDataWipe broken(Cache, [] { throw std::runtime_error("the parties are missing"); }),
      cache(Cache, [&] { ++caches; }), other(Account, [&] { ++others; });
  Util::CacheDelete();
  EXPECT_EQ(caches, 1);
  EXPECT_EQ(others, 0);
  Util::DeleteUser();
  EXPECT_EQ(caches, 2);
  EXPECT_EQ(others, 1);
  EXPECT_THAT(log, Contains("the parties are missing"));
}

}  // namespace
