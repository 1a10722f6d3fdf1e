/*
 * Creates notice windows from named templates and runs a callback once the player has left by the
 * button that leads on. Go only sets a flag and closes; OnClosed then decides by the flag whether
 * to call onGo.
 */
#include "caulis/ordeal/confirm_window.h"

#include "data/master/server_now.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"

namespace Home {

using Window = OrdealRoomChallengePreparationBaseConfirmWindow;

static const KnownComponent<Window> knownWindow;

Window& Window::Open(std::string_view name, Object& parent, Callback<> onGo) {
  Window& window = *Instantiate(TemplateNamed(name), &parent).Get<Window>();
  window.onGo = std::move(onGo);
  window.window->Open();
  return window;
}

// Fewer descriptions than text fields leave the other fields as they are in the template; more
// make at() throw.
void Window::SetDescription(const std::vector<std::string>& descriptions) {
  for (size_t i = 0; i < descriptions.size(); ++i) _descriptionTexts.at(i)->SetText(descriptions[i]);
}

void Window::Go() {
  goes = true;
  Close();
}

void Window::OnClosed() {
  if (goes) onGo();
}

void Window::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Window::_descriptionTexts, &Window::Go>();
}

void OpenEventEndConfirmWindow(Object& parent, DateTime eventEndTime, Callback<> onOk) {
  // At the exact end time the notice still opens. After it, onOk is dropped without being called.
  if (Manager::ServerNow() > eventEndTime) return Manager::EventEndWindow::Show();
  Manager::AudioManager::Instance()->PlaySe(Manager::CommonSE::enter);
  Window::Open("Caulis::EventEndWindow", parent, std::move(onOk))
      .SetDescription({eventEndTime.ToText("'<color=#ff1568>イベント開催期間：'yyyy年MM月dd日 HH:mm'まで</color>'")});
}

}  // namespace Home
