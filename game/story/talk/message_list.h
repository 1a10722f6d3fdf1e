// The list of messages in a mini conversation, which grows while the characters are talking.
#pragma once

#include "engine/widgets/scroll_view.h"
#include "framework/lists/content_loop_vertical.h"

class CanvasGroup;

namespace story {

struct MiniConversationMessageInfo {
  std::string CharaName, Serif, IconFileName;
  // How far it has slid in, from 0 to 1; stored here, because the message may move to another cell meanwhile.
  float entry = 0;

  bool IsDisplayed() const { return entry >= 1; }
};
using MessagePointer = std::shared_ptr<MiniConversationMessageInfo>;

class MiniConversationMessageContent : public LoopContentBase<MessagePointer> {
 public:
  virtual void Show(const MessagePointer& message);
  void ShowEntry();
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> _canvasGroup;
  Ref<Object> _moveRectTransform;
  Ref<Text> _charaNameText, _serifText;
  Ref<Image> _charaIconImage;
};

class MiniConversationMessageContentLoop : public ContentLoopVertical<MessagePointer, MiniConversationMessageContent> {
 public:
  static constexpr double AnimationTime = 0.2;  // the duration of the scrolling, and then of sliding in

  void Initialize(std::string_view row);  // row: the template of a message; empty: the usual one
  void ShowMessage(MiniConversationMessageInfo message);
  void ShowMessageImmediately(MiniConversationMessageInfo message);

  bool IsAnimating() const;
  void CompleteAnimations();

 private:
  void Append(const MessagePointer& message);
  void SetScrollNormalizedPosition(float verticalNormalizedPos);
  void SetEntry(const MessagePointer& message, float entry);

  std::vector<Tween> animations;
};

}  // namespace story
