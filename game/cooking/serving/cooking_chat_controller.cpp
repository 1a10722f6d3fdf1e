#include "cooking/serving/cooking_chat_controller.h"

#include "cooking/common/pictures.h"
#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/house/room_tables.h"
#include "data/player/player_main_info.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/typing.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/resource_manager.h"
#include "story/options/game_option_win.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Cooking {

using Chat = CookingChatController;
using Model = CookingLayered2DController;

static const KnownComponent<Chat> knownChat;
static const KnownComponent<Model> knownModel;

// ---- the chat box

void Chat::Init() {
  const int speed =
      std::clamp(Util::LoadInt(Util::PPKeys::STORY_TEXT_SPEED, 2), 1, int(std::size(GameOptionWin::text_speed)));
  textSpeed = GameOptionWin::text_speed[speed - 1];
  chatBackImg->SetAlpha(Util::LoadFloat(Util::PPKeys::STORY_TEXT_BG_CLEAR, 1));
  canvasGroup->SetAlpha(0);
  canvasGroup->SetTakesTaps(false);
  chatBox->SetText("");
  sentenceEnd->object.SetActive(false);
  voicePlayButton->SetActive(false);
}

Task<> Chat::ShowChat() {
  if (canvasGroup->TakesTaps()) co_return;
  canvasGroup->SetTakesTaps(true);
  co_await FadeTo(*canvasGroup, 1, 0.3);
}

Task<> Chat::UnShowChat() {
  canvasGroup->SetTakesTaps(false);
  co_await FadeTo(*canvasGroup, 0, 0.3);
}

void Chat::Tap() {
  if (std::exchange(chatOffFlag, false))
    canvasGroup->object.SetActive(true);
  else
    isTouched = true;
}

void Chat::ChatOffButton() {
  chatOffFlag = true;
  canvasGroup->object.SetActive(false);
}

Task<> Chat::PlayWaitChat(CharaId chara, std::string line, std::string voice) {
  const bool isCharacter = chara != CharaId();
  saveVoiceName = std::move(voice);
  charaNameParent->SetActive(isCharacter);
  charaName->SetText(isCharacter ? NameOf(chara) : "");
  voicePlayButton->SetActive(isCharacter);
  co_await ShowChat();
  co_await ShowMessage(std::move(line));
  co_await AwaitTap();
}

Task<> Chat::AwaitTap() {
  isTouched = false;
  while (!isTouched) co_await NextFrame();
}

// A tap ends the typing.
Task<> Chat::ShowMessage(std::string line) {
  isTouched = false;
  sentenceEnd->object.SetActive(false);
  chatBox->SetText(std::move(line));
  co_await TypeLetters(chatBox, [this] { return isTouched ? 0 : textSpeed; });
  KillTweensOf(*sentenceEnd);
  sentenceEnd->object.SetActive(true);
  sentenceEnd->SetAlpha(1);
  FadeTo(*sentenceEnd, 0, 0.55).SetEase(Ease::InQuad).SetLoops(-1, Loop::BackAndForth);
}

bool Chat::IsSpeaking() const { return audioSource && audioSource->IsPlaying(); }

void Chat::SetAudioSource(const Ref<AudioSource>& source) {
  if (audioSource) audioSource->Stop();
  audioSource = source;
}

void Chat::OnceMoreVoice() {
  const Callback<AudioSource&> hold{*this, [this](AudioSource& source) { SetAudioSource(source); }};
  speaker ? speaker->PlayVoice(saveVoiceName, hold) : AudioManager::Instance()->PlayVoice(saveVoiceName, hold);
}

void Chat::Describe(Description& d) {
  using T = Chat;
  d.Members<&T::canvasGroup, &T::chatBox, &T::charaName, &T::chatBackImg, &T::sentenceEnd, &T::charaNameParent,
            &T::voicePlayButton, &T::OnceMoreVoice, &T::ChatOffButton>();
}

// ---- the character

Ref<CharaModelControllerZ8> Model::InitLayered2D(CharaId chara, std::string_view fileName) {
  saveCharaId = chara;
  layered2d = CharaModelManager::Instance()->GenerateCharaModel(fileName, *stage, {}, CharaModelScene::cooking, true);
  if (!layered2d) return {};
  layered2d->object.SetActive(true);
  layered2d->ResetAlpha();
  return layered2d;
}

Work Model::PlayLayered2D(Layered2DType type) {
  if (!layered2d) return {};
  if (type == Layered2DType::Show) layered2d->Fade(1, 0.3, Ease::Linear);
  if (type == Layered2DType::LookOn) layered2d->AddLookFunction({0, 0.35f, 0});
  if (type == Layered2DType::LookOff) layered2d->RemoveLookFunction();
  if (type == Layered2DType::BadMood) return StartTask(Sulk());
  if (type != Layered2DType::Animation) return {};
  const auto act = [this](const MahoushaCharaMotionTable::Info& cue) {
    layered2d->PlayAnimation(cue.motion, 0.75);
    layered2d->PlayExpression(cue.face, 0.35);
    layered2d->PlayTere(cue.tere);
  };
  return StartTask([](auto cues, auto play) -> Task<> { co_await Layered2DMotion::WalkCues(cues, play); }(
                                                Store().mahousha_chara_motion_table->GetInfo(saveVoiceName), act));
}

// Face and motion of each character when the player doesn't serve the dish for a while.
Task<> Model::Sulk() {
  struct Pose {
    std::string_view face, motion;
  };
  constexpr Pose hitei{"exp_trouble01", "ac_hitei01"}, jushin{"exp_trouble01", "ac_jushin01"};
  constexpr Pose poses[mainCharaCount] = {{"exp_angry01", "ac_koutei01"},
                                          jushin,
                                          hitei,
                                          {"exp_angry01", "ac_hitei01"},
                                          hitei,
                                          hitei,
                                          {"exp_angry02", "ac_hitei01"},
                                          {"exp_trouble01", "ac_hitei02"},
                                          {"exp_angry01", "ac_jushin03"},
                                          {"exp_trouble01", "ac_koutei02"},
                                          {"exp_angry01", "ac_jushin02"},
                                          hitei,
                                          jushin,
                                          hitei,
                                          {"exp_cry01", "ac_jushin01"},
                                          {"exp_trouble01", "ac_jushin02"},
                                          {"exp_cry01", "ac_jushin02"},
                                          {"exp_surprise01", "ac_relax01"},
                                          {"exp_trouble02", "ac_jushin02"},
                                          {"exp_cry01", "ac_koutei02"},
                                          jushin};
  co_await Seconds(Random::Shared().Int(10, 16));
  const Pose& pose = poses[size_t(saveCharaId) - 1];
  layered2d->PlayAnimation(pose.motion, 0.75);
  layered2d->PlayExpression(pose.face, 0.35);
  layered2d->PlayTere("");
}

void Model::SetLookFunctionPos(Vec2 offset) {
  if (layered2d) layered2d->SetLookFunctionPlusVec(offset, stage->Size());
}

Task<> Model::PlayVoiceAndAnimation(std::string voiceName, Callback<AudioSource&> onVoice) {
  saveVoiceName = voiceName;
  co_await ResourceManager::Instance()->GetObjectAsync(voiceName);
  if (!layered2d) co_return;
  layered2d->PlayVoice(voiceName, onVoice);
  PlayLayered2D(Layered2DType::Animation);
}

void Model::Describe(Description& d) { d.Members<&Model::stage>(); }

}  // namespace Cooking
