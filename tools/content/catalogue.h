// The catalogue: everything that the builder is to make. The folders of content/ fill it first, then each Step.
//
//   static const Step scripts([](Catalogue& catalogue) {
//     catalogue.AddFile("network/Scripts/prologue", text, [text] { return Compile(text); });
//     catalogue.Add(*catalogue.voices.Speak("prologue_1", "7", "おはようございます"));
//   });
#pragma once

#include <filesystem>
#include <map>

#include "tools/content/art/composer.h"
#include "tools/content/packing/package.h"
#include "tools/content/voices.h"

namespace Content {

class Catalogue {
 public:
  explicit Catalogue(std::filesystem::path sources) : sources(std::move(sources)), voices(this->sources) {}

  const std::filesystem::path sources;  // content/
  const Voices voices;
  const Composer& Looks();  // read at the first call

  // Adds an asset; of several with one name the first stays. `source.name` says where it goes:
  //   card_icon_1               a package of its own; pictures called "sheet-rest" share "sheet_spr"
  //   faces/face_1              the package "faces"
  //   faces.atlas/face_1        the package "faces", as a sprite atlas
  //   art/title/logo            the package "title" of the application
  // Returns whether it was added.
  bool Add(Source source, bool isDownloadedFirst = false);

  // Any other file, by its path in the output. `make` runs on a worker thread, and only when `input` or the builder's
  // code has changed; so `input` must hold all that it reads.
  void AddFile(std::string path, Bytes input, std::function<OrError<Bytes>()> make);

  struct Package {
    std::vector<Source> assets;
    bool isDownloadedFirst = false;  // otherwise a client fetches it when it first needs it
  };
  struct File {
    Bytes input;
    std::function<OrError<Bytes>()> make;
    bool isDownloadedFirst = true;
    double seconds = 0.01;  // a guess at how long it takes to make: the longest work begins first
  };
  std::map<std::string, Package> packages;  // by their path in the output, as are the files
  std::map<std::string, File> files;
  std::vector<std::string> standIns;  // names that are asked for, but that nobody has drawn or composed

 private:
  std::unique_ptr<const Composer> looks_;
};

// Registers a function that adds to the catalogue.
class Step {
 public:
  using Function = void (*)(Catalogue&);
  // `first` steps run before content/lists/ is read, `last` ones after everything else: these see every name.
  enum Turn { first, last };
  explicit Step(Function function, Turn turn = first) { All(turn).push_back(function); }
  static std::vector<Function>& All(Turn turn);
};

}  // namespace Content
