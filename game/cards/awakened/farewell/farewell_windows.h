// The windows for giving awakened characters away. Their callbacks report whether characters have left.
#pragma once

#include "cards/awakened/character_views.h"

class Z8Window;
namespace Manager {
struct RewardInfo;
}

namespace party {

// A row with one reward's icon, name, count and description.
class MiniRewardShosaiTable : public Component {
 public:
  void SetTable(const Manager::RewardInfo& reward);
  static void Describe(Description& d);

 private:
  Ref<Object> icon;
  Ref<Text> name, count, description;
};

// Shows one character, with the reward for each of its features. openCallback runs when the window is open.
class MiniKokanWin : public Component {
 public:
  void Init(int row_id, Callback<bool> callback, Callback<> openCallback = {});
  void OpenKokanShosai();
  void Close() { Finish(false); }
  static void Describe(Description& d);

 private:
  void Finish(bool has_been_sold);
  void OpenKakuseiWakareTutorial();

  Ref<Z8Window> this_window;
  Ref<CharacterFace> face;
  Ref<Text> mini_chara_name;
  Ref<Image> mini_chara_parameter_rank, mini_chara_power_rank;
  Ref<Object> star_parent, reward_table_parent;
  Callback<bool> callback;
  int row_id = Awakened::noRow;
};

// Fills two grids: with the characters, and with all rewards for them.
void ShowFarewell(const Manager::MyMini::Cards& characters, Object& characterGrid, Object& itemGrid);

// The last question before characters leave, with all rewards for them. The callback doesn't run when the player
// cancels.
class MiniIkkatsuWakareConfirmWindow : public Component {
 public:
  void Init(std::vector<int> rowIds, Callback<bool> callback);  // for characters that were selected together
  void InitSingle(int rowId, Callback<bool> callback);          // for one that was chosen from its details
  void OnOKButton();
  void OnCancelButton();
  static void Describe(Description& d);

 private:
  void OpenFinWindow();

  Ref<Z8Window> s4Window;
  Ref<Object> frame, miniCharaParent, itemParent;
  std::vector<int> saveRowIds;
  Callback<bool> closeCallback;
  bool isSingle = false;
};

}  // namespace party
