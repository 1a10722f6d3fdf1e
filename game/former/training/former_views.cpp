/*
 * Plays an episode's lines in a speech balloon and its particle effects. A line reaches the
 * balloon either as a command, whose text comes in ready pieces and replaces what was there, or
 * through ShowText, which types single characters and adds to the page while there is room. Both
 * ways choose the balloon's type first and then append to one shared text, which is written to the
 * label for that type. Effects that loop are remembered by name until they are cleared, while the
 * others are set to destroy themselves when they are shown.
 */
#include "former/training/former_views.h"

#include "core/text.h"
#include "data/player/story_texts.h"
#include "engine/particles/particles.h"
#include "engine/sound/audio_source.h"
#include "resources/resource_manager.h"
#include "util/conversions.h"
#include "util/text.h"

namespace Ikusei {

using FormerStorySystem::CommandInfo;

static const KnownComponent<SpeechBalloonView> knownBalloon;
static const KnownComponent<EpisodeEffectView> knownEffects;

// ---- the balloon

void SpeechBalloonView::SetBalloonType(LogType type) {
  const bool isSpoken = type != LogType::Description;
  // Append picks its label by this value, so the type must be set before any text is added.
  lastLogType = type;
  hornImage->SetActive(type == LogType::CharaSpeak);
  characterNameBase->object.SetActive(isSpoken);
  // The comparison serves as the index: 0 for characters, 1 for the player.
  characterNameBase->SetSprite(characterNameBaseSprite[type == LogType::PlayerSpeak]);
  speakerText->object.SetActive(isSpoken);
  descriptionText->object.SetActive(!isSpoken);
}

// The label is given the whole text each time, since typed is the only record of what has been
// written so far.
void SpeechBalloonView::Append(std::string_view piece) {
  typed += piece;
  (lastLogType == LogType::Description ? descriptionText : speakerText)->SetText(typed);
}

// Once touched is set there is no wait at all, so the caller's loop writes the rest of the text in
// one go.
Task<> SpeechBalloonView::Pause(TouchWatch touched) {
  if (!touched) co_await Seconds(isSkip ? 0 : textSpeed);
}

// Returns an empty span and leaves the balloon alone for other commands and for those with fewer
// than four parameters. The span points into the command, which must therefore outlive it.
std::span<const std::string> SpeechBalloonView::BeginLine(const CommandInfo& command) {
  constexpr size_t firstPiece = 4;
  if (command.commandName != "Show" || command.param.size() < firstPiece) return {};
  const std::string& written = command.param[0];
  const std::string name = Util::SelfNameTransForm(written);
  // An empty name means a description. A name that the transformation alters is taken as the
  // player's, and one that it leaves unchanged as a character's.
  SetBalloonType(written.empty() ? LogType::Description : name != written ? LogType::PlayerSpeak : LogType::CharaSpeak);
  characterName->SetText(name);
  typed.clear();
  return std::span(command.param).subspan(firstPiece);
}

// The command is taken by value, so the pieces from BeginLine stay valid while the coroutine waits
// between them.
Task<> SpeechBalloonView::PlayCommand(CommandInfo command) {
  const TouchWatch touched = TouchManager::TouchEvent();
  for (const std::string& piece : BeginLine(command)) {
    Append(piece);
    co_await Pause(touched);
  }
}

void SpeechBalloonView::PlayRestartCommand(const CommandInfo& command) {
  for (const std::string& piece : BeginLine(command)) Append(piece);
}

Task<> SpeechBalloonView::TurnPage() {
  // An empty balloon needs no wait, as there is nothing to read.
  if (!isSkip && !typed.empty()) {
    if (isAuto)
      co_await Seconds(TextWaitTimeInAuto);
    else
      co_await TouchManager::WaitUserTouch();
  }
  // This empties only the record. The label keeps the old text until the next Append overwrites
  // it.
  typed.clear();
  lineNum = 0;
}

Task<> SpeechBalloonView::ShowText(Speech speech) {
  constexpr int maxLines = 4, lineLength = 20;
  // An estimate made before the text is broken up: 20 characters need one line, 21 need two. With
  // three lines filled, a short text still fits (3 + 1 = 4), but a longer one turns the page.
  const int linesNeeded = Strings::Length(speech.text) > lineLength ? 2 : 1;
  if (speech.type != lastLogType || lineNum + linesNeeded > maxLines) co_await TurnPage();
  SetBalloonType(speech.type);
  characterName->SetText(speech.name);
  if (!typed.empty()) Append("\n");
  // A watch that has already seen a touch is kept, so this text appears at once too. Otherwise a
  // new watch starts here.
  if (!goChatEnd) goChatEnd = TouchManager::TouchEvent();

  const std::string lines = StringExtension::GetFormatSerifu(speech.text, lineLength);
  // Going by characters instead of bytes keeps those of several bytes whole. They are views into
  // lines, which has to live until the loop ends.
  for (const std::string_view character : Strings::Characters(lines)) {
    Append(Coloured(character, speech.color));
    co_await Pause(goChatEnd);
  }
  // Counts the lines that were really written, which can be more than the estimate: two breaks
  // make three lines.
  lineNum += int(std::ranges::count(lines, '\n')) + 1;
}

void SpeechBalloonView::SetHornPosx(float posx) {
  hornImage->SetAnchoredPosition({posx, hornImage->AnchoredPosition().y});
}
void SpeechBalloonView::SetTextSpeed(int speedIdx) { textSpeed = SecondsPerCharacter(speedIdx); }

void SpeechBalloonView::SetAudioSource(AudioSource& source) {
  // Stops the former source, which could no longer be reached from here once it is replaced.
  if (audioSource) audioSource->Stop();
  audioSource = source;
}

void SpeechBalloonView::Describe(Description& d) {
  using T = SpeechBalloonView;
  d.Members<&T::box, &T::hornImage, &T::characterNameBase, &T::characterName, &T::speakerText, &T::descriptionText,
            &T::characterNameBaseSprite>();
}

// ---- effects

static void LetRunOut(Object& effect) {
  // The effect is destroyed this many seconds after its longest system has run. Systems of 2 and 3
  // seconds give 8 seconds in all.
  constexpr double destroyWaitTime = 5;
  float duration = 0;
  for (Particles* particles : effect.GetAllInChildren<Particles>()) {
    particles->loop = false;
    duration = std::max(duration, particles->duration);
  }
  Destroy(effect, duration + destroyWaitTime);
}

void EpisodeEffectView::PlayCommand(const CommandInfo& command) {
  if (command.commandName == "Show" && command.param.size() >= 4) Show(command.param);
  if (command.commandName != "Stop" || command.param.empty()) return;
  // Several effects can have the same name, and all of them are stopped. Their entries stay until
  // Clear, so references that have become empty are passed over.
  for (const auto& [name, effect] : particleDic)
    if (effect && name == command.param[0]) LetRunOut(*effect);
}

void EpisodeEffectView::Show(const std::vector<std::string>& param) {
  const Asset<Object> original = Manager::ResourceManager::Instance()->GetObjectDirect(param[0]);
  // Without particles there would be no duration to tell when the effect ends. The check comes
  // before the copy is made, so nothing has to be removed.
  if (!original || original->GetAllInChildren<Particles>().empty()) return;
  Object& effect = Instantiate(*original, &object);
  const Vec3 place = Util::GetPosbyString(param[1]);
  effect.SetAnchoredPosition({place.x, place.y});
  const std::vector<Particles*> systems = effect.GetAllInChildren<Particles>();
  // A drawing order that isn't a number counts as 0.
  for (Particles* particles : systems) particles->SetDrawKey({DrawLayer::UI, Strings::ToInt(param[3]).value_or(0)});
  // One looping system is enough for the whole effect to need a "Stop" or Clear.
  if (std::ranges::any_of(systems, &Particles::loop))
    particleDic.emplace(param[0], effect);
  else
    LetRunOut(effect);
}

// Destroys looping effects at once, without letting them run out. Those that don't loop aren't in
// the map and end by themselves.
void EpisodeEffectView::Clear() {
  for (const auto& [name, effect] : std::exchange(particleDic, {}))
    if (effect) Destroy(*effect);
}

}  // namespace Ikusei
