// Ids and enumerations that many features share. Ids of master data are enumerations of their own, so that a card's
// id can't be taken for an item's. An id that one feature alone uses is declared with that feature's table.
#pragma once

namespace Manager {

enum class ArchiveShopId : int32_t { none };
enum class BackgroundId : int32_t {};
enum class CampaignId : int32_t { None };
enum class CardId : int32_t { none };            // a training card
enum class CharaId : int32_t {};                 // 1 to 21 are the main cast, up to 27 guests
enum class CharacteristicId : int32_t { none };  // a trait that characters gain in training
enum class CostumeId : int32_t { none = -1 };
enum class EventId : int32_t { none };
enum class EventLeagueId : int32_t { none };
enum class GachaId : int32_t { none };  // a draw
enum class HelpWindowId : int32_t {};
enum class ItemID : int32_t { none = -1 };
enum class ManaShopId : int32_t {};  // a product of the mana-stone shop
enum class MedalId : int32_t { none };
enum class MissionCharaId : int32_t { none };  // an awakened form of a character
enum class MissionStageId : int32_t { none };
enum class MultipleReplayEventId : int32_t { none };  // a former event that the reprint event offers
enum class NewsId : int32_t { none };
enum class PhonographId : int32_t { none };   // a voice that the phonograph plays
enum class ResinId : int32_t { none };        // a training spot
enum class RewardGroupId : int32_t { none };  // rewards that are given together
enum class ShougouId : int32_t { none };      // a title that the player wears
enum class SpecialIllustId : int32_t { none };
enum class SpecialVoiceId : int32_t { none };

enum class GenderId : int32_t { man = 1, women };
enum class KuniType : int32_t { none, central, north, east, west, south, event_, courtyard };  // a country
enum class BgmId : int32_t { none, defaultHomeBgm };  // only the ids that the code uses are named
enum class Rarity : int32_t { none, n, r, sr, ssr };
enum class SortBonus : int32_t { passion, happy, relax, cool, pride, all = 6, none = 255 };
enum class MissionCharaRank : int32_t { C, B, A, S, S_plus, SS, SS_plus, SSS, X };
enum class MissionTeamRank : int32_t {
  beginner,
  bronze,
  bronze_plus,
  silver,
  silver_plus,
  gold,
  gold_plus,
  gold_plus_plus,
  platinum,
  platinum_plus,
  platinum_plus_plus,
};

}  // namespace Manager

namespace Ikusei {
enum class ParamType : int32_t { None, Passion, Happy, Relax, Cool, Pride };
}

namespace party {
enum class IkuseiPartyNo : int32_t { Party1, Party2, Party3, Party4, Party5, TutorialSpot = 100 };
}

enum class MiniKyaraAnimation : int32_t {
  none,
  damage,
  win,
  run,
  walk,
  attack,
  skill,
  lose,
  exclusive_leader_skill,
  idle_no_weapon,
  win_no_weapon,
  attack_disaster = 20,
};
