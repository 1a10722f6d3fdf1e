/*
 * Reads the campaign window's titles with their pages and picks the one to show. Titles keep the
 * order of the reply, which matters because the choice begins with the first. The choice is made
 * anew at each call, as it depends on the server's clock.
 */
#include "data/campaigns/campaign_page_info.h"

#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager::Campaign {

using JsonExtension::GetInt;
using Title = CampaignPageInfo::TitleInfo;

static std::string TextOf(const Json& data, std::string_view key) { return data.Has(key) ? data[key].ToText() : ""; }

static CampaignPageInfo::ChildInfo ReadPage(const Json& data) {
  return {.OrderNo = GetInt(data, "no"),
          .StartTime = Reply::ToDate(data["start_time"]),
          .EndTime = Reply::ToDate(data["end_time"]),
          .LinkId = LinkId(GetInt(data, "type")),
          .LinkOption = TextOf(data, "value"),
          .BannerImageFileName = TextOf(data, "banner_image"),
          .ButtonText = TextOf(data, "button_text"),
          .PickupCharaId = PickUpCharaId(data.Int("pickup_chara_id", 0)),
          .FukkokuFlag = data.Int("fukkoku_flag", 0)};
}

static Title ReadTitle(const Json& data) {
  return {.CampaignId = CampaignId(GetInt(data, "campaign_page_title_id")),
          .StartTime = Reply::ToDate(data["start_time"]),
          .EndTime = Reply::ToDate(data["end_time"]),
          .HomeButtonFileName = TextOf(data, "button_image"),
          .BgFileName = TextOf(data, "background_image"),
          .LogoFileName = TextOf(data, "logo_image"),
          .CampaignPages = Reply::ToList(data["campaign_pages"].Items(), ReadPage)};
}

CampaignPageInfo::CampaignPageInfo(const Json& reply) {
  for (const Json& data : Reply::ItemsOf(reply, "campaign_page_titles")) {
    Title title = ReadTitle(data);
    // Compared as the list grows, so each title is checked against all before it.
    if (FindRow(titles, &Title::CampaignId, title.CampaignId))
      throw JsonError(fmt::format("campaign title {} is listed twice", int(title.CampaignId)));
    titles.push_back(std::move(title));
  }
}

const Title& CampaignPageInfo::GetActiveCampaignList() const {
  const Title* choice = nullptr;
  for (const Title& title : titles) {
    // A choice whose id is None is given up for whatever title follows, even one that has ended.
    const bool hasChoice = choice && choice->CampaignId != CampaignId::None;
    // Say the first title starts on the 10th. One that starts on the 1st but has ended is passed
    // over, and one that starts on the 5th and still runs replaces it. At equal starts the earlier
    // entry stays.
    if (!hasChoice || (title.StartTime < choice->StartTime && ServerNow() <= title.EndTime)) choice = &title;
  }
  return OrEmpty(choice);
}

}  // namespace Manager::Campaign
