// What the framework, a floor below, reads of tables and texts.
#include "framework/core/ports/SystemsPort.h"
#include "framework/core/ports/TextPort.h"
#include "framework/ui/ports/ItemTablePort.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "server/statics/shop/Item.h"

namespace game
{
namespace
{
// Hands the framework the text of the locale in use.
struct LocaleTexts final : TextPort
{
    std::optional<std::string> Text(std::string_view key) const override
    {
        const auto& locale = Statics::Instance().locale;
        // An empty answer means that no locale is loaded yet, not that the key is unknown: once
        // there is one, whatever GetText returns is passed on.
        return locale ? std::optional(locale->GetText(key)) : std::nullopt;
    }
};

struct SystemsValues final : SystemsPort
{
    std::string Value(std::string_view key) const override
    {
        return Statics::Instance().GetSystemsValue(key);
    }
};

struct ItemRows final : ItemTablePort
{
    std::optional<Item> Find(int32_t itemId) const override
    {
        const auto row = Statics::Instance().item.Find(itemId);
        if (!row)
            return std::nullopt;
        // The framework gets an Item made of three columns and never sees the table's row type.
        // The fields must stay in the order in which Item declares them, since designated
        // initializers require it.
        return Item{.name = row->name, .value = row->value, .desc = row->desc};
    }
};
}

// These three keep no state of their own. They ask Statics::Instance() at every call, so they
// follow a table or locale that is loaded later.
ANSWERS(TextPort, LocaleTexts)
ANSWERS(SystemsPort, SystemsValues)
ANSWERS(ItemTablePort, ItemRows)
}
