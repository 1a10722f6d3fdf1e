/*
 * Shows the plate of a characteristic as a button or as a filter entry. MiniTokuseiButton
 * remembers its id and a parent in Init, and SetTokuseiWin uses both to open a MiniTokuseiWin,
 * which fades in and destroys itself after fading out. ShiboriTokusei leaves its taps to its
 * owner.
 */
#include "figures/icons/tokusei_icon.h"

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"

using namespace Manager;

static const KnownComponent<MiniTokuseiButton> knownMiniTokuseiButton;

constexpr double markFadeSeconds = 0.2;

static void ShowPlate(Image& image, CharacteristicId id) {
  // An id of 0 or less leaves the image as it is, so a plate used again keeps its earlier picture.
  if (int(id) > 0) ShowSprite(image, fmt::format("tokusei_icon_{}", int(id)));
}

void MiniTokuseiButton::Init(CharacteristicId characteristic, Object* popupParent, bool isButtonEnable) {
  id = characteristic;
  parent = popupParent;
  ShowPlate(*image, id);
  tokuseiButton->SetOn(isButtonEnable);
}

void MiniTokuseiButton::SetTokuseiWin() {
  auto& popup = Instantiate<MiniTokuseiWin>(parent.Get());
  // During this tutorial the popup gets a canvas of its own on the top layer, so that it isn't
  // covered.
  if (TutorialUtil::DoingKobetsuTutorialIkuseiTutorialOnSelectCard) popup.object.Add<Canvas>().SetLayer(DrawLayer::Top);
  popup.SetWindow(Store().characteristic_table->GetInfo(id));
}

void MiniTokuseiButton::Describe(Description& d) {
  using T = MiniTokuseiButton;
  d.Members<&T::image, &T::tokuseiButton, &T::SetTokuseiWin>();
}

void MiniTokuseiWin::SetWindow(const CharacteristicTable::Info& info) {
  // Starts invisible and at size 0, so that both animations have something to grow from.
  m_canvasGroup->SetAlpha(0);
  m_rect->SetLocalScale(0);
  FadeTo(*m_canvasGroup, 1, markFadeSeconds);
  ScaleTo(*m_rect, 1, markFadeSeconds);
  m_tokuseiName->SetText(info.name);
  m_tokuseiDes->SetText(info.description);
}

void MiniTokuseiWin::Close() {
  // Destroying waits for the end of the fade, or the popup would vanish at once.
  FadeTo(*m_canvasGroup, 0, markFadeSeconds).OnComplete([this] { Destroy(object); });
}

void MiniTokuseiWin::Describe(Description& d) {
  using T = MiniTokuseiWin;
  d.Members<&T::m_tokuseiName, &T::m_tokuseiDes, &T::m_rect, &T::m_canvasGroup, &T::Close>();
}

void ShiboriTokusei::Init(CharacteristicId id, Callback<> onTap) {
  characteristicId = id;
  ShowPlate(*img, id);
  // A tap only runs onTap; the check mark changes when the owner calls ShowCheckObj.
  z8Button->OnClick.Add(std::move(onTap));
}

void ShiboriTokusei::ShowCheckObj(bool active) { checkObj->SetActive(active); }

void ShiboriTokusei::Describe(Description& d) {
  using T = ShiboriTokusei;
  d.Members<&T::checkObj, &T::z8Button, &T::img>();
}
