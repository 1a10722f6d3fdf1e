// A character's stories in four tabs: training episodes, card stories, manga and love stories. Guest characters only
// have card stories, and the sage wizard only has training episodes.
#include "cards/awakened/character_views.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/user_character_card_album.h"
#include "data/characters/character_info_table.h"
#include "data/events/event_tables.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_character_table.h"
#include "data/stories/character_story_tables.h"
#include "data/training/episode_tables.h"
#include "data/training/resin_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "popup/windows/story_windows.h"
#include "resources/audio_manager.h"
#include "resources/debug_error_util.h"
#include "resources/icons.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "storyselect/chapter_column.h"
#include "storyselect/chara/chara_story_notices.h"
#include "storyselect/chara/chara_story_pages.h"
#include "storyselect/store.h"
#include "storyselect/story_list.h"
#include "storyselect/story_select_screen.h"
#include "util/conversions.h"
#include "util/storage/settings.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

using Ikusei::EpisodeType;
using IkuseiData::IkuEpiId;
using StringExtension::ToRed;
using GoSceneType = CharaStoryConfirmWindow::GoSceneType;
using Episode = IkuseiData::IkuEpiTable::Info;

void OpenConfirmWindow(std::string text, GoSceneType sceneType) {
  Instantiate<CharaStoryConfirmWindow>(&StorySelectScreenController::Windows()).Init(std::move(text), sceneType);
}

bool IsOwned(CardId card) { return !Store().my_card->GetHasCard(card).empty(); }
const std::string& NameOf(CardId card) { return Store().character_card_table->GetInfo(card).name; }

// ---- training episodes

constexpr std::pair<EpisodeType, const char*> episodeTypes[] = {{EpisodeType::SpotMain, "スポット\nメイン"},
                                                                {EpisodeType::SpotSub, "スポット\nサブ"},
                                                                {EpisodeType::CharaSub, "キャラ"},
                                                                {EpisodeType::Card, "カード"}};

CardId CardOfEpisode(int id) { return Store().iku_scenario_table->GetCardIdByEpiId(IkuEpiId(id)); }

// Returns the first episode of each card, newest card first. A locked episode is listed only while the player owns the
// card.
std::vector<StorySlot> CardEpisodeSlots(const std::vector<Episode>& episodes) {
  // try_emplace keeps the first episode of a card and ignores later ones. The descending order of
  // the keys puts the highest card number first.
  std::map<CardId, StorySlot, std::greater<>> byCard;
  for (const Episode& episode : episodes)
    byCard.try_emplace(CardOfEpisode(int(episode.id)), StorySlot::Of(StoryType::Ikusei, int(episode.id)));
  std::vector<StorySlot> slots;
  for (auto& [card, slot] : byCard) {
    slot.icon = Icons::OfCard(card);
    if (slot.isUnlock || IsOwned(card)) slots.push_back(slot);
  }
  return slots;
}

// Card episodes are grouped, one slot for each card. Spot sub episodes are sorted by their own
// order, while the other types keep the order of the table.
std::vector<StorySlot> EpisodeSlots(CharaId chara, EpisodeType type) {
  std::vector<Episode> episodes = Store().iku_epi_table->GetInfoListByType(chara, type, chara == sageWizard);
  if (type == EpisodeType::Card) return CardEpisodeSlots(episodes);
  if (type == EpisodeType::SpotSub) episodes = SortedBy(std::move(episodes), &Episode::order);
  std::vector<StorySlot> slots;
  for (const Episode& episode : episodes) slots.push_back(StorySlot::Of(StoryType::Ikusei, int(episode.id)));
  return slots;
}

// Says where the player meets this episode. None if no training spot has it.
std::optional<std::string> PlaceOfEpisode(CharaId chara, EpisodeType type, int id) {
  // Character and card episodes depend on who is in the scenario deck, not on a spot, so they are
  // answered before the search and always have a place.
  if (type == EpisodeType::CharaSub) return Format("{0}をシナリオカードに\n編成して", ToRed(ChapterNameOf(chara)));
  if (type == EpisodeType::Card) return Format("{0}を\nシナリオカードに\n編成して", ToRed(NameOf(CardOfEpisode(id))));
  for (const auto& [spotId, spot] : Store().resin_table->GetAllResinData()) {
    // Main and sub episodes are in separate lists of a spot. The first spot that has the episode
    // decides the text.
    if (!Contains(type == EpisodeType::SpotMain ? spot.resin_main_epi() : spot.resin_sub_epi, IkuEpiId(id))) continue;
    // For sub episodes and the garden, the name of the spot is enough. Other main episodes also
    // need characters from the spot's country, which the longer text adds.
    if (type == EpisodeType::SpotSub || spot.type == ResinType::magical_house_garden)
      return Format("{0}で", ToRed(spot.name));
    return Format("{0}で{1}の\nキャラクターをシナリオカード\nに編成して", ToRed(spot.name),
                  ToRed(DataManager::GetCountryName(spot.country)));
  }
  return {};
}

// Only spot episodes can get as far as the error window, since the other types always have a
// place. The window names the id and the column that was searched.
void ExplainLockedEpisode(CharaId chara, EpisodeType type, int id) {
  if (const auto place = PlaceOfEpisode(chara, type, id))
    return OpenConfirmWindow(*place + "育成を行い\n該当エピソードを発生させる", GoSceneType::Ikusei);
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::GetStruct,
                                  Format("epiId:{0}が\nresin.{1}で見つかりませんでした", id,
                                         type == EpisodeType::SpotMain ? "resin_main_epi" : "resin_sub_epi"));
}

// ---- card stories

// Includes the unlocked stories of cards that the player has sold.
std::vector<StorySlot> CardSlots(CharaId chara, CardId card) {
  std::vector<StorySlot> slots;
  for (const auto& row : Store().chara_scenario_table->GetScenarioListByCardId(chara, card))
    if (StorySlot slot = StorySlot::Of(StoryType::Kyara, row.id); slot.isUnlock || IsOwned(card)) slots.push_back(slot);
  return slots;
}

// Walks through the rows backwards and keeps each card once, at its first appearance: rows for
// cards A, A, B give B, A. A card must be in the player's album and have at least one story to
// list, so ShowCard never gets an empty one from here.
std::vector<CardId> CardsWithStories(CharaId chara) {
  const auto& rows = Store().chara_scenario_table->GetScenarioChapterList(chara);
  std::vector<CardId> cards;
  for (auto row = rows.rbegin(); row != rows.rend(); ++row)
    if (Store().user_card_album->HasKyara(row->cardId) && !CardSlots(chara, row->cardId).empty())
      AddIfMissing(cards, row->cardId);
  return cards;
}

// Asks, once for each card, whether to read a story that gives away the plot of an event. Returns true if the player
// agrees.
Task<bool> AcceptsSpoiler(CardId card, EventId event) {
  // The list under this key holds card numbers, not story numbers, so agreeing to one story of a
  // card covers its others.
  constexpr std::string_view key = Util::PPKeys::CharaCardStoryPlayConfirmWinfow;
  const std::string id = std::to_string(int(card));
  // A story without an event has nothing to give away, and a listed card has been agreed to
  // before.
  if (event == EventId{} || Util::IsListedIn(key, id)) co_return true;
  const std::string text = Format(
      "\n<size=23>このストーリーには\n以下の<color=#ff1568>イベントの内容</color>が含まれています</size>\n\n"
      "<size=25><color=#ff1568>イベント「{0}」</color></size>\n\n<size=23>再生しますか？</size>",
      Store().eventTable->GetEventName(event));
  // Only the result 2 means yes. After any other answer nothing is stored, so the question comes
  // again next time.
  if (co_await Dialog::Confirm("確認", text).Ask() != 2) co_return false;
  Util::AddToListed(key, id);
  Util::Save();
  co_return true;
}

}  // namespace

// The button of one manga. It only displays the slot it is given; what a tap does is decided by
// the controller that creates it.
class CharaMangaIconController : public Component {
 public:
  void Init(const StorySlot& manga, std::function<void()> onTap) {
    object.SetName(fmt::format("Manga{}", manga.id));
    ShowSprite(*picture, fmt::format("chara_manga_icon_{}", manga.id));
    // A locked manga is darkened but can still be tapped, since the tap explains how to unlock it.
    if (!manga.isUnlock) picture->SetColour({0.5f, 0.5f, 0.5f});
    titleText->SetText(manga.title);
    SwitchNewMark(manga.isNew);
    thisButton->OnClick.Add(*this, std::move(onTap));
  }
  void SwitchNewMark(bool active) { newMark->SetActive(active); }

  static void Describe(Description& d) {
    using T = CharaMangaIconController;
    d.Members<&T::thisButton, &T::picture, &T::titleText, &T::newMark>();
  }

 private:
  Ref<Z8Button> thisButton;
  Ref<Image> picture;
  Ref<Text> titleText;
  Ref<Object> newMark;
};

// Init fills all four tabs at once and then opens one; switching tabs afterwards only changes what
// is visible. Each tab turns table rows into slots, and a tap on a slot either plays or opens the
// story, or explains what unlocks it. Remembered stories decide which tab, entry and scroll
// position come first.
class CharaStoryScenarioSelectController : public StorySelectScreenView {
 public:
  Task<> Init(CharaId charaId) {
    chara = charaId;
    const bool isMain = CharacterInfoTable::IsMainChara(chara);
    Screen().SetTitleText(ChapterNameOf(chara));
    Screen().SetBackground(
        {isMain ? fmt::format("mini_chara_room_{}", int(chara))
                : GetKuniBackgroundName(chara == sageWizard ? KuniType::courtyard : KuniType::central)});
    // Only main characters have the tabs and the figure. For guests and the sage wizard, a heading
    // takes their place and names the one kind of story they have.
    tabStrip->SetActive(isMain);
    miniChara->object.Parent()->SetActive(isMain);
    heading->object.Parent()->SetActive(!isMain);
    heading->SetText(chara == sageWizard ? "育成エピソード" : "カードストーリー");

    // The tabs are filled for guests, too, although they can't switch to the others.
    InitEpisodes();
    InitCards();
    InitManga();
    InitLove();
    ShowTabNewMarks();
    OnTabButton(FirstTab());
    // Character 1 gets form 4, character 2 gets form 14, and so on. For others, the figure's
    // parent is hidden and nothing is loaded into it.
    if (isMain) miniChara->Show(MissionCharaId(10 * int(chara) - 6));
    co_return;
  }

  // Returns to the page that lists this character, not to the first country.
  void OnBackButton() override { OpenCharaChapters(Screen(), chara); }

  static void Describe(Description& d) {
    using T = CharaStoryScenarioSelectController;
    d.Members<&T::tabStrip, &T::heading, &T::miniChara, &T::tabButtons, &T::tabNewImages, &T::scenarioScreens,
              &T::episodeColumn, &T::cardColumn, &T::episodeList, &T::cardList, &T::loveList, &T::cardNameText,
              &T::mangaTrans, &T::noEpisodes, &T::noCards, &T::noManga, &T::noLove, &T::OnTabButton,
              &T::StartMiniCharaSkillAnimation>();
  }

 private:
  // The values are indices into tabButtons and scenarioScreens, so those must be in the same
  // order. tabCount must stay last, since it sizes the arrays.
  enum Tab { episodes, cards, manga, love, tabCount };

  // The sage wizard and guests have a fixed tab, whatever is remembered. For main characters, a
  // remembered card story wins over a love story, and without either the episodes come first.
  Tab FirstTab() const {
    if (chara == sageWizard) return episodes;
    if (!CharacterInfoTable::IsMainChara(chara) || RememberedStory(StoryScreenName::CardStory)) return cards;
    return RememberedStory(StoryScreenName::LoveStory) ? love : episodes;
  }

  void OnTabButton(int id) {
    SelectTab(tabButtons, id);
    ShowOnly(scenarioScreens, id);
  }

  void ShowTabNewMarks() {
    // The marks belong to the tabs after the episodes, so index 0 is the tab `cards`, 1 is `manga`
    // and 2 is `love`. The order of the types must follow that of the tabs.
    for (size_t i = 0; const StoryType type : {StoryType::Kyara, StoryType::Manga, StoryType::Love})
      tabNewImages[i++]->SetActive(HasUnreadStory(chara, type));
  }

  void StartMiniCharaSkillAnimation() {
    miniChara->Play(Util::GetMiniRandomMotion());
    AudioManager::Instance()->PlaySe("sd_tap_se");
  }

  // ---- the tabs

  void InitEpisodes() {
    const int last = RememberedStory(StoryScreenName::IkuseiStory);
    std::vector<ChapterEntry> entries;
    int first = 0;
    // The sage wizard only gets the first two types, spot main and spot sub, so these must stay at
    // the front of episodeTypes.
    for (const auto& [type, label] : std::span(episodeTypes).first(chara == sageWizard ? 2 : 4)) {
      // The number of entries so far is the index that this type is about to get. If no type
      // matches, the first entry is chosen.
      if (type == Store().iku_epi_table->GetInfo(IkuEpiId(last)).type) first = int(entries.size());
      entries.push_back({.label = label});
    }
    // Init calls ShowEpisodes at once for `first`. That fills the list, which has to happen before
    // its scroll position is restored below.
    episodeColumn->Init(entries, first, [this](int index) { ShowEpisodes(episodeTypes[index].first); });
    if (last != 0) episodeList->RestoreScroll();
  }

  void ShowEpisodes(EpisodeType type) {
    episodeList->Show(EpisodeSlots(chara, type), [this, type](const StorySlot& slot) {
      slot.isUnlock ? Screen().Play(slot.type, slot.id) : ExplainLockedEpisode(chara, type, slot.id);
    });
    // Runs for each type that is chosen, so the notice has to be hidden again when the new type
    // does have episodes.
    episodeList->InfoList().empty() ? noEpisodes->InitIkusei(type, chara) : noEpisodes->object.SetActive(false);
  }

  void InitCards() {
    const std::vector<CardId> ids = CardsWithStories(chara);
    const CardId last =
        Store().chara_scenario_table->GetSingleScenario(RememberedStory(StoryScreenName::CardStory)).cardId;
    std::vector<ChapterEntry> entries;
    int first = 0;
    for (const CardId card : ids) {
      // If the remembered card is no longer listed, `first` stays 0 and the newest entry of the
      // list is shown.
      if (card == last) first = int(entries.size());
      // A card is marked as new if at least one of its listed stories is.
      entries.push_back({.picture = fmt::format("story_select_card_{}", int(card)),
                         .isNew = FindRow(CardSlots(chara, card), &StorySlot::isNew, true) != nullptr});
    }
    // Without cards, Init isn't called on the column, so ShowCard never runs and only the notice
    // remains.
    cardColumn->object.SetActive(!ids.empty());
    if (ids.empty()) return noCards->ShowNoCards();
    // The ids are copied into the callback, since it is still called after this function has
    // returned. Entry and id share the same index.
    cardColumn->Init(entries, first, [this, ids](int index) { ShowCard(ids[size_t(index)]); });
  }

  void ShowCard(CardId card) {
    cardNameText->SetText(NameOf(card));
    cardList->Show(CardSlots(chara, card), [this](const StorySlot& slot) { StartTask(OnCardStory(slot)); });
  }

  // Takes the slot by value: the task may wait for the dialog, and a reference from the list could
  // be gone by then.
  Task<> OnCardStory(StorySlot slot) {
    const CharaScenarioTable::Info row = Store().chara_scenario_table->GetSingleScenario(slot.id);
    // A locked story is explained before the question about spoilers, which would be pointless for
    // a story that can't be played yet.
    if (!slot.isUnlock)
      co_return OpenConfirmWindow(Format("カードのレベルが{0}以上", row.unlock_val), GoSceneType::Party);
    if (co_await AcceptsSpoiler(row.cardId, row.event_id)) Screen().Play(slot.type, slot.id);
  }

  // Goes through the rows backwards, so the last one in the table comes first. Manga whose form
  // isn't in the list of the mission characters are left out, even if they have a row.
  void InitManga() {
    const auto& rows = Store().mission_character_manga_table->GetScenarioChapterList(chara);
    const std::vector<MissionCharaId> released = Store().mission_character_table->GetInfoList();
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
      if (!Contains(released, row->mission_chara_id)) continue;
      const StorySlot slot = StorySlot::Of(StoryType::Manga, int(row->mission_chara_id));
      auto& icon = Instantiate<CharaMangaIconController>(mangaTrans.Get());
      icon.Init(slot, [this, slot, &icon, need = row->key_value] {
        if (!slot.isUnlock) return ExplainLockedManga(MissionCharaId(slot.id), need);
        // While one picture is loading, further taps are ignored; otherwise two quick taps would
        // open two windows.
        if (!loadingManga.IsRunning()) loadingManga = StartTask(OpenMangaWindow(slot, icon));
      });
    }
    if (mangaTrans->Children().empty()) noManga->ShowNoManga();
  }

  // With need = 3 and one awakening so far, the red line ends in 1/3回.
  static void ExplainLockedManga(MissionCharaId form, int need) {
    OpenConfirmWindow(
        Format("「{0}」に\n覚醒した回数が{1}回以上\n", Store().mission_character_table->GetInfo(form).name, need) +
            ToRed(Format("覚醒回数：{0}/{1}回", Store().mini_zukan_info->GetKakuseiCount(form), need)),
        GoSceneType::Ikusei);
  }

  // Slot and icon are passed by value because the picture is awaited before they are used again.
  Task<> OpenMangaWindow(StorySlot slot, Ref<CharaMangaIconController> icon) {
    const Asset<Sprite> picture = co_await WithLoadingScreen(
        ResourceManager::Instance()->GetSpriteAsync(fmt::format("manga_illust_{}", slot.id)));
    // Other manga may still be unread, so the tab's mark is worked out anew rather than just
    // switched off.
    const auto onFirstReading = [this, icon, id = slot.id] {
      icon->SwitchNewMark(false);
      ShowTabNewMarks();
      Instantiate<StoryFirstReadingWindow>(&Screen().Windows()).Init(StoryType::Manga, id, {});
    };
    Instantiate<MangaWindowController>(&Screen().Windows())
        .Init(MissionCharaId(slot.id), slot.title, picture, {*this, onFirstReading});
  }

  // Unlike the cards, the list is also shown when it is empty, together with the notice. The check
  // comes first because the slots are moved into the list afterwards.
  void InitLove() {
    std::vector<StorySlot> slots;
    for (const auto& row : Store().love_scenario_table->GetScenarioChapterList(chara))
      slots.push_back(StorySlot::Of(StoryType::Love, row.id));
    if (slots.empty()) noLove->ShowNoLove();
    loveList->Show(std::move(slots), [this](const StorySlot& slot) {
      if (slot.isUnlock) return Screen().Play(slot.type, slot.id);
      const int level = Store().love_scenario_table->GetSingleScenario(slot.id).love;
      OpenConfirmWindow(Format("料理で魔法使いとの親愛度を\n{0}まで上げる", level), GoSceneType::Love);
    });
    // The position belongs to the love story played last, so it is restored only if one is
    // remembered, and only once the list has its slots.
    if (RememberedStory(StoryScreenName::LoveStory)) loveList->RestoreScroll();
  }

  Ref<Object> tabStrip, mangaTrans;
  Ref<party::FigureStand> miniChara;
  Ref<Text> heading, cardNameText;
  std::array<Ref<Z8TabButton>, tabCount> tabButtons;
  std::array<Ref<Object>, tabCount> scenarioScreens;
  std::array<Ref<Object>, tabCount - 1> tabNewImages;  // training episodes have no mark
  Ref<ChapterColumn> episodeColumn, cardColumn;
  Ref<StoryList> episodeList, cardList, loveList;
  Ref<NoStoryController> noEpisodes, noCards, noManga, noLove;

  CharaId chara{};
  Work loadingManga;
};

void OpenCharaScenarios(StorySelectScreenController& screen, CharaId chara) {
  screen.Open<CharaStoryScenarioSelectController>(chara);
}

}  // namespace Home
