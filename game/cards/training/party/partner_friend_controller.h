// PartnerFriendController: the cards that other players lend for the friend slot. Those of followed players come first.
#pragma once

#include "data/social/friend_info.h"
#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;
class Z8Button;
class Z8Window;

namespace party {

class PartnerFriendList;

class PartnerFriendController : public Component {
 public:
  // select_callback gets the lender's id, or an empty one if the player wants to use a card of their own.
  void Init(Callback<std::string> select_callback, Callback<> closeFriendWin);
  void SelectFriend(std::string friend_id);
  void Close();
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  using Lenders = Manager::HomeData::FriendInfo::Players;
  enum class FollowSort { KyaraLevel, Rarity, Tokkou };
  enum class FriendOrder { Ascending, Descending };  // ascending begins with the highest level or rarity

  void SetNormalInfo();
  void SetFollowInfo(Lenders lenders);
  int64_t KeyOf(const Manager::HomeData::FriendInfo::Info& lender) const;
  void UseOwnCard() { SelectFriend(""); }
  void ClickChangeSort();
  void ClickChangeOrder();
  void ClickRefresh() { StartTask(Refresh()); }
  Task<> Refresh();

  Ref<Z8Window> this_win;
  Ref<Z8Button> closeButton, windowCurtain, myCardButton, user_update_button;
  Ref<PartnerFriendList> content_view;
  Ref<Object> emptyText;
  Ref<Text> sort_text;
  Ref<Image> sort_jum_img;
  std::array<Asset<Sprite>, 2> sort_jun_spr;
  FollowSort CurrentSort = FollowSort::KyaraLevel;
  FriendOrder CurrentOrder = FriendOrder::Ascending;
  Lenders offered;
  Callback<std::string> select_callback;
  Callback<> closeFriendWin;
};

}  // namespace party
