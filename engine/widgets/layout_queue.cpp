/*
 * Runs waiting layouts deepest first, so that a parent is laid out after its children.
 */
#include "engine/widgets/layout_queue.h"

#include "core/log.h"
#include "engine/guard.h"
#include "engine/object.h"
#include "engine/widgets/layout.h"

static int DepthOf(const Object& object) {
  int depth = 0;
  for (const Object* above = object.Parent(); above; above = above->Parent()) ++depth;
  return depth;
}

void LayoutQueue::Add(Layout& layout) {
  if (std::exchange(layout.isMarked_, true)) return;
  waiting_.push({DepthOf(layout.object), layout});
}

void LayoutQueue::Run() {
  // With 10 layouts waiting at the start, the limit is 1200 turns. After that the queue is only
  // emptied, so layouts that keep adding each other can't hold up the frame.
  const size_t most = 1000 + 20 * waiting_.size();
  for (size_t runs = 0; !waiting_.empty(); ++runs) {
    Layout* const layout = waiting_.top().layout.Get();
    waiting_.pop();
    if (!layout) continue;
    // Cleared before Apply, so that a change during the run can add the layout again.
    layout->isMarked_ = false;
    if (runs == most) Log::Error("{}: its layout finds no end", layout->object.Path());
    if (runs >= most || !layout->IsRunning()) continue;
    layout->isRunning_ = true;
    Guard(&layout->object, [&] { layout->Apply(); });
    layout->isRunning_ = false;
  }
}
