// Resting: how much stamina it restores, and the line or episode that is shown.
#include "data/training/motion_tables.h"
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::IkuRestStoryType;

Notices IkuseiDataManager::ExecRest() {
  AddActionNum(KeyActionType::Rest);
  int prob = constants.Large_StaminaRecoveryRate;
  // Effects add points to the rate and don't multiply it: a base rate of 30 with effects of 10 and
  // 5 gives 45.
  ApplyHappenEffects(IkuEffectType::RestChance, [&](const SkillEffect& effect, PartnerType) {
    prob += effect.value1;
    return true;
  });
  return ProcessRest(false, prob);
}

RestResult IkuseiDataManager::RandomRestResult(int largeRate) {
  if (largeRate == -1) largeRate = constants.Middle_StaminaRecoveryRate;
  // One roll is held against two adjoining bands. With rates of 30 for large and 50 for middle, a
  // roll below 30 is a large success, 30 to 79 a middle one, and the rest small. A higher large
  // rate moves the middle band up, so it takes from the small successes first.
  const int roll = RandomManager::RollDice(100);
  if (roll < largeRate) return RestResult::LargeSuccess;
  return roll < largeRate + constants.Middle_StaminaRecoveryRate ? RestResult::MiddleSuccess : RestResult::SmallSuccess;
}

Notices IkuseiDataManager::ProcessRest(bool forceRest, int greatSuccessProb) {
  // Drawn for a forced rest too, where it sets only the stamina. Otherwise the same result also
  // picks the scene and the closing words, so that they match the amount.
  const RestResult result = RandomRestResult(greatSuccessProb);
  int recoverNum = result == RestResult::LargeSuccess    ? constants.Large_StaminaRecoveryValue
                   : result == RestResult::MiddleSuccess ? constants.Middle_StaminaRecoveryValue
                                                         : constants.Small_StaminaRecoveryValue;
  // Each factor is floored as it is applied: two factors of 1.5 would turn 5 into 7 and then 10,
  // not 11.
  CheckAndFireItemEffect(ItemEffectType::RestFactor,
                         [&](float factor) { recoverNum = FloorToInt(float(recoverNum) * factor); });
  Notices notices =
      forceRest ? Notices{NoticeType::CommuForceRestEpisode, NoticeType::ShowMainCharacter} : GetRestEpisode(result);
  notices.emplace_back(AddStamina(recoverNum)).value3 = 1;
  return notices;
}

Notices IkuseiDataManager::RestClosing(RestResult result) const {
  const std::string_view words = result == RestResult::LargeSuccess    ? "とても元気になった。"
                                 : result == RestResult::MiddleSuccess ? "元気になった。"
                                                                       : "少し元気になった。";
  return {NoticeInfo("休憩をした"),
          NoticeInfo(NoticeType::ColorText)
              .WithText(fmt::format("<color={}>{}は{}</color>", IkuseiUtil::BlueTextColor, MainCharacterName, words))};
}

static Notices Monologue(CharaId chara, Manager::RestTextId id) {
  Notices notices;
  for (const auto& line : Store().iku_recovery_text_table->GetInfo(id)) {
    // The voice travels as the fourth field of the motion text, not with the spoken line. The
    // motion that GetRestEpisode sends at the end has three fields, without a voice.
    const std::string look =
        fmt::format("{},{},{},{}", line.Face, line.Motion, line.Tere ? "tere_on" : "tere_off", line.VoiceName);
    Append(notices, {NoticeInfo(NoticeType::SetMainCharaMotion).WithText(look),
                     NoticeInfo(NoticeType::CharaSpeak, chara).WithText(line.Text), NoticeType::WaitTouch});
  }
  return notices;
}

// Shows nothing if the character has no row. The episode is counted here, and again when it plays.
Notices IkuseiDataManager::GetRestEpisode(RestResult result) {
  const NoticeInfo pause(NoticeType::WaitTouchOrTime, int(IkuseiUtil::MessageWaitTime));
  const auto* scene = Store().iku_recovery_table->GetRandomInfo(MainCharacterCharaId, result, GetResinId());
  // Without a row the type is None, which leaves just the closing text and the last pause. Any
  // other type proves that scene isn't null, so the branches below can use it unchecked.
  const IkuRestStoryType type = scene ? scene->Type : IkuRestStoryType::None;

  Notices notices;
  if (type == IkuRestStoryType::Text) {
    notices = Monologue(MainCharacterCharaId, scene->TextId);
  } else if (type != IkuRestStoryType::None) {
    ++storage().occurrenceEpiIdDic[scene->EpisodeId];
    notices = {pause, {NoticeType::RestEpisode, scene->EpisodeId}, pause};
  }
  Append(notices, RestClosing(result));
  if (type == IkuRestStoryType::Text) {
    // The lines of the monologue have set their own faces and motions, so the character's current
    // one is set again after the closing text.
    const auto [expression, motion, tere] = GetMainCharaMotionInfo();
    notices.push_back(
        NoticeInfo(NoticeType::SetMainCharaMotion).WithText(fmt::format("{},{},{}", expression, motion, tere)));
  }
  notices.push_back(pause);
  return notices;
}

}  // namespace Ikusei
