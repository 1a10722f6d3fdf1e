// A character's costumes as tiles. A costume is unlocked when the player's understanding of the character ("rikaido")
// is high enough.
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

// What a tile shows.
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

// A cell in the wardrobe's list.
class PartnerCostumeContent : public LoopContentBase<MagicalHouseCostumeInfo> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(const MagicalHouseCostumeInfo& costume) { object.Get<CostumeTile>()->Show(costume); }
};

class PartnerCostumeContentLoopVertical : public ContentLoopVertical<MagicalHouseCostumeInfo, PartnerCostumeContent> {};
