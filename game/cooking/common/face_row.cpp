#include "cooking/common/face_row.h"

#include "cooking/common/pictures.h"
#include "data/cooking/cooking_tables.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"

namespace Cooking {

static const KnownComponent<FaceRow> known;

std::vector<Face> FacesOf(FoodId food, Taste taste) {
  const CookingInfo::CookingRecipe& recipe = Kitchen().GetCookedRecipeInfo(food, taste);
  std::vector<Face> faces;
  for (const CharaId chara : recipe.favorite_chara_ids) faces.push_back({chara, true});
  for (const CharaId chara : recipe.like_chara_ids) faces.push_back({chara, false});
  faces.resize(faces.size() + size_t(Kitchen().GetUnknownCharaNum(food, taste)));
  return faces;
}

void CookingCharaFaceIconController::SetCharaIcon(const Face& face) {
  charaFaceIcon->SetSprite(face.chara == CharaId() ? FindAsset<Sprite>("cook_unknown") : FaceOf(face.chara));
  favoriteHeartIcon->SetActive(face.isFavorite);
}

void CookingCharaFaceIconController::Describe(Description& d) {
  using T = CookingCharaFaceIconController;
  d.Members<&T::charaFaceIcon, &T::favoriteHeartIcon>();
}

void FaceRow::Show(const std::vector<Face>& faces) {
  constexpr size_t fitting = 5;
  DestroyChildren(*content);
  for (const Face& face : faces) Instantiate<CookingCharaFaceIconController>(content.Get()).SetCharaIcon(face);
  nobody->SetActive(faces.empty());
  arrow->SetActive(faces.size() > fitting);
  scroll->SetHorizontalPosition(0);
}

void FaceRow::Describe(Description& d) {
  d.Members<&FaceRow::content, &FaceRow::nobody, &FaceRow::arrow, &FaceRow::scroll>();
}

}  // namespace Cooking
