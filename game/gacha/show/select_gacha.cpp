/*
 * Lets the player keep one of at most five drawn cards. Choose lays out the candidates, plays the
 * envelope if the draw comes from the gacha scene, brings in the cards and waits until
 * SelectGachaConfirmWin reports that the server has the choice. The stored SelectGachaInfo
 * connects the parts: it holds the candidates, the selected card and whether the server has
 * confirmed it. The result screen reads the selected card from there, so its Init has to run
 * before GoOnWithoutChoice resets the data.
 */
#include "gacha/show/select_gacha.h"

#include "data/cards/character_card_table.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/gacha/select_gacha_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "gacha/lobby/gacha_result_controller.h"
#include "net/api_manager.h"
#include "net/gacha_api.h"
#include "resources/audio_manager.h"
#include "resources/icons.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;
using GachaData::SelectGachaInfo;

static const KnownComponent<SelectGachaCardFace> knownFace;
static const KnownComponent<SelectGachaOpenCardController> knownOpenCard;

// The upper row has two places, the lower row three. The size of this array also limits the number
// of cards.
constexpr Vec2 movePosArray[] = {{-115, 205}, {115, 205}, {-230, -192}, {0, -192}, {230, -192}};

static SelectGachaInfo& Choice() { return *Store().select_gacha_info; }
static const CharacterCardTable::Info& RowOf(CardId id) { return Store().character_card_table->GetInfo(id); }
static bool IsNew(CardId card) { return !Store().user_card_album->HasKyara(card); }

// Ends the whole selection, both after the result screen and when an earlier choice is found. The
// data are reset before the next tutorial step loads.
static void GoOnWithoutChoice() {
  Store().homeScreenDisplayInfo->ResetInfo();
  Choice().DataReset();
  TutorialUtil::LoadNextTutorial();
}

// ---- cards

void SelectGachaCardFace::Show(CardId card) {
  cardImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("card_illust_{}", int(card))));
  cardImage->SetNativeSize();
  ShowSprite(*cardRarityFrameImage, fmt::format("card_illust_fr_{}", int(RowOf(card).rarity)));
  ShowSprite(*cardNameImage, fmt::format("card_illust_fr_name_{}", int(RowOf(card).chara_id)));
}

void SelectGachaCardFace::Describe(Description& d) {
  using T = SelectGachaCardFace;
  d.Members<&T::cardImage, &T::cardRarityFrameImage, &T::cardNameImage>();
}

// The card starts 100 above its place and takes no taps until Offer, so it can't be chosen while
// it is still moving.
void SelectGachaCardController::Init(Callback<CardId> callback, CardId card, size_t num, Vec2 at) {
  cardNum = num;
  place = at;
  isSSr = RowOf(card).rarity == Rarity::ssr;
  face->Show(card);
  newObj->SetActive(IsNew(card));
  button->OnClick.Add(*this, [callback, card] { callback(card); });
  button->OnLongClick.Add(*this, [card] { Store().ShowCardShosai(card, 1, 0, true, true, true); });
  canvasGroup->SetTakesTaps(false);
  object.SetAnchoredPosition(place + Vec2{0, 100});
}

// The last card comes first: number 4 starts at once, number 0 after 4 * 0.5 / 3 = 0.67 s, so five
// cards have arrived after about 1.17 s. The subtraction can't wrap around, because
// LayOutCandidates keeps the numbers below the size of the array.
Tween SelectGachaCardController::PlayAnimation() {
  constexpr double moveTime = 0.5;
  return Sequence(*this)
      .Wait(double(std::size(movePosArray) - 1 - cardNum) * moveTime / 3)
      .Append(MoveAnchoredTo(object, place, moveTime))
      .Join(FadeTo(*canvasGroup, 1, moveTime));
}

void SelectGachaCardController::Offer() {
  rarityEffect->SetActive(isSSr);
  canvasGroup->SetTakesTaps(true);
}

void SelectGachaCardController::Describe(Description& d) {
  using T = SelectGachaCardController;
  d.Members<&T::face, &T::button, &T::canvasGroup, &T::newObj, &T::rarityEffect>();
}

void SelectGachaOpenCardController::Init(CardId card) {
  constexpr std::string_view countries[] = {"central", "north", "east", "west", "south"};
  // Countries count from 1. A value of 0 wraps around to a huge number, which the comparison below
  // rejects like one that is too large.
  const size_t country = size_t(RowOf(card).kuni) - 1;
  face->Show(card);
  ShowSprite(*cardBackImage, country < std::size(countries) ? fmt::format("select_card_{}", countries[country]) : "");
}

void SelectGachaOpenCardController::Describe(Description& d) {
  d.Members<&SelectGachaOpenCardController::face, &SelectGachaOpenCardController::cardBackImage>();
}

// ---- confirming

void SelectGachaConfirmWin::Init(CardId id, Callback<> onStored) {
  card = id;
  callBack = std::move(onStored);
  cardNameText->SetText(RowOf(id).name);
  ShowSprite(*cardIcon, Icons::OfCard(id));
  window->Open();
}

// The card is stored before the request goes out, but isSelect is set only when the server has
// answered. If no answer arrives, the next Choose finds a card without isSelect and sends it
// again.
void SelectGachaConfirmWin::OnOkButton() {
  const auto stored = [this] {
    Choice().isSelect = true;
    Close();
    callBack();
  };
  Choice().selectCardId = card;
  ApiManager::Instance()->Post(SelectGachaRollReflect(card), {*this, stored});
}

void SelectGachaConfirmWin::Describe(Description& d) {
  using T = SelectGachaConfirmWin;
  PassingWindow::Describe(d);
  d.Members<&T::cardNameText, &T::cardIcon, &T::OnOkButton>();
}

// ---- choosing

Task<bool> SelectGachaController::Choose() {
  if (Choice().selectCardId != CardId::none) {
    // A choice that the server has confirmed needs no second request. Otherwise it is sent again,
    // and this task returns false without waiting for the answer. ComeBack is static, so it
    // doesn't need this component when the answer arrives.
    Choice().isSelect ? ComeBack()
                      : ApiManager::Instance()->Post(SelectGachaRollReflect(Choice().selectCardId), [] { ComeBack(); });
    co_return false;
  }
  // Loading and layout finish before the curtain opens.
  co_await LayOutCandidates();
  SceneManager::Instance()->FadeCurtainOut();
  if (Choice().scene == SelectGachaInfo::Scene::Gacha) co_await OpenEnvelope();
  co_await PlayViewCardAnim();
  co_await Until([this] { return isChosen; });
  // PlayViewCardAnim has switched to the music of Home, so the gacha music is started again for
  // what follows.
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  co_return true;
}

void SelectGachaController::ComeBack() {
  Store().gacha_info->ClearResult();
  GoOnWithoutChoice();
}

Task<> SelectGachaController::LayOutCandidates() {
  constexpr std::string_view bgName = "myroom_bg_1";
  std::vector<CardId>& cards = Choice().cardIdList;
  // Shortens the stored list itself, so that OpenEnvelope shows the same cards as the layout. It
  // also keeps movePosArray[num] within bounds.
  cards.resize(std::min(cards.size(), std::size(movePosArray)));
  ResourceManager::Names pictures;
  for (const CardId card : cards) pictures.push_back(Icons::OfCard(card));
  pictures.emplace_back(bgName);
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(pictures);

  bgImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(bgName));
  // A tap on a card only opens a window for it. The wait in Choose goes on until that window has
  // the server's answer.
  const auto openSelectConfirmWin = [this](CardId card) {
    Instantiate<SelectGachaConfirmWin>(&object).Init(card, {*this, [this] { isChosen = true; }});
  };
  // With four cards the shift is 115, which puts the lower two at -115 and 115. With three it is
  // 230, which puts the single lower card at 0.
  const Vec2 toMiddle{115 * float(std::size(movePosArray) - cards.size()), 0};  // of a lower row that isn't full
  for (size_t num = 0; num < cards.size(); ++num) {
    selectGachaCardControllerList.emplace_back(Instantiate<SelectGachaCardController>(cardViewObj.Get()));
    selectGachaCardControllerList.back()->Init({*this, openSelectConfirmWin}, cards[num], num,
                                               movePosArray[num] + (num < 2 ? Vec2{} : toMiddle));
  }
}

Task<> SelectGachaController::OpenEnvelope() {
  const std::vector<Cue> cutSounds{{0, "selectgacha_tap_se"}, {0.3, "envelope_open_se"}};
  // The times add up: these sounds start at 0, 0.5 and 1.45 s, those for an SSR at 0.2, 0.75,
  // 1.35, 2.35 and 4.1 s.
  const std::vector<Cue> cardSounds{{0, "card_slidein_se"}, {0.5, "card_flash_se"}, {0.95, "card_opening_se"}};
  const std::vector<Cue> ssrSounds{{0.2, "envelope_move_se"},
                                   {0.55, "card_slidein_se"},
                                   {0.6, "card_flash_ssr_se"},
                                   {1, "card_opening_se"},
                                   {1.75, "card_result_ssr"}};
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  const Ref<Object> prompt = Instantiate(*tapAnim, animParent.Get());
  tapButton->SetActive(true);
  co_await Until([this] { return isTapped; });
  tapButton->SetActive(false);
  Destroy(*prompt);

  skipButton->SetActive(true);
  co_await PlayAnimationCor(Instantiate(*cutAnim, animParent.Get()), cutSounds);
  // Each round suspends, so the loop goes through a copy that changes to the stored list can't
  // disturb. A skip ends the current animation and all that would follow.
  for (const CardId card : std::vector(Choice().cardIdList)) {
    if (isSkip) break;
    const bool isSsr = RowOf(card).rarity == Rarity::ssr;
    Object& opening = Instantiate(isSsr ? *ssrCardController : *othersCardController, animParent.Get());
    opening.Get<SelectGachaOpenCardController>()->Init(card);
    co_await PlayAnimationCor(opening, isSsr ? ssrSounds : cardSounds);
  }
  skipButton->SetActive(false);
}

// Takes ownership of the animation object and destroys it when its clip has ended or the player
// skips. Sounds that are still due are then dropped, so a clip must last at least as long as its
// cues.
Task<> SelectGachaController::PlayAnimationCor(Ref<Object> animation, std::vector<Cue> sounds) {
  Work seCor = StartChild(PlaySounds(std::move(sounds)));
  co_await Until([this, animation] { return isSkip || animation->Get<Animator>()->Current().share >= 1; });
  Destroy(*animation);
  seCor.Stop();
}

// Takes the list by value because the coroutine goes on after the call that started it. A cue with
// 0 plays without waiting for another frame.
Task<> SelectGachaController::PlaySounds(std::vector<Cue> sounds) {
  for (const Cue& cue : sounds) {
    if (cue.after > 0) co_await Seconds(cue.after);
    AudioManager::Instance()->PlaySe(cue.sound);
  }
}

Task<> SelectGachaController::PlayViewCardAnim() {
  cardViewObj->SetActive(true);
  AudioManager::Instance()->PlayBgm(CommonBGM::home);
  // All cards join at the same moment; the delays between them come from the wait in each card's
  // own animation. Only when the last has arrived can any be tapped.
  const Sequence arrival(*this);
  for (const auto& card : selectGachaCardControllerList) arrival.Join(card->PlayAnimation());
  co_await arrival;
  cardViewTextObj->SetActive(true);
  for (const auto& card : selectGachaCardControllerList) card->Offer();
}

void SelectGachaController::Describe(Description& d) {
  using T = SelectGachaController;
  d.Members<&T::bgImage, &T::animParent, &T::cardViewObj, &T::cardViewTextObj, &T::tapButton, &T::skipButton,
            &T::tapAnim, &T::cutAnim, &T::ssrCardController, &T::othersCardController, &T::OnTapButton,
            &T::OnSkipButton>();
}

// ---- the result before Home

void SelectGachaResultControlle::Init() {
  Instantiate<GachaGetKyara>(getCharaParent.Get()).Init(Choice().selectCardId, IsNew(Choice().selectCardId));
  AudioManager::Instance()->PlayBgm(CommonBGM::home);
  FadeTo(*object.Get<CanvasGroup>(), 1, 0.5);
}

void SelectGachaResultControlle::OnOkButton() { GoOnWithoutChoice(); }

void SelectGachaResultControlle::Describe(Description& d) {
  d.Members<&SelectGachaResultControlle::getCharaParent, &SelectGachaResultControlle::OnOkButton>();
}
