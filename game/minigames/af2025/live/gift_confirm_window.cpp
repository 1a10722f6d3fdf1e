/*
 * Shows what a gift costs and who gets it, and runs a callback if the player agrees. SetUpView
 * fills the window and stores the callback but doesn't show it; Show does that. Either button
 * hides the window, and only the confirming one runs the callback. No coins are deducted here.
 */
#include "minigames/af2025/live/gift_confirm_window.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<GiftConfirmWindow> knownGiftConfirmWindow;

void GiftConfirmWindow::SetUpView(int charaId, const LiveGift& gift, int hasCoin,
                                  std::function<void()> confirmCallback) {
  const auto& pictures = ResourceManager::Instance();
  giftIcon->SetSprite(pictures->GetSpriteDirect(fmt::format("{}{}", AF2025_LIVE_GIFT_ICON, gift.id)));
  charaIcon->SetSprite(pictures->GetSpriteDirect(fmt::format("{}{}", AF2025_FACE_ICON, charaId)));
  costText->SetText(std::to_string(gift.cost_num));
  beforeCoinText->SetText(std::to_string(hasCoin));
  // With 100 coins and a cost of 30, this shows 70. The cost isn't compared with the coins here,
  // so the caller has to do that.
  afterCoinText->SetText(std::to_string(hasCoin - gift.cost_num));
  const std::string& name = Store().chara_info_table->GetCharaInfo(CharaId(charaId)).chara_name;
  giftConfirmWindowText->SetText(fmt::format("以下のギフトを{}に\n送信しますか？", name));
  confirm = std::move(confirmCallback);
}

void GiftConfirmWindow::TouchBack() {
  PlaySe(SE_CANCEL);
  Hide();
}

void GiftConfirmWindow::TouchGiftConfirm() {
  PlaySe(SE_ENTER);
  // Hidden before the callback runs, so a callback that shows the window again isn't undone.
  // SetUpView must have stored a callback by then, as calling an empty std::function throws.
  Hide();
  confirm();
}

void GiftConfirmWindow::Describe(Description& d) {
  using T = GiftConfirmWindow;
  d.Members<&T::giftConfirmWindowText, &T::costText, &T::beforeCoinText, &T::afterCoinText, &T::giftIcon, &T::charaIcon,
            &T::TouchBack, &T::TouchGiftConfirm>();
}

}  // namespace AF2025
