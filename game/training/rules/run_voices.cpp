/*
 * Chooses the voice files a character speaks with, and the lines that go with some of them. The
 * functions of IkuseiSoundManager build a plain name from the character, the kind and a variant.
 * RunVoices then passes names for the main character through OfMainCard, which first looks for a
 * banned voice and then applies the naming of adult cards. Partners' skill voices go through the
 * ban check alone.
 */
#include "training/rules/run_voices.h"

#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "data/training/motion_tables.h"
#include "data/voices/voice_tables.h"
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::Rarity, Manager::VoiceType;

namespace IkuseiSoundManager {

// Voice(7, "commu_failure", 2) gives voice_7_commu_failure_2. CheckAdultVoice splits names at the
// underscores, so those inside the kind count as well.
static std::string Voice(CharaId chara, std::string_view kind, int variant) {
  return fmt::format("voice_{}_{}_{}", int(chara), kind, variant);
}

// A tired character doesn't mention a good condition, and an ill one doesn't mention stamina.
std::string GetTurnStartSerif(CharaId charaId, ConditionType condition, int stamina, bool isAdult) {
  using enum ConditionType;
  const int bracket = Manager::IkuCharaMotionTable::StaminaBracket(stamina);
  std::vector<std::string> voices;
  if (!isAdult) voices = {Voice(charaId, "iku_common", 1), Voice(charaId, "iku_common", 2)};
  // Cold and Injury drop the stamina line in bracket 3 only; in the other brackets it stays. The
  // condition line can be dropped only in bracket 1, so at least one of the two remains and OneOf
  // has something to draw from.
  if (bracket != 3 || (condition != Cold && condition != Injury)) voices.push_back(GetStaminaSerif(charaId, stamina));
  if (bracket != 1 || (condition != Good && condition != VeryGood))
    voices.push_back(Voice(charaId, "iku_feel", int(condition)));
  return RandomManager::OneOf(voices);
}

std::string GetStaminaSerif(CharaId charaId, int stamina) {
  return Voice(charaId, "stamina", Manager::IkuCharaMotionTable::StaminaBracket(stamina));
}

// Rarities other than r and n have a voice of the card itself: card 1234 gives
// card_voice_1234_3_1.
std::string GetSkillSerif(Rarity rarity, CharaId charaId, CardId cardNo) {
  if (rarity == Rarity::r) return Voice(charaId, "skill_r", 1);
  if (rarity == Rarity::n) return Voice(charaId, "skill_n", 1);
  return fmt::format("card_voice_{}_3_1", int(cardNo));
}

std::string GetCommuResultSerif(CommuResultType result, CharaId charaId) {
  // Has a single variant, so it returns before the roll.
  if (result == CommuResultType::GreatSuccess) return Voice(charaId, "commu_big_success", 1);
  const int variant = RandomManager::RollDice(3) + 1;
  if (result == CommuResultType::Failed) return Voice(charaId, "commu_failure", variant);
  return result == CommuResultType::Success ? Voice(charaId, "commu_success", variant) : "";
}

std::string GetInterruptionSerif(CharaId charaId) { return Voice(charaId, "interruption", 1); }
std::string GetGiveCharacteristicSerif(CharaId charaId) { return Voice(charaId, "53", 1); }

}  // namespace IkuseiSoundManager

// An empty result means that the voice isn't banned; otherwise it holds the replacement from the
// first matching row.
std::optional<std::string> RunVoices::CheckBanVoice(CardId cardId, std::string_view voiceName) {
  for (const auto& ban : Store().iku_voice_ban_table->GetBanVoiceInfo(cardId))
    if (ban.name == voiceName) return ban.alternative_voice;
  return {};
}

std::string RunVoices::CheckAdultVoice(CharaId id, const std::string& voiceName) {
  const auto parts = Strings::Split(voiceName, "_");
  // Names with fewer than four parts, or of another character, pass unchanged. The size is tested
  // first, as the parts are indexed after it.
  if (parts.size() < 4 || parts[0] != "voice" || parts[1] != std::to_string(int(id))) return voiceName;
  if (parts.size() == 4 && parts[2] == "59") return fmt::format("voice_{}_59_2", int(id));
  if (parts.size() == 4 && parts[2] == "53") return "";  // adults have no voice for giving a characteristic
  // Adults have one variant of these two: voice_7_commu_failure_3 becomes voice_7_commu_failure_1.
  // The name for a great success splits into six parts and isn't touched.
  if (parts.size() == 5 && parts[2] == "commu" && (parts[3] == "failure" || parts[3] == "success"))
    return fmt::format("voice_{}_commu_{}_1", int(id), parts[3]);
  return voiceName;
}

std::string RunVoices::CheckSerifVoiceFileWithCard(CardId cardId, const std::string& voiceName) {
  // The ban is looked up under the name before any adult change, and its replacement is returned
  // as it stands, without the adult ending.
  if (const auto alternative = CheckBanVoice(cardId, voiceName)) return *alternative;
  const auto& card = Store().character_card_table->GetInfo(cardId);
  if (!card.adult_flag) return voiceName;
  // For an adult card of character 7, voice_7_commu_success_3 ends up as
  // voice_7_commu_success_1_adult.
  const std::string voice = CheckAdultVoice(card.chara_id, voiceName);
  return voice.empty() ? "" : voice + "_adult";
}

std::string RunVoices::OfMainCard(const std::string& voiceName) {
  return CheckSerifVoiceFileWithCard(data.MainCharacterCardId(), voiceName);
}

std::string RunVoices::GetTurnStartVoiceName() {
  return OfMainCard(IkuseiSoundManager::GetTurnStartSerif(data.MainCharacterCharaId, data.Condition(), data.Stamina(),
                                                          data.GetMainCharacterIsAdult()));
}

std::string RunVoices::GetSkillSerif(PartnerType partner) {
  // The partner must already have a card in the dictionary, as at() doesn't add a missing one.
  const CardId cardId = data.State().partnerCharacterCardIDDic.at(partner);
  const auto& card = Store().character_card_table->GetInfo(cardId);
  const std::string voice = IkuseiSoundManager::GetSkillSerif(card.rarity, card.chara_id, cardId);
  return CheckBanVoice(cardId, voice).value_or(voice);
}

std::string RunVoices::GetCommuResultSerif(CommuResultType result) {
  return OfMainCard(IkuseiSoundManager::GetCommuResultSerif(result, data.MainCharacterCharaId));
}

std::string RunVoices::GetInterruptionSerif() {
  return OfMainCard(IkuseiSoundManager::GetInterruptionSerif(data.MainCharacterCharaId));
}

RunVoices::Serif RunVoices::DrawSerif(VoiceType voiceType) {
  const CharaId chara = data.MainCharacterCharaId;
  // Text and voice number come from the same row, so what is shown matches what is heard. Number 3
  // of voice type 12 for character 7 gives voice_7_12_3, before the rules of the card are applied.
  const auto& line = Store().character_voice_table->GetInfo(chara, voiceType, data.GetMainCharacterIsAdult());
  return {line.text, OfMainCard(fmt::format("voice_{}_{}_{}", int(chara), int(voiceType), line.num))};
}

RunVoices::Serif RunVoices::GetFirstTurnSerif() {
  const Serif serif = DrawSerif(VoiceType::iku_first_turn);
  data.Trace("first turn voice firstTurnSerif : {} fileName : {}", serif.text, serif.voiceFile);
  return serif;
}

RunVoices::Serif RunVoices::GetCommuSerif() {
  // The first call draws a line and keeps its text. Later calls return that text without drawing a
  // voice again, until currentTurnCommuSerif is emptied.
  const Serif serif = currentTurnCommuSerif.empty() ? DrawSerif(VoiceType::iku_commu) : Serif{currentTurnCommuSerif};
  currentTurnCommuSerif = serif.text;
  data.Trace("commu select voice currentTurnCommuSerif : {} fileName : {}", serif.text, serif.voiceFile);
  return serif;
}

std::string RunVoices::GetCharacteristicGetText(CharaId charaId) {
  // Asks for the row that isn't for adults whatever the card, since only the character is known
  // here.
  return Store().character_voice_table->GetInfo(charaId, VoiceType::characteristc_get_text, false).text;
}

}  // namespace Ikusei
