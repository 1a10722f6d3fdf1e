// Anniv07Manager: the root component of the seventh anniversary's show. It loads the day's characters, voices and
// sounds, and sets up the stage.
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "events/anniversary/anniversary_rewards.h"
#include "events/anniversary/seventh/anniv_07_anim_director.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/platform/device.h"

using namespace Manager;

namespace Anniv07LoginBonus {

// The name serves twice: FilesOf puts it in the list of files to load, and LoadResource plays it
// once they are there.
constexpr std::string_view bgmName = "7thanniv_login_bgm";

class Anniv07Manager : public AnniversaryLoginBonusBase {
 public:
  void Initialize() override;
  Task<> LoadResource() override;
  static void Describe(Description& d);

 private:
  Slots CreateSlots(const Anniv07CountryData& data) const;

  Ref<Anniv07AnimDirector> animDirector;
  Ref<AnniversaryRewardController> rewardController;
  Ref<Object> slotRoot;
  std::vector<Ref<Image>> backgrounds;
  std::vector<std::string> backgroundNames;
};

static const KnownComponent<Anniv07Manager> knownAnniv07Manager;

// Collects the names of the characters' figures, the steps' voices and sounds, and the music.
// Empty names, as in steps without a voice or sound, are left out, and so are names already in the
// list: two steps with the same SeName give one entry. LoadResource uses the same list to load and
// to unload.
static std::vector<std::string> FilesOf(const Anniv07CountryData& data) {
  std::vector<std::string> names;
  const auto add = [&names](const std::string& name) {
    if (!name.empty() && std::ranges::find(names, name) == names.end()) names.push_back(name);
  };
  for (const Anniv07Slot& slot : data.Slots) add(Anniversary::FigureName(slot.charaId));
  for (const auto& group : data.Groups)
    for (const Anniv07Step& step : group) add(step.VoiceName), add(step.SeName);
  add(std::string(bgmName));
  return names;
}

// A device with 4096 megabytes or less gets chunks of 5 files, one with more gets chunks of 10.
static size_t ChunkSize() {
  constexpr int lowMemoryMegabytes = 4096;
  return Device().MemoryMegabytes() <= lowMemoryMegabytes ? 5 : 10;
}

void Anniv07Manager::Initialize() {
  rewardController->Initialize();
  if (Store().anniv_logbo_info->IsFinalDay()) rewardController->HideCurtain();
  // The two lists are matched by index. With fewer names than backgrounds, at() throws; surplus
  // names are ignored.
  for (size_t i = 0; i < backgrounds.size(); ++i) ShowSprite(*backgrounds[i], backgroundNames.at(i));
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
}

Task<> Anniv07Manager::LoadResource() {
  const int day = Store().anniv_logbo_info->login_day;
  const std::optional<Anniv07CountryData> data = DataOfDay(day);
  if (!data) throw std::runtime_error(fmt::format("there is no day {}", day));
  const std::vector<std::string> names = FilesOf(*data);
  // A shared_ptr runs its deleter even when it holds null, so this works as a guard in the
  // coroutine's frame. It is made before the first co_await, so that a load that fails halfway is
  // also followed by the unloading. The lambda keeps its own copy of the names.
  const std::shared_ptr<void> unload(nullptr, [names](void*) {  // unloads them however this function ends
    if (const auto& resources = ResourceManager::Instance()) resources->UnloadResource(names);
  });
  co_await Anniversary::LoadInChunks(names, ChunkSize());
  AudioManager::Instance()->PlayBgm(bgmName);
  rewardController->LoadResource();
  // Waiting here keeps the guard, and with it the loaded files, until the show has ended.
  co_await animDirector->Play(*data, CreateSlots(*data));
}

Slots Anniv07Manager::CreateSlots(const Anniv07CountryData& data) const {
  Slots slots;
  for (const Anniv07Slot& slot : data.Slots) {
    auto& created = Instantiate<Anniv07CharacterSlot>(slotRoot.Get());
    // The number of slots made so far is the index, so the first character of data.Slots gets 0
    // and the second gets 1.
    created.Initialize(int(slots.size()), slot);
    slots.emplace_back(created);
  }
  return slots;
}

void Anniv07Manager::Describe(Description& d) {
  using T = Anniv07Manager;
  d.Members<&T::animDirector, &T::rewardController, &T::slotRoot, &T::backgrounds, &T::backgroundNames>();
}

}  // namespace Anniv07LoginBonus
