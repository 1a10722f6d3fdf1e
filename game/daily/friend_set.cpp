/*
 * Sorts other players and shows each as a row with a button to follow them. KeyOf expresses every
 * sort order as a single number, by which Sorted compares. Show fills in the row and leaves the
 * button to ShowFollowState, which asks the store whether the player is followed. FollowButton
 * therefore changes the store first and redraws the button afterwards.
 */
#include "daily/friend_set.h"

#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "engine/text/text_effects.h"
#include "figures/icons/partner_kyara_img.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace Home {

static const KnownComponent<FriendList> knownFriendList;

static float KeyOf(const OtherPlayer& player, FollowSort sort) {
  const DataManager& store = Store();
  if (sort == FollowSort::UserRank) return float(player.rank);
  if (sort == FollowSort::Tokkou)
    return store.eventEffective->GetCardBonusEventStarted(int(player.card_id), player.limit_break_count, true);
  if (sort == FollowSort::KyaraLevel) {
    // The same experience can mean different levels for different rarities, so the level is looked
    // up with both.
    const Rarity rarity = store.character_card_table->GetInfo(player.card_id).rarity;
    return float(store.card_level_table->GetInfoByExp(player.exp, int(rarity)).level);
  }
  constexpr auto& dates = HomeData::FriendInfo::loginDates;
  // The last login comes as a text, so its place in loginDates serves as the key, counted from 1:
  // the third text gives 3. A text that isn't in the list gives 0 and sorts before all the others.
  const auto date = std::ranges::find(dates, player.date);
  return date == std::end(dates) ? 0 : float(date - dates + 1);
}

std::vector<OtherPlayer> Sorted(std::vector<OtherPlayer> players, FollowSort sort) {
  // The sort is stable: players with equal keys, such as the same rank, keep the order in which
  // they came. The key is worked out anew for the comparisons, not stored.
  std::ranges::stable_sort(players, {}, [sort](const OtherPlayer& player) { return KeyOf(player, sort); });
  return players;
}

void FriendSet::Show(const OtherPlayer& player, bool isCharaIconCanTap) {
  // Has to come first: ShowFollowState and FollowButton know the player only through Info().
  SetInfo(player);
  kyaraImg->Init(player.card_id, player.exp, player.limit_break_count, isCharaIconCanTap);
  friendName->SetText(player.name);
  rankText->SetText(fmt::format("Rank {0}", player.rank));
  loginDayText->SetText(player.date);
  kyaraSerifText->SetText(player.description);
  ShowSprite(*friendTitleImage1, Icons::OfTitle(player.shougo_id));
  ShowSprite(*friendTitleImage2, Icons::OfTitle(player.shougo_id2));
  ShowFollowState();
}

void FriendSet::ShowFollowState() {
  constexpr Colour dark_color{0.2705882f, 0.1254902f, 0.03921569f, 1}, white{1, 1, 1, 1};
  const bool isFollowed = Store().FriendInfo->CheckIsMyFollow(Info().uniqueId);
  // The bool is the index: false takes the first sprite, true the second.
  followButtonImage->SetSprite(followButtonSprite[isFollowed]);
  followButtonText->SetText(isFollowed ? "フォロー解除" : "フォロー");
  followButtonText->SetColour(isFollowed ? white : dark_color);
  followButtonText->object.Get<Outline>()->SetOn(isFollowed);  // the outline is for white letters
  followButtonText->SetFontSize(isFollowed ? 19 : 20);
}

void FriendSet::FollowButton() {
  DataManager& store = Store();
  // One button does both, and the store decides which: a player who is followed is removed, any
  // other is added with their full info.
  if (store.FriendInfo->CheckIsMyFollow(Info().uniqueId))
    store.FriendInfo->RemoveFollow(Info().uniqueId);
  else
    store.FriendInfo->AddFollow(Info());
  ShowFollowState();
  // Runs after following and unfollowing alike, so the training's list of friends is reset
  // whenever the follows change.
  store.training_friend_info->ResetList();
}

void FriendSet::Describe(Description& d) {
  using T = FriendSet;
  LoopContent::Describe(d);
  d.Members<&T::kyaraImg, &T::friendName, &T::rankText, &T::loginDayText, &T::kyaraSerifText, &T::followButtonText,
            &T::friendTitleImage1, &T::friendTitleImage2, &T::followButtonImage, &T::followButtonSprite,
            &T::FollowButton>();
}

}  // namespace Home
