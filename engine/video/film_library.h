// Reading and writing MP4 films. FFmpeg does that, in a library of its own (film/) that is loaded at its first use:
// linked with the program, it would add 60 ms to every start. All of this throws std::runtime_error.
#pragma once

// Pictures are rows of RGBA pixels that go upwards, like a Bitmap's.
class FilmReader {
 public:
  virtual ~FilmReader() = default;

  virtual double Length() const = 0;          // seconds
  virtual double PictureSeconds() const = 0;  // how long each picture is shown
  // All of it as a WAV file, as long as the film; empty if it is silent. Call it before any picture is read.
  virtual std::string ReadSound() = 0;

  virtual std::optional<double> Next() = 0;  // decodes a picture and returns its time; nothing at the end
  virtual void Copy(uint32_t* pixels, int width, int height) = 0;  // copies the decoded picture, cropped to this shape
  virtual void Seek(double seconds) = 0;                           // goes to the last key frame before this time
};

struct FilmToWrite {
  static constexpr int soundRate = 44'100;
  int width, height, picturesPerSecond, pictures;     // pictures: their number in the whole film
  std::function<const uint32_t*(int index)> picture;  // called for each picture, in order
  std::vector<float> sound;                           // left and right in turns; may be empty
};

class FilmLibrary {
 public:
  static const FilmLibrary& Get();  // can be called on any thread

  virtual std::unique_ptr<FilmReader> Open(const std::string& path) const = 0;
  virtual void Write(const std::string& path, const FilmToWrite& film) const = 0;

 protected:
  ~FilmLibrary() = default;
};
