/*
 * Lets the player move and resize parts of the HUD and keeps the result in the game config. Each
 * part registers itself in a static list, through which the controller switches editing on and
 * off, saves, resets or discards. In edit mode a touch area covers each part, and a tap on it
 * links the single frame to that part. From then on the frame leads: on each update it limits its
 * own size and writes place and size to the part. Nothing reaches the config until the player
 * saves, except the first layout of a part that has none stored.
 */
#include "yondel/hud/editing/hud_editor.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "ui/dialog/notices.h"
#include "ui/widget/drag_handle.h"
#include "ui/widgets.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/enum_names.h"
#include "engine/physics/physics.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"

#include <functional>

namespace yondel {
namespace {

constexpr int editingDepth = 5; // depth of the panels that take touches while editing, relative to the HUD's own

void PutAbove(const UIPanel& around, SceneObject& object, int by)
{
    object.layer = around.object.layer;
    object.Need<UIPanel>().SetDepth(around.Depth() + by);
}

} // namespace

bool ReadName(std::string_view name, YondelBattleHUDConfigNameIndex& index)
{
    using Index = YondelBattleHUDConfigNameIndex;
    static constexpr EnumName<Index> names[] = {{Index::TopBanner, "TopBanner"},
        {Index::VirtualJoyStick, "VirtualJoyStick"}, {Index::SkillPrimary, "SkillPrimary"},
        {Index::SkillSecondary, "SkillSecondary"}, {Index::SkillTertiary, "SkillTertiary"},
        {Index::SkillAction, "SkillAction"}, {Index::FireButton, "FireButton"}, {Index::SelfHPBar, "SelfHPBar"},
        {Index::PartActionButton, "PartActionButton"}, {Index::AutoAimButtonOnOff, "AutoAimButtonOnOff"},
        {Index::AutoAimButtonChange, "AutoAimButtonChange"}, {Index::MiniMap, "MiniMap"},
        {Index::SendStampMenu, "SendStampMenu"}, {Index::ChatFeed, "ChatFeed"}, {Index::ChatButton, "ChatButton"}};
    return FindName(names, name, index);
}

UIYondelBattleHUDParameter::UIYondelBattleHUDParameter() = default;

UIWidget& UIYondelBattleHUDParameter::TargetWidget() const { return *Ref(object.Get<UIWidget>()); }

float UIYondelBattleHUDParameter::FixedAspectRatio() const
{
    // A height of 0 would mean a division by zero, so such a part counts as having no fixed ratio.
    if (!fixAspectRatioWidget || defaultLayout.size.y == 0) return 0;
    return static_cast<float>(defaultLayout.size.x) / static_cast<float>(defaultLayout.size.y);
}

void UIYondelBattleHUDParameter::OnCreate()
{
    constexpr float initDelay = 1; // wait until the layout has placed everything
    initTime = object.GetScene().time.now + initDelay;
    UIYondelBattleHUDController::TryAddInsertParameter(*this);
}

void UIYondelBattleHUDParameter::InitWhenPlaced()
{
    if (object.GetScene().time.now >= initTime) Init();
}

UIYondelBattleHUDParameter::Layout UIYondelBattleHUDParameter::Present() const
{
    const UIWidget& widget = TargetWidget();
    return {widget.transform.LocalPosition(), {widget.Width(), widget.Height()}};
}

// A width that goes from 200 to 201 doesn't count as a change, but 202 does.
bool UIYondelBattleHUDParameter::IsChanged() const
{
    const Layout present = Present();
    const glm::ivec2 growth = glm::abs(present.size - currentLayout.size);
    return glm::distance(present.position, currentLayout.position) > 1 || std::max(growth.x, growth.y) > 1;
}

void UIYondelBattleHUDParameter::Init()
{
    if (contents) return;
    // The default must be read before the stored layout is applied, since both the reset and the
    // fixed aspect ratio rely on it.
    defaultLayout = currentLayout = Present();
    UIWidget& widget = TargetWidget();
    // The children are listed before contents is created, otherwise contents would be in the list
    // and be made its own parent.
    const std::vector<Transform*> parts = widget.transform.Children();
    contents = &object.GetScene().Create("contents", &widget.transform).transform;
    contents->object.layer = widget.object.layer;
    for (Transform* part : parts) part->SetParent(contents.Get());

    YondelBattleHUDSettings settings = Config::GetGameConfig().YondelBattleHUDConfig.Value();
    const YondelBattleHUDConfigInfo& stored = settings.GetConfigInfo(configIndex);
    if (!stored.initialized) return Store();
    const auto& [x, y, z] = stored.localPosition;
    currentLayout = {{x, y, z}, {stored.size.x, stored.size.y}};
    UpdateTargetWidget(currentLayout);
}

void UIYondelBattleHUDParameter::Store()
{
    currentLayout = Present();
    // This is a copy of all settings. The entry is changed in the copy, and only the assignment at
    // the end puts it into the config.
    YondelBattleHUDSettings settings = Config::GetGameConfig().YondelBattleHUDConfig.Value();
    YondelBattleHUDConfigInfo& entry = settings.GetConfigInfo(configIndex);
    const auto& [place, size] = currentLayout;
    entry = {configIndex, true, {place.x, place.y, place.z}, {size.x, size.y}};
    Config::GetGameConfig().YondelBattleHUDConfig = settings;
}

void UIYondelBattleHUDParameter::OnSaveConfig() { Store(); }

void UIYondelBattleHUDParameter::UpdateTargetWidget(const Layout& layout)
{
    UIWidget& widget = TargetWidget();
    widget.transform.SetLocalPosition(layout.position);
    widget.SetSize(layout.size.x, layout.size.y);
    // The smaller growth counts, so that the contents fit both ways: from 200 by 100 to 300 by 200
    // the factors are 1.5 and 2, and the contents are scaled by 1.5.
    const Vec2 growth = Vec2(layout.size) / glm::max(Vec2(defaultLayout.size), Vec2(1));
    if (contents) contents->SetLocalScale(Vec3(std::min(growth.x, growth.y)));
    if (touchArea) touchArea->Get<UIWidget>()->SetSize(layout.size.x, layout.size.y);
}

void UIYondelBattleHUDParameter::OnChangeEditMode(
    bool isEditing, std::function<void(UIYondelBattleHUDParameter&)> onTap)
{
    // Editing may start before the initial delay is over, and the layouts must be known by then.
    // If Init has already run, this does nothing.
    Init();
    if (!touchArea && isEditing) {
        // Covers the part's own buttons.
        UIWidget& widget = TargetWidget();
        touchArea = &object.GetScene().Create("touchArea", &widget.transform);
        PutAbove(*widget.Panel(), *touchArea, editingDepth);
        UIWidget& area = touchArea->Add<UIWidget>();
        touchArea->Add<BoxCollider>();
        area.SetFitsCollider(true);
        area.SetSize(widget.Width(), widget.Height());
        touchArea->Add<TouchEvents>();
    }
    // Only the way into the edit mode may use touchArea without a check; on the way out it is
    // still null if the part has never been edited.
    if (isEditing)
        touchArea->Get<TouchEvents>()->clicked.SetOnly(*this, [this, onTap = std::move(onTap)] { onTap(*this); });
    UIUtility::SetActive(touchArea, isEditing);
    (isEditing ? onStartEdit : onEndEdit)(object);
}

UIYondelBattleHUDController::UIYondelBattleHUDController() = default;

void UIYondelBattleHUDController::InitializeHUDController(UIPanel& panel)
{
    targetPanel = &panel;
    // On the same panel the touch areas lie at 5, the frame at 6 and the editor at 7, so the
    // editor's buttons stay above both.
    PutAbove(panel, object, editingDepth + 2);
}

void UIYondelBattleHUDController::TryAddInsertParameter(UIYondelBattleHUDParameter& parameter)
{
    // Parts that no longer exist must go first, because the comparison below dereferences every
    // entry.
    std::erase_if(currentParameterList, [](const auto& known) { return !known; });
    const auto isSame = [&](const auto& known) { return known->ConfigIndex() == parameter.ConfigIndex(); };
    if (std::ranges::none_of(currentParameterList, isSame)) currentParameterList.emplace_back(&parameter);
}

/// Loops by index, since parts that are visible only while editing register themselves during the loop.
template <class Action> void UIYondelBattleHUDController::ForEachParameter(Action action)
{
    for (std::size_t i = 0; i < currentParameterList.size(); ++i)
        if (const auto parameter = currentParameterList[i]) action(*parameter);
}

void UIYondelBattleHUDController::ActiveEditorMode(bool isEditing)
{
    IsEditMode.Set(*this, isEditing);
    // Each session starts and ends without a pending change; the callers have saved or restored
    // the layout before they leave.
    existDiff = false;
    object.SetActive(isEditing);
    ForEachParameter([&](UIYondelBattleHUDParameter& parameter) {
        parameter.OnChangeEditMode(isEditing, [this](auto& tapped) { OnClickParameter(tapped); });
    });
    if (const auto& battle = YondelBattleManager::GetInstance())
        battle->AddInteractivePauseTargets(YondelBattleSpecialSysTarget::HUDEditor, isEditing);
    if (!isEditing && handlerInstance) handlerInstance->DeleteThisObject();
}

void UIYondelBattleHUDController::OnClickParameter(UIYondelBattleHUDParameter& parameter)
{
    if (!IsEditMode) return;
    // One frame serves all parts: a tap on another part links the same frame to that one.
    if (!handlerInstance) handlerInstance = UIUtility::InstantiateGetComponent(handlerRoot, handlerTemplate);
    handlerInstance->Setup(parameter, *targetPanel);
    // Set at the tap, even before anything is dragged: once the frame goes on to another part,
    // HoldsChange no longer looks at this one.
    existDiff = true;
}

void UIYondelBattleHUDController::ReleaseHandler()
{
    if (handlerInstance) handlerInstance->ReleaseHandler();
}

void UIYondelBattleHUDController::OnClickSaveCurrentHUD()
{
    ForEachParameter(std::mem_fn(&UIYondelBattleHUDParameter::OnSaveConfig));
    existDiff = false;
}

void UIYondelBattleHUDController::OnClickResetHUD()
{
    // The frame must let go first, or its next OnUpdate would write its own place and size over
    // the default layout.
    ReleaseHandler();
    ForEachParameter(std::mem_fn(&UIYondelBattleHUDParameter::OnResetToDefault));
    // The reset changes only what is on the screen. The stored layout stays until the player
    // saves, so closing must still ask.
    existDiff = true;
}

void UIYondelBattleHUDController::OnClickCloseEditMode()
{
    // Saving clears existDiff but leaves the frame linked, so a drag after saving is found only by
    // comparing the part with its stored layout.
    existDiff = existDiff || (handlerInstance && handlerInstance->HoldsChange());
    if (!existDiff) return ActiveEditorMode(false);
    Ask("DIC_Qvx_HUD_EDIT_CLOSE_CONFIRM", WhileAlive(*this, [this] { AbortAllParameterEdit(); }));
}

void UIYondelBattleHUDController::AbortAllParameterEdit()
{
    // The answer to the question may come after the edit mode has already ended.
    if (!IsEditMode) return;
    if (existDiff) {
        ReleaseHandler();
        ForEachParameter(std::mem_fn(&UIYondelBattleHUDParameter::OnAbortCurrentEdit));
    }
    ActiveEditorMode(false);
}

UIYondelBattleHUDHandler::UIYondelBattleHUDHandler() = default;

/// The handler is a sibling of the part, so that both use the same coordinates.
void UIYondelBattleHUDHandler::Setup(UIYondelBattleHUDParameter& parameter, UIPanel& region)
{
    const UIWidget& widget = parameter.TargetWidget();
    linkedParameter = &parameter;
    panelRegion = &region;
    transform.SetParent(widget.transform.Parent(), false);
    transform.SetLocalScale(Vec3(1));
    const glm::ivec2 size(widget.Width(), widget.Height());
    // The part's position is its centre, but the frame's origin is its upper left corner, with y
    // pointing up. A part of 200 by 100 at (0, 0) puts the frame at (-100, 50) and the drag corner
    // at (200, -100) from there.
    transform.SetLocalPosition(widget.transform.LocalPosition() + Vec3(-size.x / 2, size.y / 2, 0));
    sizeDragObject->SetLocalPosition(Vec3(size.x, -size.y, 0));
    PutAbove(*widget.Panel(), object, editingDepth + 1);
    object.SetActive(true);
}

void UIYondelBattleHUDHandler::ReleaseHandler()
{
    linkedParameter = nullptr;
    object.SetActive(false);
}

void UIYondelBattleHUDHandler::OnCreate()
{
    bgSpriteWidget->object.Need<TouchEvents>().dragged.Add<&UIYondelBattleHUDHandler::Move>(*this);
}

void UIYondelBattleHUDHandler::Move(Vec2 pixels)
{
    transform.SetLocalPosition(transform.LocalPosition() + Vec3(pixels * ScreenOf(*this).UnitsPerPixel(), 0));
    if (panelRegion) KeepInside(*panelRegion, *bgSpriteWidget, transform); // beyond the edge the part would shrink
}

void UIYondelBattleHUDHandler::OnUpdate()
{
    if (!panelRegion || !linkedParameter) return;
    const Vec3 corner = sizeDragObject->LocalPosition();
    Vec2 size(corner.x, -corner.y);
    if (const float aspect = linkedParameter->FixedAspectRatio(); aspect > 0) {
        const Vec2 standard(linkedParameter->DefaultLayout().size), way = Normalized(Vec2(aspect, 1));
        // Keeps only the part of the drag that runs along the fixed ratio. With a default of 200
        // by 100, a corner dragged to 300 by 100 has moved by (100, 0), of which (80, 40) remains,
        // so the size becomes 280 by 140.
        size = standard + way * glm::dot(size - standard, way);
    }
    size = glm::clamp(size, linkedParameter->MinSize(), linkedParameter->MaxSize());
    const Vec3 end = panelRegion->transform.LocalPoint(transform.WorldPoint(Vec3(size.x, -size.y, 0)));
    // The size grows downwards while the panel's y grows upwards, hence the sign. At equal scales,
    // a corner 20 below the lower edge gives a way of (0, 20) and takes 20 off the height.
    size += panelRegion->WayInside({end.x, end.y, end.x, end.y}) * Vec2(1, -1);
    // Puts the drag corner back on the limited size, so that it can't drift away from the frame.
    // It keeps the fraction that is cut off below, so slow drags still add up.
    sizeDragObject->SetLocalPosition(Vec3(size.x, -size.y, 0));

    const glm::ivec2 whole(size);
    bgSpriteWidget->SetSize(whole.x, whole.y);
    bgSpriteWidget->transform.SetLocalPosition(Vec3(whole.x / 2, -whole.y / 2, 0));
    // Goes back from the corner to the centre, the reverse of Setup. Both halve whole numbers in
    // the same way, so a part with an odd size doesn't shift when it is tapped.
    linkedParameter->UpdateTargetWidget({transform.LocalPosition() + Vec3(whole.x / 2, -whole.y / 2, 0), whole});
}

} // namespace yondel
