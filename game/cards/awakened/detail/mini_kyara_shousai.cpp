/*
 * Shows everything about one character in a window that serves several occasions: an owned
 * character, one in a dungeon, an album entry and two kinds of training result. Each entry
 * function stores its callbacks and ends in SetCardInfo, which fills all parts and then hides
 * those that don't suit the occasion. Results open at once, while the others stay hidden until
 * LoadScenery has loaded the figure and the background. Lock, favourite and medal change the
 * character while the window is open. Cancel first reports changed characters to the server if
 * there are any, then InnerClose runs the callbacks and destroys the window.
 */
#include "cards/awakened/detail/mini_kyara_shousai.h"

#include "cards/awakened/detail/medals.h"
#include "cards/awakened/detail/mini_best3_pane.h"
#include "cards/awakened/evaluation_points.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "core/contains.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/mission/mini_zukan_data.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/conversions.h"
#include "util/servers/environment.h"
#include "util/text.h"

void Manager::DataManager::ShowMiniShousai(int rowId, Callback<> updateCallback, Object* parent,
                                           Callback<> closeCallback) {
  // For a row that the player doesn't have, no window opens and neither callback runs.
  if (Awakened::Owned(rowId)->row_id == Awakened::noRow) return;
  Instantiate<party::MiniKyaraShousai>(parent ? parent : &party::WindowLayer(object))
      .Init(rowId, std::move(updateCallback), std::move(closeCallback));
}

void Manager::DataManager::ShowMiniShousai(MissionCharaId missionCharaId, Object* parent) {
  Instantiate<party::MiniKyaraShousai>(parent ? parent : &party::WindowLayer(object)).InitZukanShousai(missionCharaId);
}

namespace party {

using namespace Awakened;
using namespace Manager;

static const KnownComponent<MiniKyaraShousai> knownMiniKyaraShousai;

void ShowMiniShousaiCaulisDangeon(int rowId, const std::string& background) {
  if (Awakened::Owned(rowId)->row_id == Awakened::noRow) return;
  auto& details = Instantiate<MiniKyaraShousai>(&WindowLayer(Store().object));
  // The background has to be named before the next call, which starts loading the scenery.
  details.SetBackground(background);
  details.InitCaulisDungeon(rowId, {}, {});
  details.BackgroundColorImage().object.SetActive(true);
  // The components run from 0 to 1. The last, 150 of 255, is about 0.59, so the background still
  // shows through the tint.
  details.BackgroundColorImage().SetColour({23.f / 255, 24.f / 255, 60.f / 255, 150.f / 255});
}

// Positions in tab_imgs and tab_content, which must keep the same order.
constexpr int statusTab = 0, profileTab = 2;

// ---- entries

void MiniKyaraShousai::Init(int _row_id, Callback<> _callback, Callback<> _tutorialCallback) {
  callback = std::move(_callback);
  tutorialCallback = std::move(_tutorialCallback);
  SetCardInfo(Entry::Owned, Owned(_row_id));
}

void MiniKyaraShousai::InitCaulisDungeon(int _row_id, Callback<> _callback, Callback<> _tutorialCallback) {
  callback = std::move(_callback);
  tutorialCallback = std::move(_tutorialCallback);
  SetCardInfo(Entry::Dungeon, Owned(_row_id));
}

void MiniKyaraShousai::InitZukanShousai(MissionCharaId id) {
  // The album shows a form that the player needn't own, so a temporary record stands in, with no
  // row and no score. The skills get level 1 because their descriptions are looked up by level.
  const auto sample = std::make_shared<MyMiniInfo>();
  sample->card_id = id;
  for (const SkillType type : skillTypes) LevelOf(*sample, type) = 1;
  // Moves the tab in front of its siblings on the screen; its index in tab_imgs stays the same.
  tab_imgs[profileTab]->object.SetAsFirst();
  SetCardInfo(Entry::Album, sample);
}

void MiniKyaraShousai::InitIkuResult(MyMini::Card character, Callback<> onBest3, bool isNewHighScore) {
  best3_callback = std::move(onBest3);
  SetCardInfo(Entry::Result, std::move(character), isNewHighScore);
}

void MiniKyaraShousai::SetTrainingAutoIkuResultInfo(MyMini::Card character, bool isNewRecord, Callback<> best3Callback,
                                                    Callback<> openCompletedCallback) {
  // Both callbacks must be in place before SetCardInfo, because this entry opens the window within
  // that call.
  best3_callback = std::move(best3Callback);
  trainingAutoOpenCompletedCallback = std::move(openCompletedCallback);
  SetCardInfo(Entry::AutoResult, std::move(character), isNewRecord);
}

void MiniKyaraShousai::InitializedPools(int maxTokuseiNum) {
  for (CharacteristicGrid* grid : object.GetAllInChildren<CharacteristicGrid>()) grid->EnsureTokuseiPool(maxTokuseiNum);
}

void MiniKyaraShousai::OpenWindow() { this_win_group->SetAlpha(1); }

void MiniKyaraShousai::SetOrderInLayer(std::string_view layerName) {
  windowCanvas->SetOverridesOrder(true);
  windowCanvas->SetLayer(LayerNamed(layerName));
}

// ---- the content

void MiniKyaraShousai::SetCardInfo(Entry entry, MyMini::Card character, bool isNewHighScore) {
  // Can be called again with another character while the window is open, so it resets what the
  // previous one left behind.
  card_info = std::move(character);
  // Makes the next ClickBest3 fill the pane anew, for the new character's form.
  opened_best3 = false;
  ShowBest3Pane(false);
  FillHeader();
  FillStatus();
  FillSkills();
  FillProfile();
  FillDebugScore();
  ShowFlags();
  ShowPartsOf(entry);
  newHighScoreObj->SetActive(isNewHighScore);
  // The album has no status tab, so it starts with the profile.
  OpenTab(entry == Entry::Album ? profileTab : statusTab);

  // Reads card_info when it runs, not now. As the badge's callback, it therefore shows the medal
  // that was just put on.
  const auto showFigure = [this] { mini_chara_parent->Show(card_info->card_id, card_info->set_medal_id); };
  const bool isResult = entry == Entry::Result || entry == Entry::AutoResult;
  // This has to come after ShowPartsOf, which turns the badge on or off by entry alone; Init then
  // hides it for a character without a medal. An automatic result has no badge and shows its
  // figure at once. A plain result has no figure, so its badge has nothing to update.
  if (entry == Entry::AutoResult)
    showFigure();
  else
    medal->Init(card_info, *windows, isResult ? Callback<>() : Callback<>(*this, showFigure));
  if (isResult) return Open();
  // Hidden while loading, so that the player doesn't see a window without its background.
  object.SetActive(false);
  StartTask(LoadScenery());
}

void MiniKyaraShousai::ShowPartsOf(Entry entry) {
  using enum Entry;
  // Lists for each part the entries that hide it. A part is switched on for all other entries, so
  // a second call also brings back what the first one hid. For Album, the tab parent stays while
  // the status tab, the medal and both ranks go.
  const std::pair<Object*, std::vector<Entry>> hiddenIn[] = {
      {self_kyara_obj.Get(), {Dungeon, Album, Result, AutoResult}},
      {&background->object, {Result, AutoResult}},
      {close_button.Get(), {Result, AutoResult}},
      {mini_chara_parent->object.Parent(), {Result}},
      {&medal->object, {Album, AutoResult}},
      {tab_parent.Get(), {Dungeon}},
      {&tab_imgs[statusTab]->object, {Album}},
      {&best3_button->object, {Dungeon}},
      {position_parent.Get(), {Dungeon}},
      {&kakusei_count->object, {Dungeon}},
      {rank_text->object.Parent(), {Album}},
      {totalPowerImage->object.Parent(), {Album}},
  };
  for (const auto& [part, entries] : hiddenIn) part->SetActive(!std::ranges::count(entries, entry));
  // Kept out of the table because it also depends on the debug setting.
  motion_button->SetActive(entry == Owned && Util::IsDebug());
}

void MiniKyaraShousai::FillHeader() {
  const Form& form = FormOf(*card_info);
  CardTitle->SetText(form.name);
  ShowFirst(stars->Children(), int(form.rarity));
  ShowMark(*rank_text, card_info->rank());
  ShowMark(*totalPowerImage, PowerRankOf(*card_info));
  ShowPositions(*position_parent, card_info->acquired_positions, form);
  // The empty prefix replaces the default "特", so a bonus of 30 is shown as "30%".
  tokkou->Show(*card_info, card_info->IsMissionCharaEvent(), "");
}

void MiniKyaraShousai::FillStatus() {
  parameters->Show(card_info->commu_bonus);
  score_text->SetText(std::to_string(card_info->score));
  ShowMark(*score_rank_image, ScoreRankOf(card_info->score));
  // The same limit as in ClickBest3, which ignores the tap. Change both together.
  Dim(*best3_button, card_info->score < 1);
  date_text->SetText(Util::ConvertZ8DateTimeShort(card_info->get_time));
  // Counts the awakenings of this form, not something of this one character; two characters with
  // the same card_id show the same number.
  kakusei_count->SetText(fmt::format("覚醒回数:{}回", Store().mini_zukan_info->GetKakuseiCount(card_info->card_id)));
  tokusei_parent->SetTokusei(GetOrderTokusei(card_info->tokusei), *windows);
  noCharacteristics->SetActive(card_info->tokusei.empty());
}

void MiniKyaraShousai::FillSkills() {
  const Form& form = FormOf(*card_info);
  for (const SkillType type : skillTypes) {
    const int level = LevelOf(*card_info, type);
    // The panels are found by the number of the skill type, so their order in the template must
    // follow the enum.
    skills[size_t(type)]->Show(form, type, level);
    // Must follow Show, as the height depends on the description just set.
    skills[size_t(type)]->FitHeight();
    // The name labels are set once for the leader and once for the member skill. The training
    // skills are passed over because they share these names.
    if (IsDisasterSkill(type))
      (IsLeaderSkill(type) ? leader_skill_name : member_skill_name)->SetText(LookOfSkill(form, type, level).name);
  }
}

void MiniKyaraShousai::FillProfile() {
  const Form& form = FormOf(*card_info);
  const auto& person = Store().chara_info_table->GetCharaInfo(form.chara_id);
  // height2 is a bare value and gets its unit here, so 170 becomes "170cm". The other height is
  // shown as the table has it.
  tall_text->SetText(form.adult_flag ? fmt::format("{}cm", person.height2) : person.heigth);
  birth_text->SetText(person.birth_day);
  country_text->SetText(std::string(DataManager::GetCountryName(person.kuni)));
  weapon_text->SetText(person.magic_material);
  profile_text->SetText(form.description);
}

void MiniKyaraShousai::FillDebugScore() {
  using namespace Ikusei::IkuseiEvaluationPoints;
  debugKakuseiScoreText->object.SetActive(Util::IsDebug());
  if (!Util::IsDebug()) return;
  const MyMiniInfo& one = *card_info;
  // Shows the total strength and below it the points from each of its five sources, so that a
  // surprising rank can be traced to one of them.
  debugKakuseiScoreText->SetText(fmt::format(
      "Total：{}\nParam：{}\nScore:{}\nFL-SkillLv：{}\nFM-SkillLv：{}\nRarity：{}\n", PowerOf(one),
      EvaluationPointForParameter(Ikusei::ParamValue::Of(one.commu_bonus)), EvaluationPointForScore(one.score),
      EvaluationPointForLeaderSkillLevel(one.forging_leader_skill_lv),
      EvaluationPointForMemberSkillLevel(one.forging_member_skill_lv), EvaluationPointForRarity(FormOf(one).rarity)));
}

// ---- opening and closing

Task<> MiniKyaraShousai::LoadScenery() {
  // If there is a home scene, its current background is reused and no name has to be worked out.
  // Otherwise the name comes from the player's chosen background and the time of day, unless one
  // is already set.
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  std::vector<std::string> needed{FigureNameOf(card_info->card_id)};
  // A medal's light is a resource of its own. Figure 12 with medal 3 needs "mission_chara_12" and
  // "medal_effect_3".
  if (card_info->set_medal_id != MedalId{}) needed.push_back(EffectNameOf(card_info->set_medal_id));
  if (!home && bg_name_cache.empty()) {
    const BackgroundId id = Store().main_info->background_id;
    bg_name_cache = Store().special_background_table->GetBackgroundSwitchName(
        id, Store().background_table->GetInfo(id).image_name + std::string(Util::GetBGTimeString()));
  }
  // Waits for the figure and the light, so that both are ready when the window appears.
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(needed);
  if (home)
    background->SetSprite(home->HomeBGSprite());
  else
    ShowSprite(*background, bg_name_cache);
  Open();
  mini_chara_parent->Show(card_info->card_id, card_info->set_medal_id);
}

void MiniKyaraShousai::Open() {
  // Only the first call opens the window. When an open window gets another character, EndOpen runs
  // directly and trainingAutoOpenCompletedCallback isn't called again.
  if (std::exchange(isOpened, true)) return EndOpen();
  this_window->Open([this] {
    EndOpen();
    trainingAutoOpenCompletedCallback();
  });
}

void MiniKyaraShousai::EndOpen() {
  // Needs both a callback from the caller and the right point in the tutorial, so other ways into
  // this window stay free of it.
  if (tutorialCallback && MiniTutorialController::LeadsToFirstMission()) AddPreMissionTutorial();
  // Restarts the interval, so a new character's numbers stay for a full turn before the ranks
  // replace them.
  parameters->ParamFadeAnimation();
}

void MiniKyaraShousai::AddPreMissionTutorial() {
  constexpr CharacteristicId earnest{1};
  std::vector<MiniTutorialStep> steps{
      {.serifu = "そなたと触れ合うことで、覚醒キャラたちは\n自身の能力をそなたに伝えるじゃろう。\n"
                 "特性を知りたい時に試してみるが良い。",
       .mini_pos = {-206, -40},
       .highlight_images = {tokusei_parent->object},
       .return_all_images = true}};
  // An extra step for characters with this characteristic, put between the general explanation and
  // the step that leads to the close button.
  if (Contains(card_info->tokusei, earnest))
    steps.push_back({.serifu = "なるほど……。この魔法使いは『真面目』\nの特性を持っておるようじゃな。\n"
                               "今回の訓練を有利に運んでくれるじゃろう。"});
  // The arrow's place is worked out from the button's position within this window, with an offset
  // of 110, so it follows if the layout moves the button.
  steps.push_back({.arrow_pos = MiddleOf(*close_button, object) + Vec2{0, 110},
                   .arrow_pos_ref = PosRef::down,
                   .highlight_images = {close_button},
                   .return_all_images = true,
                   .restrict_tap_highlight = true});
  MiniTutorialController::GoOnWith(steps);
}

void MiniKyaraShousai::Cancel() {
  // With no changed characters there is nothing to send and the window closes at once. Otherwise
  // closing waits for the callback of the request.
  if (Store().my_mini->changed_card_rowids.empty()) return InnerClose();
  ApiManager::Instance()->Post(DisaseterPartyUpdateApi(), {*this, [this] { InnerClose(); }});
}

void MiniKyaraShousai::InnerClose() {
  if (MiniTutorialController::LeadsToFirstMission()) tutorialCallback();
  // The figure is taken away before the window starts to close. The caller's callback also runs at
  // this point, while this object still exists.
  mini_chara_parent->object.SetActive(false);
  callback();
  this_window->Close([this] {
    // Destroyed only when closing has finished. The background is released after that, as the
    // window shows it until then; a sprite borrowed from the home scene leaves the name empty and
    // isn't unloaded here.
    Destroy(object);
    if (!bg_name_cache.empty()) ResourceManager::Instance()->UnloadResource(bg_name_cache);
  });
}

// ---- controls

void MiniKyaraShousai::ClickLock() { SetFlags(card_info->favorite, !card_info->lock_); }
void MiniKyaraShousai::ClickFavorite() { SetFlags(!card_info->favorite, card_info->lock_); }

// Both flags are always passed together, so each click hands over the other flag unchanged.
void MiniKyaraShousai::SetFlags(bool favorite, bool lock) {
  Store().my_mini->UpdateFavoriteLock(card_info->row_id, favorite, lock);
  // Fetches the record again, so that the marks show what the store holds after the update.
  card_info = Owned(card_info->row_id);
  ShowFlags();
}

void MiniKyaraShousai::ShowFlags() {
  ShowMark(*lock_img, card_info->lock_ ? "flag_lock_on" : "flag_lock_off");
  ShowMark(*favorite_img, card_info->favorite ? "flag_favorite_on" : "flag_favorite_off");
}

void MiniKyaraShousai::OpenTab(int tab_num) {
  SelectTab(tab_imgs, tab_num);
  ShowOnly(tab_content, tab_num);
}

void MiniKyaraShousai::SelectMotion(int num) {
  using enum MiniKyaraAnimation;
  // The number that a caller passes is a position in this list: 0 plays attack, 4 plays lose.
  // Reordering it changes what the buttons do.
  constexpr MiniKyaraAnimation motions[] = {attack, skill, damage, win, lose};
  // The conversion turns a negative number into a huge one, so this one test rejects both ends.
  if (size_t(num) < std::size(motions)) mini_chara_parent->Play(motions[num]);
}

void MiniKyaraShousai::MiniSkillAnimation() {
  mini_chara_parent->Play(Util::GetMiniRandomMotion());
  AudioManager::Instance()->PlaySe("sd_tap_se");
}

void MiniKyaraShousai::ClickBest3() {
  if (card_info->score < 1) return;
  ShowBest3Pane(true);
  best3_callback();
  // Filled at the first opening only; later taps show the same content until SetCardInfo resets
  // opened_best3.
  if (!std::exchange(opened_best3, true)) bets3_win->SetBest3(FormOf(*card_info));
}

void MiniKyaraShousai::BackBest3() {
  ShowBest3Pane(false);
  // The same callback as on opening, without an argument, so the receiver has to keep track of
  // which of the two it was.
  best3_callback();
}

void MiniKyaraShousai::ShowBest3Pane(bool isShown) {
  this_win_group->object.SetActive(!isShown);
  // Also makes the content opaque, as OpenWindow does, so coming back from the pane never leaves
  // it transparent.
  this_win_group->SetAlpha(1);
  bets3_win->object.SetActive(isShown);
}

void MiniKyaraShousai::Describe(Description& d) {
  using T = MiniKyaraShousai;
  d.Members<&T::this_window, &T::windowCanvas, &T::this_win_group, &T::bets3_win, &T::background,
            &T::backgroundColorImage, &T::best3_button, &T::lock_img, &T::favorite_img, &T::noCharacteristics,
            &T::close_button, &T::motion_button, &T::newHighScoreObj, &T::self_kyara_obj, &T::tab_parent, &T::tab_imgs,
            &T::tab_content, &T::windows>();
  d.Members<&T::CardTitle, &T::score_text, &T::date_text, &T::kakusei_count, &T::debugKakuseiScoreText, &T::rank_text,
            &T::totalPowerImage, &T::score_rank_image, &T::stars, &T::position_parent, &T::parameters,
            &T::tokusei_parent, &T::tokkou, &T::leader_skill_name, &T::member_skill_name, &T::skills, &T::tall_text,
            &T::birth_text, &T::country_text, &T::weapon_text, &T::profile_text, &T::mini_chara_parent, &T::medal>();
  d.Members<&T::Cancel, &T::ClickLock, &T::ClickFavorite, &T::OpenTab, &T::SelectMotion, &T::MiniSkillAnimation,
            &T::ClickBest3, &T::BackBest3>();
}

}  // namespace party
