/*
 * Reads mp4 films: the pictures one by one in the size asked for, and the sound in one piece as a
 * WAV file. Reader refuses a file with an impossible length or a missing end, and a Track feeds
 * its decoder packets until a frame comes out. Next decodes the picture that Copy then writes, so
 * it has to be called first. Pictures and sound share the file's reading position, so ReadSound
 * goes back to the start when it is done. Failures are thrown.
 */
#include <cmath>

#include "film/ffmpeg.h"

namespace {

// One stream of a file, with its decoder.
class Track {
 public:
  explicit Track(AVStream& stream) : stream(stream) {
    const AVCodec* const codec = Need(avcodec_find_decoder(stream.codecpar->codec_id), "decoder for it");
    decoder.reset(Need(avcodec_alloc_context3(codec), "memory"));
    // The decoder needs the stream's parameters before it is opened.
    Check(avcodec_parameters_to_context(decoder.get(), stream.codecpar));
    decoder->pkt_timebase = stream.time_base;
    Check(avcodec_open2(decoder.get(), codec, nullptr));
  }

  // Decodes into `frame`; false at the end.
  bool Next(AVFormatContext& file) {
    while (true) {
      // One packet needn't yield one frame, so the decoder is asked first and gets a packet only
      // when it reports EAGAIN.
      const int result = avcodec_receive_frame(decoder.get(), frame.get());
      if (result == AVERROR_EOF) return false;
      if (result != AVERROR(EAGAIN)) return Check(result) == 0;
      // At the end of the file the packet is null, which makes the decoder give out the frames it
      // still holds and then report AVERROR_EOF.
      Check(avcodec_send_packet(decoder.get(), NextPacket(file)));
    }
  }

  double Seconds(int64_t time) const { return double(time) * av_q2d(stream.time_base); }

  AVStream& stream;
  Owned<AVCodecContext> decoder;
  const Owned<AVFrame> frame{Need(av_frame_alloc(), "memory")};

 private:
  const AVPacket* NextPacket(AVFormatContext& file) {
    do {
      // The one packet is used again and again, so its old data is let go before each read.
      // Packets of other streams are dropped.
      av_packet_unref(packet_.get());
      const int result = av_read_frame(&file, packet_.get());
      if (result == AVERROR_EOF) return nullptr;
      Check(result);
    } while (packet_->stream_index != stream.index);
    return packet_.get();
  }

  const Owned<AVPacket> packet_{Need(av_packet_alloc(), "memory")};
};

Owned<AVFormatContext> OpenFile(const std::string& path) {
  AVFormatContext* file = nullptr;
  // Naming the format keeps FFmpeg from probing for another one. When opening fails nothing is
  // left to free, so the file is owned only after Check.
  Check(avformat_open_input(&file, FileUrl(path).c_str(), av_find_input_format("mp4"), nullptr));
  return Owned<AVFormatContext>(file);
}

AVStream* FindStream(AVFormatContext& file, AVMediaType type) {
  const std::span streams(file.streams, file.nb_streams);
  const auto found = std::ranges::find(streams, type, [](const AVStream* one) { return one->codecpar->codec_type; });
  return found == streams.end() ? nullptr : *found;
}

// A download that broke off leaves an index that points beyond the end of the file.
void CheckWhole(AVFormatContext& file) {
  for (AVStream* stream : std::span(file.streams, file.nb_streams)) {
    // A stream without an index asks for entry -1 and gets null, which passes.
    const AVIndexEntry* const last = avformat_index_get_entry(stream, avformat_index_get_entries_count(stream) - 1);
    if (last && last->pos + last->size > avio_size(file.pb)) throw std::runtime_error("its end is missing");
  }
}

constexpr int soundRate = FilmToWrite::soundRate, bytesPerMoment = 4;  // stereo, 16 bits

std::string WavHeader(uint32_t soundBytes) {
  const auto bytes = [](auto number) { return std::string(reinterpret_cast<const char*>(&number), sizeof number); };
  constexpr uint16_t integers = 1, channels = 2, bits = 16;
  // The types set the widths of the fields: 2 + 2 + 4 + 4 + 2 + 2 = 16 bytes. On a little-endian
  // machine the numbers lie in memory as WAV wants them.
  const std::string format = bytes(integers) + bytes(channels) + bytes(soundRate) + bytes(soundRate * bytesPerMoment) +
                             bytes(uint16_t(bytesPerMoment)) + bytes(bits);
  const std::string head = "WAVEfmt " + bytes(uint32_t(format.size())) + format + "data" + bytes(soundBytes);
  // The size after RIFF leaves out these first 8 bytes: 36 bytes of head plus the sound.
  return "RIFF" + bytes(uint32_t(head.size() + soundBytes)) + head;
}

Owned<SwrContext> ResamplerFor(AVFrame& frame) {
  AVChannelLayout stereo;
  av_channel_layout_default(&stereo, 2);
  SwrContext* made = nullptr;
  Check(swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, soundRate, &frame.ch_layout,
                            AVSampleFormat(frame.format), frame.sample_rate, 0, nullptr));
  // Owned before swr_init, so that it is freed if that fails.
  Owned<SwrContext> resampler(made);
  Check(swr_init(made));
  return resampler;
}

// Cuts off as much on both sides as doesn't fit the shape.
void Crop(AVFrame& frame, int width, int height) {
  // The larger zoom fills the shape on both axes. For 1920 by 1080 into 1080 by 1080 it is 1, the
  // surplus is 840 wide, and 420 go on each side.
  const double zoom = std::max(double(width) / frame.width, double(height) / frame.height);
  // Rounds down to even numbers, so a little too much may stay. Rounding can make a surplus
  // slightly negative, which must not reach size_t.
  const auto margin = [](double surplus) { return size_t(std::max(surplus, 0.0) / 4) * 2; };  // colours come in pairs
  frame.crop_left = frame.crop_right = margin(frame.width - width / zoom);
  frame.crop_top = frame.crop_bottom = margin(frame.height - height / zoom);
  // Without this flag FFmpeg may crop less on the left to keep the rows aligned.
  Check(av_frame_apply_cropping(&frame, AV_FRAME_CROP_UNALIGNED));
}

class Reader final : public FilmReader {
 public:
  explicit Reader(const std::string& path)
      : file_(OpenFile(path)), video_(*Need(FindStream(*file_, AVMEDIA_TYPE_VIDEO), "picture in it")) {
    constexpr double shortest = 0.01, longest = 30 * 60;
    // A stream of unknown duration has a hugely negative one and fails here too. PictureSeconds
    // divides by nb_frames, and the upper limit also bounds ReadSound's buffer.
    if (Length() < shortest || Length() > longest || video_.stream.nb_frames <= 0)
      throw std::runtime_error("its length is impossible");
    CheckWhole(*file_);
  }

  double Length() const override { return video_.Seconds(video_.stream.duration); }
  double PictureSeconds() const override { return Length() / double(video_.stream.nb_frames); }

  std::string ReadSound() override {
    AVStream* const stream = FindStream(*file_, AVMEDIA_TYPE_AUDIO);
    if (!stream) return {};
    int left = int(std::lround(Length() * soundRate));
    std::string wav = WavHeader(uint32_t(left * bytesPerMoment));
    // The new bytes are 0, so sound that ends before the pictures is followed by silence.
    wav.resize(wav.size() + size_t(left * bytesPerMoment));
    Track audio(*stream);
    Owned<SwrContext> resampler;
    while (left > 0 && audio.Next(*file_)) {
      AVFrame& frame = *audio.frame;
      if (!resampler) resampler = ResamplerFor(frame);
      if (!IsLikeFirst(frame)) throw std::runtime_error("its sound changes its format");
      // What is still missing lies at the end of the buffer: with 100 moments left, writing goes
      // on 400 bytes before it. Sound beyond the film's length is cut off.
      auto* to = reinterpret_cast<uint8_t*>(wav.data() + wav.size()) - left * bytesPerMoment;
      left -= Check(
          swr_convert(resampler.get(), &to, left, const_cast<const uint8_t**>(frame.extended_data), frame.nb_samples));
    }
    // Reading the sound has skipped the pictures' packets; without this, Next would go on behind
    // them.
    Seek(0);
    return wav;
  }

  std::optional<double> Next() override {
    if (!video_.Next(*file_)) return std::nullopt;
    // Timestamps can lie a little outside the film, and a missing one is hugely negative.
    return std::clamp(video_.Seconds(video_.frame->best_effort_timestamp), 0.0, Length());
  }

  void Copy(uint32_t* pixels, int width, int height) override {
    AVFrame& frame = *video_.frame;
    Crop(frame, width, height);
    // The call returns the old scaler if it still fits, or else frees it and makes a new one, so
    // ownership is given up first. Null is caught by Need below.
    scaler_.reset(sws_getCachedContext(scaler_.release(), frame.width, frame.height, AVPixelFormat(frame.format), width,
                                       height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    // The scaler may write some bytes past a row's end: it gets rows with room for that.
    if (scaled_->width != width || scaled_->height != height) MakeRoom(width, height);
    Check(sws_scale(Need(scaler_.get(), "scaler for it"), frame.data, frame.linesize, 0, frame.height, scaled_->data,
                    scaled_->linesize));
    // Turns the picture upside down: of 100 rows, the film's top row goes to row 99. Rows are
    // copied singly because linesize may be more than the width needs.
    for (int y = 0; y < height; ++y)
      std::copy_n(reinterpret_cast<const uint32_t*>(scaled_->data[0] + y * scaled_->linesize[0]), width,
                  pixels + (height - 1 - y) * width);
  }

  void Seek(double seconds) override {
    const auto time = int64_t(seconds / av_q2d(video_.stream.time_base));
    // Lands on a key frame at or before the time, so Next may first return earlier pictures than
    // the one asked for.
    Check(av_seek_frame(file_.get(), video_.stream.index, time, AVSEEK_FLAG_BACKWARD));
    // Drops frames from before the jump, and lets a decoder that has reached its end start again.
    avcodec_flush_buffers(video_.decoder.get());
  }

 private:
  bool IsLikeFirst(const AVFrame& sound) {
    const std::pair format(sound.format, sound.ch_layout.nb_channels);
    if (!soundFormat_) soundFormat_ = format;
    return soundFormat_ == format;
  }

  void MakeRoom(int width, int height) {
    // Resets the frame's fields as well, so it has to come before they are set.
    av_frame_unref(scaled_.get());
    scaled_->format = AV_PIX_FMT_RGBA;
    scaled_->width = width;
    scaled_->height = height;
    Check(av_frame_get_buffer(scaled_.get(), 0));
  }

  // Declared before video_, which refers to one of its streams: it is made first and closed last.
  const Owned<AVFormatContext> file_;
  Track video_;
  std::optional<std::pair<int, int>> soundFormat_;
  Owned<SwsContext> scaler_;
  const Owned<AVFrame> scaled_{Need(av_frame_alloc(), "memory")};
};

}  // namespace

std::unique_ptr<FilmReader> OpenFilm(const std::string& path) { return std::make_unique<Reader>(path); }
