// AdventureDataManager: the rules of the adventure mode. Partners who join successful interactions write pages into
// three books. Completing books brings parameters and characteristics, and fills a gauge: each hundred makes
// characteristics more likely for some turns. At 500 no book can be completed for a while; then it begins anew.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Adventure {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class AdventureNoticeType : int32_t { PrepareCutIn = 1, CompleteCutIn, EffectCutIn };

enum class BookType : int32_t { Small = 1, Middle, Big };
enum class ExpressionGaugeType : int32_t { One = 1, Two, Three, Four, Five };  // each stands for a hundred points

enum Constant {
  Cost_Stamina1_Note1,           // stamina to complete a small book; the next two are for a middle and a big one
  Cost_Stamina2 = 3,             // stamina to replace a book of any size
  Page_Max_Note1,                // the pages of a small book; the next two are for a middle and a big one
  Success_Bonus_Note2 = 7,       // what a middle book adds to its parameter
  Great_Bonus_Note1,             // what a small book adds to its parameter if it succeeds
  CharacteristcR_LotteryRate,    // the weight of R when a characteristic is drawn; the next two are for SR and SSR
  CharacteristcR_NotePool = 12,  // how many R characteristics can be drawn in a run; the next two are for SR and SSR
  Normal_Gauge_Value = 15,       // per cent that each hundred adds to the chance of characteristics
  Special_Gauge_Value,           // per cent that a full gauge adds to that
  Normal_Gauge_Turn,             // for how many turns each hundred works
  Special_Gauge_Turn,            // for how many turns the full gauge works, and no book can be completed
};

// Books are chosen by their places, 0 to 2, in the order of the player's taps.
using Books = std::vector<int>;

class AdventureDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxExpressionGauge = 500;
  static constexpr size_t books = 3;

  struct Bonus {  // param None: a characteristic
    ParamType param{};
    int value = 0;
  };
  struct Preview {
    std::vector<Bonus> complete, special;  // bonuses that are certain; those that come only if the book succeeds
  };

  // ---- the gauge
  int ExpressionGauge() { return own->expressionGauge; }
  int GetAfterExpressionNum(const Books& chosen);  // the gauge after these books have been completed
  std::vector<ExpressionGaugeType> GetActiveExpressionList();
  bool IsActiveExpression500Effect();
  int GetExpressionEffectNum();     // the percentage that the gauge adds to the chance of characteristics
  std::pair<int, int> GetEffect();  // the remaining turns, and this percentage

  // ---- the books
  std::vector<BookType> GetBookList();
  std::vector<std::pair<int, int>> GetPageList();  // the written pages, and the maximum, of each book
  int MaxPage(BookType book) const { return constant[Page_Max_Note1 + int(book) - 1]; }
  std::vector<BookType> GetWaitingBooks();  // the books that will be new at the next choice of an action
  bool IsMaxPage();                         // whether any book is full
  Preview GetBonus(const Books& chosen);
  int GetConsumeStamina(const Books& chosen);
  int ReplaceCost() const { return constant[Cost_Stamina2]; }
  bool CanComplete(const Books& chosen);
  bool CanReplace(const Books& chosen);
  Notices ExecComplete(const Books& chosen);
  NoticeInfo ReplaceBook(BookType book, int idx);  // puts a new, empty `book` into the place idx

  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Notices SuccessedCommu(ParamType type) override;
  void ChangeGetCharacteristicProbFromSpecialCommand(float& prob) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  static constexpr int waiting = -1;  // instead of a number of pages: a new book of that size comes next turn

  void CreateCharacteristicPool();
  void UpdateRemainingTurn();
  void PrepareBooks();
  void DrawBonusParam(int idx);
  void AddPage(int num);
  int FillPercent(int idx);
  NoticeInfo GiveCharacteristic(Manager::Rarity least);
  Notices RaiseExpression(int after);

  const ModeConstants constant{SpecialCommandId::Adventure};

  struct AdventureStorage {
    int expressionGauge = 0;
    std::vector<std::pair<BookType, int>> bookList;  // each with its pages
    // The parameters that middle books raise; those that small books may raise. The key is the book's place.
    OrderedMap<int, ParamType> completeBonusParamDic, specialBonusParamDic;
    OrderedMap<Manager::Rarity, std::vector<CharacteristicId>> characteristicPoolDic;
    std::vector<std::pair<ExpressionGaugeType, int>> expressionEffectList;  // each with its remaining turns
    bool isRelpacedCurrentTurn = false;
  };
  ModeState<AdventureStorage> own{*this};
};

}  // namespace Ikusei::Adventure
