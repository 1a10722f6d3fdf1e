/*
 * Drives filter windows and the parts inside them. FilterWindow::Open redraws the pieces through
 * Refresh, which reaches each FilterPiece below its object, so pieces are bound first. Chips pass
 * taps to the functions they were bound with and then redraw themselves. Close hands the edit on
 * through Apply, while Cancel destroys the window without it.
 */
#include "figures/filters/filter_window.h"

#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"

static const KnownComponent<ChipGroup> knownChips;
static const KnownComponent<FilterSubWindow> knownSubWindow;
static const KnownComponent<SortBar> knownBar;

// ---- FilterWindow

void FilterWindow::Open(Callback<> callback, int tab_id) {
  end_callback = std::move(callback);
  Refresh();
  OpenTab(tab_id);
  this_window->Open();
}

void FilterWindow::OpenTab(int index) {
  actual_tab = index;
  SelectTab(tab, index);
  ShowOnly(tab_content, index);
}

void FilterWindow::ResetShiborikomi() {
  // Only the tab in front is reset; the other keeps its choices.
  actual_tab == filterTab ? ResetFilters() : ResetSort();
  Refresh();
}

void FilterWindow::Close() {
  // Apply runs first so that end_callback finds the choices stored. Cancel comes last because it
  // destroys the object that holds the callback.
  Apply();
  end_callback();
  Cancel();
}

void FilterWindow::Cancel() { CloseAndDestroy(*this_window, object); }

void FilterWindow::Refresh() {
  for (FilterPiece* piece : object.GetAllInChildren<FilterPiece>()) piece->Refresh();
}

void FilterWindow::Describe(Description& d) {
  using T = FilterWindow;
  d.Members<&T::this_window, &T::main_win, &T::tab, &T::tab_content, &T::OpenTab, &T::ResetShiborikomi, &T::Close,
            &T::Cancel>();
}

// ---- ChipGroup

std::vector<Z8TabButton*> ChipGroup::Chips() const { return object.GetAllInChildren<Z8TabButton>(); }

void ChipGroup::Bind(Filter::FlagGroup group) {
  // Chip 0 is "all", so chip n stands for flag n - 1: a tap on chip 3 toggles flag 2.
  Bind([group](int chip) { return chip == 0 ? group.all : Filter::IsChosen(group.flags, chip - 1); },
       [group](int chip) { chip == 0 ? group.ChooseAll() : group.Toggle(chip - 1); });
}

void ChipGroup::BindPair(Filter::Flags& pair) {
  // The pair is captured by reference, so it must outlive this group.
  Bind([&pair](int chip) { return Filter::IsChosen(pair, chip); },
       [&pair](int chip) { Filter::ToggleExclusive(pair, chip); });
}

void ChipGroup::Bind(std::function<bool(int)> chosen, std::function<void(int)> tap) {
  isChosen = std::move(chosen);
  // Each handler keeps the index its chip has now. Chips must not be added or reordered later, or
  // Refresh would count them differently from the handlers.
  for (int index = 0; Z8TabButton * chip : Chips())
    chip->Button().OnClick.Add(*this, [this, tap, index = index++] {
      tap(index);
      Refresh();
    });
  Refresh();
}

void ChipGroup::ShowChip(int chip, bool isShown) { Chips().at(size_t(chip))->object.SetActive(isShown); }

void ChipGroup::Refresh() {
  // A window may refresh before this group is bound, and calling an empty std::function throws.
  if (!isChosen) return;
  for (int index = 0; Z8TabButton * chip : Chips()) chip->SetTab(isChosen(index++));
}

// ---- FilterSubWindow

void FilterSubWindow::Open(Ref<Z8Window> panel, Callback<> onCancel, Callback<> onClose) {
  mainPanel = std::move(panel);
  restore = std::move(onCancel);
  refresh = std::move(onClose);
  window->Open();
  if (mainPanel) mainPanel->Close();
}

void FilterSubWindow::Confirm() {
  refresh();
  CloseAndDestroy(*window, object);
  if (mainPanel) mainPanel->Open();
}

void FilterSubWindow::Cancel() {
  // Restoring first lets the refresh in Confirm show the old values again.
  restore();
  Confirm();
}

void FilterSubWindow::Describe(Description& d) {
  using T = FilterSubWindow;
  d.Members<&T::window, &T::Confirm, &T::Cancel>();
}

// ---- SortBar

void SortBar::Init(Callback<int> open, Callback<> flip) {
  openTab = std::move(open);
  flipDirection = std::move(flip);
}

void SortBar::Show(bool isFiltered, std::string_view sortName, bool descends) {
  refineButton->SetTab(isFiltered);
  sortButtonText->SetText(std::string(sortName));
  sortDirectionIcon->SetSprite(sortSprite[descends ? 0 : 1]);
}

void SortBar::Describe(Description& d) {
  using T = SortBar;
  d.Members<&T::refineButton, &T::sortButtonText, &T::sortDirectionIcon, &T::sortSprite, &T::OpenTab, &T::Flip>();
}
