// The pages of help windows, and the names of web pages.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class HelpWindowTable {
 public:
  struct Info {
    HelpWindowId id{};
    int no = 0;  // the page's place in the window
    std::string image_name;
    int help_kyousei = 0;  // 1: shown in the forced tutorial, too
  };

  HelpWindowTable() = default;
  explicit HelpWindowTable(const Sheet& sheet);
  std::vector<Info> GetInfoList(HelpWindowId id) const;

 private:
  std::vector<Info> list;
};

class WebViewTable {
 public:
  WebViewTable() = default;
  explicit WebViewTable(const Sheet& sheet);
  std::string Remane(const std::string& html_name) const;  // the page that replaces it, or itself

 private:
  OrderedMap<std::string, std::string> dict;
};

}  // namespace Manager
