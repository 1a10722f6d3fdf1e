/*
 * Stores the parts of the home reply about news, banners, presents, friends, voices and welcome
 * gifts. Records such as the news are built anew, so nothing of the former ones stays. The welcome
 * rewards, the task present flag and the linked account depend on members that a reply may lack,
 * and without them the store keeps what it has.
 */
#include "data/account/dedo_id.h"
#include "data/home/home_news_image_info.h"
#include "data/home/news.h"
#include "data/home/present_info.h"
#include "data/home/special_voice_info.h"
#include "data/social/friend_info.h"
#include "data/social/welcome_info.h"
#include "net/home/steps.h"

namespace Manager {

using namespace HomeData;

// The order here has no effect, because HomeStep sets it: ExpiredPresents runs long after Presents
// has stored the new box.
static const HomeSteps dailySteps{
    {HomeStep::News, [](const HomeReply& home) { home.store.news_info = NewsInfo(home.reply); }},
    {HomeStep::NewsBanners, [](const HomeReply& home) { home.store.news_banner_info = NewsBannerInfo(home.reply); }},
    {HomeStep::HomeBanners, [](const HomeReply& home) { home.store.home_banner_info = HomeBannerInfo(home.reply); }},
    {HomeStep::NewsImages,
     [](const HomeReply& home) { home.store.home_news_image_info = HomeNewsImageInfo(home.reply); }},
    {HomeStep::Presents,
     [](const HomeReply& home) { home.store.present_info = PresentInfo(home.user["present_box"]); }},
    {HomeStep::ExpiredPresents, [](const HomeReply& home) { PresentInfo::SetPresentExpireFlag(home.user); }},
    {HomeStep::SpecialVoices,
     [](const HomeReply& home) { home.store.special_voice_info = SpecialVoiceInfo(home.user); }},
    {HomeStep::Friends, [](const HomeReply& home) { home.store.FriendInfo = FriendInfo(home.user["friends"]); }},
    {HomeStep::TrainingFriends, [](const HomeReply& home) { home.store.training_friend_info = TrainingFriendInfo(); }},
    {HomeStep::WelcomeRewards,
     [](const HomeReply& home) {
       const Json* rewards = home.user.Members().Find("welcome_reward");
       if (!rewards) return;
       // This must be a copy taken before the assignment below, which replaces the record and its
       // list.
       const auto unseen = home.store.welcome_reward_info->welcomeRewardList;
       home.store.welcome_reward_info = WelcomeRewardInfo(*rewards);
       // The new rewards come first, then those still held: with A in the store and B and C in the
       // reply, the list becomes B, C, A.
       std::ranges::copy(unseen, std::back_inserter(home.store.welcome_reward_info->welcomeRewardList));
     }},
    {HomeStep::WelcomeTaskPresent,
     [](const HomeReply& home) {
       // The present value is the default, so a reply without the member doesn't clear the flag.
       home.store.welcomeTaskPresentFlag =
           home.user.Bool("welcome_task_present_flag", home.store.welcomeTaskPresentFlag);
     }},
    {HomeStep::MakerAccount,
     [](const HomeReply& home) {
       if (home.user.Has("dedo_id_link_flag")) home.store.dedoIdInfo = DedoIdInfo(home.user);
     }},
};

}  // namespace Manager
