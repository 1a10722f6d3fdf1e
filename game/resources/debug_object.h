// DebugObject: a developers' overlay in immediate mode, laid out for 720 x 1280 and scaled to the screen.
//
//   overlay.Add<DebugObject>().OnGUIAction = [this] {
//     if (DebugObject::Button(DebugObject::GetRect(0, 425, 200, 90), "再抽選")) Draw();
//   };
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class DebugObject : public Component {
 public:
  static constexpr float fontDefaultSize = 28, defaultScreenWidth = 720, defaultScreenHight = 1280;

  struct GuiRect {  // in pixels, from the screen's upper left corner
    float left, top, width, height;
    bool operator==(const GuiRect&) const = default;
  };
  struct GuiStyle {  // texts are centred both ways
    int fontSize;
    Colour background{0.5f, 0.5f, 0.5f, 0.9f}, text{0, 0, 0, 1};
  };

  std::function<void()> OnGUIAction;  // runs in every frame in which the object is shown

  static bool IsShow();  // whether developers' overlays are visible, which the title's debug menu switches

  static float Scale(Vec2 screen = ScreenSize());
  static GuiStyle Style(Vec2 screen = ScreenSize());
  // x and y are the rectangle's centre in design units, measured from the screen's centre, with y upwards.
  static GuiRect GetRect(float x, float y, float width, float height, Vec2 screen = ScreenSize());

  // Label and Button may only be called inside OnGUIAction.
  static void Label(GuiRect rect, const std::string& text);
  static bool Button(GuiRect rect, const std::string& text);  // true when it is clicked

  void OnCreate() override;

 private:
  static Vec2 ScreenSize();
};
