/*
 * Fills the pages for an event's ranking and for its rewards by place. The ranking page first
 * shows the player's own standing with an empty list, then asks for the players of one sage class
 * and fills the list when the answer arrives. Own places and points come from the league data,
 * where a place of 0 or less is shown as blank text. Both pages hand their rows to looping lists,
 * whose row components draw one player or one reward each. The helper that shortens long names is
 * defined at the end.
 */
#include "events/rankings/ranking_pages.h"

#include "core/format.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "events/rewards/reward_steps.h"
#include "framework/objects.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/names.h"

using namespace Manager;
using HomeData::MissionSelectInfo;

namespace Events {

static const KnownComponent<RankingList> knownRanking;
static const KnownComponent<RankingRewardList> knownRewards;
static const KnownComponent<RankingPage> knownPage;
static const KnownComponent<RankingRewardPage> knownRewardPage;

static std::string RankText(int ranking) { return fmt::format("{}位", ranking); }

// ---- one player

void EventRankingUserInfoController::Show(const RankedPlayer& player) {
  ShowSprite(*charaIcon, Format(Util::mission_chara_icon_prefix, int(player.chara_id)));
  ShowSprite(*styleImage, Format(Util::shougou_icon_prefix, int(player.shougo_id)));
  // Names vary in length, so this one is cut to fit its box, unlike the other texts of the row.
  TextExtension::SetTextWithEllipsis(*userNameText, player.username);
  rankText->SetText(fmt::format("賢者クラス<size=20>{}</size>", int(player.mission_chara_rank)));
  rankImage->SetColour(Util::GetSageCrownColor(int(player.mission_chara_rank)));
  rankingText->SetText(RankText(player.pos));
  eventPointText->SetText(std::to_string(player.point));
  // Places count from 1 and crowns from 0: place 1 gives index 0, while place 4 gives 3, which is
  // past the crowns for the first three places.
  ShowOnly(crowns, player.pos - 1);
}

void EventRankingUserInfoController::Describe(Description& d) {
  using T = EventRankingUserInfoController;
  d.Members<&T::charaIcon, &T::rankImage, &T::styleImage, &T::userNameText, &T::rankText, &T::rankingText,
            &T::eventPointText, &T::crowns>();
}

// ---- the ranking

void RankingPage::Show() {
  userUniqueId = MissionSelectInfo::GetLeagueSelfInfo().uniqueId;
  ShowClass(int(MissionSelectInfo::GetLeagueSelfInfo().sage_class_num));
}

// Clamping keeps the arrow buttons within the classes: going left from 0 asks for -1 and stays at
// 0, going right from 10 asks for 11 and stays at 10. The class is then requested again.
void RankingPage::ShowClass(int sageClass) {
  constexpr int lastClass = 10;
  showRankingPage = std::clamp(sageClass, 0, lastClass);
  const Player own = MissionSelectInfo::GetLeagueSelfInfo();
  // Replaces the rows of the former class with an empty list until the answer arrives.
  Show(own, {});
  MissionSelectInfo::GetSageRankingPlayerInfo(
      SageClass(showRankingPage), [this, own](int, int, const std::vector<Player>& players) { Show(own, players); });
}

// Takes both arguments by value, since it sorts the players and then moves them into the rows. The
// order of the input therefore doesn't matter.
void RankingPage::Show(Player own, std::vector<Player> players) {
  // OnMyRankingButton later looks for this id in the list.
  userUniqueId = own.uniqueId;
  ShowOwnIcon();
  userNameText->SetText(Store().main_info->NickName);
  userRankingText->SetText(own.pos > 0 ? RankText(own.pos) : "");
  pointText->SetText(own.pos > 0 ? std::to_string(own.point) : "");
  ShowOnly(crowns, own.pos - 1);
  std::ranges::sort(players, {}, &Player::pos);
  std::vector<RankedPlayer> ranked;
  // RankedPlayer only adds a comparison to Player, so the braces move the whole player into the
  // base part.
  for (Player& player : players) ranked.push_back({std::move(player)});
  // The list is set up through Init as long as it has no contents. After that, new data goes
  // through RefreshInfoList.
  list->GetContentsList().empty() ? list->Init(std::move(ranked)) : list->RefreshInfoList(std::move(ranked));
}

// Shows the player's card in an event for training, and the leader of their party in all others.
void RankingPage::ShowOwnIcon() {
  const EventInfo& events = *Store().event_info;
  if (events.GetEventMainInfo(events.GetEventId()).contentsId == EventContentsId::ikusei)
    return ShowSprite(*myCharaIcon,
                      Icons::OfCard(Store().my_card->GetCardInfo(Store().user_training_data->home_card_id)->card_id));
  // The party holds the id of the player's own copy of a card, so the card_id for the icon has to
  // be looked up through my_mini.
  const int leader = Store().my_mini_parties->GetPartyRowId(1, 0);
  ShowSprite(*myCharaIcon, Format(Util::mission_chara_icon_prefix, int(Store().my_mini->GetCardInfo(leader)->card_id)));
}

void RankingPage::OnTop100Button() { list->ResetScroll(); }

// Searches the rows now in the list by id. If the player isn't among them, for example while
// another class is shown, the list stays where it is.
void RankingPage::OnMyRankingButton() {
  const auto& players = list->InfoList();
  const auto own = std::ranges::find(players, userUniqueId, &Player::uniqueId);
  if (own != players.end()) list->UpdateVerticalScrollbar(*own);
}

void RankingPage::Describe(Description& d) {
  using T = RankingPage;
  d.Members<&T::list, &T::myCharaIcon, &T::userNameText, &T::userRankingText, &T::pointText, &T::crowns,
            &T::OnTop100Button, &T::OnMyRankingButton, &T::OnLeftButton, &T::OnRightButton>();
}

// ---- the rewards

void EventRankingRewardInfoController::Show(const RankReward& reward) {
  constexpr int placesWithBadge = 3;
  const bool isHigh = reward.ranking <= placesWithBadge;
  // The first three places get larger digits and a wider gap: place 3 uses size 34, place 4 uses
  // size 28.
  rankText->SetText(fmt::format("<size={}>{}</size>{}位", isHigh ? 34 : 28, reward.ranking, isHigh ? "  " : " "));
  pointText->SetText(std::to_string(reward.point));
  // Place 2 gives index 1. Place 50 gives min(49, 3) = 3, the badge shared by all places after the
  // third.
  ShowOnly(badges, std::min(reward.ranking - 1, placesWithBadge));
  EventRewards::ShowRewards(*itemParent, reward.rewards, 0, 0);
}

void EventRankingRewardInfoController::Describe(Description& d) {
  using T = EventRankingRewardInfoController;
  d.Members<&T::rankText, &T::pointText, &T::itemParent, &T::badges>();
}

// Passes no rewards, so only the player's own place and points are filled in.
void RankingRewardPage::Show() { Show(MissionSelectInfo::GetLeagueSelfInfo(), {}); }

void RankingRewardPage::Show(const Player& own, std::vector<RankReward> rewards) {
  nowRankingText->SetText(own.pos > 0 ? RankText(own.pos) : "");
  nowGetPointText->SetText(own.pos > 0 ? std::to_string(own.point) : "");
  list->GetContentsList().empty() ? list->Init(std::move(rewards)) : list->RefreshInfoList(std::move(rewards));
}

void RankingRewardPage::Describe(Description& d) {
  using T = RankingRewardPage;
  d.Members<&T::list, &T::nowRankingText, &T::nowGetPointText>();
}

}  // namespace Events

// Sets the whole text first, because the glyph positions can only be measured once the text is
// laid out in the component.
void TextExtension::SetTextWithEllipsis(Text& textComponent, const std::string& value) {
  textComponent.SetText(value);
  const Rect box = textComponent.object.LocalRect();
  const auto isOutside = [&](const Glyph& letter) {
    // A letter is outside if it lies below the bottom edge of the box, as after a line break, or
    // ends beyond the right edge.
    return letter.area.y < box.y || letter.area.x + letter.area.width > box.x + box.width;
  };
  const std::vector<Glyph>& letters = textComponent.Glyphs();
  const auto first = std::ranges::find_if(letters, isOutside);
  // Cuts at the byte where the first outside letter starts, so a character of several bytes isn't
  // split. If eight kana of 3 bytes each fit, the ninth starts at byte 24 and the first 24 bytes
  // are kept.
  if (first != letters.end()) textComponent.SetText(value.substr(0, size_t(first->byte)) + "...");
}
