/*
 * Shows an ingredient as an icon with its count, and describes it in a window of its own. The icon
 * keeps the id from SetItemInfo and passes it to the callbacks given to Init, so its owner decides
 * what a tap or a long tap does. The window likewise leaves the search for sources to a callback,
 * to which it hands a way to reopen itself. During the cooking tutorial the window also adds its
 * own steps to the running guide and moves it on.
 */
#include "cooking/kitchen/stuff_controller.h"

#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/item_tables.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"

using namespace Manager;

namespace Cooking {

static const KnownComponent<StuffController> knownStuffController;

void StuffController::Init(Callback<ItemID> tap, Callback<ItemID> longTap) {
  tapCallback = std::move(tap);
  longTapCallback = std::move(longTap);
}

// Returns the plate of the ingredient's taste. An event's ingredient can have another plate, chosen by back_color; 1 is
// the plate of salty ingredients.
static Asset<Sprite> PlateOf(const CookingIngredientTable::Info& info) {
  // A birthday ingredient gets the sweet plate whatever its own taste is, and this comes before
  // the event's rule.
  if (info.birthday_chara_id != CharaId()) return PlateOf(Taste::Sweet);
  if (info.event_id == EventId::none || info.back_color <= 0) return PlateOf(info.taste);
  // Keeps the number between 1 and plateCount: a back_color equal to plateCount gives plate 1, and
  // plateCount + 1 gives the same plate as 1.
  return PlateNumber(1 + info.back_color % plateCount);
}

// Can be called again to reuse the icon for another ingredient, so it sets the event icon on or
// off each time. It leaves the grey mask alone; the owner sets that with GrayOut.
void StuffController::SetItemInfo(ItemID id, int count, bool showAlert) {
  saveItemID = id;
  object.SetActive(true);
  ShowItem(*iconImage, id);
  const CookingIngredientTable::Info& info = Store().cookingIngredientTable->GetInfo(id);
  const bool isBirthday = info.birthday_chara_id != CharaId(), isEvent = info.event_id != EventId::none;
  bgImage->SetSprite(PlateOf(info));
  eventIconImage->object.SetActive(isBirthday || isEvent);
  // An ingredient with both marks shows the character's face, not the event's mark.
  if (isBirthday)
    eventIconImage->SetSprite(FaceOf(info.birthday_chara_id));
  else if (isEvent)
    ShowSprite(*eventIconImage, fmt::format(fmt::runtime(Util::cooking_mark_prefix), int(info.event_id)));
  SetCount(count);
  alertIconImage->SetActive(count == 0 && showAlert);
}

void StuffController::SetCount(int count) {
  // The colour is part of the text as a tag: a count of 0 is pink, any other white.
  countText->SetText(fmt::format("<color={}>{}</color>", count == 0 ? "#ff7098" : "#ffffff", count));
}

void StuffController::GrayOut(bool isGray) { mask->SetActive(isGray); }

// Switches the button off as well, since OnLongTap has no check of its own for an empty slot.
void StuffController::NonSetStuff() {
  object.Get<Z8Button>()->SetOn(false);
  bgImage->object.SetActive(false);
  offObj->SetActive(true);
}

void StuffController::OnTap() {
  // The mask doubles as the state of being grey, so hiding or showing it by other means would also
  // change whether taps count.
  if (!mask->IsActiveSelf()) tapCallback(saveItemID);
}

void StuffController::OnLongTap() { longTapCallback(saveItemID); }

void StuffController::Describe(Description& d) {
  using T = StuffController;
  d.Members<&T::bgImage, &T::iconImage, &T::eventIconImage, &T::frameImage, &T::alertIconImage, &T::offObj, &T::mask,
            &T::countText, &T::OnTap, &T::OnLongTap>();
}

// ---- the description

using DescriptionWindow = StuffDescriptionWindow;

// Fills the window and then opens it. The count is the caller's and isn't refreshed while the
// window exists.
void DescriptionWindow::Init(ItemID id, int count, OnSources onSources, Callback<> onClose) {
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  saveItemId = id;
  getStuffCallback = std::move(onSources);
  closeCallback = std::move(onClose);
  // Decides both the dimming of the button and the bool given to the sources callback, so the two
  // agree.
  isGet = Kitchen().GetIngredientPlaces(id).ExistsDrop();
  ShowSprite(*frameImage, fmt::format(fmt::runtime(Util::item_frame_prefix), int(item.rarity)));
  ShowItem(*itemImage, id);
  itemNameText->SetText(item.name);
  itemCountText->SetText(std::to_string(count));
  descriptionText->SetText(fmt::format("{}\n{}", Store().item_table->GetCookingItemEffectDesc(id), item.description));
  Dim(*obtainButton, !isGet);  // it can still be tapped, and then says why there is no place
  // The tutorial is started from the callback of this first opening. Reopening from the list of
  // sources passes no callback and so doesn't add the steps again.
  window->Open([this] {
    if (Kitchen().cooking_data.NeedTutorial()) OpenTutorial();
  });
}

void DescriptionWindow::OnObtainButton() {
  // The callback gets the means to reopen this window, so that the player comes back to the
  // description after looking at the sources. The fields set by Init are kept for that.
  getStuffCallback(saveItemId, isGet, {*this, [this] { window->Open(); }});
  window->Close();
}

// The guide is moved on before closeCallback, because that callback may start the next part of the
// tutorial; in the other order the skip would hit the first step of the new part.
void DescriptionWindow::OnClosing() {
  MiniTutorialController::SkipIfRunning();
  closeCallback();
}

void DescriptionWindow::OpenTutorial() {
  const auto& guide = MiniTutorialController::Instance();
  if (!guide) return;
  // The steps are added behind the one that asked for the long tap, and only then does
  // SkipIfRunning leave that step, so the guide has somewhere to go.
  guide->AddInfo(
      {{.serifu = "こうすることでこの材料が持つ味付けを\n知ることが出来る。味付けには\n"
                  "『メイン味』と『サブ味』の2種類があるぞ。",
        .mini_pos = {-224, -400},
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {descriptionText->object},
        .return_all_images = true},
       {.serifu = "サブ味はようは隠し味じゃな。\nちなみに赤い文字が『メイン味』\n青い文字が『サブ味』じゃ。"},
       {.serifu = "わかりやすいじゃろ？"},
       {.serifu = "『メイン味』と『サブ味』の組み合わせで\n最終的な料理の味が決まるからのう。\n"
                  "よく確認しておいた方が良いかもしれん。",
        .mini_pos = {-224, 11},
        .arrow_pos = PointOver(*closeButtonRect),
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {closeButtonRect},
        .return_all_images = true,
        .restrict_tap_highlight = true}});
  MiniTutorialController::SkipIfRunning();
}

void DescriptionWindow::Describe(Description& d) {
  using T = DescriptionWindow;
  PassingWindow::Describe(d);
  d.Members<&T::frameImage, &T::itemImage, &T::itemNameText, &T::itemCountText, &T::descriptionText,
            &T::closeButtonRect, &T::obtainButton, &T::OnObtainButton>();
}

}  // namespace Cooking
