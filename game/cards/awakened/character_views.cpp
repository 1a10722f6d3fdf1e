/*
 * Fills the views that present a character: the face with its badges, the card for choosing party
 * members, the parameters, the characteristics, the skill and the moving figure. The views are
 * reused for other characters, so showing one must also hide or replace what the last one left
 * behind. PartyMissionCard puts a CharacterFace on a card and knows its character by row_id alone.
 * FigureStand loads its parts asynchronously and cancels a request when its subject changes.
 */
#include "cards/awakened/character_views.h"

#include "data/data_manager.h"
#include "engine/assets.h"
#include "engine/draw/material.h"
#include "figures/icons/alternating_marks.h"
#include "figures/icons/tokusei_icon.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/fit_text.h"
#include "framework/pictures.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/colours.h"

namespace party {

using namespace Awakened;
using namespace Manager;

static const BuiltInPictures pictures("awakened");
static const KnownComponent<EventBonusBadge> knownBadge;
static const KnownComponent<CharacterFace> knownFace;
static const KnownComponent<PartyMissionCard> knownCard;
static const KnownComponent<ParameterStrip> knownStrip;
static const KnownComponent<CharacteristicGrid> knownGrid;
static const KnownComponent<SkillPanel> knownSkill;
static const KnownComponent<FigureStand> knownStand;

// ---- built-in marks

void ShowMark(Image& image, std::string_view name) { image.SetSprite(FindAsset<Sprite>(name)); }

// A number outside first to last hides the image, so a value without a mark needs no check by the
// caller. For countries, which start at 1, a 2 shows "mark_country_2" and a 0 shows nothing.
static void ShowNumbered(Image& image, std::string_view kind, int number, int first, int last) {
  image.SetOn(number >= first && number <= last);
  if (image.IsOn()) ShowMark(image, fmt::format("mark_{}_{}", kind, number));
}

// Ranks start at 0, unlike the other kinds here, so a 0 has a picture of its own.
void ShowMark(Image& image, Rank rank) { ShowNumbered(image, "rank", int(rank), 0, int(Rank::X)); }
void ShowMark(Image& image, KuniType country) { ShowNumbered(image, "country", int(country), 1, int(KuniType::south)); }
void ShowMark(Image& image, Rarity rarity) { ShowNumbered(image, "rarity", int(rarity), 1, int(Rarity::ssr)); }
void ShowMark(Image& image, MissionCharaPosition position) {
  ShowNumbered(image, "position", int(position), 1, int(MissionCharaPosition::leader));
}

// The row needs a child for each entry of memberPositions, in the same order, as they are matched
// by index.
void ShowPositions(Object& row, const std::vector<bool>& acquired, const Form& form) {
  for (size_t i = 0; i < memberPositions.size(); ++i)
    row.Children().at(i)->SetActive(MayTake(acquired, form, memberPositions[i]));
}

// ---- EventBonusBadge

void EventBonusBadge::Show(const MyMiniInfo& character, bool isShown, std::string_view prefix) {
  object.SetActive(isShown && character.special_bonus > 0);
  // A hidden badge keeps its old picture and text; they are set anew when it is shown.
  if (!object.IsActiveSelf()) return;
  // The order decides: with the event pass its mark is shown even while the character's event is
  // still in preparation.
  ShowMark(*tokkou_img, HasEventPass()                               ? "bonus_pass"
                        : character.IsMissionCharaEventPreparation() ? "bonus_coming"
                                                                     : "bonus_event");
  // A prefix of "+" and a bonus of 20 give "+20%".
  tokkou_text->SetText(fmt::format("{}{}%", prefix, character.special_bonus));
  FitText(*tokkou_text, tokkou_text->object.Size(), 16, 11);
}

void EventBonusBadge::SetCounted(bool counts) {
  // An empty material brings back the normal drawing, and grey marks a bonus that doesn't count.
  tokkou_img->SetMaterial(counts ? Asset<Material>() : FindAsset<Material>("greyscale"));
}

void EventBonusBadge::Describe(Description& d) {
  d.Members<&EventBonusBadge::tokkou_img, &EventBonusBadge::tokkou_text>();
}

// ---- CharacterFace

void CharacterFace::Show(const MyMiniInfo& character, Badges badges, bool showsEventBonus) {
  // An id below 1 stands for an empty place. It has to be caught before FormOf, which needs a real
  // character.
  if (int(character.card_id) < 1) return Clear("card_slot");
  const Form& form = FormOf(character);
  ContentUi->SetActive(true);
  ShowSprite(*card_icon, IconNameOf(character.card_id));
  ShowMark(*kuni_img, form.kuni);
  eventBonus->Show(character, showsEventBonus && character.IsMissionCharaEvent());
  guards->Show({character.lock_, character.favorite});

  rarity_img->object.SetActive(badges.rarity);
  if (badges.rarity) ShowMark(*rarity_img, form.rarity);
  rank->object.SetActive(badges.rank);
  if (badges.rank) ShowMark(*rank, character.rank());
  powerRank->object.Parent()->SetActive(badges.powerRank);
  if (badges.powerRank) ShowMark(*powerRank, PowerRankOf(character));
  skillFrameIcon->object.SetActive(badges.skill.has_value());
  if (badges.skill) {
    const SkillLook look = LookOfSkill(form, *badges.skill, 1);
    ShowSprite(*skillIcon, look.icon);
    ShowSprite(*skillFrameIcon, look.frame);
  }
  // The power and the parameter share this one line of text. If both are asked for, the power wins
  // and the method returns before the parameter is looked at.
  bonus_text->object.Parent()->SetActive(badges.power || badges.parameter != SortBonus::none);
  if (badges.power) {
    bonus_img->SetOn(badges.rankOfPower.has_value());
    if (badges.rankOfPower) ShowMark(*bonus_img, *badges.rankOfPower);
    // The number moves to the right to leave room for a mark, and is centred when it stands alone.
    bonus_text->SetAlign(badges.rankOfPower ? Align::Right : Align::Centre);
    bonus_text->SetText(std::to_string(*badges.power));
    return;
  }
  if (badges.parameter == SortBonus::none) return;
  // SortBonus counts from 0 but the pictures from 1, so a value of 0 shows "mark_param_1". A
  // number beyond parameterCount has no mark.
  ShowNumbered(*bonus_img, "param", int(badges.parameter) + 1, 1, parameterCount);
  bonus_text->SetAlign(badges.parameter == SortBonus::all ? Align::Centre : Align::Right);
  bonus_text->SetText(std::to_string(ParameterOf(character, badges.parameter)));
}

void CharacterFace::Clear(std::string_view picture) {
  ShowSprite(*card_icon, "");  // cancels the load of another portrait
  ShowMark(*card_icon, picture);
  card_icon->SetOn(true);
  ContentUi->SetActive(false);
}

void CharacterFace::Describe(Description& d) {
  using T = CharacterFace;
  d.Members<&T::ContentUi, &T::card_icon, &T::kuni_img, &T::rarity_img, &T::rank, &T::powerRank, &T::bonus_img,
            &T::skillIcon, &T::skillFrameIcon, &T::bonus_text, &T::eventBonus, &T::guards>();
}

// ---- PartyMissionCard

void PartyMissionCard::Init(const MyMiniInfo& info, Object* parent) {
  row_id = info.row_id;
  object.SetActive(true);
  // Without a parent the earlier one is kept; UpdateData relies on this when it fills the card
  // again.
  if (parent) shousai_parent = *parent;
  const MissionShibori& filter = *Store().mission_shibori_info;
  // The face shows what the list is sorted by: the rarity, or the rank for other sort types.
  // Without a sort type it shows neither.
  const bool byRarity = filter.type_sort == MissionSortType::rearity;
  face->Show(info, {.rarity = byRarity,
                    .rank = !byRarity && filter.type_sort != MissionSortType::none,
                    .parameter = filter.bonus_sort});
}

void PartyMissionCard::Clear() {
  // Marks the card as free. LongClick and UpdateData test for this value before they use the row.
  row_id = noRow;
  SetSelecting(false);
  SetInParty(false);
  object.SetActive(false);
}

void PartyMissionCard::SetSelecting(bool active, int count) {
  selecting->SetActive(active);
  // A count of 0 hides the number, so a card can be marked as selected without one.
  selectingCountText->object.Parent()->SetActive(count > 0);
  ShowBadgeNumber(*selectingCountText, count);
}

void PartyMissionCard::SetInParty(bool active) { doing_img->SetActive(active); }
void PartyMissionCard::SetUntouchable(bool flag) { mask->SetActive(flag); }

void PartyMissionCard::NormalClick() {
  // The mask is not just a picture but the state itself: SetUntouchable switches it, and taps are
  // ignored while it is on. A long press doesn't ask for it, so the details can still be opened.
  if (mask->IsActiveSelf()) return;
  normal_click(row_id);
  MiniTutorialController::SkipIfRunning();
}

void PartyMissionCard::LongClick() {
  // The details need a character and an object to open under, which Init may not have received.
  if (!longClickFlag || !shousai_parent || row_id == noRow) return;
  Store().ShowMiniShousai(row_id, {*this, [this] { UpdateData(); }}, shousai_parent.Get(), {});
}

void PartyMissionCard::UpdateData() {
  // The card may have been cleared while the details were open.
  if (row_id == noRow) return;
  // Reads the character again by its row, as the details may have changed it, before update_func
  // tells the card's owner.
  Init(*Owned(row_id));
  update_func(row_id);
}

void PartyMissionCard::Describe(Description& d) {
  using T = PartyMissionCard;
  d.Members<&T::face, &T::mask, &T::doing_img, &T::selecting, &T::selectingCountText, &T::NormalClick, &T::LongClick>();
}

// ---- ParameterStrip

void ParameterStrip::Show(const std::vector<int>& parameters) {
  // Stops at the shorter list. With four values and five texts the fifth text keeps its old
  // content.
  for (size_t i = 0; i < std::min(parameters.size(), param.size()); ++i) {
    param[i]->SetText(std::to_string(parameters[i]));
    ShowMark(*param_rank[i], ParameterRankOf(parameters[i]));
  }
}

void ParameterStrip::ParamFadeAnimation() {
  // Without the stop, two tasks would run side by side and the views would change twice as often.
  param_fade_cor.Stop();
  param_fade_cor = StartTask(Alternate());
}

// Restarts the task, so that the next automatic change comes a full 3 seconds after the tap. The
// tap itself switches at once, with a fade of 0 seconds.
void ParameterStrip::TapParameterInvert() {
  ParamFadeAnimation();
  InvertParameterFade(0);
}

Task<> ParameterStrip::Alternate() {
  for (;;) {
    co_await Seconds(3);
    InvertParameterFade(0.5);
  }
}

void ParameterStrip::InvertParameterFade(double seconds) {
  showsRanks = !showsRanks;
  // Older fades would go on pulling the opacity towards their own targets and fight with the new
  // ones.
  for (const Tween& fade : fades) fade.Kill();
  // The flags serve as opacities: when showsRanks becomes true, the numbers fade to 0 and the
  // ranks to 1.
  fades = {FadeTo(*numbers, !showsRanks, seconds), FadeTo(*ranks, showsRanks, seconds)};
}

void ParameterStrip::Describe(Description& d) {
  using T = ParameterStrip;
  d.Members<&T::param, &T::param_rank, &T::numbers, &T::ranks, &T::TapParameterInvert>();
}

// ---- CharacteristicGrid

void CharacteristicGrid::EnsureTokuseiPool(size_t need) {
  // The pool grows and never shrinks. Buttons start hidden and are switched on when SetTokusei
  // gives them a characteristic.
  while (_tokuseiPool.size() < need)
    _tokuseiPool.emplace_back(Instantiate<MiniTokuseiButton>(&object))->object.SetActive(false);
}

void CharacteristicGrid::SetTokusei(const std::vector<CharacteristicId>& ids, Object& popupParent) {
  EnsureTokuseiPool(ids.size());
  // Goes through the whole pool and not just the ids. After five characteristics, a character with
  // three needs the last two buttons switched off.
  for (size_t i = 0; i < _tokuseiPool.size(); ++i) {
    _tokuseiPool[i]->object.SetActive(i < ids.size());
    if (i < ids.size()) _tokuseiPool[i]->Init(ids[i], &popupParent, true);
  }
}

// ---- SkillPanel

void SkillPanel::Show(const Form& form, SkillType type, int skillLevel) {
  const SkillLook look = LookOfSkill(form, type, skillLevel);
  ShowSprite(*icon, look.icon);
  ShowSprite(*frame, look.frame);
  band->SetColour(Util::ConvertHexColorToColor(IsLeaderSkill(type) ? 0xd32984 : 0xee7509));
  // Two independent choices make four labels: a leader's disaster skill reads "厄災リーダー", a member's
  // skill of the other kind "鍛錬場メンバー".
  kind->SetText(
      fmt::format("{}{}", IsDisasterSkill(type) ? "厄災" : "鍛錬場", IsLeaderSkill(type) ? "リーダー" : "メンバー"));
  description->SetText(look.description);
  SetLevelText(fmt::format("Lv. {}", skillLevel));
}

void SkillPanel::SetLevelText(std::string text) { level->SetText(std::move(text)); }

void SkillPanel::FitHeight() {
  constexpr float leastHeight = 116;
  // The height of everything but the description. In a panel of 150 with a description of 60 it is
  // 90: a text that needs 80 makes the panel 170 high, and one that needs 10 would make it 100,
  // which is raised to 116. The text must be set before this is measured.
  const float around = object.Size().y - description->object.Size().y;
  object.SetSize({object.Size().x, std::max(leastHeight, around + description->PreferredSize().y)});
}

void SkillPanel::Describe(Description& d) {
  using T = SkillPanel;
  d.Members<&T::icon, &T::frame, &T::band, &T::kind, &T::level, &T::description>();
}

// ---- FigureStand

void FigureStand::Show(MissionCharaId id, MedalId medal) {
  const auto& resources = ResourceManager::Instance();
  // Stores the new id and compares it with the old one in one step. The same figure stays and
  // isn't loaded again.
  if (std::exchange(shownId, id) != id) {
    // A motion that was meant for the last figure must not be played by the next one.
    asked.reset();
    if (figure) Destroy(figure->object);
    // A late reply for the former id would also run `create`, which builds from shownId, and the
    // new figure would stand there twice.
    figureRequest.Cancel();
    const auto create = [this](const auto&) {
      const Vec3 scale{figureScale, figureScale, 1};
      figure = ResourceManager::Instance()->InstantiateMiniKyaraDirect(shownId, &object, scale, {}, false);
      if (!figure) return;
      // Keeps the figure ahead of the medal's effect among the children, whichever of the two is
      // loaded first.
      figure->object.SetAsFirst();
      // Play may have been called during the load; it stored the motion, which starts now.
      if (asked) figure->PlayAnimation(*asked);
    };
    if (id != MissionCharaId{}) resources->GetObject(FigureNameOf(id), {figureRequest.Renew(), create});
  }
  // The medal is compared on its own, so a new medal leaves the figure untouched, and a new figure
  // keeps the light of an unchanged medal.
  if (std::exchange(shownMedal, medal) == medal) return;
  if (medalParticle) Destroy(*medalParticle);
  // As with the figure, a reply for the former medal must not add a second light.
  medalRequest.Cancel();
  const auto light = [this](Asset<Object> effect) {
    if (!effect) return;
    medalParticle = Instantiate(*effect, &object);
    medalParticle->SetLocalScale(figureScale);
    medalParticle->SetActive(true);
  };
  if (medal != MedalId{}) resources->GetObject(EffectNameOf(medal), {medalRequest.Renew(), light});
}

void FigureStand::Play(MiniKyaraAnimation motion) {
  asked = motion;
  if (figure) figure->PlayAnimation(motion);
}

void FigureStand::Describe(Description& d) { d.Members<&FigureStand::figureScale>(); }

}  // namespace party
