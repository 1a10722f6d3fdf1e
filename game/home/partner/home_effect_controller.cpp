/*
 * Chooses the particle effect of the home screen: a special one from the effect table, or the
 * general gloHomePar if none fits. CheckHomeEffect finds the name and either loads that effect or
 * returns to the general one. `request` holds the pending load and homePar the special effect on
 * show.
 */
#include "home/partner/home_effect_controller.h"

#include "data/data_manager.h"
#include "data/home/home_tables.h"
#include "data/items/background_table.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "resources/resource_manager.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<HomeEffectController> knownHomeEffectController;

// Whether `now` is between these times of day. The period can't pass midnight. An empty text means all day; a text
// without a time means never.
static bool IsLimitTime(const std::string& start, const std::string& end, DateTime now) {
  if (start.empty() || end.empty()) return true;
  const DateTime from = HomeEffectTable::GetLimitTime(start);
  // A bad end time needs no test of its own: Min lies before now, so the last comparison fails.
  return from != DateTime::Min && from <= now && now <= HomeEffectTable::GetLimitTime(end);
}

static std::string SpecialEffectName(const DataManager& store, BackgroundId background) {
  if (TutorialUtil::TutorialEnd()) background = store.special_background_table->GetSpecialBackgroundId(background);
  // The first fitting row wins, so the table's order is its priority. A row without backgrounds
  // fits every one.
  for (const HomeEffectTable::Info& row : store.home_effect_table->GetList())
    if (IsLimitTime(row.limit_time_start, row.limit_time_end, store.GetAcutalServerTime()) &&
        (row.background_id.empty() || std::ranges::count(row.background_id, int(background)) > 0))
      return row.effect_file_name;
  return "";
}

// True chooses the effect anew; false turns everything off. gloHomePar is switched off last
// because StopSpecialEffect switches it on.
void HomeEffectController::InactiveEffect(bool isActive) {
  if (isActive) return CheckHomeEffect();
  StopSpecialEffect();
  gloHomePar->SetActive(false);
}

void HomeEffectController::CheckHomeEffect() {
  const bool isSwitchedOff = Util::LoadInt(Util::PPKeys::HOME_EFFECT, 0) == 1;
  const std::string name =
      isSwitchedOff ? "" : SpecialEffectName(Store(), background.value_or(Store().main_info->background_id));
  name.empty() ? StopSpecialEffect() : PlayEffect(name);
}

void HomeEffectController::PlayEffect(const std::string& fileName) {
  const auto show = [this, fileName](const Asset<Object>& effect) {
    // Keeps the current effect if the load failed or the same one is already playing.
    if (!effect || (homePar && homePar->Name().contains(fileName))) return;
    if (homePar) Destroy(*homePar);
    homePar = Instantiate(*effect, &object);
    gloHomePar->SetActive(false);
  };
  ResourceManager::Instance()->GetObject(fileName, {request.Renew(), show});
}

void HomeEffectController::StopSpecialEffect() {
  // Without this, a load still under way could bring the effect back.
  request.Cancel();
  if (const Ref<Object> effect = std::exchange(homePar, nullptr)) Destroy(*effect);
  gloHomePar->SetActive(true);
}

void HomeEffectController::Describe(Description& d) { d.Members<&HomeEffectController::gloHomePar>(); }
