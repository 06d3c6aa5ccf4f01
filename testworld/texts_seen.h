#pragma once
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_stage.h"

#include <string>

namespace yondel {

/// The texts of all shown labels with this name, as "Ann, Bob".
inline std::string TextsSeen(engine::UIStage& stage, std::string_view name)
{
    std::string texts;
    for (const engine::UILabel* label : stage.scene.All<engine::UILabel>())
        if (label->object.name == name && !label->Hidden()) texts += (texts.empty() ? "" : ", ") + label->Text();
    return texts;
}

} // namespace yondel
