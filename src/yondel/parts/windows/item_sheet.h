#pragma once
#include "core/shared.h"
#include "masterdata/item_data.h"
#include "ui/layout/cell_list.h"
#include "yondel/parts/windows/yondel_stats.h"

namespace yondel {

class UIItemDataIcon;
class UISkillParameterCell;
class YondelPartsInventoryInfo;

/// The widgets that describe a part, a facility or a body. A layout may leave out any of them.
class ItemSheet {
protected:
    ItemSheet();
    void ShowSheet(
        const IYondelItemData& item, const std::string& level, const YondelStats& stats, bool isEquip = false);
    void ShowStats(const YondelStats& stats);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, levelLabel{"levelLabel"}, descriptionLabel{"descriptionLabel"};

private:
    Field<Ref<UITable>> statTable{"statTable"};
    Field<Template<UIYondelPartsInfoListItem>> statTemplate{"statTemplate"};
    CellList<UIYondelPartsInfoListItem> statRows;
};

/// Also shows the levels before and after an upgrade.
class EvolutionSheet : public ItemSheet {
protected:
    EvolutionSheet();
    template <class Data> void ShowLevels(const Data& before, std::uint32_t beforeMaxLevel, const Data& after)
    {
        ShowLevels(before.level, beforeMaxLevel, after.level, after.maxLevel);
    }

private:
    void ShowLevels(std::uint32_t before, std::uint32_t beforeMax, std::uint32_t after, std::uint32_t afterMax);
    Field<Ref<UILabel>> beforeLevelLabel{"beforeLevelLabel"}, beforeMaxLevelLabel{"beforeMaxLevelLabel"},
        afterLevelLabel{"afterLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"};
};

/// What only parts have: a skill, and a lock if the player owns the part.
class PartSheet {
protected:
    PartSheet();
    void ShowSkill(const YondelPartsData& part);
    void ShowLock();
    /// The lock buttons change when the server has answered.
    void RequestFavorite(bool isFavorite) const;
    void OpenEvolution(bool isEquip) const;

    Shared<YondelPartsInventoryInfo> ownedPart; // none in a shop

private:
    Field<Ref<UITable>> skillGrid{"skillGrid"};
    Field<Template<UISkillParameterCell>> skillCellTemplate{"skillCellTemplate"};
    Field<Ref<UIButton>> lockedFavoriteButton{"lockedFavoriteButton"}, unlockedFavoriteButton{"unlockedFavoriteButton"};
    CellList<UISkillParameterCell> skillCells;
};

} // namespace yondel
