// The growing list of a mini conversation's messages.
#pragma once

#include "engine/widgets/scroll_view.h"
#include "framework/lists/content_loop_vertical.h"

class CanvasGroup;

namespace story {

struct MiniConversationMessageInfo {
  std::string CharaName, Serif, IconFileName;
  float entry = 0;  // how far it has slid in. The message keeps this, because its cell may change meanwhile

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
  static constexpr double AnimationTime = 0.2;  // of the scroll, and then of the entry

  void Initialize(std::string_view row);  // the template of a message; empty: the usual one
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
