/*
 * Samples the loaded map cell by cell with a sphere cast from above and hands the grid to a
 * callback. ScanField derives the grid from the map's master data, calls Probe for the centre of
 * each cell and can then clear cells beside gaps. The map code decides what a cell holds: a ground
 * point, or on battle maps a colour. The work is spread over frames, and isBattleMap has to be set
 * before the first Probe, which reads it.
 */
#include "tools/maps/heights/field_height_scanner.h"

#include "core/names.h"
#include "field/map/block_manager.h"
#include "masterdata/database_asset.h"
#include "tools/maps/debug_lines.h"
#include "tools/maps/folders.h"

#include "engine/numbers.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/scene_object.h"

namespace yondel {

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, yellow{1, 1, 0}, magenta{1, 0, 1};

int WholeCells(float length, float interval) { return interval > 0 ? TruncateTo<int>(length / interval) : 0; }

// Counts a cut cell at the edge as well: a length of 10.2 with an interval of 0.5 gives 20 whole
// cells and one more, 21.
int CellCount(float length, float interval)
{
    return interval > 0 && length > 0 ? WholeCells(length, interval) + (std::fmod(length, interval) != 0) : 0;
}

bool IsGap(Vec3 plot) { return plot.y <= PlotData::NONE_Y; }

// Looks at up to nine cells, including the cell itself, so the caller has to rule out a gap there
// first. The lower bounds avoid wrapping below zero at the map's edge.
bool IsBesideGap(const PlotPoints& plots, std::size_t x, std::size_t z)
{
    for (std::size_t i = x > 0 ? x - 1 : 0; i <= x + 1 && i < plots.size(); ++i)
        for (std::size_t j = z > 0 ? z - 1 : 0; j <= z + 1 && j < plots[i].size(); ++j)
            if (IsGap(plots[i][j])) return true;
    return false;
}

} // namespace

int MapCodeDigit(std::uint32_t mapCode, std::size_t place)
{
    const std::string digits = std::to_string(mapCode);
    return place >= 1 && place <= digits.size() ? digits[place - 1] - '0' : -1;
}

bool HasHeights(std::uint32_t mapCode)
{
    // A code with fewer than five digits gives -1 here and so counts as a battle map.
    const int kind = MapCodeDigit(mapCode, 5);
    return kind == 0 || kind == 3 || kind == 6;
}

ScanSetting::ScanSetting(std::uint32_t mapCode, std::uint32_t serverHit, float plotInterval, Area targetRect)
    : mapCode(mapCode), serverHit(serverHit), plotInterval(plotInterval), targetRect(targetRect),
      PlotCountX(CellCount(targetRect.width, plotInterval)), PlotCountZ(CellCount(targetRect.height, plotInterval))
{
}

std::vector<std::vector<Vec2>> ScanSetting::GeneratePlotPoints() const
{
    std::vector points(static_cast<std::size_t>(PlotCountX), std::vector<Vec2>(static_cast<std::size_t>(PlotCountZ)));
    for (std::size_t i = 0; i < points.size(); ++i)
        for (std::size_t j = 0; j < points[i].size(); ++j)
            points[i][j] = {targetRect.x + plotInterval * static_cast<float>(i),
                targetRect.y + plotInterval * static_cast<float>(j)};
    return points;
}

// Can be one less than the setting's count: 20 against 21 for a width of 10.2 at 0.5. The plots
// hold the larger number of columns.
int PlotData::PlotCountX() const { return WholeCells(setting.targetRect.width, setting.plotInterval); }
int PlotData::PlotCountZ() const { return WholeCells(setting.targetRect.height, setting.plotInterval); }

std::filesystem::path PlotData::ExportPath() const
{
    return ServerResourceFolder() / "map" / std::to_string(setting.serverHit ? setting.serverHit : setting.mapCode) /
           (HasHeights(setting.mapCode) ? "map_height.txt" : "map_grid.txt");
}

// The mesh's colours are indexed by triangle here. isMesh is set even when no colour is found, so
// that Probe can tell an uncoloured mesh from another kind of collider.
std::optional<Color> FieldHeightScanner::GroundColor(const Hit& hit, bool& isMesh)
{
    const auto* ground = dynamic_cast<const MeshCollider*>(hit.collider.Get());
    isMesh = ground && ground->mesh;
    if (!isMesh || hit.triangle < 0) return std::nullopt;
    const std::vector<Color>& colors = ground->mesh->colors;
    const auto index = static_cast<std::size_t>(hit.triangle);
    return index < colors.size() ? std::optional(colors[index]) : std::nullopt;
}

Vec3 FieldHeightScanner::Probe(Vec3 from)
{
    Color shown = green;
    Vec3 plot{0};
    const auto hit =
        PhysicsOf(object.GetScene()).Sphere(from, sphereCastRadius, -upAxis, endless, LayerUtility::MapHit.Mask);
    if (hit) ++mapHitPointCount;
    if (!hit) {
        shown = red;
        // On a battle map a miss stays (0, 0, 0), the same value as ground without a colour.
        if (!isBattleMap) plot = {from.x, PlotData::NONE_Y, from.z};
    } else if (!isBattleMap) {
        plot = hit->point;
    } else {
        bool isMesh = false;
        if (const auto color = GroundColor(*hit, isMesh)) {
            // The plot carries red, green and blue as x, y and z, from 0 to 255: (1, 0.2, 0)
            // becomes (255, 51, 0).
            plot = glm::round(Vec3(color->r, color->g, color->b) * 255.0f);
            if (plot.z == 255) shown = yellow;
        } else if (isMesh) {
            shown = magenta;
        }
    }
    DebugLines::Draw(from, from - upAxis * (rayOriginHeight + 50), shown, 0.5f);
    return plot;
}

Routine FieldHeightScanner::ScanField(std::uint32_t mapCode, std::function<void(const PlotData&)> onFinish)
{
    if (!object.GetScene().Find(BlockManager::BLOCK_FIELD_ROOT)) co_return;
    const Row<MapInfo> map = DatabaseAsset::GetInstance().GetMapInfo(mapCode);
    PlotData data{.setting{
        mapCode, map->serverHit, plotInterval, {map->realOriginX, map->realOriginZ, map->realWidth, map->realHeight}}};
    AdjustSceneViewCamera(data.setting.targetRect);
    isBattleMap = !HasHeights(mapCode);
    mapHitPointCount = 0;
    const auto corners = data.setting.GeneratePlotPoints();
    data.plots.assign(corners.size(), std::vector<Vec3>(static_cast<std::size_t>(data.setting.PlotCountZ), Vec3(0)));
    const float interval = data.setting.plotInterval, half = interval / 2;
    // Scans about two rows in each frame.
    const int pace = std::max(1, 2 * data.PlotCountX());

    int counter = 0;
    for (std::size_t x = 0; x < corners.size(); ++x)
        for (std::size_t z = 0; z < corners[x].size(); ++z) {
            // Cells are stored by their corner but measured at their centre: a corner at 10 with
            // an interval of 0.5 is probed at 10.25.
            data.plots[x][z] = Probe({corners[x][z].x + half, rayOriginHeight, corners[x][z].y + half});
            // Waits after the first cell and then once every `pace` cells. The pace is at least 1,
            // because a map narrower than one cell would otherwise divide by zero here.
            if (counter++ % pace != 0) continue;
            ShowEditorProgress(Format("{0}: {1} / {2}", mapCode, x, corners.size()));
            co_await NextFrame();
        }

    if (isBorderModify) {
        // Gaps are looked up in the unchanged plots and written to a copy. In a single grid each
        // cleared cell would count as a gap for the next, and the clearing would spread across the
        // map. Battle maps stay as they are, since no colour value is as low as NONE_Y.
        PlotPoints modified = data.plots;
        counter = 0;
        for (std::size_t x = 0; x < corners.size(); ++x)
            for (std::size_t z = 0; z < corners[x].size(); ++z) {
                if (counter++ % pace == 0) co_await NextFrame();
                if (IsGap(data.plots[x][z]) || !IsBesideGap(data.plots, x, z)) continue;
                modified[x][z].y = PlotData::NONE_Y;
                const Vec3 top{corners[x][z].x, rayOriginHeight, corners[x][z].y};
                DebugLines::Draw(top, top - upAxis * (rayOriginHeight + 50), blue, 0.5f);
            }
        data.plots = std::move(modified);
    }
    co_await NextFrame();
    if (onFinish) onFinish(data);
}

} // namespace yondel
