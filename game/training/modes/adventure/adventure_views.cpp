/*
 * Draws the books and lets the player choose among them, without changing the run itself. The
 * terminal keeps the chosen places in the order of the taps, and each tap recomputes the gauge,
 * bonuses, costs and button states from the data manager. The replace window keeps a choice of its
 * own and reports it through onReplace after closing. Initialize connects the taps once; Show must
 * then run at each opening, as it resets the selection and reads the current pages.
 */
#include "training/modes/adventure/adventure_views.h"

#include "core/contains.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Adventure {

static const KnownComponent<AdventureBook> knownBook;
static const KnownComponent<AdventureBonus> knownBonus;
static const KnownComponent<AdventureReplaceWindow> knownWindow;

// The enum's number is part of the sprite's name, from run_book_1 to run_book_3, so renumbering
// BookType would ask for other pictures.
Asset<Sprite> BookPicture(BookType book) { return ViewSprite(fmt::format("run_book_{}", int(book))); }

// ---- a book

void AdventureBook::Show(BookType size, int pages, int maxPages) {
  const bool isFull = pages == maxPages;
  picture->SetSprite(BookPicture(size));
  // The sides are 84, 104 and 124 for small, middle and big.
  const float side = 84 + 20 * float(int(size) - 1);
  picture->object.SetSize({side, side});
  pageText->SetText(fmt::format("{} / {}", pages, maxPages));
  pageText->SetColour(Util::ConvertHexColorToColor(isFull ? 0xb617b8 : 0x2b1704));
  plate->SetColour(Util::ConvertHexColorToColor(isFull ? 0xffe0f0 : 0xffffff));
  // Showing a book always deselects it, so a selection has to be set afterwards.
  SetSelected(false);
}

void AdventureBook::SetSelected(bool isSelected) {
  selectingImage->SetActive(isSelected);
  // A selected book is raised by 16 units.
  book->SetAnchoredPosition({0, isSelected ? 40.f : 24.f});
}

void AdventureBook::Describe(Description& d) {
  using T = AdventureBook;
  d.Members<&T::button, &T::selectingImage, &T::book, &T::picture, &T::plate, &T::pageText>();
}

void AdventureBonus::Show(AdventureDataManager::Bonus bonus) {
  // None marks a characteristic, which has a picture of its own and no parameter sprite.
  const bool isParam = bonus.param != ParamType::None;
  param->SetActive(isParam);
  characteristic->SetActive(!isParam);
  if (isParam) paramImage->SetSprite(ParamSprite(bonus.param));
  paramText->SetText(fmt::format("+{}", bonus.value));
}

void AdventureBonus::Describe(Description& d) {
  using T = AdventureBonus;
  d.Members<&T::param, &T::characteristic, &T::paramImage, &T::paramText>();
}

// ---- replacing

void AdventureReplaceWindow::OnCreate() {
  // The index is captured by value, so each button keeps its own place.
  for (size_t i = 0; i < choices.size(); ++i) choices[i]->button->OnClick.Add(*this, [this, i] { Choose(i); });
}

void AdventureReplaceWindow::Show(BookType replaced, const AdventureDataManager& data) {
  newBookList = {BookType::Small, BookType::Middle, BookType::Big};
  // Leaves the two other sizes in rising order, one for each choice: replacing a middle book
  // offers small and big. A book can't be replaced by one of the same size.
  std::erase(newBookList, replaced);
  current->Show(replaced, 0, data.MaxPage(replaced));
  for (size_t i = 0; i < choices.size(); ++i) choices[i]->Show(newBookList[i], 0, data.MaxPage(newBookList[i]));
  // A choice from an earlier opening would point into the new list, so it is dropped and OK stays
  // disabled until a tap.
  chosen.reset();
  IkuseiUtil::SetEnabledGrayscaleButton(*okButton, false);
  window->Open();
}

void AdventureReplaceWindow::Choose(size_t idx) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  // Tapping the chosen book again withdraws the choice. An empty optional equals no index, so the
  // loop below then deselects both.
  chosen = chosen == idx ? std::nullopt : std::optional(idx);
  for (size_t i = 0; i < choices.size(); ++i) choices[i]->SetSelected(chosen == i);
  IkuseiUtil::SetEnabledGrayscaleButton(*okButton, chosen.has_value());
}

void AdventureReplaceWindow::Close() { window->Close(); }

void AdventureReplaceWindow::Replace() {
  // The event comes only after the window has closed. value() needs a choice, which the state of
  // the OK button ensures.
  window->Close([this] { onReplace.Raise(newBookList.at(chosen.value())); });
}

void AdventureReplaceWindow::Describe(Description& d) {
  using T = AdventureReplaceWindow;
  d.Members<&T::window, &T::current, &T::choices, &T::okButton, &T::Close, &T::Replace>();
}

// ---- the terminal

void AdventureTerminal::Initialize(AdventureDataManager& data) {
  // The handlers hold a reference to the data, which must therefore live as long as they can be
  // called.
  for (size_t i = 0; i < bookButton.size(); ++i)
    bookButton[i]->button->OnClick.Add(*this, [this, i, &data] { ChooseBook(int(i), data); });
}

void AdventureTerminal::Show(AdventureDataManager& data) {
  selectedBookIdxList.clear();
  const auto sizes = data.GetBookList();
  const auto pages = data.GetPageList();
  // Sizes and pages come in the order of the places, so the button's index is the book's place.
  for (size_t i = 0; i < bookButton.size(); ++i) bookButton[i]->Show(sizes[i], pages[i].first, pages[i].second);
  // Waiting books also count as zero pages here, so a visible button doesn't yet mean that
  // replacing is possible; CanReplace decides that for the selection.
  replaceButton->object.SetActive(std::ranges::any_of(pages, [](const auto& book) { return book.first == 0; }));
  hint->SetText(data.IsActiveExpression500Effect() ? "表現力があふれているあいだ、本は完成できません"
                                                   : "ページが多いほど、輝きやすくなります");
  ShowSelection(data);
}

// Includes what the chosen books would add. Each part stands for a hundred, and glows while its effect lasts.
void AdventureTerminal::SetExpression(int expressionNum, AdventureDataManager& data) {
  const auto active = data.GetActiveExpressionList();
  for (size_t i = 0; i < expressionGauge.size(); ++i) {
    // A gauge of 250 fills the five parts with 1, 1, 0.5, 0 and 0.
    expressionGauge[i]->SetFillAmount(std::clamp(float(expressionNum) / 100 - float(i), 0.f, 1.f));
    // While completing is blocked all parts glow, even those whose own effect has already ended.
    expressionGlow[i]->SetActive(data.IsActiveExpression500Effect() || Contains(active, ExpressionGaugeType(i + 1)));
  }
}

void AdventureTerminal::ChooseBook(int idx, AdventureDataManager& data) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  // The number of erased entries tells whether the book was chosen, so one call both tests and
  // deselects. New choices go to the end, which keeps the order of the taps.
  const bool wasChosen = std::erase(selectedBookIdxList, idx) > 0;
  if (!wasChosen) selectedBookIdxList.push_back(idx);
  bookButton[size_t(idx)]->SetSelected(!wasChosen);
  ShowSelection(data);
}

static void ShowBonuses(const std::vector<Ref<AdventureBonus>>& cells,
                        const std::vector<AdventureDataManager::Bonus>& bonuses) {
  // Needs a cell for each bonus; three books give at most three of either kind.
  ShowFirst(cells, int(bonuses.size()));
  for (size_t i = 0; i < bonuses.size(); ++i) cells[i]->Show(bonuses[i]);
}

// Derives everything from the selection, so it must follow each change of it. With nothing chosen,
// the gauge shows its present value.
void AdventureTerminal::ShowSelection(AdventureDataManager& data) {
  SetExpression(data.GetAfterExpressionNum(selectedBookIdxList), data);
  const AdventureDataManager::Preview preview = data.GetBonus(selectedBookIdxList);
  ShowBonuses(completeBonus, preview.complete);
  ShowBonuses(specialBonus, preview.special);
  chooseBook->SetActive(selectedBookIdxList.empty());
  // True when only small books are chosen: they promise something on success but nothing for
  // certain.
  noCompleteBonus->SetActive(preview.complete.empty() && !preview.special.empty());
  completeCost->SetText(StaminaCost(data.GetConsumeStamina(selectedBookIdxList), data.Stamina()));
  replaceCost->SetText(StaminaCost(data.ReplaceCost(), data.Stamina()));
  // The presenter's click handlers don't check the rules again, so these two states are what keeps
  // an invalid selection from being carried out.
  IkuseiUtil::SetEnabledGrayscaleButton(*completeButton, data.CanComplete(selectedBookIdxList));
  IkuseiUtil::SetEnabledGrayscaleButton(*replaceButton, data.CanReplace(selectedBookIdxList));
}

void AdventureTerminal::Describe(Description& d) {
  using T = AdventureTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::completeButton, &T::replaceButton, &T::replaceWindow, &T::expressionGauge, &T::expressionGlow,
            &T::bookButton, &T::completeBonus, &T::specialBonus, &T::noCompleteBonus, &T::chooseBook, &T::hint,
            &T::completeCost, &T::replaceCost>();
}

}  // namespace Ikusei::Adventure
