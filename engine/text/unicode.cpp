/*
 * Answers questions about single characters, from HarfBuzz's Unicode data or from fixed ranges of
 * code points.
 */
#include "engine/text/unicode.h"

#include <hb.h>

bool Unicode::IsNumber(char32_t character) {
  const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
  return category == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER ||
         category == HB_UNICODE_GENERAL_CATEGORY_LETTER_NUMBER || category == HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER;
}

// Upper bounds are exclusive; the last one leaves out U+FEFF, the byte order mark.
bool Unicode::RunsLeft(char32_t character) {
  return (character >= 0x590 && character < 0x900) || (character >= 0xFB1D && character < 0xFE00) ||
         (character >= 0xFE70 && character < 0xFEFF);
}
