#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

// Boosts that the player has for as long as he holds enough stones.

class UIZumbrelBuffIcon : public YondelBehaviour {
public:
    void SetUp(const ZumbrelBuffData& data, bool enable);

private:
    Field<Ref<UIIcon>> buffIcon{"buffIcon"};
    Field<Ref<SceneObject>> activeEffect{"activeEffect"};
};

/// All of them in the field menu, lit or dark; a tap tells more.
class UIFieldZumbrelBuffList : public YondelBehaviour {
public:
    /// Only false hides it.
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
