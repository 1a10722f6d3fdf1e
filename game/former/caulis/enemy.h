// The enemies in the event of battles in a row (see dungeons.h): the window that asks whether to fight, and the
// cut-ins.
#pragma once

#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class CutInStage;
class Image;
class RawImage;
class Text;

namespace CaulisEvent {

class EnemyConfirmWindow : public PassingWindow {
 public:
  // Returns true if the player wants to fight. model: the model id of the disaster.
  Task<bool> ShowWindow(int model, std::string disasterName, int currentHp, int maxHp);
  void OnClickToBattleButton() { Decide(true); }
  void OnClickCancelButton() { Decide(false); }
  static void Describe(Description& d);

 private:
  void Decide(bool fights);

  Ref<Text> disasterNameText, hpText;
  Ref<Image> hpBar, bgImage;
  Ref<RawImage> disasterRawImage;
  Ref<Object> cutInParent, stageParent;
  Answer<bool> toBattle;
  bool isOnButton = true;  // false once a button has been tapped, or while the window is still opening
};

class BattleEnemyCutIn : public Component {
 public:
  // Each ends when it has been shown, or skipped. After a skipped entrance, the closing isn't shown either. model:
  // the disaster's model id; form: 1 or 2, and 3 when it is defeated.
  Task<> PlayStartAnimation(int model, int form, std::string name);
  Task<> PlayCloseAnimation(int model, int beforeForm, int afterForm, int damage);
  bool IsSkip() const { return isSkip; }
  void OnClickSkipButton();
  static void Describe(Description& d);

 private:
  Task<> Load(int model);
  Task<> Await(double seconds, Ref<Component> cutIn);

  Ref<Object> skipButton, cutInParent;
  bool isSkip = false;
  Signal over;
};

}  // namespace CaulisEvent
