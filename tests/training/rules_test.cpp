/*
 * Checks the rules of a training run one at a time by calling the run's data directly and
 * comparing what comes back. A test shapes the run through its storage, constants and tables,
 * queues the coming die results in rolls, calls a rule, then reads the returned notices, the
 * changed storage or the sides noted in dice. Rolls are consumed in the order in which the rules
 * ask, so a rule that asks for one die more or fewer shifts what the next draw receives. Assigning
 * rolls anew drops any left over, and an empty queue keeps unrelated draws from succeeding.
 */
#include "tests/training/rules_test.h"

#include "data/mission/characteristic_table.h"
#include "data/training/motion_tables.h"
#include "tests/story/screenplays.h"
#include "training/rules/card_traits.h"
#include "training/rules/episode_script.h"
#include "training/rules/scores.h"
#include "training/rules/stages.h"
#include "training/sage_book/missed_form.h"

namespace Ikusei {
namespace {

using Condition = ConditionType;
using Effect = IkuEffectType;
using Notice = NoticeType;
using Manager::ItemUseType, Manager::IkuseiData::IkuTermType;
using testing::ElementsAre, testing::IsEmpty;

CharacteristicId Trait(int id) { return CharacteristicId(id); }

// ---- values and chance

TEST_F(RulesTest, ValuesAreRoundedDownAfterEachFactor) {
  // Rounding goes down, not toward zero: 5 times 1.5 is 7.5 and becomes 7, but -3 times 0.5 is
  // -1.5 and becomes -2.
  EXPECT_EQ((ParamValue{10, 0, 5, 3, 1} * 1.5f), (ParamValue{15, 0, 7, 4, 1}));
  EXPECT_EQ((ParamValue{3, -3} * 0.5f), (ParamValue{1, -2}));

  Join(Happy, Partner1);
  // As a float, 1.05 lies just under its decimal value, so 100 with a bonus of 5 ends at 104 and
  // not 105, while 1.25 is exact and turns 40 into 50. The 30 of Partner2 must leave no trace,
  // because only Partner1 has joined Happy.
  for (const auto [bonus, before, after] : {std::tuple(5, 100, 104), {25, 40, 50}}) {
    data.partnerCharacterCommuBonusDic[Partner1].happyVal = bonus;
    data.partnerCharacterCommuBonusDic[Partner2].happyVal = 30;
    ParamValue gains{before};
    data.CalcCommuEffectPartnerCharacterCoeff(gains, Happy);
    EXPECT_EQ(gains.passionVal, after);
  }
}

TEST_F(RulesTest, Dice) {
  EXPECT_THROW(RandomManager::RollDice(0), std::out_of_range);
  // A raw 32-bit value is accepted only below a multiple of the number of sides, so that no
  // remainder comes up more often than another. For 100 sides that limit is 4,294,967,200, which
  // is UINT32_MAX - 95 and the first value refused. With one side the limit is UINT32_MAX itself.
  EXPECT_TRUE(RandomManager::IsFairRoll(UINT32_MAX - 96, 100));
  EXPECT_FALSE(RandomManager::IsFairRoll(UINT32_MAX - 95, 100));
  EXPECT_FALSE(RandomManager::IsFairRoll(UINT32_MAX, 1));
  // A fractional chance is judged in steps of 1/100,000 of a percent: 1.5 becomes 150,000, so
  // 149,999 wins and 150,000 loses. A chance of 0 loses even on a 0.
  rolls = {0, 99, 149'999, 150'000};
  EXPECT_FALSE(RandomManager::Judge(0));
  EXPECT_TRUE(RandomManager::Judge(100));
  EXPECT_TRUE(RandomManager::Judge(1.5f));
  EXPECT_FALSE(RandomManager::Judge(1.5f));
  // Weights that add up to 0 have no winner and take no die, so the four calls of Judge account
  // for the four dice counted below.
  EXPECT_FALSE(RandomManager::Lottery(std::array{0, 0}));
  EXPECT_EQ(dice.size(), 4);
}

// ---- the character

TEST_F(RulesTest, GainsAreModifiedClampedAndRecorded) {
  const auto gain = [&](ParamType param, int value, bool isMemories = false) {
    data.AddCurrentParam(param, value, ParamUpType::Episode, true, isMemories);
    return run.paramHistoryDic[param][ParamUpType::Episode];
  };
  // A gain of 0 leaves no entry in the history, whereas a gain that the maximum cuts down to 0
  // does, as the second 50 below shows.
  EXPECT_THAT(gain(Cool, 0), IsEmpty());
  run.currentParam.coolVal = IkuseiUtil::MaxParamValue() - 10;
  gain(Cool, 50);
  // The history holds what was really added: from 10 below the maximum the first 50 counts as 10
  // and the second as 0.
  EXPECT_THAT(gain(Cool, 50), ElementsAre(10, 0));

  AddSkill(Effect::ParamGain, int(Happy), 10);
  // The parameter code 7 applies to Happy as well, and the two skills multiply one after the
  // other: 100 becomes 110, then 121.
  AddSkill(Effect::ParamGain, 7, 10);
  EXPECT_THAT(gain(Happy, 100), ElementsAre(121));
  AddItem(ItemEffectType::ParamGain, 1.2f);
  AddItem(ItemEffectType::ParamGain, 1.5f);
  EXPECT_THAT(gain(Pride, 100, true), ElementsAre(270));
}

TEST_F(RulesTest, TheLowestParameterIsDrawnOnlyAmongEquals) {
  // The parameters start level at 100, so a five-sided die decides and a 2 takes the third of
  // them. Once Cool alone is lowest nothing is drawn, which is why dice still holds a single 5 at
  // the end.
  rolls = {2};
  EXPECT_EQ(data.GetLowestParamType(), Relax);
  run.currentParam.coolVal = 99;
  EXPECT_EQ(data.GetLowestParamType(), Cool);
  EXPECT_THAT(dice, ElementsAre(5));
}

TEST_F(RulesTest, AGoodConditionLastsTwoTurnsAtLeast) {
  data.SetCondition(Condition::Good);
  // One roll is used per call. Even a 0 does not end the condition in the first two turns, a 20 is
  // not enough in the third, and a 39 ends it in the fourth. No PlusTurn is called, so the calls
  // themselves age the condition.
  rolls = {0, 0, 20, 39};
  for (int turn = 1; turn <= 3; ++turn) EXPECT_THAT(data.ChangeConditionTurnStart(), IsEmpty());
  EXPECT_THAT(data.ChangeConditionTurnStart(),
              ElementsAre(NoticeInfo(Notice::Condition, Condition::Good, Condition::Normal)));
}

TEST_F(RulesTest, AnInjuryHealsAfterTwoTurnsOrFiveSerialsByTheStamina) {
  struct Case {
    int hurtInTurn, part, turn, stamina, roll;
    bool heals;
  };
  data.InjuryRecoverCoeff = 50;
  // With a coefficient of 50 and a stamina of 40 the chance to heal is 50 * 40 / 100 = 20, so 19
  // heals and 20 does not. Within a part two turns must have passed. Across parts serials count:
  // hurt at 14, turn 3 of part 2 is serial 18 and too early, turn 4 is serial 19 and just enough.
  for (const Case c : {Case{3, 1, 4, 40, 0, false},
                       {3, 1, 5, 40, 19, true},
                       {3, 1, 5, 40, 20, false},
                       {3, 1, 5, 0, 0, false},
                       {14, 2, 3, 40, 0, false},
                       {14, 2, 4, 40, 0, true}}) {
    // The injury has to be set while the run stands in the turn it happens in, since the waiting
    // time is measured from there. Only then may the run move on to the turn under test.
    GoTo(1, c.hurtInTurn);
    data.SetCondition(Condition::Injury);
    GoTo(c.part, c.turn);
    data.SetStamina(c.stamina);
    rolls = {c.roll};
    data.RecoverConditionTurnStart();
    EXPECT_EQ(data.Condition() == Condition::Normal, c.heals) << c.part << "-" << c.turn << " " << c.roll;
  }
}

TEST_F(RulesTest, TurnsAndTheReport) {
  for (int turn = 2; turn <= 12; ++turn) data.PlusTurn();
  EXPECT_EQ(data.GetTurnRemainingNum(), 1);
  EXPECT_EQ(data.GetLastBGName(), "bg_hall_3");
  // This gain belongs to part 1 and must not show up in the report of part 2, whose third turn
  // holds only the two gains of 10 made further down.
  data.AddCurrentParam(Cool, 3, ParamUpType::Commu, false, false);
  data.StartNextPart(IkuPartId(2302));
  data.PlusTurn();
  data.PlusTurn();
  // Part 1 owns the serials 1 to 15 even though it was left in turn 12, so turn 3 of part 2 is 15
  // + 3 = 18.
  EXPECT_EQ(data.GetCurrentTurnSerialNumber(), 18);
  EXPECT_EQ(data.GetPartNumWithTurnSerialNumber(15), 1);
  EXPECT_EQ(data.GetPartNumWithTurnSerialNumber(16), 2);

  for (const int gain : {10, 10}) data.AddCurrentParam(Cool, gain, ParamUpType::Commu, false, false);
  data.AddEpisodeIkuGet("基礎パラ", "4", "-5");
  // Love stops at 100, so the 115 added here is reported as 100. The report has five places
  // although the run has three partners, and the unused ones read 0.
  data.AddPartnerCharacterLoveValue(Partner2, 115);
  const auto report = data.GetPartResultInfo();
  EXPECT_EQ(report.turn_count, 3);
  EXPECT_THAT(report.data_record.at(3).commu, ElementsAre(10, 10));
  EXPECT_THAT(report.data_record.at(3).story, ElementsAre(-5));
  EXPECT_THAT(report.partner_love, ElementsAre(0, 100, 0, 0, 0));
  EXPECT_EQ(report.support_conditions.size(), 3);
}

// What the end of a part brings is gained once.
TEST_F(RulesTest, ARunAtAClosedSpotGoesOnAtTheEndOfItsPart) {
  using enum ComebackTimingType;
  // A stage before the end of the part is replaced by OnEndPart, while a stage from the ending
  // itself is kept as saved, because starting the ending over would grant its gains again.
  for (const auto& [saved, next] : {std::pair(OnStartScenario, OnEndPart),
                                    {OnTheWayActionSelect, OnEndPart},
                                    {OnEndScenario, OnEndScenario},
                                    {ShowPartResult, ShowPartResult},
                                    {CallPartResultAPIAndEndFinish, CallPartResultAPIAndEndFinish}}) {
    data.ComebackTiming = saved;
    EXPECT_EQ(Stages::OnComeback(data, {data.CurrentPartID()}, true).stage, next) << int(saved);
  }
}

// ---- partners

TEST_F(RulesTest, TheChanceToJoin) {
  data.constants.Large_JoinCommuRate_Bonus = 5;
  data.constants.Large_JoinCommuRate_Random = 0.5;
  data.constants.Partner_FavorabilityEffect_2 = 1.2f;
  // The first roll feeds the chance and the second is judged against it. For a bonus of 20 the
  // chance is 20 + 5 + 0.5 * 60 = 55, and from a love of 30 on it is multiplied by 1.2 to 66. A
  // bonus of 9 no longer counts as large, hence the drop from 45 to 31, and 95 is cut off at 100.
  for (const auto [bonus, love, chance] :
       {std::tuple(20, 29, 55), {20, 30, 66}, {10, 0, 45}, {9, 0, 31}, {95, 0, 100}}) {
    data.partnerCharacterCommuBonusDic[Partner1].passionVal = bonus;
    data.SetPartnerCharacterLoveValue(Partner1, love);
    rolls = {60, 54};
    data.LotteryPartnerCharacterJoin();
    EXPECT_EQ(data.GetPartnerCharacterCommuJoinInfo(Passion, Partner1), (PartnerCommuJoinInfo{chance, chance > 54}));
  }
  // A partner with a cold is left out of the lottery altogether, so the entry goes back to its
  // default and keeps nothing of the last chance.
  data.SetPartnerCharacterCondition(Partner1, PartnerConditionType::Cold);
  data.LotteryPartnerCharacterJoin();
  EXPECT_EQ(data.GetPartnerCharacterCommuJoinInfo(Passion, Partner1), PartnerCommuJoinInfo());
}

TEST_F(RulesTest, ALoveSkillHelpsAllWhoJoinWithItsOwner) {
  const int love = data.GetCommuTableInfo(Cool).support_love;
  // The skill works only in a commu its owner has joined. Partner1 gets the plain love the first
  // time and love + 2 the second time, together with Partner3, which makes 2 * love + 2 against
  // love + 2.
  AddSkill(Effect::CommuLove, 2).possessionPartnerCharacter = Partner3;
  Join(Cool, Partner1);
  data.AddPartnerCharacterLoveValueAtCommu(Cool);
  Join(Cool, Partner3);
  data.AddPartnerCharacterLoveValueAtCommu(Cool);
  EXPECT_THAT(run.partnerCharacterLoveValues, ElementsAre(2 * love + 2, 0, love + 2, 0, 0));
  EXPECT_EQ(data.GetLogIconIndexByPartner(Partner3), 29);
}

TEST_F(RulesTest, AColdSpreadsAndHealsFromTheSecondTurnAfter) {
  // While the character has no cold there is nothing to pass on, and no die may be used up for it.
  EXPECT_EQ(data.LotteryPartnercharacterCatchColdAtCommu(), NoticeInfo());
  EXPECT_THAT(dice, IsEmpty());
  GoTo(1, 6);
  data.SetCondition(Condition::Cold);
  rolls = {29, 1};
  data.LotteryPartnercharacterCatchColdAtCommu();
  // RecoverConditionTurnStart also heals the character. Back at Normal, the character has nothing
  // to heal, and the single roll of each turn below is left for the partner.
  data.SetCondition(Condition::Normal);
  // Caught in turn 6, the cold stays in turn 7 even on a 0. From turn 8 on the chance is 70, so a
  // 70 fails there and a 69 heals in turn 9.
  for (const auto [roll, hasCold] : {std::pair(0, true), {70, true}, {69, false}}) {
    data.PlusTurn();
    rolls = {roll};
    data.RecoverConditionTurnStart();
    EXPECT_THAT(data.HasPartnerColdList(), ElementsAre(false, hasCold, false)) << roll;
  }
}

TEST_F(RulesTest, PartnersGiveAgainOnlyWhenTheyOfferNothingNew) {
  data.givenCharacteristics[Partner1] = {{{}, Trait(1), 25}};
  data.givenCharacteristics[Partner2] = {{{}, Trait(2), 25}};
  data.SetPartnerCharacterLoveValue(Partner2, 70);  // 25 times 1.5 counts as 37
  Join(Cool, Partner1);
  Join(Cool, Partner2);
  data.AddCharacteristic(Trait(1), false);
  const auto give = [&](std::deque<int> next) {
    rolls = std::move(next);
    return TypesOf(data.AddCharacteristicFromPartnerCharacterAtCommu(Cool));
  };
  // The chance of 37 is judged on the same fine scale as in the Dice test, where it stands for
  // 3,700,000. That roll is the first to fail, and one less succeeds.
  EXPECT_THAT(give({0, 3'700'000}), IsEmpty());
  EXPECT_THAT(give({0, 3'699'999}), testing::Contains(Notice::Characteristic));
  // Both offers are known by now, so a partner repeats one and it turns into a parameter gain,
  // seen as the 3 added to Passion below.
  EXPECT_THAT(give({0}),
              ElementsAre(Notice::MoveLeftMainCharacter, Notice::ShowPartnerCharacter, Notice::PlayVoice,
                          Notice::CharaSpeak, Notice::WaitTouchOrTime, Notice::ParamByDuplicationCharacteristic,
                          Notice::WaitTouch, Notice::HidePartnerCharacter, Notice::MoveCenterMainCharacter));
  EXPECT_EQ(data.GetCurrentParam(Passion), 103);
}

TEST_F(RulesTest, NobodyGivesACharacteristicBeforeItsStart) {
  Z8MasterData::Sheet rows;
  // Of the forty rows only the first has an empty start and is open from the beginning. The others
  // start far in the future, so whatever is given has to be Trait(1), and a direct
  // AddCharacteristic of another one is refused with an empty notice.
  for (int id = 1; id <= 40; ++id)
    rows.push_back(
        {std::to_string(id), "1", "", "", "1", "1", "0", "1", "0", "", "0", id == 1 ? "" : "2098/1/1 4:00:00"});
  Fill(store.characteristic_table, rows);
  for (const ParamType commu : IkuseiUtil::ParamTypeList) {
    rolls = {0};
    EXPECT_LE(data.AddCharacteristicFromCommu(commu, CommuResultType::GreatSuccess).value1, 1);
  }
  for (const CardId card : {CardId(2), CardId(3), CardId(48)})
    for (const auto& gift : GiftsOf(card, 60)) EXPECT_EQ(gift.tokusei_id, Trait(1));
  EXPECT_EQ(data.AddCharacteristic(Trait(2), false).type, Notice::None);
}

// ---- commus and rest

TEST_F(RulesTest, TheOddsOfACommu) {
  data.commuTableInfoDic[Cool].miss_factor = 50;
  // Misses begin below the stamina given by miss_factor and grow evenly down to 0: with a factor
  // of 50, a stamina of 25 gives (50 - 25) / 50, or 50 percent. The condition then moves that to
  // 25 or 75.
  for (const auto [stamina, condition, miss] : {std::tuple(50, Condition::Normal, 0),
                                                {0, Condition::Normal, 100},
                                                {80, Condition::Normal, 0},
                                                {25, Condition::Normal, 50},
                                                {25, Condition::VeryGood, 25},
                                                {25, Condition::Injury, 75}}) {
    data.SetStamina(stamina);
    data.SetCondition(condition);
    EXPECT_EQ(data.GetCommuMissProb(Cool), miss) << stamina;
  }
  data.SetCondition(Condition::Normal);
  // The chance rises with the number of turns entered and not with the turn number, so resizing
  // the list is enough to move it. It goes up at the 9th and the 39th entry and stays at 18 from
  // there.
  for (const auto [turnsEntered, great] : {std::pair(8, 9), {9, 12}, {38, 15}, {39, 18}, {60, 18}}) {
    run.elapsedTurnSerialNoList.resize(size_t(turnsEntered));
    EXPECT_EQ(data.GetCommuGreatSuccessProb(Cool), great) << turnsEntered;
  }
}

TEST_F(RulesTest, ACommuSucceedsOrFails) {
  CommuRow& row = data.commuTableInfoDic[Cool];
  row.stamina = -20, row.param4 = 40, row.param5 = 0, row.miss_factor = row.injury_factor = 100;
  Notices notices = data.ExecCommu(Cool);
  EXPECT_THAT(TypesOf(notices), ElementsAre(Notice::CommuResult, Notice::SetCommuParamGetParticle, Notice::ParamAtCommu,
                                            Notice::CommuResultPartner, Notice::Stamina));
  // The notice packs the value before and after into one number, before * 10,000 + after: 100 and
  // 140 make 1,000,140.
  EXPECT_EQ(notices.at(2).value4, 100'0140);

  // Stamina is down to 80, so against a factor of 100 the chance to miss is 20. The 99 gets past
  // it, and the 0 then makes a great success, which raises the gain of 40 to 60 and brings a
  // characteristic.
  rolls = {99, 0};
  EXPECT_THAT(TypesOf(data.ExecCommu(Cool)), testing::Contains(Notice::Characteristic));
  EXPECT_EQ(data.GetCurrentParam(Cool), 200);

  // The first 0 now means a miss and the second an injury. A miss still costs the full 20 of
  // stamina but adds nothing to Cool.
  rolls = {0, 0};
  notices = data.ExecCommu(Cool);
  EXPECT_EQ(notices.at(2), NoticeInfo(Notice::Stamina, 60, 40, 0, 1));
  EXPECT_EQ(notices.back(), NoticeInfo(Notice::Condition, Condition::Normal, Condition::Injury));

  // The item more than covers the cost of 20, and the surplus is not paid out: stamina stays at 40
  // instead of rising to 45.
  AddItem(ItemEffectType::CommuStamina, 25);
  data.constants.Injured_CommuEffect = 20;
  EXPECT_EQ(data.GetShowCommuEffectParam(Cool).coolVal, 2);
  data.ExecCommu(Cool);
  EXPECT_EQ(std::pair(data.GetCurrentParam(Cool), data.Stamina()), std::pair(202, 40));
}

TEST_F(RulesTest, StaminaByTheNumberOfPartnersComesAfterTheCost) {
  SkillInfo& skill = AddSkill(Effect::StaminaByJoinNum, 0);
  skill.effectList[0].value1_array = {4, 9};
  // The codes pair up with value1_array by position, so one partner would give 4 and three give 9.
  skill.termList = {{.term_type = IkuTermType::JoinNum, .code = {1, 3}}};
  for (const PartnerType partner : {Partner1, Partner2, Partner3}) Join(Cool, partner);
  AddSkill(Effect::Stamina, -5, 0, Timing::before_action_report);
  data.commuTableInfoDic[Cool].stamina = -20;
  Notices notices = Stages::ExecCommu(data, Cool).notices;
  std::erase_if(notices, [](const NoticeInfo& notice) { return notice.type != Notice::Stamina; });
  // The order matters as much as the sums: the skill before the report takes 5, then the commu
  // costs 20, and only then do the joined partners give back 9.
  EXPECT_THAT(notices, ElementsAre(NoticeInfo(Notice::Stamina, 100, 95), NoticeInfo(Notice::Stamina, 95, 75),
                                   NoticeInfo(Notice::Stamina, 75, 84)));
}

TEST_F(RulesTest, CommuLevelsStopAtFive) {
  // Experience per commu is set to exactly what a level needs, so one call means one level. At
  // level 5 the call returns an empty notice, and so does lowering the level, though that does
  // take effect.
  data.constants.CommuEXP = data.constants.CommuLevel_NeedEXP;
  for (int level = 2; level <= 5; ++level)
    EXPECT_EQ(data.AddCommuExp(Cool), NoticeInfo(Notice::CommuLevel, Cool, level));
  EXPECT_EQ(data.AddCommuExp(Cool), NoticeInfo());
  EXPECT_EQ(data.AddCommuLevel(Cool, -2), NoticeInfo());
  EXPECT_EQ(data.GetCommuLevel(Cool), 3);
}

TEST_F(RulesTest, Rests) {
  using enum RestResult;
  // A rate of 20 gives 0 to 19 to the large success, the next 50 to the middle one and the rest to
  // the small one. A negative rate splits evenly between large and middle and leaves no small
  // success.
  for (const auto [rate, roll, result] : {std::tuple(20, 19, LargeSuccess),
                                          {20, 20, MiddleSuccess},
                                          {20, 69, MiddleSuccess},
                                          {20, 70, SmallSuccess},
                                          {-1, 49, LargeSuccess},
                                          {-1, 99, MiddleSuccess}}) {
    rolls = {roll};
    EXPECT_EQ(data.RandomRestResult(rate), result) << rate << " " << roll;
  }
  data.SetStamina(10);
  AddItem(ItemEffectType::RestFactor, 1.5);
  const Notices notices = data.ExecRest();
  EXPECT_THAT(TypesOf(notices),
              ElementsAre(Notice::SetMainCharaMotion, Notice::CharaSpeak, Notice::WaitTouch, Notice::SetMainCharaMotion,
                          Notice::CharaSpeak, Notice::WaitTouch, Notice::Text, Notice::ColorText,
                          Notice::SetMainCharaMotion, Notice::WaitTouchOrTime, Notice::Stamina));
  // The 45 regained are 1.5 times a rest of 30.
  EXPECT_EQ(notices.back(), NoticeInfo(Notice::Stamina, 10, 55, 1));
  EXPECT_THAT(data.ExecCommuForceRest(), ElementsAre(Notice::CommuForceRestEpisode, Notice::ShowMainCharacter,
                                                     NoticeInfo(Notice::Stamina, 55, 100, 1)));
}

// ---- skills

TEST_F(RulesTest, ASkillActsThroughItsPeriodWithOneCutInAndKeepsItsLimit) {
  // The skill fires once and then lasts three turns, adding 5 in each, with a cut-in only at the
  // start. In the fourth turn the limit of 1 keeps it from firing again.
  SkillInfo& skill = AddSkill(Effect::Param, int(Cool), 5);
  skill.data.turn = 3, skill.data.limit = 1;
  std::vector<std::pair<int, size_t>> turns;
  for (int turn = 1; turn <= 4; ++turn) {
    data.SetCurrentTiming(Timing::turn_start);
    data.ActivateSkill();
    turns.emplace_back(data.GetCurrentParam(Cool), data.CheckSkillCutin().size());
    data.ResetActivatableSkill();
  }
  EXPECT_THAT(turns, ElementsAre(std::pair(105, 1), std::pair(110, 0), std::pair(115, 0), std::pair(115, 0)));
}

TEST_F(RulesTest, ASkillHasOneLotteryATurn) {
  AddSkill(Effect::Stamina, -5).data.probability = 50;
  AddSkill(Effect::Stamina, -20).data.probability = 50;
  AddSkill(Effect::MissChance, 1);
  data.SetCurrentTiming(Timing::turn_start);
  rolls = {49, 50};
  data.ActivateSkill();
  data.ActivateSkill();
  // The outcome of the draw is kept for the second call: the winner takes 5 again, 100 to 95 to
  // 90, and the loser stays out without another roll. The skill with a chance of 100 uses no die.
  EXPECT_EQ(data.Stamina(), 90);
  EXPECT_EQ(dice.size(), 2);
}

TEST_F(RulesTest, TheGainsOfSkillsShareANotice) {
  for (const int param : {1, 2, 4, 7}) AddSkill(Effect::Param, param, 5);
  data.SetCurrentTiming(Timing::turn_start);
  const Notices notices = data.ActivateSkill();
  // The skills for single parameters are merged into one notice, and the one with code 7, which
  // raises all five, gets its own. The values in the first notice therefore stop at 105, while the
  // final ones include both.
  ASSERT_THAT(TypesOf(notices), ElementsAre(Notice::ParamMultiple, Notice::ParamAtCommu));
  EXPECT_EQ(IkuseiUtil::ConvertCommuParamChange(notices[0]),
            std::pair(ParamValue{100, 100, 100, 100, 100}, ParamValue{105, 105, 100, 105, 100}));
  EXPECT_EQ(data.GetCurrentParam(), (ParamValue{110, 110, 105, 110, 105}));
}

TEST_F(RulesTest, TheTermsOfSkills) {
  using enum IkuTermType;
  using Key = IkuKeyParamType;
  GoTo(1, 4);
  data.SetPartnerCharacterLoveValue(Partner1, 30);
  // Turn takes its upper bound before its lower one: in turn 4, 10 and 4 hold, while 4 and 10 or
  // 10 and 5 do not. Match needs only one pair to fit: 100 is outside 0 to 99 but inside 100 to
  // 100, and a pair without its lower bound does not count. NoMatch without bounds is false, not
  // true for want of a counterexample. Love includes its bounds, Spot finds the run's 23, and
  // JoinNum fails because nobody has joined.
  const std::pair<SkillTerm, bool> cases[] = {
      {{{}, 0, Turn, {}, {1}, {10}, {4}}, true},
      {{{}, 0, Turn, {}, {1}, {4}, {10}}, false},
      {{{}, 0, Turn, {}, {1}, {10}, {5}}, false},
      {{{}, 0, Match, Key::parameter, {1, 2}, {0, 100}, {99, 100}}, true},
      {{{}, 0, Match, Key::parameter, {1, 2}, {0}, {99, 100}}, false},
      {{{}, 0, Match, Key::selection, {5}, {1}, {1}}, false},
      {{{}, 0, NoMatch, Key::stamina, {0}, {0}, {99}}, true},
      {{{}, 0, NoMatch, Key::stamina, {}, {}, {}}, false},
      {{{}, 0, Love, {}, {}, {30}, {49}}, true},
      {{{}, 0, Spot, {}, {3, 23}}, true},
      {{{}, 0, JoinNum, {}, {1, 3}}, false},
  };
  for (size_t i = 0; i < std::size(cases); ++i)
    EXPECT_EQ(data.CheckSkillTerm(cases[i].first, Partner1), cases[i].second) << i;
}

// ---- items

TEST_F(RulesTest, AStaminaItemIsRefusedAtFullStamina) {
  AddItem(ItemEffectType::Stamina, 30, ItemUseType::after_use);
  // A refused item only yields a text and stays unused, so the same number can be used again once
  // stamina has dropped.
  EXPECT_THAT(TypesOf(data.UseItem(1)), ElementsAre(Notice::Text));
  EXPECT_EQ(data.GetUnUseItemNum(), 1);
  data.SetStamina(50);
  EXPECT_THAT(data.UseItem(1), ElementsAre(NoticeInfo(Notice::Stamina, 50, 80)));
  EXPECT_THAT(data.GetItemStateList(), ElementsAre(ItemStateType::Used));
}

TEST_F(RulesTest, ATimedItemFiresUpToTheStepOfItsLastTurn) {
  data.SetStamina(10);
  auto& effect = AddItem(ItemEffectType::Stamina, 5, ItemUseType::after_use_on_special_turn).data;
  // The 2 is the number of turns the item works: 10 becomes 15, then 20, and the third turn adds
  // nothing.
  effect.key_value = 2, effect.trigger_type = int(Timing::before_action_2);
  data.UseItem(1);
  for (const int stamina : {15, 20, 20}) {
    Stages::OnStartActionSelect(data);
    EXPECT_EQ(data.Stamina(), stamina);
  }
}

TEST_F(RulesTest, AOneTimeItemWaitsUntilItsDrawSucceeds) {
  AddItem(ItemEffectType::GreatSuccessChance, 10, ItemUseType::after_use_one_time).data.key_prob = 50;
  data.UseItem(1);
  // The 50 fails against key_prob and leaves the item waiting, the 49 succeeds and adds 10 to the
  // 9, and afterwards the item is spent, so even a 0 changes nothing.
  rolls = {50, 49, 0};
  for (const int chance : {9, 19, 9}) EXPECT_EQ(data.GetCommuGreatSuccessProb(Cool), chance);
}

// ---- episodes

TEST_F(RulesTest, MainEpisodesAllPlayAndLeaveNoRoomForASubEpisode) {
  const auto row = [](int id, int last) {
    return EpisodeRow{
        .id = IkuEpiId(id), .lottery_rate = 1, .frame = IkuEpiFrame::all, .open_turn = 1, .close_turn = last};
  };
  data.scenarioMainEpi = {row(1, 1)}, data.resinMainEpi = {row(2, 1)};
  data.scenarioSubEpi = {row(3, 60)}, data.resinSubEpi = {row(4, 60)};
  EXPECT_THAT(data.GetCurrentFrameEpisode(IkuEpiFrame::before), ElementsAre(IkuEpiId(1), IkuEpiId(2)));
  EXPECT_THAT(dice, IsEmpty());

  // Both main rows close after turn 1, which frees the frame for a sub-episode in turn 2.
  data.PlusTurn();
  rolls = {0, 0, 1, 0, 0, 0, 1};
  EXPECT_THAT(data.GetCurrentFrameEpisode(IkuEpiFrame::before), ElementsAre(IkuEpiId(4)));
  EXPECT_THAT(data.GetCurrentFrameEpisode(IkuEpiFrame::after), IsEmpty());  // a limit of 0 allows one
}

TEST_F(RulesTest, WhatScriptsAskAndGive) {
  data.SetCurrentEpisodeId(IkuEpiId(6001));
  // The 3 is the answer that counts, and the 0 after it does not replace it. The branch is
  // numbered from zero and so is 2, while CheckEpisodeStatus compares with the 3 itself.
  for (const int chosen : {1, 3, 0}) data.AddEpisodeSelection(7, chosen);
  EXPECT_EQ(data.GetSelectedBranch("7"), 2);
  EXPECT_FALSE(data.GetSelectedBranch("8"));
  EXPECT_TRUE(data.CheckEpisodeStatus("7", "6001", "7", "3"));
  EXPECT_FALSE(data.CheckEpisodeStatus("2", "0", "0", "999"));

  EXPECT_EQ(data.AddEpisodeIkuGet("スタミナ", "", "-200"), NoticeInfo(Notice::Stamina, 100, 0));
  data.SetCondition(Condition::Good);
  EXPECT_EQ(data.AddEpisodeIkuGet("体調", "9", "").value2, int(Condition::Normal));
}

TEST_F(RulesTest, AScriptKnowsWhomItNeverAsked) {
  const story::StoryInfo story =
      StoryOf("? 左\n    ? パン\n    ? 本\n? 右\n[if answer 2 1]\n    パン\n[else]\n    なし", "iku_epi_1");
  EpisodeScript script(data, IkuEpiId(6001), story, ComebackTimingType::None);
  std::string said;
  while (script.Step()) {
    // Choosing the second answer skips the nested question, which is number 2. The later condition
    // on it must then take the else branch instead of waiting or matching by accident.
    if (script.Command().As<story::SelectionCommandType::Show>()) data.AddEpisodeSelection(1, 2);
    if (const auto* line = script.Command().As<story::Z8ChatCommandType::Show>()) said += line->chat;
  }
  EXPECT_EQ(said, "なし");
}

// ---- scores

TEST_F(RulesTest, CharacteristicsScoreAloneInSetsAndByRules) {
  Fill(store.characteristic_bonus_table, {{"1", "1", "1#6", "1000"}, {"2", "1", "1", "200"}, {"3", "1", "1#6#9", "7"}});
  Fill(store.characteristic_bonus_rule_table, {{"1", "1", "1#1", "1#1", "10000"}, {"2", "1", "1#4", "1#1", "5"}});
  for (const int id : {1, 6}) data.AddCharacteristic(Trait(id), false);
  // The two characteristics score 30 each, and the complete sets add 1000 and 200. The set that
  // also needs 9 adds nothing, and of the two rules only the first pays.
  EXPECT_EQ(run.characteristicScore, 30 + 30 + 1000 + 200 + 10'000);
  EXPECT_THAT((std::array{Combination(5, 2), Combination(2, 5), Combination(4, 0)}), ElementsAre(10, 0, 1));
}

TEST_F(RulesTest, HowWellAFormSuits) {
  const Manager::MissionCharacterTermsTable::Info ranges{.p_min = {100, 100, 0, 0, 0}, .p_max = {200, 200, 0, 0, 0}};
  KakuseiTerms::Characteristic wanted;
  wanted.request = 1, wanted.characteristic_id = Trait(1), wanted.point = 10;
  const KakuseiTerms terms{ranges, {&wanted, 1}};
  EXPECT_EQ(terms.Score({100, 200}, std::array{Trait(1)}), 200);
  // A range of 0 to 0 puts no demand on a parameter, so the 999 costs nothing. Below, 50 is half
  // the minimum and 400 twice the maximum, which brings the score from 101 down to 51.
  EXPECT_EQ(terms.Score({100, 200, 999}, {}), 101);
  EXPECT_EQ(terms.Score({50, 400}, {}), 51);

  using SageBookMissionCharacter::WhatIsMissing;
  EXPECT_EQ(WhatIsMissing(terms, {100, 200}, std::array{Trait(1)}), "");
  EXPECT_EQ(WhatIsMissing(terms, {50, 400}, {}), "パッションが不足、ハッピーが高すぎ、必要な特性があと1つ");
}

// ---- log, settings and voices

TEST_F(RulesTest, TheLogFillsBoxesOfThreeLinesAndKeepsFourTurns) {
  const auto texts = [&] {
    std::vector<std::string> all;
    for (const LogInfo& entry : data.log.GetLogs()) all.push_back(entry.type == LogType::Separator ? "-" : entry.text);
    return all;
  };
  // The 45 characters leave no room in the box, so the 16 that follow become an entry of their
  // own.
  const std::string full(45, 'a'), more(16, 'b');
  data.log.AddLogSeparator();
  data.log.AddLogSystemMessage(full, "", true, false);
  data.log.AddLogSystemMessage(more, "", false, false);
  data.log.AddLogSeparator();
  data.log.AddLogSeparator();
  data.log.AddLogCharaMessage("c", "ノア", false, {}, "");
  EXPECT_THAT(texts(), ElementsAre(full, "-", more, "c"));

  for (int turn = 2; turn <= 5; ++turn) {
    data.PlusTurn();
    data.log.AddLogSystemMessageOneBox(std::to_string(turn));
  }
  // The current turn counts among the four that are kept, so in turn 5 everything from turn 1
  // goes.
  data.log.RemoveLogElapsedTurn();
  EXPECT_THAT(texts(), ElementsAre("2", "3", "4", "5"));
}

TEST_F(RulesTest, SettingsOutliveTheRun) {
  data.settings.SetIkuseiSetting({.isImportanceRelax = true, .isImportancePride = true, .isSkipSubEpiScenario = true});
  RunSettings next;
  // A new object starts from defaults and sees what the run saved only after Load. With Relax and
  // Pride both marked as important, Relax is the one returned.
  EXPECT_EQ(next.AutoRestProb(), 30);
  next.Load();
  EXPECT_EQ(next.ImportantParam(), Relax);

  // The switch alone does not skip an episode that has not been read yet, and the saved choice for
  // sub-episodes does not reach a main one.
  next.IsSkip = true, next.currentEpisodeType = EpisodeType::SpotSub;
  EXPECT_FALSE(next.IsSkipCurrentEpisode());
  next.hasReadCurrentEpi = true;
  EXPECT_TRUE(next.IsSkipCurrentEpisode());
  EXPECT_FALSE(next.IsSkipScenario(EpisodeType::CharaMain));
}

TEST_F(RulesTest, AnAdultCardHasVoicesOfItsOwn) {
  Fill(store.iku_voice_ban_table, {{"48", "1", "voice_6_stamina_1", "other"}});
  // A voice named in the ban table is replaced by the table's entry as it stands, without the
  // adult suffix. An empty result means that no voice is played.
  for (const auto [plain, spoken] : {std::pair("voice_6_commu_success_3", "voice_6_commu_success_1_adult"),
                                     {"voice_6_interruption_1", "voice_6_interruption_1_adult"},
                                     {"voice_6_53_1", ""},
                                     {"voice_5_commu_success_3", "voice_5_commu_success_3_adult"},
                                     {"voice_6_stamina_1", "other"}})
    EXPECT_EQ(RunVoices::CheckSerifVoiceFileWithCard(CardId(48), plain), spoken);
}

}  // namespace
}  // namespace Ikusei
