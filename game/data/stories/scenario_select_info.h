// ScenarioSelectInfo: which stories the player has unlocked, and which of those are still unread, as the server
// reports.
//
// A story counts as read unless it is listed as unread, so locked stories count as read, too.
#pragma once

#include "core/contains.h"
#include "util/ids.h"

class Json;

namespace Manager {
enum class MainScenarioChapterId : int32_t;
}

namespace Manager::HomeData {

class ScenarioSelectInfo {
 public:
  using Ids = std::vector<int>;

  ScenarioSelectInfo() = default;
  explicit ScenarioSelectInfo(const Json& data) { UpdateInfo(data); }

  // ---- what the server says
  // Replaces the lists of those kinds of stories that the reply's "scenario_status" contains.
  void UpdateInfo(const Json& data);
  void AddInfo(const Json& data);  // adds the stories that a popup announces, if they aren't known
  void UpdateAffectionInfo(const Json& data);
  void UpdateLastMainUnlocked();  // computes lastUnlockMainChapter_id from the player's rank

  // ---- the badge of the story tab
  void UpdateIsNew();
  bool is_new() const { return isNew; }

  // ---- the main story
  bool MainIsUnlock(int id) const { return Contains(main.unlocked, id); }
  // Locked stories only count as read while there is no unread story at all.
  bool MainIsRead(int id) const;
  bool IsCampaignUnlocked(int id) const { return Contains(main.campaign_unlocked, id); }
  bool IsMainCampaignUnlockedIds() const { return !main.campaign_unlocked.empty(); }
  const Ids& GetMainUnlockIds() const { return main.unlocked; }
  const Ids& GetMainUnreadIds() const { return main.unread; }
  Ids GetMainLockedAndReadedIds() const { return {}; }  // always empty; no screen uses it any more
  int GetMainLastUnlockeckId() const { return main.unlocked.empty() ? 0 : main.unlocked.back(); }
  // The position of the chapter's first locked story, from 0; also 0 if none is locked.
  int GetChapterFirstLockIndex(MainScenarioChapterId chapterId) const;
  // Returns whether the player has opened a part of a chapter that their rank hasn't reached yet.
  bool IsMainLockedAndReadedByChapterId(MainScenarioChapterId chapterId) const;
  int lastUnlockMainChapter_id = 0;  // the chapter that the player's rank has reached

  // ---- stories of characters
  bool CharaStoryIsUnlocked(int id) const { return Contains(card.unlocked, id); }
  bool CharaStoryIsRead(int id) const { return !Contains(card.unread, id); }
  const Ids& GetCharaUnlockIds() const { return card.unlocked; }
  const Ids& GetCharaUnreadIds() const { return card.unread; }
  bool MangaStoryIsUnlocked(MissionCharaId id) const { return Contains(manga.unlocked, int(id)); }
  bool MangaStoryIsRead(MissionCharaId id) const { return !Contains(manga.unread, int(id)); }
  const Ids& GetMangaUnreadIds() const { return manga.unread; }
  bool AffectionStoryIsUnlocked(int id) const { return Contains(affection.unlocked, id); }
  bool AffectionStoryIsRead(int id) const { return !Contains(affection.unread, id); }
  const Ids& GetAffectionUnreadIds() const { return affection.unread; }
  bool CheckResinEpiRead(int epi_id) const {
    return Contains(resin.unlocked, epi_id);
  }  // whether the player has read this episode of a training spot

  // ---- event stories
  bool EventStoryIsUnlocked(int id) const { return Contains(event.unlocked, id); }
  bool EventStoryIsRead(int id) const { return !Contains(event.unread, id) || EventStoryIsTimedOpen(id); }
  const Ids& GetEventUnlockIds() const { return event.unlocked; }
  Ids GetEventUnreadIds() const;  // without those that open later
  bool EventCampaignIsUnlocked(int id) const { return Contains(event.campaign_unlocked, id); }
  bool IsEventCampaignUnlockedIds() const { return !event.campaign_unlocked.empty(); }
  // Returns whether the server lists the story as archived. Such stories are for sale.
  bool EventArchivedIsSale(int id) const { return Contains(event.archived, id); }
  // Returns true while the story's date is still to come.
  bool EventStoryIsTimedOpen(int id) const;
  bool EventStoryIsSecretOpen(int id) const;  // whether the story is still announced as "coming soon"

  // ---- login stories
  bool LoginStoryIsUnlocked(int id) const { return Contains(login.unlocked, id); }
  bool LoginStoryIsRead(int id) const { return !Contains(login.unread, id); }
  const Ids& GetLoginStoryUnlockIds() const { return login.unlocked; }
  const Ids& GetLoginStoryUnreadIds() const { return login.unread; }
  bool LoginStoryCampaignIsUnlocked(int id) const { return Contains(login.campaign_unlocked, id); }
  bool IsLoginCampaignUnlockedIds() const { return !login.campaign_unlocked.empty(); }

  // ---- stories of the event modes
  bool CaulisStoryIsUnlocked(int id) const { return Contains(caulis.unlocked, id); }
  bool CaulisStoryIsRead(int id) const { return !Contains(caulis.unread, id); }
  const Ids& GetCaulisUnreadIds() const { return caulis.unread; }
  bool MiniTalkIsUnlocked(int id) const { return Contains(mini_talk.unlocked, id); }
  bool MiniTalkIsRead(int id) const { return !Contains(mini_talk.unread, id); }
  const Ids& GetMiniUnreadIds() const { return mini_talk.unread; }
  bool DevereruDuoDialogueIsUnlocked(int id) const { return Contains(duo_dialogue.unlocked, id); }
  bool DevereruDuoDialogueIsRead(int id) const { return !Contains(duo_dialogue.unread, id); }
  const Ids& GetDevereruDuoDialogueUnreadIds() const { return duo_dialogue.unread; }
  // Returns whether the player has unlocked the dialogue in the current reprint of its event.
  bool IsDevereruDuoDialogueCurrentMultipleReplay(int id) const { return Contains(duo_dialogue.current_replay, id); }
  bool StoryRallyScnarioIsUnlocked(int id) const { return Contains(story_rally.unlocked, id); }
  bool StoryRallyScnarioIsRead(int id) const { return !Contains(story_rally.unread, id); }
  Ids GetStoryRallyUnreadIds() const;  // without those that open later
  bool HasUnreadRallyStory(EventId event) const;
  // Returns whether the story was unlocked before the current event began, perhaps when the same event was held before.
  bool DevereruDuoDialogueIsOfFormerTurn(int id) const { return Contains(duo_dialogue.of_former_turns, id); }
  bool StoryRallyScenarioIsOfFormerTurn(int id) const { return Contains(story_rally.of_former_turns, id); }

  // ---- the event whose stories the welcome campaign recommends
  void UpdateEventWelcomeRecommendedIds(EventId id);
  const Ids& GetWelcomeRecommendedIds() const { return event.welcome_recommended; }
  bool WelcomeCampaignIsUnlocked() const { return !event.welcome_recommended.empty(); }
  // Returns whether the welcome campaign opens this story to the player; for a story that it doesn't recommend, returns
  // IsReadAsWelcomeCP(). isCheckEventUnlockedIds: returns false for a recommended story that the player owns anyway.
  bool WelcomeCampaignIsUnlocked(int id, bool isCheckEventUnlockedIds) const;
  bool WelcomeCampaignIsUnlockedEventId(EventId eventId) const;
  void UpdateIsReadAsWelcomeCP(bool value) { is_read_as_welcome_cp = value; }
  bool IsReadAsWelcomeCP() const { return is_read_as_welcome_cp; }

 private:
  // The ids of one kind of story. No kind uses all of these lists.
  struct Lists {
    Ids unlocked, unread, campaign_unlocked, archived, welcome_recommended, current_replay, of_former_turns;
  };
  struct Format;  // describes how replies name the kinds and their lists

  Lists main, card, manga, event, resin, affection, login, caulis, mini_talk, duo_dialogue, story_rally;
  bool isNew = false;
  bool is_read_as_welcome_cp = false;  // whether the story that was just read had been opened by the welcome campaign
};

}  // namespace Manager::HomeData
