// The new prophecy mode on the screen: a button with the way to the next threshold, the book in which the player
// wishes, and the figure that announces what the wish has brought.
#include "engine/draw/raw_image.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/stage_views.h"
#include "training/flow/views.h"
#include "training/modes/new_prophecy/new_prophecy_data_manager.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/touch_manager.h"
#include "util/text.h"

namespace Ikusei::NewProphecy {

// One colour for the key words of the page and, through TellWish(), for those of the message log.
constexpr std::string_view HighlightColor = "#FF1568";
constexpr std::string_view RarityIconTag = "<sprite name=\"icon_YogenshoRarely\">";

// Show() sets each part afresh from the data, so the button carries nothing over from an earlier
// threshold.
class NewProphecyActionButton : public GaugeActionButton {
 public:
  void Show(NewProphecyDataManager& data) {
    const bool isFinished = data.IsActiveBorderFinish(), isFull = data.HasReachedBorder();
    const int current = data.GetCurrentParamSum(), border = data.GetCurrentParamBorder();
    // The bool serves as the index: false picks sprite 0, true picks sprite 1.
    GetSpecialButton().TargetImage()->SetSprite(buttonSprites[isFinished]);
    gauge->SetActive(!isFinished);
    // A border of 0 would divide by zero, hence the lower bound of 1. With a sum of 45 and a
    // border of 60 the fill is 0.75 and the label "45/60". Once all is finished the gauge is
    // hidden, so its old value can stay.
    if (!isFinished) SetGauge(float(current) / float(std::max(border, 1)), fmt::format("{}/{}", current, border));
    gaugeFullEffect->SetActive(isFull);
    fukidashiWish->SetActive(isFull);
    fukidashiFinish->SetActive(isFinished);
  }

  static void Describe(Description& d) {
    using T = NewProphecyActionButton;
    GaugeActionButton::Describe(d);
    d.Members<&T::buttonSprites, &T::gauge, &T::gaugeFullEffect, &T::fukidashiWish, &T::fukidashiFinish>();
  }

 private:
  std::array<Asset<Sprite>, 2> buttonSprites;  // the second one is for when no wishes are left
  Ref<Object> gauge, gaugeFullEffect, fukidashiWish, fukidashiFinish;
};

// One view with two faces: the page on which the player wishes, and the announcement of the next
// threshold, which takes no input of its own. ShowTerminal() sets every switch for both, so the
// same object can change from one to the other.
class NewProphecyTerminal : public ModeTerminal {
 public:
  Event<> onWish;

  void ShowTerminal(NewProphecyDataManager& data, bool isAnnounceNextBorder) {
    const bool isFinish = data.IsActiveBorderFinish();
    const int current = data.GetCurrentParamSum(), border = data.GetCurrentParamBorder();
    // The level counts from 0 and the text asks for one icon more than the threshold's number. At
    // level 0 this is threshold 1, and the prophecy promises 2 icons or more.
    const int nextBorder = data.StrongWishLevel() + 1;
    topText->SetText(fmt::format("予言に従えばそなたは{} <color={}>を{}つ以上</color>持つ<br>魔法使いになるだろう。",
                                 RarityIconTag, HighlightColor, nextBorder + 1));
    bottomText->SetText(
        fmt::format("5色の力を合わせ<color={}>{}</color>を超えたとき、<br>強く願えば、予言は現実となる。",
                    HighlightColor, Util::Get3DigitSring(border)));
    gaugeImage->SetFillAmount(float(current) / float(std::max(border, 1)));
    gaugeNumText->SetText(fmt::format("{}/{}", Util::Get3DigitSring(current), Util::Get3DigitSring(border)));
    useStaminaText->SetText(fmt::format("-{}", data.GetConsumeStamina()));
    IkuseiUtil::SetEnabledGrayscaleButton(*wishButton, data.CanWish());

    prophecy->SetActive(!isFinish);
    finishText->SetActive(isFinish);
    // The wish controls need both conditions: they go when the book is finished and also while an
    // announcement is up. The back button depends on the announcement alone, so a finished book
    // can still be closed.
    wishControls->SetActive(!isFinish && !isAnnounceNextBorder);
    backButton->object.SetActive(!isAnnounceNextBorder);
    announcement->SetActive(isAnnounceNextBorder);
    announceNextBorderMessageText->SetText(GetAnnounceText(nextBorder));
    // During the announcement the terminal lets touches through, and the presenter waits for the
    // tap through TouchManager instead.
    SetBlocksRaycasts(!isAnnounceNextBorder);
    // The blinking repeats until it is killed. Without this, a second announcement would run two
    // tweens on the same text, and the ordinary page would keep one running for a text it doesn't
    // need.
    blink.Kill();
    if (isAnnounceNextBorder) TapScreenTextAnimation();
  }

  // Changes no data here: the presenter subscribes to the event, closes the terminal and only then
  // executes the wish.
  void Wish() { onWish.Raise(); }

  static void Describe(Description& d) {
    using T = NewProphecyTerminal;
    ModeTerminal::Describe(d);
    d.Members<&T::topText, &T::bottomText, &T::gaugeNumText, &T::useStaminaText, &T::announceNextBorderMessageText,
              &T::tapScreenText, &T::gaugeImage, &T::wishButton, &T::prophecy, &T::finishText, &T::wishControls,
              &T::announcement, &T::Wish>();
  }

 private:
  static std::string GetAnnounceText(int nextBorder) {
    // The first threshold is announced without a number; for 2 the text gets "2つ目の".
    const std::string which = nextBorder <= 1 ? "" : fmt::format("{}つ目の", nextBorder);
    return fmt::format("予言書には{}試練と予言が記されている…。<br>試練を達成して、予言を現実にしよう！", which);
  }

  void TapScreenTextAnimation() {
    // The starting alpha is set by hand, since a killed tween may have left the text anywhere
    // between the two values. The fade then swings between 0.15 and 0.9.
    tapScreenText->SetAlpha(0.15f);
    blink = FadeTo(*tapScreenText, 0.9f, 1).SetLoops(-1, Loop::BackAndForth);
  }

  Ref<Text> topText, bottomText, gaugeNumText, useStaminaText, announceNextBorderMessageText, tapScreenText;
  Ref<Image> gaugeImage;
  Ref<Z8Button> wishButton;
  Ref<Object> prophecy, finishText, wishControls, announcement;
  // Kept so that the next ShowTerminal() can stop it.
  Tween blink;
};

class NewProphecyCutIn : public Component {
 public:
  // Public because the presenter hides the panel itself, together with the small character.
  Ref<FadingPanel> panel;

  // The picture is a render texture, so the caller has the small character shown first and then
  // passes the texture on.
  void ShowCutIn(int level, const Asset<RenderTexture>& miniCharaTexture) {
    constexpr float from = 0.6f;
    targetImage->SetTexture(miniCharaTexture);
    stageText->SetText(fmt::format("{}つ目の予言", level));
    panel->Show();
    // The scale is put back before each tween; otherwise a second showing would start at full size
    // and not pop up. OutBack swells a little past 1 before it settles there.
    content->SetLocalScale(from);
    ScaleTo(*content, 1, 0.4).SetEase(Ease::OutBack);
  }

  static void Describe(Description& d) {
    using T = NewProphecyCutIn;
    d.Members<&T::panel, &T::targetImage, &T::stageText, &T::content>();
  }

 private:
  Ref<RawImage> targetImage;
  Ref<Text> stageText;
  Ref<Object> content;
};

namespace {

// Describes how strong the awakened character will be at least, after the wish has ruled out forms up to this rarity.
std::string GetExcludeRarityText(int excludeRarity) {
  constexpr std::string_view texts[] = {"", "ちょっと強い魔法使い", "強い魔法使い", "すごく強い魔法使い"};
  // A rarity outside 1 to 3 gives the empty text instead of reading past the array. For 2 the
  // result is "強い魔法使い".
  return std::string(excludeRarity >= 1 && excludeRarity <= 3 ? texts[excludeRarity] : texts[0]);
}

// Notices drive this class: the data manager works out the wish, and the presenter plays what its
// notices report. The views are created once, and their contents are refreshed whenever they are
// shown.
class NewProphecyPresenter : public ModePresenter<NewProphecyDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // Here value2 is the level of the wish and value3 the rarity up to which forms are ruled out.
    // Any other kind of notice leads to the announcement of the next threshold.
    if (info.value1 == int(NewProphecyNoticeType::ExecNewProphecy)) return TellWish(info.value2, info.value3);
    return AnnounceNextBorder();
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The terminal doesn't exist yet when this callback is made. That works because the callback
    // captures `this` and reads the member only when the button is pressed.
    specialButton = MakeActionButton<NewProphecyActionButton>([this] {
      terminal->ShowTerminal(specialData(), false);
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<NewProphecyTerminal>();
    terminal->onWish.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      // ExecNewProphecy() is called in the closing callback, not before it, so the data changes
      // there and the notices go straight into the stage that ends the action.
      CloseTerminal(*terminal,
                    {scope, [this] { ShowStage(Stages::EndAction(*data, specialData().ExecNewProphecy())); }});
    });
    cutIn = Instantiate<NewProphecyCutIn>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    // The sum, the threshold or the finished state may have changed since the last choice, so the
    // button is brought up to date before the base class handles the change of area.
    if (type == BottomAreaType::ActionButtons) specialButton->Show(specialData());
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  // The cut-in stays up while the messages run. The sentences are cut into pieces because a colour
  // belongs to a whole message; `startNewLine = false` joins the pieces into one line again.
  Task<> TellWish(int level, int excludeRarity) {
    const std::string highlight(HighlightColor);
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameSuccess);
    // This must come before ShowCutIn(), which takes the small character's texture.
    view->miniChara->Show(specialData().GetCutInMissionCharaId(level), MiniKyaraAnimation::win);
    cutIn->ShowCutIn(level, view->miniChara->MiniCharaTexture());
    view->ClearMessage();

    co_await view->ShowSystemMessage({.text = fmt::format("{}つ目", level), .color = highlight});
    co_await view->ShowSystemMessage({.text = "の予言を強く願った！", .startNewLine = false});
    co_await view->ShowSystemMessage({.text = GetExcludeRarityText(excludeRarity), .color = highlight});
    co_await view->ShowSystemMessage({.text = "になる予言が現実になった！", .startNewLine = false});
    data->log.FixSystemMessageLogBox();
    co_await view->ShowSystemMessage({.text = "レアリティが "});
    // The loop includes excludeRarity itself: with 2 ruled out it writes three icons, the lowest
    // rarity that remains.
    for (int icons = 0; icons <= excludeRarity; ++icons)
      co_await view->ShowSystemMessage({.text = std::string(RarityIconTag), .startNewLine = false, .isIcon = true});
    co_await view->ShowSystemMessage({.text = " 以上の覚醒キャラに必ず覚醒するようになった。", .startNewLine = false});
    // If thresholds remain, the cut-in is left standing here, and AnnounceNextBorder() hides it at
    // its start. After the last one this task has to clear it away itself.
    if (!specialData().IsActiveBorderFinish()) co_return;
    co_await view->ShowSystemMessage({.text = "予言書を読み終わった！"});
    co_await Seconds(1.5);
    HideCutIn();
  }

  Task<> AnnounceNextBorder() {
    HideCutIn();
    view->ClearBottomArea();
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SETurnPageYogensyo);
    // Filled before the panel is shown, so the page doesn't appear with the texts of the previous
    // threshold.
    terminal->ShowTerminal(specialData(), true);
    view->layered2dCharacter->HideMainCharacter();
    terminal->panel->Show();
    // In auto mode 2.5 seconds are enough to go on, though a touch ends the wait sooner; otherwise
    // only a touch does.
    co_await (data->IsTextAuto() ? TouchManager::WaitTimeOrTouch(2.5) : TouchManager::WaitUserTouch());
    IkuseiSoundManager::PlaySE(Manager::CommonSE::tap);
    // Undoes the hiding above before the page fades, so the character is back behind it. The fade
    // is awaited, and the task ends only after it.
    view->ShowMainCharacter();
    co_await terminal->panel->FadeOut();
  }

  // The two belong together, since the cut-in displays the small character's texture.
  void HideCutIn() {
    cutIn->panel->Hide();
    view->miniChara->ClearMiniChara();
  }

  Ref<NewProphecyActionButton> specialButton;
  Ref<NewProphecyTerminal> terminal;
  Ref<NewProphecyCutIn> cutIn;
};

// Nothing here refers to this object: its construction is what ties the presenter to the command's
// id.
const IkuseiMode<NewProphecyPresenter> mode(SpecialCommandId::NewProphecy);

}  // namespace
}  // namespace Ikusei::NewProphecy
