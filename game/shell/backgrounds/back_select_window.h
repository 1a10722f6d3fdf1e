// BackSelectWindow: picks one of the player's backgrounds, over a preview of it, and saves the choice.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class CanvasGroup;
class Image;
class PreviewMode;
class Text;
class Z8Button;
class Z8Window;

class BackGroundPrefab : public Component {
 public:
  void SetWindow(Manager::BackgroundId id, const std::string& icon, bool isInUse, Callback<> onTap);
  void SetFrame(bool isOn);
  Manager::BackgroundId SelfBackgroundId{};
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> back_img;
  Ref<Object> frame, setting_icon;
};

class BackSelectWindow : public Component {
 public:
  struct Opener {
    std::function<Manager::BackgroundId()> getBgId;
    Callback<Manager::BackgroundId> setBgId;  // runs on OK, before the choice is sent to the server
    Callback<std::string> closeCallback;      // gets the name of the picture that is in use then
  };
  void PhonographInit(Opener opener);  // also offers the phonograph's own background, whose id is 0
  void MenuInit(Opener opener);

  static void Describe(Description& d);

 private:
  void Open(Opener opener);
  void InsPrefabs();
  void Choose(Manager::BackgroundId id);
  Task<> ShowPicture();
  std::string PictureOf(Manager::BackgroundId id) const;
  void OnOKButton();
  void OnPreviewButton();
  void Close();

  Ref<Z8Window> window;
  Ref<Image> bg_img;
  Ref<Text> bg_name_text;
  Ref<Object> tileParent;
  Ref<CanvasGroup> panel;
  Ref<PreviewMode> preview;
  std::vector<Ref<BackGroundPrefab>> tiles;
  Opener opener;
  bool isForPhonograph = false;
  Manager::BackgroundId selected_background_id{};
};
