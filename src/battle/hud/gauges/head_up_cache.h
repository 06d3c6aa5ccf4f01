#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/gauges/ui_battle_damage_number.h"
#include "ui/layout/active_3d_ui_root.h"

namespace yondel {

/// Loads its template at the first request. Requests that arrive while it loads are run afterwards.
template <class T> class HeadUpCache : public Active3DUIRoot::ActiveUICache<T> {
public:
    using Base = Active3DUIRoot::ActiveUICache<T>;
    HeadUpCache(ResourceID id, Base::Maker maker, Base::FindFunc reuse = {}) : Base(maker, std::move(reuse)), id(id) {}

    /// Calls `use` with a free item for the target. An item is free when `isFree` says so, or by default when its
    /// object is inactive.
    template <class Target, class Use> void WithNext(Target& target, Use use, bool (*isFree)(const T&) = nullptr)
    {
        const auto take = [this, target = Ref(&target), use = std::move(use), isFree] {
            typename Base::FindFunc find;
            if (isFree) find = [isFree](T*, T& candidate, int) { return isFree(candidate); };
            if (T* next = target ? this->GetNext(find) : nullptr) use(*next, *target);
        };
        if (this->Prefab) return take();
        ResourcesManager::GetInstance().DataLoad(
            id, WhileAlive(*this, [this, take](const Active3DUIRoot::TemplatePtr& loaded) {
                this->Prefab = loaded;
                if (loaded) this->Name = loaded->Name();
                take();
            }));
    }
    void Attach(BattleObjectData& target)
    {
        WithNext(target, [](T& next, BattleObjectData& fighter) { next.SetTarget(&fighter); });
    }

private:
    ResourceID id;
};

/// Once `mostNumbers` numbers exist and all are in use, the last one is reused.
template <int mostNumbers> bool IsReusedNumber(UIBattleDamageNumber* pick, UIBattleDamageNumber& candidate, int index)
{
    return index >= mostNumbers - 1 && (!pick || candidate.PlayTime() > pick->PlayTime());
}

} // namespace yondel
