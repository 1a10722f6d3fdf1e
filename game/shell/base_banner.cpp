/*
 * Fills a banner's picture, marks and tap action in one call, which can be repeated to reuse the
 * banner. In debug mode, a text reports a picture that wasn't found.
 */
#include "shell/base_banner.h"

#include "data/home/news.h"
#include "framework/controls/z8_button.h"
#include "resources/resource_manager.h"
#include "shell/pickup_character.h"
#include "util/servers/environment.h"

static const KnownComponent<BaseBanner> knownBaseBanner;

void BaseBanner::SetInit(int id, std::string_view bannerIconName, Manager::PickUpCharaId pickUpCharaId, bool isFukkoku,
                         bool isGachaIcon, Callback<> action, Asset<Sprite> bannerIconSprite) {
  SetCheckImage(bannerIconName, *bannerIcon, std::move(bannerIconSprite));
  pickupCharacter->SetInit(int(pickUpCharaId));
  fukkokuIcon->SetActive(isFukkoku);
  gachaIcon->SetActive(isGachaIcon);
  // Without this, a banner that is set again would also run its former action.
  bannerButton->OnClick.Clear();
  bannerButton->OnClick.Add(std::move(action));

  // Looks at the sprite that SetCheckImage has just set, so it must come after it.
  const bool reportsMissing = Util::IsDebug() && !bannerIcon->GetSprite();
  debugText->object.SetActive(reportsMissing);
  if (reportsMissing) debugText->SetText(fmt::format("画像ファイルなし ID:{0}\n{1}", id, bannerIconName));
}

void BaseBanner::SetCheckImage(std::string_view fileName, Image& image, Asset<Sprite> sprite) {
  // Hidden only if there is neither a sprite nor a name. A name without a loaded picture leaves
  // the image active.
  image.object.SetActive(sprite || !fileName.empty());
  image.SetSprite(sprite ? std::move(sprite) : Manager::ResourceManager::Instance()->GetSpriteDirect(fileName));
}

void BaseBanner::Describe(Description& d) {
  using T = BaseBanner;
  d.Members<&T::bannerButton, &T::bannerIcon, &T::fukkokuIcon, &T::gachaIcon, &T::pickupCharacter, &T::debugText>();
}
