/*
 * Spreads the rewards of a reply over the player's collections, cards and parameters, and handles
 * those that didn't fit. The steps are independent, so a caller picks the ones that its reply
 * needs. For an overflow, the present box is updated first and the notice follows in a task of its
 * own.
 */
#include "net/received_rewards.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/owned_ids.h"
#include "data/player/player_main_info.h"
#include "data/voices/phonograph.h"
#include "framework/windows/dialog.h"
#include "framework/windows/error_window.h"
#include "resources/error_manager.h"

namespace Manager::ReceivedRewards {

std::vector<RewardInfo> Parse(const Json::ItemList& received_items) {
  return Reply::ToList(received_items, DataManager::ParseRewardInfo);
}

std::vector<RewardInfo> Parse(const Json& reply, std::string_view key) { return Parse(Reply::ItemsOf(reply, key)); }

void Collect(const Json& reply) {
  DataManager& store = Store();
  for (const RewardInfo& reward : Parse(reply, "received_items")) {
    switch (reward.type) {
      case RewardType::background:
        store.background_info->AddBackground(BackgroundId(reward.id));
        break;
      case RewardType::title:
        store.shougou_info->AddTitle(ShougouId(reward.id));
        break;
      case RewardType::bgm:
        store.bgm_info->AddBgm(BgmId(reward.id));
        break;
      case RewardType::special_illust:
        store.special_illust_info->AddSpecialIllust(SpecialIllustId(reward.id));
        break;
      case RewardType::phonograph_voice:
        store.phonographVoiceInfo->AddVoice(PhonographId(reward.id));
        break;
      // Other kinds are passed over here, because Collect handles only the collections.
      default:
        break;
    }
  }
}

void AddCardsAndAlbum(const Json& character_cards) {
  // Without new cards, the album needn't be updated either.
  if (character_cards.Members().empty()) return;
  MyCard& cards = *Store().my_card;
  cards.AddCard(character_cards);
  cards.UpdateCardAlbum();
}

void UpdateParams(const Json& reply) {
  if (reply.Has("user_params")) Store().main_info->UpdateParamData(reply["user_params"]);
}

bool HasOverflow(const Json& reply) { return !Reply::ItemsOf(reply, "item_max_presents").empty(); }

Task<> TellOfOverflow(std::string what) {
  const Dialog notice = Dialog("確認", OverflowNotice(what)).Button("OK", Dialog::pink);
  // The notice waits for open error windows to close, so that it doesn't appear along with them.
  co_await ErrorWindow::UntilNoneIsOpen();
  co_await notice.Ask();
}

void StoreOverflowWithNotice(const Json& reply, std::string_view what) {
  if (!HasOverflow(reply)) return;
  Store().present_info->UpdateFromReply(reply);
  // The caller doesn't wait for the notice. The text is copied because the task can outlive the
  // view.
  ErrorManager::Instance()->StartTask(TellOfOverflow(std::string(what)));
}

std::string OverflowNotice(std::string_view what) {
  return fmt::format("{0}の所持数が上限に達しています\n\n受け取りきれなかった{0}は\nプレゼントボックスに送信されます",
                     what);
}

}  // namespace Manager::ReceivedRewards
