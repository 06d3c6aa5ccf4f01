#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class CharacterInventoryInfo;
class EquipmentSlotsController;
class UIAvatarComponent;
class WindowBase;

/// In the library's detail window: the model, and the switches for its weapons, its accessory and its motions.
class LibraryModelPreview : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    LibraryModelPreview(); // where the classes of its widgets are known

    /// Shows nobody, and the switches as they are stored.
    void Reset();
    /// A form that the player doesn't know is a silhouette.
    void SetDisplayCharacter(const Character& character, bool resetCam);
    void SetDisplayBoss(const Character& boss);
    void SetUpNpcCharacter(const FieldNpcData& npc);
    bool HasModel() const { return bool(person); }

    /// Large and in the middle, without its switches.
    void SwitchPreviewMode(bool on);
    bool IsPreviewMode() const { return isPreviewMode; }

    bool IsPlayMotionMode() const { return isPlayMotionMode; }
    Event<> OnClickedMotionButton;

    void OnClickMotion();
    void OnClickCommonAccessory();

private:
    Ref<WindowBase> Window() const;
    /// What to call once the model of this person is there.
    std::function<void(Transform&)> Expect(Row<PersonTableData> newPerson, float newRadius);
    void ApplyAvaterPosition();
    void ShowWeaponSlots(Transform& modelRoot);
    void SetDisplayCommonAccessoryButton();

    Field<Ref<UIAvatarComponent>> avatarLoader{"avatarLoader"};
    Field<Vec4> defaultViewport{"defaultCharacterViewportRect", Vec4(0, 0, 1, 1)},
        previewViewport{"previewCharacterViewportRect", Vec4(0, 0, 1, 1)};
    Field<Ref<SceneObject>> switches{"switches"};
    Field<Ref<UIToggle>> motionToggle{"motionToggle"}, commonAccessoryToggle{"commonAccessoryToggle"};
    Field<Ref<EquipmentSlotsController>> slots{"equipmentSlotsController"};
    Handlers<&LibraryModelPreview::OnClickMotion, &LibraryModelPreview::OnClickCommonAccessory> handlers;

    Character shown; // none for a boss or a VIP
    Row<PersonTableData> person;
    float radius = 0;
    bool isPreviewMode = false, isPlayMotionMode = false;
};

} // namespace yondel
