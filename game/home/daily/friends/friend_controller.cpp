// FriendController: the menu's window that lists the players whom the player follows, and searches for others. Changed
// follows are sent together, when the page changes or the player leaves.
#include "daily/friend_set.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/draw/image.h"
#include "engine/widgets/input_field.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "home/tabs/menu_game_screen.h"
#include "shell/home_scene_controller.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/device.h"
#include "util/platform/screen.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

namespace Home {

using Players = std::vector<OtherPlayer>;

static HomeData::FriendInfo& Friends() { return *Store().FriendInfo; }
static const std::string& MyId() { return Store().main_info->friend_id; }

// The page of followed players. Entering it and both of its buttons end in Show, which builds the
// list anew from the stored follows, so no sorted copy has to be kept up to date.
class FriendFollow : public Component {
 public:
  void Init() { list->Init({}); }

  // Goes back to the first sort order but keeps the direction that the player chose.
  void Enter() {
    CurrentSort = FollowSort::LastLogin;
    Show();
  }

  static void Describe(Description& d) {
    using T = FriendFollow;
    d.Members<&T::list, &T::sortButtontext, &T::orderArrow, &T::FollowObj, &T::noFollowText, &T::SortButton,
              &T::OrderButton>();
  }

 private:
  // Indexed by FollowSort, so the names must stand in the order of its values. Their number also
  // sets where SortButton starts over.
  static constexpr const char* sortNames[] = {"最終ログイン", "ユーザーランク", "キャラレベル", "特効"};

  void SortButton() {
    // With four names, the last order, 3, is followed by (3 + 1) % 4 = 0.
    CurrentSort = FollowSort((size_t(CurrentSort) + 1) % std::size(sortNames));
    Show();
  }

  void OrderButton() {
    isDescending = !isDescending;
    Show();
  }

  void Show() {
    Players players = Sorted(Friends().GetFollow(), CurrentSort);
    // The direction is not part of the sort: the sorted list is simply turned round, which also
    // reverses players who rank equal.
    if (isDescending) std::ranges::reverse(players);
    sortButtontext->SetText(sortNames[size_t(CurrentSort)]);
    orderArrow->SetSprite(FindAsset<Sprite>(isDescending ? "icon_down" : "icon_up"));
    FollowObj->SetActive(!players.empty());
    noFollowText->SetActive(players.empty());
    // Must come last, because the move leaves players without a dependable content and the lines
    // above still ask whether it is empty.
    list->RefreshInfoList(std::move(players));
  }

  Ref<FriendList> list;
  Ref<Text> sortButtontext;
  Ref<Image> orderArrow;
  Ref<Object> FollowObj, noFollowText;
  FollowSort CurrentSort{};
  bool isDescending = false;
};

// The search page. It has one list for suggested players and one for search results, and shows
// either SearchBG or SearchResult. Replies arrive through the receivers made by Recommender and
// Finder, which fill the matching list.
class FriendSearch : public Component {
 public:
  void Init() {
    myIdText->SetText(MyId());
    recommendations->Init({});
    results->Init({});
  }

  // Empties the suggestions at once, so that old ones are not seen while new ones are on the way.
  // Pending follows are sent before the suggestions are requested.
  void TabChangeSearch() {
    ShowResults(false);
    recommendations->RefreshInfoList({});
    Friends().UpdateFriendApi({}, false);
    Friends().GetSuggestUserCache(Recommender());  // runs even if the server refuses a follow
  }

  // Public because the window's tutorial highlights it.
  Ref<Object> RecommendMask;

  static void Describe(Description& d) {
    using T = FriendSearch;
    d.Members<&T::myIdText, &T::IDInputField, &T::NickNameInputField, &T::recommendations, &T::results, &T::SearchBG,
              &T::SearchResult, &T::RecommendMask, &T::recommendButtonRect>();
    d.Members<&T::MyIdCopyButton, &T::UserIDSearchButton, &T::NickNameSearchButton, &T::RecommendUpdateButton>();
  }

 private:
  void MyIdCopyButton() { Device().CopyToClipboard(MyId()); }

  void UserIDSearchButton() {
    const std::string& id = IDInputField->GetText();
    // A search for the player's own ID is answered here with a notice and sends no request. An
    // empty field does nothing at all.
    if (id == MyId()) return Dialog::Notice("確認", "自分のIDが指定されています").Show();
    if (!id.empty()) Friends().GetSearchById(id, Finder());
  }

  void NickNameSearchButton() {
    if (!NickNameInputField->GetText().empty()) Friends().GetSearchByName(NickNameInputField->GetText(), Finder());
  }

  void RecommendUpdateButton() {
    // Taps are ignored while the button spins, which limits requests to one in 1.8 seconds.
    if (turning.IsPlaying()) return;
    // Puts the button back upright so that each spin starts from the same angle; -720 degrees are
    // two full turns.
    recommendButtonRect->SetLocalRotation({});
    turning = RotateTo(*recommendButtonRect, -720, 1.8, Turn::Full).SetEase(Ease::Linear);
    recommendations->RefreshInfoList({});
    Friends().GetSuggetUser(Recommender());
  }

  HomeData::FriendInfo::Receiver Recommender() {
    return {*this, [this](const Players& players) { recommendations->RefreshInfoList(players); }};
  }

  HomeData::FriendInfo::Receiver Finder() {
    return {*this, [this](const Players& players) {
              // If nobody is found, only the notice appears: the page stays as it was and the
              // typed text is kept for another try.
              if (players.empty()) return Dialog::Notice("確認", "検索結果がありませんでした").Show();
              ShowResults(true);
              results->RefreshInfoList(players);
            }};
  }

  // Switches between the two views and clears both input fields, whichever of them was used.
  void ShowResults(bool areShown) {
    SearchResult->SetActive(areShown);
    SearchBG->SetActive(!areShown);
    IDInputField->SetText("");
    NickNameInputField->SetText("");
  }

  Ref<Text> myIdText;
  Ref<InputField> IDInputField, NickNameInputField;
  Ref<FriendList> recommendations, results;
  Ref<Object> SearchBG, SearchResult, recommendButtonRect;
  Tween turning;
};

// The window itself. It switches between the two pages and sends the collected follow changes
// whenever the player changes the page or leaves. The count at the top is refreshed by a callback
// that Init registers.
class FriendController : public HomeGameWindow {
 public:
  static void Describe(Description& d) {
    using T = FriendController;
    HomeGameWindow::Describe(d);
    d.Members<&T::friendFollow, &T::friendSearch, &T::tabButton, &T::followeeCountText, &T::TabButton,
              &T::CloseButton>();
  }

 private:
  // The values are also the indexes into tabButton and the numbers that TabButton receives.
  enum FriendTab { Follow, Search };

  void Init() override {
    friendFollow->Init();
    friendSearch->Init();
    // Comes after both pages are initialized, because opening the first page goes on to fill its
    // list.
    TabButton(Follow);
    Friends().SetRefreshCountChange({*this, [this] { ShowFollows(); }});
    SetFollowCount();
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Friend)) OpenTutorial();
  }

  // The search page starts working at once, while the follow list is built only in the callback of
  // the update, so that it shows the follows as they stand after the changes were sent.
  void TabButton(int tab) {
    for (const int each : {Follow, Search}) tabButton[each]->SetTab(each == tab);
    friendFollow->object.SetActive(tab == Follow);
    friendSearch->object.SetActive(tab == Search);
    if (tab == Follow) return Friends().UpdateFriendApi({*this, [this] { FollowListCreate(); }}, false);
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Friend)) MiniTutorialController::SkipIfRunning();
    friendSearch->TabChangeSearch();
  }

  void FollowListCreate() {
    friendFollow->Enter();
    SetFollowCount();  // the server may have refused some follows
  }

  void ShowFollows() {
    SetFollowCount();
    // The same player can appear in more than one list, so a change made in one has to be drawn in
    // the others, too.
    for (FriendList* list : object.GetAllInChildren<FriendList>()) list->RedrawNoRefreshLoop();
  }

  void SetFollowCount() {
    followeeCountText->SetText(
        fmt::format("{0}/{1}", Friends().GetCurrentFollowNum(), Store().global_info->MAX_followee));
  }

  void CloseButton() {
    // The window closes in the callback, after the update, and not straight away.
    Friends().UpdateFriendApi({*this, [this] { Close(); }}, false);
  }

  // The menu also calls this when the player changes to another tab.
  void InnerClose() override {
    // Passes an empty receiver, since the window is going away and nothing in it should wait for
    // the reply.
    Friends().UpdateFriendApi({}, false);
    HomeGameWindow::InnerClose();
  }

  // Seven steps. The second lets the player tap only the search tab, and the third points at an
  // object on that page, so the page must be open by then. The callback of the last step marks the
  // tutorial as done.
  void OpenTutorial() {
    Store().InitTutorialController(
        youngerGuide,
        {{.serifu = "ここでは、そなたがフォローしている\nフォロイーを確認することができるぞ。",
          .animation = MiniKyaraAnimation::win,
          .mini_pos = {-172, -249},
          .serifu_pos_ref = PosRef::down},
         {.serifu = "そら、さっそく\n検索タブに触れてみるのじゃ。",
          .arrow_pos = {-76, Util::IsIphoneX() ? 385.f : 295.f},
          .highlight_images = {tabButton[Search]->object},
          .restrict_tap_highlight = true},
         {.serifu = "検索、もしくはおすすめを使うことで、\n相手をフォローすることができるからの。",
          .mini_pos = {-50, Util::IsIphoneX() ? 150.f : 105.f},  // above the name of the first player
          .serifu_pos_ref = PosRef::up,
          .highlight_images = {friendSearch->RecommendMask},
          .return_all_images = true},
         {.serifu =
              "フォローすると、育成時に\nそのフォロイーがサポートとして設定した\n魔法使いの力を借りることが出来る。"},
         {.serifu = "また、フォロイーの力を借りることで\nより多くのガチャptも獲得できるのじゃ。"},
         {.serifu =
              "もちろんそなたも自身をフォローした\nフォロワーにサポートカードを貸すことで\n手助けをすることもできる。"},
         {.serifu = "賢者よ、たくさんフォローをし、\n助け合える同士を作るが良いぞ！",
          .show_curtain = false,
          .return_all_images = true,
          .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Friend); }}},
        HomeSceneController::Instance()->ScreenRect.Get());
  }

  Ref<FriendFollow> friendFollow;
  Ref<FriendSearch> friendSearch;
  std::array<Ref<Z8TabButton>, 2> tabButton;
  Ref<Text> followeeCountText;
};

static const KnownComponent<FriendFollow> knownFollow;
static const KnownComponent<FriendSearch> knownSearch;
static const MenuWindow<FriendController> entry(MenuEntry::friends);

}  // namespace Home
