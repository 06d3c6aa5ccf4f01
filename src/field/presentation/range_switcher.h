#pragma once
#include "characters/models/actions/action_data.h"
#include "masterdata/records.h"

namespace yondel {

class FieldObjectData;
class MotionController;

/// The model of a monster or NPC in the field for one range of distances (near, distant or invisible), with its
/// actions. The creator must call Initialize.
class RangeSwitcher {
public:
    RangeSwitcher(FieldObjectData& parent, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE type);
    RangeSwitcher(const RangeSwitcher&) = delete;
    virtual ~RangeSwitcher() = default;

    virtual void Initialize() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void LoadMotion() = 0;
    /// Destroys the model.
    virtual void Dispose();
    void OnRecycleState();
    /// Hides the objects below the model, because the model itself is shown and hidden by its distance.
    void OnHideStateCharacter(bool isHide) const;
    bool IsModelLoaded() const { return bool(Model); }

    Ref<SceneObject> Model;
    Ref<MotionController> MotionCtrl;
    SharedActions ActionDataList = SharedActions::Make();
    OBJECT_APPEARANCE_TYPE AppearanceType;
    Ref<FieldObjectData> Parent;
    Row<FieldNpcData> NpcData;
    bool IsEmptyModel = false, IsCompleteCreateModelNotified = false;
    std::uint32_t PersonCode = 0; // selects the variation of its actions; 0 unless the character is near

protected:
    virtual void CreateModel() {}
    void BindActions() const;
    /// Shows the model, and lets the paused action control it.
    void SwitchModelIn() const;
    void RestartAction() const;
};

/// For distant or invisible characters. Its model is created at once and kept.
class InvisibleRangeSwitcher : public RangeSwitcher {
public:
    using RangeSwitcher::RangeSwitcher;
    void Initialize() override;
    void Show() override;
    void Hide() override;
    void LoadMotion() override { BindActions(); }
};

/// For near characters. Its model is created when it is shown, and returned to the field's pool when it is hidden.
class VisibleRangeSwitcher : public RangeSwitcher {
public:
    using RangeSwitcher::RangeSwitcher;
    void Initialize() override;
    void Show() override;
    void Hide() override;
    void LoadMotion() override;

    std::uint32_t Body = 0, WeaponRight = 0, WeaponLeft = 0;

protected:
    virtual void OnModelSwitch();
};

} // namespace yondel
