#pragma once
#include "core/common.h"
#include "engine/routine.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// Finds out what the player must download, and asks them about it.
class AssetDownloadModel : public Model {
public:
    enum class PlayMode {
        LoginSequence,  // at each login, only if content has changed
        ManualSelected, // the player has asked for it
    };
    static AssetDownloadModel& Get() { return GetModel<AssetDownloadModel>(); }
    bool IsResetOnDelete() const override { return false; }
    void Reset() override;

    /// Searches for missing bundles in the background after a world was chosen, unless all are known to be on the
    /// device.
    Routine PreloadStarterGetDownloadAssets();
    /// Searches, asks the player, and downloads. False if the content can't be reached, if it has changed, or if the
    /// player has cancelled; the player then returns to the title.
    RoutineOf<bool> DownloadAssetProcess(PlayMode playmode);
    /// Ends the login and returns to the title.
    static void OnDownloadFailed();

private:
    Routine GetDownloadAssets(bool backgroundDownload);
    RoutineOf<bool> Process(PlayMode playmode);
    RoutineOf<std::optional<bool>> ShowFirstAssetDownloadConfirmWindow(std::int64_t size, bool onlySize);
    RoutineOf<bool> ShowMovieAndDownloadAssets(std::vector<std::string> downloadAssets, PlayMode playmode);

    std::optional<std::vector<std::string>> downloadTargetAssetNames; // empty until a search has ended
    std::weak_ptr<const void> search;                                 // set while a search is running
};

} // namespace yondel
