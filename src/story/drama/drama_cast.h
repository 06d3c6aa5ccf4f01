#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "resources/bundles/loaded_asset_bundle.h"
#include "ui/ui_view.h"

#include <map>

namespace yondel {

class CharacterInventoryInfo;
class UIModelLoader;

/// The models of a drama's speakers. Models that have left the stage are kept for later.
class DramaCast final : public YondelBehaviour {
public:
    using OnModel = std::function<void(SceneObject& model)>;

    /// Replaces the side's previous request. Models that have been kept are returned immediately.
    void Load(DramaTarget side, const FieldNpcData& npc, OnModel onLoad);
    void Cancel(DramaTarget side) { loading.erase(static_cast<std::uint32_t>(side)); }
    bool IsLoading() const { return !loading.empty(); }
    void ReturnObject(std::uint64_t npcCode, SceneObject& model);
    void ClearCharacterObject();

    /// Loads the motions of each speaker's first action. They stay in memory as long as the returned holds exist.
    static RoutineOf<std::vector<BundleHold>> LoadMotions(std::vector<Row<DramaData>> rows);
    /// The player's own character of the NPC's series, if any.
    static Shared<CharacterInventoryInfo> OwnedCharacter(const FieldNpcData& npc);

    void OnCreate() override;

private:
    void LoadHero(std::uint32_t slot, const FieldNpcData& npc);
    void OnLoadEnd(std::uint32_t slot, SceneObject& model);

    Ref<UIModelLoader> loader;
    Ref<SceneObject> poolRoot;
    std::multimap<std::uint64_t, Ref<SceneObject>> pool; // by NPC code
    std::map<std::uint32_t, OnModel> loading;            // by side of the stage
};

} // namespace yondel
