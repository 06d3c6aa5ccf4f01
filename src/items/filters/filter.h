#pragma once
#include <memory>

namespace yondel {

/// What the player has chosen to see in a list. Windows keep a copy, compare it later, and refill their list when the
/// choice has changed.
class IFilter {
public:
    virtual ~IFilter() = default;
    virtual std::unique_ptr<IFilter> Duplicate() const = 0;
    /// False for a filter of another class.
    virtual bool Equal(const IFilter& other) const = 0;
    /// Whether the filter leaves anything out.
    virtual bool IsFiltering() const = 0;
    virtual void ClearFilter() = 0;
};

/// Base for a filter that is a plain struct of choices. The default values let everything through.
template <class T> class FilterOf : public IFilter {
public:
    std::unique_ptr<IFilter> Duplicate() const override { return std::make_unique<T>(Self()); }
    bool Equal(const IFilter& other) const override
    {
        const T* same = dynamic_cast<const T*>(&other);
        return same && *same == Self();
    }
    bool IsFiltering() const override { return Self() != T(); }
    void ClearFilter() override { static_cast<T&>(*this) = T(); }
    friend bool operator==(const FilterOf&, const FilterOf&) { return true; } // the base has no data of its own

private:
    const T& Self() const { return static_cast<const T&>(*this); }
};

} // namespace yondel
