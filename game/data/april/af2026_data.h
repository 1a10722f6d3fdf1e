// The client's data of the April game of 2026, in which jewels of one kind merge into the next larger one. It exists
// only while the game is on. GameData::AF2026Data holds it.
#pragma once

#include "data/april/af2026_tables.h"
#include "data/record.h"

class Json;

namespace AF2026::AF2026Util {
enum class TopType : int32_t { Title, Home };
enum class HelpType : int32_t { Top = 1, MainGame, Skill };
}  // namespace AF2026::AF2026Util

namespace AF2026 {

// ---- the client's own tables. They come with the file "af2026_client_master_data"

enum class SkillType : int32_t { None = -1, UpgradeNowJewel = 1, Shake, RerollNowJewel, DeleteRandomJewel };
using JewelType = int;  // 1 is the smallest kind

struct CharacterTable {
  explicit CharacterTable(const Json& rows);
  int GetSkillType(int characterId) const;  // -1 for an unknown character
  int GetMaxSkillType() const;
  std::map<int, int> characterSkillTypeTable;
};

struct SkillInfo {
  int skillType = 0, needSkillPoint = 0;
  int value = 0;  // how many jewels it removes
};
struct SkillTable {
  explicit SkillTable(const Json& rows);
  const SkillInfo* GetSkillInfo(SkillType skillType) const;  // or null
  std::map<SkillType, SkillInfo> skillInfoTable;
};

struct JewelInfo {
  JewelType jewelType = 0;
  int score = 0, skillPoint = 0;  // the score and skill points for making one
  float radius = 0;               // in canvas units
  // Whether the crane can drop one, and whether the skill DeleteRandomJewel can remove one.
  bool isRollable = false, isSkillDeletable = false;
};
struct JewelTable {
  explicit JewelTable(const Json& rows);
  const JewelInfo* GetJewelInfo(JewelType jewelType) const;  // or null
  int GetMaxType() const;                                    // -1 if there are none
  int GetSpawnMaxType() const;                               // the largest kind that the crane drops, or -1
  bool CanDeleteBySkill(JewelType jewelType) const;
  std::map<JewelType, JewelInfo> jewelInfoTable;
};

struct VoiceInfo {
  int charaId = 0, type = 0;  // type: the occasion, an AF2026Util::CharacterVoiceType
  std::string message, voiceFileName;
  int faceType = 0;
};
struct VoiceTable {
  VoiceTable(const Json& priorities, const Json& voices);
  std::string GetVoiceFileName(int charaId, int type) const;  // empty if there is none
  const VoiceInfo* GetVoiceInfo(int charaId, int type) const;
  int GetVoicePriority(int type) const;  // a voice interrupts only voices with a lower priority
  int GetVoiceTypeCount(int charaId) const;
  std::map<int, std::map<int, VoiceInfo>> voiceInfoTable;
  std::map<int, int> voicePriorityTable;
};

struct PhysicsInfo {
  float friction = 0.4f, bounce = 0.2f, gravityScale = 0.6f;
  float shakeDuration = 0.5f, shakeMagnitude = 20;  // in hundredths of a metre
};
struct GameGlobalInfo {
  // In seconds: how long a jewel can stay above the line until the game is over, and how long the player can be idle
  // until the character speaks.
  float graceTime = 5, noMoveVoiceInterval = 5;
};
struct SettingTable {
  explicit SettingTable(const Json& settings);
  PhysicsInfo physicsSetting;
  GameGlobalInfo gameGlobalSetting;
};

struct HelpInfo {
  int no = 0;
  std::string imageName;
  bool helpKyousei = false;  // also shown when the help opens automatically
};
struct HelpTable {
  explicit HelpTable(const Json& rows);
  const std::vector<HelpInfo>& GetHelpInfoList(AF2026Util::HelpType type) const;
  std::map<AF2026Util::HelpType, std::vector<HelpInfo>> helpLists;  // in the order of their numbers
};

struct ClientTables {
  explicit ClientTables(const Json& data);  // throws JsonError for a missing field or a repeated key
  CharacterTable Character;
  SkillTable Skill;
  JewelTable Jewel;
  VoiceTable Voice;
  SettingTable Setting;
  HelpTable Help;
};

// ---- the season

struct Info {
  AF2026Util::TopType TopType{};  // from where the player opened the game
  bool IsOpenTop = false;         // its top screen is open
};

struct Data {
  AF2026::Info Info;
  std::shared_ptr<const ClientTables> Tables;     // null until the top screen has loaded them
  Table<Manager::AF2026GlobalTable> GlobalTable;  // filled only if this exists when the master data is loaded
};

}  // namespace AF2026
