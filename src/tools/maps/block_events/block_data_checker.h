#pragma once
#include "engine/component.h"
#include "engine/field.h"

#include <filesystem>

namespace yondel {
using namespace engine;

/// A block of a map, without servers, to walk through before it is delivered.
class BlockDataChecker final : public Component {
public:
    BlockDataChecker();
    ~BlockDataChecker() override;

    Field<int> m_BlockID{"m_BlockID", 1};
    /// As its files have it, in place of what stands in the scene.
    Field<bool> m_FiledataCheckMode{"m_FiledataCheckMode"};
    Field<float> moveSpeed{"moveSpeed", 1}; // by the keys W, A, S and D

    /// The path of the file below `directryName`, without its ending; empty when there is none. Folders are searched
    /// one after the other, each to its end.
    static std::string SearchFile(const std::filesystem::path& current, const std::string& directryName,
        const std::string& targetFileName, bool fSubdir);

private:
    struct Managers;

    void OnStart() override { StartRoutine(LoadData()); }
    void OnUpdate() override;
    void OnDestroy() override;
    SceneObject& MakePlayer();
    Routine LoadData();
    Routine LoadFieldData();
    Routine MakeAttribute();
    std::string FindFile(const std::string& ending) const;

    std::unique_ptr<Managers> managers;
    Ref<SceneObject> player; // none before the application is ready
};

} // namespace yondel
