#pragma once
#include "core/common.h"
#include "engine/routine.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// Decides what the player must download, and asks him.
class AssetDownloadModel : public Model {
public:
    enum class PlayMode {
        LoginSequence,  // once for each login, and only after content has changed
        ManualSelected, // the player has asked for it
    };
    static AssetDownloadModel& Get() { return GetModel<AssetDownloadModel>(); }
    bool IsResetOnDelete() const override { return false; }
    void Reset() override;

    /// Begins the search for missing bundles as soon as a world is chosen.
    Routine PreloadStarterGetDownloadAssets();
    /// The whole way. False when the player has given up or the content has changed: then he is on his way to the
    /// title.
    RoutineOf<bool> DownloadAssetProcess(PlayMode playmode);
    /// Ends the login and goes back to the title.
    static void OnDownloadFailed();

private:
    Routine GetDownloadAssets(bool backgroundDownload);
    RoutineOf<bool> Process(PlayMode playmode);
    RoutineOf<std::optional<bool>> ShowFirstAssetDownloadConfirmWindow(std::int64_t size, bool onlySize);
    RoutineOf<bool> ShowMovieAndDownloadAssets(std::vector<std::string> downloadAssets, PlayMode playmode);

    std::optional<std::vector<std::string>> downloadTargetAssetNames; // none until a search has ended
    std::weak_ptr<const void> search;                                 // while one runs
};

} // namespace yondel
