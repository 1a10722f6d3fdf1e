// A script under construction: the commands so far, and what is on the stage at their end.
#pragma once

#include <map>
#include <set>

#include "story/script/story_info.h"

namespace Content::Screenplay {

// What is shown, by system name: each thing as the command that would bring it back.
struct Stage {
  std::map<std::string, story::Layered2DCommandType::Show> models;
  std::map<std::string, story::ImageCommandType::Show> images;
  std::map<std::string, story::EffectCommandType::Show> effects;
  std::set<std::string> fadingEffects;       // were stopped in this scene, and may still be seen
  std::set<std::string> variouslyDressed;    // the models whose clothes depend on the branch that was taken
  std::map<std::string, std::string> faces;  // of the models, if they aren't the usual ones
  bool showsWindow = false, hasStillLook = false;

  void Apply(const story::Command& command);
};

// A way through the script that waits for its next command. `ends` are the branches that lead there; none are left
// after a jump.
struct Path {
  struct End {
    size_t command, branch;
  };
  std::vector<End> ends;
  Stage stage;
};

class Draft {
 public:
  using Check = std::function<void(const story::Command&, const Stage&)>;  // throws what must not be played there
  explicit Draft(Check check) : check_(std::move(check)) {}

  // Appends a command to the current path, and returns its id.
  story::StoryCommandId Add(const story::Command& command);
  template <class Class>
  story::StoryCommandId Add(Class command) {
    return Add(story::Command(std::move(command)));
  }

  // Ends the current path at the last command, and returns one path for each of its branches.
  std::vector<Path> Fork(size_t count);
  // Joins the paths into the current one. What only some of them show leaves the stage first.
  void Join(std::vector<Path> paths);
  // Ends the current path at an earlier command, with the stage as that command expects it.
  void JumpTo(story::StoryCommandId id, const Stage& expected);

  bool IsReachable() const { return story.Commands.empty() || !path.ends.empty(); }
  story::StoryCommandId NextId() const { return story::StoryCommandId(story.Commands.size()); }

  story::StoryInfo story;
  Path path;

 private:
  void Restage(const Stage& wanted);
  void Link(story::StoryCommandId id);

  Check check_;
};

}  // namespace Content::Screenplay
