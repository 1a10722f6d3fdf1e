// For developers: the clock of a live stream, notes about moments in it, and the strength of the vibration when a heart
// is tapped.
#pragma once

#include "engine/component.h"

class ScrollView;
class Slider;
class Text;

namespace AF2025 {

class CommentController;

class DebugController : public Component {
 public:
  // Returns null in the players' version. The object exists until the scene ends.
  static DebugController* CreateDebugUI(Object& parent, CommentController& comments);

  void ShowChoiceTime();
  void ShowChoiceIndexMemo(int index);

  void TouchDebugButton();
  void TouchMemoTime();
  void TouchMemoClean();
  void TouchHapticViewButton();
  void SlideHeartTouchVibration(int which);

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Object& AddMemo(const std::string& text);
  void UpdateDebugMenuHeartTouchInfo();

  Ref<Object> panel, memoList, hapticView;
  Ref<Text> timeText, hapticButtonText;
  Ref<ScrollView> memoScroll;
  std::vector<Ref<Slider>> vibrationSliders;  // intensity, duration, sharpness
  std::vector<Ref<Text>> vibrationTexts;
  Ref<CommentController> comments;
  std::vector<Ref<Object>> memoTimeObjects;
};

class DebugMemo : public Component {
 public:
  static void Describe(Description& d);
  Ref<Text> text;
};

}  // namespace AF2025
