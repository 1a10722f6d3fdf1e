/*
 * Creates the rows of a conversation log from templates and fits their height to the text. The
 * Init functions for rows with a speaker set name, icons and balloon first, then wrap the text,
 * count its line breaks and derive the sizes from them. Monologue and selection rows touch only
 * the text and, for a monologue, the size of the row. The playing voice is shared by the rows, so
 * starting one stops the one before.
 */
#include "story/backlog/log_block_controller.h"

#include "core/text.h"
#include "engine/templates/templates.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "util/text.h"

namespace story {

static const KnownComponent<LogBlockController> knownLogBlockController;

namespace {

constexpr float lineStep = 34, balloonWidth = 525.2, rowWidth = 584.7, rowMargin = 40, monologueWidth = 520;
constexpr Vec2 icon_def_pos{-334.5, 0};

Ref<AudioSource> play_voice;

int CountKaigyou(std::string_view text) { return int(std::ranges::count(text, '\n')); }
// A text without breaks gives 22 + 34 = 56, one with two breaks 22 + 3 * 34 = 124. serifuSize is
// also the wrapping width, so changing it alters both.
float BalloonHeight(int breaks) { return LogBlockController::serifuSize + lineStep * float(breaks + 1); }

}  // namespace

// Icons need room that a short text doesn't give. One line makes 56 + 40 = 96, but one icon raises
// that to 115 and two to 150. One icon with one break follows the balloon again: 90 + 40 = 130.
float LogRowHeight(float balloonHeight, int breaks, size_t icons) {
  if (icons >= 2) return breaks == 0 ? 150 : 175;
  return icons == 1 && breaks == 0 ? 115 : balloonHeight + rowMargin;
}

LogBlockController& LogBlockController::Add(LogRow kind, Object& list) {
  // Indexed by LogRow, so the order has to match the enum.
  constexpr std::string_view templates[] = {"StoryLogNormal", "StoryLogMonologue", "StoryLogSelection"};
  return *Instantiate(TemplateNamed(templates[size_t(kind)]), &list).Get<LogBlockController>();
}

std::vector<Asset<Sprite>> LogBlockController::SpeakerIcons(std::span<const std::string> icon) {
  std::vector<Asset<Sprite>> icons;
  for (const int number : IconNumbers(icon))
    icons.push_back(Manager::ResourceManager::Instance()->GetSpriteDirect(fmt::format("log_icon_{}", number)));
  return icons;
}

std::string LogBlockController::SetSerifText(std::string_view line) {
  serifu->SetText(StringExtension::GetFormatSerifu(line, serifuSize));
  // Read back after formatting, since the inserted line breaks decide the height of the row.
  return serifu->GetText();
}

void LogBlockController::SetSpeaker(const std::string& name, Sprites icons, Balloon balloon) {
  chara_name->SetText(name);
  back_img->SetSprite(back_sprs.at(balloon));
  serifu_triangle->SetActive(!icons.empty());
  // Slots without an icon, or with an empty sprite, are hidden, which matters if a row is set up
  // again. Icons beyond the number of slots are dropped.
  for (size_t i = 0; i < chara_icon.size(); ++i) {
    chara_icon[i]->object.SetActive(i < icons.size() && icons[i]);
    if (i < icons.size()) chara_icon[i]->SetSprite(icons[i]);
  }
  // A lone icon moves to a fixed spot; two or more stay where the template has them.
  if (icons.size() == 1) chara_icon[0]->object.SetAnchoredPosition(icon_def_pos);
}

void LogBlockController::SetVoice(const std::string& voice, bool isOffered) {
  voice_name = voice;
  voiceIcon->SetActive(isOffered);
}

void LogBlockController::ResizeLog(float balloonHeight, int breaks, size_t icons) {
  back_img->object.SetSize({balloonWidth, balloonHeight});
  object.SetSize({rowWidth, LogRowHeight(balloonHeight, breaks, icons)});
}

void LogBlockController::ShowLine(std::string_view line, size_t icons) {
  const int breaks = CountKaigyou(SetSerifText(line));
  ResizeLog(BalloonHeight(breaks), breaks, icons);
}

void LogBlockController::Init(const std::string& name, Sprites icon_spr, std::string_view line,
                              const std::string& voice, bool is_chat_voice, bool player_speak) {
  SetSpeaker(name, icon_spr, player_speak ? ofBoth : ofCharacter);
  SetVoice(voice, is_chat_voice && !voice.empty());
  ShowLine(line, icon_spr.size());
}

void LogBlockController::InitPlayerLog(const std::string& name, std::string_view line) {
  SetSpeaker(name, {}, ofPlayer);
  ShowLine(line, 0);
}

void LogBlockController::InitMonologue(std::string_view line) {
  object.SetSize({monologueWidth, BalloonHeight(CountKaigyou(SetSerifText(line)))});
}

void LogBlockController::InitDuoDialogueLog(const std::string& name, Sprites iconSprites, std::string_view line,
                                            bool playerSpeak, bool charaSpeak) {
  // The player alone gets the player's balloon, both together the shared one. If the player is
  // silent, charaSpeak makes no difference.
  SetSpeaker(name, iconSprites, !playerSpeak ? ofCharacter : charaSpeak ? ofBoth : ofPlayer);
  SetVoice("", false);
  ShowLine(line, iconSprites.size());
  // Must follow ShowLine, which sets the row's size outright and would undo the added height.
  AddNameLineHeight(name);
}

void LogBlockController::AddNameLineHeight(std::string_view name) {
  const auto breaks = float(CountKaigyou(name));
  // The height of the name's extra lines. A name with one break and a height of 40 gives 40 / 2 *
  // 1 = 20: the balloon moves down 20, the name up 10 and the row grows by 20. Without a break,
  // nothing moves.
  const float step = chara_name->PreferredSize().y / (breaks + 1) * breaks;
  const auto lift = [](Object& part, float by) { part.SetAnchoredPosition(part.AnchoredPosition() + Vec2{0, by}); };
  lift(back_img->object, -step);
  lift(chara_name->object, step / 2);
  object.SetSize(object.Size() + Vec2{0, step});
}

// Sets up a row for the magical house. Unlike other rows, it also counts lines by the length of the text with its tags,
// and is one unit higher.
void LogBlockController::InitMagicalHouse(const std::string& name, Sprites icon_spr, std::string_view line,
                                          const std::string& voice) {
  constexpr Vec2 textSize{491, 56}, textPlace{5, 0};
  serifu->object.SetSize(textSize);
  serifu->object.SetAnchoredPosition(textPlace);
  SetSpeaker(name, icon_spr, ofCharacter);
  SetVoice(voice, true);
  const std::string text = SetSerifText(line);
  // Takes the larger estimate: 50 characters with one real break give max(50 / 22, 1) = 2 breaks.
  const int breaks = std::max(int(Strings::Length(text)) / serifuSize, CountKaigyou(text));
  ResizeLog(BalloonHeight(breaks) + 1, breaks, icon_spr.size());
}

void LogBlockController::LogVoice() {
  // Clears the previous source before the callback stores the new one, so StopLogVoice can reach
  // the latest voice from any row.
  StopLogVoice();
  Manager::AudioManager::Instance()->PlayVoice(voice_name, [](AudioSource& source) { play_voice = source; });
}

void LogBlockController::StopLogVoice() {
  if (play_voice) play_voice->Stop();
  play_voice = nullptr;
}

void LogBlockController::Describe(Description& d) {
  using T = LogBlockController;
  d.Members<&T::serifu>();
  // Optional because InitMonologue and InitSelectionLog do without them. A template for rows with
  // a speaker has to provide them.
  d.OptionalMembers<&T::chara_name, &T::chara_icon, &T::back_img, &T::back_sprs, &T::voiceIcon, &T::serifu_triangle>();
  d.Members<&T::LogVoice>();
}

}  // namespace story
