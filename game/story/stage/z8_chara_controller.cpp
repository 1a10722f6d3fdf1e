/*
 * Shows the flat character pictures of a story and moves, scales, renames, highlights and closes
 * them. PlayCommand passes each command's object to the Play overload for its class. The pictures
 * are kept in dict: Show enters one under its file name, and Change gives it a new name. Closing
 * frees the name at once, while the picture itself stays until its slide or fade has ended.
 */
#include "story/stage/z8_chara_controller.h"

#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "story/script/story_info.h"
#include "story/stage/z8_effect_controller.h"
#include "util/colours.h"
#include "util/debug.h"

namespace story {

static const KnownComponent<Z8CharaController> knownZ8CharaController;

// Returns the place outside the screen from which a picture slides in, or to which it slides out. None for a picture
// that fades.
static std::optional<Vec2> OffScreenPlace(std::string_view showOption) {
  // The screen ends 360 units from its centre, half of width_limit, so this is 490 beyond the
  // edge. The height is that of the centre, so a picture with another target height slides at a
  // slant.
  constexpr Vec2 off_screen_pos{850, 0};
  if (showOption == "Left") return -off_screen_pos;
  if (showOption == "Right") return off_screen_pos;
  return std::nullopt;
}

void Z8CharaController::PlayCommand(const Command& command) {
  using C = Commands;
  Dispatch<Z8CharaCommandType::Show, C::Move, C::Scale, C::Change, C::Close, C::ShowFront, C::CloseExcept,
           C::HightLight>(command, [this](const auto& one) { Play(one); });
}

void Z8CharaController::Play(const Z8CharaCommandType::Show& show) {
  constexpr int layer = 20;
  StoryImage& image = Instantiate<StoryImage>(&object);
  image.ShowSprite(show.filename);
  image.canvas->SetOrder(sortingOrderBase + layer);
  const Vec2 target = StoryInfo::GetPosbyInputVector(show.pos);
  const std::optional<Vec2> start = OffScreenPlace(show.showOption);
  image.object.SetAnchoredPosition(start.value_or(target));
  if (start) {
    MoveAnchoredTo(image.object, target, ParseFadeTime(show.time));
  } else {
    // Starts transparent, so that the fade to 1 makes it appear in place.
    image.img->SetColour(Util::clear_white);
    FadeTo(*image.img, 1, ParseFadeTime(show.time));
  }
  if (dict.Replace(show.filename, image)) ReportDuplicate("Image 重複", show.filename, 3);
}

void Z8CharaController::Play(const Commands::Move& move) {
  if (StoryImage* image = GetKyara(move.systemName))
    MoveAnchoredTo(image->object, StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time));
}

void Z8CharaController::Play(const Commands::Scale& scale) {
  if (StoryImage* image = GetKyara(scale.systemName)) ScaleTo(image->object, scale.size, ParseFadeTime(scale.time));
}

void Z8CharaController::Play(const Commands::Change& change) {
  StoryImage* const image = GetKyara(change.systemName);
  // The new name must be free. Renaming to a name in use would lose track of that picture, and
  // renaming to the same name would erase its only entry.
  if (!image || GetKyara(change.newSystemName)) return;
  image->ShowSprite(change.filename);
  dict.Rename(change.systemName, change.newSystemName);
  Z8EffectController::StopCharaEffect(image->object);
}

void Z8CharaController::Play(const Commands::Close& close) {
  Debug::Log("show_option コマンドを追加する必要がある。");
  const float time = ParseFadeTime(close.time);
  if (close.systemName.empty()) {
    // Names returns a copy, so UnshowChara can take entries out of dict during the loop.
    for (const std::string& name : dict.Names()) UnshowChara(name, time);
    return;
  }
  StoryImage* const image = dict.Close(close.systemName);
  if (!image) return;
  const std::optional<Vec2> end = OffScreenPlace(close.showOption);
  image->DestroyAfter(end ? MoveAnchoredTo(image->object, *end, time) : FadeTo(*image->img, 0, time));
}

void Z8CharaController::Play(const Commands::ShowFront& front) {
  if (StoryImage* image = GetKyara(front.systemName)) image->object.SetAsLast();
}

// If no picture has the given name, all of them fade out.
void Z8CharaController::Play(const Commands::CloseExcept& close) {
  for (const std::string& name : dict.Names())
    if (name != close.systemName) UnshowChara(name, ParseFadeTime(close.time));
}

void Z8CharaController::Play(const Commands::HightLight& highlight) {
  if (!highlight.systemName.empty() && !highlight.systemName[0].empty())
    return Debug::LogError("指定したキャラをハイライトする機能はここで追加する必要がある");
  // Without a name, all pictures return to full colour, which undoes the grey of
  // ChatHighlightChara.
  for (const std::string& name : dict.Names()) HighlightChara(name);
}

// The name must belong to a living picture, since the result of Close is used unchecked; callers
// take it from Names. Marks at the head vanish at once, before the fade.
void Z8CharaController::UnshowChara(const std::string& name, float fade_time) {
  StoryImage& image = *dict.Close(name);
  Z8EffectController::StopCharaEffect(image.object);
  image.DestroyAfter(FadeTo(*image.img, 0, fade_time));
}

void Z8CharaController::HighlightChara(const std::string& chara_name) {
  if (StoryImage* image = GetKyara(chara_name)) image->img->SetColour({});
}

void Z8CharaController::ChatHighlightChara(const std::string& chara_name) {
  constexpr Colour chara_grey_color{0.6, 0.6, 0.6, 1};
  StoryImage* const speaker = GetKyara(chara_name);
  // A speaker without a picture here leaves the colours of the others as they are.
  if (!speaker) return;
  for (const std::string& name : dict.Names()) {
    if (name == chara_name) continue;
    GetKyara(name)->img->SetColour(chara_grey_color);
    Z8EffectController::StopCharaEffect(speaker->object);
  }
  HighlightChara(chara_name);
}

}  // namespace story
