#include "cards/awakened/farewell/farewell_windows.h"

#include <map>

#include "cards/awakened/farewell/farewell_rewards.h"
#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/player/tutorial_util.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/mission_api.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/pointing.h"
#include "tutorial/text_tutorial_controller.h"

namespace party {

using namespace Awakened;
using namespace Manager;
using Feature = FarewellShare::Feature;
using Shares = std::vector<FarewellShare>;

static FarewellTables StoredFarewellTables() {
  const DataManager& store = Store();
  return {*store.mission_character_table, *store.mission_character_barter_table, *store.characteristic_table,
          *store.reward_group_table};
}

static void ShowRewards(const std::vector<RewardInfo>& rewards, Object& grid) {
  for (const RewardInfo& reward : rewards) {
    Object& cell = Object::Create("Reward", &grid);
    Store().GetSingleRewardItem(reward, &cell, DateTime::Min).rect->SetLocalScale(0.8f);
  }
}

// ---- the reward tables for one character

static const CharacteristicTable::Info& RowOf(CharacteristicId id) { return Store().characteristic_table->GetInfo(id); }

static std::string_view TitleOf(const Feature& feature) {
  constexpr std::string_view titles[] = {"レアリティ", "特性", "適性ポジション", "パラメータ", "", "メダル"};
  constexpr std::string_view skills[] = {"鍛錬場リーダースキル", "厄災リーダースキル", "鍛錬場メンバースキル",
                                         "厄災メンバースキル"};
  const auto* skill = std::get_if<SkillType>(&feature);
  return skill ? skills[int(*skill)] : titles[feature.index()];
}

static int StarsOf(const Feature& feature) {
  if (const auto* rarity = std::get_if<Rarity>(&feature)) return int(*rarity);
  const auto* characteristic = std::get_if<CharacteristicId>(&feature);
  return characteristic ? RowOf(*characteristic).rank : 0;
}

// A title, the rated features, and the reward for them.
class MiniRewardTable : public Component {
 public:
  void Show(const Shares& shares, const MyMiniInfo& character) {
    const Feature& first = shares.front().feature;
    title->SetText(std::string(TitleOf(first)));
    ShowFirst(stars->Children(), StarsOf(first));
    if (const auto* total = std::get_if<ParameterTotal>(&first))
      subtitle->SetText(fmt::format("総合力: {}", total->value));
    if (const auto* skill = std::get_if<SkillType>(&first))
      subtitle->SetText(fmt::format("Lv.{}", LevelOf(character, *skill)));
    for (const FarewellShare& share : shares) AddMark(share.feature);
    const std::vector<RewardInfo> rewards = RewardsOf(shares, StoredFarewellTables());
    ShowRewards(rewards, *itemParent);

    const float marksHeight = 68 + 46 * float(marks->Children().size()),
                itemsHeight = 16 + 108 * std::ceil(float(rewards.size()) / 3);
    object.SetSize({object.Size().x, std::max({124.f, marksHeight, itemsHeight})});
  }

  static void Describe(Description& d) {
    using T = MiniRewardTable;
    d.Members<&T::title, &T::subtitle, &T::stars, &T::marks, &T::itemParent>();
  }

 private:
  void AddMark(const Feature& feature) {
    const auto add = [](Object& row) -> Image& {
      Image& mark = Object::Create("Mark", &row).Add<Image>();
      mark.SetKeepsAspect(true);
      mark.object.SetSize({44, 44});
      return mark;
    };
    if (const auto* id = std::get_if<CharacteristicId>(&feature)) ShowSprite(add(*marks), IconNameOf(*id));
    if (const auto* id = std::get_if<MedalId>(&feature)) ShowSprite(add(*stars), IconNameOf(*id));
    if (const auto* position = std::get_if<MissionCharaPosition>(&feature)) ShowMark(add(*stars), *position);
  }

  Ref<Text> title, subtitle;
  Ref<Object> stars, marks, itemParent;
};

// Features with equal keys share a table; the tables are sorted by their keys.
static std::array<int, 3> TableKeyOf(const Feature& feature, int index, const MyMiniInfo& character) {
  const int kind = int(feature.index());
  if (const auto* id = std::get_if<CharacteristicId>(&feature)) return {kind, int(RowOf(*id).type), -RowOf(*id).rank};
  if (std::holds_alternative<SkillType>(feature)) return {kind, index};
  const auto* medal = std::get_if<MedalId>(&feature);
  if (!medal) return {kind};
  const auto kindOf = [](MedalId id) { return Store().medal_table->GetInfo(id).key_type; };
  const auto& medals = character.acquired_medal_ids;
  return {kind, int(std::ranges::find(medals, kindOf(*medal), kindOf) - medals.begin())};
}

static void AddRewardTables(const MyMiniInfo& character, Object& parent) {
  std::map<std::array<int, 3>, Shares> tables;
  for (int index = 0; const FarewellShare& share : FarewellSharesOf(character, StoredFarewellTables()))
    tables[TableKeyOf(share.feature, index++, character)].push_back(share);
  for (auto& [key, shares] : tables) {
    std::ranges::sort(shares, {}, &FarewellShare::feature);
    Instantiate<MiniRewardTable>(&parent).Show(shares, character);
  }
}

// ---- MiniRewardShosaiTable

static const KnownComponent<MiniRewardShosaiTable> knownRow;

void MiniRewardShosaiTable::SetTable(const RewardInfo& reward) {
  ShowRewards({reward}, *icon);
  const auto [title, text] = Store().GetRewardInfoNameDesc(reward);
  name->SetText(title);
  description->SetText(text);
  count->SetText(fmt::format("×{}", reward.count));
}

void MiniRewardShosaiTable::Describe(Description& d) {
  using T = MiniRewardShosaiTable;
  d.Members<&T::icon, &T::name, &T::count, &T::description>();
}

// ---- MiniKokanWin

void MiniKokanWin::Init(int rowId, Callback<bool> answer, Callback<> openCallback) {
  row_id = rowId;
  callback = std::move(answer);
  const MyMini::Card character = Owned(rowId);
  face->Show(*character, {.rarity = true});
  mini_chara_name->SetText(FormOf(*character).name);
  ShowFirst(star_parent->Children(), int(FormOf(*character).rarity));
  ShowMark(*mini_chara_parameter_rank, character->rank());
  ShowMark(*mini_chara_power_rank, PowerRankOf(*character));
  AddRewardTables(*character, *reward_table_parent);
  this_window->Open([=, this] {
    openCallback();
    if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::MiniWakare)) OpenKakuseiWakareTutorial();
  });
}

void MiniKokanWin::OpenKakuseiWakareTutorial() {
  Object& layer = WindowLayer(object);
  Object& table = *reward_table_parent->Children().front();
  const Vec2 place = MiddleOf(table, layer);
  Store().InitTutorialController(
      std::vector<TextTutorialStep>{
          {.text = {"お別れの際に評価される項目と、\nもらえる報酬"},
           .text_pos = {place + Vec2{0, -155}},
           .point_pos = {place + Vec2{0, -92}},
           .point_rotation = {90},
           .highlight_images = {table},
           .highlight_image_copy = true},
          {.return_all_images = true,
           .close_end = true,
           .click_callback = [] { TutorialUtil::EndKobetsuTutorial(TutorialUtil::KobetsuType::MiniWakare); }}},
      &layer);
}

void MiniKokanWin::OpenKokanShosai() {
  const auto finish = [this](bool hasLeft) { Finish(hasLeft); };
  Instantiate<MiniIkkatsuWakareConfirmWindow>(&WindowLayer(object)).InitSingle(row_id, {*this, finish});
}

void MiniKokanWin::Finish(bool has_been_sold) {
  CloseAndDestroy(*this_window, object);
  callback(has_been_sold);
}

void MiniKokanWin::Describe(Description& d) {
  using T = MiniKokanWin;
  d.Members<&T::this_window, &T::face, &T::mini_chara_name, &T::mini_chara_parameter_rank, &T::mini_chara_power_rank,
            &T::star_parent, &T::reward_table_parent, &T::OpenKokanShosai, &T::Close>();
}

// ---- MiniIkkatsuWakareConfirmWindow

// Sorted by rarity, the rarest first, then by id.
static void OrderByRarity(std::vector<RewardInfo>& rewards) {
  const ItemTable& items = *Store().item_table;
  std::ranges::stable_sort(rewards, {}, [&](const RewardInfo& reward) {
    return std::pair(reward.type == RewardType::item ? -int(items.GetInfo(ItemID(reward.id)).rarity) : 0, reward.id);
  });
}

void ShowFarewell(const MyMini::Cards& characters, Object& characterGrid, Object& itemGrid) {
  const FarewellTables tables = StoredFarewellTables();
  Shares shares;
  for (const MyMini::Card& character : characters) {
    auto& card = Instantiate<PartyMissionCard>(&Object::Create("Leaving", &characterGrid));
    card.Init(*character);
    card.object.SetLocalScale(0.8f);
    std::ranges::copy(FarewellSharesOf(*character, tables), std::back_inserter(shares));
  }
  std::vector<RewardInfo> rewards = RewardsOf(shares, tables);
  OrderByRarity(rewards);
  ShowRewards(rewards, itemGrid);
}

void MiniIkkatsuWakareConfirmWindow::Init(std::vector<int> rowIds, Callback<bool> callback) {
  saveRowIds = std::move(rowIds);
  closeCallback = std::move(callback);
  MyMini::Cards characters;
  for (const int row : saveRowIds) characters.push_back(Owned(row));
  ShowFarewell(characters, *miniCharaParent, *itemParent);
  constexpr size_t eachLine = 5;
  if (characters.size() > eachLine || itemParent->Children().size() > eachLine) frame->SetSize({frame->Size().x, 800});
  s4Window->Open();
}

void MiniIkkatsuWakareConfirmWindow::InitSingle(int rowId, Callback<bool> callback) {
  isSingle = true;
  Init({rowId}, std::move(callback));
}

void MiniIkkatsuWakareConfirmWindow::OnOKButton() {
  // The server may not know of a new lock yet, so the list's check is repeated here.
  if (std::ranges::any_of(saveRowIds, PartyMiniCharaDataManager::GetContentClickInfo)) return OnCancelButton();
  ApiManager::Instance()->Post(isSingle ? MissionCharacterTrade(saveRowIds.front()) : MissionCharacterTrade(saveRowIds),
                               {*this, [this] { OpenFinWindow(); }});
}

void MiniIkkatsuWakareConfirmWindow::OpenFinWindow() {
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  OnCancelButton();
  closeCallback(true);
  Dialog::Alert("お別れ結果",
                "選択した覚醒キャラとお別れしました\n<size=20>※アイテムは直接所持アイテムに追加されます</size>")
      .Show();
}

void MiniIkkatsuWakareConfirmWindow::OnCancelButton() { CloseAndDestroy(*s4Window, object); }

void MiniIkkatsuWakareConfirmWindow::Describe(Description& d) {
  using T = MiniIkkatsuWakareConfirmWindow;
  d.Members<&T::s4Window, &T::frame, &T::miniCharaParent, &T::itemParent, &T::OnOKButton, &T::OnCancelButton>();
}

}  // namespace party
