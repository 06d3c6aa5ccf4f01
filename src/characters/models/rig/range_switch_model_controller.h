#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include <map>

namespace yondel {

class FieldObjectData;
class RangeSwitcher;
class YondelObjectData;

/// On a monster or NPC of the field: shows its full model, its distant one or none, by how far away the player is.
class RangeSwitchModelControlBase : public YondelBehaviour {
public:
    static constexpr float UpdateCoolTime = 0.5f;

    /// `rangeTargetPosition` is where the player is.
    void Initialize(FieldObjectData& objectData, Row<FieldNpcData> npcData, Vec3 rangeTargetPosition);
    void UpdateRange(const YondelObjectData* rangeTarget);
    void UpdateRangeInfo(OBJECT_APPEARANCE_TYPE type);

    /// The range in which the player's current distance lies. If it is INVISIBLE, the map hides the object.
    virtual OBJECT_APPEARANCE_TYPE ActiveAppearanceType() const { return OBJECT_APPEARANCE_TYPE::NEAR; }
    SceneObject* ActiveRootObject() const;
    bool IsActiveEmptyModel() const;
    bool IsActiveModelMade() const;

    /// Call this when the object returns to the pool. No model is shown until the next update.
    void OnRecycleState();
    void Restart() {}
    void OnHideStateCharacter(bool isHide);
    /// Destroys all its models.
    void OnDestory();

    bool IsInitialized = false;

protected:
    virtual float GetViewLimitScale() const = 0;
    virtual std::shared_ptr<RangeSwitcher> GetVisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const = 0;
    virtual std::shared_ptr<RangeSwitcher> GetInvisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const = 0;

    Row<FieldNpcData> NpcData;
    Ref<FieldObjectData> ObjectData;
    std::shared_ptr<RangeSwitcher> ActiveRangeInfo;

private:
    void OnStart() override;
    void OnUpdate() override;

    std::map<OBJECT_APPEARANCE_TYPE, std::shared_ptr<RangeSwitcher>> RangeInfoList;
    float updateElapsedTime = 0;
};

class RangeSwitchMobModelController final : public RangeSwitchModelControlBase {
public:
    OBJECT_APPEARANCE_TYPE ActiveAppearanceType() const override;

private:
    float GetViewLimitScale() const override;
    std::shared_ptr<RangeSwitcher> GetVisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const override;
    std::shared_ptr<RangeSwitcher> GetInvisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const override;
};

/// An NPC always counts as near, so that the map keeps showing it.
class RangeSwitchNpcModelController final : public RangeSwitchModelControlBase {
private:
    float GetViewLimitScale() const override;
    std::shared_ptr<RangeSwitcher> GetVisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const override;
    std::shared_ptr<RangeSwitcher> GetInvisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const override;
};

} // namespace yondel
