/*
 * Shows the result of a won round and waits for the player's choice. Show fills in the texts and
 * the figure, fades the screen in, and starts the figure's animation and voice beside it. It then
 * sleeps until one of the two buttons gives an answer, stops both tasks and returns that answer.
 * The stage and time are kept in members because Share needs them while Show is waiting.
 */
#include "minigames/af2023/af2023_result_window.h"

#include "data/april/af2023_user_info.h"
#include "data/data_manager.h"
#include "data/voices/voice_tables.h"
#include "data/voices/voice_type.h"
#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "minigames/af2023/af2023_mini_game_util.h"
#include "minigames/common/share_result.h"
#include "minigames/common/stage_name.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Aprilfool2023 {

using namespace Af2023MiniGameUtil;

static const KnownComponent<Af2023ResultWindow> knownAf2023ResultWindow;

Task<bool> Af2023ResultWindow::Show(Stage played, Ref<CharaPicker> figures, int clearMilliseconds) {
  const DataManager& data = Store();
  const Grade grade = data.af2023_result_table->GetStageRankInfo(played, clearMilliseconds).Grade;
  // The grade picks both the spoken line and its text: SS the high one, S the middle one and
  // everything else the low one.
  const VoiceType voice = grade == Grade::SS  ? VoiceType::minigame_result_high_4th
                          : grade == Grade::S ? VoiceType::minigame_result_middle_4th
                                              : VoiceType::minigame_result_low_4th;
  // The window is used again for later rounds, so the answer from the previous one is cleared
  // before anything waits for it.
  choice = {};
  stage = played;
  time = clearMilliseconds;
  figures->PutFigure(*characterParent, {}, 26);
  figure = figures->Figure();
  figure->ForceReset();
  stageText->SetText(StageName(stage));
  clearTime->SetText(TimeText(time));
  clearGrade->SetText(GradeText(grade));
  newRecordMark->SetActive(data.af2023_user_info->NewRecordFlag);
  decoObj->SetActive(grade == Grade::SS);
  // SS shows no damage, S one piece and A two.
  ShowFirst(deckDamage, int(Grade::SS) - int(grade));
  serifText->SetText(data.character_voice_table->GetInfo(figures->Chosen(), voice, false).text);

  AudioManager::Instance()->PlaySe(Win);
  object.SetActive(true);
  screenShotCanvas->SetAlpha(0);
  co_await FadeTo(*screenShotCanvas, 1, 0.2);
  Work celebrating, speaking;
  if (grade == Grade::SS) celebrating = StartTask(Celebrate());
  // With grade A the line appears only as text.
  if (grade != Grade::A) speaking = StartTask(Speak(GetResultVoice(figures->Chosen(), voice)));
  const bool playsAgain = co_await choice;
  // Celebrate loops without an end, so it must be stopped here. Stopping Speak also keeps the
  // voice from starting if the player chooses within its 0.9 seconds of delay.
  celebrating.Stop();
  speaking.Stop();
  co_return playsAgain;
}

Task<> Af2023ResultWindow::Speak(std::string voice) {
  co_await Seconds(0.9);
  AudioManager::Instance()->PlayVoice(voice);
}

Task<> Af2023ResultWindow::Celebrate() {
  // The wait stands in the loop's last part, so the first animation plays at once and the next
  // ones follow every 2.5 seconds.
  for (;; co_await Seconds(2.5)) figure->PlayAnimation(MiniKyaraAnimation::win);
}

void Af2023ResultWindow::Share() {
  StartTask(ShareResult(screenShotCanvas, 0.8,
                        fmt::format("幽霊船から港を守れ！ {}\n{}で幽霊船を追いはらったよ！ #るみばね", StageName(stage),
                                    TimeText(time))));
}

void Af2023ResultWindow::Describe(Description& d) {
  using T = Af2023ResultWindow;
  d.Members<&T::screenShotCanvas, &T::characterParent, &T::deckDamage, &T::newRecordMark, &T::decoObj, &T::stageText,
            &T::clearTime, &T::clearGrade, &T::serifText>();
  d.Members<&T::OnTitleButton, &T::OnNextButton, &T::Share>();
}

}  // namespace Aprilfool2023
