// StreamStoryPlayer: plays the script of a live stream. Lines are only spoken, without a text window. The line before a
// choice is shown as its question.
#pragma once

#include <map>

#include "engine/component.h"
#include "story/script/cursor.h"

class AudioSource;

namespace story {
class Z8EffectController;
class Z8ImageController;
class Z8Layered2DStoryController;
}  // namespace story

namespace AF2025 {

class StreamStorySelectionCommand;

class StreamStoryPlayer : public Component {
 public:
  // Called when a question appears, and when the player has answered it. index: the answer's, from 0.
  std::function<void()> SelectionStartCallback;
  std::function<void(int index, const std::string& text)> SelectionCallback;

  Task<bool> Initialize(std::string scriptName);  // returns false if the script can't be read
  Task<> Play();                                  // ends with the script
  void ClearStage();                              // also needed if Play was interrupted

  static void Describe(Description& d);

 private:
  Task<> LoadResources();
  Task<> PlayCommand();
  Task<> ChatCommandProcess(story::Z8ChatCommandType::Show line);
  Task<> Select(story::SelectionCommandType::Show choice);
  void PlayMusic(const story::Command& command);

  Ref<story::Z8Layered2DStoryController> _layered2DStoryController;
  Ref<story::Z8EffectController> _effectController;
  Ref<story::Z8ImageController> _imageController;
  Ref<StreamStorySelectionCommand> _selectionController;

  std::optional<story::StoryInfo> _storyInfo;
  std::optional<story::StoryCursor> cursor;
  Ref<AudioSource> _lastPlayedSeSource, _lastPlayedVoiceSource;
  std::string _lastChatText;
  std::map<std::string, int> _conditionParamDic;  // the chosen answers, by the names of the questions
};

}  // namespace AF2025
