// The windows that tell the player where to unlock a character's stories and lead there, and the window that shows a
// manga.
#pragma once

#include "data/training/training_ids.h"
#include "engine/asset.h"
#include "popup/windows/popup_window.h"
#include "util/ids.h"

class Image;
class Sprite;
class Text;

namespace Home {

class CharaStoryConfirmWindow : public PopupWindow {
 public:
  enum class GoSceneType { Ikusei, Party, Love };
  void Init(std::string winText, GoSceneType sceneType);

  static void Describe(Description& d);

 private:
  void OnGoButton();

  Ref<Text> bodyText, goButtonText;
  GoSceneType sceneType{};
};

// Shown instead of an empty list.
class NoStoryController : public Component {
 public:
  void ShowNoCards();
  void ShowNoManga();
  void ShowNoLove();
  void InitIkusei(Ikusei::EpisodeType epiType, Manager::CharaId charaId);

  static void Describe(Description& d);

 private:
  void Show(std::string text, std::function<void()> goTraining = {});
  void OnButton();

  Ref<Text> bodyText, buttonText;
  Ref<Object> button;
  std::function<void()> buttonCallback;
};

class MangaWindowController : public PopupWindow {
 public:
  // onFirstReading runs when the window has closed, if this was the first reading and the server has accepted it.
  void Init(Manager::MissionCharaId missionCharaId, std::string title, Asset<Sprite> mangaSpr,
            Callback<> onFirstReading);

  static void Describe(Description& d);

 private:
  void OnClose();
  void Leave();

  Ref<Text> titleText;
  Ref<Image> mangaImage;
  Manager::MissionCharaId missionCharaId{};
  Callback<> onFirstReading;
};

}  // namespace Home
