/*
 * Walks the graph of a story's commands. The cursor follows a single path: each Step moves to
 * `next` and presets the first successor, which the player can then override with Branch.
 * ReachableCommands instead collects everything that the first command leads to.
 */
#include "story/script/cursor.h"

namespace story {

static const CommandInfo placeholder;

StoryCursor::StoryCursor(const StoryInfo& story) : next(story.FirstCommandId), story_(&story), current_(&placeholder) {
  for (const CommandInfo& command : story.Commands) byId_.emplace(command.Id, &command);
}

const CommandInfo* StoryCursor::Find(StoryCommandId id) const {
  const auto found = byId_.find(id);
  return id == noCommand || found == byId_.end() ? nullptr : found->second;
}

bool StoryCursor::Step() {
  const CommandInfo* command = Find(next);
  if (!command) return false;
  current_ = command;
  // Must come after the change of current_, because Branch reads the successors of the current
  // command.
  Branch(0);
  object_ = story_->GetCommandClass(*command);
  return true;
}

std::vector<const CommandInfo*> ReachableCommands(const StoryInfo& story) {
  std::unordered_map<StoryCommandId, const CommandInfo*> unvisited;
  for (const CommandInfo& command : story.Commands) unvisited[command.Id] = &command;
  std::vector<const CommandInfo*> reached;
  for (std::vector<StoryCommandId> stack{story.FirstCommandId}; !stack.empty();) {
    // Extracting the node marks the command as visited, so loops in the graph end. An unknown or
    // already visited id gives an empty node.
    const auto node = unvisited.extract(stack.back());
    stack.pop_back();
    if (node.empty()) continue;
    reached.push_back(node.mapped());
    for (const StoryCommandId id : node.mapped()->NextCommand)
      if (id != noCommand) stack.push_back(id);
  }
  return reached;
}

}  // namespace story
