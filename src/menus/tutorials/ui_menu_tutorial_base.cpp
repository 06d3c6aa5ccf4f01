#include "menus/tutorials/ui_menu_tutorial_base.h"

#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/tutorial_table.h"
#include "player/surroundings.h"
#include "player/user_flag_model.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIMenuTutorialBase::Open()
{
    const Tutorial tutorial = Tutorial::ShownBy(*this);
    if (tutorial.dramaId < 1 || TutorialManager::IsTutorialEnd(tutorial.key)) return Close();
    WindowBase::Open();
    dramaId = tutorial.dramaId;
    const std::function<void(const DramaEnd&)> finish = WhileAlive(WhileOpen(), [this](const DramaEnd& end) {
        // If the player leaves the place before reading it, the drama is cut short. Deleting the window then tells
        // UITutorialControl that the tutorial wasn't seen.
        if (end.isCutShort)
            WindowManager::Delete(*ThisWindowIndex);
        else
            Close();
    });
    UIDrama::Play({.code = dramaId, .result = [finish](const DramaEnd& end) {
                       // Needed even if this window closed before the drama appeared.
                       if (!end.isCutShort) WindowManager::Close(WindowIndex::Drama);
                       finish(end);
                   }});
}

void UIMenuTutorialBase::OnDisappear()
{
    const int own = std::exchange(dramaId, 0);
    if (own != 0 && UIDrama::Instance && UIDrama::Instance->PlayingCode == own)
        WindowManager::Close(WindowIndex::Drama);
}

void UIFlagObject::OnAppear()
{
    Hear<&UIFlagObject::Apply>(UserFlagModel::GetCategory(flagCategoryKey).OnUpdateFlags);
    Apply();
}

void UIFlagObject::Apply()
{
    if (!flagTarget || !Surroundings::IsGlobalSetupFinished()) return;
    const bool isShown = UserFlagModel::GetCategory(flagCategoryKey).GetFlag(flagIndexKey) != reversibleFlags;
    if (disableOnScale)
        flagTarget->transform.SetLocalScale(Vec3(isShown ? 1.0f : 0.0f));
    else
        flagTarget->SetActive(isShown);
}

} // namespace yondel
