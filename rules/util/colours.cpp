/*
 * Looks up fixed colours by id. Each function holds a table in the order of its ids and leaves the
 * bounds check to Find, which falls back to white, so the order of a table must follow its
 * enumeration.
 */
#include "util/colours.h"

namespace Util {

// Returns the colour of the id; colours[0] belongs to the id `first`.
template <class Id>
static Colour Find(std::span<const int> colours, Id id, int first = 1) {
  // Character 3 gets index 2, thus 0xf99e28. Id 0 gives -1 in tables that start at 1, and so
  // white.
  const int index = int(id) - first;
  return index >= 0 && index < int(colours.size()) ? ConvertHexColorToColor(colours[index]) : Colour{1, 1, 1};
}

Colour GetCountryColor(Manager::KuniType countryType) {
  // From central to south; event_ and courtyard lie beyond the end and come out white.
  static constexpr int colours[] = {0xf8d64f, 0xaf44e1, 0x316cd8, 0xf84983, 0xd1ea2b};
  return Find(colours, countryType);
}

Colour GetCharacterColor(Manager::CharaId charaId) {
  static constexpr int colours[] = {0xaa102a, 0x368ee9, 0xf99e28, 0xad8fe7, 0xcbc2da, 0xd7d7e3, 0x7840a1, 0xd63b84,
                                    0x27816b, 0x686ab5, 0x2b93b9, 0x8ed0db, 0x43568e, 0x933a4c, 0xb757b8, 0xd66f9b,
                                    0xc8ab83, 0x438f9d, 0xf4e59e, 0x6c765e, 0xc3d68e, 0xffffff, 0xffffff};
  return Find(colours, charaId);
}

Colour GetSkillNameOutlineColor(Manager::CharaId charaId) {
  static constexpr int colours[] = {0x880b20, 0x1a5fc6, 0xc3750f, 0x6e4ab3, 0x84718b, 0x7d79a6, 0x5d2884, 0x8b0c48,
                                    0x1f6c4a, 0x4e51ab, 0x0e6a92, 0x388190, 0x263e86, 0x681425, 0x983599, 0xac3568,
                                    0x956d2f, 0x0c4248, 0xbda741, 0x4b5735, 0x709a19, 0xffffff, 0xffffff};
  return Find(colours, charaId);
}

Colour GetSageCrownColor(int sageClass) {
  static constexpr int colours[] = {0x6a6e73, 0xff87b1, 0xf86c65, 0xf78659, 0xf69a40, 0xf5bd27,
                                    0xbad61d, 0x2ad08c, 0x25bdcb, 0x2b87d5, 0xbc61fb};
  // Classes start at 0, so the 11 entries cover 0 to 10.
  return Find(colours, sageClass, 0);
}

Colour GetIkuseiParamColor(Ikusei::ParamType paramType) {
  static constexpr int colours[] = {0xff4765, 0xf3981e, 0x1d8f45, 0x1e95e8, 0xb02af3};
  return Find(colours, paramType);
}

}  // namespace Util
