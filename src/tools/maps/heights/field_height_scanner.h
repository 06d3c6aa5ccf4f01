#pragma once
#include "tools/maps/map_tool_scene.h"

#include "engine/object_template.h"

#include <filesystem>

namespace engine {
struct Hit;
}

namespace yondel {

/// The digit at this place of a map's code, from 1; -1 when the code is shorter. The first and the fifth tell the kind.
int MapCodeDigit(std::uint32_t mapCode, std::size_t place);
/// Fields, towns and enigma maps and their like have heights; all others are battle maps, which have colours.
bool HasHeights(std::uint32_t mapCode);

/// Which maps are scanned. All but the first and the last go by the digits of the map's code.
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
/// False for TargetMapCode, which names its map itself.
bool IsOfMode(std::uint32_t mapCode, ScanMapMode mode);

/// A value for each cell of a map, first by x, then by z.
using PlotPoints = std::vector<std::vector<Vec3>>;

struct ScanSetting {
    /// On the ground: x and y are the world's x and z.
    struct Area {
        float x = 0, y = 0, width = 0, height = 0;
    };
    ScanSetting(std::uint32_t mapCode, std::uint32_t serverHit, float plotInterval, Area targetRect);

    std::uint32_t mapCode, serverHit; // 0: the map has no server hit of its own
    float plotInterval;
    Area targetRect;
    int PlotCountX, PlotCountZ; // a cell that is cut by the edge counts

    /// The corner of each cell, with its z as y.
    std::vector<std::vector<Vec2>> GeneratePlotPoints() const;
};

struct PlotData {
    static constexpr float NONE_Y = -1; // the height of a cell without ground

    ScanSetting setting;
    PlotPoints plots;

    /// Whole cells only.
    int PlotCountX() const;
    int PlotCountZ() const;
    std::filesystem::path ExportPath() const;
};

/// Measures the map that is loaded, for the servers: the ground under each cell, or on a battle map the ground's
/// colour.
class FieldHeightScanner final : public MapToolScene {
public:
    Field<float> plotInterval{"plotInterval", 0.5f}, rayOriginHeight{"rayOriginHeight", 150},
        sphereCastRadius{"sphereCastRadius", 0.05f};
    Field<bool> isBorderModify{"isBorderModify"}; // takes away the ground that lies next to a gap
    // Set by each scan: what kind of map it was, and how many cells had ground.
    Field<bool> isBattleMap{"isBattleMap"};
    Field<int> mapHitPointCount{"mapHitPointCount"};

    Field<Template<SceneObject>> effectRootPrefab{"effectRootPrefab"};
    Field<ScanMapMode> scanMapMode{"scanMapMode"};
    Field<std::uint32_t> mapCode{"mapCode", 2001001};                 // of the map in hand, while several are scanned
    Field<bool> isScanBreak{"isScanBreak"};                           // no further map follows the one in hand
    Field<std::vector<std::uint32_t>> serverHitList{"serverHitList"}; // scanned already; maps that share one are alike
    Field<std::string> exportDecimalFormat{"exportDecimalFormat", "0.#####"};
    Field<bool> isExportImage{"isExportImage"}; // a picture beside the text, with a pixel for each cell

    void OnStart() override;
    void OnClickMode();
    /// In place of the scan that is going on, and all maps anew.
    void OnClickScan();
    void OnClickBreak() { isScanBreak = !scan.Done(); }

    void ScanTargetMapCodeShowExportAleart() { ScanTargetMapCodeShowExportAleart(mapCode); }
    void ScanTargetMapCodeShowExportAleart(std::uint32_t mapCode);
    /// By scanMapMode. A map that can't be loaded or written is logged, and the next one follows.
    Routine ScanSelectMapTypeAllShowExportAleart();
    Routine LoadBlock(std::uint32_t mapCode, std::function<void()> onSuccess, std::function<void()> onFail);
    /// Writes the plots to their path. The first line has the counts of cells along x and z, the cells' size, and the
    /// x and z of the map's corner; then each cell has a line, by x and then by z: the x, y and z of its ground, with a
    /// y of -1 where there is none, or on a battle map the red, green and blue of its colour, up to 255.
    Routine Export(PlotData data, std::function<void()> calback);

    /// The map that is loaded. Takes many frames. Without a loaded field it ends at once, and `onFinish` isn't called.
    Routine ScanField(std::uint32_t mapCode, std::function<void(const PlotData&)> onFinish);

private:
    void OnSelectedMap(Row<MapInfo> map) override;
    void ShowMode();
    void ShowEditorProgress(const std::string& info);
    /// Looks at the whole area.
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
