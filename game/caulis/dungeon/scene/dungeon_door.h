// DungeonDoor: the door that opens on a new run, and closes behind a finished one.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;

namespace CaulisEvent {

class DungeonDoor : public Component {
 public:
  void Cover(int dungeon, std::string roomName);  // stands closed before the map
  void Uncover() { object.SetActive(false); }
  Task<> StartAnimation();
  Task<> EndAnimation();  // leaves the screen black
  Task<> FadeBlackOut();
  static void Describe(Description& d);

 private:
  void Swing(float from, float to, double seconds);

  Ref<CanvasGroup> dummyBgCanvasGroup;
  Ref<Image> light, blackImage;
  std::vector<Ref<Image>> wings;  // half of the same picture each, which turns about its outer edge
  Ref<Text> roomName, caption;
  Ref<Object> startDoorObj;
  double doorOpenWaitTime = 0.3, startTextDeactivateTime = 1, dummyBgCanvasFadeDuration = 0.5;
  double endTextWaitTime = 0.7, blackCanvasWaitTime = 1, blackFadeDuration = 0.4;
};

}  // namespace CaulisEvent
