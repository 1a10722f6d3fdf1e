// DungeonDoor: the door that opens when a new run starts and closes when it ends.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;

namespace CaulisEvent {

class DungeonDoor : public Component {
 public:
  // Shows the closed door in front of the map. dungeon: the dungeon's id, by which the door's picture is chosen.
  void Cover(int dungeon, std::string roomName);
  void Uncover() { object.SetActive(false); }
  Task<> StartAnimation();
  Task<> EndAnimation();  // the screen is black afterwards
  Task<> FadeBlackOut();
  static void Describe(Description& d);

 private:
  void Swing(float from, float to, double seconds);

  Ref<CanvasGroup> dummyBgCanvasGroup;
  Ref<Image> light, blackImage;
  std::vector<Ref<Image>> wings;  // the two halves of the door, which turn around their outer edges
  Ref<Text> roomName, caption;
  Ref<Object> startDoorObj;
  double doorOpenWaitTime = 0.3, startTextDeactivateTime = 1, dummyBgCanvasFadeDuration = 0.5;
  double endTextWaitTime = 0.7, blackCanvasWaitTime = 1, blackFadeDuration = 0.4;
};

}  // namespace CaulisEvent
