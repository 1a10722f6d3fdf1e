// Lists of backgrounds, music and special illustrations. They draw and report; their owner keeps the selection.
// A list's functions: 0 chooses, 1 describes, 2 plays a trial.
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
  void Select(Id id) {  // and moves the frame
    selected = id;
    for (const Ref<Cell>& cell : this->contentClones) cell->frame->SetActive(cell->Info() == id);
  }
  void AllFrameOff() { Select(Id{}); }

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
  void Init(const FuncList& func) override;
  void SetItemInfo();
  Ref<Object> frame, recommend;  // what is recommended can be chosen without being owned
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
  void OnRecommend() { Select(RecommendId); }
  void ContentSetInfo(BackgroundListContent& cell, const Manager::BackgroundId& id) override;
};

// ---- music

class BgmListContent : public LoopContentBase<Manager::BgmId> {
 public:
  void Init(const FuncList& func) override;
  void SetItemInfo();
  void SetPlayButton(Manager::BgmId playingId);
  Ref<Object> frame;
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, playButton;
  Ref<Image> icon;
  Ref<Text> bgmNameText;
  Ref<Object> shadow;
  std::array<Asset<Sprite>, 2> playImages;  // stopped, playing
};

class BgmListContentLoopVertical : public ChoiceList<Manager::BgmId, BgmListContent> {
 public:
  Callback<> playChosen;  // plays what the owner's player has chosen
  void PlayChosen();      // and ends a trial
  bool IsTrialOn() const { return playing != Manager::BgmId{}; }
  void ToggleTrial(Manager::BgmId id);  // the start of a piece, again and again
  void ContentSetInfo(BgmListContent& cell, const Manager::BgmId& id) override;

 private:
  void SetPlayBgmId(Manager::BgmId id);  // and redraws the trial buttons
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

// ---- their windows, which destroy themselves

// The name, picture and description of a background or a piece of music.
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
  void Open(Callback<bool> onClose);  // true: the player doesn't want to see it again
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> window;
  Ref<class Toggle> checkButton;
  Callback<bool> closeCallback;
};
