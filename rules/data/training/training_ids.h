// Ids and enumerations that the training tables, the records and a run share.
#pragma once

#include "util/ids.h"

namespace Manager {

enum class TrainingTutorialGoalId : int32_t { none, Forced = 5 };
enum class RestResult : int32_t { LargeSuccess = 1, MiddleSuccess, SmallSuccess };
enum class HomeCardStatus : int32_t { Layered2d, CardIllust, SpecialIllust };  // the home screen's picture

// How replies tell whether a run is under way, and whether automatic training is open to the player.
struct TrainingStatus {
  static constexpr int STATUS_NONE = 0, STATUS_TRAINING = 1, STATUS_FORCE_UPDATE = 2, STATUS_TRAINING_AUTO = 101;
  static constexpr int TRAINING_AUTO_RELEASE_INFO_STATUS_LOCKED = 1,
                       TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_NOT_SHOWN = 2,
                       TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_SHOWN = 3;
};

}  // namespace Manager

namespace Manager::IkuseiData {

enum class CommuId : int32_t {};        // a training action
enum class IkuEpiId : int32_t {};       // an episode
enum class IkuKeyGroupId : int32_t {};  // a group of conditions: see IkuKeyTable
enum class IkuPartId : int32_t {};      // a part of a run
enum class IkuSkillId : int32_t {};     // a training skill of a partner card

// The training mode of a spot: the special action that the player can choose there besides the usual ones.
enum class SpecialCommandId : int32_t {
  Talk = 1,
  Dance,
  Prophecy,
  Dreaming,
  Sagasu,
  Garden,
  Hirameki,
  Hunt,
  Report,
  Potion,
  Chousa,
  Adventure,
  InstructBook,
  Ship,
  Memories,
  Osasoi,
  Assembly,
  Omotenashi,
  Teaparty,
  Fishing,
  Houboku,
  MagicalHouseGarden,
  NewProphecy,
  LimitedSpot = 100,
};
std::string NameOf(SpecialCommandId id);  // its number if it has no name

// A turn has two occasions for episodes, both after its action.
enum class IkuEpiFrame : int32_t { before = 1, after, all };

// The value that a condition of an episode or a skill tests. selection: an answer that was given; action: how often an
// action was chosen. For partners, parameter is the sum of their love, and feeling how many of them are healthy or have
// a cold.
enum class IkuKeyParamType : int32_t {
  parameter = 1,
  feeling,
  physical_condition,
  stamina,
  charactaristic,
  epi_read,
  selection,
  action,
};

// The moments of a run at which skills and items can take effect.
enum class IkuSkillTriggerTime : int32_t {
  none = -1,  // at the start of a part
  turn_start,
  before_action_1,  // only in a part's first turn
  before_action_2,
  before_action_3,  // as long as the player is choosing
  before_action_report,
  after_action_report,
  after_atoepi,  // after the turn's episodes
  turn_finish,
  part_finish,
  after_scenario,
  before_scenario,
};

}  // namespace Manager::IkuseiData

namespace Ikusei {

enum class ConditionType : int32_t { None, Normal, Good, VeryGood, Cold, Injury };
enum class PartnerType : int32_t { None, Partner1, Partner2, Partner3, Partner4, Partner5 };
enum class PartnerConditionType : int32_t { Normal = 1, Cold };
enum class CommuResultType : int32_t { None, Success, GreatSuccess, Failed };
enum class EpisodeType : int32_t { CharaMain = 1, CharaSub, SpotMain, SpotSub, Card, Rest };
enum class CommandType : int32_t { Commu = 1, Special, Rest, SageBook };
enum class KeyActionType : int32_t {
  None,
  CommuPassion,
  CommuHappy,
  CommuRelax,
  CommuCool,
  CommuPride,
  Special = 7,
  Rest,
  Walk,
};

std::string NameOf(ParamType type);  // for logs
std::string NameOf(PartnerType partner);
std::string NameOf(EpisodeType type);

}  // namespace Ikusei
