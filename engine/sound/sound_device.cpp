#include "engine/sound/sound_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

constexpr int memoryRate = 44'100;

static ALCdevice* DeviceOf(void* handle) { return static_cast<ALCdevice*>(handle); }

SoundDevice::SoundDevice(void* handle, std::vector<int> attributes) : device_(handle) {
  // At full volumes music, effects and a voice add up to more than fits, and would clip without the limiter.
  attributes.insert(attributes.end(), {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0});
  context_ = alcCreateContext(DeviceOf(handle), attributes.data());
}

SoundDevice::~SoundDevice() {
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(static_cast<ALCcontext*>(context_));
  alcCloseDevice(DeviceOf(device_));
}

std::shared_ptr<SoundDevice> SoundDevice::Open() {
  ALCdevice* const device = alcOpenDevice(nullptr);
  return std::shared_ptr<SoundDevice>(device ? new SoundDevice(device, {}) : nullptr);
}

std::shared_ptr<SoundDevice> SoundDevice::InMemory() {
  const std::vector<int> attributes = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                       ALC_FLOAT_SOFT,           ALC_FREQUENCY,   memoryRate};
  return std::shared_ptr<SoundDevice>(new SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), attributes));
}

void SoundDevice::Use() const { alcMakeContextCurrent(static_cast<ALCcontext*>(context_)); }

bool SoundDevice::IsLost() const {
  ALCint isConnected = 1;
  alcGetIntegerv(DeviceOf(device_), ALC_CONNECTED, 1, &isConnected);
  return !isConnected;
}

// Searches only every few seconds, because the system's sound service may take a while to restart.
std::shared_ptr<SoundDevice> SoundDevice::SeekAnother() {
  constexpr std::chrono::seconds pause(3);
  const auto now = std::chrono::steady_clock::now();
  if (now < nextSearch_) return nullptr;
  nextSearch_ = now + pause;
  return Open();
}

void SoundDevice::Pause(bool paused) {
  paused ? alcDevicePauseSOFT(DeviceOf(device_)) : alcDeviceResumeSOFT(DeviceOf(device_));
}

std::vector<float> SoundDevice::Render(double seconds) {
  const auto frames = int(seconds * memoryRate);
  std::vector<float> samples(size_t(frames) * 2);
  alcRenderSamplesSOFT(DeviceOf(device_), samples.data(), frames);
  return samples;
}

// ---- clips at play

SoundingClip::SoundingClip(std::shared_ptr<SoundDevice> device, Asset<AudioClip> clip, double from, bool loops)
    : device_(std::move(device)), reader_(std::move(clip)), loops_(loops) {
  reader_.MoveTo(from);
  device_->Use();
  alGenSources(1, &source_);  // 0 if too many sources play; then this one isn't heard
  alSourcei(source_, AL_DIRECT_CHANNELS_SOFT, true);
}

SoundingClip::~SoundingClip() {
  device_->Use();
  alDeleteSources(1, &source_);
  alDeleteBuffers(int(buffers_.size()), buffers_.data());
}

void SoundingClip::Update(float gain) {
  if (device_->IsLost()) return;
  device_->Use();
  alSourcef(source_, AL_GAIN, gain);
  ALint state = AL_PLAYING;
  // Read before the rest: if the source has stopped, all queued buffers were played.
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  TakeBackPlayed();
  constexpr size_t mostPieces = 30, mostAtOnce = 4;
  for (size_t i = 0; i < mostAtOnce && buffers_.size() < mostPieces && AddPiece(); ++i) {
  }
  if (state != AL_PLAYING && !buffers_.empty()) alSourcePlay(source_);
}

void SoundingClip::TakeBackPlayed() {
  ALint played = 0;
  alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
  std::vector<uint32_t> buffers(static_cast<size_t>(played));
  alSourceUnqueueBuffers(source_, played, buffers.data());
  alDeleteBuffers(played, buffers.data());
  buffers_.erase(buffers_.begin(), buffers_.begin() + played);
}

// Converts to stereo, because the device would play a single channel at half the power.
static std::vector<float> ToStereo(const std::vector<float>& samples) {
  std::vector<float> doubled;
  doubled.reserve(samples.size() * 2);
  for (const float sample : samples) doubled.insert(doubled.end(), 2, sample);
  return doubled;
}

// Queues the next piece of the clip. Returns false at its end.
bool SoundingClip::AddPiece() {
  constexpr double length = 0.1;
  std::vector<float> samples = reader_.Read(length);
  if (samples.empty() && loops_) {
    reader_.MoveTo(0);
    samples = reader_.Read(length);
  }
  if (samples.empty()) return false;
  if (reader_.Channels() == 1) samples = ToStereo(samples);
  uint32_t& buffer = buffers_.emplace_back();
  alGenBuffers(1, &buffer);
  alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, samples.data(), ALsizei(samples.size() * sizeof(float)),
               reader_.Rate());
  alSourceQueueBuffers(source_, 1, &buffer);
  return true;
}
