// What developers see in a replay: the values with which the server has worked, and the time. They can stop the clock
// to read them. In the players' build all of it is hidden.
#pragma once

#include "data/forging/battle_log.h"
#include "engine/component.h"

class ScrollView;
class Text;

namespace Forging {

class ForgingBattleDebugLog : public Component {
 public:
  void Initialize();
  void StartCounter() { elapsedTime = 0; }                       // call it when the battle begins
  void SetTextMaterial(Manager::MissionCharaPosition position);  // the lines that follow get the position's colour
  void AddLog(std::string logMessage);  // the three functions that add lines do nothing in the players' build
  // skillType: 1 a buff, 2 a debuff, 3 and 4 more drops.
  void AddLeaderSkillLog(Side side, const BattleLog::PositionLog& position, Manager::MissionCharaId form,
                         int skillType);
  void AddMemberLog(Side side, const BattleLog::MemberLog& member, Manager::MissionCharaId form);

  void ActivateToggleLog();
  void DeleteLog();
  void StopToggle();

  void OnUpdate() override;  // counts seconds and frames of 1/30 s
  static void Describe(Description& d);

 private:
  Task<> ScrollToNewest();

  Ref<Object> logTextParent;
  Ref<ScrollView> logTextScroll;
  Ref<Text> logActivateButtonText, stopButtonText, counterText;
  Colour lineColour;
  float timeScaleCache = 1;
  std::optional<float> elapsedTime;  // seconds since the battle began; none before
};

}  // namespace Forging
