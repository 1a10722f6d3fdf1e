/*
 * Draws the tea party and turns the player's clicks into changes of the choice that
 * TeapartyDataManager holds. The terminal is initialized once, which connects its buttons, and
 * then shown each time it is opened. A click goes through Choose, which changes the data and
 * redraws the whole table from it, so the views keep no choice of their own. Cups and items only
 * display what they are given, and the cut-in announces a party by the names of its teas.
 */
#include "training/modes/teaparty/teaparty_views.h"

#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Teaparty {

static const KnownComponent<TeapartyItemView> knownItem;
static const KnownComponent<TeapartyCupView> knownCup;
static const KnownComponent<TeapartyDetailWindow> knownWindow;

// The picture's name is built from the enum's value, so Ice loads run_tea_1, and reordering
// TeaType would mix up the pictures. None gives a null sprite, which SetMainSprite shows as an
// empty place.
static Asset<Sprite> SpriteOf(TeaType tea) {
  return tea == TeaType::None ? nullptr : ViewSprite(fmt::format("run_tea_{}", int(tea)));
}
static Asset<Sprite> SpriteOf(TeaItemType teaItem) {
  return teaItem == TeaItemType::None ? nullptr : ViewSprite(fmt::format("run_sweet_{}", int(teaItem)));
}

void TeapartyActionButton::SetPercent(int per) {
  // Also the index of the button's sprite: false picks the first, true the second. At 99 the gauge
  // is filled to 0.99 and the button still looks unready.
  const bool isFull = per >= TeapartyDataManager::fullGauge;
  GetSpecialButton().TargetImage()->SetSprite(buttonSprites[isFull]);
  SetGauge(float(per) / TeapartyDataManager::fullGauge,
           fmt::format("<color={}>{}%</color>", isFull ? "#d65100" : "#2f3549", per));
}

void TeapartyActionButton::Describe(Description& d) {
  GaugeActionButton::Describe(d);
  d.Members<&TeapartyActionButton::buttonSprites>();
}

Task<> TeapartyCutIn::ShowParty(TeaType first, TeaType second) {
  // The player may have filled only the second cup. The lone tea is moved to the front, so None
  // and Herb become Herb and None, and the rest has to handle only one or two teas from the left.
  if (first == TeaType::None) std::swap(first, second);
  const bool areTwo = second != TeaType::None;
  cups[0]->SetSprite(SpriteOf(first));
  cups[1]->object.SetActive(areTwo);
  if (areTwo) cups[1]->SetSprite(SpriteOf(second));
  const std::string names = areTwo ? fmt::format("{}と{}で\n", GetTeaInfo(first).TeaName, GetTeaInfo(second).TeaName)
                                   : fmt::format("{}で", GetTeaInfo(first).TeaName);
  // The task is handed back without waiting for it here; it's the caller who waits until the band
  // has finished.
  return Show(names + "お茶会を開催した！", IkuseiSoundManager::SENameSpecialCommandSuccess);
}

void TeapartyCutIn::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&TeapartyCutIn::cups>();
}

// ---- a tea or a sweet

void TeapartyItemView::SetMainSprite(Asset<Sprite> sprite) {
  // The picture and the empty text exclude each other. Both tests of the sprite must come before
  // it is moved away.
  mainImage->object.SetActive(bool(sprite));
  empty->SetActive(!sprite);
  if (sprite) mainImage->SetSprite(std::move(sprite));
}

void TeapartyItemView::SetCount(int count) {
  countText->SetText(fmt::format("<color={}>{}</color>", count == 0 ? "#ff1568" : "#2f3549", count));
  // The count's parent is switched on only here, so items that never get a count, such as the
  // teas, don't switch it on.
  countText->object.Parent()->SetActive(true);
}

void TeapartyItemView::Describe(Description& d) {
  using T = TeapartyItemView;
  d.Members<&T::btn, &T::mainImage, &T::countText, &T::mask, &T::empty>();
}

void TeapartyCupView::Show(Cup cup, const TeapartyDataManager& data, bool isDuring) {
  // hasBonus asks only for a sweet next to the tea, matching or not. Straight with Scone gets the
  // highlighted stamina but no match sign; Straight with Trifle gets both. A sweet without a tea
  // shows no stamina at all.
  const bool hasTea = cup.tea != TeaType::None, hasBonus = hasTea && cup.teaItem != TeaItemType::None;
  selectTea->SetMainSprite(SpriteOf(cup.tea));
  selectTeaItem->SetMainSprite(SpriteOf(cup.teaItem));
  match->SetActive(hasTea && IsMatching(cup.tea, cup.teaItem));
  duringTeapartyEffect->SetActive(isDuring && hasTea);
  teaDescriptionText->SetText(data.GetTeaDescription(cup.tea));
  teaConsumeStamina->SetText(hasTea ? fmt::format("<color={}>スタミナ－{}</color>", hasBonus ? "#08a8fe" : "#2b1704",
                                                  data.SpecialCommandConsumeStamina(cup))
                                    : "");
}

void TeapartyCupView::Describe(Description& d) {
  using T = TeapartyCupView;
  d.Members<&T::selectTea, &T::selectTeaItem, &T::teaDescriptionText, &T::teaConsumeStamina, &T::match,
            &T::duringTeapartyEffect, &T::CancelTea, &T::CancelTeaItem>();
}

// ---- the window with details

void TeapartyDetailWindow::ShowDetailWindow(TeaType tea) {
  Show(SpriteOf(tea), GetTeaInfo(tea).TeaName, GetTeaInfo(tea).DetailDescription, tea == TeaType::Specialty);
}

void TeapartyDetailWindow::ShowDetailWindow(TeaItemType teaItem) {
  Show(SpriteOf(teaItem), GetTeaItemInfo(teaItem).TeaItemName, GetTeaItemInfo(teaItem).DetailDescription, false);
}

// Both kinds of items share this one window, so each field, the special image included, is set
// again before it opens; otherwise something of the previous item would stay.
void TeapartyDetailWindow::Show(Asset<Sprite> picture, std::string_view name, std::string_view text, bool isSpecial) {
  detailWindowMainImage->SetSprite(std::move(picture));
  windowMainName->SetText(std::string(name));
  description->SetText(std::string(text));
  specialImage->SetActive(isSpecial);
  window->Open();
}

void TeapartyDetailWindow::HideDetailWindow() { window->Close(); }

void TeapartyDetailWindow::Describe(Description& d) {
  using T = TeapartyDetailWindow;
  d.Members<&T::window, &T::detailWindowMainImage, &T::windowMainName, &T::description, &T::specialImage,
            &T::HideDetailWindow>();
}

// ---- the table

void TeapartyTerminal::Initialize(TeapartyDataManager& run) {
  // The terminal doesn't own the data, which must outlive it. Call this once, before Show: a
  // second call would add each handler again.
  data = &run;
  for (size_t i = 0; i < teaButton.size(); ++i) {
    // The button's position in the array is the value of the enum. The handlers capture the tea by
    // value, because the loop is long over when a click arrives.
    const auto tea = TeaType(i);
    teaButton[i]->SetMainSprite(SpriteOf(tea));
    teaButton[i]->btn->OnLongClick.Add(*this, [this, tea] { detailWindow->ShowDetailWindow(tea); });
    teaButton[i]->btn->OnClick.Add(*this, [this, tea] {
      // Asked again at the click, so the rule holds whatever mask the last Redraw has left on the
      // button.
      if (data->CanSelect(tea)) Choose([this, tea] { data->SelectTea(tea); });
    });
  }
  for (size_t i = 0; i < teaItemButton.size(); ++i) {
    const auto teaItem = TeaItemType(i);
    teaItemButton[i]->SetMainSprite(SpriteOf(teaItem));
    teaItemButton[i]->btn->OnLongClick.Add(*this, [this, teaItem] { detailWindow->ShowDetailWindow(teaItem); });
    teaItemButton[i]->btn->OnClick.Add(*this, [this, teaItem] {
      if (data->CanSelect(teaItem)) Choose([this, teaItem] { data->SelectTeaItem(teaItem); });
    });
  }
  for (size_t i = 0; i < cups.size(); ++i) {
    // A cup doesn't know its own position; the index captured here tells the data which cup to
    // clear.
    cups[i]->onCancelTea.Add(*this, [this, i] { Choose([this, i] { data->CancelTea(i); }); });
    cups[i]->onCancelTeaItem.Add(*this, [this, i] { Choose([this, i] { data->CancelTeaItem(i); }); });
  }
}

// The single path for changes to the choice. While an effect is running, the table shows the
// running cups and not the choice, so a click is dropped without a sound. After a change
// everything is redrawn, since one choice can affect the masks, the counts and the stamina of
// other items.
void TeapartyTerminal::Choose(const std::function<void()>& change) {
  if (data->IsEffectRunning()) return;
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  change();
  Redraw();
}

void TeapartyTerminal::Show() {
  // Must precede Redraw, which would otherwise show the choice left from the last time the
  // terminal was open.
  data->ResetSelectTeaAndTeaItem();
  ShowLevel();
  Redraw();
}

void TeapartyTerminal::ShowLevel() {
  // One colour for each level from 1 to 5, read at level - 1. A higher MaxTeapartyLv needs more
  // entries here.
  constexpr int barColours[] = {0xd4ba9d, 0xcaa985, 0xc19e78, 0xb68b5d, 0xb68b5d};
  const int level = data->TeapartyLevel();
  teapartyLvText->SetText(std::to_string(level));
  ShowFirst(cupImages, level);
  teapartyLvGaugeText->SetText(data->CommuLevelPerText());
  teapartyLvGaugeImage->SetFillAmount(data->CommuLevelPer());
  teapartyLvGaugeImage->SetColour(Util::ConvertHexColorToColor(barColours[level - 1]));
  for (const auto& [param, commuLevel] : data->GetCommuLevelDicCopy())
    paramLvTexts[IndexOf(param)]->SetText(fmt::format(
        "<color={}>Lv.{}</color>", commuLevel >= data->MaxCommuLevel() ? "#ff1568" : "#4a3c33", commuLevel));
}

void TeapartyTerminal::Redraw() {
  constexpr float besideTheMiddle = 152;
  // The second cup exists only at the highest level, 5.
  const bool isRunning = data->IsEffectRunning(), areTwo = data->TeapartyLevel() == TeapartyDataManager::MaxTeapartyLv;
  const Cups shown = isRunning ? data->DuringTeas() : data->Choice();
  duringTeaparty->SetActive(isRunning);
  // The two reasons are never shown together: a running effect hides the one about the gauge, even
  // if that isn't full.
  waitsForGauge->SetActive(!isRunning && data->JunnbiGauge() < TeapartyDataManager::fullGauge);
  for (size_t i = 0; i < cups.size(); ++i) cups[i]->Show(shown[i], *data, isRunning);
  // A single cup stands in the middle. With two, the first moves 152 to the left to make room for
  // the second.
  cups[0]->object.SetAnchoredPosition({areTwo ? -besideTheMiddle : 0, 0});
  cups[1]->object.SetActive(areTwo);

  for (size_t i = 0; i < teaButton.size(); ++i) {
    // A tea that isn't offered disappears, while one that is offered but can't be chosen now stays
    // visible under the mask.
    teaButton[i]->object.SetActive(data->IsOffered(TeaType(i)));
    teaButton[i]->SetActiveMask(!data->CanSelect(TeaType(i)));
  }
  for (size_t i = 0; i < teaItemButton.size(); ++i) {
    // Sweets already chosen are left out of the count, so picking the only Scone shows a 0 in the
    // warning colour at once, and cancelling it brings back the 1.
    teaItemButton[i]->SetCount(data->CountLeft(TeaItemType(i)));
    teaItemButton[i]->SetActiveMask(!data->CanSelect(TeaItemType(i)));
  }
  IkuseiUtil::SetEnabledGrayscaleButton(*execTeapartyButton, !isRunning && data->CanExecTeaparty());
}

void TeapartyTerminal::Describe(Description& d) {
  using T = TeapartyTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::execTeapartyButton, &T::teapartyLvText, &T::teapartyLvGaugeText, &T::teapartyLvGaugeImage,
            &T::cupImages, &T::paramLvTexts, &T::cups, &T::teaButton, &T::teaItemButton, &T::duringTeaparty,
            &T::waitsForGauge, &T::detailWindow>();
}

}  // namespace Ikusei::Teaparty
