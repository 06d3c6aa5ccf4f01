// Runs the height scanner over many maps, and writes its results.
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/heights/field_height_scanner.h"
#include "tools/maps/map_loading.h"

#include "engine/graphics/image.h"
#include "engine/log.h"
#include "engine/platform/files.h"

namespace yondel {

namespace {

// One row for each mode that is decided by digits; `fifth` must match exactly, `first` only if it
// isn't 0.
struct ModeDigits {
    ScanMapMode mode;
    const char* name;
    int fifth;
    int first = 0; // 0: any digit
};
// TargetMapCode and All are left out on purpose: IsOfMode and ShowMode treat a mode that isn't
// found here as one of these two. Fields and towns share the fifth digit 0, so only their first
// digit tells them apart.
constexpr ModeDigits modes[] = {{ScanMapMode::FieldMapAll, "Fields", 0, 2}, {ScanMapMode::BattleMapAll, "Battles", 1},
    {ScanMapMode::TownMapAll, "Towns", 0, 1}, {ScanMapMode::EnigmaMapAll, "Enigma", 3},
    {ScanMapMode::ColosseumMapAll, "Colosseum", 2}, {ScanMapMode::DailyBoss, "Daily bosses", 5},
    {ScanMapMode::Raid, "Raids", 4}};

/// Shows the colours of a battle map, or heights from black to white with gaps in red.
Image PictureOf(const PlotData& data)
{
    // Cells without ground stay out of the range, or their -1 would darken nothing but stretch the
    // scale. On a battle map y is the green part, and the range isn't used.
    const bool hasHeights = HasHeights(data.setting.mapCode);
    float low = endless, high = -endless;
    for (const auto& column : data.plots)
        for (const Vec3& plot : column)
            if (plot.y > PlotData::NONE_Y) low = std::min(low, plot.y), high = std::max(high, plot.y);
    // The size comes from the setting, so the plots must have as many columns and rows as it says.
    Image picture(data.setting.PlotCountX, data.setting.PlotCountZ);
    for (int x = 0; x < picture.width; ++x)
        for (int z = 0; z < picture.height; ++z) {
            const Vec3 plot = data.plots[static_cast<std::size_t>(x)][static_cast<std::size_t>(z)];
            // With heights from 2 to 6, a cell at 3 gets (3 - 2) / 4 = 0.25. If all the ground is
            // level, the range is 0 and the cells become white instead of dividing by it.
            const float grey = high > low ? (plot.y - low) / (high - low) : 1;
            picture.Set(x, z,
                !hasHeights                  ? Color{plot.x / 255, plot.y / 255, plot.z / 255}
                : plot.y <= PlotData::NONE_Y ? Color{1, 0, 0}
                                             : Color{grey, grey, grey});
        }
    return picture;
}

} // namespace

// For example, 2001101 fails FieldMapAll, because its fifth digit is 1 and not 0, and passes
// BattleMapAll. A code with fewer than five digits gives -1 there, which matches no row, so only
// All selects it.
bool IsOfMode(std::uint32_t mapCode, ScanMapMode mode)
{
    for (const ModeDigits& one : modes)
        if (one.mode == mode)
            return MapCodeDigit(mapCode, 5) == one.fifth && (!one.first || MapCodeDigit(mapCode, 1) == one.first);
    return mode == ScanMapMode::All;
}

void FieldHeightScanner::OnStart()
{
    // The base only starts a routine that waits before it makes the managers, so the label is set
    // while they are still null. A scan begun that early waits in LoadBlock.
    if (effectRootPrefab) effectRootPrefab.Make(nullptr);
    MapToolScene::OnStart();
    ShowMode();
}

void FieldHeightScanner::OnClickMode()
{
    // Steps through the modes in their order and wraps: All is 8, and (8 + 1) % 9 is 0,
    // TargetMapCode. This needs All to stay the last mode.
    scanMapMode =
        ScanMapMode((static_cast<int>(ScanMapMode{scanMapMode}) + 1) % (static_cast<int>(ScanMapMode::All) + 1));
    ShowMode();
}

void FieldHeightScanner::OnClickScan()
{
    // The old scan must stop before the state that it shares with the new one is reset. A stopped
    // batch doesn't reach its own reset of isScanBreak, and a leftover true would end the new
    // batch after its first map; a leftover id would make it skip maps.
    scan.Stop();
    isScanBreak = false;
    serverHitList.clear();
    // A single map runs as ScanMap itself, so that `scan` lasts as long as the work does. The
    // batch routine would only start it separately and end.
    scan = StartRoutine(
        scanMapMode == ScanMapMode::TargetMapCode ? ScanMap(mapCode) : ScanSelectMapTypeAllShowExportAleart());
}

void FieldHeightScanner::ShowMode()
{
    if (!modeLabel) return;
    const auto known = std::ranges::find(modes, ScanMapMode{scanMapMode}, &ModeDigits::mode);
    modeLabel->SetText(known != std::end(modes)                    ? known->name
                       : scanMapMode == ScanMapMode::TargetMapCode ? std::to_string(mapCode)
                                                                   : "All");
}

void FieldHeightScanner::OnSelectedMap(Row<MapInfo> map)
{
    mapList->Close();
    // The code and the mode must be set before the label and the scan, which read them. Starting
    // the scan also stops a batch that is still running.
    mapCode = map->id;
    scanMapMode = ScanMapMode::TargetMapCode;
    ShowMode();
    OnClickScan();
}

void FieldHeightScanner::ShowEditorProgress(const std::string& info)
{
    if (progressLabel) progressLabel->SetText(info);
}

void FieldHeightScanner::AdjustSceneViewCamera(const ScanSetting::Area& area)
{
    Camera* camera = Camera::Main();
    if (!camera) return;
    const Vec3 middle{area.x + area.width / 2, 0, area.y + area.height / 2};
    // Backs off by the longer side. An area of 100 by 60 at the origin has its middle at (50, 0,
    // 30), which puts the camera at (50, 100, -50).
    camera->transform.SetPosition(middle + Vec3(0, 1, -0.8f) * std::max(area.width, area.height));
    camera->transform.LookAt(middle);
}

Routine FieldHeightScanner::LoadBlock(
    std::uint32_t mapCode, std::function<void()> onSuccess, std::function<void()> onFail)
{
    // The managers are null until the base has finished its start, so an early call waits here.
    co_await Until([this] { return managers != nullptr; });
    const bool isLoaded = co_await managers->Load(mapCode);
    // Either callback may be empty; ScanMap passes no onFail.
    if (const auto& told = isLoaded ? onSuccess : onFail) told();
}

// Loads, scans and writes one map in turn. The callbacks may refer to locals, because each step is
// awaited and the locals live until it ends. If ScanField finds no field, `found` stays empty and
// nothing is written.
Routine FieldHeightScanner::ScanMap(std::uint32_t map)
{
    bool isLoaded = false;
    co_await LoadBlock(map, [&isLoaded] { isLoaded = true; }, {});
    if (!isLoaded) co_return;
    std::optional<PlotData> found;
    co_await ScanField(map, [&found](const PlotData& data) { found = data; });
    if (found) co_await Export(*found, {});
}

void FieldHeightScanner::ScanTargetMapCodeShowExportAleart(std::uint32_t mapCode) { StartRoutine(ScanMap(mapCode)); }

Routine FieldHeightScanner::ScanSelectMapTypeAllShowExportAleart()
{
    if (scanMapMode == ScanMapMode::TargetMapCode) {
        ScanTargetMapCodeShowExportAleart();
        isScanBreak = false;
        co_return;
    }
    // Collected before the first wait, so the loop, which lasts many frames, doesn't walk the
    // master table itself.
    std::vector<std::pair<std::uint32_t, std::uint32_t>> maps;
    for (const MapInfo& map : Master().MapTable)
        if (IsOfMode(map.id, scanMapMode)) maps.emplace_back(map.id, map.serverHit);
    co_await NextFrame();
    for (const auto& [code, serverHit] : maps) {
        mapCode = code;
        if (serverHit != 0) { // 0: the map shares its heights with no other
            if (std::ranges::find(serverHitList, serverHit) != serverHitList.end()) continue;
            // Noted before the scan, so the id counts as done even if this map fails to load. Of
            // two maps with id 7, only the first in the table is scanned.
            serverHitList.push_back(serverHit);
        }
        co_await ScanMap(code);
        // Checked after the scan, so the present map is still written.
        if (isScanBreak) break;
    }
    isScanBreak = false;
}

std::string FieldHeightScanner::TextOf(const PlotData& data) const
{
    const ScanSetting& setting = data.setting;
    std::string text = Format("{0},{1},{2},{3},{4}\n", setting.PlotCountX, setting.PlotCountZ, setting.plotInterval,
        setting.targetRect.x, setting.targetRect.y);
    // Puts the number format into each place: the default gives "{0:0.#####}" and so on, at most
    // five decimals without trailing zeros, such as 0.5 or -1.
    const std::string line = Replace("{0:*},{1:*},{2:*}\n", "*", exportDecimalFormat);
    for (const auto& column : data.plots)
        for (const Vec3& plot : column) text += Format(line, plot.x, plot.y, plot.z);
    return text;
}

// Takes the data by value, because the routine goes on over later frames and mustn't depend on the
// caller's copy.
Routine FieldHeightScanner::Export(PlotData data, std::function<void()> calback)
{
    co_await NextFrame();
    std::filesystem::path path = data.ExportPath();
    // A failed write ends only this block, so a batch goes on with the next map, and the callback
    // below runs either way.
    Guard("scan of map " + std::to_string(data.setting.mapCode), [&] {
        WriteFile(path, TextOf(data));
        ShowEditorProgress("written: " + path.string());
        Log(LogKind::Info, "written: " + path.string());
        // The picture comes last because replace_extension changes `path` itself, and the messages
        // above name the text file. An empty map has no picture.
        if (isExportImage && data.setting.PlotCountX > 0 && data.setting.PlotCountZ > 0)
            SavePng(PictureOf(data), path.replace_extension(".png").string());
    });
    if (calback) calback();
}

} // namespace yondel
