// The teas and sweets.
#include "training/modes/teaparty/teaparty_data_manager.h"

namespace Ikusei::Teaparty {

// The order of the table must follow TeaType, as the value is the index. A "{}" in a description
// is left for the constant named by bonus; the Herb tea has a fixed text, so its bonus stays -1.
const TeaInfo& GetTeaInfo(TeaType tea) {
  static constexpr std::array<TeaInfo, teaTypes> teas{{
      {"ストレートティー", "交流科目のレベル+{}\n（ランダム）",
       "茶葉を煎じただけのシンプルな紅茶。\n<color=#f65bb1>トライフル</color>と相性が良い", Tea1_Bonus},
      {"アイスティー", "交流科目のレベル+{}\n（ランダム）",
       "見た目にも涼しい、氷をいれた紅茶。\n<color=#f65bb1>ショートブレッド</color>と相性が良い", Tea2_Bonus},
      {"ハーブティー", "次のターンに行った\n交流科目のレベル+2",
       "ハーブの香りでリラックスできる紅茶。\n<color=#f65bb1>ミンスパイ</color>と相性が良い"},
      {"ブレンドティー", "次のターン、\n交流の効果+{}%アップ",
       "2種類の茶葉を配合したこだわりの紅茶。\n<color=#f65bb1>スコーン</color>と相性が良い", Tea4_Bonus},
      {"スペシャルティー", "3ターンの間、全パラメータの\n獲得時に+{}%のボーナス",
       "クリームをのせたスペシャルな紅茶。\n<color=#f65bb1>全てのお菓子</color>と相性が良い", Tea5_Bonus},
  }};
  static constexpr TeaInfo none{};
  // None is -1 and would become a huge index, for which at() throws, so it gets an entry with
  // empty texts instead.
  return tea == TeaType::None ? none : teas.at(size_t(tea));
}

const TeaItemInfo& GetTeaItemInfo(TeaItemType teaItem) {
  static constexpr std::array<TeaItemInfo, teaItemTypes> sweets{{
      {"トライフル",
       "層ごとに様々な食感が楽しめるケーキ。\n"
       "<color=#f65bb1>ストレートティー</color>、<color=#f65bb1>スペシャルティー</color>と相性が良い"},
      {"ショートブレッド",
       "口にいれるとほろほろと崩れるクッキー。\n"
       "<color=#f65bb1>アイスティー</color>、<color=#f65bb1>スペシャルティー</color>と相性が良い"},
      {"ミンスパイ",
       "三日月を象った小さなパイ。\n"
       "<color=#f65bb1>ハーブティー</color>、<color=#f65bb1>スペシャルティー</color>と相性が良い"},
      {"スコーン",
       "ジャムの乗ったさっくりとした焼き菓子。\n"
       "<color=#f65bb1>ブレンドティー</color>、<color=#f65bb1>スペシャルティー</color>と相性が良い"},
  }};
  static constexpr TeaItemInfo none{};
  return teaItem == TeaItemType::None ? none : sweets.at(size_t(teaItem));
}

// Each sweet matches one tea, in the same order, and also the Specialty tea.
bool IsMatching(TeaType tea, TeaItemType teaItem) {
  // Ice and Shortbread are both 1 and so match. Specialty is 4, a value that no sweet has, and
  // needs its own test. Without the check for None, an empty cup would match itself, -1 with -1.
  return teaItem != TeaItemType::None && (tea == TeaType::Specialty || int(tea) == int(teaItem));
}

}  // namespace Ikusei::Teaparty
