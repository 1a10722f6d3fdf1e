// The interface around a live stream: the characters in it, the comments, gifts and hearts, and the buttons to leave.
#pragma once

#include "data/april/af2025_data.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "minigames/af2025/live/gift_list_window.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;

namespace AF2025 {

class CommentController;
class DebugController;
class GiftConfirmWindow;
class HeartEffect;

class StorySceneUIController : public Component {
 public:
  LiveData liveData;
  std::function<void()> storyCancelCallBack;  // must stop the story; called when the player leaves early

  Task<> Initialize();
  CommentController& Comments() { return *commentController; }
  // Call these when the story reaches a question, and when the player has answered it. index: the answer's, from 0.
  void DoBeforeSelectProcessing();
  void DoAfterSelectProcessing(int index, const std::string& text);
  void OnEndStream();
  void CancelStoryOnlyAndCloseScene();  // stops the story and leaves, without reporting the stream to the server
  void EndForNewDay();                  // stops the story and reports the stream so far; a notice leads to the title
  void closeScene();                    // returns to the title or Home, from where the player came
  bool IsEndStream = false;

  void TouchBackkey();
  void TouchCancelLeaving();
  void TouchLeave();
  void TouchShareButton();
  void OnHeartClick();

  static void Describe(Description& d);

 private:
  void ShowCast();
  void HideWindows();
  Task<> ShowAnswer(std::string text);
  void EndEarly();
  Task<> Leave();
  Task<bool> PostLiveApi();
  Task<> ReportEnd();
  Task<> Share();

  void OnGiftClick(int charaId, const LiveGift& gift);
  void OnGiftConfirm(int charaId, const LiveGift& gift);
  Task<> ShowGiftShortageBar();
  void ShowGiftEffect(int giftId);

  // ---- the characters in the stream
  Ref<Object> castBand, triangle, subChara1, subChara2;
  Ref<Image> backKey, mainCharaIcon, subCharaIcon1, subCharaIcon2;
  Ref<Text> mainCharaName;
  std::vector<Asset<Sprite>> backKeySprites;  // for a running stream, and for one that has ended

  // ---- the parts that are hidden while the player answers a question
  Ref<Object> bottomUI;
  Ref<CommentController> commentController;
  Ref<GiftListWindow> giftWindow;
  Ref<Object> heartEffectParent;
  std::vector<Ref<HeartEffect>> idleHearts;
  int heartCount = 0;

  Ref<GiftConfirmWindow> giftConfirmWindow;
  Ref<Object> backConfirmWindow, endStreamWindow, giftEffectParent;
  Ref<CanvasGroup> giftShortageBar;
  Ref<Text> giftShortageText;
  std::vector<Ref<Object>> playingEffects;  // oldest first

  Ref<Object> debugParent;
  Ref<DebugController> debugController;  // for developers
  Work request, shortage;
};

}  // namespace AF2025
