/*
 * Fills and runs the small windows of a run. The windows that only inform copy data into their
 * texts and open; those that need an answer are coroutines that open the window and wait until a
 * button's handler gives it. After a defeat, CaulisLoseWindow::Continue checks the mana stones,
 * asks through HpRecoveryConfirmWindow, sends the payment and then gives the signal for which
 * OpenWaitClose waits.
 */
#include "caulis/dungeon/rooms/windows.h"

#include "cards/awakened/character_views.h"
#include "caulis/dungeon/map/room_content.h"
#include "caulis/dungeon/rooms/cutin_data.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/shops/mana_shop.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/post_and_wait.h"
#include "resources/mana_stones.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<RoomDetailWindow> knownRoom;
static const KnownComponent<CaulisSkillDetailWindow> knownSkills;
static const KnownComponent<CaulisDungeonMenuWindow> knownMenu;
static const KnownComponent<BlessingChoice> knownBlessing;
static const KnownComponent<CaulisLoseWindow> knownDefeat;

// ---- a room

void RoomDetailWindow::Open(const MapRow& room, const DungeonRun& run) {
  // SkillOf and the skill table are asked only for skill rooms; other rooms pass 0 as their value.
  const int value =
      IsSkillRoom(room.quest_type) ? run.tables.skills.GetInfo(run.setting.dungeon, SkillOf(room.quest_type)).value : 0;
  const auto [name, detail] = GetDetailText(room.quest_type, value, run.tables.constants);
  iconImage->SetSprite(RoomIcon(room.quest_type, room.selected_disaster_rank));
  roomTypeName->SetText(name);
  detailText->SetText(detail);
  window->Open();
}

void RoomDetailWindow::Describe(Description& d) {
  using T = RoomDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::iconImage, &T::roomTypeName, &T::detailText>();
}

// ---- the skills

void CaulisSkillDetailWindow::Open(const DungeonRun& run) {
  const auto& values = run.save.skillValues;
  // Uses the same limit as the panels below: a skill below 1 counts as not owned and its panel
  // stays hidden, so this note doesn't appear next to a visible panel.
  noSkillText->SetActive(std::ranges::all_of(values, [](int value) { return value < 1; }));
  for (size_t i = 0; i < skillPanels.size(); ++i) {
    // Skill types start at 1, the lists at 0: panel 0 shows type 1 with values[0]. The values and
    // the text lists must be at least as long as skillPanels, or at() throws.
    const auto type = CaulisSkillType(i + 1);
    skillPanels[i]->SetActive(values.at(i) > 0);
    titleTexts.at(i)->SetText(std::string(GetTileText(type)));
    percentTexts.at(i)->SetText(fmt::format("{}%", values.at(i)));
    // The skill type selects the overload made for this window, not the one that describes rooms.
    detailTexts.at(i)->SetText(GetDetailText(type, values.at(i)));
  }
  window->Open();
}

void CaulisSkillDetailWindow::Describe(Description& d) {
  using T = CaulisSkillDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::noSkillText, &T::skillPanels, &T::titleTexts, &T::percentTexts, &T::detailTexts>();
}

// ---- the menu

void CaulisDungeonMenuWindow::Open(std::string roomName) {
  name->SetText(std::move(roomName));
  window->Open();
}

void CaulisDungeonMenuWindow::Describe(Description& d) {
  using T = CaulisDungeonMenuWindow;
  PassingWindow::Describe(d);
  d.Members<&T::name, &T::Help, &T::Rest, &T::GiveUp>();
}

// ---- a blessing

Task<> BlessingChoice::Choose(Type offered, DungeonRun run, std::function<void(Type chosen)> keep) {
  // Position 0 is the held blessing and 1 the offered one; the icons, the texts, Select's button
  // numbers and the answer all rely on this order. The run is a copy, so it stays valid during the
  // wait and isn't changed by keep.
  types = {run.GetBeastBlessingType(), offered};
  // The offered level is computed as in RoomPlay::BlessingRoom: 4 clears make it level 5.
  const std::array levels{run.GetBeastBlessingLevel(), run.setting.totalClears + 1};
  const auto& blessings = run.tables.blessings;
  for (size_t i = 0; i < types.size(); ++i) {
    const int level = blessings.GetInfo(types[i], levels[i]).level;
    const auto [name, explanation] = blessings.GetTypeExplanationText(types[i], level);
    icons.at(i)->SetSprite(FindAsset<Sprite>(fmt::format("caulis_blessing_{}", int(types[i]))));
    const bool isMax = blessings.IsMaxLevel(types[i], levels[i]);
    names.at(i)->SetText(fmt::format("{} Lv.{}", name, isMax ? "MAX" : std::to_string(level)));
    details.at(i)->SetText(explanation);
    marks.at(i)->SetActive(false);
  }
  const std::string beast = run.setting.beastName;
  beastSkill_text_a->SetText(beast + "が新しい祝福を授けてくれるみたいだ・・・");
  beastSkill_text_b->SetText("所持する祝福を選択してください");
  // Hidden until Select is called, so that the initial value of selected can't be confirmed as if
  // it were the player's choice.
  beastSkillokButton->SetActive(false);
  window->Open();

  const int button = co_await chosen;
  // Passed on before the result is shown, so that RoomPlay's callback can save the choice first
  // and closing the game during the message doesn't undo it. Button 1 gives types[1], the offered
  // blessing.
  keep(types.at(size_t(button)));
  beastSkillokButton->SetActive(false);
  beastSkill_text_b->SetText("");
  PlaySe(button == 0 ? DungeonSeType::NewBlessingNotGet : DungeonSeType::NewBlessingGet);
  beastSkill_text_a->SetText(button == 0 ? "気のせいだった。" + beast + "はあくびをした。"
                                         : beast + "から新しい祝福を受けた！");
  // Leaves the result readable for a moment; the caller goes on only after this and Close.
  co_await Seconds(1.2);
  Close();
}

void BlessingChoice::Select(int button) {
  // Taps after the decision are ignored. They would overwrite the result's text and bring the
  // confirm button back while the window is still open.
  if (chosen.IsGiven()) return;
  selected = button;
  ShowOnly(marks, button);
  beastSkill_text_b->SetText(button == 0 ? "現在所持している祝福を変更しないでおきますか？"
                                         : "新しい祝福に入れ替えますか？");
  beastSkillokButton->SetActive(true);
}

// Ends the wait in Choose with the button selected last, so the player can switch between the two
// as often as they like before confirming.
void BlessingChoice::Decide() { chosen.Give(selected); }

void BlessingChoice::Describe(Description& d) {
  using T = BlessingChoice;
  PassingWindow::Describe(d);
  d.Members<&T::beastSkill_text_a, &T::beastSkill_text_b, &T::icons, &T::names, &T::details, &T::marks,
            &T::beastSkillokButton, &T::Select, &T::Decide>();
}

// ---- the price of going on

Task<bool> HpRecoveryConfirmWindow::Ask(int cost) {
  // Only a preview: held is const, and the payment is sent later by CaulisLoseWindow::Continue.
  // With 12 stones and a cost of 5 the totals read 12 and 7. The cost must not exceed the held
  // stones, which Continue checks before it asks.
  const Stones held = HeldStones(), after = held.SpendFreeFirst(cost);
  descriptionText->SetText(
      fmt::format("マナ石<color=#ff1568>{}</color>個を使用して\n編成している魔法使いのHPを全回復し\n"
                  "バトルを続けますか？",
                  cost));
  manaStoneText->SetText(Util::Get3DigitSring(held.Total()));
  useManaStoneText->SetText(Util::Get3DigitSring(after.Total()));
  infoManaStoneText->SetText(Util::StoneSplit("#21abfb", held));
  useInfoManaStoneText->SetText(Util::StoneSplit("#ff1568", after));
  window->Open();
  co_return co_await agreed;
}

void HpRecoveryConfirmWindow::Decide(bool isAgreed) {
  // Comes before the answer, so that the window is already closing when the coroutine that waits
  // in Ask goes on.
  Close();
  agreed.Give(isAgreed);
}

void HpRecoveryConfirmWindow::OnTransactionButton() { Util::OpenLegalNotice(); }

void HpRecoveryConfirmWindow::Describe(Description& d) {
  using T = HpRecoveryConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionText, &T::manaStoneText, &T::useManaStoneText, &T::infoManaStoneText,
            &T::useInfoManaStoneText, &T::OnOkButton, &T::OnCancelButton, &T::OnTransactionButton>();
}

// ---- a defeat

Task<> CaulisLoseWindow::OpenWaitClose(std::optional<DungeonRun::Disaster> disaster, int remainHp, DungeonRun run) {
  // A retry that is counted here but not yet used in the save has been paid for: a retry_count of
  // 2 with 1 used makes continuing free, while 1 with 1 used costs stones.
  isPaid = Store().caulis_info->dungeon_data.retry_count > run.save.usedRetries;
  // After a trap there is no disaster, so the gauge is hidden and remainHp isn't used.
  hpGauge->SetActive(disaster.has_value());
  if (disaster) {
    loseWindow_disasterName->SetText(disaster->name);
    loseWindow_disasterText->SetText(fmt::format("{}/{}", remainHp, disaster->hp));
    // The casts keep the fraction: 30 of 120 HP fills 0.25 of the bar. The max avoids a division
    // by zero for a disaster with 0 HP.
    loseWindow_disasterHpBar->SetFillAmount(float(remainHp) / float(std::max(1, disaster->hp)));
  }
  PlaySe(DungeonSeType::DungeonContinue);
  PlayVoice(DungeonVoiceType::DungeonLose, run.setting.party.front().charaId);
  // The party needs a member for each stand, or at() throws. The figures are set up before the
  // window opens, but they play their animation only once it is open.
  for (size_t i = 0; i < miniCharaParents.size(); ++i)
    miniCharaParents[i]->Get<party::FigureStand>()->Show(run.setting.party.at(i).form);
  window->Open();
  co_await Seconds(0.4);
  onOpened();
  for (const auto& stand : miniCharaParents) stand->Get<party::FigureStand>()->Play(MiniKyaraAnimation::lose);
  // Only Continue gives this signal. The handlers for rest and giving up don't, so this wait
  // doesn't end through them.
  co_await continued;
  PlayVoice(DungeonVoiceType::Continue, run.setting.party.front().charaId);
  Close();
  co_await Seconds(0.3);
}

Task<> CaulisLoseWindow::Continue() {
  // Goes straight on without a question or a request, so that a retry isn't charged twice.
  if (isPaid) co_return continued.Give();
  const int cost = Store().caulisGlobalTable->GetContinueManaIshiCount();
  // Holding exactly the cost is enough. Otherwise the dialog's second button, answer 2, leads to
  // the shop. Either way this returns without the signal, so the defeat window stays open and the
  // player can try again.
  if (HeldStones().Total() < cost) {
    const Dialog shortage = Dialog("アイテム不足", "HP回復に必要なアイテムが\n不足しています")
                                .Button("閉じる", Dialog::white)
                                .Button("ショップへ", Dialog::pink)
                                .ClosesWith(1);
    if (co_await shortage.Ask() == 2) Store().OpenManaIshiShop(Home::ManaShopTabType::Normal, false);
    co_return;
  }
  waysOut->SetActive(false);  // hidden because the question would overlap them
  const bool pays = co_await Instantiate<HpRecoveryConfirmWindow>(object.Parent()).Ask(cost);
  // Comes before the answer is looked at, so that after a refusal the player has the buttons back.
  waysOut->SetActive(true);
  if (!pays) co_return;
  constexpr int floor = 1;
  const CaulisDungeonContinue request(int(ItemIds::freeManaIshi), Store().caulis_info->dungeon_data.retry_count, floor);
  // The signal depends on the request's success. If it fails, OpenWaitClose keeps waiting and the
  // player can press the button again.
  if (co_await PostAndWait(request)) continued.Give();
}

void CaulisLoseWindow::Describe(Description& d) {
  using T = CaulisLoseWindow;
  PassingWindow::Describe(d);
  d.Members<&T::hpGauge, &T::waysOut, &T::loseWindow_disasterName, &T::loseWindow_disasterText,
            &T::loseWindow_disasterHpBar, &T::miniCharaParents, &T::OpenContinueConfirmWindow, &T::OnClickRest,
            &T::OnClickGiveup>();
}

}  // namespace CaulisEvent
