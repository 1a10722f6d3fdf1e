/*
 * Plays a voice along two timelines from the master data. Initialize looks up the motion cues by
 * motion_id, finds the subtitle lines through the first cue's voice_name and loads the sound of
 * the first line. Play starts that sound on the first character, walks both timelines side by side
 * and ends once they are through and the audio source is gone.
 */
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/sound/audio_source.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_motion.h"
#include "resources/resource_manager.h"
#include "specialvoice/scene/special_voice_chat.h"
#include "specialvoice/scene/special_voice_log_window.h"
#include "specialvoice/scene/special_voice_models.h"
#include "specialvoice/scene/special_voice_players.h"
#include "story/importer.h"

using namespace Manager;
using Layered2DMotion::WalkCues;
using Player = SpecialVoiceMasterPlayer;

static const KnownComponent<Player> knownPlayer;

Task<bool> Player::Initialize(Voice voice) {
  motionInfo = Store().specialVoiceMotionTable->GetSpecialVoiceMotion(voice.motion_id);
  // The player is reused for further plays. Without the clear, a voice without motion cues would
  // keep the old lines and pass the check below.
  textInfo.clear();
  if (!motionInfo.empty()) textInfo = Store().specialVoiceTextTable->GetVoiceTextTable(motionInfo[0].voice_name);
  if (textInfo.empty() || models->Characters.empty()) {
    Debug::LogErrorFormat("the special voice {} has no timelines", voice.id);
    story::ReportUnreadableScript();
    co_return false;
  }
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({textInfo[0].voice_name});
  co_return true;
}

Task<> Player::Play() {
  const SpecialVoiceLayered2dCharacter& speaker = models->Characters[0];
  co_await NextFrame();
  // Without a model no sound starts, audioSource stays null, and Play ends with the timelines.
  if (speaker.Layered2DCtrl)
    speaker.Layered2DCtrl->PlayVoice(textInfo[0].voice_name,
                                     {*this, [this](AudioSource& source) { audioSource = source; }});
  std::vector<Task<>> timelines;
  timelines.push_back(PlayMotion());
  timelines.push_back(PlayText(Store().chara_info_table->GetCharaInfo(speaker.CharaId).chara_name));
  co_await All(std::move(timelines));
  co_await Until([this] { return !audioSource; });  // the source disappears shortly after the sound has ended
}

Task<> Player::PlayMotion() {
  constexpr double motionFade = 0.75, faceFade = 0.35;
  const Ref<CharaModelControllerZ8> model = models->Characters[0].Layered2DCtrl;
  co_await WalkCues(motionInfo, [model](const SpecialVoiceMotionTable::Info& cue) {
    if (!model) return;
    model->PlayAnimation(cue.body, motionFade);
    model->PlayExpression(cue.face, faceFade);
    model->PlayTere(cue.tere);
  });
}

Task<> Player::PlayText(std::string charaName) {
  co_await WalkCues(textInfo, [this, charaName](const SpecialVoiceTextTable::Info& line) {
    // ShowMessage runs as a task of its own, so a long text doesn't delay the next cue. The
    // earlier task must stop first, or two would type into the same window.
    reveal.Stop();
    chat->SetName(charaName);
    reveal = StartTask(chat->ShowMessage(line.text));
    log->AddLog(line.text, charaName, line.voice_name, {charaName}, false);
  });
}

void Player::Silence() {
  reveal.Stop();
  // EndPlay can run twice for one play, and the exchange leaves nothing to stop the second time.
  if (const auto source = std::exchange(audioSource, nullptr)) source->Stop();
  models->StopReadText();
}
