/*
 * Turns lists of characters into faces and shows them as a scrolling row. FacesOf prepares the
 * faces, and Show then rebuilds the whole row from them, so a row can be shown again with other
 * faces.
 */
#include "cooking/common/face_row.h"

#include "cooking/common/pictures.h"
#include "data/cooking/cooking_tables.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "framework/objects.h"

using namespace Manager;

namespace Cooking {

static const KnownComponent<FaceRow> knownFaceRow;

std::vector<Face> FacesOf(FoodId food, Taste taste) {
  const CookingInfo::CookingRecipe& recipe = Kitchen().GetCookedRecipeInfo(food, taste);
  std::vector<Face> faces;
  for (const CharaId chara : recipe.favorite_chara_ids) faces.push_back({chara, true});
  for (const CharaId chara : recipe.like_chara_ids) faces.push_back({chara, false});
  // The added faces are default ones with chara 0, which SetCharaIcon draws as question marks. Two
  // favourites, one other fan and three unknown give six faces. The number must not be negative,
  // or the cast would make it huge.
  faces.resize(faces.size() + size_t(Kitchen().GetUnknownCharaNum(food, taste)));
  return faces;
}

std::vector<Face> FacesOf(const std::vector<int>& charas) {
  std::vector<Face> faces;
  // These faces get no heart, since isFavorite keeps its default.
  for (const int chara : charas) faces.push_back({CharaId(chara)});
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
  constexpr float margin = 8, halfCell = 37;
  DestroyChildren(*content);
  for (const Face& face : faces) Instantiate<CookingCharaFaceIconController>(content.Get()).SetCharaIcon(face);
  if (centres) {
    auto& row = *content->Get<HorizontalLayout>();
    Edges padding = row.Padding();
    // Each missing face moves the row by half a cell: two faces give 8 + 37 * 3 = 119, and five or
    // more give 8. The min keeps the unsigned subtraction from wrapping when there are more than
    // five.
    padding.left = margin + halfCell * float(fitting - std::min(faces.size(), fitting));
    row.SetPadding(padding);
  }
  nobody->SetActive(faces.empty());
  arrow->SetActive(faces.size() > fitting);
  scroll->SetHorizontalPosition(0);
}

void FaceRow::Describe(Description& d) {
  d.Members<&FaceRow::centres, &FaceRow::content, &FaceRow::nobody, &FaceRow::arrow, &FaceRow::scroll>();
}

}  // namespace Cooking
