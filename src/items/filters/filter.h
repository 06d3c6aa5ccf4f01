#pragma once
#include <memory>

namespace yondel {

/// The player's choice of what a list shows. Windows keep a duplicate and build their list anew when the choice has
/// changed.
class IFilter {
public:
    virtual ~IFilter() = default;
    virtual std::unique_ptr<IFilter> Duplicate() const = 0;
    /// Only filters of one kind are equal.
    virtual bool Equal(const IFilter& other) const = 0;
    /// Whether anything is left out.
    virtual bool IsFiltering() const = 0;
    virtual void ClearFilter() = 0;
};

/// A filter that is a plain record of choices, each of which lets everything through at first.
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
    friend bool operator==(const FilterOf&, const FilterOf&) { return true; } // holds nothing itself

private:
    const T& Self() const { return static_cast<const T&>(*this); }
};

} // namespace yondel
