// Walks the command graph of a story. Every player has a dispatch of its own:
//   for (StoryCursor cursor(story); cursor.Step();)
//     if (const auto* show = cursor.Object().As<Z8ChatCommandType::Show>()) ...
#pragma once

#include "story/script/story_info.h"

namespace story {

class StoryCursor {
 public:
  explicit StoryCursor(const StoryInfo& story);  // the story must outlive the cursor
  explicit StoryCursor(StoryInfo&&) = delete;

  // Moves to the command `next`, and makes that command's first successor the next one. False when there is none.
  bool Step();
  void Branch(int selectionNum) { next = Current().GetNextCommandId(selectionNum); }

  const CommandInfo& Current() const { return *current_; }  // a placeholder before the first step
  const Command& Object() const { return object_; }         // none when the command has no class: pass it over
  const CommandInfo* Find(StoryCommandId id) const;         // the first command with this id

  StoryCommandId next;

 private:
  const StoryInfo* story_;
  std::unordered_map<StoryCommandId, const CommandInfo*> byId_;
  const CommandInfo* current_;
  Command object_;
};

// Decides for a script's player when to let a frame pass, so that a loop that never waits can't freeze the game.
class FrameBudget {
 public:
  bool IsSpent() { return ++steps_ % commandsInFrame == 0; }  // call it once for each command

 private:
  static constexpr unsigned commandsInFrame = 500;
  unsigned steps_ = 0;
};

// The commands that some path from the first one leads to. Of two commands with one id the later counts.
std::vector<const CommandInfo*> ReachableCommands(const StoryInfo& story);

}  // namespace story
