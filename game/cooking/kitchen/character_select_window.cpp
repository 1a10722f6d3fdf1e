/*
 * Holds one pending choice, which the grid changes and the OK button passes to the caller. ReInit
 * adds the row of faces and a closing callback, then goes through the same Init, so both uses
 * share the selection and the opening. The tutorial starts from the callback given to Open.
 */
#include "cooking/kitchen/character_select_window.h"

#include "cooking/common/character_grid.h"
#include "cooking/common/face_row.h"
#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Cooking {

using Window = CharacterSelectWindow;

void Window::Init(CharaId chara, Callback<CharaId> onChoose) {
  executeCallback = std::move(onChoose);
  characters->Init(GuestLook, {*this, [this](CharaId id) { SetCharaid(id); }});
  SetCharaid(chara);
  window->Open([this] {
    // ReInit activates this view before it calls Init, so the check passes when the dish is ready.
    if (reSelectView->IsActive() && Kitchen().cooking_data.NeedTutorial()) OpenTutorial();
  });
}

void Window::ReInit(CharaId chara, FoodId food, Taste taste, Callback<CharaId> onChoose, Callback<> onClose) {
  closeCallback = std::move(onClose);
  heading->SetText("だれに振る舞う？");
  reSelectView->SetActive(true);
  faces->Show(FacesOf(food, taste));
  // Adds to the current size, so a second ReInit on the same window would enlarge the frame again.
  frame->SetSize(frame->Size() + Vec2{0, reSelectView->Size().y});
  Init(chara, std::move(onChoose));
}

void Window::SetCharaid(CharaId chara) {
  saveCharaId = chara;
  characters->Mark({chara});
}

void Window::OnOkButton() {
  // Runs before Close, so the caller knows the choice by the time OnClosing runs.
  executeCallback(saveCharaId);
  Close();
}

void Window::OpenTutorial() {
  const auto& guide = MiniTutorialController::Instance();
  if (!guide) return;
  // The spoken name, the arrow and the highlight share this id, so they agree on the character.
  constexpr CharaId hungryOne{2};
  guide->AddInfo({{.serifu = fmt::format("ほれ、{}が我らよりも腹を空かせておる。\n今日はこの料理を譲ってやるかの。",
                                         NameOf(hungryOne)),
                   .mini_pos = {-214, -572},
                   .arrow_pos = PointOver(characters->Cell(hungryOne).object),
                   .arrow_pos_ref = PosRef::down,
                   .serifu_pos_ref = PosRef::up,
                   .copy_highlight_images = {characters->Cell(hungryOne).object},
                   .return_all_images = true,
                   .restrict_tap_highlight = true},
                  {.arrow_pos = PointOver(*okButtonRect),
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {okButtonRect},
                   .return_all_images = true,
                   .restrict_tap_highlight = true}});
  MiniTutorialController::SkipIfRunning();
}

void Window::Describe(Description& d) {
  using T = Window;
  PassingWindow::Describe(d);
  d.Members<&T::frame, &T::heading, &T::characters, &T::faces, &T::reSelectView, &T::okButtonRect, &T::OnOkButton>();
}

}  // namespace Cooking
