#pragma once
#include "tools/maps/map_tool_scene.h"

#include "engine/object_template.h"

#include <filesystem>

namespace engine {
struct Hit;
}

namespace yondel {

/// The digit at this place of a map's code, counted from 1; -1 if the code is shorter. The first and the fifth digit
/// tell the kind of map.
int MapCodeDigit(std::uint32_t mapCode, std::size_t place);
/// Whether the scan measures heights (fields, towns, enigma maps and similar) rather than colours (battle maps).
bool HasHeights(std::uint32_t mapCode);

/// Which maps to scan. All modes but the first and the last select maps by the digits of their codes.
enum class ScanMapMode : std::int32_t {
    TargetMapCode,
    FieldMapAll,
    BattleMapAll,
    TownMapAll,
    EnigmaMapAll,
    ColosseumMapAll,
    DailyBoss,
    Raid,
    All
};
/// Always false for TargetMapCode, for which the map is given directly.
bool IsOfMode(std::uint32_t mapCode, ScanMapMode mode);

/// A value for each cell of a map, indexed by x and then by z.
using PlotPoints = std::vector<std::vector<Vec3>>;

struct ScanSetting {
    /// An area on the ground: x and y are the world's x and z.
    struct Area {
        float x = 0, y = 0, width = 0, height = 0;
    };
    ScanSetting(std::uint32_t mapCode, std::uint32_t serverHit, float plotInterval, Area targetRect);

    // `serverHit` is the id under which the server stores the heights; 0: the map's code
    std::uint32_t mapCode, serverHit;
    float plotInterval;
    Area targetRect;
    int PlotCountX, PlotCountZ; // including cells that the map's edge cuts

    /// The corner of each cell; y is the world's z.
    std::vector<std::vector<Vec2>> GeneratePlotPoints() const;
};

struct PlotData {
    static constexpr float NONE_Y = -1; // the height of a cell without ground

    ScanSetting setting;
    PlotPoints plots;

    /// The number of whole cells.
    int PlotCountX() const;
    int PlotCountZ() const;
    std::filesystem::path ExportPath() const;
};

/// Measures the loaded map for the servers: the height of the ground in each cell, or on a battle map the ground's
/// colour.
class FieldHeightScanner final : public MapToolScene {
public:
    Field<float> plotInterval{"plotInterval", 0.5f}, rayOriginHeight{"rayOriginHeight", 150},
        sphereCastRadius{"sphereCastRadius", 0.05f};
    Field<bool> isBorderModify{"isBorderModify"}; // removes the ground next to gaps
    // Set by each scan: the kind of the map, and the number of cells with ground.
    Field<bool> isBattleMap{"isBattleMap"};
    Field<int> mapHitPointCount{"mapHitPointCount"};

    Field<Template<SceneObject>> effectRootPrefab{"effectRootPrefab"};
    Field<ScanMapMode> scanMapMode{"scanMapMode"};
    Field<std::uint32_t> mapCode{"mapCode", 2001001}; // during a batch, the present map
    Field<bool> isScanBreak{"isScanBreak"};           // ends a batch after the present map
    // the `serverHit` ids scanned so far, without 0; maps with the same id have the same heights
    Field<std::vector<std::uint32_t>> serverHitList{"serverHitList"};
    Field<std::string> exportDecimalFormat{"exportDecimalFormat", "0.#####"};
    Field<bool> isExportImage{"isExportImage"}; // also writes a picture with one pixel for each cell

    void OnStart() override;
    void OnClickMode();
    /// Starts again with the first map, and stops a running scan.
    void OnClickScan();
    void OnClickBreak() { isScanBreak = !scan.Done(); }

    void ScanTargetMapCodeShowExportAleart() { ScanTargetMapCodeShowExportAleart(mapCode); }
    void ScanTargetMapCodeShowExportAleart(std::uint32_t mapCode);
    /// Scans all maps that scanMapMode selects. A map that can't be loaded or written is logged and skipped.
    Routine ScanSelectMapTypeAllShowExportAleart();
    Routine LoadBlock(std::uint32_t mapCode, std::function<void()> onSuccess, std::function<void()> onFail);
    /// Writes the plots to their path. The first line has the numbers of cells along x and z, the cells' size, and the
    /// x and z of the map's corner. Then follows a line for each cell, ordered by x and then by z: the x, y and z of
    /// its ground, with a y of -1 if there is none; or on a battle map the red, green and blue of its colour, from 0 to
    /// 255.
    Routine Export(PlotData data, std::function<void()> calback);

    /// Scans the loaded map over many frames. If no field is loaded it ends at once, without calling `onFinish`.
    Routine ScanField(std::uint32_t mapCode, std::function<void(const PlotData&)> onFinish);

private:
    void OnSelectedMap(Row<MapInfo> map) override;
    void ShowMode();
    void ShowEditorProgress(const std::string& info);
    /// Moves the camera so that it shows the whole area.
    static void AdjustSceneViewCamera(const ScanSetting::Area& area);
    Routine ScanMap(std::uint32_t map);
    std::string TextOf(const PlotData& data) const;
    Vec3 Probe(Vec3 from);
    static std::optional<Color> GroundColor(const Hit& hit, bool& isMesh);

    Field<Ref<UILabel>> modeLabel{"modeLabel"}, progressLabel{"progressLabel"};
    Handlers<&FieldHeightScanner::OnClickMode, &FieldHeightScanner::OnClickScan, &FieldHeightScanner::OnClickBreak>
        handlers;
    Running scan;
};

} // namespace yondel
