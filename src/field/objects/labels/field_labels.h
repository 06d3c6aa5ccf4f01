#pragma once
#include "ui/layout/active_3d_ui_root.h"

namespace yondel {

class FieldManager;
class UIFieldCharacterIndicator;
class UIFieldCharacterInfo;
class UIFieldMaterialInfo;
class UIFieldRaidCharacterInfo;
class UIFieldYondelInfo;
class YondelFieldData;
struct BlockRectInfo;

/// Gives the field's objects labels, which are reused when their objects are gone. Unknown ids get no label.
class FieldLabels {
public:
    explicit FieldLabels(FieldManager& field) : field(field) {}
    void Initialize();
    void Finalize();

    void MakeFieldCharacterUI(std::uint32_t objectId);
    void MakeFieldRaidCharacterUI(std::uint32_t objectId);
    /// Does nothing unless the id is that of another player.
    void MakeCharacterIndicator(std::uint32_t objectId);
    /// Does nothing if the yondel has a label.
    void MakeFieldYhondelUI(YondelFieldData& yondel);
    void MakeFieldMaterialUI(const BlockRectInfo& rectInfo);
    void UpdateFieldMaterialUI(const BlockRectInfo& rectInfo);
    void RefreshNamePlates();

private:
    template <class T> using Cache = Active3DUIRoot::ActiveUICache<T>;
    FieldManager& field;
    Cache<UIFieldCharacterInfo> characters{Active3DUIRoot::MakeActiveBillboard};
    Cache<UIFieldYondelInfo> yondels{Active3DUIRoot::MakeActiveBillboard};
    Cache<UIFieldMaterialInfo> materials{Active3DUIRoot::MakeActive3DUIPart1};
    Cache<UIFieldRaidCharacterInfo> raidBosses{Active3DUIRoot::MakeActive3DUILabel};
    Cache<UIFieldCharacterIndicator> indicators{Active3DUIRoot::MakeActive3DUIPart1};
};

} // namespace yondel
