/*
 * Keeps the three books, the gauge and its timed effects in one saved state, `own`, and moves them
 * through the turn. When the choice of an action starts, AtStage counts the effects down and turns
 * waiting books into empty ones with freshly drawn parameters. Successful interactions then add
 * pages, and ExecComplete turns the pages into gains and gauge points and sets the books to
 * waiting again. The Can... methods hold the conditions; ExecComplete and ReplaceBook don't check
 * them, so callers must ask first.
 */
#include "training/modes/adventure/adventure_data_manager.h"

#include "data/mission/characteristic_table.h"
#include "training/rules/param_gains.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Adventure {

using Manager::Rarity;

// The order matters: a place in this array is also the offset into the pool-size constants and the
// index that the lottery returns.
constexpr std::array poolRarities{Rarity::r, Rarity::sr, Rarity::ssr};

void AdventureDataManager::SetUpMode() {
  // A resumed run has its books already; adding three more would break the fixed number that the
  // indices rely on.
  if (IsComeback) return;
  for (const BookType size : {BookType::Small, BookType::Middle, BookType::Big}) {
    const int idx = int(own->bookList.size());
    // Books begin as waiting, so the first choice of an action opens them. The Passion entries
    // only give both maps a key for each place; DrawBonusParam overwrites those that are used.
    own->bookList.emplace_back(size, waiting);
    own->completeBonusParamDic.Add(idx, ParamType::Passion);
    own->specialBonusParamDic.Add(idx, ParamType::Passion);
  }
}

void AdventureDataManager::Fields(SaveArchive& a) {
  AdventureStorage& run = *own;
  a(139, run.expressionGauge);
  a(140, run.bookList);
  a(141, run.completeBonusParamDic);
  a(142, run.specialBonusParamDic);
  a(143, run.characteristicPoolDic);
  a(144, run.expressionEffectList);
  a(145, run.isRelpacedCurrentTurn);
  // The calls above serve both writing and reading; the checks below concern only values that were
  // read.
  if (!a.IsReading()) return;
  run.expressionGauge = std::clamp(run.expressionGauge, 0, MaxExpressionGauge);
  // Other methods index the three places directly, and MaxPage computes a constant's index from
  // the size, so a wrong count or size must stop here. The waiting mark, -1, is the lowest valid
  // page count.
  const bool areBooks = std::ranges::all_of(run.bookList, [](const auto& book) {
    return book.first >= BookType::Small && book.first <= BookType::Big && book.second >= waiting;
  });
  if (run.bookList.size() != books || !areBooks) throw BadSave("not three books");
}

// ---- the stages

StageResult AdventureDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // Each new pool replaces the last one, so part 2 still draws from the pool made in part 1.
  if (stage == ComebackTimingType::OnStartPart && (CurrentPartNo() == 1 || CurrentPartNo() == 3))
    CreateCharacteristicPool();
  if (stage == ComebackTimingType::OnStartActionSelect) {
    UpdateRemainingTurn();
    own->isRelpacedCurrentTurn = false;
    PrepareBooks();
  }
  // Runs last, so the common handling meets the updated turns and books.
  return common();
}

// An effect gained in this turn is stored with one turn more, so that it lasts for the turns to come.
void AdventureDataManager::UpdateRemainingTurn() {
  // Suppose the constants are 5 normal and 2 special turns. Five is stored with 6, and the count
  // falls to 5, 4 and 3 at the next turns; at 5 - 2 = 3 the gauge returns to zero, just when
  // IsActiveExpression500Effect becomes false.
  const int atEndOfFive = constant[Normal_Gauge_Turn] - constant[Special_Gauge_Turn];
  for (auto& [level, turns] : own->expressionEffectList)
    if (--turns == atEndOfFive && level == ExpressionGaugeType::Five) own->expressionGauge = 0;
  // Erased after the loop, so a Five that has just reached zero can still reset the gauge. The
  // countdown stands first in the condition above because every level has to lose a turn.
  std::erase_if(own->expressionEffectList, [](const auto& effect) { return effect.second < 1; });
}

// The characteristics that the partners can give, reduced or filled up to the pool's size.
void AdventureDataManager::CreateCharacteristicPool() {
  const CharacteristicRankDic partners = GetPartnerCharacterCharacteristicRankDic();
  own->characteristicPoolDic.clear();
  for (size_t i = 0; i < poolRarities.size(); ++i) {
    const Rarity rarity = poolRarities[i];
    const auto size = size_t(constant[CharacteristcR_NotePool + int(i)]);
    // Surplus characteristics of the partners are dropped at random until the size fits.
    std::vector<CharacteristicId> pool = partners.Get(int(rarity)), others;
    while (pool.size() > size) pool.erase(pool.begin() + RandomManager::RollDice(int(pool.size())));
    // Candidates for filling up have the same rarity and a type below Event. They stay in the list
    // after being picked, so an id can enter the pool more than once. Without candidates the pool
    // stays short.
    for (const auto& row : Store().characteristic_table->GetInfoList())
      if (row.rank == int(rarity) && row.type < CharacteristicType::Event) others.push_back(row.id);
    while (pool.size() < size && !others.empty()) pool.push_back(RandomManager::OneOf(others));
    own->characteristicPoolDic.Add(rarity, std::move(pool));
  }
}

// ---- the gauge

std::vector<ExpressionGaugeType> AdventureDataManager::GetActiveExpressionList() {
  std::vector<ExpressionGaugeType> levels;
  for (const auto& [level, turns] : own->expressionEffectList) levels.push_back(level);
  return levels;
}

bool AdventureDataManager::IsActiveExpression500Effect() {
  // With 5 normal and 2 special turns this is 4: the stored counts 6, 5 and 4 are active, which
  // means the turn of the gain and two more.
  const int least = constant[Normal_Gauge_Turn] - constant[Special_Gauge_Turn] + 1;
  return std::ranges::any_of(own->expressionEffectList, [least](const auto& effect) {
    return effect.first == ExpressionGaugeType::Five && effect.second >= least;
  });
}

int AdventureDataManager::GetExpressionEffectNum() {
  // Each entry counts, also two of the same level, which can occur when the gauge climbs again
  // while older effects last. At 10 per entry and 20 for the full gauge, five entries give 70
  // during the special turns and 50 after them.
  return int(own->expressionEffectList.size()) * constant[Normal_Gauge_Value] +
         (IsActiveExpression500Effect() ? constant[Special_Gauge_Value] : 0);
}

std::pair<int, int> AdventureDataManager::GetEffect() {
  const auto& effects = own->expressionEffectList;
  // Zero turns tell the presenter to leave the badge empty.
  if (effects.empty()) return {};
  using Effect = std::pair<ExpressionGaugeType, int>;
  // The turns are those of the effect that ends first; the percentage is the present sum of all
  // effects.
  return {std::ranges::min_element(effects, {}, &Effect::second)->second, GetExpressionEffectNum()};
}

void AdventureDataManager::ChangeGetCharacteristicProbFromSpecialCommand(float& prob) {
  prob += float(GetExpressionEffectNum());
}

int AdventureDataManager::GetAfterExpressionNum(const Books& chosen) {
  // Changes nothing, so it serves the preview as well as the completion. Points above the maximum
  // are lost: 450 with books at 66 and 100 per cent gives 500, not 616.
  int after = ExpressionGauge();
  for (const int idx : chosen) after += FillPercent(idx);
  return std::min(after, MaxExpressionGauge);
}

Notices AdventureDataManager::RaiseExpression(int after) {
  // The exchange stores the new gauge and yields the old one. From 180 to 320 the hundreds go from
  // 1 to 3, so levels 2 and 3 are added; from 120 to 180 nothing is added and no notice is sent.
  const int reached = std::exchange(own->expressionGauge, after) / 100;
  for (int level = reached + 1; level <= after / 100; ++level)
    own->expressionEffectList.emplace_back(ExpressionGaugeType(level), constant[Normal_Gauge_Turn] + 1);
  if (after / 100 == reached) return {};
  const bool isMore = Contains(GetActiveExpressionList(), ExpressionGaugeType::Five);
  return {{NoticeType::SpecialCommand, AdventureNoticeType::EffectCutIn, int(isMore)}};
}

// ---- the books

std::vector<BookType> AdventureDataManager::GetBookList() {
  std::vector<BookType> sizes;
  for (const auto& [size, pages] : own->bookList) sizes.push_back(size);
  return sizes;
}

std::vector<std::pair<int, int>> AdventureDataManager::GetPageList() {
  std::vector<std::pair<int, int>> list;
  // A waiting book counts as zero pages here. Rules that must tell it from an empty one read
  // bookList itself.
  for (const auto& [size, pages] : own->bookList) list.emplace_back(std::max(pages, 0), MaxPage(size));
  return list;
}

std::vector<BookType> AdventureDataManager::GetWaitingBooks() {
  std::vector<BookType> sizes;
  // PrepareBooks clears the waiting marks, so this list must be read before that stage runs.
  for (const auto& [size, pages] : own->bookList)
    if (pages == waiting) sizes.push_back(size);
  return sizes;
}

bool AdventureDataManager::IsMaxPage() {
  return std::ranges::any_of(GetPageList(), [](const auto& pages) { return pages.first == pages.second; });
}

void AdventureDataManager::PrepareBooks() {
  for (size_t idx = 0; idx < books; ++idx)
    if (auto& pages = own->bookList[idx].second; pages == waiting) {
      pages = 0;
      DrawBonusParam(int(idx));
    }
}

void AdventureDataManager::DrawBonusParam(int idx) {
  const BookType size = own->bookList[size_t(idx)].first;
  // Big books bring characteristics only and need no parameter.
  if (size == BookType::Big) return;
  // Readers choose the map by the book's size, so a value left in the other map after a
  // replacement is never used.
  auto& params = size == BookType::Small ? own->specialBonusParamDic : own->completeBonusParamDic;
  // The roll starts at zero; adding one passes over None.
  params[idx] = ParamType(RandomManager::RollDice(int(ParamTypeList.size())) + 1);
}

// A book that was completed in this turn gets no pages.
void AdventureDataManager::AddPage(int num) {
  // Pages beyond the maximum are lost.
  for (auto& [size, pages] : own->bookList)
    if (pages != waiting) pages = std::min(pages + num, MaxPage(size));
}

Notices AdventureDataManager::SuccessedCommu(ParamType type) {
  AddPage(int(GetJoinedPartners(type).size()));
  return IkuseiDataManager::SuccessedCommu(type);
}

int AdventureDataManager::FillPercent(int idx) {
  // Serves both as gauge points and as the chance of success: 2 of 3 pages give 66.
  const auto [pages, most] = GetPageList()[size_t(idx)];
  return FloorToInt(float(pages) / float(most) * 100);
}

// ---- replacing

bool AdventureDataManager::CanReplace(const Books& chosen) {
  // The count is checked first, since chosen[0] needs an element. Comparing the raw pages with
  // zero also rules out a waiting book.
  return chosen.size() == 1 && Stamina() >= ReplaceCost() && !own->isRelpacedCurrentTurn &&
         own->bookList[size_t(chosen[0])].second == 0;
}

NoticeInfo AdventureDataManager::ReplaceBook(BookType book, int idx) {
  own->isRelpacedCurrentTurn = true;
  // The new book is open at once instead of waiting, so PrepareBooks will pass it over and its
  // parameter must be drawn here.
  own->bookList[size_t(idx)] = {book, 0};
  DrawBonusParam(idx);
  return AddStamina(-ReplaceCost());
}

// ---- completing

AdventureDataManager::Preview AdventureDataManager::GetBonus(const Books& chosen) {
  Preview preview;
  // Must mirror the rewards in ExecComplete. An empty Bonus stands for a characteristic: a middle
  // book may bring one, a big book brings one for certain and may bring a second.
  for (const int idx : chosen) switch (own->bookList[size_t(idx)].first) {
      case BookType::Small:
        preview.special.push_back({own->specialBonusParamDic.Get(idx), constant[Great_Bonus_Note1]});
        break;
      case BookType::Middle:
        preview.complete.push_back({own->completeBonusParamDic.Get(idx), constant[Success_Bonus_Note2]});
        preview.special.emplace_back();
        break;
      case BookType::Big:
        preview.complete.emplace_back();
        preview.special.emplace_back();
        break;
    }
  return preview;
}

int AdventureDataManager::GetConsumeStamina(const Books& chosen) {
  int cost = 0;
  for (const int idx : chosen) cost += constant[Cost_Stamina1_Note1 + int(own->bookList[size_t(idx)].first) - 1];
  return cost;
}

bool AdventureDataManager::CanComplete(const Books& chosen) {
  // An empty choice needs its own check, because it costs nothing and all_of accepts it. More than
  // zero pages excludes both empty and waiting books.
  return !IsActiveExpression500Effect() && !chosen.empty() && Stamina() >= GetConsumeStamina(chosen) &&
         std::ranges::all_of(chosen, [this](int idx) { return own->bookList[size_t(idx)].second > 0; });
}

// Draws a characteristic of this rarity or a better one.
NoticeInfo AdventureDataManager::GiveCharacteristic(Rarity least) {
  std::vector<int> weights;
  // Rarities below the least get weight zero, while the others keep their proportions.
  for (const Rarity rarity : poolRarities)
    weights.push_back(rarity < least ? 0 : constant[CharacteristcR_LotteryRate + int(rarity) - int(Rarity::r)]);
  const auto drawn = RandomManager::Lottery(weights);
  const auto& pool = own->characteristicPoolDic.Get(drawn ? poolRarities[*drawn] : Rarity::none);
  // An empty pool yields an empty notice. The pool itself isn't changed by a draw.
  return pool.empty() ? NoticeInfo() : AddCharacteristic(RandomManager::OneOf(pool), false);
}

Notices AdventureDataManager::ExecComplete(const Books& chosen) {
  constexpr int certain = 80;
  AddActionNum(KeyActionType::Special);
  const NoticeInfo cost = AddStamina(-GetConsumeStamina(chosen));
  // Computed while the books still have their pages; once they wait, they would count as zero.
  const int expression = GetAfterExpressionNum(chosen);

  ParamGains gains(*this);
  std::vector<std::pair<BookType, bool>> outcomes;
  for (const int idx : chosen) {
    const BookType size = own->bookList[size_t(idx)].first;
    const int fill = FillPercent(idx);
    // From 80 per cent on success is certain and no roll is made. Below that the fill is the
    // chance, so 66 succeeds in 66 of 100 cases.
    const bool isSuccess = fill >= certain || RandomManager::Judge(fill);
    outcomes.emplace_back(size, isSuccess);
    if (size == BookType::Small && isSuccess)
      gains.Add(own->specialBonusParamDic.Get(idx), constant[Great_Bonus_Note1]);
    if (size == BookType::Middle) gains.Add(own->completeBonusParamDic.Get(idx), constant[Success_Bonus_Note2]);
  }

  // One successful book is enough for the brighter cut-in.
  const bool isGlow = std::ranges::any_of(outcomes, [](const auto& outcome) { return outcome.second; });
  Notices notices{{NoticeType::SpecialCommand, AdventureNoticeType::CompleteCutIn, int(isGlow)}, gains.Notice()};
  // A second pass, so that the characteristics are announced after the cut-in and the gathered
  // parameters. A successful big book gives two: one from R upwards, one from SR upwards.
  for (const auto& [size, isSuccess] : outcomes) {
    if (size == BookType::Big || (size == BookType::Middle && isSuccess))
      notices.push_back(GiveCharacteristic(Rarity::r));
    if (size == BookType::Big && isSuccess) notices.push_back(GiveCharacteristic(Rarity::sr));
  }
  notices.push_back(cost);
  Append(notices, RaiseExpression(expression));
  // Comes last because everything above reads the pages. The size is kept, so next turn a new book
  // of the same size opens.
  for (const int idx : chosen) own->bookList[size_t(idx)].second = waiting;
  return notices;
}

}  // namespace Ikusei::Adventure
