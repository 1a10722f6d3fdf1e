/*
 * Plays the fifth anniversary's show as a chain of timed steps. The base view's Play sets the
 * order: prepare, wait for a tap, animate, show the rewards; the normal and the final view fill in
 * these steps. Tweens, sounds and effects run on their own while the code waits with Seconds, so
 * the waits must fit the lengths of the tweens. Figures, notes and fireworks created in one step
 * are kept in members for later steps. Arrays about countries are indexed by the distance from
 * KuniType::central.
 */
#include "events/anniversary/fifth/anniv_5th_views.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/anniversary/anniversary_rewards.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/until_tapped.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"

using namespace Manager;

namespace Anniv5thLoginBonus {

static const KnownComponent<Anniv5thLoginBonusRewardView> knownRewards;
static const KnownComponent<Anniv5thLoginBonusNormalView> knownNormal;
static const KnownComponent<Anniv5thLoginBonusFinalDayView> knownFinal;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// ---- the rewards

void Anniv5thLoginBonusRewardView::Initialize() {
  constexpr size_t firstRowCount = 3;
  constexpr float firstRowPosY = -70;
  const bool hasTwoRows = Store().anniv_logbo_info->rewardGroupList.size() > firstRowCount;
  rewardParents[1]->SetActive(hasTwoRows);
  // The first row moves only if it has to make room for the second; otherwise it keeps the
  // template's position.
  if (hasTwoRows) rewardParents[0]->SetAnchoredPosition({0, firstRowPosY});
  remainingDateText->SetText(std::to_string(Anniversary::DaysLeft()));
  InsRewardIcons();
  rewardText->SetText(Anniversary::RewardText());
}

// Up to three icons go into the first row, which is always visible. Rewards without a place are only listed in the
// text.
void Anniv5thLoginBonusRewardView::InsRewardIcons() {
  const auto& groups = Store().anniv_logbo_info->rewardGroupList;
  // Places 0 and 1 belong to the second row and the first row starts at place 2. Three rewards
  // take the places 2 to 4, while five take 0 to 4.
  const size_t firstSlot = groups.size() <= 3 ? 2 : 0;
  for (size_t i = 0; i < groups.size() && firstSlot + i < rewardRects.size(); ++i) {
    Object& icon = Store().GetSingleRewardItem(groups[i].info[0], rewardRects[firstSlot + i].Get(), {}).object;
    // Starts at nothing, so that OpenRewardView can let the icon grow to its full size.
    icon.SetLocalScale(0);
    rewardRectList.emplace_back(icon);
  }
}

Task<> Anniv5thLoginBonusRewardView::OpenRewardView(LoginBonusType type) {
  object.SetActive(true);
  // The type is the index of the logo, so the logos must be in the order Normal, Final.
  ShowOnly(logoObject, int(type));
  for (const auto& icon : rewardRectList) ScaleTo(*icon, 1, 0.5);
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  // Ends with a tap on the curtain, which is also the end of the show.
  co_await UntilTapped(curtainButton);
}

void Anniv5thLoginBonusRewardView::Describe(Description& d) {
  using T = Anniv5thLoginBonusRewardView;
  d.Members<&T::curtainButton, &T::rewardRects, &T::rewardParents, &T::logoObject, &T::rewardText,
            &T::remainingDateText>();
}

// ---- what both kinds of days share

// The places of a country's characters, which its notes and fireworks use, too.
static std::span<const Vec2> PlacesOf(KuniType country) {
  // A list needs at least as many places as its country has characters, because InsMiniChara uses
  // the character's position in its list as the index. North is the one country with five.
  static constexpr Vec2 ofFour[] = {{142, -180}, {-120, 93}, {-180, -253}, {187.5, 150}},
                        ofFive[] = {{0, -15}, {210, 165}, {-188, -255}, {-200, 130}, {180, -220}};
  return country == KuniType::north ? std::span<const Vec2>(ofFive) : ofFour;
}

static Colour ColourOf(KuniType country) {
  static constexpr Colour colours[] = {
      {1, 0.62f, 0.7f}, {0.72f, 0.7f, 1}, {0.5f, 0.88f, 1}, {0.95f, 0.6f, 1}, {1, 0.88f, 0.45f}};
  return colours[int(country) - int(KuniType::central)];
}

// The view stays hidden until Prepare has loaded its pictures. The date goes away at the first
// tap, but commonUi stays until the animation is over.
Task<> Anniv5thLoginBonusBaseView::Play() {
  dateText->SetText(Store().anniv_logbo_info->end_time.ToText("yyyy/MM/dd HH:mm") + "まで");
  // Fixed here, so the day's music is already chosen when a later step calls PlayBgm.
  bgmName = GetBgmName();
  rewardView->Initialize();
  co_await Prepare();
  object.SetActive(true);
  co_await UntilTapped(tapScreenButton);
  dateObject->SetActive(false);
  co_await OnTapScreen();
  commonUi->SetActive(false);
  co_await ShowRewards();
}

void Anniv5thLoginBonusBaseView::PlayBgm() const { AudioManager::Instance()->PlayBgm(bgmName); }

void Anniv5thLoginBonusBaseView::InsMiniChara(KuniType country, Object& parent) {
  constexpr float scale = 15;
  for (int place = 0; const int id : GetAllCharacterIdDic().at(country)) {
    // The place is also the rank, so later characters are drawn in front of earlier ones.
    if (Z8MiniKyara* figure = Anniversary::AddRider(id, parent, scale, place)) {
      figure->object.SetAnchoredPosition(PlacesOf(country)[size_t(place)]);
      miniCharaList[country].emplace_back(figure);
    }
    // Counts on even if the figure is missing: its place stays empty and the others keep theirs.
    ++place;
  }
}

Object& Anniv5thLoginBonusBaseView::AddNote(KuniType country, Vec2 position) {
  Object& note = Instantiate(TemplateNamed("Anniv5thNote"), animeParent.Get());
  Object& picture = *note.Find("Picture");
  // Moves the picture inside the note, not the note itself. The final day can therefore shift all
  // notes by the same height and keep their arrangement.
  picture.SetAnchoredPosition(position);
  picture.GetInChildren<Image>()->SetColour(ColourOf(country));
  return note;
}

Object& Anniv5thLoginBonusBaseView::AddFirework(KuniType country, Object& parent, Vec2 position) {
  Object& firework = Instantiate(TemplateNamed("Anniv5thFirework"), &parent);
  // A firework may consist of several particle systems, and all of them get the country's colour.
  for (Particles* sparks : firework.GetAllInChildren<Particles>()) sparks->startColour = ColourOf(country);
  firework.SetAnchoredPosition(position);
  return firework;
}

void Anniv5thLoginBonusBaseView::Describe(Description& d) {
  using T = Anniv5thLoginBonusBaseView;
  d.Members<&T::rewardView, &T::dateText, &T::dateObject, &T::commonUi, &T::animeParent, &T::tapScreenButton,
            &T::background>();
}

// ---- a normal day: notes fly out of a book and burst into fireworks, and the country's characters cheer

Task<> Anniv5thLoginBonusNormalView::Prepare() {
  constexpr std::string_view places[] = {"central_bg_3", "north_bg_3", "east_bg_3", "west_bg_3", "south_bg_3"};
  const KuniType country = GetCountryType();
  // The figures are created before the first tap but appear in OnTapScreen, behind the white
  // screen.
  InsMiniChara(country, *miniCharaParent);
  co_await ShowAwaitedSprite(background, std::string(places[int(country) - int(KuniType::central)]));
}

Task<> Anniv5thLoginBonusNormalView::OnTapScreen() {
  constexpr double whiteSeconds = 1;
  co_await PlayBookOpenAnimation();
  co_await PlayNoteAnimation();
  co_await PlayFireworkAnimation();
  FadeTo(*whiteOutImage, 1, whiteSeconds);
  // Slightly longer than the fade of one second, so the screen is fully white when the book and
  // the curtain disappear and the characters appear.
  co_await Seconds(1.2);
  miniCharaParent->SetActive(true);
  curtainObject->SetActive(false);
  book->object.SetActive(false);
  FadeTo(*whiteOutImage, 0, whiteSeconds);
  PlaySe("5thanniv_minichara_appear_se");
  co_await PlayMiniCharaAnimation();
}

Task<> Anniv5thLoginBonusNormalView::PlayBookOpenAnimation() {
  book->SetTrigger("5th_book_open");
  co_await Seconds(2);
  curtainObject->SetActive(true);
  PlaySe("5thanniv_book_open_se");
  co_await Seconds(0.2);
  PlayBgm();
  co_await Seconds(0.8);
}

Task<> Anniv5thLoginBonusNormalView::PlayNoteAnimation() {
  const KuniType country = GetCountryType();
  PlaySe("5thanniv_note_appear_se");
  // Notes last 3.6 seconds but the wait below is 2.9, so they are still there for the first 0.7
  // seconds of the fireworks.
  for (const Vec2 place : PlacesOf(country)) Destroy(AddNote(country, place), 3.6);
  co_await Seconds(2.9);
}

Task<> Anniv5thLoginBonusNormalView::PlayFireworkAnimation() {
  const KuniType country = GetCountryType();
  // Each place takes 0.2 seconds: four fireworks take 0.8 seconds, and the five of north take 1.
  for (const Vec2 place : PlacesOf(country)) {
    AddFirework(country, *animeParent, place);
    co_await Seconds(0.2);
    PlaySe("5thanniv_firework_se");
  }
  co_await Seconds(0.5);
  PlaySe("5thanniv_whiteout_se");
  co_await Seconds(0.2);
}

Task<> Anniv5thLoginBonusNormalView::PlayMiniCharaAnimation() {
  charaKiraEffect->SetActive(true);
  co_await Seconds(0.5);
  // If no figure could be created, the list is empty and the show goes on without the cheering.
  for (const auto& figure : miniCharaList[GetCountryType()]) figure->PlayAnimation(MiniKyaraAnimation::win);
  PlaySe("4thanniv_minichara_motion_se");
  co_await Seconds(2);
}

Task<> Anniv5thLoginBonusNormalView::ShowRewards() { co_await rewardView->OpenRewardView(LoginBonusType::Normal); }

void Anniv5thLoginBonusNormalView::Describe(Description& d) {
  // The base view's members must be described, too, since Play depends on them.
  Anniv5thLoginBonusBaseView::Describe(d);
  using T = Anniv5thLoginBonusNormalView;
  d.Members<&T::whiteOutImage, &T::book, &T::miniCharaParent, &T::curtainObject, &T::charaKiraEffect>();
}

// ---- the final day: a journey past all countries, up to the moon

Task<> Anniv5thLoginBonusFinalDayView::Prepare() {
  constexpr std::string_view names[] = {"central_bg_3", "north_bg_3", "east_bg_3", "west_bg_3", "south_bg_3"};
  // The pictures load one after another, in the order of the countries. There may be at most as
  // many places as names.
  for (size_t i = 0; i < places.size(); ++i) co_await ShowAwaitedSprite(places[i], std::string(names[i]));
  co_await ShowAwaitedSprite(background, "bg_sky_moonless");
  // Creates the figures of all countries now, each group below its own parent, so that the journey
  // doesn't have to wait for them.
  for (const auto& [country, ids] : GetAllCharacterIdDic())
    InsMiniChara(country, *miniCharaParents[size_t(country) - size_t(KuniType::central)]);
}

Task<> Anniv5thLoginBonusFinalDayView::OnTapScreen() {
  co_await PlayNoteAnimation();
  co_await MoveNoteAnimation();
  co_await PlayFireworkAnimation();
  co_await PlayBackgroundAndCharacter();
  co_await MoveToMoon();
}

Task<> Anniv5thLoginBonusFinalDayView::PlayNoteAnimation() {
  // One note per country, in the five places that north's characters have on a normal day. The
  // map's order makes notes[i] belong to the country with index i.
  for (size_t i = 0; const auto& [country, ids] : GetAllCharacterIdDic())
    notes.emplace_back(AddNote(country, PlacesOf(KuniType::north)[i++]));
  co_await Seconds(0.5);
  PlaySe("5thanniv_note_appear_se");
  co_await Seconds(0.5);
  PlayBgm();
  co_await Seconds(2.5);
}

Task<> Anniv5thLoginBonusFinalDayView::MoveNoteAnimation() {
  const auto moveNotes = [this](float y, double seconds) {
    for (const auto& note : notes) MoveAnchoredYTo(*note, y, seconds);
  };
  PlaySe("5thanniv_note_move_se");
  co_await Seconds(1);
  PlaySe("5thanniv_rise_se");
  co_await Seconds(0.6);
  MoveAnchoredTo(*journey, {0, -2200}, 1.5);
  // The notes drop quickly, rise past their resting height to 60 and settle at 0. Each wait is
  // longer than the tween before it, so two tweens never pull at the same note. The journey's 1.5
  // seconds also fit into the 2.1 seconds of waiting.
  moveNotes(-250, 0.05);
  co_await Seconds(0.1);
  moveNotes(60, 0.5);
  co_await Seconds(0.7);
  moveNotes(0, 0.6);
  co_await Seconds(1.3);
}

Task<> Anniv5thLoginBonusFinalDayView::PlayFireworkAnimation() {
  for (size_t i = 0; const auto& [country, ids] : GetAllCharacterIdDic()) {
    // The index must still be the old one here; it advances in the next line, where the firework
    // takes the place of its note.
    notes[i]->SetActive(false);
    fireworkList.emplace_back(AddFirework(country, *fireworkParent, PlacesOf(KuniType::north)[i++]));
    co_await Seconds(0.2);
    PlaySe("5thanniv_firework_se");
  }
  co_await Seconds(2);
}

Task<> Anniv5thLoginBonusFinalDayView::PlayBackgroundAndCharacter() {
  // Each country takes moving + cheering = 6 seconds, so five countries take 30.
  constexpr double moving = 2, cheering = 4, fading = 0.5;
  for (size_t i = 0; i < miniCharaParents.size(); ++i) {
    const Vec2 place = miniCharaParents[i]->AnchoredPosition();
    miniCharaParents[i]->SetActive(true);
    // Shifting the journey by the opposite of the group's position brings that group to the
    // middle: a group at (100, 900) needs the journey at (-100, -900).
    MoveAnchoredTo(*journey, place * -1, moving);
    // Starts after 1.5 seconds and takes 0.5, so the picture is complete just as the journey
    // arrives.
    FadeTo(*places[i], 1, fading).SetDelay(moving - fading);
    co_await Seconds(moving);
    // The previous group is hidden only after the move, when the next one has taken its place in
    // the middle.
    if (i > 0) miniCharaParents[i - 1]->SetActive(false);
    fireworkParent->SetAnchoredPosition(place);
    // Runs beside the cheering. A burst waits 1.8 seconds at most, so it is over before the next
    // country's turn moves fireworkParent.
    StartChild(PlayRandomFireworks());
    PlayMiniCharaWinAnimationAndPlayVoice(KuniType(i + size_t(KuniType::central)));
    // The scenery moves on through open sky, which hides the pictures' edges. The last sky reaches up to the moon.
    if (i + 1 < places.size()) FadeTo(*places[i], 0, fading).SetDelay(cheering - fading);
    co_await Seconds(cheering);
  }
}

void Anniv5thLoginBonusFinalDayView::PlayMiniCharaWinAnimationAndPlayVoice(KuniType country) {
  int number = 1;
  // Adds up the characters of the earlier countries: for east, 1 + 4 + 5 = 10, the number under
  // which the presenter loaded the voice of its first character.
  for (const auto& [earlier, ids] : GetAllCharacterIdDic())
    if (earlier < country) number += int(ids.size());
  for (const auto& figure : miniCharaList[country]) {
    figure->PlayAnimation(MiniKyaraAnimation::win);
    AudioManager::Instance()->PlayVoice(CharaVoiceName(number++));
  }
  PlaySe("4thanniv_minichara_motion_se");
}

Task<> Anniv5thLoginBonusFinalDayView::MoveToMoon() {
  constexpr Vec2 atTheMoon{275, -5300};
  PlaySe("5thanniv_rise_se");
  co_await Seconds(0.2);
  MoveAnchoredTo(*journey, atTheMoon, 3);
  flowerPiece->SetActive(true);
  co_await Seconds(1.8);
  // Just the last group is left, as each earlier one was hidden when its successor arrived. It
  // goes 1.8 seconds into the flight, which ends after 3.
  miniCharaParents.back()->SetActive(false);
  co_await Seconds(3);
}

// Shows one burst, with each firework at a different spot. Half of the bursts leave out one firework and one spot.
Task<> Anniv5thLoginBonusFinalDayView::PlayRandomFireworks() {
  Random& random = Random::Shared();
  std::vector<Vec2> spots{{-190, 300}, {190, 320}, {55, 0}, {-150, -250}, {190, -275}};
  const auto takeOne = [&random](auto& list) {
    // The upper bound is exclusive, so the index is valid as long as the list isn't empty.
    const auto one = list.begin() + random.Int(0, int(list.size()));
    const auto taken = *one;
    list.erase(one);
    return taken;
  };
  // A copy, so that taking fireworks out of it leaves the full list for the next burst.
  auto fired = fireworkList;
  // Both lists lose one entry, so there is still a spot for each firework: five and five, or four
  // and four.
  if (random.Int(0, 2) == 0) takeOne(spots), takeOne(fired);
  for (size_t i = 0; i < fired.size(); ++i) {
    fired[i]->SetAnchoredPosition(takeOne(spots));
    fired[i]->GetInChildren<Particles>()->Play();
    PlaySe("5thanniv_firework_se");
    const size_t left = fired.size() - 1 - i;
    // The last two fireworks follow each other faster, and there is no wait after the last. Five
    // fireworks wait 0.5, 0.5, 0.5 and 0.3 seconds.
    if (left > 0) co_await Seconds(left == 1 ? 0.3 : 0.5);
  }
}

// Never ends by itself; ShowRewards stops it through the Work that it keeps.
Task<> Anniv5thLoginBonusFinalDayView::PlayFireworksOnAndOn() {
  while (true) {
    co_await PlayRandomFireworks();
    co_await Seconds(3);
  }
}

Task<> Anniv5thLoginBonusFinalDayView::ShowRewards() {
  // Goes with the journey's last position in MoveToMoon: 275 - 265 = 10 and -5300 + 5330 = 30, so
  // the fireworks burst close to the middle of the view. If one of the two points changes, the
  // other must follow.
  constexpr Vec2 besideTheMoon{-265, 5330};
  fireworkParent->SetAnchoredPosition(besideTheMoon);
  Work fireworks = StartChild(PlayFireworksOnAndOn());
  co_await rewardView->OpenRewardView(LoginBonusType::Final);
  // Reached after the player's tap; until then the fireworks go on behind the rewards.
  fireworks.Stop();
}

void Anniv5thLoginBonusFinalDayView::Describe(Description& d) {
  Anniv5thLoginBonusBaseView::Describe(d);
  using T = Anniv5thLoginBonusFinalDayView;
  d.Members<&T::journey, &T::miniCharaParents, &T::places, &T::fireworkParent, &T::flowerPiece>();
}

}  // namespace Anniv5thLoginBonus
