#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/component.h"

namespace yondel {

/// The page of the character library that explains how to play a character in the colosseum.
class UICharacterColosseumOperation : public Component {
public:
    void SetDescription(std::string_view text);

private:
    Field<Ref<UILabel>> description{"description"};
};

} // namespace yondel
