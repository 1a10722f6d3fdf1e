// Lines of the developer log that also name an object.
#pragma once

#include "util/debug.h"

class Object;

namespace Debug {

void LogError(std::string_view message, const Object* context);
void LogException(const std::exception& exception, const Object* context);

}  // namespace Debug
