/*
 * Shows a card's four pictures and frees the large illustration afterwards if this portrait caused
 * it to be loaded.
 */
#include "cards/training/detail/card_portrait.h"

#include "figures/icons/partner_card_pinch.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

static const KnownComponent<CardPortrait> knownCardPortrait;

void CardPortrait::Show(const CharacterCardTable::Info& card) {
  Release();
  const CardPictureNames names(card);
  // An illustration that was loaded before belongs to another user, so its name isn't kept and
  // Release leaves it alone.
  if (!ResourceManager::Instance()->CheckSpriteIsLoad(names.illust)) ownIllust = names.illust;
  // The native size is known only once the sprite has arrived.
  ShowSprite(*CardIllust, names.illust, {*this, [this] { CardIllust->SetNativeSize(); }});
  ShowSprite(*CardIllustFrame, names.frame);
  ShowSprite(*CardIllustName, names.namePlate);
  ShowSprite(*CardIllustIcon, names.emblem);
}

void CardPortrait::Release() {
  // Emptying the name makes a second Release harmless.
  if (const auto& resources = ResourceManager::Instance(); resources && !ownIllust.empty())
    resources->UnloadResource(std::exchange(ownIllust, {}));
}

void CardPortrait::Describe(Description& d) {
  using T = CardPortrait;
  d.Members<&T::CardIllust, &T::CardIllustFrame, &T::CardIllustName, &T::CardIllustIcon>();
}
