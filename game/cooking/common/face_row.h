// A row of characters' faces, such as those who like a dish.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Image;
class ScrollView;

namespace Cooking {

struct Face {
  Manager::CharaId chara{};  // 0: a question mark
  bool isFavorite = false;   // adds a heart
  bool operator==(const Face&) const = default;
};

// The characters who like this dish, favourites first. Those whom the player hasn't found out yet are question marks.
std::vector<Face> FacesOf(FoodId food, Taste taste);
std::vector<Face> FacesOf(const std::vector<int>& charas);

class CookingCharaFaceIconController : public Component {
 public:
  void SetCharaIcon(const Face& face);
  static void Describe(Description& d);

 private:
  Ref<Image> charaFaceIcon;
  Ref<Object> favoriteHeartIcon;
};

class FaceRow : public Component {
 public:
  void Show(const std::vector<Face>& faces);
  static void Describe(Description& d);

 private:
  bool centres = false;  // centres a row of fewer than five faces
  Ref<Object> content, nobody, arrow;
  Ref<ScrollView> scroll;
};

}  // namespace Cooking
