// Values that consist of up to four numbers, so that clips can move them.
#pragma once

#include <cstring>

#include "core/geometry.h"

template <class V>
concept MadeOfNumbers = std::is_arithmetic_v<V> || std::is_same_v<V, Vec2> || std::is_same_v<V, Vec3> ||
                        std::is_same_v<V, Vec4> || std::is_same_v<V, Colour>;

template <MadeOfNumbers V>
Vec4 ToNumbers(const V& value) {
  Vec4 numbers;
  if constexpr (std::is_arithmetic_v<V>)
    numbers.x = float(value);
  else
    std::memcpy(&numbers, &value, sizeof(V));
  return numbers;
}

template <MadeOfNumbers V>
V FromNumbers(const Vec4& numbers) {
  if constexpr (std::is_same_v<V, bool>) return numbers.x >= 0.5f;
  if constexpr (std::is_integral_v<V>) return V(std::lround(numbers.x));
  if constexpr (std::is_floating_point_v<V>) return V(numbers.x);
  V value;
  std::memcpy(&value, &numbers, sizeof(V));
  return value;
}

// The functions that read and write such a value of an object or component.
struct NumberAccess {
  Vec4 (*read)(std::string_view text);  // throws BadValue
  std::function<Vec4(const void* owner)> get;
  std::function<void(void* owner, const Vec4& numbers)> set;
  bool hasBetween = true;  // whether values between two others exist; false for bool
};
