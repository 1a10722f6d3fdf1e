// ProfileWindow: the player's own profile, next to their partner. The window's callback runs when it has faded out.
#pragma once

#include "framework/windows/home_game_window.h"

class CanvasGroup;
class CharaModelControllerZ8;
class TitleWindow;

class ProfileWindow : public HomeGameWindow {
 public:
  static void Describe(Description& d);

 private:
  // brief comes first, so it is also the value of a fresh `view`.
  enum class View { brief, detailed, playSituation };

  void Init() override;
  void InnerClose() override;
  Task<> Appear();
  Task<> ShowPartner();
  Task<> Disappear();
  void OnBackButton();

  void ShowPlayer();
  void ShowView(View next);
  // The button is hidden in the play situation, so it toggles between the other two views.
  void OnTabButton() { ShowView(view == View::brief ? View::detailed : View::brief); }
  void OnProfileSwitchButton();

  void OnEditButton(int kind);
  void OpenTitleWindow(int num);
  void OpenChangeGenderWindow();

  Ref<CanvasGroup> whole, controls;
  Ref<Image> backgroundImage;
  Ref<Object> statusPanel, modelParent, tabButton;
  std::array<Ref<Image>, 2> shougouImages;
  // Filled by index from the texts in ShowPlayer; a change of order or size must be made in both
  // places.
  std::array<Ref<Text>, 8> player_info;
  Ref<Text> infoLeagueCount, infoLeagueBestRcord, tabLabel, switchLabel;
  std::vector<Ref<Object>> user_info_objs, detail_objs, play_situation_objs;

  Ref<CharaModelControllerZ8> model;
  Ref<TitleWindow> titleWindow;
  Callback<> onGone;
  // The running Appear task; the buttons test it and InnerClose stops it.
  Work opening;
  View view{};
};
