/*
 * Plays the hospitality mode, where guests can be entertained while the mood lies in a target
 * range, and each brings an effect of its own. Entertain chooses the guest for the whole-run
 * suite. SetUp starts a run and passes one stage, after which guests are there. The tests then
 * serve guests directly with ExecOmotenashi and use NextTurn to let effects run out, without
 * playing the rest of a turn.
 */
#include "training/modes/hospitality/omotenashi_data_manager.h"

#include "data/training/random_manager.h"
#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Hospitality {
namespace {

// Entertains whoever brings most; some guests aren't worth a turn.
std::optional<StageResult> Entertain(OmotenashiDataManager& data) {
  using enum Treat;
  if (!data.IsInsideTargetRange()) return {};
  // The order of the kinds is the order of preference: the outer loop goes through kinds, so a
  // guest of an earlier kind wins wherever it stands in the list. A kind that isn't named is
  // passed over.
  for (const Treat treat : {Param, LastingParam, CommuLevel, SecondCommuLevel, GreatSuccess, Condition, QuietLevel})
    for (const CharaId guest : data.GetTargetCharacter())
      if (GuestOf(guest).treat == treat && data.CanExec(guest))
        return Stages::ExecSpecial(data, true, [&] { return data.ExecOmotenashi(guest, 1); });
  return {};
}

class HospitalityTest : public ModeRunTest<OmotenashiDataManager> {
 protected:
  HospitalityTest() : ModeRunTest(58, Entertain) {}

  void SetUp() override {
    ModeRunTest::SetUp();
    RunSetup setup = SampleSetup(1);
    setup.resin_id = ResinId(58);
    data.StartRun(setup);
    NextTurn();
  }

  // The common part of the stage is replaced by an empty step, so only the mode's own work at a
  // turn's start is done.
  void NextTurn() {
    data.AtStage(ComebackTimingType::OnStartActionSelect, [] { return StageResult(); });
  }

  OmotenashiDataManager data;
  const ModeConstants constant{SpecialCommandId::Omotenashi};
};

INSTANTIATE_TYPED_TEST_SUITE_P(Hospitality, WholeRuns, HospitalityTest);

TEST_F(HospitalityTest, GuestsComeAsOftenAsTheyLike) {
  std::map<CharaId, int> served;
  for (int i = 0; i < 200; ++i) {
    const std::vector<CharaId> guests = data.GetTargetCharacter();
    ASSERT_FALSE(guests.empty());
    ASSERT_LE(guests.size(), 5u);
    EXPECT_EQ(std::ranges::count(guests, data.MainCharacterCharaId), 0);
    // Goes round through the places of the list, as its length changes between one and five.
    const CharaId guest = guests[size_t(i) % guests.size()];
    ++served[guest];
    data.ExecOmotenashi(guest, 1);
  }
  EXPECT_EQ(data.CommandLevel(), OmotenashiDataManager::maxCommandLevel);
  for (const auto& [guest, count] : served) {
    const Treat treat = GuestOf(guest).treat;
    // Guests of these three kinds may come again and again, which keeps the list from running
    // empty over 200 services; the others come twice at most.
    if (treat != Treat::QuietLevel && treat != Treat::LivelyLevel && treat != Treat::Stamina)
      EXPECT_LE(count, 2) << int(guest);
  }
}

TEST_F(HospitalityTest, ALevelNarrowsEachRangeWithinTheFormerOne) {
  const auto width = [this] { return data.GetTargetMood().upper - data.GetTargetMood().lower; };
  EXPECT_EQ(width(), 30);
  while (data.CommandLevel() < OmotenashiDataManager::maxCommandLevel) {
    data.ExecOmotenashi(data.GetTargetCharacter().front(), 1);
    // Level 2 gives 26 and level 3 gives 21. The first level is left out because its width is 30,
    // where the formula would give 31.
    if (data.CommandLevel() > 1) EXPECT_EQ(width(), 36 - 5 * data.CommandLevel());
    // However the range is placed, it has to stay within the scale of the mood from -100 to 100.
    EXPECT_LE(data.GetTargetMood().upper, 100);
    EXPECT_GE(data.GetTargetMood().lower, -100);
  }
}

TEST_F(HospitalityTest, WhatAGuestBringsLastsForItsTurns) {
  const int usual = data.GetCorrectionCommuBigSuccess(), bonus = data.GetBonusNum(CharaId(14));
  data.ExecOmotenashi(CharaId(14));
  int turns = 0;
  // Counts the turn starts after which the effect still holds; the first one that brings back the
  // usual value isn't counted.
  for (NextTurn(); data.GetCorrectionCommuBigSuccess() != usual; NextTurn()) ++turns;
  EXPECT_EQ(turns, bonus);

  data.ExecOmotenashi(CharaId(10));
  EXPECT_EQ(data.Condition(), ConditionType::VeryGood);
  // While this guest's effect lasts, the condition can't change by chance at a turn's start.
  EXPECT_EQ(data.GetChangeConditionProbTurnStart(), 0);
  // An injury set from outside ends that effect: the condition may change again and no effect is
  // left in the list.
  data.SetCondition(ConditionType::Injury);
  EXPECT_TRUE(data.CanChangeIkuGetCondition());
  EXPECT_TRUE(data.GetActivatedEffectList().empty());

  // Both numbers are read before the guest is served, since the effect counts at once, without a
  // new turn.
  const int passion = data.GetCommuEffectParam(ParamType::Passion).passionVal, more = data.GetBonusNum(CharaId(4));
  data.ExecOmotenashi(CharaId(4));
  EXPECT_EQ(data.GetCommuEffectParam(ParamType::Passion).passionVal, passion + more);
}

}  // namespace
}  // namespace Ikusei::Hospitality
