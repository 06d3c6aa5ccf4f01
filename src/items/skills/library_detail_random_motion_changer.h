#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class WindowBase;
class YondelObjectData;

/// Lets the character of the library's detail window go through its motions.
class LibraryDetailRandomMotionChanger final : public YondelBehaviour {
public:
    void Initialize(YondelObjectData& objectData, const Ref<WindowBase>& detailWindow);
};

} // namespace yondel
