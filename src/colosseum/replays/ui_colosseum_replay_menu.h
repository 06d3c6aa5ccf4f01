#pragma once
#include "ui/window/field_window.h"

#include "engine/log.h"

namespace yondel {

class UIColosseumReplayMenu final : public FieldWindow {
public:
    enum class ListType { MineHistory, WorldHistory };
    void CreateList(ListType) { NOT_BUILT_YET(); }
};

} // namespace yondel
