/*
 * Shows a question in a window and lets the caller wait for the answer, unless a stored setting
 * makes asking needless. AskOnce checks the setting, then AskOnceWindow::Open fills the window and
 * returns an answer that is given when the window closes.
 */
#include "events/story_rally/common/ask_once.h"

#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/toggle.h"
#include "events/story_rally/common/rally_services.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/storage/settings.h"

namespace StoryRally {

Task<bool> AskOnce(Ref<Object> parent, Question question) {
  // The setting holds an event id, so a tick from another event doesn't match and the question is
  // asked again. Without a stored tick the value is -1.
  if (Util::LoadInt(question.settingKey, -1) == int(CurrentEvent())) co_return true;
  co_return co_await Instantiate<AskOnceWindow>(parent.Get()).Open(question);
}

Answer<bool> AskOnceWindow::Open(const Question& question) {
  settingKey = question.settingKey;
  titleText->SetText(question.title);
  messageText->SetText(question.text);
  constexpr Vec2 withoutPictures{0, 50};
  if (question.pictures.empty()) messageText->object.SetAnchoredPosition(withoutPictures);
  ShowFirst(pictures, int(question.pictures.size()));
  for (size_t i = 0; i < std::min(pictures.size(), question.pictures.size()); ++i)
    ShowSprite(*pictures[i], question.pictures[i]);
  // Advice counts as agreed from the start, so closing it gives true and can store the tick
  // without OnOk.
  isAgreed = question.isAdvice;
  if (question.isAdvice) {
    okButton->SetActive(false);
    beside->OnClick.Add(*this, [this] { Close(); });
    cancelButton->SetAnchoredPosition({0, cancelButton->AnchoredPosition().y});
    cancelText->SetText("閉じる");
    checkText->SetText("このイベント中は表示しない");
  }
  window->Open();
  return answer;
}

void AskOnceWindow::OnOk() {
  isAgreed = true;
  Close();
}

void AskOnceWindow::OnClosing() {
  // A refusal leaves the answer to OnClosed, which gives false. It also ignores a ticked box,
  // because a stored tick would make AskOnce return true for the rest of this event.
  if (!isAgreed) return;
  if (check->IsChecked()) {
    Util::SaveInt(settingKey, int(CurrentEvent()));
    Util::Save();
  }
  answer.Give(true);
}

void AskOnceWindow::Describe(Description& d) {
  using T = AskOnceWindow;
  PassingWindow::Describe(d);
  d.Members<&T::titleText, &T::messageText, &T::pictures, &T::check, &T::checkText, &T::cancelText, &T::cancelButton,
            &T::okButton, &T::beside, &T::OnOk>();
}

}  // namespace StoryRally
