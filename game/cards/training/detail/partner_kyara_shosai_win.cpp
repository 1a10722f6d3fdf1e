/*
 * Shows all details of one card and lets the player change the roles of an owned one. The Init
 * methods store the card and its flags, then SetCardInfo fills each section from the data tables
 * and opens the first tab. Cards without a row of their own carry noCard as row id and lose the
 * buttons for owned cards. Lock, favourite, friend and home clicks go to my_card, and SaveAndClose
 * posts the changes before the window disappears. Close and the way to the phonograph share the
 * task `closing`, so just one of them runs at a time.
 */
#include "cards/training/detail/partner_kyara_shosai_win.h"

#include "cards/training/detail/card_portrait.h"
#include "cards/training/detail/iku_skill_shosai.h"
#include "cards/training/detail/partner_kyara_seicho_win.h"
#include "cards/training/model/ikusei_card_info.h"
#include "cards/training/model/party_draft.h"
#include "cards/training/model/selections.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/episode_tables.h"
#include "data/training/user_training_data.h"
#include "data/voices/phonograph.h"
#include "engine/widgets/canvas.h"
#include "figures/icons/partner_card_pinch.h"
#include "figures/icons/tokusei_icon.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/magical_house_api.h"
#include "net/party_api.h"
#include "net/post_and_wait.h"
#include "net/profile_api.h"
#include "resources/dialogs.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/phonograph_entrance.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/text.h"

void Manager::DataManager::ShowCardShosai(int rowId, Callback<> updateCallback, bool showStory) {
  // If there is no such card, no window opens, but the callback still runs, so a caller that waits
  // for it can go on.
  if (my_card->GetCardInfo(rowId)->row_id == party::noCard) return updateCallback();
  Instantiate<party::PartnerKyaraShosaiWin>(&object).Init(rowId, std::move(updateCallback), showStory);
}

void Manager::DataManager::ShowCardShosai(CardId cardId, int exp, int limitCount, bool isDefaultCard, bool isSelfCard,
                                          bool isTitle) {
  // This way no update callback is passed on, as the card has no row whose data could change.
  Instantiate<party::PartnerKyaraShosaiWin>(&object).Init(cardId, exp, limitCount, isDefaultCard, isSelfCard, isTitle);
}

namespace party {

using namespace Manager;
using TutorialUtil::KobetsuType;

// The number of one story, with a check mark if it is unlocked.
class PartnerKyaraShosaiStoryNum : public Component {
 public:
  void Init(int num, bool unlock) {
    storyNumText->SetText(fmt::format("{}話", num));
    checkObj->SetActive(unlock);
  }
  static void Describe(Description& d) {
    d.Members<&PartnerKyaraShosaiStoryNum::storyNumText, &PartnerKyaraShosaiStoryNum::checkObj>();
  }

 private:
  Ref<Text> storyNumText;
  Ref<Object> checkObj;
};

// ---- opening

void PartnerKyaraShosaiWin::Init(int row_id, Callback<> onClose, bool showStory) {
  update_callback = std::move(onClose);
  // Has to be set before the card is shown, because the stories and the episode read it at once.
  show_story = showStory;
  Init(OwnedCard(row_id));
}

void PartnerKyaraShosaiWin::Init(const MyCardInfo& inf) {
  card_info = inf;
  SetCardInfo();
}

void PartnerKyaraShosaiWin::Init(CardId card_id, int exp, int limit_count, bool isDefault, bool isOwn, bool isTitle) {
  // noCard marks a card that is not in the player's list; OpenSeichoList tells it apart by that.
  card_info = ForeignCard(noCard, card_id, exp, limit_count);
  is_defaultcard = isDefault;
  is_selfcard = isOwn;
  is_title = isTitle;
  // Has to precede SetCardInfo, like the other flags: they decide about check marks and the
  // experience bar.
  show_story = !isDefault;
  next_level_text->object.SetActive(!isDefault);
  SelfCardButtons->SetActive(false);
  const float freed = SelfCardButtons->Size().y;
  // The tab area takes over the height of the hidden buttons. It moves by half of that, so with a
  // centred pivot one edge stays in place: 100 freed makes it 100 higher and shifts it by 50.
  tabArea->SetSizeDelta(tabArea->SizeDelta() + Vec2{0, freed});
  tabArea->SetAnchoredPosition(tabArea->AnchoredPosition() + Vec2{0, freed / 2});
  SetCardInfo();
}

void PartnerKyaraShosaiWin::ChangeCanvasLayer(std::string_view layername, int order) {
  object.Get<Canvas>()->SetDrawKey({LayerNamed(layername), order});
}

const CharacterCardTable::Info& PartnerKyaraShosaiWin::Kind() const {
  // Looked up by the id in card_info, so card_info has to be set before this is called.
  return Store().character_card_table->GetInfo(card_info.card_id);
}

void PartnerKyaraShosaiWin::SetCardInfo() {
  // Meant to run once per window: the characteristics and stories are added as new children, and a
  // second run would show them twice.
  CardTitle->SetText(Kind().name);
  portrait->Show(Kind());
  ShowLevel();
  ShowParams();
  ShowCharacteristics();
  ShowProfile();
  ShowStories();
  ShowEpisode();
  ShowRoles();
  seicho_new_mark->SetActive(IsNewGrowStatus(card_info.row_id));
  FetchMovieOrEffect();
  // Skills are missing from the steps above because OpenTab creates them on the first visit to
  // their tab.
  OpenTab(0);
  this_window->Open();
}

// Requests the card's effect or movie ahead of time, without waiting for it. The name is kept only
// if the resource wasn't there yet, so that OnDestroy removes no more than this window has
// fetched.
void PartnerKyaraShosaiWin::FetchMovieOrEffect() {
  ResourceManager& resources = *ResourceManager::Instance();
  const CardPictureNames names(Kind());
  if (Kind().cardVisualType == CardVisualType::Effect && !resources.CheckObjectIsLoad(names.effect))
    resources.LoadMultipleByList({{fetchedEffect = names.effect, ResourceManager::FileType::Object}}, {});
  if (Kind().cardVisualType == CardVisualType::Animation && !ResourceManager::CheckFile(names.movie))
    resources.LoadMultipleByList({{fetchedMovie = names.movie, ResourceManager::FileType::Script}}, {});
}

void PartnerKyaraShosaiWin::OnDestroy() {
  // A movie is a file on the device and is deleted through a static method; an effect is unloaded
  // by the resource manager, which may already be gone at this point.
  if (!fetchedMovie.empty()) ResourceManager::DeleteFile(fetchedMovie);
  if (const auto& resources = ResourceManager::Instance(); resources && !fetchedEffect.empty())
    resources->UnloadResource(fetchedEffect);
}

// ---- the content

void PartnerKyaraShosaiWin::ShowLevel() {
  const CardLevelTable& levels = *Store().card_level_table;
  const int cap = card_info.MaxLevel(), rarity = int(Kind().rarity);
  // The table holds the total experience at which the next level starts: with a total of 1500 and
  // 1200 gained, 300 are left. At the level cap it is 0, which the label shows as MAX.
  const int left =
      card_info.level >= cap ? 0 : levels.GetInfoByRank(card_info.level, rarity).next_lv_exp_sum - card_info.exp;
  Lv_text->SetText(fmt::format("Lv. {}/{}", card_info.level, cap));
  next_level_text->SetText(left > 0 ? "次のLvまであと　" + Util::Get3DigitSring(left) : "MAX");
  // A default card gets a full bar whatever its experience.
  exp_bar->SetFillAmount(is_defaultcard || left == 0 ? 1 : levels.GetExpPercentual(card_info.exp, rarity));
  Limit_text->SetText(fmt::format("{}/{}", card_info.limit_break_count, Kind().release));
}

void PartnerKyaraShosaiWin::ShowParams() {
  bonus_param_text->SetText(showsBasicParams ? "基本パラメータ" : "パートナーボーナス");
  param_bonus_change_button->SetText(showsBasicParams ? "パートナーボーナスへ" : "基本パラメータへ");
  // The same labels serve both views, so ChangeParamBonus has only to flip the flag and call this
  // again.
  for (size_t i = 0; i < card_param_text.size(); ++i)
    card_param_text[i]->SetText(showsBasicParams ? std::to_string(Kind().LeastStartParams(card_info.level).at(i))
                                                 : fmt::format("{}%", BonusRateOf(card_info, SortBonus(i))));
}

void PartnerKyaraShosaiWin::ShowCharacteristics() {
  // A card can be given the same characteristic more than once. Each id gets one button, at its
  // first place: 7, 3, 7 gives 7 and 3.
  std::set<CharacteristicId> shown;
  for (const CardCharacteristic& given : CharacteristicsAt(card_info.card_id, card_info.level))
    if (shown.insert(given.id).second)
      Instantiate<MiniTokuseiButton>(tokusei_parent.Get()).Init(given.id, body.Get(), true);
}

void PartnerKyaraShosaiWin::ShowProfile() {
  const auto& character = Store().chara_info_table->GetCharaInfo(Kind().chara_id);
  // height2 is a number and needs its unit, while the other height is shown as it stands.
  tall_text->SetText(Kind().adult_flag ? fmt::format("{}cm", character.height2) : character.heigth);
  birth_text->SetText(character.birth_day);
  country_text->SetText(std::string(DataManager::GetCountryName(character.kuni)));
  weapon_text->SetText(character.magic_material);
  profile_text->SetText(character.profile);
}

void PartnerKyaraShosaiWin::CreateSkill() {
  for (const CardSkill skill : SkillsAt(card_info.card_id, card_info.level))
    Instantiate<IkuSkillShosai>(skill_content.Get()).Init(skill, true);
  // Judged by the rows that were really added, so it has to follow the loop.
  no_skill_text->SetActive(skill_content->Children().empty());
}

void PartnerKyaraShosaiWin::ShowStories() {
  const auto stories = Store().chara_scenario_table->GetScenarioListByCardId(Kind().chara_id, card_info.card_id);
  // Without show_story the numbers appear unchecked, whatever the player has unlocked.
  for (const auto& story : stories)
    Instantiate<PartnerKyaraShosaiStoryNum>(storyNumTrans.Get())
        .Init(story.num, show_story && Store().scenario_select_info->CharaStoryIsUnlocked(story.id));
  // front() below needs at least one story. With none, the title label is left untouched.
  if (stories.empty()) return;
  const std::string& title = stories.front().sub_title;
  // If the titles differ, the first one is cut at its first space, half or full width: "花 前編" and
  // "花 後編" give "花". Without a space both searches return npos, and substr keeps the whole title.
  const bool isShared = std::ranges::all_of(stories, [&](const auto& story) { return story.sub_title == title; });
  cardStoryTitleText->SetText(isShared ? title : title.substr(0, std::min(title.find(' '), title.find("　"))));
}

void PartnerKyaraShosaiWin::ShowEpisode() {
  const auto episodes = Store().iku_epi_table->GetInfoListByType(Kind().chara_id, Ikusei::EpisodeType::Card, false);
  // Episodes don't name their card, so each one's card id is looked up through the scenario table
  // until it matches.
  const auto episode = std::ranges::find(episodes, card_info.card_id, [](const auto& one) {
    return Store().iku_scenario_table->GetCardIdByEpiId(one.id);
  });
  cardEpisodeObj->SetActive(episode != episodes.end());
  if (episode == episodes.end()) return;
  std::string title = episode->title;
  // Line breaks in the stored title are dropped, so it appears as one run of text.
  std::erase(title, '\n');
  cardEpiTitleText->SetText(title);
  cardEpiNumCheck->SetActive(show_story && Store().scenario_select_info->CheckResinEpiRead(int(episode->id)));
}

void PartnerKyaraShosaiWin::ShowRoles() {
  // Lock and favourite come from card_info, but friend and home are asked for by row id, so each
  // click handler calls this again to show the present state.
  lock_img->SetTab(card_info.lock_);
  favorite_img->SetTab(card_info.favorite);
  friend_img->SetTab(IsLendCharacter(card_info.row_id));
  home_img->SetTab(IsHomeCharacter(card_info.row_id));
  phonographButton->SetActive(CharacterInfoTable::IsMainChara(Kind().chara_id));
  // ClickMagicalHouse tests the same condition again before it lets the player through.
  phonographMask->SetActive(TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph));
}

// ---- the buttons

void PartnerKyaraShosaiWin::OpenTab(int tab) {
  constexpr int skillTab = 2;
  SelectTab(tab_imgs, tab);
  ShowOnly(tab_content, tab);
  // The exchange is reached only for the skill tab, so visits to other tabs don't use it up. It
  // returns the old value and sets the flag, so the rows are created once.
  if (tab == skillTab && !std::exchange(create_skill, true)) CreateSkill();
}

void PartnerKyaraShosaiWin::ChangeParamBonus() {
  // Tested before the flag is flipped: it concerns the step from the partner bonuses to the basic
  // parameters, not the way back.
  if (!showsBasicParams && !TutorialUtil::DoingKobetsuTutorialIkuseiTutorialOnSelectCard &&
      TutorialUtil::NeedKobetsuTutorial(KobetsuType::PartySelectorCard))
    MiniTutorialController::SkipIfRunning();
  showsBasicParams = !showsBasicParams;
  ShowParams();
}

void PartnerKyaraShosaiWin::ClickLock() {
  card_info.lock_ = !card_info.lock_;
  // The call takes both flags, so the favourite is passed along unchanged.
  Store().my_card->UpdateFavoriteLock(card_info.row_id, card_info.favorite, card_info.lock_);
  ShowRoles();
}

void PartnerKyaraShosaiWin::ClickFavorite() {
  card_info.favorite = !card_info.favorite;
  Store().my_card->UpdateFavoriteLock(card_info.row_id, card_info.favorite, card_info.lock_);
  ShowRoles();
}

void PartnerKyaraShosaiWin::ClickFriend() {
  // A second tap doesn't take the role away; it just refreshes the buttons.
  if (!IsLendCharacter(card_info.row_id)) Store().my_card->SetForFriend(card_info.row_id);
  ShowRoles();
}

void PartnerKyaraShosaiWin::ClickHome() {
  const bool isHidden = Store().user_training_data->home_card_status == HomeCardStatus::SpecialIllust;
  // With the status SpecialIllust the row id is set even if this card already is the home card.
  // Otherwise a tap on the home card changes nothing.
  if (isHidden || !IsHomeCharacter(card_info.row_id)) Store().my_card->SetHomeRowId(card_info.row_id);
  ShowRoles();
}

void PartnerKyaraShosaiWin::ClickCardPinch() {
  Instantiate<PartnerCardPinch>(body.Get()).Init(card_info.card_id, is_selfcard, {});
}

void PartnerKyaraShosaiWin::OpenSeichoList() {
  auto& list = Instantiate<PartnerKyaraSeichoWin>(body.Get());
  // A card without a row has no level last seen, so its list marks nothing as new.
  if (card_info.row_id == noCard) return list.Init(card_info.card_id, card_info.level);
  // The mark goes when the list is closed, which is when its unlocks count as seen.
  list.InitOwned(card_info.row_id, {*this, [this] { seicho_new_mark->SetActive(false); }});
}

void PartnerKyaraShosaiWin::ClickMagicalHouse() {
  // The conditions are tested in order, and the first one that fails explains itself in a window:
  // first the release, then the two tutorials.
  if (!PhonographVoiceInfo::IsRelease()) return PhonographVoiceInfo::OpenTimedReleaseErrorWin();
  if (Store().mahousha_info->tutorial_status != MagicalHouseTutorial::Finish ||
      TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph))
    return ReleaseConditionWin::OpenPhonographConditionWin();
  // Further taps do nothing while this task or a normal closing is running.
  if (!closing.IsRunning()) closing = StartTask(GoToPhonograph());
}

Task<> PartnerKyaraShosaiWin::GoToPhonograph() {
  // The steps depend on each other, so the first failure ends the task. The window is still open
  // then, and as the task no longer runs, the player can tap again.
  if (!co_await PostAndWait(MahoShaInfoAPI()) || !co_await PostAndWait(WizardRoomInfoAPI())) co_return;
  const BackgroundId background = Store().main_info->phonograph_background_id;
  if (!co_await PostAndWait(ProfileUpdateApi(background, card_info.row_id, PhonographId::none))) co_return;
  // The changes have to be saved before the scene is replaced; if that fails, the player stays
  // here.
  if (!co_await SaveAndClose()) co_return;
  Phonograph::LoadScene();
}

// ---- closing

Task<bool> PartnerKyaraShosaiWin::SaveAndClose() {
  // Nothing is posted if no card has changed, nor for a window opened with is_title.
  const bool hasChanges = !is_title && !Store().my_card->changed_card_rowids.empty();
  // On failure the window stays open and the callback hasn't run, so closing can be tried again.
  if (hasChanges && !co_await PostAndWait(TrainingPartyUpdateApi())) co_return false;
  // Taking the callback out of the member first means that it can't run a second time. It runs
  // while the window still exists.
  std::exchange(update_callback, {})();
  CloseAndDestroy(*this_window, object);
  co_return true;
}

// Turns the Task<bool> into the Task<> that `closing` holds. The result can be dropped, since a
// failure simply leaves the window open. The task is passed by value so that this coroutine owns
// it while waiting.
static Task<> Await(Task<bool> task) { co_await task; }

void PartnerKyaraShosaiWin::Close() {
  // The check keeps a double tap from posting the changes and closing the window twice.
  if (!closing.IsRunning()) closing = StartTask(Await(SaveAndClose()));
}

void PartnerKyaraShosaiWin::Describe(Description& d) {
  using T = PartnerKyaraShosaiWin;
  d.Members<&T::this_window, &T::body, &T::SelfCardButtons, &T::tabArea, &T::seicho_new_mark, &T::portrait,
            &T::CardTitle, &T::Lv_text, &T::Limit_text, &T::next_level_text, &T::bonus_param_text,
            &T::param_bonus_change_button, &T::exp_bar, &T::card_param_text, &T::lock_img, &T::favorite_img,
            &T::friend_img, &T::home_img, &T::phonographButton, &T::phonographMask, &T::tab_imgs, &T::tab_content,
            &T::tokusei_parent, &T::skill_content, &T::no_skill_text, &T::tall_text, &T::birth_text, &T::country_text,
            &T::weapon_text, &T::profile_text, &T::cardStoryTitleText, &T::cardEpiTitleText, &T::storyNumTrans,
            &T::cardEpisodeObj, &T::cardEpiNumCheck>();
  d.Members<&T::OpenTab, &T::Close, &T::ChangeParamBonus, &T::ClickLock, &T::ClickFavorite, &T::ClickFriend,
            &T::ClickHome, &T::ClickCardPinch, &T::ClickMagicalHouse, &T::OpenSeichoList>();
}

}  // namespace party
