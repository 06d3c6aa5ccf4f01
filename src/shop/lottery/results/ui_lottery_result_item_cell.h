#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// One won prize.
class UILotteryResultItemCell : public YondelBehaviour {
public:
    /// An unknown item is shown as a grey cell.
    void Setup(std::uint64_t code, std::uint32_t count, bool showRarity);
    IYondelItemData ItemData;
    bool IsEnableClick = false;
    Event<std::uint64_t /*item code*/> OnTapCell;
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> filter{"filter"};
    Handlers<&UILotteryResultItemCell::OnClickCell> handlers;

    std::uint64_t itemCode = 0;
};

} // namespace yondel
