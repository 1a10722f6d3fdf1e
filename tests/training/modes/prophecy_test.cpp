/*
 * Plays whole runs at spot 43 that choose a form to aim for, read about it and then train the
 * parameters that the readings have disclosed. BestForm() picks the aim, MostWanted() turns what
 * is known about it into a parameter, and the policy decides between reading and training. A
 * longer test fixes the dice and follows the readings of one form up to certainty, and then the
 * percentage that is shown.
 */
#include "training/modes/prophecy/prophecy_data_manager.h"

#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "tests/training/modes/mode_runs.h"
#include "training/rules/scores.h"

namespace Ikusei::Prophecy {
namespace {

// Takes the highest rarity and, among equals, the lowest id, since the id is negated: of 7 and 9
// with the same rarity, -7 is greater and 7 wins. The list must not be empty, because the result
// of max_element is dereferenced.
MissionCharaId BestForm(ProphecyDataManager& data) {
  const auto forms = data.GetMissionIdList();
  return *std::ranges::max_element(forms, {}, [](MissionCharaId id) {
    return std::pair(Manager::Store().mission_character_table->GetInfo(id).rarity, -int(id));
  });
}

// The known parameter that is farthest below what the form asks for, if any is.
std::optional<ParamType> MostWanted(ProphecyDataManager& data) {
  const auto& ranges = Manager::Store().mission_character_terms_table->GetInfo(BestForm(data));
  // Parameter types count from 1 and p_min from 0, hence the -1. A minimum of 300 with 250 reached
  // is a shortfall of 50; with 320 reached it is -20.
  const auto shortfall = [&](ParamType param) { return ranges.p_min[size_t(param) - 1] - data.GetCurrentParam(param); };
  const auto known = data.GetDisclosureParamList(BestForm(data));
  // std::ranges::max needs at least one element, so an empty list has to leave here.
  if (known.empty()) return {};
  const ParamType most = std::ranges::max(known, {}, shortfall);
  return shortfall(most) > 0 ? std::optional(most) : std::nullopt;
}

// Reads about the character's best form until it is certain, and trains what it asks for.
class ProphecyTest : public ModeRunTest<ProphecyDataManager> {
 protected:
  ProphecyTest()
      : ModeRunTest(43, [](ProphecyDataManager& data) -> std::optional<StageResult> {
          const bool isCertain = data.CharacteristicCheatId() != MissionCharaId::none;
          // The first five disclosures are worth a turn in whatever condition; later ones only
          // when the condition is VeryGood.
          const bool isWorthIt =
              data.GetDisclosureNum(BestForm(data)) < 5 || data.Condition() == ConditionType::VeryGood;
          if (!isCertain && isWorthIt && data.Stamina() >= 60)
            return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecRead(BestForm(data)); });
          // Comes after the reading, so training is chosen only in turns without one, and only
          // while a known minimum is still missed.
          if (const auto param = MostWanted(data)) return Stages::ExecCommu(data, *param);
          return {};
        }) {}

  // Whether the run heads for that form, in per cent.
  int Worth(ProphecyDataManager& data) override { return data.GetCurrentKakuseiId() == BestForm(data) ? 100 : 0; }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Prophecy, WholeRuns, ProphecyTest);

TEST_F(ProphecyTest, ReadingsDiscloseAllThatAFormAsksFor) {
  ProphecyDataManager data;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(43);
  data.StartRun(setup);
  // Nothing below names this object, so it works by being alive: it has to stay in scope until the
  // last roll of the test.
  const RandomManager::Source dice([](int) { return 0; });  // nothing fails, and the first is drawn
  const MissionCharaId form = BestForm(data);
  const auto read = [&](ConditionType condition) {
    data.SetStamina(50);
    data.SetCondition(condition);
    return data.ExecRead(form);
  };

  // Each reading starts from a stamina of 50, so the 40 left afterwards show a cost of 10.
  EXPECT_EQ(read(ConditionType::Normal)[1].type, NoticeType::SpecialCommand);
  EXPECT_EQ(data.Stamina(), 40);
  read(ConditionType::VeryGood);
  read(ConditionType::VeryGood);
  using enum ParamType;
  EXPECT_EQ(data.GetDisclosureParamList(form), (std::vector{Passion, Happy, Cool, Pride, Relax}));

  data.DebugForceCurrentCharacteristic({});  // so that the form can't become certain
  // Ten readings are enough to disclose the rest: the five parameters and one entry for each
  // characteristic term. One more then has nothing to add and reports 0.
  for (int i = 0; i < 10; ++i) read(ConditionType::Normal);
  const size_t terms = store.mission_character_characteristic_terms_table->GetInfoList(form).size();
  EXPECT_EQ(data.GetDisclosureNum(form), int(5 + terms));
  EXPECT_EQ(read(ConditionType::Normal)[0].value2, 0);

  // The condition Cold makes the reading fail in spite of the dice, and stamina goes up from 50 to
  // 65 instead of down.
  EXPECT_EQ(read(ConditionType::Cold)[0].value1, int(ProphecyNoticeType::Failed));
  EXPECT_EQ(data.Stamina(), 65);

  data.DebugForceCurrentCharacteristic(
      {CharacteristicId(26), CharacteristicId(27), CharacteristicId(28), CharacteristicId(29), CharacteristicId(30)});
  EXPECT_EQ(read(ConditionType::VeryGood)[0].value1, int(ProphecyNoticeType::BigSuccessAndCheat));
  EXPECT_EQ(data.CharacteristicCheatId(), form);
  EXPECT_GE(data.CalcKakuseiScore(form), data.CalcKakuseiParamScore(form) + 50);
  EXPECT_EQ(data.GetMissionIdList().front(), form);

  // Nothing else is promised while another form would win.
  const auto& ranges = store.mission_character_terms_table->GetInfo(form);
  // Lifts the parameters to the form's minimum or to 500, whichever is more, so that they can't
  // hold the form back and only characteristics decide between it and its rivals.
  for (const ParamType param : IkuseiUtil::ParamTypeList)
    data.DebugForceCurrentParam(param, std::max(ranges.p_min[size_t(param) - 1], 500));
  data.DebugForceCurrentCharacteristic({});
  EXPECT_EQ(data.GetCheatPercent(), 99);
  std::vector<CharacteristicId> wanted;
  // The certain form was just seen at the front of the list, so dropping one element leaves the
  // others. The strongest of them by parameters is the likeliest to overtake it.
  const MissionCharaId rival = std::ranges::max(data.GetMissionIdList() | std::views::drop(1), {},
                                                [&](MissionCharaId id) { return data.CalcKakuseiParamScore(id); });
  for (const auto& term : store.mission_character_characteristic_terms_table->GetInfoList(rival))
    if (KakuseiTerms::IsWanted(term)) wanted.push_back(term.characteristic_id);
  // With the characteristics that the rival wants, the rival becomes the current form, and the
  // percentage for the certain one falls from 99 to 80.
  data.DebugForceCurrentCharacteristic(wanted);
  EXPECT_EQ(data.GetCurrentKakuseiId(), rival);
  EXPECT_EQ(data.GetCheatPercent(), 80);
}

}  // namespace
}  // namespace Ikusei::Prophecy
