/*
 * Turns the bytes of a package into named assets, in the order of its entries. A first pass hands
 * each entry of a wanted kind to its reader. If all kinds are wanted, a second pass reads the
 * templates, while `opened` points at the results of the first, so that lookups by name can find
 * the package's own sprites and sounds. Both passes fill one slot per entry, and joining the slots
 * drops the empty ones.
 */
#include "resources/cache/asset_package.h"

#include "core/formats/package.h"
#include "engine/assets.h"
#include "engine/draw/sprite_package.h"
#include "engine/object.h"
#include "engine/sound/audio_clip.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "resources/assets/at_end.h"
#include "util/debug.h"

namespace Manager {

using Assets = std::vector<AnyAsset>;

static Assets Join(const std::vector<Assets>& lists) {
  Assets all;
  for (const Assets& list : lists) all.insert(all.end(), list.begin(), list.end());
  return all;
}

// ---- assets that stand for themselves

static Assets ReadSprites(const PackageEntry& entry, const Package& package) {
  OrError<Picture> picture = ReadPicture(entry.data.data);
  if (!picture) {
    Debug::LogErrorFormat("{}: {}", entry.name, picture.error());
    return {};
  }
  Assets sprites;
  // One entry can give several assets, named after the sprites and not after the entry.
  for (const Asset<Sprite>& sprite : SpriteSheet(std::move(*picture), package.File()).All())
    sprites.emplace_back(sprite->name, sprite);
  return sprites;
}

template <class T>
static Assets One(const PackageEntry& entry, const Asset<T>& asset) {
  return asset ? Assets{{std::string(entry.name), asset}} : Assets();
}

// Reads all pictures of an atlas with the first.
static Assets ReadAtlas(const PackageEntry& entry, const Package& package) {
  std::vector<Assets> pictures;
  for (const PackageEntry& other : package.Entries()) {
    if (other.kind != entry.kind || other.name != entry.name) continue;
    // Entries of the same kind and name are the pictures of one atlas, and the first of them reads
    // them all. With entries A, B, A, the call for the third meets the first A before itself and
    // gives nothing. Addresses are compared, so `entry` must be an element of package.Entries().
    if (pictures.empty() && &other != &entry) return {};
    pictures.push_back(ReadSprites(other, package));
  }
  return One(entry, Asset(std::make_shared<SpriteAtlas>(Join(pictures))));
}
static Assets ReadSound(const PackageEntry& entry, const Package&) {
  return One(entry, LoadAudioClip(entry.name, Bytes(entry.data.data)));
}
static Assets ReadText(const PackageEntry& entry, const Package&) {
  return One(entry, Asset(std::make_shared<TextAsset>(std::string(entry.data.data))));
}

constexpr std::pair<std::string_view, Assets (*)(const PackageEntry&, const Package&)> readers[] = {
    {"sprite", &ReadSprites}, {"atlas", &ReadAtlas}, {"sound", &ReadSound}, {"text", &ReadText}};

// ---- templates: they may use each other, and the pictures and sounds of their package

static const Assets* opened = nullptr;  // the package's assets, while its templates are being read

// A sprite and a sound may share a name, so the type must match too. Gives null unless a package's
// templates are being read.
template <class T>
static Asset<T> FindOpened(std::string_view name) {
  if (opened)
    for (const AnyAsset& asset : *opened)
      if (asset.Name() == name && asset.As<T>()) return asset;
  return nullptr;
}
static const AssetSource<Sprite> openedSprites(&FindOpened<Sprite>);
static const AssetSource<AudioClip> openedSounds(&FindOpened<AudioClip>);

namespace {

// The templates of a package use each other, so all of them live as long as one is referenced.
struct PackedTemplates {
  // Runs before the members are destroyed, so the prototypes go while their files still exist.
  ~PackedTemplates() {
    for (const Ref<Object>& prototype : prototypes)
      if (prototype) Destroy(*prototype);
  }
  // Held by pointer, so a file keeps its address when the vector grows; the assets point straight
  // at it.
  std::vector<std::unique_ptr<TemplateFile>> files;
  std::vector<Ref<Object>> prototypes;
};

}  // namespace

// Adds the assets of all entries that are templates or data to `found`.
static void ReadTemplates(std::string_view package, std::span<const PackageEntry> entries, std::vector<Assets>& found) {
  const auto all = std::make_shared<PackedTemplates>();
  const auto pathOf = [&](const PackageEntry& entry) { return fmt::format("{}/{}", package, entry.name); };
  // The files are all made before the first template is looked up, because a template may use one
  // from a later entry.
  for (size_t i = 0; i < entries.size(); ++i) {
    if (entries[i].kind != "template" && entries[i].kind != "data") continue;
    all->files.push_back(std::make_unique<TemplateFile>(pathOf(entries[i]), std::string(entries[i].data.data)));
    // The pointer leads to this file but counts as an owner of `all`, which keeps the whole
    // package's templates alive.
    found[i] = One(entries[i], Asset(std::shared_ptr<TemplateFile>(all, all->files.back().get())));
  }
  for (size_t i = 0; i < entries.size(); ++i) {
    if (entries[i].kind != "template") continue;
    const TemplateBlock* block = FindTemplateBlock("template", entries[i].name);
    // The lookup goes by name alone, so the path decides whether the block is this entry's: entry
    // "button" of package "ui" must come from "ui/button".
    const bool isOwn = block && block->file == pathOf(entries[i]);
    if (!isOwn) Debug::LogErrorFormat("{} has no template of that name", pathOf(entries[i]));
    Object* const prototype = isOwn ? FindTemplate(entries[i].name) : nullptr;
    if (prototype) all->prototypes.emplace_back(prototype);
    found[i] = One(entries[i], Asset(std::shared_ptr<Object>(all, prototype)));
  }
}

// ---- packages

static bool IsWanted(const PackageEntry& entry, AssetKinds kinds) {
  return kinds == AssetKinds::All || entry.kind == (kinds == AssetKinds::Sprites ? "sprite" : "atlas");
}

std::optional<Assets> OpenAssetPackage(std::string_view name, SharedBytes file, AssetKinds kinds) {
  const OrError<Package> package = Package::Open(std::move(file));
  if (!package) {
    Debug::LogErrorFormat("package {}: {}", name, package.error());
    return std::nullopt;
  }

  const auto entries = package->Entries();
  std::vector<Assets> found(entries.size());
  for (size_t i = 0; i < entries.size(); ++i)
    for (const auto& [kind, read] : readers)
      if (kind == entries[i].kind && IsWanted(entries[i], kinds)) found[i] = read(entries[i], *package);
  if (kinds != AssetKinds::All) return Join(found);

  for (const PackageEntry& entry : entries)
    if (entry.kind == "font") Debug::LogWarningFormat("{}/{}: fonts can't come in packages yet", name, entry.name);

  const Assets others = Join(found);
  opened = &others;
  // Declared after `others`, so it clears the pointer before that list is destroyed.
  const AtEnd close([] { opened = nullptr; });
  ReadTemplates(name, entries, found);
  return Join(found);
}

}  // namespace Manager
