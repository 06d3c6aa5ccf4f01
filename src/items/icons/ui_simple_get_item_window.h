#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An item that the player has received, with its count.
class UISimpleGetItemCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t itemCode, std::uint32_t itemCount);

    IYondelItemData ItemData; // none for an unknown code
    std::uint32_t ItemCount = 0;

    bool IsEnableClick = true;
    /// If set before Setup, a tap calls this instead of opening the item's details.
    std::function<void(UISimpleGetItemCell&)> onClickCell;
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<SceneObject>> filter{"filter"}; // covers the icon of an unknown item
    Handlers<&UISimpleGetItemCell::OnClickCell> handlers;
};

/// Shows what the player has just received. Play also opens the window:
///     WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>(
///         [=](auto& window) { window.Play(items, title); });
class UISimpleGetItemWindow : public FieldWindow {
public:
    /// Codes with their counts, in the order in which they are shown.
    using Items = std::vector<std::pair<std::uint64_t, std::uint32_t>>;

    void Play(Items items, const std::string& title, const std::string& description = {},
        const std::string& descriptionDetail = {});
    void Play(std::uint64_t itemCode, std::uint32_t itemCount, const std::string& title,
        const std::string& description = {}, const std::string& descriptionDetail = {});
    /// For anima that visitors of the yondel give. `count`: how many such gifts the player has received today.
    void Play(Items items, const std::string& title, std::uint32_t count, bool isFavorite);

private:
    void Opened() override;
    void OnDisappear() override { cells.Clear(); }

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UILabel>> descriptionDetailLabel{"descriptionDetailLabel"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UISimpleGetItemCell>> itemCell{"itemCell"};
    Field<Color> animaHighlightColor{"animaHighlightColor", Color{1, 0.8f, 0.2f}};

    Items itemDic;
    CellList<UISimpleGetItemCell> cells;
};

} // namespace yondel
