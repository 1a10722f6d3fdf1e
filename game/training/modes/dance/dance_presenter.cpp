// The dance mode on the screen: a button with the tension opens a terminal, where the player dances or holds back.
#include <cmath>

#include "engine/motion/flourishes.h"
#include "engine/time.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/dance/dance_data_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Dance {

using Dancers = std::vector<DanceDataManager::Dancer>;
using Faces = std::array<Ref<Image>, DanceDataManager::dancers>;

// Reads one dancer for each of the five faces without checking the length, so the list needs at
// least five entries, as GetFaceIconInfoList promises.
static void ShowDancers(const Faces& faces, const Dancers& dancers) {
  for (size_t i = 0; i < faces.size(); ++i)
    faces[i]->SetSprite(IkuseiUtil::GetFaceIcon(dancers[i].charaId, dancers[i].hasCold, dancers[i].isAdult));
}

// The padding to six hex digits keeps the tag well formed for low values: 0xff80 becomes 00ff80.
static std::string ColouredName(ParamType dance) {
  return fmt::format("<color=#{:06x}>{}</color>", IkuseiUtil::ParamTextColorHexCode(dance), GetDanceName(dance));
}

// Adds only a type of its own, by which MakeActionButton is told which button to make.
class DanceActionButton : public GaugeActionButton {};

class DanceTerminal : public ModeTerminal {
 public:
  Ref<Z8Button> dancingButton, keepBackButton;

  void Show(ParamType dance, const Dancers& dancers, bool canDancing, bool canKeepBack) {
    constexpr float dancingButtonPosX2 = 133.7f;  // beside the other button
    // Too little stamina leaves this button in place but disabled, whereas the other one
    // disappears once holding back is used up. Left alone, this one moves to x = 0.
    IkuseiUtil::SetEnabledGrayscaleButton(*dancingButton, canDancing);
    keepBackButton->object.SetActive(canKeepBack);
    dancingButton->object.SetAnchoredPosition({canKeepBack ? dancingButtonPosX2 : 0, 0});
    ShowDancers(faceImage, dancers);
    descText->SetText(ColouredName(dance));
  }

  // Dancers and notes change between two poses, neighbours in opposite directions.
  void OnUpdate() override {
    constexpr double beat = 0.7;
    constexpr float faceMoveHeight = 3, faceRotate = 25, noteMoveHeight = 10;
    // One cycle takes 1.4 seconds, the first half at rest and the second posed: time 1.0 is posed,
    // while 1.5 leaves 0.1 and is at rest.
    const bool isPosing = std::fmod(Time::Now(), 2 * beat) > beat;
    const auto pose = [&](const auto& images, float height, float degrees) {
      for (size_t i = 0; i < images.size(); ++i) {
        // At rest the factor is 0, which puts the image back level. When posed, face 0 goes to
        // height 3 and -25 degrees, face 1 to height -3 and 25 degrees.
        const float way = !isPosing ? 0.f : i % 2 == 0 ? 1.f : -1.f;
        // Height and angle are set outright rather than added to, so nothing drifts from frame to
        // frame. Only x is kept from the current position.
        images[i]->object.SetLocalPosition({images[i]->object.LocalPosition().x, way * height, 0});
        images[i]->object.SetLocalRotation({0, 0, -way * degrees});
      }
    };
    pose(faceImage, faceMoveHeight, faceRotate);
    pose(noteImage, noteMoveHeight, 0);
  }

  static void Describe(Description& d) {
    using T = DanceTerminal;
    ModeTerminal::Describe(d);
    d.Members<&T::dancingButton, &T::keepBackButton, &T::faceImage, &T::noteImage, &T::descText>();
  }

 private:
  Faces faceImage;
  std::array<Ref<Image>, 4> noteImage;
  Ref<Text> descText;
};

class KeepBackCutIn : public ModeBand {
 public:
  // The punch and the trembling run beside the band. The caller gets only the task of Show, so
  // neither of them is awaited here.
  Task<> ShowKeepBack(Dancers dancers, std::string name) {
    ShowDancers(keepBackFaceIcon, dancers);
    PunchPosition(*faceIconParent, {-8, 0, 0}, 1).SetDelay(1);
    StartRoutine(Tremble());
    return Show("<color=#f0333c>" + name + "</color>は躍り出るのを我慢した。", IkuseiSoundManager::SENameDanceHold);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&KeepBackCutIn::keepBackFaceIcon, &KeepBackCutIn::faceIconParent, &KeepBackCutIn::gizagizaImage>();
  }

 private:
  Task<> Tremble() {
    co_await Seconds(2. / 3);
    for (int times = 0; times < 3; ++times)
      for (const double pause : {1. / 6, 1. / 3}) {
        // Each pass mirrors the edges relative to their current scale. Three rounds of two make
        // six flips, an even number, so the edges end as they began; an odd number would leave
        // them mirrored.
        for (const auto& edge : gizagizaImage) edge->SetLocalScale(edge->LocalScale() * -1.f);
        co_await Seconds(pause);
      }
  }

  Faces keepBackFaceIcon;
  Ref<Object> faceIconParent;
  std::array<Ref<Object>, 2> gizagizaImage;
};

class DanceCutIn : public ModeBand {
 public:
  Task<> ShowDancing(DanceSize size, Dancers dancers, std::string name, ParamType dance) {
    constexpr std::string_view manners[] = {"勢いよく踊っている", "楽しそうに踊っている", "なんとか踊っている"};
    ShowDancers(faceIcon, dancers);
    // Sizes count from 1 and the array from 0, so a middle dance (2) shows the group at index 1
    // and hides the others. The size must be from 1 to 3, since it also picks the text below.
    for (size_t i = 0; i < noteParent.size(); ++i) noteParent[i]->SetActive(i + 1 == size_t(size));
    // Each object turns in the opposite direction of the one before.
    auto sway = [way = 1.f](Object& object, float degrees) mutable {
      PunchRotation(object, {0, 0, way * degrees}, 1.6, {.perSecond = 3}).SetDelay(0.5);
      way = -way;
    };
    for (const auto& face : faceIcon) sway(face->object, 14);
    // The direction carries over from the faces: after five of them, the first note starts with
    // the opposite turn to the last face.
    for (Object* note : noteParent[size_t(size) - 1]->Children()) sway(*note, 30);
    return Show(name + "は" + ColouredName(dance) + "で躍り出た！\n" + std::string(manners[size_t(size) - 1]),
                IkuseiSoundManager::SENameDanceStart);
  }
  static void Describe(Description& d) {
    ModeBand::Describe(d);
    d.Members<&DanceCutIn::faceIcon, &DanceCutIn::noteParent>();
  }

 private:
  Faces faceIcon;
  std::array<Ref<Object>, 3> noteParent;  // indexed by the dance's size
};

namespace {

class DancePresenter : public ModePresenter<DanceDataManager> {
 public:
  // Plays back what the rules announce: value1 tells which band to show, and for a dance value2
  // holds its size and value3 the dance itself. Whatever isn't KeepBack is shown as a dance.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    Dancers dancers = specialData().GetFaceIconInfoList();
    if (info.value1 == int(DanceNoticeType::KeepBack))
      return keepBackCutIn->ShowKeepBack(std::move(dancers), data->MainCharacterName);
    return cutIn->ShowDancing(DanceSize(info.value2), std::move(dancers), data->MainCharacterName,
                              ParamType(info.value3));
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<DanceActionButton>([this] {
      // This may draw a dance and so change the state, which is why it comes before the save. The
      // other way round, the save could lack the dance that the terminal is about to show.
      const ParamType dance = specialData().GetSelectedDance();
      data->SaveData(ComebackTimingType::OnTheWayActionSelect);
      danceTerminal->Show(dance, specialData().GetFaceIconInfoList(), specialData().CanDancing(),
                          specialData().CanKeepBack());
      OpenTerminal(*danceTerminal);
    });
    danceTerminal = MakeTerminal<DanceTerminal>();
    danceTerminal->dancingButton->OnClick.Add(scope, [this] {
      CloseTerminal(*danceTerminal);
      // A dance is always passed on as taking a turn, while for holding back the mode's constants
      // decide.
      ExecSpecial(true, [this] { return specialData().ExecDanceStart(); });
    });
    danceTerminal->keepBackButton->OnClick.Add(scope, [this] {
      CloseTerminal(*danceTerminal);
      ExecSpecial(specialData().IsConsumeTurnKeepBack(), [this] { return specialData().ExecKeepBack(); });
    });
    keepBackCutIn = Instantiate<KeepBackCutIn>(&view->cutIn->GetTransform());
    cutIn = Instantiate<DanceCutIn>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      const int point = specialData().PassionPoint();
      // The cast avoids an integer division, which would leave the gauge empty until it is full:
      // 45 points give 0.45 and the text 45%.
      specialButton->SetGauge(float(point) / DanceDataManager::MaxPassionPoint, fmt::format("{}%", point));
      SetSpecialUsable(point >= DanceDataManager::MaxPassionPoint);
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Ref<DanceActionButton> specialButton;
  Ref<DanceTerminal> danceTerminal;
  Ref<KeepBackCutIn> keepBackCutIn;
  Ref<DanceCutIn> cutIn;
};

// Nothing here refers to this object by name. Its construction pairs the presenter with the mode's
// id.
const IkuseiMode<DancePresenter> mode(SpecialCommandId::Dance);

}  // namespace
}  // namespace Ikusei::Dance
