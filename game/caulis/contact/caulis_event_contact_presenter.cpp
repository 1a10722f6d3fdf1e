/*
 * Runs the screen on which the player spends points on contacts with the event's beast or feeds
 * it. Initialize starts Open, which loads figures and sounds, wires the buttons and plays the
 * entrance. A confirmed command goes through DoCommand: the request is posted, Keep copies the
 * reply into the store, and ShowResponse, ShowReward and ShowSelectCommand play one after the
 * other until the commands return. SetSelecting closes the commands during that time, and the
 * touch panel takes the taps instead. A listener called each second keeps points and buttons up to
 * date.
 */
#include "caulis/contact/caulis_event_contact_presenter.h"

#include "caulis/contact/command_buttons.h"
#include "caulis/contact/countdowns.h"
#include "caulis/contact/debug_reactions.h"
#include "caulis/contact/food.h"
#include "caulis/contact/item_windows.h"
#include "caulis/contact/reactions.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "caulis/shell/hides_home_bars.h"
#include "caulis/sympathy/caulis_event_sympathy_presenter.h"
#include "core/random.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "net/received_rewards.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "util/servers/environment.h"

using namespace Manager;
using namespace CaulisEvent;

namespace Home {

using Presenter = CaulisEventContactPresenter;
using Reply = CaulisBeastInteractionDoCommandInfo;

static const KnownComponent<Presenter> knownPresenter;

namespace {

constexpr int HelpWindowOfContact = 3;
constexpr double fadeTime = 0.2;

// Event, EventData, Player and BeastName read the store at each call, so they follow what Keep
// writes there.
EventId Event() { return Store().event_info->GetEventId(); }
const CaulisEventDataInfo& EventData() { return Store().caulisEventDataTable->GetInfo(Event()); }
const CaulisInfo& Player() { return *Store().caulis_info; }
const std::string& BeastName() { return Store().caulisBeastTable->GetBeastName(EventData().beast_id); }

void PlayMusic() { AudioManager::Instance()->PlayBgm("caulis_fureai_bgm"); }

std::string OneOf(std::initializer_list<std::string_view> texts) {
  // Needs at least one text, as it picks by index.
  return std::string(texts.begin()[Random::Shared().Int(0, int(texts.size()))]);
}

// The group is active during the whole fade: it is switched on before fading in and off after
// fading out. Taps change at the start, so a panel that is disappearing no longer reacts.
Task<> Fade(Ref<CanvasGroup> group, bool isShown) {
  if (isShown) group->object.SetActive(true);
  group->SetTakesTaps(isShown);
  co_await FadeTo(*group, isShown ? 1 : 0, fadeTime);
  if (!isShown) group->object.SetActive(false);
}

}  // namespace

// ---- opening

void Presenter::Initialize() {
  _screenAnimator->Initialize();
  ShowSprite(*_background, fmt::format("event_bg_dungeon_{}", int(Event())));
  StartTask(Open());
}

Task<> Presenter::Open() {
  const std::string greeting = fmt::format("fureai_login_caulis_{}", int(EventData().character_id));
  co_await SetMiniCharacters();
  co_await reaction->Init(EventData().beast_id);
  using namespace BeastResponseConstantData;
  // The sounds are loaded before the entrance because the greeting is played below and the effects
  // during later commands.
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({std::string(SelectCommandSeFileName),
                                                               std::string(DoCommandSeFileName),
                                                               std::string(GainRewardSeFileName), greeting});
  sympathy->Show(Player().caulis_common.sympathy_exp, [](int before, int now) {
    return CaulisEventManager::Instance()->OpenMiniConversationScreen(before, now);
  });
  // Must come before SetUpCommands, which ends in RefreshCommands and asks food for the selected
  // item.
  food->Initialize();
  SetUpCommands();
  ShowPoints();
  CountdownRecoveryTimeKeeperManager::Instance()->everySecond.Add(*this, [this] { EverySecond(); });

  if (Util::IsDebug()) debugReactions->TestInitialize();
  debugReactions->onPlay.Add(*this, [this](const std::string& motion) { TryReaction(motion); });

  bars->SetOn(true);
  PlayMusic();
  AudioManager::Instance()->PlayVoice(greeting);
  co_await _screenAnimator->ShowScreenAnimation(true);
  // Waits for the entrance to end, so that the help window doesn't open over a screen still moving
  // in.
  co_await OpenHelpWindowOnFirstPlay();
}

Task<> Presenter::SetMiniCharacters() {
  constexpr Vec3 MiniCharaScale{10, 10, 10};
  const Ref<Object> charaParent = _miniCharaParent, beastParent = _miniBeastParent;
  ResourceManager& resources = *ResourceManager::Instance();
  // Either figure may turn out null, so later uses test for it.
  _miniChara = co_await resources.InstantiateMiniCharaAsync(EventData().beast_interaction_mission_character_id,
                                                            charaParent, MiniCharaScale, {}, false);
  _miniBeast = co_await resources.InstantiateMiniCharaAsync(fmt::format("beast_{}_idle", int(EventData().beast_id)),
                                                            beastParent, MiniCharaScale, {}, false);
  if (_miniBeast) SetBeastShadow(*_miniBeast);
}

void Presenter::SetBeastShadow(const Z8MiniKyara& beast) {
  const auto& look = Store().caulisBeastTable->GetInfo(EventData().beast_id);
  const Vec2 size = BeastResponseConstantData::GetBeastShadowSize(look.shadow_size);
  _miniBeastShadowTransform->SetLocalScale({size.x, size.y, 1});
  const Vec2 place = _miniBeastShadowTransform->AnchoredPosition();
  // Shifts the shadow sideways from where it stands now and leaves its height. A second call would
  // add the offset again, so it is called once, after the beast has been loaded.
  _miniBeastShadowTransform->SetAnchoredPosition(
      {place.x + CaulisEventMiniKyaraUtil::GetHeadToBodyOffset(beast) + float(look.shadow_position), place.y});
}

Task<> Presenter::OpenHelpWindowOnFirstPlay() {
  if (!CaulisHelpUtil::IsForcedHelp(HelpWindowOfContact)) co_return;
  // The callback holds a copy of the signal, and giving that copy wakes the wait below.
  const Signal closed;
  Util::OpenHelpWindow(HelpWindowId(HelpWindowOfContact), Unowned{[closed] { closed.Give(); }}, true, CommonSE::tap,
                       CommonSE::cancel, true);
  co_await closed;
  // Saved after the window has closed, not when it opens.
  CaulisHelpUtil::SaveHelpId(HelpWindowOfContact);
}

void Presenter::UpdateScreen() {
  PlayMusic();
  // The food comes first because the feeding button is refreshed from the selected item.
  food->Refresh();
  RefreshCommands();
}

// ---- commands

void Presenter::SetUpCommands() {
  const CaulisBeastInteractionCommandTable& commands = *Store().caulisBeastInteractionCommandTable;
  const auto contacts = commands.GetIndividualCommandInfos(Event());
  // The number of buttons is fixed by the template. With 3 commands and 4 buttons the last is
  // hidden and gets no listeners.
  for (size_t i = 0; i < _commandButtons.size(); ++i) {
    ContactCommandButton& button = *_commandButtons[i];
    button.object.SetActive(i < contacts.size());
    if (i >= contacts.size()) continue;
    button.SetCommand(contacts[i]);
    // The reference leads to the component itself and not to a loop variable, so the callbacks can
    // use it after the loop. Selecting a button closes the others; confirming it starts the
    // command, with ItemID::none because a contact uses no food.
    button.onSelected.Add(*this, [this, &button] { Deselect(&button); });
    button.onConfirmed.Add(*this, [this, &button] { StartTask(DoCommand(button.CommandId(), ItemID::none)); });
  }
  FeedingCommandButton->SetCommand(commands.GetFeedingCommandInfo(Event()));
  FeedingCommandButton->onSelected.Add(*this, [this] { Deselect(FeedingCommandButton.Get()); });
  FeedingCommandButton->onConfirmed.Add(*this, [this] { Feed(); });
  food->onChanged.Add(*this, [this] { RefreshCommands(); });
  RefreshCommands();
}

// Closes all command buttons but the given one. The food panel is open just while the feeding
// button is the exception, so nullptr closes everything.
void Presenter::Deselect(const Component* except) {
  for (const auto& button : _commandButtons)
    if (button.Get() != except) button->SetActiveDoCommandButton(false);
  const bool isFeeding = except == FeedingCommandButton.Get();
  if (!isFeeding) FeedingCommandButton->SetActiveDoCommandButton(false);
  // ShowResponse fades this panel to 0 and stops its taps. Without the reset it would be invisible
  // and dead when feeding is selected again.
  _selectFoodItemPanelCanvasGroup->SetAlpha(1);
  _selectFoodItemPanelCanvasGroup->SetTakesTaps(true);
  _selectFoodItemPanelCanvasGroup->object.SetActive(isFeeding);
}

void Presenter::RefreshCommands() {
  const BeastInteractionData& beast = Player().beast_interaction_data;
  for (const auto& button : _commandButtons)
    button->Refresh(beast.interaction_point, Player().caulis_common.sympathy_level);
  FeedingCommandButton->Refresh(beast, food->SelectedFoodItemId());
}

void Presenter::EverySecond() {
  ShowPoints();
  // Points may have been recovered since the last second, and the buttons depend on them.
  RefreshCommands();
}

void Presenter::ShowPoints() {
  const int points = Player().beast_interaction_data.interaction_point;
  const int most = Store().caulisGlobalTable->GetNaturalRecoveryMax();
  // Avoids a division by zero if the maximum is 0. A share above 1 is split over two bars: 130 of
  // 100 points fill the first bar and 0.3 of the overflow bar.
  const float share = float(points) / float(std::max(1, most));
  _pointBarImage->SetFillAmount(std::min(share, 1.f));
  _pointBarOverflowImage->SetFillAmount(std::max(share - 1, 0.f));
  _pointText->SetText(fmt::format("{}/{}", points, most));
  const std::optional<TimeSpan> left = TimeToNextPoint();
  _recoveryTimeLabelObject->SetActive(left.has_value());
  // Hours are counted as minutes: 1 h 5 min 9 s is shown as 65:09.
  if (left) _recoveryTimeText->SetText(fmt::format("{}:{:02}", left->Hours() * 60 + left->Minutes(), left->Seconds()));
}

void Presenter::Feed() {
  const ItemID item = food->SelectedFoodItemId();
  // Without a selected item no command is sent. The notice then tells whether the player has yet
  // to choose or lacks food.
  if (item != ItemID::none) return void(StartTask(DoCommand(FeedingCommandButton->CommandId(), item)));
  const char* const obstacle =
      food->HasEnough() ? "にあげるアイテムを\n選択してください" : "にあげるごはんが\n足りません";
  Dialog::Notice("確認", BeastName() + obstacle).Show();
}

// ---- a contact

static void Keep(const Reply& reply, ItemID food) {
  Store().caulis_info->caulis_common = reply.caulis_common;
  Store().caulis_info->beast_interaction_data = reply.beast_interaction_data;
  for (const auto& present : reply.present_item) Store().my_item->AddItemCount(ItemID(present.id), present.count);
  // Presents are added to the count, but the reply gives the food's new total, which is set last.
  // If a present is the same item as the food, the server's total stands.
  if (reply.items.contains(food)) Store().my_item->SetItemCount(food, reply.items.Get(food));
  CountdownRecoveryTimeKeeperManager::Instance()->StartCountDown();
}

// The commands stay closed from here to the end of the staging. A failed request opens them again
// at once; after a success ShowSelectCommand does it.
Task<> Presenter::DoCommand(int commandId, ItemID foodId) {
  SetSelecting(false);
  const auto result = co_await ApiManager::Instance()->PostAsync(CaulisBeastInteractionDoCommandApi(commandId, foodId));
  if (result != ApiManager::APIResult::Success) co_return SetSelecting(true);
  // A copy, because the steps below wait several times and the store's entry could be replaced
  // meanwhile.
  const Reply reply = *Store().caulis_beast_interaction_command_info;
  Keep(reply, foodId);
  // Follows Keep, so that the panel shows the count left after feeding.
  food->Refresh();
  co_await ShowResponse(reply.beast_response_id);
  co_await ShowReward(reply);
  if (reply.hasOverflow) co_await ReceivedRewards::TellOfOverflow();
  co_await ShowSelectCommand();
  // Popups wait until the commands are back, so that they don't cut into the staging.
  PopupManager::Instance()->PushPopup();
}

Task<> Presenter::ForTap() {
  // A fresh signal, so that an earlier tap doesn't end this wait at once.
  touched = {};
  _touchPanelButton->SetActive(true);
  co_await touched;
  _touchPanelButton->SetActive(false);
}

// The panel has two uses: while the sympathy gauge fills, a tap skips the filling; at other times
// it ends the wait in ForTap.
void Presenter::OnTouchPanel() { isFilling ? sympathy->Skip() : touched.Give(); }

Task<> Presenter::ShowResponse(int beastResponseId) {
  const CaulisBeastResponseTable& responses = *Store().caulisBeastResponseTable;
  const std::string motion = responses.GetMotionName(beastResponseId);
  // Both fades run beside the reaction instead of delaying it. The text appears after the reaction
  // has ended.
  StartChild(Fade(_commandsCanvasGroup, false));
  StartChild(Fade(_selectFoodItemPanelCanvasGroup, false));
  co_await React(motion);
  _textBoxText->SetText(responses.GetText(beastResponseId));
  co_await Fade(_textBoxCanvasGroup, true);
  co_await ForTap();
}

Task<> Presenter::React(std::string motion) {
  if (_miniBeast) _miniBeast->SetMotionTime(motion, 0);
  co_await reaction->PlayResponseAnimation(motion);
}

Task<> Presenter::ShowReward(Reply reply) {
  // The gain is the difference of the totals: from 120 to 135 the text names 15, and the same
  // number is fed to the gauge below.
  const int gained = reply.after_sympathy_exp - reply.before_sympathy_exp;
  // The pattern is picked at run time, so fmt can't check it while compiling and needs
  // fmt::runtime. Each pattern must have as many places as there are arguments.
  std::string text =
      fmt::format(fmt::runtime(OneOf({"{}と心を通わせた！\n", "{}のことを少し理解した！\n"})), BeastName());
  if (gained > 0) text += fmt::format("<color=#FF1568>共鳴度が{}上がった！</color>\n", gained);
  if (!reply.present_item.empty()) {
    const auto& present = reply.present_item.front();
    const std::string& item = Store().item_table->GetInfo(ItemID(present.id)).name;
    text += fmt::format(fmt::runtime(OneOf({"{}がお返しに{}をくれた！\n", "{}がどこからか{}を拾ってきた！\n",
                                            "{}が気まぐれに{}をくれた！\n"})),
                        BeastName(), item);
    if (present.count > 0) text += fmt::format("<color=#FF1568>{}を{}獲得した！</color>", item, present.count);
    ShowGainItem(present);
  }
  _gainTextBoxText->SetText(text);
  StartChild(Fade(_textBoxCanvasGroup, false));
  StartChild(Fade(_gainTextBoxCanvasGroup, true));
  co_await Seconds(1);
  // Set before the panel opens, so that its first tap already skips the filling. It is cleared
  // before ForTap, where a tap must count as going on.
  isFilling = true;
  _touchPanelButton->SetActive(true);
  co_await sympathy->InjectExperience(gained);
  isFilling = false;
  co_await ForTap();
}

void Presenter::ShowGainItem(const Reply::PresentItem& present) {
  ShowSprite(*_gainItemImage, Store().GetItemSpriteFileName(ItemID(present.id)));
  _gainItemCountText->SetText(present.count > 0 ? fmt::format("+{}", present.count) : "");
  // ShowSelectCommand shrinks this picture and switches it off at the end. If that were still
  // running, it could hide the new present.
  KillTweensOf(*_gainItem);
  _gainItem->SetActive(true);
  _gainItem->SetLocalScale(0);
  ScaleTo(*_gainItem, 1, fadeTime).SetEase(Ease::OutBack);
  AudioManager::Instance()->PlaySe(BeastResponseConstantData::GainRewardSeFileName);
}

Task<> Presenter::ShowSelectCommand() {
  reaction->PlayEndAnimation();
  ScaleTo(*_gainItem, 0, fadeTime).OnComplete([this] { _gainItem->SetActive(false); });
  // Resets the selection and the food panel before the commands fade in, so that they return with
  // nothing chosen.
  Deselect(nullptr);
  RefreshCommands();
  StartChild(Fade(_gainTextBoxCanvasGroup, false));
  co_await Fade(_commandsCanvasGroup, true);
  SetSelecting(true);
}

// ---- other controls

void Presenter::TryReaction(const std::string& motion) {
  // "out" isn't played as a reaction but ends the present one. The cast gives both branches the
  // type void.
  motion == "out" ? reaction->PlayEndAnimation() : void(StartTask(React(motion)));
}

Task<> Presenter::SwitchDisplayUI(bool isShown) {
  sympathy->SetActiveObjects(isShown);
  // Active during the fade in both directions. Afterwards it stays on just while the other
  // controls are hidden.
  _uiOnPanelButton->SetActive(true);
  _uiOffCanvasGroup->SetInteractable(isShown);
  co_await FadeTo(*_uiOffCanvasGroup, isShown ? 1 : 0, fadeTime);
  _uiOnPanelButton->SetActive(!isShown);
}

// Opens or closes the commands and the two figure buttons together, so a figure's animation can't
// be started during a command, nor a command during such an animation.
void Presenter::SetSelecting(bool isSelecting) {
  _commandsCanvasGroup->SetTakesTaps(isSelecting);
  for (const auto& figure : {_playMiniCharaAnimationButton, _playMiniBeastAnimationButton})
    figure->SetActive(isSelecting);
}

Task<> Presenter::PlayMiniChara() {
  // Must come before SetSelecting(false); returning after it would leave the commands closed.
  if (!_miniChara) co_return;
  SetSelecting(false);
  _miniChara->PlayAnimation(MiniKyaraAnimation::win);
  // A fixed time, not tied to the end of the animation.
  co_await Seconds(2);
  SetSelecting(true);
}

Task<> Presenter::PlayMiniBeast() {
  SetSelecting(false);
  co_await reaction->PlayMiniBeastAnimation();
  SetSelecting(true);
}

void Presenter::OnBackButton() {
  bars->SetOn(false);
  CaulisEventManager::Instance()->GoToTopScreen(_screenAnimator.Get());
}

void Presenter::OnHomeButton() {
  bars->SetOn(false);
  // Started but not awaited, so the screen change begins while this one is still moving out.
  StartTask(_screenAnimator->HideScreenAnimation());
  HomeSceneController::Instance()->ChangeScreen("Home");
}

void Presenter::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId(HelpWindowOfContact)); }
void Presenter::OnContactPointRecoveryButton() { OpenContactPointRecovery(*windows); }
void Presenter::OnResetSatietyDegreeButton() { OpenResetSatietyDegree(*windows); }

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::_screenAnimator, &T::bars, &T::_background, &T::_miniCharaParent, &T::_miniBeastParent,
            &T::_miniBeastShadowTransform, &T::_playMiniCharaAnimationButton, &T::_playMiniBeastAnimationButton,
            &T::reaction, &T::sympathy, &T::_pointBarImage, &T::_pointBarOverflowImage, &T::_pointText,
            &T::_recoveryTimeText, &T::_recoveryTimeLabelObject, &T::_commandsCanvasGroup,
            &T::_selectFoodItemPanelCanvasGroup, &T::_textBoxCanvasGroup, &T::_gainTextBoxCanvasGroup,
            &T::_uiOffCanvasGroup, &T::_uiOnPanelButton, &T::_touchPanelButton, &T::_commandButtons,
            &T::FeedingCommandButton, &T::food, &T::_textBoxText, &T::_gainTextBoxText, &T::_gainItemCountText,
            &T::_gainItem, &T::windows, &T::_gainItemImage, &T::debugReactions>();
  d.Members<&T::OnBackButton, &T::OnHomeButton, &T::OnHelpButton, &T::OnContactPointRecoveryButton,
            &T::OnResetSatietyDegreeButton, &T::OnTouchPanel, &T::OnUiOff, &T::OnUiOn, &T::OnMiniChara,
            &T::OnMiniBeast>();
}

}  // namespace Home
