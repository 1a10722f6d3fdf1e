// The windows about stories: which were unlocked, and the rewards for reading and for sharing.
#pragma once

#include "engine/asset.h"
#include "popup/windows/popup_window.h"

class Image;
class Sprite;
class Text;

namespace Manager {
enum class StoryType : int32_t;
}

class StoryOpenWindow : public PopupWindow {
 public:
  // `others`: text about whatever else has opened, below the stories.
  void Init(Manager::StoryType type, const std::vector<int>& ids, Callback<> callback, std::string_view others = {});
  void OfferReading(Callback<> read);  // adds a button that closes the window and calls `read`
  static int GetLine(std::string_view text) { return int(std::ranges::count(text, '\n')); }

  static void Describe(Description& d);

 private:
  void OnReadButton();

  Ref<Object> winSize, closeButton, readButton;
  Ref<Text> subTitleText, informationText;
  Callback<> reading;
};

// Closes by itself while stories play automatically.
class StoryFirstReadingWindow : public PopupWindow {
 public:
  void Init(Manager::StoryType type, int id, Callback<> callback);
  Ref<RewardDisplay> reward;

  static void Describe(Description& d);
};

// Offers a reward for sharing a picture of a part of the main story that has been read whole.
class ChapterReadShareWindow : public PopupWindow {
 public:
  // Only one of the callbacks runs.
  void Init(float partId, Callback<> shareCallback, Callback<> closeCallback = {});
  void OnShareButton();

  static void Describe(Description& d);

 private:
  Task<> ShareScreenshot();
  Task<bool> SavePicture(std::string path);

  Ref<Text> titleText, messageText;
  Ref<Image> image;
  float part = 0;
  Callback<> shareCallback;
  Work sharing;
};

// Shows the reward that the player has received for sharing that picture.
class ChapterReadShareResultWindow : public PopupWindow {
 public:
  void Init(float partId, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<RewardDisplay> reward;
};
