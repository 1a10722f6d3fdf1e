// DeveloperGui: windows for developers, written in immediate mode with Dear ImGui. They lie above everything, take the
// taps that fall on them, and cost nothing while nobody draws any. Positions are pixels from the upper left corner.
//
//   #include <imgui/imgui.h>
//   DeveloperGui::Add(*this, [this] {
//     ImGui::Begin("Stamina");
//     if (ImGui::Button("回復")) Recover();
//     ImGui::End();
//   });
#pragma once

#include <future>

#include "engine/draw/visual.h"

class DeveloperGui : public Visual {
 public:
  // `draw` runs once in every frame in which its owner is on and shown.
  static void Add(const Component& owner, std::function<void()> draw);

  static constexpr float fontSize = 28;  // on a screen 1280 pixels high; it grows with the screen

  DeveloperGui();
  ~DeveloperGui() override;

  bool IsHitAt(Vec2 point) const override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void OnLateUpdate() override;

 private:
  struct Drawer {
    Ref<const Component> owner;
    std::function<void()> draw;
  };
  struct Letters {
    std::shared_ptr<struct ImFontAtlas> fonts;
    Bitmap picture;  // upside down, as are the library's texture coordinates
  };
  static Letters LoadLetters(float size);
  bool CreateContext();  // false while the letters are still being made
  void GiveInput();
  void RunFrame();
  void Draw(Mesh& mesh) override;

  struct ImGuiContext* context_ = nullptr;  // created for the first frame
  std::future<Letters> loading_;            // the letters are made on another thread, which takes several frames
  std::shared_ptr<struct ImFontAtlas> fonts_;
  std::vector<Drawer> drawers_;
  Asset<Texture> letters_;
  Vec2 finger_;
  bool isPressed_ = false, wasPressed_ = false, isShowing_ = false;
};
