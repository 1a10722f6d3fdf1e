/*
 * Gives the title's April button the picture of the current AfYear, whose number is the index, so
 * pictures needs an entry for it.
 */
#include "minigames/shell/af_title_button.h"

#include "data/april/af_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "framework/controls/z8_button.h"
#include "framework/pictures.h"

static const BuiltInPictures sprites("april");

void AfTitleButton::OnCreate() { picture->SetSprite(pictures.at(int(AfUtil::GetAfYear()))); }

void AfTitleButton::Describe(Description& d) {
  d.Members<&AfTitleButton::button, &AfTitleButton::picture, &AfTitleButton::pictures>();
}
