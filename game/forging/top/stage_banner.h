// StageBanner: a trial or a limited campaign's stage in the list of them, with what its first victory brings.
#pragma once

#include "data/forging/stage.h"
#include "engine/component.h"

class Image;
class Text;

struct StageEntry {
  Forging::Stage stage;
  bool isOpen = false, isCleared = false, isNew = false;
  std::optional<int> leaguePoints;    // the league points for a victory
  std::vector<std::string> required;  // the names of the stages that must be cleared first
};

class StageBanner : public Component {
 public:
  void Show(const StageEntry& entry);
  const std::vector<Ref<Object>>& Rewards() const { return rewardItemIcons; }
  static void Describe(Description& d);

 private:
  void ShowFirstRewards();
  void OnTap();

  StageEntry entry;
  Ref<Text> stageNameText, environment, challengeRequireText, leagueWinPointText, unlockStageNameText;
  Ref<Image> placeIcon;
  Ref<Object> placeRandomIcon, rewardObject, clearIconObj, newMarkObj, lockObj;
  std::vector<Ref<Object>> rewardItemIcons;
};
