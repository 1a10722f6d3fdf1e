/*
 * Places and measures a cell through Rectangle(), but scales the cell's own object.
 */
#include "framework/lists/loop_content_base.h"

#include "engine/description.h"
#include "engine/object.h"

Vec2 LoopContent::GetPos() const { return Rectangle().AnchoredPosition(); }
void LoopContent::SetPos(Vec2 localPos) { Rectangle().SetAnchoredPosition(localPos); }
// Includes the scale: a template 100 wide at scale 0.5 counts as 50.
Vec2 LoopContent::GetContentSize() const { return Rectangle().Size() * object.LocalScale().Flat(); }
void LoopContent::SetScale(float scale) { object.SetLocalScale({scale, scale, 0}); }
void LoopContent::Describe(Description& d) { d.OptionalMembers<&LoopContent::contentRect>(); }
