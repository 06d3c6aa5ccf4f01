#pragma once
#include "account_kit/link_result.h"

#include "engine/event.h"

#include <array>
#include <string>
#include <vector>

namespace ZumbrelLink {

/// For testing the account kit: each operation calls the kit, often after showing one of its forms, and writes the
/// result to the kit's log. Secrets aren't logged; OnSecret passes them to the tester.
struct LinkTzemvoSample {
    static inline const std::string ItemId1 = "item0001a", ItemId2 = "item0002a";
    static inline const std::vector<std::string> ItemIds{ItemId1, ItemId2};
    static inline engine::Event<const std::string& /*name*/, const std::string& /*secret*/> OnSecret;

    static void GetLinkSessionToken();
    static void GetLinkDeviceToken();
    static void LoginToLinkServer();
    static void ClearLinkSessionToken();
    static void ClearLinkDeviceToken();
    static void RestoreLinkAccountWithToken();
    static void RestoreLinkAccountWithEmail();
    static void RestoreLinkAccountWithPasswordBackup();
    static void CreateLinkExportToken();
    static void OpenExportURL();
    static void ShowEmailBackup();
    static void IntegratedBackupLinkAccountWithEmail();
    static void CreateEmailBackup();
    static void RegenerateEmailBackup();
    static void DeleteEmailBackup();
    static void RegisterPasswordBackup();

    static void PurchaseInitialize();
    static void PurchaseCheckSetting();
    static void PurchaseCheckAge();
    static void PurchaseInputAge();
    static void PurchaseItem(const std::string& itemId, const std::string& world);
    static void RestoreItem();
    static void ForceConsumeItem();
    static void FetchItems();

    static void LinkSDKVersion();
    /// From now on, a link that opens the game can move another account to this device.
    static void AcceptLinkToken();
    static void LinkLog(const std::string& message);
    /// Uses the service that the deployment names for tests; false if it names none. `read` gets each line of the kit's
    /// log while `reader` lives.
    static bool Initialize(const engine::Tracked& reader, std::function<void(const std::string&)> read);
};

} // namespace ZumbrelLink
