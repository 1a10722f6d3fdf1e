// Reads story scripts in both the current and the former file format.
#pragma once

#include "engine/task.h"
#include "resources/resource_manager.h"
#include "story/script/story_info.h"

namespace story {

class StoryToolScriptImporter {
 public:
  // The bytes must live longer than the importer.
  explicit StoryToolScriptImporter(std::string_view data) : scriptBytes(data) {}

  // Returns none if neither format fits. is_mission: uses other colours for a story in the former format.
  std::optional<StoryInfo> LoadScript(bool is_mission) const;
  std::optional<StoryInfo> LoadOldScript(bool is_mission) const;  // reads only the former format
  OrError<Bytes> LoadLZMAText() const;  // returns the decompressed text of a file in the former format

  static OrderedMap<std::string, int> charaIconDic();  // the characters' icon numbers by their display names

 private:
  std::string_view scriptBytes;
};

// Reads a script from the device, or else downloads it. A damaged one is deleted, so that the next attempt fetches it
// anew. Returns none if that fails.
Task<std::optional<StoryInfo>> FetchScriptFile(std::string file, bool is_mission = false);
// The same without the file's extension; also logs an error if it fails.
Task<std::optional<StoryInfo>> FetchScript(std::string scriptName, bool is_mission = false);

// Converts an item in a chat command's list of icons: a number or a display name. None for an unknown name.
std::optional<int> IconNumber(std::string_view item);

// Converts the whole list. Leaves out unknown names, and zeros after the first item.
std::vector<int> IconNumbers(std::span<const std::string> icon);

// Whether the name plate names two speakers.
bool CheckDoubleKyaraTalk(std::string_view chatTitle);

// The files that must be loaded before the story begins.
Manager::ResourceManager::Resources FilesOf(const StoryInfo& story, bool withVoices);

// Shows the fatal error for a script that can't be read.
void ReportUnreadableScript();

}  // namespace story
