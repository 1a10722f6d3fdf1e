// An asset package: an ordered list of named assets, with everything that they depend on.
//
// Kinds, and what their data holds:
//   "sprite"    a Picture; each of its sprites is an asset of its own
//   "atlas"     a Picture that is one asset, in which the game finds sprites by their names. A large atlas has several:
//               entries of the same name
//   "template"  UTF-8 text of an object template
//   "data"      UTF-8 text of a data asset, in the templates' language
//   "text"      UTF-8 text
//   "sound"     an Ogg or WAV file
//   "font"      a font file
#pragma once

#include "core/formats/message_pack.h"
#include "core/shared_bytes.h"

struct PackageEntry {
  std::string_view kind, name;
  MessagePack::Binary data;

  static constexpr auto places = std::tuple(&PackageEntry::kind, &PackageEntry::name, &PackageEntry::data);
};

class Package {
 public:
  static OrError<Package> Open(SharedBytes file);

  std::span<const PackageEntry> Entries() const { return entries_; }  // views that live as long as File()
  const SharedBytes& File() const { return file_; }

 private:
  SharedBytes file_;
  std::vector<PackageEntry> entries_;
};

Bytes WritePackage(const std::vector<PackageEntry>& entries);

// A part of a picture, in its pixels. x, y: the lower left corner.
struct PictureSprite {
  std::string_view name;
  uint32_t x = 0, y = 0, width = 0, height = 0;
  uint32_t left = 0, bottom = 0, right = 0, top = 0;  // borders that keep their size when the sprite is stretched
  float pivotX = 0.5f, pivotY = 0.5f;                 // in fractions of its size; the pivot may lie outside

  static constexpr auto places =
      std::tuple(&PictureSprite::name, &PictureSprite::x, &PictureSprite::y, &PictureSprite::width,
                 &PictureSprite::height, &PictureSprite::left, &PictureSprite::bottom, &PictureSprite::right,
                 &PictureSprite::top, &PictureSprite::pivotX, &PictureSprite::pivotY);
};

// A picture in the form that the graphics card takes: the bottom row first, four bytes a pixel, red first, colours
// multiplied by their alpha.
struct Picture {
  uint32_t width = 0, height = 0;
  float pixelsPerUnit = 1;  // a sprite of 200 pixels is shown 100 units wide at 2
  bool repeats = false;     // repeats beyond its edges
  MessagePack::Binary pixels;
  std::vector<PictureSprite> sprites;
  // `pixels` is a WebP file of these rows. An image viewer shows it upside down, as the bottom row comes first.
  bool isWebp = false;

  static constexpr auto places = std::tuple(&Picture::width, &Picture::height, &Picture::pixelsPerUnit,
                                            &Picture::repeats, &Picture::pixels, &Picture::sprites, &Picture::isWebp);
};

OrError<Picture> ReadPicture(std::string_view data);  // the result refers to `data`
Bytes WritePicture(const Picture& picture);
