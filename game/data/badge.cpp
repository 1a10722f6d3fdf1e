#include "data/badge.h"

#include "engine/object.h"

namespace Manager {

void Badge::Attach(const Ref<Object>& mark, Listener listener) {
  mark_ = mark;
  listener_ = std::move(listener);
  if (mark_) mark_->SetActive(isOn_);
}

void Badge::Set(bool isOn) {
  isOn_ = isOn;
  if (mark_) mark_->SetActive(isOn_);
  Listener{listener_}();  // a copy: it may attach another
}

}  // namespace Manager
