// The windows of the box draw.
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "engine/widgets/canvas_group.h"
#include "events/box/box_screen.h"
#include "events/top/event_top_controller.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Events {

// ---- the confirmation before a draw

void BoxGachaConfirmationWindow::Open(int count, Callback<int> onOk) {
  // Kept until OnOkButton, which passes it to the callback. The cost shown and the draws made
  // therefore come from the same count.
  gacha_count = count;
  okCallback = std::move(onOk);
  const std::string name = Store().item_table->GetInfo(PlayedBoxes().piece_id).name;
  // For example, 3 draws at 10 pieces cost 30, so 45 held pieces are shown as 45 before and 15
  // after.
  const int held = Held(PlayedBoxes().piece_id), cost = count * PlayedBoxes().required_piece_count;
  DescriptionText->SetText(fmt::format("{}を{}個使用して\nピースガチャを引きます。", name, cost));
  beforeTitleText->SetText("所持" + name);
  afterTitleText->SetText("ガチャ後" + name);
  beforeCountText->SetText(std::to_string(held));
  afterCountText->SetText(std::to_string(held - cost));
  window->Open();
}

void BoxGachaConfirmationWindow::OnOkButton() {
  // Without this check, a second press during the closing animation would order another draw.
  if (IsClosing()) return;
  // The callback starts the draw, and the window closes without waiting for its result.
  okCallback(gacha_count);
  Close();
}

void BoxGachaConfirmationWindow::Describe(Description& d) {
  using T = BoxGachaConfirmationWindow;
  PassingWindow::Describe(d);
  d.Members<&T::DescriptionText, &T::beforeTitleText, &T::afterTitleText, &T::beforeCountText, &T::afterCountText,
            &T::OnOkButton>();
}

// ---- the result

void BoxGachaResultItemController::Init(RewardGroupId rewards, bool isFeatured) {
  isBanner = isFeatured;
  const auto& group = Store().reward_group_table->GetInfo(rewards).info;
  // Only the first reward of the group is shown. An empty group leaves the item without an icon.
  if (!group.empty()) Store().GetSingleRewardItem(group.front(), parent.Get(), {});
  bannerImage->SetActive(isFeatured);
  // The item stays invisible until its part of the sequence makes it grow.
  object.SetLocalScale(0);
}

Sequence BoxGachaResultItemController::GetAnimation() {
  // Sound and particles are the first step of the item's own sequence, so they start together with
  // its growth, whatever delay Show gives it.
  const Sequence sequence = Sequence(*this).Call([this] {
    AudioManager::Instance()->PlaySe("item_get_se");
    (isBanner ? rareParticle : normalParticle)->SetActive(true);
  });
  // A featured prize swells to 1.1 and settles at 0.85 within 0.5 seconds. Others grow straight to
  // 0.85 in 0.3 seconds, so all end at the same size.
  if (isBanner)
    sequence.Append(ScaleTo(object, 1.1f, 0.35)).Append(ScaleTo(object, 0.85f, 0.15));
  else
    sequence.Append(ScaleTo(object, 0.85f, 0.3));
  return sequence;
}

void BoxGachaResultItemController::Describe(Description& d) {
  using T = BoxGachaResultItemController;
  d.Members<&T::parent, &T::bannerImage, &T::normalParticle, &T::rareParticle>();
}

void BoxGachaResultWindow::Open(int drawn) {
  // The background is taken from the event's top screen, whose controller must therefore exist
  // when this window opens.
  bgImage->SetSprite(EventTopController::Instance()->GetBg());
  Show(drawn);
  window->Open();
}

void BoxGachaResultWindow::Show(int drawn) {
  constexpr double pause = 0.2, pauseAfterFeatured = 0.25;
  // DrawAgain calls Show on the open window, so the prizes of the previous draw must go first.
  DestroyChildren(*content);
  touchScreen->SetActive(true);
  sequence = Sequence(*this);
  double delay = 0;
  for (const auto& [rewards, isFeatured] : PlayedBoxes().current_rewards) {
    auto& item = Instantiate<BoxGachaResultItemController>(content.Get());
    item.Init(rewards, isFeatured);
    // The start times overlap the animations. For a normal, a featured and another normal prize
    // they are 0, 0.2 and 0.65 seconds, because a featured one delays its successor by 0.25 more.
    sequence.Insert(delay, item.GetAnimation());
    delay += pause + (isFeatured ? pauseAfterFeatured : 0);
  }
  // touchScreen is active only while the prizes appear. The next Show turns it on again.
  sequence.OnComplete([this] { touchScreen->SetActive(false); });

  const int pieces = Held(PlayedBoxes().piece_id), price = PlayedBoxes().required_piece_count;
  // After a single draw, the button offers one more, and the comparison gives 1 or 0 depending on
  // the pieces held. After several draws, it offers as many as are possible now, which may be just
  // one.
  nextCount = drawn < 2 ? pieces >= price : BoxScreen::DrawsAtOnce();
  myPieceCountText->SetText(std::to_string(pieces));
  // With no draw possible, the button still shows one draw and its price, but is disabled below.
  gachaCountText->SetText(fmt::format("もう{}回引く", std::max(nextCount, 1)));
  pieceCountText->SetText(std::to_string(std::max(nextCount, 1) * price));
  // Once the box has been reset, no further draw can start from this window. The player first
  // returns to the screen, which then shows the new box.
  SetUsable(*moreButton, nextCount > 0 && !PlayedBoxes().reset_flag);
  if (!PlayedBoxes().reset_flag) return;
  Util::SaveInt(Util::PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 1);  // BoxScreen announces the reset
  Util::Save();
}

// Jumps to the end of the animation, so that the player needn't wait for the remaining prizes.
void BoxGachaResultWindow::OnTouchScreen() { sequence.Complete(); }

void BoxGachaResultWindow::OneMoreButton() {
  // Uses the same confirmation as the screen, but its callback leads to DrawAgain, which fills
  // this window again instead of opening another.
  BoxScreen::Instance()->OpenConfirmWindow(nextCount, {*this, [this](int count) { StartTask(DrawAgain(count)); }});
}

Task<> BoxGachaResultWindow::DrawAgain(int count) {
  // If the roll fails, the earlier prizes and the button stay as they were.
  if (co_await BoxScreen::Roll(count)) Show(count);
}

// The screen behind still shows the state before the draws. Refresh updates it and also announces
// a reset if Show saved the flag.
void BoxGachaResultWindow::OnClosed() { BoxScreen::Instance()->Refresh(); }

void BoxGachaResultWindow::Describe(Description& d) {
  using T = BoxGachaResultWindow;
  PassingWindow::Describe(d);
  d.Members<&T::touchScreen, &T::content, &T::myPieceCountText, &T::gachaCountText, &T::pieceCountText, &T::moreButton,
            &T::bgImage, &T::OnTouchScreen, &T::OneMoreButton>();
}

// ---- the contents of all boxes

void BoxGachaContentConfirmationWindow::Open() {
  // Starts at the box being played. The arrows move on from there.
  nowBoxCount = PlayedBoxes().current_box_id;
  allBoxCounttext->SetText(fmt::format("全{}ボックス", PlayedBoxes().box_count));
  ShowBox();
  window->Open();
}

void BoxGachaContentConfirmationWindow::ShowBox() {
  const int gacha = PlayedBoxes().GachaIdByBoxId(nowBoxCount);
  // Boxes before the current one are over and can't be drawn from again. The current box and later
  // ones are shown with their stock.
  const bool isFormer = nowBoxCount < PlayedBoxes().current_box_id;
  const BoxGacha::Stock stock = BoxGacha::StockOf(*Store().event_gacha_group_table, *Store().event_gacha_reward_table,
                                                  gacha, PlayedBoxes().GetAcquiredRewardListByBoxId(gacha));
  ShowPrizes(*itemParent, stock, isFormer);
  BoxTitleText->SetText(fmt::format("{}ボックス目", nowBoxCount));
  // A count of prizes left would mislead for a former box, so it is marked as reset instead.
  remainingCountText->SetText(isFormer ? "リセット済み" : fmt::format("残り:  {}/{}", stock.Left(), stock.Total()));
  const Colour outline = isFormer ? Colour{0.596f, 0.1215f, 0.2901f, 1} : Colour{0.7098f, 0.4745f, 0.0235f, 1};
  remainingCountOutline->SetColour(outline);
  previousArrow->SetActive(nowBoxCount > 1);
  nextArrow->SetActive(nowBoxCount < PlayedBoxes().box_count);
  std::string points;
  // Builds one dot per box, with the shown one filled. Box 2 of 3 gives ○●○.
  for (int box = 1; box <= PlayedBoxes().box_count; ++box) points += box == nowBoxCount ? "●" : "○";
  positionText->SetText(points);
}

// If the player presses again while the box fades out, only the last choice is shown.
void BoxGachaContentConfirmationWindow::OnArrowButton(int step) {
  constexpr double seconds = 0.25;
  // A step past either end stays at that end. box_count must be at least 1, because std::clamp
  // needs a lower bound that isn't above the upper one.
  nowBoxCount = std::clamp(nowBoxCount + step, 1, PlayedBoxes().box_count);
  // Stops the running fade before starting another, since two would compete for the same opacity.
  fade.Kill();
  // The contents change only when the window is fully transparent, so the player doesn't see the
  // rows being replaced. ShowBox reads nowBoxCount at that moment.
  fade = FadeTo(*windowCanvasGroup, 0, seconds).OnComplete([this] {
    ShowBox();
    // Kept in the same field, so that a press during the fade-in can stop it too.
    fade = FadeTo(*windowCanvasGroup, 1, seconds);
  });
}

void BoxGachaContentConfirmationWindow::Describe(Description& d) {
  using T = BoxGachaContentConfirmationWindow;
  PassingWindow::Describe(d);
  d.Members<&T::windowCanvasGroup, &T::itemParent, &T::previousArrow, &T::nextArrow, &T::allBoxCounttext,
            &T::BoxTitleText, &T::remainingCountText, &T::positionText, &T::remainingCountOutline, &T::OnArrowButton>();
}

}  // namespace Events
