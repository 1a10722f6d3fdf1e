/*
 * Turns room types, skills and blessings into the Japanese texts that the player reads. GetText
 * words what has just happened in a room, for the banner; the two forms of GetDetailText explain a
 * room or a skill in general. Skill rooms share one table of phrases, while the other rooms are
 * worded in a switch. The functions keep no state: all figures come from the caller or from the
 * constants.
 */
#include "caulis/dungeon/rooms/cutin_data.h"

#include "caulis/dungeon/rules/dungeon_map.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "util/debug.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using enum CaulisRoomType;
using StringExtension::ToPink;

namespace {

// The first three phrases make the banner of a skill room, title names the tile, before and after
// enclose the value of a skill, and upgrade and percent enclose the gain for each room of that
// kind.
struct SkillTexts {
  std::string_view room, effect, sign, title, before, after, upgrade, percent;
};
// The rows must stand in the order of CaulisSkillType, whose first skill has the value 1.
constexpr SkillTexts skillTexts[] = {
    {"攻撃スキルマス", "攻撃力　", "+", "攻撃力UP", "魔法使いたちの攻撃力が", "％UPする", "魔法使いたちの攻撃力が",
     "%ずつUPする"},
    {"防御スキルマス", "受けるダメージ　", "-", "防御UP", "魔法使いたちの防御力を",
     "%アップし、厄災からのダメージを下げる", "魔法使いたちへのダメージが", "%ずつDOWNする"},
    {"回避スキルマス", "回避率　", "+", "回避UP", "厄災の攻撃を回避する確率が", "％UPする",
     "厄災の攻撃を回避する確率が", "%ずつUPする"},
    {"命中スキルマス", "命中率　", "+", "命中UP", "魔法使いたちの攻撃が厄災に命中する確率が", "％UPする",
     "魔法使いたちの攻撃が厄災に命中する確率が", "％ずつUPする"}};

// Value 1 is row 0. The value 0 would wrap to a huge index, so the type must be a real skill.
const SkillTexts& TextsOf(CaulisSkillType type) { return skillTexts[size_t(type) - 1]; }

std::string_view BlessingName(CaulisBeastBlessingType type) {
  using T = CaulisBeastBlessingBonusTable;
  switch (type) {
    case CaulisBeastBlessingType::JewelIncrease:
      return T::TypeBlessingName_JewelIncrease;
    case CaulisBeastBlessingType::ResonanceIncrease:
      return T::TypeBlessingName_ResonanceIncrease;
    case CaulisBeastBlessingType::CaulisKeyReturn:
      return T::TypeBlessingName_CaulisKeyReturn;
    default:
      throw std::out_of_range("an unknown blessing");
  }
}

// Anything that is neither key return nor jewels is worded as resonance. BlessingTexts calls
// BlessingName first, which throws on unknown types, so they don't get this far.
std::string BlessingEffect(CaulisBeastBlessingType type, float value) {
  if (type == CaulisBeastBlessingType::CaulisKeyReturn)
    return "試練の間クリア時に消費した\n" + ToPink(fmt::format("カウリスの鍵を{}%返却する", value));
  const bool isJewels = type == CaulisBeastBlessingType::JewelIncrease;
  return "試練の間での獲得" + ToPink(fmt::format("{}が{}％アップ", isJewels ? "ジュエル" : "共鳴度", value));
}

// Chooses between a new blessing, one that can't rise and one that has risen. A new one is tested
// first, so it is announced as new even if it is at the top level.
CutinTexts BlessingTexts(const CutinData& data) {
  const std::string name(BlessingName(data.blessingType));
  if (data.isNewBlessing)
    return {"魔獣の祝福マス", fmt::format("{} Lv.{}", name, data.newBlessLevel),
            fmt::format("{}\n\n{}から新しい祝福を受けた！", BlessingEffect(data.blessingType, data.newBlessValue),
                        data.beastName)};
  // A blessing given twice in a run doesn't rise again.
  if (data.isBlessLevelMax || data.newBlessValue <= data.preBlessValue)
    return {"魔獣の祝福マス",
            name + (data.isBlessLevelMax ? ToPink(" Lv.MAX") : fmt::format(" Lv.{}", data.newBlessLevel)),
            fmt::format("カウリスの塔は\n{}からの祝福で満ちている", data.beastName)};
  // Both values have one decimal place: a rise from 10 to 12.5 reads "10.0% → 12.5%".
  return {"魔獣の祝福マス",
          fmt::format("\n{} Lv.{}\n{:.1f}% → {}", name, data.newBlessLevel, data.preBlessValue,
                      ToPink(fmt::format("{:.1f}%", data.newBlessValue))),
          "\n\n祝福のLvが上がった！"};
}

std::string BeastHealText(const CutinData& data) {
  if (data.IsHealPartnerChara())
    return fmt::format("{}が{}のために\n体力を回復してくれた！", data.beastName, data.partnerCharaName);
  return fmt::format("{}が{}の力になろうと\n{}のHPを回復してくれた！", data.beastName, data.partnerCharaName,
                     data.targetCharaName);
}

}  // namespace

// The skillValue matters just in skill rooms and healValue just at the healing spring; recovery by
// the beast takes its figure from the data instead.
CutinTexts GetText(const CutinData& data, int skillValue, int healValue) {
  if (IsSkillRoom(data.roomType)) {
    const SkillTexts& texts = TextsOf(SkillOf(data.roomType));
    // The message drops the ending マス from the room's name, so 攻撃スキルマス becomes 攻撃スキル. The length
    // is taken in bytes from the literal itself, and every room name in the table must end with
    // it.
    return {std::string(texts.room), std::string(texts.effect) + ToPink(fmt::format("{}{}%", texts.sign, skillValue)),
            fmt::format("{}を獲得した！\n同じスキルを獲得すると効果値が増加していくよ！",
                        texts.room.substr(0, texts.room.size() - std::string_view("マス").size()))};
  }
  switch (data.roomType) {
    case heal:
      return {"回復の泉", "HP " + ToPink(fmt::format("＋{}% ", healValue)), "魔法使いたちのHPが回復した！"};
    case resurrection:
      return {"復活の魔法陣", data.resurrectionText, data.resurrectionDetail};
    case beast_contact:
      return {"ふれあいマス", "共鳴度 " + ToPink(fmt::format("+{}", data.interactionInfo.sympathy_exp)),
              data.interactionInfo.text};
    case beast_skill:
      return BlessingTexts(data);
    case sympathy_recovery:
      // The empty title makes PlayCutin hide the title's frame.
      return {"", data.targetCharaName + "のHP" + ToPink(fmt::format("＋{}%", data.healValue)), BeastHealText(data)};
    case sympathy_tresure:
      return {"", "宝箱 " + ToPink("GET!"), data.beastName + "が隠れていた\n宝箱を見つけてくれた！"};
    default:
      // An unexpected room is logged and yields empty texts, so the game goes on; GetDetailText
      // throws instead.
      Debug::LogError(fmt::format("異常な値です。{}", int(data.roomType)));
      return {};
  }
}

// Explains a room before it is entered. For an attack room, a skillValue of 5 ends in "5%ずつUPする";
// other rooms ignore that value. The beast's recovery and treasure events have no explanation here
// and throw, although GetText words them.
std::pair<std::string, std::string> GetDetailText(CaulisRoomType type, int skillValue,
                                                  const CaulisGlobalTable& constants) {
  if (IsSkillRoom(type)) {
    const SkillTexts& texts = TextsOf(SkillOf(type));
    return {std::string(texts.room), fmt::format("獲得するごとに、{}{}{}", texts.upgrade, skillValue, texts.percent)};
  }
  switch (type) {
    case none:
      return {"未設定", "未設定"};
    case start:
      return {"スタートマス", "魔法使いたちの冒険が始まる"};
    case little_break:
      return {"休憩マス", "特に効果はありません"};
    case battle:
      return {"バトルマス",
              "厄災とのバトルが発生する。\nリザルトで戦った分の共鳴度・ジュエル・賢者リーグ経験値を獲得できる"};
    case heal:
      return {"回復の泉", fmt::format("戦闘可能な魔法使い全員のHPを{}%回復する", constants.GetHealValue())};
    case resurrection:
      return {"復活の魔法陣", fmt::format("戦闘不能になっている魔法使い1人のHPを{}%回復する。\n"
                                          "戦闘不能の魔法使いがいない場合、魔法使い全員のHPを{}%回復する",
                                          constants.GetResurrectionHealValuePercentage(),
                                          constants.GetResurrectionAllHealValuePercentage())};
    case beast_contact:
      return {"ふれあいマス", "魔獣とのふれあいが発生する。\nリザルトでふれあいした分の共鳴度を獲得できる"};
    case tresure:
      return {"宝箱マス", "宝箱を1個獲得する。\nたまに宝箱ではなく罠が出現し、魔法使い1人がダメージを受ける場合がある"};
    case beast_skill:
      return {"魔獣の祝福マス", "魔獣がイベントに役立つ能力を与えてくれる"};
    default:
      throw std::out_of_range("a room that no map holds");
  }
}

std::string_view GetTileText(CaulisSkillType type) { return TextsOf(type).title; }

// The value stands between the two phrases: attack with 10 gives 魔法使いたちの攻撃力が10％UPする.
std::string GetDetailText(CaulisSkillType type, int value) {
  return fmt::format("{}{}{}", TextsOf(type).before, value, TextsOf(type).after);
}

}  // namespace CaulisEvent
