// Anniv06_manager: the root component of the sixth anniversary's show. It sets up the stage with the day's pictures and
// characters.
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/description.h"
#include "engine/motion/animator.h"
#include "engine/object.h"
#include "engine/text/text.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "events/anniversary/anniversary_rewards.h"
#include "events/anniversary/sixth/anniv_06_anim_director.h"
#include "events/anniversary/sixth/anniv_06_bg.h"
#include "events/anniversary/sixth/anniv_06_cast.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"

using namespace Manager;

class Anniv06_manager : public AnniversaryLoginBonusBase {
 public:
  void Initialize() override;
  Task<> LoadResource() override;
  static void Describe(Description& d);

 private:
  Anniv06_animDirector::Figures CreateFigures(const std::vector<int>& ids) const;

  Ref<Anniv06_animDirector> direction;
  Ref<Anniv06_bgDirector> bgDirector;
  Ref<AnniversaryRewardController> rewardController;
  // The places for the figures, matched by index with the ids of the cast. CreateFigures needs at
  // least four.
  std::vector<Ref<Object>> miniKyaraRootList;
  // May be null, as not every scene has this text.
  Ref<Text> minusLoginText;
};

static const KnownComponent<Anniv06_manager> knownAnniv06_manager;

namespace {

struct DirectionData {
  std::string_view machine, backgroundMain, backgroundSub;
};

// Picks the animation and the pictures for the day. The final day is checked first, so it wins
// whatever login_day says. The variables count the days left, while the names of the animations
// count the logins: login day 3 gives threeOrFour with "anniv06_day2_3", and day 4 gives oneOrTwo.
const DirectionData& LookOf(const AnniversaryLoginBonusInfo& info) {
  static constexpr DirectionData fiveDaysLeft{"anniv06_day1", "bg_sky_2", "bg_sky_3"},
      threeOrFour{"anniv06_day2_3", "bg_garden_2", "bg_sky_3"},
      oneOrTwo{"anniv06_day4_5", "bg_lighthouse_3", "bg_sky_3"}, finalDay{"anniv06_final", "bg_sky_3", "bg_sky_1"};
  if (info.IsFinalDay()) return finalDay;
  return info.login_day <= 1 ? fiveDaysLeft : info.login_day <= 3 ? threeOrFour : oneOrTwo;
}

}  // namespace

void Anniv06_manager::Initialize() {
  rewardController->Initialize();
  if (minusLoginText) minusLoginText->SetText(std::to_string(Anniversary::DaysLeft()));
  const DirectionData& look = LookOf(*Store().anniv_logbo_info);
  // The scene's own animator gets the machine of the day, so one scene serves the different
  // versions of the show.
  object.Get<Animator>()->SetMachine(FindAsset<StateMachine>(look.machine));
  bgDirector->Initialize(look.backgroundMain, look.backgroundSub);
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
}

Task<> Anniv06_manager::LoadResource() {
  const auto info = Store().anniv_logbo_info;
  const Anniv06::Group cast = Anniv06::CastOf(info->IsFinalDay(), info->login_day);
  // The files must be there before the music starts and the figures are made, so both come after
  // this wait.
  co_await Anniversary::LoadInChunks(Anniv06::FilesOf(cast));
  AudioManager::Instance()->PlayBgm("6thanniv_login_bgm");
  rewardController->LoadResource();
  // Play takes over the figures and returns after the closing tap, so LoadResource lasts as long
  // as the show.
  co_await direction->Play(CreateFigures(cast.characters));
}

// Places the cast on the stage and returns the figures by character id, so that the director can
// find them when a group cheers.
Anniv06_animDirector::Figures Anniv06_manager::CreateFigures(const std::vector<int>& ids) const {
  constexpr float miniScale = 18;
  // at() throws if the scene has fewer than four places, even when the cast is smaller.
  Object& fourth = *miniKyaraRootList.at(3);
  // Centres it, as it is alone in its row.
  if (ids.size() == 4) fourth.SetAnchoredPosition({0, fourth.AnchoredPosition().y});
  ShowFirst(miniKyaraRootList, int(ids.size()));
  Anniv06_animDirector::Figures figures;
  // Ids beyond the number of places get no figure, and an id for which AddFigure returns null is
  // left out of the map. The final day's 21 characters therefore need 21 places to appear in full.
  for (size_t i = 0; i < std::min(ids.size(), miniKyaraRootList.size()); ++i)
    if (Z8MiniKyara* figure = Anniversary::AddFigure(ids[i], *miniKyaraRootList[i], miniScale, int(i)))
      figures.emplace(ids[i], figure);
  return figures;
}

void Anniv06_manager::Describe(Description& d) {
  using T = Anniv06_manager;
  d.Members<&T::direction, &T::bgDirector, &T::rewardController, &T::miniKyaraRootList>();
  d.OptionalMembers<&T::minusLoginText>();
}
