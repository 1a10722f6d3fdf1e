/*
 * Shows one card full screen and moves it through the states of ViewCardState. Init loads the
 * pictures, works out the zoom limits and prepares a film or effect, which stays hidden until
 * Unframe. Taps go through OnClickCard, which advances the state or closes the view. Pinches and
 * drags both end in DragChangedCardPos, which keeps the card within its limits. The Default and
 * Curtain states ignore zooming and dragging.
 */
#include "figures/icons/partner_card_pinch.h"

#include "data/data_manager.h"
#include "engine/draw/raw_image.h"
#include "engine/input/pointer.h"
#include "engine/video/video_player.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"

using namespace Manager;

static const KnownComponent<PartnerCardPinch> knownPartnerCardPinch;

constexpr float CardEffectSize = 100, pixelsPerScale = 800, dragSlowdown = 3;

CardPictureNames::CardPictureNames(const CharacterCardTable::Info& card) {
  constexpr std::string_view countries[] = {"none", "central", "north", "east", "west", "south", "event_", "courtyard"};
  constexpr std::string_view rarities[] = {"none", "n", "r", "sr", "ssr"};
  illust = fmt::format("card_illust_{}", int(card.id));
  frame = fmt::format("card_illust_fr_{}", int(card.rarity));
  namePlate = fmt::format("card_illust_fr_name_{}", int(card.chara_id));
  // The remainder keeps the index inside the array: with 8 countries, a value of 9 would give
  // entry 1.
  emblem = fmt::format("card_illust_icon_{}_{}", countries[size_t(card.kuni) % std::size(countries)],
                       rarities[size_t(card.rarity) % std::size(rarities)]);
  movie = fmt::format("card_movie_{}.mp4", int(card.id));
  effect = fmt::format("card_eff_{}", int(card.id));
}

void PartnerCardPinch::Init(CardId card_id, bool is_selfcard, Callback<> onClose) {
  multiTouch.emplace();
  close = std::move(onClose);
  const auto& card = Store().character_card_table->GetInfo(card_id);
  // This must come before the size is read below, since it sets the size of cardIllustRect.
  ShowCard(card);

  const Vec2 size = cardIllustRect->Size();
  m_defaultWH.y = Util::IsIphoneX() ? Util::IPHONE_X_HEIGHT : Util::DEFAULT_SCREEN_HEIGHT;
  // The smaller ratio lets the whole picture fit. A picture of 1248 x 1560 on a screen of 720 x
  // 1280 gives min(0.58, 0.82), so its full width is visible at the smallest scale.
  m_minScale = std::min(m_defaultWH.x / size.x, m_defaultWH.y / size.y);
  Ref_Canvas_Size->SetSize(m_defaultWH);
  viewerGroup->SetAlpha(0);
  FadeTo(*viewerGroup, 1, m_scaleSeconds);

  if (is_selfcard) cardVisualType = card.cardVisualType;
  // If the film or effect can't be prepared, the card counts as a still picture. Unframe relies on
  // this when it uses effect without a check.
  if ((cardVisualType == CardVisualType::Animation && !PrepareMovie(CardPictureNames(card).movie)) ||
      (cardVisualType == CardVisualType::Effect && !PrepareEffect(CardPictureNames(card).effect)))
    cardVisualType = CardVisualType::Illust;
}

void PartnerCardPinch::ShowCard(const CharacterCardTable::Info& card) {
  const CardPictureNames names(card);
  ShowSprite(*cardImage, names.illust);
  ShowSprite(*frameImage, names.frame);
  ShowSprite(*nameImage, names.namePlate);
  ShowSprite(*iconImage, names.emblem);
  cardImage->object.SetSize({card.rarity > Rarity::r ? 1248.f : 720.f, 1560});
  if (cardImage->IsOn()) cardImage->SetNativeSize();
  // The zoom limit, the drag limits and the film's texture all use this size, so it is copied
  // after cardImage has its final one.
  cardIllustRect->SetSize(cardImage->object.Size());
}

bool PartnerCardPinch::PrepareMovie(const std::string& name) {
  if (!ResourceManager::CheckFile(name)) {
    Debug::LogError("fileName is not found. fileName:" + name);
    return false;
  }
  const Vec2 size = cardIllustRect->Size();
  videoPlayer->object.SetActive(true);
  videoPlayer->SetTarget(BorrowRenderTexture(int(size.x), int(size.y)));
  videoPlayer->SetPath(Util::CACHE_PATH() + name);
  movieImage->SetTexture(videoPlayer->Target());
  // The film starts here, while the frame is still shown; Unframe reveals it by hiding cardImage.
  videoPlayer->Play();
  return true;
}

bool PartnerCardPinch::PrepareEffect(const std::string& name) {
  const Asset<Object> original = ResourceManager::Instance()->GetObjectDirect(name);
  if (!original) {
    Debug::LogError("Failed GetObjectDirect : " + name);
    return false;
  }
  effect = Instantiate(*original, cardIllustRect.Get());
  effect->SetLocalScale(effect->LocalScale() * CardEffectSize);
  effect->SetLocalPosition({});
  effect->SetActive(false);
  return true;
}

void PartnerCardPinch::Close() {
  multiTouch.reset();
  viewerGroup->SetInteractable(false);
  // The object lives on until the fade ends, but the callback below runs at once. Taking it out of
  // the member keeps a second Close from running it again.
  FadeTo(*viewerGroup, 0, m_scaleSeconds).OnComplete([this] { Destroy(object); });
  std::exchange(close, {})();
}

// ---- taps

void PartnerCardPinch::OnClickCard() {
  if (m_cardState == ViewCardState::Default) return Unframe();
  // A click that ends a drag or pinch is dropped, and the exchange sets the flag again so that the
  // next click counts.
  if (m_cardState == ViewCardState::Curtain || !std::exchange(isPlainTap, true)) return;
  if (m_cardState == ViewCardState::View) return Close();
  StartTask(FadeToStill());
}

void PartnerCardPinch::Unframe() {
  FadeTo(*frameGroup, 0, 0.3);
  m_cardState = ViewCardState::View;
  if (cardVisualType == CardVisualType::Effect) {
    effect->SetActive(true);
    m_cardState = ViewCardState::Effect;
  } else if (cardVisualType == CardVisualType::Animation) {
    cardImage->object.SetActive(false);
    m_cardState = ViewCardState::Movie;
  }
}

Task<> PartnerCardPinch::FadeToStill() {
  // Set before the first wait, so that taps, drags and pinches are ignored while the curtain
  // moves.
  m_cardState = ViewCardState::Curtain;
  curtain->object.SetActive(true);
  co_await FadeTo(*curtain, 1, 0.1);
  // The swap happens while the curtain is opaque, so the player doesn't see it. A film has no
  // effect object, hence the check below.
  videoPlayer->object.SetActive(false);
  if (effect) effect->SetActive(false);
  cardImage->object.SetActive(true);
  co_await FadeTo(*curtain, 0, 0.2);
  curtain->object.SetActive(false);
  m_cardState = ViewCardState::View;
}

// ---- zooming and panning

void PartnerCardPinch::OnUpdate() {
  if (m_cardState == ViewCardState::Default || m_cardState == ViewCardState::Curtain) return;
  // With no finger down, the next gesture starts as a tap; a second finger spoils it.
  if (Pointer::Touches().empty()) isPlainTap = true;
  if (Pointer::Touches().size() > 1) isPlainTap = false;
  if (const float spread = Pointer::Pinch(); spread != 0) ScalingCardRect(Util::OnPhone(spread) / pixelsPerScale);
}

void PartnerCardPinch::OnDrag(PointerEvent& event) {
  if (m_cardState == ViewCardState::Default || m_cardState == ViewCardState::Curtain) return;
  isPlainTap = false;
  DragChangedCardPos(Util::OnPhone(event.delta) / dragSlowdown);
}

void PartnerCardPinch::ScalingCardRect(float change) {
  // The lower limit is applied last, so it wins if it should exceed m_maxScale.
  const float scale = std::max(m_minScale, std::min(Ref_Canvas_Size->LocalScale().x + change, m_maxScale));
  Ref_Canvas_Size->SetLocalScale(scale);
  // At scale 2, a screen of 720 x 1280 gives a size of 360 x 640, which still fills the screen
  // once scaled.
  Ref_Canvas_Size->SetSize(m_defaultWH / scale);  // the card keeps covering the screen
  // A zero move clamps the position again, because zooming out shrinks the room for dragging.
  DragChangedCardPos({});
}

void PartnerCardPinch::DragChangedCardPos(Vec2 delta) {
  // The card may move by half of what sticks out: 1248 wide in a canvas of 720 gives 264 to each
  // side. Where it doesn't stick out, it is centred.
  const Vec2 slack = (cardIllustRect->Size() - Ref_Canvas_Size->Size()) / 2;
  const Vec2 wanted = cardIllustRect->AnchoredPosition() + delta;
  const auto within = [](float value, float reach) { return reach > 0 ? std::clamp(value, -reach, reach) : 0; };
  cardIllustRect->SetAnchoredPosition({within(wanted.x, slack.x), within(wanted.y, slack.y)});
}

void PartnerCardPinch::Describe(Description& d) {
  using T = PartnerCardPinch;
  d.Members<&T::cardImage, &T::frameImage, &T::nameImage, &T::iconImage, &T::frameGroup, &T::viewerGroup, &T::curtain,
            &T::Ref_Canvas_Size, &T::cardIllustRect, &T::videoPlayer, &T::movieImage, &T::m_scaleSeconds,
            &T::m_maxScale, &T::OnClickCard, &T::Close>();
}
