/*
 * Types out texts piece by piece in tasks, and then watches for the touch that marks them as read.
 * A character's line replaces the former one, whereas system messages collect on a page, which
 * counts lines and characters to decide where to break and when it is full. The system's view
 * writes to one of two labels, depending on whether the result of a commu is shown. The balloon
 * isn't typed: its text appears at once, in the upper or lower place chosen by Initialize.
 */
#include "training/episodes/message_views.h"

#include "core/text.h"
#include "data/player/story_texts.h"
#include "engine/text/text_effects.h"
#include "story/options/game_option_win.h"
#include "util/colours.h"
#include "util/platform/screen.h"

namespace Ikusei {

static const KnownComponent<CharaMessageView> knownChara;
static const KnownComponent<SystemMessageView> knownSystem;
static const KnownComponent<CommuSerifView> knownSerif;

float SecondsPerCharacter(int speedIdx) {
  // An index outside the table uses its nearest end, so -1 gives the first speed.
  return GameOptionWin::text_speed[std::clamp(speedIdx, 0, int(std::size(GameOptionWin::text_speed)) - 1)];
}

std::string Coloured(std::string_view text, std::string_view color) {
  return color.empty() ? std::string(text) : fmt::format("<color={}>{}</color>", color, text);
}

// ---- a character's line

void CharaMessageView::Show() {
  ShowMessageObject();
  box->Show();
}

Task<> CharaMessageView::Show(Line line) {
  constexpr Colour player_name_outline = Util::ConvertHexColorToColor(0xff9600),
                   normal_name_outline = Util::ConvertHexColorToColor(0x0e9afc);
  // Clearing comes before showing, so that the former line isn't seen again.
  Clear();
  Show();
  voiceAction = line.voiceAction;
  voiceButton->SetActive(bool(voiceAction));
  nameBase->object.SetActive(!line.name.empty());
  // The bool serves as the index: 1 for the player, 0 for others.
  nameBase->SetSprite(nameBaseSprite[line.isPlayerTalk]);
  nameOutline->SetColour(line.isPlayerTalk ? player_name_outline : normal_name_outline);
  nameText->SetText(line.name);

  std::string typed;
  for (const std::string& piece : line.text) {
    typed += piece;
    // Tested for each piece, so a player who hurries halfway gets the rest without waits. The
    // label isn't updated here, which is why the whole text is set after the loop.
    if (textSpeed <= 0 || line.isHurried()) continue;
    serif->SetText(typed);
    co_await Seconds(textSpeed);
  }
  serif->SetText(typed);
  endSentence->SetActive(true);
  // Watched from here on, so a touch made during the typing doesn't count as having read the line.
  hasRead = TouchManager::TouchEvent();
}

bool CharaMessageView::IsUnread() const { return box->IsShown() && !hasRead; }

void CharaMessageView::Clear() {
  serif->SetText("");
  endSentence->SetActive(false);
}

void CharaMessageView::OnClickHideButton() {
  onHide.Raise();
  SetHidden(true);
}

void CharaMessageView::ShowMessageObject() { SetHidden(false); }

// The message and the choices go together, and the cancel button is active just while they are
// hidden.
void CharaMessageView::SetHidden(bool isHidden) {
  messageObject->SetActive(!isHidden);
  choice->SetActive(!isHidden);
  hideCancelButton->SetActive(isHidden);
}

void CharaMessageView::OnClickVoiceButton() {
  if (voiceAction) voiceAction();
}

void CharaMessageView::SetTextSpeed(int speedIdx) { textSpeed = SecondsPerCharacter(speedIdx); }
void CharaMessageView::SetTransparency(float value) { baseImage->SetAlpha(value); }

void CharaMessageView::Describe(Description& d) {
  using T = CharaMessageView;
  d.Members<&T::box, &T::messageObject, &T::hideCancelButton, &T::voiceButton, &T::endSentence, &T::baseImage,
            &T::nameBase, &T::nameBaseSprite, &T::nameText, &T::serif, &T::nameOutline>();
  d.Members<&T::OnClickHideButton, &T::ShowMessageObject, &T::OnClickVoiceButton>();
}

// ---- the system's messages

bool MessagePage::HasRoomFor(const SystemMessage& message, int maxLines) const {
  // An empty page takes any message, even one that is too long, as turning the page wouldn't give
  // it more room.
  if (text.empty()) return true;
  if (message.startNewLine && lineNum >= maxLines) return false;
  const int line = lineNum + message.startNewLine, column = message.startNewLine ? 0 : lineCharNum;
  const int length = message.isIcon ? 1 : int(Strings::Length(message.text));
  return line < maxLines || column + length <= maxLineCharNum;
}

void MessagePage::StartLine() {
  // Keeps a page from beginning with an empty line.
  if (text.empty()) return;
  text += '\n';
  ++lineNum;
  lineCharNum = 0;
}

// Punctuation never begins a line; it may follow a full one.
static bool HangsBesideLine(std::string_view character) {
  constexpr std::string_view hanging[] = {"。", "、", "！", "？", "!", "?", "」", "』", "）"};
  return std::ranges::count(hanging, character) > 0;
}

bool MessagePage::Append(std::string_view character, std::string_view color) {
  // The bool adds 1 to the limit for punctuation: when the line is just full, "。" still joins it,
  // while a letter starts the next.
  if (lineCharNum >= maxLineCharNum + HangsBesideLine(character)) StartLine();
  if (character != "\n") {
    text += Coloured(character, color);
  } else {
    // A break at the start of a line is ignored, also when the full line was wrapped just above,
    // so the text gets one break and not two. False tells the caller that there is nothing new to
    // draw or wait for.
    if (lineCharNum == 0) return false;
    StartLine();
  }
  ++lineCharNum;  // a line break in the text counts as a character of its new line
  return true;
}

void SystemMessageView::ArmGoChatEnd() {
  // A watch that has seen a touch is kept, so the messages that follow appear without waits too,
  // until Clear releases it.
  if (!goChatEnd) goChatEnd = TouchManager::TouchEvent();
}

Task<> SystemMessageView::Pause() {
  if (!goChatEnd && textSpeed > 0) co_await Seconds(textSpeed);
}

Task<> SystemMessageView::Show(SystemMessage next) {
  constexpr int defaultMaxLineNum = 5, commuMaxLineNum = 3;
  box->Show(next.isAnimate);
  const bool isInResult = commuResult->IsActiveSelf();
  // While the result is shown, messages go to its own label, which has room for 3 lines instead of
  // 5.
  const Ref<Text> target = isInResult ? commuResultMessage : message;
  if (next.clearTextBeforeShow) Clear(false);
  if (!page.HasRoomFor(next, isInResult ? commuMaxLineNum : defaultMaxLineNum)) {
    // The full page stays until pageWait ends. Clear(false) then empties it but leaves the title
    // of the result.
    co_await pageWait();
    Clear(false);
  }
  if (next.startNewLine) page.StartLine();
  // Must follow the calls of Clear above, which release the watch.
  ArmGoChatEnd();

  std::vector<std::string_view> pieces;
  // An icon's text is kept whole and counts as one character of the line.
  if (next.isIcon)
    pieces.push_back(next.text);
  else
    for (const std::string_view character : Strings::Characters(next.text)) pieces.push_back(character);
  for (const std::string_view piece : pieces) {
    if (!page.Append(piece, next.isIcon ? "" : next.color)) continue;
    target->SetText(page.Text());
    if (next.isAnimate) co_await Pause();
  }
  hasRead = TouchManager::TouchEvent();
}

bool SystemMessageView::IsUnread() const { return box->IsShown() && !hasRead; }

Task<> SystemMessageView::ShowCommuResultTitle(std::string commuTitleText, std::string commuResultText,
                                               std::string color) {
  constexpr int commuTitleFontSize = 40, commuResultFontSize = 55;
  // From here on, Show writes its messages below this title, until Clear(true) ends the result.
  commuResult->SetActive(true);
  box->Show();
  ArmGoChatEnd();
  std::string typed;
  for (const bool isResult : {false, true})
    for (const std::string_view character : Strings::Characters(isResult ? commuResultText : commuTitleText)) {
      // Each character gets its own tags, so the text is well formed at any moment of the typing,
      // as in "<size=40>A</size>".
      typed += fmt::format("<size={}>{}</size>", isResult ? commuResultFontSize : commuTitleFontSize,
                           Coloured(character, isResult ? color : ""));
      commuResultTitle->SetText(typed);
      co_await Pause();
    }
}

void SystemMessageView::Clear(bool isClearCommuResultTitle) {
  page = {};
  message->SetText("");
  commuResultMessage->SetText("");
  ReleaseGoChatEnd();
  SetWaiting(false);
  if (!isClearCommuResultTitle) return;
  commuResultTitle->SetText("");
  commuResult->SetActive(false);
}

void SystemMessageView::SetTextSpeed(int speedIdx) { textSpeed = SecondsPerCharacter(speedIdx); }
void SystemMessageView::SetWaiting(bool isWaiting) { endSentence->SetActive(isWaiting); }

void SystemMessageView::Describe(Description& d) {
  using T = SystemMessageView;
  d.Members<&T::box, &T::message, &T::commuResult, &T::commuResultTitle, &T::commuResultMessage, &T::endSentence>();
}

// ---- the balloon

// The upper balloon's place may be taken by a goal.
void CommuSerifView::Initialize(CharaId mainCharacterId, bool isAdult, bool isTopTaken) {
  constexpr int speakBelow[] = {1, 3, 7, 8, 9, 12, 13, 14, 15, 16, 17, 18, 20};
  const int id = int(mainCharacterId);
  // A character such as 5 speaks from below only as an adult, or when the upper place is taken.
  const bool isDown = isTopTaken || std::ranges::count(speakBelow, id) > 0 || (isAdult && (id == 5 || id == 6));
  Object& upper = *serifObjects[size_t(SerifPosition::Up)];
  Object& lower = *serifObjects[size_t(SerifPosition::Down)];
  upper.SetActive(!isDown);
  lower.SetActive(isDown);
  // Below a goal, the balloon is lower on a tall screen.
  if (isTopTaken) lower.SetAnchoredPosition(lower.AnchoredPosition() - Vec2{0, Util::IfTall(74)});
}

void CommuSerifView::Show(const std::string& text) {
  // An empty text leaves the balloon as it was, and doesn't hide it.
  if (text.empty()) return;
  // The labels all get the text, so it doesn't matter here which balloon Initialize made active.
  for (const Ref<Text>& label : serif) label->SetText(Util::SelfNameTransForm(text));
  box->Show();
}

void CommuSerifView::Describe(Description& d) {
  using T = CommuSerifView;
  d.Members<&T::box, &T::serifObjects, &T::serif>();
}

}  // namespace Ikusei
