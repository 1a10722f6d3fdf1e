/*
 * Builds the log out of rows under logParent and shows it in a window. Adding a line and opening
 * the window both end in ScrollToEnd, so the newest line is in view either way.
 */
#include "specialvoice/scene/special_voice_log_window.h"

#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "story/backlog/log_block_controller.h"
#include "story/reader/z8_title_controller.h"
#include "util/debug.h"

using story::LogBlockController;
using story::LogRow;

static const KnownComponent<SpecialVoiceLogWindow> knownSpecialVoiceLogWindow;

void SpecialVoiceLogWindow::Init(const std::string& mainTitle) {
  Debug::LogFormat("mainTitle:{}", mainTitle);
  logTitleMain->SetText(story::TitleText(mainTitle));
}

void SpecialVoiceLogWindow::ScrollToEnd() {
  // Lines may follow each other within the 0.2 seconds of a scroll. Without the Kill, two tweens
  // would then set the same position. The value 0 stands for the end of the list.
  scrolling.Kill();
  scrolling = TweenTo(*logScroll, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, 0, 0.2);
}

void SpecialVoiceLogWindow::OpenLog() {
  ScrollToEnd();
  thisWindow->Open();
}

void SpecialVoiceLogWindow::CloseLog() {
  LogBlockController::StopLogVoice();
  thisWindow->Close();
}

void SpecialVoiceLogWindow::AddLog(const std::string& text, const std::string& charaName, const std::string& voiceName,
                                   const std::vector<std::string>& icons, bool isPlayerTalk) {
  // The kind of row and the Init call below must agree, so both depend on charaName being empty.
  // Narration drops voiceName, icons and isPlayerTalk.
  LogBlockController& row = LogBlockController::Add(charaName.empty() ? LogRow::monologue : LogRow::normal, *logParent);
  if (charaName.empty())
    row.InitMonologue(text);
  else if (isPlayerTalk)
    row.InitPlayerLog(charaName, text);
  else
    row.Init(charaName, LogBlockController::SpeakerIcons(icons), text, voiceName, false, false);
  ScrollToEnd();
}

void SpecialVoiceLogWindow::DeleteAllLog() { DestroyChildren(*logParent); }

void SpecialVoiceLogWindow::Describe(Description& d) {
  using T = SpecialVoiceLogWindow;
  d.Members<&T::thisWindow, &T::logScroll, &T::logParent, &T::logTitleMain, &T::CloseLog>();
}
