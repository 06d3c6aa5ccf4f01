#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "resources/bundles/loaded_asset_bundle.h"
#include "ui/ui_view.h"

#include <map>

namespace yondel {

class CharacterInventoryInfo;
class UIModelLoader;

/// The models of a drama's speakers. One that has left the stage is kept for when it comes back.
class DramaCast final : public YondelBehaviour {
public:
    using OnModel = std::function<void(SceneObject& model)>;

    /// Takes the place of the side's earlier request. A model that was kept comes at once.
    void Load(DramaTarget side, const FieldNpcData& npc, OnModel onLoad);
    void Cancel(DramaTarget side) { loading.erase(static_cast<std::uint32_t>(side)); }
    bool IsLoading() const { return !loading.empty(); }
    void ReturnObject(std::uint64_t npcCode, SceneObject& model);
    void ClearCharacterObject();

    /// Those of each speaker's first action; they stay in memory while the answer is held.
    static RoutineOf<std::vector<BundleHold>> LoadMotions(std::vector<Row<DramaData>> rows);
    /// The player's own character of the NPC's series.
    static Shared<CharacterInventoryInfo> OwnedCharacter(const FieldNpcData& npc);

    void OnCreate() override;

private:
    void LoadHero(std::uint32_t slot, const FieldNpcData& npc);
    void OnLoadEnd(std::uint32_t slot, SceneObject& model);

    Ref<UIModelLoader> loader;
    Ref<SceneObject> poolRoot;
    std::multimap<std::uint64_t, Ref<SceneObject>> pool; // by NPC
    std::map<std::uint32_t, OnModel> loading;            // by slot
};

} // namespace yondel
