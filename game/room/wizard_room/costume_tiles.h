// A character's costumes as tiles: locked until the player has understood the character often enough.
#pragma once

#include "data/characters/costume_table.h"
#include "data/house/room_tables.h"
#include "framework/lists/content_loop_vertical.h"

struct MagicalHouseCostumeInfo {
  Manager::CharaId charaId{};
  int iconId = 0;
  Manager::CostumeId costumeId{};
  bool isReleased = false;
  int needUnderstandCount = 0;

  static MagicalHouseCostumeInfo Of(const Manager::CostumeTable::Info& costume,
                                    const Manager::RoomRewardTable::Info& reward);
};

// The look of both kinds of tile.
class CostumeTile : public Component {
 public:
  void Show(const MagicalHouseCostumeInfo& costume);
  static void Describe(Description& d);

 private:
  Ref<Image> icon;
  Ref<Text> label;
  Ref<Object> wearIcon, lockIcon;
  std::vector<Asset<Sprite>> iconSprites;
};

// A cell of the wardrobe's list.
class PartnerCostumeContent : public LoopContentBase<MagicalHouseCostumeInfo> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(const MagicalHouseCostumeInfo& costume) { object.Get<CostumeTile>()->Show(costume); }
};

class PartnerCostumeContentLoopVertical : public ContentLoopVertical<MagicalHouseCostumeInfo, PartnerCostumeContent> {};

// A tile for screens that lay the rows of the costume table out themselves.
class PartyPartnerCostume : public Component {
 public:
  void Init(const Manager::CostumeTable::Info& info);  // without a current reward row the tile is hidden
  void Clear() { object.SetActive(false); }

  Callback<int, int, bool> normal_click;  // the costume, the count that releases it, and whether it is released

  void OnStart() override;
  static void Describe(Description& d);

 private:
  void NormalClick() { normal_click(int(costume.costumeId), costume.needUnderstandCount, costume.isReleased); }

  MagicalHouseCostumeInfo costume;
};
