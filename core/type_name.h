#pragma once

#include <typeinfo>

std::string ReadableName(const std::type_info& type);

// The name of T as it is written in code, "Ikusei::ResultView".
template <class T>
constexpr std::string_view TypeName() {
  constexpr std::string_view function = __PRETTY_FUNCTION__;  // "... TypeName() [T = Ikusei::ResultView]"
  constexpr size_t start = function.find("[T = ") + 5;
  return function.substr(start, function.size() - start - 1);
}

// The name of a member: "label" for &Counter::label.
template <auto member>
constexpr std::string_view MemberName() {
  constexpr std::string_view function = __PRETTY_FUNCTION__;  // "... MemberName() [member = &Counter::label]"
  constexpr size_t start = function.rfind("::") + 2;
  return function.substr(start, function.size() - start - 1);
}
