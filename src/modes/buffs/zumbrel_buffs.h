#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

// Boosts that the player has while holding enough stones.

class UIZumbrelBuffIcon : public YondelBehaviour {
public:
    void SetUp(const ZumbrelBuffData& data, bool enable);

private:
    Field<Ref<UIIcon>> buffIcon{"buffIcon"};
    Field<Ref<SceneObject>> activeEffect{"activeEffect"};
};

/// The boosts for held stones in the field menu; active ones are lit. A tap shows the details.
class UIFieldZumbrelBuffList : public YondelBehaviour {
public:
    /// Hides the boosts if the value is false. Without a value they stay visible.
    void UpdateShowZumbrelBuff(std::optional<bool> showZumbrelBuff);
    void UpdateIcon();
    void OnClickZumbrelBuff();

private:
    void OnCreate() override;

    Field<Ref<SceneObject>> strip{"strip"};
    Field<Ref<UITable>> uiGrid{"uiGrid"};
    Field<Template<UIZumbrelBuffIcon>> iconTemplate{"iconTemplate"};
    Handlers<&UIFieldZumbrelBuffList::OnClickZumbrelBuff> handlers;
    CellList<UIZumbrelBuffIcon> iconList;
};

} // namespace yondel
