/*
 * Connects the parts of the top screen and keeps them up to date. Init hands out ids and
 * callbacks, then opens the window. A tap on a character leads to a blog list view, which receives
 * UpdateCallback so that the gauge, buttons and card can be refreshed afterwards. The card is
 * filled by a task of its own, and sharing waits for that task.
 */
#include "minigames/af2025/top/top_view.h"

#include "data/april/af2025_tables.h"
#include "data/april/af_util.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/blog/character_blog_list_view.h"
#include "minigames/af2025/top/gift_gauge.h"
#include "minigames/af2025/top/top_buttons.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<TopView> knownTopView;

void TopView::Init(std::function<void()> closeCallback) {
  close = std::move(closeCallback);
  giftGauge->Init();
  // The id is raised before use, so the first button gets live 1, the second live 2 and so on.
  for (int id = 0; const Ref<LiveButton>& button : liveButtons) button->Init(++id);
  // The iterator runs on across the three groups and isn't checked against the end, so
  // characterButtons needs at least as many entries as the groups have characters together, in the
  // same order.
  for (auto button = characterButtons.begin(); const int group : {1, 2, 3})
    for (const int character : CharacterTable::GetDisplayOrderSortCharacterIdList(group))
      (*button++)->Init(character, [this](int id) { InstantiateCharacterBlogListView(id); });
  UpdateMemberCardData();
  window->Open();
}

// ---- blogs

void TopView::InstantiateCharacterBlogListView(int characterId) {
  if (!blogParent->Children().empty()) return;  // the previous blog is still loading or closing
  Instantiate<CharacterBlogListView>(&*blogParent).Open(characterId, {*this, [this](int id) { UpdateCallback(id); }});
}

void TopView::UpdateCallback(int characterId) {
  giftGauge->UpdateUI();
  // Live buttons depend on the current time, which has moved on while the blog was open, so they
  // are all refreshed. Of the character buttons, only the one whose blog was open is.
  for (const Ref<LiveButton>& button : liveButtons) button->UpdateDisplay();
  for (const Ref<TopCharacterButton>& button : characterButtons)
    if (button->CharacterId == characterId) button->UpdateStatus();
  UpdateMemberCardData();
}

// ---- the card

Task<> TopView::ShowMemberCard() {
  const TopInfo& player = FanClub().TopInfo;
  MemberCard::Data data{.userName = player.PlayerName,
                        .itemText = fmt::format("総{}送信数", GetCostItemName()),
                        .itemCount = player.CostItemCount,
                        .isVip = player.CostItemCount >= FanClub().RewardTable->GetVipNeedCount()};
  if (const std::optional<int> title = player.DisplayTitleId)
    data.displayTitle = co_await ResourceManager::Instance()->GetSpriteAsync(fmt::format("syougou_icon_{}", *title));
  // Stored only after the title's picture has loaded, so memberCardData holds a complete set of
  // data, not one still waiting for its picture.
  memberCardData = data;
  memberCard->Init(data);
}

Task<> TopView::ShareMemberCard() {
  // Without this wait, a share right after a refresh could use the card's previous data.
  co_await Until([this] { return !loadingCard.IsRunning(); });
  if (co_await PostAndWait(AF2025ShareAPI(AF2025Share::Top)))
    Instantiate<MemberCardScreenShot>().SetMemberCard(memberCardData);
}

// ---- the other buttons

void TopView::OnBackButtonClick() {
  PlaySe(SE_CANCEL);
  close();
}

void TopView::OnShareButtonClick() {
  PlaySe(SE_TAP);
  // A second tap during a running share only plays the sound. The running share is tested first,
  // so DateChangeCheck isn't called in that case.
  if (!sharing.IsRunning() && !AfUtil::DateChangeCheck()) sharing = StartTask(ShareMemberCard());
}

void TopView::OnHelpButtonClick() {
  PlaySe(SE_TAP);
  OpenHelp(false);
}

void TopView::Describe(Description& d) {
  using T = TopView;
  d.Members<&T::window, &T::giftGauge, &T::liveButtons, &T::characterButtons, &T::memberCard, &T::blogParent>();
  d.Members<&T::OnBackButtonClick, &T::OnShareButtonClick, &T::OnHelpButtonClick>();
}

}  // namespace AF2025
