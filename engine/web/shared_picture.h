// A moving picture that one process draws and another shows, in memory that both map.
#pragma once

// Three buffers change hands, so neither side waits for the other and no frame is torn.
class SharedPicture {
 public:
  static constexpr int maxSide = 4096;

  struct Frame {
    int width = 0, height = 0;
    uint32_t* pixels = nullptr;  // rows from the top without gaps, BGRA in memory
  };

  // Called by the side that shows the picture; null if there is no memory.
  static std::unique_ptr<SharedPicture> Create();
  static std::unique_ptr<SharedPicture> Open(int file);  // called by the side that draws it
  ~SharedPicture();
  SharedPicture(const SharedPicture&) = delete;

  int File() const { return file_; }

  // The drawing side fills the frame that Begin gives, then publishes it.
  Frame Begin(int width, int height);
  void Publish();

  // The showing side keeps its frame until it takes a newer one.
  bool Take();  // returns false if there is no newer one
  Frame Taken() const;

 private:
  struct Shared;
  SharedPicture(int file, Shared* shared, uint32_t own) : file_(file), shared_(shared), own_(own) {}
  static std::unique_ptr<SharedPicture> Map(int file, uint32_t own);
  uint32_t* Pixels(uint32_t buffer) const;

  int file_;
  Shared* shared_;
  uint32_t own_;
};
