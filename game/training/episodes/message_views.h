// The texts of the training screen: a character's line, the system's messages, and the balloon of the trained
// character. They only type; who shows a text decides how long it stays.
#pragma once

#include "data/training/run_values.h"
#include "engine/event.h"
#include "training/views/fading_panel.h"
#include "training/views/touch_manager.h"

class Image;
class Outline;
class Sprite;
class Text;

namespace Ikusei {

float SecondsPerCharacter(int speedIdx);
std::string Coloured(std::string_view text, std::string_view color);  // as it is without a colour

class CharaMessageView : public Component {
 public:
  struct Line {
    std::vector<std::string> text;  // a character a piece, with its tags
    std::string name;
    bool isPlayerTalk = false;
    std::function<bool()> isHurried;  // asked for each piece: the rest appears at once
    Callback<> voiceAction;           // plays its voice again; may be empty
  };
  Task<> Show(Line line);
  void Show();            // as it is
  bool IsUnread() const;  // nobody has touched the screen since its text stood there
  void Clear();

  Event<> onHide;            // before the player hides the box, to see the picture
  Ref<Object> choice;        // is hidden with it
  void ShowMessageObject();  // brings back what the player has hidden
  void SetTextSpeed(int speedIdx);
  void SetTransparency(float value);

  static void Describe(Description& d);
  Ref<FadingPanel> box;

 private:
  void OnClickHideButton();
  void SetHidden(bool isHidden);
  void OnClickVoiceButton();

  Ref<Object> messageObject, hideCancelButton, voiceButton, endSentence;
  Ref<Image> baseImage, nameBase;
  std::array<Asset<Sprite>, 2> nameBaseSprite;  // of a character, and of the player
  Ref<Text> nameText, serif;
  Ref<Outline> nameOutline;
  Callback<> voiceAction;
  TouchWatch hasRead;
  float textSpeed = 0;
};

struct SystemMessage {
  std::string text;
  std::string color;  // "#3039e0"; empty: the box's own
  bool startNewLine = true, isAnimate = true, clearTextBeforeShow = false;
  bool isIcon = false;  // the text is the tag of one inline picture
};

// The text of a box that wraps by counting characters.
class MessagePage {
 public:
  static constexpr int maxLineCharNum = 25;

  bool HasRoomFor(const SystemMessage& message, int maxLines) const;
  void StartLine();                                                 // unless the page is empty
  bool Append(std::string_view character, std::string_view color);  // false: a line break that was dropped
  const std::string& Text() const { return text; }

 private:
  std::string text;
  int lineNum = 1, lineCharNum = 0;
};

class SystemMessageView : public Component {
 public:
  std::function<Task<>()> pageWait;  // before a full box is cleared

  Task<> Show(SystemMessage message);  // adds to what the box holds
  bool IsUnread() const;               // nobody has touched the screen since that stood there
  // Heads the box until it is cleared, and leaves it three lines.
  Task<> ShowCommuResultTitle(std::string commuTitleText, std::string commuResultText, std::string color);
  void Clear(bool isClearCommuResultTitle);
  void ReleaseGoChatEnd() { goChatEnd = {}; }  // after a touch texts appear at once, until this
  void SetTextSpeed(int speedIdx);
  void SetWaiting(bool isWaiting);  // shows that a touch is expected

  static void Describe(Description& d);
  Ref<FadingPanel> box;

 private:
  void ArmGoChatEnd();
  Task<> Pause();

  Ref<Text> message, commuResultTitle, commuResultMessage;
  Ref<Object> commuResult, endSentence;
  MessagePage page;
  TouchWatch goChatEnd, hasRead;
  float textSpeed = 0;
};

class CommuSerifView : public Component {
 public:
  enum class SerifPosition : int32_t { Up, Down };

  void Initialize(CharaId mainCharacterId, bool isAdult, bool isTopTaken);
  void Show(const std::string& text);  // nothing for an empty one
  void Hide() { box->Hide(false); }
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> box;
  std::array<Ref<Object>, 2> serifObjects;
  std::array<Ref<Text>, 2> serif;
};

}  // namespace Ikusei
