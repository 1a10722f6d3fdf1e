// Choosing the character's facial expression and clothes, and having tea with them.
#include "room/wizard_room/room_controller.h"

#include "data/characters/costume_table.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "room/wizard_room/face_choice_panel.h"
#include "room/wizard_room/room_windows.h"
#include "room/wizard_room/wear_select_win.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using namespace House;
using Room = RoomController;

// ---- faces

void Room::OpenFacePanel() {
  constexpr double seconds = 0.4;
  OnTapSisen(false);
  // Ignores a further tap once the panel has begun to appear, so it isn't set up twice.
  if (faceChoiceCg->Alpha() > 0) return;
  // Runs when the panel closes: shows the final choice, stores it on the device under this
  // character's id and brings the controls back.
  const auto close = [this](const std::string& face, const std::string& body) {
    PreviewFace(face, body);
    Util::SaveDictValue(Util::PPKeys::WizardRoom_choiceFaceDict, charaId, face);
    Util::Save();
    FadeGroup(*faceChoiceCg, false, seconds);
    views->Show(View::Controls, seconds);
  };
  // The panel gets two callbacks: one that merely shows a face, and one that also saves it and
  // closes the panel.
  faceChoicePanel->Init(charaId, isAdult, hyoujouImage->GetSprite(),
                        MagicalHouseLayered2DController::ChosenFace(charaId),
                        {*this, std::bind_front(&Room::PreviewFace, this)}, {*this, close});
  FadeGroup(*faceChoiceCg, true, seconds);
  views->Show(View::Covered, seconds);
}

void Room::PreviewFace(const std::string& face, const std::string& body) {
  Reset1minitus();
  layered2DController->RestWith(face);
  layered2DController->PlayAnimation(body);
  // A return left over from an earlier preview would cut this motion short. With previews at 0 and
  // 2 seconds, the first return would come at 3, one second into the second motion.
  bodyReturn.Stop();
  bodyReturn = DelayedCall(*this, 3,
                           [this] { layered2DController->PlayAnimation(MagicalHouseLayered2DController::idleMotion); });
}

// ---- clothes

void Room::OnTapKisekae() {
  OnTapSisen(false);
  const auto wear = [this](CardId card, int costume) { StartTask(SetLayered2DWear(card, costume)); };
  Instantiate<MagicalHouseWearSelectWin>(windowParent.Get()).Init(charaId, {*this, wear});
}

// Keeps the old model until the server has accepted the change.
Task<> Room::SetLayered2DWear(CardId cardId, int costumeId) {
  Reset1minitus();
  // Choosing what the character already wears costs no request and no reload.
  if (cardId == roomCharaInfo().wearing_card_id && costumeId == roomCharaInfo().wearing_costume_id) co_return;
  if (!co_await PostAndWait(ChangeCostumeAPI(charaId, cardId, costumeId))) co_return;
  {
    // The braces end the block on taps as soon as the new model is ready, before the character
    // speaks.
    const TapBlock untilDressed(allUiCurtain);
    co_await InitLayered2D();
  }
  // The costume's icon id doubles as the number of the voice line. If the voice table has no such
  // line for this character and age, the first house_disaster voice is used instead.
  const int line = Store().costume_table->GetCostumeIconId(charaId, CostumeId(costumeId));
  const bool hasOwnLine = Store().character_voice_table->IsInfo(charaId, VoiceType::house_other, line, isAdult);
  Speak(hasOwnLine ? VoiceName(charaId, int(VoiceType::house_other), line, false)
                   : FirstVoice(VoiceType::house_disaster));
}

// ---- tea

static float GetDropletAnimPosY(CharaId chara, bool isAdult) {
  // Twins are settled first, so the list of ids below applies to the other characters. PourTea
  // subtracts 410 from the result: the tea set stands at -330 for adult twins, -510 for young
  // ones, and -330 or -410 for the rest.
  if (IsTwin(chara)) return isAdult ? 80 : -100;
  return Contains(std::array{1, 7, 9, 14, 20}, int(chara)) ? 80 : 0;
}

void Room::SlideDropletTab(bool isOpen, double moveTime) {
  isDropletTabOpen = isOpen;
  dropletCursorImage->SetSprite(dropletCursorSprite[isOpen]);
  // An earlier slide that is still running would pull the tab towards its own target and could
  // then switch the panel to the wrong state.
  KillTweensOf(*dropletTabButtonRect);
  // The panel has to be visible while the tab moves in either direction; on closing, it is hidden
  // when the slide completes.
  dropletPanel->SetActive(true);
  MoveAnchoredXTo(*dropletTabButtonRect, isOpen ? -220 : 15, moveTime).OnComplete([this, isOpen] {
    dropletPanel->SetActive(isOpen);
  });
}

void Room::UpdateDropletText() {
  chatText->SetText(fmt::format("{0}と長夜の雫が入った紅茶を飲んで\nおしゃべりした。\n{0}を10回理解することができた。",
                                NameOf(charaId)));
  dropletCountText->SetText(fmt::format("所持数 × {}", Held(ItemIds::droplet)));
}

void Room::OnDroplet() {
  // The confirmation window runs this after the server has accepted the use of the droplet, so the
  // tea never starts for a refused request.
  const auto drink = [this] { StartTask(PlayDropletAnim()); };
  Instantiate<DropletConfirmWindow>(windowParent.Get()).Init(charaId, {*this, drink});
}

void Room::FadeModel(float alpha) {
  // Does nothing while there is no model to fade.
  if (layered2DChara) layered2DChara->Fade(alpha, 0.3, Ease::Linear);
}

Task<> Room::PlayDropletAnim() {
  // Otherwise the reaction to a long pause could speak over the tea. The counter starts again at
  // the end.
  idleCounter.Stop();
  layered2DController->SetKyaraSource(nullptr);
  OnTapSisen(false);
  views->Show(View::Covered, ViewSwitch::bareFade);
  // The droplet has been used by now, so the count is written again.
  UpdateDropletText();
  layered2DTapArea->SetActive(false);
  // Lives as long as this coroutine, so taps stay blocked through all the waits below.
  const TapBlock untilDrunk(teaCurtain);
  // Used twice: with the default size and face for the tea, and with the player's own settings
  // afterwards.
  const auto reappear = [this](float zoom, std::string_view face) {
    FadeModel(1);
    SetZoom(zoom);
    layered2DController->RestWith(face);
  };

  FadeGroup(*dropletFadaCanvas, true, 0.3);
  FadeModel(0);
  // Both fades take 0.3 seconds, so the change of size and face after 0.5 seconds happens out of
  // sight.
  co_await Seconds(0.5);
  reappear(defaultLayered2DSize, MagicalHouseLayered2DController::defaultFace);
  co_await Seconds(0.5);
  FadeGroup(*dropletFadaCanvas, false, 0.1);
  co_await PourTea();

  chatObj->SetActive(true);
  // For character 7, the name is voice_nagayo_7_adult as an adult and voice_nagayo_7 otherwise.
  layered2DController->PlayVoiceAndAnimationByDroplet(
      fmt::format("voice_nagayo_{}{}", int(charaId), isAdult ? "_adult" : ""));
  // Nothing in this method hides chatObj; the tea goes on when it has been closed elsewhere.
  co_await Until([this] { return !chatObj->IsActiveSelf(); });

  FadeGroup(*dropletFadaCanvas, true, 0);
  FadeModel(0);
  co_await Seconds(0.5);
  reappear(GetKakusyukuSize(), MagicalHouseLayered2DController::ChosenFace(charaId));
  FadeGroup(*dropletFadaCanvas, false, 0.6);
  views->Show(View::Controls, ViewSwitch::bareFade);
  layered2DTapArea->SetActive(true);
  StartIdleCounter();
  Manager::PopupManager::Instance()->PushPopup();  // these popups would have covered the tea
  // Comes last, so that rewards gained through the droplet are announced after the tea and not
  // over it.
  ShowRewardReleaseWindow();
}

Task<> Room::PourTea() {
  const auto sound = [](std::string_view name) { AudioManager::Instance()->PlaySe(name); };
  teaSet->object.SetLocalPosition({0, GetDropletAnimPosY(charaId, isAdult) - 410, 0});
  // The bottle and the drop are put back to their starting state, because an earlier tea leaves
  // the bottle at scale 0 and the drop lower down.
  teaBottle->SetLocalRotation({});
  teaBottle->SetLocalScale(1);
  teaDrop->SetAnchoredPosition({4, 84});
  teaDrop->SetLocalScale(0);
  FadeGroup(*teaSet, true, 0.4);
  sound("nagayo_bottle_open_se");
  // The tilt ends after 0.3 + 0.6 = 0.9 seconds, just before the wait of 1 second is over and the
  // drop appears.
  RotateTo(*teaBottle, 110.f, 0.6).SetDelay(0.3).SetEase(Ease::InOutSine);
  co_await Seconds(1);
  sound("nagayo_drop_se");
  // The three parts last 0.25 + 0.4 + 0.2 = 0.85 seconds, so the drop is gone before the stirring
  // starts.
  Sequence(*this)
      .Append(ScaleTo(*teaDrop, 1.f, 0.25))
      .Append(MoveAnchoredYTo(*teaDrop, 28, 0.4).SetEase(Ease::InQuad))
      .Append(ScaleTo(*teaDrop, 0.f, 0.2));
  co_await Seconds(1);
  sound("nagayo_stir_tea_se");
  RotateTo(*teaBottle, 0.f, 0.6).SetEase(Ease::InOutSine);
  // Shrinks the bottle, so that it doesn't float above the tray.
  ScaleTo(*teaBottle, 0.f, 0.3).SetDelay(0.6).SetEase(Ease::InBack);
  RotateTo(*teaCup, 5.f, 0.3).SetEase(Ease::InOutSine).SetLoops(8, Loop::BackAndForth);
  co_await Seconds(2.5);
  sound("nagayo_finish_se");
  Destroy(Instantiate(*rikaidoSlidePar, teaCup.Get()), 1.5);
  co_await Seconds(1.5);
  FadeGroup(*teaSet, false);
}
