/*
 * Loads the settings from local storage and from the player's data into plain fields, binds the
 * controls to those fields, and writes the fields back when the window ends. Saving goes through
 * Save, which stores the local settings first, then posts the changed profile choices and finally
 * refreshes the notifications. It can be reached from InnerClose, from OnDestroy and from
 * heldEdits, and isLoaded decides whether there is anything to save.
 */
#include "home/menu/options/option_window.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "engine/widgets/toggle.h"
#include "figures/filters/filter_window.h"
#include "home/tabs/menu_game_screen.h"
#include "net/api_manager.h"
#include "net/friend_api.h"
#include "net/profile_api.h"
#include "resources/audio_manager.h"
#include "resources/local_notification_manager.h"
#include "util/platform/screen.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

static const MenuWindow<OptionWindow> entry(MenuEntry::option);

// Used for both loading and saving, so that the text settings return to the keys they came from.
constexpr SettingSliders::Keys sliderKeys{VolumeType::General, STORY_TEXT_SPEED, STORY_TEXT_BG_CLEAR};
// The position links a key to its toggle in checkButton and its value in switches. Reordering one
// without the others would store a switch under another setting's key.
constexpr std::string_view switchKeys[] = {TP_RECOVERY_NOTIFICATION, MP_RECOVERY_NOTIFICATION,   EVENT_NOTIFICATION,
                                           OTHER_NOTIFICATION,       TRAINING_AUTO_NOTIFICATION, RECOMMEND_SPOT};

// Keeps a reference to the value, which must therefore outlive the toggle's callback. The callback
// is added only after the first value is set, so loading doesn't count as a change by the player.
static void BindCheckBox(Toggle& box, bool& value) {
  box.SetQuietly(value);
  box.changed.Add(box, [&value](bool isOn) { value = isOn; });
}

// Connects two chips to the value: the first one stands for true.
static void BindChoice(ChipGroup& chips, bool& value, std::function<void(bool)> onChosen = {}) {
  chips.Bind([&value](int chip) { return value == (chip == 0); },
             [&value, onChosen](int chip) {
               // The value is written before onChosen runs, so the handler already finds the new
               // state in the field.
               value = chip == 0;
               if (onChosen) onChosen(value);
             });
}

// ---- editing

void OptionWindow::Init() {
  sliders->Load(sliderKeys);
  sliders->ShowWholeExample();
  // Taken right after loading, so that closing the window without touching a slider saves the
  // loaded values and not zeros.
  sliderValues = sliders->Current();
  InitLocalSwitches();
  InitProfileChoices();
  // Comes last, because a save before this point would overwrite the stored settings with the
  // fields' initial values.
  isLoaded = true;
}

void OptionWindow::InitLocalSwitches() {
  for (size_t i = 0; i < switches.size(); ++i) {
    // A switch without a stored value starts on.
    switches[i] = Util::LoadInt(switchKeys[i], 1) == 1;
    BindCheckBox(*checkButton[i], switches[i]);
  }
  voice_data = Util::LoadInt(StoryVoiceData, 0);
  voiceData->Bind([this](int chip) { return chip == voice_data; }, [this](int chip) { voice_data = chip; });

  // The two settings are stored with opposite meanings: 1 means on for energy saving, but off for
  // Home's effect. Both setters also save, so opening the window writes back what was just read
  // and applies the frame rate again. They run before the chips are bound, which then show the
  // right state.
  SetEnergySaveMode(Util::LoadInt(ENERGY_SAVE_MODE, 0) == 1);
  SetHomeEffect(Util::LoadInt(HOME_EFFECT, 0) == 0);
  BindChoice(*energySave, isEnergySavaOn, [this](bool isOn) { SetEnergySaveMode(isOn); });
  BindChoice(*homeEffect, isHomeEffect, [this](bool isOn) { SetHomeEffect(isOn); });
}

void OptionWindow::InitProfileChoices() {
  const PlayerMainInfo& player = *Store().main_info;
  // The player's data says whether a search may find the player, while the check boxes say the
  // opposite, so the flags are inverted here and again in SendProfileChoices.
  hidesFromIdSearch = !player.is_searchable_id;
  hidesFromNameSearch = !player.is_searchable_nickname;
  card_auto_lock = player.card_auto_lock;
  card_auto_lock_new = player.card_auto_lock_new;
  locksOnlySsr = player.card_auto_lock_rarity == Rarity::ssr;
  BindCheckBox(*searchCheckButton[0], hidesFromIdSearch);
  BindCheckBox(*searchCheckButton[1], hidesFromNameSearch);
  BindChoice(*lockOnOff, card_auto_lock);
  BindChoice(*lockFirstGet, card_auto_lock_new);
  BindChoice(*lockRarity, locksOnlySsr);
}

void OptionWindow::OnDefaultButton() {
  SettingSliders::Values values = SettingSliders::Defaults();
  // Only the volumes go back to their defaults; the text's speed and clearness keep their current
  // values.
  for (const auto kept : {SettingSliders::speed, SettingSliders::clearness}) values[kept] = sliderValues[kept];
  sliders->Set(values);
}

void OptionWindow::SetEnergySaveMode(bool isOn) {
  isEnergySavaOn = isOn;
  Util::SetFrameRate(isOn);
  Util::SaveInt(ENERGY_SAVE_MODE, isOn);
  Util::Save();
}

void OptionWindow::SetHomeEffect(bool isOn) {
  isHomeEffect = isOn;
  // Stored inverted, so that 0, which is also assumed when nothing is stored, means that the
  // effect is on.
  Util::SaveInt(HOME_EFFECT, !isOn);
  Util::Save();
}

// ---- saving

void OptionWindow::InnerClose() {
  // Saves before the base class closes the window. OnDestroy calls SetValue again later, but
  // isLoaded is false by then and nothing is saved twice.
  SetValue();
  HomeGameWindow::InnerClose();
}

void OptionWindow::SetValue() {
  Save();
  isLoaded = false;
}

void OptionWindow::Save() const {
  if (!isLoaded) return;
  // Comes before the check below, so the local settings are stored even while the program is
  // ending.
  SaveLocalSettings();
  if (!DataManager::Instance() || !ApiManager::Instance()) return;  // the program is ending
  SendProfileChoices();
  // These calls receive no values, so they stay after SaveLocalSettings, which has stored the
  // notification switches by then.
  LocalNotificationManager::SetTPMPNotification();
  LocalNotificationManager::SetExploreNotification();
  LocalNotificationManager::SetTrainingAutoNotification();
}

void OptionWindow::SaveLocalSettings() const {
  sliderKeys.SaveTextSettings(sliderValues);
  for (size_t i = 0; i < switches.size(); ++i) Util::SaveInt(switchKeys[i], switches[i]);
  Util::SaveInt(StoryVoiceData, voice_data);
  Util::Save();
}

// Returns whether the field has changed.
template <class T>
static bool Assign(T& field, T value) {
  // std::exchange stores the new value and returns the old one. With true in the field and false
  // as the value, the field becomes false and the result is true.
  return std::exchange(field, value) != value;
}

// Updates the player's data at once and posts only what differs. A second save without new edits
// finds no difference and sends nothing.
void OptionWindow::SendProfileChoices() const {
  PlayerMainInfo& player = *Store().main_info;
  bool isSearchDue = Assign(player.is_searchable_id, !hidesFromIdSearch);
  // Uses |= and not ||, which would skip the assignment once an earlier field has changed.
  isSearchDue |= Assign(player.is_searchable_nickname, !hidesFromNameSearch);
  bool isLockDue = Assign(player.card_auto_lock, card_auto_lock);
  isLockDue |= Assign(player.card_auto_lock_new, card_auto_lock_new);
  isLockDue |= Assign(player.card_auto_lock_rarity, locksOnlySsr ? Rarity::ssr : Rarity::sr);

  // Sends both requests at once, since the game's day may end before a reply arrives. The profile's reply may then
  // contain the previous search flags, so the new ones are restored.
  const auto keepSearch = [id = player.is_searchable_id, name = player.is_searchable_nickname] {
    // The lambda holds copies of the flags and not the window, so it can still run after the
    // window is destroyed.
    Store().main_info->is_searchable_id = id;
    Store().main_info->is_searchable_nickname = name;
  };
  ApiManager& api = *ApiManager::Instance();
  if (isSearchDue) api.Post(FollowUpdateApi({}, {}, player.is_searchable_id, player.is_searchable_nickname));
  if (isLockDue) api.Post(ProfileUpdateApi(player), Unowned{keepSearch});
}

void OptionWindow::Describe(Description& d) {
  using T = OptionWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::sliders, &T::checkButton, &T::searchCheckButton, &T::voiceData, &T::energySave, &T::homeEffect,
            &T::lockOnOff, &T::lockFirstGet, &T::lockRarity, &T::ChanegeValueText, &T::OnDefaultButton>();
}
