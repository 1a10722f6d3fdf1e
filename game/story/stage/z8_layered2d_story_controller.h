// Z8Layered2DStoryController: the animated character models of a story.
#pragma once

#include "story/stage/shown.h"
#include "story/stage/story_single_controller.h"

// Keeps the character models of a story in dict, where script commands and other code find them by
// system name. PlayCommand hands each command to one of the private Play overloads.
class CharaModelControllerZ8;

namespace story {

class Z8Layered2DStoryController : public StorySingleController {
 public:
  static constexpr float defaultClearFadeSeconds = 0.5;

  void Init() override;
  void PlayCommand(const Command& command) override;
  void ClearLayered2D(float fadeSeconds = defaultClearFadeSeconds);  // ignores play_speed
  CharaModelControllerZ8* Find(const std::string& systemName) const;
  std::vector<std::string> Names() const { return dict.Names(); }

 private:
  using Commands = Layered2DCommandType;
  void Play(const Commands::Show& show);
  void Play(const Commands::Move& move);
  void Play(const Commands::Anim& anim);
  void Play(const Commands::Expression& expression);
  void Play(const Commands::Scale& scale);
  void Play(const Commands::Layer& layer);
  void Play(const Commands::Close& close) { Close(close.systemName, ParseFadeTime(close.time)); }
  void Play(const Commands::AllClose& close);
  // Shared by both close commands, which take their time from the script, and by ClearLayered2D,
  // which is given plain seconds.
  void Close(const std::string& name, float seconds);

  Shown<CharaModelControllerZ8> dict;
};

}  // namespace story
