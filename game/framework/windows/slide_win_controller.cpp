/*
 * Shows a list of pictures one page at a time. Init prepares the window and loads the first
 * picture, and Open shows it. From then on SwipeIndex changes `index` and fades the old page out,
 * AwaitPage shows the loading sign until the picture is there, and ShowPage fades it in. A step
 * beyond the last page closes the window.
 */
#include "framework/windows/slide_win_controller.h"

#include <fmt/format.h>

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/control_sound.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_button_slide.h"
#include "framework/windows/z8_window.h"
#include "resources/resource_manager.h"

static const KnownComponent<SlideWinController> knownSlideWinController;

constexpr double slideSeconds = 0.2;
constexpr double bobSeconds = 0.35;
constexpr float bobWay = 10;

void SlideWinController::Init(std::vector<std::string> slideNames, Callback<> callback, bool closeButtonActive,
                              bool isPageActive, Manager::CommonSE slideSe, Manager::CommonSE closeButtonSe,
                              const std::optional<SliderWinCloseButtonUISetting>& closeButtonUISetting) {
  object.SetActive(false);
  // Stored before the check for an empty list, because CloseWin runs it at the end.
  this->callback = std::move(callback);
  slide_names = std::move(slideNames);
  if (slide_names.empty()) return CloseWin();
  // This is the index of the last page, not the number of pages: three names give 2. A single name
  // gives 0, which turns off swiping, both arrows and the page count.
  slide_count = int(slide_names.size()) - 1;
  hit_end = closeButtonActive;
  click_slide_se = slideSe;
  close_button_se = closeButtonSe;
  Ref(close_button->Get<Z8Button>())->SetClickSe(closeButtonSe);
  if (closeButtonUISetting) SetUpCloseButton(*closeButtonUISetting);
  // Starts invisible, so that ShowPage can fade the first page in.
  main_group->SetAlpha(0);
  auto& slides = *Ref(main_slide->object.Get<Z8ButtonSlide>());
  slides.SetOn(slide_count > 0);
  slides.OnSlide.Add(*this, [this](const PointerEvent& data) { Slide(data); });
  pageCountText->object.Parent()->SetActive(isPageActive && slide_count > 0);
  RefreshButtonView();
  LetArrowsBob();
  Manager::ResourceManager::Instance()->LoadSpritesbyList({slide_names[0]}, {*this, [this] { Open(); }});
}

void SlideWinController::SetUpCloseButton(const SliderWinCloseButtonUISetting& setting) {
  closeButtonImage->SetSprite(setting.CloseButtonSprite);
  closeButtonImage->SetNativeSize();
  closeButtonText->SetFont(setting.FontAsset);
  closeButtonText->SetMaterial(setting.FontMaterial);
  closeButtonText->SetFontSize(float(setting.FontSize));
  closeButtonText->SetColour(setting.TextColor);
}

void SlideWinController::LetArrowsBob() {
  // Each arrow swings between its own place and one 10 further out, without end.
  for (const auto& [arrow, way] : {std::pair(left_butt, -bobWay), std::pair(rigth_butt, bobWay)})
    MoveXTo(*arrow, arrow->LocalPosition().x + way, bobSeconds).SetLoops(-1, Loop::BackAndForth);
}

void SlideWinController::Open() {
  ShowPage();
  this_win->Open();
  close_button->Add<BackKeyBinding>().SetOverScene();
  if (!hit_end) rigth_butt->Add<BackKeyBinding>();  // without a close button, the back key turns the pages
  Manager::ResourceManager::Instance()->Prefetch(slide_names);
}

// ---- pages

void SlideWinController::Slide(const PointerEvent& data) {
  // Swipes are ignored from a page turn until ShowPage clears `sliding`. SwipeIndex doesn't check
  // it, so direct calls turn further pages while one is loading.
  if (!sliding) SwipeIndex(data.delta.x > 0 ? 1 : -1);
}

void SlideWinController::SwipeIndex(int step) {
  PlayControlSound(click_slide_se);
  // With three pages, a step of 1 from index 2 gives 3, which is more than 2, and closes the
  // window. A step back from the first page stays at 0 and shows that page again.
  if (index + step > slide_count) return CloseWin();
  index = std::max(index + step, 0);
  sliding = true;
  // A picture still on its way for the page being left must not call ShowPage during the fade.
  request.Cancel();
  FadePage(0).OnComplete([this] { AwaitPage(); });
  RefreshButtonView();
}

// Shows an empty page until the picture is loaded. The player can go on turning pages meanwhile, or close the window.
void SlideWinController::AwaitPage() {
  main_slide->SetOn(false);
  loading->SetActive(true);
  FadeIn();
  Manager::ResourceManager::Instance()->GetSprite(slide_names[index],
                                                  {request.Renew(), [this](const auto&) { ShowPage(); }});
}

void SlideWinController::ShowPage() {
  sliding = false;
  loading->SetActive(false);
  main_slide->SetOn(true);
  // The picture has been loaded by now: the first by LoadSpritesbyList in Init, the others by
  // GetSprite in AwaitPage.
  main_slide->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(slide_names[index], false));
  main_slide->SetNativeSize();
  if (slide_count == 0) PutCloseButtonBelow(main_slide->object);
  FadeIn();
}

// Puts the close button below the page, for windows without arrows there.
void SlideWinController::PutCloseButtonBelow(const Object& page) {
  constexpr float gap = 40;
  // Takes the page's position as its middle. A page at 0 with a height of 600 ends at -300; a
  // button 80 high then has its middle at -300 - 40 - 40 = -380.
  const float lowerEdge = page.AnchoredPosition().y - page.Size().y / 2;
  close_button->SetAnchoredPosition({0, lowerEdge - gap - close_button->Size().y / 2});
}

void SlideWinController::FadeIn() {
  pageCountText->SetText(fmt::format("{} / {}", index + 1, slide_names.size()));
  FadePage(1);
}

Tween SlideWinController::FadePage(float alpha) {
  // Fading in and out change the same alpha, so a fade that is still running has to stop first.
  KillTweensOf(*main_group);
  return FadeTo(*main_group, alpha, slideSeconds);
}

void SlideWinController::RefreshButtonView() {
  left_butt->SetActive(index > 0);
  rigth_butt->SetActive(index < slide_count);
  // Without closeButtonActive the button appears on the last page only, so the player has to turn
  // through all the pages.
  close_button->SetActive(hit_end || index >= slide_count);
}

// ---- closing

void SlideWinController::CloseWin() {
  // An extra tap has turned to the last page, which the player hasn't seen yet.
  const bool isUnread = !hit_end && main_group->Alpha() < 1;
  // isUnread is tested first, so a refused call leaves `close` false and a later one can still
  // close the window.
  if (isUnread || std::exchange(close, true)) return;
  this_win->Close([this] {
    Destroy(object);
    if (callback) callback();
  });
}

void SlideWinController::OnClickCurtain() {
  // While the close button is hidden, a tap beside the window mustn't close it either.
  if (!close_button->IsActiveSelf()) return;
  PlayControlSound(close_button_se);
  CloseWin();
}

void SlideWinController::Describe(Description& d) {
  using T = SlideWinController;
  d.Members<&T::this_win, &T::main_slide, &T::main_group, &T::close_button, &T::left_butt, &T::rigth_butt, &T::loading,
            &T::pageCountText, &T::closeButtonImage, &T::closeButtonText>();
  d.Members<&T::SwipeIndex, &T::CloseWin, &T::OnClickCurtain>();
}
