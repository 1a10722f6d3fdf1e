/*
 * Loads libfilm.so from the program's own folder at the first call of Get and keeps it loaded, so
 * the reference stays valid.
 */
#include "engine/video/film_library.h"

#include <dlfcn.h>

#include <filesystem>
#include <stdexcept>

static const FilmLibrary& Load() {
  const auto path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "libfilm.so";
  void* const library = dlopen(path.c_str(), RTLD_LAZY | RTLD_LOCAL);
  void* const entry = library ? dlsym(library, "GetFilmLibrary") : nullptr;
  if (!entry) throw std::runtime_error(dlerror());
  return *reinterpret_cast<const FilmLibrary* (*)()>(entry)();
}

const FilmLibrary& FilmLibrary::Get() {
  // If Load throws, the static stays uninitialised and the next call tries again.
  static const FilmLibrary& library = Load();
  return library;
}
