/*
 * Lists the cards that other players lend, and passes the chosen lender's id to the opener. Lists
 * arrive through training_friend_info and go through SetFollowInfo, which sorts them, puts
 * followed players on top and fills the view. The cells change the follow state in the store, and
 * UpdateFriendApi is called when the window is destroyed. Choosing a lender runs select_callback
 * first; closeFriendWin follows when the window has closed.
 */
#include "cards/training/party/partner_friend_controller.h"

#include "data/cards/card_abilities.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/filters/sorter.h"
#include "data/master/global_info.h"
#include "data/player/tutorial_util.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"

namespace party {

using namespace Manager;
using Lender = HomeData::FriendInfo::Info;

// Asks the store rather than the lender's entry, so a change made with the follow button counts at
// once, though the entry is older.
static bool IsFollowed(const Lender& lender) { return Store().FriendInfo->CheckIsMyFollow(lender.uniqueId); }

// Names and comments are shown in plain texts, so tags in them have no effect.
class PartnerFriendSet : public LoopContentBase<Lender> {
 public:
  // Function 0 is the one that PartnerFriendController::Init passes to the list: it selects the
  // lender.
  void Init(const FuncList& funcList) override { selectButton->OnClick.Add(Calls(funcList, 0)); }

  void Show(const Lender& lender) {
    kyaraImg->Init(lender.card_id, lender.exp, lender.limit_break_count, true);
    friendName->SetText(lender.name);
    description->SetText(lender.description);
    last_login->SetText(lender.date);
    ShowSprite(*friendTitleImage1, Icons::OfTitle(lender.shougo_id));
    ShowSprite(*friendTitleImage2, Icons::OfTitle(lender.shougo_id2));
    const bool isAlone = lender.shougo_id2 == ShougouId::none;  // with a single title, there is room for larger letters
    friendTitleImage1->object.SetSize(isAlone ? Vec2{185, 37} : Vec2{140, 28});
    SetFollowed();
  }

  static void Describe(Description& d) {
    using T = PartnerFriendSet;
    LoopContent::Describe(d);
    d.Members<&T::selectButton, &T::kyaraImg, &T::friendName, &T::description, &T::last_login, &T::friendPoint,
              &T::friendTitleImage1, &T::friendTitleImage2, &T::followButtonImage, &T::followButtonSprite,
              &T::button_text, &T::FollowButton>();
  }

 private:
  // Redraws what depends on following. It is kept apart from Show because FollowButton needs it
  // again without a new entry.
  void SetFollowed() {
    const bool isFollowed = IsFollowed(Info());
    const GlobalInfo& constants = *Store().global_info;
    friendPoint->SetText(isFollowed ? fmt::format("+{}pt", constants.AddGachaPoint_Followee)
                                    : fmt::format("<color=#2f3549>+{}pt</color>", constants.AddGachaPoint_NonFollowee));
    // The bool is the index, so the sprite for players who aren't followed must be first and the
    // one for followed players second.
    followButtonImage->SetSprite(followButtonSprite[isFollowed]);
    button_text->SetText(isFollowed ? "<color=#FFFFFF>フォロー解除</color>" : "フォロー");
  }

  // Changes the store and this cell. The list isn't sorted again here, so the cell stays under the
  // player's finger; it moves to its new group the next time SetFollowInfo runs.
  void FollowButton() {
    if (IsFollowed(Info()))
      Store().FriendInfo->RemoveFollow(Info().uniqueId);
    else
      Store().FriendInfo->AddFollow(Info());
    SetFollowed();
  }

  Ref<Z8Button> selectButton;
  Ref<PartnerKyaraImg> kyaraImg;
  Ref<Text> friendName, description, last_login, friendPoint, button_text;
  Ref<Image> friendTitleImage1, friendTitleImage2, followButtonImage;
  std::array<Asset<Sprite>, 2> followButtonSprite;
};

class PartnerFriendList : public ContentLoopVertical<Lender, PartnerFriendSet> {};
static const KnownComponent<PartnerFriendList> knownList;
static const KnownComponent<PartnerFriendController> knownPartnerFriendController;

void PartnerFriendController::Init(Callback<std::string> onSelect, Callback<> onClosed) {
  select_callback = std::move(onSelect);
  closeFriendWin = std::move(onClosed);
  content_view->Init({}, {[this](const Lender& lender) { SelectFriend(lender.uniqueId); }});
  // Requested after content_view is set up, because the answer fills that view.
  SetNormalInfo();
  // The tutorial continues only with a friend's card.
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei)) {
    SetUsable(*closeButton, false);
    SetUsable(*myCardButton, false);
    windowCurtain->SetOn(false);
  }
  this_win->Open();
}

void PartnerFriendController::SetNormalInfo() {
  Store().training_friend_info->GetAllInfo({*this, [this](const Lenders& lenders) { SetFollowInfo(lenders); }});
}

int64_t PartnerFriendController::KeyOf(const Lender& lender) const {
  // Needed for two of the orders: as the key itself, and to look up the level, since the same
  // experience can mean different levels at different rarities.
  const int rarity = int(Store().character_card_table->GetInfo(lender.card_id).rarity);
  if (CurrentSort == FollowSort::Rarity) return rarity;
  if (CurrentSort == FollowSort::KyaraLevel) return Store().card_level_table->GetInfoByExp(lender.exp, rarity).level;
  // The bonus is a fraction, and scaling makes it a whole number for the sorter: 0.125 becomes
  // 12500. Following the lender can change the bonus, so it is part of the key.
  return std::llround(Store().eventEffective->GetCardBonusEventStarted(int(lender.card_id), lender.limit_break_count,
                                                                       IsFollowed(lender)) *
                      1e5);
}

void PartnerFriendController::SetFollowInfo(Lenders lenders) {
  // The list is kept as it came, so that ClickChangeOrder can arrange it again without asking for
  // it.
  offered = lenders;
  Sorter::SortBy(lenders, {{[this](const Lender& lender) { return KeyOf(lender); }}});
  if (CurrentOrder == FriendOrder::Ascending) std::ranges::reverse(lenders);
  // Must come after the reversal, or followed players would end up at the bottom in ascending
  // order. Being stable, it keeps the order within both groups: with levels A 5, B 3, C 1 and B
  // followed, descending gives B, A, C and ascending B, C, A.
  std::ranges::stable_partition(lenders, IsFollowed);
  emptyText->SetActive(lenders.empty());
  content_view->RefreshInfoList(std::move(lenders));
}

void PartnerFriendController::ClickChangeSort() {
  constexpr const char* sort_possible_text[] = {"キャラレベル", "レアリティ", "特効"};
  // Steps through the orders and wraps round: from the last, (2 + 1) % 3 gives 0. The texts must
  // be in the order of FollowSort, as its value picks the text.
  CurrentSort = FollowSort((size_t(CurrentSort) + 1) % std::size(sort_possible_text));
  sort_text->SetText(sort_possible_text[size_t(CurrentSort)]);
  SetNormalInfo();
}

void PartnerFriendController::ClickChangeOrder() {
  CurrentOrder = CurrentOrder == FriendOrder::Ascending ? FriendOrder::Descending : FriendOrder::Ascending;
  sort_jum_img->SetSprite(sort_jun_spr[size_t(CurrentOrder)]);
  SetFollowInfo(offered);
}

// Hides the list and locks the button while a new list is fetched. The list returns when both the
// spin and the connection are over: an answer after 0.5 seconds still waits for the full 1.8, one
// after 3 seconds is shown then.
Task<> PartnerFriendController::Refresh() {
  constexpr double spinSeconds = 1.8;
  content_view->object.SetActive(false);
  user_update_button->SetOn(false);
  Store().training_friend_info->RefreshList({*this, [this](const Lenders& lenders) { SetFollowInfo(lenders); }});
  // Starts each spin from the same angle, whatever the last one left.
  user_update_button->object.SetLocalRotation({});
  co_await RotateTo(user_update_button->object, -720, spinSeconds, Turn::Full).SetEase(Ease::Linear);
  // If the request fails, the former list returns.
  co_await Until([] { return !ApiManager::Instance()->IsAPIConnecting(); });
  content_view->object.SetActive(true);
  user_update_button->SetOn(true);
}

void PartnerFriendController::SelectFriend(std::string friend_id) {
  // Taken out before the call, so the choice is reported once even if the player taps again while
  // the window closes.
  std::exchange(select_callback, {})(std::move(friend_id));
  Close();
}

void PartnerFriendController::Close() {
  // The object must outlive the closing, so it is destroyed in the callback, after the opener has
  // been told.
  this_win->Close([this] {
    std::exchange(closeFriendWin, {})();
    Destroy(object);
  });
}

void PartnerFriendController::OnDestroy() {
  // The managers may already be gone when the whole scene is torn down, so both are checked before
  // the store is used.
  if (DataManager::Instance() && ApiManager::Instance()) Store().FriendInfo->UpdateFriendApi({}, false);
}

void PartnerFriendController::Describe(Description& d) {
  using T = PartnerFriendController;
  d.Members<&T::this_win, &T::closeButton, &T::windowCurtain, &T::myCardButton, &T::user_update_button,
            &T::content_view, &T::emptyText, &T::sort_text, &T::sort_jum_img, &T::sort_jun_spr>();
  d.Members<&T::Close, &T::UseOwnCard, &T::ClickChangeSort, &T::ClickChangeOrder, &T::ClickRefresh>();
}

}  // namespace party
