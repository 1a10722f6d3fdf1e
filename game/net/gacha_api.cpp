/*
 * Sends the requests for drawing cards and turns their replies into the result that the show and
 * the result screen read from gacha_info. Ordinary, tutorial and selected draws meet in
 * TakeResult, which adds the cards and sets the result fields; callers then add what is special to
 * their kind of draw. A select draw takes two requests: the first stores candidates and the draw's
 * id in select_gacha_info, and the second relies on both. Unlocking draws and choosing pick-up
 * cards only refresh the store.
 */
#include "net/gacha_api.h"

#include "data/cards/my_card.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "data/gacha/select_gacha_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "data/shops/item_shop.h"

using namespace GachaData;

namespace Manager {

static void ReopenOn(GachaId id) { Store().homeScreenDisplayInfo->SetScreenGacha(id); }

// ---- what replies have in common

static std::vector<CardId> DrawnCards(const Json& reply) {
  const Json::ItemList& cards = reply["result"]["cards"].Items();
  // Only the first "count" entries are the drawn cards: with count 10 and 12 entries the last two
  // are ignored. A count of 11 with 10 entries throws, because taking a span beyond its end is
  // undefined.
  const int count = reply["result"].Int("count");
  if (count < 0 || size_t(count) > cards.size()) throw JsonError("\"cards\" has fewer than \"count\" items");
  std::vector<CardId> ids;
  for (const Json& card : std::span(cards).first(size_t(count))) ids.push_back(CardId(card.Int("card_id")));
  return ids;
}

// Tests each present on its own against the amount held at the time of the call, so callers update
// the items first. With a maximum of 99 and 95 held, 4 more fit and 5 overflow. No presents means
// false.
static bool OverflowsAnItem(const Json& reply) {
  return std::ranges::any_of(Reply::ItemsOf(reply, "box_presents"), [](const Json& present) {
    const ItemID id{present.Int("id")};
    return Held(id) + present.Long("count") > Store().item_table->GetInfo(id).max_num;
  });
}

// Adds the drawn cards to the player's, and stores them for the show and the result screen.
static void TakeResult(const Json& reply, GachaId gacha, GachaButtonId button, std::function<bool(CardId)> isNew) {
  DataManager& store = Store();
  GachaInfo& info = *store.gacha_info;
  const std::vector<CardId> cards = DrawnCards(reply);
  // Counted before AddCard, or the drawn cards would count twice: 95 owned and 10 drawn make 105.
  const int total = store.my_card->GetCardCount() + int(cards.size());
  std::vector<bool> areNew;
  // std::find searches only the cards before this one and returns card itself if there is no
  // earlier copy. Unowned cards A, B, A thus give true, true, false.
  for (auto card = cards.begin(); card != cards.end(); ++card)  // of two copies only the first can be new
    areNew.push_back(isNew(*card) && std::find(cards.begin(), card, *card) == card);
  store.my_card->AddCard(reply["result"]);
  info.result = cards;
  info.result_new = areNew;
  info.result_button_id = button;
  info.result_gacha_id = gacha;
  // Reaching the limit exactly is still fine: with a limit of 100, a total of 100 gives false and
  // 101 gives true. This assigns the flag, so other reasons for presents must be added after
  // TakeResult.
  info.has_present = total > CardLimitOfDraws(store.main_info->max_character_cards, store.global_info->MAX_HasCard);
}

static bool IsNotInAlbum(CardId card) { return !Store().user_card_album->HasKyara(card); }

static void TakeBonus(const Json& reply) {
  GachaInfo& info = *Store().gacha_info;
  // A missing count becomes 0, so an earlier bonus isn't shown again; a missing item id keeps the
  // previous one.
  info.gacha_reward_count = reply.Int("gacha_reward_count", 0);
  info.gacha_reward_item_id = ItemID(reply.Int("gacha_reward_item_id", int(info.gacha_reward_item_id)));
}

// Without a lottery_reward the result is empty, and assigning it clears the fortune of an earlier
// draw.
static std::optional<GachaInfo::LotteryReward> FortuneOf(const Json& reply) {
  if (!reply.Has("lottery_reward")) return std::nullopt;
  const Json& fortune = reply["lottery_reward"];
  const auto readPresent = [](const Json& present) {
    return RewardInfo{RewardType(present.Int("type")), present.Int("id"), present.Int("count")};
  };
  return {{fortune.Int("lottery_id"), Reply::ToList(fortune["lottery_box_presents"].Items(), readPresent)}};
}

// ---- the ordinary draw

static Json RollBody(GachaButtonId button, ItemID priorityItem) {
  Json body = Json::Object({{"id", button}});
  // The key is sent only if an item takes precedence.
  if (priorityItem != ItemID::none) body.Set("priority_cost_item_id", priorityItem);
  return body;
}

GachaRollApi::GachaRollApi(GachaButtonId button_id, GachaId gacha_id, ItemID item_id, ItemID priority_cost_item_id)
    : IAPI("game/gachaRoll", RollBody(button_id, priority_cost_item_id), dont_retry | dont_show_popup),
      button_id(button_id),
      gacha_id(gacha_id) {
  // Noted when the request is built, since the item isn't kept in a member for the reply.
  Store().gacha_info->result_gacha_itemId = item_id;
}

void GachaRollApi::SetResponse(const Json& api_data) {
  ReopenOn(gacha_id);
  DataManager& store = Store();
  store.my_item->UpdateItemInfo(api_data);
  // In a draw limited to unowned cards, a card the player once had and removed counts as new
  // although the album still lists it.
  const bool isOnlyUnowned =
      store.gacha_button_table->GetSingleGachaButton(gacha_id, button_id).only_unowned_gacha_flag;
  TakeResult(api_data, gacha_id, button_id,
             [&](CardId card) { return IsNotInAlbum(card) || (isOnlyUnowned && store.removeCardInfo->HasId(card)); });
  // Uses |= after TakeResult so that a full card box found there isn't forgotten.
  store.gacha_info->has_present |= OverflowsAnItem(api_data);
  TakeBonus(api_data);
  store.gacha_info->lottery_reward = FortuneOf(api_data);
}

// ---- keeping one of several cards

SelectGachaRoll::SelectGachaRoll(GachaId id, GachaButtonId buttonId)
    : IAPI("game/selectGachaRoll", Json::Object({{"id", buttonId}})), gachaId(id) {}

void SelectGachaRoll::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  // Drops the candidates of an earlier draw.
  store.select_gacha_info = SelectGachaInfo(api_data, SelectGachaInfo::Scene::Gacha);
  // Set after the assignment above, which replaces the whole object. SelectGachaRollReflect takes
  // the draw from here.
  store.select_gacha_info->selectGachaId = gachaId;
  store.my_item->UpdateItemInfo(api_data);
  TakeBonus(api_data);
  store.gacha_info->lottery_reward.reset();  // otherwise the result would show the fortune of an earlier draw
}

SelectGachaRollReflect::SelectGachaRollReflect(CardId id)
    : IAPI("game/selectGachaReflect", Json::Object({{"card_id", id}}), dont_show_popup) {
  // select_gacha_info must already be filled when this request is built, as it is read right away.
  ReopenOn(Store().select_gacha_info->selectGachaId);
}

void SelectGachaRollReflect::SetResponse(const Json& api_data) {
  const SelectGachaInfo& choice = *Store().select_gacha_info;
  // Candidates can belong to another scene; then this reply leaves the draw result untouched.
  if (choice.scene != SelectGachaInfo::Scene::Gacha) return;
  const auto& buttons = Store().gacha_button_table->GetList(choice.selectGachaId);
  // The request doesn't know which button was pressed, so the draw's first button stands for it,
  // or none if the list is empty. The kept card is never marked as new.
  TakeResult(api_data, choice.selectGachaId, buttons.empty() ? GachaButtonId::none : buttons.front().id,
             [](CardId) { return false; });
}

// ---- the tutorial's draw

TutorialGachaRollApi::TutorialGachaRollApi(GachaButtonId button_id, GachaId gacha_id, bool return_result)
    : IAPI("game/tutorialGachaRoll", Json::Object({{"save_data_flag", return_result}})),
      button_id(button_id),
      gacha_id(gacha_id) {
  ReopenOn(gacha_id);
}

void TutorialGachaRollApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  // Takes back the cards of the previous tutorial draw before adding new ones, so that they don't
  // count towards the card limit in TakeResult. std::exchange hands over the old row ids and
  // empties the list for the next ones.
  if (store.my_card->GetCardCount() >= int(gachaRowIds->size()))
    store.my_card->DeleteCards(std::exchange(*gachaRowIds, {}));
  store.my_item->UpdateItemInfo(api_data);
  for (const Json& card : api_data["result"]["cards"].Items()) gachaRowIds->push_back(card.Int("row_id"));
  TakeResult(api_data, gacha_id, button_id, IsNotInAlbum);
  store.gacha_info->has_present |= OverflowsAnItem(api_data);
  // This draw has no bonus, so the count left by an earlier draw is cleared.
  store.gacha_info->gacha_reward_count = 0;
}

// ---- selective draws

static Json OpenBody(GachaId selection, const std::vector<GachaId>& titles) {
  return Json::Object({{"selection_gacha_title_id", selection}, {"target_gacha_title_ids", titles}});
}

// Common to both ways of unlocking. The shop is rebuilt from the reply, while the two draw infos
// are updated in place.
static void TakeOpenedTitles(const Json& reply) {
  DataManager& store = Store();
  store.gacha_info->UpdateInfo(reply);
  store.selective_gacha_info->UpdateInfo(reply);
  store.item_shop_info = ItemShopInfo(reply);
}

GachaOpenAPI::GachaOpenAPI(GachaId selection_gacha_title_id, const std::vector<GachaId>& target_gacha_title_ids)
    : IAPI("game/gachaOpen", OpenBody(selection_gacha_title_id, target_gacha_title_ids)) {}

void GachaOpenAPI::SetResponse(const Json& api_data) {
  // Only this variant costs items, so only its reply updates them.
  Store().my_item->UpdateItemInfo(api_data);
  TakeOpenedTitles(api_data);
}

GachaOpenWithoutItemAPI::GachaOpenWithoutItemAPI(GachaId selection_gacha_title_id,
                                                 const std::vector<GachaId>& target_gacha_title_ids)
    : IAPI("game/gachaOpenWithoutItem", OpenBody(selection_gacha_title_id, target_gacha_title_ids)) {}

void GachaOpenWithoutItemAPI::SetResponse(const Json& api_data) { TakeOpenedTitles(api_data); }

// ---- pick-up cards

static Json PickUpBody(GachaId gacha, std::optional<int> step, const std::vector<CardId>& cards) {
  Json body = Json::Object({{"gacha_title_id", gacha}});
  // Tests whether a step is present, not its value, so step 0 would still be sent.
  if (step) body.Set("step", *step);
  return body.Set("select_card_ids", cards);
}

GachaSelectPickUpAPI::GachaSelectPickUpAPI(GachaId gachaTitleId, std::optional<int> step,
                                           const std::vector<CardId>& selectCardIds)
    : IAPI("game/gachaSelectPickUp", PickUpBody(gachaTitleId, step, selectCardIds)) {}

void GachaSelectPickUpAPI::SetResponse(const Json& api_data) { Store().gacha_info->UpdateInfo(api_data); }

}  // namespace Manager
