// The debug menu's windows for items and backgrounds, for cards, and for the account.
#pragma once

#include "boot/debug/menu/debug_window.h"

namespace Title {

class DebugItemWindow : public DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void Clear() override { ClearItemInfo(); }
  void ClearItemInfo();
  void OnChangeAddItemId(std::string text);
  void OnAddItemButton();
  void ClickCheatItemButton();
  void OnChangeAddBackgroundBg(std::string text);
  void OnAddBackgroundButton();
  void ClickCheatBackgroundButton();

  Ref<InputField> anyitem_id, anyitem_count, background_id_inputfield;
  Ref<Text> item_name_text, background_result_text;  // the names that belong to the typed ids
  Ref<Text> add_item_result_text;                    // the result of adding an item or a background
};

class DebugCardWindow : public DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void Clear() override { ClearCardCharaInfo(); }
  void ClearCardCharaInfo();
  void EditCardCheat(std::string text);
  void OnCardCheatButton();

  Ref<InputField> card_cheat;
  Ref<Text> card_name_text, add_card_result_text;
};

class DebugUserWindow : public DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void ClickUserRankExp();
  // Uncovers the buttons that delete the account or replace it by a new one.
  void OnClick_UserControlleGuard(Ref<Object> guard);
  void ClickUserDeleteButton();
  void ClickUserCreateButton();  // a new player who has finished all tutorials
  void DeleteUser();
  Task<> CreateUser();

  Ref<InputField> user_rank_exp_field;
  Ref<Text> user_result_text;
};

}  // namespace Title
