#pragma once
#include "masterdata/database_asset.h"

#include "engine/main_queue.h"

namespace yondel {

/// A value computed from the master data, on first use and again once other data is in use. Like that data's rows, the
/// previous value stays valid until the next frame.
///     static const Derived<std::uint32_t> maxTotalExp{[] { ... }};
template <class T> class Derived {
public:
    /// Without `make` the value starts as T{}, for caches that are filled as entries are needed.
    explicit Derived(std::function<T()> make = [] { return T(); }) : make(std::move(make)) {}
    T& operator*() const
    {
        if (const unsigned now = DatabaseAsset::GetInstance().Version(); !value || now != version) {
            if (value) PostToMain([former = std::move(value)] {});
            value = std::make_shared<T>(make());
            version = now;
        }
        return *value;
    }
    T* operator->() const { return &**this; }

private:
    std::function<T()> make;
    mutable std::shared_ptr<T> value;
    mutable unsigned version = 0;
};

} // namespace yondel
