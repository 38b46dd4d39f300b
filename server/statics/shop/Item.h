#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// Something that the player can own and use.
struct Item : StaticRow<Item>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type);
    COLUMN(std::string, name); // A locale key.
    COLUMN(int, category);     // An ECategory.
    COLUMN(int, unlock_stage);
    COLUMN(std::string, value); // What it holds, as one reward.
    COLUMN(std::string, desc);  // A locale key.

    enum class ECategory
    {
        NONE,
        PASSIVE, // Chosen before a stage.
        ACTIVE,  // Used during a stage.
    };

    static RowList<Item> ItemListByCategory(ECategory category);
    static bool IsEnableItem(int itemId, int stage);

    // ---- Given by the interface, not used by the game
    // A part of a reward's text; none unless it has exactly three.
    static std::optional<std::string> Parse(std::string_view reward, size_t index);
    static std::optional<std::string> ToId(std::string_view reward) { return Parse(reward, 0); }
    static std::optional<std::string> ToSubId(std::string_view reward) { return Parse(reward, 1); }
    static int ToCount(std::string_view reward); // -1 if the text has none
};
}
