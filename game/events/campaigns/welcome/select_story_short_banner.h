#pragma once

#include "engine/component.h"

class Image;

namespace Home {

// The banner of an event's story, as one of several to choose from.
class SelectStoryShortBanner : public Component {
 public:
  void Init(int chapterId, Callback<int> onBannerEvent);
  void SetSelected() { selectFrame->SetActive(true); }
  void SetUnSelected() { selectFrame->SetActive(false); }
  int ChapterId() const { return chapterId; }

  static void Describe(Description& d);

 private:
  void OnTap() { onBannerEvent(chapterId); }

  Ref<Image> shotBanner;
  Ref<Object> selectFrame;
  int chapterId = 0;
  Callback<int> onBannerEvent;
};

}  // namespace Home
