#include "social/feed/ui_active_feed_banner_base.h"

#include "engine/log.h"

namespace yondel {

void UIActiveFeedBannerBase::Setup(UIActiveFeedList&) { NOT_BUILT_YET(); }
void UIActiveFeedBannerBase::EntryOpenAnimation() { NOT_BUILT_YET(); }
void UIActiveFeedBannerBase::SetStateWithoutAnimation(eFeedOpenState) { NOT_BUILT_YET(); }
void UIActiveFeedBannerBase::SetStateWithAnimation(eFeedOpenState) { NOT_BUILT_YET(); }

} // namespace yondel
