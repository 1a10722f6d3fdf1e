/*
 * Collects log lines in a bounded list and draws them with Dear ImGui. Hear and DrawLines may run
 * on different threads, so both lock the mutex before they touch the lines.
 */
#include "boot/debug/menu/log_console.h"

#include <imgui/imgui.h>

#include "engine/developer/developer_gui.h"
#include "engine/object.h"
#include "resources/debug_object.h"

void DebugLogConsole::OnCreate() {
  DeveloperGui::Add(*this, [this] { Draw(); });
}

void DebugLogConsole::Hear(Log::Level level, std::string_view text) {
  constexpr size_t keptLines = 300, keptBytes = 600;
  const std::scoped_lock lock(mutex);
  lines.push_back({level, std::string(text.substr(0, keptBytes))});
  // The 301st line pushes out the oldest.
  if (lines.size() > keptLines) lines.pop_front();
}

void DebugLogConsole::Draw() {
  const auto rect = DebugObject::GetRect(0, 330, 700, 520);
  ImGui::SetNextWindowPos({rect.left, rect.top}, ImGuiCond_FirstUseEver);
  ImGui::SetNextWindowSize({rect.width, rect.height}, ImGuiCond_FirstUseEver);
  bool isOpen = true;
  if (ImGui::Begin("Log", &isOpen)) DrawLines();
  // ImGui wants End even when Begin has returned false, as for a collapsed window.
  ImGui::End();
  if (!isOpen) object.SetActive(false);
}

void DebugLogConsole::DrawLines() {
  const ImVec4 colours[] = {{1, 1, 1, 1}, {1, 0.85f, 0.3f, 1}, {1, 0.4f, 0.4f, 1}};  // by level
  // Hear locks the same mutex, which isn't recursive, so nothing below should write to the log.
  const std::scoped_lock lock(mutex);
  if (ImGui::Button("Clear")) lines.clear();
  ImGui::SameLine();
  ImGui::Checkbox("Info", &showsInfo);
  ImGui::BeginChild("Lines");
  ImGui::SetWindowFontScale(0.75f);
  ImGui::PushTextWrapPos();
  for (const auto& [level, text] : lines)
    if (showsInfo || level != Log::Level::Info) ImGui::TextColored(colours[int(level)], "%s", text.c_str());
  ImGui::PopTextWrapPos();
  // Scrolls along with new lines unless the reader has scrolled up.
  if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) ImGui::SetScrollHereY(1);
  ImGui::EndChild();
}
