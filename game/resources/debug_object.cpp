/*
 * Draws developers' labels and buttons with Dear ImGui, each in a small window of its own.
 * OnCreate registers a callback that runs OnGUIAction, and that action calls Label and Button with
 * rectangles from GetRect. Scale is the basis of both the rectangles and the font size, so they
 * grow together.
 */
#include "resources/debug_object.h"

#include <imgui/imgui.h>

#include "engine/developer/developer_gui.h"
#include "engine/draw/screen.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

void DebugObject::OnCreate() {
  // OnGUIAction is looked up at each call, so it may be assigned after the component was added.
  DeveloperGui::Add(*this, [this] {
    if (OnGUIAction) OnGUIAction();
  });
}

// Where the setting was never stored, the default of 1 keeps the overlays hidden.
bool DebugObject::IsShow() { return Util::IsDebug() && Util::LoadInt(Util::PPKeys::DEBUG_UI_HIDE, 1) == 0; }

// ---- measures

Vec2 DebugObject::ScreenSize() { return Screen::Size(); }

// The smaller ratio wins, so that the whole design area fits: 1080 x 1920 gives 1.5, 1440 x 1280
// gives 1.
float DebugObject::Scale(Vec2 screen) { return std::min(screen.x / defaultScreenWidth, screen.y / defaultScreenHight); }

DebugObject::GuiStyle DebugObject::Style(Vec2 screen) { return {int(Scale(screen) * fontDefaultSize)}; }

// Flips y, as pixels count downwards. On 720 x 1280, (0, 425, 200, 90) gives left 360 - 100 = 260
// and top 640 - 470 = 170.
DebugObject::GuiRect DebugObject::GetRect(float x, float y, float width, float height, Vec2 screen) {
  const float scale = Scale(screen);
  return {screen.x / 2 + scale * (x - width / 2), screen.y / 2 - scale * (y + height / 2), scale * width,
          scale * height};
}

// ---- widgets

namespace {

// A window without a frame in the overlays' style, open while this object lives.
class Area {
 public:
  Area(DebugObject::GuiRect rect, ImGuiWindowFlags flags) {
    const auto [fontSize, background, text] = DebugObject::Style();
    ImGui::SetNextWindowPos({rect.left, rect.top});
    ImGui::SetNextWindowSize({rect.width, rect.height});
    ImGui::PushStyleColor(ImGuiCol_WindowBg, ImVec4(background.r, background.g, background.b, background.a));
    ImGui::PushStyleColor(ImGuiCol_Text, ImVec4(text.r, text.g, text.b, text.a));
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, ImVec2(0, 0));
    // The position serves as the window's ID, so two widgets with the same upper left corner would
    // share one window.
    ImGui::Begin(fmt::format("##{},{}", rect.left, rect.top).c_str(), nullptr,
                 flags | ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    ImGui::SetWindowFontScale(float(fontSize) / ImGui::GetFont()->FontSize);
  }
  ~Area() {
    ImGui::End();
    ImGui::PopStyleVar();
    // Must match the two colours pushed in the constructor.
    ImGui::PopStyleColor(2);
  }
  Area(const Area&) = delete;
};

}  // namespace

void DebugObject::Label(GuiRect rect, const std::string& text) {
  const Area area(rect, ImGuiWindowFlags_NoInputs);
  const ImVec2 size = ImGui::CalcTextSize(text.c_str(), nullptr, false, rect.width);
  // A text taller than its rectangle starts at the top edge instead of above it.
  ImGui::SetCursorPos({(rect.width - size.x) / 2, std::max((rect.height - size.y) / 2, 0.f)});
  // Passing the text through "%s" keeps percent signs in it from being read as formats.
  ImGui::TextWrapped("%s", text.c_str());
}

bool DebugObject::Button(GuiRect rect, const std::string& text) {
  const Area area(rect, ImGuiWindowFlags_None);
  return ImGui::Button(text.c_str(), {rect.width, rect.height});
}
