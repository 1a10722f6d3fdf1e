// What the banner over the map announces: a room's effect, or how the beast helps.
#pragma once

#include "data/caulis/dungeon_tables.h"

namespace Manager {
class CaulisGlobalTable;
}

namespace CaulisEvent {

struct CutinData {
  Manager::CaulisRoomType roomType{};  // also sympathy_recovery and sympathy_tresure
  int selected_disaster_rank = 0;

  std::string partnerCharaName, beastName, targetCharaName;  // the beast's character, the beast, and who is healed
  int healValue = 0;                                         // in per cent
  bool IsHealPartnerChara() const { return partnerCharaName == targetCharaName; }
  std::string resurrectionText, resurrectionDetail;
  Manager::CaulisQuestBeastInteractionTable::Info interactionInfo;  // of a meeting with the beast

  Manager::CaulisBeastBlessingType blessingType{};
  bool isNewBlessing = false, isBlessLevelMax = false;
  int newBlessLevel = 0;
  float preBlessValue = 0, newBlessValue = 0;  // in per cent
};

struct CutinTexts {
  std::string title, first, second;
};
// skillValue: what one room of that skill adds. Throws std::out_of_range for an unknown blessing.
CutinTexts GetText(const CutinData& data, int skillValue, int healValue);

// The name of a kind of room and what it does, for its window.
std::pair<std::string, std::string> GetDetailText(Manager::CaulisRoomType type, int skillValue,
                                                  const Manager::CaulisGlobalTable& constants);

// ---- the skills' window
std::string_view GetTileText(Manager::CaulisSkillType type);
std::string GetDetailText(Manager::CaulisSkillType type, int value);

}  // namespace CaulisEvent
