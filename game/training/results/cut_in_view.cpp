/*
 * Plays the banners and effects of a training run. CutInView is the entrance: its tasks fill a
 * banner, wait for its length or a skip, and hide it again, while the effects for a result start
 * without being waited for. The banner, skill and failure views reset their parts and replace
 * their former sequence each time, so they can be shown repeatedly. Initialize has to run before
 * the scenario's start is shown, since it prepares the spot's text, background and colour.
 */
#include "training/results/cut_in_view.h"

#include "core/text.h"
#include "resources/resource_manager.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_sound_manager.h"
#include "util/colours.h"

namespace Ikusei {

using namespace IkuseiSoundManager;

namespace {

constexpr double SKIP_TURN_CUT_IN_TIME = 5. / 6;
constexpr int lastPart = 4;
constexpr float textMoveWidth = 750;

std::string TurnsLeft(int turns) { return fmt::format("あと{}ターン", turns); }

// Parts above the last one are logged and get no banner; the caller then ends its task at once.
bool HasBanner(int partNum, std::string_view operation) {
  if (partNum <= lastPart) return true;
  Log::Info("part num : {}", partNum);
  Log::Error("Ikusei.CutInView {}() out of rangth", operation);
  return false;
}

// Indexed by the enum's value, so the order of the names matters. Values without a name, and those
// outside the table, give an empty text.
std::string_view KuniName(Manager::KuniType kuni) {
  constexpr std::string_view names[] = {"", "中央の国", "北の国", "東の国", "西の国", "南の国", "", "魔法舎中庭"};
  return size_t(kuni) < std::size(names) ? names[size_t(kuni)] : "";
}

// The banner can't be skipped during its first 5/6 second, so that it can be read. After that,
// automatic play skips at once, while otherwise the remaining 2.25 - 0.83 = 1.42 seconds run
// unless a skip ends them.
Task<> WaitForTurnBanner(Skippable skip, bool isAuto) {
  co_await Seconds(SKIP_TURN_CUT_IN_TIME);
  skip.EnableSkip();
  if (isAuto) skip.Skip();
  co_await Seconds(PartTurnCutInView::ANIMATION_TIME - SKIP_TURN_CUT_IN_TIME);
}

Task<> PopIn(Ref<Object> effect) {
  // Shrunk before it is activated, so that it never appears at the size left by the last time.
  effect->SetLocalScale(0.3f);
  effect->SetActive(true);
  co_await ScaleTo(*effect, 1, 0.35).SetEase(Ease::OutBack);
}

}  // namespace

// ---- the band

void PartTurnCutInView::Show(const std::string& large, const std::string& small, double seconds) {
  largeText->SetText(large);
  smallText->SetText(small);
  // A single line sits in the middle of a lower band; with a second line the large one moves up
  // and the band grows.
  largeText->object.SetAnchoredPosition({0, small.empty() ? 0.f : 26.f});
  band->SetSize({band->Size().x, small.empty() ? 150.f : 210.f});
  band->SetLocalScale({1, 0, 1});
  words->SetAlpha(0);
  words->object.SetAnchoredPosition({160, 0});
  object.SetActive(true);

  // Everything leaves within the last 0.3 seconds: for 2.25, the words go at 1.95 and the band
  // closes from 2.05 to 2.25. The words arrive until 0.5, so a length below 0.8 would make both
  // movements overlap.
  const double leaving = seconds - 0.3;
  // The former sequence would otherwise go on moving the same objects against the new one.
  seq.Kill();
  seq = Sequence(*this)
            .Append(ScaleTo(*band, 1, 0.2))
            .Insert(0.1, FadeTo(*words, 1, 0.2))
            .Insert(0.1, MoveAnchoredXTo(words->object, 0, 0.4).SetEase(Ease::OutCubic))
            .Insert(leaving, FadeTo(*words, 0, 0.2))
            .Insert(leaving, MoveAnchoredXTo(words->object, -160, 0.2).SetEase(Ease::InCubic))
            .Insert(leaving + 0.1, ScaleTo(*band, {1, 0, 1}, 0.2));
}

void PartTurnCutInView::Hide() {
  seq.Kill();
  object.SetActive(false);
}

void PartTurnCutInView::Describe(Description& d) {
  using T = PartTurnCutInView;
  d.Members<&T::band, &T::words, &T::largeText, &T::smallText>();
}
static const KnownComponent<PartTurnCutInView> knownBanner;

// ---- a skill

void SkillCutInView::AnimateSkillCutIn(const SkillCutInInfo& info) {
  PlaySE(SENameSkillCutin);
  skillNameText->SetText(info.skillName);
  // The red of the values is too dark for the band's night blue.
  skillDescriptionText->SetText(Strings::Replace(info.skillDescription, "#ff1568", "#ffa6c9"));
  magicCircle->SetColour(Mix(Util::GetCharacterColor(info.charaId), Colour{1, 1, 1}, 0.45f));
  magicCircle->object.SetLocalScale(0.4f);
  // The group must be on this very object, as the result is used without a check.
  CanvasGroup& group = *object.Get<CanvasGroup>();
  group.SetAlpha(0);
  object.SetActive(true);

  skillCutInSeq.Kill();
  // At 3.23 seconds the view is transparent but still active; HideSkillCutIn switches it off.
  skillCutInSeq = Sequence(*this)
                      .Insert(0.1, FadeTo(group, 1, 0.1))
                      .Insert(0.1, ScaleTo(magicCircle->object, 1, 0.5).SetEase(Ease::OutCubic))
                      .Insert(3.13, FadeTo(group, 0, 0.1));
}

void SkillCutInView::HideSkillCutIn() {
  skillCutInSeq.Kill();
  object.SetActive(false);
}

void SkillCutInView::Describe(Description& d) {
  using T = SkillCutInView;
  d.Members<&T::magicCircle, &T::skillNameText, &T::skillDescriptionText>();
}
static const KnownComponent<SkillCutInView> knownSkill;

// ---- a failure

void CommuFailedCutIn::Play() {
  // The heart rises from 0.2 until exactly the moment it breaks, when the second sound plays. The
  // last fade starts at 2.6 - 0.2333 and ends together with the cut-in.
  constexpr double breaks = 1.3667, fadeDuration = 0.2333;
  PlaySE(SENameFailure1);
  CanvasGroup& group = *object.Get<CanvasGroup>();
  group.SetAlpha(1);
  heart->SetAnchoredPosition({190, 40});
  heart->SetLocalScale(0);
  object.SetActive(true);

  seq.Kill();
  seq = Sequence(*this)
            .Insert(0.2, ScaleTo(*heart, 1, 0.2))
            .Insert(0.2, MoveAnchoredYTo(*heart, 242, breaks - 0.2).SetEase(Ease::Linear))
            .CallAt(breaks, [] { PlaySE(SENameFailure2); })
            .Insert(duration - fadeDuration, FadeTo(group, 0, fadeDuration))
            .CallAt(duration, [this] { object.SetActive(false); });
  for (const auto& [half, tilt] : {std::pair{heartLeft, 21.f}, std::pair{heartRight, -21.f}}) {
    // An earlier run left the halves tilted, so they are joined again first.
    half->SetLocalRotation({});
    seq.Insert(breaks, RotateTo(*half, tilt, 0.2667).SetEase(Ease::OutBack));
  }
  for (size_t i = 0; i < letters.size(); ++i) {
    Object& letter = letters[i]->object;
    letters[i]->SetAlpha(0);
    // Only the height is reset; the horizontal place comes from the layout. Each letter starts 0.2
    // seconds after the one before and lands 18 lower, so letter 3 starts at 0.6 and ends at -54.
    letter.SetAnchoredPosition({letter.AnchoredPosition().x, 80});
    seq.Insert(0.2 * double(i), FadeTo(*letters[i], 1, 0.2));
    seq.Insert(0.2 * double(i), MoveAnchoredYTo(letter, -18.f * float(i), 0.5).SetEase(Ease::OutBounce));
  }
}

void CommuFailedCutIn::SkipAnimation() {
  // Killing the sequence also drops its final call that hides the object, so that is done here.
  seq.Kill();
  object.SetActive(false);
}

void CommuFailedCutIn::Describe(Description& d) {
  using T = CommuFailedCutIn;
  d.Members<&T::heart, &T::heartLeft, &T::heartRight, &T::letters>();
}
static const KnownComponent<CommuFailedCutIn> knownFailed;

// ---- the start of a run

void ScenarioStartCutIn::Initialize(IkuseiDataManager& data) {
  const std::string spot = data.GetResinName();
  // KuniName already returns the courtyard's name for its own entry, so the spot is left out there
  // to avoid showing it twice.
  spotText = fmt::format("{} {}", KuniName(data.GetKuniType()), spot == "魔法舎中庭" ? "" : spot);
  // Without a sprite, the background keeps the one it has.
  if (auto sprite = Manager::ResourceManager::Instance()->GetSpriteDirect(data.GetCurrentPartFirstBGName()))
    bg->SetSprite(std::move(sprite));
  texts[1]->SetText(spotText);
  const Manager::KuniType kuni = data.GetKuniType();  // none at the limited spot, which lies in the west
  const Colour colour = Util::GetCountryColor(kuni == Manager::KuniType::none ? Manager::KuniType::west : kuni);
  for (const auto& sparks : kuniParticle) sparks->startColour = Gradient(colour);
}

Task<> ScenarioStartCutIn::SlideTexts(float x) {
  constexpr double seconds = 0.2, between = 1. / 15;
  // Neither movement is awaited, so both lines slide together, the second 1/15 second behind. It
  // arrives after 0.27 seconds, within the 0.4 waited below.
  MoveAnchoredXTo(texts[0]->object, x, seconds);
  MoveAnchoredXTo(texts[1]->object, x, seconds).SetDelay(between);
  co_await Seconds(2 * seconds);
}

Task<> ScenarioStartCutIn::Show() {
  object.SetActive(true);
  co_await Seconds(1);
  PlaySE(SENameStartCutIn);
  for (const auto& curtain : curtains) ScaleTo(*curtain, {1, 0, 1}, 0.4).SetEase(Ease::OutCubic);
  MoveAnchoredXTo(bg->object, 0, 2.2).SetEase(Ease::Linear);
  if (is2024Renovate) {
    banner->Show("育成スタート!", spotText, 2);
    co_await Seconds(2);
  } else {
    co_await SlideTexts(0);
    co_await Seconds(1.8);
    // The lines go on in the same direction and leave on the left.
    co_await SlideTexts(-textMoveWidth);
  }
  co_await ScaleTo(bg->object, 1, 0.5);
  object.SetActive(false);
}

void ScenarioStartCutIn::Describe(Description& d) {
  using T = ScenarioStartCutIn;
  d.Members<&T::bg, &T::curtains, &T::banner, &T::texts, &T::kuniParticle>();
}
static const KnownComponent<ScenarioStartCutIn> knownStart;

// ---- all cut-ins

Task<> CutInView::ShowPartStart(int partNum, int turnRemainingNum) {
  isShowPartTurnSameTime = true;
  if (!HasBanner(partNum, "ShowPartStart")) co_return;
  PlaySE(SENamePartStart);
  partTurnCutInView->Show(fmt::format("パート{}", partNum), TurnsLeft(turnRemainingNum));
  co_await Seconds(PartTurnCutInView::ANIMATION_TIME);
  partTurnCutInView->Hide();
}

Task<> CutInView::ShowPartEnd(int partNum) {
  if (!HasBanner(partNum, "ShowPartEnd")) co_return;
  partTurnCutInView->Show(fmt::format("パート{} 終了", partNum));
  co_await Seconds(PartTurnCutInView::ANIMATION_TIME);
  partTurnCutInView->Hide();
}

Task<> CutInView::ShowTurnStartCutIn(int remainingTurn, bool isAuto) {
  // Reads and clears the flag in one step, so a part's start suppresses a single turn cut-in and
  // the next one shows again.
  if (!std::exchange(isShowPartTurnSameTime, false)) co_await ShowTurn(TurnsLeft(remainingTurn), isAuto);
}

// The text is taken by value and so lives in the task itself; ShowSubTurnStartCutIn returns the
// task when its temporary string is already gone.
Task<> CutInView::ShowTurn(std::string text, bool isAuto) {
  partTurnCutInView->Show(text);
  const Skippable skip;
  co_await skip.Play(WaitForTurnBanner(skip, isAuto));
  // Reached both after the full time and after a skip, which may leave the band open.
  partTurnCutInView->Hide();
}

void CutInView::ShowCommuResult(CommuResultType result) {
  // The failure brings its own sounds and hides itself. Any result other than a failure or a great
  // success is shown as a plain success.
  if (result == CommuResultType::Failed) return commuFailed->Play();
  const bool isGreat = result == CommuResultType::GreatSuccess;
  PlaySE(isGreat ? SENameBigsuccess : SENameSuccess);
  StartTask(PopIn(isGreat ? commuGreatSuccessParticle : successParticle));
}

void CutInView::SkipResultCutIn() {
  // Stops all three without asking which one was shown.
  commuGreatSuccessParticle->SetActive(false);
  successParticle->SetActive(false);
  commuFailed->SkipAnimation();
}

void CutInView::Describe(Description& d) {
  using T = CutInView;
  d.Members<&T::partTurnCutInView, &T::skillCutInView, &T::commuFailed, &T::scenarioStart,
            &T::commuGreatSuccessParticle, &T::successParticle>();
}
static const KnownComponent<CutInView> knownCutInView;

}  // namespace Ikusei
