#include "framework/not_yet.h"
#include "training/flow/ikusei_presenter.h"

namespace Ikusei {

Task<> IkuseiPresenter::ShowNotice(NoticeInfo notice, NoticeManner) {
  NotYet("the notices of a run");
  if (const auto episode = Stages::ApplyNotice(*data, notice))
    co_await StartEpisodes({*episode}, ComebackTimingType::OnEndActionSelect);
}

}  // namespace Ikusei
