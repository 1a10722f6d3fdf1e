// TopRewardWindow: lists the score that each rank needs, and the title that it earns.
#pragma once

#include "engine/component.h"

class Image;
class Object;
class Text;
class Z8Window;

namespace AF2026 {

class TopRewardWindow : public Component {
 public:
  void Init(int highScore, bool isPlayed);  // isPlayed: whether the player has finished a game before
  void OpenWindow();
  void Close();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::vector<Ref<Text>> scoreTitleTexts;  // for the ranks A, S and SS
  std::vector<Ref<Object>> getRewardObjects;
  std::vector<Ref<Image>> syougouImages;
};

}  // namespace AF2026
