/*
 * Shows what a training run earned and then presents the awakened character. Show fills the first
 * page from a FinalInfo, drawing the state before the gains, and CountUp then animates rank, cards
 * and item boxes up to the final values; a touch jumps to the end. OnClickOK fades that page out,
 * and AnimateKakusei plays the awakening and opens the detail window. Automatic training comes in
 * through InitWithSkipItemDropView and ShowTrainingAutoResult instead, and shares ShowCharacter.
 * The members info, missionCharaId and isTrainingAuto carry the state between these steps, so Show
 * has to come before AnimateKakusei.
 */
#include "training/results/scenario_result_view.h"

#include "cards/awakened/detail/mini_kyara_shousai.h"
#include "data/cards/card_growth_tables.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/player/rank_table.h"
#include "data/player/tutorial_util.h"
#include "data/training/user_training_data.h"
#include "engine/draw/raw_image.h"
#include "engine/widgets/scroll_view.h"
#include "figures/icons/partner_kyara_img.h"
#include "popup/popup_manager.h"
#include "training/rules/run_setup.h"
#include "training/sage_book/missed_form.h"
#include "training/views/ikusei_sound_manager.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"
#include "util/text.h"

namespace Ikusei {

using namespace IkuseiSoundManager;
using IntExtension::ToSeparate;

namespace {

using Manager::Store;
std::string Gained(int amount) { return "＋" + ToSeparate(amount); }
std::string Remaining(int amount) { return "あと " + ToSeparate(amount); }

}  // namespace

// ---- a card

void CardExpView::Initialize(const Manager::MyCardInfo& card, int expBefore, int gained) {
  const auto& row = Store().character_card_table->GetInfo(card.card_id);
  baseExp = expBefore;
  gain = gained;
  rarity = int(row.rarity);
  icon->Init(card.card_id, card.level, false, false, 0, true);
  gauge->Initialize(row, card.limit_break_count, expBefore);
  // Draws the state before the gain. CountUp relies on this, as it asks IsRankMax before it counts
  // anything.
  ShowShare(0);
}

// Turns the counted share into a running total: with baseExp 1000, gain 250 and share 0.5, exp is
// 1125. The cast drops fractions, so the number moves in whole points.
void CardExpView::ShowShare(float share) {
  const int exp = baseExp + int(share * float(gain));
  // The gauge gets the new exp before it is asked for MaxLevel and IsRankMax.
  gauge->UpdateExp(exp);
  icon->UpdateExp(exp, gauge->MaxLevel());
  if (!remaining) return;
  remaining->object.SetActive(!IsRankMax());
  // next_lv_exp_sum is a running total, not the size of one level: 1200 against an exp of 1125
  // leaves 75.
  remaining->SetText(Remaining(Store().card_level_table->GetInfoByExp(exp, rarity).next_lv_exp_sum - exp));
}

void CardExpView::Describe(Description& d) {
  d.Members<&CardExpView::icon, &CardExpView::gauge>();
  // Registered as optional, so ShowShare tests it before use; icon and gauge are used untested.
  d.OptionalMembers<&CardExpView::remaining>();
}

// ---- the first page

Object& ScenarioResultView::GetInfoTransform() { return infoPanel->object; }

void ScenarioResultView::Show(Asset<RenderTexture> miniCharaTexture, const FinalInfo& result,
                              const std::vector<DropItemType>& drops) {
  info = result;
  missionCharaId = info.mini_chara_card_id();
  miniCharaRawImage->SetTexture(miniCharaTexture);
  canvasGroup->object.SetActive(true);
  FadeTo(*canvasGroup, 1, 0.2).OnComplete([this] { canvasGroup->SetInteractable(true); });

  if (Util::IsDebug() && info.debug_kakusei_score)
    debugKakuseiScoreText->SetText(fmt::format("覚醒スコア：{}", *info.debug_kakusei_score));
  // The page has to be filled before CountUp, which looks at userRankMax, mainCard, partnerCard
  // and boxes to decide what to animate.
  ShowUserRank();
  ShowCards();
  en->SetText(Gained(info.en_count));
  ShowBoxes(drops);
  CountUp();
}

void ScenarioResultView::ShowUserRank() {
  userRankExp->SetText(Gained(info.next_exp - info.last_exp));
  expRateBonus->object.SetActive(info.bonus_exp_rate.has_value());
  // Without a bonus rate the text is still set, with 1, but its object is switched off.
  expRateBonus->SetText(fmt::format("{}倍!", info.bonus_exp_rate.value_or(1)));
  // Set first, so that the update below sees no rise in rank and plays neither the voice nor the
  // fade.
  shownRank = Store().rank_table->GetInfoByExp(info.last_exp).rank;
  UpdateUserRankView(info.last_exp);
}

void ScenarioResultView::UpdateUserRankView(int exp) {
  const Manager::RankTable& ranks = *Store().rank_table;
  const auto rank = ranks.GetInfoByExp(exp);
  const bool isMax = rank.rank >= ranks.GetMaxUserRank();
  // The exchange stores the new rank and compares the old one, so a rise counts once, on the step
  // that crosses the border. Two ranks crossed in a single step make one effect.
  if (std::exchange(shownRank, rank.rank) < rank.rank) {
    // Only the first rise is voiced; later ones just repeat the fade.
    if (!std::exchange(hasRankedUp, true))
      PlayVoice(GetRankUpSerif(Store().mission_character_table->GetInfo(missionCharaId).chara_id));
    userRankUp->SetAlpha(0);
    FadeTo(*userRankUp, 1, 0.1);
  }
  userRank->SetText(ToSeparate(rank.rank));
  // At the top rank there is no next border to measure against, so the bar is full and the
  // remainder blank.
  userRankExpBar->SetFillAmount(isMax ? 1 : ranks.GetExpPercentual(exp, rank));
  userRankExpRemaining->SetText(isMax ? "" : Remaining(rank.next_rank_exp_sum() - exp));
  userRankUp->object.SetActive(!isMax);
  userRankMax->SetActive(isMax);
}

void ScenarioResultView::ShowCards() {
  const Manager::UserTrainingData& run = *Store().user_training_data;
  const auto initialize = [this](CardExpView& view, const Manager::MyCardInfo& card, int gained) {
    const int* before = info.cardExpsBefore.Find(card.row_id);
    // A card without a recorded earlier value starts from the exp in its own info.
    view.Initialize(card, before ? *before : card.exp, gained);
  };
  initialize(*mainCard, *Store().my_card->GetCardInfo(run.scenario_card_row_id), info.scenario_card_exp);
  mainCardGetExp->SetText(Gained(info.scenario_card_exp));

  PartyCards cards = OwnPartyCards(run.party_id);
  // An own support card goes last, so it doesn't shift the party cards, whose positions index
  // partner_chara_exp_plus below. A friend's card gets no view.
  if (run.support_card && !run.support_isFriend) cards.push_back(run.support_card);
  for (size_t i = 0; i < cards.size(); ++i) {
    // Extras go by position and may be fewer than the cards: with partner_chara_exp 300 and extras
    // {50}, the first card gains 350 and the second 300.
    const int extra = i < info.partner_chara_exp_plus.size() ? info.partner_chara_exp_plus[i] : 0;
    partnerCard.emplace_back(&Instantiate<CardExpView>(&*partnerParent));
    initialize(*partnerCard.back(), *cards[i], info.partner_chara_exp + extra);
  }
  noPartnerText->SetActive(cards.empty());
  // The heading gives the common gain, without the extras of single cards.
  partnerCardGetExp->SetText(Gained(cards.empty() ? 0 : info.partner_chara_exp));
  partnerCardGetExp->object.SetActive(run.party_id != tutorialSpotPartyId);
}

// Deals out the items in the order of the drops, with one counter per kind: normal, rare, normal
// with normal_items {a, b} and rare_items {c} gives the boxes a, c, b.
void ScenarioResultView::ShowBoxes(const std::vector<DropItemType>& drops) {
  size_t normal = 0, rare = 0;
  for (const DropItemType drop : drops) {
    const bool isRare = drop == DropItemType::Rare;
    const auto& items = isRare ? info.rare_items : info.normal_items;
    // A drop whose list is used up adds no box.
    if (size_t& next = isRare ? rare : normal; next < items.size()) AddBox(isRare, items[next++]);
  }
  // Bonus items come after the drops and are always shown as rare; those with a count of 0 are
  // left out.
  for (const Manager::RewardInfo& reward : info.bonus_items)
    if (reward.count != 0) AddBox(true, reward);
  noItemText->SetActive(boxes.empty());
}

void ScenarioResultView::AddBox(bool isRare, const Manager::RewardInfo& reward) {
  boxes.emplace_back(&Instantiate<ResultItem>(&*itemParent));
  boxes.back()->Initialize(isRare, reward);
}

// Scrolls until the box is visible.
static void ScrollTo(const Object& box) {
  ScrollView& list = *box.GetInParents<ScrollView>();
  const float seen = list.object.Size().y;
  // How far the box's lower edge lies beneath the visible part of an unscrolled list. A box 100
  // high with pivot 0.5 at y -450, in a list 300 high, gives 50 + 450 - 300 = 200.
  const float below = box.Size().y * box.Pivot().y - box.AnchoredPosition().y - seen;
  if (below <= 0) return;
  // 1 is the top of the list and 0 the bottom: with content 800 high, the example gives 1 - 200 /
  // 500 = 0.6.
  const float position = 1 - below / (list.content->Size().y - seen);
  // Boxes follow each other every 0.4 seconds, and an older scroll must not pull against the new
  // one.
  KillTweensOf(list);
  TweenTo(list, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, position, 0.3);
}

void ScenarioResultView::CountUp() {
  // infoSeq keeps hold of the sequence so that OnTouchScreen can complete it.
  const Sequence seq = infoSeq = Sequence(*this).Wait(0.5);
  // Mirrors the length of the sequence so far, because the boxes are placed at absolute times. It
  // must grow with each appended count: after all three it is 0.5 + 3 * 0.8 = 2.9, and the third
  // box starts at 3.7.
  double time = 0.5;
  const auto count = [&](std::function<void(float share)> show) {
    seq.Call([] { PlaySE(SENameExpUp); }).Append(TweenValue(*this, 0.f, 1.f, 0.8, show).SetEase(Ease::OutSine));
    time += 0.8;
  };
  // At the top rank there is nothing to count. ShowUserRank has already set userRankMax for the
  // starting exp.
  if (!userRankMax->IsActiveSelf())
    count([this](float share) { UpdateUserRankView(Between(info.last_exp, info.next_exp, share)); });
  if (!mainCard->IsRankMax()) count([this](float share) { mainCard->ShowShare(share); });
  // All partners count up together, in a single step of 0.8 seconds.
  if (!partnerCard.empty())
    count([this](float share) {
      for (const auto& card : partnerCard) card->ShowShare(share);
    });
  for (size_t i = 0; i < boxes.size(); ++i) {
    const float delay = 0.4f * float(i);
    // The box's animation gets the delay itself, so the insertion time leaves it out, while the
    // scroll below has to add it.
    seq.Insert(time, boxes[i]->StartAnimation(delay, true));
    seq.CallAt(time + delay, [this, i] { ScrollTo(boxes[i]->object); });
  }
  seq.Call([this] {
    touchScreen->SetActive(false);
    onFinishedInfoAnimation.Raise();
  });
}

// Skips the count. ShowTrainingAutoResult calls this too; if Show hasn't run, there are no boxes
// to finish.
void ScenarioResultView::OnTouchScreen() {
  for (const auto& box : boxes) box->SetFinishedInfoAnimation();
  infoSeq.Complete();
}

void ScenarioResultView::OnClickOK() {
  onOK.Raise();
  onClickOKButton.Raise();
  // Keeps a second press during the fade from raising the events again.
  infoPanel->SetInteractable(false);
  FadeTo(*infoPanel, 0, 1. / 3).OnComplete([this] {
    onClear.Raise();
    infoPanel->object.SetActive(false);
    kakuseiCharaWindow->SetActive(true);
  });
}

// ---- the awakening

Task<> ScenarioResultView::AnimateFigure() {
  const int rarity = int(Store().mission_character_table->GetInfo(missionCharaId).rarity);
  Object& figure = miniCharaRawImage->object;

  // The waits of this method add up to 175/30, about 5.8 seconds. Tweens are started without being
  // awaited, so they run on during the waits that follow them.
  co_await Seconds(1. / 3);
  kakuseiStartBG->SetActive(true);
  FadeTo(*kakuseiStartBG->Get<CanvasGroup>(), 1, 1.5);
  co_await Seconds(2. / 3);
  kakuseiStart->SetActive(true);
  co_await Seconds(0.5);
  PlaySE(SENameSdAwakening1);
  co_await Seconds(5. / 6);

  whiteCurtain->object.SetActive(true);
  FadeTo(*whiteCurtain, 0, 7. / 30).OnComplete([this] { whiteCurtain->object.SetActive(false); });
  kakuseiStart->SetActive(false);
  // Rarity 2 and below picks entry 0, 3 picks entry 1, and 4 and above picks entry 2, so the list
  // needs three entries.
  kakuseiMainParticle[size_t(std::clamp(rarity - 2, 0, 2))]->SetActive(true);
  PlaySE(SENameSdAwakening2);
  co_await Seconds(4. / 3);
  figure.SetActive(true);
  PlaySE(SENameSdAwakening3);
  co_await Seconds(1. / 3);
  PlaySE(SENameSdAwakening4);
  co_await Seconds(17. / 15);
  // Only 11/30 + 1/3 = 0.7 of these 1.3 seconds are awaited, so the detail window begins to fade
  // in while the figure is still moving.
  MoveAnchoredYTo(*figure.Parent(), Util::IsIphoneX() ? 380 : 330, 1.3).SetEase(Ease::InOutCubic);
  co_await Seconds(11. / 30);
  ScaleTo(*figure.Parent(), 720.f / 880, 2. / 3);
  co_await Seconds(1. / 3);
}

Task<> ScenarioResultView::AnimateKakusei() {
  co_await AnimateFigure();
  // Returns while the window is still fading in. info.charaInfo must be set by now.
  ShowCharacter(*info.charaInfo, info.isUpdatePowerRank, {});
  if (TutorialUtil::TutorialEnd()) co_await SageBookMissionCharacter::TellMissedForm(&object, info.asAwakened);
  Manager::PopupManager::Instance()->PushPopup();  // the last popup may lead on to a story
}

// Serves both modes. Replacing missionCharaId makes the motion button and the voice follow the
// character that is shown.
void ScenarioResultView::ShowCharacter(const Manager::MyMiniInfo& character, bool isNewRecord, Callback<> onShown) {
  missionCharaId = character.card_id;
  detail->object.SetActive(true);
  const Callback<> best3{*this, [this] { Best3Callback(); }};
  // The automatic result arrives as a reference, so it is copied into a shared object; a normal
  // run passes on the pointer that info holds.
  if (isTrainingAuto)
    miniKyaraShousai->SetTrainingAutoIkuResultInfo(std::make_shared<Manager::MyMiniInfo>(character), isNewRecord, best3,
                                                   {});
  else
    miniKyaraShousai->InitIkuResult(info.charaInfo, best3, isNewRecord);

  // Input, onShown, the event and the voice wait for the end of the fade, in this order.
  FadeTo(*detail, 1, 0.2).OnComplete([this, onShown] {
    detail->SetInteractable(true);
    onShown();
    onShownKakuseiCharaWindow.Raise();
    PlayVoice(GetKakuseiSerif(missionCharaId));
  });
}

void ScenarioResultView::OnClickMotion() {
  PlaySE(SENameSdTap);
  onMiniCharaMotion.Raise(missionCharaId);
}

// type is the number of a FinishButtonType, such as 1 for OK or 4 for Party.
void ScenarioResultView::OnClickFinish(int type) {
  // The buttons are uncovered for a moment between two popups. Leaving then would lose the result of a goal.
  if (!Manager::PopupManager::Instance()->PopUpShowing) onFinish.Raise(FinishButtonType(type));
}

// Isn't told whether the list opens or closes but flips the flag, so the calls must alternate: the
// first hides the parts, the second brings them back.
void ScenarioResultView::Best3Callback() {
  isActiveOKButton = !isActiveOKButton;
  decoration->SetActive(isActiveOKButton);
  // In automatic training these stay hidden even after the list has closed.
  for (Object* part : {&*finishButtons, &*miniCharaMotionButton, &miniCharaRawImage->object})
    part->SetActive(isActiveOKButton && !isTrainingAuto);
  if (isTrainingAuto) trainingAutoBest3Callback(isActiveOKButton);
}

// ---- automatic training

void ScenarioResultView::InitWithSkipItemDropView() {
  // Puts the view directly into the state that Show and OnClickOK reach through their fades.
  canvasGroup->object.SetActive(true);
  canvasGroup->SetAlpha(1);
  canvasGroup->SetInteractable(true);
  touchScreen->SetActive(false);
  infoPanel->object.SetActive(false);
  kakuseiCharaWindow->SetActive(true);
}

void ScenarioResultView::ShowTrainingAutoResult(const Manager::TrainingAutoResultCharacterInfo& result,
                                                Callback<> onOpened) {
  OnTouchScreen();
  // Must be set before ShowCharacter, which chooses the setup of miniKyaraShousai by it.
  isTrainingAuto = true;
  for (Object* part : {&*finishButtons, &*miniCharaMotionButton, &miniCharaRawImage->object}) part->SetActive(false);
  Manager::PopupManager::Instance()->PushPopup();
  ShowCharacter(*result.info, result.new_record_flag, std::move(onOpened));
}

void ScenarioResultView::SetActiveTutorialWhiteImage(int idx, bool isActive) {
  // A negative idx becomes a huge size_t and is ignored, like one past the end.
  if (size_t(idx) < tutorialWhiteImage.size()) tutorialWhiteImage[size_t(idx)]->SetActive(isActive);
}

void ScenarioResultView::Describe(Description& d) {
  using T = ScenarioResultView;
  d.Members<&T::canvasGroup, &T::infoPanel, &T::touchScreen, &T::okButton, &T::userRankObject, &T::userRank,
            &T::userRankExp, &T::userRankExpRemaining, &T::userRankExpBar, &T::userRankUp, &T::userRankMax,
            &T::expRateBonus, &T::cardExpObject, &T::mainCard, &T::mainCardGetExp, &T::partnerCardGetExp,
            &T::partnerParent, &T::en, &T::itemParent, &T::noItemText, &T::noPartnerText, &T::debugKakuseiScoreText,
            &T::tutorialWhiteImage>();
  d.Members<&T::kakuseiStartBG, &T::kakuseiStart, &T::kakuseiMainParticle, &T::whiteCurtain, &T::miniCharaRawImage,
            &T::kakuseiCharaWindow, &T::detail, &T::decoration, &T::finishButtons, &T::kakuseiCharaWindowOKButton,
            &T::miniCharaMotionButton, &T::miniKyaraShousai>();
  d.Members<&T::OnTouchScreen, &T::OnClickOK, &T::OnClickMotion, &T::OnClickFinish>();
}
static const KnownComponent<ScenarioResultView> knownScenarioResultView;

}  // namespace Ikusei
