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

/// Part of the library's detail window: shows the model, with switches for weapons, accessory and motions.
class LibraryModelPreview : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    LibraryModelPreview(); // in the source file, where the widget classes are complete

    /// Removes the model and sets the switches to their stored values.
    void Reset();
    /// A form that the player doesn't know is shown as a silhouette.
    void SetDisplayCharacter(const Character& character, bool resetCam);
    void SetDisplayBoss(const Character& boss);
    void SetUpNpcCharacter(const FieldNpcData& npc);
    bool HasModel() const { return bool(person); }

    /// The preview mode shows the model alone, large and in the middle.
    void SwitchPreviewMode(bool on);
    bool IsPreviewMode() const { return isPreviewMode; }

    bool IsPlayMotionMode() const { return isPlayMotionMode; }
    Event<> OnClickedMotionButton;

    void OnClickMotion();
    void OnClickCommonAccessory();

private:
    Ref<WindowBase> Window() const;
    /// Stores how the model that is being loaded will be placed. Returns the callback for the finished model.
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

    Character shown; // none for a boss or an NPC
    Row<PersonTableData> person;
    float radius = 0;
    bool isPreviewMode = false, isPlayMotionMode = false;
};

} // namespace yondel
