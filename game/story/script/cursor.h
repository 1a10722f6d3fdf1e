// Moves through the commands of a story, which form a graph. Each player of stories handles the commands in its own
// way:
//   for (StoryCursor cursor(story); cursor.Step();)
//     if (const auto* show = cursor.Object().As<Z8ChatCommandType::Show>()) ...
#pragma once

#include "story/script/story_info.h"

namespace story {

class StoryCursor {
 public:
  explicit StoryCursor(const StoryInfo& story);  // `story` must live longer than the cursor
  explicit StoryCursor(StoryInfo&&) = delete;

  // Moves to the command `next`, and sets `next` to its first successor. Returns false if there is no such command.
  bool Step();
  void Branch(int selectionNum) { next = Current().GetNextCommandId(selectionNum); }

  const CommandInfo& Current() const { return *current_; }  // a placeholder before the first Step
  const Command& Object() const { return object_; }  // empty if the command's class is unknown; then ignore the command
  const CommandInfo* Find(StoryCommandId id) const;  // the first command with this id

  StoryCommandId next;

 private:
  const StoryInfo* story_;
  std::unordered_map<StoryCommandId, const CommandInfo*> byId_;
  const CommandInfo* current_;
  Command object_;
};

// Tells the player of a script when to wait for the next frame, so that an endless loop of commands can't freeze the
// game.
class FrameBudget {
 public:
  bool IsSpent() { return ++steps_ % commandsInFrame == 0; }  // call it once for each command

 private:
  static constexpr unsigned commandsInFrame = 500;
  unsigned steps_ = 0;
};

// The commands that can be reached from the first one. If two commands share an id, the later one counts.
std::vector<const CommandInfo*> ReachableCommands(const StoryInfo& story);

}  // namespace story
