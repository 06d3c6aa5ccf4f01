#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/component.h"

namespace yondel {

/// The library's page that tells how a character is played in the colosseum.
class UICharacterColosseumOperation : public Component {
public:
    void SetDescription(std::string_view text);

private:
    Field<Ref<UILabel>> description{"description"};
};

} // namespace yondel
