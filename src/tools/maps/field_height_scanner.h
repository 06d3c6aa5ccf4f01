#pragma once
#include "engine/component.h"

#include <filesystem>

namespace engine {
struct Hit;
}

namespace yondel {

/// The digit at this place of a map's code, from 1; -1 when the code is shorter. The first and the fifth tell the kind.
int MapCodeDigit(std::uint32_t mapCode, std::size_t place);
/// Fields, towns and enigma maps and their like have heights; all others are battle maps, which have colours.
bool HasHeights(std::uint32_t mapCode);

/// What the servers read, beside the client's working folder unless the deployment settings name another as
/// "serverResource".
std::filesystem::path ServerResourceFolder();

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
class FieldHeightScanner final : public Component {
public:
    Field<float> plotInterval{"plotInterval", 0.5f}, rayOriginHeight{"rayOriginHeight", 150},
        sphereCastRadius{"sphereCastRadius", 0.05f};
    Field<bool> isBorderModify{"isBorderModify"}; // takes away the ground that lies next to a gap
    // Set by each scan: what kind of map it was, and how many cells had ground.
    Field<bool> isBattleMap{"isBattleMap"};
    Field<int> mapHitPointCount{"mapHitPointCount"};

    /// Takes many frames. Without a loaded field it ends at once, and `onFinish` isn't called.
    Routine ScanField(std::uint32_t mapCode, std::function<void(const PlotData&)> onFinish);

private:
    Vec3 Probe(Vec3 from);
    static std::optional<Color> GroundColor(const Hit& hit, bool& isMesh);
};

} // namespace yondel
