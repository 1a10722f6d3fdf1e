// Figures: layered models, mini characters and their effects, each a template with the pictures that it shows.
#pragma once

#include "tools/content/art/composer.h"
#include "tools/content/packing/package.h"

namespace Content {

// The look names a pattern in content/cast/figures/, then settings: "mini chara=3". In a pattern, $name is the figure's
// name, any other $ a setting, and {look} a layer's picture.
OrError<std::vector<Source>> ComposeFigure(const Composer& composer, const std::string& name, std::string_view look);

}  // namespace Content
