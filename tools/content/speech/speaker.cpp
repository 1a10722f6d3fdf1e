#include "tools/content/speech/speaker.h"

#include <HTS_engine.h>
#include <fmt/core.h>

#include <cmath>
#include <filesystem>
#include <map>
#include <numbers>
#include <numeric>

#include "tools/content/speech/spectrum_filter.h"

namespace Content {

namespace {

enum Stream : size_t { spectrum, tune, voicing };

constexpr size_t modelRate = 48000, rate = 24000, framesPerSecond = 200;
constexpr double modelWarp = .55, warp = .46;  // how the two bend the axis of frequencies to be like an ear

bool IsPause(std::string_view label) { return label.contains("-pau+") || label.contains("-sil+"); }

double Bend(double frequency, double by) {
  return frequency + 2 * std::atan(by * std::sin(frequency) / (1 - by * std::cos(frequency)));
}

// The model's spectrum, as the lower rate and another throat have it. Both are sums of cosines on a bent axis; ours has
// fewer, since it ends at a lower frequency.
class Throat {
 public:
  Throat(double length, size_t from) : from_(from), weights_(std::tuple_size_v<Spectrum> * from) {
    constexpr size_t points = 256;
    std::vector<double> waves(from);  // of the model, at one point
    for (size_t point = 0; point < points; ++point) {
      const double bent = (double(point) + .5) * std::numbers::pi / points;
      const double frequency = Bend(bent, -warp) * rate / modelRate * length;
      const double modelBent = Bend(std::min(frequency, std::numbers::pi), modelWarp);
      for (size_t i = 0; i < from; ++i) waves[i] = std::cos(double(i) * modelBent);
      for (size_t to = 0; to < std::tuple_size_v<Spectrum>; ++to) {
        const double wave = (to == 0 ? 1. : 2.) / points * std::cos(double(to) * bent);
        for (size_t i = 0; i < from; ++i) weights_[to * from + i] += wave * waves[i];
      }
    }
  }

  Spectrum Shape(const double* frame) const {
    Spectrum shaped;
    for (size_t to = 0; to < shaped.size(); ++to)
      shaped[to] = std::inner_product(frame, frame + from_, &weights_[to * from_], 0.);
    return shaped;
  }

 private:
  size_t from_;
  std::vector<double> weights_;
};

// In the source tree that this program was built in.
std::filesystem::path ModelFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content/cast/models";
}

// One thread's engine for one mood. It is steered by changing what its steps leave for the next one.
class Engine {
 public:
  explicit Engine(std::string_view mood) {
    HTS_Engine_initialize(&engine_);
    std::string models[] = {ModelFolder() / "mei_normal.htsvoice", ModelFolder() / fmt::format("mei_{}.htsvoice", mood),
                            ModelFolder() / "nitech_jp_atr503_m001.htsvoice"};
    char* files[] = {models[0].data(), models[1].data(), models[2].data()};
    isLoaded_ = HTS_Engine_load(&engine_, files, std::size(files)) == TRUE;
  }
  ~Engine() { HTS_Engine_clear(&engine_); }
  Engine(const Engine&) = delete;

  OrError<Samples> Speak(const Utterance& utterance, const Timbre& timbre) {
    if (!isLoaded_) return std::unexpected("the voice models can't be loaded");
    Mix(timbre.man);
    HTS_Engine_set_sampling_frequency(&engine_, rate);
    HTS_Engine_set_fperiod(&engine_, rate / framesPerSecond);
    HTS_Engine_set_speed(&engine_, timbre.pace);
    constexpr double womansHeight = 332, mansHeight = 116;
    const double ownHeight = std::lerp(std::log2(womansHeight), std::log2(mansHeight), timbre.man);
    HTS_Engine_add_half_tone(&engine_, 12 * (std::log2(timbre.height) - ownHeight));
    const bool isSpoken = Generate(utterance, timbre);
    Samples samples{rate, 1, {}};
    if (isSpoken) samples.values.assign(engine_.gss.gspeech, engine_.gss.gspeech + engine_.gss.total_nsample);
    HTS_Engine_refresh(&engine_);
    if (!isSpoken) return std::unexpected("the voice models can't say this");
    for (float& value : samples.values) value /= 32768;
    return samples;
  }

 private:
  // In some moods the woman speaks slowly, which a game can't wait for: there the pace is mostly the usual one.
  void Mix(double man) {
    constexpr double moodsPace = .2;
    const double paces[] = {(1 - man) * (1 - moodsPace), (1 - man) * moodsPace, man}, sounds[] = {0, 1 - man, man};
    for (size_t model = 0; model < std::size(sounds); ++model) {
      HTS_Engine_set_duration_interpolation_weight(&engine_, model, paces[model]);
      for (const Stream stream : {spectrum, tune, voicing}) {
        HTS_Engine_set_parameter_interpolation_weight(&engine_, model, stream, sounds[model]);
        if (stream != voicing) HTS_Engine_set_gv_interpolation_weight(&engine_, model, stream, sounds[model]);
      }
    }
  }

  bool Generate(const Utterance& utterance, const Timbre& timbre) {
    std::vector<char*> labels;
    for (const std::string& label : utterance.labels) labels.push_back(const_cast<char*>(label.c_str()));
    if (!HTS_Engine_generate_state_sequence_from_strings(&engine_, labels.data(), labels.size())) return false;
    SetPauses(utterance, timbre.pace);
    if (!HTS_Engine_generate_parameter_sequence(&engine_)) return false;
    Intone(utterance, timbre.liveliness);
    Breathe(timbre.breath);
    const std::vector<Spectrum> spectra = TakeSpectra(timbre.throat);
    if (!HTS_Engine_generate_sample_sequence(&engine_)) return false;
    ApplySpectra(spectra, warp, {engine_.gss.gspeech, engine_.gss.total_nsample});
    return true;
  }

  // The models rest for half a second at each comma, and before and after all.
  void SetPauses(const Utterance& utterance, double pace) {
    constexpr double edge = .03;
    const size_t states = engine_.sss.nstate;
    auto pause = utterance.pauses.begin();
    for (size_t i = 0; i < utterance.labels.size(); ++i) {
      if (!IsPause(utterance.labels[i])) continue;
      const bool isEdge = i == 0 || i + 1 == utterance.labels.size();
      const double seconds = isEdge ? edge : pause != utterance.pauses.end() ? *pause++ / pace : edge;
      for (size_t state = 0; state < states; ++state)
        engine_.sss.duration[i * states + state] =
            std::max<size_t>(1, size_t(seconds * framesPerSecond / double(states) + .5));
    }
    engine_.sss.total_frame =
        std::accumulate(engine_.sss.duration, engine_.sss.duration + engine_.sss.total_state, size_t(0));
  }

  // The models ask a question like a statement, so its last vowel rises here.
  void Intone(const Utterance& utterance, double liveliness) {
    constexpr double rise = 7. / 12 * std::numbers::ln2;
    const HTS_PStream& heights = engine_.pss.pstream[tune];  // only of the frames that have one
    double middle = 0;
    for (size_t i = 0; i < heights.length; ++i) middle += heights.par[i][0] / double(heights.length);
    size_t frame = 0, voiced = 0;
    for (size_t i = 0; i < utterance.labels.size(); ++i) {
      const bool isAsked = utterance.labels[i].contains("#1_") && IsPause(utterance.labels[i + 1]);
      const size_t* const states = engine_.sss.duration + i * engine_.sss.nstate;
      const size_t frames = std::accumulate(states, states + engine_.sss.nstate, size_t(0));
      for (size_t k = 0; k < frames; ++k, ++frame) {
        if (!heights.msd_flag[frame]) continue;
        double& height = heights.par[voiced++][0];
        height = std::lerp(middle, height, liveliness) + (isAsked ? rise * double(k) / double(frames) : 0);
      }
    }
  }

  // Leaves flat spectra, with which the engine makes the plain sound of the vocal cords.
  std::vector<Spectrum> TakeSpectra(double length) {
    HTS_PStream& frames = engine_.pss.pstream[spectrum];
    const Throat throat(length, frames.vector_length);
    frames.vector_length = 2;
    std::vector<Spectrum> spectra;
    for (double* const frame : std::span(frames.par, frames.length)) {
      spectra.push_back(throat.Shape(frame));
      std::fill_n(frame, frames.vector_length, 0);
    }
    return spectra;
  }

  // What share of each frequency the vocal cords make: a filter, of which the lower rate keeps every second value.
  void Breathe(double breath) {
    const HTS_PStream& filters = engine_.pss.pstream[voicing];
    constexpr size_t step = modelRate / rate;
    const size_t centre = filters.vector_length / 2;
    for (size_t i = 0; i < filters.length; ++i) {
      std::vector<double> filter(filters.vector_length);
      for (size_t k = 0; k * step <= centre; ++k)
        for (const size_t side : {centre - k, centre + k})
          filter[side] = filters.par[i][side < centre ? centre - k * step : centre + k * step] * step * (1 - breath);
      std::ranges::copy(filter, filters.par[i]);
    }
  }

  HTS_Engine engine_;
  bool isLoaded_ = false;
};

}  // namespace

OrError<Samples> Speak(const Utterance& utterance, std::string_view mood, const Timbre& timbre) {
  thread_local std::map<std::string, Engine, std::less<>> engines;
  auto engine = engines.find(mood);
  if (engine == engines.end()) engine = engines.try_emplace(std::string(mood), mood).first;
  return engine->second.Speak(utterance, timbre);
}

}  // namespace Content
