// Shows what no walk comes across: windows for rare moments, and those that nothing opens today.
// "tools/templates/unseen" names what is still missing after ./test.
#include "engine/draw/renderer.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/canvas_group.h"
#include "tests/data/data_test.h"
#include "tools/templates/preview.h"

namespace {

// Each name is looked up and shown by itself on the canvas, so an entry needs no neighbours and
// their order doesn't matter. A template that gets another name has to get it here too, or the
// test stops at it.
constexpr const char* shown[] = {

    "Z8::DebugUI_04_forging_limit_view_status",
    "Z8::DebugUI_06_mission",
    "CastMember",
    "VersionErrorWindow",
    "party::MiniPartyEditWin",
    "party::MiniPartyMissionWin",
    "party::MiniRewardShosaiTable",
    "CaulisEvent::BlessingChoice",
    "CaulisCharaArrow",
    "Caulis::BeastConditionWindow",
    "Caulis::PartyShortageWindow",
    "Caulis::KeyShortageWindow",
    "Caulis::KeyExchangeHintWindow",
    "Home::CaulisEventEndPresenter",
    "Events::ReprintEventDuoDialogueInfo",
    "Events::ReprintEventIkuseiConfirmWindow",
    "Events::ReprintDevereruUnopenedAllDialogConfirmWindow",
    "EventRewards::RewardCell",
    "Events::EventDuoLevelRewardContent",
    "StoryRally::StoryRallyMiniGameDebugWindow",
    "Forging::ConstraintsWindow",
    "ForgingDebugLine",
    "Home::BirthdayLoginBonus",
    "Aprilfool2023::Af2023ResultWindow",
    "Aprilfool2023StrongBall",
    "AF2025::DebugMemo",
    "Mission::MissionMiniCharaSerif",
    "MissionItemUp",
    "MissionScoreUp",
    "Mission::MissionFrameCounter",
    "Home::CharaChapterScreenController",
    "ElevatorAir",
    "ElevatorTablet",
    "ElevatorDoorLight",
    "ElevatorSparks",
    "StoryElevatorAnimationController",
    "Ikusei::PushTopicTest",
    "Ikusei::HomeWebViewTest",
    "ResinBanner",
    "ResinSelectWindow",
    "Ikusei::SpeechBalloonView",
    "Ikusei::Adventure::AdventureEffectTurn",
    "Ikusei::Hospitality::OmotenashiCommuLevelButton",
    "Ikusei::ParamGetView",
    "Ikusei::PartSelectObject",
    "Ikusei::PartSelectView",
    "Ikusei::PartBreakParticle",
    "SageBookMissionCharacter::SkillDetailRow",
    "SageBookMissionCharacter::MissionCharaSkillDetailWindow",
    "SageBookMissionCharacter::SageBookTerms",
    "Ikusei::FormReachedMark",
    "Ikusei::BasicActionButton",
    "Ikusei::StaminaView",
    "Ikusei::DropView",
    "Ikusei::BottomBaseView",
    "Ikusei::LeftNoticeView",
    "CommuButtonsView",
    "Ikusei::CommuInfoView",
    "Ikusei::CharaInfoWindow",
    "Ikusei::ScoreWindow",
    "Ikusei::CharaInfoView",
    "Ikusei::PartnerCommuBonus",
};

class GalleryTest : public DataTest {
 protected:
  // Drawing goes into a texture of 360 by 640. screen and canvas are members with initialisers, so
  // both exist before this body uses them.
  GalleryTest() {
    world.renderer->ShowIn(screen);
    canvas.Add<Canvas>();
  }
  // As an opener would, but with nothing to tell.
  void Show(const char* name) {
    const Ref<Object> one = Instantiate(TemplateNamed(name), &canvas);
    one->SetActive(true);
    // Groups that an opener would fade in may start transparent; with alpha 1 what they hold can
    // be seen.
    for (CanvasGroup* group : one->GetAllInChildren<CanvasGroup>()) group->SetAlpha(1);
    Step(0.5, 4);
    // The Ref is asked again after the steps, since it turns empty once the object has destroyed
    // itself; destroying it without asking would reach for something that is gone.
    if (one) Destroy(*one);  // some leave by themselves
    Step();
  }

  const std::shared_ptr<RenderTexture> screen = std::make_shared<RenderTexture>(360, 640);
  Object& canvas = Object::Create("Canvas");
};

TEST_F(GalleryTest, ShowsWhatIsRarelySeen) {
  for (const char* name : shown) {
    // ASSERT ends the test at the first unknown name, so Show is called just with names that have
    // a template.
    ASSERT_TRUE(FindTemplate(name)) << name;
    Show(name);
  }
}

// Asks no more than that drawing the scene yields a picture at all; what it shows isn't compared.
TEST(SceneGallery, ShowsWhatOnlyDevelopersOpen) { EXPECT_GT(DrawOnBothScreens("AsyncTest").Width(), 0); }

}  // namespace
