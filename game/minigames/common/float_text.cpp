/*
 * Creates a text object for each message, animates it and schedules its removal.
 */
#include "minigames/common/float_text.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"

void FloatText::Show(Object& field, Vec3 position, const std::string& words) {
  constexpr float rise = 90;
  FloatText& one = Instantiate<FloatText>(&field);
  one.text->SetText(words);
  one.object.SetLocalPosition(position);
  MoveYTo(one.object, position.y + rise, 0.8).SetEase(Ease::OutCubic);
  // The fade runs from 0.5 to 0.8 seconds and ends together with the rise, just before the object
  // is destroyed at 0.9.
  FadeTo(*one.text, 0, 0.3).SetDelay(0.5);
  Destroy(one.object, 0.9);
}

void FloatText::Describe(Description& d) { d.Members<&FloatText::text>(); }
