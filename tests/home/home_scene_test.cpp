/*
 * Runs a whole Home against the tests' own server and checks that it stays sound through changes
 * of tab, windows, refusals and passing time. The tests write to the server's state or straight to
 * the client's store, then make Home move and look at its objects, at the store, or at the
 * requests that went out. Fades and replies need time, so a check comes after Pass or StepUntil,
 * unless it is about the moment itself.
 */
#include "data/home/home_screen_display_info.h"
#include "data/home/news.h"
#include "data/home/present_info.h"
#include "data/items/background_table.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/tasks/irai_info.h"
#include "data/training/user_training_data.h"
#include "data/voices/voice_tables.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "home/daily/stamps/stamp_rally_window.h"
#include "home/partner_select/home_partner_select_win.h"
#include "home/tabs/menu_game_screen.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "shell/backgrounds/back_select_window.h"
#include "shell/home_header.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_tab_bar.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

class HomeTest : public PlayerTest, protected RunningHome {
 protected:
  HomeTest() { world.renderer->paintsNothing = true; }
  // Counts over the whole test, not since the last look, so later expectations are running totals.
  long Posted(std::string_view path) const { return std::ranges::count(transport.asked, path); }
  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
  DataManager& store = Store();
};

// Notes the path of each object below root, root included. A multiset keeps siblings of the same
// name apart, so a second copy of a window shows up as a difference.
void ListObjects(const Object& root, const std::string& above, std::multiset<std::string>& paths) {
  const std::string path = above + "/" + std::string(root.Name());
  paths.insert(path);
  for (const Object* child : root.Children()) ListObjects(*child, path, paths);
}

// Counts different textures, not uses: a picture shared by ten images counts once.
size_t CountTextures(const Object& root) {
  std::set<const Texture*> textures;
  for (const RawImage* image : root.GetAllInChildren<RawImage>()) textures.insert(image->GetTexture().Get());
  for (const Image* image : root.GetAllInChildren<Image>())
    if (image->GetSprite()) textures.insert(image->GetSprite()->texture.Get());
  return textures.size();
}

TEST_F(HomeTest, AHundredChangesOfTabLeaveNothingBehind) {
  Open();
  const auto tour = [&] {
    // It ends away from the partner, whose random lines leave particles for a while.
    for (const char* tab : {"Story", "Mission", "Home", "Menu"}) Change(tab);
  };
  const auto census = [&] {
    // Waits for what fades or dies off by itself; otherwise passing effects would look like
    // leftovers.
    Pass(15);
    std::multiset<std::string> paths;
    for (const Object* root : {&world.Scene(), &world.Kept()}) ListObjects(*root, "", paths);
    return std::pair(paths, CountTextures(world.Scene()));
  };
  // The first tour comes before the first census, so that whatever is built once, on a first
  // visit, is already counted.
  tour();
  const auto [objectsBefore, texturesBefore] = census();
  // 25 tours of 4 tabs make the hundred changes.
  for (int i = 0; i < 25; ++i) tour();
  const auto [objects, textures] = census();
  std::vector<std::string> changed;
  // The difference goes both ways: it names objects that were left behind as well as those that
  // have vanished. It needs sorted ranges, which the multisets are.
  std::ranges::set_symmetric_difference(objects, objectsBefore, std::back_inserter(changed));
  EXPECT_EQ(changed, std::vector<std::string>());
  EXPECT_EQ(textures, texturesBefore);
  // The one request is from the opening; coming back to the tab must not ask again.
  EXPECT_EQ(Posted("home"), 1);
}

TEST_F(HomeTest, DropsRequestsDuringASwitchAndRunsItsHooksOnce) {
  HomeSceneController& home = Open();
  std::vector<std::string> calls;
  home.ChangeScreenCallBack = Unowned{[&] { calls.emplace_back("before"); }};
  // The hook has to run while the switch is still going on; IsReady tells the two moments apart.
  home.ScreenOpenCallback = Unowned{[&] { calls.emplace_back(IsReady() ? "too late" : "opening"); }};
  // This starts the switch without waiting for its end, so the request for Mission falls in the
  // middle of it and is dropped, not queued.
  home.ChangeScreen("Menu");
  Change("Mission");
  EXPECT_EQ(home.actualScreen, &home.Screen("Menu"));
  // An unknown name leads to the main screen. That is a second switch, yet the hooks aren't heard
  // again: they are used up by the first.
  Change("no such tab");
  EXPECT_EQ(home.actualScreen, home.home_screen.Get());
  EXPECT_THAT(calls, testing::ElementsAre("before", "opening"));
}

// Replies replace whole records while Home stands.
TEST_F(HomeTest, TheBarsShowTheStoreAsItIsNow) {
  HomeSceneController& home = Open();
  const auto shows = [&](std::string_view text) {
    return std::ranges::count(home.header->object.GetAllInChildren<Text>(), text, &Text::GetText) > 0;
  };
  // The reply replaces the records in the store. The values are written only afterwards, so a bar
  // that still held a former record would not show them.
  ApiManager::Instance()->Post(HomeApi());
  Pass(1);
  store.my_item->SetItemCount(ItemIds::en, 1234567);
  store.main_info->rank = 31;
  store.main_info->NickName = "ナギサ";
  Pass(0.2);
  EXPECT_TRUE(shows("1,234,567"));
  EXPECT_TRUE(shows("31"));
  EXPECT_TRUE(shows("ナギサ"));

  const Object& badge = *home.tabBar->home_bikkuri;
  for (const bool isOn : {false, true}) {
    // Everything else that could light the badge is cleared, so the one present decides: received
    // in the first round, waiting in the second.
    store.irai_info = IraiInfo();
    store.news_info = HomeData::NewsInfo();
    store.welcomeTaskPresentFlag = false;
    store.present_info = HomeData::PresentInfo(*Json::Parse(fmt::format(
        R"([{{"id":1,"post_time":"2024/3/2","title":"","body":"","received":{},"item":null,"end_time":"2099/6/1"}}])",
        !isOn)));
    if (isOn) Change("Party");
    Pass(0.2);
    EXPECT_EQ(badge.IsActiveSelf(), isOn);
  }
}

TEST_F(HomeTest, WhoGoesToTheTrainingGroundIsGreetedAtItsStages) {
  const auto buttons = Open().home_screen->object.GetAllInChildren<Z8Button>();
  const auto ground =
      std::ranges::find(buttons, "Ground", [](const Z8Button* button) { return button->object.Name(); });
  // Stops here if the button has another name, before the end iterator is dereferenced.
  ASSERT_NE(ground, buttons.end());
  (*ground)->OnClick.Raise();
  StepUntil(&IsReady);
  EXPECT_TRUE(store.homeScreenDisplayInfo->GetMissionTopVoiceFlag());
}

TEST_F(HomeTest, FallsBackToTheMainScreen) {
  // Asks for the event screen before Home is there. It is refused at a moment when there is no
  // open screen to stay on.
  store.homeScreenDisplayInfo->SetEventScreen();
  HomeSceneController& home = Open();
  EXPECT_EQ(home.actualScreen, home.home_screen.Get()) << "the gate refuses, and nothing is open yet";

  // The missing CanvasGroup makes Mission throw while it opens. The error is expected, so it is
  // allowed beforehand.
  AllowError("empty Ref");
  DestroyNow(*home.Screen("Mission").object.Get<CanvasGroup>());
  Change("Mission");
  EXPECT_EQ(home.actualScreen, home.home_screen.Get()) << "the opening throws";
  // Being named the actual screen isn't enough: the main screen must also be switched on again, or
  // the player would see nothing.
  EXPECT_TRUE(home.home_screen->object.IsActive());
}

TEST_F(HomeTest, LeavingDuringTheFadeToTheProfileLeavesAWholeMenu) {
  HomeSceneController& home = Open();
  Change("Menu");
  Object& menu = home.Screen("Menu").object;
  home.Screen<MenuGameScreen>("Menu").OpenProfile();
  // Short enough to leave in the middle of the fade, with the menu half faded and the profile on
  // its way.
  Pass(0.3);
  Change("Home");
  Change("Menu");
  Pass(1);
  // Nothing of the broken-off fade may remain: full alpha, groups as they are by default, and no
  // profile window that arrived late.
  EXPECT_EQ(menu.Find("Backdrop")->InGroups().alpha, 1);
  EXPECT_EQ(menu.Find("Area")->InGroups(), Object::Group());
  EXPECT_THAT(menu.Find("Windows")->Children(), testing::IsEmpty());
}

TEST_F(HomeTest, TheStampCardLeavesAWayToTheOtherTabs) {
  HomeSceneController& home = Open();
  const auto openCard = [&] { home.OpenStampRallyWindow("Home", StampRallyPage{}, -1, false); };
  const auto bars = [&] { return home.tabBar->object.InGroups(); };
  // The card takes a while to come. The player leaves at once, so it must neither appear over
  // Party nor leave the bars locked.
  openCard();
  Change("Party");
  Pass(1);
  EXPECT_FALSE(world.Find<Home::StampRallyWindow>()) << "the player had left before it was there";
  EXPECT_EQ(bars(), Object::Group());

  Change("Home");
  openCard();
  // Now the player stays. The bars must stop answering when the fade begins, not when it ends, so
  // they are still visible at that moment.
  StepUntil([&] { return !bars().interactable; });
  EXPECT_GT(bars().alpha, 0) << "they lead nowhere from the fade's beginning";
}

TEST_F(HomeTest, StopsARunPastItsFirstPartThatHasNoSave) {
  HomeSceneController& home = Open();
  UserTrainingData& run = *store.user_training_data;
  run.status = UserTrainingData::STATUS_TRAINING;
  // A run in its first part is good without a save, since it can begin anew.
  EXPECT_TRUE(home.CheckIkuseiData());
  home.home_screen->RefreshIkuseiChuuIcon();
  const Object& mark = *home.home_screen->ikusei_button->Find("Running");
  EXPECT_TRUE(mark.IsActive());
  // From part 2 on a save is needed. The check itself gives the run up: it returns false, tells
  // the server once, and the mark on the button goes out.
  run.part_num = 2;
  EXPECT_FALSE(home.CheckIkuseiData());
  Pass(1);
  EXPECT_EQ(Posted("trainingStop"), 1);
  EXPECT_FALSE(mark.IsActive());
}

TEST_F(HomeTest, TheTrainingGateLeadsToTheGrowthTutorialFirst) {
  using enum TutorialUtil::KobetsuType;
  // The tutorial must be open on both sides: the server's progress is set back and the device's
  // own marks are deleted.
  Arrange([](Server::Call& call) { call.State<Server::Tutorials>().training = 0; });
  for (const auto type : {PreCardSeichou, CardSeichou, IkuseiSpot, Ikusei}) TutorialUtil::DeleteKobetsuTutorial(type);
  HomeSceneController& home = Open();
  store.main_info->tp = 19;
  // No point may come by itself, or 19 TP could turn into the 20 that the gate wants.
  store.main_info->tp_next_recover_time = DateTime::Max;
  Change("Ikusei");
  EXPECT_EQ(Posted("tutorialIkuseiStart"), 0) << "there isn't enough TP";
  store.main_info->tp = 20;
  Change("Menu");
  Pass(1);
  Change("Ikusei");
  // The gate sends the player Home at once; the request and the overlay's button come only with
  // the next second.
  EXPECT_EQ(home.actual_screen_name, "Home");
  Pass(1);
  EXPECT_EQ(Posted("tutorialIkuseiStart"), 1);
  EXPECT_EQ(home.actualScreen, home.home_screen.Get());
  ASSERT_TRUE(home.DupPartyButton);
  home.DupPartyButton->SetParent(*home.ScreenRect);  // as the overlay lifts it
  home.DupPartyButton->Get<Z8Button>()->OnClick.Raise();
  EXPECT_EQ(home.actual_screen_name, "Party");
}

TEST_F(HomeTest, ThePartnerWindowPostsOnlyWhatHasChanged) {
  // The second background has to be owned, so that choosing it is a lawful choice.
  Arrange([](Server::Call& call) { call.State<Server::Collections>().backgrounds.insert(2); });
  HomeMainGameScreen& screen = *Open().home_screen;
  const auto visit = [&](const std::function<void()>& choose) {
    screen.OpenChangeHomeKyara();
    choose();
    // Closing the window is what posts. Each visit changes one thing and returns the totals so
    // far: a background posts the profile, and a new status posts only the party, so the profile
    // stays at 1.
    screen.ResetScreen();
    Pass(1);
    EXPECT_FALSE(world.Find<HomePartnerSelectWin>());
    return std::pair(Posted("profileUpdate"), Posted("trainingPartyUpdate"));
  };
  EXPECT_EQ(visit([] {}), std::pair(0L, 0L));
  EXPECT_EQ(visit([&] { store.main_info->background_id = BackgroundId(2); }), std::pair(1L, 0L));
  EXPECT_EQ(visit([&] { store.user_training_data->home_card_status = HomeCardStatus::CardIllust; }), std::pair(1L, 1L));
}

TEST_F(HomeTest, ShowsTheModelForASpecialIllustrationThatIsNotOwned) {
  HomeSceneController& home = Open();
  Change("Menu");
  // Only the status changes, while another tab is open; no illustration was given to this player.
  // On the way back Home must notice that and put exactly one model there.
  store.user_training_data->home_card_status = HomeCardStatus::SpecialIllust;
  Change("Home");
  EXPECT_THAT(home.home_screen->object.Find("Partner/Model")->Children(), testing::SizeIs(1));
}

// The years lie far apart to show that only day and month count: 3 January is still New Year and
// the 4th isn't; on 12 April background 1 gives way to 5, and a day later it is itself again.
TEST_F(HomeTest, NewYearAndABirthdayComeAgainEveryYear) {
  const auto isNewYear = [&](DateTime day) {
    store.SetServerTime(day);
    const auto voices = store.voice_play_list_date_table->GetActualVoiceList();
    return std::ranges::count(voices, VoiceType::day_new_year, &std::pair<VoiceType, int>::first) == 1;
  };
  const auto backgroundOn = [&](DateTime day) {
    store.SetServerTime(day);
    return int(store.special_background_table->GetSpecialBackgroundId(BackgroundId(1)));
  };
  for (const int year : {2027, 2031, 2098}) {
    EXPECT_TRUE(isNewYear({year, 1, 3})) << year;
    EXPECT_FALSE(isNewYear({year, 1, 4})) << year;
    EXPECT_EQ(backgroundOn({year, 4, 12}), 5) << year;
    EXPECT_EQ(backgroundOn({year, 4, 13}), 1) << year;
  }
}

TEST_F(HomeTest, TheSkyFollowsTheHourWheneverTheTabOpens) {
  const HomeSceneController& home = Open();
  for (const auto& [hour, sky] : {std::pair(12, "_1"), std::pair(21, "_3")}) {
    Change("Menu");
    // The hour changes while Home is covered by Menu, so the new sky can come only from opening
    // the tab.
    store.SetServerTime(DateTime(2027, 1, 6, hour, 0, 0));
    Change("Home");
    EXPECT_TRUE(home.HomeBGSprite()->name.ends_with(sky)) << home.HomeBGSprite()->name;
  }
}

TEST_F(HomeTest, TheAppComesBackToTheHoursSkyAndToABirthdaysHall) {
  servers.Game().SetNow({2027, 4, 11, 12});
  const HomeSceneController& home = Open();
  // The hours add up from noon on 11 April: 12:06 is still day, 21:06 is night, and 4 hours later
  // it is 01:06 on the 12th, the birthday, so the hall replaces the lighthouse and keeps the
  // night's ending "_3".
  for (const auto& [hours, background] :
       {std::pair(0.1, "bg_lighthouse_1"), {9.0, "bg_lighthouse_3"}, {4.0, "bg_hall_3"}}) {
    world.Pause(true);
    // The clock moves on while the app is paused, so no frame sees the time go by; Home has to
    // look at the hour on its return.
    world.clock.PassUnseen(hours * 3600);
    world.Pause(false);
    Pass(1);
    EXPECT_EQ(home.HomeBGSprite()->name, background);
  }
}

TEST_F(HomeTest, AnIllustrationFollowsTheHourWhileAWindowCoversIt) {
  servers.Game().SetNow({2027, 1, 6, 12});
  Arrange([](Server::Call& call) {
    call.State<Server::Collections>().illustrations.insert(1);
    call.State<Server::Parties>().special_illust_id = 1;
    call.State<Server::Parties>().home_card_status = int(HomeCardStatus::SpecialIllust);
  });
  HomeMainGameScreen& screen = *Open().home_screen;
  // With the window's cover on, the app sleeps from 12 to 21 o'clock. Once uncovered, the still
  // must be the night's "_3", not the one loaded at noon.
  screen.SetHomeUiActive(false);
  world.Pause(true);
  world.clock.PassUnseen(9 * 3600);
  world.Pause(false);
  Pass(1);
  screen.SetHomeUiActive(true);
  EXPECT_EQ(screen.object.Find("Partner/Illustration/Still")->Get<Image>()->GetSprite()->name, "special_illust_1_3");
}

TEST_F(HomeTest, TheBackgroundPickerSavesItsChoice) {
  Arrange([](Server::Call& call) { call.State<Server::Collections>().backgrounds = {1, 2, 3, 4}; });
  HomeSceneController& home = Open();
  BackgroundId& chosen = store.main_info->background_id;
  std::string picture;
  auto& window = Instantiate<BackSelectWindow>(home.ScreenRect.Get());
  // The window owns no choice: it reads and writes it through the first two functions and gives
  // the picture's name to the third.
  window.MenuInit({[&] { return chosen; }, Unowned{[&](BackgroundId id) { chosen = id; }},
                   Unowned{[&](std::string name) { picture = std::move(name); }}});
  // The third tile, counted from 0, which belongs to background 3.
  window.object.Find("Panel/Tiles/Content")->Children()[2]->Get<Z8Button>()->OnClick.Raise();
  Pass(1);
  // The fixture has painting turned off; the picture needs it.
  world.renderer->paintsNothing = false;
  Render(world, 720, 1280, "background picker");
  window.object.Find("Panel/Ok")->Get<Z8Button>()->OnClick.Raise();
  Pass(0.3);
  EXPECT_THAT(picture, testing::StartsWith("bg_library_"));
  // Opening Home anew must still give 3, so the choice has outlived the window.
  Open();
  EXPECT_EQ(chosen, BackgroundId(3));
}

}  // namespace
