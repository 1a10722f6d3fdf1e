// Data of draws that only the server reads: cards and rates, prices and steps, and selective draws.
#pragma once

#include "data/gacha/gacha_tables.h"

namespace Server {

using namespace GachaData;

struct GachaPools {
  static constexpr int sheet = 300;
  struct Info {
    GachaId id{};
    std::vector<int> rates;  // of N, R, SR and SSR, in hundredths of a percent
    std::vector<CardId> cards, pickUps;
    int pickUpShare = 0;             // the percentage of a rarity's rate that falls to its pick-ups together
    std::vector<CardId> selectable;  // cards that the player can choose as pick-ups
    int selectCount = 0;
  };

  GachaPools() = default;
  explicit GachaPools(const Sheet& rows);
  const Info& GetInfo(GachaId id) const { return dict.Get(id); }

  OrderedMap<GachaId, Info> dict;
};

// One row for each button, or for each of its steps in their order.
struct GachaOffers {
  static constexpr int sheet = 301;
  struct Info {
    ItemID costItem{};
    int costCount = 0;
    int limit = 0, dailyLimit = 0;  // uses of the button; 0: any number
    int lotteryGroup = 0;           // the group from which the player's fortune is drawn, too; 0: none
    std::string text;               // the step's description
    // ---- only for steps of GachaButtonTable's variable kind
    int cardCount = 0;
    GachaButtonTypeId guarantee{};
    GachaButtonColor color{};
    std::string buttonName;
  };

  GachaOffers() = default;
  explicit GachaOffers(const Sheet& rows);

  OrderedMap<GachaButtonId, std::vector<Info>> steps;
};

// A selective draw offers several titles, which are draws of their own. The player opens some of them.
struct GachaSelections {
  static constexpr int sheet = 302;
  struct Info {
    GachaId id{};
    std::vector<GachaId> titles;
    std::vector<int> tags;  // one for each title: 1 marks it as a pick-up, any other number as a reprint
    ItemID openItem{};      // none: they are opened for free
    int openCount = 0, selectableCount = 0;  // the price of one title; how many can be opened without the item
  };

  GachaSelections() = default;
  explicit GachaSelections(const Sheet& rows);
  const Info& GetInfo(GachaId id) const { return dict.Get(id); }
  bool IsTitle(GachaId id) const;  // a title, which has to be opened before it is offered

  OrderedMap<GachaId, Info> dict;
};

}  // namespace Server
