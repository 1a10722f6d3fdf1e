/*
 * Runs the scene of the sage's book: it requests the book's data, loads the pictures, opens the
 * cover and then reacts to icons, tabs, arrows and notes. `place` holds the current character and
 * page, and Show brings the page, tabs, page marks and arrows in line with it. Longer sequences go
 * through Play, which runs one at a time and blocks taps until it ends. A tapped note is enlarged,
 * opened through the server or explained, depending on its state.
 */
#include "home/menu/book/book_of_sage_controller.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "home/menu/book/book_page.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/text_tutorial_controller.h"

using namespace Manager;
using SageBook::Place;
using TutorialUtil::KobetsuType;

static const KnownComponent<BookOfSageController> knownBookOfSageController;
static const BuiltInPictures pictures("book");

// The scales of a closed cover or leaf, and of one that is turned halfway around the spine.
constexpr Vec3 flat{1, 1, 1}, upright{0, 1, 1};
constexpr float distantScale = 0.72f;

static KuniType GetKuniType(CharaId chara) { return Store().chara_info_table->GetCharaInfo(chara).kuni; }

// ---- opening and closing the book

void BookOfSageController::OnStart() {
  // Init starts from the reply, because the page reads the book's data as soon as it is shown.
  ApiManager::Instance()->Post(SageBookInfoAPI(), {*this, [this] { Play(Init()); }});
}

void BookOfSageController::Play(Task<> next) {
  // A sequence requested while another runs is dropped, not queued.
  if (!animation.IsRunning()) animation = StartTask(BehindCurtain(std::move(next)));
}

Task<> BookOfSageController::BehindCurtain(Task<> next) {
  // The block lives as long as this coroutine, so taps are held back until `next` has finished.
  const TapBlock untilOver(screenCurtainObj);
  co_await std::move(next);
}

Task<> BookOfSageController::Init() {
  const ResourceManager::Names sheets{"book_page-1",     "book_chara-1",  "book_portrait-1",
                                      "book_scribble-1", "book_circle-1", "book_memo-1"};
  // The sheets are awaited before Show, which puts pictures with these name prefixes on the page.
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(sheets);
  co_await ShowSpriteOfHour(backgroundImg, "myroom_bg");
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);

  page->iconTapped.Add(*this, [this](CharaId chara) { SwitchChara(chara); });
  page->noteTapped.Add(*this, [this](Ref<BookNote> note) { TapNote(note); });
  for (const auto& icon : arrowIcons) MoveAnchoredYTo(*icon, 5, 1).SetLoops(-1, Loop::BackAndForth);
  // The page is filled while the curtain and the cover still hide it. `place` starts at the first
  // character's first page.
  Show(place);
  co_await StartAnimation();
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::SageBook)) OpenTutorial();
}

Task<> BookOfSageController::StartAnimation() {
  SceneManager::Instance()->FadeCurtainOut();
  book->SetLocalScale({distantScale, distantScale, 1});
  co_await ScaleTo(*book, 1, 1).SetEase(Ease::InOutSine);
  bookOpenEffects->SetActive(true);
  // Scaling the width to 0 looks like turning the cover up to the spine. It is then switched off.
  co_await ScaleTo(*cover, upright, 0.7).SetEase(Ease::InSine);
  cover->SetActive(false);
  co_await FadeTo(*controls, 1, 0.3);
}

Task<> BookOfSageController::Leave() {
  co_await FadeTo(*controls, 0, 0.2);
  AudioManager::Instance()->PlaySe("close_book_se");
  cover->SetActive(true);
  // Neither scaling is awaited, so both run together. The longer one takes 1 second, and the wait
  // of 4/3 seconds outlasts it.
  ScaleTo(*cover, flat, 0.4).SetEase(Ease::OutSine);
  ScaleTo(*book, distantScale, 1).SetEase(Ease::InOutSine);
  co_await Seconds(4.0 / 3);
  Store().homeScreenDisplayInfo->SetMagicalHouseScreen();
  SceneManager::Instance()->LoadScene("Home");
  co_await Until([] { return false; });  // waits forever, so that taps stay blocked until the scene ends
}

void BookOfSageController::OpenTutorial() {
  // The second step points at label 2, the third episode note on the first page, which is the page
  // shown at the start. The tutorial counts as done only once the last step is tapped.
  Store().InitTutorialController(
      {{.text = {"国と魔法使いを選択し、\n内容の切り替え可能"},
        .text_pos = {{24.2f, 197}},
        .point_pos = {{0, 266}},
        .point_rotation = {90},
        .highlight_images = {kuniTabRect, page->charaIconParent}},
       {.text = {"条件を達成すると開放される項目\n未開放状態でタップすると、\n進行度の確認が可能"},
        .text_pos = {{0, -31}},
        .point_pos = {{0, -120.7f}},
        .point_rotation = {270},
        .highlight_images = {page->info1Notes[2]->object},
        .return_all_images = true},
       {.text = {"次のページへ切り替え可能"},
        .text_pos = {{0, -320}},
        .point_pos = {{92, -376}},
        .point_rotation = {270},
        .highlight_images = {arrows[1]},
        .return_all_images = true,
        .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::SageBook); }}},
      screenTrans.Get());
}

// ---- browsing

void BookOfSageController::Show(Place next) {
  place = next;
  page->Show(place);
  // Countries are numbered from 1 and tabs from 0.
  SelectTab(tabButtons, int(GetKuniType(place.chara)) - 1);
  nowPageText->SetText(std::to_string(place.page + 1));
  ShowOnly(pagerMarks, place.page);
  // An arrow disappears where Turned finds no further page, at either end of the book.
  arrows[0]->SetActive(Turned(place, -1).has_value());
  arrows[1]->SetActive(Turned(place, 1).has_value());
}

void BookOfSageController::SwitchChara(CharaId chara) {
  // Another character starts at page 0; tapping the current one keeps the page.
  if (chara != place.chara) Show({chara, 0});
}

void BookOfSageController::OnKuniTab(int kuni) {
  const std::vector<CharaId> cast = Store().chara_info_table->GetCharaIdByKuni(KuniType(kuni));
  // The tab of the current country changes nothing, so the chosen character stays. Another country
  // opens at its first character, and one without characters is ignored.
  if (KuniType(kuni) != GetKuniType(place.chara) && !cast.empty()) SwitchChara(cast.front());
}

void BookOfSageController::OnArrow(int direction) {
  if (const auto next = Turned(place, direction)) Play(Turn(*next, direction > 0));
}

// Turns a leaf. Forwards, it uncovers the next page; backwards, it covers the current one.
Task<> BookOfSageController::Turn(Place next, bool isForward) {
  leaf->SetActive(true);
  leaf->SetLocalScale(isForward ? flat : upright);
  // Forwards, the leaf takes over the current page before the page below changes, so the change is
  // hidden. Backwards, the leaf brings the new page and the page below follows once it is covered.
  leafPage->Show(isForward ? place : next);
  if (isForward) Show(next);
  AudioManager::Instance()->PlaySe("turn_page_se");
  co_await ScaleTo(*leaf, isForward ? upright : flat, 0.35).SetEase(isForward ? Ease::InSine : Ease::OutSine);
  if (!isForward) Show(next);
  leaf->SetActive(false);
}

// ---- notes

void BookOfSageController::TapNote(Ref<BookNote> note) {
  const SageBook::Note& rows = note->Rows();
  // All rows of a note share one id, so the first row stands for the whole note in the checks and
  // the request.
  const BookTextId id = rows[0].id;
  if (Store().book_info->CheckOpened(int(id))) {
    // An opened note with a single row is already readable on the page, so a tap on it does
    // nothing.
    if (rows.size() > 1)
      Instantiate<BookLargeMemoController>(screenTrans.Get()).Init(rows, note->object.LocalRotation().z);
  } else if (Store().book_info->CheckCanOpen(int(id))) {
    // The cover comes off only after the server has replied to the request.
    ApiManager::Instance()->Post(OpenSageBookTextApi(id), {*this, [this, note] { Play(OpenInfo(note)); }});
  } else {
    Instantiate<BookOpenConfirmWindow>(screenTrans.Get()).Init(rows);
  }
}

Task<> BookOfSageController::OpenInfo(Ref<BookNote> note) {
  AudioManager::Instance()->PlaySe("stickynote_tap_se");
  co_await note->Reveal();
  // The opened note may have been the character's last one waiting, so the marks on the icons are
  // worked out again.
  page->ShowIcons(place.chara);
}

void BookOfSageController::Describe(Description& d) {
  using T = BookOfSageController;
  d.Members<&T::backgroundImg, &T::screenTrans, &T::book, &T::cover, &T::leaf, &T::bookOpenEffects,
            &T::screenCurtainObj, &T::kuniTabRect, &T::page, &T::leafPage, &T::controls, &T::tabButtons, &T::arrows,
            &T::arrowIcons, &T::pagerMarks, &T::nowPageText, &T::OnBackButton, &T::OnKuniTab, &T::OnArrow>();
}
