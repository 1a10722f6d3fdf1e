// Asset<T>: a counted handle to a picture, sound, font or other loaded thing. It stays loaded while a handle lives.
#pragma once

#include <stdexcept>

#include "core/type_name.h"

struct MissingAsset : std::runtime_error {
  MissingAsset() : std::runtime_error("used an asset that is not there") {}
};

template <class T>
class Asset {
 public:
  Asset() = default;
  Asset(std::nullptr_t) {}
  Asset(std::shared_ptr<T> asset) : asset_(std::move(asset)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Asset(const Asset<U>& other) : asset_(other.Shared()) {}

  explicit operator bool() const { return asset_ != nullptr; }
  T* Get() const { return asset_.get(); }
  T& operator*() const { return asset_ ? *asset_ : throw MissingAsset(); }
  T* operator->() const { return &**this; }
  bool operator==(const Asset&) const = default;
  const std::shared_ptr<T>& Shared() const { return asset_; }

 private:
  std::shared_ptr<T> asset_;
};

// Asks the sources of that kind (engine/assets.h). Returns null if none has the name.
std::shared_ptr<void> LookUpAsset(std::string_view kind, std::string_view name);
void LogMissingAsset(std::string_view kind, std::string_view name);

// Returns the asset of that name, and loads it if needed. If there is none, this is logged, and the asset is empty.
template <class T>
Asset<T> FindAsset(std::string_view name) {
  auto found = std::static_pointer_cast<T>(LookUpAsset(TypeName<T>(), name));
  if (!found) LogMissingAsset(TypeName<T>(), name);
  return found;
}
