/*
 * Builds the scene in which windows are tested and lets a test read and tap it as a player would.
 * One root object carries the UI root, the window manager and the dialog manager. The shared UI
 * and the layouts are set up before these are added.
 */
#include "ui/window_stage.h"

#include "ui/layout/screen_fitting.h"
#include "ui/register.h"
#include "ui/window/communication_waiting.h"

#include "engine/physics/physics.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_label.h"

namespace yondel {

WindowStage::WindowStage(int width, int height) : UIStage(width, height)
{
    CommunicationWaiting::ForceClose(); // an earlier test may have ended while the window was open
    RegisterSharedUI();
    LoadLayouts("content/Layouts");
    root = &scene.Create("UIRoot");
    root->Add<UIRoot>();
    root->Add<UtilScalableUIRoot>();
    root->Add<WindowManager>();
    root->Add<CommonDialogManager>();
}

SceneObject& WindowStage::MakePlain(const ComponentType& type)
{
    SceneObject& made = scene.Make(*PlainTemplate(type), &root->transform);
    if (made.Get<UIPanel>()) return made;
    // Cells have no panel of their own, but their colliders need one when they become active.
    made.Add<UIPanel>();
    for (BoxCollider* area : made.Below<BoxCollider>()) {
        // A collider that its template has disabled stays so. The others are switched off and on
        // again, because enabling is the moment at which they look for the panel added above.
        if (!area->Enabled()) continue;
        area->SetEnabled(false);
        area->SetEnabled(true);
    }
    return made;
}

std::string WindowStage::DialogText()
{
    return CommonDialogManager::IsCommonDialogOpened() ? Text("CommonDialog/scroll/text") : "";
}

std::string WindowStage::Texts(std::string_view name)
{
    std::string texts;
    for (const UILabel* label : scene.All<UILabel>())
        if (label->object.name == name && !label->Hidden()) texts += (texts.empty() ? "" : ", ") + label->Text();
    return texts;
}

void WindowStage::Answer(CommonDialog::ButtonType type)
{
    CommonDialogBtn* button = CommonDialogManager::GetInstance()->dialog().GetButton(type);
    // There may be no button of this type, or an inactive one. Both end in an error here, so that
    // a test can't tap an answer that the player doesn't see.
    if (!CommonDialogManager::IsCommonDialogOpened() || !button || !button->object.Active())
        throw Error(
            ErrorKind::None, "the dialog doesn't offer this answer: Ask offers OK and CANCEL, AskYesNo YES and NO");
    Tap(button->object);
}

} // namespace yondel
