#pragma once

#include <optional>
#include <string_view>
#include <typeinfo>

// Stands in place of a popup's TEMPLATE line if it isn't loaded at once from the resources:
//
//     POPUP_ATTRIBUTE(PopupAlbum, .local_path = "Prefab/Popup/PopupAlbum", .sync = false)
#define POPUP_ATTRIBUTE(Class, ...)                                                                          \
    static const ::game::PopupAttribute::Entry ATTRIBUTE_OF_##Class{typeid(Class), #Class, {__VA_ARGS__}};

namespace game
{
// Tells where the template of a popup's class comes from.
struct PopupAttribute
{
    struct Entry;

    std::string_view local_path = {};
    std::string_view url_path = {};
    bool sync = true;  // If false, it opens in a later frame.
    bool local = true; // If false, the manager fetches it from `url_path`.

    // None for a class that has neither line.
    static std::optional<PopupAttribute> Of(const std::type_info& type);
    static std::optional<PopupAttribute> Of(std::string_view className);
};

struct PopupAttribute::Entry
{
    Entry(const std::type_info& type, std::string_view className, const PopupAttribute& attribute);

    const std::type_info& type;
    std::string_view className;
    PopupAttribute attribute;
    const Entry* next;
};
}
