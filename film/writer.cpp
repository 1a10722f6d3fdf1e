// H.264 and AAC in an MP4 file. The same film gives the same bytes.
#include "film/ffmpeg.h"

extern "C" {
#include <libavutil/opt.h>
}

namespace {

// One stream of a file, with its encoder.
class Track {
 public:
  // setUp runs between allocating and opening the encoder, because opening fixes its settings. A
  // track must be made before the file's header is written, since the header describes each
  // stream.
  Track(AVFormatContext& file, AVCodecID id, const std::function<void(AVCodecContext&)>& setUp)
      : file_(file), stream_(*Need(avformat_new_stream(&file, nullptr), "memory")) {
    const AVCodec* const codec = Need(avcodec_find_encoder(id), "encoder");
    encoder_.reset(Need(avcodec_alloc_context3(codec), "memory"));
    // MP4 keeps the codec's parameter sets once in its header, so the encoder must hand them over
    // apart from the packets.
    encoder_->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    // The number of threads can change what an encoder puts out, so it is fixed.
    encoder_->thread_count = 1;
    setUp(*encoder_);
    Check(avcodec_open2(encoder_.get(), codec, nullptr));
    // Only an opened encoder has its final parameters, among them that header data.
    Check(avcodec_parameters_from_context(stream_.codecpar, encoder_.get()));
    stream_.time_base = encoder_->time_base;
  }

  const AVCodecContext& Encoder() const { return *encoder_; }

  // One frame in, then whatever packets are ready out; these may belong to earlier frames that the
  // encoder held back. Null makes it give up the rest.
  void Add(const AVFrame* frame) {  // null after the last
    Check(avcodec_send_frame(encoder_.get(), frame));
    const Owned<AVPacket> packet(Need(av_packet_alloc(), "memory"));
    while (avcodec_receive_packet(encoder_.get(), packet.get()) == 0) {
      if (packet->duration == 0) packet->duration = 1;  // or the film would end as its last picture begins
      // Writing the header may have replaced the stream's time base. At 30 pictures per second and
      // a stream base of 1/15360, a duration of 1 becomes 512.
      av_packet_rescale_ts(packet.get(), encoder_->time_base, stream_.time_base);
      packet->stream_index = stream_.index;
      // This takes over the packet's data and leaves it blank, so the same packet serves the next
      // round.
      Check(av_interleaved_write_frame(&file_, packet.get()));
    }
  }

 private:
  AVFormatContext& file_;
  AVStream& stream_;
  Owned<AVCodecContext> encoder_;
};

void SetUpVideo(AVCodecContext& encoder, const FilmToWrite& film) {
  encoder.width = film.width;
  encoder.height = film.height;
  encoder.pix_fmt = AV_PIX_FMT_YUV420P;
  encoder.time_base = {1, film.picturesPerSecond};
  // A key picture at least every two seconds: every 60 at 30 pictures per second.
  encoder.gop_size = 2 * film.picturesPerSecond;
  encoder.max_b_frames = 0;
  av_opt_set(encoder.priv_data, "preset", "veryfast", 0);
  av_opt_set(encoder.priv_data, "crf", "28", 0);
}

void SetUpAudio(AVCodecContext& encoder) {
  av_channel_layout_default(&encoder.ch_layout, 2);
  encoder.sample_rate = FilmToWrite::soundRate;
  encoder.sample_fmt = AV_SAMPLE_FMT_FLTP;
  encoder.time_base = {1, FilmToWrite::soundRate};
  encoder.bit_rate = 96'000;
  av_opt_set(encoder.priv_data, "aac_coder", "fast", 0);
}

Owned<AVFrame> PictureFrame(const FilmToWrite& film, int index, SwsContext& scaler) {
  Owned<AVFrame> frame(Need(av_frame_alloc(), "memory"));
  frame->format = AV_PIX_FMT_YUV420P;
  frame->width = film.width;
  frame->height = film.height;
  frame->pts = index;
  Check(av_frame_get_buffer(frame.get(), 0));
  // Starts at the last row in memory and steps backwards, which turns the picture over. At 640 by
  // 360 it begins at pixel 229760 and steps by -2560 bytes.
  const uint8_t* const topRow[4] = {
      reinterpret_cast<const uint8_t*>(film.picture(index) + (film.height - 1) * film.width)};
  const int downwards[4] = {-film.width * int(sizeof(uint32_t))};
  Check(sws_scale(&scaler, topRow, downwards, 0, film.height, frame->data, frame->linesize));
  return frame;
}

Owned<AVFrame> SoundFrame(const FilmToWrite& film, int first, const AVCodecContext& encoder) {
  Owned<AVFrame> frame(Need(av_frame_alloc(), "memory"));
  frame->format = encoder.sample_fmt;
  frame->ch_layout = encoder.ch_layout;
  // `first` counts pairs of samples. With 2500 pairs and a frame size of 1024 the frames hold
  // 1024, 1024 and 452.
  frame->nb_samples = std::min(encoder.frame_size, int(film.sound.size() / 2) - first);
  frame->pts = first;
  Check(av_frame_get_buffer(frame.get(), 0));
  for (int i = 0; i < frame->nb_samples; ++i)
    for (const int side : {0, 1}) reinterpret_cast<float*>(frame->data[side])[i] = film.sound[(first + i) * 2 + side];
  return frame;
}

Owned<AVFormatContext> CreateFile(const std::string& path) {
  AVFormatContext* made = nullptr;
  Check(avformat_alloc_output_context2(&made, nullptr, "mp4", FileUrl(path).c_str()));
  Owned<AVFormatContext> file(made);
  file->flags |= AVFMT_FLAG_BITEXACT;
  av_opt_set(file->priv_data, "movflags", "faststart", 0);
  Check(avio_open(&file->pb, file->url, AVIO_FLAG_WRITE));
  return file;
}

}  // namespace

void WriteFilm(const std::string& path, const FilmToWrite& film) {
  const Owned<AVFormatContext> file = CreateFile(path);
  Track video(*file, AV_CODEC_ID_H264, [&](AVCodecContext& encoder) { SetUpVideo(encoder, film); });
  std::optional<Track> audio;
  // Without sound there is no second stream, and the loop that uses `audio` below never runs.
  if (!film.sound.empty()) audio.emplace(*file, AV_CODEC_ID_AAC, &SetUpAudio);
  const Owned<SwsContext> scaler(Need(sws_getContext(film.width, film.height, AV_PIX_FMT_RGBA, film.width, film.height,
                                                     AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr, nullptr),
                                      "scaler"));
  Check(avformat_write_header(file.get(), nullptr));
  int moment = 0;  // of the sound
  for (int i = 0; i < film.pictures; ++i) {
    video.Add(PictureFrame(film, i, *scaler).get());
    // Counted from the start each time, so that rounding doesn't add up; in 64 bits, as the
    // product outgrows an int in a long film.
    const int64_t due = int64_t(i + 1) * FilmToWrite::soundRate / film.picturesPerSecond;
    for (; moment < std::min(due, std::ssize(film.sound) / 2); moment += audio->Encoder().frame_size)
      audio->Add(SoundFrame(film, moment, audio->Encoder()).get());
  }
  // The encoders must be emptied before the trailer, which completes the file's index.
  video.Add(nullptr);
  if (audio) audio->Add(nullptr);
  Check(av_write_trailer(file.get()));
}
