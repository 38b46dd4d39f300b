/*
 * Fills the shared tables and texts from encrypted resources built into the program. Load sends
 * the tables through the same parser that takes a server's answer, then gives the texts to the
 * shared locale object.
 */
#include "server/statics/PackagedStatics.h"

#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "server/statics/Statics.h"
#include "server/statics/StaticsHelper.h"
#include "server/statics/locale/LocaleHelper.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
using platform::JsonNode;

namespace
{
JsonNode Read(std::string_view resource)
{
    const auto text = StaticsHelper::FromStream(AsBytes(platform::Paths::ReadResource(resource)));
    if (!text)
        throw std::runtime_error("The build's pass phrase doesn't open " + std::string(resource));
    return JsonNode::Parse(*text, JsonNode::EmptyTexts::KEEP);
}
}

void PackagedStatics::Load(ELocaleCode language)
{
    Statics& statics = Statics::Instance();
    // The reference stays good during the parse, because AllocLocale makes the object once and
    // then returns that same one.
    LocaleUrl& locale = statics.AllocLocale();
    LocaleHelper::Configure(locale, EPlatformType::Android);
    // Statics::Parse would also write the cache file; this way the device stays untouched.
    statics.ParseFromCache(Tables());
    locale.UseTexts(language, Texts(language));
}

JsonNode PackagedStatics::Tables()
{
    return Read(StaticsHelper::FILE_NAME);
}

JsonNode PackagedStatics::Texts(ELocaleCode language)
{
    return Read(platform::Format("{0}/{1}.json", LocaleHelper::PACKAGE_FOLDER_ID, language));
}
}
