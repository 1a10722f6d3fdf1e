/*
 * Builds two lookup tables from master sheets: the draws by their id, and the buttons grouped
 * under the draw they belong to. A row passes through the cell readers at the top, which fill in
 * or reject odd values, and then becomes an Info in an ordered map. The background columns form
 * parallel lists of one length, so they are read together once the number of pictures is known.
 * After construction the methods only read: they sort draws into kinds by flag_type and find
 * buttons with or without knowing the draw.
 */
#include "data/gacha/gacha_tables.h"

#include <cstdlib>

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/colours.h"

using namespace Manager;

namespace GachaData {

static const SheetOf<&MasterTables::gacha_table> gachaSheet(25);
static const SheetOf<&MasterTables::gacha_button_table> buttonSheet(26);

// Reads a colour and its opacity: "FF8000#0.5". A part that isn't a number counts as 0.
static Colour ParticleColour(const Cell& cell) {
  // An empty cell gives opaque white, whereas a colour without an opacity is an error. The read of
  // parts[1] below depends on that check.
  if (cell.IsEmpty()) return {1, 1, 1, 1};
  const std::vector<std::string> parts = cell;
  if (parts.size() < 2) cell.Fail("色に透明度がない");
  char* end = nullptr;
  const long rgb = std::strtol(parts[0].c_str(), &end, 16);
  // strtol stops at the first character that isn't a hexadecimal digit, so anything left over
  // except blanks spoils the whole colour. "FF8000" gives 0xFF8000, but "FF80G0" leaves "G0" and
  // gives 0, not 0xFF80.
  const bool isHexadecimal = Strings::Trim(end).empty();
  return Util::ConvertHexColorToColor(isHexadecimal ? int(rgb) : 0, Strings::ToFloat(parts[1]).value_or(0));
}

// Reads a number for each of `count` pictures. Those that are left out or empty are 0.
static std::vector<float> NumbersForPictures(const Cell& cell, size_t count) {
  std::vector<std::string> parts = cell.Optional();
  // Makes the list exactly as long as the pictures: missing numbers become empty texts, which
  // count as 0 below, and surplus ones are dropped. With three pictures, the numbers 10 and 20
  // become 10, 20, 0.
  parts.resize(count);
  std::vector<float> numbers;
  for (const std::string& part : parts) {
    const std::optional<float> number = part.empty() ? 0 : Strings::ToFloat(part);
    // Text that isn't a number is an error here, while ParticleColour lets it count as 0.
    if (!number) cell.Fail("数値ではない");
    numbers.push_back(*number);
  }
  return numbers;
}

// Fills the three lists that GachaTable's initialiser leaves out. The names come first because
// their number sets the length of the other lists; entry i of each list belongs to the same
// picture.
static void ReadBackgrounds(const Row& row, GachaTable::Info& info) {
  info.banner_name = row[8].Or(std::vector<std::string>{"dummy_banner"});
  const size_t count = info.banner_name.size();
  const std::vector<float> x = NumbersForPictures(row[17], count), y = NumbersForPictures(row[18], count),
                           gradation = NumbersForPictures(row[19], count);
  // The indexes stay in range because NumbersForPictures returns exactly `count` numbers.
  for (size_t i = 0; i < count; ++i) {
    info.banner_pos.push_back({x[i], y[i]});
    // Only exactly 1 turns the shading on; any other number leaves it off.
    info.gradation_flag.push_back(gradation[i] == 1);
  }
}

GachaTable::GachaTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    // C++ wants these initialisers in the order in which Info declares its fields, so the column
    // numbers jump about. A draw without a short banner gets a name made from its id: 10001 gives
    // "gacha_short_banner_10001".
    Info info{.id = row[0],
              .gacha_tab = row[3],
              .gacha_name = row[2],
              .flag_type = row[6],
              .start_date = row[4].Optional(),
              .end_date = row[5].Optional(),
              .html_name = row[7].Optional(),
              .mini_banner_name = row[9].Optional(),
              .particle_color = ParticleColour(row[10]),
              .item_shop_banner = row[11].Optional(),
              .multiple_gacha_id = row[12].Optional(),
              .gacha_logo_name = row[13].Optional(),
              .textbanner_name = row[14].Optional(),
              .no = row[15].Optional(),
              .short_banner_name = row[16].Or(fmt::format("gacha_short_banner_{}", row[0].As<int>())),
              .pickup_chara_id = row[20].Optional(),
              .gacha_text = row[21].Optional(),
              .fukkoku_flag = row[22].Optional(),
              .gacha_logo_text_color = row[23].Optional()};
    // This must run before the next statement, which moves info into the map.
    ReadBackgrounds(row, info);
    dict.Add(row[0].As<GachaId>(), std::move(info));  // the first row of an id wins
  }
}

// These kinds lead to other draws. Despite its similar name, limited_select is not one of them.
bool GachaTable::Info::IsSelective() const {
  using enum GachaFlagType;
  return flag_type == selective_gacha || flag_type == limited_selective_gacha || flag_type == selective_gacha_noitem;
}

// select_pu_step_gacha counts both here and in HasSteps, so the two answers don't exclude each
// other.
bool GachaTable::Info::HasPickUpChoice() const {
  return flag_type == GachaFlagType::select_pu_gacha || flag_type == GachaFlagType::select_pu_step_gacha;
}

bool GachaTable::Info::HasSteps() const {
  return flag_type == GachaFlagType::step || flag_type == GachaFlagType::select_pu_step_gacha;
}

// Buttons are appended to the list of their draw, so they keep the order of the sheet. A button
// without a priority item gets ItemID::none, and one without a priority colour gets blue.
GachaButtonTable::GachaButtonTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[0],
                            .gacha_id = row[2],
                            .name = row[3],
                            .card_count = row[4],
                            .button_name = row[13].Optional(),
                            .type_id = row[10],
                            .color = row[12],
                            .reward_group_id = row[14].Optional(),
                            .step_type = row[9],
                            .select_gacha_flag = row[16].Optional(),
                            .priority_cost_item_id = row[17].Or(ItemID::none),
                            .priority_color = row[18].Or(GachaButtonColor::blue),
                            .only_unowned_gacha_flag = row[19].Optional()});
}

// Looks only among the buttons of the given draw, so the id of another draw's button doesn't match
// here. Use FindButton when the draw isn't known.
const GachaButtonTable::Info& GachaButtonTable::GetSingleGachaButton(GachaId gacha, GachaButtonId button) const {
  return FirstWith(GetList(gacha), &Info::id, button);
}

// Goes through the draws one by one and stops at the first match, which is enough because button
// ids are unique across draws. The pointer leads into this table and must not outlive it.
const GachaButtonTable::Info* GachaButtonTable::FindButton(GachaButtonId button) const {
  for (const auto& [gacha, buttons] : dict)
    if (const Info* found = FindRow(buttons, &Info::id, button)) return found;
  return nullptr;
}

}  // namespace GachaData
