/*
 * Turns the shown value of a parameter into changes of a part's pose. The ReadValue functions fill
 * the lists of stops from text; AddTo then converts the value to a share from 0 to 1 and reads the
 * lists at that share. It combines the results with what the pose already holds, so several calls
 * can share one pose.
 */
#include "engine/figures/follows.h"

#include "core/text.h"
#include "engine/description.h"
#include "engine/figures/model_parameter.h"

static const KnownComponent<Follows> knownFollows;

float Stops::At(float share, float otherwise) const {
  if (values.empty()) return otherwise;
  const float position = share * float(values.size() - 1);
  // With three stops, share 1 gives position 2. Starting at stop 1 with a mix of 1 yields the last
  // stop without reading past it.
  const size_t before = std::min(size_t(position), values.size() - 2);
  return Mix(values[before], values[before + 1], position - float(before));
}

void ReadValue(std::string_view text, Stops& stops) {
  constexpr size_t most = 64;
  stops.values = ReadNumbers(text, 2, most);
}

void ReadValue(std::string_view text, SpriteStops& stops) {
  stops.values.clear();
  for (const std::string_view name : Strings::Split(text, ",")) {
    auto& stop = stops.values.emplace_back();
    if (name != "-") stop.emplace();
    if (name != "-" && name != "none") ReadValue(name, *stop);
  }
}

void Follows::AddTo(PartPose& pose, const ModelParameter& followed) const {
  const auto [from, to] = range == Vec2{} ? Vec2{followed.min, followed.max} : range;
  // Descending ends work too: from 1 to 0, a value of 0.25 gives 0.75. Equal ends would divide by
  // zero.
  const float share = from == to ? 0 : std::clamp((followed.shown - from) / (to - from), 0.f, 1.f);
  pose.shift += {x.At(share, 0), y.At(share, 0)};
  pose.rotation += rotation.At(share, 0);
  pose.scale = pose.scale * Vec2{scaleX.At(share, 1), scaleY.At(share, 1)} * scale.At(share, 1);
  pose.alpha *= alpha.At(share, 1);
  if (sprites.values.empty()) return;
  const auto& nearest = sprites.values[size_t(std::lround(share * float(sprites.values.size() - 1)))];
  // Points into this component's own list, so the list must stay unchanged while the pose is in
  // use.
  if (nearest) pose.sprite = &*nearest;
}

void Follows::Describe(Description& d) {
  using T = Follows;
  d.Members<&T::parameter, &T::range, &T::x, &T::y, &T::rotation, &T::scale, &T::scaleX, &T::scaleY, &T::alpha,
            &T::sprites>();
}
