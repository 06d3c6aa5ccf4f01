#pragma once
#include <cstdint>
#include <functional>
#include <optional>

namespace yondel {

/// Questions and notices that several features show in the same way.
struct CommonDialogTemplate {
    /// What a server refused. Once the player has read it the connection ends; then comes `finishAction`, or the title.
    /// Nothing happens for a success.
    static void OpenSvResultErrorDialog(std::uint32_t result, std::function<void(std::uint32_t)> finishAction = {});
    /// The same text for a refusal after which the game goes on.
    static void TellRefusal(std::uint32_t result, std::function<void()> then = {}, bool commonLayer = false);
    /// The server has not answered. Of a lost connection the network tells the player itself.
    static void TellSilence();
    /// Whether the server has granted a request; if not, the player is told.
    template <class Reply> static bool IsGranted(const std::optional<Reply>& reply)
    {
        const bool isGranted = reply && reply->result == 0;
        if (!isGranted) reply ? TellRefusal(reply->result) : TellSilence();
        return isGranted;
    }
    /// Asks whether all downloaded content is to be deleted; then the game begins anew.
    static void OpenCacheClearDialog(bool fromTitleScene);
};

} // namespace yondel
