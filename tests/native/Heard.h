#pragma once

#include "platform/data/Format.h"

#include <string>
#include <vector>

// A callback that writes down what it hears: "True", "False 12", "True [GRANTED DENIED]".
struct Heard
{
    std::string& text;

    void operator()(bool success) const { text += success ? "True" : "False"; }
    template <class T>
    void operator()(bool success, const T& value) const
    {
        text += platform::Format("{0} {1}", success, value);
    }
    template <class T>
    void operator()(bool success, const std::vector<T>& values) const
    {
        std::string list;
        for (const T& value : values)
            list += platform::Format(list.empty() ? "{0}" : " {0}", value);
        (*this)(success, "[" + list + "]");
    }
};
