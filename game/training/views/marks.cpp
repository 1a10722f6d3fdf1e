/*
 * Finds the pictures and colours of parameters and ranks, and drives two small components: a bar
 * that shows progress within a rank, and a spinner.
 */
#include "training/views/marks.h"

#include "engine/assets.h"
#include "framework/pictures.h"
#include "training/views/ikusei_texts.h"
#include "util/colours.h"

namespace Ikusei {

static const BuiltInPictures pictures("training_views");

Asset<Sprite> ViewSprite(std::string_view name) { return FindAsset<Sprite>(name); }
Asset<Sprite> ParamSprite(ParamType param) { return ViewSprite(fmt::format("mark_param_{}", int(param))); }
// Ranks count from 1 but the pictures from 0, so rank 1 uses "mark_rank_0".
Asset<Sprite> RankSprite(int rank) { return ViewSprite(fmt::format("mark_rank_{}", rank - 1)); }

Colour ParamColour(ParamType param) {
  constexpr int colours[] = {0xf0666c, 0xfcb23a, 0x48c680, 0x40b8ee, 0x9078f4};
  return Util::ConvertHexColorToColor(colours[IndexOf(param)]);
}

float ShareInRank(int value, ParamRankType rank) {
  const int start = IkuseiUtil::GetCurrentRankBorder(rank), next = IkuseiUtil::GetNextRankBorder(rank);
  // With borders 200 and 300, 250 gives 0.5. Without a higher next border the bar is full, which
  // also avoids dividing by zero.
  return next > start ? std::clamp(float(value - start) / float(next - start), 0.f, 1.f) : 1;
}

void RankBar::SetParam(ParamType param) { currentBar->SetColour(ParamColour(param)); }

void RankBar::Show(ParamRankType rank, int value, int target) {
  rankIcon->SetSprite(RankSprite(int(rank)));
  currentBar->SetFillAmount(ShareInRank(value, rank));
  // The target is measured in the same rank as the value, so one beyond the next border just fills
  // the bar.
  growBar->SetFillAmount(ShareInRank(target, rank));
}

void RankBar::Describe(Description& d) { d.Members<&RankBar::rankIcon, &RankBar::currentBar, &RankBar::growBar>(); }
static const KnownComponent<RankBar> knownBar;

void Spinner::OnUpdate() {
  // `seconds` is the time of a full turn and must not be 0: with 2, a frame of 0.1 s turns by 18
  // degrees.
  object.SetLocalRotation({0, 0, std::fmod(object.LocalRotation().z + 360 * Time::Delta() / seconds, 360.f)});
}

void Spinner::Describe(Description& d) { d.Members<&Spinner::seconds>(); }
static const KnownComponent<Spinner> knownSpinner;

}  // namespace Ikusei
