/*
 * Offers the answers of a choice, waits for one and stores the result as a condition parameter of
 * the scene. PlayWaitCommand copies the command's data into members, which the steps from
 * ShowAnswers to CloseAnswers share. WaitForAnswer polls selectFlag, and SelectButton clears it,
 * whether called by a tap or by automatic reading. Slots count from 0, but the buttons' numbers
 * count from 1.
 */
#include "story/reader/z8_selection_controller.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/player/story_texts.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/reading_time.h"
#include "story/reader/z8_chat_controller.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace story {

static const KnownComponent<Z8SelectionController> knownZ8SelectionController;

constexpr double fadeTime = 0.2, closingTime = 0.3;

void Z8SelectionController::Init() {
  selectFlag = false;
  Contents->object.SetActive(false);
  for (size_t slot = 0; slot < SelectionSlotCount(); ++slot) {
    selectContents[slot]->SetAlpha(0);
    selectText[slot]->SetAlpha(0);
  }
}

// Slots keep their own numbers: with texts in the first and third of three slots, the result is 0
// and 2.
std::vector<size_t> Z8SelectionController::GetVisibleSlots() const {
  std::vector<size_t> slots;
  for (size_t slot = 0; slot < SelectionSlotCount(); ++slot)
    if (!messages[slot].empty()) slots.push_back(slot);
  return slots;
}

Task<> Z8SelectionController::PlayWaitCommand(Command command) {
  const bool isChoice =
      command.Visit<SelectionCommandType::Show, SelectionCommandType::Probability>([this](const auto& choice) {
        newparam_name = choice.paramName;
        messages = choice.Messages();
      });
  if (!isChoice) command.LogUnregistered();
  // Without a visible answer there would be no button to end the wait, so the choice is passed
  // over.
  if (isChoice && !GetVisibleSlots().empty()) {
    const auto* gamble = command.As<SelectionCommandType::Probability>();
    // An ordinary choice must clear the chances left by an earlier Probability command.
    chances = gamble ? std::optional(gamble->Chances()) : std::nullopt;
    ShowAnswers();
    co_await WaitForAnswer(DrawAutomaticAnswer());
    co_await CloseAnswers();
  }
  co_await NextFrame();
}

void Z8SelectionController::FadeSlot(size_t slot, float alpha) {
  FadeTo(*selectContents[slot], alpha, fadeTime);
  FadeTo(*selectText[slot], alpha, fadeTime);
}

void Z8SelectionController::ShowAnswers() {
  Player().menuController->CloseButton();  // the open menu would cover the lowest answer
  Contents->object.SetActive(true);
  // The buttons stay locked until secondsToNotice has passed, so a tap still meant for the text
  // can't choose an answer.
  Contents->SetInteractable(false);
  for (size_t slot = 0; slot < SelectionSlotCount(); ++slot) {
    Image& button = *selectContents[slot];
    button.object.SetActive(!messages[slot].empty());
    if (messages[slot].empty()) continue;
    button.SetSprite(selection_back_spr[0]);
    KillTweensOf(button.object);
    // A button chosen earlier was left enlarged by CloseAnswers.
    button.object.SetLocalScale(1);
    selectText[slot]->SetText(Util::SelfNameTransForm(messages[slot]));
    FadeSlot(slot, 1);
  }
}

std::optional<size_t> Z8SelectionController::DrawAutomaticAnswer() const {
  // A choice with chances is left to the player even during automatic reading.
  if (chances || !Manager::Store().storyIsAuto) return std::nullopt;
  if (Util::LoadInt(Util::PPKeys::STORY_AUTO_SELECT, 1) != 1) return std::nullopt;
  const std::vector<size_t> slots = GetVisibleSlots();
  return slots[size_t(Random::Shared().Int(0, int(slots.size())))];
}

Task<> Z8SelectionController::WaitForAnswer(std::optional<size_t> automatic) {
  const bool stopsSkip = Player().StopSkipAtSelection();
  // If skipping stops here, the button is disabled until an answer is given; otherwise a skip ends
  // the loop with select_num empty and no parameter set.
  if (stopsSkip) Player().menuController->SetSkipUsable(false);
  select_num.reset();
  selectFlag = true;
  for (const double start = Time::Now(); selectFlag && (stopsSkip || !Player().skip_flag); co_await NextFrame()) {
    const double waited = Time::Now() - start;
    if (waited > secondsToNotice) Contents->SetInteractable(true);
    // The player has switched automatic reading off, to choose the answer themselves.
    if (!Manager::Store().storyIsAuto) automatic.reset();
    if (automatic && waited > AUTO_SELECT_WAIT_TIME) SelectButton(int(*automatic) + 1);
  }
  // Needed when a skip ended the loop: a late tap must no longer count.
  selectFlag = false;
  if (stopsSkip) Player().menuController->SetSkipUsable(true);
}

void Z8SelectionController::SelectButton(int selectionNumber) {
  const auto slot = size_t(selectionNumber - 1);
  // A second tap is ignored, and number 0 wraps round to a huge slot, so this test rejects it as
  // well.
  if (!selectFlag || slot >= SelectionSlotCount()) return;
  selectFlag = false;
  select_num = slot;
  selectContents[slot]->SetSprite(selection_back_spr[1]);
  // With chances the value is 1 for success and 0 for failure. A chance of 30.7 is cut to 30, so
  // draws of 0 to 29 succeed; without chances the value is the slot.
  const int value = chances ? float(Random::Shared().Int(0, 100)) < std::trunc((*chances)[slot]) : int(slot);
  Player().SetConditionParam(newparam_name, value);
}

Task<> Z8SelectionController::CloseAnswers() {
  constexpr float chosenScale = 1.3;
  if (select_num) {
    Player().ChatController->AddLogSelection(selectText[*select_num]->GetText());
    ScaleTo(selectContents[*select_num]->object, chosenScale, closingTime);
  }
  // The chosen answer fades too, while it grows. The fade takes 0.2 seconds and the growth 0.3, so
  // the wait below covers both.
  for (const size_t slot : GetVisibleSlots()) FadeSlot(slot, 0);
  co_await Seconds(closingTime);
  Contents->object.SetActive(false);
  Player().TouchScreen();
}

void Z8SelectionController::Describe(Description& d) {
  using T = Z8SelectionController;
  d.Members<&T::Contents, &T::selectContents, &T::selectText, &T::selection_back_spr, &T::SelectButton>();
}

}  // namespace story
