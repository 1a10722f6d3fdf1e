#include "engine/text/unicode.h"

#include <hb.h>

bool Unicode::IsNumber(char32_t character) {
  const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
  return category == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER ||
         category == HB_UNICODE_GENERAL_CATEGORY_LETTER_NUMBER || category == HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER;
}
