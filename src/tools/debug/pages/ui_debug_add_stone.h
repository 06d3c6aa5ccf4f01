/*
 * Pairs each kind of money with an item code, an input and a default amount. The four buttons
 * differ only in the pair they pass to Add, so another kind needs its own handler, input, default
 * and code, and an entry in the handler list.
 */
#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Gives the player money.
class UIDebugAddStone final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickAddMagicStone() { Add(magicStoneItemCode, *magicStoneNumberInput); }
    void OnClickAddFreeStone() { Add(freeStoneItemCode, *freeStoneNumberInput); }
    void OnClickAddGold() { Add(goldItemCode, *goldNumberInput); }
    void OnClickAddCrystal() { Add(crystalItemCode, *crystalNumberInput); }
    void Add(std::uint64_t itemCode, const UIInput& input);

    Field<Ref<UIInput>> magicStoneNumberInput{"magicStoneNumberInput"}, freeStoneNumberInput{"freeStoneNumberInput"},
        goldNumberInput{"goldNumberInput"}, crystalNumberInput{"crystalNumberInput"};
    // Only starting values for the inputs; what Add sends is the text that is there at the click.
    Field<std::int32_t> defaultMagicStoneNumber{"defaultMagicStoneNumber", 1000},
        defaultFreeStoneNumber{"defaultFreeStoneNumber", 1000}, defaultGoldNumber{"defaultGoldNumber", 1000000},
        defaultCrystalNumber{"defaultCrystalNumber", 1000};
    // The codes need 64 bits: 10,000,000,000 is already above the 32-bit limit of 4,294,967,295.
    Field<std::uint64_t> magicStoneItemCode{"magicStoneItemCode", 13'000'000'000},
        freeStoneItemCode{"freeStoneItemCode", 13'000'000'001}, goldItemCode{"goldItemCode", 10'000'000'000},
        crystalItemCode{"crystalItemCode", 11'000'000'000};
    using Self = UIDebugAddStone;
    Handlers<&Self::OnClickAddMagicStone, &Self::OnClickAddFreeStone, &Self::OnClickAddGold, &Self::OnClickAddCrystal>
        handlers;
};

} // namespace yondel
