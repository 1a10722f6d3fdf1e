/*
 * Turns the reason why a story can't be read into a text and a button that changes the screen, and
 * reports a manga as read when the player closes it. The window for a locked story keeps a
 * GoSceneType and chooses the way at the tap, while the notice for an empty list stores its way as
 * a function when it is shown. Both can end in GoCooking. The manga window hides the main UI while
 * it is open, so each way out of OnClose has to pass through Leave, which brings the UI back.
 */
#include "storyselect/chara/chara_story_notices.h"

#include "data/cooking/cooking_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/resin_tables.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "net/story_api.h"
#include "shell/home_scene_controller.h"
#include "storyselect/chara/chara_story_pages.h"
#include "storyselect/store.h"

using namespace Manager;

namespace Home {

static const KnownComponent<NoStoryController> knownNoStoryController;

static HomeSceneController& Scene() { return *HomeSceneController::Instance(); }

static void GoCooking() {
  // The flag and the status are stored before the screen changes, so that they are in place when
  // MagicalHouse opens.
  Store().cookingScreenDisplayInfo->MagicalHouseOpen = true;
  Remembered().SetMagicalHouseStatus(HomeScreenDisplayInfo::MagicalHouseScreenStatus::Cooking);
  Scene().ChangeScreen("MagicalHouse");
}

// ---- a locked story

void CharaStoryConfirmWindow::Init(std::string winText, GoSceneType sceneType) {
  // Indexed by the value of GoSceneType, so the order must match the enum: Love is 2 and gets the
  // third label, and OnGoButton lets it fall through to GoCooking.
  constexpr const char* labels[] = {"育成へ", "パーティへ", "料理へ"};
  this->sceneType = sceneType;
  bodyText->SetText(std::move(winText));
  goButtonText->SetText(labels[int(sceneType)]);
  Open({}, CallsBack::AtTap);
}

void CharaStoryConfirmWindow::OnGoButton() {
  Remembered().SetMissionTopVoice(true);
  OnCloseButton();
  if (sceneType == GoSceneType::Ikusei) return ChangeScreenUtil::GoIkuseiWithSetScreen({}, {}, false);
  if (sceneType == GoSceneType::Party) return Scene().ChangeScreen("Party");
  GoCooking();
}

void CharaStoryConfirmWindow::Describe(Description& d) {
  using T = CharaStoryConfirmWindow;
  PopupWindow::Describe(d);
  d.Members<&T::bodyText, &T::goButtonText, &T::OnGoButton>();
}

// ---- an empty list

static ResinId SpotOf(CharaId chara) {
  // The default id is sageWizard, who has no entry to search for here, so the spot is fixed. For
  // other characters the first spot with a matching chara_id wins, and without a match the id
  // stays empty.
  if (chara == CharaId{}) return courtyardSpot;
  for (const auto& [id, spot] : Store().resin_table->GetAllResinData())
    if (spot.chara_id == chara) return id;
  return {};
}

void NoStoryController::ShowNoCards() { Show("カードストーリーがある\n育成カードを所持していません"); }

void NoStoryController::ShowNoManga() {
  Show("開放されているストーリーがありません。\nこのキャラクターをたくさん覚醒させましょう。",
       [] { ChangeScreenUtil::GoIkusei(false); });
}

void NoStoryController::InitIkusei(Ikusei::EpisodeType epiType, CharaId charaId) {
  if (epiType == Ikusei::EpisodeType::Card) return Show("カードエピソードがある\n育成カードを所持していません");
  const bool needsNoSpot = epiType == Ikusei::EpisodeType::CharaSub;
  // sageWizard is tested first, so the player's own stories get the courtyard advice even for the
  // type CharaSub.
  const char* const advice = charaId == sageWizard ? "魔法舎中庭に行きましょう。"
                             : needsNoSpot         ? "このキャラクターを編成して\n育成をしましょう。"
                                                   : "このキャラクターに\nゆかりのあるスポットに行きましょう。";
  Show(
      fmt::format("開放されているストーリーがありません。\n{}", advice),
      [spot = SpotOf(needsNoSpot ? CharaId{} : charaId)] { ChangeScreenUtil::GoIkuseiWithSetScreen({}, spot, false); });
}

void NoStoryController::ShowNoLove() {
  Show("開放されているストーリーがありません。\nこのキャラクターの親愛度を上げましょう。");
  // Show has just hidden the button, because it got no goTraining, and has set its own callback.
  // These lines replace both and must stay behind the call.
  buttonText->SetText("料理へ");
  button->SetActive(true);
  buttonCallback = GoCooking;
}

// Shows the text, and a button that leads to training. In the tutorial, the button leads to Home's main screen.
void NoStoryController::Show(std::string text, std::function<void()> goTraining) {
  object.SetActive(true);
  bodyText->SetText(std::move(text));
  // An empty goTraining hides the button, so the callback below can't be tapped with nothing to
  // call.
  button->SetActive(bool(goTraining));
  buttonCallback = [goTraining = std::move(goTraining)] {
    // Asked at the tap and not when the notice is shown, so a change of the tutorial in between
    // counts.
    if (!TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei)) return goTraining();
    Remembered().ResetInfo();
    Scene().ChangeScreen("Home");
  };
}

void NoStoryController::OnButton() {
  Remembered().SetMissionTopVoice(true);
  buttonCallback();
}

void NoStoryController::Describe(Description& d) {
  using T = NoStoryController;
  d.Members<&T::bodyText, &T::buttonText, &T::button, &T::OnButton>();
}

// ---- a manga

constexpr float barsFadeSeconds = 0.25f;

void MangaWindowController::Init(MissionCharaId missionCharaId, std::string title, Asset<Sprite> mangaSpr,
                                 Callback<> onFirstReading) {
  this->missionCharaId = missionCharaId;
  this->onFirstReading = std::move(onFirstReading);
  titleText->SetText(std::move(title));
  mangaImage->SetSprite(std::move(mangaSpr));
  mangaImage->SetNativeSize();
  Scene().FadeMainUi(0, barsFadeSeconds);
  Open({}, CallsBack::WhenClosed);
}

void MangaWindowController::OnClose() {
  // A manga that is already read closes at once. Otherwise the window stays until the server has
  // answered, and nothing waits for the PresentApi request that follows.
  if (Status().MangaStoryIsRead(missionCharaId)) return Leave();
  ApiManager::Instance()->Post(ScenarioReadApi(StoryType::Manga, int(missionCharaId)),
                               {*this, [this] {
                                  ApiManager::Instance()->Post(PresentApi(), {});
                                  // Must come before Leave, which closes the window and so
                                  // triggers this callback. On later readings it isn't set.
                                  SetCallback(std::move(onFirstReading), CallsBack::WhenClosed);
                                  Leave();
                                }});
}

void MangaWindowController::Leave() {
  Scene().FadeMainUi(1, barsFadeSeconds);
  OnCloseButton();
}

void MangaWindowController::Describe(Description& d) {
  using T = MangaWindowController;
  PopupWindow::Describe(d);
  d.Members<&T::titleText, &T::mangaImage, &T::OnClose>();
}

}  // namespace Home
