// The hunt mode on the screen: the flea market with its nine kinds of trinkets, and the signs at its door.
#include "core/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/press_and_hold_button.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/hunt/hunt_data_manager.h"
#include "training/results/result_widgets.h"
#include "training/views/ikusei_view_util.h"
#include "util/text.h"

namespace Ikusei::Hunt {

class HuntActionButton : public BasicActionButton {};

// The cell of one kind. A long press tells what it is worth.
class HuntItem : public Component {
 public:
  // The worth callback is kept in the press handler and asked again at each press, so the
  // description shows the numbers as they stand then, not those at initialization.
  void Initialize(HuntItemType kind, std::function<std::pair<int, int>()> worth) {
    type = kind;
    button->OnClick.Add(*this, [this, worth] {
      const auto [boxNum, yen] = worth();
      ShowDesc(boxNum, yen);
    });
    button->OnRelease.Add(*this, [this] { FadeTo(*descCanvas, 0, 0.1); });
  }

  // A count of 0 puts the question mark in place of the picture and sets the button off; from 1 on
  // it is the other way round.
  void SetNum(int count) {
    num->SetText(std::to_string(count));
    question->SetActive(count == 0);
    itemImage->object.SetActive(count > 0);
    button->SetOn(count > 0);
  }

  Image& Picture() { return *itemImage; }
  static void Describe(Description& d) {
    using T = HuntItem;
    d.Members<&T::itemImage, &T::num, &T::descCanvas, &T::boxNumText, &T::yenText, &T::question, &T::button>();
  }

 private:
  void ShowDesc(int boxNum, int yen) {
    // Rings have no number of boxes to tell, so that text is hidden for them and only the yen
    // remain.
    boxNumText->object.SetActive(TrinketOf(type) != Trinket::Ring);
    boxNumText->SetText(fmt::format("宝箱 ×{}", boxNum));
    yenText->SetText(fmt::format("+{}エン", Util::Get3DigitSring(yen)));
    // The cell goes last among its siblings before the fade, so that its description isn't covered
    // by cells that come after it.
    object.SetAsLast();
    FadeTo(*descCanvas, 1, 0.1);
  }

  HuntItemType type{};
  Ref<Image> itemImage;
  Ref<Text> num, boxNumText, yenText;
  Ref<CanvasGroup> descCanvas;
  Ref<Object> question;
  Ref<PressAndHoldButton> button;
};

static const KnownComponent<HuntItem> knownItem;

// The market's panel has two states. Show fills it from the data and lets the player choose;
// SetIsHunting(true) swaps the choices for the message box, in which GetHuntItem plays one find at
// a time. Initialize has to come first, because it tells each cell its kind.
class HuntTerminal : public ModeTerminal {
 public:
  Ref<Z8Button> huntButton;

  // The cells keep a reference to data, which therefore has to outlive them.
  void Initialize(HuntDataManager& data) {
    for (size_t i = 0; i < item.size(); ++i) {
      // Kinds count from 1 and cells from 0: item[0] holds kind 1, and the other methods subtract
      // 1 to get back to the cell.
      const auto type = HuntItemType(i + 1);
      item[i]->Initialize(type, [&data, type] { return data.GetResultBonus(type); });
    }
  }

  void Show(HuntDataManager& data) {
    IkuseiUtil::SetEnabledGrayscaleButton(*huntButton, data.IsEnabledHunt());
    cost->SetText(StaminaCost(data.ConsumeStamina(), data.Stamina()));
    closedImage->SetActive(data.IsClosedHunt());
    // Each key must lie between 1 and the number of cells, since a kind of 0 would wrap round to a
    // huge index. A kind that isn't in the dictionary keeps the look it had before.
    for (const auto& [type, count] : data.HuntItemPossessionDic()) item[size_t(type) - 1]->SetNum(count);
    SetHuntNumcurrentPart(data.GetHuntItemNumCurrentPart());
    for (size_t metal = 0; metal < bonusText.size(); ++metal) {
      const std::string effect = data.GetHuntItemEffect(Metal(metal));
      bonusText[metal]->SetText(effect.empty() ? "－" : effect);
    }
    // The last hunt left the panel in its hunting state, and this is the one place that takes it
    // back to the choices.
    SetIsHunting(false);
  }

  void SetIsHunting(bool isHunting) {  // isHunting: only the finds are shown, and the cell ignores touches
    choices->SetActive(!isHunting);
    messageBox->SetActive(isHunting);
    SetBlocksRaycasts(!isHunting);
  }

  // A found trinket appears, and flies into its cell.
  Task<> GetHuntItem(HuntItemType type, int num, int currentPartNum, std::string message) {
    HuntItem& cell = *item[size_t(type) - 1];
    messageText->SetText(message);
    Object& flying = itemMoveImage->object;
    // Placing the picture on the cell for a moment turns the cell's world position into the
    // picture's own local coordinates. That is kept as the goal, and the picture goes back to its
    // local origin, where the flight starts.
    flying.SetWorldPosition(cell.object.WorldPosition());
    const Vec3 goal = flying.LocalPosition();
    flying.SetLocalPosition({0, 0, 0});
    itemMoveImage->SetSprite(cell.Picture().GetSprite());
    // It is made transparent before it is activated, so that it fades in rather than showing at
    // full strength first.
    itemMoveImage->SetAlpha(0);
    flying.SetActive(true);
    co_await FadeTo(*itemMoveImage, 1, 0.3);
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameItemGet);
    // The horizontal move isn't awaited and runs beside the vertical one. Both take 0.5, so
    // waiting for the second covers both, and their different easing bends the path into a curve.
    MoveXTo(flying, goal.x, 0.5).SetEase(Ease::Linear);
    co_await MoveYTo(flying, goal.y, 0.5).SetEase(Ease::InSine);
    // The gauge and the cell change only now, when the trinket has landed.
    SetHuntNumcurrentPart(currentPartNum);
    cell.SetNum(num);
    // Only the first find of a kind rewrites the metal's text. Its message needs at least two
    // lines, because at(1) takes the second: "A\nB" gives "B".
    if (num == 1)  // the message's second line tells what the metal does now
      bonusText[size_t(MetalOf(type))]->SetText(std::string(Strings::Split(message, "\n").at(1)));
    flying.SetActive(false);
  }

  static void Describe(Description& d) {
    using T = HuntTerminal;
    ModeTerminal::Describe(d);
    d.Members<&T::huntButton, &T::cost, &T::choices, &T::messageBox, &T::closedImage, &T::overImage, &T::messageText,
              &T::itemMoveImage, &T::gaugeLight, &T::bonusText, &T::item>();
  }

 private:
  // There are ten lights, so overImage is hidden at 9 and shown from 10 on, also for larger
  // numbers.
  void SetHuntNumcurrentPart(int num) {
    ShowFirst(gaugeLight, num);
    overImage->SetActive(num >= int(gaugeLight.size()));
  }

  Ref<Object> choices, messageBox, closedImage, overImage;
  Ref<Text> messageText, cost;
  Ref<Image> itemMoveImage;
  std::array<Ref<Object>, 10> gaugeLight;
  std::array<Ref<Text>, 3> bonusText;  // for gold, silver and copper
  // The index is the kind's value minus 1.
  std::array<Ref<HuntItem>, huntItemTypes> item;
};

class HuntCutIn : public ModeBand {
 public:
  Task<> ShowClosed() {
    return ShowSign(false, "お宝を<color=#f0333c>探し尽くした!</color>\n店仕舞いをしてしまったようだ",
                    IkuseiSoundManager::SENameSpecialCommandFailure);
  }
  Task<> ShowRestart() {
    return ShowSign(true, "蚤の市に<color=#f0333c>活気が戻った</color>!\n新しくお宝を探せそうだ",
                    IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&HuntCutIn::close, &HuntCutIn::revival>();
  }

 private:
  // One sign is switched on and the other off each time, so the same band can serve both. This
  // isn't a coroutine itself: the signs change at the call, before the returned task is awaited.
  Task<> ShowSign(bool isOpen, std::string text, std::string_view sound) {
    close->SetActive(!isOpen);
    revival->SetActive(isOpen);
    return Show(std::move(text), sound);
  }

  Ref<Object> close, revival;
};

namespace {

class HuntPresenter : public ModePresenter<HuntDataManager> {
 public:
  // The sign has to be seen before the part begins, so the common start is left to the end of the
  // task.
  void CallOnStartPart() override { scope.StartTask(OpenMarket()); }

  // Hide closes the terminal. Other notices are taken as a find: value2 is its kind, value3 the
  // new count of that kind, value4 the finds of this part and text1 the message.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    if (info.value1 == int(HuntNoticeType::Hide)) {
      CloseTerminal(*terminal);
      co_return co_await Seconds(0.1);
    }
    view->ClearBottomArea();
    terminal->SetIsHunting(true);
    co_await terminal->GetHuntItem(HuntItemType(info.value2), info.value3, info.value4, info.text1);
    // The message stays until a touch or the automatic mode moves on, so one find doesn't run into
    // the next.
    co_await view->WaitTouchOrAuto();
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The handler reads terminal when the button is pressed, so it may be registered before the
    // terminal is made. Show comes before opening, so that the panel opens with present values.
    MakeActionButton<HuntActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<HuntTerminal>();
    terminal->Initialize(specialData());
    terminal->huntButton->OnClick.Add(scope, [this] {
      // This comes before the hunt itself: the choices vanish and the panel stops taking touches,
      // so another tap can't start a second hunt meanwhile.
      terminal->SetIsHunting(true);
      ExecSpecial(specialData().IsConsumeTurn(), [this] { return specialData().ExecHunt(); });
    });
    cutIn = Instantiate<HuntCutIn>(&view->cutIn->GetTransform());
    resultBonus = Instantiate<ResultBonus>(&view->scenarioResult->GetInfoTransform());
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    if (const int bonus = finalInfo.specialCommandResult.flea_market_en_bonus; bonus != 0)
      resultBonus->ShowYenBonus("蚤の市ボーナス", "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  // A closed market takes precedence over a reopened one, and with neither the part starts without
  // a sign. The base method is named explicitly at the end, because a plain call would reach the
  // override above and start this task again.
  Task<> OpenMarket() {
    if (specialData().IsClosedHunt())
      co_await cutIn->ShowClosed();
    else if (specialData().IsRestartHunt())
      co_await cutIn->ShowRestart();
    IkuseiPresenter::CallOnStartPart();
  }

  Ref<HuntTerminal> terminal;
  Ref<HuntCutIn> cutIn;
  Ref<ResultBonus> resultBonus;
};

// The presenter is in an unnamed namespace, so other files can't name it; this object ties it to
// the mode's id.
const IkuseiMode<HuntPresenter> mode(SpecialCommandId::Hunt);

}  // namespace
}  // namespace Ikusei::Hunt
