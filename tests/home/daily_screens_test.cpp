// What Home's windows do with what comes from outside: other players' words, the server's links, a full present box.
#include <gmock/gmock.h>

#include "cards/training/party/partner_friend_controller.h"
#include "data/data_manager.h"
#include "data/home/news.h"
#include "events/campaigns/pages/campaign_links.h"
#include "home/banners/banner_links.h"
#include "home/daily/presents/present_rows.h"
#include "server/boot/maker_id.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "tests/engine/picture.h"
#include "tests/home/browser_tab.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"
#include "tools/walk/player.h"

namespace {

using namespace Manager;
using Home::Campaign::NextSceneLoadManger::LoadScene;
using Manager::Campaign::LinkId;
using testing::ElementsAre;
using testing::IsEmpty;

// The fixture plays against the test's own server. Its BrowserTab takes the place of the device,
// so an address that the game opens lands in `opened` and nothing leaves the test.
class DailyScreensTest : public PlayerTest, protected RunningHome {
 protected:
  DailyScreensTest() {
    world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
    world.renderer->paintsNothing = true;
  }
  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
  static HomeSceneController& Scene() { return *HomeSceneController::Instance(); }
  // The extra second lets the switch settle, so that the next case starts from a quiet Home.
  void BackHome() {
    Change("Home");
    Pass(1);
  }

  BrowserTab browser;
  Walks::Player player;
};

TEST_F(DailyScreensTest, OtherPlayersWordsAreNeverReadAsTags) {
  // The name has 8 characters and the comment 27, and LetterCount must give just these numbers.
  // Were the tags read, one letter of each would be left.
  const std::string name = "<b>A</b>", comment = "<color=red><b>B</b></color>";
  Arrange([&](Server::Call& call) {
    // Everyone else gets the same words, so it doesn't matter which player the first row shows.
    for (Server::Player* other : call.Others()) {
      other->State<Server::Profile>().player_name = name;
      other->State<Server::Profile>().comment = comment;
    }
  });
  const auto expectAsWritten = [&](const char* row) {
    player.See({row});
    for (const std::string& words : {name, comment}) {
      const auto texts = (*Walks::FindSeen({row}))->GetAllInChildren<Text>();
      const auto text = std::ranges::find(texts, words, &Text::GetText);
      // ASSERT leaves only this lambda, which is enough to keep the end iterator from being
      // dereferenced; the test itself goes on with the next row.
      ASSERT_NE(text, texts.end()) << row;
      EXPECT_EQ((*text)->LetterCount(), int(words.size())) << row;
    }
  };
  Open();
  Home::GoTo::Friends();
  player.Tap({"Tabs/Search"});
  expectAsWritten("Home::FriendSet");  // the welcome campaign shows this row, too
  Instantiate<party::PartnerFriendController>(Scene().ScreenRect.Get()).Init({}, {});
  expectAsWritten("party::PartnerFriendSet");
}

TEST_F(DailyScreensTest, CampaignLinksLeadToTheirPlaces) {
  // `seen` stays empty where the tab's name is proof enough. The options try what a server might
  // send: "no number" and 99999999999, which is beyond 32 bits, must still lead to Gacha, and the
  // last two ids, made from bare numbers, must stay at Home whatever their option says.
  const struct {
    LinkId link;
    std::string option, tab, seen = "";
  } cases[] = {{LinkId::ScenarioCardSelect, "", "Ikusei"},
               {LinkId::Disaster, "", "Mission"},
               {LinkId::EventStory, "", "Story"},
               {LinkId::CardGrow, "", "Party"},
               {LinkId::MiniCharacterGrow, "", "Party"},
               {LinkId::FriendTop, "", "Menu", "Home::FriendController"},
               {LinkId::Gacha, "no number", "Gacha"},
               {LinkId::Gacha, "99999999999", "Gacha"},
               {LinkId::IndoorTraining, "", "MagicalHouse"},
               {LinkId::News, "", "Home", "Home::NewsController"},
               {LinkId::VoiceCampaign, "2", "Home", "VoiceCampaign::VoiceCampaignTop"},
               {LinkId::SpecialVoice, "0", "Home"},
               {LinkId::None, "1", "Home"},
               {LinkId::CollectItem, "1", "Home"},
               {LinkId(32), "https://harbour.example/", "Home"},
               {LinkId(-1), "Title", "Home"}};
  Open();
  for (const auto& [link, option, tab, seen] : cases) {
    SCOPED_TRACE(int(link));
    LoadScene(link, option);
    // A link may start a switch that takes some frames; compared at once, the name could still be
    // that of the former tab.
    StepUntil(&IsReady);
    Pass(1);
    EXPECT_EQ(Scene().actual_screen_name, tab);
    if (!seen.empty()) player.See({seen});
    BackHome();
  }
  // This covers all cases together: even the web address given to LinkId(32) must not have been
  // opened.
  EXPECT_THAT(browser.opened, IsEmpty());
}

TEST_F(DailyScreensTest, OnlyWebAddressesReachTheBrowser) {
  Open();
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "--help", " https://a", ""}) {
    LoadScene(LinkId::Url, address);
    Home::FollowBannerLink(HomeBannerLink::Url, address);
  }
  // Here the address is fine but the kind of link is a bare 99, so it must not be followed either.
  Home::FollowBannerLink(HomeBannerLink(99), "https://harbour.example/");
  EXPECT_THAT(browser.opened, IsEmpty());
  // The counterpart: a proper address does get through, once. Without it the empty list above
  // would also fit a link that never opens anything.
  LoadScene(LinkId::Url, "https://harbour.example/");
  EXPECT_THAT(browser.opened, ElementsAre("https://harbour.example/"));
}

TEST_F(DailyScreensTest, AFullPresentBoxHasNoMoreRowsThanOneOfTen) {
  const auto rowsWith = [&](int presents) {
    Arrange([=](Server::Call& call) {
      // The box is emptied first, or the second run would add its 10 presents to the 1000 of the
      // first.
      call.State<Server::PresentBox>() = {};
      for (int i = 1; i <= presents; ++i)
        SendPresent(call, RewardInfo{RewardType::item, 1, 10}, fmt::format("No. {}!", i));
    });
    Open().home_screen->OpenPresent();
    // The present sent last stands at the top, so "No. 1000!" is there on opening. "No. 1!" is
    // looked for only after scrolling to position 0, the bottom end, which proves that the few
    // rows still reach every end of the list.
    player.See({"Frame/List"}, fmt::format("No. {}!", presents));
    Object& list = **Walks::FindSeen({"Frame/List"});
    list.Get<ScrollView>()->SetVerticalPosition(0);
    player.See({"Frame/List"}, "No. 1!");
    return list.GetAllInChildren<Home::SinglePresent>().size();
  };
  // With one row for each present this would be 1000 against 10; equal counts mean that rows are
  // reused while scrolling.
  EXPECT_EQ(rowsWith(1000), rowsWith(10));
}

TEST_F(DailyScreensTest, TheAccountLinkSaysHowItEnded) {
  // The wait gives the page time to hand over its deep link handler through ShowBrowserTab; Answer
  // calls that handler, so it must be there first.
  const auto link = [&](const char* method) {
    player.Tap({"Entries/Backup"});
    player.Wait(0.5);
    browser.Answer(method);
  };
  Open();
  Change("Menu");
  link("LINK_FAILED");
  player.Tap({"Error/Close"});
  player.Wait(1);
  // Cancelling brings no window to close: the next tap on the entry has to work straight away.
  link("CANCELED");
  player.Wait(1);
  // No real page links the account here, so the server is told of it before the success is
  // reported.
  Arrange([](Server::Call& call) { call.State<Server::MakerId>().isLinked = true; });
  link("LINK_SUCCESS");
  player.Tap({"Success/Close"});
  player.Wait(1);
  // Once linked, the same entry shows the "Linked" window, and the backup is reached from there.
  player.Tap({"Entries/Backup"});
  player.Wait(1);
  Render(world, 720, 1280, "account linked");
  player.Tap({"Linked/Backup"});
  player.See({"BackupWindow"});
}

}  // namespace
