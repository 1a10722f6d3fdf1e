// Every record of the player that the data store holds, by name alone. A new one is one line here and a file of its
// feature.
#pragma once

#include "data/record.h"

namespace AF2025 {
struct Data;
}
namespace GachaData {
struct SelectGachaInfo;
}

namespace Manager {

namespace HomeData {
class FriendInfo;
struct TrainingFriendInfo;
}  // namespace HomeData

struct PlayerRecords {
  // ---- the player
  Record<struct PlayerMainInfo> main_info;
  Record<struct MahoushaInfo> mahousha_info;

  // ---- what they have
  Record<class MyItem> my_item;
  Record<class MyCard> my_card;
  Record<class MyCardLastCheckLevel> my_card_last_check_level;
  Record<class MyCardParties> my_card_parties;
  Record<class MyMini> my_mini;
  Record<class MyMiniParties> my_mini_parties;
  Record<class DisasterParty> disaster_parties;
  Record<class UserCharacterCardAlbum> user_card_album;
  Record<class MiniZukanData> mini_zukan_info;
  Record<class RemovedCardInfo> removeCardInfo;
  Record<struct PhonographData> phonographData;

  // ---- what they do
  Record<class IraiInfo> irai_info;
  Record<struct UserTrainingData> user_training_data;
  Record<struct MissionSelectInfo> mission_select_info;
  Record<struct StoryToReadInfo> story_to_read;
  Record<struct HomeScreenDisplayInfo> homeScreenDisplayInfo;

  // ---- what the game offers them
  Record<class LoginBonusInfo> login_bonus_info;
  std::shared_ptr<class AnniversaryLoginBonusInfo> anniv_logbo_info;  // around an anniversary
  Record<struct EventInfo> event_info;
  Record<struct EventCaulisEventInfo> EventCaulisEventInfo;
  Record<struct EventEffective> eventEffective;
  Record<struct HomeNewsImageInfo> home_news_image_info;
  Record<class ManaShopPackInfo> ManaShopPackInfo;
  Record<GachaData::SelectGachaInfo> select_gacha_info;
  Record<class TitleInfo> title_info;
  std::shared_ptr<AF2025::Data> AF2025Data;  // while that game is on

  // ---- other players
  Record<HomeData::FriendInfo> FriendInfo;
  Record<HomeData::TrainingFriendInfo> training_friend_info;

  // ---- how lists are filtered and sorted
  Record<struct ShiboriInfo> shibori_info;
  Record<struct MissionShibori> mission_shibori_info;
  Record<struct LibraryShiboriInfo> library_shibori_info;
};

}  // namespace Manager
