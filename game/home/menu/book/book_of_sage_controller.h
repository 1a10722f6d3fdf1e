// BookOfSageController: the scene "SageBook", a book with two pages of notes about each character.
#pragma once

#include "engine/component.h"
#include "home/menu/book/book_notes.h"

class BookNote;
class BookPage;
class CanvasGroup;
class Z8TabButton;

class BookOfSageController : public Component {
 public:
  void OnStart() override;
  static void Describe(Description& d);

 private:
  Task<> Init();
  Task<> StartAnimation();
  void OpenTutorial();
  void OnBackButton() { Play(Leave()); }
  Task<> Leave();
  void Play(Task<> animation);  // runs the animation and blocks taps meanwhile; only one can run at a time
  Task<> BehindCurtain(Task<> animation);

  void Show(SageBook::Place next);
  void SwitchChara(Manager::CharaId chara);
  void OnKuniTab(int kuni);
  void OnArrow(int direction);
  Task<> Turn(SageBook::Place next, bool isForward);

  void TapNote(Ref<BookNote> note);
  Task<> OpenInfo(Ref<BookNote> note);

  Ref<Image> backgroundImg;
  Ref<Object> screenTrans, book, cover, leaf, bookOpenEffects, screenCurtainObj, kuniTabRect;
  Ref<BookPage> page, leafPage;  // leafPage: on the leaf that turns, above `page`
  Ref<CanvasGroup> controls;
  std::vector<Ref<Z8TabButton>> tabButtons;
  std::array<Ref<Object>, 2> arrows, arrowIcons, pagerMarks;
  Ref<Text> nowPageText;

  SageBook::Place place;
  Work animation;
};
