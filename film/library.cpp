/*
 * Hands out the one object through which films are opened and written. It is static, so callers
 * must not delete it.
 */
#include "film/ffmpeg.h"

namespace {

class Library final : public FilmLibrary {
 public:
  std::unique_ptr<FilmReader> Open(const std::string& path) const override { return OpenFilm(path); }
  void Write(const std::string& path, const FilmToWrite& film) const override { WriteFilm(path, film); }
};

}  // namespace

extern "C" const FilmLibrary* GetFilmLibrary() {
  static const Library library;
  av_log_set_level(AV_LOG_QUIET);  // what goes wrong is thrown
  return &library;
}
