/*
 * Opens and runs the menu shown over the avatars. Its texts depend on whether an avatar is being
 * customized or chosen, and the way back to the field is open once the flag for a created avatar
 * is set.
 */
#include "boot/avatar/ui_avatar_setup_scene_menu.h"

#include "boot/avatar/avatar_setup_block_manager.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/field_scene.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {

void UIAvatarSetupSceneMenu::OpenWindow(bool isAvatarCustom)
{
    WindowManager::PerformedToCreateAndWindow<UIAvatarSetupSceneMenu>(
        [isAvatarCustom](UIAvatarSetupSceneMenu& menu) {
            // Has to be set before Open, which builds the keys of its texts from it.
            menu.IsAvatarCustom = isAvatarCustom;
            menu.Open();
        },
        WindowIndex::AvatarSetupSceneMenu);
}

bool UIAvatarSetupSceneMenu::IsCreatedAvatar()
{
    return UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexAvatarCreated) != 0;
}

void UIAvatarSetupSceneMenu::Open()
{
    WindowBase::Open();
    UIUtility::SetActive(backButtonObject, IsCreatedAvatar());
    // When customizing, the title's key becomes DIC_AVATAR_SETUP_AVATAR_CUSTOM_TITLE.
    const std::string key = IsAvatarCustom ? "DIC_AVATAR_SETUP_AVATAR_CUSTOM_" : "DIC_AVATAR_SETUP_AVATAR_SELECT_";
    UIUtility::SetLabelText(titleLabel, StringTableHelper::Get(key + "TITLE"));
    UIUtility::SetLabelText(titleMessageLabel, StringTableHelper::Get(key + "MESSAGE"));
}

void UIAvatarSetupSceneMenu::OnClickBackButton()
{
    // Tested here as well as in Open, because the back key calls this method even while the button
    // is hidden.
    if (!FieldScene::GetInstance() || !IsCreatedAvatar()) return;
    CommonDialogManager::Open_YesNo(TextOf("DIC_AVATAR_SETUP_CANCEL_DIALOG"), [] {
        // Looked up again, since the scene may have ended while the dialog was open.
        if (const auto& field = FieldScene::GetInstance()) field->FinishAvatarScene();
    });
}

void UIAvatarSetupSceneMenu::OnUpdate()
{
    AvatarSetupBlockManager::AttentionNowAndThen(timeInterval, object.GetScene().time.delta);
}

} // namespace yondel
