#pragma once
#include <string>

namespace yondel {

/// Pages of the account service: Entry registers an account with a token, RestoreInGame makes a token for this device.
enum class ExportPage { Entry, RestoreInGame };
/// Opens the page in the player's browser. The address contains the token, so it must not be logged.
void OpenExportPage(ExportPage page, const std::string& token = {});

} // namespace yondel
