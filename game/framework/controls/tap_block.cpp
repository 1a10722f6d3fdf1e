#include "framework/controls/tap_block.h"

#include <set>

#include "engine/object.h"
#include "engine/widgets/canvas_group.h"

// Outlives accounts: blocks end with their screens.
static std::multiset<InstanceId> blocked;  // by the object of the cover or the controls

TapBlock::TapBlock(const Ref<Object>& cover) : cover_(cover), target_(cover->Id()) { Begin(); }
TapBlock::TapBlock(const Ref<CanvasGroup>& controls) : controls_(controls), target_(controls->object.Id()) { Begin(); }

TapBlock::~TapBlock() {
  blocked.extract(target_);
  if (!blocked.contains(target_)) Set(false);
}

void TapBlock::Begin() {
  blocked.insert(target_);
  Set(true);
}

void TapBlock::Set(bool blocks) const {
  if (cover_ && !cover_->IsEnding()) cover_->SetActive(blocks);
  if (controls_) controls_->SetInteractable(!blocks);
}
