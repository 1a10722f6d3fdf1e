// Names and numbers that many features share. A pattern is filled by Format(Util::card_icon_prefix, id); a name that
// ends in "_" is completed with an id.
#pragma once

#include "util/ids.h"

namespace Util {

// ---- item, title and reward pictures
constexpr std::string_view item_icon_prefix = "item_icon-{0}";
// The kind is joined with an underscore here but with a hyphen in item_icon_prefix: item 7 gives
// "item_icon_outline_7" beside "item_icon-7". Neither name can be made from the other by adding to
// its end.
constexpr std::string_view item_icon_outline_prefix = "item_icon_outline_{0}";
constexpr std::string_view item_frame_prefix = "item_icon-frame_{0}";
constexpr std::string_view item_frame_count_prefix = "item_icon-frame_count_{0}";
constexpr std::string_view item_set_icon_prefix = "item_shop_set_icon_{0}";
constexpr std::string_view item_shop_voice_icon_prefix = "item_shop_voice_icon_{0}";
// The constant and the picture use different words, so a search for one doesn't find the other.
// The constant can be renamed freely, but the text has to match the picture.
constexpr std::string_view characteristic_icon_prefix = "tokusei_icon_{0}";
// The spelling inside the quotes, "mahousya", is what counts at run time; bringing it in line with
// the constant's "mahousha" would ask for another picture.
constexpr std::string_view mahousha_item_icon_prefix = "mahousya_item_icon_{0}";
// From here to love_voice_reward the names are whole: no placeholder and no "_" at the end, so
// they are used as they stand, without an id.
constexpr std::string_view exp_icon = "item_icon_exp";
constexpr std::string_view stamina_limit_icon = "item_icon_tplimitup";
constexpr std::string_view item_icon_rewardvoice = "reward_voice_icon";
constexpr std::string_view event_scenario_reward = "item_icon_event";
constexpr std::string_view event_scenario_all_reward = "item_icon_event_all";
constexpr std::string_view love_story_reward = "item_icon_lovestory";
constexpr std::string_view love_voice_reward = "item_icon_lovevoice";
constexpr std::string_view shougou_icon_prefix = "syougou_icon_{0}";
constexpr std::string_view shougou_item_icon = "shougou_item_icon";

// ---- home, news and log pictures
constexpr std::string_view bg_icon = "home_bg_icon_";
// Begins with the whole of bg_icon, and the "s_" before the id tells them apart: 4 gives
// "home_bg_icon_s_4" here and "home_bg_icon_4" there.
constexpr std::string_view bg_icon_small = "home_bg_icon_s_";
// A std::string_view has no + operator of its own before C++26, so the id is added through a
// std::string or a format call; 12 gives "login_event_bg_12".
constexpr std::string_view login_event_bg = "login_event_bg_";
constexpr std::string_view oyairai_banner = "oyairai_banner_";
constexpr std::string_view atlas_voice_loginbonus = "voice_loginbonus";
constexpr std::string_view chara_scenario_bg = "mini_chara_room_";
constexpr std::string_view log_icon_sheet = "log_charaicon";
constexpr std::string_view log_icon = "log_icon_";
constexpr std::string_view chara_manga_icon = "chara_manga_icon_";
constexpr std::string_view manga_illust = "manga_illust_";

// ---- story scripts and story-select pictures
constexpr std::string_view login_story_script = "scenario_login_";
// Two values, in this order: 12 and 3 give "scenario_card_12-3". The hyphen keeps the pair 1 and
// 23 apart from 12 and 3, so it mustn't be dropped.
constexpr std::string_view card_story_script_name = "scenario_card_{0}-{1}";
constexpr std::string_view event_story_script_name = "scenario_event_{0}-{1}";
constexpr std::string_view love_story_script_name = "scenario_love_{0}-{1}";
constexpr std::string_view ikusei_story_script_name = "iku_epi_{0}";
constexpr std::string_view caulis_story_script_name = "caulis_story_{0}-{1}";
constexpr std::string_view caulis_mini_talk_script_name = "scenario_minitalk_{0}-{1}";
constexpr std::string_view chara_story_card_icon = "story_select_card_";
constexpr std::string_view event_scenario_icon_prefix = "scenario_event_icon_{0}";
constexpr std::string_view event_campaign_scenario_icon_prefix = "scenario_campaign_icon_{0}";
constexpr std::string_view event_scenario_logo_prefix = "scenario_event_logo_{0}";
constexpr std::string_view miniTalk_icon_sheet = "minitalk_icon_sheet";
constexpr std::string_view miniTalk_icon = "minitalk_icon_";
constexpr std::string_view miniTalk_icon_tutorial_spot = "minitalk_tutorial_spot_icon_";
constexpr std::string_view miniTalk_icon_7th = "minitalk_icon_7th_{0}";

// ---- missions, disasters, reports and forging
constexpr std::string_view mission_stage_icon = "mission_stage_icon_";
// The shortest of a family: mission_stage_icon, mission_stage_banner, mission_stage_mini_icon and
// mission_stage_batch begin with the same text. What follows must therefore be the id alone, as in
// "mission_stage_5", and a search by this beginning finds the others too.
constexpr std::string_view mission_stage = "mission_stage_";
constexpr std::string_view mission_stage_banner = "mission_stage_banner_";
constexpr std::string_view mission_chara_template = "mission_chara_";
constexpr std::string_view mission_yakusai_template = "mission_yakusai_";
constexpr std::string_view mission_stage_mini_icon = "mission_stage_mini_icon_";
constexpr std::string_view mission_hint_talk_stage_icon = "mission_hint_talk_stage_icon_";
constexpr std::string_view mission_story_title_butai = "mission_story_title_butai_";
constexpr std::string_view mission_start_butai = "mission_start_butai_";
constexpr std::string_view mission_stage_batch = "mission_stage_name";
constexpr std::string_view medal_effect = "medal_effect_";
constexpr std::string_view medal_effect_rival = "medal_effect_rival_";
constexpr std::string_view mission_medal_sprite_prefix = "medal_icon_{0}";
// Two values with an underscore between: 4 and 1 give "reward_lottery_4_1". Swapped values make
// another well-formed name, so a mix-up isn't noticed here.
constexpr std::string_view reward_lottery_prefix = "reward_lottery_{0}_{1}";
constexpr std::string_view yakusai_banner = "yakusai_banner_";
constexpr std::string_view yakusai_event_banner = "yakusai_event_banner_";
constexpr std::string_view mission_basic_effect = "mission_basic_effect";
// The digit belongs to the name. There is no "_" before it, so mission_bg1 to mission_bg3 are
// three fixed names and not one name completed with an id.
constexpr std::string_view mission_bg1 = "mission_bg1";
constexpr std::string_view mission_bg2 = "mission_bg2";
constexpr std::string_view mission_bg3 = "mission_bg3";
constexpr std::string_view report_bg = "report_bg_";
constexpr std::string_view report_spot_illust = "report_spot_illust_";
constexpr std::string_view report_frame = "report_frame";
// The 1 is fixed and the id comes after it: id 5 gives "report_frame_1_5", and report_frame_2
// gives "report_frame_2_5". The plain report_frame above takes no id at all.
constexpr std::string_view report_frame_1 = "report_frame_1_";
constexpr std::string_view report_frame_2 = "report_frame_2_";
constexpr std::string_view forging_place_icon = "forging_place_icon_";
constexpr std::string_view forging_place = "forging_place_";
constexpr std::string_view country_select_effect = "glo_stage_";

// ---- cards, special illustrations and draws
constexpr std::string_view card_illust = "card_illust_";
constexpr std::string_view card_illust_frame = "card_illust_fr_";
constexpr std::string_view card_illust_name_prefix = "card_illust_fr_name_{0}";
constexpr std::string_view card_illust_icon_prefix = "card_illust_icon_{0}_{1}";
// The file ending is part of the pattern, so the caller adds none: card 12 gives
// "card_movie_12.mp4". The effect pattern below has no ending.
constexpr std::string_view CARD_MOVIE_NAME = "card_movie_{0}.mp4";
constexpr std::string_view CARD_EFFECT_NAME = "card_eff_{0}";
constexpr std::string_view special_illust_icon = "special_illust_icon_";
constexpr std::string_view special_illust_icon_small = "special_illust_icon_small_";
constexpr std::string_view special_illust = "special_illust_";
// Nothing separates the two values: 12 and 3 give "special_illust_movie_123.mp4", and so do 1 and
// 23. The pair is only clear if the second value can't be taken for digits of the first. An empty
// second value leaves just the first before ".mp4".
constexpr std::string_view SPECIAL_ILLUST_MOVIE_NAME = "special_illust_movie_{0}{1}.mp4";
constexpr std::string_view SPECIAL_ILLUST_EFFECT_NAME = "special_illust_eff_{0}{1}";
constexpr std::string_view card_icon_prefix = "card_icon_{0}";
constexpr std::string_view mission_chara_icon_prefix = "kakusei_chara_icon_{0}";
constexpr std::string_view card_banner = "card_banner_";
constexpr std::string_view card_voice_name = "card_voice_{0}_{1}_{2}";
constexpr std::string_view gacha_grad_top = "gacha_grad_top";
constexpr std::string_view gacha_grad_bottom = "gacha_grad_bottom";
constexpr std::string_view imgfont_gachatext = "imgfont_gachatext_v2";

// ---- training spots and training screens
constexpr std::string_view resin_highlight_icon_prefix = "spot_icon_{0}";
constexpr std::string_view resin_icon_prefix = "spot_icon_b_{0}";
constexpr std::string_view resin_square_icon_prefix = "spot_list_thumb_{0}";
// Ends in "_" while the three names above hold a placeholder, so the id has to be added to it and
// not formatted in.
constexpr std::string_view resin_ex_square_icon = "spot_select_icon_";
constexpr std::string_view iku_part_banner = "ikusei_part_";
constexpr std::string_view ikusei_junbi_haikei = "ikusei_junbi_haikei";
constexpr std::string_view yogensyo_kakusei_prefix = "yogensyo_kakusei_{0}";

// ---- mana-stone shop and packs
constexpr std::string_view mana_shop_illust_prefix = "manashop_illust_{0}";
constexpr std::string_view mana_shop_banner_prefix = "manashop_banner_{0}";
constexpr std::string_view mana_shop_passes_prefix = "manashop_pass_{0}";
// The slash makes this a path: "sale" gives "manashop/sale". The names around it are single names
// without a folder.
constexpr std::string_view mana_shop_passes_detail_url_file = "manashop/{0}";
constexpr std::string_view mana_shop_special_banner_prefix = "manashop_special_{0}";
constexpr std::string_view rank_pack_banner = "rank_pack_banner";
constexpr std::string_view archive_pack_banner = "archive_pack_banner";
constexpr std::string_view pack_base_icon_prefix = "pack_base_icon_{0}";
constexpr std::string_view pack_notification_banner_prefix = "pack_notification_banner_{0}";
constexpr std::string_view pack_home_banner = "pack_home_banner";
constexpr std::string_view archive_home_banner = "archive_home_banner";

// ---- events and campaigns
constexpr std::string_view event_main_bg = "event_main_bg_";
constexpr std::string_view event_campaign_main_bg = "campaign_main_bg_";
constexpr std::string_view event_logo_prefix = "event_logo_{0}";
constexpr std::string_view event_campaign_logo_prefix = "campaign_logo_{0}";
constexpr std::string_view event_home_button_prefix = "home_event_top_{0}";
constexpr std::string_view event_banner = "event_banner_";
constexpr std::string_view event_jinei_team = "event_jinei_team_{0}_{1}";
constexpr std::string_view event_bg_dungeon = "event_bg_dungeon_{0}";
constexpr std::string_view event_bg_tower = "bg_tower";
// The id sits in the middle, so it can't be added at the end: 4 gives "beast_4_idle".
constexpr std::string_view caulis_beast_template = "beast_{0}_idle";
constexpr std::string_view multiple_select_event_banner_prefix = "multiple_select_event_banner_{0}";
constexpr std::string_view atlas_collect_item_cp = "raise_cp";
constexpr std::string_view collect_item_bg = "raise_cp_background_{0}";
constexpr std::string_view collect_item_logo = "raise_cp_logo_{0}";
constexpr std::string_view collect_item_item = "raise_cp_item_{0}";
constexpr std::string_view collect_item_homeicon = "raise_cp_homebutton_{0}";
constexpr std::string_view atlas_voice_cp = "voice_cp";
constexpr std::string_view voice_cp_logo = "voice_cp_logo_{0}";
constexpr std::string_view voice_cp_background = "voice_cp_background_{0}";
constexpr std::string_view voice_cp_button = "voice_cp_button_{0}";
// The text is "myroom_bg", nothing like the constant's name; whoever changes or removes that
// picture affects this constant too.
constexpr std::string_view stamp_rally_bg = "myroom_bg";
constexpr std::string_view story_rally_food_icon_prefix = "story_rally_food_{0}";
constexpr std::string_view story_group_first_reward_name = "story_group_first_reward_{0}";

// ---- cooking
constexpr std::string_view cooking_bg = "cooking_bg_{0}{1}";
// A whole name. The constant cooking_bg above is the pattern with "_" and two values run together,
// so the two constants mustn't be mixed up.
constexpr std::string_view cooking_top_bg = "cooking_bg";
constexpr std::string_view cooking_resin_icon_prefix = "cooking_resin_icon_{0}";
constexpr std::string_view cooking_training_icon_prefix = "cooking_training_icon_{0}";
constexpr std::string_view cooking_yakusai_icon_prefix = "cooking_yakusai_icon_{0}";
constexpr std::string_view cooking_practice_icon = "cooking_practice_icon";
constexpr std::string_view cooking_eventstage_icon = "cooking_eventstage_icon";
constexpr std::string_view cooking_food_icon_prefix = "cooking_food_{0}";
constexpr std::string_view cooking_mark_prefix = "cooking_mark_{0}";
constexpr std::string_view kitchen_bg = "kitchen_bg";

// ---- characters
constexpr std::string_view chara_fukidashi_sheet = "chara_fukidashi_spr";
constexpr std::string_view chara_fukidashi = "chara_fukidashi_{0}";
constexpr std::string_view mini_chara_img_7th_stand_name = "common_chara_7th_stand_{0}";
constexpr std::string_view mini_chara_img_7th_broomride_name = "common_chara_7th_broomride_{0}";
constexpr std::string_view common_icon_chara = "common_icon_chara_{0}";

// ---- sounds and music
constexpr std::string_view voicecp_complete_se = "voicecp_complete_se";
constexpr std::string_view elevator_shine_se = "elevator_shine_se";
constexpr std::string_view elevator_bell_se = "elevator_bell_se";
constexpr std::string_view elevator_open_se = "elevator_open_se";
constexpr std::string_view rally_enter_se = "rally_enter_se";
constexpr std::string_view rally_tap_se = "rally_tap_se";
constexpr std::string_view rally_storygroup_select_se = "rally_storygroup_select_se";
constexpr std::string_view rally_thought_select_se = "rally_thought_select_se";
constexpr std::string_view rally_choices_unlock_se = "rally_choices_unlock_se";
constexpr std::string_view rally_peek_se = "rally_peek_se";
constexpr std::string_view rally_blindfold_se = "rally_blindfold_se";
constexpr std::string_view rally_goalwindow_popup_se = "rally_goalwindow_popup_se";
constexpr std::string_view rally_clearwindow_popup_se = "rally_clearwindow_popup_se";
// The id goes before the "_se" ending: 2 gives "rally_storygroup_start_2_se". This and the end
// sound below are the two names in this group that need an id.
constexpr std::string_view rally_storygroup_start_se = "rally_storygroup_start_{0}_se";
constexpr std::string_view rally_storygroup_end_se = "rally_storygroup_end_{0}_se";
constexpr std::string_view rally_minigame_start_cutin_se = "rally_minigame_start_cutin_se";
constexpr std::string_view rally_minigame_tap_se = "rally_minigame_tap_se";
constexpr std::string_view minigame_countdown_se = "minigame_countdown_se";
constexpr std::string_view pourtea_se = "pourtea_se";
constexpr std::string_view minigame_big_success_se = "minigame_big_success_se";
constexpr std::string_view minigame_success_se = "minigame_success_se";
constexpr std::string_view minigame_finish_se = "minigame_finish_se";
constexpr std::string_view minigame_tea_bgm = "minigame_tea_bgm";
constexpr std::string_view record_bgm = "record_bgm";
constexpr std::string_view cooking_window_popup_se = "cooking_window_popup_se";

// ---- numbers
constexpr int result_max_display_digit = 7;
// Being negative, these can't be mistaken for a row counted from 0. Test for them before using the
// value as an index.
constexpr int party_null_card = -1, party_friend_card = -2, party_tutorial_spot_card = -3;  // in place of a card's row
constexpr int TABLE_ROW_INACTIVE = 0;
constexpr float HOME_SCREEN_FADE_TIME = 0.2f;
constexpr int MainCharacterCount = 21, CountryCount = 5;
// The same number as party_null_card, so a comparison can't tell the two meanings apart.
constexpr int InvalidValue = -1;
// The position carries the meaning: [0] is 15 for music, [1] is 50 for voices, [2] is 30 for
// effects. Putting the entries in another order swaps the volumes.
constexpr int DefaultValueSoundSetting[] = {15, 50, 30};  // per cent: music, voices, effects

// ---- places and weather of the stages, by their number less one
constexpr std::string_view weatherList[] = {"快晴", "晴れ", "曇り", "雨", "強風", "雪", "雷", "嵐", "虹"};
// The number starts at 1 and the index at 0: place 6 is placeList[5], "橋(川)". The valid numbers
// are 1 to 8 here and 1 to 9 for weatherList; 0 or a higher number would read outside the array,
// so check it first.
constexpr std::string_view placeList[] = {"遺跡", "洞窟", "墓地", "森", "草原", "橋(川)", "湖", "教会(外観)"};

// ---- ids with a role of their own
constexpr Manager::ItemID en{1}, mana_ishi{2}, mana_ishi_paid{3}, tp_recover_l{4}, tp_recover_m{5}, tp_recover_s{6},
    mp_recover_l{7}, mp_recover_m{8}, mp_recover_s{9}, event_open_key{16}, mission_point{17}, phonograph_ticket{21},
    droplet_item{22}, only_event_open_key{10413}, vote_item{11000}, box_gacha_icon{12000}, bingo_item{13000},
    dungeon_item{14000}, caulis_key{14002}, caulis_masic_ball{14003}, caulis_contact_recovery{14004},
    premium_stone{20000}, duo_bracelet{100001};
// These numbers have their own count apart from the items': 3 is GranvelResinId here and
// mana_ishi_paid there. Passing a bare int loses which of the two is meant.
constexpr Manager::ResinId GranvelResinId{3}, ObservatoryResinId{16}, OldMagicalHouseResinId{23},
    MagicalHouseResinId{24};

}  // namespace Util
