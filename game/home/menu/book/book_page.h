// A page of the sage's book, with its notes and the windows that they open.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "home/menu/book/book_notes.h"

class CanvasGroup;
class Z8Window;

// A note on the page: a line of text or a small memo. A cover hides it until the player opens it.
class BookNote : public Component {
 public:
  void Show(SageBook::Note rows);
  Task<> Reveal();  // removes the cover
  const SageBook::Note& Rows() const { return note; }
  static void Describe(Description& d);

 private:
  void OnTap();

  Ref<Text> bodyText, openText, nameText;
  Ref<Image> memoImg;
  Ref<CanvasGroup> cover;
  Ref<Object> canOpenPaper;
  SageBook::Note note;
};

class BookCharacterIconController : public Component {
 public:
  void Show(Manager::CharaId chara, bool isSelected);
  static void Describe(Description& d);

 private:
  void TapIcon();

  Ref<Image> iconImg;
  Ref<Object> selectedObj, newObj;
  Manager::CharaId saveCharaId{};
};

class BookPage : public Component {
 public:
  void Show(SageBook::Place place);
  // Shows icons of all characters from the same country as this one, and marks those with notes that can be opened.
  void ShowIcons(Manager::CharaId chara);

  Event<Manager::CharaId> iconTapped;
  Event<Ref<BookNote>> noteTapped;

  Ref<Object> charaIconParent;
  std::vector<Ref<BookNote>> info1Notes;  // the lines of text on the first page

  static void Describe(Description& d);

 private:
  void SetInfo1(Manager::CharaId chara);
  void SetInfo2(Manager::CharaId chara);
  void ShowNotes(SageBook::Place place);

  Ref<Image> bookPageImg, infoCharaIcon, rakugakiImg, mahoujinImg;
  std::array<Ref<Object>, 2> pageObjs;
  std::array<Ref<Text>, 2> nameTexts;
  std::array<Ref<Text>, 4> profileTexts;
  std::vector<Ref<BookCharacterIconController>> icons;
  std::vector<Ref<BookNote>> info2Notes, smallMemos;
};

// Shows a shared note enlarged, with the same tilt as on the page.
class BookLargeMemoController : public Component {
 public:
  void Init(const SageBook::Note& note, float tilt);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> thisWindow;
  Ref<Image> memoImg;
  Ref<Text> bodyText, charaNameText;
};

// Says how to unlock a note, and shows the player's progress.
class BookOpenConfirmWindow : public Component {
 public:
  void Init(const SageBook::Note& note);
  static void Describe(Description& d);

 private:
  void OnCloseButton();

  Ref<Z8Window> z8Window;
  Ref<Text> conditionText, statusText;
};
