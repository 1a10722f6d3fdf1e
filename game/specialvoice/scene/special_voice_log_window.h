// SpecialVoiceLogWindow: lists the lines since the special voice was last started.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class ScrollView;
class Text;
class Z8Window;

class SpecialVoiceLogWindow : public Component {
 public:
  void Init(const std::string& mainTitle);
  void OpenLog();
  void CloseLog();
  // icons: numbers or names of characters. Without a speaker, the line counts as narration.
  void AddLog(const std::string& text, const std::string& charaName, const std::string& voiceName,
              const std::vector<std::string>& icons, bool isPlayerTalk);
  void DeleteAllLog();

  static void Describe(Description& d);

 private:
  void ScrollToEnd();

  Ref<Z8Window> thisWindow;
  Ref<ScrollView> logScroll;
  Ref<Object> logParent;
  Ref<Text> logTitleMain;
  Tween scrolling;
};
