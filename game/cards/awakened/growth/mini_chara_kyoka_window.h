// MiniCharaKyokaWindow: plans the growth of one awakened character on three tabs, and sends the plan as one request.
#pragma once

#include "cards/awakened/growth/growth_pages.h"

class Z8TabButton;
class Z8Window;

namespace party {

class MiniCharaKyokaWindow : public Component {
 public:
  enum GrowUpType { Parameter, Skill, Other };

  void InitMiniCharaKyokaWindow(int chara_row_id, Callback<> closeAction);
  void OnScreenTabButton(int tabId);
  void OnBackButton();
  void OnClearButton();
  void OnDecideButton();
  static void Describe(Description& d);

 private:
  std::array<GrowthPage*, 3> Pages() const;
  void StartPlan(int rowId);
  void Redraw();
  void SendExpendMissionPoint(Callback<> action);
  void ShowResult();
  void Leave(const Callback<>& then);  // asks first what to do with a plan that isn't confirmed
  void CloseWindow();

  void OpenTutorial();
  Task<> AddTutorial(int tabId);

  Ref<Z8Window> z8Window;
  Ref<KyokaParameterScreenController> parameterScreenController;
  Ref<GrowUpSkillScreenController> skillScreenController;
  Ref<KyokaOtherScreenController> otherScreenController;
  std::vector<Ref<Z8TabButton>> screenTabs;
  Ref<PartyMissionCard> charaIcon;
  Ref<Text> charaNameText, userMissionPointText, fukidashiText;
  Ref<Object> stars;
  Ref<Image> decideButton, pointIcon;

  Awakened::GrowthPlan plan;
  Callback<> saveCloseAction;
  int actualTabId = -1;
};

}  // namespace party
