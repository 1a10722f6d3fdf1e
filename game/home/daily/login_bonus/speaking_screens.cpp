/*
 * Lets a character present a login bonus: the screen fades in with the model and a speech box, and
 * the line is then spoken in a task of its own while Play waits for a tap. A derived Play builds a
 * Speech, passes it to Enter, and calls Hush after the tap, which ends the speech at whatever
 * point it has reached. The birthday screens take the line from the character on Home, while the
 * voice bonus takes it from the entries it is given. loginBonusModel can be null if no model was
 * generated, and then the text appears without a speech.
 */
#include "home/daily/login_bonus/speaking_screens.h"

#include <numeric>

#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_tables.h"
#include "data/master/server_now.h"
#include "data/player/story_texts.h"
#include "data/training/user_training_data.h"
#include "engine/sound/audio_source.h"
#include "resources/audio_manager.h"
#include "resources/debug_error_util.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/models/layered2d_position.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;
using DebugErrorUtil::ErrorNumber;

namespace Home {

constexpr double fadeTime = 0.2;

static const CharacterCardTable::Info& CardOf(CardId id) { return Store().character_card_table->GetInfo(id); }

// ---- the speaker

SpeakingLoginBonus::Speech SpeakingLoginBonus::BirthdayGreeting() {
  // home_card_id is a key into my_card, not a CardId, so the card is found in two steps. A missing
  // card or line throws, which ends Play before anything is loaded.
  const int row = Store().user_training_data->home_card_id;
  const auto& card = CardOf(Store().my_card->GetCardInfo(row)->card_id);
  if (card.id == CardId{}) throw std::runtime_error(fmt::format("Not found CharaCardInfo.{0}", row));
  const HeroineBirthdayDateTable& birthdays = *Store().heroine_birthday_date_table;
  const VoiceType type = birthdays.GetCurrentVoiceType();
  const auto line = Store().character_voice_table->GetInfo(card.chara_id, type, card.adult_flag);
  if (line.id == CharaId{})
    throw std::runtime_error(fmt::format("character_voice_text not found. \ncharaId:{0},voiceType:{1}, adultFlag:{2}",
                                         int(card.chara_id), int(type), card.adult_flag));
  // Character 5, type 2, number 1 gives "voice_5_2_1", or "voice_5_2_1_adult" for an adult card.
  // An adult line counts as voiced only if the birthday table says so for this voice type; other
  // lines are assumed to be voiced.
  return {
      .card = card.id,
      .line = line,
      .voice = fmt::format("voice_{}_{}_{}{}", int(line.id), int(line.type), line.num, card.adult_flag ? "_adult" : ""),
      .isVoiced = !card.adult_flag || birthdays.GetAdultFlag(type)};
}

// Adds the character's jaw offset, which depends on the scale, to a fixed position. The same scale
// must therefore go into the offset and the pose, or the faces would no longer line up.
SpeakingLoginBonus::Pose SpeakingLoginBonus::CloseUp(CardId id, float modelScale) {
  constexpr Vec2 modelPosition{10, -58};
  const auto& card = CardOf(id);
  return {modelPosition + Layered2dPositionController::GetJawOffset(card.chara_id, card.adult_flag, modelScale),
          modelScale, CharaModelScene::ikusei};
}

// Loads the model before anything is shown, and starts Speak only after the fade, so the voice
// doesn't begin on a half-visible screen. Enter returns while the character is still speaking.
Task<> SpeakingLoginBonus::Enter(Speech speech, Pose pose) {
  const std::string file = CardOf(speech.card).model_name;
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(file));
  ShowText(speech);
  loginBonusModel =
      CharaModelManager::Instance()->GenerateCharaModel(file, *modelParent, pose.position, pose.scene, true);
  if (loginBonusModel) {
    // Takes the scale at once, with a duration of 0, while the model itself fades in linearly
    // alongside the screen.
    loginBonusModel->SetScale(pose.scale, 0);
    loginBonusModel->Fade(1, fadeTime, Ease::Linear);
  }
  co_await FadeIn();
  if (loginBonusModel) speaking = StartTask(Speak(std::move(speech)));
}

void SpeakingLoginBonus::ShowText(const Speech& speech) {
  constexpr int ONE_LINE_CHAR = 23;
  constexpr float SERIF_BASE_HEIGHT = 120, SERIF_LINE_SCALE = 40, SERIF_BACKGROUND_TWO_LINE_HEIGHT = 202;
  charaName->SetText(Store().chara_info_table->GetCharaInfo(CardOf(speech.card).chara_id).chara_name);
  const std::string text = Util::SelfNameTransForm(speech.line.text);
  // A text with its own line breaks keeps them; any other is split at 23 characters. This must
  // come before the height is computed, which uses the number of lines.
  serif->SetText(text.contains('\n') ? text : StringExtension::SplitByNewLine(text, ONE_LINE_CHAR));
  // Two lines give 120 + 2 * 40 = 200, which the minimum raises to 202; three give 240. One line
  // gets the height of two.
  const float height = SERIF_BASE_HEIGHT + SERIF_LINE_SCALE * float(serif->LineCount());
  serifBackground->SetSize({serifBackground->Size().x, std::max(height, SERIF_BACKGROUND_TWO_LINE_HEIGHT)});
}

// Plays the motions and the voice side by side, waits for the line to end and 5.5 seconds more,
// then returns to the idle motion. Hush can stop it at any of these waits.
Task<> SpeakingLoginBonus::Speak(Speech speech) {
  constexpr double secondsUntilIdle = 5.5;
  // An unvoiced line doesn't request a clip. It takes the same path as a line whose clip wasn't
  // found: the mouth moves to the text.
  const Asset<AudioClip> clip =
      speech.isVoiced ? co_await ResourceManager::Instance()->GetObjectAsync(speech.voice) : AnyAsset();
  StartChild(Layered2DMotion::PlayMotion(speech.voice, loginBonusModel, speech.card));
  if (clip) {
    // The source arrives through a callback and is kept in kyara_source, so that Hush can stop it
    // after this task has ended.
    loginBonusModel->PlayVoice(speech.voice, {*this, [this](AudioSource& source) { kyara_source = source; }});
    // A source that has gone counts as finished, so the wait can't hang on it.
    co_await Until([this] { return !kyara_source || !kyara_source->IsPlaying(); });
  } else {
    const std::vector<float> spans = loginBonusModel->ReadText(speech.line.text);
    // ReadText returns the lengths of the single parts; their sum is how long the mouth moves, for
    // example 0.5 + 0.25 + 0.5 = 1.25 seconds.
    co_await UnscaledSeconds(std::accumulate(spans.begin(), spans.end(), 0.));
  }
  co_await UnscaledSeconds(secondsUntilIdle);
  Layered2DMotion::PlayIdleMotion(loginBonusModel);
}

void SpeakingLoginBonus::Hush() {
  // Stops the task first. Otherwise it could go on after the source has stopped, and start the
  // idle motion again later.
  speaking.Stop();
  StopAll();  // also stops the line's motions
  if (const Ref<AudioSource> source = std::exchange(kyara_source, nullptr)) source->Stop();
  if (loginBonusModel) loginBonusModel->StopReadText();
  Layered2DMotion::PlayIdleMotion(loginBonusModel);
}

void SpeakingLoginBonus::Exit() {
  // Clears the reference before destroying the object, so a second call does nothing and the next
  // Enter starts without an old model.
  if (const auto model = std::exchange(loginBonusModel, nullptr)) Destroy(model->object);
}

void SpeakingLoginBonus::Describe(Description& d) {
  using T = SpeakingLoginBonus;
  LoginBonusScreen::Describe(d);
  d.Members<&T::modelParent, &T::serifBackground, &T::charaName, &T::serif>();
}

// ---- birthdays

static float HeightOffsetOf(CharaId chara) {
  // Lowers some characters by 40 or 30 units, as this screen uses a fixed position instead of
  // CloseUp. Characters that aren't listed stay at 0.
  const int id = int(chara);
  if (id == 5 || id == 6) return -40;
  return id == 7 || id == 20 ? -30 : 0;
}

Task<> BirthdayLoginBonus::Play() {
  const Speech greeting = BirthdayGreeting();
  // Chooses by the server's time, not the device's: from 1 January 2021 on, both the logo and the
  // background are the "new" ones.
  const std::string_view look = ServerNow() >= DateTime(2021, 1, 1) ? "new" : "old";
  ShowSprite(*logo, fmt::format("birthday_logo_{}", look));
  co_await LoadBackground(fmt::format("birthday_bg_{}", look));
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  co_await Enter(greeting, {{-120, HeightOffsetOf(greeting.line.id)}, 0.95f, CharaModelScene::home});
  // Begins to wait for the tap only after a short pause, so the greeting stays at least that long.
  co_await Seconds(0.6);
  co_await UntilTapped();
  Hush();
}

void BirthdayLoginBonus::Describe(Description& d) {
  SpeakingLoginBonus::Describe(d);
  d.Members<&BirthdayLoginBonus::logo>();
}

Task<> LoginBonusHeroineBirthday2024::Play(Rewards rewards) {
  constexpr const char* EFFECT_FILENAME = "glo_bd_loginbonus";
  const Speech greeting = BirthdayGreeting();
  co_await LoadBackground(fmt::format("housedining_bd_bg{}", Util::GetBGTimeString()));
  // The effect is optional: if its asset isn't found, the greeting goes on without it.
  if (const Asset<Object> effect =
          co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(EFFECT_FILENAME)))
    Instantiate(*effect, effectParent.Get()).SetActive(true);
  co_await Enter(greeting, CloseUp(greeting.card, 1));
  co_await UntilTapped();
  Hush();
  co_await ShowRewards(
      std::move(rewards), "誕生日ログインボーナス",
      "魔法使い達からお誕生日のプレゼントが届いています！\nプレゼントボックスから、お受け取りください。");
  // The tap that closes the reward window doesn't end the screen; it takes one more.
  co_await UntilTapped();
  // Hides the effect before its asset is unloaded, because the screen itself remains visible until
  // it has left.
  effectParent->SetActive(false);
  ResourceManager::Instance()->UnloadResource(EFFECT_FILENAME);
}

void LoginBonusHeroineBirthday2024::Describe(Description& d) {
  SpeakingLoginBonus::Describe(d);
  d.Members<&LoginBonusHeroineBirthday2024::effectParent>();
}

// ---- the voice bonus

struct VoiceLoginBonusInfo {
  static constexpr size_t valueCount = 6;  // the second value is the day, which isn't shown

  // Reads the values by position, so the caller must have checked that there are valueCount of
  // them. A value that isn't a whole number becomes 0.
  explicit VoiceLoginBonusInfo(const Json::ItemList& values) {
    const auto number = [&](size_t index) { return Strings::ToInt(values[index].ToText()).value_or(0); };
    login_bonus_id = number(0);
    reward_group_id = RewardGroupId(number(2));
    card_id = CardId(number(3));
    voice_name = values[4].ToText();
    bgm_id = BgmId(number(5));
  }

  int login_bonus_id;
  RewardGroupId reward_group_id;
  CardId card_id;
  std::string voice_name;  // has the format "voice_CHARACTER_TYPE_NUMBER"
  BgmId bgm_id;
};

// Logs an error and returns an empty line if the table has none.
static CharacterVoiceTable::Info LineOf(const VoiceLoginBonusInfo& info) {
  const auto parts = Strings::Split(info.voice_name, "_");
  const auto number = [&](size_t index) { return index < parts.size() ? Strings::ToInt(parts[index]).value_or(0) : 0; };
  const auto& card = CardOf(info.card_id);
  // A mismatch is only logged. The line is then looked up for the character in the voice name, but
  // with the adult flag of the card.
  if (number(1) != int(card.chara_id))
    Debug::LogWarningFormat("キャラIDが一致しません。{0} != {1}", int(card.chara_id), number(1));
  const auto& line =
      Store().character_voice_table->GetInfo(CharaId(number(1)), VoiceType(number(2)), number(3), card.adult_flag);
  if (line.id == CharaId{})
    DebugErrorUtil::OpenErrorWindow(
        ErrorNumber::APIError,
        fmt::format("Not found characterVoiceText data \n charaId : {0}, voiceType : {1}, voiceNo : {2}", number(1),
                    number(2), number(3)));
  return line;
}

// Keeps the atlas with the logos loaded across all pages and unloads it after the last. An entry
// with the wrong number of values is reported and skipped, and the others still play.
Task<> VoiceLoginBonus::Play(Json entries) {
  constexpr const char* logos = "voice_loginbonus";
  co_await WithLoadingScreen(ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync(logos));
  for (const Json& entry : entries.Items()) {
    if (entry.Items().size() == VoiceLoginBonusInfo::valueCount)
      co_await PlayPage(VoiceLoginBonusInfo(entry.Items()));
    else
      DebugErrorUtil::OpenErrorWindow(
          ErrorNumber::APIError,
          fmt::format("VoiceLoginBonus.Init() : Jsonの個数が違います。\n{0}", entry.Items().size()));
  }
  ResourceManager::Instance()->UnloadResource(logos);
  // PlayPage starts each bonus's own music, so Home's has to be started again here.
  AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
}

Task<> VoiceLoginBonus::PlayPage(VoiceLoginBonusInfo info) {
  const Speech speech{.card = info.card_id, .line = LineOf(info), .voice = info.voice_name};
  // Leaves before the background and music change, so a page without a line is skipped entirely.
  // LineOf has already reported it.
  if (speech.line.id == CharaId{}) co_return;
  co_await LoadBackground(LoginBackgroundName(info.login_bonus_id));
  AudioManager::Instance()->PlayBgm(info.bgm_id);
  // Fetched without a wait, which relies on the atlas that Play has loaded. Without a logo the
  // image is hidden, so the previous page's logo doesn't remain.
  logoImage->SetSprite(
      ResourceManager::Instance()->GetSpriteDirect(fmt::format("voice_loginbonus_{0}", info.login_bonus_id)));
  logoImage->SetOn(bool(logoImage->GetSprite()));
  co_await Enter(speech, CloseUp(info.card_id, 1.33f));
  co_await UntilTapped();
  Hush();
  co_await ShowRewards(Store().reward_group_table->GetInfo(info.reward_group_id).info, eventBonusTitle);
  co_await UntilTapped();
  // Fades out but keeps the screen, because the next page uses it again through Enter. Exit must
  // follow, since Enter generates a new model for each page.
  co_await FadeTo(*canvasGroup, 0, fadeTime);
  Exit();
}

void VoiceLoginBonus::Describe(Description& d) {
  SpeakingLoginBonus::Describe(d);
  d.Members<&VoiceLoginBonus::logoImage>();
}

}  // namespace Home
