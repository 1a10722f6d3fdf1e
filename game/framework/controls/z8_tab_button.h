// Z8TabButton: gives the button on its object the looks of a tab, chosen or not.
#pragma once

#include "engine/asset.h"
#include "engine/object.h"

class Image;
class Material;
class Sprite;
class Text;
class Z8Button;

class Z8TabButton : public Component {
 public:
  Z8Button& Button() const;
  void SetTab(bool active);

  static void Describe(Description& d);

 private:
  void FindParts();

  Asset<Sprite> UnTapSprite, TapSprite;
  Asset<Material> UnTap_material, Tap_material;  // the label's materials; none: the ones that all tabs share
  Asset<Sprite> UnTapIcon, TapIcon;

  bool init_tab = false;  // whether FindParts has run
  Ref<Image> img, Icon;
  Ref<Text> text;
};

// Makes the tab at this index look chosen, and no other of the strip.
void SelectTab(const auto& tabs, int index) {
  for (int i = 0; const Ref<Z8TabButton>& tab : tabs) tab->SetTab(i++ == index);
}
