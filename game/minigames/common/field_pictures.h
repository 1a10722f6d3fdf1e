// FieldPictures: manages the pictures of the things on a game's field. Each thing is identified by its id.
//
//   pictures.Begin();
//   for (const Bullet& one : field.Bullets()) pictures.Show(one.id, sprite, one.position);
//   pictures.End();  // removes the pictures of things that weren't shown
#pragma once

#include "engine/draw/image.h"
#include "engine/object.h"

class FieldPictures {
 public:
  void Reset(const Ref<Object>& pictureTemplate, const Ref<Object>& parent) {
    made_ = pictureTemplate;
    parent_ = parent;
    former_.clear();
    shown_.clear();
  }

  void Begin() {
    former_ = std::move(shown_);
    shown_.clear();
  }

  Image& Show(int id, const Asset<Sprite>& sprite, Vec2 position) {
    Ref<Object> picture = former_[id];
    if (!picture) picture = Instantiate(*made_, parent_.Get());
    former_.erase(id);
    shown_[id] = picture;
    picture->SetLocalPosition({position.x, position.y, 0});
    Image& image = *picture->Get<Image>();
    if (image.GetSprite() != sprite) {
      image.SetSprite(sprite);
      image.SetNativeSize();
    }
    return image;
  }

  void End() {
    for (const auto& [id, picture] : former_)
      if (picture) Destroy(*picture);
    former_.clear();
  }

 private:
  Ref<Object> made_, parent_;
  std::map<int, Ref<Object>> former_, shown_;
};
