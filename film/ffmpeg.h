// What the reader and the writer share: FFmpeg's objects as owned pointers, and its errors as exceptions.
#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <stdexcept>

#include "engine/video/film_library.h"

struct Free {
  void operator()(AVCodecContext* one) const { avcodec_free_context(&one); }
  void operator()(AVFrame* one) const { av_frame_free(&one); }
  void operator()(AVPacket* one) const { av_packet_free(&one); }
  void operator()(SwrContext* one) const { swr_free(&one); }
  void operator()(SwsContext* one) const { sws_freeContext(one); }
  void operator()(AVFormatContext* one) const {
    if (one->iformat) return avformat_close_input(&one);
    avio_closep(&one->pb);
    avformat_free_context(one);
  }
};
template <class T>
using Owned = std::unique_ptr<T, Free>;

inline int Check(int result) {
  if (result >= 0) return result;
  char text[AV_ERROR_MAX_STRING_SIZE];
  throw std::runtime_error(av_make_error_string(text, sizeof text, result));
}

template <class T>
T* Need(T* made, const char* what) {
  return made ? made : throw std::runtime_error(std::string("there is no ") + what);
}

// Makes FFmpeg open a file, whatever other protocol the path looks like.
inline std::string FileUrl(const std::string& path) { return "file:" + path; }

std::unique_ptr<FilmReader> OpenFilm(const std::string& path);
void WriteFilm(const std::string& path, const FilmToWrite& film);
