// AnyAsset: a loaded asset of any kind, with its name. Convert it to the type that you want:
//
//   Asset<AudioClip> door = resources->GetObjectDirect("door_se");   // empty if the asset is of another kind
//   Asset<Object> effect = resources->GetObjectDirect("card_eff_12");
//   if (effect) Instantiate(*effect, &parent);
//
// The kinds are Object (a template), AudioClip, Sprite, SpriteAtlas, TextAsset and TemplateFile (data in the templates'
// language).
#pragma once

#include "engine/asset.h"

class AnyAsset {
 public:
  AnyAsset() = default;
  AnyAsset(std::nullptr_t) {}
  template <class T>
  AnyAsset(std::string name, const Asset<T>& asset)
      : name_(std::move(name)), kind_(TypeName<T>()), asset_(asset.Shared()) {}

  explicit operator bool() const { return asset_ != nullptr; }
  const std::string& Name() const { return name_; }

  template <class T>
  Asset<T> As() const {
    return kind_ == TypeName<T>() ? std::static_pointer_cast<T>(asset_) : nullptr;
  }
  template <class T>
  operator Asset<T>() const {
    return As<T>();
  }

 private:
  std::string name_;
  std::string_view kind_;
  std::shared_ptr<void> asset_;
};

struct TextAsset {
  std::string text;
};
