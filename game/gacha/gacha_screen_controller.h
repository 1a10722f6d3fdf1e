// GachaScreenController: manages the screens of Home's draw tab. It shows the lobby or the result of the last draw, and
// sends the requests for draws.
//
// A draw takes these steps: the player taps a GachaButton and confirms in GachaConfirmController. CALL_GACHA_API sends
// the request. The scene "GachaAnimation" shows the cards. Then Home loads again, and its draw tab finds the result in
// the store.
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
  void GachaViewOpen();  // opens the lobby with the draw that Home remembers
  void ResetScreen();
  void CloseAllWin();
  static void SetActiveHomeUi(bool flag);

  void OpenConfirmWindow(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id, Object& parent);
  // item_id: the item with which the player pays. priority_cost_item_id: the same item if it is a special one that
  // replaces the usual price, otherwise none.
  void CALL_GACHA_API(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id, Manager::ItemID item_id,
                      Manager::ItemID priority_cost_item_id);
  bool calling = false;  // true while a request for a draw is running, to prevent a second one

 private:
  void GachaResultOpen();
  void RollTutorial(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id);
  void EndPostApi();

  Ref<GachaSelectController> select_controller;
  Ref<GachaResultController> result_controller;
  Ref<GachaConfirmController> confirm_controller;
};

// The draw tab of Home. It keeps the backgrounds of all draws loaded while it is open.
class GachaGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override;
  Task<> CloseScreen() override;
  void ResetScreen() override { controller->ResetScreen(); }
  static void Describe(Description& d);

 private:
  Task<> LoadGachaBanner();  // loads the pictures of the draw that is shown first

  Ref<GachaScreenController> controller;
  std::vector<std::string> gachaBannerName;
};
