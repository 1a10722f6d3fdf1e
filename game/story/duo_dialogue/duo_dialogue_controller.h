// DuoDialogueController: plays a duo dialogue, one page at a time. Its caller decides what happens between the pages:
//
//   co_await controller->InitializeAsync(data);
//   for (int page = 1; page <= controller->PageCount(); ++page) {
//     co_await controller->ToPageInitializeAsync(page);
//     co_await controller->FrameInAsync(true);
//     co_await controller->PlayPageAsync(page);
//     co_await controller->FrameOutAsync(true);
//   }
//
// DuoDialogueSceneController plays a dialogue in a scene of its own, DuoDialoguePlayLauncher on top of another scene.
#pragma once

#include "engine/component.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

class CanvasGroup;
class Image;
class SortingGroup;
class Text;

namespace DuoDialogue {

class DuoDialogueCharacters;
class DuoDialogueLogWindow;
class DuoDialogueTalk;
class TouchScreen;

class DuoDialogueController : public Component {
 public:
  Task<> InitializeAsync(DuoDialogueData data);  // loads all files; nothing is visible yet
  int PageCount() const { return int(dialogueData.Pages.size()); }
  Task<> ToPageInitializeAsync(int pageNo);  // pageNo: from 1
  Task<> FrameInAsync(bool keepsSpacing);
  Task<> FrameOutAsync(bool keepsSpacing);
  Task<bool> PlayPageAsync(int pageNo);  // returns true if the player has skipped the page

  void HideUI();
  void SetSortingOrder(int order);  // the drawing order of the whole screen
  DuoDialogueCharacters& Characters() const;

  void OnPressSkip();
  static void Describe(Description& d);

 private:
  Task<> LoadResourceAsync();
  const DuoDialoguePageData* GetPage(int pageNo) const;
  void DisplayUI();
  void ShowButtons(bool isShown);
  void SetRaycastActive(bool isActive);
  Task<> PlayLines(Lines lines);
  Task<> SetBackgroundAsync(std::string backgroundName);
  Task<> ChangeBackgroundAsync(std::string backgroundName);
  void OnPressLog();
  bool IsBlackout() const;

  Ref<SortingGroup> sorting;
  Ref<CanvasGroup> canvasGroup, blackoutCurtain;
  Ref<Image> background;
  Ref<Object> roadObject, skipButton, logButton, pageTitleObject;
  Ref<TouchScreen> skipScreenButton;
  Ref<Text> pageTitleText;
  Ref<DuoDialogueCharacters> duoDialogueCharacters;
  Ref<DuoDialogueTalk> duoDialogueTalk;
  Ref<DuoDialogueLogWindow> duoDialogueLogWindow;

  DuoDialogueData dialogueData;
  CancelSource skipCTS;  // skips the current page
};

}  // namespace DuoDialogue
