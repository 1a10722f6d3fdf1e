#include "engine/text/phrases.h"

#include <linebreak.h>

namespace {

// Letters that must not begin a line, although the line breaker allows it.
constexpr std::u32string_view neverFirst = U"\u3000ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶーｧｨｩｪｫｬｭｮｯｰ♪～";
constexpr std::u32string_view neverParted = U"—…‥";  // no break between two of the same kind

constexpr std::u32string_view closingBrackets = U"」』）】";

// Particles and endings: a word that begins after one of them begins a phrase.
constexpr std::u32string_view phraseEnds = U"をがはにでとのもへやからてたるむぶぐなくねようす";

// After a word in kanji these mostly end a phrase.
constexpr std::u32string_view particles = U"はがにでとも";
// But not where they begin a word, as in "合成できます".
constexpr std::u32string_view wordsLikeParticles[] = {U"でき", U"とど", U"とび", U"につき",
                                                      U"はじ", U"もう", U"もぐ", U"もど"};

// Counters, which belong to the number before them, or to a word such as "数".
constexpr std::u32string_view counters[] = {U"か月", U"か所"};

// Words without kanji that often begin a phrase.
constexpr std::u32string_view firstWords[] = {U"この",   U"その",   U"あの",   U"どの",    U"これ", U"それ", U"あれ",
                                              U"どれ",   U"ここ",   U"そこ",   U"どこ",    U"こん", U"そん", U"どん",
                                              U"いつ",   U"いっ",   U"もう",   U"まだ",    U"また", U"みん", U"ちょ",
                                              U"わたし", U"あなた", U"あいだ", U"ください"};

// Endings, which belong to the word before them: a line that begins with one reads badly.
constexpr std::u32string_view suffixes[] = {
    U"を", U"が", U"は", U"に", U"で", U"と",   U"の",   U"も",   U"へ",   U"や",   U"か",   U"ね",  U"よ", U"な",
    U"ぞ", U"ぜ", U"わ", U"さ", U"し", U"す",   U"た",   U"て",   U"だ",   U"ん",   U"ら",   U"り",  U"る", U"れ",
    U"ろ", U"せ", U"け", U"げ", U"ば", U"ます", U"ませ", U"まし", U"まで", U"より", U"ほど", U"くて"};

// Returns whether the line-breaking library aborts at this letter: at those that flags consist of, and at its own end
// mark.
bool StopsLineBreaker(char32_t letter) {
  return (letter >= U'\U0001f1e6' && letter <= U'\U0001f1ff') || letter == U'\uffff';
}

bool IsHiragana(char32_t letter) { return letter >= U'ぁ' && letter <= U'ゟ'; }

// Returns whether a word begins with this letter: kanji, katakana, latin letters and digits.
bool BeginsWord(char32_t letter) {
  return (letter >= U'ァ' && letter <= U'ヺ') || letter == U'ー' || letter == U'々' ||
         (letter >= U'\u3400' && letter <= U'\u9fff') || (letter < 0x80 && std::isalnum(int(letter)));
}

bool BeginsWithOneOf(std::span<const std::u32string_view> words, std::u32string_view letters) {
  return std::ranges::any_of(words, [=](std::u32string_view word) { return letters.starts_with(word); });
}

// Returns whether letter i continues a word that contains kana, such as "振る舞う" and "1か月".
bool ContinuesWord(std::u32string_view letters, size_t i) {
  if (i < 2) return false;
  const std::u32string_view word = letters.substr(i - 2);
  return word.starts_with(U"振る舞") || (BeginsWord(word[0]) && BeginsWithOneOf(counters, word.substr(1)));
}

// Returns whether a phrase seems to begin with letter i, judged by the kinds of letters.
bool BeginsPhrase(std::u32string_view letters, size_t i) {
  const char32_t before = letters[i - 1], letter = letters[i];
  if (!IsHiragana(before)) return false;
  if (ContinuesWord(letters, i)) return false;
  if (before == U'を' || letter == U'「' || letter == U'『' || letter == U'（') return true;
  const std::u32string_view rest = letters.substr(i);
  const bool isPolite = (letter == U'お' || letter == U'ご') && rest.size() > 1 && BeginsWord(rest[1]);
  return phraseEnds.contains(before) && (isPolite || BeginsWord(letter) || BeginsWithOneOf(firstWords, rest));
}

}  // namespace

std::vector<char> FindBreaks(const std::u32string& letters) {
  [[maybe_unused]] static const bool isReady = (init_linebreak(), true);
  std::vector<char> breaks(letters.size(), LINEBREAK_NOBREAK);
  if (letters.empty()) return breaks;
  std::u32string known = letters;
  std::ranges::replace_if(known, StopsLineBreaker, U'a');  // as latin letters, so that flags aren't broken either
  set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(known.data()), known.size(), "ja", breaks.data());
  for (size_t i = 0; i + 1 < letters.size(); ++i) {
    const bool isPair = letters[i] == letters[i + 1] && neverParted.contains(letters[i]);
    if (breaks[i] == LINEBREAK_ALLOWBREAK && (isPair || neverFirst.contains(letters[i + 1])))
      breaks[i] = LINEBREAK_NOBREAK;
  }
  breaks.back() = letters.back() == '\n' ? LINEBREAK_MUSTBREAK : LINEBREAK_NOBREAK;
  return breaks;
}

float HarmOfBreak(std::u32string_view letters, size_t i) {
  const char32_t before = letters[i - 1];
  const bool continues = IsHiragana(before) || BeginsWord(before) || before == U'%' || before == U'％';
  if (!continues && !closingBrackets.contains(before)) return 0;  // after "、" or a space
  if (BeginsPhrase(letters, i)) return 0.15f;
  if (BeginsWithOneOf(suffixes, letters.substr(i))) return 1;
  if (!continues) return 0;
  const bool followsParticle = particles.contains(before) && i > 1 && BeginsWord(letters[i - 2]) &&
                               !BeginsWithOneOf(wordsLikeParticles, letters.substr(i - 1));
  return followsParticle ? 0.3f : 0.6f;
}
