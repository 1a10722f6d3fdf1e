/*
 * Builds the sage's report from a server reply and shares a picture of it. Init requests the data;
 * a failure destroys the object, a success starts SetReport. That coroutine first loads all
 * pictures, then fills both pages through the Set methods without waiting, and finally shares what
 * the camera sees and destroys the object. The Set methods need the loaded resources and the
 * store's tables, and put replacement texts where the player has no records yet.
 */
#include "home/menu/report/create_profile_texture.h"

#include <numeric>

#include "cards/training/detail/card_portrait.h"
#include "core/text.h"
#include "data/cards/my_card.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "engine/draw/camera.h"
#include "figures/icons/partner_card_pinch.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "resources/resource_manager.h"
#include "resources/sharing.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;
using namespace SageReportProfile;
using IntExtension::ToSeparate;

constexpr auto unknown = "？";

// Two look-alike characters occur as the separator, so both are made the same before the search.
// "春祭り～花の宴～" becomes "春祭り". Without a separator, find returns npos and substr keeps the whole
// name.
std::string SageReportProfile::GetEventNameIn13Words(std::string_view name) {
  const std::string uniform = Strings::Replace(name, "～", "〜");
  return uniform.substr(0, uniform.find("〜"));
}

// Breaks the line after the first "】": "【花】名前" becomes "【花】\n名前". A name without the bracket gets
// the break at its start, so it still stands on the second line. bracket.size() counts bytes, as
// insert does.
std::string SageReportProfile::GetMissionCharaNameIn2Line(std::string_view name) {
  constexpr std::string_view bracket = "】";
  const size_t found = name.find(bracket);
  return std::string(name).insert(found == name.npos ? 0 : found + bracket.size(), "\n");
}

// Adds the values up as it goes: {2, 3, 5} has the sum 10 and gives 0.2, 0.5 and 1. A sum of 0
// returns early, which avoids a division by zero. The values are expected not to be negative, or
// the shares would no longer rise.
std::vector<float> SageReportProfile::PieFills(std::span<const int> values) {
  const int sum = std::reduce(values.begin(), values.end());
  if (sum <= 0) return {};
  std::vector<float> fills;
  for (int reached = 0; const int value : values) fills.push_back(float(reached += value) / float(sum));
  return fills;
}

static void CreatePieChart(const std::vector<Ref<Image>>& segments, std::vector<int> values) {
  // Makes both lengths equal, so that fills[i] stays in range. Missing values become 0; surplus
  // ones are dropped and don't count in the sum.
  values.resize(segments.size());
  const std::vector<float> fills = PieFills(values);
  for (size_t i = 0; i < segments.size(); ++i)
    segments[segments.size() - 1 - i]->SetFillAmount(fills.empty() ? 0 : fills[i]);
}

void CreateProfileTexture::Init() {
  ApiManager::Instance()->Post(SageReportInfoAPI(), {*this, [this] { StartTask(SetReport(*Store().sageReportInfo)); }},
                               {*this, [this] { Destroy(object); }});
}

// The report is taken by value, so the coroutine has its own copy while it waits, whatever happens
// to the one in the store.
Task<> CreateProfileTexture::SetReport(Report report) {
  // Lives until the coroutine ends, and so covers both the loading and the sharing.
  const LoadingScreen untilShared;
  using enum ResourceManager::FileType;
  ResourceManager& resources = *ResourceManager::Instance();
  const int spot = report.training_info.max_play_count_resin_id, character = report.home_character_info.character_id;
  const int form = report.home_character_info.mission_char_id;
  const CharacterCardTable::Info card = Store().character_card_table->GetInfo(
      Store().my_card->GetCardInfo(Store().user_training_data->home_card_id)->card_id);
  // One list serves both the loading and the showing below, so the names can't differ between the
  // two.
  const std::pair<Ref<Image>, std::string> pictures[] = {{bg, fmt::format("report_bg_{}", spot)},
                                                         {spotIconImage, fmt::format("spot_icon_b_{}", spot)},
                                                         {spotIllustImage, fmt::format("report_spot_illust_{}", spot)},
                                                         {characterIcon, fmt::format("report_chara_{}", character)}};

  ResourceManager::Resources needed;
  const CardPictureNames art(card);
  // Only loaded here; cardIllust shows the card later.
  for (const std::string& name : {art.illust, art.frame, art.namePlate, art.emblem}) needed.emplace_back(name, Sprite);
  for (const auto& [image, name] : pictures) needed.emplace_back(name, Sprite);
  // 0 means that there is no mini character, so there is nothing to load.
  if (form != 0) needed.emplace_back(fmt::format("mission_chara_{}", form), Object);
  co_await resources.LoadMultipleByListAsync(std::move(needed));
  // Has to finish before GetSpriteDirect, which fetches the frames without waiting.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("report_frame");

  frame1->SetSprite(resources.GetSpriteDirect(fmt::format("report_frame_1_{}", character)));
  frame2->SetSprite(resources.GetSpriteDirect(fmt::format("report_frame_2_{}", character)));
  for (const auto& [image, name] : pictures) ShowSprite(*image, name);
  SetUserInfo(report.user_info);
  SetTraining(report.training_info);
  SetStories(report.scenario_info);
  SetDisasters(report.disaster_info);
  SetRightPageComment(report.home_character_info);
  cardIllust->Show(card);
  SetMissionChara(form);

  // Awaited before Destroy, because the camera that takes the picture belongs to this page.
  co_await Util::ShareToSocialMediaWithScreenShot("賢者レポートを作成しました🧙 #るみばね #るみばね7周年", 1280, 720,
                                                  profileCamera);
  Destroy(object);
}

// ---- the left page

void CreateProfileTexture::SetUserInfo(const Report::UserInfo& info) {
  nameText->SetText(info.user_name);
  loginDayCountText->SetText(fmt::format("{}日", info.user_login_day));
  rankText->SetText(std::to_string(info.user_rank));
  createdTimeText->SetText(info.created_time);
}

void CreateProfileTexture::SetTraining(const Report::TrainingInfo& info) {
  // The table is asked only if there is data, since the id has no meaning otherwise.
  spotNameText->SetText(info.isHaveData ? Store().resin_table->GetInfo(ResinId(info.max_play_count_resin_id)).name
                                        : unknown);
  spotTimeText->SetText(info.isHaveData ? fmt::format("訪れた回数：{}回", info.max_play_count)
                                        : "まだ育成をしたことはない");
}

void CreateProfileTexture::SetStories(const Report::ScenarioInfo& info) {
  maxReadStoryText->SetText(fmt::format("{}/{}", info.allReadCount, info.allUnlockedCount));
  // Event stories count as main stories here, while the pie gives them their own segment. The pie
  // shows shares of the stories read: 40 main, 10 event and 50 character stories give fills of
  // 0.4, 0.5 and 1.
  mainStoryCountText->SetText(
      fmt::format("{}/{}", info.mainReadCount + info.eventReadCount, info.mainUnlockedCount + info.eventUnlockedCount));
  charaStoryCountText->SetText(fmt::format("{}/{}", info.characterReadCount, info.characterUnlockedCount));
  CreatePieChart(storyPie, {info.mainReadCount, info.eventReadCount, info.characterReadCount});
}

void CreateProfileTexture::SetDisasters(const Report::DisasterInfo& info) {
  // Drawn before the check, so that a player without wins gets an empty pie rather than the
  // layout's own fill.
  CreatePieChart(disasterPie, info.win_counts);
  if (!info.isHaveData || info.max_win_count <= 0) {
    maxWinCntText->SetText(unknown);
    maxWinDisasterEventText->SetText("まだ厄災を討伐したことは\nない");
    return;
  }
  const std::string event =
      GetEventNameIn13Words(Store().eventTable->GetEventName(EventId(info.max_win_count_event_id)));
  // This is the total over all events; the last text gives the count for the best event alone.
  maxWinCntText->SetText(ToSeparate(info.total_win_count) + "体");
  maxWinDisasterEventText->SetText("最も厄災を倒したイベント：\n" + event);
  maxWinDisasterEventDisasterCntText->SetText(ToSeparate(info.max_win_count) + "体の厄災を討伐した。");
}

// ---- the right page

void CreateProfileTexture::SetRightPageComment(const Report::HomeCharacterInfo& info) {
  const SageReportCommentTable& comments = *Store().sageReportCommentTable;
  const std::string& name = Store().chara_info_table->GetCharaInfo(CharaId(info.character_id)).chara_name;
  homeCharacterIkuTitleText->SetText(name + "と心を繋いだ回数");
  characterCommentText->SetText(comments.GetStarAndComment(ReportCommentType::Character, info.character_id).second);
  // Characters above mainCharaCount have no training records, so fixed comments replace the counts
  // and ratings. The title and the general comment above are for everyone.
  if (info.character_id > mainCharaCount) return SetOtherCharacterComment(info.character_id);

  const bool hasTrained = info.training_count > 0;
  homeCharacterIkuCountText->SetText(hasTrained ? fmt::format("{}回", info.training_count)
                                                : name + "とはまだ\n心を繋いだことがないようだ");
  // mission_char_id is looked up only after at least one training.
  homeCharacterMissionMostText->SetText(
      hasTrained ? GetMissionCharaNameIn2Line(
                       Store().mission_character_table->GetInfo(MissionCharaId(info.mission_char_id)).name)
                 : unknown);
  // The table turns a value into a number of stars and a comment. A count of 3 lights the first
  // three images of the row.
  const auto rate = [&](ReportCommentType type, int value, Text& text, const std::vector<Ref<Object>>& stars) {
    const auto [count, comment] = comments.GetStarAndComment(type, value);
    text.SetText(comment);
    ShowFirst(stars, count);
  };
  rate(ReportCommentType::Affection, info.affection, *affectionText, affectionStarImages);
  rate(ReportCommentType::Understanding, info.understanding_count, *understandingText, understandingStarImages);
}

void CreateProfileTexture::SetOtherCharacterComment(int character) {
  using enum SageReportCommentTable::CommentType;
  const SageReportCommentTable& comments = *Store().sageReportCommentTable;
  homeCharacterIkuCountText->SetText(comments.GetOtherCharaComment(OtherCharacterIkuseiCountComment, character));
  homeCharacterMissionMostText->SetText(comments.GetOtherCharaComment(OtherCharacterMiniCharaComment, character));
  affectionText->SetText(comments.GetOtherCharaComment(Affection, character));
  understandingText->SetText(comments.GetOtherCharaComment(Understanding, character));
  // There is no rating to show, so both rows of stars are cleared.
  ShowFirst(affectionStarImages, 0);
  ShowFirst(understandingStarImages, 0);
}

void CreateProfileTexture::SetMissionChara(int miniCharaId) {
  constexpr float scale = 11;
  // Stands before the early return, because it must also hide the icon when a figure takes its
  // place.
  characterIcon->object.SetActive(miniCharaId == 0);
  if (miniCharaId == 0) return;
  // Relies on SetReport having loaded this character's object.
  if (Z8MiniKyara* figure = ResourceManager::Instance()->InstantiateMiniKyaraDirect(
          MissionCharaId(miniCharaId), miniCharaTrans.Get(), {scale, scale, scale}, {}, false))
    figure->SetAnimatorSpeed(0);
}

// No code here assigns these references, so a new one has to be listed too.
void CreateProfileTexture::Describe(Description& d) {
  using T = CreateProfileTexture;
  d.Members<&T::profileCamera, &T::bg, &T::frame1, &T::frame2, &T::spotIconImage, &T::spotIllustImage, &T::nameText,
            &T::loginDayCountText, &T::rankText, &T::createdTimeText, &T::spotNameText, &T::spotTimeText,
            &T::maxReadStoryText, &T::mainStoryCountText, &T::charaStoryCountText, &T::maxWinCntText,
            &T::maxWinDisasterEventText, &T::maxWinDisasterEventDisasterCntText, &T::storyPie, &T::disasterPie>();
  d.Members<&T::cardIllust, &T::homeCharacterIkuTitleText, &T::homeCharacterIkuCountText,
            &T::homeCharacterMissionMostText, &T::affectionText, &T::understandingText, &T::characterCommentText,
            &T::affectionStarImages, &T::understandingStarImages, &T::miniCharaTrans, &T::characterIcon>();
}
