/*
 * Builds a character's list of facial expressions and reports which one the player picks. Init
 * creates an entry for each face reward that has a row for the character's age, and AddElement
 * gives it a tap handler. The handler stores the choice, runs the preview and recolours the
 * entries. The faces marked as new are kept in storage, where AddNewFaceId adds them and closing
 * the panel empties the character's list.
 */
#include "room/wizard_room/face_choice_panel.h"

#include "data/house/room_records.h"
#include "data/master/rows.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "room/magicalhouse/house.h"
#include "room/wizard_room/room_windows.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;
using namespace House;

using Panel = WizardRoomFaceChoicePanel;
using Face = RoomRewardMotionTable::Info;
using Util::PPKeys::WizardRoom_releaseFaceList;

static const KnownComponent<Panel> knownPanel;

static std::vector<int> NewFaces(CharaId chara) {
  return Util::LoadDictValue(WizardRoom_releaseFaceList, chara, std::vector<int>());
}

static int UnderstandingOf(CharaId chara) { return RoomOf(chara).understanding_count; }

void AddNewFaceId(CharaId chara, int face) {
  std::vector<int> faces = NewFaces(chara);
  AddIfMissing(faces, face);
  Util::SaveDictValue(WizardRoom_releaseFaceList, chara, faces);
}

// ---- an entry

void WizardRoomFaceChoiceElement::Initialize(bool isReleased, bool isNew, Face face, std::function<void()> onTap) {
  // Has to come first: the parameter is moved from here, so the lines below and SetColor read the
  // member.
  info = std::move(face);
  Dim(*image, !isReleased);
  lockIcon->SetActive(!isReleased);
  object.SetName(info.face);
  newIcon->SetActive(isNew);
  object.Get<Z8Button>()->OnClick.Add(*this, std::move(onTap));
}

void WizardRoomFaceChoiceElement::SetColor(bool isChoiced) {
  image->SetSprite(isChoiced ? choiceSpr : notChoiceSpr);
  chosenMark->SetActive(isChoiced);
  faceNameText->SetText(isChoiced ? StringExtension::ToWhite(info.motion_name)
                                  : StringExtension::ToBlack(info.motion_name));
}

void WizardRoomFaceChoiceElement::Describe(Description& d) {
  using T = WizardRoomFaceChoiceElement;
  d.Members<&T::image, &T::faceNameText, &T::newIcon, &T::lockIcon, &T::chosenMark, &T::choiceSpr, &T::notChoiceSpr>();
}

// ---- the panel

void Panel::Init(CharaId chara, bool isAdult, const Asset<Sprite>& faceSprite, std::string playngExpName,
                 FaceAndBody onPreview, FaceAndBody onClose) {
  charaId = chara;
  playingFaceName = std::move(playngExpName);
  callback = std::move(onPreview);
  callback_close = std::move(onClose);
  charaFaceIcon->SetSprite(faceSprite);
  charaCountText->SetText(NameOf(chara) + "を理解した回数");
  countText->SetText(std::to_string(UnderstandingOf(chara)));
  descText->SetText(NameOf(chara) + "のどの姿が気になりますか？");

  // Init can run again for another character, so the entries of the previous call are destroyed
  // first.
  for (const auto& element : std::exchange(eleList, {})) Destroy(element->object);
  // The default face needs an understanding of 0 and is therefore unlocked from the start.
  AddElement({.chara_id = chara, .body = "idle_basic", .face = "exp_normal01", .motion_name = "デフォルト"}, 0);
  const std::vector<Face>& faces = Store().room_reward_motion_table->GetInfo(chara);
  for (const auto& reward : Store().room_reward_table->GetInfoList(chara)) {
    // reward_value is the number of the face, while value, passed on below, is the understanding
    // needed to unlock it.
    const Face* face = FindRow(faces, &Face::no, reward.reward_value, &Face::adult_flag, isAdult);
    if (face && reward.reward_type == RoomRewardType::face) AddElement(*face, reward.value);
  }
  ChangeEleColor();
  scrollRect->SetVerticalPosition(1);
}

void Panel::AddElement(const Face& face, int needed) {
  const bool isReleased = UnderstandingOf(charaId) >= needed;
  eleList.push_back(Instantiate<WizardRoomFaceChoiceElement>(scrollRect->content.Get()));
  // The lambda copies face, needed and isReleased. It must not refer to face, because the default
  // entry is a temporary that is gone before the first tap. The lock state stays as it was when
  // the entry was created.
  eleList.back()->Initialize(isReleased, Contains(NewFaces(charaId), face.no), face, [=, this] {
    if (!isReleased) return ShowReleaseCondition(charaId, needed);
    playingFaceName = face.face;
    playingBodyName = face.body;
    callback(face.face, face.body);
    ChangeEleColor();
  });
}

void Panel::ChangeEleColor() {
  // Entries are compared by the name of the face alone, so if playingFaceName matches none of
  // them, none is marked.
  for (const auto& element : eleList) element->SetColor(element->info.face == playingFaceName);
}

void Panel::OnTapCloseButton() {
  // The entries on screen keep their marks; the emptied list takes effect at the next Init.
  Util::SaveDictValue(WizardRoom_releaseFaceList, charaId, std::vector<int>());
  callback_close(playingFaceName, playingBodyName);
}

void Panel::OnTapUnderButton() {
  Object& content = *scrollRect->content;
  // A second tap during the movement starts from the position reached so far, so two quick taps
  // scroll less than two full steps.
  KillTweensOf(content);
  MoveAnchoredYTo(content, content.AnchoredPosition().y + 108.86f, 0.15).SetEase(Ease::OutSine);
}

void Panel::Describe(Description& d) {
  using T = Panel;
  d.Members<&T::charaFaceIcon, &T::charaCountText, &T::countText, &T::descText, &T::scrollRect, &T::OnTapCloseButton,
            &T::OnTapUnderButton>();
}
