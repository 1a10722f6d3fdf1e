/*
 * Lists what is drawn at a point and traces each object back to the template line that makes it.
 * WhatLiesAt walks the draw order and formats one line per visible hit. For the source, it climbs
 * from the object to the nearest ancestor with a template block, gathering names on the way, and
 * then descends through that block's lines by those names, passing into styles and templates that
 * a line builds on.
 */
#include "tools/walk/inspection.h"

#include "core/text.h"
#include "engine/draw/renderer.h"
#include "engine/templates/template_file.h"
#include "engine/world.h"
#include "resources/scene_manager.h"
#include "tools/walk/sight.h"

namespace Walks {

namespace {

using Names = std::vector<std::string_view>;

// "Row*3" makes Row1 to Row3.
bool Makes(const TemplateLine& line, std::string_view name) {
  // Without a star, find gives npos and the stem equals the whole word, so only the exact name
  // fits. With "Row*3" the stem is "Row", and "Row2" fits because "2" reads as a number.
  const std::string_view said = line.words[0].text, stem = said.substr(0, said.find('*'));
  return name == said || (stem != said && name.starts_with(stem) && Strings::ToInt(name.substr(stem.size())));
}

// The style or template that a line builds on.
const TemplateBlock* KindOf(const TemplateLine& line, const TemplateBlock& block) {
  constexpr std::string_view use = "use:";
  for (const TemplateWord& word : line.words | std::views::drop(1)) {
    const bool isTemplate = word.text.starts_with(use);
    const TemplateBlock* const kind = isTemplate ? FindTemplateBlock("template", word.text.substr(use.size()))
                                                 : FindTemplateBlock("style", word.text);
    // The caller goes on with the same names in the block returned here, so a block that names
    // itself would be searched without end.
    if (kind && kind != &block) return kind;
  }
  return nullptr;
}

// Returns the place of the template line that makes an object, or the nearest object above it. `way` has the names that
// lead there from the object of `line`.
std::string SourceOf(const TemplateBlock& block, const TemplateLine& line, std::span<const std::string_view> way) {
  if (!way.empty()) {
    // Lines written below this one are tried before those of its style or template. If neither
    // makes the next name, the search ends at this line, the nearest one above the object.
    for (const TemplateLine& below : line.below)
      if (Makes(below, way[0])) return SourceOf(block, below, way.subspan(1));
    if (const TemplateBlock* kind = KindOf(line, block)) return SourceOf(*kind, kind->Heading(), way);
  }
  return fmt::format("{}:{}", block.file, line.number);
}

// A template is named like its copies, or like their component where code has renamed them.
const TemplateBlock* BlockOf(const Object& root) {
  const auto& scenes = Manager::SceneManager::Instance();
  if (&root == &World::Current().Scene()) return scenes ? FindTemplateBlock("scene", scenes->actualScene) : nullptr;
  if (const TemplateBlock* block = FindTemplateBlock("template", NameOf(root))) return block;
  for (const Component* one : root.Components())
    if (const TemplateBlock* block = FindTemplateBlock("template", one->Type().name)) return block;
  return nullptr;
}

std::string SourceOf(const Object& object) {
  Names way;
  // Names go in at the front, so they read downwards: for C in B in A, where only A has a block,
  // `way` is B, C. An object with a block of its own leaves `way` empty and gets the block's
  // heading.
  for (const Object* at = &object; at; at = at->Parent()) {
    if (const TemplateBlock* block = BlockOf(*at)) return SourceOf(*block, block->Heading(), way);
    way.insert(way.begin(), NameOf(*at));
  }
  return "made by code";
}

std::string ContentOf(const Visual& visual) {
  if (const auto* text = dynamic_cast<const Text*>(&visual)) return fmt::format("\"{}\"", text->GetText());
  const auto* const image = dynamic_cast<const Image*>(&visual);
  if (!image) return "";
  const Asset<Sprite>& sprite = image->GetSprite();
  return sprite ? sprite->name : "";
}

}  // namespace

std::vector<std::string> WhatLiesAt(Vec2 point) {
  const float pixels = PixelsPerUnit();
  std::vector<std::string> lines;
  for (const DrawOrder::Item& item : World::Current().renderer->list.Order().Found() | std::views::reverse) {
    const Object& object = item.visual->object;
    const Rect rect = ScreenRectOf(object);
    // The point comes in canvas units and the rectangle in pixels: at 2 pixels per unit, 100,50 is
    // tested as 200,100. The output is divided back.
    if (!item.isShown || item.visual->Alpha() * object.InGroups().alpha == 0 || !rect.Contains(point * pixels))
      continue;
    lines.push_back(fmt::format("{}  {:.0f},{:.0f} {:.0f}x{:.0f}  {}  {}", object.Path(), rect.x / pixels,
                                rect.y / pixels, rect.width / pixels, rect.height / pixels, ContentOf(*item.visual),
                                SourceOf(object)));
  }
  return lines;
}

}  // namespace Walks
