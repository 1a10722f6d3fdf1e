// EpisodeStartCutInView: the title that opens an episode.
#pragma once

#include "data/training/run_values.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Sequence;
class Sprite;
class Text;

namespace Ikusei {

class EpisodeStartCutInView : public Component {
 public:
  // typeText: the kind of episode; subject: the character or spot that it is about. The title may have two lines. As
  // soon as it can be read, a touch ends the cut-in.
  Task<> AnimateCutIn(EpisodeType type, std::string typeText, std::string subject, std::string title);

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void SetStyle(EpisodeType type);
  void SetTitle(const std::string& title);
  void Animate(const Sequence& seq);

  Ref<CanvasGroup> cutInCanvasGroup, texts;
  Ref<Object> maskTransform, underline, titleLines;
  Ref<Image> top, bottom, flower;
  std::vector<Ref<Image>> lineImage;
  Ref<Text> text1, text2, text3, text4;
  std::array<Asset<Sprite>, 2> frameSprite, lineSprite, flowerSprite;  // episodes of characters, and of places

  Vec3 originalTopPos, originalBottomPos, originalTitlePos;
  Vec2 originalMaskSize, originalUnderlineSize;
};

}  // namespace Ikusei
