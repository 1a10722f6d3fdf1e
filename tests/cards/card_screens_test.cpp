// The card screens in the real Home, and what they send.
#include "cards/training/detail/partner_kyara_shosai_win.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "engine/draw/renderer.h"
#include "framework/controls/z8_button.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace party;

class CardScreensTest : public PlayerTest {
 protected:
  CardScreensTest() {
    // Set before Home opens, so that no frame of these tests is painted; they look at state and
    // requests alone.
    world.renderer->paintsNothing = true;
    home.Open();
  }

  // Raises the button's event directly, without a pointer, then lets half a second pass for what
  // follows from it. The path must lead to a Z8Button.
  static void Click(const Object& root, std::string_view path) {
    root.Find(path)->Get<Z8Button>()->OnClick.Raise();
    RunningHome::Pass(0.5);
  }

  RunningHome home;
};

TEST_F(CardScreensTest, TheDetailsSendAllChangesInOneUpdateAndNoneWithout) {
  Manager::DataManager& store = *Manager::DataManager::Instance();
  const auto visit = [&](std::vector<std::string> roles) {
    store.ShowCardShosai(6, {}, true);
    RunningHome::Pass(0.5);
    const Object& details = *store.object.GetInChildren<PartnerKyaraShosaiWin>()->object.Find("Body/Details");
    for (const std::string& role : roles) Click(details, "Roles/" + role);
    Click(details, "Close");
    // Counts the requests since the test began, so the second visit's 1 covers both visits: three
    // changed roles, one update.
    return std::ranges::count(home.transport.asked, "trainingPartyUpdate");
  };
  EXPECT_EQ(visit({}), 0);
  EXPECT_EQ(visit({"Lock", "Lend", "Home"}), 1);
  // Home opens again before the flags are read, so the changes have to outlast that.
  home.Open();
  EXPECT_TRUE(store.my_card->GetCardInfo(6)->lock_ && IsLendCharacter(6) && IsHomeCharacter(6));
}

}  // namespace
