/*
 * Declares a shared detail view and its variants for covers, bodies and facilities. A variant's
 * Initialize gathers what is particular to its kind of item and calls the protected Show, which
 * fills the view and decides whether the build button can be used.
 */
#pragma once
#include "core/shared.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class ItemInventoryInfo;

/// Beside the list of the advanced inventory: an item for the yondel, and a button that opens it in its editor.
class YondelItemDetailWindow : public UIView {
public:
    void OnClickBuildItem();

protected:
    // Protected, so the view exists only as one of the variants below.
    YondelItemDetailWindow();
    void Show(const Shared<ItemInventoryInfo>& info, const IYondelItemData& data, std::uint32_t count, bool isBuilt);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, possessionCountLabel{"possessionCountLabel"},
        descriptionLabel{"descriptionLabel"}, buildButtonLabel{"buildButtonLabel"};
    Field<Ref<UIButton>> buildButton{"buildButton"};
    Handlers<&YondelItemDetailWindow::OnClickBuildItem> handlers;
    // Set by Show and read by OnClickBuildItem; while it is empty, a click has no effect.
    Shared<ItemInventoryInfo> itemInfo;
};

class UIYondelCoverDetailWindow final : public YondelItemDetailWindow {
public:
    void Initialize(const Shared<ItemInventoryInfo>& info);
};
class UIYondelBodyDetailWindow final : public YondelItemDetailWindow {
public:
    void Initialize(const Shared<ItemInventoryInfo>& info);
};
class UIYondelFacilityDetailWindow final : public YondelItemDetailWindow {
public:
    void Initialize(const Shared<ItemInventoryInfo>& info);
};

} // namespace yondel
