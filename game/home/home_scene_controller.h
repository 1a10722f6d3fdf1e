// HomeSceneController: the Home scene. So far it is a stage with the player's name and rank.
#pragma once

#include "framework/singleton_component.h"

class Image;
class Text;

class HomeSceneController : public SingletonComponent<HomeSceneController> {
 public:
  void ChangeScreen(std::string_view name);
  std::string actual_screen_name;  // which of its screens is shown
  void TPMPGageControl();          // shows how much stamina there is
  void TPPlusButton();             // opens the recovery of stamina

  void OnStart() override;
  static void Describe(Description& d);

 private:
  void ShowPlayer();

  Ref<Image> background, rank_exp_bar;
  Ref<Text> nick_name, rank_text, rank_perc_text;
};
