/*
 * Builds one row for each unlock of a card and sorts the rows into three tabs. The public Init
 * methods differ in the earlier level that they pass to SetCardInfo, which compares both levels
 * with each unlock to tell locked, unlocked and new rows apart. All rows are created at the start;
 * OpenTab merely shows those of one tab and hides the others. For an owned card, the level last
 * seen is saved when the window closes, not when it opens.
 */
#include "cards/training/detail/partner_kyara_seicho_win.h"

#include "cards/training/model/party_draft.h"
#include "cards/training/model/selections.h"
#include "data/cards/card_abilities.h"
#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"
#include "data/training/skill_tables.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/z8_tab_button.h"
#include "resources/show_sprite.h"

namespace party {

using namespace Manager;
using Unlock = CardGrownListTable::Info;

// One row of the list: what is unlocked, at which level, and whether the card has reached it.
class SeichoShosai : public Component {
 public:
  void Init(const Unlock& unlock, std::span<const Asset<Sprite>> attributeMarks, bool is_unlock, bool is_new) {
    // This has to come before ShowSkill, which puts the skill's description in front of this text.
    desc->SetText(fmt::format("レベル{}で解放", unlock.level));
    if (unlock.type == CardGrownType::commu_characteristic)
      ShowCharacteristic(CharacteristicId(unlock.type_id));
    else if (unlock.type == CardGrownType::commu_bairitsu)
      ShowBonus(unlock, attributeMarks);
    else
      ShowSkill({IkuseiData::IkuSkillId(unlock.type_id), int(unlock.value)});
    unlock_img->SetActive(is_unlock);
    mask->SetActive(!is_unlock);
    NewObj->SetActive(is_new);
    // Measured last, when the text is complete: a text 40 high gives a row of 102.
    object.SetSize({object.Size().x, desc->PreferredSize().y + 62});
  }

  static void Describe(Description& d) {
    using T = SeichoShosai;
    d.Members<&T::bonus_img, &T::words, &T::bonus_name_value, &T::desc, &T::unlock_img, &T::mask, &T::NewObj>();
  }

 private:
  void ShowCharacteristic(CharacteristicId id) {
    bonus_name_value->SetText(Store().characteristic_table->GetInfo(id).name);
    ShowSprite(*bonus_img, int(id) > 0 ? fmt::format("tokusei_icon_{}", int(id)) : "");
  }

  void ShowBonus(const Unlock& unlock, std::span<const Asset<Sprite>> marks) {
    constexpr std::string_view bonus_name[] = {"パッション", "ハッピー", "リラックス", "クール", "プライド"};
    // type_id counts from 1, so 1 gives index 0 and 5 gives index 4. Values outside the range,
    // such as 0 or 6, fall back to the first entry; 0 - 1 becomes a huge number as size_t and
    // fails the comparison too.
    const size_t index = size_t(unlock.type_id - 1) < marks.size() ? size_t(unlock.type_id - 1) : 0;
    bonus_name_value->SetText(fmt::format("<color=#2f3549>{}</color>　+{}", bonus_name[index], int(unlock.value)));
    bonus_img->SetSprite(marks[index]);
    words->Fill(92, 0, 70, 0);
  }

  void ShowSkill(CardSkill skill) {
    const std::string& name = Store().training_skill_data_table->GetSkillinfoByLevelt(skill.id, skill.level).skill_name;
    bonus_name_value->SetText(fmt::format("{}  <color=#2f3549>Lv.{}</color>", name, skill.level));
    desc->SetText(SkillDescription(skill) + "\n" + desc->GetText());
    // Skills have no picture here, so the image is hidden and the words get other margins.
    bonus_img->object.SetActive(false);
    words->Fill(22, 0, 70, 0);
  }

  Ref<Image> bonus_img;
  Ref<Object> words, unlock_img, mask, NewObj;
  Ref<Text> bonus_name_value, desc;
};

static size_t TabOf(CardGrownType type) {
  // The result indexes both content_list and new_img. Types other than the two named here go to
  // the skill tab.
  return type == CardGrownType::commu_characteristic ? 0 : type == CardGrownType::commu_bairitsu ? 1 : 2;
}

// With the same level on both sides no unlock can count as new.
void PartnerKyaraSeichoWin::Init(CardId card_id, int card_level) { SetCardInfo(card_id, card_level, card_level, {}); }

void PartnerKyaraSeichoWin::Init(CardId card_id, int bef_card_level, int new_card_level, Callback<> onClose) {
  if (UnlocksBetween(card_id, bef_card_level, new_card_level))
    return SetCardInfo(card_id, bef_card_level, new_card_level, std::move(onClose));
  // Nothing to show: the window goes without calling onClose.
  Destroy(object);
}

void PartnerKyaraSeichoWin::InitOwned(int rowId, Callback<> onSeen) {
  const MyCardInfo& card = OwnedCard(rowId);
  if (!IsNewGrowStatus(rowId)) return Init(card.card_id, card.level);
  // The callback captures the row id and onSeen but not this window, so it doesn't rely on the
  // window's members. The level is saved before onSeen runs, so the caller already finds the
  // unlocks marked as seen.
  Init(card.card_id, GetLastCheckLevel(rowId), card.level, Unowned{[rowId, onSeen] {
         SaveLastCheckLevel(rowId);
         onSeen();
       }});
}

void PartnerKyaraSeichoWin::SetCardInfo(CardId card_id, int bef_card_level, int card_level, Callback<> onClose) {
  for (const Unlock& unlock : Store().card_grown_list_table->GetAllInfo(card_id)) {
    // From level 10 to 20, an unlock at 10 is old, those at 15 and 20 are new, and one at 25 is
    // still locked.
    const bool isUnlocked = card_level >= unlock.level, isNew = isUnlocked && bef_card_level < unlock.level;
    auto& row = Instantiate<SeichoShosai>(scroll_rect->content.Get());
    row.Init(unlock, bonus_img, isUnlocked, isNew);
    content_list[TabOf(unlock.type)].emplace_back(row.object);
    // The tab itself is marked too, so that new rows are noticed while another tab is open.
    if (isNew) new_img[TabOf(unlock.type)]->SetActive(true);
  }
  // Needs the finished rows, since it sets which of them are visible.
  OpenTab(0);
  SetUp(std::move(onClose));
}

void PartnerKyaraSeichoWin::OpenTab(int tab_num) {
  for (int tab = 0; tab < int(content_list.size()); ++tab) {
    tab_imgs[tab]->SetTab(tab == tab_num);
    for (const Ref<Object>& row : content_list[tab]) row->SetActive(tab == tab_num);
  }
  // `at` throws if tab_num is not one of the three tabs.
  emptyText->SetActive(content_list.at(tab_num).empty());
  scroll_rect->SetVerticalPosition(1);
}

void PartnerKyaraSeichoWin::Describe(Description& d) {
  using T = PartnerKyaraSeichoWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::scroll_rect, &T::tab_imgs, &T::new_img, &T::emptyText, &T::bonus_img, &T::OpenTab>();
}

}  // namespace party
