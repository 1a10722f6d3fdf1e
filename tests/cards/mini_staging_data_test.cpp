/*
 * Checks how staging data for small figures is looked up and parsed, and how an instantiated
 * effect is layered. The parsing tests feed damaged text to see how much survives: single values
 * in one format, leading entries in another, nothing in a third. The last test builds a small
 * effect tree in the fixture's world and reads the draw orders of its copies.
 */
#include "engine/particles/particles.h"
#include "figures/mini/cut_in_motion.h"
#include "figures/mini/mini_chara_util.h"
#include "tests/resources/game_test.h"

namespace {

using namespace MiniCharaUtil;
using Manager::Rarity;
using testing::IsEmpty;
using testing::SizeIs;

using MiniStagingDataTest = GameTest;

TEST_F(MiniStagingDataTest, ATeamAttackGoesByCharacterAndRarity) {
  const struct {
    int chara;
    Rarity rarity;
    // Empty strings are expected where a character and rarity have no team attack.
    std::string_view charge, move;
  } cases[] = {{1, Rarity::r, "n_r_charge", "n_r_move"},
               {1, Rarity::sr, "sr_ssr_charge", "sr_ssr_move"},
               {4, Rarity::r, "r_charge", "n_r_move"},
               {10, Rarity::ssr, "ssr_charge", "sr_ssr_move"},
               {20, Rarity::sr, "sr_charge", "sr_move"},
               {22, Rarity::n, "", ""},
               {5, Rarity::none, "", ""}};
  for (const auto& [chara, rarity, charge, move] : cases) {
    EXPECT_EQ(TeamAttackEnding(CharaId(chara), rarity, true), charge) << chara;
    EXPECT_EQ(TeamAttackEnding(CharaId(chara), rarity, false), move) << chara;
  }
}

TEST_F(MiniStagingDataTest, EachValueOfAnAttackFailsByItself) {
  // The quotes and the spaces around each # must be dropped. The fifth value is absent here, so
  // the move type falls back to Normal.
  const AttackParticle padded = ParseAttackParticle("\"0.5 # 1.25 # 0.25 # 2\"");
  EXPECT_EQ(padded.position, (Vec2{0.5f, 1.25f}));
  EXPECT_EQ(padded.moveType, NormalAttackMoveType::Normal);
  const AttackParticle garbled = ParseAttackParticle("0.5#x#0.25#2#1");
  EXPECT_FALSE(garbled.position);
  EXPECT_EQ(garbled.timing, (Vec2{0.25f, 2}));
  EXPECT_EQ(garbled.moveType, NormalAttackMoveType::Stop);
  EXPECT_FALSE(ParseAttackParticle("").timing);
}

TEST_F(MiniStagingDataTest, ACutInKeepsCameraMovesBeforeABadOneButNoFades) {
  AllowError("情報にエラーがあります");
  // The x spoils the third entry, so the sound fourth one is lost with it and two remain.
  const auto moves = Mission::GetCutInPositionInfo("0#1#2#10#1 @ 30#3#4#5#6@60#3#x#5#6@90#0#0#1#1");
  ASSERT_THAT(moves, SizeIs(2));
  EXPECT_EQ(moves[1].pos, (Vec2{3, 4}));
  EXPECT_EQ(moves[1].ease, Ease::OutQuad);
  EXPECT_THAT(Mission::GetCutInSizeInfo("0#1#2"), IsEmpty());
  EXPECT_THAT(Mission::GetAuraFadeInfo("10#255@40#0"), SizeIs(2));
  EXPECT_THAT(Mission::GetAuraFadeInfo("10#255@40"), IsEmpty());
}

TEST_F(MiniStagingDataTest, AnEffectMakesRoomForAFigureOfManyGroups) {
  auto& behind = Object::Create("Effect", &world.Templates()).Add<Particles>();
  behind.SetOrder(19);
  Object::Create("Front", &behind.object).Add<Particles>().SetOrder(20);
  // Both copies move from 19 to 22, by the offset of 3. Front goes from 20 to 23 with 19 groups,
  // but to 38 with 20, which is 15 further.
  for (const auto& [groups, front] : {std::pair(19, 23), {20, 38}}) {
    const Particles& copy = *InstantiateParticle(&behind, world.Scene(), 3, groups);
    EXPECT_FALSE(copy.object.IsActive());
    EXPECT_EQ(copy.Order(), 22);
    EXPECT_EQ(copy.object.Find("Front")->Get<Particles>()->Order(), front);
  }
}

}  // namespace
