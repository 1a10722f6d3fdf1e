/*
 * Checks how partner names are spread over two coloured lines: repeated names appear once, and a
 * break falls between names.
 */
#include "training/views/mode_partner_views.h"

#include <gtest/gtest.h>

namespace Ikusei {
namespace {

TEST(ModeBandTest, NamesBreakBehindTheOneThatPassesTheLimit) {
  const auto lines = [](const std::vector<std::string>& names) {
    std::vector<PartnerFace> partners;
    for (const std::string& name : names) partners.push_back({{}, name});
    return NamesOnTwoLines(partners, "#fff");
  };
  EXPECT_EQ(lines({"ミオリ", "テオ"}), "<color=#fff>ミオリ、テオ</color>\n<color=#fff></color>");
  const std::string ten = "一二三四五六七八九十";
  const std::string other = "十九八七六五四三二一";
  // Two names of ten characters leave room for another behind them, whereas ten and eleven in the
  // next case end the line.
  EXPECT_EQ(lines({ten, other, ten, "三"}), "<color=#fff>" + ten + "、" + other + "、三</color>\n<color=#fff></color>")
      << "two cards are of one character";
  EXPECT_EQ(lines({ten, ten + "一", "三", "四"}),
            "<color=#fff>" + ten + "、" + ten + "一、</color>\n<color=#fff>三、四</color>");
  // A single long name stays whole, and the empty second line keeps its colour tags.
  EXPECT_EQ(lines({ten + ten + ten}), "<color=#fff>" + ten + ten + ten + "</color>\n<color=#fff></color>");
}

}  // namespace
}  // namespace Ikusei
