/*
 * Declares the two ways into the game: a scene that goes straight to the title, and a developer
 * screen with a button per server type, region toggles and debug switches. Each server button ends
 * in Btn_ConnectionSelected, which reads the access point stored just before. The template methods
 * give every button a function of its own, and the handler members at the end bind these to names.
 */
#pragma once
#include "boot/game_main_object.h"
#include "tools/debug_settings.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_toggle.h"

namespace yondel {

/// The first scene: activates the application and goes on to the title.
class StartScene final : public YondelBehaviour {
private:
    void OnStart() override;
    Routine Shipping();
    Field<Ref<SceneObject>> gameMainObject{"gameMainObject"}; // inactive until this scene starts
};

/// For developers: lets them choose the servers and the region before the title.
class ConnectionStartScene final : public YondelBehaviour, public MonoInstance<ConnectionStartScene> {
public:
    using AccessPointType = GameMainObject::AccessPointType;
    // What Btn_ConnectionSelected will use. GoToTitleFor overwrites it on each choice.
    AccessPointType AccessPoint = AccessPointType::Develop;
    void OnClickGoToTitleForProduction();
    void OnOpenDebugMenu() { ShowDebugMenu(true); }
    void OnCloseDebugMenu() { ShowDebugMenu(false); }
    /// Applies the language whose toggle is on.
    void SetAssetBundleVariant();

private:
    // Stores the type and goes on at once, without asking. Production is reached through
    // OnClickGoToTitleForProduction instead, which confirms before it calls this.
    template <AccessPointType type> void GoToTitleFor()
    {
        AccessPoint = type;
        Btn_ConnectionSelected();
    }
    // The address of the setting is a template argument, so one method serves all the debug
    // switches, and the setting must be a static variable.
    template <bool* setting> void Switch(bool isActive) { *setting = isActive; }
    void Btn_ConnectionSelected();
    void ShowDebugMenu(bool show);
    GameMainObject* Application() const;
    void OnCreate() override;
    void OnUpdate() override;
    // The counterpart of SetInstance in OnCreate; without it the instance would outlive its
    // object.
    void OnDestroy() override { RemoveInstance(*this); }

    Field<Ref<SceneObject>> gameMainObject{"m_gameMainObject"}, connectionSelect{"m_ConnectionSelect"},
        debugMenuRoot{"DebugMenuRoot"};
    Field<Ref<UIInput>> hostInput{"hostInput"}, portInput{"portInput"};
    Field<Ref<SceneObject>> languageSetting{"languageSetting"}; // its toggles are named after the regions
    using Self = ConnectionStartScene;
    // Instances of one template share a method name, so each handler is given its own name here. A
    // new server type needs another such line.
    Handler<&Self::GoToTitleFor<AccessPointType::Inhouse>> inhouse{"OnClickGoToTitleForInhouse"};
    Handler<&Self::GoToTitleFor<AccessPointType::Develop>> develop{"OnClickGoToTitleForDevelop"};
    Handler<&Self::GoToTitleFor<AccessPointType::QA>> qa{"OnClickGoToTitleForQa"};
    Handler<&Self::GoToTitleFor<AccessPointType::Staging>> staging{"OnClickGoToTitleForStaging"};
    Handler<&Self::GoToTitleFor<AccessPointType::StagingOffstage>> stagingOffstage{
        "OnClickGoToTitleForStagingOffstage"};
    Handler<&Self::GoToTitleFor<AccessPointType::Review1>> review1{"OnClickGoToTitleForReview1"};
    Handler<&Self::GoToTitleFor<AccessPointType::Review2>> review2{"OnClickGoToTitleForReview2"};
    Handler<&Self::GoToTitleFor<AccessPointType::ProductionOffstage>> productionOffstage{
        "OnClickGoToTitleForProductionOffstage"};
    Handlers<&Self::OnClickGoToTitleForProduction, &Self::OnOpenDebugMenu, &Self::OnCloseDebugMenu> handlers;
    // These write straight into DebugSettings and take effect without going through the choice of
    // a server.
    Handler<&Self::Switch<&DebugSettings::IsDebugBlockRectShow>> blockRects{"DebugBlockRectShow"};
    Handler<&Self::Switch<&DebugSettings::DebugShowTimeoutDisplay>> timeouts{"DebugShowTimeoutDisplay"};
    Handler<&Self::Switch<&DebugSettings::DebugPurchaseForceTrip>> purchases{"DebugPurchaseForceTrip"};
    Handler<&Self::Switch<&DebugSettings::IsDebugWorldEntrance>> entrances{"DebugWorldEntranceCheckBox"};
};

} // namespace yondel
