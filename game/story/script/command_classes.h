// The list of all command classes, from which the catalogue is built.
#pragma once

#include "story/script/catalogue.h"

namespace story {

// The classes that belong to one type, such as those nested in Z8ChatCommandType.
struct CommandFamily {
  std::string_view typeName;
  bool isGameOwn = false;
  std::vector<CommandClass> classes;
};

const std::vector<CommandFamily>& CommandFamilies();

}  // namespace story
