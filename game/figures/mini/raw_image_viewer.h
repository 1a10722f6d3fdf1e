// MiniCharaRawImageViewer: shows a mini character as one picture in a layout. A camera of its own films it.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "util/ids.h"

class Camera;
class RawImage;
class Z8MiniKyara;

class MiniCharaRawImageViewer : public Component {
 public:
  static constexpr int mapMiniCharaCanvasSortOrder = 512, footerMiniCharaCanvasSortOrder = 531;

  // The picture appears at once, the figure when it is loaded.
  void InstantiateMiniChara(Manager::MissionCharaId tagetCharaId, Object& RawImageParent, int canvasSortingOrder);
  void DestoryMiniChara();  // does nothing before the figure is loaded

  Object* RowImageTransform() const;  // the picture; null, with a log entry, if there is none
  void SetScale(float scale);         // scales the picture
  void Grayout(bool isActivate);      // darkens the picture
  void Grayout_On() { Grayout(true); }
  void Grayout_Off() { Grayout(false); }

  Ref<Z8MiniKyara> miniChara;

  static void Describe(Description& d);

 private:
  Task<> LoadFigure(Manager::MissionCharaId id);

  Ref<Camera> miniCharaCamera;
  Ref<Object> miniCharaParent;
  Ref<RawImage> rawImageTemplate, rawImageInstance;
  int renderTextureWidth = 256, renderTextureHeight = 256;
  Vec2 miniCharaCameraPos{0, -75};
  Vec3 miniCharaScale{11, 11, 11};
};
