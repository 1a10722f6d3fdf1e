// RecipeShibori: how the player filters and sorts recipes. The store holds the filter in use, and the filter window
// edits it directly.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/cooking/cooking_types.h"
#include "data/filters/filter_file.h"

namespace Manager {

struct RecipeShibori {
  using Flags = FilterFile::Flags;
  enum class ResetType : int32_t { All, Character, Recipe };
  static constexpr int shibori_chara_num = mainCharaCount, shibori_taste_num = 6, shibori_cooktool_num = 3,
                       shibori_cooktday_num = 3;

  // One flag for each choice. A group whose flags are all equal filters nothing; but for the characters, that is only
  // so if all are chosen.
  Flags kyara_shibori = Flags(shibori_chara_num), taste_shibori = Flags(shibori_taste_num),
        cooktook_shibori = Flags(shibori_cooktool_num), cooktday_shibori = Flags(shibori_cooktday_num);
  bool isSort = false;  // true: in reverse order

  // What the file holds, in this order.
  static constexpr auto places =
      std::tuple(&RecipeShibori::kyara_shibori, &RecipeShibori::taste_shibori, &RecipeShibori::cooktook_shibori,
                 &RecipeShibori::cooktday_shibori, &RecipeShibori::isSort);

  // ---- characters and countries
  bool GetTerms(CharaId id) const { return kyara_shibori[size_t(id) - 1]; }
  bool GetTerms(KuniType kuni) const;  // whether all characters of the country are chosen
  bool HasAllCharacters() const;
  // Returns the ids of the country's first and last character; zeros for a country without characters.
  static std::pair<int, int> GetCharaId(KuniType kuni);
  void SetTerms(bool isOn, CharaId id) { kyara_shibori[size_t(id) - 1] = isOn; }
  void SetTerms(bool isOn, KuniType kuni);

  // ---- the other groups. For the value `All`, GetTerms returns whether all flags of the group are equal, and SetTerms
  // sets them all
  bool GetTerms(Cooking::Taste taste) const { return Get(taste_shibori, int(taste)); }
  bool GetTerms(Cooking::Cooktool tool) const { return Get(cooktook_shibori, int(tool)); }
  bool GetTerms(Cooking::Cookday day) const { return Get(cooktday_shibori, int(day)); }
  void SetTerms(bool isOn, Cooking::Taste taste) { Set(taste_shibori, int(taste), isOn); }
  void SetTerms(bool isOn, Cooking::Cooktool tool) { Set(cooktook_shibori, int(tool), isOn); }
  void SetTerms(bool isOn, Cooking::Cookday day) { Set(cooktday_shibori, int(day), isOn); }

  void SetIsSortData() { isSort = !isSort; }
  void Reset(ResetType type);
  void AllReset();

  bool CheckShibori() const;                                            // whether any filter is set
  bool IsMatch(Cooking::FoodId food, Cooking::Taste taste) const;       // whether a dish passes all filters
  bool IsCharaMatch(Cooking::FoodId food, Cooking::Taste taste) const;  // whether a chosen character likes the dish

  // ---- the file
  static std::string GetPath() { return FilterFile::PathOf("recipe_shibori"); }
  static void SaveShibori(const RecipeShibori& info) { FilterFile::Save(GetPath(), info); }
  void LoadShibori();

 private:
  static bool Get(const Flags& flags, int value);
  static void Set(Flags& flags, int value, bool isOn);
  static bool Passes(const Flags& flags, int value);
};

}  // namespace Manager
