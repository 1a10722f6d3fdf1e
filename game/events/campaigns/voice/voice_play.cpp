/*
 * Plays a campaign voice with its character's model on a screen of its own. Play drives the whole
 * visit: it asks the server, stages the voice, waits until the screen is closed, and then cleans
 * up and removes itself. Choosing another character repeats the request and the staging on the
 * same screen. The model controller owns the picture and the sound, while the play controller
 * decides which buttons can be used and remembers the current voice for replays. The curtain is
 * expected to be closed when Play begins, and it is closed again when Play returns.
 */
#include "events/campaigns/voice/voice_play.h"

#include "core/text.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/voices/phonograph.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/slider.h"
#include "framework/controls/z8_button.h"
#include "framework/effects/fade_group.h"
#include "framework/windows/loading_curtain.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/voice_campaign_api.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_position.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "shell/daily_parts.h"
#include "shell/home_scene_controller.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace VoiceCampaign {

constexpr double fadeTime = 0.3;

static PlayableVoiceInfo& Voices() { return Store().voice_campaign_info->PlayableVoice; }

// Turns the curtain's callback into something to wait for. The callback holds its own copy of the
// signal, and the function continues once the curtain reports that it is shown.
Task<> ShowCurtain() {
  const Signal shown;
  LoadingCurtain& curtain = *SceneManager::Instance()->GetCurtain();
  curtain.object.SetActive(true);
  curtain.Show([shown] { shown.Give(); });
  co_await shown;
}

// The background, the character's model, and the slider that enlarges the model.
class VoiceCPModelController : public Component {
 public:
  // Returns false before touching the stage if the voice's card is unknown. It can run again on
  // the same screen, so it resets the previous model before setting up the new one.
  Task<bool> InstantiateModel(VoiceCpDataTable::Info voiceInfo) {
    const auto card = Store().character_card_table->GetInfo(voiceInfo.card_id);
    if (card.id == CardId{}) {
      Debug::LogError("VoiceCPPlayController: charaCardInfo is null");
      co_return false;
    }
    co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(card.model_name));
    co_await ShowCurrentSprite(
        backgroundImage, [id = voiceInfo.phonograph_id] { return Store().voiceCpDataTable->GetBackgroundName(id); });
    model->ResetLayered2D();
    chara = card.chara_id;
    isAdult = card.adult_flag;
    modelChara = model->InitLayered2D(chara, card.model_name, model->Stage(), true);
    // The model is first placed without an offset and with the slider at 0, because the headroom
    // is measured on the screen. An offset left from the previous character would distort the
    // result. The second ResizeChara then applies the measured value.
    headroom = 0;
    resizeSlider->SetValue(0);
    ResizeChara();
    headroom = co_await Layered2dPositionController::HeadroomOnScreen(modelChara);
    ResizeChara();
    model->PlayLayered2D(Layered2DType::Show, false);
    PlayVoiceAndAnimation(voiceInfo);
    co_return true;
  }

  // Builds the name of the voice from its row: id 12, type 3 and number 1 give voice_12_3_1. Also
  // used to repeat the line when the character is tapped.
  void PlayVoiceAndAnimation(const VoiceCpDataTable::Info& voiceInfo) {
    const auto& line = Store().character_voice_table->GetInfo(voiceInfo.phonograph_id);
    model->PlayVoiceAndAnimation(fmt::format("voice_{}_{}_{}", int(line.id), int(line.type), line.num), line.text, {},
                                 Layered2DType::Phonograph);
  }

  // Ends the voice, the text and the animation but, unlike Close, doesn't reset the model.
  void StopModel() {
    model->SetKyaraSource(nullptr);
    model->StopSerifuSeq();
    model->StopAnimation(true);
  }

  void Close() {
    model->StopSerifuSeq();
    model->ResetLayered2D();
  }

  void FukidashiFade(float endAlpha) { FadeTo(model->Speech(), endAlpha, fadeTime); }

  static void Describe(Description& d) {
    using T = VoiceCPModelController;
    d.Members<&T::model, &T::backgroundImage, &T::resizeSlider, &T::ResizeChara>();
  }

 private:
  // Runs when the model is set up and as a handler named in Describe, so it must cope with there
  // being no model yet.
  void ResizeChara() {
    using namespace Layered2dPositionController;
    constexpr float minModelSize = 1, maxModelSize = 2.2f;
    if (!modelChara) return;
    const float share = resizeSlider->Value();
    // Only the standing position includes the headroom, so its effect shrinks as the model grows.
    // At a slider value of 0.5, the scale is 1.6 and half of the headroom remains.
    const Vec2 standing{GetKyaraXPos(chara, isAdult), GetKyaraYPos(chara, isAdult, PhonographName) - headroom};
    const Vec2 enlarged{GetKyaraXPos_Resize(chara, isAdult), GetKyaraYPos_Resize(chara, isAdult)};
    modelChara->SetScale(std::lerp(minModelSize, maxModelSize, share), 0);
    modelChara->SetPos(Mix(standing, enlarged, share));
  }

  Ref<MagicalHouseLayered2DController> model;
  Ref<Image> backgroundImage;
  Ref<Slider> resizeSlider;
  Ref<CharaModelControllerZ8> modelChara;
  CharaId chara{};
  bool isAdult = false;
  float headroom = 0;  // how far the model moves down so that its hat is visible
};
static const KnownComponent<VoiceCPModelController> knownStage;

// ---- its windows

class VoiceCampaignCharacterIconController : public Component {
 public:
  // A character that can't be selected is dimmed and its button is off. The colour isn't set back
  // for others, so use a new icon each time.
  void Init(const CharacterInfoTable::CharacterInfo& character, bool isSelectable, Callback<> onTap) {
    charaId = character.id;
    name->SetText(character.chara_name);
    ShowSprite(*charaImage, fmt::format("common_icon_chara_{}", int(charaId)));
    object.Get<Z8Button>()->SetOn(isSelectable);
    if (!isSelectable) charaImage->SetColour({0.5f, 0.5f, 0.5f, 1});
    onCallback = std::move(onTap);
  }
  void ShowChoice(CharaId chosen) { selectedImage->SetActive(chosen == charaId); }

  static void Describe(Description& d) {
    using T = VoiceCampaignCharacterIconController;
    d.Members<&T::charaImage, &T::name, &T::selectedImage, &T::TapCharacter>();
  }

 private:
  void TapCharacter() { onCallback(); }

  Ref<Image> charaImage;
  Ref<Text> name;
  Ref<Object> selectedImage;
  CharaId charaId{};
  Callback<> onCallback;
};

class VoiceCampaignCharacterSelectWindow : public PassingWindow {
 public:
  // Creates one icon for each main character, then marks the current one. The marking has to come
  // after the loop, since it goes through the finished list.
  void Init(CharaId currentCharaId, Callback<CharaId> callback) {
    okCallback = std::move(callback);
    for (int number = 1; number <= mainCharaCount; ++number) {
      const auto id = CharaId(number);
      const auto& character = Store().chara_info_table->GetCharaInfo(id);
      // The kuni numbers start at 1 and the parents at 0, so kuni 1 goes under the first parent. A
      // number outside the list throws an exception.
      auto& icon = Instantiate<VoiceCampaignCharacterIconController>(kuni_parents.at(size_t(character.kuni) - 1).Get());
      // Only characters for whom there is a voice to play can be chosen.
      icon.Init(character, Voices().GetPhonographId(id) != PhonographId::none, {*this, [this, id] { SetCharaid(id); }});
      charaList.emplace_back(icon);
    }
    SetCharaid(currentCharaId);
    window->Open();
  }

  static void Describe(Description& d) {
    using T = VoiceCampaignCharacterSelectWindow;
    PassingWindow::Describe(d);
    d.Members<&T::kuni_parents, &T::OnOkButton>();
  }

 private:
  // Only remembers and marks the choice. Nothing changes on the play screen until the OK button
  // passes it on.
  void SetCharaid(CharaId id) {
    saveCharaId = id;
    for (const auto& icon : charaList) icon->ShowChoice(id);
  }

  void OnOkButton() {
    okCallback(saveCharaId);
    Close();
  }

  std::vector<Ref<Object>> kuni_parents;
  std::vector<Ref<VoiceCampaignCharacterIconController>> charaList;
  CharaId saveCharaId{};
  Callback<CharaId> okCallback;
};

// Announces a newly unlocked voice.
class VoiceCampaignRewardWindow : public PassingWindow {
 public:
  void Init(PhonographId voiceId) {
    voiceText->SetText(Store().phonographVoiceTable->GetInfo(voiceId).name);
    ShowSprite(*iconImage, fmt::format("item_shop_voice_icon_{0}", int(VoiceCpDataTable::GetCharaId(voiceId))));
    window->Open();
  }

  static void Describe(Description& d) {
    PassingWindow::Describe(d);
    d.Members<&VoiceCampaignRewardWindow::voiceText, &VoiceCampaignRewardWindow::iconImage>();
  }

 private:
  Ref<Text> voiceText;
  Ref<Image> iconImage;
};

// For developers: plays any voice of the campaign without asking the server.
class VoiceCPDebugController : public Component {
 public:
  void Init(Callback<PhonographId> changeVoice) { change = std::move(changeVoice); }

  static void Describe(Description& d) {
    using T = VoiceCPDebugController;
    d.Members<&T::voiceIdInputField, &T::errorText, &T::CheckMasterTable, &T::OnButton>();
  }

 private:
  // Accepts a number only if the campaign's table has it. Any other input clears the earlier
  // voice, so OnButton can't play a voice that no longer matches the field.
  void CheckMasterTable() {
    const std::optional<int> number = Strings::ToInt(voiceIdInputField->GetText());
    const bool isKnown = number && Store().voiceCpDataTable->GetInfo(PhonographId(*number));
    voiceId = isKnown ? number : std::nullopt;
    errorText->SetText(isKnown  ? ""
                       : number ? "voice_cp_dataマスタに存在しないPhonographIdです。"
                                : "使用できない値です。");
  }

  void OnButton() {
    if (!voiceId) return Debug::LogError("VoiceCPPlayController: debugVoiceId is -1");
    change(PhonographId(*voiceId));
  }

  Ref<InputField> voiceIdInputField;
  Ref<Text> errorText;
  std::optional<int> voiceId;
  Callback<PhonographId> change;
};

// ---- VoiceCPPlayController

static void FadeMainUi(int alpha) {
  // Does nothing if Home's controller doesn't exist.
  if (const auto& home = HomeSceneController::Instance()) home->FadeMainUi(alpha, 0.25f);
}

Task<> VoiceCPPlayController::Play(PhonographId voiceId) {
  Debug::LogFormat("VoiceCampaignPlay Open : {0}", int(voiceId));
  // The request comes first, and the voice is staged only if it succeeds. If either step fails,
  // the code skips to the cleanup with the curtain still closed, and the caller opens it again.
  if (co_await Request(voiceId) && co_await Stage(voiceId)) {
    if (Util::IsDebug())
      Instantiate<VoiceCPDebugController>(debugParent.Get()).Init({*this, [this](PhonographId id) {
                                                                     StartTask(DebugChangeVoice(id));
                                                                   }});
    FadeMainUi(0);
    SceneManager::Instance()->FadeCurtainOut();
    // The player uses the screen during this wait; taps start their own tasks.
    co_await closing;
    // Covers the screen before the model is reset and Home's interface comes back.
    co_await ShowCurtain();
  }
  voiceCPModelController->Close();
  FadeMainUi(1);
  Debug::Log("VoiceCampaignPlay Close");
  Destroy(object);
}

// The buttons are set after the reply, because only then is it known whether this play unlocked a
// voice. A failed request leaves them as they were.
Task<bool> VoiceCPPlayController::Request(PhonographId voiceId) {
  if (!co_await Manager::PostAndWait(VoiceCpPlayAPI(voiceId))) co_return false;
  SetButtonEnable(Voices().IsVoiceNewUnlock());
  co_return true;
}

// Replaces voiceInfo only when the row exists, so replays keep using a valid voice. False tells
// the caller to give up on the screen.
Task<bool> VoiceCPPlayController::Stage(PhonographId voiceId) {
  const VoiceCpDataTable::Info* row = Store().voiceCpDataTable->GetInfo(voiceId);
  if (!row) {
    Debug::LogError("VoiceCPPlayController: voiceInfo is null");
    co_return false;
  }
  voiceInfo = *row;
  co_return co_await voiceCPModelController->InstantiateModel(voiceInfo);
}

Task<> VoiceCPPlayController::SetCharacter(CharaId charaId) {
  const PhonographId voice = Voices().GetPhonographId(charaId);
  // If there is no voice or the request fails, the current character simply stays. Only a failed
  // staging closes the screen.
  if (voice != PhonographId::none && co_await Request(voice) && !co_await Stage(voice)) Close();
}

// Goes straight to the staging, so neither the server nor the unlock state is involved.
Task<> VoiceCPPlayController::DebugChangeVoice(PhonographId voiceId) {
  if (!co_await Stage(voiceId)) Close();
}

// If a new voice is to be announced, only the button that does so can be used.
void VoiceCPPlayController::SetButtonEnable(bool isNewUnlock) {
  buttons->SetInteractable(!isNewUnlock);
  buttons->SetAlpha(isNewUnlock ? 0.5f : 1);
  unlockTapButton->SetActive(isNewUnlock);
}

// Silences the model before the reward window opens, then frees the other buttons. The reset keeps
// the same unlock from being announced again.
void VoiceCPPlayController::OnUnlockTapButton() {
  voiceCPModelController->StopModel();
  Instantiate<VoiceCampaignRewardWindow>(&object).Init(voiceInfo.phonograph_id);
  SetButtonEnable(false);
  Voices().ResetNewUnlock();
}

// Switches between the normal view and the enlarging view: the slider fades in while the usual
// controls and the speech bubble fade out, and the other way round.
void VoiceCPPlayController::SetExpanded(bool expands) {
  isExpanded = expands;
  FadeGroup(*fadeUiCanvasGroup, !expands, fadeTime);
  FadeGroup(*SliderCanvasGroup, expands, fadeTime);
  voiceCPModelController->FukidashiFade(expands ? 0 : 1);
}

void VoiceCPPlayController::OnCharaTapButton() {
  // In the enlarging view, a tap only leads back to the normal view; the next one repeats the
  // line.
  isExpanded ? SetExpanded(false) : voiceCPModelController->PlayVoiceAndAnimation(voiceInfo);
}

void VoiceCPPlayController::OnCharacterSelectButton() {
  // The window starts with the character of the current voice. The request for a new one begins
  // only after OK.
  Instantiate<VoiceCampaignCharacterSelectWindow>(&object).Init(
      VoiceCpDataTable::GetCharaId(voiceInfo.phonograph_id),
      {*this, [this](CharaId id) { StartTask(SetCharacter(id)); }});
}

void VoiceCPPlayController::Describe(Description& d) {
  using T = VoiceCPPlayController;
  d.Members<&T::voiceCPModelController, &T::fadeUiCanvasGroup, &T::SliderCanvasGroup, &T::buttons, &T::unlockTapButton,
            &T::debugParent>();
  d.Members<&T::Close, &T::SetExpanded, &T::OnCharaTapButton, &T::OnCharacterSelectButton, &T::OnUnlockTapButton>();
}

}  // namespace VoiceCampaign
