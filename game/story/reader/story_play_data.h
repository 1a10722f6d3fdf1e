// Tells the story player what to play.
#pragma once

namespace Manager {
enum class StoryType : int32_t;
}

namespace story {

struct StoryPlayData {
  std::string ScriptName;  // without the file extension
  Manager::StoryType StoryType{};
  bool IsVoice = false;              // plays the voices of the lines
  bool SkipWithoutConfirm = false;   // the skip button doesn't ask the player
  bool StopSkipAtSelection = false;  // skipping leads to the next choice instead of the end
};

}  // namespace story
