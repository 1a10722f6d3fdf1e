// The ship mode on the screen: the terminal shows what the direction may bring, and the ways to pick it up.
#include "data/data_manager.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/ship/ship_data_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"
#include "util/names.h"
#include "util/text.h"

namespace Ikusei::Ship {

using Manager::RewardInfo, Manager::RewardType, Manager::Store;

// Rank0 has its own grey and doesn't look into the table. Each other rank is used as an index as
// it stands, so its value has to stay within 0 to 3; a rank with the value 2, for example, gives
// 0x9a7be0. A new rank needs a new entry here.
static Colour RankColour(ShipCommandRank rank) {
  constexpr int colours[] = {0x5cc08c, 0x4fa8e8, 0x9a7be0, 0xf0a030}, none = 0x8d93ad;
  return Util::ConvertHexColorToColor(rank == ShipCommandRank::Rank0 ? none : colours[size_t(rank)]);
}

// The button that opens the ship's terminal. It keeps no state of its own: the presenter calls
// Show each time the action buttons appear, and Show reads all it needs from the data manager.
class ShipActionButton : public GaugeActionButton {
 public:
  void Show(ShipDataManager& data) {
    const int gauge = data.SpecialCommandGauge();
    // The cast comes before the division, because two ints would give 0 for a gauge that isn't
    // full. The label shows the plain gauge value, not the fraction.
    SetGauge(float(gauge) / maxGauge, fmt::format("{}°", gauge));
    rankBar->SetColour(RankColour(data.GetCurrentCommandRank()));
    waitGaugeLine->SetActive(data.IsWaiting());
    // The negated flag is the index: a waiting ship gives 0 and so the first sprite, otherwise 1
    // and the second.
    GetSpecialButton().TargetImage()->SetSprite(buttonSprites[!data.IsWaiting()]);
  }
  static void Describe(Description& d) {
    using T = ShipActionButton;
    GaugeActionButton::Describe(d);
    d.Members<&T::rankBar, &T::waitGaugeLine, &T::buttonSprites>();
  }

 private:
  Ref<Image> rankBar;
  Ref<Object> waitGaugeLine;
  std::array<Asset<Sprite>, 2> buttonSprites;  // the first one while the ship waits
};

// The item that the ship would pick up now, or that is in use, and the other items that the direction may bring.
class ShipRewardItem : public Component {
 public:
  // Fills the whole panel anew at each call, so it can be called again whenever the direction or
  // the item in use has changed.
  void Show(ShipDataManager& data) {
    const auto [id, count, isDouble] = data.GetMainItemInfo();
    const bool isInUse = data.IsInUseItem();
    const auto& item = Store().item_table->GetInfo(id);
    using Util::en;
    // For the id en the amount is written into the name. That is why the cell further down gets a
    // count of 1 for it, which leaves out the badge that would repeat the amount.
    mainItemName->SetText(id == en ? Util::Get3DigitSring(count) + item.name : item.name);
    mainItemDescription->SetText(item.effect_description);
    doubleObj->SetActive(isDouble);
    // An item in use keeps the colour of the rank at which it was picked up; the current rank may
    // have changed since then.
    mainItemStateFrame->SetColour(RankColour(isInUse ? data.PickedRank() : data.GetCurrentCommandRank()));
    mainItemStateTextObj->SetActive(!isInUse);
    inUseTextObj->SetActive(isInUse);
    inUseTurnText->SetText(fmt::format("使用中 あと{}ターン", data.InUseTurnNum()));
    // The old cells have to go first, since AddCell only adds and a second Show would otherwise
    // leave the previous item beside the new one.
    DestroyChildren(*mainItemParent);
    AddCell(id, id == en ? 1 : count, *mainItemParent);
    DestroyChildren(*subItemParent);
    const std::vector<Pick> others = data.GetSubItemInfo();
    // The caption of the other items disappears together with them when the list is empty.
    othersText->SetActive(!others.empty());
    for (const Pick& pick : others) AddCell(pick.id, pick.count, *subItemParent);
  }
  static void Describe(Description& d) {
    using T = ShipRewardItem;
    d.Members<&T::mainItemParent, &T::subItemParent, &T::mainItemName, &T::mainItemDescription, &T::doubleObj,
              &T::mainItemStateTextObj, &T::inUseTextObj, &T::inUseTurnText, &T::othersText, &T::mainItemStateFrame>();
  }

 private:
  // A tap on the cell opens the item's details.
  static void AddCell(ItemID id, int count, Object& parent) {
    // Passed instead of a count of 1 or less: a count of 3 is handed on as 3, a count of 1 as -1.
    constexpr int noBadge = -1;
    // Ids below 1 stand for no item, so the parent simply stays empty.
    if (id < ItemID(1)) return;
    Store().GetSingleRewardItem({RewardType::item, int(id), count > 1 ? count : noBadge}, &parent, DateTime::Min);
  }

  Ref<Object> mainItemParent, subItemParent;
  Ref<Text> mainItemName, mainItemDescription, inUseTurnText;
  Ref<Object> doubleObj, mainItemStateTextObj, inUseTextObj, othersText;
  Ref<Image> mainItemStateFrame;
};

// ShipRewardItem is never instantiated by name in this file; it is reached only through the
// terminal's Ref field. This object is what names the type here.
static const KnownComponent<ShipRewardItem> knownReward;

// Choosing takes two steps for a pick-up and one for waiting. A tap on one of the two ways only
// marks it, and the pick-up button then raises the event with the marked way; the wait button
// raises the event at once.
class ShipTerminal : public ModeTerminal {
 public:
  // Carries the marked way, or PickWait from the wait button. The terminal changes nothing in the
  // data itself; the presenter listens and runs the command.
  Event<ShipCommandParttern> onClickExecSpecialCommand;

  // Must run once, before the first Show, which uses the data pointer without a check. A second
  // call would add the click handlers again, so one tap would raise the event twice.
  void Initialize(ShipDataManager& run) {
    data = &run;
    costStaminaButton->OnClick.Add(*this, [this] { OnClickPickUpWayButton(ShipCommandParttern::CostStamina); });
    randomSelectButton->OnClick.Add(*this, [this] { OnClickPickUpWayButton(ShipCommandParttern::RandomParam); });
    // The handler captures this and reads commandParttern at the time of the tap, so it sends the
    // latest mark and not the value at registration.
    execPickUpButton->OnClick.Add(*this, [this] { onClickExecSpecialCommand.Raise(commandParttern); });
    execWaitButton->OnClick.Add(*this, [this] { onClickExecSpecialCommand.Raise(ShipCommandParttern::PickWait); });
  }

  // Brings the terminal to its starting state each time it opens. A mark left from the last visit
  // is dropped, and the pick-up button stays grey until a way is tapped.
  void Show() {
    using enum ShipCommandParttern;
    const bool isInUse = data->IsInUseItem();
    terminalShowItem->Show(*data);
    ShowWay(*costStaminaButton, *costStaminaText, CostStamina);
    ShowWay(*randomSelectButton, *randomStaminaText, RandomParam);
    // A target below Passion is raised to Passion, so that ParamSprite is never asked for a value
    // under the first parameter.
    randomTargetParam->SetSprite(ParamSprite(std::max(data->PickRandomTargetParam(), ParamType::Passion)));
    greatSuccessText->SetText(fmt::format("成功率 <color={}>{}%</color>", ColourOfRate(data->PickGreatSuccessRate()),
                                          data->PickGreatSuccessRate()));

    // Waiting makes sense only while no item is in use and the ship isn't waiting already.
    const bool isWaitOffered = !isInUse && !data->IsWaiting();
    execWaitButton->object.SetActive(isWaitOffered);
    waitStaminaText->SetText(StaminaCost(data->ConsumeStamina(PickWait), data->Stamina()));
    IkuseiUtil::SetEnabledGrayscaleButton(*execWaitButton, data->CanChoose(PickWait));
    execPickUpButton->object.SetActive(!isInUse);
    // With the wait button shown, the pick-up button moves aside to 153.4; alone it goes back to
    // 0. Its height is kept as the layout set it.
    execPickUpButton->object.SetLocalPosition({isWaitOffered ? 153.4f : 0, execPickUpButton->object.LocalPosition().y});
    IkuseiUtil::SetEnabledGrayscaleButton(*execPickUpButton, false);
    // While an item is in use, the frame shows the way by which it was picked up. Otherwise None
    // hides the frame and clears the choice.
    Mark(isInUse ? data->PickedParttern() : None);
  }

  static void Describe(Description& d) {
    using T = ShipTerminal;
    ModeTerminal::Describe(d);
    d.Members<&T::terminalShowItem, &T::execPickUpButton, &T::execWaitButton, &T::costStaminaButton,
              &T::randomSelectButton, &T::costStaminaText, &T::randomStaminaText, &T::waitStaminaText,
              &T::greatSuccessText, &T::randomTargetParam, &T::pickUpCommandFrame>();
  }

 private:
  // The upper bounds belong to the lower band: 80 still gives #2f8a50, while 81 gives #d07010.
  static std::string_view ColourOfRate(int rate) {
    return rate <= 60 ? "#3039e0" : rate <= 80 ? "#2f8a50" : rate <= 90 ? "#d07010" : "#ff1568";
  }

  void ShowWay(Z8Button& button, Text& cost, ShipCommandParttern way) {
    cost.SetText(StaminaCost(data->ConsumeStamina(way), data->Stamina(), "#ff1568"));  // for a light plate
    IkuseiUtil::SetEnabledGrayscaleButton(button, data->CanChoose(way));
  }

  // Marks the way before it enables the pick-up button, so that button can't be tapped while the
  // choice is still None.
  void OnClickPickUpWayButton(ShipCommandParttern way) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    Mark(way);
    IkuseiUtil::SetEnabledGrayscaleButton(*execPickUpButton, true);
  }

  // Keeps the stored choice and the visible frame in step, so change commandParttern only through
  // this method.
  void Mark(ShipCommandParttern way) {
    commandParttern = way;
    pickUpCommandFrame->SetActive(way != ShipCommandParttern::None);
    // Every way but CostStamina leads to the random button. For None this position doesn't matter,
    // as the frame was hidden just before.
    const Z8Button& button = way == ShipCommandParttern::CostStamina ? *costStaminaButton : *randomSelectButton;
    // World positions put the frame on the button even if the two have different parents.
    pickUpCommandFrame->SetWorldPosition(button.object.WorldPosition());
  }

  // Borrowed from the presenter, and null until Initialize.
  ShipDataManager* data = nullptr;
  Ref<ShipRewardItem> terminalShowItem;
  Ref<Z8Button> execPickUpButton, execWaitButton, costStaminaButton, randomSelectButton;
  Ref<Text> costStaminaText, randomStaminaText, waitStaminaText, greatSuccessText;
  Ref<Image> randomTargetParam;
  Ref<Object> pickUpCommandFrame;
  ShipCommandParttern commandParttern = ShipCommandParttern::None;
};

// Adds nothing to its base; the separate type is what the presenter instantiates for the result of
// a pick-up.
class ShipCutInPlate : public ModePlate {};
class ShipCutInBelt : public ModeBand {};

namespace {

// Connects the ship's data with its views. The terminal's event runs the command in the data
// manager, and the notice that comes back is shown by ExecSpecialCommandProcessOnNotice.
class ShipPresenter : public ModePresenter<ShipDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    // value1 holds the chosen way and value2 the result. The result is read only for a pick-up,
    // since waiting can't miss and gets the band instead of the plate.
    if (info.value1 == int(ShipCommandParttern::PickWait))
      return cutInBelt->Show(IkuseiSoundManager::SENameSpecialCommandSuccess);
    return ShowPickUp(PickUpResult(info.value2));
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The terminal is made only after this button, but the handler looks it up at the tap, when it
    // exists.
    specialButton = MakeActionButton<ShipActionButton>([this] {
      terminal->Show();
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<ShipTerminal>();
    terminal->Initialize(specialData());
    terminal->onClickExecSpecialCommand.Add(scope, [this](ShipCommandParttern way) {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      const bool waits = way == ShipCommandParttern::PickWait;
      // The command runs while the arguments are evaluated, so the data has already changed when
      // EndAction starts.
      ShowStage(Stages::EndAction(*data, waits ? specialData().ExecPickUpWait() : specialData().ExecPickUp(way)));
    });
    cutInPlate = Instantiate<ShipCutInPlate>(&view->cutIn->GetTransform());
    cutInBelt = Instantiate<ShipCutInBelt>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    // The button is refreshed only when the action buttons come up, and before the base class
    // handles the change, so they don't appear with old values.
    if (type == BottomAreaType::ActionButtons) {
      specialButton->Show(specialData());
      SetSpecialUsable(specialData().IsEnableSpecialButton());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  // The server lists the ship's normal drops before its rare ones.
  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // The argument is const, so the finds are added to a copy, and the base class shows them like
    // any other items.
    FinalInfo shown = finalInfo;
    const std::vector<RewardInfo>& finds = shown.specialCommandResult.ship_get_items;
    // The limit keeps the split inside the list. With 5 finds and a normal count of 3, the first 3
    // are normal and 2 are rare; with a count of 7, all 5 are normal and none is rare.
    const size_t normal = std::min(size_t(specialData().ShipDropNum(DropItemType::Normal)), finds.size());
    const auto firstRare = finds.begin() + ptrdiff_t(normal);
    // The finds stay in their own list within the copy, so inserting into the two others doesn't
    // invalidate firstRare.
    shown.normal_items.insert(shown.normal_items.end(), finds.begin(), firstRare);
    shown.rare_items.insert(shown.rare_items.end(), firstRare, finds.end());
    IkuseiPresenter::ShowScenarioResult(shown);
  }

 private:
  // Missed and Hit have their own cut-ins; any other result counts as a plain success.
  Task<> ShowPickUp(PickUpResult result) {
    co_await view->ShowCommuResultCutIn(result == PickUpResult::Missed ? CommuResultType::Failed
                                        : result == PickUpResult::Hit  ? CommuResultType::GreatSuccess
                                                                       : CommuResultType::Success,
                                        cutInPlate);
  }

  Ref<ShipActionButton> specialButton;
  Ref<ShipTerminal> terminal;
  Ref<ShipCutInPlate> cutInPlate;
  Ref<ShipCutInBelt> cutInBelt;
};

// Nothing calls this object by name: constructing it is what ties the presenter to the Ship
// command.
const IkuseiMode<ShipPresenter> mode(SpecialCommandId::Ship);

}  // namespace
}  // namespace Ikusei::Ship
