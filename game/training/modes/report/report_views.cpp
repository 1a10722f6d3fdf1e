/*
 * Writes the report mode's numbers and texts into its widgets. The views take a snapshot from the
 * data manager at each Show or SetInfo, so they have to be filled again after the data changes.
 * They don't change the data themselves: a flower button raises onClickFlower, and the window
 * raises onUse with the flower it was shown for. The band and the notes only display what they are
 * given.
 */
#include "training/modes/report/report_views.h"

#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Report {

using IkuseiUtil::GetConditionName;

static const KnownComponent<ReportItemUseWindow> knownWindow;
static const KnownComponent<ReportCell> knownCell;

std::string_view GetCommuResultName(CommuResultType result) {
  // Any value other than the two successes is named a failure.
  return result == CommuResultType::GreatSuccess ? "大成功" : result == CommuResultType::Success ? "成功" : "失敗";
}

static Asset<Sprite> FlowerSprite(ReportFlowerType flower) {
  // The enum's number is part of the sprite's name: Success, which is 2, uses run_flower_2.
  // Renumbering the enum would therefore change the pictures.
  return ViewSprite(fmt::format("run_flower_{}", int(flower)));
}

// ---- a flower's window

void ReportItemUseWindow::Show(ReportFlowerType chosen, ReportDataManager& data) {
  constexpr std::string_view effects[] = {
      "", "使用するとこのターンの交流が大成功します。", "使用するとこのターンの交流が成功します。",
      "使用するとこのターンの交流が失敗します。", "使用すると体調がランダムで変化します。"};
  // Kept because Use takes no argument and has to tell the listener which flower was confirmed.
  flower = chosen;
  const int num = data.GetFlowerNum(flower);
  flowerImage->SetSprite(FlowerSprite(flower));
  flowerNameText->SetText(GetFlowerName(flower));
  // Previews the stock after use: 3 becomes 2. With none left, max keeps the preview at 0 instead
  // of -1.
  currentNumText->SetText(fmt::format("{} → {}", num, std::max(num - 1, 0)));
  descText->SetText(std::string(effects[size_t(flower)]));
  staminaText->SetText(fmt::format("スタミナを{}消費して", data.ConsumeStamina()));
  checkText->SetText(GetFlowerName(flower) + "を使用しますか？");
  // The button depends on the stamina as well as the stock, so it can be disabled although flowers
  // are left.
  IkuseiUtil::SetEnabledGrayscaleButton(*okButton, data.IsEnableFlower(flower));
  window->Open();
}

void ReportItemUseWindow::Hide() { window->Close(); }
// Only reports the choice and leaves the window open; the listener hides it.
void ReportItemUseWindow::Use() { onUse.Raise(flower); }

void ReportItemUseWindow::Describe(Description& d) {
  using T = ReportItemUseWindow;
  d.Members<&T::window, &T::okButton, &T::flowerImage, &T::flowerNameText, &T::currentNumText, &T::descText,
            &T::staminaText, &T::checkText, &T::Hide, &T::Use>();
}

// ---- the table

void ReportCell::Show(int num, int atChance) {
  // `num` already includes `atChance`. A zero is written in grey so that the filled cells stand
  // out.
  reportNumText->SetText(num == 0 ? "<color=#9a9cae>0</color>" : std::to_string(num));
  chanceNumText->SetText(fmt::format("+{}", atChance));
  chanceNumText->object.SetActive(atChance > 0);
}

void ReportCell::Describe(Description& d) {
  d.Members<&ReportCell::reportNumButton, &ReportCell::reportNumText, &ReportCell::chanceNumText>();
}

void ReportTerminal::Initialize(ReportDataManager& data) {
  for (size_t idx = 0; idx < cellViews.size(); ++idx) {
    cellViews[idx]->reportNumButton->long_click = true;
    // The bonus is worked out at the moment of the press, not here, so it follows the records.
    // `data` is held by reference and must outlive these listeners.
    cellViews[idx]->reportNumButton->OnLongClick.Add(
        *this, [this, idx, &data] { ShowBonusDetail(idx, data.GetEffectNum(idx)); });
  }
  // Button i stands for flowers[i], so the buttons must be in the order of that array.
  for (size_t i = 0; i < flowers.size(); ++i)
    flowerButtons[i]->OnClick.Add(*this, [this, i] { onClickFlower.Raise(flowers[i]); });
}

void ReportTerminal::Show(ReportDataManager& data) {
  const auto percent = [](int num) { return fmt::format("+{}%", num); };
  partNumText->SetText(fmt::format("パート{}", data.CurrentPartNo()));
  // Grows by the same step with each part: part 3 shows three times cardExpOfAPart.
  cardExpNumText->SetText(percent(data.CurrentPartNo() * cardExpOfAPart));
  greatSuccessEffectNumText->SetText(percent(data.GetEffectSum(CommuResultType::GreatSuccess)));
  successEffectNumText->SetText(percent(data.GetEffectSum(CommuResultType::Success)));
  failedEffectNumText->SetText(percent(data.GetEffectSum(CommuResultType::Failed)));
  const ReportRecords records = data.Records();
  // With 2 plain records and 1 from a chance, the cell shows 3 and a small +1.
  for (size_t idx = 0; idx < cellViews.size(); ++idx)
    cellViews[idx]->Show(records.plain[idx] + records.atChance[idx], records.atChance[idx]);
  // Using a flower lowers both the stamina and its own count, which may disable other flowers too,
  // so all the buttons are set again.
  for (size_t i = 0; i < flowers.size(); ++i)
    IkuseiUtil::SetEnabledGrayscaleButton(*flowerButtons[i], data.IsEnableFlower(flowers[i]));
  bonusDetail->SetAlpha(0);
}

void ReportTerminal::ShowBonusDetail(size_t idx, int bonus) {
  // Follows the rows of the table. With 5 conditions, cell 7 is in row 7 / 5 = 1, a success.
  constexpr std::array results{CommuResultType::Failed, CommuResultType::Success, CommuResultType::GreatSuccess};
  constexpr float below = 61.3f;
  // Ends the fade of an earlier press. Otherwise, with a second press 4 seconds after the first,
  // the old fade would hide the new text after just one second.
  detailFade.Complete();
  bonusDetailText->SetText(fmt::format("{}の記録\nボーナス+{}%", GetCommuResultName(results[idx / conditions]), bonus));
  // There is one detail for all the cells, so it is moved to the pressed one and then down in its
  // own parent's units.
  bonusDetail->object.SetWorldPosition(cellViews[idx]->object.WorldPosition());
  bonusDetail->object.SetLocalPosition(bonusDetail->object.LocalPosition() - Vec3{0, below, 0});
  bonusDetail->SetAlpha(1);
  // The text stays for 5 seconds and then disappears within a tenth of a second.
  detailFade = FadeTo(*bonusDetail, 0, 0.1).SetDelay(5);
}

void ReportTerminal::Describe(Description& d) {
  using T = ReportTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::itemUseWindow, &T::partNumText, &T::cardExpNumText, &T::greatSuccessEffectNumText,
            &T::successEffectNumText, &T::failedEffectNumText, &T::bonusDetailText, &T::bonusDetail, &T::cellViews,
            &T::flowerButtons>();
}

// ---- notes and bands

void ReportInfo::SetInfo(ReportDataManager& data) {
  // Indexed by the flower in use. Condition has no text, since that flower doesn't determine a
  // result.
  constexpr std::string_view effects[] = {"", "大成功確定", "成功確定", "失敗確定", ""};
  const ReportFlowerType inUse = data.InUseFlower();
  reportChance->SetActive(data.InReportChance());
  reportChanceText->SetText(fmt::format("{}で交流{}", GetConditionName(data.ReportChanceCondition()),
                                        GetCommuResultName(data.ReportChanceCommuResult())));
  flower->SetActive(inUse != ReportFlowerType::None);
  // FlowerSprite is asked only for a real flower; without one the old picture stays in the hidden
  // object.
  if (inUse != ReportFlowerType::None) flowerImage->SetSprite(FlowerSprite(inUse));
  flowerEffectText->SetText(std::string(effects[size_t(inUse)]));
}

void ReportInfo::Describe(Description& d) {
  using T = ReportInfo;
  d.Members<&T::reportChance, &T::flower, &T::reportChanceText, &T::flowerEffectText, &T::flowerImage>();
}

Task<> ReportCutIn::ShowUseFlower(ReportFlowerType flower) {
  // Both kinds of announcement share this band, so each sets both objects; otherwise the picture
  // of the previous one could still be there.
  flowerImage->object.SetActive(true);
  reportChance->SetActive(false);
  flowerImage->SetSprite(FlowerSprite(flower));
  return Show("<color=#ee396c>" + GetFlowerName(flower) + "</color>を飾った！",
              IkuseiSoundManager::SENameSpecialCommandSuccess);
}

Task<> ReportCutIn::ShowReportChance(ConditionType condition, CommuResultType result) {
  flowerImage->object.SetActive(false);
  reportChance->SetActive(true);
  // The animation leaves the object at 1.15, so without this reset a later chance would have
  // nothing left to grow.
  reportChance->SetLocalScale({1, 1, 1});
  ScaleTo(*reportChance, 1.15f, 5. / 6).SetDelay(0.4333);
  return Show(fmt::format("体調：<color=#ee396c>{}</color>　交流<color=#ee396c>{}</color>\nこの記録は2倍になります！",
                          GetConditionName(condition), GetCommuResultName(result)),
              IkuseiSoundManager::SENameSpecialCommandSuccess);
}

void ReportCutIn::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&ReportCutIn::flowerImage, &ReportCutIn::reportChance>();
}

}  // namespace Ikusei::Report
