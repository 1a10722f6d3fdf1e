/*
 * Serves pictures by name from a package that is read when the first of them is looked for.
 */
#include "framework/pictures.h"

#include "core/files.h"
#include "core/log.h"

BuiltInPictures::BuiltInPictures(std::string_view package)
    : name_(package), source_([this](std::string_view name) { return Find(name); }) {}

Asset<Sprite> BuiltInPictures::Find(std::string_view name) {
  if (!package_) {
    OrError<Bytes> file = Files::Read(Files::BuiltIn(name_));
    if (!file) Log::Error("{}", file.error());
    // A failed read fills it too, so the file isn't tried again.
    package_.emplace(name_, std::move(file).value_or(""));
  }
  return package_->Find(name);
}

static const BuiltInPictures ui("ui");  // what the styles name
