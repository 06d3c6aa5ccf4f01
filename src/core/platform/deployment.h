#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// What belongs to this installation and its servers, from a JSON file outside of the program: passwords, salts,
/// tokens, keys and addresses. None of it may be written into source, tests or logs.
///     { "tokenCipher": { "password": "", "salt": "" },
///       "attribution": { "appToken": "" },
///       "storeId": { "japan": "", "taiwan": "" },
///       "gate": { "Production": "https://..." }, "loginServer": "", "store": { "publicKey": "", "site": "" },
///       "brackenward": { "eventPage": "https://..." }, "links": [ "yondel://restore/" ] }
/// The developers' tools also read "authoredContent", "serverResource" and "developmentServer".
namespace Deployment {

/// A missing or broken file leaves everything empty; that is logged, without its content.
void Load(const std::filesystem::path& file);
void Parse(std::string_view json);
/// By its path in the file: "tokenCipher.password". Empty when missing.
std::string Get(std::string_view path);
std::vector<std::string> GetAll(std::string_view path);
/// In place of what the file says.
void Set(std::string path, std::string text);

} // namespace Deployment
} // namespace yondel
