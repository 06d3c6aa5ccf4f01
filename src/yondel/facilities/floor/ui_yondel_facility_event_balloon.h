#pragma once
#include "core/remaining_time_control.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/ui/tween.h"

namespace yondel {

class UIItemDataIcon;

/// Shown above a facility that has something for the player: gold or crystal, a trained character, news, or music.
class UIYondelFacilityEventBalloon : public YondelBehaviour {
public:
    UIYondelFacilityEventBalloon();

    /// With `oldFacilityData`, a digging facility shows the collected amount.
    void Set(const yondel_facility_struct& facilityData, Row<YondelFacilityData> masterData,
        const std::optional<yondel_facility_struct>& oldFacilityData = {});
    static std::uint64_t CollectedAmount(
        const yondel_facility_struct& before, const yondel_facility_struct& after, const YondelFacilityData& data);

    bool IsEventActive() const { return root && root->Active(); }
    /// Whether the digging facility is full.
    bool IsEffectLimit() const;
    std::uint32_t Serial() const { return FacilityData.serial; }
    void OnClickEvent();
    /// Asks the server for what the facility has ready, for example gold. If the storage is full, the player is told
    /// instead.
    void EventExecution();
    Event<> OnCollect;

    void OnUpdate() override { remainingTimeCtrl.Update(); }

private:
    /// An amount that is still fading would go on when the floor is shown again.
    void OnDisable() override;
    enum_yondelfacility_effect_type::type EffectType() const;
    bool IsDigging() const;
    void SetDigging(const std::optional<yondel_facility_struct>& oldFacilityData);
    void SetTraining();
    void SetBookshelf();
    void ShowOnly(const Ref<SceneObject>& mark);
    Ref<SceneObject> GetCurrentBookshelfIcon() const;
    void ShowBookshelfSprite();
    void ExecuteBookshelfEvent();

    Field<Ref<SceneObject>> root{"root"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<TweenAlpha>> incomeNumberTween{"incomeNumberTween"};
    Field<Ref<UILabel>> incomeNumberLabel{"incomeNumberLabel"};
    Field<Ref<SceneObject>> goldSprite{"goldSprite"}, crystalSprite{"crystalSprite"},
        soundPlayerSprite{"soundPlayerSprite"}, anniversarySprite{"anniversarySprite"},
        zodoHistorySprite{"zodoHistorySprite"}, brackenwardSprite{"brackenwardSprite"};
    Handlers<&UIYondelFacilityEventBalloon::OnClickEvent> handlers;

    RemainingTimeControl remainingTimeCtrl;
    yondel_facility_struct FacilityData;
    Row<YondelFacilityData> MasterData;
};

} // namespace yondel
