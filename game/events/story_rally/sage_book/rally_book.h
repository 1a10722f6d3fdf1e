// StoryRallySageBookController: the scene "StoryRallySageBook", the record book of a story rally. The player can still
// read it long after the event.
#pragma once

#include <map>

#include "engine/component.h"
#include "events/story_rally/sage_book/book_pages.h"
#include "resources/held_edits.h"

class Camera;
class CanvasGroup;

namespace StoryRally {

class StoryRallySageBookController : public Component {
 public:
  void OnStart() override { StartTask(LoadAndInit()); }
  static void Describe(Description& d);

 private:
  Task<> LoadAndInit();
  void MoveCamera(float scale, Vec2 place);  // sets the part of the book that the camera shows once it is open
  void ShowPage(int index);
  void UpdatePager();
  Task<> Turn(int next);
  Task<> Exit();
  Task<> SavePendingCommentSelections();
  Task<> Share();
  void Return() const;

  void OnArrow(int direction);
  void OnBackButton();
  void OnShareButton();
  void OnClickLineupFood(int food);
  void SaveCommentSelection(int food, int area, int comment);

  Manager::EventId event{};
  bool isFromEventStory = false;
  int pageIndex = 0, pageCount = 1;
  int favourite = -1;  // the dish that was served most often; -1: none
  // The chosen phrases that the server doesn't know yet, by dish and position of the blank.
  std::map<int, std::map<int, int>> pendingCommentSelections;

  Ref<StoryRallySageBookPage> page, leafPage;
  Ref<Object> book, leaf, cover, bookOpenEffects, screenCurtainObj, leftArrow, rightArrow, shareButton, pager,
      windowParent;
  Ref<CanvasGroup> controls;
  Ref<Text> nowPageText;
  Ref<Image> backgroundImage;
  Ref<Camera> shareCamera;
  Work moving;
  Manager::HeldEdits heldEdits{*this, [this] { StartTask(SavePendingCommentSelections()); }};
};

}  // namespace StoryRally
