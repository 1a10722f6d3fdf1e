/*
 * Composes SVG pictures from named parts and CSV tables. Composer reads a folder once into parts,
 * tables and known settings; a Writer then makes one picture. It applies the look's settings,
 * where a value naming a table row brings in that row's settings too, then walks the part, filling
 * in $names and expanding shorthand into plain SVG. Settings made by an element are undone at its
 * end. Faults travel as BadLook up to Picture, Layer or Fill, which return them as errors. Tables
 * have to be added first, since settings point to their rows.
 */
#include "tools/content/art/composer.h"

#include <numeric>
#include <pugixml.hpp>
#include <random>
#include <regex>
#include <set>
#include <unordered_map>

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "engine/text/font_face.h"
#include "engine/text/font_files.h"
#include "tools/content/art/shades.h"
#include "tools/content/text_file.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

// Ends the making of one picture. The public methods catch just this type and hand its message to
// the caller; other exceptions pass through them.
struct BadLook : std::runtime_error {
  template <class... Args>
  explicit BadLook(fmt::format_string<Args...> format, Args&&... args)
      : std::runtime_error(fmt::format(format, std::forward<Args>(args)...)) {}
};

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  for (size_t start = 0; (start = text.find_first_not_of(" \n,", start)) != text.npos; start += words.back().size())
    words.push_back(text.substr(start, text.find_first_of(" \n,", start) - start));
  return words;
}

// Only the count is checked: atof turns a word that is no number into 0.
std::vector<double> Numbers(std::string_view text, size_t count) {
  std::vector<double> numbers;
  for (const std::string_view word : Words(text)) numbers.push_back(std::atof(std::string(word).c_str()));
  if (numbers.size() != count) throw BadLook("\"{}\": {} numbers are needed", text, count);
  return numbers;
}

// "&" has to go first, or the "&" of a fresh "&lt;" would be escaped again.
std::string Escape(std::string_view text) {
  return Strings::Replace(Strings::Replace(text, "&", "&amp;"), "<", "&lt;");
}

// "x y", "x y scale" or "x y scale degrees".
std::string Transform(std::string_view at) {
  const std::vector<std::string_view> words = Words(at);
  if (words.size() < 2) throw BadLook("at=\"{}\": x and y are needed", at);
  // "10 20 2 45" becomes "translate(10 20)scale(2)rotate(45)". SVG applies the last first, so a
  // part turns and grows about its own origin before it is moved.
  std::string transform = fmt::format("translate({} {})", words[0], words[1]);
  if (words.size() > 2) transform += fmt::format("scale({})", words[2]);
  if (words.size() > 3) transform += fmt::format("rotate({})", words[3]);
  return transform;
}

// Closes a path of M, L, Q and C by its mirror image at x = 0.
std::string Symmetric(std::string_view half) {
  std::string back, point;  // `back` leads from the last point to the first
  for (size_t start = 0; start < half.size();) {
    const size_t end = std::min(half.find_first_of("LQC", start + 1), half.size());
    // Path data may leave out the space before a minus, as in "10-5".
    const std::string spaced = Strings::Replace(half.substr(start + 1, end - start - 1), "-", " -");
    const std::vector<std::string_view> numbers = Words(spaced);
    if (numbers.size() % 2) throw BadLook("half=\"{}\": a number is missing", half);
    std::string controls;
    for (size_t i = 0; i < numbers.size(); i += 2) {
      const std::string x = numbers[i][0] == '-' ? std::string(numbers[i].substr(1)) : fmt::format("-{}", numbers[i]);
      // `point` trails one pair behind, so a piece gets its own controls reversed and ends where
      // it once began. After "M0 0", "Q5 0 10 5" gives "Q-5 0 -0 0 " and leaves "-10 5 " in
      // `point`, where the next piece's way back will end.
      controls.insert(0, std::exchange(point, fmt::format("{} {} ", x, numbers[i + 1])));
    }
    if (start > 0) back.insert(0, half[start] + controls);
    start = end;
  }
  return fmt::format("{}L{}{}Z", half, point, back);
}

}  // namespace

float WidthInLetters(std::string_view text) {
  // Guards the single face, which callers on several threads share.
  static std::mutex shaping;
  const std::lock_guard lock(shaping);
  static const FontFace* const face =
      FontFace::Open(std::string(FontFiles::folder).append("opentype/mplus/Mplus2-Black.otf"));
  std::u32string letters;
  for (const std::string_view letter : Strings::Characters(text)) letters += Strings::CodeOf(letter);
  std::vector<GlyphShape> shapes(letters.size());
  if (face) face->Shape(letters, 0, letters.size(), shapes);
  return std::accumulate(shapes.begin(), shapes.end(), 0.f,
                         [](float width, const GlyphShape& shape) { return width + shape.advance; });
}

namespace {

constexpr std::string_view svgStart =
    R"(<svg xmlns="http://www.w3.org/2000/svg" stroke-width="3" stroke-linecap="round" stroke-linejoin="round" )"
    R"(font-family="MotoyaLMaru, 'M PLUS 2'" font-weight="bold")";

}  // namespace

// "c=#7a6fd8 above=Star Day" are two settings: a word without "=" belongs to the value before it.
static std::vector<std::string_view> SettingsOf(std::string_view text) {
  std::vector<std::string_view> settings;
  for (const std::string_view word : Strings::Split(text, " ")) {
    if (word.empty()) continue;
    // A word without "=" stretches the last view up to its own end, which works because both are
    // slices of one text. A first word without "=" stands alone, and Apply refuses it.
    if (settings.empty() || word.contains('='))
      settings.push_back(word);
    else
      settings.back() = {settings.back().data(), word.data() + word.size()};
  }
  return settings;
}

struct Composer::Parts {
  // Own the trees: the nodes in `byName` are mere handles into them.
  std::vector<std::unique_ptr<pugi::xml_document>> files;
  std::map<std::string, pugi::xml_node, std::less<>> byName;
  bool areWhole = true;
  // The settings that something reads.
  std::set<std::string, std::less<>> settings{"view", "round", "border", "pixels", "width", "light"};

  void Read(const fs::path& file) {
    pugi::xml_document& document = *files.emplace_back(std::make_unique<pugi::xml_document>());
    // An unreadable file counts as empty, which the parser refuses, so it too is logged and clears
    // `areWhole`.
    const Bytes text = Files::Read(file).value_or("");
    if (const pugi::xml_parse_result read = document.load_string(text.c_str()); !read) {
      areWhole = false;
      const auto line = 1 + std::count(text.begin(), text.begin() + read.offset, '\n');
      return Log::Error("{}: line {}: {}", file.string(), line, read.description());
    }
    // Of two parts with one name the first read stays. The order of files in a folder isn't fixed,
    // so names have to be unique for a sure result.
    for (const pugi::xml_node part : document.document_element().children("symbol"))
      if (const std::string name = part.attribute("id").value(); !byName.emplace(name, part).second)
        Log::Error("{}: there is another part {}", file.string(), name);
  }

  // Notes which settings a part, a figure or a table reads: $hair, if="night", unless="day".
  void NoteSettings(const std::string& text) {
    // The letters are the same that Resolve takes for a name. If one changes, so must the other,
    // or settings in use would be reported as unread.
    static const std::regex reading(R"re((?:\$|if="|unless=")([a-z_]+))re");
    for (std::sregex_iterator word(text.begin(), text.end(), reading), end; word != end; ++word)
      settings.insert((*word)[1]);
  }
};

// Writes one picture. Throws BadLook.
class Composer::Writer {
 public:
  explicit Writer(const Composer& composer) : composer_(composer) {
    // Defaults come from the row "base" and go in first, so that the look can override them.
    if (composer.Table("base")) Set("base", "base");
  }

  // Applies the look's settings and returns its part.
  pugi::xml_node Begin(std::string_view look) {
    const std::string_view name = look.substr(0, look.find(' '));
    if (const auto unread = composer_.Unread(look.substr(name.size()))) throw BadLook("nothing reads \"{}\"", *unread);
    Apply(look.substr(name.size()));
    return Part(name);
  }

  // Goes from left to right: a value may use the settings before it, and a later setting replaces
  // an earlier one of the same name.
  void Apply(std::string_view settings) {
    for (const std::string_view setting : SettingsOf(settings)) {
      const size_t equals = setting.find('=');
      if (equals == setting.npos) throw BadLook("\"{}\" is no setting", setting);
      Set(setting.substr(0, equals), Resolve(setting.substr(equals + 1)));
    }
  }

  // Sets one value and, if a table bears the setting's name, also what the matching row says. A
  // look with card=5 finds row 5 of "card", whose "with" may set model, whose row sets chara and
  // outfit in turn. Empty cells leave earlier values alone.
  void Set(std::string_view name, const std::string& value) {
    // `undo_` and this reference rely on unordered_map keeping its elements in place while nested
    // calls add more.
    Setting& slot = values_[std::string(name)];
    // The slot gets its new row before the lookup, since Miss reads it to decide whether a table
    // or the look is to blame.
    undo_.emplace_back(&slot, std::exchange(slot, {value, row_}));
    const CsvTable* table = composer_.Table(name);
    if (!table) return;
    const auto row = std::ranges::find(table->rows, value, [](const Cells& cells) -> auto& { return cells[0]; });
    if (row == table->rows.end()) return Miss(name, fmt::format("{} \"{}\"", name, value));
    const Cells* const outer = std::exchange(row_, &*row);
    for (size_t i = 1; i < table->columns.size(); ++i) {
      if (table->columns[i] == "with")
        Apply((*row)[i]);
      else if (!(*row)[i].empty())
        Set(table->columns[i], Resolve((*row)[i]));
    }
    row_ = outer;
  }

  std::string_view Value(std::string_view name) const {
    const auto value = values_.find(std::string(name));
    return value == values_.end() ? std::string_view() : value->second.text;
  }

  // Replaces each $name and $name.shade.
  std::string Resolve(std::string_view text) const {
    const auto take = [&] {
      const std::string_view word = text.substr(1, text.find_first_not_of("abcdefghijklmnopqrstuvwxyz_", 1) - 1);
      text.remove_prefix(word.size() + 1);
      return word;
    };
    std::string result;
    for (size_t dollar; (dollar = text.find('$')) != text.npos;) {
      result += text.substr(0, dollar);
      text.remove_prefix(dollar);
      const std::string_view name = take();
      std::string value(Value(name));
      if (value.empty()) throw BadLook("${} is not set", name);
      // Shades chain, each working on the result of the last. After a value that is no colour, a
      // dot is plain text: with width=256, "$width.5" gives "256.5".
      while (IsColour(value) && text.starts_with('.')) {
        const std::string_view shade = take();
        value = Shade(value, shade).value_or("");
        if (value.empty()) throw BadLook("there is no shade \"{}\"", shade);
      }
      result += value;
    }
    return result.append(text);
  }

  std::string Body(pugi::xml_node part) {
    // Comes first, as it collects the definitions that are written ahead of the body. Both strings
    // only grow, so a Writer serves for one picture.
    Children(part);
    return fmt::format("<defs>{}</defs>{}", definitions_, body_);
  }

 private:
  struct Setting {
    std::string text;
    const Cells* row = nullptr;  // the table's row that has set it; null: the look itself
  };

  // Reports that something is missing which a setting names. If a table's row has set that, the fault is logged once,
  // and the picture is made without it.
  void Miss(std::string_view setting, const std::string& what) const {
    const auto value = values_.find(std::string(setting));
    if (value == values_.end() || !value->second.row) throw BadLook("there is no {}", what);
    composer_.Blame(*value->second.row, setting, what);
  }

  pugi::xml_node Part(std::string_view name) const {
    const auto part = composer_.parts_->byName.find(name);
    if (part == composer_.parts_->byName.end()) throw BadLook("there is no part \"{}\"", name);
    return part->second;
  }

  std::string Attribute(pugi::xml_node node, const char* name) const { return Resolve(node.attribute(name).value()); }

  // Unset, "0" and "none" all mean off, so a look can switch off what "base" has switched on.
  bool IsOn(std::string_view name) const { return !Value(name).empty() && Value(name) != "0" && Value(name) != "none"; }

  // "#3aa58c", "#3a8", and the same with an opacity.
  static bool IsWritten(std::string_view colour) {
    // The "#" counts, so these are 3, 4, 6 or 8 digits.
    constexpr size_t sizes[] = {4, 5, 7, 9};
    return colour.starts_with('#') && std::ranges::find(sizes, colour.size()) != std::end(sizes) &&
           colour.find_first_not_of("0123456789abcdefABCDEF", 1) == colour.npos;
  }

  // A written colour lies in the light of the hour; one from a setting shows as it is.
  std::string Colour(std::string_view word) const {
    if (word.size() == 4 && IsWritten(word))
      return Colour(fmt::format("#{0}{0}{1}{1}{2}{2}", word[1], word[2], word[3]));
    if (IsColour(word) && IsOn("light")) return Multiply(word, Value("light"));
    const std::string colour = Resolve(word);
    if (colour != "none" && !IsWritten(colour) && !colour.starts_with("url("))
      throw BadLook("\"{}\" is no colour, such as #3aa58c", colour);
    return colour;
  }

  // Returns a reference to a definition and writes it once however often it is used, as the id is
  // a hash of attributes and content. The element isn't hashed, so different elements have to
  // differ in one of those.
  std::string Define(std::string_view element, std::string_view attributes, std::string_view content) {
    const std::string id = fmt::format("d{:x}", std::hash<std::string>()(fmt::format("{}{}", attributes, content)));
    if (defined_.insert(id).second)
      definitions_ += fmt::format("<{0} id=\"{1}\" {2}>{3}</{0}>", element, id, attributes, content);
    return fmt::format("url(#{})", id);
  }

  // One colour, or several from top to bottom; "clear" among them is its neighbour fading out.
  std::string Fill(std::string_view text) {
    const std::vector<std::string_view> words = Words(text);
    if (words.size() < 2) return Colour(text);
    std::string stops;
    // "#fff clear" ends in white at opacity 0, and "clear #fff" starts with it; between two
    // colours, "clear" takes the one above. Three words lie at 0, 0.5 and 1. There are at least
    // two here, so the divisor isn't 0.
    for (size_t i = 0; i < words.size(); ++i) {
      const bool isClear = words[i] == "clear";
      stops += fmt::format(R"(<stop offset="{:.3}" stop-color="{}" stop-opacity="{:d}"/>)",
                           double(i) / double(words.size() - 1),
                           Colour(words[!isClear ? i
                                        : i > 0  ? i - 1
                                                 : 1]),
                           !isClear);
    }
    return Define("linearGradient", R"(x2="0" y2="1")", stops);
  }

  std::string Glow(const std::string& colour) {
    return Define("radialGradient", "",
                  fmt::format(R"(<stop stop-color="{0}"/><stop offset=".4" stop-color="{0}" stop-opacity=".4"/>)"
                              R"(<stop offset="1" stop-color="{0}" stop-opacity="0"/>)",
                              colour));
  }

  void Put(std::string_view name, std::string_view value) {
    body_.append(" ").append(name).append("=\"").append(value) += '"';
  }

  // Drawing programs write style="fill:#8cd47c;stroke:none".
  std::string StyleInLight(std::string_view style) const {
    constexpr std::string_view coloured[] = {"fill", "stroke", "stop-color"};
    std::string result;
    for (const std::string_view setting : Strings::Split(style, ";")) {
      // For an empty piece, as after a last ";", size() - 1 wraps to npos and colon + 1 to 0. Both
      // parts come out empty, and the piece is dropped.
      const size_t colon = std::min(setting.find(':'), setting.size() - 1);
      const std::string name = Strings::Trim(setting.substr(0, colon)),
                        value = Strings::Trim(setting.substr(colon + 1));
      const bool isColour = std::ranges::find(coloured, name) != std::end(coloured);
      if (!name.empty()) result += fmt::format("{}:{};", name, isColour ? Colour(value) : value);
    }
    return result;
  }

  void PutAttribute(std::string_view name, std::string_view value) {
    if (name == "style") return Put(name, StyleInLight(value));
    if (name == "xlink:href") return Put("href", value);
    if (name == "fill" || name == "stroke") return Put(name, Fill(value));
    if (name == "glow") return Put("fill", Glow(Colour(value)));
    if (name == "at") return Put("transform", Transform(Resolve(value)));
    if (name == "half") return Put("d", Symmetric(value));
    if (name == "w") return Put("stroke-width", Resolve(value));
    if (name == "inside")
      return Put("clip-path", Define("clipPath", "", fmt::format("<path d=\"{}\"/>", Resolve(value))));
    if (name == "line") return Put("fill", "none"), Put("stroke", Colour(value));
    if (name == "paint") {
      // The outline is a shade of the last colour: for "#fff #3aa58c" of "#3aa58c". With a single
      // colour rfind gives npos, and npos + 1 = 0 takes it whole.
      const std::string outline = Shade(Colour(value.substr(value.rfind(' ') + 1)), "line").value_or("none");
      return Put("fill", Fill(value)), Put("stroke", outline);
    }
    // Read elsewhere and kept out of the SVG here. A new attribute of this kind has to be added,
    // or it would be written into the picture.
    constexpr std::string_view ours[] = {"href", "with", "if",    "unless", "count",
                                         "step", "box",  "sizes", "turn",   "room"};
    if (std::ranges::find(ours, name) == std::end(ours)) Put(name, Resolve(value));
  }

  // Text is filled in first and escaped after, so "&" and "<" from a setting are covered as well.
  void Children(pugi::xml_node node) {
    for (const pugi::xml_node child : node.children())
      child.type() == pugi::node_element ? Element(child) : void(body_ += Escape(Resolve(child.value())));
  }

  // Measures the text after $names are filled in. A missing room counts as 0 and means no limit.
  void CheckRoom(pugi::xml_node node) const {
    const float room = node.attribute("room").as_float();
    if (room == 0) return;
    const std::string text = Resolve(node.child_value());
    if (const float width = WidthInLetters(text); width > room)
      throw BadLook("\"{}\" is {:.3g} letters wide, where {} fit", text, width, room);
  }

  void Copy(pugi::xml_node node, std::string_view transform) {
    body_ += fmt::format("<g transform=\"{}\">", transform);
    Children(node);
    body_ += "</g>";
  }

  void Use(pugi::xml_node node) {
    constexpr int deepest = 40;
    const std::string_view written = node.attribute("href").value();
    const std::string href = Resolve(written), name = href.substr(href.starts_with('#'));
    // "hat_$hat" draws nothing when hat=none.
    if (name.ends_with("_none")) return;
    // The last $name in the href is taken as the culprit: "#hat_$hat" blames "hat". Without a "$"
    // the whole href is passed, which is no setting, so Miss throws.
    if (!composer_.parts_->byName.contains(name))
      return Miss(written.substr(written.rfind('$') + 1), fmt::format("part \"{}\"", name));
    // Stops parts that use each other in a circle before the stack runs out.
    if (++depth_ > deepest) throw BadLook("{} uses itself", name);
    Children(Part(name));
    --depth_;
  }

  void Repeat(pugi::xml_node node) {
    // The steps add up: three copies with step "20 0" stand at 0, 20 and 40, and a scale in the
    // step grows from copy to copy. A count of 0 draws none.
    const std::string step = Transform(Attribute(node, "step"));
    std::string transform;
    for (int i = int(Numbers(Attribute(node, "count"), 1)[0]); i > 0; --i, transform += step) Copy(node, transform);
  }

  // Copies at random places of a box, which are the same in every build.
  void Scatter(pugi::xml_node node) {
    const std::vector<double> box = Numbers(Attribute(node, "box"), 4),
                              sizes = Numbers(node.attribute("sizes").as_string("1 1"), 2);
    const double turn = node.attribute("turn").as_double();
    const int count = int(Numbers(Attribute(node, "count"), 1)[0]);
    // The seed depends only on the element's numbers, and mt19937 is laid down by the standard.
    // The library's distributions aren't, hence the plain remainder below. The order of the draws
    // belongs to the result, too.
    std::mt19937 random(uint32_t(count * 31 + int(box[1] + box[3])));
    const auto between = [&](double from, double to) { return from + (to - from) * double(random() % 1000) / 1000; };
    for (int i = 0; i < count; ++i) {
      // Each copy has its own strip of the box: of 4 in a width of 200, the one with i = 2 lies
      // from 100 to just under 150. The height is free.
      const double x = box[0] + box[2] * between(i, i + 1) / count, y = box[1] + between(0, box[3]);
      const double size = between(sizes[0], sizes[1]);
      Copy(node, fmt::format("translate({:.0f} {:.0f})scale({:.2f})rotate({:.0f})", x, y, size, between(-turn, turn)));
    }
  }

  void Content(pugi::xml_node node, std::string_view name) {
    if (name == "use") return Use(node);
    if (name == "repeat") return Repeat(node);
    if (name == "scatter") return Scatter(node);
    CheckRoom(node);
    Children(node);
    if (name == "mirror") Copy(node, "scale(-1 1)");
  }

  void Element(pugi::xml_node node) {
    const size_t before = undo_.size();
    // Conditions see the settings from outside, since the element's own "with" comes after them.
    if (const auto condition = node.attribute("if"); condition && !IsOn(condition.value())) return;
    if (const auto condition = node.attribute("unless"); condition && IsOn(condition.value())) return;
    // Split at each space, so unlike in a look a value can't contain one.
    for (const std::string_view setting : Strings::Split(node.attribute("with").value(), " ")) ApplyInLight(setting);
    const std::string_view name = node.name();
    const bool isGroup = name == "use" || name == "mirror" || name == "repeat" || name == "scatter";
    const std::string_view tag = isGroup ? "g" : name;
    body_.append("<").append(tag);
    for (const pugi::xml_attribute attribute : node.attributes()) PutAttribute(attribute.name(), attribute.value());
    if (const auto link = node.attribute("href"); link && !isGroup) Put("href", link.value());
    body_ += '>';
    Content(node, name);
    body_.append("</").append(tag) += '>';
    // Backwards, so that a setting changed twice ends with its first value. One that was unset
    // becomes empty again, which Value reports alike.
    for (; undo_.size() > before; undo_.pop_back()) *undo_.back().first = std::move(undo_.back().second);
  }

  // Lights a written colour now, because later it is read through $name, and Colour leaves those
  // as they are. So the light falls on it once.
  void ApplyInLight(std::string_view setting) {
    const size_t equals = setting.find('=');
    const std::string_view value = setting.substr(equals + 1);
    IsColour(value) ? Set(setting.substr(0, equals), Colour(value)) : Apply(setting);
  }

  const Composer& composer_;
  std::unordered_map<std::string, Setting> values_;
  std::vector<std::pair<Setting*, Setting>> undo_;  // each value that was replaced, with its slot
  const Cells* row_ = nullptr;                      // whose settings are being applied
  std::set<std::string> defined_;
  std::string definitions_, body_;
  int depth_ = 0;
};

Composer::Composer(fs::path folder) : folder_(std::move(folder)), parts_(std::make_unique<Parts>()) {
  std::error_code missing;
  for (const fs::path& file : fs::recursive_directory_iterator(folder_, missing)) {
    if (IsHidden(file)) continue;
    const std::string kind = file.extension();
    // Files of kind .ui add no parts, but what they read counts as read.
    if (kind == ".svg" || kind == ".csv" || kind == ".ui") parts_->NoteSettings(Files::Read(file).value_or(""));
    if (kind == ".svg") parts_->Read(file);
    if (kind != ".csv") continue;
    CsvTable table = CsvTable::Read(file);
    table.columns.empty() ? Log::Error("{}: no readable CSV", file.string()) : AddTable(std::move(table));
  }
  // Waits for the end of the loop: only then are the settings and tables of the whole folder
  // known.
  for (const auto& [name, table] : tables_)
    for (const Cells& row : table.rows)
      if (const auto unread = Unread(table.Cell(row, "with")))
        Log::Error("{}: {}: nothing reads \"{}\"", table.file.string(), row[0], *unread);
}

Composer::~Composer() = default;

bool Composer::IsWhole() const { return parts_->areWhole; }

const CsvTable* Composer::Table(std::string_view name) const {
  const auto table = tables_.find(name);
  return table == tables_.end() ? nullptr : &table->second;
}

std::optional<std::string> Composer::Unread(std::string_view settings) const {
  for (const std::string_view setting : SettingsOf(settings)) {
    const std::string name(setting.substr(0, setting.find('=')));
    if (!parts_->settings.contains(name) && !tables_.contains(name)) return name;
  }
  return std::nullopt;
}

void Composer::Blame(const Cells& row, std::string_view setting, std::string_view missing) const {
  const std::lock_guard lock(blaming_);
  if (!blamed_.emplace(&row, setting).second) return;
  // Compares addresses, not contents, as equal rows can stand in two tables. The row has to belong
  // to a table of this composer, or the search would find none.
  const auto hasRow = [&](const auto& table) {
    return std::ranges::any_of(table.second.rows, [&](const Cells& one) { return &one == &row; });
  };
  const auto& [name, table] = *std::ranges::find_if(tables_, hasRow);
  const std::string place = table.file.empty() ? name : table.file.string();
  Log::Error("{}: {}: there is no {}", place, row[0], missing);
}

// The first column's name becomes the table's, so there has to be one. A table of the same name is
// replaced, and its old rows go with it; other tables have to stay in place, as OpenCast keeps
// pointers to them across calls.
void Composer::AddTable(CsvTable table) {
  const std::string name = table.columns[0];
  tables_[name] = std::move(table);
}

OrError<std::string> Composer::Picture(std::string_view look, int width, int height) const try {
  Writer writer(*this);
  // Set before the look, which may override them. For 256 by 128: middle=64, centre=128, fit=1.28.
  writer.Apply(fmt::format("width={} height={} middle={} centre={} fit={}", width, height, height / 2., width / 2.,
                           std::min(width, height) / 100.));
  const pugi::xml_node part = writer.Begin(look);
  width = Strings::ToInt(writer.Value("width")).value_or(width);
  // The setting comes first, such as view=0:0:100:50, then the part's viewBox, then the whole
  // picture.
  std::string view = Strings::Replace(writer.Value("view"), ":", " ");
  if (view.empty()) view = writer.Resolve(part.attribute("viewBox").as_string("0 0 $width $height"));
  std::string body =
      fmt::format(R"(<svg width="{}" height="{}" viewBox="{}" preserveAspectRatio="xMidYMid slice">{}</svg>)", width,
                  height, view, writer.Body(part));
  if (const std::string_view round = writer.Value("round"); !round.empty()) {
    // Inset by half the stroke of 3, so that the frame stays within the picture.
    const std::string edge =
        fmt::format(R"(x="1.5" y="1.5" width="{}" height="{}" rx="{}")", width - 3, height - 3, round);
    body = fmt::format(R"svg(<clipPath id="round"><rect {0}/></clipPath><g clip-path="url(#round)">{1}</g>)svg"
                       R"(<rect {0} fill="none" stroke="#e3c27a" stroke-width="3"/>)",
                       edge, body);
  }
  const std::string_view border = writer.Value("border");
  return fmt::format(R"({} width="{}" height="{}" data-scale="{}" data-border="{}">{}</svg>)", svgStart, width, height,
                     writer.Value("pixels"), border.empty() ? "" : fmt::format("{0} {0} {0} {0}", border), body);
} catch (const BadLook& fault) {
  return std::unexpected(fault.what());
}

OrError<std::string> Composer::Layer(std::string_view look) const try {
  Writer writer(*this);
  const pugi::xml_node part = writer.Begin(look);
  // Comes after Begin, since the base or the look may have set a light. A layer keeps its written
  // colours as they are.
  writer.Set("light", "none");
  const std::vector<double> box = Numbers(part.attribute("viewBox").value(), 4);
  // The pivot is the origin seen from the upper left corner: viewBox "-50 -80 100 120" gives "50
  // 80".
  return fmt::format(R"({} width="{}" height="{}" viewBox="{}" data-scale="{}" data-pivot="{} {}">{}</svg>)", svgStart,
                     box[2], box[3], part.attribute("viewBox").value(), writer.Value("pixels"), -box[0], -box[1],
                     writer.Body(part));
} catch (const BadLook& fault) {
  return std::unexpected(fault.what());
}

// Needs no part: fills the $names of a text from the settings and the "base" row. A name that is
// set nowhere is an error.
OrError<std::string> Composer::Fill(std::string_view text, std::string_view settings) const try {
  Writer writer(*this);
  writer.Apply(settings);
  return writer.Resolve(text);
} catch (const BadLook& fault) {
  return std::unexpected(fault.what());
}

}  // namespace Content
