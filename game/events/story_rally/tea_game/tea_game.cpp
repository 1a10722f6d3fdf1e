/*
 * Plays one round of the tea minigame as a chain of awaited steps. Play prepares and loads behind
 * the curtain, runs PlayThrough as a child task and waits for the signal closed, which the close
 * button gives. The steps share info, bands and level: PlaceGoal sets the bands, the pouring tween
 * raises the level, and Judge compares the two once the tween has been killed. Taps reach
 * whichever step last passed its signal to ListenTo. PlayDebug follows the same path, but repeats
 * just the countdown, the pouring and the judging, with settings from a window.
 */
#include "events/story_rally/tea_game/tea_game.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/draw/shader.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/tea_game/tea_debug.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "story/talk/message_list.h"
#include "story/talk/mini_conversation_presenter.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallyMiniGameManager> knownStoryRallyMiniGameManager;

using Game = StoryRallyMiniGameManager;

// A message of the talk before the tea minigame.
class StoryRallyMiniConversationMessageContent : public story::MiniConversationMessageContent {};
// PlayTalk names this class with its namespace as a string in MessageTemplate, so a change of
// either name must be made there too.
static const KnownComponent<StoryRallyMiniConversationMessageContent> knownMessage;

// Draws a liquid with a swaying surface. _WaveBoost is 1 when the cup has just been set down.
static const Shader liquidShader({.name = "liquid",
                                  .values = {{"_FillAmount", 0.f}, {"_WaveBoost", 0.f}, {"_GameTime", 0.f}},
                                  .code = R"(
      float sway = sin(at.x * 9.0 + _GameTime * 5.0) + 0.6 * sin(at.x * 17.0 - _GameTime * 8.0);
      float depth = _FillAmount + sway * mix(0.004, 0.022, _WaveBoost) * min(_FillAmount * 8.0, 1.0) - at.y;
      colour.rgb = mix(colour.rgb, vec3(colour.a), 0.45 * (1.0 - smoothstep(0.008, 0.02, depth)));
      colour *= clamp(0.5 + depth / fwidth(at.y), 0.0, 1.0);)",
                                  .usesPlace = true});

// ---- a game

Task<StoryRallyMiniGameRank> Game::Play(int companion) {
  object.SetActive(true);
  // Prepare and Load read info, so it has to be filled before them.
  info = OrEmpty(Store().eventStoryRallyEffectiveSelectTable->GetInfo(ResourceEvent(), companion));
  Prepare();
  co_await Load();
  co_await HideCurtain();
  StoryRallyBgm::PlayMiniGameBgm();
  // A fresh signal for each play: one already given by an earlier close would end this play at
  // once.
  closed = {};
  const Work play = StartChild(PlayThrough());
  co_await closed;
  // The steps may still be waiting or moving things when the player closes, so the child is ended
  // before Stop clears up what it started.
  Work(play).Stop();
  Stop();
  co_await ShowCurtain();
  object.SetActive(false);
  // Prepare has reset the rank to zero, so a play that ends before Judge returns that zero value.
  co_return lastPlayRank;
}

Task<> Game::PlayThrough() {
  co_await PlayCutIn();
  co_await PlayTalk();
  co_await ShowGuide();
  co_await CountDown();
  co_await Pour(Store().eventStoryRallyGlobalTable->GetMiniGameWaterLevelSpeedMs(info.event_id));
  // The rank is kept before the result is shown, so closing during or after the result still
  // returns it.
  lastPlayRank = Judge(level, bands);
  ShowGoal(false);
  co_await ShowResult(lastPlayRank);
}

// Ends the minigame, whatever it is doing.
void Game::Stop() {
  // The tween, the looping sound and the talk are held in members, so they can be ended here even
  // though the task that started them has already been stopped.
  pour.Kill();
  if (pourSound) AudioManager::Instance()->StopSe(pourSound, true);
  AudioManager::Instance()->StopVoice();
  if (talk) Destroy(*talk);
  ListenTo({});
}

Task<> Game::PlayDebug() {
  object.SetActive(true);
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  const EventId latest = Store().eventStoryRallyEffectiveSelectTable->GetLatestEventId();
  const auto companions = Store().eventStoryRallyEffectiveSelectTable->GetInfosByEventId(latest);
  // If the latest event has no companions, info stays as it was.
  if (!companions.empty()) info = companions.front();
  Prepare();
  co_await Load();
  auto& window = Instantiate<StoryRallyMiniGameDebugWindow>(&object);
  window.Initialize(Store().eventStoryRallyGlobalTable->GetMiniGameWaterLevelSpeedMs(info.event_id),
                    info.water_level_min, info.water_level_max);
  co_await HideCurtain();
  // Renewed before PourAgain starts, because PourAgain itself gives this signal when the developer
  // wants no further round.
  closed = {};
  const Work play = StartChild(PourAgain(window));
  co_await closed;
  Work(play).Stop();
  Stop();
  SceneManager::Instance()->LoadScene("Title");
}

Task<> Game::PourAgain(Ref<StoryRallyMiniGameDebugWindow> window) {
  bool goesOn = true;
  while (goesOn) {
    // Pour starts its tween only after the countdown, so without this the cup would show the last
    // round's tea while the numbers run.
    SetLiquidFillAmount(0);
    // The settings are read anew each round, so a change in the window counts from the next round
    // on.
    PlaceGoal(window->WaterLevelMin(), window->WaterLevelMax());
    co_await CountDown();
    co_await Pour(window->PourMilliseconds());
    // The great band lies evenly around the line, so its middle is the line itself. Bands from
    // 0.475 to 0.545 give 0.51, shown as 51 per cent.
    const float line = (bands.greatFrom + bands.greatTo) / 2;
    goesOn = co_await window->ShowResult(Judge(level, bands), level * 100, line * 100);
  }
  closed.Give();
}

const EventStoryRallyGroupTable::Info& Game::Group() const {
  return OrEmpty(
      Store().eventStoryRallyGroupTable->GetInfoByEffectiveSelectId(int(info.event_id), info.effective_select_id));
}

Task<> Game::Load() {
  ResourceManager& resources = *ResourceManager::Instance();
  ResourceManager::Names sounds{
      "minigame_tea_bgm", "rally_minigame_start_cutin_se", "rally_minigame_tap_se", "minigame_countdown_se",
      "pourtea_se",       "minigame_big_success_se",       "minigame_success_se",   "minigame_finish_se"};
  // Adds the voices of the comments that Say can play in this game. A comment without a row or a
  // voice file is left out here, and Say copes with both cases as well.
  for (const Comment type : {Comment::MiniGameStart, Comment::MiniGameGreatSuccess, Comment::MiniGameSuccess,
                             Comment::MiniGameFailureA, Comment::MiniGameFailureB})
    if (const auto* row =
            Store().eventStoryRallyVoiceCommentTable->GetInfo(info.event_id, info.effective_select_id, type);
        row && !row->voiceFileName.empty())
      sounds.push_back(row->voiceFileName);
  co_await resources.LoadObjectbyListAsync(std::move(sounds));
  backgroundImage->SetSprite(co_await resources.GetSpriteAsync("event_story_rally_minigame_bg"));
}

// Places the line at the height that the companion likes, with a small random difference.
void Game::PlaceGoal(int lowestPercent, int highestPercent) {
  constexpr float lowest = 0.2f, highest = 0.82f;
  // The limits may come in either order. Int leaves out its upper end, hence the + 1, which lets
  // the higher limit be drawn too.
  const auto [from, to] = std::minmax(lowestPercent, highestPercent);
  const float share = float(Random::Shared().Int(from, to + 1)) / 100;
  // The drawn share is mapped to the range from 0.2 to 0.82 of the cup. With limits of 40 and 60,
  // a draw of 50 gives 0.2 + 0.62 * 0.5 = 0.51. At the extremes the success band runs from 0.1 or
  // up to 0.92, so it stays inside the cup.
  bands = BandsAround(lowest + (highest - lowest) * std::clamp(share, 0.f, 1.f));
  const float height = liquid->object.Size().y;
  // The areas are drawn from the same bands that Judge uses, scaled to the height of the liquid.
  // Judge's tolerance isn't drawn, so a stop just outside the area can still count.
  clearArea->SetAnchoredPosition({0, bands.successFrom * height});
  clearArea->SetSize({clearArea->Size().x, (bands.successTo - bands.successFrom) * height});
  greatArea->SetSize({greatArea->Size().x, (bands.greatTo - bands.greatFrom) * height});
}

void Game::ShowGoal(bool isShown) {
  clearArea->SetActive(isShown);
  textFrame->SetActive(isShown);
}

void Game::Prepare() {
  // Undoes what an earlier play left behind, as the same object is used again. It needs info and
  // must run before Judge, since PlaceGoal sets the bands here.
  PlaceGoal(info.water_level_min, info.water_level_max);
  ShowGoal(false);
  SetLiquidFillAmount(0);
  for (const Ref<Object>& one : {fallingLiquid, startCutIn, startGuide, result}) one->SetActive(false);
  countdownText->object.SetActive(false);
  ListenTo({});
  lastPlayRank = {};
  stopFlash->SetAlpha(0);
  startGuideText->SetText(fmt::format("{}に\nお茶をいれてあげよう!", info.name));
  for (const Ref<Image>& icon : {charaIcon, resultCharaIcon})
    ShowSprite(*icon, fmt::format("minitalk_icon_7th_{}", info.effective_select_id));
  for (const Ref<Text>& name : charaNames) name->SetText(info.name);
  ShowSprite(*companionImage, fmt::format("common_chara_7th_stand_{}", info.effective_select_id));
}

std::string Game::Say(Comment type) {
  // Cuts off the previous comment, so two voices don't overlap. Without a row the text is empty
  // and nothing is played.
  AudioManager::Instance()->StopVoice();
  const auto* row = Store().eventStoryRallyVoiceCommentTable->GetInfo(info.event_id, info.effective_select_id, type);
  if (!row) return "";
  if (!row->voiceFileName.empty()) AudioManager::Instance()->PlayVoice(row->voiceFileName);
  return row->comment;
}

// A tap ends the cut-in early, but not during its first moments.
Task<> Game::PlayCutIn() {
  constexpr double fixedSeconds = 0.8333333;
  AudioManager::Instance()->PlaySe("rally_minigame_start_cutin_se");
  const Work sliding = StartChild(SlideCutIn());
  // The slide takes 0.583 + 1.083 + 0.417 = 2.083 seconds. Taps are heard after 0.833 seconds, so
  // one can save at most about 1.25 seconds.
  co_await Seconds(fixedSeconds);
  const Signal skipped;
  ListenTo(skipped);
  // Goes on at whichever comes first, the tap or the end of the slide. The slide is then stopped
  // in either case, so it can't move the hidden cut-in any further.
  co_await Until([&] { return skipped.IsGiven() || !sliding.IsRunning(); });
  Work(sliding).Stop();
  ListenTo({});
  startCutIn->SetActive(false);
}

Task<> Game::SlideCutIn() {
  constexpr float outside = 900;
  // Enters from the right at 900, rests in the middle and leaves to the left at -900.
  startCutIn->SetAnchoredPosition({outside, 0});
  startCutIn->SetActive(true);
  co_await MoveAnchoredXTo(*startCutIn, 0, 0.583).SetEase(Ease::OutCubic);
  co_await Seconds(1.083);
  co_await MoveAnchoredXTo(*startCutIn, -outside, 0.417).SetEase(Ease::InCubic);
}

Task<> Game::PlayTalk() {
  // A group without talks gives an empty name, and the game goes straight on to the guide.
  const std::string script = talks.Choose(Group().miniGameScriptNames);
  if (script.empty()) co_return;
  Store().story_to_read = {.story_type = StoryType::StoryRally,
                           .story_id = info.effective_select_id,
                           .script_name = script,
                           .is_voice = true};
  // Copies of a signal share their state: the callback gives its own copy, and that wakes the wait
  // below.
  const Signal finished;
  auto& presenter = Instantiate<story::MiniConversationPresenter>(&object);
  presenter.InjectDataPack({.OnFinishPlayAction = Unowned{[finished] { finished.Give(); }},
                            .IsSkipReadApi = true,
                            .IconFileNameFormat = "minitalk_icon_7th_{0}",
                            .MessageTemplate = "StoryRally::StoryRallyMiniConversationMessageContent",
                            .Place = "event_story_rally_minigame_bg"});
  presenter.Initialize();
  // Kept so that Stop can remove the talk if it is still there when the game ends.
  talk = presenter.object;
  co_await finished;
}

Task<> Game::ShowGuide() {
  // Say also starts the voice. The guide stays until the player taps, and the tap cuts the voice
  // off.
  startGuideCharaText->SetText(Say(Comment::MiniGameStart));
  startGuide->SetActive(true);
  const Signal ready;
  ListenTo(ready);
  co_await ready;
  ListenTo({});
  startGuide->SetActive(false);
  AudioManager::Instance()->StopVoice();
}

Task<> Game::CountDown() {
  ShowGoal(true);
  // Each number stays for 0.8 seconds, so the countdown takes 2.4 seconds. The shrinking from 1.6
  // to 1 isn't awaited and runs within that time.
  for (int number = 3; number > 0; --number) {
    countdownText->object.SetActive(true);
    countdownText->SetText(std::to_string(number));
    countdownText->object.SetLocalScale(1.6f);
    ScaleTo(countdownText->object, 1, 0.25).SetEase(Ease::OutBack);
    AudioManager::Instance()->PlaySe("minigame_countdown_se");
    co_await Seconds(0.8);
  }
  countdownText->object.SetActive(false);
}

void Game::SetLiquidFillAmount(float level) {
  // The picture and the judging use this same clamped value, so the tea is judged at the height at
  // which it is drawn.
  this->level = std::clamp(level, 0.f, 1.f);
  liquid->OwnMaterial().Set("_FillAmount", this->level);
  constexpr float spout = 590;
  // The stream reaches from the surface up to the spout and gets shorter as the tea rises. For a
  // liquid 400 high, a level of 0.5 puts its foot at 200 and makes it 390 long.
  const float surface = this->level * liquid->object.Size().y;
  stream->SetAnchoredPosition({0, surface});
  stream->SetSize({stream->Size().x, spout - surface});
}

// The shader has no clock of its own: without this value the surface would stand still.
void Game::OnUpdate() { liquid->OwnMaterial().Set("_GameTime", float(Time::Now())); }

// Shows the cup being set down: it bounces, and the waves fade.
void Game::PlayStopEffect() {
  constexpr double calming = 0.5, bounce = 0.35;
  constexpr float growth = 0.06f;
  TweenValue(*this, 1.f, 0.f, calming, [this](float strength) {
    liquid->OwnMaterial().Set("_WaveBoost", strength);
  }).SetEase(Ease::OutQuad);
  // Half a sine wave: the cup grows from 1 to 1.06 and is back at 1 when the swing reaches pi.
  TweenValue(*this, 0.f, std::numbers::pi_v<float>, bounce, [this](float swing) {
    cup->SetLocalScale(1 + growth * std::sin(swing));
  }).SetEase(Ease::Linear);
  // Lower ranks are better, so this leaves out both failures. Only the two kinds of success flash.
  if (Judge(level, bands) > StoryRallyMiniGameRank::Success) return;
  stopFlash->SetAlpha(1);
  FadeTo(*stopFlash, 0, 0.3).SetEase(Ease::OutQuad);
}

// If the player doesn't tap, the cup fills up.
Task<> Game::Pour(int milliseconds) {
  constexpr int usual = 5000;
  constexpr double deafSeconds = 0.2;
  fallingLiquid->SetActive(true);
  AudioManager::Instance()->PlayLoopSe("pourtea_se", {*this, [this](AudioSource& source) { pourSound = source; }});
  const Signal stopped;
  // The level rises evenly: at 5000 milliseconds, a stop after 2.55 seconds gives 0.51. A full cup
  // gives the same signal as a tap and is judged as too much, since the success band ends at 0.92
  // at the latest.
  pour = TweenValue(*this, 0.f, 1.f, (milliseconds > 0 ? milliseconds : usual) / 1000.0,
                    [this](float shown) { SetLiquidFillAmount(shown); })
             .SetEase(Ease::Linear)
             .OnComplete([stopped] { stopped.Give(); });
  // Taps in the first 0.2 seconds are ignored. Should the cup fill within that time, the signal is
  // already given and the wait below ends at once.
  co_await Seconds(deafSeconds);
  ListenTo(stopped);
  co_await stopped;
  ListenTo({});
  // Has to come before anything judges the level. Otherwise the tea would go on rising after the
  // tap, and the flash and the final rank could disagree.
  pour.Kill();
  fallingLiquid->SetActive(false);
  if (pourSound) AudioManager::Instance()->StopSe(pourSound, true);
  PlayStopEffect();
  // As long as the waves need to calm down, so the result doesn't cover the effect.
  co_await Seconds(0.5);
}

// ---- the result

namespace {
struct Verdict {
  std::string_view text, sound;
  EventStoryRallyVoiceCommentTable::VoiceCommentType comment;
};
}  // namespace

static const Verdict& VerdictOf(StoryRallyMiniGameRank rank) {
  using enum EventStoryRallyVoiceCommentTable::VoiceCommentType;
  // The order follows the ranks, which start at 1: great success, success, too little, too much. A
  // rank of zero has no entry, so pass only what Judge returned.
  static constexpr Verdict verdicts[] = {{"大成功！", "minigame_big_success_se", MiniGameGreatSuccess},
                                         {"成功！", "minigame_success_se", MiniGameSuccess},
                                         {"ちょっと少ない…", "minigame_finish_se", MiniGameFailureA},
                                         {"いれすぎちゃった…", "minigame_finish_se", MiniGameFailureB}};
  return verdicts[int(rank) - 1];
}

// Shows the verdict. A better one is livelier; a failure only fades in.
Task<> Game::ShowVerdict(StoryRallyMiniGameRank rank) {
  constexpr float overshoot = 1.35f, rise = 60;
  Object& words = resultText->object;
  // The place is read before the words are moved. A failure starts 60 lower and rises back to
  // exactly this height, so the words don't drift from game to game.
  const float home = words.AnchoredPosition().y;
  words.SetLocalScale(rank <= StoryRallyMiniGameRank::Success ? 0.01f : 1);
  if (rank == StoryRallyMiniGameRank::GreatSuccess) {
    co_await ScaleTo(words, overshoot, 0.35).SetEase(Ease::OutCubic);
    co_await ScaleTo(words, 1, 0.2).SetEase(Ease::InOutQuad);
  } else if (rank == StoryRallyMiniGameRank::Success) {
    co_await ScaleTo(words, 1, 0.35).SetEase(Ease::OutBack);
  } else {
    words.SetAnchoredPosition({words.AnchoredPosition().x, home - rise});
    resultText->SetAlpha(0);
    FadeTo(*resultText, 1, 0.6).SetEase(Ease::OutSine);
    co_await MoveAnchoredYTo(words, home, 0.6).SetEase(Ease::OutCubic);
  }
}

Task<> Game::ShowBonus(int bonus) {
  resultBonusText->SetText("");
  bonusFukidashi->SetLocalScale(0.01f);
  bonusFukidashi->SetActive(true);
  ScaleTo(*bonusFukidashi, 1, 0.3).SetEase(Ease::OutBack);
  // Counts up from 0 to the bonus in 0.4 seconds and rewrites the text at each step, while the
  // balloon is still growing.
  co_await TweenValue(*this, 0, bonus, 0.4, [this](int shown) {
    resultBonusText->SetText(fmt::format("空腹ポイントボーナス <color=#ff1568>＋{}%</color>獲得！", shown));
  });
}

Task<> Game::ShowResult(StoryRallyMiniGameRank rank) {
  constexpr float rise = 40;
  const Verdict& verdict = VerdictOf(rank);
  // The table holds the whole rate in per cent: 120 means a bonus of 20. At 100 or below, no
  // balloon appears.
  const int bonus = Store().eventStoryRallyGlobalTable->GetMiniGameRewardRate(info.event_id, rank) - 100;
  AudioManager::Instance()->PlaySe(verdict.sound);
  resultText->SetText(std::string(verdict.text));
  resultCharaText->SetText(Say(verdict.comment));
  // What the last result left visible is hidden before the panel opens. The pieces then come back
  // one by one.
  clearEffect->SetActive(false);
  bonusFukidashi->SetActive(false);
  closeButton->object.SetActive(false);
  resultChara->SetAlpha(0);
  result->SetActive(true);
  co_await ShowVerdict(rank);
  clearEffect->SetActive(rank <= StoryRallyMiniGameRank::Success);

  co_await Seconds(0.25);
  Object& speaker = resultChara->object;
  const float home = speaker.AnchoredPosition().y;
  speaker.SetAnchoredPosition({speaker.AnchoredPosition().x, home - rise});
  FadeTo(*resultChara, 1, 0.25);
  co_await MoveAnchoredYTo(speaker, home, 0.25).SetEase(Ease::OutCubic);
  if (bonus > 0) {
    co_await Seconds(0.2);
    co_await ShowBonus(bonus);
  }
  // The button appears last, so the player sees the verdict and the bonus before closing.
  closeButton->object.SetActive(true);
}

// From now on, a tap anywhere gives this signal. Without a signal, taps do nothing.
void Game::ListenTo(std::optional<Signal> signal) {
  tapped = std::move(signal);
  // The object that catches taps is active only while a step is listening, so it isn't in the way
  // of the close button.
  touch->SetActive(tapped.has_value());
}

void Game::OnTapScreen() {
  if (tapped) tapped->Give();
}

void Game::OnCloseButton() { closed.Give(); }

void Game::Describe(Description& d) {
  using T = Game;
  // Lists the objects and handlers of the screen. What changes during a game, such as bands,
  // level, pour and talk, isn't listed.
  d.Members<&T::backgroundImage, &T::companionImage, &T::liquid, &T::charaIcon, &T::resultCharaIcon, &T::charaNames,
            &T::resultChara, &T::fallingLiquid, &T::stream, &T::clearArea, &T::greatArea, &T::textFrame, &T::startCutIn,
            &T::startGuide, &T::result, &T::clearEffect, &T::bonusFukidashi, &T::touch, &T::cup>();
  d.Members<&T::startGuideText, &T::startGuideCharaText, &T::countdownText, &T::resultText, &T::resultCharaText,
            &T::resultBonusText, &T::stopFlash, &T::closeButton, &T::OnTapScreen, &T::OnCloseButton>();
}

}  // namespace StoryRally
