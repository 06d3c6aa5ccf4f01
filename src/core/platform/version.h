#pragma once
#include "core/common.h"

#include <compare>
#include <cstdint>
#include <string>

namespace yondel {

namespace mission_protocol {
/// The version of the protocol. Client and game server must have exactly the same.
struct Version {
    static constexpr std::uint64_t Major = 3;
    static constexpr std::uint64_t Minor = 28;
};
} // namespace mission_protocol

struct Version {
    std::int32_t Major = 0;
    std::int32_t Minor = 0;
    std::int32_t Revision = 0;

    /// The version as one number: 3.28.2 is 300280002.
    std::uint64_t ToUlong() const;
    friend bool operator==(const Version&, const Version&) = default;
};

/// The version of this client.
struct ClientVersion : Version {
    std::int32_t Build = 0;
    std::string AssetBundleVersion;

    static const ClientVersion& Current();
    /// The hash of the source that was built, shown at the login; empty when unknown.
    static std::string GetBuildHash();
    std::string ToIndication() const; // "3.28.2"
    std::string ToPath() const;       // "3.28"
    std::int32_t ToInt() const;       // 32802
    std::string ToJson() const;
    /// Whether this client is new enough for the version that a server requires.
    bool Check(const Version& required) const { return ToUlong() >= required.ToUlong(); }
};

} // namespace yondel
