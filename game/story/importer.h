// Turns the bytes of a script file, in either format, into a story.
#pragma once

#include "engine/task.h"
#include "resources/resource_manager.h"
#include "story/script/story_info.h"

namespace story {

class StoryToolScriptImporter {
 public:
  explicit StoryToolScriptImporter(std::string_view data) : scriptBytes(data) {}  // the bytes must outlive it

  // Nothing when neither format can be read. Mission stories of the former format get other colours.
  std::optional<StoryInfo> LoadScript(bool is_mission) const;
  std::optional<StoryInfo> LoadOldScript(bool is_mission) const;
  OrError<Bytes> LoadLZMAText() const;  // of the former format

  // Icon numbers by the display names of the cast.
  static OrderedMap<std::string, int> charaIconDic();

 private:
  std::string_view scriptBytes;
};

// Reads a script from the device, or else downloads it. Nothing, after an error log, when it can't be had or read.
Task<std::optional<StoryInfo>> FetchScript(std::string scriptName, bool is_mission = false);

// An item of a chat command's icon list: a number, or a display name. Nothing for an unknown name.
std::optional<int> IconNumber(std::string_view item);

// The icons of a chat command: unknown names, and zeros after the first item, are left out.
std::vector<int> IconNumbers(std::span<const std::string> icon);

// Whether a name plate names two speakers.
bool CheckDoubleKyaraTalk(std::string_view chatTitle);

// What a player loads before the story begins.
Manager::ResourceManager::Resources FilesOf(const StoryInfo& story, bool withVoices);

// The fatal error for a script that can't be read.
void ReportUnreadableScript();

}  // namespace story
