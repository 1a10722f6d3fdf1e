// GachaScreenController: the draw tab of Home. It shows the lobby or the result of the last draw, and posts draws.
//
// The steps of a draw: GachaButton, GachaConfirmController, CALL_GACHA_API, the scene "GachaAnimation", and a new Home,
// whose tab finds the result in the store.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "shell/home_game_screen.h"
#include "util/singleton_component.h"

class GachaConfirmController;
class GachaResultController;
class GachaSelectController;

class GachaScreenController : public SingletonComponent<GachaScreenController> {
 public:
  void GachaScInit();
  void GachaViewOpen();  // on the draw that Home remembers
  void ResetScreen();
  void CloseAllWin();
  static void SetActiveHomeUi(bool flag);

  void OpenConfirmWindow(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id, Object& parent);
  void CALL_GACHA_API(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id, Manager::ItemID item_id,
                      Manager::ItemID priority_cost_item_id);
  bool calling = false;  // a draw is on its way; no second one is posted

 private:
  void GachaResultOpen();
  void RollTutorial(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id);
  void EndPostApi();

  Ref<GachaSelectController> select_controller;
  Ref<GachaResultController> result_controller;
  Ref<GachaConfirmController> confirm_controller;
};

// Its tab. The backgrounds of all draws stay loaded while it is open.
class GachaGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override;
  Task<> CloseScreen() override;
  void ResetScreen() override { controller->ResetScreen(); }
  static void Describe(Description& d);

 private:
  Task<> LoadGachaBanner();  // what the draw needs that is shown first
  void PrefetchFrom(size_t background);

  Ref<GachaScreenController> controller;
  std::vector<std::string> gachaBannerName;
};
