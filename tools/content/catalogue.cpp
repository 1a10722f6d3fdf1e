#include "tools/content/catalogue.h"

#include "core/log.h"
#include "tools/content/art/cast.h"

namespace Content {

namespace {

// Sprites named "sheet-rest" share a package; the icons of items are so many that each has its own.
std::string PackageOf(const Source& source) {
  const std::string_view sheet = std::string_view(source.name).substr(0, source.name.find('-'));
  if (source.kind != "sprite" || sheet == source.name || sheet == "item_icon") return source.name;
  return fmt::format("{}_spr", sheet);
}

// Takes the package's name off the source's and returns the package's path in the output.
std::string TakePath(Source& source) {
  constexpr std::string_view builtIn = "art/", atlas = ".atlas";
  const size_t slash = source.name.rfind('/');
  std::string package = slash == std::string::npos ? PackageOf(source) : source.name.substr(0, slash);
  source.name.erase(0, slash + 1);
  if (package.ends_with(atlas)) {
    package.resize(package.size() - atlas.size());
    source.kind = "atlas";
  }
  return package.starts_with(builtIn) ? "app/" + package.substr(builtIn.size()) : "network/Files/Android/" + package;
}

}  // namespace

const Composer& Catalogue::Looks() {
  if (!looks_) looks_ = OpenCast(sources);
  return *looks_;
}

bool Catalogue::Add(Source source, bool isDownloadedFirst) {
  Package& package = packages[TakePath(source)];
  if (std::ranges::find(package.assets, source.name, &Source::name) != package.assets.end()) return false;
  package.assets.push_back(std::move(source));
  package.isDownloadedFirst |= isDownloadedFirst;
  return true;
}

void Catalogue::AddFile(std::string path, Bytes input, std::function<OrError<Bytes>()> make) {
  if (!files.try_emplace(path, File{std::move(input), std::move(make)}).second) Log::Error("{} is made twice", path);
}

std::vector<Step::Function>& Step::All(Turn turn) {
  static std::vector<Function> all[2];
  return all[turn];
}

}  // namespace Content
