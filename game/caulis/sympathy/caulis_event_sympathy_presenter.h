// CaulisEventSympathyPresenter: the gauge of the sympathy with the event's beast. It fills up level by level.
//
//   gauge->Show(exp, [](int before, int now) { return manager->OpenMiniConversationScreen(before, now); });
//   co_await gauge->InjectExperience(gained);
#pragma once

#include "engine/cancel.h"
#include "story/talk/presenter.h"

class Image;
class Text;

namespace Home {

class CaulisEventSympathyPresenter : public Component, public ISwitchDisplay {
 public:
  // Plays the talks that the levels in between unlock.
  using OpenTalks = std::function<Task<>(int beforeLevel, int currentLevel)>;

  void Show(int totalExp, OpenTalks onOpenMiniConversation = {});
  Task<> InjectExperience(int addExp);  // ends when the gauge has filled and the talks of each new level are over
  void Skip();                          // shows the final value at once; talks still play
  void SetActiveObjects(bool isActive) override;  // shows or hides the mark of the highest level
  static void Describe(Description& d);

 private:
  bool IsMaxLevel() const;
  void Redraw();
  Task<> Fill(bool isPlaySe);
  Task<> ShowLevelUp();

  Ref<Image> _expBar;
  Ref<Text> _levelText;
  Ref<Object> _levelUpEffect, _levelMaxEffect;
  OpenTalks openTalks;
  CancelSource skipping;
  int exp = 0, level = 0;
};

}  // namespace Home
