/*
 * Fills a window with three pages about a run's partners: characteristics, bonuses and skills.
 * InitIkusei adds one entry for each card to each page, then opens the first page and the window.
 * The tabs call OpenPage, which only switches between pages that are already filled.
 */
#include "training/partner/party_nouryoku_check_win.h"

#include "cards/training/detail/iku_skill_shosai.h"
#include "data/data_manager.h"
#include "engine/widgets/scroll_view.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "training/views/windows/party_window.h"

namespace party {

using namespace Manager;

// One card with its skills.
class NouryokuCheckSkill : public Component {
 public:
  void Init(CardId card_id, int level) {
    // The entry grows with its skills but never falls below min_size. One row of height 100 gives
    // 100 + 6 + 60 = 166; without skills the sum is 60, so the height is 133.
    constexpr float this_base_size = 60, min_size = 133, gap = 6;
    card_name->SetText(Store().character_card_table->GetInfo(card_id).name);
    card->Init(card_id, level, false, false, 0, false);
    float rowsHeight = 0;
    for (const CardSkill skill : SkillsAt(card_id, level)) {
      auto& row = Instantiate<IkuSkillShosai>(skill_content.Get());
      row.object.SetSize({skill_content->Size().x, row.object.Size().y});
      row.Init(skill, false);
      rowsHeight += row.object.Size().y + gap;
    }
    // Each row adds at least the gap, so a sum of 0 means that the card has no skills at this
    // level.
    no_skill_text->SetActive(rowsHeight == 0);
    object.SetSize({object.Size().x, std::max(rowsHeight + this_base_size, min_size)});
  }

  static void Describe(Description& d) {
    using T = NouryokuCheckSkill;
    d.Members<&T::card_name, &T::card, &T::skill_content, &T::no_skill_text>();
  }

 private:
  Ref<Text> card_name;
  Ref<PartnerKyaraImg> card;
  Ref<Object> skill_content, no_skill_text;
};

void PartyNouryokuCheckWin::InitIkusei(const MyCard::Cards& cards,
                                       const std::vector<Characteristics>& characteristicInfo) {
  no_kyara_text->SetActive(cards.empty());
  // Cards and characteristics are matched by position. A list shorter than the cards makes at()
  // throw instead of reading past its end.
  for (size_t i = 0; const MyCard::Card& card : cards) {
    Instantiate<Ikusei::PartnerCharacteristic>(pages[characteristic]->content.Get())
        .Initialize(card->card_id, card->level, characteristicInfo.at(i++));
    Instantiate<Ikusei::PartnerCommuBonus>(pages[bonus]->content.Get())
        .Initialize(card->card_id, card->level, card->commu_bonus_rates);
    Instantiate<NouryokuCheckSkill>(pages[skill]->content.Get()).Init(card->card_id, card->level);
  }
  OpenPage(characteristic);
  SetUp({});
}

void PartyNouryokuCheckWin::OpenPage(int page) {
  // The same index selects tab and page, so both lists must keep the order of Page.
  SelectTab(tabs, int(page));
  ShowOnly(pages, int(page));
}

void PartyNouryokuCheckWin::Describe(Description& d) {
  using T = PartyNouryokuCheckWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::tabs, &T::pages, &T::no_kyara_text, &T::OpenPage>();
}

}  // namespace party
