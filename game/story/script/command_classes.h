// The table of all command classes, for the catalogue.
#pragma once

#include "story/script/catalogue.h"

namespace story {

// The classes that are nested in one type class, such as Z8ChatCommandType.
struct CommandFamily {
  std::string_view typeName;
  bool isGameOwn = false;
  std::vector<CommandClass> classes;
};

const std::vector<CommandFamily>& CommandFamilies();

}  // namespace story
