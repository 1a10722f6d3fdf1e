/*
 * Keeps the characters who can be entertained in one constant table and answers questions about
 * them by searching it. The rules ask it for a guest's treat, parameter and text, and for the
 * guests who like a mood. A character has a single row, so the first match is the right one.
 */
#include "training/modes/hospitality/hospitality_guests.h"

namespace Ikusei::Hospitality {

using enum MoodType;

// In the order of the terminal's seats.
constexpr std::array guests{
    Guest{CharaId(1), VeryQuiet, Treat::QuietLevel, {}, "{}%の確率で\nおもてなしレベルがアップ"},
    Guest{CharaId(10), VeryQuiet, Treat::Condition, {}, "{}ターンの間体調が絶好調"},
    Guest{CharaId(14), VeryQuiet, Treat::GreatSuccess, {}, "{}ターンの間大成功率UP"},
    Guest{CharaId(13), VeryQuiet, Treat::QuietLove, {}, "パートナーの好感度+{}"},

    Guest{CharaId(20), SoQuiet, Treat::PartnerJoin, {}, "{}ターンの間\nパートナーの参加率アップ"},
    Guest{CharaId(4), SoQuiet, Treat::LastingParam, ParamType::Passion, "パッション交流を選んだとき、\nパッション+{}"},
    Guest{CharaId(9), SoQuiet, Treat::LastingParam, ParamType::Relax, "リラックス交流を選んだとき、\nリラックス+{}"},
    Guest{CharaId(5), SoQuiet, Treat::LastingParam, ParamType::Cool, "クール交流を選んだとき、\nクール+{}"},

    Guest{CharaId(2), Flat, Treat::Stamina, {}, "スタミナ+{}"},
    Guest{CharaId(7), Flat, Treat::Param, ParamType::Happy, "ハッピー+{}"},
    Guest{CharaId(18), Flat, Treat::Param, ParamType::Cool, "クール+{}"},
    Guest{CharaId(12), Flat, Treat::Param, ParamType::Pride, "プライド+{}"},

    Guest{CharaId(21), SoLively, Treat::AllParams, {}, "怪我のとき全パラメータ+{}"},
    Guest{CharaId(11), SoLively, Treat::LastingParam, ParamType::Pride, "プライド交流を選んだとき、\nプライド+{}"},
    Guest{CharaId(8), SoLively, Treat::Param, ParamType::Relax, "リラックス+{}"},
    Guest{CharaId(6), SoLively, Treat::Param, ParamType::Passion, "パッション+{}"},
    Guest{CharaId(16), SoLively, Treat::LastingParam, ParamType::Happy, "ハッピー交流を選んだとき、\nハッピー+{}"},

    Guest{CharaId(3), VeryLively, Treat::LivelyLevel, {}, "{}%の確率で\nおもてなしレベルがアップ"},
    Guest{CharaId(15), VeryLively, Treat::CommuLevel, {}, "交流レベル+{}"},
    Guest{CharaId(17), VeryLively, Treat::SecondCommuLevel, {}, "交流レベル+{}"},
    Guest{CharaId(19), VeryLively, Treat::LivelyLove, {}, "パートナーの好感度+{}"},
};

bool IsGuest(CharaId id) { return std::ranges::count(guests, id, &Guest::id) > 0; }

// Use IsGuest first for an id that may belong to someone who is just a partner. The reference
// points into the constant table and stays valid.
const Guest& GuestOf(CharaId id) {
  const auto guest = std::ranges::find(guests, id, &Guest::id);
  if (guest == guests.end()) throw std::out_of_range("this character is never a guest");
  return *guest;
}

// The ids keep the table's order, which is that of the seats. MoodType::None gives an empty list;
// the other moods give four guests, or five for SoLively.
std::vector<CharaId> GuestsOf(MoodType mood) {
  std::vector<CharaId> ids;
  for (const Guest& guest : guests)
    if (guest.mood == mood) ids.push_back(guest.id);
  return ids;
}

}  // namespace Ikusei::Hospitality
