// Z8::debug_MiniCharaCheet: adds awakened characters to the account: random ones, all of them, or one with typed
// values.
#pragma once

#include "boot/debug/menu/debug_window.h"
#include "net/cheat_api.h"

class Toggle;

namespace Z8 {

class debug_MiniCharaCheet : public Title::DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void Clear() override { ClearMiniCharaInfo(); }
  void ClearMiniCharaInfo();
  void EditMiniCheat(std::string text);
  void EditCharacteristicCheat(std::string text);
  void ShowCharacteristics();

  void ClickCheatMiniCharaButton();
  void ClickCheatMiniCharaAllButton();
  void OnMiniCharaSelectAddButton();
  // Adds the characters that `pick` chooses from all released ones. The result text begins with `lead`, which says what
  // was tried.
  void AddEnabled(std::string lead, std::vector<int> (*pick)(std::vector<int> enabledIds));

  API::MissionCharOrder TypedOrder(int id) const;
  std::vector<int> SplitCharacteristicInputText(bool removeNotExistId) const;

  Ref<InputField> mini_chara_cheat, mini_chara_cheat_count, characteristic_input, score_input;
  std::array<Ref<InputField>, 5> param_input;
  std::array<Ref<InputField>, 4> skill_lv_input;  // in the order of MissionCharOrder::skillLevels
  std::array<Ref<Toggle>, 3> mini_chara_position_check;
  Ref<Text> mini_name_text, characteristic_result, add_mini_chara_result_text;
};

}  // namespace Z8
