#pragma once
#include <cstdint>
#include <functional>
#include <optional>

namespace yondel {

/// Dialogs that several features show in the same way.
struct CommonDialogTemplate {
    /// Shows a server's error. Once the player has read it, disconnects and calls `finishAction`, or goes to the title
    /// if there is none. Does nothing for a success.
    static void OpenSvResultErrorDialog(std::uint32_t result, std::function<void(std::uint32_t)> finishAction = {});
    /// Shows a server's error after which the game goes on.
    static void TellRefusal(std::uint32_t result, std::function<void()> then = {}, bool commonLayer = false);
    /// Tells the player that the server hasn't replied. Does nothing if the connection is lost, since the network layer
    /// reports that itself.
    static void TellSilence();
    /// Whether the server has granted a request. If not, tells the player.
    template <class Reply> static bool IsGranted(const std::optional<Reply>& reply)
    {
        const bool isGranted = reply && reply->result == 0;
        if (!reply)
            TellSilence();
        else if (!isGranted)
            TellRefusal(reply->result);
        return isGranted;
    }
    /// Asks whether to delete all downloaded content, and then returns to the title.
    static void OpenCacheClearDialog(bool fromTitleScene);
};

} // namespace yondel
