// LogView: the window that lists what was said and shown in the last turns.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_log.h"

class Image;
class ScrollView;
class Sprite;
class Text;
class Z8Window;

namespace Ikusei {

class LogObject : public Component {
 public:
  void SetLog(const LogInfo& info);
  static void Describe(Description& d);

 private:
  float ShowSpeech(const LogInfo& info);  // returns the row's height
  size_t ShowIcons(const LogInfo& info);  // returns the number of icons
  void PlayVoice();

  Ref<Object> speak, description, separator, episodeTitle, textTriangleImage, voiceButton;
  Ref<Image> iconImage, iconImage2_1, iconImage2_2, textBaseImage;
  std::array<Asset<Sprite>, 4> textBaseSprite;  // for lines of a character, the player, both, and nobody
  Ref<Text> nameText, speakText, descLabel, episodeTypeText, episodeTitleText;
  std::string voiceFileName;
};

class LogView : public Component {
 public:
  Event<> onHideLogWindow;

  void Show(const std::vector<LogInfo>& logList);  // opens scrolled to the end
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  Ref<Object> logObjParent, noLogText;
  Ref<ScrollView> scroll;
  std::vector<Ref<LogObject>> logObjects;  // created when they are first needed
};

}  // namespace Ikusei
