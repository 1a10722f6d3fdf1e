/*
 * Shows a character's model and lets it speak with a voice, motions and a speech bubble. A line
 * starts by loading its voice; when that has arrived, the voice, the motions and the bubble start
 * in this order. The motions and the text are looked up through the saved character and voice
 * name, so InitLayered2D must come before the first line. Ordinary motions and those of the
 * phonograph run in two separate tasks, which are stopped separately. The model may be missing at
 * any time, so it is checked before use.
 */
#include "room/magicalhouse/layered2d_controller.h"

#include "core/text.h"
#include "data/cards/my_card.h"
#include "data/house/room_tables.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/widgets/canvas_group.h"
#include "framework/reading_time.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/resource_manager.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/magical_house_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using namespace House;
using Controller = MagicalHouseLayered2DController;

static const KnownComponent<Controller> knownController;

std::string Controller::ChosenFace(CharaId chara) {
  return Util::LoadDictValue(Util::PPKeys::WizardRoom_choiceFaceDict, chara, std::string(defaultFace));
}

CharaModelControllerZ8* Controller::InitLayered2D(CharaId charaId, std::string_view fileName, Object& parent,
                                                  bool isVoiceCp) {
  saveCharaId = charaId;
  layered2D =
      CharaModelManager::Instance()->GenerateCharaModel(fileName, parent, {}, CharaModelScene::wizardRoom, true);
  if (layered2D) {
    layered2D->object.SetActive(true);
    layered2D->ResetAlpha();
  }
  // For the voice campaign parentScreen isn't set, so this controller holds the voice itself
  // instead of handing it to the house's screen.
  if (const auto& home = HomeSceneController::Instance(); home && !isVoiceCp)
    parentScreen = home->Screen<MagicalHouseGameScreen>("MagicalHouse");
  chara_name->SetText(NameOf(charaId));
  serifu_canvas_group->SetAlpha(0);
  return layered2D.Get();
}

void Controller::ResetLayered2D() {
  // Cancelled first, so that a voice still being loaded can't start a line after the model has
  // gone.
  voiceRequest.Cancel();
  StopAnimation(false);
  if (layered2D) Destroy(layered2D->object);
  layered2D = nullptr;
  SetKyaraSource(nullptr);
  StopSerifuSeq();
  serifu_canvas_group->SetAlpha(0);
}

// ---- motions

void Controller::PlayLayered2D(Layered2DType type, bool isStopAndPlay) {
  if (isStopAndPlay) StopAnimation(false);
  // Checked only after the stop, so that old motions end even without a model.
  if (!layered2D) return;
  switch (type) {
    case Layered2DType::Show:
      layered2D->Fade(1, 0.3, Ease::Linear);
      return;
    case Layered2DType::Animation:
      // The cues start in both cases, but only with isStopAndPlay are they kept in layered2DCo,
      // through which StopAnimation can end them.
      if (const Work cues = StartTask(PlayCues(saveVoiceName)); isStopAndPlay) layered2DCo = cues;
      return;
    case Layered2DType::LookOn:
      return layered2D->AddLookFunction({0, 0.35f, 0});
    case Layered2DType::LookOff:
      return layered2D->RemoveLookFunction();
    case Layered2DType::Phonograph:
      return PlayPhonographMotion();
  }
}

// Takes the name by value, because saveVoiceName may change to the next line's while this one is
// still playing.
Task<> Controller::PlayCues(std::string voiceName) {
  constexpr double lastCueSeconds = 6.5;
  const auto cues = Store().mahousha_chara_motion_table->GetInfo(voiceName);
  const auto act = [this](const MahoushaCharaMotionTable::Info& cue) {
    PlayAnimation(cue.motion);
    PlayExpression(cue.face);
    if (layered2D) layered2D->PlayTere(cue.tere);
  };
  if (cues.empty() || !co_await Layered2DMotion::WalkCues(cues, act)) co_return;
  co_await Seconds(lastCueSeconds);
  // Cues that aren't kept in layered2DCo go on after a reset, so the model may have been destroyed
  // during the wait.
  if (!layered2D) co_return;
  layered2D->PlayAnimation(idleMotion, 0.7);
  layered2D->PlayExpression(ChosenFace(saveCharaId), 0.6);
  layered2D->PlayTere("");
}

void Controller::PlayPhonographMotion() {
  constexpr double effectSeconds = 4;
  const auto card = Store().my_card->GetCardInfo(Store().main_info->phonograph_card_row_id);
  // The faded state is kept in a member, so that a motion which follows an interrupted one still
  // knows whether the model is faded out. Only the magic effect is remembered, in magic_par, so
  // that StopAnimation can remove it early; the other one stays for its four seconds.
  const Layered2DMotion::Hooks hooks{
      .isFadedOut = [this] { return layered2d_fade; },
      .setFadedOut = [this](bool isOut) { layered2d_fade = isOut; },
      .on_kieru = [this] { Destroy(Instantiate(*kieru_particel, &object), effectSeconds); },
      .on_magic = [this] { Destroy(*(magic_par = Instantiate(*anniv_magic_particle, &object)), effectSeconds); }};
  // StopAnimation(false) leaves this routine running, so the previous one has to be stopped here.
  kyara_motion_cor.Stop();
  kyara_motion_cor =
      StartRoutine(Layered2DMotion::PlayMotion(saveVoiceName, layered2D, card ? card->card_id : CardId::none, hooks));
}

void Controller::StopAnimation(bool isVoiceCp) {
  layered2DCo.Stop();
  if (magic_par) Destroy(*magic_par);
  if (isVoiceCp) ReturnToIdle();
}

void Controller::ReturnToIdle() {
  kyara_motion_cor.Stop();
  Layered2DMotion::PlayIdleMotion(layered2D);
}

void Controller::PlayAnimation(std::string_view animation_name) {
  if (layered2D) layered2D->PlayAnimation(animation_name, 0.75);
}

void Controller::PlayExpression(std::string_view expression_name) {
  if (layered2D) layered2D->PlayExpression(expression_name, 0.35);
}

void Controller::RestWith(std::string_view face) {
  StopAnimation(false);
  PlayExpression(face);
  if (layered2D) layered2D->PlayTere("");
}

// ---- speaking

void Controller::LoadVoice(std::string voiceName, std::function<void()> then) {
  saveVoiceName = std::move(voiceName);
  // The name is saved at once, but the voice arrives later. If B is requested while A is still
  // loading, saveVoiceName is already B, so the answer for A must be dropped; renewing the request
  // does that.
  ResourceManager::Instance()->GetObject(saveVoiceName, {voiceRequest.Renew(), [then](AnyAsset) { then(); }});
}

void Controller::PlayVoiceAndAnimation(std::string voiceName, std::string serifuText, Callback<AudioSource&> callback,
                                       Layered2DType type) {
  // Copies the text and the callback, since this call has returned by the time the voice is
  // loaded.
  LoadVoice(std::move(voiceName), [=, this] {
    PlayVoiceAndLayered2D(callback, type);
    ShowSerifText(serifuText.empty() ? GetVoiceInfo(saveVoiceName).text : serifuText, type);
  });
}

void Controller::PlayVoiceAndAnimationByDroplet(std::string voiceName) {
  LoadVoice(std::move(voiceName), [this] { PlayVoiceAndLayered2D({}, Layered2DType::Animation); });
}

void Controller::PlayVoiceAndLayered2D(Callback<AudioSource&> callback, Layered2DType type) {
  const auto hold = [this, callback](AudioSource& source) {
    if (parentScreen)
      parentScreen->SetAudioSource(source);
    else
      SetKyaraSource(source);
    callback(source);
  };
  if (layered2D) layered2D->PlayVoice(saveVoiceName, {*this, hold});
  PlayLayered2D(type, true);
}

// voiceName has the format "voice_CHARACTER_TYPE_NUMBER" and may end with "_adult".
const CharacterVoiceTable::Info& Controller::GetVoiceInfo(std::string_view voiceName) const {
  // "voice_2_62_1" gives type 62 and number 1. Resizing to five parts adds empty ones, so the
  // missing "adult" can be compared without reading past the end. The character in the name is
  // ignored in favour of saveCharaId, and a part that isn't a number counts as 0.
  std::vector<std::string_view> parts = Strings::Split(voiceName, "_");
  parts.resize(5);
  return Store().character_voice_table->GetInfo(saveCharaId, VoiceType(Strings::ToInt(parts[2]).value_or(0)),
                                                Strings::ToInt(parts[3]).value_or(0), parts[4] == "adult");
}

void Controller::SetKyaraSource(const Ref<AudioSource>& source) {
  if (chara_audio_source) chara_audio_source->Stop();
  chara_audio_source = source;
}

void Controller::ShowSerifText(std::string_view seriftText, Layered2DType type) {
  const bool isPhonograph = type == Layered2DType::Phonograph;
  if (!canShowSerifu || (isPhonograph && !serifu_rect->IsActive())) return;
  chara_serifu->SetText(Util::SelfNameTransForm(seriftText));
  // The text must be set before it is measured. A text 40 high would need 122 and gets the minimum
  // of 128.2, while one of 60 gets 142.
  serifu_rect->SetSize({496, std::max(128.2f, chara_serifu->PreferredSize().y + 82)});

  const bool hasClip = chara_audio_source && chara_audio_source->Clip();
  // Without a clip in chara_audio_source, the speech counts as 3 seconds, or 4 for dorrin. The
  // bubble then stays for the longer of speech and reading: 3 seconds of voice and 5 of reading
  // make 5.
  const double voiceTime = hasClip ? chara_audio_source->Clip()->Length() : saveCharaId == dorrin ? 4 : 3;
  // Must come before the bubble is made visible, or the fade of the previous line could hide the
  // new one.
  StopSerifuSeq();
  serifu_canvas_group->SetAlpha(1);
  serifu_seq = Sequence(*this).Wait(std::max(voiceTime, SecondsToRead(*chara_serifu)));
  // The bubble of the phonograph isn't faded out here. After a wait of 4 seconds, for example, the
  // model returns to idle at 9.5.
  if (isPhonograph)
    serifu_seq.Wait(5.5).Call([this] { ReturnToIdle(); });
  else
    serifu_seq.Append(FadeTo(*serifu_canvas_group, 0, 0.3));
}

void Controller::StopSerifuSeq() {
  serifu_seq.Kill();
  KillTweensOf(*serifu_canvas_group);
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::stage, &T::serifu_rect, &T::kieru_particel, &T::anniv_magic_particle, &T::speech,
            &T::serifu_canvas_group, &T::chara_name, &T::chara_serifu>();
}
