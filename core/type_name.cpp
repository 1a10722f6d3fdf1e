/*
 * Demangles a type's name, falling back to the raw one if that fails.
 */
#include "core/type_name.h"

#include <cxxabi.h>

std::string ReadableName(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), free);
  return status == 0 ? name.get() : type.name();
}
