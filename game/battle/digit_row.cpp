/*
 * Builds a number out of one text object per digit, then animates either the whole group or each
 * digit. SetNumber has to come first, since it replaces the digits that the animations show. PopUp
 * and FadeOut move and fade the group through canvasGroup, while FlyIn sends every digit on its
 * own path through Start.
 */
#include "battle/digit_row.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/effects/film_frame.h"

static const KnownComponent<DigitRow> knownDigitRow;

void DigitRow::SetNumber(int number) {
  constexpr size_t thousands = 3;
  for (const Digit& digit : std::exchange(digits, {})) Destroy(digit.text->object);
  digitTemplate->object.SetActive(false);
  const std::string text = std::to_string(std::max(number, 0));
  // Digits are made from the ones upwards, so index 0 stands furthest right. With "1234" and a
  // spacing of 50, the 4 gets x = 75 and the 1 gets x = -75.
  const size_t count = text.size();
  for (size_t i = 0; i < count; ++i) {
    Text& digit = Instantiate(*digitTemplate, digitTemplate->object.Parent());
    digit.object.SetActive(true);
    digit.SetText(std::string(1, text[count - 1 - i]));
    const Vec2 home{spacing * (float(count - 1) / 2 - float(i)), 0};
    // 12345 enlarges the 1 and the 2; 123 enlarges just the 1.
    digits.push_back({digit, home, i >= thousands || i + 1 == count ? enlargement : 1});
    digit.object.SetLocalPosition(home);
    digit.object.SetLocalScale(digits.back().scale);
  }
}

void DigitRow::PopUp() {
  KillTweensOf(object);
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  Object& group = canvasGroup->object;
  group.SetLocalScale(0);
  Sequence(object)
      .Append(ScaleTo(group, 1, 5 * filmFrame).SetEase(Ease::OutBack))
      .Wait(5 * filmFrame)
      .Append(ScaleTo(group, 1.15f, 4 * filmFrame))
      .Join(FadeTo(*canvasGroup, 0, 4 * filmFrame));
}

void DigitRow::FlyIn() {
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  // PopUp ends at a scale of 1.15 and FadeOut at whatever it was given, so the group is reset
  // here.
  canvasGroup->object.SetLocalScale(1);
  for (size_t i = digits.size(); i-- > 0;) Start(i);
}

void DigitRow::Start(size_t index) {
  struct Pose {
    Vec2 position;
    float angle;
  };
  static constexpr Pose poses[] = {
      {{131, 336}, 4.91f}, {{-155, -352}, 25}, {{353, -358}, 42}, {{75, 357}, -45}, {{-296, 316}, -25}};
  const auto& [text, home, scale] = digits[index];
  Object& digit = text->object;
  // Three digits start after 0, 2 and 4 frames. A flight takes 4, so neighbours overlap.
  const double delay = double(digits.size() - 1 - index) * 2 * filmFrame, flight = 4 * filmFrame;
  // There are five poses. From the sixth digit on, a digit fades in at its home without flying.
  if (index < std::size(poses)) {
    digit.SetLocalPosition(poses[index].position);
    digit.SetLocalRotation({0, 0, poses[index].angle});
    digit.SetLocalScale(scale + 1.5f);
  }
  text->SetAlpha(0);
  Sequence(digit)
      .Insert(delay, MoveTo(digit, home, flight).SetEase(Ease::Linear))
      .Insert(delay, FadeTo(*text, 1, flight).SetEase(Ease::Linear))
      .Insert(delay, ScaleTo(digit, 0.7f * scale, flight).SetEase(Ease::Linear))
      .Insert(delay, RotateTo(digit, 0, flight).SetEase(Ease::Linear))
      .Insert(delay + flight, ScaleTo(digit, scale, 0.2).SetEase(Ease::OutBack));
}

void DigitRow::FadeOut(double seconds, float scale) {
  FadeTo(*canvasGroup, 0, seconds);
  ScaleTo(canvasGroup->object, scale, seconds);
}

void DigitRow::Describe(Description& d) {
  using T = DigitRow;
  d.Members<&T::canvasGroup, &T::digitTemplate, &T::spacing, &T::enlargement>();
}
