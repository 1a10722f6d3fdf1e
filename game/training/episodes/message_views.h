// The texts of the training screen: a character's line, the system's messages, and the balloon of the trained
// character. These views only type a text; the caller decides how long it stays.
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

float SecondsPerCharacter(int speedIdx);  // speedIdx, here and below: from 0 (slow) to 3 (at once)
std::string Coloured(std::string_view text, std::string_view color);  // without a colour the text is unchanged

class CharaMessageView : public Component {
 public:
  struct Line {
    std::vector<std::string> text;  // one character in each element, with its rich-text tags
    std::string name;
    bool isPlayerTalk = false;
    std::function<bool()> isHurried;  // called before each character; true shows the rest at once
    Callback<> voiceAction;           // replays the line's voice; may be empty
  };
  Task<> Show(Line line);
  void Show();            // shows the box again as it is
  bool IsUnread() const;  // the player hasn't touched the screen since the text was complete
  void Clear();

  Event<> onHide;            // raised before the player hides the box to see the picture
  Ref<Object> choice;        // hidden together with the box
  void ShowMessageObject();  // undoes the hiding by the player
  void SetTextSpeed(int speedIdx);
  void SetTransparency(float value);  // of the box, from 0 to 1, which is opaque

  static void Describe(Description& d);
  Ref<FadingPanel> box;

 private:
  void OnClickHideButton();
  void SetHidden(bool isHidden);
  void OnClickVoiceButton();

  Ref<Object> messageObject, hideCancelButton, voiceButton, endSentence;
  Ref<Image> baseImage, nameBase;
  std::array<Asset<Sprite>, 2> nameBaseSprite;  // for characters, and for the player
  Ref<Text> nameText, serif;
  Ref<Outline> nameOutline;
  Callback<> voiceAction;
  TouchWatch hasRead;
  float textSpeed = 0;
};

struct SystemMessage {
  std::string text;
  std::string color;  // "#3039e0"; empty: the box's text colour
  bool startNewLine = true, isAnimate = true, clearTextBeforeShow = false;
  bool isIcon = false;  // the text is a tag for one inline picture
};

// The text of a message box, wrapped after a fixed number of characters.
class MessagePage {
 public:
  static constexpr int maxLineCharNum = 25;

  bool HasRoomFor(const SystemMessage& message, int maxLines) const;
  void StartLine();  // does nothing if the page is empty
  // Returns false if the character was a line break that isn't needed, and so wasn't appended.
  bool Append(std::string_view character, std::string_view color);
  const std::string& Text() const { return text; }

 private:
  std::string text;
  int lineNum = 1, lineCharNum = 0;
};

class SystemMessageView : public Component {
 public:
  std::function<Task<>()> pageWait;  // called before a full box is cleared

  Task<> Show(SystemMessage message);  // appends the message to the box's text
  bool IsUnread() const;               // the player hasn't touched the screen since the text was complete
  // The title stays at the top of the box until it is cleared, and leaves three lines for messages.
  Task<> ShowCommuResultTitle(std::string commuTitleText, std::string commuResultText, std::string color);
  void Clear(bool isClearCommuResultTitle);
  void ReleaseGoChatEnd() { goChatEnd = {}; }  // a touch makes all following texts appear at once, until this is called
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

  // The character decides whether the upper or the lower balloon is used. isTopTaken: something else is at the upper
  // one's place, so it is the lower one.
  void Initialize(CharaId mainCharacterId, bool isAdult, bool isTopTaken);
  void Show(const std::string& text);  // does nothing for an empty text
  void Hide() { box->Hide(false); }
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> box;
  std::array<Ref<Object>, 2> serifObjects;
  std::array<Ref<Text>, 2> serif;
};

}  // namespace Ikusei
