// MovieSceneController: the opening film, which comes at every start and once in the tutorial. A device without the
// file goes on at once; this build has nothing that plays films, and does so in any case.
#pragma once

#include "engine/component.h"

class MovieSceneController : public Component {
 public:
  void OnStart() override;
};
