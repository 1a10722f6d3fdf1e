// PlayGuide: shows how to play if the player hasn't touched the play field for a while.
#pragma once

#include "engine/component.h"

class Object;

namespace AF2026 {

class PlayGuide : public Component {
 public:
  void StartPlayGuide(Object& game);  // game: the object with the MainGameManager
  void CancelPlayGuide();
  static void Describe(Description& d);

 private:
  Task<> Guide(Ref<Object> game);

  Ref<Object> guide;
  Work waiting;
};

}  // namespace AF2026
