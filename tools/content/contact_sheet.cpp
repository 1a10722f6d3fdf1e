/*
 * Draws each picture that the subjects stand for, shrinks them all by one factor and lays them in
 * rows on a single sheet. The subjects first become a list of encoded files, either looks drawn on
 * the spot or assets from the catalogue; these are then decoded in parallel and arranged in the
 * same order. The first fault ends the work with its text, and no sheet is made.
 */
#include "tools/content/contact_sheet.h"

#include <fmt/core.h>

#include <cmath>
#include <cstdio>

#include "core/parallel.h"
#include "tools/content/art/cast.h"
#include "tools/content/packing/drawing.h"
#include "tools/content/patterns.h"

namespace Content {

namespace {

constexpr int sheetWidth = 2000, sheetHeight = 1300, gap = 6;

OrError<void> AddLooks(const std::filesystem::path& sources, std::string look, int width, int height,
                       std::vector<Bytes>& files) {
  Patterns patterns(sources / "sheets");
  const auto composer = OpenCast(sources);
  const OrError<std::vector<Cells>> rows = patterns.Expand({std::move(look)});
  if (!rows) return std::unexpected(rows.error());
  for (const Cells& row : *rows) {
    OrError<std::string> svg = composer->Picture(row[0] + " pixels=1", width, height);
    if (!svg) return std::unexpected(fmt::format("{}: {}", row[0], svg.error()));
    files.push_back(std::move(*svg));
  }
  return {};
}

// Compares names without their package: "face_1" in the package "faces" is found by "face_", not
// by "faces/". Where two packages hold the same name, the one whose path sorts later is kept.
void AddNamed(const Catalogue& catalogue, std::string_view start, std::vector<Bytes>& files) {
  std::map<std::pair<size_t, std::string>, Bytes> found;  // so that 2 comes before 10
  for (const auto& [path, package] : catalogue.packages)
    for (const Source& asset : package.assets)
      if ((asset.kind == "sprite" || asset.kind == "atlas") && asset.name.starts_with(start))
        found[{asset.name.size(), asset.name}] = asset.data;
  for (auto& [name, file] : found) files.push_back(std::move(file));
}

// Shrinks by a whole factor, and lays the picture over the sheet with its upper left corner at `left`, `top`.
void Paste(const Bitmap& picture, int shrink, Bitmap& sheet, int left, int top) {
  const int width = std::min(picture.Width() / shrink, sheet.Width() - left), height = picture.Height() / shrink;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      std::array<uint32_t, 4> sum{};
      for (int i = 0; i < shrink * shrink; ++i) {
        const uint32_t pixel = picture.Pixels()[(y * shrink + i / shrink) * picture.Width() + x * shrink + i % shrink];
        for (size_t channel = 0; channel < 4; ++channel) sum[channel] += pixel >> channel * 8 & 255;
      }
      // Bitmaps have their lowest row first, while `top` counts from the upper edge. On a sheet
      // 1300 high, a picture 170 high with `top` 0 fills the rows 1130 to 1299.
      uint32_t& to = sheet.Pixels()[(sheet.Height() - top - height + y) * sheet.Width() + left + x];
      // The colours are taken as already multiplied by their alpha, so they are added whole and
      // only what lies beneath is dimmed.
      const uint32_t under = std::exchange(to, 0), area = uint32_t(shrink * shrink), alpha = sum[3] / area;
      for (size_t channel = 0; channel < 4; ++channel)
        to |= std::min(255u, sum[channel] / area + (under >> channel * 8 & 255) * (255 - alpha) / 255) << channel * 8;
    }
}

Bitmap Arrange(const std::vector<Bitmap>& pictures) {
  double area = 0;
  for (const Bitmap& picture : pictures) area += picture.Width() * picture.Height();
  // The sheet's height is a goal for this factor and no limit. 100 pictures of 512x512 cover 10.08
  // times the area, whose root of about 3.2 rounds to 3; each is then 170 wide, 11 fit in a row,
  // and the ten rows come to 1754 pixels.
  const int shrink = std::max(1, int(std::round(std::sqrt(area / (sheetWidth * sheetHeight)))));
  std::vector<std::pair<int, int>> places;
  int x = 0, y = 0, row = 0;
  for (const Bitmap& picture : pictures) {
    if (x > 0 && x + picture.Width() / shrink > sheetWidth) x = 0, y += std::exchange(row, 0) + gap;
    places.emplace_back(x, y);
    x += picture.Width() / shrink + gap;
    row = std::max(row, picture.Height() / shrink);
  }
  Bitmap sheet(sheetWidth, y + row, {.8f, .84f, .9f, 1});
  for (size_t i = 0; i < pictures.size(); ++i) Paste(pictures[i], shrink, sheet, places[i].first, places[i].second);
  return sheet;
}

}  // namespace

OrError<Bytes> DrawContactSheet(const std::filesystem::path& sources, std::span<const std::string> subjects) {
  std::vector<Bytes> files;
  std::optional<Catalogue> catalogue;
  for (const std::string& subject : subjects) {
    int width = 0, height = 0, start = 0;
    // %n isn't counted in the result and is reached only behind the colon, so `start` stays 0 for
    // a name that merely begins like a size. "256x256:portrait" gives 8, where the look begins.
    if (std::sscanf(subject.c_str(), "%dx%d:%n", &width, &height, &start) == 2 && start > 0) {
      if (const auto added = AddLooks(sources, subject.substr(size_t(start)), width, height, files); !added)
        return std::unexpected(added.error());
    } else {
      AddNamed(catalogue ? *catalogue : catalogue.emplace(ReadCatalogue(sources)), subject, files);
    }
  }
  if (files.empty()) return std::unexpected("there are no such pictures");
  std::vector<OrError<Drawing>> drawings(files.size());
  // Each task writes its own slot alone, so no lock is needed and the order stays that of the
  // subjects.
  ParallelFor(int(files.size()), [&](int i) { drawings[size_t(i)] = ReadDrawing("", files[size_t(i)]); });
  std::vector<Bitmap> pictures;
  for (OrError<Drawing>& drawing : drawings) {
    if (!drawing) return std::unexpected(drawing.error());
    pictures.push_back(std::move(drawing->bitmap));
  }
  return WritePng(Arrange(pictures));
}

}  // namespace Content
