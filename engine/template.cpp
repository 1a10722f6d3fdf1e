/*
 * Answers every request for a template by throwing BadValue with the requested name.
 */
#include "engine/description.h"

Object& TemplateNamed(std::string_view name) { throw BadValue("no template " + std::string(name)); }
