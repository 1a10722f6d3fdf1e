// What the banner over the map (CutinBanner) announces: the effect of a room, or help from the beast.
#pragma once

#include "data/caulis/dungeon_tables.h"

namespace Manager {
class CaulisGlobalTable;
}

namespace CaulisEvent {

struct CutinData {
  Manager::CaulisRoomType roomType{};  // sympathy_recovery and sympathy_tresure stand for the beast's help
  int selected_disaster_rank = 0;

  // partnerCharaName: the character to whom the beast belongs; targetCharaName: who is healed.
  std::string partnerCharaName, beastName, targetCharaName;
  int healValue = 0;  // how much the beast heals, in per cent of the HP
  bool IsHealPartnerChara() const { return partnerCharaName == targetCharaName; }
  std::string resurrectionText, resurrectionDetail;
  Manager::CaulisQuestBeastInteractionTable::Info interactionInfo;  // only for a meeting with the beast

  Manager::CaulisBeastBlessingType blessingType{};
  bool isNewBlessing = false, isBlessLevelMax = false;
  int newBlessLevel = 0;
  float preBlessValue = 0, newBlessValue = 0;  // in per cent
};

struct CutinTexts {
  std::string title, first, second;
};
// skillValue: how much one room improves its skill. healValue: how much a healing spring heals, in per cent of the HP.
// Throws std::out_of_range for an unknown blessing.
CutinTexts GetText(const CutinData& data, int skillValue, int healValue);

// The name of a type of room and its description, for the window that explains the room.
std::pair<std::string, std::string> GetDetailText(Manager::CaulisRoomType type, int skillValue,
                                                  const Manager::CaulisGlobalTable& constants);

// ---- the skills' window
std::string_view GetTileText(Manager::CaulisSkillType type);
std::string GetDetailText(Manager::CaulisSkillType type, int value);

}  // namespace CaulisEvent
