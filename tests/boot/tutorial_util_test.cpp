/*
 * Checks how tutorial progress is kept. There is one forced tutorial with a step number, and there
 * are many small ones for single features, whose finished codes are saved as a list joined by "#".
 * Server statuses held in global variables can mark a feature as done as well. The tests start at
 * a forced step of 11, where the feature tutorials are allowed to appear.
 */
#include "data/player/tutorial_util.h"

#include "core/json.h"
#include "tests/util/player_test.h"
#include "util/storage/settings.h"

namespace {

using namespace TutorialUtil;
using namespace Util::PPKeys;
using enum TutorialUtil::KobetsuType;
using testing::ElementsAre;
using testing::IsEmpty;

class TutorialTest : public PlayerTest {
 protected:
  TutorialTest() { SetForceTutorialValue(11); }
  // The statuses are globals and outlive a test: a 60 left behind could hide a tutorial from the
  // next one.
  ~TutorialTest() override {
    ServerIkuseiTutorialStatus = ServerMissionTutorialStatus = ServerForgingTutorialStatus = 0;
  }
};

TEST_F(TutorialTest, FeaturesWaitForTheForcedTutorial) {
  EXPECT_TRUE(NeedKobetsuTutorial(Story));
  EndKobetsuTutorial(Story);
  EXPECT_FALSE(NeedKobetsuTutorial(Story));
  // Deleting says whether there was anything to delete, so the second attempt returns false.
  EXPECT_TRUE(DeleteKobetsuTutorial(Story));
  EXPECT_FALSE(DeleteKobetsuTutorial(Story));
  EXPECT_TRUE(NeedKobetsuTutorial(Story)) << "the last one goes, too";
  // One step below the fixture's 11, even a tutorial that was never shown has to wait.
  SetForceTutorialValue(10);
  EXPECT_FALSE(NeedKobetsuTutorial(Present));
}

TEST_F(TutorialTest, TheServerKnowsAboutMissions) {
  EndOldKobetsuTutorial();
  // A forging status of 50 or a mission status of 60 is enough by itself; at 49 and 59 the
  // tutorial is still needed.
  for (const auto& [forging, mission, isNeeded] : {std::tuple(49, 59, true), {50, 59, false}, {49, 60, false}}) {
    SetServerKobetsuTutorialStatus(
        Json::Object({{"forging_tutorial_status", forging}, {"mission_tutorial_status", mission}}));
    EXPECT_EQ(NeedKobetsuTutorial(Mission), isNeeded) << forging << " " << mission;
  }
  // One status covers just some features: at 60 the growth of cards counts as seen, while Ikusei
  // is still needed.
  SetServerKobetsuTutorialStatus(Json::Object({{"ikusei_tutorial_status", 60}}));
  EXPECT_FALSE(NeedKobetsuTutorial(CardSeichou));
  EXPECT_TRUE(NeedKobetsuTutorial(Ikusei));
}

TEST_F(TutorialTest, TellsTheServerWhatItDoesNotKnow) {
  for (const auto type : {Ikusei, Story}) EndKobetsuTutorial(type);
  EXPECT_FALSE(HasUnsentKobetsuFlag());
  EndKobetsuTutorial(Present);
  EXPECT_TRUE(HasUnsentKobetsuFlag());
  // Story raised no flag by itself, yet it is sent along as soon as Present has to be.
  EXPECT_THAT(GetSendIndividualTutorialFlag(), ElementsAre(Story, Present));
  UpdateUnsentKobetsuFlag();
  EXPECT_FALSE(HasUnsentKobetsuFlag());
  EXPECT_EQ(Util::LoadString(KOBETSU_TUTORIAL_SENT), "93#21#51");
}

TEST_F(TutorialTest, TakesOverEarlierVersions) {
  Util::SaveInt(TUTORIAL_OLD, 10);
  Util::SaveString(KOBETSU_TUTORIAL_OLD, "1#0#0#0#1");
  // The x is no number. It adds no code and mustn't stop the entries around it from being taken
  // over.
  Util::SaveString(COOKING_COOKWARE_TUTORIAL, "0#3#x");
  CheckOldForceKey();
  CheckOldKobetsuKey();
  EXPECT_EQ(TutorialValue(), 7);
  EXPECT_EQ(Util::LoadString(KOBETSU_TUTORIAL), "11#33#74#73");
  for (const auto key : {TUTORIAL_OLD, KOBETSU_TUTORIAL_OLD, COOKING_COOKWARE_TUTORIAL})
    EXPECT_FALSE(Util::HasKey(key));
  // The old key is gone, so a second call finds nothing and leaves the converted step alone.
  CheckOldForceKey();
  EXPECT_EQ(TutorialValue(), 7);
}

TEST_F(TutorialTest, TheServerMayKnowOfLaterSteps) {
  AllowError("ForceTutorial Error");
  SetForceTutorialValue(6);
  // Cleared after the setup, so that the log shows just what the checks below write.
  log.clear();
  // With the local step at 6, neither a status of 30 nor a null may change or log anything.
  CheckLocalForceStatus(Json::Object({{"force_tutorial_status", 30}}));
  CheckLocalForceStatus(Json::Object({{"force_tutorial_status", nullptr}}));
  EXPECT_THAT(log, IsEmpty());
  // A status of 60 requires at least step 9, so the local 6 is raised and the correction is logged
  // once.
  CheckLocalForceStatus(Json::Object({{"force_tutorial_status", 60}}));
  EXPECT_EQ(TutorialValue(), 9);
  EXPECT_THAT(log, ElementsAre("ForceTutorial Error server:60, local:6=> fix:9"));
}

}  // namespace
