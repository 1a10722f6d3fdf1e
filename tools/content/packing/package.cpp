/*
 * Builds one package from a list of sources. MakeTextures draws and packs all pictures together,
 * and MakePackage then walks through the sources, puts all textures where the first picture
 * stands, renders the sounds and takes other kinds as they are. The first fault ends the work and
 * is returned with the file it came from.
 */
#include "tools/content/packing/package.h"

#include <fmt/core.h>

#include <deque>

#include "core/formats/package.h"
#include "tools/content/packing/atlas.h"
#include "tools/content/sounds/recipe.h"

namespace Content {

namespace {

bool IsPicture(const Source& source) { return source.kind == "sprite" || source.kind == "atlas"; }

auto Fault(const Source& source, std::string_view what) {
  return std::unexpected(fmt::format("{}: {}", source.file, what));
}

// Compares exactly: at 2 pixels a unit the bitmap must have 1440 x 3120.
bool FillsTheScreen(const Drawing& drawing) {
  constexpr float width = 720, height = 1560;
  return float(drawing.bitmap.Width()) == width * drawing.pixelsPerUnit &&
         float(drawing.bitmap.Height()) == height * drawing.pixelsPerUnit;
}

OrError<std::vector<Bytes>> MakeTextures(const std::vector<Source>& sources) {
  std::vector<Drawing> drawings;
  bool isAtlas = false;
  for (const Source& source : sources) {
    if (!IsPicture(source)) continue;
    OrError<Drawing> drawing = ReadDrawing(source.name, source.data);
    if (!drawing) return Fault(source, drawing.error());
    if (source.name.starts_with("bg_") && !FillsTheScreen(*drawing))
      return Fault(source, "a background has 720 x 1560 units: as many pixels in a PNG");
    drawings.push_back(std::move(*drawing));
    // A single atlas source is enough to bring all the pictures to one scale.
    isAtlas |= source.kind == "atlas";
  }
  if (isAtlas) {  // an atlas has one scale
    // There is at least one drawing here, since isAtlas is set only after adding one. With equal
    // scales, PackTextures puts all that share textures into one group.
    const float sharpest = std::ranges::max_element(drawings, {}, &Drawing::pixelsPerUnit)->pixelsPerUnit;
    for (Drawing& drawing : drawings) Enlarge(drawing, sharpest);
  }
  return PackTextures(drawings);
}

}  // namespace

OrError<Bytes> MakePackage(const std::vector<Source>& sources) {
  OrError<std::vector<Bytes>> textures = MakeTextures(sources);
  if (!textures) return std::unexpected(textures.error());
  // A deque doesn't move its elements when it grows at the end, so earlier sounds stay where they
  // were when their entries were made.
  std::deque<Bytes> sounds;
  std::vector<PackageEntry> entries;
  const auto firstPicture = std::ranges::find_if(sources, IsPicture);
  for (const Source& source : sources) {
    // Compares addresses, so just one source matches, or none if there is no picture. Later
    // pictures match no branch, as their textures are already in.
    if (&source == std::to_address(firstPicture)) {
      for (const Bytes& texture : *textures) {
        // Read back because only the packed texture tells which sprite comes first in it.
        const OrError<Picture> picture = ReadPicture(texture);
        if (!picture) return Fault(source, picture.error());
        // Further textures of an atlas take over the name of the entry before, and so that of the
        // first texture. Others are named after their own first sprite.
        const bool isFurther = source.kind == "atlas" && &texture != &textures->front();
        entries.push_back({source.kind, isFurther ? entries.back().name : picture->sprites[0].name, {texture}});
      }
    } else if (source.kind == "sound") {
      // The file's ending decides whether the data is a recipe or a recording.
      const auto make = source.file.ends_with(".sound") ? &PlayRecipe : &PlayRecording;
      OrError<Bytes> sound = make(source.data, RoleOf(source.name));
      if (!sound) return Fault(source, sound.error());
      entries.push_back({source.kind, source.name, {sounds.emplace_back(std::move(*sound))}});
    } else if (!IsPicture(source)) {
      entries.push_back({source.kind, source.name, {source.data}});
    }
  }
  return WritePackage(entries);
}

}  // namespace Content
