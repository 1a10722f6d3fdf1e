// CharaChapterController: the button that leads to a character's stories.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class Text;
class Z8Button;

namespace Home {

class CharaChapterController : public Component {
 public:
  void SetCharaChapter(Manager::CharaId chara, std::function<void()> onTap);
  void SwitchNewMark(bool is_read) { newImage->SetActive(!is_read); }
  static void Describe(Description& d);

 private:
  Ref<Z8Button> thisButton;
  Ref<Text> nameText;
  Ref<Object> newImage;
};

bool IsReadStoryChapter(Manager::CharaId chara);  // whether the player has read all of the character's stories

}  // namespace Home
