// All draws and their buttons. "Gacha" is a draw of random cards. The server tells which draws are open now, and their
// prices (gacha_info.h).
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class GachaTab : int32_t { mana_ishi = 1, point, ticket, selective };

// The kind of draw. It decides the label in the lobby, and how the draw works: see the functions of GachaTable::Info.
enum class GachaFlagType : int32_t {
  none,
  limited_time,
  constant_ticket_gacha,
  point,
  step,
  limited_replay,
  tutorial,
  beginners_only,
  limited_birthday,
  limited_ticket,
  limited_select,
  limited_campaign,
  ticket_gacha,
  selective_gacha,
  unpossessive_gacha,
  limited_selective_gacha,
  select_pu_gacha,
  limited_sage_birthday,
  select_pu_step_gacha,
  selective_gacha_noitem,
};

enum class PickUpCharaId : int32_t;  // 1 to 21: the CharaIds; 22 to 42: the same characters, for special pick-ups

}  // namespace Manager

namespace GachaData {

using Manager::CardId;
using Manager::GachaFlagType;
using Manager::GachaId;
using Manager::GachaTab;
using Manager::ItemID;

enum class GachaButtonId : int32_t { none = -1 };  // unique across all draws
enum class MultipleGachaId : int32_t { none };
enum class GachaButtonNameId : int32_t { single_gacha = 1, ten_gacha, pay_mana_gacha, once_more, eleven_gacha };
// What a button guarantees: that one card, or all cards, have at least a rarity.
enum class GachaButtonTypeId : int32_t { none, r_all, r_one, sr_all, ten_gachsr_onea, ssr_all, ssr_one, one_at_day };
enum class GachaButtonColor : int32_t { blue = 1, orange, lightBlue, green, navyBlue, purple };
// Draws with steps change their price or guarantee with each draw. Endless: they begin anew after the last step.
enum class StepType : int32_t { none, nomal_step, nomal_step_endless, variable_step, variable_step_endless };

constexpr GachaId beginnersGacha{10001};
constexpr int beginnersGachaDays = 28;

// How many cards the player may hold after a draw: somewhat more than their usual limit.
// gamesLimit: the highest limit that any player can reach.
constexpr int CardLimitOfDraws(int playersLimit, int gamesLimit) { return std::min(playersLimit + 100, gamesLimit); }

class GachaTable {
 public:
  struct Info {
    GachaId id{};
    GachaTab gacha_tab{};
    std::string gacha_name;
    GachaFlagType flag_type{};
    DateTime start_date, end_date;  // Min: no limit
    std::string html_name;
    std::vector<std::string> banner_name;  // the backgrounds in the lobby of draws
    std::string mini_banner_name;
    Colour particle_color{0, 0, 0, 0};
    int item_shop_banner = 0;             // the item shop that the lobby's button opens: an ItemShopId
    MultipleGachaId multiple_gacha_id{};  // not used
    std::string gacha_logo_name, textbanner_name;
    int no = 0;  // the draw with the highest number is listed first
    std::string short_banner_name;
    std::vector<Vec2> banner_pos;      // one for each background
    std::vector<bool> gradation_flag;  // for each background, whether its upper and lower edge are shaded
    Manager::PickUpCharaId pickup_chara_id{};
    std::string gacha_text;
    int fukkoku_flag = 0;  // 1: the draw is repeated
    std::string gacha_logo_text_color;

    bool IsReprint() const { return fukkoku_flag == 1; }
    bool IsSelective() const;      // it has no buttons of its own, but leads to a choice of other draws
    bool HasPickUpChoice() const;  // the player chooses the cards whose rate is raised
    bool HasSteps() const;
  };

  GachaTable() = default;
  explicit GachaTable(const Sheet& sheet);

  const Info& GetInfo(GachaId id) const { return dict.Get(id); }
  const OrderedMap<GachaId, Info>& AllRows() const { return dict; }

 private:
  OrderedMap<GachaId, Info> dict;
};

class GachaButtonTable {
 public:
  struct Info {
    GachaButtonId id{};
    GachaId gacha_id{};
    std::string name;
    int card_count = 0;
    GachaButtonNameId name_id{};
    std::string button_name;
    GachaButtonTypeId type_id{};
    GachaButtonColor color{};
    int reward_group_id = 0;  // the bonus that each draw brings besides the cards
    StepType step_type{};
    int select_gacha_flag = 0;
    ItemID priority_cost_item_id{};  // an item that pays for the draw instead, as long as the player has any
    GachaButtonColor priority_color{};
    bool only_unowned_gacha_flag = false;  // it draws only cards that the player doesn't have

    bool IsSelectGacha() const { return select_gacha_flag == 1; }  // the player keeps one of the cards
    bool HasEndlessSteps() const {
      return step_type == StepType::nomal_step_endless || step_type == StepType::variable_step_endless;
    }
    // Whether the server sends the button's colour, label and guarantee for each step.
    bool IsVariableStep() const {
      return step_type == StepType::variable_step || step_type == StepType::variable_step_endless;
    }
  };

  GachaButtonTable() = default;
  explicit GachaButtonTable(const Sheet& sheet);

  const std::vector<Info>& GetList(GachaId id) const { return dict.Get(id); }
  const Info& GetSingleGachaButton(GachaId gacha, GachaButtonId button) const;
  const Info* FindButton(GachaButtonId button) const;  // searches the buttons of all draws; or null
  static bool HasItem(ItemID id);                      // the player holds at least one; defined in game/

 private:
  OrderedMap<GachaId, std::vector<Info>> dict;
};

}  // namespace GachaData
