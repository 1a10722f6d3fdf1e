/*
 * Renders lines of notes into stereo samples with FluidSynth. Each line gets a MIDI channel of its
 * own, and its notes become events that start, end or bend a tone at a certain frame. The events
 * of all lines are sorted by time; the synthesiser renders up to each event, lets it happen, and
 * at the end goes on until the echo is gone. Each thread keeps one Synthesiser, whose keeper holds
 * the loaded soundfont and lends it to a fresh synth for every sound.
 */
#include "tools/content/sounds/sampler.h"

#include <fluidsynth.h>

#include <cmath>
#include <stdexcept>

namespace Content {

namespace {

constexpr int rate = 44100;
constexpr const char* soundfont = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";
constexpr int mostLines = 256;

// A bank that is left out is 0, and other omitted fields take the defaults of Instrument. The
// fields have to stand in the order in which that struct declares them. Bank 128 makes a drum kit,
// where a fixed key picks a single drum: "tick" sounds key 77 for any note.
constexpr Instrument instruments[] = {
    // keys and bells
    {.name = "piano", .program = 0, .level = 1.21, .place = -.1},
    {.name = "felt", .bank = 8, .program = 0, .level = 1.17, .place = .1},
    {.name = "soft", .program = 4, .level = 0.73, .place = -.2},
    {.name = "harpsichord", .program = 6, .level = 1.31, .place = -.3},
    {.name = "chime", .program = 8, .level = 1.29, .place = .3},
    {.name = "bell", .program = 9, .level = 1.2, .place = .25},
    {.name = "box", .program = 10, .level = 2.61, .place = .05},
    {.name = "vibes", .program = 11, .level = 1.15, .place = .2},
    {.name = "wood", .program = 12, .level = 1.13, .place = -.2},
    {.name = "xylophone", .program = 13, .level = 2.45, .place = -.25},
    {.name = "tubular", .program = 14, .level = 0.84, .place = .3},
    {.name = "dulcimer", .program = 15, .level = 1.78, .place = -.3},
    {.name = "accordion", .program = 21, .level = 0.88, .place = .15, .rings = false},
    {.name = "organ", .program = 19, .level = 0.95, .rings = false},
    // plucked
    {.name = "pluck", .program = 24, .level = 1.32, .place = -.25},
    {.name = "ukulele", .bank = 8, .program = 24, .level = 0.78, .place = .3},
    {.name = "mandolin", .bank = 16, .program = 25, .level = 0.98, .place = .35},
    {.name = "harp", .program = 46, .level = 0.82, .place = -.4},
    {.name = "koto", .program = 107, .level = 1.06, .place = -.2},
    {.name = "shamisen", .program = 106, .level = 2.45, .place = .25},
    {.name = "kalimba", .program = 108, .level = 1.41, .place = .2},
    {.name = "bass", .program = 32, .level = 0.66, .rings = false},
    {.name = "pizzicato", .program = 45, .level = 1.55, .place = -.15},
    // bowed
    {.name = "violin", .program = 40, .level = 0.77, .place = -.25, .rings = false},
    {.name = "cello", .program = 42, .level = 0.64, .place = .3, .rings = false},
    {.name = "strings", .program = 48, .level = 0.91, .place = -.05, .rings = false},
    {.name = "low", .program = 49, .level = 0.9, .place = .15, .rings = false},
    {.name = "tremolo", .program = 44, .level = 1.61, .place = -.1, .rings = false},
    // blown and sung
    {.name = "choir", .program = 52, .level = 1.24, .place = .1, .rings = false},
    {.name = "pad", .program = 89, .level = 2.33, .rings = false},
    {.name = "trumpet", .program = 56, .level = 0.52, .place = .3, .rings = false},
    {.name = "trombone", .program = 57, .level = 0.39, .place = .35, .rings = false},
    {.name = "horn", .program = 60, .level = 0.57, .place = -.3, .rings = false},
    {.name = "brass", .program = 61, .level = 0.76, .place = .2, .rings = false},
    {.name = "oboe", .program = 68, .level = 0.57, .place = .1, .rings = false},
    {.name = "bassoon", .program = 70, .level = 0.72, .place = .25, .rings = false},
    {.name = "reed", .program = 71, .level = 0.68, .place = .15, .rings = false},
    {.name = "piccolo", .program = 72, .level = 0.69, .place = -.1, .rings = false},
    {.name = "flute", .program = 73, .level = 0.6, .place = -.1, .rings = false},
    {.name = "recorder", .program = 74, .level = 0.62, .place = -.15, .rings = false},
    {.name = "pipe", .program = 75, .level = 0.72, .place = .1, .rings = false},
    {.name = "ocarina", .program = 79, .level = 0.42, .place = .1, .rings = false},
    {.name = "shakuhachi", .program = 77, .level = 0.62, .place = .1, .rings = false},
    // struck
    {.name = "timpani", .program = 47, .level = 0.88, .place = .2},
    {.name = "drum", .program = 116, .level = 1.29},
    {.name = "tick", .bank = 128, .program = 0, .level = 1.26, .place = .1, .key = 77},
    {.name = "drums", .bank = 128, .program = 0, .level = 1.08},
    {.name = "brushes", .bank = 128, .program = 40, .level = 0.68},
    {.name = "percussion", .bank = 128, .program = 48, .level = 0.81},
    // what moves
    {.name = "drop", .program = 108, .level = 1.45, .glide = 5},
    {.name = "rise", .program = 79, .level = 0.44, .rings = false, .glide = 7},
    {.name = "fall", .program = 79, .level = 0.44, .rings = false, .glide = -7},
    {.name = "page", .bank = 128, .program = 40, .level = 2, .key = 40},
    {.name = "sea", .program = 122, .rings = false}};

// The frame counts from the start of the sound, in stereo pairs.
struct Event {
  size_t frame;
  int order;  // of those at one moment: ends come first
  std::function<void(fluid_synth_t*)> happen;
};

// Turns a share from 0 to 1 into a MIDI controller value. A half becomes 64, which is the middle
// for the place.
int Controller(double value) { return std::clamp(int(std::lround(value * 127)), 0, 127); }

void Check(int result, const char* what) {
  if (result == FLUID_FAILED) throw std::runtime_error(what);
}

// One for each thread, since loading the soundfont takes longer than to play a sound. Each sound gets a synthesiser of
// its own: what one has played changes a little how the next sound comes out, even after a reset.
class Synthesiser {
 public:
  Synthesiser()
      : settings_(new_fluid_settings(), &delete_fluid_settings),
        keeper_(nullptr, &delete_fluid_synth),
        synth_(nullptr, &Leave) {
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid_settings_setnum(settings_.get(), "synth.sample-rate", rate);
    fluid_settings_setint(settings_.get(), "synth.midi-channels", mostLines);
    fluid_settings_setint(settings_.get(), "synth.polyphony", 512);
    // Samples are loaded when an instrument is first selected, not all at once with the soundfont.
    fluid_settings_setint(settings_.get(), "synth.dynamic-sample-loading", 1);
    fluid_settings_setint(settings_.get(), "synth.lock-memory", 0);
    fluid_settings_setint(settings_.get(), "synth.chorus.active", 0);
    fluid_settings_setnum(settings_.get(), "synth.gain", 1.2);
    // The keeper plays nothing. It only owns the soundfont, so that this is read once for each
    // thread.
    keeper_.reset(new_fluid_synth(settings_.get()));
    keptFont_ = fluid_synth_sfload(keeper_.get(), soundfont, true);
    Check(keptFont_, "the soundfont is missing: run tools/setup");
  }

  Samples Play(const std::vector<Line>& lines, double room) {
    synth_.reset(new_fluid_synth(settings_.get()));
    fluid_synth_t* const synth = synth_.get();
    // The shared soundfont gets another number in this synth, which is why there are two.
    font_ = fluid_synth_add_sfont(synth, fluid_synth_get_sfont(keeper_.get(), 0));
    fluid_synth_set_reverb_group_roomsize(synth, -1, .3 + room * .6);
    fluid_synth_set_reverb_group_damp(synth, -1, .35);
    fluid_synth_set_reverb_group_width(synth, -1, .9);
    fluid_synth_set_reverb_group_level(synth, -1, .8);
    std::vector<Event> events;
    for (size_t channel = 0; channel < lines.size(); ++channel) {
      SetUp(int(channel), lines[channel], room);
      AddEvents(int(channel), lines[channel], events);
    }
    // Ends and bends come before starts on the same frame. Otherwise the end of a note would also
    // silence the same key struck again at that moment, and a glide would start at the pitch where
    // the last one stopped. The sort is stable, so bends that meet on one frame keep the order of
    // their notes.
    std::ranges::stable_sort(events, {}, [](const Event& event) { return std::pair(event.frame, event.order); });
    Samples sound{rate, 2, {}};
    for (const Event& event : events) {
      // Several events may share a frame; then nothing is rendered between them.
      Render(sound, event.frame - std::min(event.frame, sound.Frames()));
      event.happen(synth);
    }
    constexpr size_t longestEnd = 12 * rate;
    // At least a quarter of a second is rendered before IsHeard looks back, since it needs a fifth
    // of a second of values to be there. After that the echo may last until nothing is heard, or
    // about twelve seconds at most.
    for (const size_t end = sound.Frames();
         end == sound.Frames() || (IsHeard(sound) && sound.Frames() < end + longestEnd);)
      Render(sound, rate / 4);
    return sound;
  }

 private:
  // Deleting a synth frees the soundfonts that are still in it, so the borrowed one is taken out
  // first. Otherwise the keeper would be left with a freed one.
  static void Leave(fluid_synth_t* synth) {
    fluid_synth_remove_sfont(synth, fluid_synth_get_sfont(synth, 0));  // it is the keeper's
    delete_fluid_synth(synth);
  }

  void SetUp(int channel, const Line& line, double room) {
    const Instrument& instrument = *line.instrument;
    const auto set = [&](int controller, double value) {
      fluid_synth_cc(synth_.get(), channel, controller, Controller(value));
    };
    // The library makes the channel with index 9 a drum channel by default, so melodic lines have
    // to say what they are, too.
    fluid_synth_set_channel_type(synth_.get(), channel, instrument.IsKit() ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
    Check(fluid_synth_program_select(synth_.get(), channel, font_, instrument.bank, instrument.program),
          "an instrument is missing");
    // It stays loaded: the library unpacks the samples of one instrument at a time, while all other threads wait.
    fluid_synth_pin_preset(keeper_.get(), keptFont_, instrument.bank, instrument.program);
    // MIDI's controllers are 7 for volume, 10 for place, 11 for expression and 91 for the share
    // sent to the echo. A loudness of 0.5 at level 1 gives 0.2, whose root 0.447 becomes 57 of
    // 127. Once loudness times level reaches 2.5, the volume is full and rises no further.
    constexpr double headroom = .4;
    set(7, std::sqrt(std::min(1., line.loudness * instrument.level * headroom)));  // the volume's square is heard
    set(10, (instrument.place + 1) / 2);
    set(11, 1);
    set(91, room > 0 ? .15 + room * .5 : 0);
    // A full bend is an octave, which the division by 12 in AddEvents relies on.
    fluid_synth_pitch_wheel_sens(synth_.get(), channel, 12);
  }

  static void AddEvents(int channel, const Line& line, std::vector<Event>& events) {
    for (const auto& [start, seconds, key, accent] : line.notes) {
      // An accent of 1.08 gives 95, and .88 gives 77. The least is 1, because MIDI takes a start
      // with velocity 0 for an end.
      const int velocity = std::clamp(int(88 * accent), 1, 127),
                sounding = line.instrument->key ? line.instrument->key : key;
      const auto at = [](double time) { return size_t(time * rate); };
      events.push_back(
          {at(start), 1, [=](fluid_synth_t* synth) { fluid_synth_noteon(synth, channel, sounding, velocity); }});
      events.push_back(
          {at(start + seconds), 0, [=](fluid_synth_t* synth) { fluid_synth_noteoff(synth, channel, sounding); }});
      // A glide is 25 bends spread evenly over the note, from no bend at 8192. With a glide of 7
      // the last one is 8192 + 4778 = 12970. A bend moves the whole channel, so notes of the line
      // that still ring move with it.
      constexpr int steps = 24, middle = 8192;
      for (int step = 0; line.instrument->glide != 0 && step <= steps; ++step) {
        const int bend = middle + int(line.instrument->glide / 12 * middle * step / steps);
        events.push_back({at(start + seconds * step / steps), 0, [=](fluid_synth_t* synth) {
                            // A bend has 14 bits, and a glide of a whole octave would give 16384,
                            // one too many.
                            fluid_synth_pitch_bend(synth, channel, std::min(bend, 16383));
                          }});
      }
    }
  }

  void Render(Samples& sound, size_t frames) {
    const size_t before = sound.values.size();
    sound.values.resize(before + 2 * frames);
    // Left and right are written in turns into the same buffer: right starts one value later, and
    // both advance by two. This call also moves the synth's time on, so it has to cover each frame
    // exactly once.
    fluid_synth_write_float(synth_.get(), int(frames), sound.values.data(), int(before), 2, sound.values.data(),
                            int(before) + 1, 2);
  }

  static bool IsHeard(const Samples& sound) {
    constexpr float audible = 0.0005f;
    // The last tenth of a second, since each frame has two values.
    const std::span end(sound.values.end() - rate / 5, sound.values.end());
    return std::ranges::any_of(end, [](float value) { return std::abs(value) > audible; });
  }

  // Members are destroyed from the last to the first: the borrowing synth goes before the keeper,
  // and both before the settings they were made from.
  std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings_;
  std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> keeper_;  // of the soundfont
  std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth_;
  int keptFont_ = 0, font_ = 0;  // the soundfont's numbers in the two
};

}  // namespace

// Returns null for an unknown name. The pointer leads into the constant table, so lines may keep
// it for as long as they like.
const Instrument* FindInstrument(std::string_view name) {
  const auto instrument = std::ranges::find(instruments, name, &Instrument::name);
  return instrument == std::end(instruments) ? nullptr : instrument;
}

Samples Play(const std::vector<Line>& lines, double room) {
  // Made at a thread's first sound. If the soundfont is missing, this throws, and the next call
  // tries again.
  thread_local Synthesiser synthesiser;
  return synthesiser.Play(lines, room);
}

}  // namespace Content
