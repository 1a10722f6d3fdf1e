// The album of awakened forms.
#include "server/awakened/characters.h"
#include "server/endpoint.h"

namespace Server {

namespace {

// Both maps go by form. An entry counts all awakenings of its form, while `best` drops the weaker
// results.
struct Album {
  static constexpr auto savedAs = "character_album";
  struct Result {  // ToJson gives what clients read
    std::vector<int> params;
    int score = 0;
    std::vector<CharacteristicId> characteristics;
    std::vector<bool> acquired_positions;
    DateTime updated_time;
    MemberList<&Result::params, &Result::score, &Result::characteristics, &Result::acquired_positions,
               &Result::updated_time>
        members;
  };
  struct Entry {  // and here, too
    int kakusei_count = 0;
    DateTime created_time;
    MemberList<&Entry::kakusei_count, &Entry::created_time> members;
  };
  std::map<MissionCharaId, Entry> entries;
  std::map<MissionCharaId, std::vector<Result>> best;  // three, the best first
  MemberList<&Album::entries, &Album::best> members;
};

const Hook home(When::Home, [](Call& call) {
  call.Reply("user/mission_characters_highscores", ToJson(call.State<Album>().best));
  call.Reply("user/mission_characters_album", ToJson(call.State<Album>().entries));
});

}  // namespace

void NoteInAlbum(Call& call, const Character& character) {
  constexpr size_t kept = 3;
  Album& album = call.State<Album>();
  Album::Entry& entry = album.entries[character.mission_char_id];
  // The old count is compared, so the date is set at the first awakening and stays.
  if (entry.kakusei_count++ == 0) entry.created_time = call.now;

  auto& best = album.best[character.mission_char_id];
  // The list runs from high to low, and upper_bound finds the place behind equal scores, so the
  // older result stays ahead. With 900, 700, 700 kept, another 700 lands fourth and is dropped
  // below; an 800 lands second and pushes out the last 700.
  best.insert(std::ranges::upper_bound(best, character.score, std::greater(), &Album::Result::score),
              {character.basic_params, character.score, character.acquired_characteristics,
               character.acquired_positions, call.now});
  // One call adds one result, so removing one is enough.
  if (best.size() > kept) best.pop_back();
}

// Counts, dates and results go together; the next awakening of a form is its first again.
void ClearAlbum(Call& call) { call.State<Album>() = {}; }

// Counts forms, not awakenings: one form awakened four times is 1.
int FormsInAlbum(const Call& call) { return int(call.State<Album>().entries.size()); }

int AwakeningsOf(const Call& call, MissionCharaId form) {
  return ValueAt(call.State<Album>().entries, form).kakusei_count;
}

Json BestResultsReply(const Call& call, MissionCharaId form) { return ToJson(ValueAt(call.State<Album>().best, form)); }

}  // namespace Server
