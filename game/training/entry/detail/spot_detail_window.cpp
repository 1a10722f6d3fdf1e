/*
 * Fills the window that describes one spot and lets the player move on to others. Init collects
 * and sorts the open spots once; after that, arrows and swipes go through ResinCursor to SetInfo,
 * which refills the whole window for the new spot. SetInfo writes the spot's id first, then the
 * lists, and picks the tab last, because the ranking and the web page find their spot through that
 * id. The tab the player chose is remembered apart from the tab on show, so it survives spots that
 * lack it.
 */
#include "training/entry/detail/spot_detail_window.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/rewards.h"
#include "data/master/rows.h"
#include "data/mission/mission_character_table.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_button_slide.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/web/common_web_view_button.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/debug_error_util.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "training/entry/ikusei_screen_controller.h"
#include "util/colours.h"
#include "util/names.h"
#include "util/text.h"

using namespace Home;
using namespace Manager;

static const KnownComponent<StoryDokuhaSet> knownStoryDokuhaSet;

namespace {

// Opens the first episode of the list in the Home scene. An empty list, or a first id of 0, gives
// an error window that names the list and the spot, and the scene stays.
void JumpToFirst(const std::vector<IkuseiData::IkuEpiId>& episodes, std::string_view listName, ResinId spot) {
  if (episodes.empty() || int(episodes[0]) == 0)
    return DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::OutOfRange,
                                           fmt::format("Not found {} resinInfo.id:{}", listName, int(spot)));
  HomeScreenDisplayInfo& next = *Store().homeScreenDisplayInfo;
  // The choice travels to the next scene in the store, so it has to be complete before LoadScene.
  Store().story_to_read->story_type = StoryType::Ikusei;
  next.SetStoryScreenName(HomeScreenDisplayInfo::StoryScreenName::IkuseiStory, int(episodes[0]), false);
  next.SetScreenStory();
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace

void Ikusei::IkuseiUtil::OnClickDetailButton(const Spot& info) {
  if (IsForcedEntry() || IsSpotTutorialDue()) return;
  Instantiate<SpotDetailWindow>(IkuseiScreenController::Instance()->win_parent.Get()).Init(info);
}

// ---- rows and panels

void RankingKyaraSet::Init(const HomeData::IkuseiSelectInfo::HighScore& highScore) {
  constexpr Colour colours[] = {
      {0.698f, 0.541f, 0.113f}, {0.423f, 0.576f, 0.596f}, {0.615f, 0.47f, 0.337f}, {0.6f, 0.635f, 0.639f}};
  constexpr float cardScale = 0.56f, cardPitch = 76;
  // Ranks 1 to 3 have their own colours and all later ones share the fourth: rank 5 gives min(5,
  // 4) - 1 = 3. The rank must be at least 1, or the index falls below the array.
  const Colour colour = colours[std::min(highScore.ranking, 4) - 1];
  scoreText->SetColour(colour);
  scoreText->SetText(std::to_string(highScore.score));
  rankingImg->SetColour(Mix(colour, Colour{1, 1, 1}, 0.3f));
  rankingText->SetText(std::to_string(highScore.ranking));
  dayText->SetText(Util::ConvertZ8DateTimeLong(highScore.update_time));
  charaNameText->SetText(Store().mission_character_table->GetInfo(highScore.kakusei_chara).name);
  ShowSprite(*mainKyaraIcon, Format(Util::mission_chara_icon_prefix, int(highScore.kakusei_chara)));

  // Cards and levels are parallel lists; the shorter one sets the count, so neither is read past
  // its end.
  const size_t count = std::min(highScore.card_id.size(), highScore.card_level.size());
  for (size_t i = 0; i < count; ++i) {
    auto& card = Instantiate<PartnerKyaraImg>(cardParent.Get());
    card.object.SetLocalScale(cardScale);
    // The last card stands at 0 and the earlier ones to its left: three cards get x = -152, -76
    // and 0.
    card.object.SetAnchoredPosition({-cardPitch * float(count - 1 - i), 0});
    card.Init(highScore.card_id[i], highScore.card_level[i], false, false, 0, false);
  }
}

void RankingKyaraSet::Describe(Description& d) {
  using T = RankingKyaraSet;
  d.Members<&T::rankingImg, &T::mainKyaraIcon, &T::rankingText, &T::charaNameText, &T::scoreText, &T::dayText,
            &T::cardParent>();
}

void RewardSet::Init(int requiredPoint, RewardGroupId reward_id, bool alreadyGetReward) {
  // Shows just the first reward of the group. The group must not be empty, which RewardChildSet
  // checks before it calls.
  const RewardInfo& first = Store().reward_group_table->GetInfo(reward_id).info.front();
  // Rows are used again for other spots, so the icon of the earlier reward has to go before a new
  // one is made under the same parent.
  if (reward) Destroy(reward->object);
  reward = Store().GetSingleRewardItem(first, iconParent.Get(), {});
  reward->DisableCount();
  requiredPointText->SetText(fmt::format("{}pt", requiredPoint));
  requiredItemName->SetText(fmt::format("{}  ×  {}", first.GetName(), first.count));
  shadow->SetActive(alreadyGetReward);
}

void RewardSet::Describe(Description& d) {
  using T = RewardSet;
  d.Members<&T::requiredPointText, &T::requiredItemName, &T::shadow, &T::iconParent>();
}

void StoryDokuhaSet::Init(const Spot& spot) {
  resinId = spot.id;
  const ReadShares shares = ReadSharesOf(spot);
  // The order has to match gauges: all, main, sub. A share of 45 is written as 45％ and fills its
  // gauge to 0.45.
  const std::pair<Text&, int> rows[] = {{*allEpi, shares.all}, {*mainEpi, shares.main}, {*subEpi, shares.sub}};
  for (size_t i = 0; i < gauges.size(); ++i) {
    rows[i].first.SetText(fmt::format("{}％", rows[i].second));
    gauges[i]->SetFillAmount(float(rows[i].second) / 100);
  }
  for (const auto& help : {mainEpiButton, subEpiButton}) {
    help->Init({std::to_string(int(spot.id))});
    help->SetOverrideLayer(DrawLayer::UI, 200);
  }
  for (const auto& jump : {GoToMainEpisode, GoToSubEpisode}) jump->SetActive(spot.type != ResinType::event_);
}

void StoryDokuhaSet::GoMainEpi() { JumpToFirst(SpotOf(resinId).resin_main_epi(), "resin_main_epi", resinId); }
void StoryDokuhaSet::GoSubEpi() { JumpToFirst(SpotOf(resinId).resin_sub_epi, "resin_sub_epi", resinId); }

void StoryDokuhaSet::Describe(Description& d) {
  using T = StoryDokuhaSet;
  d.Members<&T::allEpi, &T::mainEpi, &T::subEpi, &T::gauges, &T::GoToMainEpisode, &T::GoToSubEpisode, &T::mainEpiButton,
            &T::subEpiButton, &T::GoMainEpi, &T::GoSubEpi>();
}

// ---- the window

void SpotDetailWindow::Init(const Spot& resinInfo) {
  swipeButton->OnSlide.Add(*this, [this](const PointerEvent& data) { SpotWinSwipe(data); });
  // The position in wind_tab is cast to Tab, so the buttons must be in the enum's order; tabBodies
  // is indexed in the same way.
  for (size_t i = 0; i < wind_tab.size(); ++i)
    wind_tab[i]->Button().OnClick.Add(*this, [this, i] { ClickTab(Tab(i), true); });

  idList = RowsWhere(Store().ikusei_select_info->GetOpenResin(),
                     [](ResinId id) { return SpotOf(id).type != ResinType::tutorial; });
  // Sorted by country first, then by id, so the arrows go through one country before the next: id
  // 9 of an earlier country comes before id 3 of a later one.
  std::ranges::sort(idList, {}, [](ResinId id) { return std::pair(SpotOf(id).country, id); });
  // A spot that isn't in the list is still shown; correntList then stays 0, and the arrows count
  // from the first entry.
  if (const auto found = std::ranges::find(idList, resinInfo.id); found != idList.end())
    correntList = size_t(found - idList.begin());

  object.Get<Z8Window>()->Open();
  SetInfo(resinInfo);
  InitCursor();
}

// Swings each arrow 10 units outwards and back without end. The target is taken from the arrow's
// present position, so this belongs in Init, which runs it once, and not in SetInfo.
void SpotDetailWindow::InitCursor() {
  for (const auto& [cursor, way] : {std::pair(arrowPictures[0], -10.f), std::pair(arrowPictures[1], 10.f)})
    MoveAnchoredXTo(*cursor, cursor->AnchoredPosition().x + way, 0.3).SetLoops(-1, Loop::BackAndForth);
}

void SpotDetailWindow::BackButton() {
  web_view->Close();
  Destroy(object);
}

void SpotDetailWindow::ResinCursor(bool isRight) {
  // Takes at most one full round, so a list of locked spots ends the search with the index back
  // where it began, and an empty list never reaches the remainder by zero. Going left adds size -
  // 1 instead of subtracting, as the index is unsigned: with 5 spots, 0 becomes (0 + 4) % 5 = 4.
  for (size_t tried = 0; tried < idList.size(); ++tried) {
    correntList = (correntList + (isRight ? 1 : idList.size() - 1)) % idList.size();
    if (const Spot& spot = SpotOf(idList[correntList]); !IsLocked(spot)) return SetInfo(spot);
  }
}

void SpotDetailWindow::SpotWinSwipe(const PointerEvent& data) {
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission)) return;
  AudioManager::Instance()->PlaySe(CommonSE::tap);
  ResinCursor(data.delta.x > 0);
}

void SpotDetailWindow::SetInfo(const Spot& resinInfo) {
  // Set before the lists and the tab: RankingChildSet and SpotWebViewChildSet take no spot but
  // read this id.
  thisResinId = resinInfo.id;
  resinName->SetText(resinInfo.name);
  // A country outside the range from central to south takes the colour of central.
  const bool hasCountry = resinInfo.country >= KuniType::central && resinInfo.country <= KuniType::south;
  const Colour colour = Util::GetCountryColor(hasCountry ? resinInfo.country : KuniType::central);
  spotNameBack->SetColour(Mix(colour, Util::black_color, 0.3f));
  ShowSprite(*resinImg, Format(Util::resin_icon_prefix, int(resinInfo.id)));
  storyDokuhaSet->Init(resinInfo);

  const bool hasScores = resinInfo.type != ResinType::event_;
  const bool hasRewards = ListsScoreRewards(resinInfo);
  wind_tab[size_t(Tab::HiScore)]->object.SetActive(hasScores);
  wind_tab[size_t(Tab::Reward)]->object.SetActive(hasRewards);
  if (hasRewards) RewardChildSet(resinInfo);
  if (hasScores) RankingChildSet();

  // The order of the two checks matters. With Reward chosen, a spot that has neither rewards nor
  // scores falls to HiScore and from there to SpotInfo. selectedTabType keeps Reward, so the next
  // spot that has rewards shows them again.
  Tab tab = selectedTabType;
  if (tab == Tab::Reward && !hasRewards) tab = Tab::HiScore;
  if (tab == Tab::HiScore && !hasScores) tab = Tab::SpotInfo;
  // The web page belongs to one spot, so SpotInfo is opened again for each. The other tabs have
  // had their contents refilled already and need a click just when the tab changes.
  if (tab == Tab::SpotInfo || tab != currentTabType) ClickTab(tab, false);
}

void SpotDetailWindow::ClickTab(Tab tab, bool isUserInput) {
  SelectTab(wind_tab, int(tab));
  ShowOnly(tabBodies, int(tab));
  // Closed for every tab, SpotInfo included, which then opens it again with the present spot's
  // page.
  web_view->Close();
  if (tab == Tab::SpotInfo) SpotWebViewChildSet();
  if (tab == Tab::HiScore) ranking_scrollrect->SetVerticalPosition(1);
  if (tab == Tab::Reward) reward_scrollrect->SetVerticalPosition(1);
  currentTabType = tab;
  // A tab set by SetInfo may be a mere fallback, so it must not replace the player's choice.
  if (isUserInput) selectedTabType = tab;
}

void SpotDetailWindow::RankingChildSet() {
  Object& list = *ranking_scrollrect->content;
  DestroyChildren(list);
  const auto& scores = Store().ikusei_select_info->GetResinInfo(thisResinId).highscore_info;
  no_kyara_text->SetActive(scores.empty());
  // Sorts by rank without changing the store's list, and keeps ties: ranks 1, 1 and 3 give two
  // rows in the first pass, none in the second and one in the third. Ranks above 5 are left out.
  for (int ranking = 1; ranking <= std::min(int(scores.size()), 5); ++ranking)
    for (const auto& score : scores)
      if (score.ranking == ranking) Instantiate<RankingKyaraSet>(&list).Init(score);
  ranking_scrollrect->SetVerticalPosition(1);
}

void SpotDetailWindow::RewardChildSet(const Spot& resinInfo) {
  const auto& rewards = Store().resin_point_reward_table->GetRewardListByPointRewardGroupID(resinInfo.reward_group_id);
  const auto& received = Store().ikusei_select_info->GetResinInfo(resinInfo.id).aquired_highscore_reward_numbers;
  size_t filled = 0;
  // Runs from the table's last row to its first. Rows are reused from rewardSetList, which grows
  // when a spot needs more than any before it.
  for (const auto& row : rewards | std::views::reverse) {
    if (Store().reward_group_table->GetInfo(row.reward_group_id).count() < 1) continue;
    if (filled == rewardSetList.size())
      rewardSetList.emplace_back(Instantiate<RewardSet>(reward_scrollrect->content.Get()));
    // Received rewards are matched by reward_num, not by position, because the order is reversed
    // and empty groups are skipped.
    rewardSetList[filled++]->Init(row.point, row.reward_group_id, Contains(received, row.reward_num));
  }
  // The list can hold more rows than this spot filled, left from a longer one, so the filled count
  // is passed on.
  ShowFirst(rewardSetList, int(filled));
  reward_scrollrect->SetVerticalPosition(1);
}

void SpotDetailWindow::SpotWebViewChildSet() {
  Debug::LogFormat("ResinDetailOpen ResinInfo.id : {0}", int(thisResinId));
  // The page's name is built from the spot's id: id 12 asks for spot/spot_detail_12.
  web_view->Open(Util::GetURLFromHTMLName(fmt::format("spot/spot_detail_{}", int(thisResinId))));
}

void SpotDetailWindow::Describe(Description& d) {
  using T = SpotDetailWindow;
  d.Members<&T::resinName, &T::spotNameBack, &T::resinImg, &T::arrowPictures, &T::no_kyara_text, &T::swipeButton,
            &T::wind_tab, &T::tabBodies, &T::web_view, &T::ranking_scrollrect, &T::reward_scrollrect,
            &T::storyDokuhaSet, &T::ResinCursor, &T::BackButton>();
}
