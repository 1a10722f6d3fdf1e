// Bytes of files and replies, and the outcome of reading what may be damaged.
#pragma once

#include <expected>

using Bytes = std::string;

// The value, or a text that describes what is wrong with the input.
template <class T>
using OrError = std::expected<T, std::string>;
