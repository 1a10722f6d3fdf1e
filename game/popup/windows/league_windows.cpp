/*
 * Fills the windows for league classes, league ranks and vote winners, in two groups. Those based
 * on LeagueResultWindow only set their contents and play a voice, and leave opening to their user.
 * Those based on CelebrationWindow end their Init with OpenWithCracker, which hands the callback
 * to PopupWindow and sets off the cracker and its sounds through the function that it passes
 * along.
 */
#include "popup/windows/league_windows.h"

#include "data/data_manager.h"
#include "data/events/event_vote_info.h"
#include "data/forging/stage_tables.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "figures/mini/mini_chara_util.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/colours.h"

using namespace Manager;

static const KnownComponent<LeagueClassUpWindow> knownClassUp;
static const KnownComponent<DisasterResultLeagueRankUpSingleWindow> knownRankUp;

// Takes the colour and the number from the same class, so that the two can't disagree.
static void ShowCrown(Image& crown, Text& number, int sageClass) {
  crown.SetColour(Util::GetSageCrownColor(sageClass));
  number.SetText(std::to_string(sageClass));
}

// ---- parts of a battle's result

void LeagueResultWindow::Describe(Description& d) {
  using T = LeagueResultWindow;
  d.Members<&T::window, &T::closeButton, &T::windowCurtain>();
}

// Has to run before the window is enabled, because OnEnable plays the voice of the leader stored
// here.
void LeagueClassUpWindow::Init(int beforeClass, int afterClass, CharaId leader) {
  ShowCrown(*beforeClassImage, *beforeClassText, beforeClass);
  ShowCrown(*afterClassImage, *afterClassText, afterClass);
  speaker = leader;
}

void LeagueClassUpWindow::OnEnable() {
  // Until Init has set a speaker, enabling the window is silent.
  if (speaker) AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameClassUp(*speaker));
}

void LeagueClassUpWindow::Describe(Description& d) {
  using T = LeagueClassUpWindow;
  // The base describes its own private members, which this class can't name. Without this call
  // they would be missing from the description.
  LeagueResultWindow::Describe(d);
  d.Members<&T::beforeClassImage, &T::afterClassImage, &T::beforeClassText, &T::afterClassText>();
}

// The voice plays at the call itself and not in OnEnable, so a second call plays it again.
void DisasterResultLeagueRankUpSingleWindow::DisplaySage(int rank, CharaId charaId) {
  sageRankText->SetText(std::to_string(rank));
  sageObject->SetActive(true);
  AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameRankUp(charaId));
}

void DisasterResultLeagueRankUpSingleWindow::Describe(Description& d) {
  using T = DisasterResultLeagueRankUpSingleWindow;
  LeagueResultWindow::Describe(d);
  d.Members<&T::sageRankText, &T::sageObject>();
}

// ---- celebrations

void CelebrationWindow::OpenWithCracker(Callback<> callback, CallsBack moment) {
  // The cracker and both sounds are in the function for the opened window, so they don't start at
  // this call.
  Open(std::move(callback), moment, [this] {
    cracker->SetActive(true);
    AudioManager::Instance()->PlaySe("weekly_classreward1_se");
    AudioManager::Instance()->PlaySe("weekly_classreward2_se");
  });
}

void CelebrationWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&CelebrationWindow::cracker>();
}

void WeeklyClassUpWindow::Init(int weeklyClass, Callback<> callback) {
  ShowCrown(*sageClassImage, *sageClassText, weeklyClass);
  // AtTap runs the callback as soon as closing begins, so the next popup needn't wait for this one
  // to disappear.
  OpenWithCracker(std::move(callback), CallsBack::AtTap);
}

void WeeklyClassUpWindow::Describe(Description& d) {
  CelebrationWindow::Describe(d);
  d.Members<&WeeklyClassUpWindow::sageClassImage, &WeeklyClassUpWindow::sageClassText>();
}

void ForgingRankRewardPopup::InitSageLeague(int rank, Callback<> callback) {
  // The order of leagueSprites matters: index 0 is used for the sage league here, and index 1 for
  // the practice winner league below.
  leagueImage->SetSprite(leagueSprites[0]);
  ShowRank("賢者リーグランク", rank, std::move(callback));
}

void ForgingRankRewardPopup::InitPracticeWinnerLeague(int rank, Callback<> callback) {
  leagueImage->SetSprite(leagueSprites[1]);
  ShowRank("訓練ウィナーランク", rank, std::move(callback));
}

// The window doesn't wait for its logo, so that a slow or failed download can't block the queue.
void ForgingRankRewardPopup::InitEventLeague(const EventLeagueResult& eventLeagueInfo, Callback<> callback) {
  constexpr const char* notes[] = {
      "※報酬はプレゼントボックスからお受け取りください",
      ("※報酬はプレゼントボックスからお受け取りください\n"
       "※使用期限切れの報酬は削除されました"),
      "※報酬は使用期限切れのため削除されました",
  };
  // Type 1 picks the first note and type 3 the last. Type 0 wraps round to a huge unsigned number
  // and type 4 gives index 3, so both fail the comparison and leave the text as it was.
  if (const size_t kind = size_t(eventLeagueInfo.ExpiredType) - 1; kind < std::size(notes))
    descriptionText->SetText(fmt::format("報酬を獲得しました！\n<size=20>{}</size>", notes[kind]));
  // The event's own logo takes the place of the league image, which the other two leagues use.
  leagueImage->object.SetActive(false);
  StartTask(ShowLogo(eventLeagueInfo.CampaignId));
  // A campaign that isn't in the table gets the general word, which makes the title "リーグランク報酬獲得".
  const auto* campaign = Store().forgingLimitedCampaignTable->AllRows().Find(eventLeagueInfo.CampaignId);
  ShowRank((campaign ? campaign->EventLeagueName : "リーグ") + "ランク", eventLeagueInfo.Rank, std::move(callback));
}

Task<> ForgingRankRewardPopup::ShowLogo(int campaignId) {
  ResourceManager& resources = *ResourceManager::Instance();
  // The sprite is looked up by name directly afterwards, so the atlas has to be loaded first.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("event_forging");
  eventLeagueLogoImage->SetSprite(resources.GetSpriteDirect(fmt::format("event_forging_logo_{}", campaignId)));
  // Without a sprite for this campaign the logo is hidden, and the window does without it.
  eventLeagueLogoImage->object.SetActive(bool(eventLeagueLogoImage->GetSprite()));
}

// The common end of the three Init methods. The league's name may be a temporary string, as it is
// for events, because it is used up before this returns.
void ForgingRankRewardPopup::ShowRank(std::string_view league, int rank, Callback<> callback) {
  windowTitleText->SetText(fmt::format("{}報酬獲得", league));
  rankText->SetText(std::to_string(rank));
  OpenWithCracker(std::move(callback), CallsBack::AtTap);
}

void ForgingRankRewardPopup::Describe(Description& d) {
  using T = ForgingRankRewardPopup;
  CelebrationWindow::Describe(d);
  d.Members<&T::leagueSprites, &T::leagueImage, &T::eventLeagueLogoImage, &T::rankText, &T::windowTitleText,
            &T::descriptionText>();
}

void EventVoteWinnerTeamWindow::Init(std::string theme, int event_id, int win_team_no, std::string win_team_name,
                                     Callback<> callback) {
  odaiText->SetText(std::move(theme));
  teamNameText->SetText(std::move(win_team_name));
  const Colour colour = EventVoteInfo::ColourOf(win_team_no);
  teamNameOutline->SetColour(colour);
  // The outline has the team's full colour, while the two frames get an even mix of it with the
  // default colour.
  for (const Ref<Image>& frame : {teamFrameImage, teamNameFrameImage}) frame->SetColour(Mix(colour, Colour(), 0.5f));
  // Team 2 of event 7 has the sprite "event_jinei_team_7_2".
  ShowSprite(*teamIconImage, fmt::format("event_jinei_team_{}_{}", event_id, win_team_no));
  // Unlike the other celebrations here, this one calls back only when it has closed, so whatever
  // waits for the callback doesn't start while it is still shrinking.
  OpenWithCracker(std::move(callback), CallsBack::WhenClosed);
}

void EventVoteWinnerTeamWindow::Describe(Description& d) {
  using T = EventVoteWinnerTeamWindow;
  CelebrationWindow::Describe(d);
  d.Members<&T::odaiText, &T::teamNameText, &T::teamFrameImage, &T::teamIconImage, &T::teamNameFrameImage,
            &T::teamNameOutline>();
}
