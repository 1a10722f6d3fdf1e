#pragma once

#include <expected>

// The value, or a text that describes what is wrong with the input.
template <class T>
using OrError = std::expected<T, std::string>;
