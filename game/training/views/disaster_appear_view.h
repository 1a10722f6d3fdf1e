// DisasterAppearView: a disaster appears, and the player decides what to do about it.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Manager::HomeData {
struct YakusaiInfo;
}

namespace Ikusei {

class DisasterAppearView : public Component {
 public:
  Event<> onClickPostpone, onClickDiscontinue, onClickSubjugation;

  struct Showing {
    std::function<void()> onHide, showFinish;
    bool canTap = true, isUseCutIn = true, isUseBackground = false;
  };
  void Show(const Manager::HomeData::YakusaiInfo&, Showing showing) { showing.onHide(); }
  void Hide(bool /*isDiscontinue*/) {}
};

}  // namespace Ikusei
