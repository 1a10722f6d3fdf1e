// NeedMiniCharaWindow: lists the awakened characters that a stage requires.
#pragma once

#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Forging {

class NeedMiniCharaContent : public Component {
 public:
  void Init(int charaId);  // an awakened form's id
  static void Describe(Description& d);

 private:
  Ref<Image> miniCharaImage;
  Ref<Text> charaNameText;
  Ref<Object> rarity;
};

class NeedMiniCharaWindow : public PassingWindow {
 public:
  void Init(const std::vector<int>& miniCharaIdList);
  static void Describe(Description& d);

 private:
  Ref<Object> contentParent;
};

}  // namespace Forging
