// ChapterColumn: a column of buttons beside a list of stories. It stops with a button in its centre, which selects what
// the list shows: for example, a chapter or a card.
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
  std::string label, picture;  // an entry has either a text or a picture
  bool isNew = false;
  bool isLocked = false;
  bool isUnreleased = false;          // shows a padlock and ignores taps
  std::function<void()> explainLock;  // if set, a tap calls this function instead of selecting the entry
};

class ChapterButton : public Component {
 public:
  void Show(const ChapterEntry& entry, std::function<void()> onTap);
  void SwitchSelect(bool isSelected);
  void SetNew(bool isNew);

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
  // onChosen is called at once for `first`, and then for each other choice.
  void Init(const std::vector<ChapterEntry>& entries, int first, std::function<void(int index)> onChosen);
  void SetChosenNew(bool isNew);  // call it when the list has changed

  static void Describe(Description& d);

 private:
  void Choose(int index);

  Ref<SnappingColumn> column;
  Ref<ChapterButton> buttonTemplate;
  float reach = 2.5f;  // an arrow is shown if at least this many buttons follow in its direction

  std::vector<Ref<ChapterButton>> buttons;
  int chosen = -1;
  std::function<void(int)> onChosen;
};

}  // namespace Home
