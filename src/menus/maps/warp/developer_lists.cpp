/*
 * Fills two lists for developers: warp points grouped by region, and maps that can be searched by
 * text. A refresh groups the points anew; the regions, the points of one region and the search
 * hits are then each turned into lines and handed to the same filling step. What a click means
 * depends on the mode which that step stored. The map list builds its buttons in ListUpdate, and a
 * search only shows or hides them.
 */
#include "menus/maps/warp/developer_lists.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

// Without a field, a player or the player's yondel data there is no mana to compare with, so the
// answer is yes and the button stays usable.
bool CanAfford(std::uint32_t needMana)
{
    const auto& field = FieldManager::GetInstance();
    return !field || !field->Self || !field->SelfYondelFieldData() || field->Self->YondelMana.Now() >= needMana;
}

} // namespace

// Turns the mana label on again, so HideManaLabel has to be called after this.
void UIWarpSelectCell::Setup(std::uint32_t id, std::string_view name, std::uint32_t needMana)
{
    warpPointId = id;
    nameLabel->SetText(std::string(name));
    manaLabel->object.SetActive(true);
    SetTextKey(manaLabel, "DIC_YONDEL_WARP_USE_MANA", needMana);
    const bool isAffordable = CanAfford(needMana);
    selectButton->SetEnabled(isAffordable);
    manaSprite->SetSpriteName(isAffordable ? "win_btn01" : "win_btn07");
}

void UIWarpSelectCell::HideManaLabel() { manaLabel->object.SetActive(false); }

void UIWarpSelectWindow::Open()
{
    FieldWindow::Open();
    RefreshList();
}

void UIWarpSelectWindow::RefreshList()
{
    MakeList();
    CreateRegionsList();
}

void UIWarpSelectWindow::HideDebugPoints(bool hidden)
{
    hiddenDebugPoint = hidden;
    RefreshList();
}

// Regions keep the order in which their first point appears in the table. Points with ids up to
// 1000 go to region 0 without a lookup of their area: id 1000 lands there, id 1001 under the
// region of its area.
void UIWarpSelectWindow::MakeList()
{
    regionPoints.clear();
    for (const auto point : WarpPointTableHelper::GetAll()) {
        const std::uint32_t code =
            point->id > debugAreaNumber ? WorldAreaTableHelper::GetRegionCode(point->worldAreaCode) : debugRegion;
        const auto known = std::ranges::find(regionPoints, code, &Region::code);
        (known != regionPoints.end() ? *known : regionPoints.emplace_back(Region{code})).points.push_back(point);
    }
}

void UIWarpSelectWindow::CreateRegionsList()
{
    // If clearing the field runs the search handler, the empty word leads back here, and this
    // check keeps the second pass from clearing again.
    if (!searchInput->Value().empty()) searchInput->SetValue("");
    std::vector<Line> lines;
    for (const Region& region : regionPoints) {
        if (region.code == debugRegion && hiddenDebugPoint) continue;
        const auto row = MapRegionTableHelper::Get(region.code);
        lines.push_back({region.code, std::string(row ? row->name : "デバッグ")});
    }
    Show(Mode::Region, lines);
}

void UIWarpSelectWindow::CreateWarpPointsList(std::uint32_t regionCode)
{
    ShowPoints([=](const Region& region, const WarpPointData&) { return region.code == regionCode; });
}

void UIWarpSelectWindow::CreateSearchedWarpPointsList(const std::string& searchWord)
{
    if (searchWord.empty()) return CreateRegionsList();
    ShowPoints(
        [&](const Region&, const WarpPointData& point) { return point.name.find(searchWord) != point.name.npos; });
}

// The first line leads back to the regions. OnClickCell knows it by its code 0, so 0 can't serve
// as a point's id in this list.
void UIWarpSelectWindow::ShowPoints(const std::function<bool(const Region&, const WarpPointData&)>& isWanted)
{
    std::vector<Line> lines{{back, TextOf("DIC_OTHERS_MENU_BUTTON_BACK")}};
    for (const Region& region : regionPoints)
        for (const auto point : region.points)
            if (isWanted(region, *point)) lines.push_back({point->id, std::string(point->name)});
    Show(Mode::WarpPoint, lines);
}

void UIWarpSelectWindow::Show(Mode newMode, const std::vector<Line>& lines)
{
    // Stored before the cells are filled, because the filling code reads it to decide which cells
    // hide their mana label.
    mode = newMode;
    cells.Fill(warpListTable, cellBase, lines, [this](UIWarpSelectCell& cell, const Line& line) {
        cell.Setup(line.code, line.name, 0);
        if (mode == Mode::Region || line.code == back) cell.HideManaLabel();
        cell.onClick = [this](std::uint32_t code) { OnClickCell(code); };
    });
}

void UIWarpSelectWindow::OnClickCell(std::uint32_t code)
{
    if (mode == Mode::Region) return CreateWarpPointsList(code);
    if (code == back)
        CreateRegionsList();
    else
        Close();
}

void UIWarpSelectWindow::OnChangeSearchWord() { CreateSearchedWarpPointsList(searchInput->Value()); }

UIInput* UIWarpSelectWindow::SearchInput() const { return searchInput.Get(); }

// While regions are listed the cells hold region codes, so the result is a warp point's cell only
// in the point mode.
UIWarpSelectCell* UIWarpSelectWindow::GetWarpSelectCell(std::uint32_t warpPointId) const
{
    for (const auto& cell : cells)
        if (cell->warpPointId == warpPointId) return cell.Get();
    return nullptr;
}

void UIFindWayMapButton::Setup(Row<MapInfo> info, MapChoice onSelect)
{
    SelectedMap = info;
    OnSelectedMap = std::move(onSelect);
    Row<WorldAreaData> area;
    Row<BlockData> block;
    DatabaseAsset::GetInstance().GetFirstAreaBlockDataFromMapInfo(info->id, area, block);
    blockName = block ? block->blockName : "???ブロック";
    areaName = area ? area->name : "???エリア";
    const std::string_view regionName =
        area ? OrEmpty(MapRegionTableHelper::Get(area->mapRegionCode)).name : "???リジョン";
    mapCodeLabel->SetText(Format("{0} {1} {2} {3}", info->id, regionName, areaName, blockName));
}

// An id matches by any run of its digits: "12" finds maps 12, 112 and 120. An empty text matches
// every map, which brings the whole list back.
bool UIFindWayMapButton::Mentions(std::string_view text) const
{
    const auto isIn = [text](const std::string& name) { return name.find(text) != name.npos; };
    return isIn(std::to_string(SelectedMap->id)) || isIn(blockName) || isIn(areaName);
}

void UIFindWayMapList::Open()
{
    FieldWindow::Open();
    ListUpdate();
}

void UIFindWayMapList::ListUpdate()
{
    itemList.Fill(
        grid, itemPrefab, All(MapTableHelper::MapTable()), [this](UIFindWayMapButton& item, Row<MapInfo> map) {
            item.Setup(map, [this](Row<MapInfo> chosen) { OnSelectedItemFromList(chosen); });
        });
}

void UIFindWayMapList::SearchMapCode(const std::string& inputText)
{
    for (const auto& item : itemList) item->object.SetActive(item->Mentions(inputText));
    itemList.ShowFromStart(*grid);
}

} // namespace yondel
