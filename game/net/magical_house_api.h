// The magical house with its rooms, its training ground, its phonograph and its book.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

enum class BookTextId : int32_t;

// Fetches the state of the house. With a tutorial_status, it also reports that step of the tutorial as finished.
struct MahoShaInfoAPI : IAPI {
  explicit MahoShaInfoAPI(int tutorial_status = 0);
  void SetResponse(const Json& api_data) override;
};

// Collects the item at one of the marks in the hall.
struct TapItemMarkAPI : IAPI {
  explicit TapItemMarkAPI(int mark_no);
  void SetResponse(const Json& api_data) override;
};

// ---- the rooms

struct WizardRoomInfoAPI : IAPI {
  WizardRoomInfoAPI() : IAPI("game/wizardRoomInfo") {}
  void SetResponse(const Json& api_data) override;
};

// A character's understanding is a gauge in their room. Each time it is full, it may release a reward.
struct UpUnderstandingAPI : IAPI {
  explicit UpUnderstandingAPI(CharaId chara_id);
  void SetResponse(const Json& api_data) override;
};

// The gauges rise only a few times in each period of the day. This lets them rise again at once, for some items
// (reset_item_count).
struct ResetUnderstandingAPI : IAPI {
  ResetUnderstandingAPI(CharaId chara_id, int reset_item_count);
  void SetResponse(const Json& api_data) override;
};

struct UpUnderstandingWithItemAPI : IAPI {
  UpUnderstandingWithItemAPI(CharaId chara_id, ItemID item_id);
  void SetResponse(const Json& api_data) override;
};

// Dresses a character like a card's model or, if card_id is none, in a costume; costume 0 is the everyday one.
struct ChangeCostumeAPI : IAPI {
  ChangeCostumeAPI(CharaId chara_id, CardId card_id, int costume_id);
  void SetResponse(const Json& api_data) override;
};

// ---- item synthesis

struct ItemSynthesisStartAPI : IAPI {
  // time_short_item: an item that shortens the synthesis, or none.
  ItemSynthesisStartAPI(int slot_id, const std::vector<ItemID>& use_items, ItemID time_short_item);
  void SetResponse(const Json& api_data) override;
};

struct ItemSyntyhesisEndAPI : IAPI {
  explicit ItemSyntyhesisEndAPI(int slot_id);
  void SetResponse(const Json& api_data) override;
};

struct ItemSynthesisTimeShortAPI : IAPI {
  ItemSynthesisTimeShortAPI(ItemID time_short_item, int slot_id);
  void SetResponse(const Json& api_data) override;
};

// ---- the phonograph, the sage's book and report, and special voices

struct phonographUnlockVoice : IAPI {
  explicit phonographUnlockVoice(int voice_id);
  void SetResponse(const Json& api_data) override;
};

struct phonographFavorites : IAPI {
  phonographFavorites(const std::vector<int>& voices_to_add, const std::vector<int>& voices_to_delete);
  void SetResponse(const Json& api_data) override;
};

struct SageBookInfoAPI : IAPI {
  SageBookInfoAPI() : IAPI("game/sageBookInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct OpenSageBookTextApi : IAPI {
  explicit OpenSageBookTextApi(BookTextId text_id);
  void SetResponse(const Json& api_data) override;
};

struct SageReportInfoAPI : IAPI {
  SageReportInfoAPI() : IAPI("game/sageReportInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct SpecialVoiceFavoritesAPI : IAPI {
  SpecialVoiceFavoritesAPI(const std::vector<int>& voices_to_add, const std::vector<int>& voices_to_delete);
  void SetResponse(const Json& api_data) override;
};

// ---- for developers

struct CheatResetItemMark : IAPI {
  CheatResetItemMark() : IAPI("debug/resetItemMark") {}
  void SetResponse(const Json& api_data) override;
};

struct ChangeUnderstandingCountAPI : IAPI {
  ChangeUnderstandingCountAPI(CharaId char_id, int count);
};

}  // namespace Manager
