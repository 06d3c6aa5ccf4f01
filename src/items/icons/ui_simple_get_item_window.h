#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An item with the number that the player has got.
class UISimpleGetItemCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t itemCode, std::uint32_t itemCount);

    IYondelItemData ItemData; // none for an unknown code
    std::uint32_t ItemCount = 0;

    bool IsEnableClick = true;
    /// Set before Setup, it is called in the place of the icon's own details.
    std::function<void(UISimpleGetItemCell&)> onClickCell;
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<SceneObject>> filter{"filter"}; // in the place of an unknown item
    Handlers<&UISimpleGetItemCell::OnClickCell> handlers;
};

/// What the player has just got. It opens itself:
///     WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>([=](auto& window) { window.Play(items, title);
///     });
class UISimpleGetItemWindow : public FieldWindow {
public:
    /// Codes with their counts, in the order in which they are shown.
    using Items = std::vector<std::pair<std::uint64_t, std::uint32_t>>;

    void Play(Items items, const std::string& title, const std::string& description = {},
        const std::string& descriptionDetail = {});
    void Play(std::uint64_t itemCode, std::uint32_t itemCount, const std::string& title,
        const std::string& description = {}, const std::string& descriptionDetail = {});
    /// Anima from those who visit the yondel; `count` such gifts he has had today.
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
