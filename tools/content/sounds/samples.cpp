/*
 * Encodes samples as an Ogg Vorbis file in memory. The writer puts the headers out when it is
 * made, then takes the samples in pieces; each piece goes through the encoder into packets, and
 * from these into pages that are appended to the bytes. Finish ends the stream and hands the bytes
 * over, so it comes last and only once.
 */
#include "tools/content/sounds/samples.h"

#include <vorbis/vorbisenc.h>

#include <stdexcept>

namespace Content {

namespace {

class VorbisWriter {
 public:
  VorbisWriter(int channels, int rate) : channels_(size_t(channels)) {
    constexpr float quality = 0.4f;
    vorbis_info_init(&info_);
    if (vorbis_encode_init_vbr(&info_, channels, rate, quality) != 0)
      throw std::runtime_error("no sound of that kind can be encoded");
    vorbis_comment_init(&comment_);
    vorbis_analysis_init(&state_, &info_);
    vorbis_block_init(&state_, &block_);
    ogg_stream_init(&stream_, 0);  // always this number: the same sound has the same bytes
    ogg_packet headers[3];
    vorbis_analysis_headerout(&state_, &comment_, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream_, &header);
    // A flush puts out a page even if it is not full.
    WritePages(&ogg_stream_flush);  // the sound begins on a page of its own
  }
  ~VorbisWriter() {
    // Cleared in the reverse of the order in which they were set up, as the later ones refer to
    // the earlier.
    ogg_stream_clear(&stream_);
    vorbis_block_clear(&block_);
    vorbis_dsp_clear(&state_);
    vorbis_comment_clear(&comment_);
    vorbis_info_clear(&info_);
  }
  VorbisWriter(const VorbisWriter&) = delete;

  void Add(std::span<const float> samples) {
    const size_t frames = samples.size() / channels_;
    float** const planes = vorbis_analysis_buffer(&state_, int(frames));
    // The encoder wants each channel by itself: in stereo, value 5 is frame 2 of the right
    // channel.
    for (size_t i = 0; i < samples.size(); ++i) planes[i % channels_][i / channels_] = samples[i];
    Encode(frames);
  }
  Bytes Finish() {
    // Zero new frames tell the encoder that the sound has ended. Add must therefore not get an
    // empty piece.
    Encode(0);
    return std::move(file_);
  }

 private:
  void Encode(size_t newFrames) {
    vorbis_analysis_wrote(&state_, int(newFrames));
    while (vorbis_analysis_blockout(&state_, &block_) == 1) {
      vorbis_analysis(&block_, nullptr);
      vorbis_bitrate_addblock(&block_);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state_, &packet) == 1;)
        ogg_stream_packetin(&stream_, &packet);
    }
    // Only full pages are taken, and the rest waits, until the last packet ends the stream.
    WritePages(&ogg_stream_pageout);
  }

  void WritePages(int (*take)(ogg_stream_state*, ogg_page*)) {
    for (ogg_page page; take(&stream_, &page) != 0;) {
      // The page points into the stream's own memory, so it is copied before the next one is
      // taken.
      file_.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
      file_.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
    }
  }

  size_t channels_;
  vorbis_info info_;
  vorbis_comment comment_;
  vorbis_dsp_state state_;
  vorbis_block block_;
  ogg_stream_state stream_;
  Bytes file_;
};

}  // namespace

Bytes ToVorbis(const Samples& sound) {
  VorbisWriter writer(sound.channels, sound.rate);
  constexpr size_t piece = 8192;  // the encoder keeps what it is given on the stack
  // A piece holds whole frames, as 8192 can be divided by one or two channels.
  for (std::span<const float> rest = sound.values; !rest.empty(); rest = rest.subspan(std::min(piece, rest.size())))
    writer.Add(rest.first(std::min(piece, rest.size())));
  return writer.Finish();
}

}  // namespace Content
