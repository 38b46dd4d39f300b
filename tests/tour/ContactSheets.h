#pragma once

#include "platform/draw/pictures/Image.h"

#include <string>
#include <vector>

namespace tour
{
// Small copies of many pictures, side by side and each above its name.
class ContactSheets
{
public:
    void Add(const std::string& name, const platform::Image& picture);
    // As sheet-01.png and so on. It draws them in a world of its own, so no game may be running.
    void Save(const std::string& folder) const;

private:
    struct Print
    {
        std::string name;
        platform::Image picture;
    };
    static platform::Image Compose(std::span<const Print> prints);

    std::vector<Print> _prints;
};

void SavePng(const platform::Image& picture, const std::string& file);
}
