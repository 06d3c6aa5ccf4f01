#pragma once
#include "engine/component.h"
#include "engine/field.h"

#include <filesystem>

namespace yondel {
using namespace engine;

/// Lets authors walk through a block of a map, without servers, before they deliver it.
class BlockDataChecker final : public Component {
public:
    BlockDataChecker();
    ~BlockDataChecker() override;

    Field<int> m_BlockID{"m_BlockID", 1};
    /// Loads the block from its files instead of using the one in the scene.
    Field<bool> m_FiledataCheckMode{"m_FiledataCheckMode"};
    Field<float> moveSpeed{"moveSpeed", 1}; // walking speed with the keys W, A, S and D

    /// Searches `current`, and with `fSubdir` the folders below it, depth first. Returns the file's path without its
    /// extension, with `directryName` in place of `current`; empty if there is no such file.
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
    Ref<SceneObject> player; // null before the application is ready
};

} // namespace yondel
