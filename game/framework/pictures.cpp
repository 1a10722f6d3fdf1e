/*
 * Keeps a list of all picture packages and opens each on first use or through OpenAll.
 */
#include "framework/pictures.h"

#include "core/files.h"
#include "core/log.h"

static std::vector<const BuiltInPictures*>& All() {
  // A local static exists from the first call on, so packages that are static objects in other
  // files can register in whatever order they are constructed. The list holds bare pointers, so
  // they must outlive its use.
  static std::vector<const BuiltInPictures*> all;
  return all;
}

BuiltInPictures::BuiltInPictures(std::string_view package)
    : name_(package), source_([this](std::string_view name) { return Find(name); }) {
  All().push_back(this);
}

void BuiltInPictures::OpenAll() {
  for (const BuiltInPictures* pictures : All()) pictures->Open();
}

void BuiltInPictures::Open() const {
  if (package_) return;
  OrError<SharedBytes> file = SharedBytes::Map(Files::BuiltIn(name_));
  if (!file) Log::Error("{}", file.error());
  // A file that can't be read leaves an empty package, so the error is logged once and not at each
  // search.
  package_.emplace(name_, std::move(file).value_or(SharedBytes()));
}

Asset<Sprite> BuiltInPictures::Find(std::string_view name) const {
  Open();
  return package_->Find(name);
}

static const BuiltInPictures ui("ui");  // the pictures that styles name
