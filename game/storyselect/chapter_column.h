// ChapterColumn: the snapping column beside a list of stories. The button in its middle chooses what the list shows:
// a chapter, a card, a kind of episode.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Image;
class SnappingColumn;
class Sprite;
class Text;
class Z8Button;

namespace Home {

struct ChapterEntry {
  std::string label, picture;  // either a text or a picture's name
  bool isNew = false;
  bool isLocked = false;
  bool isUnreleased = false;          // it shows a padlock, and takes no taps
  std::function<void()> explainLock;  // a tap runs this instead of choosing it
};

class ChapterButton : public Component {
 public:
  void Show(const ChapterEntry& entry, std::function<void()> onTap);
  void SwitchSelect(bool isSelected);

  static void Describe(Description& d);

 private:
  Ref<Z8Button> thisButton;
  Ref<Image> plate, picture;
  Ref<Text> titleText;
  Ref<Object> newImage, maskImage, lockImage;
  std::array<Asset<Sprite>, 2> buttonSprites;  // unselected, selected
  float unselectedScale = 0.88f;
};

class ChapterColumn : public Component {
 public:
  // Chooses `first` at once and in silence. onChosen hears only changes.
  void Init(const std::vector<ChapterEntry>& entries, int first, std::function<void(int index)> onChosen);

  static void Describe(Description& d);

 private:
  void Choose(int index);

  Ref<SnappingColumn> column;
  Ref<ChapterButton> buttonTemplate;
  float reach = 2.5f;  // an arrow shows while so many buttons lie that way

  std::vector<Ref<ChapterButton>> buttons;
  int chosen = -1;
  std::function<void(int)> onChosen;
};

}  // namespace Home
