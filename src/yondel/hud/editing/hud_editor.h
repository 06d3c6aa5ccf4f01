#pragma once
#include "core/lent.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "yondel/hud/editing/yondel_battle_hud_settings.h"

#include "engine/object_template.h"
#include "engine/ui/calls.h"

namespace yondel {

class UIYondelBattleHUDHandler;

/// Beside a part of the HUD that the player may move and resize.
class UIYondelBattleHUDParameter final : public YondelBehaviour {
public:
    struct Layout {
        Vec3 position{0};
        glm::ivec2 size{0};
        bool operator==(const Layout&) const = default;
    };

    UIYondelBattleHUDParameter(); // where the classes of its widgets are known
    YondelBattleHUDConfigNameIndex ConfigIndex() const { return configIndex; }
    UIWidget& TargetWidget() const;
    const Layout& DefaultLayout() const { return defaultLayout; }
    Vec2 MinSize() const { return minSize; }
    Vec2 MaxSize() const { return maxSize; }
    /// Width through height; 0: it may take any.
    float FixedAspectRatio() const;

    void OnChangeEditMode(bool isEditing, std::function<void(UIYondelBattleHUDParameter&)> onTap);
    void UpdateTargetWidget(const Layout& layout);
    void OnSaveConfig();
    void OnResetToDefault() { UpdateTargetWidget(defaultLayout); }
    void OnAbortCurrentEdit() { UpdateTargetWidget(currentLayout); }
    /// Since it was stored, by more than what is rounded.
    bool IsChanged() const;

    void OnCreate() override;
    void OnEnable() override { InitWhenPlaced(); } // before anybody moves what was hidden until now
    void OnUpdate() override { InitWhenPlaced(); }

private:
    void Init();
    void InitWhenPlaced();
    Layout Present() const;
    void Store();

    Field<YondelBattleHUDConfigNameIndex> configIndex{"configIndex", YondelBattleHUDConfigNameIndex::Max};
    Field<Vec2> minSize{"minSize", Vec2(60)}, maxSize{"maxSize", Vec2(600)};
    Field<Ref<UIWidget>> fixAspectRatioWidget{"fixAspectRatioWidget"}; // whose proportions it keeps
    Field<Calls> onStartEdit{"onStartEdit"}, onEndEdit{"onEndEdit"};
    Layout defaultLayout, currentLayout; // as it comes, and as it was stored last
    Ref<Transform> contents;             // all that is in the widget, which grows with it
    Ref<SceneObject> touchArea;          // over it, while the HUD is edited
    double initTime = 0;                 // when everything has its place
};

/// Lets the player arrange the HUD.
class UIYondelBattleHUDController final : public YondelBehaviour {
public:
    UIYondelBattleHUDController(); // where the classes of its widgets are known
    /// Meanwhile the HUD's own buttons do nothing.
    static inline Lent<bool> IsEditMode;

    /// The first one of a kind counts.
    static void TryAddInsertParameter(UIYondelBattleHUDParameter& parameter);

    /// Of the HUD.
    void InitializeHUDController(UIPanel& panel);
    void ActiveEditorMode(bool isEditing);
    /// Leaves the mode without what has not been saved.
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
    bool existDiff = false; // from what is stored
};

/// The frame around the part that is being moved. It is dragged, and resized by its lower right corner; its own place
/// is the upper left one.
class UIYondelBattleHUDHandler final : public YondelBehaviour {
public:
    UIYondelBattleHUDHandler(); // where the classes of its widgets are known
    void Setup(UIYondelBattleHUDParameter& parameter, UIPanel& region);
    void ReleaseHandler();
    /// Its part isn't as it was stored.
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
