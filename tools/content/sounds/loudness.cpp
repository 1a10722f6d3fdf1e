#include "tools/content/sounds/loudness.h"

#include <ebur128.h>

#include <cmath>
#include <numeric>

namespace Content {

namespace {

struct Level {
  double loudness;  // LUFS, as EBU R128 defines them
  bool isOfWhole;   // otherwise of the loudest 400 ms
};

Level LevelOf(SoundRole role) {
  switch (role) {
    case SoundRole::Music:
      return {-13, true};
    case SoundRole::Ambience:
      return {-22, true};
    case SoundRole::Film:
      return {-10, true};  // the game plays films softly
    case SoundRole::Voice:
      return {-14, false};
    case SoundRole::Tap:
      return {-17, false};
    case SoundRole::Window:
      return {-20, false};
    case SoundRole::Gain:
      return {-14, false};
    case SoundRole::Moment:
      return {-11, false};
  }
  std::unreachable();
}

// The first that a name contains counts.
constexpr std::pair<std::string_view, SoundRole> roles[] = {
    {"_bgm", SoundRole::Music},         {"2004_af_minigame", SoundRole::Music},
    {"_ambient_", SoundRole::Ambience}, {"goalwindow", SoundRole::Moment},
    {"clearwindow", SoundRole::Moment}, {"rankup", SoundRole::Moment},
    {"awakening", SoundRole::Moment},   {"bigsuccess", SoundRole::Moment},
    {"big_success", SoundRole::Moment}, {"_win_", SoundRole::Moment},
    {"rainbow", SoundRole::Moment},     {"super_cutin", SoundRole::Moment},
    {"door_tap", SoundRole::Gain},      {"fanclub_enter", SoundRole::Gain},
    {"dungeon_enter", SoundRole::Gain}, {"tap_se", SoundRole::Tap},
    {"enter_se", SoundRole::Tap},       {"cancel_se", SoundRole::Tap},
    {"select_se", SoundRole::Tap},      {"choice_se", SoundRole::Tap},
    {"choices_se", SoundRole::Tap},     {"tab_change_se", SoundRole::Tap},
    {"menu_se", SoundRole::Tap},        {"command_se", SoundRole::Tap},
    {"popup", SoundRole::Window},       {"window_open", SoundRole::Window},
    {"_se", SoundRole::Gain},           {"beast_reaction", SoundRole::Gain}};

using Meter = std::unique_ptr<ebur128_state, decltype([](ebur128_state* state) { ebur128_destroy(&state); })>;

Meter MakeMeter(const Samples& sound, int mode) {
  Meter meter(ebur128_init(unsigned(sound.channels), unsigned(sound.rate), mode));
  if (!meter) throw std::runtime_error("no sound of that kind can be measured");
  if (sound.channels == 1) ebur128_set_channel(meter.get(), 0, EBUR128_DUAL_MONO);  // both speakers play it
  return meter;
}

// Calls then() after each piece of so many seconds.
void Feed(ebur128_state* meter, const Samples& sound, double seconds, const std::function<void()>& then) {
  const auto piece = size_t(seconds * sound.rate);
  for (size_t frame = 0; frame < sound.Frames(); frame += piece) {
    ebur128_add_frames_float(meter, &sound.values[frame * size_t(sound.channels)],
                             std::min(piece, sound.Frames() - frame));
    then();
  }
}

double LoudnessOf(const Samples& sound, bool isOfWhole) {
  const Meter meter = MakeMeter(sound, isOfWhole ? EBUR128_MODE_I : EBUR128_MODE_M);
  double loudest = -HUGE_VAL, loudness = 0;
  Feed(meter.get(), sound, isOfWhole ? 1 : 0.05, [&] {
    if (!isOfWhole && ebur128_loudness_momentary(meter.get(), &loudness) == EBUR128_SUCCESS)
      loudest = std::max(loudest, loudness);
  });
  if (isOfWhole) ebur128_loudness_global(meter.get(), &loudest);
  return loudest;
}

// For each value the least, or the mean, of those up to `reach` places away. The first follows the last, as in music
// that is repeated.
std::vector<double> Around(const std::vector<double>& values, size_t reach, bool isLeast) {
  const size_t size = values.size();
  std::vector<double> result(size), near(2 * reach + 1);
  for (size_t i = 0; i < size; ++i) {
    for (size_t k = 0; k < near.size(); ++k) near[k] = values[(i + k) % size];
    result[(i + reach) % size] =
        isLeast ? std::ranges::min(near) : std::reduce(near.begin(), near.end()) / double(near.size());
  }
  return result;
}

constexpr double highest = 0.8;  // -1.9 dB: Vorbis adds a little

double HeightOf(std::span<const float> samples) {
  const auto [low, high] = std::ranges::minmax(samples);
  return std::max(-low, high);
}

// What keeps each piece below the highest peak. Between two samples a wave rises above them, but never to twice their
// height, so the soft pieces needn't be measured.
std::vector<double> GainsFor(const Samples& sound, size_t pieceFrames) {
  std::vector<std::span<const float>> pieces;
  for (std::span<const float> rest = sound.values; !rest.empty(); rest = rest.subspan(pieces.back().size()))
    pieces.push_back(rest.first(std::min(pieceFrames * size_t(sound.channels), rest.size())));
  const Meter meter = MakeMeter(sound, EBUR128_MODE_TRUE_PEAK);
  std::vector<double> gains;
  for (size_t i = 0; i < pieces.size(); ++i) {
    double peak = highest;
    const size_t next = std::min(i + 1, pieces.size() - 1);  // the meter must hear what comes before a high piece
    if (std::max(HeightOf(pieces[i]), HeightOf(pieces[next])) > highest / 2) {
      ebur128_add_frames_float(meter.get(), pieces[i].data(), pieces[i].size() / size_t(sound.channels));
      for (int channel = 0; channel < sound.channels; ++channel) {
        double own = 0;
        ebur128_prev_true_peak(meter.get(), unsigned(channel), &own);
        peak = std::max(peak, own);
      }
    }
    gains.push_back(highest / peak);
  }
  return gains;
}

// Turns the sound down for a moment wherever it is too high. Returns whether it was.
bool Limit(Samples& sound) {
  const auto piece = size_t(0.001 * sound.rate);
  constexpr size_t reach = 12;  // pieces: longer than half a low wave, which would be bent otherwise
  std::vector<double> gains = GainsFor(sound, piece);
  if (std::ranges::all_of(gains, [](double gain) { return gain == 1; })) return false;
  gains = Around(Around(gains, reach, true), reach - 1, false);
  gains.push_back(gains.front());
  for (size_t i = 0; i < sound.values.size(); ++i) {
    const double at = double(i / size_t(sound.channels)) / double(piece);
    sound.values[i] *= float(std::lerp(gains[size_t(at)], gains[size_t(at) + 1], at - std::floor(at)));
  }
  return true;
}

}  // namespace

SoundRole RoleOf(std::string_view name) {
  const auto role = std::ranges::find_if(roles, [&](const auto& known) { return name.contains(known.first); });
  return role == std::end(roles) ? SoundRole::Voice : role->second;
}

void BringToLevel(Samples& sound, SoundRole role) {
  constexpr double audible = 0.3;  // dB
  const auto [loudness, isOfWhole] = LevelOf(role);
  for (int attempt = 0; attempt < 4; ++attempt) {  // limiting takes from the loudness
    const double missing = loudness - LoudnessOf(sound, isOfWhole);
    if (!std::isfinite(missing) || (attempt > 0 && missing < audible)) return;
    const auto gain = float(std::pow(10, missing / 20));
    for (float& value : sound.values) value *= gain;
    if (!Limit(sound)) return;
  }
}

}  // namespace Content
