// CommuPlayingView: an interaction in progress, with the partners who have joined.
#pragma once

#include "engine/component.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class CommuPlayingView : public Component {
 public:
  void Initialize(IkuseiDataManager&) {}
};

}  // namespace Ikusei
