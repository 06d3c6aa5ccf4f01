#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// The settings of this installation and its servers, read from a JSON file outside of the program: passwords, salts,
/// tokens, keys and addresses. None of them may be written into source, tests or logs.
///     { "tokenCipher": { "password": "", "salt": "" },
///       "attribution": { "appToken": "" },
///       "storeId": { "japan": "", "taiwan": "" },
///       "gate": { "Production": "https://..." }, "loginServer": "", "store": { "publicKey": "", "site": "" },
///       "brackenward": { "eventPage": "https://..." }, "videoSearch": { "site": "https://...", "title": "" },
///       "links": [ "yondel://restore/" ] }
/// The developers' tools also read "authoredContent", "serverResource", "developmentServer", "developers" ("content",
/// "nightlyContent"), "slack" ("url", "webhook") and "accountKitSample" ("accessToken", "url", "publicKey").
namespace Deployment {

/// When the file is missing or broken, all settings are empty; the log says so without quoting the file.
void Load(const std::filesystem::path& file);
void Parse(std::string_view json);
/// A setting by its path in the file, such as "tokenCipher.password". Empty when it is missing.
std::string Get(std::string_view path);
std::vector<std::string> GetAll(std::string_view path);
/// Overrides the setting from the file.
void Set(std::string path, std::string text);

} // namespace Deployment
} // namespace yondel
