// PartnerCardPinch: a card's illustration over the whole screen. At first it has its frame; a tap removes the frame and
// lets the player zoom and drag. Further taps end the card's film or effect, and then close the view.
#pragma once

#include "core/geometry.h"
#include "data/cards/character_card_table.h"
#include "engine/component.h"
#include "util/platform/screen.h"

class CanvasGroup;
class Image;
class RawImage;
class VideoPlayer;

// The assets that a card's whole picture is made of.
struct CardPictureNames {
  explicit CardPictureNames(const Manager::CharacterCardTable::Info& card);
  std::string illust, frame, namePlate, emblem, movie, effect;
};

class PartnerCardPinch : public Component {
 public:
  // is_selfcard: the card is the player's own. Only then is its film or effect shown, if the file is on the device.
  void Init(Manager::CardId card_id, bool is_selfcard, Callback<> close);
  void Close();
  void OnClickCard();

  void OnUpdate() override;
  void OnDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  enum class ViewCardState { Default, Movie, Curtain, View, Effect };

  void ShowCard(const Manager::CharacterCardTable::Info& card);
  bool PrepareMovie(const std::string& name);
  bool PrepareEffect(const std::string& name);
  void Unframe();
  Task<> FadeToStill();
  void ScalingCardRect(float change);
  void DragChangedCardPos(Vec2 delta);

  Ref<Image> cardImage, frameImage, nameImage, iconImage;
  Ref<CanvasGroup> frameGroup, viewerGroup, curtain;
  Ref<Object> Ref_Canvas_Size;  // scaled by zooming
  Ref<Object> cardIllustRect;   // moved by dragging; holds the picture, the film and the effect
  Ref<VideoPlayer> videoPlayer;
  Ref<RawImage> movieImage;
  Ref<Object> effect;

  ViewCardState m_cardState = ViewCardState::Default;
  Manager::CardVisualType cardVisualType = Manager::CardVisualType::Illust;
  float m_scaleSeconds = 0.2f, m_maxScale = 2, m_minScale = 1;
  Vec2 m_defaultWH{720, 1280};
  bool isPlainTap = true;  // one finger, and no drag since it came down
  Callback<> close;
  std::optional<Util::MultiTouch> multiTouch;
};
