/*
 * Dresses a button as a chosen or unchosen tab. SetTab finds the image, label and icon on its
 * first call, keeps them, and then swaps the label's material, the background and the icon.
 * Without an image on the object it changes nothing.
 */
#include "framework/controls/z8_tab_button.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"

static const KnownComponent<Z8TabButton> knownZ8TabButton;

Z8Button& Z8TabButton::Button() const { return *Ref(object.Get<Z8Button>()); }

void Z8TabButton::FindParts() {
  if (std::exchange(init_tab, true)) return;
  img = object.Get<Image>();
  text = object.GetInChildren<Text>();
  // Unless both icon pictures are set, Icon stays null, and SetTab leaves the pictures of the
  // children alone.
  if (!TapIcon || !UnTapIcon) return;
  // The first direct child that has an Image becomes the icon; later ones are passed over.
  for (const Object* child : object.Children())
    if (!Icon) Icon = child->Get<Image>();
}

static Asset<Material> SharedMaterial(bool active) {
  const auto& data = Manager::DataManager::Instance();
  // The flag is the index: 0 for an unchosen tab, 1 for the chosen one.
  return data ? data->Tab_materials[active] : nullptr;
}

void Z8TabButton::SetTab(bool active) {
  FindParts();
  if (!img) return;
  if (text) {
    const Asset<Material>& own = active ? Tap_material : UnTap_material;
    text->SetMaterial(own ? own : SharedMaterial(active));
  }
  const Asset<Sprite>& back = active ? TapSprite : UnTapSprite;
  img->SetSprite(back);
  // A sprite with a border is stretched to the size that the tab has already; one without takes
  // its own size.
  const bool stretches = back && back->border != Edges{};
  if (!stretches) img->SetNativeSize();
  if (!Icon) return;
  Icon->SetSprite(active ? TapIcon : UnTapIcon);
  Icon->SetNativeSize();
}

void Z8TabButton::Describe(Description& d) {
  using T = Z8TabButton;
  d.Members<&T::UnTapSprite, &T::TapSprite, &T::UnTap_material, &T::Tap_material, &T::UnTapIcon, &T::TapIcon>();
}
