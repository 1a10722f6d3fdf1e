// Texts as the game shows them: dates, numbers, and tags of rich text.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

namespace IntExtension {
std::string ToSeparate(int value);  // "1,000"
}

namespace StringExtension {

int FromSeparate(std::string_view value);  // reads "1,000"; throws std::invalid_argument for any other text

std::string ToBlack(std::string_view text);  // puts the text between tags of this colour
std::string ToWhite(std::string_view text);
std::string ToRed(std::string_view text);
std::string ToBlue(std::string_view text);
std::string ToOrange(std::string_view text);
std::string ToPink(std::string_view text);

// Wrapping by the count of 16-bit units, for boxes with a fixed number of characters in a line.
std::string SplitByNewLine(std::string_view str, int charCount);   // breaks the line after every charCount characters
std::string GetFormatSerifu(std::string_view str, int charCount);  // line by line; colour tags take no room
bool IsRemovableChar(char32_t source);  // whether GetFormatSerifu drops this character at the text's end

}  // namespace StringExtension

namespace Util {

// ---- rich text
constexpr std::string_view color_tag = "<color=", end_color_format = "</color>";
constexpr std::string_view black_color_format = "<color=#2f3549>";
constexpr std::string_view white_color_format = "<color=#ffffff>";
constexpr std::string_view red_color_format = "<color=#ff1568>";
constexpr std::string_view blue_color_format = "<color=#21abfb>";
constexpr std::string_view orange_color_format = "<color=#ffad45>";
constexpr std::string_view pink_color_format = "<color=#f65bb1>";
constexpr std::string_view black_color_code = "#2f3549", red_color_code = "#FF1568";
constexpr std::string_view size_21_format = "<size=21>", size_28_format = "<size=28>", end_size_format = "</size>";
constexpr std::string_view arrow_up = "↑", arrow_down = "↓";

// For texts that appear letter by letter: returns the single letters. Each letter of a coloured part has colour tags of
// its own.
std::vector<std::string> GetStringArray(std::string_view str);

// ---- dates and numbers
constexpr std::string_view DateTimeFormat = "yyyy/MM/dd HH:mm:ss";
std::string ConvertZ8DateTimeShort(DateTime date);   // "2024/4/1"
std::string ConvertZ8DateTimeLong(DateTime date);    // "2024/4/1 09:05"
std::string Get3DigitSring(double num);              // "12,345"
int GetRemove3DigitInt(std::string_view numString);  // reads "12,345"; 0 for any other text, which is logged
std::string_view GetRarityString(Manager::Rarity rarity);
bool CheckString(std::span<const std::string> str);  // whether any text doesn't begin with a Latin letter or digit

// ---- durations as minutes, seconds and hundredths of a second
struct MinutesAndSeconds {
  int minutes = 0, seconds = 0, hundredths = 0;
  bool operator==(const MinutesAndSeconds&) const = default;
};
int ConvertMinutesToMs(int minutes, int seconds, int hundredths);
MinutesAndSeconds ConvertMsToMinutes(int milliseconds);

}  // namespace Util
