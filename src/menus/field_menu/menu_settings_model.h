#pragma once
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/forward.h"
#include "protocol/structs.h"
#include "ui/ui_view.h"

namespace yondel {

/// How the area server wants the player's menus: their mode, and which of their entries he can use.
class MenuSettingsModel : public ListeningModel {
public:
    static MenuSettingsModel& Get() { return GetModel<MenuSettingsModel>(); }
    void OnSetupReceiverCommon() { OnSetupReceiver(); }
    void OnRemoveReceiverCommon() { OnRemoveReceiver(); }

    field_menu_struct MenuStruct;
    enum_menumode::type MenuMode() const { return static_cast<enum_menumode::type>(MenuStruct.mode); }
    /// Until the server has said anything, the mode is that of the tutorial.
    bool HasMenu() const { return hasMenu; }
    Event<MenuSettingsModel&> OnUpdateMenu;
    void Refresh() { OnUpdateMenu(*this); }

private:
    void Listen() override;
    void OnRecvUpdateMenu(const A2C_update_menu& message);

    bool hasMenu = false;
};

/// In a menu: hides the parts that the server says the player can't use.
class UIMenuItemSettingsControl : public UIView {
public:
    struct ItemCategoryInfo : Record {
        Field<Ref<SceneObject>> ItemRoot{"ItemRoot"};
        Field<std::uint32_t> Category{"Category", enum_menuitem_category::acheievment};
    };
    Field<std::vector<ItemCategoryInfo>> ItemList{"ItemList"};

private:
    void OnAppear() override;
    void OnUpdateMenu(const MenuSettingsModel& model);
};

} // namespace yondel
