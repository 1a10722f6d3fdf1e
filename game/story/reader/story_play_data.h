// What the story player is asked to play.
#pragma once

namespace Manager {
enum class StoryType : int32_t;
}

namespace story {

struct StoryPlayData {
  std::string ScriptName;  // without the extension
  Manager::StoryType StoryType{};
  bool IsVoice = false;
  bool SkipWithoutConfirm = false;
  bool StopSkipAtSelection = false;  // a skip leads to the next choice, not to the end
};

}  // namespace story
