// FriendSet: another player as a row, with the button that follows them. Players' names and comments are never
// interpreted as rich text.
#pragma once

#include "data/social/friend_info.h"
#include "engine/asset.h"
#include "engine/widgets/scroll_view.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class PartnerKyaraImg;
class Sprite;
class Text;

namespace Home {

using OtherPlayer = Manager::HomeData::FriendInfo::Info;

enum class FollowSort { LastLogin, UserRank, KyaraLevel, Tokkou };
std::vector<OtherPlayer> Sorted(std::vector<OtherPlayer> players, FollowSort sort);  // in ascending order

// Following or unfollowing is only noted in the store, until somebody calls UpdateFriendApi.
class FriendSet : public LoopContentBase<OtherPlayer> {
 public:
  void Show(const OtherPlayer& player, bool isCharaIconCanTap = true);
  static void Describe(Description& d);

 private:
  void FollowButton();
  void ShowFollowState();

  Ref<PartnerKyaraImg> kyaraImg;
  Ref<Text> friendName, rankText, loginDayText, kyaraSerifText, followButtonText;
  Ref<Image> friendTitleImage1, friendTitleImage2, followButtonImage;
  std::array<Asset<Sprite>, 2> followButtonSprite;  // to follow, to unfollow
};

class FriendList : public ContentLoopVertical<OtherPlayer, FriendSet> {};

}  // namespace Home
