/*
 * Draws the assembly terminal from the data manager and turns drags into events. A touch on a part
 * silences the other levels; on release a tap opens the window about the level, and a drop inside
 * the work area raises onPartsAssembly with its place. The terminal never changes the machine
 * itself: whoever handles the event does that and calls Show, which redraws the gauge, the stock,
 * the table and the buttons. Initialize must run before Show, since it stores the run and the home
 * position of each part.
 */
#include "training/modes/assembly/assembly_views.h"

#include "engine/motion/tween.h"
#include "framework/controls/swipe_move_button.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Assembly {

static const KnownComponent<AssemblyParts> knownParts;
static const KnownComponent<AssemblyPartsDetailWindow> knownWindow;

// Level 3 uses the picture run_parts_3.
Asset<Sprite> PartsSprite(PartsType parts) { return ViewSprite(fmt::format("run_parts_{}", int(parts))); }

// ---- the window about a level

void AssemblyPartsDetailWindow::Show(PartsType parts, AssemblyDataManager& data) {
  partsImage->SetSprite(PartsSprite(parts));
  levelText->SetText(fmt::format("部品Lv.{}", int(parts)));
  numText->SetText(std::to_string(data.MyPartsNum(parts)));
  accidentPercentText->SetText(
      fmt::format("{:+}%～{:+}%", data.GetPartsAccidentMin(parts), data.GetPartsAccidentMax(parts)));
  effectText->SetText(data.GetPartsEffect(parts));
  // Opened last, when the contents already belong to the new level.
  window->Open();
}

void AssemblyPartsDetailWindow::Hide() { window->Close(); }

void AssemblyPartsDetailWindow::Describe(Description& d) {
  using T = AssemblyPartsDetailWindow;
  d.Members<&T::window, &T::partsImage, &T::levelText, &T::numText, &T::accidentPercentText, &T::effectText,
            &T::Hide>();
}

// ---- a part to drag

void AssemblyParts::Initialize(Callback<> onTouch, Callback<bool, Vec2> onRelease) {
  // Read once, while the part is still at home. Show and each release put it back here, so
  // Initialize has to come before both.
  originalPos = parts->object.LocalPosition().Flat();
  parts->Initialize(
      [this, onTouch](Vec2 position) {
        touchPos = position;
        object.SetAsLast();
        onTouch();
      },
      [this, onRelease](Vec2 position) {
        // From a touch at (100, 50), a release at (106, 58) is exactly 10 away and still a tap;
        // (106, 59) is a drag.
        constexpr float tapDistance = 10;
        // The part is moved to the place of release just to learn its world position, then sent
        // home before onRelease is called, so the handler finds it in place.
        parts->object.SetLocalPosition(position);
        const Vec3 world = parts->object.WorldPosition();
        parts->object.SetLocalPosition(originalPos);
        onRelease((position - touchPos).Length() <= tapDistance, world.Flat());
      });
}

void AssemblyParts::Show(int num, bool canUse) {
  parts->object.SetLocalPosition(originalPos);
  // Kept for SetTakesTaps, which is called again during drags and must not wake a level that is
  // out of stock or locked.
  isUsable = canUse && num > 0;
  partsNumText->SetText(std::to_string(num));
  // Hides the whole number plate, not just the text, when there are none.
  partsNumText->object.Parent()->SetActive(num > 0);
  partsImage->SetColour(isUsable ? Colour{1, 1, 1, 1} : Util::gray_color);
  SetTakesTaps(true);
}

void AssemblyParts::SetTakesTaps(bool takes) { partsImage->SetTakesTaps(takes && isUsable); }

void AssemblyParts::Describe(Description& d) {
  using T = AssemblyParts;
  d.Members<&T::parts, &T::partsImage, &T::partsNumText>();
}

// ---- the terminal

void AssemblyTerminal::Initialize(AssemblyDataManager& run) {
  // Not owned: the run has to outlive the terminal.
  data = &run;
  activatedEffectButton->OnClick.Add(*this, [this] { ShowActivatedEffect(); });
  for (const PartsType level : partsTypes) {
    // Levels begin at 1 and the array at 0, so Lv1 is partsButton[0].
    AssemblyParts& part = *partsButton[size_t(level) - 1];
    // While one part is held the other levels ignore touches, so two parts can't be dragged at
    // once.
    const auto takeOnlyThis = [this, &part] {
      for (const auto& other : partsButton) other->SetTakesTaps(other.Get() == &part);
    };
    const auto release = [this, level](bool isTap, Vec2 world) {
      // Comes before both ways out, because a tap or a drop outside the work area would otherwise
      // leave the other levels dead.
      for (const auto& other : partsButton) other->SetTakesTaps(true);
      if (isTap) return Explain(level);
      Drop(level, world);
    };
    part.Initialize({*this, takeOnlyThis}, {*this, release});
  }
}

void AssemblyTerminal::Explain(PartsType parts) {
  IkuseiSoundManager::PlaySE(Manager::CommonSE::tap);
  partsDetailWindow->Show(parts, *data);
}

// A part dropped outside the work area does nothing.
void AssemblyTerminal::Drop(PartsType parts, Vec2 world) {
  // dropPlace serves as a converter: it is put at the world position, and its local position is
  // read back. The test below measures from the local origin, and Put uses the same numbers under
  // placedParent, so these areas need a common centre and scale.
  dropPlace->SetWorldPosition(world);
  const Vec2 position = dropPlace->LocalPosition().Flat(), half = workArea->Size() / 2;
  // With a work area 400 wide, 199 from the centre is accepted and 200 is not.
  if (std::abs(position.x) >= half.x || std::abs(position.y) >= half.y) return;
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameAssembly);
  onPartsAssembly.Raise(parts, position);
}

void AssemblyTerminal::Show(bool isAnimate) {
  ShowAccident(data->AccidentPercent(), isAnimate);
  // The zone reaches from its beginning up to 100, so one that begins at 80 covers a fifth of the
  // track.
  const float share = float(100 - data->AccidentZone()) / 100;
  const Vec2 track = zoneTrack->Size();
  // An earlier motion is finished first, so two of them don't pull at the same mask.
  zoneTweener.Complete();
  zoneTweener = ResizeTo(*zoneMask, {track.x * share, track.y}, isAnimate ? 0.3 : 0);
  ShowMyParts();
  ShowMachine();
  ShowButtons();
  // Undoes the block that the presenter sets during announcements, so it comes after everything
  // has been redrawn.
  SetBlocksRaycasts(true);
}

void AssemblyTerminal::ShowAccident(int percent, bool isAnimate) {
  pointerNumText->SetText(std::to_string(percent));
  const float width = zoneTrack->Size().x;
  pointerTweener.Complete();
  // The pointer is measured from the middle of the track: on a width of 400, 0% is at -200, 50% at
  // 0 and 75% at 100.
  pointerTweener = MoveXTo(*pointer, width * (float(percent) / 100 - 0.5f), isAnimate ? 0.3 : 0);
}

void AssemblyTerminal::ShowMyParts() {
  // The parts are also locked when the stamina doesn't cover the cost, since both a completion and
  // a failure charge it.
  for (const PartsType parts : partsTypes)
    partsButton[size_t(parts) - 1]->Show(data->MyPartsNum(parts), data->CanExec() && !data->IsOperating());
}

void AssemblyTerminal::ShowMachine() {
  // The table is rebuilt from the lists each time; without this, the parts already shown would be
  // doubled.
  DestroyChildren(*placedParent);
  Put(data->AssembledPartsList());
  Put(data->AssemblingPartsList());
  const auto show = [](Text& text, int num, std::string_view words) {
    text.SetText(fmt::format(fmt::runtime(words), num));
    // The parent holds the number with its surroundings, so a count of 0 hides them together.
    text.object.Parent()->SetActive(num > 0);
  };
  show(*assemblingNumText, int(data->AssemblingPartsList().size()), "{}個");
  show(*operationNumText, data->OperationRemainingTurnNum(), "あと{}ターン");
  show(*favorableNumText, data->FavorableRemainingNum(), "あと  {}個！");
}

void AssemblyTerminal::Put(const PlacedParts& placed) {
  for (const auto& [parts, x, y] : placed) {
    Object& image = Instantiate(TemplateNamed("assembly.placed"), placedParent.Get());
    image.Get<Image>()->SetSprite(PartsSprite(parts));
    // Turns the stored tenths back into canvas units: 123 is drawn at 12.3.
    image.SetLocalPosition({float(x) / 10, float(y) / 10});
  }
}

// An assembly that was begun must be finished; a running machine can only be viewed.
void AssemblyTerminal::ShowButtons() {
  constexpr float left = -150, right = 150;
  const bool isAssembling = data->IsAssembling(), isOperating = data->IsOperating();
  // A finished machine that has stopped running. It can be extended or taken apart, so both
  // buttons are needed.
  const bool hasMachine = !data->AssembledPartsList().empty() && !isOperating;
  backButton->object.SetActive(!isAssembling);
  activatedEffectButton->object.SetActive(isOperating);
  completeButton->object.SetActive(!isOperating);
  cost->SetText(StaminaCost(data->Cost(), data->Stamina()));
  // There has to be at least one new part; the old machine alone can't be completed again.
  IkuseiUtil::SetEnabledGrayscaleButton(*completeButton, isAssembling);
  disassemblyButton->object.SetActive(hasMachine);
  IkuseiUtil::SetEnabledGrayscaleButton(*disassemblyButton, !isAssembling);
  // The button is centred when it stands alone and moves right to make room for the disassembly;
  // the height stays as laid out.
  completeButton->object.SetLocalPosition({hasMachine ? right : 0, completeButton->object.LocalPosition().y});
  disassemblyButton->object.SetLocalPosition({left, disassemblyButton->object.LocalPosition().y});
}

void AssemblyTerminal::ShowActivatedEffect() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  std::vector<RunningEffect> effects;
  for (const auto& [parts, text] : data->GetActivatedEffectTextList())
    effects.push_back({PartsSprite(parts), "", text});
  activatedWindow->Show(effects);
}

void AssemblyTerminal::Describe(Description& d) {
  using T = AssemblyTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::completeButton, &T::disassemblyButton, &T::activatedEffectButton, &T::activatedWindow,
            &T::partsDetailWindow, &T::pointer, &T::zoneMask, &T::zoneTrack, &T::workArea, &T::dropPlace,
            &T::placedParent, &T::pointerNumText, &T::assemblingNumText, &T::operationNumText, &T::favorableNumText,
            &T::cost, &T::partsButton>();
}

}  // namespace Ikusei::Assembly
