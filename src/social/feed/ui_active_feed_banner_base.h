#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class UIActiveFeedList;

enum class eFeedOpenState { Open, Middle, Close };

/// A banner above the feeds, which folds away with them.
class UIActiveFeedBannerBase : public YondelBehaviour {
public:
    void Setup(UIActiveFeedList& feedList);
    /// From now on it follows the list.
    void EntryOpenAnimation();
    virtual void SetStateWithoutAnimation(eFeedOpenState state);
    virtual void SetStateWithAnimation(eFeedOpenState state);
};

} // namespace yondel
