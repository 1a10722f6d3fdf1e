// The views behind and in front of the figures of the training screen.
#pragma once

#include <map>

#include "data/training/run_values.h"
#include "engine/component.h"
#include "engine/draw/texture.h"

class Camera;
class Canvas;
class Image;
class Z8MiniKyara;

namespace Ikusei {

// The background picture. Other scenes use it, too.
class BackgroundView : public Component {
 public:
  void SetBackgroundImage(std::string_view systemName);  // does nothing if the picture isn't loaded
  void FillColor(Colour c, double duration);
  void SetOrderInLayer(int order);
  static void Describe(Description& d);

 private:
  Ref<Image> backgroundImage;
  Ref<Canvas> canvas;
};

// Shows that the run plays by itself.
class AutoIkuseiCurtainView : public Component {
 public:
  void SetShown(bool isShown);
};

// Films one mini character at a time, for the windows that show its texture.
class MiniCharaView : public Component {
 public:
  const Asset<RenderTexture>& MiniCharaTexture();  // a square texture

  void Show(MissionCharaId id, MiniKyaraAnimation motion = {});  // loads the figure when it is first shown
  void Hide();
  void ClearMiniChara();               // hides the figure, and destroys all that were loaded
  void PlayMotion(MissionCharaId id);  // plays a random motion
  Task<> AnimateKakusei();
  static void Describe(Description& d);

 private:
  Task<> Load(MissionCharaId id, MiniKyaraAnimation motion);
  void Play(MissionCharaId id, MiniKyaraAnimation motion);

  Ref<Object> stage, miniCharaParent;
  Ref<Camera> miniCharaCamera;
  std::map<MissionCharaId, Ref<Z8MiniKyara>> miniCharaDic;
  std::optional<MissionCharaId> shown;
};

}  // namespace Ikusei
