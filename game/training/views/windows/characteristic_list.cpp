/*
 * Builds one icon for each characteristic and runs the balloon that explains them. A touch on an
 * icon opens the balloon, and moving onto another icon while it is open changes its text and the
 * glow. The touch screen's active flag tells whether the balloon counts as open; it drops at once
 * on hiding, while the balloon itself still fades.
 */
#include "training/views/windows/characteristic_list.h"

#include "core/contains.h"
#include "engine/widgets/canvas.h"
#include "resources/show_sprite.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei {

constexpr double glowTime = 0.2, balloonFadeTime = 0.1;

std::string CharacteristicIconName(int id) { return fmt::format("tokusei_icon_{}", id); }

void CharacteristicButton::SetSprite(CharacteristicId id) { ShowSprite(*image, CharacteristicIconName(int(id))); }
void CharacteristicButton::SetHeld(bool isHeld) { heldMark->SetActive(isHeld); }
void CharacteristicButton::Emit() { MaterialTo(*image, "_Factor", 1.5f, glowTime); }
void CharacteristicButton::Absorb() { MaterialTo(*image, "_Factor", 1.f, glowTime); }
void CharacteristicButton::Describe(Description& d) {
  d.Members<&CharacteristicButton::image, &CharacteristicButton::heldMark>();
}

void CharacteristicList::Show(const std::vector<CharacteristicId>& ids) {
  HideCharacteristicInfo();
  // The dictionary is emptied before the new icons are added, because AddCharacteristic refuses an
  // id that it still holds. The balloon is hidden before this, while the glowing button still
  // exists to be absorbed.
  for (const auto& [id, button] : std::exchange(characteristicButtonDic, {})) Destroy(button->object);
  for (const CharacteristicId id : ids) AddCharacteristic(id);
  noCharacteristicText->SetActive(characteristicButtonDic.empty());
}

void CharacteristicList::AddCharacteristic(CharacteristicId id) {
  // Ids below 1 and repeated ids are skipped: 5, 0, 5, 8 gives two icons, with 8 in front of 5.
  if (int(id) < 1 || characteristicButtonDic.contains(id)) return;
  auto& button = Instantiate<CharacteristicButton>(&*characteristicButtonParent);
  button.SetSprite(id);
  button.onClickCharacteristicButton.Add(*this, [this, id] { ShowCharacteristicInfo(id); });
  button.onEnterCharacteristicButton.Add(*this, [this, id] { ChangeCharacteristicInfo(id); });
  button.object.SetAsFirst();
  characteristicButtonDic[id] = &button;
}

void CharacteristicList::MarkHeld(const std::vector<CharacteristicId>& held) {
  for (const auto& [id, button] : characteristicButtonDic) button->SetHeld(Contains(held, id));
}

void CharacteristicList::SetGlowing(CharacteristicId id) {
  // Leaves the glow alone when the finger comes back to the same icon. An empty id matches no
  // button, so it just ends the present glow.
  if (id == emitButtonId) return;
  for (const auto& [own, button] : characteristicButtonDic) {
    if (own == emitButtonId) button->Absorb();
    if (own == id) button->Emit();
  }
  emitButtonId = id;
}

void CharacteristicList::ShowCharacteristicInfo(CharacteristicId id) {
  // A fade-out that is still running would otherwise hide the balloon from its end handler after
  // it has been shown again.
  tweener.Complete();
  characteristicInfo->SetAlpha(0);
  characteristicInfo->object.SetActive(true);
  // Must be active before ChangeCharacteristicInfo, which returns early without it.
  characteristicTouchScreen->SetActive(true);
  front->SetOverridesOrder(true);
  ChangeCharacteristicInfo(id);
  tweener = FadeTo(*characteristicInfo, 1, balloonFadeTime);
  onShowInfo.Raise();
}

void CharacteristicList::ChangeCharacteristicInfo(CharacteristicId id) {
  if (!characteristicTouchScreen->IsActiveSelf()) return;
  SetGlowing(id);
  characteristicInfoTitle->SetText(IkuseiDataManager::GetCharacteristicTitle(id));
  const std::string description = IkuseiDataManager::GetCharacteristicDesc(id);
  characteristicInfoText->SetText(advice ? description + "\n" + advice(id) : description);
}

void CharacteristicList::HideCharacteristicInfo() {
  characteristicTouchScreen->SetActive(false);
  SetGlowing({});
  tweener.Complete();
  if (!characteristicInfo->object.IsActiveSelf()) return;
  // The list stays in front until the fade has ended, so that the balloon doesn't drop behind
  // other things while it is still visible.
  tweener = FadeTo(*characteristicInfo, 0, balloonFadeTime).OnComplete([this] {
    characteristicInfo->object.SetActive(false);
    front->SetOverridesOrder(false);
  });
}

void CharacteristicList::Describe(Description& d) {
  using T = CharacteristicList;
  d.Members<&T::front, &T::characteristicButtonParent, &T::noCharacteristicText, &T::characteristicTouchScreen,
            &T::characteristicInfo, &T::characteristicInfoTitle, &T::characteristicInfoText,
            &T::HideCharacteristicInfo>();
}
static const KnownComponent<CharacteristicList> knownCharacteristicList;

}  // namespace Ikusei
