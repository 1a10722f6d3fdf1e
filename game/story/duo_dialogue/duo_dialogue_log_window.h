// DuoDialogueLogWindow: the log of a story rally's dialogue. Lines that are spoken together share a row.
#pragma once

#include <map>

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

class ScrollView;
class Sprite;
class Text;
class Z8Window;

namespace DuoDialogue {

std::string JoinSpeakerNames(const std::vector<std::string>& names);  // with line breaks, so that the names fit a row

class DuoDialogueLogWindow : public Component {
 public:
  void Initialize(const DuoDialogueData& data);             // also empties the log
  void AddLog(std::span<const DuoDialogueLineData> lines);  // does nothing in a duo battle's dialogue
  void OnPressOpen();
  void OnPressClose();

  static void Describe(Description& d);

 private:
  struct SpeakerInfo {
    std::string Name;
    Asset<Sprite> Icon;  // may be empty
  };

  Ref<Z8Window> thisWindow;
  Ref<ScrollView> logScroll;
  Ref<Object> logParent;
  Ref<Text> titleText, subTitleText;

  std::map<int, SpeakerInfo> speakerDic;  // by position
  bool canUseLog = false;
  Tween scrolling;
};

}  // namespace DuoDialogue
