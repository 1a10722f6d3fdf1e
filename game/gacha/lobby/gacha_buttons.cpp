/*
 * Fills the lobby's panel of draw buttons and the single buttons in it. SetButton hides everything
 * and then shows what suits the draw: the button for a selective draw, the one for choosing
 * pick-ups, or the normal buttons. Each normal button combines a fixed table row with the current
 * offer from the store and keeps the two ids that a tap passes to the screen controller. The panel
 * also has one line for the stock of an item and one for the text of a step.
 */
#include "gacha/lobby/gacha_buttons.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "gacha/choice/selective_gacha.h"
#include "gacha/gacha_screen_controller.h"
#include "gacha/gacha_widgets.h"
#include "gacha/lobby/lobby_rules.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/text.h"

using namespace Manager;
using namespace GachaLobby;

static const KnownComponent<GachaButton> knownButton;
static const KnownComponent<GachaButtons> knownPanel;

// Returns the entry for a value that counts from 1.
template <class T>
static T EntryOf(const std::vector<T>& entries, auto value, T otherwise = {}) {
  // A value of 0 wraps round to the largest size_t, which fails the range check like any value
  // that is too high. For three entries, 1 gives the first, 3 the last, and 0 or 4 the fallback.
  const size_t index = size_t(value) - 1;
  return index < entries.size() ? entries[index] : otherwise;
}

// ---- GachaButton

void GachaButton::Init(const GachaButtonTable::Info& gachaButtonInfo, const GachaInfo::Info& gacha_api_info,
                       Object& windows) {
  const GachaButtonTable::Info& row = gachaButtonInfo;
  const GachaInfo::Info& offer = gacha_api_info;
  // Set before ShowMarks runs, as that method looks up the draw by gacha_id.
  gacha_id = row.gacha_id;
  button_id = row.id;
  parent = windows;

  const bool usesPriorityItem = GachaButtonTable::HasItem(row.priority_cost_item_id), varies = row.IsVariableStep();
  // A priority item decides the colour first, then the offer of a variable step, and the plain row
  // last. The name and the guarantee ignore the priority item and depend only on varies.
  const GachaButtonColor colour = usesPriorityItem ? row.priority_color : varies ? offer.color : row.color;
  // On the result screen the label doesn't come from the data: it offers another try, or a repeat
  // of the tutorial's draw.
  if (!is_result)
    ShowFace(colour, varies ? offer.button_name : row.button_name);
  else if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result)
    ShowFace(GachaButtonColor::blue, "引き直す");
  else
    ShowFace(colour, "もう一回引く");
  ShowMarks(varies ? offer.kakutei_type : row.type_id, offer.step);

  const ItemID item = usesPriorityItem ? row.priority_cost_item_id : offer.cost_item_id;
  ShowSprite(*iconImage, Icons::OfItem(item));
  const std::string_view unit = UnitOf(Store().item_table->GetInfo(item).type);
  // A priority item always costs 1, whatever the offer's cost_count says.
  costCountText->SetText(fmt::format("{}{}", usesPriorityItem ? 1 : offer.cost_count, unit));
}

void GachaButton::ShowFace(GachaButtonColor colour, const std::string& title) {
  constexpr int longTitle = 8;
  gachaButtonImg->SetSprite(EntryOf(buttonSprite, colour));
  title_tmp->SetText(title);
  // Titles of 7 letters or fewer get size 26, those of 8 or more get 23.4. The letters are counted
  // by the text object, so the title must be set first.
  title_tmp->SetFontSize(title_tmp->LetterCount() < longTitle ? 26 : 23.4f);
  // A colour without an entry of its own uses the first outline colour, so outlineColours must not
  // be empty.
  title_tmp->object.Get<Outline>()->SetColour(EntryOf(outlineColours, colour, outlineColours.front()));
}

void GachaButton::ShowMarks(GachaButtonTypeId guarantee, int step) {
  // The offer must have a step number and the draw must have steps; one alone isn't enough for the
  // step mark.
  const bool isStep = step > 0 && Store().gacha_table->GetInfo(gacha_id).HasSteps();
  gachaButtonType->SetSprite(EntryOf(kakuteiSprite, guarantee));
  // The step mark takes precedence over the guarantee, which is also hidden if its type has no
  // sprite.
  gachaButtonType->object.SetActive(!isStep && gachaButtonType->GetSprite());
  step_view->object.SetActive(isStep);
  if (!isStep) return;
  ShowSprite(*step_view, "gacha_step");
  step_num->SetText(fmt::format("STEP {}", step));
}

void GachaButton::GachaPushButton() {
  GachaScreenController::Instance()->OpenConfirmWindow(gacha_id, button_id, *parent);
}

void GachaButton::Describe(Description& d) {
  using T = GachaButton;
  d.Members<&T::is_result, &T::gachaButtonImg, &T::iconImage, &T::gachaButtonType, &T::step_view, &T::title_tmp,
            &T::costCountText, &T::step_num, &T::buttonSprite, &T::kakuteiSprite, &T::outlineColours,
            &T::GachaPushButton>();
}

// ---- GachaButtons

void GachaButtons::SetButton(GachaId id) {
  // The panel is reused for each draw, so buttons and lines of the previous one have to go first.
  // The methods below only switch things on.
  for (const auto& button : gachaButtons) button->object.SetActive(false);
  itemLine->SetActive(false);
  stepLine->SetActive(false);

  const GachaTable::Info& gacha = Store().gacha_table->GetInfo(id);
  // Stays null for a draw without a choice of pick-ups, and the tests below treat that as nothing
  // to choose.
  const GachaInfo::SelectPUInfo* pickUps = gacha.HasPickUpChoice() ? Store().gacha_info->GetSelectPUInfo(id) : nullptr;
  const bool awaitsPickUps = pickUps && !pickUps->isPUSelected;
  selectGachaButton->object.SetActive(gacha.IsSelective());
  selectPUButton->SetActive(awaitsPickUps);
  selectedCardButton->SetActive(pickUps && !awaitsPickUps);
  // While the pick-ups are still to be chosen, no normal button appears, so the player can't draw
  // yet. Once they are chosen, the normal buttons appear along with selectedCardButton.
  if (gacha.IsSelective())
    SetSelectiveButton(gacha);
  else if (!awaitsPickUps)
    SetNormalButtons(gacha);
}

void GachaButtons::SetSelectiveButton(const GachaTable::Info& gacha) {
  const SelectiveGachaInfo::Info& selective = Store().selective_gacha_info->GetInfo(gacha.id);
  selectGachaButton->Init(selective, *windows);
  if (selective.IsUseOpenItem) SetGachaCostView(selective.open_item_id);
}

void GachaButtons::SetNormalButtons(const GachaTable::Info& gacha) {
  const std::vector<GachaInfo::Info>& offers = Store().gacha_info->GetGachaButton(gacha.id);
  std::vector<ItemID> costItems;
  // Keeps the order of the offers, because the index that SlotsOf returns is used to look up the
  // offer again.
  std::ranges::transform(offers, std::back_inserter(costItems), GachaInfo::GetCostItemId);

  const GachaInfo::Info* first = nullptr;
  for (const auto [slot, index] : SlotsOf(costItems)) {
    const GachaInfo::Info& offer = offers[index];
    const GachaButtonTable::Info& row = Store().gacha_button_table->GetSingleGachaButton(gacha.id, offer.id);
    // A row with another id doesn't belong to this offer, so the slot stays hidden.
    if (row.id != offer.id) continue;
    // The checked access comes first: a slot beyond the panel's buttons throws here, before the
    // unchecked access on the next line.
    gachaButtons.at(slot)->object.SetActive(true);
    gachaButtons[slot]->Init(row, offer, *windows);
    // This is the first offer that really got a button, which needn't be the first in the list.
    if (!first) first = &offer;
  }

  const auto step = std::ranges::find_if(offers, [](const GachaInfo::Info& offer) { return offer.step > 0; });
  // The step's text takes precedence over the stock. Without a step, the stock is shown only on
  // the point and ticket tabs, and only if a button is visible.
  if (step != offers.end())
    SetStepGachaCostView(step->step_text);
  else if (first && (gacha.gacha_tab == GachaTab::point || gacha.gacha_tab == GachaTab::ticket))
    SetGachaCostView(first->cost_item_id);
}

void GachaButtons::SetGachaCostView(ItemID item) {
  // Remembered so that ShowStock can update the number later without being told the item.
  costItem = item;
  // Must be switched on before ShowStock, which does nothing while the line is hidden.
  itemLine->SetActive(true);
  ShowSprite(*item_cost_img, Icons::OfItem(item));
  item_cost_name->SetText(Store().item_table->GetInfo(item).name);
  ShowStock();
}

void GachaButtons::ShowStock() {
  // A hidden line means that costItem may be unset or belong to an earlier draw. The test looks at
  // the line's own switch, not at whether its parents are active.
  if (!itemLine->IsActiveSelf()) return;
  const std::string_view unit = UnitOf(Store().item_table->GetInfo(costItem).type);
  item_cost_count->SetText(Util::Get3DigitSring(Held(costItem)).append(unit));
}

void GachaButtons::SetStepGachaCostView(const std::string& text) {
  stepLine->SetActive(true);
  step_info_text->SetText(text);
}

void GachaButtons::OpenGachaTutorial() {
  const MiniTutorialStep hint{
      .serifu =
          "賢者様。このボタンを押してくれないか。\r\nあんたを守るためには仲間が必要みたいだ。\r\n"
          "まず「魔法使い」たちを召喚しよう。",
      .show_curtain = false,
      .show_curtain_late = true,
      // Placed so that his speech bubble doesn't cover the draw's description.
      .mini_pos = {-197, Util::IfTall(-360, -296)},
      .arrow_pos = {0, Util::IsIphoneX() ? -400.f : -330.f},
      .arrow_pos_ref = PosRef::up,
      .highlight_images = {gachaButtons[0]->object, gachaButtons[1]->object, gachaButtons[2]->object},
      .restrict_tap_highlight = true};
  Store().InitTutorialController(homeGuide, {hint}, &object);
}

void GachaButtons::Describe(Description& d) {
  using T = GachaButtons;
  d.Members<&T::gachaButtons, &T::selectGachaButton, &T::selectPUButton, &T::selectedCardButton, &T::windows,
            &T::itemLine, &T::stepLine, &T::item_cost_img, &T::item_cost_name, &T::item_cost_count,
            &T::step_info_text>();
}
