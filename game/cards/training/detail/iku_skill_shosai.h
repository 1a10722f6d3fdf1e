// IkuSkillShosai: a row with a training skill's name, level and description. It grows with its text.
#pragma once

#include "data/cards/card_abilities.h"
#include "engine/component.h"

class Image;
class Text;

namespace party {

class IkuSkillShosai : public Component {
 public:
  void Init(Manager::CardSkill skill, bool showsIcon);
  static void Describe(Description& d);

 private:
  void ShowIcon(Manager::CardSkill skill);

  Ref<Object> words;
  Ref<Text> skill_name, skill_desc, skill_lv;
  Ref<Image> skill_icon;
  float rect_size_offset = 56;
};

}  // namespace party
