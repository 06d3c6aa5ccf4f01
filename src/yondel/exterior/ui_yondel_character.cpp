/*
 * Shows the player's character as an avatar model in a window that hides the field menu while it
 * is open. OnAppear waits for the avatar component to become active, then ShowPlayer builds the
 * avatar and a callback places the finished model. Close unloads the avatar again.
 */
#include "yondel/exterior/ui_yondel_character.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_model.h"
#include "characters/menu_models/ui_model_view.h"
#include "core/object_helpers.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

void SetUpAvatarRatio(UIAvatarComponent& avatar, Transform& modelRoot, const CharacterData& character)
{
    avatar.UpdateViewportRect({0, 0, 1, 1});
    PlaceModel(avatar, modelRoot, OrEmpty(character.personData), character.radiusPhysique);
}

} // namespace

UIYondelCharacter::UIYondelCharacter() = default;

void UIYondelCharacter::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::OpenFieldMenuBar}});
    BlurWhileOpen();
    // The avatar becomes active after this window, or only when no other window hides this one any more.
    Wait(*this, [this] { return avatarComponent && !avatarComponent->object.Active(); }, [this] { ShowPlayer(); });
}

void UIYondelCharacter::ShowPlayer()
{
    auto* player = OwnPlayer();
    if (!avatarComponent || !player) return;
    // The avatar and the character's code come from what the player displays at this moment. Later
    // changes don't reach the window until it appears again.
    const DisplayedCharacter self(player->PlayerInfo.displayinfo.displayercharacter);
    const auto character = self.Data();
    if (!character) return;
    // The model arrives in a callback, which WhileAlive ties to this window because it uses the
    // window's fields.
    avatarComponent->BuildAvatar(
        {.Index = 1, .CharacterCode = character->code, .Avatar = self.avatar, .PersonData = character->personData},
        WhileAlive(*this, [this, character](Transform& modelRoot) {
            modelRoot.SetLocalPosition(viewPosition);
            avatarComponent->View()->AddCharacterRootController();
            SetUpAvatarRatio(*avatarComponent, modelRoot, *character);
        }));
}

void UIYondelCharacter::Close()
{
    WindowBase::Close();
    if (avatarComponent) avatarComponent->UnloadAvatar();
}

void UIYondelCharacter::OnClickClose()
{
    // The field menu is shown from here and not from Close, so code that calls Close directly
    // doesn't bring it up.
    Close();
    WindowManager::ShowFieldMenu();
}

} // namespace yondel
