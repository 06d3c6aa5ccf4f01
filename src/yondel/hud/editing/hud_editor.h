#pragma once
#include "core/lent.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "yondel/hud/editing/yondel_battle_hud_settings.h"

#include "engine/object_template.h"
#include "engine/ui/calls.h"

namespace yondel {

class UIYondelBattleHUDHandler;

/// Added to each part of the HUD that the player can move and resize.
class UIYondelBattleHUDParameter final : public YondelBehaviour {
public:
    struct Layout {
        Vec3 position{0};
        glm::ivec2 size{0};
        bool operator==(const Layout&) const = default;
    };

    UIYondelBattleHUDParameter(); // defined where the classes of its widgets are complete
    YondelBattleHUDConfigNameIndex ConfigIndex() const { return configIndex; }
    UIWidget& TargetWidget() const;
    const Layout& DefaultLayout() const { return defaultLayout; }
    Vec2 MinSize() const { return minSize; }
    Vec2 MaxSize() const { return maxSize; }
    /// Width divided by height; 0: any ratio is allowed.
    float FixedAspectRatio() const;

    void OnChangeEditMode(bool isEditing, std::function<void(UIYondelBattleHUDParameter&)> onTap);
    void UpdateTargetWidget(const Layout& layout);
    void OnSaveConfig();
    void OnResetToDefault() { UpdateTargetWidget(defaultLayout); }
    void OnAbortCurrentEdit() { UpdateTargetWidget(currentLayout); }
    /// Whether the part differs from its stored layout by more than rounding.
    bool IsChanged() const;

    void OnCreate() override;
    // a part that was hidden until now gets its stored layout
    void OnEnable() override { InitWhenPlaced(); }
    void OnUpdate() override { InitWhenPlaced(); }

private:
    void Init();
    void InitWhenPlaced();
    Layout Present() const;
    void Store();

    Field<YondelBattleHUDConfigNameIndex> configIndex{"configIndex", YondelBattleHUDConfigNameIndex::Max};
    Field<Vec2> minSize{"minSize", Vec2(60)}, maxSize{"maxSize", Vec2(600)};
    Field<Ref<UIWidget>> fixAspectRatioWidget{"fixAspectRatioWidget"}; // if set, the part keeps its aspect ratio
    Field<Calls> onStartEdit{"onStartEdit"}, onEndEdit{"onEndEdit"};
    Layout defaultLayout, currentLayout; // from the template, and as stored last
    Ref<Transform> contents;             // parent of the widget's contents, which are scaled with it
    Ref<SceneObject> touchArea;          // covers the part while the HUD is being edited
    double initTime = 0;                 // time at which the layout has placed everything
};

/// Lets the player edit the layout of the HUD.
class UIYondelBattleHUDController final : public YondelBehaviour {
public:
    UIYondelBattleHUDController(); // defined where the classes of its widgets are complete
    /// While this is set, the HUD's own buttons do nothing.
    static inline Lent<bool> IsEditMode;

    /// Does nothing if a part with the same index exists already.
    static void TryAddInsertParameter(UIYondelBattleHUDParameter& parameter);

    /// `panel` is the panel of the HUD.
    void InitializeHUDController(UIPanel& panel);
    void ActiveEditorMode(bool isEditing);
    /// Leaves the edit mode and discards unsaved changes.
    void AbortAllParameterEdit();

    void OnClickSaveCurrentHUD();
    void OnClickResetHUD();
    void OnClickCloseEditMode();

private:
    void OnClickParameter(UIYondelBattleHUDParameter& parameter);
    void ReleaseHandler();
    template <class Action> static void ForEachParameter(Action action);

    using Self = UIYondelBattleHUDController;
    Field<Template<UIYondelBattleHUDHandler>> handlerTemplate{"handlerTemplate"};
    Field<Ref<SceneObject>> handlerRoot{"handlerRoot"};
    Handlers<&Self::OnClickSaveCurrentHUD, &Self::OnClickResetHUD, &Self::OnClickCloseEditMode> handlers;
    static inline std::vector<Ref<UIYondelBattleHUDParameter>> currentParameterList;
    Ref<UIYondelBattleHUDHandler> handlerInstance;
    Ref<UIPanel> targetPanel;
    bool existDiff = false; // whether the layout may differ from the stored one
};

/// The frame around the part that is being edited. The player drags it to move the part, and drags its lower right
/// corner to resize the part. Its origin is the upper left corner.
class UIYondelBattleHUDHandler final : public YondelBehaviour {
public:
    UIYondelBattleHUDHandler(); // defined where the classes of its widgets are complete
    void Setup(UIYondelBattleHUDParameter& parameter, UIPanel& region);
    void ReleaseHandler();
    /// Whether the linked part differs from its stored layout.
    bool HoldsChange() const { return linkedParameter && linkedParameter->IsChanged(); }
    void OnCreate() override;
    void OnUpdate() override;

private:
    void Move(Vec2 pixels);

    Field<Ref<UIWidget>> bgSpriteWidget{"bgSpriteWidget"};
    Field<Ref<Transform>> sizeDragObject{"sizeDragObject"};
    Ref<UIPanel> panelRegion;
    Ref<UIYondelBattleHUDParameter> linkedParameter;
};

} // namespace yondel
