#include "menus/tutorials/tutorial_manager.h"

#include "player/user_flag_model.h"

#include "engine/log.h"

namespace yondel {

void TutorialManager::InitializeManager() { NOT_BUILT_YET(); }
void TutorialManager::FinalizeManager() { NOT_BUILT_YET(); }

void TutorialManager::StartMenuTutorial(std::string_view) { NOT_BUILT_YET(); }

bool TutorialManager::IsTutorialEnd(std::string_view flagKey)
{
    return UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetFlag(flagKey);
}
void TutorialManager::SendTutorialEnd(std::string_view flagKey)
{
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, flagKey, 1);
}
int TutorialManager::GetMenuDramaId(std::string_view) { NOT_BUILT_YET(0); }
void TutorialManager::PlayTutorialReproductionEvent(std::function<void()> onDramaEnd)
{
    SafeInvoke(onDramaEnd);
    NOT_BUILT_YET();
}

void TutorialManager::PlayTutorialLumpCollect() { NOT_BUILT_YET(); }
void TutorialManager::PlayTutorialBeastFloor() { NOT_BUILT_YET(); }

} // namespace yondel
