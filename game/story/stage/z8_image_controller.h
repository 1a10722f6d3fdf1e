// Z8ImageController: the backgrounds and still pictures of a story.
#pragma once

#include "story/stage/shown.h"
#include "story/stage/story_single_controller.h"

class Canvas;
class Image;
class Material;

namespace story {

// A picture on the stage, with its own drawing order.
class StoryImage : public Component {
 public:
  // Shows a loaded picture in its original size; returns false if there is none.
  bool ShowSprite(std::string_view filename);
  void DestroyAfter(const Tween& tween);
  static void Describe(Description& d);

  Ref<Image> img;
  Ref<Canvas> canvas;
};

// A new material for a wipe; null for the plain fade.
Asset<Material> GetMaterialByFadeType(std::string_view fade_type);

// Returns the drawing order. Backgrounds are just behind the other images of their layer.
int LayerOfImage(std::string_view name, int layer);

class Z8ImageController : public StorySingleController {
 public:
  void Init() override { dict.Forget(); }
  void PlayCommand(const Command& command) override;
  void ClearAll() { dict.Clear(); }
  StoryImage* Find(const std::string& systemName) const { return dict.Find(systemName); }

  std::function<void(bool isStill)> onStill;  // called by the commands StillOn and StillOff

 private:
  using Commands = ImageCommandType;
  void Play(const Commands::Show& show);
  void Play(const Commands::Move& move);
  void Play(const Commands::Shadow& shadow);
  void Play(const Commands::Scale& scale);
  void Play(const Commands::Change& change);
  void Play(const Commands::Layer& layer);
  void Play(const Commands::Close& close);
  void Play(const Commands::StillOn&) { return onStill ? onStill(true) : void(); }
  void Play(const Commands::StillOff&) { return onStill ? onStill(false) : void(); }
  int GetSortingOrder(std::string_view name, int layer) const { return LayerOfImage(name, layer) + sortingOrderBase; }

  Shown<StoryImage> dict;
};

}  // namespace story
