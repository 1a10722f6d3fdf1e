// The small values of a training run: its five parameters, and the notices through which the rules report what
// happened.
#pragma once

#include <array>

#include "data/training/training_ids.h"

namespace Ikusei::IkuseiUtil {

constexpr std::array ParamTypeList{ParamType::Passion, ParamType::Happy, ParamType::Relax, ParamType::Cool,
                                   ParamType::Pride};
constexpr bool IsParam(ParamType type) { return type >= ParamType::Passion && type <= ParamType::Pride; }

}  // namespace Ikusei::IkuseiUtil

namespace Ikusei {

using Manager::CardId, Manager::CharacteristicId, Manager::CharaId, Manager::ItemID, Manager::MissionCharaId,
    Manager::ResinId, Manager::RestResult;
using Manager::IkuseiData::IkuEpiFrame, Manager::IkuseiData::IkuEpiId, Manager::IkuseiData::IkuKeyGroupId,
    Manager::IkuseiData::IkuKeyParamType, Manager::IkuseiData::IkuPartId, Manager::IkuseiData::IkuSkillTriggerTime,
    Manager::IkuseiData::SpecialCommandId;

// The source of a change of the parameters.
enum class ParamUpType : int32_t { Commu = 1, Episode, Characteristic, Skill, Special };
enum class ItemStateType : int32_t { UnUsed = 1, InUse, Used, CannotUse };
enum class DropItemType : int32_t { None, Normal, Rare };
enum class CutInState : int32_t { None, Start, EnableSkip, Finished };
enum class BottomAreaType : int32_t { None, CharaMessage, SystemMessage, ActionButtons, CommuButtons };

// The point of a turn at which an interrupted run is resumed. Save files contain the numbers.
enum class ComebackTimingType : int32_t {
  None,
  OnStartTurn,
  OnStartBeforeFrameEpisode,
  OnEndBeforeFrameEpisode,
  OnStartActionSelect,
  OnTheWayActionSelect,  // the player is choosing an action
  OnEndActionSelect,
  OnStartAfterFrameEpisode,
  OnEndAfterFrameEpisode,
  OnStartScenario,
  OnStartPart,
  OnEndTurn,
  OnSubTurn,
  OnEndPart,
  OnEndScenario,
  ShowPartResult,
  CallPartResultAPIAndEndFinish,
  ShowPartSelect,
};

// Rounds down. The rules do so after each multiplication. NaN gives 0.
int FloorToInt(float value);

// One number for each of the five parameters. Other ParamTypes read as 0, and setting them has no effect.
struct ParamValue {
  int passionVal = 0, happyVal = 0, relaxVal = 0, coolVal = 0, prideVal = 0;

  static ParamValue Of(const std::vector<int>& values);  // throws std::out_of_range for fewer than five
  std::vector<int> ToList() const { return {passionVal, happyVal, relaxVal, coolVal, prideVal}; }

  int GetVal(ParamType type) const;
  void SetVal(ParamType type, int val);
  void AddVal(ParamType type, int val) { SetVal(type, GetVal(type) + val); }
  int GetTotalVal() const { return passionVal + happyVal + relaxVal + coolVal + prideVal; }

  ParamValue operator+(ParamValue other) const;
  ParamValue operator-(ParamValue other) const;
  ParamValue operator*(float coeff) const;  // rounds each result down
  bool operator==(const ParamValue&) const = default;
  std::string ToText() const;  // for logs
};

// The comments name the values of each type, from value1 on.
enum class NoticeType : int32_t {
  None,
  ParamAtCommu,    // see IkuseiUtil::GetParamUpInfo
  ParamAtEpisode,  // parameter, before, after
  ParamAtSkill,    // parameter, before, after
  ParamAtSpecial,
  ParamMultiple,                     // the same values as ParamAtCommu
  PartnerLoveValue,                  // before, after, partner
  Condition,                         // before, after, 1 if an item caused it
  Stamina,                           // before, after, 1 if it was a rest, 1 if it was a failure
  StaminaEffectType23,               // the amount that the rules have yet to add
  Characteristic,                    // id
  PartnerCondition,                  // partner, condition
  CommuLevel,                        // commu, level
  ParamByDuplicationCharacteristic,  // id, parameter, before, after
  CommuBonus,
  CommuResult,  // commu, result, the partners' flags
  RecoverConditionEpisode,
  CommuForceRestEpisode,
  Text,
  ColorText,
  ClearMessage,
  WaitTouch,
  ItemDrop,               // kind, count
  ShowNonPartyCharacter,  // card
  HideNonPartyCharacter,
  ShowPartnerCharacter,  // partner
  HidePartnerCharacter,
  MoveLeftMainCharacter,
  MoveCenterMainCharacter,
  ShowMainCharacter,
  CharaSpeak,      // the number of the speaker's icon in the log; the text is the line
  SpecialCommand,  // the values depend on the training mode
  PlayVoice,       // who speaks (1: main character, 2: partner), the partner; the text is the voice's name
  ClearBottomArea,
  WaitTouchOrTime,  // seconds
  WaitPartResultShow,
  DeleteCharacteristic,      // id
  SetCommuParamGetParticle,  // result
  CommuResultPartner,        // the partners' flags
  RestEpisode,               // episode
  SetMainCharaMotion,        // the text is "face,motion,tere" or "face,motion,tere,voice"
  DebugParam,                // four flags: force parameters, characteristics, stamina, love
};

// One event that the screen is to show. Lists may contain empty notices (NoticeType::None), which are skipped.
struct NoticeInfo {
  struct Value {  // a number or any enumeration
    template <class T>
      requires std::same_as<T, int> || std::is_enum_v<T>
    Value(T value) : number(int(value)) {}
    int number;
  };

  NoticeInfo() = default;
  NoticeInfo(NoticeType type, Value v1 = 0, Value v2 = 0, Value v3 = 0, Value v4 = 0, Value v5 = 0)
      : type(type), value1(v1.number), value2(v2.number), value3(v3.number), value4(v4.number), value5(v5.number) {}
  explicit NoticeInfo(std::string text) : type(NoticeType::Text), text1(std::move(text)) {}
  NoticeInfo(PartnerType partner, int before, int after)
      : NoticeInfo(NoticeType::PartnerLoveValue, before, after, partner) {}
  NoticeInfo WithText(std::string text) const;

  NoticeType type{};
  int value1 = 0, value2 = 0, value3 = 0, value4 = 0, value5 = 0;
  std::string text1;
  bool isNeededComeback = false;  // whether it is shown again when an interrupted run is resumed

  bool operator==(const NoticeInfo&) const = default;
};

using Notices = std::vector<NoticeInfo>;
inline void Append(Notices& notices, const Notices& more) { notices.insert(notices.end(), more.begin(), more.end()); }

struct Turn {
  int id = 0;  // the IkuPartId of its part
  int no = 0;  // its number within the part, from 1
  std::string bgName;
  std::vector<CommandType> commands, subTurnCommands;
};

// Whether a partner joins a commu in this turn, and how likely that was.
struct PartnerCommuJoinInfo {
  int joinProb = 0;  // in per cent
  bool isJoin = false;
  bool operator==(const PartnerCommuJoinInfo&) const = default;
};

struct SkillCutInInfo {
  std::string skillName, skillDescription;
  CharaId charaId{};
  PartnerType partner{};
};

struct MotionInfo {
  std::string expression, motion, tere;
};

struct ItemDrop {
  DropItemType type{};
  int count = 0;  // the drops of this kind so far in the run
};

// A line that the training mode adds to a notice.
struct SpecialCommandMessage {
  std::string text, color;
  bool startNewLine = false;
};

}  // namespace Ikusei
