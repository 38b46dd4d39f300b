#pragma once

#include "platform/scene/template/FromText.h"

#include <utility>

namespace platform
{
// Hears when one of its Watched settings has got another value.
class Watcher
{
protected:
    template <class>
    friend class Watched;

    virtual void SettingChanged() = 0;
    ~Watcher() = default;
};

// A setting that is used like a plain field, by code and templates, while its owner learns of
// every change: `label->text = "Hello"`. Reading gives a T; `->` reaches into it.
template <class T>
class Watched
{
public:
    explicit Watched(Watcher& owner, T value = {}) : _owner(owner), _value(std::move(value)) {}
    Watched(const Watched&) = delete;

    Watched& operator=(T value)
    {
        if (!(_value == value))
        {
            _value = std::move(value);
            _owner.SettingChanged();
        }
        return *this;
    }
    Watched& operator=(const Watched& other) { return *this = other._value; }
    // Changes a part of it: `label->style.Change([](TextStyle& style) { style.size = 40; })`.
    template <class Edit>
    void Change(Edit edit)
    {
        T value = _value;
        edit(value);
        *this = std::move(value);
    }

    operator const T&() const { return _value; }
    const T& operator*() const { return _value; }
    const T* operator->() const { return &_value; }
    template <class U>
    bool operator==(const U& other) const
    {
        return _value == other;
    }

private:
    Watcher& _owner;
    T _value;
};

template <class T>
bool FromText(std::string_view text, Watched<T>& setting)
{
    T value = setting;
    if (!FromText(text, value))
        return false;
    setting = std::move(value);
    return true;
}
}
