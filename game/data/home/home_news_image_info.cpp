/*
 * Turns the server's picture list into sorted names and picks out those that this device hasn't
 * stored as seen. Read then replaces the stored names with the current list and empties the
 * object, so it belongs after the pictures have been shown.
 */
#include "data/home/home_news_image_info.h"

#include "data/master/rows.h"
#include "data/reply.h"
#include "util/storage/settings.h"

namespace Manager {

namespace {

struct HomeNewsImage {
  int id = 0, no = 0;
  std::string name;
  int type = 1;
};

HomeNewsImage ReadImage(const Json& data) {
  if (!data.IsObject()) return {};
  return {data.Int("id", 0), data.Int("no", 0), data.String("name", ""), data.Int("type", 1)};
}

// The swapped a and b put the higher type first, then the higher no; the id stays unswapped, so
// the lower one wins. Type 2, no 1 comes before type 1, no 9.
bool ComesFirst(const HomeNewsImage& a, const HomeNewsImage& b) {
  return std::tie(b.type, b.no, a.id) < std::tie(a.type, a.no, b.id);
}

}  // namespace

HomeNewsImageInfo::HomeNewsImageInfo(const Json& data) {
  std::vector<HomeNewsImage> images = Reply::ToList(Reply::ItemsOf(data, "home_news_images"), ReadImage);
  // Entries that weren't objects go here too, as ReadImage gives them an empty name.
  std::erase_if(images, [](const HomeNewsImage& image) { return image.name.empty(); });
  std::ranges::stable_sort(images, ComesFirst);
  all_image_name = ColumnOf(images, &HomeNewsImage::name);

  const std::string stored = Util::LoadString(Util::PPKeys::HOME_NEWS_IMAGE);
  const std::vector<std::string_view> seen = Strings::Split(stored, "#");
  unread_image_name = RowsWhere(all_image_name, [&](const std::string& name) { return !Contains(seen, name); });
}

void HomeNewsImageInfo::Read() {
  // Has to come before the object is cleared, because GetSaveValue joins all_image_name.
  Util::SaveString(Util::PPKeys::HOME_NEWS_IMAGE, GetSaveValue());
  Util::Save();
  *this = {};
}

std::string HomeNewsImageInfo::GetSaveValue() const { return fmt::format("{}", fmt::join(all_image_name, "#")); }

}  // namespace Manager
