#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

// All warp points and all maps of the master data, for the developers' tools.
namespace yondel {

class UIWarpSelectCell final : public YondelBehaviour {
public:
    /// The button is disabled if the player's yondel has less mana.
    void Setup(std::uint32_t id, std::string_view name, std::uint32_t needMana);
    void HideManaLabel();
    void OnClickCell() { SafeInvoke(onClick, warpPointId); }
    std::uint32_t warpPointId = 0;
    std::function<void(std::uint32_t)> onClick;

private:
    Field<Ref<UIButton>> selectButton{"selectButton"};
    Field<Ref<UISprite>> manaSprite{"manaSprite"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, manaLabel{"manaLabel"};
    Handlers<&UIWarpSelectCell::OnClickCell> handlers;
};

/// Lists the regions, and the warp points of one. Choosing a point only closes the window.
class UIWarpSelectWindow final : public FieldWindow {
public:
    void Open() override;
    void RefreshList();
    /// Hides the developers' own points; a search still finds them.
    void HideDebugPoints(bool hidden);
    void CreateRegionsList();
    void CreateWarpPointsList(std::uint32_t regionCode);
    void CreateSearchedWarpPointsList(const std::string& searchWord);
    UIWarpSelectCell* GetWarpSelectCell(std::uint32_t warpPointId) const;
    UIInput* SearchInput() const;
    void OnChangeSearchWord();

private:
    static constexpr std::uint32_t debugAreaNumber = 1000, debugRegion = 0, back = 0;
    enum class Mode { Region, WarpPoint };
    struct Line {
        std::uint32_t code;
        std::string name;
    };
    struct Region {
        std::uint32_t code;
        std::vector<Row<WarpPointData>> points;
    };
    void MakeList();
    void ShowPoints(const std::function<bool(const Region&, const WarpPointData&)>& isWanted);
    void Show(Mode newMode, const std::vector<Line>& lines);
    void OnClickCell(std::uint32_t code);

    Field<Ref<UIScrollView>> warpListScrollView{"warpListScrollView"};
    Field<Ref<UITable>> warpListTable{"warpListTable"};
    Field<Template<UIWarpSelectCell>> cellBase{"cellBase"};
    Field<Ref<UIInput>> searchInput{"searchInput"};
    Handlers<&UIWarpSelectWindow::OnChangeSearchWord> handlers;
    std::vector<Region> regionPoints;
    Mode mode = Mode::Region;
    CellList<UIWarpSelectCell> cells;
    bool hiddenDebugPoint = false;
};

using MapChoice = std::function<void(Row<MapInfo>)>;

/// A map, named by the region, area and block that use it.
class UIFindWayMapButton final : public YondelBehaviour {
public:
    void Setup(Row<MapInfo> info, MapChoice onSelect);
    /// Whether the map's id, block or area contains the text.
    bool Mentions(std::string_view text) const;
    void OnClickFind() { SafeInvoke(OnSelectedMap, SelectedMap); }
    Row<MapInfo> SelectedMap;

private:
    Field<Ref<UILabel>> mapCodeLabel{"mapCodeLabel"};
    Handlers<&UIFindWayMapButton::OnClickFind> handlers;
    std::string areaName, blockName;
    MapChoice OnSelectedMap;
};

/// The window manager doesn't know this window: the developers' map tools own and open it.
class UIFindWayMapList final : public FieldWindow {
public:
    void Open() override;
    void ListUpdate();
    void SearchMapCode(const std::string& inputText);
    void OnClose() { Close(); }
    MapChoice OnSelectedMap;

private:
    void OnSelectedItemFromList(Row<MapInfo> info) { SafeInvoke(OnSelectedMap, info); }

    Field<Ref<UIGrid>> grid{"grid"};
    Field<Template<UIFindWayMapButton>> itemPrefab{"itemPrefab"};
    Handlers<&UIFindWayMapList::OnClose> handlers;
    CellList<UIFindWayMapButton> itemList;
};

} // namespace yondel
