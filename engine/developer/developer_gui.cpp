/*
 * Runs Dear ImGui as one visual in the overlay. Add collects callbacks, and OnLateUpdate drops
 * those without an owner, makes the ImGui context once the letters are ready and runs a frame as
 * long as some owner is running. The pointer handlers store what the finger does until GiveInput
 * passes it on just before NewFrame. Draw later turns the triangles that this frame has left in
 * ImGui into quads. ImGui counts from the upper left corner downwards and the visual from its
 * middle upwards, so positions are flipped between the two.
 */
#include "engine/developer/developer_gui.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/guard.h"
#include "engine/input/device.h"
#include "engine/input/pointer.h"
#include "engine/input/selectable.h"
#include "engine/text/font_files.h"
#include "engine/world.h"

namespace {

// Passes typed text and keys to the window that was touched last.
class Typing : public Selectable {
 public:
  void OnText(std::string_view text) override { ImGui::GetIO().AddInputCharactersUTF8(std::string(text).c_str()); }
  // Nothing here releases a key: RunFrame clears them all after the frame, so a press lasts for
  // one frame.
  void OnKey(Key key) override { ImGui::GetIO().KeysDown[int(key)] = true; }
};

void MapKeys(ImGuiIO& io) {
  constexpr std::pair<ImGuiKey, Key> keys[] = {{ImGuiKey_Backspace, Key::Backspace}, {ImGuiKey_Delete, Key::Delete},
                                               {ImGuiKey_LeftArrow, Key::Left},      {ImGuiKey_RightArrow, Key::Right},
                                               {ImGuiKey_Home, Key::Home},           {ImGuiKey_End, Key::End},
                                               {ImGuiKey_Enter, Key::Enter}};
  // ImGui looks its keys up in KeysDown through this map, so the index must be the one that OnKey
  // sets.
  for (const auto& [theirs, ours] : keys) io.KeyMap[theirs] = int(ours);
}

// Returns the part of a convex polygon that lies on one side of a line.
std::vector<Vertex> Cut(const std::vector<Vertex>& polygon, int axis, float at, float side) {
  std::vector<Vertex> kept;
  for (size_t i = 0; i < polygon.size(); ++i) {
    const Vertex &from = polygon[i], &to = polygon[(i + 1) % polygon.size()];
    // Distances from the line, positive on the part that is kept: a side of 1 keeps larger
    // coordinates, -1 smaller ones.
    const float fromInside = (from.position[axis] - at) * side, toInside = (to.position[axis] - at) * side;
    if (fromInside >= 0) kept.push_back(from);
    if (fromInside * toInside >= 0) continue;
    // From 30 inside to 10 outside, this is 30 / (30 + 10) = 0.75 of the way.
    const float share = fromInside / (fromInside - toInside);
    kept.push_back({Mix(from.position, to.position, share), Mix(from.uv, to.uv, share),
                    PackColour(Mix(UnpackColour(from.colour), UnpackColour(to.colour), share))});
  }
  return kept;
}

// Converts ImGui's triangles into the space of an object that covers the screen.
void AddTriangles(const ImDrawList& list, const ImDrawCmd& command, Mesh& mesh) {
  const Vec2 half = Screen::Size() / 2;
  const ImVec4 clip = command.ClipRect;
  for (unsigned first = command.IdxOffset; first < command.IdxOffset + command.ElemCount; first += 3) {
    std::vector<Vertex> corners;
    for (const unsigned i : {first, first + 1, first + 2}) {
      const ImDrawVert& corner = list.VtxBuffer[int(command.VtxOffset + list.IdxBuffer[int(i)])];
      corners.push_back({{corner.pos.x, corner.pos.y}, {corner.uv.x, corner.uv.y}, corner.col});
    }
    // The clip rectangle holds left, top, right and bottom in ImGui's coordinates, so the cuts
    // come before the flip.
    corners = Cut(Cut(Cut(Cut(corners, 0, clip.x, 1), 0, clip.z, -1), 1, clip.y, 1), 1, clip.w, -1);
    for (Vertex& corner : corners) corner.position = {corner.position.x - half.x, half.y - corner.position.y};
    // A fan around the first corner, each triangle a quad with its last corner doubled: 5 corners
    // give 3 quads, and fewer than 3 give none.
    for (size_t i = 2; i < corners.size(); ++i) mesh.Add({corners[0], corners[i - 1], corners[i], corners[i]});
  }
}

}  // namespace

void DeveloperGui::Add(const Component& owner, std::function<void()> draw) {
  Object& overlay = World::Current().Overlay();
  auto* gui = overlay.GetInChildren<DeveloperGui>();
  if (!gui) gui = &Object::Create("DeveloperGui", &overlay).Add<DeveloperGui>();
  gui->drawers_.push_back({owner, std::move(draw)});
}

DeveloperGui::DeveloperGui() { SetDrawKey({DrawLayer::Top, INT16_MAX}); }

DeveloperGui::~DeveloperGui() {
  if (context_) ImGui::DestroyContext(context_);
}

DeveloperGui::Letters DeveloperGui::LoadLetters(float size) {
  ImFontConfig plain;
  plain.OversampleH = 1;
  const std::string file = std::string(FontFiles::folder).append(FontFiles::japanese);
  auto fonts = std::make_shared<ImFontAtlas>();
  fonts->AddFontFromFileTTF(file.c_str(), size, &plain, fonts->GetGlyphRangesJapanese());
  unsigned char* alphas = nullptr;
  int width = 0, height = 0;
  fonts->GetTexDataAsAlpha8(&alphas, &width, &height);
  Bitmap picture(width, height);
  // Copies the alpha into all four bytes, 0x80 to 0x80808080, which is white multiplied by its
  // alpha, as a Bitmap holds it.
  std::transform(alphas, alphas + width * height, picture.Pixels(), [](uint32_t alpha) { return alpha * 0x01010101; });
  fonts->ClearTexData();
  return {std::move(fonts), std::move(picture)};
}

bool DeveloperGui::CreateContext() {
  const float scale = Screen::Size().y / Screen::CanvasSize().y;
  if (!loading_.valid()) loading_ = std::async(std::launch::async, LoadLetters, fontSize * scale);
  const bool isReady = loading_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  // A live renderer tries again in the next frame; otherwise get() below waits, so the windows are
  // there from the first frame.
  if (World::Current().renderer->isLive && !isReady) return false;
  Letters letters = loading_.get();
  fonts_ = std::move(letters.fonts);
  letters_ = std::make_shared<Texture>(std::move(letters.picture));
  context_ = ImGui::CreateContext(fonts_.get());
  ImGuiIO& io = ImGui::GetIO();
  io.IniFilename = nullptr;
  // Lets ImGui restart its indices within a long list; AddTriangles adds the offset.
  io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
  MapKeys(io);
  ImGui::GetStyle().ScaleAllSizes(2.5f * scale);  // makes controls large enough for fingers
  object.Fill();
  object.Add<Typing>();
  return true;
}

// ---- input

bool DeveloperGui::IsHitAt(Vec2 point) const {
  const Vec2 half = Screen::Size() / 2;
  // isShowing_ comes first, because context_ is null until the first frame.
  return isShowing_ && std::ranges::any_of(context_->Windows, [&](const ImGuiWindow* window) {
           return window->Active && !(window->Flags & ImGuiWindowFlags_NoMouseInputs) &&
                  window->Rect().Contains(ImVec2(point.x + half.x, half.y - point.y));
         });
}

void DeveloperGui::OnPointerDown(PointerEvent& event) {
  event.dragsAtOnce = true;
  finger_ = event.position;
  isPressed_ = true;
}

void DeveloperGui::OnDrag(PointerEvent& event) { finger_ = event.position; }
void DeveloperGui::OnPointerUp(PointerEvent&) { isPressed_ = false; }

void DeveloperGui::OnScroll(PointerEvent& event) {
  finger_ = event.position;
  ImGui::GetIO().MouseWheel += event.delta.y;
}

void DeveloperGui::GiveInput() {
  ImGuiIO& io = ImGui::GetIO();
  const Vec2 screen = Screen::Size();
  // The position counts while pressed, in the frame of the release, so that ImGui sees it over the
  // same control, and while scrolling. The exchange stands first because it must run in each
  // frame.
  const bool isPointing = std::exchange(wasPressed_, isPressed_) || isPressed_ || io.MouseWheel != 0;
  io.DisplaySize = {screen.x, screen.y};
  io.DeltaTime = std::max(Time::UnscaledDelta(), 0.001f);
  io.MousePos = isPointing ? ImVec2(finger_.x, screen.y - finger_.y) : ImVec2(-FLT_MAX, -FLT_MAX);
  io.MouseDown[0] = isPressed_;
}

// ---- frames

void DeveloperGui::OnLateUpdate() {
  std::erase_if(drawers_, [](const Drawer& one) { return !one.owner; });
  const bool isWanted = std::ranges::any_of(drawers_, [](const Drawer& one) { return one.owner->IsRunning(); });
  const bool shows = isWanted && (context_ || CreateContext());
  if (shows) RunFrame();
  // Also redraws once after the last window is gone, so that Draw leaves the mesh empty.
  if (std::exchange(isShowing_, shows) || shows) Redraw();
}

void DeveloperGui::RunFrame() {
  ImGuiIO& io = ImGui::GetIO();
  const bool wasTyping = io.WantTextInput;
  GiveInput();
  ImGui::NewFrame();
  // Owners are tested again, as an earlier drawer may have switched one off.
  for (const Drawer& one : std::vector(drawers_))  // a copy, because drawers may add others
    if (one.owner && one.owner->IsRunning()) Guard(&one.owner->object, one.draw);
  ImGui::ErrorCheckEndFrameRecover(nullptr);  // ends the windows that an exception has left open
  ImGui::Render();
  std::ranges::fill(io.KeysDown, false);
  if (io.WantTextInput != wasTyping) io.WantTextInput ? ShowKeyboard(object) : HideKeyboard();
}

void DeveloperGui::Draw(Mesh& mesh) {
  if (!isShowing_) return;
  // ImGui fills plain shapes from a white spot in the same picture, so they need no texture of
  // their own.
  mesh.Use(letters_);
  const ImDrawData& data = *ImGui::GetDrawData();
  for (int i = 0; i < data.CmdListsCount; ++i)
    for (const ImDrawCmd& command : data.CmdLists[i]->CmdBuffer) AddTriangles(*data.CmdLists[i], command, mesh);
}
