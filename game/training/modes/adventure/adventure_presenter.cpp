// The adventure mode on the screen: a button opens the books, and a badge tells how long their effect lasts.
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/adventure/adventure_views.h"
#include "training/views/mode_partner_views.h"

namespace Ikusei::Adventure {

class AdventureActionButton : public BasicActionButton {
 public:
  // The flag is the index: false takes the first sprite, true the second.
  void SetGlow(bool isGlow) { GetSpecialButton().TargetImage()->SetSprite(buttonSprite[isGlow]); }
  static void Describe(Description& d) {
    BasicActionButton::Describe(d);
    d.Members<&AdventureActionButton::buttonSprite>();
  }

 private:
  std::array<Asset<Sprite>, 2> buttonSprite;  // the second one is for a full book
};

class AdventureEffectTurn : public ModeBadge {};

// One band serves three announcements. Each Show... method first sets which parts are visible,
// then starts the band with its words.
class AdventureCutIn : public ModeBand {
 public:
  Task<> ShowPrepare(const std::vector<BookType>& books) {
    SetContent(true, false);
    // Needs at least as many pictures in getBook as there are books. All of them are read before
    // the task is returned, so the reference isn't needed while the band runs.
    ShowFirst(getBook, int(books.size()));
    for (size_t i = 0; i < books.size(); ++i) getBook[i]->SetSprite(BookPicture(books[i]));
    return Announce("");
  }
  Task<> ShowComplete(bool isGlow) {
    SetContent(false, isGlow);
    return Announce(isGlow ? "輝かしい冒険の書が完成した！" : "冒険の書が完成した！");
  }
  Task<> ShowExpression(bool isMore) {
    SetContent(false, isMore);
    return Announce(isMore ? "身に付いた表現力がさらに豊かになった！" : "表現力が身に付いた！");
  }
  static void Describe(Description& d) {
    using T = AdventureCutIn;
    ModeBand::Describe(d);
    d.Members<&T::getObject, &T::getBook, &T::decoration, &T::shine>();
  }

 private:
  void SetContent(bool areBooks, bool shines) {
    getObject->SetActive(areBooks);
    for (const auto& book : decoration) book->SetActive(!areBooks);
    // New books always shine, whatever the second argument says.
    shine->SetActive(areBooks || shines);
  }
  Task<> Announce(std::string words) { return Show(std::move(words), IkuseiSoundManager::SENameSpecialCommandSuccess); }

  Ref<Object> getObject, shine;
  std::vector<Ref<Image>> getBook;
  std::vector<Ref<Object>> decoration;
};

namespace {

// Connects the rules with the views: clicks become calls to the data manager, and its notices come
// back as cut-ins.
class AdventurePresenter : public ModePresenter<AdventureDataManager> {
 public:
  // The waiting books are read now and handed over by value, before the base step goes on with the
  // turn.
  void CallOnStartActionSelect() override { scope.StartTask(PrepareBooks(specialData().GetWaitingBooks())); }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    const bool isMore = info.value2 != 0;
    // Anything but a completion is shown as a gain of expression. The second value means a
    // successful book in the first case and an active level Five in the other.
    return info.value1 == int(AdventureNoticeType::CompleteCutIn) ? cutIn->ShowComplete(isMore)
                                                                  : cutIn->ShowExpression(isMore);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<AdventureActionButton>([this] {
      // Filled anew at each opening, which also clears the former selection. The terminal is
      // created further down, but this runs only on a click.
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<AdventureTerminal>();
    // Called once, since it adds click handlers; a second call would make each tap toggle a book
    // twice.
    terminal->Initialize(specialData());
    terminal->completeButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      // Copied because the command may run later, when the terminal's own list has changed.
      const Books chosen = terminal->selectedBookIdxList;
      CloseTerminal(*terminal);
      ExecSpecial(true, [this, chosen] { return specialData().ExecComplete(chosen); });
    });
    terminal->replaceButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      // Taking the front needs a selection; the terminal enables this button only if CanReplace
      // holds, which means exactly one book.
      const auto idx = size_t(terminal->selectedBookIdxList.front());
      terminal->replaceWindow->Show(specialData().GetBookList()[idx], specialData());
    });
    terminal->replaceWindow->onReplace.Add(
        scope, [this](BookType book) { scope.StartTask(Replace(book, terminal->selectedBookIdxList.front())); });
    cutIn = Instantiate<AdventureCutIn>(&view->cutIn->GetTransform());
    effectTurn = Instantiate<AdventureEffectTurn>(&view->actionButtons->panel->object);
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      // A full book isn't advertised while the full gauge forbids completing.
      specialButton->SetGlow(specialData().IsMaxPage() && !specialData().IsActiveExpression500Effect());
      const auto [turns, percent] = specialData().GetEffect();
      effectTurn->SetText(turns == 0 ? "" : fmt::format("あと{}ターン\n特性付与率\n{}%アップ！", turns, percent));
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Task<> PrepareBooks(std::vector<BookType> books) {
    view->ClearBottomArea();
    if (!books.empty()) co_await cutIn->ShowPrepare(books);
    // Names the base class so as not to call the override above, which would start this task
    // again. It follows the cut-in, so the action choice waits for the new books to be shown.
    IkuseiPresenter::CallOnStartActionSelect();
  }

  // Replacing doesn't end the turn's choice, so the terminal opens again.
  Task<> Replace(BookType book, int idx) {
    terminal->panel->Hide();
    const NoticeInfo cost = specialData().ReplaceBook(book, idx);
    // Saved before the animations, so leaving the game during them undoes neither the new book nor
    // its cost.
    data->SaveData(ComebackTimingType::OnTheWayActionSelect);
    co_await cutIn->ShowPrepare({book});
    co_await ShowNotice(cost, {.waitTouch = true});
    view->ClearMessage();
    view->ClearBottomArea();
    // Clears the selection and draws the new book before the panel returns.
    terminal->Show(specialData());
    terminal->panel->Show();
  }

  Ref<AdventureActionButton> specialButton;
  Ref<AdventureTerminal> terminal;
  Ref<AdventureCutIn> cutIn;
  Ref<AdventureEffectTurn> effectTurn;
};

// Nothing here refers to this object; constructing it ties the presenter to the mode's id.
const IkuseiMode<AdventurePresenter> mode(SpecialCommandId::Adventure);

}  // namespace
}  // namespace Ikusei::Adventure
