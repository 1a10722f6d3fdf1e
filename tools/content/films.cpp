// Films from the lists in content/films/, whose README describes their form: pictures that pan and fade, captions,
// music.
#include <fmt/core.h>
#include <unistd.h>

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "engine/field_value.h"
#include "engine/sound/sound_file.h"
#include "engine/video/film_library.h"
#include "tools/content/cache.h"
#include "tools/content/catalogue.h"
#include "tools/content/output.h"
#include "tools/content/packing/drawing.h"
#include "tools/content/sheets.h"
#include "tools/content/sounds/recipe.h"

namespace Content {
namespace {

constexpr int picturesPerSecond = 24;

// A picture or a sound. `file` holds the bytes themselves and no name, so making the film needs no
// catalogue.
struct Layer {
  float begin, end, fade;  // seconds
  Vec3 from, to;           // x, y, scale
  Bytes file;

  // Rises from 0 over `fade` seconds and falls again as long before `end`. From 2 to 6 with a fade
  // of 1, it gives 0.5 at 2.5, 1 at 4 and 0.25 at 5.75. Outside begin <= time < end it is 0, and
  // the callers of Paint and the loop in MixIn rely on that.
  float Strength(float time) const {
    if (time < begin || time >= end) return 0;
    return fade > 0 ? std::min({(time - begin) / fade, (end - time) / fade, 1.f}) : 1;
  }
};

struct Film {
  float length = 0;
  Vec3 size;  // width, height, pixels a unit
  bool isDownloadedFirst = false;
  std::vector<Layer> pictures, sounds;
};

template <class T>
T OrThrow(OrError<T> result) {
  if (!result) throw std::runtime_error(result.error());
  return std::move(*result);
}

// ---- reading

Vec3 Triple(std::string_view text, Vec3 otherwise) {
  if (text.empty()) return otherwise;
  const std::vector<float> numbers = ReadNumbers(Strings::Replace(text, " ", ","), 3, 3);
  return {numbers[0], numbers[1], numbers[2]};
}

// Goes by the name without its package; the first match in the order of paths wins. The reference
// points into the catalogue, so it holds only until assets are added.
const Source& FindSource(const Catalogue& catalogue, std::string_view name) {
  for (const auto& [path, package] : catalogue.packages)
    for (const Source& source : package.assets)
      if (source.name == name) return source;
  throw std::runtime_error(fmt::format("there is no asset {}", name));
}

// Draws the text twice, first with a wide dark stroke, then pale on top of it. Letters one font
// size wide take 17.5 * 40 = 700 of the 720 pixels; longer text is refused, not shrunk.
Bytes Caption(std::string_view text) {
  constexpr float room = 17.5;
  if (const float width = WidthInLetters(text); width > room)
    throw std::runtime_error(fmt::format("\"{}\" is {:.3g} letters wide, where {} fit", text, width, room));
  // The ampersand goes first: the other way round, the "&lt;" made from "<" would become
  // "&amp;lt;".
  const std::string escaped = Strings::Replace(Strings::Replace(text, "&", "&amp;"), "<", "&lt;");
  return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="720" height="90" data-scale="1">
    <g font-family="MotoyaLMaru" font-size="40" text-anchor="middle" stroke-linejoin="round" fill="#fffaf0">
    <text x="360" y="60" stroke="#232648" stroke-width="10" opacity=".8">{0}</text>
    <text x="360" y="60" stroke="#fffaf0" stroke-width="1">{0}</text></g></svg>)",
                     escaped);
}

class FilmList {
 public:
  FilmList(const Catalogue& catalogue, const Composer& composer) : catalogue_(catalogue), composer_(composer) {}

  Film Read(const CsvTable& list) const {
    Film film;
    for (size_t i = 0; i < list.rows.size(); ++i) try {
        AddRow(list, list.rows[i], film);
      } catch (const std::exception& fault) {
        throw std::runtime_error(fmt::format("line {}: {}", list.lines[i], fault.what()));
      }
    // An unreadable list ends here too, since it gives a table without rows.
    if (film.length <= 0 || film.size.z <= 0) throw std::runtime_error("no row tells the film's length and size");
    return film;
  }

 private:
  void AddRow(const CsvTable& list, const Cells& row, Film& film) const {
    const auto seconds = [&](std::string_view column) {
      const std::string_view text = list.Cell(row, column);
      // An empty cell counts as 0, so `begin` and `fade` may be left out; a layer without an `end`
      // never appears.
      const std::optional<float> number = text.empty() ? 0 : Strings::ToFloat(text);
      return number ? *number : throw std::runtime_error(fmt::format("\"{}\" is no number of seconds", text));
    };
    const std::string_view kind = list.Cell(row, "kind"), what = list.Cell(row, "what");
    // This row puts its cells to other uses: `end` is the film's length, `what` its size, and
    // `from` may ask for an early download. It may stand anywhere in the list.
    if (kind == "film") {
      film.length = seconds("end");
      film.size = Triple(what, {});
      film.isDownloadedFirst = list.Cell(row, "from") == "first-download";
      return;
    }
    // Without `from` a layer sits in the middle at scale 1, and without `to` it stays as it began.
    const Vec3 from = Triple(list.Cell(row, "from"), {0, 0, 1});
    (kind == "sound" ? film.sounds : film.pictures)
        .push_back({seconds("begin"), seconds("end"), seconds("fade"), from, Triple(list.Cell(row, "to"), from),
                    FileOf(kind, what)});
  }

  Bytes FileOf(std::string_view kind, std::string_view what) const {
    if (kind == "picture" || kind == "sound") return FindSource(catalogue_, what).data;
    if (kind == "look") return OrThrow(composer_.Picture(what, 720, 1280));
    if (kind == "caption") return Caption(what);
    throw std::runtime_error(fmt::format("there is no kind {}", kind));
  }

  const Catalogue& catalogue_;
  const Composer& composer_;
};

// ---- making

void Paint(Drawing& drawing, const Layer& layer, float time, float pixelsPerUnit, Bitmap& onto) {
  // The scale is multiplied too, so at.z is the film's pixels for each unit of the drawing.
  // Divided by the drawing's own pixels a unit, it scales the bitmap: in a film with one pixel a
  // unit, a drawing with two is halved.
  const Vec3 at = Mix(layer.from, layer.to, (time - layer.begin) / (layer.end - layer.begin)) * pixelsPerUnit;
  const double scale = at.z / drawing.pixelsPerUnit;
  const Surface source = SurfaceOf(drawing.bitmap), target = SurfaceOf(onto);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(target.get()), &cairo_destroy);
  // Moves before scaling, so that the offset stays in pixels of the film; the source is then
  // shifted by half its size, which puts its centre at that point.
  cairo_translate(pen.get(), onto.Width() / 2.0 + at.x, onto.Height() / 2.0 + at.y);
  cairo_scale(pen.get(), scale, scale);
  cairo_set_source_surface(pen.get(), source.get(), -drawing.bitmap.Width() / 2.0, -drawing.bitmap.Height() / 2.0);
  cairo_pattern_set_filter(cairo_get_source(pen.get()), CAIRO_FILTER_BILINEAR);
  cairo_paint_with_alpha(pen.get(), layer.Strength(time));
}

// Adds the layer's sound, which repeats for as long as the layer lasts.
void MixIn(const Layer& layer, std::vector<float>& stereo) {
  // What PlayRecipe gives no sound for is taken as a sound file itself.
  const Bytes file = PlayRecipe(layer.file, SoundRole::Music).value_or(layer.file);
  SoundFile sound(file);
  const std::vector<float> samples = sound.Read(sound.frames);
  const size_t channels = size_t(sound.channels), frames = samples.size() / channels;
  for (size_t i = 0; i < stereo.size(); ++i) {
    // Left and right alternate in `stereo`, so i / 2 is the frame. `place` counts in the sound's
    // own frames: 1.5 seconds into the layer, a sound of 24000 frames a second is at 36000, and if
    // it lasts one second the remainder leads back to 12000.
    const double time = double(i / 2) / FilmToWrite::soundRate, place = (time - layer.begin) * sound.rate;
    const auto sample = [&](size_t frame) { return samples[frame % frames * channels + i % channels]; };
    // Strength is asked before the lookup: earlier than `begin`, `place` is negative and can't be
    // an index.
    if (const float strength = layer.Strength(float(time)); strength > 0)
      stereo[i] += strength * Mix(sample(size_t(place)), sample(size_t(place) + 1), float(place - std::floor(place)));
  }
}

std::vector<float> SoundOf(const Film& film) {
  // Counts whole frames before doubling, so that both sides have equally many samples.
  Samples sound{FilmToWrite::soundRate, 2, std::vector<float>(2 * size_t(film.length * FilmToWrite::soundRate))};
  for (const Layer& layer : film.sounds) MixIn(layer, sound.values);
  BringToLevel(sound, SoundRole::Film);
  return std::move(sound.values);
}

void Write(const Film& film, const std::string& path) {
  std::vector<Drawing> drawings;
  for (const Layer& layer : film.pictures) drawings.push_back(OrThrow(ReadDrawing("a picture", layer.file)));
  // Rounds down to an even number, as video with halved colour resolution needs: 405 units at one
  // pixel each give 404.
  const auto even = [&](float units) { return int(units * film.size.z / 2) * 2; };
  Bitmap shown(even(film.size.x), even(film.size.y));
  FilmToWrite output{shown.Width(), shown.Height(), picturesPerSecond, int(film.length * picturesPerSecond)};
  // Each call paints over the same bitmap and returns its pixels, so they hold only until the next
  // call. Layers go on in the order of the list, later ones on top.
  output.picture = [&](int index) {
    const float time = float(index) / picturesPerSecond;
    std::fill_n(shown.Pixels(), shown.Width() * shown.Height(), PackColour({0, 0, 0}));
    for (size_t i = 0; i < drawings.size(); ++i)
      if (film.pictures[i].Strength(time) > 0) Paint(drawings[i], film.pictures[i], time, film.size.z, shown);
    return shown.Pixels();
  };
  if (!film.sounds.empty()) output.sound = SoundOf(film);
  FilmLibrary::Get().Write(path, output);
}

OrError<Bytes> Encoded(const Film& film, const std::string& name) try {
  // Process and film are both in the name, so that films made at the same time don't write over
  // each other.
  const std::string path = std::filesystem::temp_directory_path() / fmt::format("{}-{}", getpid(), name);
  Write(film, path);
  OrError<Bytes> made = Files::Read(path);
  std::filesystem::remove(path);
  return made;
} catch (const std::exception& error) {
  return std::unexpected(error.what());
}

// All that a film is made of, with the code that makes it.
Bytes InputOf(const Film& film, const std::filesystem::path& list, const std::filesystem::path& program) {
  // The cache's key comes from this, so it must hold all that shapes the film: the code, the list
  // with its times and the bytes of each layer.
  Bytes input;
  std::vector<std::filesystem::path> files = FilesIn(program / "tools/content/sounds", ".cpp");
  files.insert(files.end(), {list, program / "tools/content/films.cpp", program / "film/writer.cpp"});
  for (const auto& file : files) input += Files::Read(file).value_or("");
  for (const auto* layers : {&film.pictures, &film.sounds})
    for (const Layer& layer : *layers) input += layer.file;
  return input;
}

void AddFilms(Catalogue& catalogue) {
  if (!std::filesystem::exists(catalogue.sources / "films")) return;
  // Each list has its own try, so a faulty one is logged and the others still go in.
  for (const std::filesystem::path& list : FilesIn(catalogue.sources / "films", ".csv")) try {
      const std::string name = list.stem().string() + ".mp4";
      const Film film =
          FilmList(catalogue, catalogue.Looks()).Read(CsvTable::Read(list, "kind,what,begin,end,fade,from,to"));
      const Bytes input = InputOf(film, list, catalogue.sources / "..");
      const std::string path = "network/Scripts/" + name;
      // Runs later on a worker thread, so it holds copies and no references to the locals here.
      catalogue.AddFile(path, input, [film, name, origin = Fingerprint(input)] {
        return Cache(SharedCacheFolder()).Get(origin, [&] { return Encoded(film, name); });
      });
      Catalogue::File& file = catalogue.files.at(path);
      file.isDownloadedFirst = film.isDownloadedFirst;
      file.seconds = film.length;
    } catch (const std::exception& error) {
      Log::Error("{}: {}", list.string(), error.what());
    }
}

// Runs last because FindSource throws for an asset that hasn't been added yet.
const Step films(&AddFilms, Step::last);

}  // namespace
}  // namespace Content
