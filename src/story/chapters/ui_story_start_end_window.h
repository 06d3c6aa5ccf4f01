#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Tells that a character's story begins, or has ended.
class UIStoryStartEndWindow : public WindowBase {
public:
    enum class OPEN_STATUS { YES, YESNO };
    void SetupStart(Row<CharacterStoryData> story, OPEN_STATUS status);
    void SetupEnd(Row<CharacterStoryData> story);
    bool IsStart = false;
};

} // namespace yondel
