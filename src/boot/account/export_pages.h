#pragma once
#include <string>

namespace yondel {

/// Of the account service: where a token registers the account, and where one is made for this device.
enum class ExportPage { Entry, RestoreInGame };
/// In the player's browser. The address holds the token, and so belongs in no log.
void OpenExportPage(ExportPage page, const std::string& token = {});

} // namespace yondel
