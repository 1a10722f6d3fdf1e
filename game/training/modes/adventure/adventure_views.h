// The terminal of the adventure mode: the gauge, the three books with what they will bring, and the window in which an
// empty book is replaced.
#pragma once

#include "training/modes/adventure/adventure_data_manager.h"
#include "training/views/mode_views.h"

// A forward declaration is enough here, because AdventureReplaceWindow just holds a Ref to the
// window; code that opens or closes it needs the full definition.
class Z8Window;

namespace Ikusei::Adventure {

Asset<Sprite> BookPicture(BookType book);

class AdventureBook : public Component {
 public:
  Ref<Z8Button> button;
  void Show(BookType book, int pages, int maxPages);  // shows the book, not selected
  // Show leaves the book unselected, so a mark that has to outlast another Show must be set again
  // after it.
  void SetSelected(bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<Object> selectingImage, book;
  Ref<Image> picture, plate;
  Ref<Text> pageText;
};

class AdventureBonus : public Component {
 public:
  void Show(AdventureDataManager::Bonus bonus);
  static void Describe(Description& d);

 private:
  Ref<Object> param, characteristic;
  Ref<Image> paramImage;
  Ref<Text> paramText;
};

class AdventureReplaceWindow : public Component {
 public:
  Event<BookType> onReplace;

  void OnCreate() override;
  // Takes the data as const, so the window can't change the run through this reference; onReplace
  // hands its listeners nothing but a BookType.
  void Show(BookType replaced, const AdventureDataManager& data);
  void Close();
  void Replace();
  static void Describe(Description& d);

 private:
  void Choose(size_t idx);

  Ref<Z8Window> window;
  Ref<AdventureBook> current;
  std::vector<Ref<AdventureBook>> choices;
  Ref<Z8Button> okButton;
  std::vector<BookType> newBookList;
  // Empty as long as no book is chosen. A plain index could not express that, since 0 already
  // means the first entry.
  std::optional<size_t> chosen;
};

class AdventureTerminal : public ModeTerminal {
 public:
  Ref<Z8Button> completeButton, replaceButton;
  Ref<AdventureReplaceWindow> replaceWindow;
  // Public, unlike the buttons that show the books, so code outside the terminal can read the
  // selection.
  Books selectedBookIdxList;

  void Initialize(AdventureDataManager& data);
  void Show(AdventureDataManager& data);  // nothing is selected yet
  static void Describe(Description& d);

 private:
  void SetExpression(int expressionNum, AdventureDataManager& data);
  void ChooseBook(int idx, AdventureDataManager& data);
  void ShowSelection(AdventureDataManager& data);

  std::vector<Ref<Image>> expressionGauge;
  std::vector<Ref<Object>> expressionGlow;
  std::vector<Ref<AdventureBook>> bookButton;
  std::vector<Ref<AdventureBonus>> completeBonus, specialBonus;
  Ref<Object> noCompleteBonus, chooseBook;
  Ref<Text> hint, completeCost, replaceCost;
};

}  // namespace Ikusei::Adventure
