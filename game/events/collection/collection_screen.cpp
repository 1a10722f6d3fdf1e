// The tab of a campaign in which all players together collect an item: its top screen, and the list of its rewards.
#include "core/format.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/rewards/reward_steps.h"
#include "framework/controls/z8_button.h"
#include "framework/effects/fade_group.h"
#include "framework/objects.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "net/magical_house_api.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/help_windows.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/names.h"
#include "util/text.h"

using namespace Manager;
using EventRewards::Step;
using Display = HomeScreenDisplayInfo;

namespace {

// The first value tells whether the campaign is running, the second is its data. Only IsOver looks
// at the first.
std::pair<bool, CampaignInfo::Info> Running() { return Store().campaign_info->GetCampaign(CampaignType::CollectItem); }

// A button that leads to a place where the item can be collected. The campaign's row in the master data enables it.
struct Way {
  std::string_view label;
  // Points to the member that holds this way's flag, so that ShowWays can test each way in the
  // same loop. A value of 1 enables it.
  int CollectItemCpTable::CampaignInfo::* flag;
  void (*go)();
};

void OpenSynthesis() {
  if (Store().mahousha_info->NeedIndoorTrainingTutorial()) return ReleaseConditionWin::OpenItemSynthesisConfirmWin();
  // The display state is set before the move, so that the house can open on item synthesis.
  Store().homeScreenDisplayInfo->SetMissionTopVoice(true);
  Store().homeScreenDisplayInfo->indoor_training_screen_name = Display::IndoorTrainingScreenStatus::ItemSynthesis;
  Home::GoTo::House(Display::MagicalHouseScreenStatus::IndoorTraining);
}

// Requests the magical house's data first, because only that tells whether the player knows its training ground.
void GoToSynthesis() {
  using TutorialUtil::KobetsuType;
  // These tutorials can be checked without the house's data, so a player who still needs one sees
  // the condition at once and no request is sent.
  if (Store().mahousha_info->GetIsTutorial() || TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei) ||
      TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission))
    return ReleaseConditionWin::OpenItemSynthesisConfirmWin();
  ApiManager::Instance()->Post(MahoShaInfoAPI(), [] { OpenSynthesis(); });
}

// The buttons appear in this order, without the disabled ones. The screen keeps pointers to these
// entries, which stay valid because the array is static.
const std::array ways{
    Way{"アイテム\n合成へ", &CollectItemCpTable::CampaignInfo::composite_flag, GoToSynthesis},
    Way{"育成へ", &CollectItemCpTable::CampaignInfo::ikusei_flag, [] { ChangeScreenUtil::GoIkusei(true); }},
    Way{"鍛錬場へ", &CollectItemCpTable::CampaignInfo::mission_flag, [] { Home::GoTo::Tab("Mission"); }},
};

// Makes a step of each row in the campaign's reward table. The steps are measured against the
// total of all players: with 1500 items, those at 1000 and 1500 are achieved and one at 2000
// isn't.
std::vector<Step> StepsOf(CampaignId campaign) {
  std::vector<Step> steps;
  for (const auto& row : Store().collectItemCpRewardTable->GetRewardInfo(campaign).rewardDataList) {
    // The table holds the number as text, and stod throws an exception if it can't read a number
    // from it.
    const double total = std::stod(row.need_count);
    steps.push_back({.threshold = total,
                     .heading = "みんなの総数",
                     .unit = "個",
                     .obtained = "達成",  // not "received", as players who don't take part see it, too
                     .rewards = RewardGroupId(row.reward_group_id),
                     .isObtained = Store().collectItemCpInfo->totalItemCount >= total});
  }
  return steps;
}

}  // namespace

// OpenScreen requests the totals, loads the pictures and then fills the screen from the stored
// data. The list of rewards is a page of its own, which is filled each time it is opened.
class CollectItemGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override;
  static void Describe(Description& d);

 private:
  Task<> ShowPictures(int campaign);
  void ShowState();
  void ShowWays(bool areOpen);
  // The index counts the buttons shown, not the entries of ways: if synthesis is disabled, 0 is
  // the way to 育成. An index without a way throws an exception.
  void OnWay(int index) { shownWays.at(size_t(index))->go(); }
  void OnDetailButton();
  void OnRewardListButton();
  void OnRewardBackButton() { FadeGroup(*rewardPage, false); }
  void OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }
  static bool IsOver();

  Ref<Image> campaignBg, campaignLogo, campaignItemIcon;
  Ref<Text> periodText, collectItemNameText, totalCollectCountText, nextRewardCountText, stateText, nowGetItemText;
  Ref<Object> pointRewardParent, nextReward, joinHelpBalloonObject;
  Ref<CanvasGroup> rewardPage;
  // Buttons and labels belong together by index. Both need room for as many ways as a campaign can
  // enable.
  std::vector<Ref<Z8Button>> wayButtons;
  std::vector<Ref<Text>> wayLabels;
  Ref<EventRewards::StepList> rewardList;
  // The ways behind the visible buttons, in the same order. ShowWays rebuilds the list, and OnWay
  // reads it.
  std::vector<const Way*> shownWays;
};
static const HomeTab<CollectItemGameScreen> tab("CollectItemCp");

Task<> CollectItemGameScreen::OpenScreen() {
  // An earlier visit may have left the list of rewards open.
  rewardPage->object.SetActive(false);
  const bool isKnown =
      co_await ApiManager::Instance()->PostAsync(CollectItemCpInfoAPI()) == ApiManager::APIResult::Success;
  // Comes before the result is checked, so that it also happens after a failed request and the
  // dialog isn't left behind the curtain.
  SceneManager::Instance()->FadeCurtainOut();
  if (!isKnown) co_return;  // a dialog leads the player away
  AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  // Pictures and texts are in place before the fade-in, so the player doesn't see a half-filled
  // screen.
  co_await ShowPictures(Running().second.id);
  ShowState();
  co_await FadeIn();
}

Task<> CollectItemGameScreen::ShowPictures(int campaign) {
  ResourceManager& resources = *ResourceManager::Instance();
  // The atlas has to be loaded first, because GetSpriteDirect below takes the logo and the item's
  // icon without waiting.
  co_await resources.LoadSpritesFromSpriteAtlasAsync(std::string(Util::atlas_collect_item_cp));
  const auto show = [&](Image& image, std::string_view name) {
    image.SetSprite(resources.GetSpriteDirect(Format(name, campaign), true));
  };
  ShowSprite(*campaignBg, Format(Util::collect_item_bg, campaign));
  show(*campaignLogo, Util::collect_item_logo);
  show(*campaignItemIcon, Util::collect_item_item);
}

void CollectItemGameScreen::ShowState() {
  const CampaignInfo::Info campaign = Running().second;
  const CollectItemCpInfo& info = *Store().collectItemCpInfo;
  // Collecting ends at date1, while the campaign may go on. That is why this doesn't ask IsOver.
  const bool isClosed = ServerNow() > campaign.date1;
  // The group is none when no further reward is left to reach.
  const bool hasNext = info.rewardGroupId != RewardGroupId::none;
  periodText->SetText(campaign.date1.ToText("yyyy年M月d日 H:mm'まで'"));
  collectItemNameText->SetText(fmt::format("全賢者様が集めた\n<color=#e63b8f>{}</color>の\n総獲得数によって報酬をGET！",
                                           Store().item_table->GetInfo(ItemID(campaign.value1)).name));
  totalCollectCountText->SetText(Util::Get3DigitSring(info.totalItemCount) + " 個");
  // Once collecting has ended, a remaining reward can't be reached any more, so it is hidden as
  // well.
  nextReward->SetActive(hasNext && !isClosed);
  nextRewardCountText->SetText(Util::Get3DigitSring(info.nextNeedItemCount) + " 個");
  EventRewards::ShowRewards(*pointRewardParent, info.rewardGroupId, 0, 0);
  joinHelpBalloonObject->SetActive(!info.entryFlag && !isClosed);
  // The order matters: the end of collecting comes before everything else, and a player who hasn't
  // joined reads how to join even if all rewards have been achieved.
  stateText->SetText(isClosed          ? "アイテムの収集は終了しました"
                     : !info.entryFlag ? "アイテムを1個集めると参加できます"
                     : hasNext         ? "参加中！　報酬はプレゼントボックスに届きます"
                                       : "すべての報酬を達成しました！");
  // A participant with no reward left has nothing more to collect for, so the buttons go. A player
  // who hasn't joined keeps them until collecting ends, since a first item still lets them join.
  ShowWays(!isClosed && !(info.entryFlag && !hasNext));
}

void CollectItemGameScreen::ShowWays(bool areOpen) {
  const auto& row = Store().collectItemCpTable->GetCampaignInfo(CampaignId(Running().second.id));
  // Without this, a second call would add the ways again, and the indices would no longer match
  // the buttons.
  shownWays.clear();
  for (const Way& way : ways)
    if (areOpen && row.*way.flag == 1) shownWays.push_back(&way);
  // If the ways are closed, the list is empty and no button is shown.
  ShowFirst(wayButtons, int(shownWays.size()));
  for (size_t i = 0; i < shownWays.size(); ++i) wayLabels[i]->SetText(std::string(shownWays[i]->label));
}

// If the campaign is over, shows a notice that leads Home, and returns true.
bool CollectItemGameScreen::IsOver() {
  if (Running().first) return false;
  Features::OpenCollectItemFinishAlert();
  return true;
}

void CollectItemGameScreen::OnDetailButton() {
  // The campaign can end while the screen is open, so each handler that needs the running campaign
  // checks again first.
  if (IsOver()) return;
  const std::string& page = Store().collectItemCpTable->GetCampaignInfo(CampaignId(Running().second.id)).html_name;
  // A campaign without a page leaves the button without effect.
  if (!page.empty()) OpenPageOverHome("oshirase/" + page);
}

void CollectItemGameScreen::OnRewardListButton() {
  if (IsOver()) return;
  FadeGroup(*rewardPage, true);
  // Reads the same stored total as the top screen and the steps below, so the numbers agree
  // without another request.
  nowGetItemText->SetText(Util::Get3DigitSring(Store().collectItemCpInfo->totalItemCount) + " 個");
  rewardList->ShowSteps(StepsOf(CampaignId(Running().second.id)));
}

void CollectItemGameScreen::Describe(Description& d) {
  using T = CollectItemGameScreen;
  d.Members<&T::campaignBg, &T::campaignLogo, &T::campaignItemIcon, &T::periodText, &T::collectItemNameText,
            &T::totalCollectCountText, &T::nextRewardCountText, &T::stateText, &T::nowGetItemText,
            &T::pointRewardParent, &T::nextReward, &T::rewardPage, &T::joinHelpBalloonObject, &T::wayButtons,
            &T::wayLabels, &T::rewardList>();
  d.Members<&T::OnWay, &T::OnDetailButton, &T::OnRewardListButton, &T::OnRewardBackButton, &T::OnBackButton>();
}
