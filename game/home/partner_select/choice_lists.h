// The lists of backgrounds, music and special illustrations in the partner window. They report taps, and their owner
// handles the selection. The functions passed to Init: 0 selects an entry, 1 describes it, 2 plays a sample.
#pragma once

#include "engine/asset.h"
#include "framework/lists/content_loop_vertical.h"
#include "util/ids.h"

class Image;
class Sprite;
class Text;
class Z8Button;
class Z8Window;

template <class Id, class Cell>
class ChoiceList : public ContentLoopVertical<Id, Cell> {
 public:
  Id Selected() const { return selected; }
  // Selects the entry and moves the frame to it, without calling any function.
  void Select(Id id) {
    selected = id;
    for (const Ref<Cell>& cell : this->contentClones) cell->frame->SetActive(cell->Info() == id);
  }

  void ContentSetInfo(Cell& cell, const Id& id) override {
    cell.SetItemInfo();
    cell.frame->SetActive(id == selected);
  }

 private:
  Id selected{};
};

// ---- backgrounds

class BackgroundListContent : public LoopContentBase<Manager::BackgroundId> {
 public:
  void Init(const FuncList& func) override;  // func: chooses the background, and describes it
  void SetItemInfo();
  Ref<Object> frame, recommend;  // the player can choose the recommended background without owning it
  static void Describe(Description& d);

 private:
  bool CanBeChosen() const;
  Ref<Z8Button> button;
  Ref<Image> back_img;
  Ref<Object> shadow;
};

class BackgroundListContentLoopVertical : public ChoiceList<Manager::BackgroundId, BackgroundListContent> {
 public:
  Manager::BackgroundId RecommendId{};
  void ContentSetInfo(BackgroundListContent& cell, const Manager::BackgroundId& id) override;
};

// ---- music

class BgmListContent : public LoopContentBase<Manager::BgmId> {
 public:
  void Init(const FuncList& func) override;  // func: chooses the music, describes it, and plays a sample
  void SetItemInfo();
  void SetPlayButton(Manager::BgmId playingId);
  Ref<Object> frame;
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, playButton;
  Ref<Image> icon;
  Ref<Text> bgmNameText;
  Ref<Object> shadow;
  std::array<Asset<Sprite>, 2> playImages;  // for a stopped and a playing sample
};

class BgmListContentLoopVertical : public ChoiceList<Manager::BgmId, BgmListContent> {
 public:
  Callback<> playChosen;  // set by the owner: plays the music that the player has chosen
  void PlayChosen();      // ends a sample, if one is playing, and calls playChosen
  bool IsTrialOn() const { return playing != Manager::BgmId{}; }
  void ToggleTrial(Manager::BgmId id);  // plays the start of the piece repeatedly
  void ContentSetInfo(BgmListContent& cell, const Manager::BgmId& id) override;

 private:
  void SetPlayBgmId(Manager::BgmId id);  // also updates the buttons
  Manager::BgmId playing{};
};

// ---- special illustrations

class SpecialIllustListContent : public LoopContentBase<Manager::SpecialIllustId> {
 public:
  void Init(const FuncList& actions) override;
  void SetItemInfo();
  Ref<Object> frame;
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> cardIcon;
};

class SpecialIllustListContentLoopVertical : public ChoiceList<Manager::SpecialIllustId, SpecialIllustListContent> {};

// ---- the windows of these lists; they destroy themselves when they close

// Shows the name, picture and description of a background or a piece of music.
class DescriptionWindow : public Component {
 public:
  void OpenWindow(Manager::BackgroundId backgroundId);
  void OpenWindow(Manager::BgmId bgmId);
  static void Describe(Description& d);

 private:
  void Open(const std::string& picture, const std::string& name, const std::string& description);
  void CloseWindow();

  Ref<Z8Window> window;
  Ref<Image> image;
  Ref<Text> nameText, descriptionText;
};

class SpecialIllustAlertWindow : public Component {
 public:
  void Open(Callback<bool> onClose);  // onClose receives true if the player doesn't want to see the window again
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> window;
  Ref<class Toggle> checkButton;
  Callback<bool> closeCallback;
};
