// Drawing cards, and preparing draws. Replies leave the result in the store's gacha_info. Most constructors already
// note in the store which draw Home has to open again.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "net/iapi.h"

namespace Manager {

using GachaData::GachaButtonId;

struct GachaRollApi : IAPI {
  // item_id: the item that pays. priority_cost_item_id: the same if it takes precedence over the button's usual item,
  // otherwise none.
  GachaRollApi(GachaButtonId button_id, GachaId gacha_id, ItemID item_id, ItemID priority_cost_item_id);
  void SetResponse(const Json& api_data) override;

 private:
  GachaButtonId button_id;
  GachaId gacha_id;
};

// Draws candidates, of which the player keeps one.
struct SelectGachaRoll : IAPI {
  SelectGachaRoll(GachaId id, GachaButtonId buttonId);
  void SetResponse(const Json& api_data) override;

 private:
  GachaId gachaId;
};

// Keeps this card of the candidates.
struct SelectGachaRollReflect : IAPI {
  explicit SelectGachaRollReflect(CardId id);
  void SetResponse(const Json& api_data) override;
};

// Draws anew, or with return_result asks for the last cards again. They are not owned before TutorialGachaReflect.
struct TutorialGachaRollApi : IAPI {
  TutorialGachaRollApi(GachaButtonId button_id, GachaId gacha_id, bool return_result);
  void SetResponse(const Json& api_data) override;

 private:
  GachaButtonId button_id;
  GachaId gacha_id;
  // Row ids of the cards that its last reply added.
  std::shared_ptr<std::vector<int>> gachaRowIds = std::make_shared<std::vector<int>>();
};

struct TutorialGachaReflect : IAPI {
  TutorialGachaReflect() : IAPI("game/tutorialGachaReflect") {}
};

// A selective draw lets the player unlock some of its draws (target_gacha_title_ids). GachaOpenAPI takes items for
// that, GachaOpenWithoutItemAPI doesn't.
struct GachaOpenAPI : IAPI {
  GachaOpenAPI(GachaId selection_gacha_title_id, const std::vector<GachaId>& target_gacha_title_ids);
  void SetResponse(const Json& api_data) override;
};

struct GachaOpenWithoutItemAPI : IAPI {
  GachaOpenWithoutItemAPI(GachaId selection_gacha_title_id, const std::vector<GachaId>& target_gacha_title_ids);
  void SetResponse(const Json& api_data) override;
};

// Chooses the cards that a draw gives more often. step: the step for which they count, if the draw has steps.
struct GachaSelectPickUpAPI : IAPI {
  GachaSelectPickUpAPI(GachaId gachaTitleId, std::optional<int> step, const std::vector<CardId>& selectCardIds);
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
