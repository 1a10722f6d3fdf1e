#include "tools/content/stand_in.h"

#include <fmt/args.h>
#include <fmt/core.h>

namespace Content {

namespace {

struct Colours {
  std::string_view light, main, deep;
};
constexpr Colours palette[] = {{"#d8ecfb", "#9dcbf0", "#5f93c9"}, {"#fde0e7", "#f6b3c3", "#d0708a"},
                               {"#fdf0cf", "#f2d28b", "#b98f4b"}, {"#dff1e2", "#a9d3b4", "#62987a"},
                               {"#e9e2f6", "#c3b3e2", "#8774b5"}, {"#fde6d5", "#f5bf9a", "#c4805a"}};

// A star, a moon, a leaf, a gem and a flower, drawn around 0, 0 with a radius of 50.
constexpr std::string_view motifs[] = {
    "M0 -50 L14 -17 L49 -15 L22 8 L31 42 L0 23 L-31 42 L-22 8 L-49 -15 L-14 -17 Z",
    "M10 -48 A48 48 0 1 0 46 22 A40 40 0 1 1 10 -48 Z", "M-38 40 C-50 -10 -10 -48 44 -44 C48 8 12 48 -30 32 L14 -14 Z",
    "M-26 -40 H26 L48 -10 L0 46 L-48 -10 Z",
    "M0 -16 C-22 -58 22 -58 0 -16 C42 -46 58 -2 15 -5 C56 12 28 48 9 13 C18 58 -18 58 -9 13 C-28 48 -56 12 -15 -5 C-58 "
    "-2 -42 -46 0 -16 Z"};

constexpr std::string_view card = R"svg(
<defs><linearGradient id="face" x1="0" y1="0" x2="0" y2="1">
  <stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{main}"/>
</linearGradient></defs>
<rect x="0.5" y="0.5" width="{goldWidth}" height="{goldHeight}" rx="{round}" fill="#d9b56c"/>
<rect x="{edge}" y="{edge}" width="{faceWidth}" height="{faceHeight}" rx="{innerRound}"
  fill="url(#face)" stroke="#fffaf0" stroke-width="{line}"/>
<path d="{motif}" transform="translate({middle} {motifY}) scale({motifScale})"
  fill="#fffaf0" opacity=".85" stroke="{deep}" stroke-width="3" stroke-linejoin="round"/>
)svg";

constexpr std::string_view scenery = R"svg(
<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">
  <stop offset="0" stop-color="{main}"/><stop offset=".7" stop-color="{light}"/>
</linearGradient></defs>
<svg viewBox="0 0 100 100" preserveAspectRatio="none" width="{width}" height="{height}">
  <rect width="100" height="100" fill="url(#sky)"/>
  <path d="M0 68 C30 52 70 56 100 66 V100 H0 Z" fill="{main}" stroke="#fffaf0" stroke-width=".4"/>
  <path d="M0 80 C30 66 64 92 100 76 V100 H0 Z" fill="{deep}" opacity=".7" stroke="#fffaf0" stroke-width=".4"/>
</svg>
<path d="{motif}" transform="translate({moonX} {moonY}) scale(1.3)" fill="#fffaf0" opacity=".85"/>
)svg";

std::string Paint(std::string_view picture, std::string_view name, double width, double height) {
  const size_t chance = std::hash<std::string_view>()(name);
  const Colours& colours = palette[chance % std::size(palette)];
  const double shorter = std::min(width, height), edge = std::max(1.5, shorter * .03), round = shorter * .14;
  fmt::dynamic_format_arg_store<fmt::format_context> values;
  const auto set = [&](const char* key, const auto& value) { values.push_back(fmt::arg(key, value)); };
  set("light", colours.light);
  set("main", colours.main);
  set("deep", colours.deep);
  set("motif", motifs[chance / 64 % std::size(motifs)]);
  set("width", width);
  set("height", height);
  set("goldWidth", width - 1);
  set("goldHeight", height - 1);
  set("faceWidth", width - 2 * edge);
  set("faceHeight", height - 2 * edge);
  set("edge", edge);
  set("line", edge * .7);
  set("round", round);
  set("innerRound", round - edge);
  set("middle", width / 2);
  set("motifY", height * .4);
  set("motifScale", shorter * .0052);
  set("moonX", width * .74);
  set("moonY", height * .2);
  return fmt::vformat(picture, values);
}

// "card_icon_12" becomes "card icon" and "12", as many words a line as fit.
std::vector<std::string> Lines(std::string_view name, size_t width) {
  std::vector<std::string> lines(1);
  for (size_t start = 0; start <= name.size();) {
    const size_t end = std::min(name.find_first_of("_-", start), name.size());
    const std::string_view word = name.substr(start, end - start);
    if (!lines.back().empty() && lines.back().size() + word.size() >= width) lines.emplace_back();
    if (!lines.back().empty()) lines.back() += ' ';
    lines.back() += word;
    start = end + 1;
  }
  return lines;
}

// The name on a strip of parchment near the lower edge.
std::string Label(std::string_view name, double width, double height) {
  const double size = std::clamp(std::min(width, height) * .11, 9., 30.), leading = size * 1.15;
  const std::vector<std::string> lines = Lines(name, size_t(width * .86 / (size * .56)));
  const double strip = leading * double(lines.size()) + size * .4, top = height * .94 - strip;
  std::string svg = fmt::format(R"(<rect x="{}" y="{}" width="{}" height="{}" rx="{}" fill="#fffaf0" opacity=".9"/>)",
                                width * .06, top, width * .88, strip, size * .5);
  for (size_t i = 0; i < lines.size(); ++i)
    svg += fmt::format(R"(<text x="{}" y="{}" font-size="{}" text-anchor="middle">{}</text>)", width / 2,
                       top + size * 1.05 + leading * double(i), size, lines[i]);
  return svg;
}

}  // namespace

std::string StandInSvg(std::string_view name, int width, int height) {
  constexpr int smallestWithName = 56, smallestScenery = 600;
  const int shorter = std::min(width, height);
  const bool isScenery = shorter >= smallestScenery;
  return fmt::format(
      R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" font-family="'M PLUS 2'" font-weight="600" fill="#2f3549">{}{}</svg>)",
      width, height, Paint(isScenery ? scenery : card, name, width, height),
      isScenery || shorter < smallestWithName ? "" : Label(name, width, height));
}

}  // namespace Content
