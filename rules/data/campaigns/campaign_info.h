// CampaignInfo: the campaigns that the server has announced to the player, in the order of its reply.
#pragma once

#include "core/date_time.h"

class Json;

namespace Manager {

// The campaigns that the client knows; a reply may bring others.
enum class CampaignType : int32_t {
  OpenMainStory = 7,  // value1: its first chapter; value2: its last, or 0 for just one
  RikaidoItemDropUp = 9,
  OpeenEventStory = 11,  // value1: 1 for event stories, 2 for login stories; value2: the chapter
  Omikuji,
  WelcomeCampaign = 16,
  VoiceCampaign,
  CollectItem = 19,
};

class CampaignInfo {
 public:
  struct Info {
    int id = 0;
    CampaignType type{};
    DateTime start_time, end_time;
    int value1 = 0, value2 = 0, value3 = 0;  // the meaning of these and the next members depends on the type
    DateTime date1;
    std::string text;

    bool CheckOpen() const;
  };

  CampaignInfo() = default;
  explicit CampaignInfo(const Json& reply);

  // ---- campaigns that are open now
  std::pair<bool, Info> GetCampaign(CampaignType type) const;  // whether there is one, and the first
  std::pair<bool, Info> GetOpenWelcomeCp() const { return GetCampaign(CampaignType::WelcomeCampaign); }
  bool IsStoryCampaignOpen() const;  // whether any opens or recommends stories
  bool IsOpenEventStory() const { return GetCampaign(CampaignType::OpeenEventStory).first; }
  std::vector<Info> GetOpenEventStoryList() const;
  bool IsCampaignEventStoryChapterId(int chapterId) const;
  // type: 0 for event stories, 1 for login stories (one less than value1).
  bool IsOpenCampaignEventStoryChapterIdAndType(int chapterId, int type) const;

  // ---- campaigns that are listed, whatever their period
  bool CheckCampaign(CampaignType campaign) const;  // also true while the welcome campaign recommends stories
  bool IsCampaignEventStoryChapterIdAndType(int chapterId, int type) const;
  // The lowest and the highest chapter of the main story that campaigns open; 0 if none does.
  int GetOpenMainStoryFirstChapterId() const;
  int GetOpenMainStoryLastChapterId() const;

  std::vector<Info> campaignList;
};

}  // namespace Manager
