#include "story/reader/favorite_marks.h"

#include "engine/description.h"
#include "engine/draw/image.h"

namespace story {

static const KnownComponent<FavoriteMarks> knownFavoriteMarks;

void FavoriteMarks::Show(bool isFavorite) {
  lighting.Complete();
  marks[0]->object.SetActive(!isFavorite);
  marks[1]->object.SetActive(isFavorite);
}

void FavoriteMarks::Light() {
  Object& effect = Instantiate(*sparks, &object);
  effect.SetLocalPosition({-0.5, 14.4});
  Destroy(effect, 0.7);
  Image& mark = *marks[1];
  mark.SetAlpha(0);
  mark.object.SetActive(true);
  lighting = Sequence(*this).Insert(0.1, FadeTo(mark, 1, 0.2)).Call([this] { marks[0]->object.SetActive(false); });
}

void FavoriteMarks::Describe(Description& d) { d.Members<&FavoriteMarks::marks, &FavoriteMarks::sparks>(); }

}  // namespace story
