/*
 * Shows the cards of the finished draw, its bonus and the next step, and offers to draw again.
 * Everything comes from the shared GachaInfo, which must already hold the result when Init runs.
 * Init fills the parts, opens the window and then shows the notice about the present box, if
 * needed, followed by the fortune. While the window is open, OnUpdate keeps the stock of the retry
 * item current. OKButton returns to the draws or, in the tutorial, confirms the result with the
 * server and starts the guide's next lines.
 */
#include "gacha/lobby/gacha_result_controller.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/gacha/select_gacha_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "gacha/gacha_screen_controller.h"
#include "gacha/lobby/gacha_buttons.h"
#include "gacha/lobby/lobby_rules.h"
#include "gacha/lobby/omikuji.h"
#include "net/api_manager.h"
#include "net/gacha_api.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/text.h"

using namespace Manager;
using namespace GachaData;
using namespace TutorialUtil;
using IntExtension::ToSeparate;

static const GachaInfo& Draw() { return *Store().gacha_info; }
static bool IsSsr(CardId card) { return Store().character_card_table->GetInfo(card).rarity == Rarity::ssr; }

// ---- GachaGetKyara

void GachaGetKyara::Init(CardId id, bool is_new) {
  // Stored first, because ShowMarks reads it from the callback given to ShowSprite.
  card_id = id;
  ShowSprite(*cardIcon, Icons::OfCard(id), {*this, [this, is_new] { ShowMarks(is_new); }});
}

void GachaGetKyara::ShowMarks(bool is_new) {
  // Attributes count from 1 and sprites from 0. An attribute of 0 wraps to the largest size_t,
  // fails the range check below and hides the image.
  const size_t attribute = size_t(Store().character_card_table->GetInfo(card_id).attribute) - 1;
  attribute_img->object.SetActive(attribute < attribute_spr.size());
  if (attribute < attribute_spr.size()) attribute_img->SetSprite(attribute_spr[attribute]);
  newImage->SetActive(is_new);
  m_ssrFrame->SetActive(IsSsr(card_id));
}

void GachaGetKyara::GetKyaraDetail() {
  const bool isBeforeHome = Store().select_gacha_info->scene == SelectGachaInfo::Scene::Title;
  Store().ShowCardShosai(card_id, isBeforeHome ? 1 : 0, 0, isBeforeHome, true, isBeforeHome);
}

void GachaGetKyara::Describe(Description& d) {
  using T = GachaGetKyara;
  d.Members<&T::cardIcon, &T::attribute_img, &T::newImage, &T::m_ssrFrame, &T::attribute_spr, &T::GetKyaraDetail>();
}

// ---- filling

void GachaResultController::Init() {
  // The button that the result data names, used both for the step shown and for the retry.
  const Offer& offer = Draw().GetSingleGachaButton(Draw().result_gacha_id, Draw().result_button_id);
  ShowNextStep(offer);
  ShowCards();
  ShowRetry(offer);
  ShowBonus();
  // Must stay after ShowRetry, which reads isSelectGacha to decide whether the draw can be
  // repeated.
  if (Store().select_gacha_info->isSelectGacha) {
    Store().select_gacha_info->DataReset();
    GachaScreenController::SetActiveHomeUi(false);
  }
  const bool isTutorial = TutorialValue() == flag_gacha_result;
  tutorialNoTapArea->SetActive(isTutorial);
  tutorialGachaText->SetActive(isTutorial);
  window->Open();
  // The fortune is taken now but shown only once the notice is out of the way, so the two never
  // overlap.
  CheckLimitCardError({*this, [this, fortune = Draw().lottery_reward] {
                         if (fortune) omikujiController->Init(*fortune);
                       }});
}

void GachaResultController::CheckLimitCardError(Callback<> next) {
  // Without presents, next runs at once; otherwise it waits for the OK button.
  if (!Draw().has_present) return next();
  Dialog("確認",
         "アイテムの所持数が上限に達しています\n受け取りきれなかったアイテムは\nプレゼントボックスに送信されます")
      .Button("OK", Dialog::pink, std::move(next))
      .Show();
}

void GachaResultController::ShowCards() {
  constexpr int mostInFiveColumns = 10;
  const std::vector<CardId>& cards = Draw().result;
  const int count = int(cards.size());
  // One to five cards share one row, six to ten use five columns, and more than ten use four with
  // their own spacing. The lower bound keeps one column even for an empty result.
  gridLayoutGroup->SetColumns(count > mostInFiveColumns ? 4 : std::clamp(count, 1, 5));
  if (count > mostInFiveColumns) gridLayoutGroup->SetSpacing({27, 20});
  if (count == 1) gridLayoutGroup->SetCell({200, 200});
  // The index matters: IsNewInResult is asked by position, so two copies of a card can differ in
  // their mark.
  for (size_t i = 0; i < cards.size(); ++i)
    Instantiate<GachaGetKyara>(&gridLayoutGroup->object).Init(cards[i], Draw().IsNewInResult(i));
  const bool hasSsr = std::ranges::any_of(cards, IsSsr);
  ssrEffect->SetActive(hasSsr);
  // Without an SSR card the background keeps the sprite it already has.
  if (hasSsr) Bg->SetSprite(SSR_BG);
}

void GachaResultController::ShowNextStep(const Offer& offer) {
  const GachaId gacha = Draw().result_gacha_id;
  // True when the next step can't be drawn until the player has chosen the pick-up cards. It
  // switches between the two step panels, so at most one is visible; a step of 0 hides both.
  const bool awaitsPickUps = Store().gacha_table->GetInfo(gacha).flag_type == GachaFlagType::select_pu_step_gacha &&
                             !Draw().IsPUSelected(gacha);
  stepInfoRect->SetActive(offer.step > 0 && !awaitsPickUps);
  puStepInfoRect->SetActive(offer.step > 0 && awaitsPickUps);
  stepInfoText->SetText(offer.step_text);
  puStepInfoText->SetText(offer.step_text);
  puStepText->SetText(fmt::format("<size=15>NEXT </size>STEP{}", offer.step));
}

void GachaResultController::ShowRetry(const Offer& offer) {
  const GachaId gacha = Draw().result_gacha_id;
  const ItemID offered = GachaInfo::GetCostItemId(offer);
  // If the offer names no item, the one recorded with the result is used instead.
  const ItemID item = offered == ItemID::none ? Draw().result_gacha_itemId : offered;
  // Needs a real button, a real item and, where the draw asks for them, chosen pick-ups. A
  // selective draw is never repeated from here.
  const bool canRetry =
      int(offer.id) >= 1 && int(item) >= 1 && !Store().select_gacha_info->isSelectGacha && Draw().IsPUSelected(gacha);
  RetryButton->object.SetActive(canRetry);
  costCount_parent->SetActive(canRetry);
  // retryCost is set only beyond this point, and OnUpdate skips the stock while it is none.
  if (!canRetry) return;
  RetryButton->Init(Store().gacha_button_table->GetSingleGachaButton(gacha, offer.id), offer, *windows);
  // ShowStock below reads it, as does each later OnUpdate.
  retryCost = item;
  if (item == ItemIds::paidManaIshi) costCountText->SetText("所持有償");
  ShowSprite(*useItemIcon, Icons::OfItem(item));
  // The paid share is shown only for the free item; paid stones have their own label above.
  costCountText_paid->object.SetActive(item == ItemIds::freeManaIshi);
  ShowStock();
}

// The player can spend the item in Home's header while the result is open, so the number shown is updated.
void GachaResultController::OnUpdate() {
  if (retryCost != ItemID::none) ShowStock();
}

void GachaResultController::ShowStock() {
  costCountText_item->SetText(ToSeparate(Spendable(retryCost)));
  costCountText_paid->SetText(fmt::format("  (うち有償石{})", ToSeparate(Held(ItemIds::paidManaIshi))));
}

void GachaResultController::ShowBonus() {
  const ItemID item = Draw().gacha_reward_item_id;
  rewardCountObj->SetActive(Draw().gacha_reward_count != 0);
  if (Draw().gacha_reward_count == 0) return;
  rewardItemCount->SetText(std::to_string(Draw().gacha_reward_count));
  ShowSprite(*rewardItemIcon, Store().GetItemSpriteFileName(item));
  myItemCountText->SetText("所持数：" + Util::Get3DigitSring(Held(item)));
}

// ---- leaving

void GachaResultController::OKButton() {
  // Outside this stage of the tutorial there is nothing to confirm, so the view of draws opens
  // directly.
  if (TutorialValue() != flag_gacha_result) return GachaScreenController::Instance()->GachaViewOpen();
  const auto confirm = [this] {
    // The guide starts from the callback of the request, not directly after the player's answer.
    ApiManager::Instance()->Post(TutorialGachaReflect(), {*this, [this] { OpenGachaTutorial(); }});
  };
  Dialog::Confirm("確認", "チュートリアルガチャの\n結果を確定します\n\nよろしいですか？", {*this, confirm}).Show();
}

void GachaResultController::OpenGachaTutorial() {
  const MiniTutorialStep welcome{.serifu = "頼もしい魔法使いたちが来てくれたな。\nこれからよろしく頼むよ、賢者様。",
                                 .animation = MiniKyaraAnimation::win,
                                 .mini_pos = {-222, -438},
                                 .serifu_pos_ref = PosRef::up};
  // This step has no text and serves only for its callback. The tutorial value changes to
  // flag_movie before the next tutorial is loaded.
  const MiniTutorialStep goOn{.click_callback = [] {
    SetForceTutorialValue(flag_movie);
    LoadNextTutorial();
  }};
  Store().InitTutorialController(homeGuide, {welcome, goOn}, object.Parent());
}

void GachaResultController::Describe(Description& d) {
  using T = GachaResultController;
  PassingWindow::Describe(d);
  d.Members<&T::Bg, &T::SSR_BG, &T::ssrEffect, &T::windows, &T::gridLayoutGroup, &T::RetryButton, &T::costCount_parent,
            &T::rewardCountObj, &T::stepInfoRect, &T::puStepInfoRect, &T::useItemIcon, &T::rewardItemIcon,
            &T::costCountText, &T::costCountText_item, &T::costCountText_paid, &T::rewardItemCount, &T::myItemCountText,
            &T::stepInfoText, &T::puStepInfoText, &T::puStepText, &T::omikujiController, &T::tutorialNoTapArea,
            &T::tutorialGachaText, &T::OKButton>();
}
