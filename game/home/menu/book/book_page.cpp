/*
 * Fills a page of the book and the windows that open from it. BookPage::Show sets the profile or
 * the circle, the row of icons and the notes, whose places come from SlotOf. Notes and icons don't
 * act on taps themselves: they find the BookPage above them and raise its events, which the
 * scene's controller handles. Their objects are reused from page to page, so each Show must reset
 * whatever the last use left behind.
 */
#include "home/menu/book/book_page.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

using namespace Manager;
using namespace SageBook;

static const KnownComponent<BookNote> knownNote;
static const KnownComponent<BookCharacterIconController> knownIcon;
static const KnownComponent<BookPage> knownPage;

// The place of each character's scribble, indexed by id - 1. The list has 21 entries, so a
// character with a higher id needs a new one here before its page can be shown.
constexpr Vec2 rakugakiPosList[] = {
    {84.7f, -104},     {223.6f, 20.5f},  {222, 10.4f},    {87, -93.2f},       {223.8f, 9.8f},   {224.8f, 7.5f},
    {108.9f, -468.4f}, {55.4f, -98.2f},  {-120, -467.1f}, {-128.7f, -469.9f}, {72.2f, -105.3f}, {164.6f, 12.1f},
    {208.3f, 15.5f},   {71.2f, -100.5f}, {226, 15},       {230.5f, 11.6f},    {57.3f, -391.3f}, {129.2f, -470.6f},
    {191.2f, 9.5f},    {24.2f, -387.9f}, {234.6f, 23.6f}};

static const CharacterInfoTable::CharacterInfo& InfoOf(CharaId id) {
  return Store().chara_info_table->GetCharaInfo(id);
}

static std::string Capitalised(std::string name) {
  // std::toupper is undefined for negative values, which a plain char can hold, hence the cast.
  if (!name.empty()) name[0] = char(std::toupper(static_cast<unsigned char>(name[0])));
  return name;
}

// The result is dereferenced at once, so notes and icons must lie below a BookPage.
static BookPage& PageAbove(const Object& object) { return *object.GetInParents<BookPage>(); }

// ---- BookNote

void BookNote::Show(Note rows) {
  note = std::move(rows);
  const int id = int(note[0].id);
  const bool isOpen = Store().book_info->CheckOpened(id), canOpen = Store().book_info->CheckCanOpen(id);
  object.SetActive(true);
  bodyText->SetText(note[0].open_text);
  // The text of an unopened note is transparent, not switched off, so that Reveal can fade it in.
  bodyText->SetAlpha(isOpen ? 1 : 0);
  openText->SetText(MemoText(note));
  canOpenPaper->SetActive(canOpen);
  cover->object.SetActive(!isOpen);
  // Reveal leaves the cover tilted, transparent and inactive. All three are reset, because this
  // object may show another note next.
  cover->object.SetLocalRotation({});
  cover->SetAlpha(1);
  // Lines of text have no memo picture and stop here. They may have a single row, while the paper
  // and the signature read a second one.
  if (!memoImg) return;
  ShowSprite(*memoImg, PaperOf(note));
  nameText->SetText(SignatureOf(note));
}

Task<> BookNote::Reveal() {
  constexpr double seconds = 0.5;
  // The three animations start together and last equally long, so awaiting the last is enough
  // before the cover is switched off.
  RotateTo(cover->object, 18, seconds);
  FadeTo(*cover, 0, seconds);
  co_await FadeTo(*bodyText, 1, seconds);
  cover->object.SetActive(false);
}

void BookNote::OnTap() { PageAbove(object).noteTapped.Raise(*this); }

void BookNote::Describe(Description& d) {
  using T = BookNote;
  d.Members<&T::bodyText, &T::openText, &T::cover, &T::canOpenPaper, &T::OnTap>();
  d.OptionalMembers<&T::nameText, &T::memoImg>();
}

// ---- BookCharacterIconController

void BookCharacterIconController::Show(CharaId chara, bool isSelected) {
  saveCharaId = chara;
  ShowSprite(*iconImg, fmt::format("book_chara-{}", int(chara)));
  selectedObj->SetActive(isSelected);
  // The mark depends on the character's notes, not on the selection, so it can appear on any icon
  // in the row.
  newObj->SetActive(Store().book_info->CheckCanOpenByCharaId(chara));
}

void BookCharacterIconController::TapIcon() { PageAbove(object).iconTapped.Raise(saveCharaId); }

void BookCharacterIconController::Describe(Description& d) {
  using T = BookCharacterIconController;
  d.Members<&T::iconImg, &T::selectedObj, &T::newObj, &T::TapIcon>();
}

// ---- BookPage

void BookPage::Show(Place place) {
  const auto& info = InfoOf(place.chara);
  ShowSprite(*bookPageImg, fmt::format("book_page-{}", int(info.kuni)));
  ShowIcons(place.chara);
  ShowOnly(pageObjs, place.page);
  nameTexts[place.page]->SetText(
      fmt::format("{0}\n<size=20>{1}</size>", info.chara_name, Capitalised(info.romaji_name)));
  // Only the half that is visible gets its pictures and texts; the other is filled when the page
  // is turned.
  place.page == 0 ? SetInfo1(place.chara) : SetInfo2(place.chara);
  ShowNotes(place);
}

void BookPage::ShowIcons(CharaId chara) {
  const std::vector<CharaId> cast = Store().chara_info_table->GetCharaIdByKuni(InfoOf(chara).kuni);
  for (size_t i = 0; i < icons.size(); ++i) {
    // Icons beyond the country's cast are hidden. A cast larger than the row of icons would be cut
    // off at its end.
    icons[i]->object.SetActive(i < cast.size());
    if (i < cast.size()) icons[i]->Show(cast[i], cast[i] == chara);
  }
}

void BookPage::SetInfo1(CharaId chara) {
  const auto& info = InfoOf(chara);
  ShowSprite(*infoCharaIcon, fmt::format("book_portrait-{}", int(chara)));
  ShowSprite(*rakugakiImg, fmt::format("book_scribble-{}", int(chara)));
  rakugakiImg->object.SetAnchoredPosition(rakugakiPosList[int(chara) - 1]);

  // In the master data, the height may lack its unit, and the birthday may be a complete date.
  const auto birthday = DateTime::Parse(info.birth_day);
  // A height of "170" becomes "170cm", and "170cm" stays as it is. A birthday that can't be parsed
  // is shown unchanged.
  profileTexts[0]->SetText(info.heigth.ends_with("cm") ? info.heigth : info.heigth + "cm");
  profileTexts[1]->SetText(birthday ? fmt::format("{}月{}日", birthday->Month(), birthday->Day()) : info.birth_day);
  profileTexts[2]->SetText(info.magic_material);
  profileTexts[3]->SetText(info.special_skill);
}

void BookPage::SetInfo2(CharaId chara) { ShowSprite(*mahoujinImg, fmt::format("book_circle-{}", int(chara))); }

void BookPage::ShowNotes(Place place) {
  const BookTextTable& table = *Store().book_text_table;
  const auto& labels = place.page == 0 ? info1Notes : info2Notes;
  // Everything is hidden first, since a character may have fewer notes than the last one. Both
  // pages draw on the same small memos.
  for (const auto* notes : {&labels, &std::as_const(smallMemos)})
    for (const auto& note : *notes) note->object.SetActive(false);

  const int sharedCount = table.GetType3InfoCount(place.chara);
  auto freeMemo = smallMemos.begin();
  for (const SageBook::Row& row : table.GetInfoListByCharaId(place.chara)) {
    // A note is all rows with the same text id; more than one row makes it shared.
    Note note = table.GetInfoListByTextId(row.id);
    const std::optional<Slot> slot = SlotOf(row, note.size() > 1, sharedCount);
    if (!slot || slot->page != place.page) continue;
    if (slot->label) {
      // SlotOf gives labels up to 4 on the first page and up to 3 on the second, so the lists need
      // at least five and four entries.
      labels[*slot->label]->Show(std::move(note));
    } else if (freeMemo != smallMemos.end()) {
      // Memos are handed out in the order of the rows. Once they run out, further shared notes are
      // left out.
      BookNote& memo = **freeMemo++;
      memo.Show(std::move(note));
      memo.object.SetAnchoredPosition(slot->pose.position);
      // The tilt goes on the whole memo, where Show only resets the cover. TapNote reads it back
      // for the enlarged window.
      memo.object.SetLocalRotation({0, 0, slot->pose.tilt});
    }
  }
}

void BookPage::Describe(Description& d) {
  using T = BookPage;
  d.Members<&T::charaIconParent, &T::info1Notes, &T::info2Notes, &T::smallMemos, &T::bookPageImg, &T::infoCharaIcon,
            &T::rakugakiImg, &T::mahoujinImg, &T::pageObjs, &T::nameTexts, &T::profileTexts, &T::icons>();
}

// ---- the windows

void BookLargeMemoController::Init(const Note& note, float tilt) {
  ShowSprite(*memoImg, PaperOf(note));
  // Only the paper's rotation is set here; the window itself stays as it is.
  memoImg->object.SetLocalRotation({0, 0, tilt});
  bodyText->SetText(note[0].open_text);
  charaNameText->SetText(SignatureOf(note));
  thisWindow->Open();
}

// TapNote creates a new window for each tap, so closing one also destroys its object.
void BookLargeMemoController::Close() { CloseAndDestroy(*thisWindow, object); }

void BookLargeMemoController::Describe(Description& d) {
  using T = BookLargeMemoController;
  d.Members<&T::thisWindow, &T::memoImg, &T::bodyText, &T::charaNameText, &T::Close>();
}

void BookOpenConfirmWindow::Init(const Note& note) {
  conditionText->SetText(ConditionText(note));
  // The texts are taken once, before the window opens, and don't follow later progress.
  statusText->SetText(ProgressText(note));
  z8Window->Open();
}

void BookOpenConfirmWindow::OnCloseButton() { CloseAndDestroy(*z8Window, object); }

void BookOpenConfirmWindow::Describe(Description& d) {
  using T = BookOpenConfirmWindow;
  d.Members<&T::z8Window, &T::conditionText, &T::statusText, &T::OnCloseButton>();
}
