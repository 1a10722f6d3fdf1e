// The lines of a run's characters: the names of their voice files, and the texts that are shown with them.
#pragma once

#include "data/training/run_values.h"
#include "data/voices/voice_type.h"

namespace Ikusei {

class IkuseiDataManager;

// These return the usual names. RunVoices replaces voices that are banned or different for a card. Some draw by lot.
namespace IkuseiSoundManager {
std::string GetTurnStartSerif(CharaId charaId, ConditionType condition, int stamina, bool isAdult);
std::string GetStaminaSerif(CharaId charaId, int stamina);
std::string GetSkillSerif(Manager::Rarity rarity, CharaId charaId, CardId cardNo);
std::string GetCommuResultSerif(CommuResultType result, CharaId charaId);
std::string GetInterruptionSerif(CharaId charaId);
std::string GetGiveCharacteristicSerif(CharaId charaId);
}  // namespace IkuseiSoundManager

class RunVoices {
 public:
  struct Serif {
    std::string text, voiceFile;
  };

  explicit RunVoices(IkuseiDataManager& data) : data(data) {}

  std::string GetTurnStartVoiceName();
  std::string GetSkillSerif(PartnerType partner);
  std::string GetCommuResultSerif(CommuResultType result);
  std::string GetInterruptionSerif();

  Serif GetFirstTurnSerif();
  Serif GetCommuSerif();  // one line for the whole turn; its voice is returned only the first time
  void ClearCommuSerifData() { currentTurnCommuSerif.clear(); }
  static std::string GetCharacteristicGetText(CharaId charaId);  // for a partner who gives a characteristic

  // Returns the voice for this card: a replacement for a banned one; if the card shows the character grown up, the
  // adult's.
  static std::string CheckSerifVoiceFileWithCard(CardId cardId, const std::string& voiceName);
  static std::optional<std::string> CheckBanVoice(CardId cardId, std::string_view voiceName);
  static std::string CheckAdultVoice(CharaId id, const std::string& voiceName);  // adults have fewer variants

 private:
  std::string OfMainCard(const std::string& voiceName);
  Serif DrawSerif(Manager::VoiceType voiceType);

  IkuseiDataManager& data;
  std::string currentTurnCommuSerif;
};

}  // namespace Ikusei
