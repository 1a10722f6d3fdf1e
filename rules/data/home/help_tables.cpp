/*
 * Loads the pages of the help windows into a flat list and the replacements of web pages into a
 * map, and answers lookups from them.
 */
#include "data/home/help_tables.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&MasterTables::help_window_table> helpSheet(162);
static const SheetOf<&MasterTables::web_view_table> webSheet(73);

HelpWindowTable::HelpWindowTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back(
        {.id = row[0].Lenient(), .no = row[2].Lenient(), .image_name = row[3], .help_kyousei = row[4].Lenient()});
}

// Returns copies of the matching pages in the order of the sheet, not sorted by `no`. An id
// without pages gives an empty list.
std::vector<HelpWindowTable::Info> HelpWindowTable::GetInfoList(HelpWindowId id) const {
  std::vector<Info> pages;
  std::ranges::copy_if(list, std::back_inserter(pages), [id](const Info& page) { return page.id == id; });
  return pages;
}

WebViewTable::WebViewTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) AddOnce(dict, row[2], row[3]);
}

// Replaces a name just once: if a leads to b and b leads to c, then a gives b. A name without an
// entry comes back unchanged.
std::string WebViewTable::Remane(const std::string& html_name) const {
  const std::string* other = dict.Find(html_name);
  return other ? *other : html_name;
}

}  // namespace Manager
