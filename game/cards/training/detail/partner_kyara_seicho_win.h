// PartnerKyaraSeichoWin: lists all that a card unlocks with its level, on three tabs.
#pragma once

#include "data/cards/card_growth_tables.h"
#include "engine/asset.h"
#include "framework/windows/home_game_window.h"

class ScrollView;
class Sprite;
class Z8TabButton;

namespace party {

class PartnerKyaraSeichoWin : public HomeGameWindow {
 public:
  void Init(Manager::CardId card_id, int card_level);
  // Marks what the card has unlocked between the two levels. If that is nothing, the window disappears at once, and the
  // callback doesn't run.
  void Init(Manager::CardId card_id, int bef_card_level, int new_card_level, Callback<> callback);
  // For an owned card. Marks unlocks that the player hasn't seen; when the window closes, they count as seen
  // and onSeen runs.
  void InitOwned(int rowId, Callback<> onSeen);
  void OpenTab(int tab_num);
  static void Describe(Description& d);

 private:
  using HomeGameWindow::Init;
  void SetCardInfo(Manager::CardId card_id, int bef_card_level, int card_level, Callback<> callback);

  Ref<ScrollView> scroll_rect;
  std::vector<Ref<Z8TabButton>> tab_imgs;
  std::vector<Ref<Object>> new_img;
  Ref<Object> emptyText;
  std::array<Asset<Sprite>, 5> bonus_img;
  std::array<std::vector<Ref<Object>>, 3> content_list;
};

}  // namespace party
