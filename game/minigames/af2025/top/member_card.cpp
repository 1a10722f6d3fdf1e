/*
 * Fills a member card with the player's data, and makes a picture of such a card to share.
 * MemberCardScreenShot fills its own card through MemberCard::Init, takes its size for the picture
 * and starts the sharing task.
 */
#include "minigames/af2025/top/member_card.h"

#include "data/april/af2025_tables.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"
#include "resources/sharing.h"
#include "util/servers/environment.h"

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<MemberCard> knownMemberCard;

void MemberCard::Init(const Data& data) {
  userNameText->SetText(data.userName);
  itemText->SetText(data.itemText);
  itemCountText->SetText(GetGiftCountText(data.itemCount, false));
  vipFrame->SetActive(data.isVip);
  titleImage->object.SetActive(data.displayTitle != nullptr);
  // Without a title there is no sprite to set, and the image has just been hidden.
  if (!data.displayTitle) return;
  titleImage->SetSprite(data.displayTitle);
  // Has to follow SetSprite, because the native size is that of the current sprite.
  titleImage->SetNativeSize();
}

void MemberCard::Describe(Description& d) {
  using T = MemberCard;
  d.Members<&T::vipFrame, &T::titleImage, &T::userNameText, &T::itemText, &T::itemCountText>();
}

void MemberCardScreenShot::SetMemberCard(const MemberCard::Data& data) {
  memberCard->Init(data);
  const Vec2 size = memberCard->object.Size();
  // The object is destroyed only in the callback, since the task still needs the card and the
  // camera until then.
  StartTask(Util::ShareToSocialMediaWithScreenShot(FanClub().ShareDataTable->GetInfoList(TOP_SHARE_ID).message,
                                                   int(size.x), int(size.y), camera,
                                                   {*this, [this] { Destroy(object); }}, Util::StoreURL()));
}

void MemberCardScreenShot::Describe(Description& d) {
  d.Members<&MemberCardScreenShot::memberCard, &MemberCardScreenShot::camera>();
}

}  // namespace AF2025
