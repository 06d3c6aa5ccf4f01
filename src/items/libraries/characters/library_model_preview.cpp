/*
 * Shows the model of a library entry and the controls around it. The display methods hand
 * avatarLoader a model to build together with the callback from Expect, which places the model and
 * sets up the weapon slots once it exists. Expect also stores the person and radius, so that
 * ApplyAvaterPosition can place the same model again when the preview mode changes. The two
 * toggles work on the saved motion setting and on the player's own avatar.
 */
#include "items/libraries/characters/library_model_preview.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_display.h"
#include "characters/character_model.h"
#include "characters/menu_models/equipment_slots_controller.h"
#include "characters/menu_models/ui_model_view.h"
#include "field/objects/yondel_object_data.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"

namespace yondel {

using UIUtility::SetActive;

LibraryModelPreview::LibraryModelPreview() = default;

Ref<WindowBase> LibraryModelPreview::Window() const { return object.Above<WindowBase>(); }

void LibraryModelPreview::Reset()
{
    // Without shown and person, ShowWeaponSlots and ApplyAvaterPosition do nothing.
    shown = nullptr;
    person = nullptr;
    avatarLoader->UnloadAvatar();
    SetActive(slots, false);
    SetActive(commonAccessoryToggle, false);
    SetActive(motionToggle, false);
    isPlayMotionMode = Utility::GetLibraryPlayMotionState();
    motionToggle->SetValue(isPlayMotionMode, false);
}

void LibraryModelPreview::SetDisplayCharacter(const Character& character, bool resetCam)
{
    const CharacterData& data = OrEmpty(character->Data());
    // An avatar that the player doesn't have yet has no looks.
    if (data.gender == GENDER::UNDECIDED && character->Serial == 0) return Reset();
    // Set before SetDisplayCommonAccessoryButton, which reads the character from here.
    shown = character;
    SetActive(motionToggle, true);
    SetDisplayCommonAccessoryButton();
    UIAvatarModel model = AvatarModelOf(*character);
    model.IsSilhouette = IsUnknownToLibrary(data);
    avatarLoader->BuildLibraryAvatar(model, Expect(data.personData, data.radiusPhysique), Window(), resetCam);
}

void LibraryModelPreview::SetDisplayBoss(const Character& boss)
{
    const CharacterData& data = OrEmpty(boss->Data());
    SetActive(motionToggle, true);
    avatarLoader->BuildLibraryBossCharacter({.CharacterCode = data.code, .PersonData = data.personData},
        Expect(data.personData, data.radiusPhysique), Window());
}

void LibraryModelPreview::SetUpNpcCharacter(const FieldNpcData& npc)
{
    avatarLoader->BuildNpcCharacter(
        {.CharacterCode = npc.code, .PersonData = npc.personData}, Expect(npc.personData, npc.bodyRadius));
}

// The person and radius are stored at once, while the placement waits for the callback. The
// callback reads them from the preview, so it uses the latest values.
std::function<void(Transform&)> LibraryModelPreview::Expect(Row<PersonTableData> newPerson, float newRadius)
{
    person = newPerson;
    radius = newRadius;
    return WhileAlive(*this, [this](Transform& modelRoot) {
        ApplyAvaterPosition();
        ShowWeaponSlots(modelRoot);
    });
}

void LibraryModelPreview::ApplyAvaterPosition()
{
    // SwitchPreviewMode can get here before a model has been built.
    if (!person || !avatarLoader->Model()) return;
    Transform& root = avatarLoader->View()->ModelRootTransform();
    const Vec3 place(isPreviewMode ? 0 : person->modelViewSide, person->modelViewHeight, person->modelViewDistance);
    // A place from the master data wins; otherwise the camera is fitted to the model's size. (0,
    // 0, 2) is used as it is, (0, 0, 0) is not. Preview mode drops the side offset, so a row with
    // (1, 0, 0) is fitted there too.
    if (place.x != 0 || place.y != 0 || place.z > 0) return root.SetLocalPosition(place);
    avatarLoader->SetFovToDefault();
    // A height of 1.5 at scale 2 is fitted as 3.
    avatarLoader->PutCharacterInCamera(root, person->height * person->modelScale, radius);
}

void LibraryModelPreview::ShowWeaponSlots(Transform& modelRoot)
{
    const auto* figure = modelRoot.object.FirstBelow<YondelObjectData>(true);
    if (!shown || !figure) return;
    SetActive(slots, true);
    slots->Initialize(*shown, *figure);
}

void LibraryModelPreview::SwitchPreviewMode(bool on)
{
    // ApplyAvaterPosition reads this flag, so it has to change first.
    isPreviewMode = on;
    avatarLoader->UpdateViewportRect(on ? previewViewport : defaultViewport);
    ApplyAvaterPosition();
    SetActive(switches, !on);
}

void LibraryModelPreview::OnClickMotion()
{
    // Updated before the event, because the listener asks IsPlayMotionMode whether to start the
    // motions.
    isPlayMotionMode = motionToggle->Value();
    OnClickedMotionButton();
    Utility::SetLibraryPlayMotionState(isPlayMotionMode);
}

void LibraryModelPreview::SetDisplayCommonAccessoryButton()
{
    const auto style = StyleFixTableHelper::GetStyleFixData(OrEmpty(shown->Data()).personCode, shown->ModelCode());
    // Offered only for a character that the player owns and whose style has an accessory.
    SetActive(commonAccessoryToggle, shown->Serial != 0 && OrEmpty(style).accessoryModelID != 0);
    // The toggle means visible while the character stores invisible, hence the negation.
    commonAccessoryToggle->SetValue(!shown->IsInvisibleAccessoryModel(), false);
}

void LibraryModelPreview::OnClickCommonAccessory()
{
    // The form that the library shows has other weapons and no costume. The request must start from the player's own
    // looks.
    const auto owned = shown ? ItemInventoryModel::Get().GetCharacterFromSerial(shown->Serial) : nullptr;
    // As the toggle and the flag have opposite meanings, equal values mean that a change is
    // wanted: toggle on with an invisible accessory sends 0, toggle on with a visible one sends
    // nothing.
    if (!owned || commonAccessoryToggle->Value() != owned->IsInvisibleAccessoryModel()) return;
    auto avatar = owned->CloneAvatars();
    avatar[enum_avatar_index::option_invisible] = commonAccessoryToggle->Value() ? 0 : 1;
    ItemInventoryModel::RequestUpdateAvatar(owned->Serial, avatar);
}

} // namespace yondel
