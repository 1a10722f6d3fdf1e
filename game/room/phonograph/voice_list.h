// The rows of the lists of voices, for selecting a voice and for showing a pack.
#pragma once

#include "framework/lists/content_loop_vertical.h"
#include "util/ids.h"

class Z8Button;

class PhonographPackContent : public LoopContentBase<Manager::PhonographId> {
 public:
  void Show(Manager::PhonographId id);
  static void Describe(Description& d);

 private:
  Ref<Image> iconImage;
  Ref<Text> titleText, voiceText, yearText;
};

class PhonographPackVoiceContentLoopVertical
    : public ContentLoopVertical<Manager::PhonographId, PhonographPackContent> {};

class PhonographContent : public PhonographPackContent {
 public:
  // funcList: what the buttons that select the voice, change its favourite mark and unlock it do.
  void Init(const FuncList& funcList) override;
  void ShowState(bool isFavorite);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button, favoritesButton;
  Ref<Object> maskObj, favoriteMark, selectFrameObj;
  std::array<Ref<Object>, 3> marks;  // for the selected voice, one that was never played, and one that was never seen
};

class PhonographVoiceContentLoopVertical : public ContentLoopVertical<Manager::PhonographId, PhonographContent> {
 public:
  void ContentSetInfo(PhonographContent& row, const Manager::PhonographId& id) override;
  void Redraw();

  std::function<bool(Manager::PhonographId)> isFavorite;
};
