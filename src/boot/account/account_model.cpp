/*
 * Keeps the account's choices on the device and asks the gate server about this client's version.
 * The setters write through to the preferences or raise an event. Both checks use RequestGateFile:
 * a reader lambda takes the values out of the file and throws if they are unusable, which leads to
 * the error callback.
 */
#include "boot/account/account_model.h"

#include "boot/account/gate_request.h"
#include "boot/game_main_object.h"
#include "core/platform/deployment.h"
#include "core/platform/version.h"
#include "core/player_prefs.h"

#include "engine/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

// Running connection routines are stopped before the address and token they work with are cleared.
// The login routines, SessionToken and displayId stay as they are; StopLogin ends the former.
void AccountModel::Reset()
{
    connecting.Stop();
    instantRequest.Stop();
    nextServer = {};
    AccessToken.clear();
    ResetInitializeDataSyncTime();
}

void AccountModel::SetDisplayId(std::string id)
{
    displayId = std::move(id);
    // On the way to the title, the field's windows still save settings of the account. The title clears it.
    if (!displayId.empty()) YondelPlayerPrefs::SetAccount(displayId);
}

std::optional<std::uint32_t> AccountModel::SelectedWorldId() const
{
    // -1 stands for no choice. Other ids survive the cast both ways: 3000000000 is stored as
    // -1294967296 and read back as 3000000000.
    const std::int32_t stored = MyPlayerPrefs::GetInt(GetSelectedWorldIdKey(), -1);
    return stored == -1 ? std::nullopt : std::optional(static_cast<std::uint32_t>(stored));
}
void AccountModel::SetSelectedWorldId(std::optional<std::uint32_t> worldId)
{
    if (worldId)
        MyPlayerPrefs::SetInt(GetSelectedWorldIdKey(), static_cast<std::int32_t>(*worldId));
    else
        MyPlayerPrefs::DeleteKey(GetSelectedWorldIdKey());
}

void AccountModel::SetLinkDeepLinkRestoreToken(std::string token)
{
    // Stored before the event, so a listener that asks the model sees the new token. Setting the
    // same token again raises the event too.
    linkDeepLinkRestoreToken = std::move(token);
    OnChangeLinkDeepLinkRestoreToken(linkDeepLinkRestoreToken);
}

std::string AccountModel::DeviceModel() { return Platform::Current().device->Model(); }
std::string AccountModel::DeviceSystem() { return Platform::Current().device->SystemText(); }

void AccountModel::OpenDownloadSite()
{
    Device& device = *Platform::Current().device;
    device.OpenUrl(
        Deployment::Get("store.site") + "/store/apps/details?" + UrlEncoded({{"id", device.ApplicationId()}}));
}

namespace {

/// A version number must be a whole number; throws otherwise.
std::int32_t Number(const Json& json)
{
    const std::int64_t number = json.Int(-1);
    // Rejects 3000000000, for example, which would not fit the result. The error ends in the
    // failure callback of RequestGateFile.
    if (number < 0 || !std::in_range<std::int32_t>(number))
        throw Error(ErrorKind::Format, "master_version needs whole numbers");
    return static_cast<std::int32_t>(number);
}

std::string GateFile(const char* name)
{
    const auto& application = GameMainObject::GetInstance();
    // No separator is added between the address and the name.
    return application->SelectingAccessPoint->GateSvrUrlByPlatform() + name;
}

} // namespace

void AccountModel::VersionCheck(std::function<void()> OnComplete, std::function<void()> OnVersionError,
    std::function<void(const std::string&)> OnOtherError)
{
    // Shared by the two lambdas below: the first fills it from the file, the second compares it
    // once reading has succeeded.
    const auto required = std::make_shared<Version>();
    RequestGateFile(
        GateFile("version.json"),
        [required](const Json& file) {
            const Json& master = file["master_version"];
            *required = {Number(master["major"]), Number(master["minor"]), Number(master["revision"])};
        },
        [required, OnComplete = std::move(OnComplete), OnVersionError = std::move(OnVersionError)] {
            SafeInvoke(ClientVersion::Current().Check(*required) ? OnComplete : OnVersionError);
        },
        std::move(OnOtherError));
}

void AccountModel::InReviewCheck(std::function<void()> OnComplete, std::function<void(const std::string&)> OnError)
{
    // Cleared first, so a failed request or a file without a list doesn't keep an earlier answer.
    IsInReview = false;
    RequestGateFile(
        GateFile("in_review_versions.json"),
        [this](const Json& file) {
            if (!file["versions"].IsArray()) throw Error(ErrorKind::Format, "versions is no list");
            // One match is enough, since later entries that differ can't clear the flag.
            for (const Json& version : file["versions"].Items())
                IsInReview |= version.Text() == ClientVersion::Current().ToIndication();
        },
        std::move(OnComplete), std::move(OnError));
}

} // namespace yondel
