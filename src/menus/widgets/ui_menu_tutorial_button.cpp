/*
 * Stores a key and looks up its drama only on a click.
 */
#include "menus/widgets/ui_menu_tutorial_button.h"

#include "menus/tutorials/tutorial_manager.h"
#include "story/ui_drama.h"
#include "ui/widgets.h"

namespace yondel {

UIMenuTutorialButton::UIMenuTutorialButton() = default;

void UIMenuTutorialButton::SetUp(std::string_view key)
{
    tutorialKey = key;
    SetShowState(!key.empty());
}

// Switches the collider together with the sprite, so that a hidden button takes no clicks.
void UIMenuTutorialButton::SetShowState(bool isShow)
{
    boxCollider->SetEnabled(isShow);
    sprite->SetEnabled(isShow);
}

void UIMenuTutorialButton::OnClickTutorialButton()
{
    if (!TutorialManager::GetInstance() || tutorialKey.empty()) return;
    // An id below 1 means that there is nothing to play.
    if (const int drama = TutorialManager::GetMenuDramaId(tutorialKey); drama >= 1) UIDrama::Play(drama, 0);
}

} // namespace yondel
