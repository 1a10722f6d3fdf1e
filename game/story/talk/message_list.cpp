/*
 * Adds messages to a scrolling list whose cells are reused. Append enters a message without moving
 * the view; ShowMessage then scrolls to the end and slides the message in, while
 * ShowMessageImmediately jumps there. The progress of sliding in is stored in the message, and
 * cells only display it, so it survives a change of cell.
 */
#include "story/talk/message_list.h"

#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "resources/resource_manager.h"

namespace story {

using MessageList = MiniConversationMessageContentLoop;

static const KnownComponent<MessageList> knownMessageList;

void MiniConversationMessageContent::Show(const MessagePointer& message) {
  _charaNameText->SetText(message->CharaName);
  _serifText->SetText(message->Serif);
  _charaIconImage->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(message->IconFileName));
  _charaIconImage->SetOn(bool(_charaIconImage->GetSprite()));
  ShowEntry();
}

void MiniConversationMessageContent::ShowEntry() {
  _canvasGroup->SetAlpha(Info()->entry);
  // Slides up from one cell height below: with a height of 100, an entry of 0 gives y = -100, 0.25
  // gives -75 and 1 gives 0.
  _moveRectTransform->SetAnchoredPosition({0, (Info()->entry - 1) * _moveRectTransform->Size().y});
}

void MiniConversationMessageContent::Describe(Description& d) {
  using T = MiniConversationMessageContent;
  LoopContent::Describe(d);
  d.Members<&T::_canvasGroup, &T::_moveRectTransform, &T::_charaNameText, &T::_serifText, &T::_charaIconImage>();
}

void MessageList::Initialize(std::string_view row) {
  if (!row.empty()) contentBaseTemplate = TemplateNamed(row);
  Init({});
}

// Adds a message without moving those that are visible.
void MessageList::Append(const MessagePointer& message) {
  // The height that doesn't fit into the view, measured before the message is added. Contents of
  // 1000 in a view of 600 leave 400; a message of 100 makes that 500, and 1 - 400 / 500 = 0.2
  // keeps the same 400 hidden above. If it is negative, the position is left alone.
  const float beyondView = contentsParent->Size().y - scroll->object.Size().y;
  infoList.push_back(message);
  RefreshScrollContents();
  if (beyondView >= 0)
    SetScrollNormalizedPosition(1 - beyondView / (contentsParent->Size().y - scroll->object.Size().y));
}

void MessageList::SetScrollNormalizedPosition(float verticalNormalizedPos) {
  scroll->SetVerticalPosition(verticalNormalizedPos);
  OnValueChangeVertical(scroll->Position());
}

void MessageList::SetEntry(const MessagePointer& message, float entry) {
  message->entry = entry;
  // Compares pointers, so two messages with equal text stay apart. If no cell shows the message,
  // its stored entry is still up to date.
  for (const Ref<MiniConversationMessageContent>& cell : GetContentsList())
    if (cell->Info() == message) cell->ShowEntry();
}

void MessageList::ShowMessage(MiniConversationMessageInfo info) {
  const auto message = std::make_shared<MiniConversationMessageInfo>(std::move(info));
  Append(message);
  // Starts from the position that Append has just set, so Append must come first.
  const Tween scrolling = TweenValue(*this, scroll->VerticalPosition(), 0.f, AnimationTime,
                                     [this](float position) { SetScrollNormalizedPosition(position); });
  const Tween entering =
      TweenValue(*this, 0.f, 1.f, AnimationTime, [this, message](float entry) { SetEntry(message, entry); });
  // Drops finished animations, so that the list doesn't grow with each message.
  std::erase_if(animations, [](const Tween& one) { return !one.IsPlaying(); });
  animations.push_back(Sequence(*this).Append(scrolling).Append(entering));
}

void MessageList::ShowMessageImmediately(MiniConversationMessageInfo info) {
  // Must be set before Append, because cells take their place from it.
  info.entry = 1;
  Append(std::make_shared<MiniConversationMessageInfo>(std::move(info)));
  SetScrollNormalizedPosition(0);
}

bool MessageList::IsAnimating() const { return std::ranges::any_of(animations, &Tween::IsPlaying); }

void MessageList::CompleteAnimations() {
  // The member is emptied before the loop, so nothing that Complete calls can change the list
  // being walked.
  for (const Tween& animation : std::exchange(animations, {})) animation.Complete();
}

}  // namespace story
