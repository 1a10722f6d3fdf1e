// Every table of the master data that the data store holds, by name alone. A new one is one line here and a file of its
// feature, which also says from which sheet it comes.
#pragma once

#include "data/record.h"

namespace Manager {

struct MasterTables {
  Table<class BackgroundTable> background_table;
  Table<class BgmTable> bgm_table;
  Table<class CharacterCardTable> character_card_table;
  Table<class CharacterVoiceTable> character_voice_table;
  Table<class CharacteristicTable> characteristic_table;
  Table<class EventEffectiveTable> eventEffectiveTable;
  Table<class EventTable> eventTable;
  Table<class ForgingLimitedCampaignTable> forgingLimitedCampaignTable;
  Table<class GlobalInfo> global_info;
  Table<class HelpWindowTable> help_window_table;
  Table<class IraiTable> irai_table;
  Table<class ItemEffectTable> item_effect_table;
  Table<class ItemIconOverrideTable> item_icon_override_table;
  Table<class ItemTable> item_table;
  Table<class ManaShopTable> mana_shop_table;
  Table<class MultipleReplayDataTable> multipleReplayDataTable;
  Table<class MultipleReplayEffectiveTable> multipleReplayEffectiveTable;
  Table<class MultipleReplayHelpTable> multipleReplayHelpTable;
  Table<class OverrideTable> override_table;
  Table<class PhonographVoiceTable> phonographVoiceTable;
  Table<class RankTable> rank_table;
  Table<class RewardGroupTable> reward_group_table;
  Table<class RewardLotteryTable> rewardLotteryTable;
  Table<class ShouguoTable> shougou_table;
  Table<class SpecialIllustTable> special_illust_table;
  Table<class TimeManageTable> time_manage_table;
  Table<class WebViewTable> web_view_table;
};

}  // namespace Manager
