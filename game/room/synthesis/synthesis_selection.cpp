// The screen on which the player chooses five materials and throws them into the pot.
#include "room/synthesis/synthesis_top.h"

#include "core/random.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "engine/motion/flourishes.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/usable.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "room/exchange/item_grid.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/indoor_training_place.h"
#include "room/synthesis/synthesis_windows.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/text.h"

using namespace Manager;
using namespace House;

namespace Home {

using Selection = ItemSynthesisSelectController;

static const KnownComponent<SynthesisItem> knownSynthesisItem;

static int Price() { return Store().global_info->Item_Synthesis_En_Count; }

void SynthesisItem::SetIcon(ItemID itemID) {
  const bool isSet = itemID != ItemID::none;
  ShowSprite(*iconImg, isSet ? Store().GetItemSpriteFileName(itemID) : "");
  ShowSprite(*iconFrameImg, isSet ? Icons::Frame(Store().item_table->GetInfo(itemID).rarity) : "");
  SwitchHazusuObj(isSet);
}

void SynthesisItem::Describe(Description& d) {
  using T = SynthesisItem;
  d.Members<&T::iconFrameImg, &T::iconImg, &T::hazusuObj>();
}

Task<> Selection::Visit(Ref<IndoorTrainingPlaceController> within, int slot_id) {
  place = within;
  saveSlotId = slot_id;
  // Visit() waits for done, which is given in two places: here by the back button, and at the end
  // of Start().
  place->SetBackButtonAction({*this, [this] { done.Give(); }});
  enText->SetText(Util::Get3DigitSring(Held(ItemIds::en)));
  useEnText->SetText(Util::Get3DigitSring(Price()));
  SwitchTimeShorteringButton(ItemID::none);
  // The shelf needs its rules before RefreshItemList() redraws it.
  InitShelf();
  RefreshItemList();
  {
    // The inner braces end the block as soon as the screen is visible. Without them it would last
    // until the player leaves, and no tap could make that happen.
    const TapBlock untilShown = place->BlockTaps();
    co_await FadeGroup(*thisCanvas, true);
  }
  if (HouseInfo().NeedIndoorTrainingTutorial()) OpenTutorial1();
  co_await done;
  const TapBlock untilGone = place->BlockTaps();
  co_await FadeGroup(*thisCanvas, false);
}

// ---- choosing

void Selection::InitShelf() {
  // The shelf shows what is left after the places are counted, but Put() gets the full number held
  // because it subtracts the places itself. With 3 held and 2 placed, the shelf shows 1 and Put()
  // still accepts one more; given the 1, it would refuse.
  shelf->Init({
      .isOffered = [](ItemID id) { return IsSynthesisMaterial(Store().item_table->GetInfo(id)); },
      .lookOf = [this](ItemID id) { return ExchangeItem::Look{.count = Held(id) - places.CountOf(id)}; },
      .onTap =
          [this](ItemID id) {
            places.Put(id, Held(id));
            RefreshItemList();
          },
  });
}

void Selection::RefreshItemList() {
  // Has to follow each change to places, because the icons, the frame, the shelf and the start
  // button are brought in line with them here. There must be no more setItems than places, as both
  // are read with the same index.
  for (size_t i = 0; i < setItems.size(); ++i) setItems[i]->SetIcon(places.items[i]);
  selectingFrame->SetAnchoredPosition(setItems[places.selected]->object.AnchoredPosition());
  shelf->Redraw(places.items);
  SetUsable(*synthesisButton, CanStart());
}

void Selection::OnSetItem(int index) {
  places.Tap(index);
  RefreshItemList();
}

void Selection::OnResetButton() {
  // Clear() leaves the selection alone. If the fourth place was selected, the next item goes
  // there, and then the frame moves to the first place.
  places.Clear();
  RefreshItemList();
}

void Selection::OnAutoSelectButton() {
  // Replaces the earlier choice instead of filling its gaps, and doesn't move the frame. If the
  // shelf lists nothing, the earlier choice stays.
  places.AutoSelect(shelf->Listed(), Random::Shared());
  RefreshItemList();
}

void Selection::OnTimeShorteringButton() {
  // A second tap takes the choice back without asking. Nothing has been spent by then, as the item
  // is first sent with the request in Start().
  if (useTimeShortItem != ItemID::none) return SwitchTimeShorteringButton(ItemID::none);
  // TimeShorteningConfirmWindow has no case for ItemID::none, so this check comes before it is
  // opened.
  if (place->IsNotTimeShorteringItem()) return;
  Instantiate<TimeShorteningConfirmWindow>(&place->WindowParent())
      .Init(TimeSpan::FromMinutes(Store().global_info->Item_Synthesis_Time),
            {*this, [this](ItemID item) { SwitchTimeShorteringButton(item); }});
}

void Selection::SwitchTimeShorteringButton(ItemID itemID) {
  useTimeShortItem = itemID;
  const bool isChosen = itemID != ItemID::none;
  // For ItemID::none the text below is still written, but its parent is hidden, so the numbers
  // aren't seen.
  const int held = Spendable(itemID);
  timeShorteringButton->SetSprite(timeShorteringButtonSprites[isChosen]);
  useTimeItemCount->object.Parent()->SetActive(isChosen);
  useTimeItemCount->SetText(fmt::format("{} → {}", Util::Get3DigitSring(held), Util::Get3DigitSring(held - 1)));
  ShowSprite(*miniItemIconImg, isChosen ? Store().GetItemSpriteFileName(itemID) : "");
}

// ---- starting

bool Selection::CanStart() const { return places.IsAllItemSet() && Held(ItemIds::en) >= Price(); }

Task<> Selection::Start() {
  // Checks again instead of relying on the look of the button, which the tutorial can switch on
  // while places are empty. If the request fails, the player stays here with the same materials.
  if (!CanStart() || !co_await PostAndWait(ItemSynthesisStartAPI(saveSlotId, places.items, useTimeShortItem)))
    co_return;
  // From here on there is no way back: the synthesis has been accepted, so taps and the back
  // action stay off until the animation is over and done lets Visit() fade the screen out.
  const TapBlock untilGone = place->BlockTaps();
  place->SetBackButtonAction({});
  co_await PlayStart();
  done.Give();
}

Task<> Selection::PlayStart() {
  // The waits below add up to 5/3 seconds, which covers the flight of about 0.57 seconds and the
  // squash, which ends after 1 second. Check that sum when changing a duration. Nothing puts the
  // items back afterwards, because the caller destroys this screen after the visit.
  constexpr double flight = 17.0 / 30;
  selectingFrame->SetActive(false);
  Instantiate(*itemSetEffectParticle, selectItemsRect.Get());
  for (const auto& material : setItems) {
    material->SwitchHazusuObj(false);
    // Each item flies through a point at half its x, so one at x = -200 passes (-100, -33) before
    // it reaches the pot at (0, -130). Flight and shrinking take equally long and are both linear,
    // so it vanishes on arrival.
    MoveAlong(material->object, {{material->object.LocalPosition().x / 2, -33, 0}, {0, -130, 0}}, flight)
        .SetEase(Ease::Linear);
    ScaleTo(material->object, 0.f, flight).SetEase(Ease::Linear);
  }
  // Runs beside the waits below. The first item named as a std::pair gives the whole list its
  // type, and 0.97 appears twice to hold that height for 0.05 seconds.
  const Sequence squash = Sequence(*this).Wait(0.3);
  for (const auto [height, seconds] : {std::pair(0.92f, 0.1), {1.02f, 0.2}, {0.97f, 0.15}, {0.97f, 0.05}, {1.f, 0.2}})
    squash.Append(ScaleTo(*nabeRect, {1, height, 1}, seconds));
  co_await UnscaledSeconds(1.0 / 3);
  Instantiate(*itemAfterSetEffectParticle, nabeRect.Get());
  co_await UnscaledSeconds(1.0 / 6);
  AudioManager::Instance()->PlaySe("item_synthetic_start_se");
  co_await UnscaledSeconds(7.0 / 6);
}

// ---- the tutorial

void Selection::OpenTutorial1() {
  // The explanation only lights the start button up; the next RefreshItemList() sets it from
  // CanStart() again. OpenTutorial2() hangs on the closing of the last step, so a step added at
  // the end has to take over that callback.
  place->ContinueTutorial(
      {{.serifu = "うむ、アイテム合成画面に\n無事移動できたのう。",
        .mini_pos = {-220, IfTall(-731, -597)},
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "アイテムを合成するには\nここに表示されているレアリティ２以下の\n育成もしくは厄災アイテムの中から\n"
                  "合計５つを選ぶ必要がある。",
        .highlight_images = {selectItemsRect, shelf->object}},
       {.serifu = "選んだ５つのアイテムとエンを、\nこの不思議な窯にぶち込みちょっと待つ。\n"
                  "すると、新しいアイテムを作ることができるのじゃ！",
        .mini_pos = {-220, -397},
        .arrow_pos = {159, IfTall(-488, -447)},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {synthesisButton->object},
        .return_all_images = true,
        .pass_start_callback = {*this, [this] { SetUsable(*synthesisButton, true); }}},
       {.serifu = "運が良いとおまけのアイテムが\n一緒に出来ることもあるらしい。\nこれは日頃の行いが試されるのう。",
        .return_all_images = true},
       {.serifu = "そうそう。\nアイテムが出来るまで待てない～という\nせっかちな賢者ちゃんに朗報じゃ！"},
       {.serifu = "特別なアイテムやマナ石を使えば、\nよりちゃちゃっと短時間で\nアイテムを作ることも出来る。",
        .mini_pos = {-220, -306},
        .arrow_pos = {-152, IfTall(-492, -442)},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {timeShorteringButton->object}},
       {.serifu = "ちなみに、スロット画面にも\n時間短縮ボタンがついておる。じゃから、\n"
                  "後から時間短縮したいという時も大丈夫じゃ！",
        .return_all_images = true,
        .close_callback = {*this, [this] { OpenTutorial2(); }}}});
}

// The back button stays highlighted, because the player needs it twice to leave item synthesis.
void Selection::OpenTutorial2() {
  Store().InitTutorialController(youngerGuide,
                                 {{.serifu = "さて、次は我が\nアイテム交換について説明しよう。",
                                   .mini_pos = {-220, -306},
                                   .serifu_pos_ref = PosRef::up},
                                  {.serifu = "そら、ここをポチッとするのじゃ！\nポチッと！！",
                                   .arrow_pos = {-302, IfTall(528, 427)},
                                   .highlight_images = {place->BackButton()},
                                   .restrict_tap_highlight = true}},
                                 &place->object);
}

void Selection::Describe(Description& d) {
  using T = Selection;
  d.Members<&T::thisCanvas, &T::shelf, &T::setItems, &T::selectItemsRect, &T::selectingFrame, &T::nabeRect,
            &T::itemSetEffectParticle, &T::itemAfterSetEffectParticle, &T::synthesisButton, &T::timeShorteringButton,
            &T::miniItemIconImg, &T::enText, &T::useEnText, &T::useTimeItemCount, &T::timeShorteringButtonSprites,
            &T::OnSetItem, &T::OnResetButton, &T::OnAutoSelectButton, &T::OnTimeShorteringButton,
            &T::OnSynthesisButton>();
}

}  // namespace Home
