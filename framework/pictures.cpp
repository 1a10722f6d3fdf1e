// The pictures that the styles name; they are built into the application.
#include "core/files.h"
#include "core/log.h"
#include "engine/assets.h"
#include "engine/draw/sprite_package.h"

static Bytes ReadBuiltIn(std::string_view name) {
  OrError<Bytes> file = Files::Read(Files::BuiltIn(name));
  if (!file) Log::Error("{}", file.error());
  return std::move(file).value_or("");
}

static const AssetSource<Sprite> pictures([](std::string_view name) {
  static SpritePackage ui("ui", ReadBuiltIn("ui"));
  return ui.Find(name);
});
