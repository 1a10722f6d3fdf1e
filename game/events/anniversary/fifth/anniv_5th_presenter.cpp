// The root component of the fifth anniversary's show. It loads what the day needs and plays the view of a normal or the
// final day.
#include "engine/description.h"
#include "engine/object.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "events/anniversary/anniversary_rewards.h"
#include "events/anniversary/fifth/anniv_5th_views.h"
#include "resources/audio_manager.h"

namespace Anniv5thLoginBonus {

// Inherits Present, which calls LoadResource once the master data is loaded. The templates hold
// both views, and one of them is played.
class Anniv5thLoginBonusPresenter : public AnniversaryLoginBonusBase {
 public:
  Task<> LoadResource() override;
  static void Describe(Description& d);

 private:
  Ref<Anniv5thLoginBonusNormalView> normalView;
  Ref<Anniv5thLoginBonusFinalDayView> finalDayView;
};

static const KnownComponent<Anniv5thLoginBonusPresenter> knownAnniv5thLoginBonusPresenter;

static std::vector<std::string> FilesOf(LoginBonusType type) {
  std::vector<std::string> names;
  if (type == LoginBonusType::Normal) {
    // A normal day plays no character voices, so the figures are enough.
    for (const int id : GetCharacterIds()) names.push_back(Anniversary::FigureName(id));
    return names;
  }
  for (const auto& [country, ids] : GetAllCharacterIdDic())
    for (const int id : ids) {
      names.push_back(Anniversary::FigureName(id));
      // The figure's name is already in the list, so the first voice gets (1 + 1) / 2 = 1 and the
      // second (3 + 1) / 2 = 2. The number thus counts characters across all countries, as
      // CharaVoiceName expects.
      names.push_back(CharaVoiceName(int(names.size() + 1) / 2));
    }
  return names;
}

Task<> Anniv5thLoginBonusPresenter::LoadResource() {
  // Asked once, so that the loaded files fit the view even if the date changes during the load.
  const LoginBonusType type = GetLoginBonusType();
  co_await Anniversary::LoadInChunks(FilesOf(type));
  // Comes after the load, so the earlier music goes on while the player waits. The view starts its
  // own music later.
  Manager::AudioManager::Instance()->StopBgm(Manager::AudioManager::bgm_fade_time);
  if (type == LoginBonusType::Final)
    co_await finalDayView->Play();
  else
    co_await normalView->Play();
}

void Anniv5thLoginBonusPresenter::Describe(Description& d) {
  using T = Anniv5thLoginBonusPresenter;
  d.Members<&T::normalView, &T::finalDayView>();
}

}  // namespace Anniv5thLoginBonus
