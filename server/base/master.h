// The master data that clients get, read into the server's own instances of the game's table classes.
#pragma once

#include <map>
#include <typeindex>

#include "core/date_time.h"
#include "core/formats/counted_files.h"
#include "core/formats/master_data.h"
#include "core/type_name.h"

class Sheet;

namespace Server {

class Master {
 public:
  explicit Master(std::string contentFolder) : folder_(std::move(contentFolder)) {}

  // Keeps the file list that clients got last, in this file, and counts the files' versions on from there. Without this
  // call, the versions are those of the content folder.
  void KeepVersions(std::string file);

  // Reads the master data again if the content has been rebuilt, or if the calendar's shift has changed. References to
  // tables are invalid then. delays: those of new events' chapters (calendar.h).
  void Refresh(TimeSpan calendarShift = {}, const std::map<int, TimeSpan>& delays = {});
  const Bytes& File() const { return file_; }  // the master data, as clients download it
  Bytes FileList() const;                      // the list of files, as clients download it
  int FilesVersion() const { return filesVersion_; }
  int Version() const { return version_; }
  void Release();            // gives the same data a new version
  void RenewAll(int above);  // every file gets a version above this one

  // A table of the game, or a class of the server's own with `static constexpr int sheet = N`. It is constructed from
  // its Sheet once a version, and is empty when there is no such sheet.
  template <class T>
  const T& Table() {
    std::shared_ptr<const void>& table = TableOf(typeid(T));
    if (!table) ReadSheet(IndexOf<T>(), TypeName<T>(), [&](const Sheet& sheet) { table = std::make_shared<T>(sheet); });
    if (!table) table = std::make_shared<T>();
    return *static_cast<const T*>(table.get());
  }

  // The ids of a table's enabled rows, for the usual sheets that begin with the columns "id" and "enabled".
  template <class T, class Id = int>
  std::vector<Id> Ids() {
    std::vector<Id> ids;
    for (const int id : EnabledIds(IndexOf<T>())) ids.push_back(Id(id));
    return ids;
  }

 private:
  template <class T>
  static int IndexOf() {
    if constexpr (requires { int(T::sheet); })
      return T::sheet;
    else
      return IndexInCatalogue(TypeName<T>());
  }
  static int IndexInCatalogue(std::string_view table);
  std::shared_ptr<const void>& TableOf(const std::type_info& type);  // null until it is read
  void ReadSheet(int index, std::string_view table, const std::function<void(const Sheet&)>& read);
  std::vector<int> EnabledIds(int index);

  void Give(CountedFiles files, const CountedFiles& former, int above = 0);

  const std::string folder_;
  Bytes builtList_, file_;
  TimeSpan shift_;
  std::string givenFile_;  // stores given_
  CountedFiles given_;     // the files that clients got last
  int filesVersion_ = 0, version_ = 0;
  std::optional<Z8MasterData::MasterData> data_;
  std::map<std::type_index, std::shared_ptr<const void>> tables_;
};

}  // namespace Server
