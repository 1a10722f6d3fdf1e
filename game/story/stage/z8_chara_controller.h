// Z8CharaController: the flat character pictures of a story. Their names are those of their files.
#pragma once

#include "story/stage/z8_image_controller.h"

namespace story {

class Z8CharaController : public StorySingleController {
 public:
  void Init() override { dict.Forget(); }
  void PlayCommand(const Command& command) override;
  void ClearAll() { dict.Clear(); }
  StoryImage* GetKyara(const std::string& system_name) const { return dict.Find(system_name); }

  void HighlightChara(const std::string& chara_name);      // shows the picture in full colour
  void ChatHighlightChara(const std::string& chara_name);  // also greys all others

 private:
  using Commands = CharaCommandType;
  void Play(const Z8CharaCommandType::Show& show);
  void Play(const Commands::Move& move);
  void Play(const Commands::Scale& scale);
  void Play(const Commands::Change& change);
  void Play(const Commands::Close& close);
  void Play(const Commands::ShowFront& front);
  void Play(const Commands::CloseExcept& close);
  void Play(const Commands::HightLight& highlight);
  void UnshowChara(const std::string& name, float fade_time);

  Shown<StoryImage> dict;
};

}  // namespace story
