// The recipes with their ingredients, and the growth of cookware.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/cooking/cooking_types.h"

class Sheet;

namespace Manager {

// Lookups use only the levels whose start had come by the last call of RefreshStartedLevelInfo, so none before the
// first call.
class CookwareLevelTable {
 public:
  struct Info {
    int level = 0;
    int need_next_exp = 0;  // the experience from this level to the next
    int total_exp = 0;      // the total experience at which this level ends
    DateTime start;
  };

  CookwareLevelTable() = default;
  explicit CookwareLevelTable(const Sheet& sheet);
  void RefreshStartedLevelInfo();

  // The highest level for any experience beyond it.
  Info GetInfoByExp(int exp) const { return InfoAt(startedLevelInfo, exp); }
  Info GetInfoByLevel(int level) const;
  float GetExpPercentual(int exp) const;  // 0 to 1 within the level; 1 at the highest
  int GetMaxLevel() const { return startedLevelInfo.empty() ? 0 : startedLevelInfo.back().level; }

  int LevelAt(int exp, DateTime now) const;  // needs no refresh

 private:
  using Levels = std::vector<Info>;
  Levels StartedBy(DateTime now) const;
  static Info InfoAt(const Levels& levels, int exp);

  Levels levelInfo, startedLevelInfo;
};

class CookingFoodBasicTable {
 public:
  struct Info {
    Cooking::FoodId food_id{};
    std::string name, description;
    Cooking::Cooktool tool{};
    Cooking::Cookday day{};
    int key_level = 0;  // the level of the cookware that releases the recipe
    DateTime start, end;
    int order = 0;

    bool IsIn(DateTime now) const { return start <= now && now < end; }
    bool Exist() const;  // whether its period is now
  };

  CookingFoodBasicTable() = default;
  explicit CookingFoodBasicTable(const Sheet& sheet);
  bool ExistsData() const { return !dict.empty(); }
  const Info& GetInfo(Cooking::FoodId id) const { return dict.Get(id); }
  std::vector<Cooking::FoodId> GetAllFoodIdList() const;  // the foods in their period
  const OrderedMap<Cooking::FoodId, Info>& AllRows() const { return dict; }

 private:
  OrderedMap<Cooking::FoodId, Info> dict;
};

class CookingFoodTable {
 public:
  struct Info {
    Cooking::FoodId id{};
    Cooking::Taste taste{};
    std::string name, name_br;  // the dish's name in one line, and with line breaks
    std::vector<CharaId> favorite, like, dislike;
    std::string hint_text;  // a character's line when they wish for it
  };

  CookingFoodTable() = default;
  explicit CookingFoodTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(Cooking::FoodId id) const { return dict.Get(id); }
  // The last row for this dish and taste, or an empty one.
  const Info& GetInfo(Cooking::FoodId id, Cooking::Taste taste) const;
  const OrderedMap<Cooking::FoodId, std::vector<Info>>& AllRows() const { return dict; }

 private:
  OrderedMap<Cooking::FoodId, std::vector<Info>> dict;
};

class CookingIngredientTable {
 public:
  struct Info {
    ItemID item_id{};
    Cooking::Taste taste{};
    EventId event_id{};             // none for most
    CharaId birthday_chara_id{};    // 0 for most
    int back_color = 0;             // the colour of an event ingredient's plate, from 1
    int ingredient_no = 0;          // its place in lists
    Cooking::Taste second_taste{};  // counts less than `taste` for the dish; only the server reads it
  };

  CookingIngredientTable() = default;
  explicit CookingIngredientTable(const Sheet& sheet);
  const Info& GetInfo(ItemID id) const { return dict.Get(id); }

 private:
  OrderedMap<ItemID, Info> dict;
};

class CookingIngredientTermsTable {
 public:
  struct Info {
    Cooking::FoodId id{};
    bool request = false;  // true: the recipe needs this ingredient; false: it ruins the dish
    ItemID itemId{};
  };

  CookingIngredientTermsTable() = default;
  explicit CookingIngredientTermsTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(Cooking::FoodId id) const { return dict.Get(id); }
  std::vector<ItemID> Required(Cooking::FoodId id) const;

 private:
  OrderedMap<Cooking::FoodId, std::vector<Info>> dict;
};

class CookingBackgroundTable {
 public:
  struct Info {
    int id = 0;
    std::vector<CharaId> character_id;
    BackgroundId background_id{};
    DateTime start_time, end_time;  // DateTime::Min: no end
    int priority_group_no = 0;
  };

  CookingBackgroundTable() = default;
  explicit CookingBackgroundTable(const Sheet& sheet);
  std::vector<Info> GetList() const;  // the rows whose period is now, the highest priority first
  // The background before which the character eats; 0: the dining room.
  BackgroundId GetBackgroundId(CharaId chara_id) const;

 private:
  std::vector<Info> info;
};

// The numbers of party cooking.
class CookingGlobalTable {
 public:
  CookingGlobalTable() = default;
  explicit CookingGlobalTable(const Sheet& sheet);
  int ValueOf(Rarity rarity) const;  // the points of one ingredient; above SR those of SR

  OrderedMap<Rarity, int> ingredientValueDic;
  int oneServingsNum = 1, oneServingsMinutes = 0;  // the points that a serving needs, and the minutes that it takes
  // The price in money (en); the level that all cookware must reach before party cooking is available.
  int cauldronPrice = 0, releaseLevel = 0;
  Cooking::FoodId id{};  // the dish that party cooking makes
};

}  // namespace Manager
