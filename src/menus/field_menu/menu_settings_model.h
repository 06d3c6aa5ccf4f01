#pragma once
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/field_forward.h"
#include "protocol/structs.h"
#include "ui/ui_view.h"

namespace yondel {

/// How the area server wants the player's menus: their mode, and which of their entries the player can use.
class MenuSettingsModel : public ListeningModel {
public:
    static MenuSettingsModel& Get() { return GetModel<MenuSettingsModel>(); }
    void OnSetupReceiverCommon() { OnSetupReceiver(); }
    void OnRemoveReceiverCommon() { OnRemoveReceiver(); }

    field_menu_struct MenuStruct;
    enum_menumode::type MenuMode() const { return static_cast<enum_menumode::type>(MenuStruct.mode); }
    /// False until the server has sent a menu. The mode is that of the tutorial meanwhile.
    bool HasMenu() const { return hasMenu; }
    Event<MenuSettingsModel&> OnUpdateMenu;
    void Refresh() { OnUpdateMenu(*this); }

private:
    void Listen() override;
    void OnRecvUpdateMenu(const A2C_update_menu& message);

    bool hasMenu = false;
};

/// Part of a menu: hides the entries that the server doesn't let the player use.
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
