/*
 * Shows a question with its answers and waits for the player to choose. PlayWaitCommand fills the
 * panel, fades it in and sleeps until UserSelectionCallback puts a number into _selectIndex, which
 * is all that connects the two. Init hides the panel before its first use.
 */
#include "minigames/af2025/live/stream_story_selection_command.h"

#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/layout.h"
#include "framework/controls/tap_block.h"
#include "framework/reading_time.h"

namespace AF2025 {

static const KnownComponent<StreamStorySelectionCommand> knownStreamStorySelectionCommand;

constexpr double fadeSeconds = 0.25;

void StreamStorySelectionCommand::Init() {
  _selectionRootObj->SetAlpha(0);
  _selectionRootObj->object.SetActive(false);
}

Task<int> StreamStorySelectionCommand::PlayWaitCommand(story::SelectionCommandType::Show choice, std::string question) {
  constexpr float _threeSelectionGap = 20, _twoSelectionGap = 61;
  // Otherwise the answer to the previous question would end the wait below at once.
  _selectIndex.reset();
  _questionText->SetText(question);
  const auto messages = choice.Messages();
  for (int i = 0; const Ref<Text>& label : _selectionTexts) {
    const std::string& message = messages[i++];
    // An empty message hides its whole button, so a question may have fewer answers than there are
    // buttons.
    label->object.Parent()->SetActive(!message.empty());
    label->SetText(message);
  }
  _selectionLayout->SetSpacing(choice.message3.empty() ? _twoSelectionGap : _threeSelectionGap);

  // The previous question may still be fading out, and the end of that fade would hide the panel
  // again.
  KillTweensOf(*_selectionRootObj);
  _selectionRootObj->object.SetActive(true);
  FadeTo(*_selectionRootObj, 1, fadeSeconds);
  {
    // Ignores taps at first, as the player may still be tapping hearts at this place.
    const TapBlock untilNoticed(_selectionRootObj);
    co_await Seconds(secondsToNotice);
  }
  co_await Until([this] { return _selectIndex.has_value(); });
  ClearSelection();
  co_return *_selectIndex;
}

void StreamStorySelectionCommand::UserSelectionCallback(int number) {
  // Only the first tap counts, even if another follows during the fade. Button 2 is stored as 1.
  if (!_selectIndex) _selectIndex = number - 1;
}

void StreamStorySelectionCommand::ClearSelection() {
  // Lets callers clear at any time, including when no question is open.
  if (!_selectionRootObj->object.IsActive()) return;
  _selectionRootObj->SetInteractable(false);
  KillTweensOf(*_selectionRootObj);
  FadeTo(*_selectionRootObj, 0, fadeSeconds).OnComplete([this] { _selectionRootObj->object.SetActive(false); });
}

void StreamStorySelectionCommand::Describe(Description& d) {
  using T = StreamStorySelectionCommand;
  d.Members<&T::_selectionRootObj, &T::_questionText, &T::_selectionTexts, &T::_selectionLayout,
            &T::UserSelectionCallback>();
}

}  // namespace AF2025
