// Shows the comments of a live stream: the three latest lines of fans, which move up as new ones arrive, and above them
// the latest comment of a character.
#pragma once

#include "engine/component.h"
#include "minigames/af2025/live/comment_stream.h"

class CanvasGroup;
class Image;
class Text;

namespace AF2025 {

struct LiveData;

class FanComment : public Component {
 public:
  void SetComment(const std::string& name, const std::string& comment);
  static void Describe(Description& d);

  Ref<CanvasGroup> canvasGroup;

 private:
  Ref<Text> nameText, commentText;
};

class CharaComment : public Component {
 public:
  void Show(const LiveComment& comment);
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Image> backgroundImage, avatarImage;
  Ref<Text> nameText, commentText;
  Ref<CanvasGroup> canvasGroup;
};

class CommentController : public Component {
 public:
  // Loads the comments, and returns their file's content, which also has the stream's volumes. `live` must live longer
  // than this component.
  Task<LiveCommentPlan> Initialized(const LiveData& live);
  void StartComment() { isCommenting = true; }
  void StopComment() { isCommenting = false; }
  void AddSelfComment(const std::string& text);
  CommentStream& Stream() { return *stream; }

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Task<LiveCommentPlan> ReadPlan();
  void SwitchComment(const CommentStream::FanLine& line);
  FanComment& IdleFanComment();
  void RefreshMessagesPosition();
  void ShowNewCharaComment(const LiveComment& comment);

  Ref<Object> fanCommentParent, charaCommentParent;
  const LiveData* liveData = nullptr;
  std::optional<CommentStream> stream;
  bool isCommenting = false;

  std::vector<Ref<FanComment>> messageQueue;  // oldest first
  std::vector<Ref<FanComment>> idle;          // lines that are no longer shown, to be reused
  // When the latest line arrived, and how many seconds the lines take to move up.
  double fanMessageLastMessageTimeInSeconds = 0, fanCommentSpeed = 0;
  Ref<CharaComment> currentCharaComment;
  double elapsedCharaDisplayTime = 0;
};

}  // namespace AF2025
