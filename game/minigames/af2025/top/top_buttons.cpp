/*
 * Sets up the pictures and marks of the two kinds of button and reacts to their taps. Init stores
 * the id, picks the picture named after it and ends with the refresh method, which can run again
 * later because it works everything out afresh from the fan club's data. A live button opens its
 * scene itself, while a character button hands its id to the callback it got in Init.
 */
#include "minigames/af2025/top/top_buttons.h"

#include "data/april/af2025_tables.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;
using Live = AF2025LiveDataInfoTable::AF2025LiveDataInfo;

static const KnownComponent<LiveButton> knownLive;
static const KnownComponent<TopCharacterButton> knownCharacter;

// ---- a live

void LiveButton::Init(int id) {
  const bool exists = FindRow(FanClub().LiveDataInfoTable->InfoList, &Live::live_id, id);
  object.SetActive(exists);
  // liveId keeps its initial 0 here, so a later UpdateDisplay returns at once and can't show the
  // hidden button again.
  if (!exists) return;
  liveId = id;
  picture->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("live_thumbnail_{}", id)));
  UpdateDisplay();
}

void LiveButton::UpdateDisplay() {
  if (liveId == 0) return;
  const Live& live = FanClub().LiveDataInfoTable->GetInfoList(liveId);
  const DateTime now = ServerNow();
  // The start belongs to the live and the end doesn't: for 10:00 to 11:00, it is on air at 10:00
  // sharp, but at 11:00 it is over and can show the unread mark.
  const bool isOnLive = live.start_time <= now && now < live.end_time;
  object.SetActive(live.start_time <= now);
  onAirMark->SetActive(isOnLive);
  unreadMark->SetActive(!isOnLive && !IsLiveRead(liveId));
}

void LiveButton::OnClickButton() {
  PlaySe(SE_TAP);
  GoLiveScene(liveId);
}

void LiveButton::Describe(Description& d) {
  using T = LiveButton;
  d.Members<&T::picture, &T::onAirMark, &T::unreadMark, &T::OnClickButton>();
}

// ---- a character

void TopCharacterButton::Init(int characterId, std::function<void(int)> blogListViewInitAction) {
  CharacterId = characterId;
  openBlogs = std::move(blogListViewInitAction);
  picture->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("icon_blog_top{}", characterId)));
  UpdateStatus();
}

void TopCharacterButton::UpdateStatus() {
  countText->SetText(GetGiftCountText(FanClub().TopInfo.GetCostItemPerCharacter(CharacterId), false));
  unreadMark->SetActive(!IsBlogAllRead(CharacterId));
}

void TopCharacterButton::OnClickButton() {
  PlaySe(SE_TAP);
  // If DateChangeCheck returns true, the tap has only played its sound and no blog opens.
  if (!AfUtil::DateChangeCheck()) openBlogs(CharacterId);
}

void TopCharacterButton::Describe(Description& d) {
  using T = TopCharacterButton;
  d.Members<&T::picture, &T::unreadMark, &T::countText, &T::OnClickButton>();
}

}  // namespace AF2025
