/*
 * Makes a template and its sprites from one pattern. The figure's settings are filled in first,
 * then the composer draws each {look} that the text still holds, and the sprite's name takes its
 * place. The template comes last, since its text is complete only when no brace is left. The first
 * fault returns an error instead of the sources.
 */
#include "tools/content/art/figures.h"

#include <fmt/core.h>

#include "core/files.h"
#include "core/text.h"

namespace Content {

OrError<std::vector<Source>> ComposeFigure(const Composer& composer, const std::string& name, std::string_view look) {
  const std::string_view kind = look.substr(0, look.find(' ')), settings = look.substr(kind.size());
  const std::string file = composer.Folder() / "figures" / fmt::format("{}.ui", kind);
  OrError<std::string> text = Files::Read(file);
  if (text) text = composer.Fill(*text, fmt::format("{} name={}", settings, name));
  if (!text) return std::unexpected(text.error());

  std::vector<Source> sources;
  for (size_t open; (open = text->find('{')) != text->npos;) {
    const size_t close = text->find('}', open);
    if (close == text->npos) return std::unexpected(file + ": a brace isn't closed");
    const std::string layer = text->substr(open + 1, close - open - 1), part = layer.substr(0, layer.find(' '));
    // The settings still begin with their space, so "mini chara=3" and the layer "arm side=left"
    // give "arm chara=3 side=left".
    OrError<std::string> svg = composer.Layer(fmt::format("{}{}{}", part, settings, layer.substr(part.size())));
    if (!svg) return std::unexpected(fmt::format("{{{}}}: {}", layer, svg.error()));
    // The running number keeps two layers of the same part apart.
    const std::string sprite = fmt::format("{}_{}_{}", name, part, sources.size());
    sources.push_back({fmt::format("{}/{}", name, sprite), "sprite", file, std::move(*svg)});
    *text = Strings::Replace(*text, fmt::format("{{{}}}", layer), sprite);
  }
  sources.push_back({name, "template", file, std::move(*text)});
  return sources;
}

}  // namespace Content
